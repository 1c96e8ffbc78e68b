/*
 * Holds back a reward request until the player has agreed for the selected event.
 */
#include "client/features/events/pages/UICardEventReward.h"

#include "client/features/events/UIEventListPopup.h"

namespace vanta {

void UICardEventReward::TakeReward() {
    UIEventListPopup::ShowRewardConfirmPopupOnce(Guarded([this] { RequestReward(); }));
}

}
