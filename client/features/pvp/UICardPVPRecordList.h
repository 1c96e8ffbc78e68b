#pragma once

#include "client/protocol/Pvp.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/IReusableItem.h"

namespace vanta {

// One of the player's fights. For some time its winner can taunt, and its loser take revenge.
class UICardPVPRecordList : public UICard, public IReusableItem {
public:
    // A PvpHistoryListPacket.
    void UpdateItemData(const ListData& data) override;

protected:
    void Init() override;

private:
    // Until the time for it is over, or none are left.
    void ShowReaction();
    void OnClickTaunt();
    void OnClickRevenge();

    PvpHistoryListPacket _record;
};

}
