// The places of a zone: on its map, on the panel beside it, and the card of the selected one.

#include <algorithm>
#include <string>
#include <tuple>
#include <utility>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/zone/LoaderTeleportData.h"
#include "client/data/loaders/zone/LoaderTeleportLinkData.h"
#include "client/features/worldmap/UIWorldMapWindow.h"
#include "client/features/worldmap/WorldMapContents.h"
#include "client/features/worldmap/places/UICardMapPlace.h"
#include "client/features/worldmap/places/UICardZoneSpot.h"
#include "client/navigation/GroundPlane.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Lists.h"
#include "engine/base/Unicode.h"

namespace vanta {
namespace {

// Keeps the list, the icons and the card of a zone's places in step. LoadPlaces sorts the places
// into _localPlaces, and RefreshPlaces cuts them down by tab and filter to _places, which goes to
// both the list and the icons, so that an index means the same place in either. A choice on one of
// them ends in SelectPlace, which holds _selected, moves the map and asks for the card. The card
// waits for the icons, whose OnCompleted asks for it again.
constexpr eMovePointUiType PlaceTypes[] = {eMovePointUiType::Camp, eMovePointUiType::Field, eMovePointUiType::Dungeon,
                                           eMovePointUiType::Castle};

// There lie the buttons and the name of the zone.
constexpr float EdgeOfMap = 110;

// The value of the type is the number of its bit and must lie between 0 and 31: 3 gives 8.
constexpr uint32_t GetFilterFlag(eMovePointUiType type) {
    return 1u << static_cast<int>(type);
}

// Null if the zone has no such point.
Row<TeleportData> PointOf(const TeleportLinkData& place) {
    return DataManager::Get<LoaderTeleportData>().GetTeleportData(place.ZoneId, place.TeleportKey);
}

// Those without a part of the zone in their names come first, and a shorter one before a longer, so that a name that
// ends in 2 comes before the same that ends in 10.
RowList<TeleportLinkData> SortedPlaces(int zoneId) {
    RowList<TeleportLinkData> places = DataManager::Get<LoaderTeleportLinkData>().GetTeleportLinkDataByUI(zoneId);
    // The length counts UTF-16 units, not bytes, so that letters outside ASCII do not make a name
    // longer than it looks. The sort is stable: places with equal parts keep the order they came
    // in.
    std::ranges::stable_sort(places, {}, [](Row<TeleportLinkData> place) {
        std::string part = Localization::Get(place->AreaPreName);
        return std::tuple(ToUtf16(part).size(), part);
    });
    return places;
}

}

void UIWorldMapWindow::ClearSelectAll() {
    ShownList().ToggleForceSet(false);
    SelectPlace(nullptr);
}

void UIWorldMapWindow::InitPlaces() {
    _list = Element<ReusableScrollRect>("scrollview_list");
    _bookmarkList = Element<ReusableScrollRect>("scrollview_bookmark");
    for (const Ref<ReusableScrollRect>& list : {_list, _bookmarkList}) {
        list->LoadBaseItem<UICardZoneSpot>();
        list->reusableContent().OnSelectChanged = [this](const ListData& entry, bool selected) {
            Row<TeleportLinkData> place = entry.Get<TeleportLinkData>();
            // When the selection moves to another entry, the former one may report itself after
            // the new one. It is no longer _selected then, and must not clear the new choice.
            if (selected || place == _selected) SelectPlace(selected ? place : nullptr);
        };
    }
    for (UILocalTab tab : {UILocalTab::List, UILocalTab::BookMark}) {
        SetToggleChangeHandler(Format("tab_{0}", tab), [this, tab](bool isOn) {
            if (isOn) OnChangedListTab(tab);
        });
    }
    for (eMovePointUiType type : PlaceTypes) {
        // The filter begins with these types on. A type outside PlaceTypes gets no bit, so
        // PlacesOfTab leaves its places out.
        _filterFlag |= GetFilterFlag(type);
        SetButtonClickHandler(Format("btn_filter_{0}", type),
                              UIBaseFunction::OncePerDoubleTap([this, type] { OnClickFilter(type); }));
    }

    _placeIcons.emplace(Element("obj_places"));
    _placeIcons->OnReloaded = [this](int index, UIMapPointIcon& icon) {
        icon.SetData(*_places[index]);
        icon.SetSelect(_places[index] == _selected);
        icon.onClick = [this](const TeleportLinkData& place) { RefreshSelect(place); };
        PlaceIcon(icon);
    };
    _placeIcons->OnCompleted = [this] { ShowPlaceCard(); };
}

void UIWorldMapWindow::OnChangedListTab(UILocalTab tab) {
    if (tab == _curTab) return;
    // Before _curTab changes, since ShownList depends on it and would otherwise clear the list
    // that is about to open.
    ClearSelectAll();
    _curTab = tab;
    SetActive("obj_zoneList", tab == UILocalTab::List);
    SetActive("obj_bookmarkList", tab == UILocalTab::BookMark);
    RefreshPlaces();
    ShownList().MoveToScroll(0);
}

void UIWorldMapWindow::OnClickFilter(eMovePointUiType type) {
    ClearSelectAll();
    _filterFlag ^= GetFilterFlag(type);
    RefreshFilters();
    RefreshPlaces();
    ShownList().MoveToScroll(0);
}

void UIWorldMapWindow::LoadPlaces() {
    _localPlaces = SortedPlaces(_loadedZoneId);
    RefreshFilters();
    RefreshPlaces();
    ShownList().MoveToScroll(0);
}

RowList<TeleportLinkData> UIWorldMapWindow::PlacesOfTab() const {
    // A copy, as the places that are filtered out must still be there when their filter is
    // switched on again.
    RowList<TeleportLinkData> places = _localPlaces;
    // In a dungeon there are no tabs to change.
    if (_curTab == UILocalTab::BookMark && _curMapType == UIMapType::Local) {
        const RowList<TeleportLinkData>* marked = WorldMapContents::Instance().DicBookMarkAreas().Find(_loadedZoneId);
        places = marked ? *marked : RowList<TeleportLinkData>();
    }
    std::erase_if(places, [this](Row<TeleportLinkData> place) {
        // Other methods use the result of PointOf for these places without asking for null, so one
        // without a point must go here.
        return (_filterFlag & GetFilterFlag(place->MovePointUiType)) == 0 || !PointOf(*place);
    });
    return places;
}

void UIWorldMapWindow::RefreshPlaces() {
    _places = PlacesOfTab();
    // It deselects a place that is not there any more.
    ShownList().reusableContent().ReplaceData({_places.begin(), _places.end()});
    SetActive(_curTab == UILocalTab::List ? "txt_nolist" : "txt_nobookmark", _places.empty());
    _placeIcons->Reload(static_cast<int>(_places.size()));
    RefreshBookmarkCount();
}

void UIWorldMapWindow::OnBookMarksChanged() {
    _curTab == UILocalTab::BookMark ? RefreshPlaces() : RefreshBookmarkCount();
}

void UIWorldMapWindow::RefreshBookmarkCount() {
    const RowList<TeleportLinkData>* marked = WorldMapContents::Instance().DicBookMarkAreas().Find(_loadedZoneId);
    int most = DataManager::Get<LoaderConstantConfig>().Expect("AreaBookMarkMaxCount").Value1;
    SetText("lbl_BookMarkCount", Format("{0} / {1}", marked ? marked->size() : 0, most));
}

void UIWorldMapWindow::RefreshFilters() {
    for (eMovePointUiType type : PlaceTypes) {
        // Asked of _localPlaces, not of _places: a type that is filtered out must keep its button,
        // or it could not be switched on again.
        bool hasPlaces{FindRow(_localPlaces, &TeleportLinkData::MovePointUiType, type)};
        // Without places the button looks off, but the bit in _filterFlag stays, so the type is on
        // again in a zone that has some.
        bool isOn = (_filterFlag & GetFilterFlag(type)) != 0 && hasPlaces;
        UIUtil::Interactable(Element<Button>(Format("btn_filter_{0}", type)), hasPlaces);
        SetActive(Format("obj_filter_on_{0}", type), isOn);
        SetActive(Format("obj_filter_off_{0}", type), !isOn);
    }
}

void UIWorldMapWindow::PlaceIcon(UIMapPointIcon& icon) const {
    PlaceOnMap(icon.RectTransform(), ToVector2(PointOf(*icon.LinkData())->center));
    icon.ShowName(_localScale >= ZoomWithNames);
}

void UIWorldMapWindow::RefreshSelect(const TeleportLinkData& place) {
    int index = static_cast<int>(std::ranges::find(_places, Row(&place)) - _places.begin());
    ShownList().MoveToScroll(index);
    if (Ref<Rectangle> slot = ShownList().GetSlot(index)) {
        UIBaseFunction::SilentToggles silent;
        slot->Object().Get<UICardZoneSpot>()->selectToggle()->SetOn(true);
    }
    // Needed where the list had no slot for the place. If the toggle has already reported it, this
    // returns at once.
    SelectPlace(&place);
}

void UIWorldMapWindow::LookAtFirstPlace() {
    // PivotOf needs _localValue, so the map must have loaded. Unlike FindPivot this jumps there.
    if (!_places.empty()) _scrollView->SetPosition(PivotOf(ToVector2(PointOf(*_places.front())->center)));
}

void UIWorldMapWindow::SelectPlace(Row<TeleportLinkData> place) {
    // Stores the place, and leaves if it was selected already, which ends the round from an icon
    // to the list and back.
    if (std::exchange(_selected, place) == place) return;
    for (const Ref<UIMapPointIcon>& icon : _placeIcons->Cards()) icon->SetSelect(place && icon->LinkData() == place);
    if (!place) return UIManager::Instance().CloseUI<UICardMapPlace>();
    FindPivot(ToVector2(PointOf(*place)->center));
    ShowPlaceCard();
}

void UIWorldMapWindow::ShowPlaceCard() {
    if (!_selected || !_placeIcons->IsLoaded()) return;
    UIManager::Instance().ShowUI<UICardMapPlace>(Guarded([this](UICardMapPlace& card) {
        // Another one may have been selected meanwhile.
        for (const Ref<UIMapPointIcon>& icon : _placeIcons->Cards()) {
            if (icon->LinkData() != _selected) continue;
            card.SetData(*_selected, &icon->Object());
            // In front of the others.
            icon->Object().SetLast();
            KeepInSight(card.RectTransform(), ToVector2(PointOf(*_selected)->center));
        }
    }));
}

void UIWorldMapWindow::KeepInSight(Rectangle& card, Vector2 position) const {
    if (!_localValue) return;
    // From the middle of the screen, where the map moves that place if its edges allow.
    Vector2 seen = _scrollView->Element().Size();
    Vector2 map = _contents->Size();
    Vector2 share = ShareOnMap(position);
    auto off = [](float place, float seen, float map) {
        // How far from the middle the place ends up when the map stops at its edges. With 1600 of
        // 3200 seen, a place at 160 is held at 800 and so stands at -640, while one at 1000 gets
        // 0. For a map smaller than the view, the max keeps the bounds in the order that
        // std::clamp requires.
        return place - std::clamp(place, seen / 2, std::max(seen / 2, map - seen / 2));
    };
    Vector2 icon{off(share.x * map.x, seen.x, map.x), off(share.y * map.y, seen.y, map.y)};
    Vector2 beside = card.AnchoredPosition();
    // How far the middle of the card may be from that of the screen: 140 for a card of 500 on a
    // height of 1000. One that does not fit gets 0.
    float highest = std::max(0.0f, (seen.y - card.Height()) / 2 - EdgeOfMap);
    // Too far right, the card changes to the other side of the icon. On a width of 1600 the limit
    // is 690; an icon at 400 and a card of 300 at 200 reach 750, so 200 becomes -200.
    if (icon.x + beside.x + card.Width() / 2 > seen.x / 2 - EdgeOfMap) beside.x = -beside.x;
    // This is an offset from the icon: with the icon at 300 and a bound of 140 it is -160, which
    // puts the card at 140.
    beside.y = std::clamp(icon.y, -highest, highest) - icon.y;
    card.SetAnchoredPosition(beside);
}

}
