/*
 * Shows one day of a daily mission event in the state that StateOf derives from the event's
 * progress. SetData must come before RequestReward, which names the day to the server by event id
 * and day count.
 */
#include "client/features/events/pages/UICardDailyRewardCard.h"

#include "client/core/text/Localization.h"
#include "client/features/events/EventMissions.h"
#include "client/features/events/EventPopupContents.h"

namespace vanta {

REGISTER_KIND(UICardDailyRewardCard, "UI/Event/DailyMission/UICardDailyRewardCard.prefab");

void UICardDailyRewardCard::SetData(const InstanceDailyMissionEvent& event, int index) {
    _day = event.EventDailyMissionTableDataList.at(index);
    _state = StateOf(event, index);
    bool isLast = index == std::ssize(event.EventDailyMissionTableDataList) - 1;
    SetActive("last_obj", isLast && (_state == State::Wait || _state == State::Progress));
    SetActive("complete_obj", _state == State::Completed);
    SetActive("finish_obj", _state == State::Rewarded);
    SetActive("today", index == event.CurrentDayIndex());
    const char* color = _state == State::Completed  ? "complete_text_color"
                        : _state == State::Rewarded ? "reward_text_color"
                                                    : "normal_text_color";
    SetText("title_text", Localization::Format("UI_EventPage_DaliyCount", _day->DailyCount),
            GetUIEventObjectMetaColor(color));
    ShowReward(_day->Reward, _state == State::Completed);
}

// The order matters: a rewarded day stays rewarded even if it is the current one. With two days
// rewarded and a current index of 2, places 0 and 1 are Rewarded, 2 is Progress or Completed, and
// 3 is Wait.
UICardDailyRewardCard::State UICardDailyRewardCard::StateOf(const InstanceDailyMissionEvent& event, int index) {
    if (index < event.ProgressDailyCount()) return State::Rewarded;
    if (index > event.CurrentDayIndex()) return State::Wait;
    return event.IsCompleted() ? State::Completed : State::Progress;
}

void UICardDailyRewardCard::RequestReward() {
    EventPopupContents::Request_DailyMissionEventReward(_day->EventId, _day->DailyCount);
}

}
