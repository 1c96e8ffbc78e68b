// The places that a character has saved. Requests for travel are in Teleport.cpp.

#include <algorithm>

#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"
#include "client/protocol/Teleport.h"
#include "demo/server/Actor.h"
#include "demo/server/Chat.h"
#include "demo/server/Requests.h"
#include "demo/server/Tables.h"
#include "engine/base/Unicode.h"

namespace vanta::demo {
namespace {

// Of its name, in UTF-16 units.
constexpr int MostTitleLetters = 18;

// The cut comes before OneLine and counts UTF-16 units: of 20 plain letters the first 18 stay, and
// a character outside the basic plane uses up two.
std::string TitleOf(std::string_view typed) {
    return OneLine(Utf16View(typed).Sub(0, MostTitleLetters));
}

// Throws for an unknown index, so callers can use the iterator without a check. It holds only
// until the list next changes.
std::vector<TeleportPacket>::iterator FindWayPoint(CharacterRecord& hero, int64_t idx) {
    auto place = std::ranges::find(hero.wayPoints, idx, &TeleportPacket::idx);
    if (place == hero.wayPoints.end()) throw Refusal(Result::InvalidTeleportIdx);
    return place;
}

SC_TeleportList ListPlaces(Player& player, const CS_TeleportList&) {
    return {Result::Success, player.Hero().wayPoints};
}

// The one where it stands, whatever the client says.
SC_AddTeleportPos SavePlace(Player& player, const CS_AddTeleportPos& request) {
    CharacterRecord& hero = player.Hero();
    int32_t zoneId = player.place.zoneId;
    Row<AreaSettingData> area = Tables::Get<LoaderZoneSettingData>().GetAreaSettingData(zoneId, hero.info.lastAreaId);
    // The area is the last one recorded for the character, looked up in its current zone. One
    // without a row is refused like one that forbids saving.
    if (!player.IsPlaying() || !area || !area->CanRemember) throw Refusal(Result::CannotTeleportArea);
    int most = Tables::Get<LoaderConstantConfig>().Expect("RememberPlaceMaxCount").Value1;
    // With a most of 10, the tenth place is saved and the eleventh refused.
    if (std::ssize(hero.wayPoints) >= most) throw Refusal(Result::InvalidTeleportIdx);
    Vector2 place = player.Body().position;
    // The counter only goes up here and removal leaves it alone, so an index is not given again
    // after its place is forgotten. The body's position is flat, so its y becomes posZ, and the
    // casts cut toward zero: 12.9 becomes 12 and -3.7 becomes -3.
    hero.wayPoints.push_back({.idx = ++hero.lastWayPoint,
                              .zoneId = zoneId,
                              .posX = static_cast<int32_t>(place.x),
                              .posZ = static_cast<int32_t>(place.y),
                              .title = TitleOf(request.title),
                              .regDate = player.world.now});
    return {Result::Success, hero.wayPoints.back()};
}

// The reply carries the title as it was stored, which may be shorter than the one typed.
SC_UpdateTeleportPos RenamePlace(Player& player, const CS_UpdateTeleportPos& request) {
    TeleportPacket& place = *FindWayPoint(player.Hero(), request.teleportIdx);
    place.title = TitleOf(request.title);
    return {Result::Success, place.idx, place.title};
}

SC_RemoveTeleportPos ForgetPlace(Player& player, const CS_RemoveTeleportPos& request) {
    CharacterRecord& hero = player.Hero();
    // An unknown index throws before anything is erased. The other places keep their indices.
    hero.wayPoints.erase(FindWayPoint(hero, request.teleportIdx));
    return {Result::Success, request.teleportIdx};
}

const Requests wayPointRequests = {
    {Stage::Zone, ListPlaces},
    {Stage::Zone, SavePlace},
    {Stage::Zone, RenamePlace},
    {Stage::Zone, ForgetPlace},
};

}
}
