#pragma once

#include <optional>

#include "client/features/buffs/BuffContents.h"
#include "client/features/buffs/UIHUDBuffIcon.h"
#include "client/ui/lists/CachedCards.h"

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

private:
    using Icons = CachedCardList<UIHUDBuffIcon, BuffContents::Buff>;

    std::optional<Icons> _buffIcons;
    std::optional<Icons> _debuffIcons;
};

}
