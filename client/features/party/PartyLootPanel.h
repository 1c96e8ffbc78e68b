#pragma once

#include "client/features/party/PartyRecords.h"
#include "client/ui/UIBase.h"

namespace vanta {

// Sets how the party shares its loot, or, without one, how the player's next party will.
class PartyLootPanel : public UICard {
protected:
    void Init() override;
    void OnShow() override;

private:
    // The rules as they are. What the player has chosen and not confirmed is lost.
    void Reset();
    void ChooseDistribution(ePartyDistributionType type);
    void ShowChoice();
    void Confirm();

    PartyLoot _chosen;
};

}
