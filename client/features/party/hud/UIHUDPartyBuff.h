#pragma once

#include <optional>

#include "client/features/party/hud/UIHUDPartyBuffIcon.h"
#include "client/ui/lists/CachedCards.h"

namespace vanta {

// The buffs and debuffs of a member of the party that the party can see. It is shown only while the member is near.
class UIHUDPartyBuff : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::HUD; }

    void SetPartyMember(int64_t charId);
    void Refresh() override;

protected:
    void Init() override;
    void OnShow() override { Follow(); }
    void OnHide() override { _buffChanges.Leave(); }
    void OnFrame() override;

private:
    using Icons = CachedCardList<UIHUDPartyBuffIcon, SkillBuffInstance>;

    void Follow();

    int64_t _charId = 0;
    Subscription _buffChanges;
    std::optional<Icons> _buffIcons;
    std::optional<Icons> _debuffIcons;
};

}
