/*
 * Shows special dungeons on two levels: choosing a group card loads its grades, and choosing a
 * grade settles the dungeon that the rest of the view describes, prices and enters. Control runs
 * from OnActive through OnGroup to OnGrade, which sets _selected, the state that the texts, the
 * drops and the enter button read. A refresh redraws from _selected without choosing again.
 * OnEnter makes its own checks at the press and hands the price a callback that sends the request.
 */
#include "client/features/dungeon/views/UIViewDungeonSpecial.h"

#include <algorithm>

#include "client/core/Neighbours.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/dungeon/LoaderDungeonData.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"
#include "client/features/dungeon/DungeonContents.h"
#include "client/features/dungeon/UIWindowDungeon.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "engine/ui/ScrollView.h"

namespace vanta {
namespace {

// Of these types each has a mark of its own.
constexpr eAreaType MarkedAreas[] = {eAreaType::Normal, eAreaType::Safety, eAreaType::Combat, eAreaType::Event};

}

void UIViewDungeonSpecial::OnInitalize() {
    _groupCards.emplace(Element("left_content1"));
    _groupCards->onFill = [this](int index, UICardSpecialDungeonGroup& card) { card.UiSetData(_groups[index]); };
    _groupCards->onSelected = [this](int) { OnGroup(); };
    _gradeCards.emplace(Element("grade_content"));
    _gradeCards->onFill = [this](int index, UICardSpecialDungeonGrade& card) { card.UiSetData(_grades[index]); };
    _gradeCards->onSelected = [this](int) { OnGrade(); };
    _drops.emplace(Element("reward_content1"));
    _price.emplace(Element<Image>("currency_image1"), Element<Label>("currency_text1"));
    UIBaseFunction::SetButtonClickHandler(Element<Button>("enter_button1"), [this] { OnEnter(); });
    UIBaseFunction::SetButtonClickHandler(Element<Button>("reward_popup_button1"), [this] {
        // The button works without a dungeon too, so the list opens only when one is selected.
        if (_selected) _drops->OpenList();
    });
}

void UIViewDungeonSpecial::OnActive() {
    Element("category_1")->SetActive(true);
    _selected = nullptr;
    _groups = DataManager::Get<LoaderDungeonData>().ToDungeonDataListByGroupFirst(eDungeonType::Normal).Values();
    Element<ScrollView>("scroll_left1")->SetPosition({});
    _groupCards->Reload(static_cast<int>(_groups.size()));
    // Until there are cards, or if there are none.
    if (!_groupCards->Selected()) OnGrade();
}

void UIViewDungeonSpecial::OnRefresh(bool) {
    _groupCards->Refresh();
    _gradeCards->Refresh();
    UiReload_Content();
    UiReload_DropItems();
}

// Runs as the handler of the group cards, so a card is selected and can be dereferenced. The row
// on the card gives the group number and the background; the grades come from the loader.
void UIViewDungeonSpecial::OnGroup() {
    Row<DungeonData> group = _groupCards->Selected()->DungeonTableData();
    _grades = DataManager::Get<LoaderDungeonData>().GetDungeonDataList(eDungeonType::Normal, group->DungeonGroup);
    // Hidden rows go before the grades are counted: three grades of which one has no ViewCondition
    // count as two below.
    std::erase_if(_grades, [](Row<DungeonData> grade) { return !grade->ViewCondition; });
    GetOwnerUI<UIWindowDungeon>()->SetBackgroundImage(group->DungeonBG);

    // One grade is no choice: the list then gets 0 cards and the title is hidden. With 3 grades it
    // gets 3 cards.
    bool hasChoice = _grades.size() > 1;
    Element("grade_title_object")->SetActive(hasChoice);
    _gradeCards->Reload(hasChoice ? static_cast<int>(_grades.size()) : 0);
    // With no card selected, as when the list was given 0, the grade handler has to be called by
    // hand, or _selected would still be a dungeon of the former group.
    if (!_gradeCards->Selected()) OnGrade();
}

void UIViewDungeonSpecial::OnGrade() {
    Ref<UICardSpecialDungeonGrade> grade = _gradeCards->Selected();
    // Without a grade card the first row of _grades is taken, which is how a group with a single
    // grade gets its dungeon.
    _selected = grade ? grade->DungeonTableData() : RowAt(_grades, 0);
    UiReload_Content();
    UiReload_DropItems();
}

void UIViewDungeonSpecial::UiReload_Content() {
    Element("obj_dungeon1")->SetActive(static_cast<bool>(_selected));
    // Only the level of the grade counts here: at a DungeonKindLevel of 40 a top level of 39
    // leaves the button off, and 40 turns it on. The zone's entry level, the time left and the
    // balance wait for OnEnter.
    Element<Button>("enter_button1")
        ->SetInteractable(_selected && GamePlayer::Get().TopLevel() >= _selected->DungeonKindLevel);
    if (!_selected) return;
    auto show = [this](std::string_view label, const Text& key) {
        Element<Label>(label)->SetText(Localization::Get(key));
    };
    show("name_text1", _selected->DungeonGroupName);
    show("desc_text1", _selected->DungeonStoryDec);
    show("grade_text1", _selected->DungeonKindName);
    const SpecialDungeonGroupInfo* group =
        DungeonContents::Instance().SpecialDungeonGroupInfos().Find(_selected->DungeonGroup);
    // The name of the grade is hidden when the group has one dungeon, and also when no info is
    // found for it.
    Element("grade_text1")->SetActive(group && group->DungeonTableDataList.size() > 1);
    ShowAreaType();
    _price->Show(_selected->EnterCurrency, _selected->EnterCurrencyValue);
}

void UIViewDungeonSpecial::ShowAreaType() {
    Ref<UICardSpecialDungeonGroup> group = _groupCards->Selected();
    eAreaType type = CellOf(group ? group->AreaTableData() : nullptr, &AreaSettingData::AreaType);
    // The number of the type is part of the element's name. Each mark is set on or off, so the one
    // of the former group goes out, and a type outside MarkedAreas leaves all four off.
    for (eAreaType marked : MarkedAreas) {
        Element(Format("areatype{0}", static_cast<int>(marked)))->SetActive(marked == type);
    }
}

void UIViewDungeonSpecial::UiReload_DropItems() {
    _drops->Show(_selected ? DungeonContents::CollectDungeonDropItems(_selected->ZoneSettingDataId)
                           : ItemUtil::Items());
}

// The first check that fails ends the attempt. A missing selection or group info ends it without a
// message from here, while a low level and a time that has run out each show their own.
void UIViewDungeonSpecial::OnEnter() const {
    UIManager& ui = UIManager::Instance();
    if (!_selected || !ui.CheckOpen(eContentsType::Dungeon)) return;
    const SpecialDungeonGroupInfo* group =
        DungeonContents::Instance().SpecialDungeonGroupInfos().Find(_selected->DungeonGroup);
    if (!group) return;
    Row<ZoneSettingData> zone = DataManager::Get<LoaderZoneSettingData>().GetZoneData(_selected->ZoneSettingDataId);
    if (GamePlayer::Get().TopLevel() < CellOf(zone, &ZoneSettingData::EntryLevel)) {
        return ui.ShowSystemMessageLocalized("UIPK_NotEnoughZoneEnterLevel");
    }
    if (group->RemainTimeSeconds() <= 0) return ui.ShowSystemMessageLocalized("SystemMessage_Dungeon_TimeOut");
    if (!_price->CheckBalance()) return;
    // The id is copied into the callback, so the request names the dungeon of this press even if
    // _selected has changed by the time it runs.
    _price->AskToEnter(_selected->ZoneSettingDataId,
                       [id = _selected->Id] { DungeonContents::Request_EnterTimelimitDungeon(id); });
}

}
