/*
 * Lists the player's saved places and lets the player save, rename, delete and sort them.
 * WorldMapContents owns the places; the widget works on a sorted copy in _places, which is made
 * again when the contents report a change. Saving, renaming and deleting only send requests, and
 * the list changes when the events come back. UpdateUI and AddWayPointUI both end in ShowCards,
 * which settles the selection, and Select then fills the rows.
 */
#include "client/features/worldmap/waypoints/UIWidgetTeleportSave.h"

#include <algorithm>

#include "client/core/text/Localization.h"
#include "client/core/util/Vectors.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/records/Zone.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/worldmap/WorldMapContents.h"
#include "client/features/worldmap/waypoints/UICardTeleportSpot.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/StringAsNumericComparer.h"
#include "client/ui/UIBaseFunction.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/lists/RenewedRows.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Format.h"
#include "engine/input/ChangedPlace.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/FadeGroup.h"

namespace vanta {

REGISTER_KIND(UIWidgetTeleportSave, "UI/WorldMap/UIWidgetTeleportSave.prefab");

namespace {

struct WayPointOrder {
    std::string_view textKey;
    bool isByName;
    bool isAscending;
};
// The number of a row is the choice in the menu, which lastDropdownvalue keeps and UpdateUI uses
// as an index. The first row, the newest places first, is therefore the choice at the start.
constexpr WayPointOrder WayPointOrders[] = {
    {"UI_RememberPlace_SubInfo_ArrayList_RecentRegistration", false, false},
    {"UI_RememberPlace_SubInfo_ArrayList_RecentRegistration", false, true},
    {"UI_RememberPlace_SubInfo_ArrayList_Name", true, false},
    {"UI_RememberPlace_SubInfo_ArrayList_Name", true, true},
};

// Descending order swaps the two places instead of negating the answer, which would call equal
// places before each other and break the sort. Dates 10, 30, 20 become 30, 20, 10, and places that
// compare equal keep the order they had.
void SortWayPoints(std::vector<WayPoint>& places, const WayPointOrder& order) {
    auto isBefore = [&](const WayPoint& a, const WayPoint& b) {
        return order.isByName ? StringAsNumericComparer()(a->title, b->title) : a->regDate < b->regDate;
    };
    std::ranges::stable_sort(places, [&](const WayPoint& a, const WayPoint& b) {
        return order.isAscending ? isBefore(a, b) : isBefore(b, a);
    });
}

}

void UIWidgetTeleportSave::Init() {
    SetCloseButton("btnClose");
    SetButtonClickHandler("btn_save", UIBaseFunction::OncePerDoubleTap([this] { OnClickSave(); }));
    SetButtonClickHandler("btn_edit", [this] { OnClickEdit(); });
    SetButtonClickHandler("btn_delete", [this] { OnClickDelete(); });
    _name = Element<InputField>("input_name");
    _name->filter = UIUtil::FilterInput;
    _name->trimmed = true;
    _name->characterLimit = WorldMapContents::MostTitleLetters;
    _list = Element<ReusableScrollRect>("scroll_places");
    // Each card reports its touches to Select, which marks the place in all the entries.
    _list->LoadBaseItem<UICardTeleportSpot>(
        [this](UICardTeleportSpot& card) { card.onSelect = [this](int64_t idx) { Select(idx); }; });
    CreateSortMenu();
}

void UIWidgetTeleportSave::CreateSortMenu() {
    std::vector<std::string> names;
    // Made from the same table and in the same order, so that the number of a choice fits its row.
    for (const WayPointOrder& order : WayPointOrders) {
        names.push_back(Format("{0} {1}", Localization::Get(order.textKey), order.isAscending ? "↑" : "↓"));
    }
    auto menu = Element<Dropdown>("btn_drop");
    menu->SetEntries(std::move(names));
    menu->Changed.Add([this](int choice) {
        UIBaseFunction::PlayUISound(eUISoundType::toggleOn);
        // Stored before UpdateUI, which reads the order from there. It lives in the contents, so
        // the choice outlasts this widget.
        WorldMapContents::Instance().lastDropdownvalue = choice;
        UpdateUI();
    });
}

// Listens only while the widget is shown, so changes made meanwhile are missed; UpdateUI makes up
// for them each time.
void UIWidgetTeleportSave::OnShow() {
    WorldMapContents& contents = WorldMapContents::Instance();
    ListenWhileShown(contents.OnWayPointsChanged, [this] { UpdateUI(); });
    ListenWhileShown(contents.OnWayPointAdded, [this](const WayPoint& place) { AddWayPointUI(place); });
    ListenWhileShown(InventoryManager::Instance().OnItemsChanged, [this] { UpdateCounts(); });
    // Silently, or opening the widget would play the sound of a choice and sort the list once
    // more.
    Element<Dropdown>("btn_drop")->SetValueSilently(contents.lastDropdownvalue);
    UpdateUI();
    // What was left in the field counts as a suggestion, so ShowArea below replaces it with the
    // name of the present area.
    _suggestedName = _name->Text();
    // Without a character there is no area to follow, but the list itself can still be used.
    if (!ZonePlayer::FindPC()) return;
    ZonePlayer& player = ZonePlayer::Instance();
    ListenWhileShown(player.OnAreaChange, [this](Row<AreaSettingData> area) { ShowArea(area); });
    ShowArea(player.GetAreaSettingData());
}

void UIWidgetTeleportSave::OnHide() {
    // On hiding, so that the marks of new places stay visible for as long as the list is open. The
    // contents may be gone by then and must not be created for this.
    if (WorldMapContents* contents = WorldMapContents::Existing()) contents->ClearRedDot();
}

// Offers the area's name for the next place, but keeps what the player has typed. If "Harbour" was
// suggested and is still there, entering "Mine" changes it to "Mine"; if the player has made it
// "Harbour 2", it stays.
void UIWidgetTeleportSave::ShowArea(Row<AreaSettingData> area) {
    if (!area) return;
    _area = area;
    std::string name = Localization::Get(area->AreaNameKey);
    SetText("txt_placeholder", name);
    if (_name->Text() == _suggestedName) {
        _name->SetText(name);
        _suggestedName = name;
    }
    // It can be pressed all the same, and tells why nothing is saved.
    Element<FadeGroup>("btn_save")->SetAlpha(area->CanRemember ? 1 : 0.5f);
}

// Shows how many journeys the bag's items allow, in a warning colour if there are none, and how
// many places are saved out of the most allowed.
void UIWidgetTeleportSave::UpdateCounts() {
    const auto& constants = DataManager::Get<LoaderConstantConfig>();
    int64_t items = InventoryManager::Instance().GetItemStackCount(constants.Expect("RememberPlaceMoveItemId").Value1);
    SetText("lbl_itemcount", Format("{0:N0}", items), items < 1 ? UIUtil::GetImpossibleColor() : Color());
    SetText("lbl_regcount", Format("<color=#ffd34e>{0}</color>/{1}", WorldMapContents::Instance().LstWayPoints().size(),
                                   constants.Expect("RememberPlaceMaxCount").Value1));
}

void UIWidgetTeleportSave::UpdateUI() {
    const WorldMapContents& contents = WorldMapContents::Instance();
    // A copy, so that sorting leaves the order of the contents alone.
    _places = contents.LstWayPoints();
    SortWayPoints(_places, WayPointOrders[contents.lastDropdownvalue]);
    ShowCards();
}

void UIWidgetTeleportSave::AddWayPointUI(const WayPoint& place) {
    // The next place gets another one.
    if (_name->Text() == place->title) _suggestedName = _name->Text();
    // A new place goes on top whatever order is chosen, where the player sees it at once. The next
    // UpdateUI sorts it in.
    _places.insert(_places.begin(), place);
    // First, since what a scroll brings can be touched at once.
    _list->MoveToScroll(0);
    ShowCards();
}

void UIWidgetTeleportSave::ShowCards() {
    UpdateCounts();
    SetActive("obj_empty", _places.empty());
    // Keeps the selection while its place is listed, and otherwise takes the first one. If 7 is
    // deleted from 7 and 9, then 9 is selected; if 9 goes too, the selection is 0.
    bool isListed = std::ranges::any_of(_places, [this](const WayPoint& place) { return place->idx == _selected; });
    Select(isListed ? _selected : _places.empty() ? 0 : _places.front()->idx);
}

// Here 0 means that no place is selected, which disables both buttons. The entries are all made
// again, so the mark leaves the old place as it reaches the new one.
void UIWidgetTeleportSave::Select(int64_t idx) {
    _selected = idx;
    for (std::string_view key : {"btn_edit", "btn_delete"}) UIUtil::Interactable(Element<Button>(key), idx != 0);
    std::vector<WayPointEntry> entries;
    for (const WayPoint& place : _places) entries.push_back({place, place->idx == idx});
    RenewRows(*_list, entries, ChangedPlace::ReactionTime);
}

void UIWidgetTeleportSave::OnClickSave() {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    // Both are needed: the area gives the zone and the default name, the character the point.
    if (!_area || !pc) return;
    // An empty field means the area's own name, which the placeholder shows.
    std::string name = _name->Text().empty() ? Localization::Get(_area->AreaNameKey) : _name->Text();
    WorldMapContents::Instance().ReqSaveWayPoint(_area->ZoneId, name, ToVector2(pc->Position()));
}

void UIWidgetTeleportSave::OnClickEdit() const {
    if (!WorldMapContents::Instance().FindWayPoint(_selected)) return;
    PopupInputFieldParam question;
    question.title = "UI_RememberPlace_PopUp_NameChange_Title";
    question.body = "UI_RememberPlace_PopUp_NameChange_Desc";
    question.placehold = "UI_RememberPlace_Message_MSGInputDefault";
    question.inputFieldStringLimit = WorldMapContents::MostTitleLetters;
    // Keeps the number as it is now, since the selection can change while the popup is open. The
    // place is looked up again on yes because it may have been deleted by then.
    question.onYesWithString = [idx = _selected](const std::string& name) {
        WayPoint place = WorldMapContents::Instance().FindWayPoint(idx);
        if (place && !name.empty() && name != place->title) WorldMapContents::ReqModifyWayPoint(idx, name);
    };
    UIManager::Instance().ShowPopup(std::move(question));
}

void UIWidgetTeleportSave::OnClickDelete() const {
    if (_selected == 0) return;
    UIManager::Instance().ShowPopup(
        PopupYesNoParam{.title = "UI_RememberPlace_PopUp_PlaceDelete_Title",
                        .body = "UI_RememberPlace_PopUp_PlaceDelete_Desc",
                        .yes = "UI_Common_Button_1",
                        .no = "UI_Common_Cancel",
                        .onYes = [idx = _selected] { WorldMapContents::ReqDeleteWayPoint(idx); }});
}

}
