#pragma once

#include "client/features/party/PartyRecords.h"
#include "client/ui/UIBase.h"

namespace vanta {

// Somebody who has invited the player, with the rules for loot in the party. The player accepts, or rejects.
class UICardPartyRequest : public UICard, public PoolableUI {
public:
    void SetData(const PartyRequestData& request);
    // Of who has invited the player; 0 for a new card.
    int64_t CharacterId() const { return _charId; }
    void OnPush() override {
        _charId = 0;
        _countdown.Stop();
    }

protected:
    void Init() override;
    void OnShow() override { CountDown(); }

private:
    void CountDown();

    int64_t _charId = 0;
    // By real time.
    double _requestStartTime = 0;
    RoutineHandle _countdown;
};

}
