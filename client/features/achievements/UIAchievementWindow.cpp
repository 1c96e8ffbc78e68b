/*
 * Switches between the summary and the list of one category by the tabs of the top bar, and passes
 * the manager's events on to both views while the window is shown. _curMenu holds the open tab;
 * whether the list is active tells if that tab is a category. Leaving a category, by another tab
 * or by closing, marks its new achievements as seen.
 */
#include "client/features/achievements/UIAchievementWindow.h"

#include <algorithm>
#include <string>
#include <vector>

#include "client/core/text/Localization.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/UIManager.h"
#include "engine/base/Enum.h"

namespace vanta {

REGISTER_KIND(UIAchievementWindow, "UI/Achievement/UIAchievementWindow.prefab");

namespace {

// Each tab but the summary has the number of its category.
eAchievementCategory CategoryOf(eAchievementTopbarList menu) {
    return static_cast<eAchievementCategory>(menu);
}

}

void UIAchievementWindow::SetTopBar() {
    std::vector<std::string> names;
    // The order must match eAchievementTopbarList, because the index of the clicked name is cast
    // straight to it.
    for (auto key : {"UI_QuestMain_Menu01", "ACHIEVEMENT_TITLE_GROWTH", "ACHIEVEMENT_TITLE_HUNT",
                     "ACHIEVEMENT_TITLE_GUILD", "ACHIEVEMENT_TITLE_ITEM", "ACHIEVEMENT_TITLE_PET"}) {
        names.push_back(Localization::Get(key));
    }
    auto onTab = [this](int tab) { OnClickTopbar(eAchievementTopbarList(tab)); };
    UITopStateBar::SetMenu(ScreenContentsType::Achievement, names, this, onTab, [this] {
        UITopStateBar::SetCurrentMenu(static_cast<int>(_curMenu), false);
        ShowRedDots();
    });
}

void UIAchievementWindow::OnClose() {
    // Must run before Close, while the list is still active, or the new ones of the open category
    // would not be marked as seen.
    LeaveMenu();
    AchievementManager::Instance().isNotAccountRewadConfirm = false;
    Close();
}

void UIAchievementWindow::Refresh() {
    _summary->Refresh();
    _list->Refresh();
    ShowRedDots();
}

void UIAchievementWindow::OnClickTopbar(eAchievementTopbarList menu) {
    // A click on the open tab must not count as leaving it, which would mark its new achievements
    // as seen.
    if (menu == _curMenu) return;
    // LeaveMenu reads _curMenu, so it has to run before the new tab is stored. The red dot of the
    // old tab is updated after it, since MakeOld may have removed its last mark.
    LeaveMenu();
    SetTopBarRedDot(CategoryOf(_curMenu));
    _curMenu = menu;
    bool isSummary = menu == eAchievementTopbarList::Summary;
    _summary->SetActive(isSummary);
    _list->SetActive(!isSummary);
    if (!isSummary) _list->Show(CategoryOf(menu));
}

void UIAchievementWindow::SetTopBarRedDot(eAchievementCategory category) {
    UITopStateBar::SetMenuReddot(static_cast<int>(category), RedDotManager::Instance().IsDirtyAchievement(category));
}

void UIAchievementWindow::ChangeStateAchievement(const Achievements& changed) {
    // The achievements may be of any category; the list itself ignores those it does not show.
    if (_list->IsActive()) _list->ChangeStateAchievement(changed);
    bool anyDone = std::ranges::any_of(
        changed, [](const AchievementPtr& each) { return each->state != eAchievementState::Proceeding; });
    // Mere progress changes neither the number achieved nor the red dots, so the summary is left
    // alone.
    if (!anyDone) return;
    _summary->Refresh();
    ShowRedDots();
}

void UIAchievementWindow::AddNewAchievementList(const Achievements& added) {
    if (_list->IsActive()) _list->AddNewAchievementList(added);
    ShowRedDots();
}

void UIAchievementWindow::FinishedAchievement(const AchievementPtr& finished) {
    // Null comes from the manager if the data has no row for the achievement.
    if (!finished) return;
    if (_list->IsActive()) _list->FinishedAchievement(finished);
    _summary->Refresh();
    // Only one achievement has changed, so the dot of its category is enough.
    SetTopBarRedDot(finished->Data().AchievementCategory);
}

void UIAchievementWindow::Init() {
    IsUseBackButton = true;
    _summary = UIView::Create<AchievementSummaryView>(this);
    _list = UIView::Create<AchievementListView>(this, false);
}

void UIAchievementWindow::OnShow() {
    AchievementManager& held = AchievementManager::Instance();
    ListenWhileShown(held.OnChanged, [this] { Refresh(); });
    ListenWhileShown(held.OnStatesChanged, [this](const Achievements& changed) { ChangeStateAchievement(changed); });
    ListenWhileShown(held.OnAdded, [this](const Achievements& added) { AddNewAchievementList(added); });
    ListenWhileShown(held.OnFinished, [this](const AchievementPtr& finished) { FinishedAchievement(finished); });
    SetTopBar();
}

void UIAchievementWindow::LeaveMenu() {
    // On the summary the list is inactive and no category has been looked at, so nothing is marked
    // as seen.
    if (_list->IsActive()) AchievementManager::Instance().MakeOld(CategoryOf(_curMenu));
}

void UIAchievementWindow::ShowRedDots() {
    for (eAchievementCategory category : EnumValues<eAchievementCategory>()) SetTopBarRedDot(category);
}

}
