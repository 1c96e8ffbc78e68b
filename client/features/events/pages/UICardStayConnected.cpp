/*
 * Shows the reward for one length of time in the game and requests it. The step's row is kept from
 * SetData, as the request needs its event id and minutes.
 */
#include "client/features/events/pages/UICardStayConnected.h"

#include "client/features/events/EventPopupContents.h"
#include "client/features/events/EventUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Lists.h"

namespace vanta {

REGISTER_KIND(UICardStayConnected, "UI/Event/StayConnected/UICardStayConnected.prefab");

void UICardStayConnected::SetData(Row<EventLoginKeep> step, const UserEventPacket& loginKeep) {
    _step = step;
    bool canTake = EventUtil::CanTakeReward(*step, loginKeep);
    SetText("lbl_countTime", Format("{0}", TimeSpan::FromMinutes(step->CountTime)));
    SetActive("obj_attendance", canTake);
    // A step is known by its minutes: one of 30 is completed once clearCount contains 30.
    SetActive("obj_completed", Contains(loginKeep.clearCount, step->CountTime));
    ShowReward(step->RewardConfirmId, canTake);
}

void UICardStayConnected::RequestReward() {
    EventPopupContents& events = EventPopupContents::Instance();
    // Checked when the request is sent, so a step already claimed is not asked for twice.
    if (!events.IsLoginKeepClaimed(*_step)) events.ReqGetLoginKeepReward(_step->EventId, _step->CountTime);
}

}
