#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "client/core/ContentsBase.h"
#include "client/features/worldmap/InstanceTeleport.h"
#include "client/net/AwaitedReply.h"
#include "client/net/PacketHandlers.h"
#include "client/platform/options/FeatureOptions.h"
#include "client/protocol/WorldMap.h"
#include "engine/base/Event.h"
#include "engine/base/Maths.h"

namespace vanta {

// Where the player wants to go: the places that it has saved on the server, and those of the map that it has
// bookmarked, which the device remembers.
class WorldMapContents : public ContentsBase<WorldMapContents> {
public:
    static constexpr ContentsType Type = ContentsType::WorldMap;
    static const PacketHandlers<WorldMapContents> Handlers;

    // The saved places, one that has just been saved, and where the members of the party are.
    Event<> OnWayPointsChanged;
    Event<const WayPoint&> OnWayPointAdded;
    Event<const std::vector<ActorPosPacket>&> OnPartyPlaces;
    Event<> OnBookMarksChanged;

    // Of the name of a saved place, in UTF-16 units. What is longer is cut.
    static constexpr int MostTitleLetters = 18;

    // The choice in the list of saved places that was made last, by its number in the menu.
    int lastDropdownvalue = 0;

    const std::vector<WayPoint>& LstWayPoints() const { return _wayPoints; }
    // Null if there is none.
    WayPoint FindWayPoint(int64_t idx) const;
    // They are not new any more.
    void ClearRedDot();

    static void ReqWayPointList();
    // Where the player's character stands. The player is told if nothing can be saved.
    void ReqSaveWayPoint(int32_t zoneId, std::string_view name, Vector2 point);
    static void ReqModifyWayPoint(int64_t idx, std::string_view name);
    static void ReqDeleteWayPoint(int64_t idx);
    // It costs an item. False, and the player is told, if the bag has none.
    bool ReqCustomTeleport(int64_t idx) const;
    // To a row of TeleportLinkData, for gold. The player is told if it has too little.
    static void ReqFixedTeleport(int32_t linkId);

    // By zone.
    const WorldMapOptions::LinksByZone& DicBookMarkAreas() const { return _bookmarks; }
    bool IsBookMarked(const TeleportLinkData& link) const;
    int TotalBookMarkCount() const;
    // Adds or removes it. The player is told if there are too many.
    void ToggleBookMark(const TeleportLinkData& link);
    void SaveBookMark() const;
    void LoadBookMark();

protected:
    // Each character has its own.
    void OnReset() override { _wayPoints.clear(); }

private:
    void Process_SC_TeleportList(const SC_TeleportList& packet);
    void Process_SC_AddTeleportPos(const SC_AddTeleportPos& packet);
    void Process_SC_RemoveTeleportPos(const SC_RemoveTeleportPos& packet);
    void Process_SC_UpdateTeleportPos(const SC_UpdateTeleportPos& packet);
    void Process_SC_WorldMapSync(const SC_WorldMapSync& packet);

    std::vector<WayPoint> _wayPoints;
    AwaitedReply _saving;
    WorldMapOptions::LinksByZone _bookmarks;
};

}
