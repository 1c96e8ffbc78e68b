/*
 * Shows one mission of an event as a card with a title, a count, a bar and its first reward. The
 * two UiInit methods copy what the card needs from their different table rows into a common
 * Mission, then pass the player's value to UiSetData, which redraws the card. The look follows
 * from GetState, which is worked out anew from the stored values at each call.
 */
#include "client/features/quests/UICardEventMission.h"

#include "client/core/item/ItemUtil.h"
#include "client/core/text/Localization.h"
#include "client/ui/cards/UICardItemSlot.h"

namespace vanta {

REGISTER_KIND(UICardQuestMissionList, "UI/Quest/UICardQuestMissionList.prefab");
REGISTER_KIND(UICardDailyquestList, "UI/Quest/UICardDailyquestList.prefab");

void UICardEventMission::UiSetData(int currentValue, bool isRewarded) {
    _currentValue = currentValue;
    _isRewarded = isRewarded;
    UiRefresh();
}

UICardEventMission::State UICardEventMission::GetState() const {
    if (!_mission) return State::Loading;
    if (_isRewarded) return State::Rewarded;
    // A mission with a complete count of 0 is never completed, however high the value.
    bool isReached = _mission->completeCount > 0 && _currentValue >= _mission->completeCount;
    return isReached ? State::Completed : State::Progress;
}

void UICardEventMission::Init() {
    SetButtonClickHandler("button", [this] { OnClickReward(); });
    // Gives the card a defined look even if no mission has been set yet.
    UiRefresh();
}

void UICardEventMission::UiRefresh() {
    ItemUtil::Items rewards = _mission ? ItemUtil::GetRewardItems(_mission->rewardConfirmId) : ItemUtil::Items();
    // A mission without reward items is shown as loading too: the code below needs a mission and
    // at least one item.
    State state = rewards.empty() ? State::Loading : GetState();
    SetActive("normal_obj", state == State::Progress);
    SetActive("complete_obj", state == State::Completed);
    SetActive("finish_obj", state == State::Rewarded);
    Element<Button>("button")->SetInteractable(state == State::Completed);
    if (state == State::Loading) return;

    std::string title = Localization::Format(_mission->title, _mission->completeCount);
    for (const char* key : {"normal_text", "complete_text", "finish_text"}) SetText(key, title);
    // Whole division: 5400 of 7200 seconds in units of 3600 shows as 1/2, while the bar below
    // stands at 0.75.
    SetText("count_text", Format("{0:N0}/{1:N0}", _currentValue / _mission->countUnit,
                                 _mission->completeCount / _mission->countUnit));
    auto whole = static_cast<float>(_mission->completeCount);
    Element<Image>("slider")->SetFill(whole > 0 ? static_cast<float>(_currentValue) / whole : 0);

    using enum UICardItemSlot::Functions;
    Ref<UICardItemSlot> slot = Element<UICardItemSlot>("item_obj");
    // Everything is switched off first, so that nothing from an earlier state stays on.
    slot->UseFunctions(All, false);
    slot->UseFunctions(StackText | GradeBackground | AttachedOption | Broken, true);
    // While the reward can be claimed, a touch on it goes to the card.
    slot->UseFunctions(LongPressDetailInfo | SimpleTooltip | IconRaycast, state != State::Completed);
    slot->SetData(rewards.front());
}

void UICardEventMission::OnClickReward() {
    if (GetState() != State::Completed) return;
    // TODO(UIEventListPopup): it asks the player, but only once.
    // TODO(EventPopupContents): it requests the reward. Daily missions have a request of their own.
}

void UICardQuestMissionList::UiInit(Row<EventMission> row, int currentValue, bool isRewarded) {
    constexpr int Hour = 3600;
    bool isTimeDisplayType = row->SubType == eSubType::DungeonTimeClear;
    // Has to come before UiSetData, which draws the mission stored here. The unit changes only the
    // shown count; the values themselves stay in seconds for a timed mission.
    SetMission({row->MissionCompleteCount, row->Reward, row->EventMissionTitle, isTimeDisplayType ? Hour : 1});
    UiSetData(currentValue, isRewarded);
}

void UICardDailyquestList::UiInit(Row<EventDailyMissionInfo> row, int currentValue, bool isRewarded) {
    SetMission({row->MissionCompleteCount, row->Reward, row->EventMissionTitle});
    UiSetData(currentValue, isRewarded);
}

}
