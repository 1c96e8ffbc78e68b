/*
 * Fills a card of a reused list with an achievement and lets the player claim its reward.
 * UpdateItemData binds the achievement, SetData subscribes to its refresh event and draws it, and
 * each later event redraws the card through Refresh. The state is read from the shared achievement
 * each time, so sending a claim changes nothing on the card until that object is refreshed.
 */
#include "client/features/achievements/UICardAchievementList.h"

#include <algorithm>

#include "client/core/PopupParam.h"
#include "client/core/text/Localization.h"
#include "client/features/achievements/AchievementManager.h"
#include "client/features/achievements/AchievementProgress.h"
#include "client/net/NetworkManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UICardAchievementList, "UI/Achievement/UICardAchievementList.prefab");

namespace {

constexpr int SecondsPerHour = 3600;

}

void UICardAchievementList::UpdateItemData(const ListData& data) {
    AchievementInstance::Ptr achievement = data.Shared<AchievementInstance>();
    Object().SetActive(achievement != nullptr);
    // An empty slot does not ask, so it cannot use up the answer meant for an achievement. The
    // growth starts after SetData, because SetCardUI stops a running one.
    bool isAni = achievement && onAskAni && onAskAni();
    SetData(achievement, isAni);
    if (isAni) StartProgressAni();
}

void UICardAchievementList::Refresh() {
    if (_achievement) SetCardUI(false);
}

void UICardAchievementList::SetData(const AchievementInstance::Ptr& achievement, bool isAni) {
    _achievement = achievement;
    // The assignment replaces the subscription to the achievement shown before, so a reused card
    // does not redraw for the old one. An empty slot holds none.
    _refreshed = achievement ? achievement->OnRefreshEvent.Subscribe(Guarded([this] { Refresh(); })) : Subscription();
    if (!achievement) return;
    SetCardUI(isAni);
    _rewards->Show(achievement->GetRewards());
}

void UICardAchievementList::StartProgressAni() {
    // A rewarded achievement has nothing to grow, as SetCardUI has already filled its bar.
    if (!_achievement || GetAchievementState() == eAchievementState::RewardAndComplete) return;
    _progressAni = AchievementProgress::Grow(Element<Image>("img_progressbar"), Share());
}

std::string UICardAchievementList::GetCountText(const AchievementInstance& achievement) {
    // DungeonTimeClear counts in seconds and is shown in whole hours, rounded down: 5400 of 7200
    // reads 1/2. Other types are shown as they are counted.
    int unit = achievement.Data().AchievementType == eSubType::DungeonTimeClear ? SecondsPerHour : 1;
    return Format("{0}/{1}", achievement.proceedingCount / unit, achievement.Data().CompleteCount / unit);
}

void UICardAchievementList::Init() {
    _toggle = Object().Get<Toggle>();
    _defaultNumColor = Element<Label>("txt_target")->GetColor();
    _rewards.emplace(Element("obj_rewards"));
    UIBaseFunction::SetToggleChangeHandler(_toggle, [this](bool on) { ToggleChange(on); });
    SetButtonClickHandler("btn_receive", [this] { OnClickRewardBtn(); });
}

void UICardAchievementList::SetCardUI(bool isAni) {
    const AchievementData& data = _achievement->Data();
    eAchievementState state = GetAchievementState();
    bool isReady = state == eAchievementState::Completed;
    bool isOver = state == eAchievementState::RewardAndComplete;
    // Has to stop before the fill is set, or growth begun earlier would go on moving the bar.
    _progressAni.Stop();
    // A rewarded achievement is full whatever its count says. Otherwise the bar starts at 0 if it
    // is to grow, and stands at its share if not.
    Element<Image>("img_progressbar")->SetFill(isOver ? 1 : isAni ? 0 : Share());
    Element<DynamicIcon>("img_classicon")->SetIcon(data.AchievementCompleteIcon);
    SetText("txt_title", Localization::Get(data.AchievementTitle.Value()));
    SetText("txt_desc", Localization::Get(data.AchievementSubTitle.Value()));
    SetText("txt_target", GetCountText(*_achievement),
            isReady ? GetUIEventObjectMetaColor("completenumcolor") : _defaultNumColor);
    SetActive("btn_receive", isReady);
    SetActive("obj_disabled", isOver);
    // Any state but Completed and RewardAndComplete counts as ongoing, and only then can the mark
    // for a new one appear.
    SetActive("obj_ongoing", !isReady && !isOver);
    SetActive("img_new", !isReady && !isOver && _achievement->IsNew);
}

void UICardAchievementList::OnClickRewardBtn() {
    if (GetAchievementState() != eAchievementState::Completed) return;
    int32_t id = GetAchievementId();
    bool isOfAccount = _achievement->Data().BelongingType == eBelongingType::Account;
    // A reward that belongs to the account needs a yes first. The flag is kept in the manager, so
    // one yes holds for the other cards too while it stays set.
    if (!isOfAccount || AchievementManager::Instance().isNotAccountRewadConfirm) return ReqAchievementReward(id);
    // By then the card may show another one.
    auto onYes = [id] {
        AchievementManager::Instance().isNotAccountRewadConfirm = true;
        ReqAchievementReward(id);
    };
    UIManager::Instance().ShowPopup(
        PopupYesNoParam{.title = "OBRANTIX_IVENTORY_BAG_WARNING", .body = "ACHIEVEMENT_Reward_Popup", .onYes = onYes});
}

void UICardAchievementList::ReqAchievementReward(int32_t achievementId) {
    NetworkManager::Instance().Send(CS_AchievementReward{achievementId});
}

// From 0 to 1: 30 of 40 gives 0.75, and 50 of 40 is cut to 1. A total of 0 gives 0 instead of a
// division by zero.
float UICardAchievementList::Share() const {
    int total = _achievement->Data().CompleteCount;
    return total > 0 ? std::min(static_cast<float>(_achievement->proceedingCount) / total, 1.0f) : 0;
}

}
