#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "client/features/worldmap/MapValues.h"
#include "client/features/worldmap/UIDungeonPointIcon.h"
#include "client/features/worldmap/UIMapPointIcon.h"
#include "client/features/worldmap/UIWorldAreaIcon.h"
#include "client/features/worldmap/WorldMapAssets.h"
#include "client/protocol/WorldMap.h"
#include "client/protocol/enums/Teleport.h"
#include "client/ui/lists/CachedCards.h"
#include "client/ui/lists/ReusableScrollRect.h"
#include "engine/base/Enum.h"
#include "engine/motion/Tween.h"

namespace vanta {

// What the panel beside a zone's map lists: its places, or those that the player has bookmarked.
DECLARE_ENUM(UILocalTab, int32_t, List, BookMark);

// The map over the whole screen: a zone with its places and the player's party, or all zones as a model of the world.
class UIWorldMapWindow : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Screen; }

    // Shows the map of a zone. If the player's character is there, the map moves to it.
    void SetData(int32_t zoneId);
    // Shows all zones.
    void EnterWorld();

    // No place is selected any more, and its card closes.
    void ClearSelectAll();

protected:
    void Init() override;
    void OnShow() override;
    void OnHide() override;
    void OnFrame() override;
    void OnDestroyed() override;

private:
    // At this zoom there is room for the names of places.
    static constexpr float ZoomWithNames = 2;

    // A zone with places to choose from, or a dungeon, which has no panel.
    enum class UIMapType { World, Local, Dungeun };

    // The map (UIWorldMapWindow.cpp).

    void InitMap();
    void SetMapType(UIMapType type);
    bool ShowsPlayersZone() const;
    void ShowMap();
    // The map is seen beside the panel, as far as that is open.
    void FitBesidePanel();
    // Sizes the map for the screen and the zoom. The same place stays in the middle.
    void FitMap();
    void SetScale(float scale);
    // The point of the map where that of the world is, as a share of its size.
    Vector2 ShareOnMap(Vector2 position) const;
    void PlaceOnMap(Rectangle& element, Vector2 position) const;
    // How far the map is scrolled with that point of the world in the middle, or as near as the map's edges allow.
    Vector2 PivotOf(Vector2 position) const;
    // Moves the map there.
    void FindPivot(Vector2 position);
    void MoveToMyPivot();
    void OnClickFindMyPosition();
    void OnClickOpenList(bool open);

    // Places (UIWorldMapPlaces.cpp).

    void InitPlaces();
    ReusableScrollRect& ShownList() const { return _curTab == UILocalTab::List ? *_list : *_bookmarkList; }
    void OnChangedListTab(UILocalTab tab);
    void OnClickFilter(eMovePointUiType type);
    // After a change of the zone.
    void LoadPlaces();
    // Those that pass the filter, and have a point on the map.
    RowList<TeleportLinkData> PlacesOfTab() const;
    void RefreshPlaces();
    void OnBookMarksChanged();
    // Also on the list, which scrolls to it.
    void RefreshSelect(const TeleportLinkData& place);
    void RefreshBookmarkCount();
    void RefreshFilters();
    void PlaceIcon(UIMapPointIcon& icon) const;
    // Where the map of another zone begins.
    void LookAtFirstPlace();
    // Null deselects the present one.
    void SelectPlace(Row<TeleportLinkData> place);
    void ShowPlaceCard();
    // Beside a place of the world that the map moves to.
    void KeepInSight(Rectangle& card, Vector2 position) const;

    // Characters (UIWorldMapCharacters.cpp).

    void InitCharacters();
    void SetPartyMemberInfo(const std::vector<ActorPosPacket>& members);
    void RefreshCharacterIcons();

    // All zones (UIWorldMapOverview.cpp).

    void InitWorld();
    void ShowWorldModel();
    void PlaceWorldModel(const Template& model);
    // With 0 none is selected.
    void SetSelectArea(int32_t zoneId);

    UIMapType _curMapType = UIMapType::Local;
    int32_t _loadedZoneId = 0;
    float _localScale = 1;
    WorldMapAssets::Load _zoneMap;
    // Part of `_zoneMap`. Null until that has loaded.
    Ref<ZoneMapPositionValue> _localValue;
    Ref<ScrollView> _scrollView;
    Ref<Rectangle> _contents;
    Tween _centring;

    UILocalTab _curTab = UILocalTab::List;
    // A bit for each eMovePointUiType.
    uint32_t _filterFlag = 0;
    // Of the zone, in the order of the list.
    RowList<TeleportLinkData> _localPlaces;
    // Those that are shown.
    RowList<TeleportLinkData> _places;
    Row<TeleportLinkData> _selected;
    Ref<ReusableScrollRect> _list;
    Ref<ReusableScrollRect> _bookmarkList;
    std::optional<CachedCards<UIMapPointIcon>> _placeIcons;

    std::vector<ActorPosPacket> _partyPlaces;
    std::vector<MovableMapUIIconData> _characters;
    std::optional<CachedCards<UIDungeonPointIcon>> _characterIcons;

    // Far from all zones, for as long as the window lasts.
    Ref<SceneObject> _worldModel;
    std::vector<Ref<WorldMapArea>> _areas;
    int32_t _selectedZoneId = 0;
    std::optional<CachedCards<UIWorldAreaIcon>> _areaIcons;
};

}
