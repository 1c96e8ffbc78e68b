/*
 * Fills the stat lists of the sheet: a summary with one list, picked by a tab or a main stat, and
 * a page that shows five kinds at once. Every way of picking ends in RefreshStatScroll and then
 * Fill, which compares fresh lines with those shown. The values come from the totals of
 * UIStatPoints, and a change there refreshes the lists. _scrollType remembers the list of the
 * summary while the page of all is open. OnInitalize has to run first, as it sets the points and
 * the summary that the others use.
 */
#include "client/features/character/UIStatLists.h"

#include <algorithm>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/features/character/StatEquipStruct.h"
#include "client/features/character/UICardDetailStat.h"
#include "client/features/character/UIStatPoints.h"
#include "client/features/character/UIWidgetStatEquips.h"
#include "client/player/PlayerInfo.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Format.h"

namespace vanta {
namespace {

// The order counts: the place in this array is the number in the widget keys and the index into
// _all.
constexpr StatScrollType Kinds[] = {StatScrollType::BATTLE, StatScrollType::DEFENCE, StatScrollType::UTIL,
                                    StatScrollType::PVP, StatScrollType::PVE};

}

// `init` also drops the selection and scrolls to the top; without it a refresh leaves both alone.
void UIStatLists::RefreshStatScroll(StatScrollType type, bool init) {
    if (type == StatScrollType::ALL) {
        // ALL is not stored in _scrollType, so the way back to the summary finds the list that was
        // there before. Until the page has been opened, _all is empty and nothing happens.
        for (size_t i = 0; i < _all.size(); ++i) Fill(_all[i], Kinds[i], init);
        return;
    }
    _scrollType = type;
    Fill(_summary, type, init);
}

void UIStatLists::SetStatToggleOffAll() {
    _summary.view->ToggleForceSet(false);
    for (List& list : _all) list.view->ToggleForceSet(false);
}

void UIStatLists::OnInitalize() {
    _points = GetOwnerUI<UIWidgetStatEquips>()->Points();
    _points->OnStatTotalChanged.Add([this] { Refresh(); });
    _points->OnStatChosen.Add([this](eStatType stat) {
        // While the tabs are hidden, their group does not switch them off. Once shown, one that is on would win.
        for (const Ref<Toggle>& tab : _tabs) tab->SetOnSilently(false);
        // A main stat may be chosen while the page of all is open, but its list is shown in the
        // summary.
        ShowAll(false);
        RefreshStatScroll(StatEquipStruct::ConvertStatType(stat), true);
    });
    _summary = MakeList("scrollview_stat", "obj_statToggleGroup");
    BindTabs();
    BindPages();
    ShowAll(false);
}

void UIStatLists::OnRefresh(bool /*refreshBody*/) {
    // The page that is visible decides, so the hidden one is not kept up to date. It is filled
    // again when it is opened.
    bool showsAll = Element("obj_AllPage")->IsActiveSelf();
    RefreshStatScroll(showsAll ? StatScrollType::ALL : _scrollType, false);
    UpdateElixirTitle();
}

UIStatLists::List UIStatLists::MakeList(std::string_view key, std::string_view groupKey) {
    List list{.view = Element<ReusableScrollRect>(key)};
    Ref<ToggleGroup> group = Element<ToggleGroup>(groupKey);
    // Each card joins the group, so choosing one line switches off another. The five lists of the
    // page share one group and so have one selection between them.
    list.view->LoadBaseItem<UICardDetailStat>([group](UICardDetailStat& card) { card.SetToggleGroup(group); });
    return list;
}

void UIStatLists::MakeAllLists() {
    for (size_t i = 0; i < std::size(Kinds); ++i) {
        _all.push_back(MakeList(Format("scrollview_statall{0}", i), "obj_statAllToggleGroup"));
        OwnerUI()->SetText(Format("scrollTitle_statall{0}", i), StatEquipStruct::ToName(Kinds[i]));
    }
}

void UIStatLists::BindTabs() {
    auto bind = [this](std::string_view key, StatScrollType type) {
        _tabs.push_back(Element<Toggle>(key));
        OwnerUI()->SetToggleChangeHandler(key, [this, type](bool on) {
            // The handler also runs for the tab that goes off, which would otherwise fill the
            // summary with its own list.
            if (!on) return;
            // The list no longer belongs to a main stat, so the buttons for its points go away.
            _points->ShowStatControlButton(false);
            RefreshStatScroll(type, true);
        });
    };
    bind("toggleDetailBattle", StatScrollType::BATTLE);
    bind("toggleDetailDefence", StatScrollType::DEFENCE);
    bind("toggleDetailUtillity", StatScrollType::UTIL);
    bind("toggleDetailPvP", StatScrollType::PVP);
    bind("toggleDetailPvE", StatScrollType::PVE);
    bind("toggleDetailElixir", StatScrollType::ELIXIR);
}

void UIStatLists::BindPages() {
    OwnerUI()->SetButtonClickHandler("btnStatDetailAll", [this] {
        // Made when first needed, and once: a second run would add five more lists, and the index
        // into Kinds would pass its end.
        if (_all.empty()) MakeAllLists();
        ShowAll(true);
        RefreshStatScroll(StatScrollType::ALL, true);
    });
    auto showSummary = [this] {
        ShowAll(false);
        // Filled anew, since totals may have changed while the summary was hidden.
        RefreshStatScroll(_scrollType, true);
    };
    OwnerUI()->SetButtonClickHandler("btnStatDetailSummary", showSummary, eUISoundType::closeBtnClick);
    _snapAll = Element<PageSnap>("snap_all");
    _snapAll->Changed.Add([this](int page) { OnChangedPage(page); });
    OwnerUI()->SetButtonClickHandler("btn_snapLeft", [this] { _snapAll->TurnTo(_snapAll->Page() - 1); });
    OwnerUI()->SetButtonClickHandler("btn_snapRight", [this] { _snapAll->TurnTo(_snapAll->Page() + 1); });
    // Sets the arrows for the first page, as no change of page has been reported yet: left is off,
    // right is on.
    OnChangedPage(0);
}

void UIStatLists::ShowAll(bool show) {
    Element("obj_AllPage")->SetActive(show);
    // The summary consists of three objects that are shown and hidden together.
    for (int i = 0; i < 3; ++i) Element(Format("obj_SummaryPage{0}", i))->SetActive(!show);
}

void UIStatLists::OnChangedPage(int page) {
    // Pages count from 0, so there are two. A further one needs a change here, or the right arrow
    // stops too early.
    constexpr int LastPage = 1;
    UIUtil::Interactable(Element<Button>("btn_snapLeft"), page > 0);
    UIUtil::Interactable(Element<Button>("btn_snapRight"), page != LastPage);
}

void UIStatLists::UpdateElixirTitle() {
    int32_t most = DataManager::Get<LoaderConstantConfig>().Expect("ElixirUseMaxCount").Value1;
    OwnerUI()->SetText("lbl_elixir_tabtitle", Localization::Format("UI_Stat_Window_Elixir_Count_02",
                                                                   PlayerInfo::Instance().ElixirPoint(), most));
}

// With the same lines as before only those are drawn anew whose values have changed, and the selection stays.
void UIStatLists::Fill(List& list, StatScrollType type, bool init) {
    std::vector<StatEquipCardValue> lines = GetStatOptionList(type, _points->StatTotal());
    auto isSame = [](const auto& shown, const StatEquipCardValue& line) { return shown->IsSameLine(line); };
    // A different number of lines counts as a difference too, so the first filling of an empty
    // list comes through here.
    if (!std::ranges::equal(list.lines, lines, isSame)) {
        list.lines.clear();
        for (const StatEquipCardValue& line : lines) list.lines.push_back(std::make_shared<StatEquipCardValue>(line));
        list.view->SetData(list.lines);
    }
    // From here on both have the same length and order, so one index serves for both.
    for (size_t i = 0; i < lines.size(); ++i) {
        // Lines that were just copied above have these values already, so they are not drawn
        // twice.
        if (list.lines[i]->Set(lines[i].value, lines[i].max)) list.view->UpdateData(static_cast<int>(i));
    }
    if (!init) return;
    // Comes after the data is in place, so that it acts on the lines now shown.
    list.view->ToggleForceSet(false);
    list.view->MoveToScroll(0);
}

}
