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
    // The party's rules have changed, or its members. A choice stays until the party has it, as long as the player may
    // decide.
    void TakeOver();
    // The party's rules, but for what the player has chosen.
    PartyLoot Shown() const;
    void ChooseDistribution(ePartyDistributionType type);
    void ShowChoice();
    void Confirm();

    // None where the player has changed nothing.
    PartyLoot _chosen;
};

}
