/*
 * Shows quest progress either as four total cards or as a scrolling list of groups for one menu.
 * Show picks between the two roots and remembers the menu; OnRefresh then updates whichever cards
 * that menu uses. The groups are built from the quest tables by GroupsOf and handed to the list,
 * whose cards draw them. OnInitalize must run before Show and OnRefresh, since it finds the list
 * and gives the total cards their categories.
 */
#include "client/features/quests/QuestSummaryView.h"

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/presentation/LoaderUIConfig.h"
#include "client/data/loaders/quest/LoaderQuestData.h"
#include "client/features/quests/UICardQuestNew.h"
#include "engine/base/Format.h"
#include "engine/ui/Label.h"

namespace vanta {
namespace {

// Ties a card in the layout to the category it sums up.
struct TotalGraph {
    const char* card;
    eQuestCategory category;
};
constexpr TotalGraph TotalGraphs[] = {
    {"card_total_main", eQuestCategory::Main},
    {"card_total_sub", eQuestCategory::Sub},
    {"card_total_mission", eQuestCategory::Mission},
    {"card_total_guild", eQuestCategory::Guild},
};

// By eSummaryMenu; the total needs none.
constexpr std::string_view GuideTexts[] = {"", "UI_SubMenu01_InfoTipText02", "UI_SubMenu01_InfoTipText03",
                                           "UI_SubMenu01_InfoTipText04", "UI_SubMenu01_InfoTipText05"};

std::vector<QuestGroup> MainEpisodes() {
    std::vector<QuestGroup> groups;
    for (int episode : DataManager::Get<LoaderQuestData>().GetEpisodeSize()) {
        // The episode number goes along as the index, and every group carries the same title.
        groups.push_back({eQuestCategory::Main, eQuestSubCategory::Etc, episode, Localization::Get("에피소드")});
    }
    return groups;
}

// They are called what the menu of the sub quests calls them.
std::vector<QuestGroup> SubEpisodes() {
    const auto& menus = DataManager::Get<LoaderUIConfig>().GetCategoryMenuDict(eCategoryContentType::Quest);
    const std::vector<UICategoryInfo>& names = menus[eContentTopMenu::QuestSub];
    std::vector<QuestGroup> groups;
    for (const auto& [episode, quests] : DataManager::Get<LoaderQuestData>().GetEpisodeSubQuestList()) {
        // Names are matched by position, not by episode number: groups.size() is the place of the
        // group about to be added. With 3 names, the fourth group falls back to the general word
        // and its own number.
        std::string title = groups.size() < names.size() ? Localization::Get(names[groups.size()].menuButtonName)
                                                         : Format("{0} {1}", Localization::Get("에피소드"), episode);
        groups.push_back({eQuestCategory::Sub, eQuestSubCategory::Etc, episode, title});
    }
    return groups;
}

// The index stays 0 because the sub category alone tells these groups apart.
std::vector<QuestGroup> Periods(eQuestCategory category) {
    return {{category, eQuestSubCategory::Day, 0, Localization::Get("UI_QuestCommon_Dat01")},
            {category, eQuestSubCategory::Week, 0, Localization::Get("UI_QuestCommon_Dat02")},
            {category, eQuestSubCategory::Month, 0, Localization::Get("UI_QuestCommon_Dat03")}};
}

}

std::vector<QuestGroup> QuestSummaryView::GroupsOf(eSummaryMenu menu) {
    switch (menu) {
        case eSummaryMenu::Main:
            return MainEpisodes();
        case eSummaryMenu::Sub:
            return SubEpisodes();
        case eSummaryMenu::Mission:
            return Periods(eQuestCategory::Mission);
        case eSummaryMenu::Guild:
            return Periods(eQuestCategory::Guild);
        // The total has no groups, as its cards are fixed in the layout.
        default:
            return {};
    }
}

void QuestSummaryView::Show(eSummaryMenu menu) {
    // Also keeps GuideTexts from being read past its end further down.
    if (menu >= eSummaryMenu::Max) return;
    _menu = menu;
    bool isTotal = menu == eSummaryMenu::Total;
    Element("obj_statistics_all_root")->SetActive(isTotal);
    Element("obj_statistics_specific_root")->SetActive(!isTotal);
    if (isTotal) return RefreshSummaryTotalGraph();
    // The enum value is the index, so GuideTexts has to keep the order of eSummaryMenu.
    Element<Label>("txt_guide1")->SetText(Localization::Get(GuideTexts[static_cast<size_t>(menu)]));
    _graphs->SetData(GroupsOf(menu));
    // Goes back to the start, or a new menu would open at the scroll position of the last one.
    _graphs->MoveToScroll(0);
}

void QuestSummaryView::OnInitalize() {
    _graphs = Element<ReusableScrollRect>("obj_statistics_specific");
    // Categories are set once; later refreshes only ask the cards to redraw.
    for (const TotalGraph& graph : TotalGraphs) Element<UICardQuestNew>(graph.card)->SetData(graph.category);
}

void QuestSummaryView::OnRefresh(bool /*refreshBody*/) {
    if (_menu == eSummaryMenu::Total) return RefreshSummaryTotalGraph();
    // Refreshes the existing slot cards in place instead of setting the data again, so the groups
    // are not rebuilt and Show's jump to the start is not repeated.
    for (const auto& card : _graphs->reusableContent().GetSlotObjectList<UICardQuestGraph>()) card->RefreshCard();
}

void QuestSummaryView::OnDeactive() {
    // Hides both roots whichever was shown, while _menu keeps its value. Show has to be called to
    // bring one of them back.
    Element("obj_statistics_all_root")->SetActive(false);
    Element("obj_statistics_specific_root")->SetActive(false);
}

void QuestSummaryView::RefreshSummaryTotalGraph() const {
    for (const TotalGraph& graph : TotalGraphs) Element<UICardQuestNew>(graph.card)->RefreshCard();
}

}
