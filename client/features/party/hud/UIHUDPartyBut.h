#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

// Opens the party window, for a player without a party, and shows that somebody has invited the player. In a party
// UIHUDParty stands in its place.
class UIHUDPartyBut : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::HUD; }
    bool HideWhenClose() const override { return true; }

    // It is shown exactly while the player has no party.
    void FollowParty();

protected:
    void Init() override;
    void OnHide() override { HideTooltip(); }

private:
    void ShowTooltip();
    void HideTooltip();
};

}
