/*
 * Shows the achievements of one category in a scrolling list, with details of the selected one
 * beside it. OnInitalize must run first, as it finds the list that the other methods use. Show
 * starts afresh at the top and lets the bars grow; later changes edit a copy of _achievements and
 * go through Replace, which keeps list, bars and the empty notice in step.
 */
#include "client/features/achievements/AchievementListView.h"

#include <algorithm>
#include <vector>

#include "client/core/text/Localization.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "engine/base/Format.h"
#include "engine/base/Lists.h"

namespace vanta {

void AchievementListView::Show(eAchievementCategory category) {
    _category = category;
    _achievements = Gather();
    _list->MoveToScroll(0);
    // As many bars grow as whole cards fit: a height of 700 and a pitch of 150 give 4. It is set
    // before SetData so that cards which ask then find it ready.
    _barsToGrow = static_cast<int>(_list->Element().Height() / _list->reusableContent().Pitch());
    // Hides the details and drops the subscription to the former selection. The null is never
    // read, because on is false.
    OnToggleChanged(nullptr, false);
    _list->SetData(_achievements);
    ShowWhetherEmpty();
}

void AchievementListView::ChangeStateAchievement(const Achievements& changed) {
    // Paid by the server, or begun anew as another object.
    auto hasMoved = [this](const AchievementPtr& each) {
        // Either case needs the groups gathered again; moving entries about would not do. Other
        // categories are ignored.
        return each->Data().AchievementCategory == _category &&
               (each->state == eAchievementState::RewardAndComplete || !Contains(_achievements, each));
    };
    if (std::ranges::any_of(changed, hasMoved)) return Refresh();
    Achievements achievements = _achievements;
    for (const AchievementPtr& achievement : changed) {
        // A failed erase means that the list does not hold it, so it is skipped. Each one found
        // goes to the very front: with C, A, B held and A, B changed, the result is B, A, C.
        if (achievement->state != eAchievementState::Completed || !std::erase(achievements, achievement)) continue;
        achievements.insert(achievements.begin(), achievement);
    }
    Replace(achievements);
}

void AchievementListView::AddNewAchievementList(const Achievements& added) {
    Achievements achievements = _achievements;
    // One that begins anew is another object.
    std::erase_if(achievements, [&](const AchievementPtr& held) {
        return std::ranges::count(added, held->achievementId, &AchievementInstance::achievementId) > 0;
    });
    auto isCompleted = [](const AchievementPtr& held) { return held->state == eAchievementState::Completed; };
    // The position just after the last completed entry, or 0 if there is none. For two completed
    // and one proceeding it is 2, so new ones go in at 2, 3 and on, in their given order. An index
    // is kept because insert may invalidate iterators.
    auto place = std::find_if(achievements.rbegin(), achievements.rend(), isCompleted).base() - achievements.begin();
    for (const AchievementPtr& achievement : added) {
        if (achievement->Data().AchievementCategory != _category || Contains(achievements, achievement)) continue;
        achievements.insert(achievements.begin() + place++, achievement);
    }
    Replace(achievements);
}

void AchievementListView::FinishedAchievement(const AchievementPtr& finished) {
    Achievements achievements = _achievements;
    if (!std::erase(achievements, finished)) return;
    // Goes to the end, since Gather puts the paid ones last too.
    achievements.push_back(finished);
    Replace(achievements);
}

void AchievementListView::OnInitalize() {
    _cardReward.emplace(Element("obj_rewarditems"));
    _list = Element<ReusableScrollRect>("sr_achievements");
    // Each ask uses up one turn. With 4 set, the first four cards get true and later ones false,
    // as the number goes on below zero until Show or Replace sets it.
    _list->SetSlotSetup<UICardAchievementList>(
        [this](UICardAchievementList& card) { card.onAskAni = [this] { return _barsToGrow-- > 0; }; });
    _list->reusableContent().OnSelectChanged = [this](const ListData& data, bool on) {
        OnToggleChanged(data.Shared<AchievementInstance>(), on);
    };
}

void AchievementListView::OnRefresh(bool /*refreshBody*/) {
    Replace(Gather());
}

AchievementListView::Achievements AchievementListView::Gather() const {
    const AchievementManager& manager = AchievementManager::Instance();
    Achievements achievements;
    // This order is what the other methods preserve: completed, then proceeding, then paid.
    for (const Achievements& group : {manager.GetSortCompletedAchievementByCategory(_category),
                                      manager.GetSortProceedingAchievementByCategory(_category),
                                      manager.GetSortRewadCompleteAchievementByCategory(_category)}) {
        achievements.insert(achievements.end(), group.begin(), group.end());
    }
    return achievements;
}

void AchievementListView::Replace(const Achievements& achievements) {
    // Cards that are filled again by a mere update must not replay their growth.
    _barsToGrow = 0;
    _achievements = achievements;
    _list->reusableContent().ReplaceData(std::vector<ListData>(achievements.begin(), achievements.end()));
    ShowWhetherEmpty();
}

void AchievementListView::ShowWhetherEmpty() {
    Element("obj_achievementnone")->SetActive(_achievements.empty());
}

void AchievementListView::OnToggleChanged(const AchievementPtr& achievement, bool on) {
    Element("obj_details")->SetActive(on);
    // Done before the early return, so that an achievement no longer selected cannot write into
    // the details.
    _selectedRefreshed.Leave();
    if (!on) return;
    ShowDetails(*achievement);
    _cardReward->Show(achievement->GetRewards());
    // The callback holds the achievement too, which keeps it alive until the subscription is left.
    // It redraws the texts and the paid mark, not the reward card.
    _selectedRefreshed =
        achievement->OnRefreshEvent.Subscribe(Guarded([this, achievement] { ShowDetails(*achievement); }));
}

void AchievementListView::ShowDetails(const AchievementInstance& achievement) {
    const AchievementData& data = achievement.Data();
    Element<DynamicIcon>("img_achievementtitleicon")->SetIcon(data.AchievementCompleteIcon);
    OwnerUI()->SetText("txt_achievementtitle", Localization::Get(data.AchievementTitle.Value()));
    OwnerUI()->SetText("txt_achievementdesc", Localization::Get(data.AchievementDesc.Value()));
    OwnerUI()->SetText("txt_achievementtarget", Format("{0}\n{1}", Localization::Get(data.AchievementSubTitle.Value()),
                                                       UICardAchievementList::GetCountText(achievement)));
    Element("obj_rewardcomplete")->SetActive(achievement.state == eAchievementState::RewardAndComplete);
}

}
