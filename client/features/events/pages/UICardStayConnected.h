#pragma once

#include "client/data/Row.h"
#include "client/data/records/Event.h"
#include "client/features/events/pages/UICardEventReward.h"
#include "client/protocol/UserEvent.h"

namespace vanta {

// What is paid for a certain time in the game.
class UICardStayConnected : public UICardEventReward {
public:
    void SetData(Row<EventLoginKeep> step, const UserEventPacket& loginKeep);

protected:
    void RequestReward() override;

private:
    Row<EventLoginKeep> _step;
};

}
