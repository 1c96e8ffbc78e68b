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
    // What the player has chosen since it was confirmed stays, as long as the player may decide.
    void TakeOver();
    void ChooseDistribution(ePartyDistributionType type);
    void ShowChoice();
    void Confirm();

    // As the party has them, as they are shown, and as they were confirmed last.
    PartyLoot _current;
    PartyLoot _chosen;
    PartyLoot _confirmed;
};

}
