// The cheats that the client can ask for. This server is reached from its own machine only, so all players may use
// them.

#include <vector>

#include "client/data/loaders/pet/LoaderPetData.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"
#include "client/protocol/Cheat.h"
#include "demo/server/GuildHalls.h"
#include "demo/server/Pets.h"
#include "demo/server/Requests.h"
#include "demo/server/Tables.h"
#include "demo/server/Travel.h"
#include "demo/server/Tutorial.h"
#include "engine/base/Parse.h"
#include "engine/base/Strings.h"

namespace vanta::demo {
namespace {

// Where the player is, or in a zone that all share.
Destination FindPoint(const Player& player, int32_t zoneId, Vector2 point) {
    Row<ZoneSettingData> zone = Tables::Get<LoaderZoneSettingData>().GetZoneData(zoneId);
    bool isHere = zoneId == player.place.zoneId;
    bool isShared = zone && zone->ZoneDisposeType == eZoneDisposeType::NotDispose && !IsHall(zoneId);
    if (!isHere && !isShared) throw Refusal(Result::NotFoundZone);
    int64_t instance = isHere ? player.place.instance : 0;
    std::optional<Vector2> place = player.world.zones.At(zoneId, instance).FindGround(point);
    if (!place) throw Refusal(Result::InvalidTeleportPosition);
    return {zoneId, *place, instance};
}

// Of a zone, x and z.
void TeleportByPoint(Player& player, const std::vector<std::string_view>& words) {
    if (!player.IsPlaying() || player.Body().IsDead()) throw Refusal(Result::InvalidActorStateForTeleport);
    if (words.size() != 4) throw Refusal(Result::InvalidTeleportPosition);
    std::optional<int32_t> zoneId = Parse<int32_t>(words[1]);
    std::optional<float> x = Parse<float>(words[2]);
    std::optional<float> z = Parse<float>(words[3]);
    if (!zoneId || !x || !z) throw Refusal(Result::InvalidTeleportPosition);
    Destination destination = FindPoint(player, *zoneId, {*x, *z});
    Tutorial(player).CheckWay(destination.zoneId);
    Transport(player, destination);
}

void OpenAllPets(Player& player) {
    Pets pets(player);
    for (const PetData& row : Tables::Get<LoaderPetData>().GetPetDataList()) {
        if (!pets.Find(row.Id)) pets.Add(row.Id);
    }
    player.Send(pets.List());
}

// A zone's hour follows from the server's clock. The client that wants another one has set its own, and gets the clock.
SC_Cheat Cheat(Player& player, const CS_Cheat& request) {
    std::vector<std::string_view> words = Split(request.cheatStr.Value(), " ", EmptyPieces::Drop);
    std::string_view name = words.empty() ? std::string_view() : words.front();
    if (name == "/teleportbyp") {
        TeleportByPoint(player, words);
    } else if (name == "/petallopen") {
        OpenAllPets(player);
    } else if (name != "/gametime") {
        throw Refusal(Result::UnknownActionType);
    }
    return {Result::Success, request.cheatStr, player.world.now};
}

const Requests cheatRequests = {{Stage::Zone, Cheat}};

}
}
