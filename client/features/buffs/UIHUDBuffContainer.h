#pragma once

#include <vector>

#include "client/features/buffs/BuffContents.h"
#include "client/features/buffs/UIHUDBuffIcon.h"

namespace vanta {

// The icons of the player's buffs, and below them those of the debuffs, in the order in which they came. Other windows
// may have copies of it.
class UIHUDBuffContainer : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::HUD; }

    // Opens the list of all buffs.
    static void ShowWidgetBuff();
    void Refresh() override;

protected:
    void Init() override;
    void OnShow() override;
    void OnFrame() override;

private:
    using Icons = std::vector<Ref<UIHUDBuffIcon>>;

    // Adds and removes icons until they are those of the buffs.
    void Show(const BuffContents::Buffs& buffs, Icons& icons, Ref<SceneObject> line);

    Icons _buffIcons;
    Icons _debuffIcons;
};

}
