/*
 * Draws a mission's progress and reward for two kinds of event mission. Each derived card turns
 * its table row into a common Mission through UiInit, and SetMission stores it and redraws. The
 * state is computed from the stored values when asked for, never kept, so it cannot disagree with
 * them. The derived cards differ in the request they send for the reward.
 */
#include "client/features/events/pages/UICardEventMission.h"

#include <utility>

#include "client/core/text/Localization.h"
#include "client/features/events/EventPopupContents.h"
#include "client/features/events/EventUtil.h"

namespace vanta {

REGISTER_KIND(UICardQuestMissionList, "UI/Event/UICardQuestMissionList.prefab");
REGISTER_KIND(UICardDailyquestList, "UI/Event/UICardDailyquestList.prefab");

void UICardEventMission::SetMission(Mission mission, int currentValue, bool isRewarded) {
    _mission = std::move(mission);
    _currentValue = currentValue;
    _isRewarded = isRewarded;
    UiRefresh();
}

UICardEventMission::State UICardEventMission::GetState() const {
    if (!_mission) return State::Loading;
    // Tested before the count, since a rewarded mission has usually reached its goal too.
    if (_isRewarded) return State::Rewarded;
    return EventUtil::IsReached(_currentValue, _mission->completeCount) ? State::Completed : State::Progress;
}

void UICardEventMission::Init() {
    UICardEventReward::Init();
    // Without a mission this hides the state and progress objects, so the card does not show what
    // the prefab holds.
    UiRefresh();
}

void UICardEventMission::UiRefresh() {
    State state = GetState();
    // ShowReward also decides whether the card has anything to show; if it returns false, the rest
    // stays hidden.
    bool isShown = _mission && ShowReward(_mission->rewardConfirmId, state == State::Completed);
    SetActive("normal_obj", isShown && state == State::Progress);
    SetActive("complete_obj", isShown && state == State::Completed);
    SetActive("finish_obj", isShown && state == State::Rewarded);
    SetActive("progress_obj", isShown);
    if (!isShown) return;

    std::string title = Localization::Format(_mission->title, _mission->completeCount);
    for (const char* key : {"normal_text", "complete_text", "finish_text"}) SetText(key, title);
    // Whole units are shown and the remainder is dropped: with a unit of 60, 150 of 600 reads
    // 2/10, while the slider stands at a quarter.
    SetText("count_text", Format("{0:N0}/{1:N0}", _currentValue / _mission->countUnit,
                                 _mission->completeCount / _mission->countUnit));
    auto whole = static_cast<float>(_mission->completeCount);
    // A goal of 0 leaves the slider empty instead of dividing by zero.
    Element<Image>("slider")->SetFill(whole > 0 ? static_cast<float>(_currentValue) / whole : 0);
}

void UICardQuestMissionList::UiInit(Row<EventMission> row, int currentValue, bool isRewarded) {
    SetMission({row->Id, row->MissionCompleteCount, row->Reward, row->EventMissionTitle,
                EventUtil::GetCountUnit(row->SubType, row->MissionCompleteCount)},
               currentValue, isRewarded);
}

void UICardQuestMissionList::RequestReward() {
    EventPopupContents::Request_QuestMissionReward(MissionId());
}

void UICardDailyquestList::UiInit(Row<EventDailyMissionInfo> row, int currentValue, bool isRewarded) {
    // The unit is left at its default of 1, so the raw counts are shown.
    SetMission({row->Id, row->MissionCompleteCount, row->Reward, row->EventMissionTitle}, currentValue, isRewarded);
}

void UICardDailyquestList::RequestReward() {
    EventPopupContents::Request_DailySubMissionEventReward(MissionId());
}

}
