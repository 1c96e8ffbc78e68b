/*
 * Runs the quest window: a tab chooses a menu, and an entry of the menu chooses what the summary
 * or the quest list shows. OnClickTopbar stores the tab in _currMenu, ShowMenu builds _menus for
 * it, and OnMenuClick marks an entry and passes it to ShowChosen. Locks, selection and red dots
 * live in the shared entries of _menus; they are changed in place, and only slots that differ are
 * redrawn. Events from the quest manager and its statistics refresh the views and the dots.
 */
#include "client/features/quests/UIQuestWindow.h"

#include <algorithm>
#include <iterator>
#include <optional>
#include <utility>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/presentation/LoaderUIConfig.h"
#include "client/data/loaders/quest/LoaderQuestData.h"
#include "client/features/quests/QuestManager.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/UIManager.h"
#include "engine/base/Lists.h"

namespace vanta {

REGISTER_KIND(UIQuestWindow, "UI/Quest/UIQuestWindow.prefab");

namespace {

using Tab = eQuestTopbarList;

// Without a main quest no episode is locked.
constexpr int LastEpisode = 99;

// What the menu of a tab lists.
const std::vector<UICategoryInfo>& MenusOf(Tab tab) {
    // Relies on eContentTopMenu listing the quest tabs in a row from QuestStatistics, in the order
    // of eQuestTopbarList. A negative tab is treated as the first.
    auto menu = static_cast<eContentTopMenu>(static_cast<int>(eContentTopMenu::QuestStatistics) +
                                             std::max(static_cast<int>(tab), 0));
    return DataManager::Get<LoaderUIConfig>().GetCategoryMenuDict(eCategoryContentType::Quest)[menu];
}

int CurrentEpisode() {
    InstanceQuest::Ptr current = QuestManager::Instance().GetCurrentMainQuest();
    return current ? current->Data().Episode : LastEpisode;
}

bool HasReadyReward(eSummaryMenu menu) {
    const QuestStatistics& statistics = QuestManager::Instance().Statistics();
    // One group with a reward to claim is enough to mark the whole menu entry.
    return std::ranges::any_of(QuestSummaryView::GroupsOf(menu), [&](const QuestGroup& group) {
        return statistics.GetSummaryRewardState(group.category, group.subCategory, group.index) ==
               eQuestStatState::RewardAndComplete;
    });
}

// A tab and the index of an entry in its menu, compared as a whole when the red dots are looked
// up.
struct QuestPlace {
    Tab tab = Tab::None;
    int menu = 0;

    bool operator==(const QuestPlace&) const = default;
};

std::optional<int> MenuOfPeriod(eQuestSubCategory subCategory) {
    switch (subCategory) {
        case eQuestSubCategory::Day:
            return static_cast<int>(eMissionMenu::Day);
        case eQuestSubCategory::Week:
            return static_cast<int>(eMissionMenu::Week);
        case eQuestSubCategory::Month:
            return static_cast<int>(eMissionMenu::Month);
        default:
            return std::nullopt;
    }
}

// Where a reward that waits is announced.
std::optional<QuestPlace> PlaceOf(const QuestData& quest) {
    switch (quest.QuestCategory) {
        case eQuestCategory::Main:
            // Earlier episodes are over.
            if (quest.Episode != CurrentEpisode()) return std::nullopt;
            // Episodes count from 1 and menu entries from 0, so episode 3 belongs to entry 2.
            // ShowChosen adds the 1 again.
            return QuestPlace{Tab::Main, quest.Episode - 1};
        case eQuestCategory::Sub:
            // Those of dungeons are not listed.
            if (!FindRow(DataManager::Get<LoaderQuestData>().GetEpisodeSubQuestList()[quest.Episode],
                         &QuestData::QuestId, quest.QuestId)) {
                return std::nullopt;
            }
            return QuestPlace{Tab::Sub, quest.Episode - 1};
        case eQuestCategory::Mission:
            if (quest.QuestSubCategory == eQuestSubCategory::Class) {
                return QuestPlace{Tab::Mission, static_cast<int>(eMissionMenu::ClassChange)};
            }
            if (auto menu = MenuOfPeriod(quest.QuestSubCategory)) return QuestPlace{Tab::Mission, *menu};
            return std::nullopt;
        case eQuestCategory::Guild:
            if (auto menu = MenuOfPeriod(quest.QuestSubCategory)) return QuestPlace{Tab::Guild, *menu};
            return std::nullopt;
        default:
            return std::nullopt;
    }
}

std::vector<QuestPlace> PlacesOfRewards() {
    std::vector<QuestPlace> places;
    for (int questId : RedDotManager::Instance().RewardQuestList()) {
        Row<QuestData> quest = DataManager::Get<LoaderQuestData>().GetQuestData(questId);
        // A quest without a row or without a place in the menus is skipped. A place may occur more
        // than once, which does no harm, as the callers only ask whether it is there.
        std::optional<QuestPlace> place = quest ? PlaceOf(*quest) : std::nullopt;
        if (place) places.push_back(*place);
    }
    return places;
}

}

void UIQuestWindow::SetTopBar() {
    std::vector<std::string> names;
    for (auto key : {"UI_QuestMain_Menu01", "UI_QuestMain_Menu02", "UI_QuestMain_Menu03", "UI_QuestMain_Menu04",
                     "UI_QuestMain_Menu05"}) {
        names.push_back(Localization::Get(key));
    }
    auto onTab = [this](int tab) { OnClickTopbar(Tab(tab)); };
    // The last callback puts the current tab and the red dots back on the bar, which does not know
    // them by itself.
    UITopStateBar::SetMenu(ScreenContentsType::Quest, names, this, onTab, [this] {
        UITopStateBar::SetCurrentMenu(static_cast<int>(_currMenu), false);
        UpdateRedDotVisible();
    });
}

void UIQuestWindow::Refresh() {
    // Both views are refreshed, whichever is visible, so the hidden one is not left with old data.
    UpdateLocks();
    _summary->Refresh();
    _quests->Refresh();
}

void UIQuestWindow::OnClickTopbar(eQuestTopbarList menu) {
    // A click on the open tab ends here and keeps the chosen entry. The new tab must be stored
    // before ShowMenu, which reads _currMenu for the entries and their locks.
    if (std::exchange(_currMenu, menu) == menu) return;
    bool isSummary = menu == Tab::Summary;
    SetActive("obj_questlist_root", !isSummary);
    _summary->SetActive(isSummary);
    _quests->SetActive(!isSummary);
    ShowMenu();
    // The summary first shows the statistics at hand; when they change, OnChanged leads to
    // RefreshSummary.
    if (isSummary) QuestManager::Instance().Statistics().RequestQuestStatisticsInfo();
    // Comes after ShowMenu, because the new entries start without red dots.
    UpdateRedDotVisible();
}

void UIQuestWindow::UpdateRedDotVisible() {
    UpdateRedDotVisibleSummary();
    std::vector<QuestPlace> places = PlacesOfRewards();
    for (Tab tab : {Tab::Main, Tab::Sub, Tab::Mission, Tab::Guild}) {
        bool isAnyReady = std::ranges::count(places, tab, &QuestPlace::tab) > 0;
        UITopStateBar::SetMenuReddot(static_cast<int>(tab), isAnyReady);
    }
    // The summary's entries have been marked above from the statistics. The places hold quests of
    // the other tabs only.
    if (_currMenu == Tab::Summary) return;
    for (int i = 0; i < std::ssize(_menus); ++i) SetMenuRedDot(i, Contains(places, QuestPlace{_currMenu, i}));
}

void UIQuestWindow::UpdateRedDotVisibleSummary() {
    // The tab's dot comes from the red dot manager, but those of the entries from the statistics.
    bool isAnyReady = !RedDotManager::Instance().RewardQuestStatList().empty();
    UITopStateBar::SetMenuReddot(static_cast<int>(Tab::Summary), isAnyReady);
    if (_currMenu != Tab::Summary) return;
    // The position of an entry is taken as its eSummaryMenu value, so the configured menu must
    // keep the order of that enum.
    for (int i = 0; i < std::ssize(_menus); ++i) SetMenuRedDot(i, HasReadyReward(static_cast<eSummaryMenu>(i)));
}

void UIQuestWindow::RefreshSummary() {
    _summary->Refresh();
    UpdateRedDotVisibleSummary();
}

void UIQuestWindow::Init() {
    IsUseBackButton = true;
    _menuList = Element<ReusableScrollRect>("sr_lefttab");
    _menuList->SetSlotSetup<UICardQuestMenu>(
        [this](UICardQuestMenu& card) { card.onClickCB = [this](int index) { OnMenuClick(index); }; });
    _summary = UIView::Create<QuestSummaryView>(this, false);
    _quests = UIView::Create<QuestListView>(this, false);
    QuestManager& quests = QuestManager::Instance();
    // Unlike the events in OnShow, these two are followed until the window is destroyed, so its
    // lists keep up while it is hidden.
    ListenUntilDestroyed(quests.OnQuestStateChangeEvents,
                         [this](const InstanceQuest::Ptr& quest) { OnQuestStateChange(quest); });
    ListenUntilDestroyed(quests.OnQuestCountchangeEvents, [this](const InstanceQuest::Ptr& quest) {
        if (_currMenu != Tab::Summary) _quests->UpdateQuest(quest);
    });
    // Must come last, since it uses the menu list and both views created above.
    OnClickTopbar(Tab::Summary);
}

void UIQuestWindow::OnShow() {
    SetTopBar();
    QuestManager& quests = QuestManager::Instance();
    ListenWhileShown(quests.OnQuestsChanged, [this] {
        Refresh();
        UpdateRedDotVisible();
    });
    ListenWhileShown(quests.OnRewardsChanged, [this] { UpdateRedDotVisible(); });
    ListenWhileShown(quests.Statistics().OnChanged, [this] { RefreshSummary(); });
}

void UIQuestWindow::ShowMenu() {
    int episode = CurrentEpisode();
    _menus.clear();
    for (const UICategoryInfo& menu : MenusOf(_currMenu)) {
        int index = static_cast<int>(_menus.size());
        std::string name = Localization::Get(menu.menuButtonName);
        // The index taken before the insertion is the entry's own position. Selection and red dot
        // start as false and are set later.
        _menus.push_back(std::make_shared<QuestMenuEntry>(index, name, IsMenuLocked(index)));
    }
    _menuList->SetData(_menus);
    if (_menus.empty()) return _quests->Clear();
    // The main tab opens at the current episode: episode 5 of 12 selects entry 4. Without a main
    // quest the episode is 99, beyond the menu, and entry 0 is selected, as in the other tabs.
    bool isOfEpisode = _currMenu == Tab::Main && episode >= 1 && episode <= std::ssize(_menus);
    int selected = isOfEpisode ? episode - 1 : 0;
    _menuList->MoveToScroll(selected);
    OnMenuClick(selected);
}

void UIQuestWindow::OnMenuClick(int index) {
    for (int i = 0; i < std::ssize(_menus); ++i) {
        // The exchange writes the new flag and gives the old one, so going from entry 2 to entry 4
        // redraws just these two.
        if (std::exchange(_menus[i]->isSelected, i == index) != (i == index)) _menuList->UpdateData(i);
    }
    ShowChosen(index);
}

void UIQuestWindow::ShowChosen(int index) {
    // Main and Sub take an episode, counted from 1. The other tabs read the index as a value of
    // their enum, so the order of their menus must match it.
    switch (_currMenu) {
        case Tab::Summary:
            return _summary->Show(static_cast<eSummaryMenu>(index));
        case Tab::Main:
            return _quests->ShowMain(index + 1);
        case Tab::Sub:
            return _quests->ShowSub(index + 1);
        case Tab::Mission:
            return _quests->ShowMission(static_cast<eMissionMenu>(index));
        case Tab::Guild:
            return _quests->ShowGuild(static_cast<eGuildMenu>(index));
        default:
            return _quests->Clear();
    }
}

bool UIQuestWindow::IsMenuLocked(int index) const {
    // With episode 4 current, entry 3 is open (4 > 4 is false) and entry 4 is locked (5 > 4). The
    // other tabs lock nothing.
    return _currMenu == Tab::Main && index + 1 > CurrentEpisode();
}

// Needed when the current main quest moves to another episode, which opens entries while the menu
// stays as it is.
void UIQuestWindow::UpdateLocks() {
    for (int i = 0; i < std::ssize(_menus); ++i) {
        bool isLock = IsMenuLocked(i);
        if (std::exchange(_menus[i]->isLock, isLock) != isLock) _menuList->UpdateData(i);
    }
}

void UIQuestWindow::SetMenuRedDot(int index, bool visible) {
    if (std::exchange(_menus[index]->hasRedDot, visible) != visible) _menuList->UpdateData(index);
}

void UIQuestWindow::OnQuestStateChange(const InstanceQuest::Ptr& quest) {
    // The summary has no locks, so a refresh of its view is enough.
    if (_currMenu == Tab::Summary) return _summary->Refresh();
    _quests->UpdateQuest(quest);
    UpdateLocks();
}

}
