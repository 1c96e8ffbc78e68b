#pragma once

#include <optional>
#include <vector>

#include "client/features/party/hud/UIHUDPartyCard.h"
#include "client/ui/lists/CachedCards.h"

namespace vanta {

// The player's party in the HUD: a card for each other member and for each who is invited, and the rules for loot.
// Without a party UIHUDPartyBut stands in its place.
class UIHUDParty : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::HUD; }
    bool HideWhenClose() const override { return true; }

    // It is shown exactly while the player has a party.
    void FollowParty();

protected:
    void Init() override;
    void OnShow() override;

private:
    void ShowCards();

    std::optional<CachedCards<UIHUDPartyCard>> _cards;
    // Without the player.
    PartyMembers _members;
    std::vector<InviteWaitData> _invited;
};

}
