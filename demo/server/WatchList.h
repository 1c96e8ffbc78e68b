#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "client/protocol/Observation.h"
#include "demo/server/Player.h"

namespace vanta::demo {

// Those whom a player's character watches. They do not learn of it. What is not possible throws a Refusal.
class WatchList {
public:
    explicit WatchList(Player& player) : _world(player.world), _hero(player.Hero()) {}

    // These return what has changed.
    ObservationInfoPacket Add(std::string_view name);
    ObservationInfoPacket Remove(std::string_view name);
    ObservationInfoPacket SetMemo(std::string_view name, std::string_view memo);

    std::vector<ObservationInfoPacket> List() const;

    // To all who watch the character: it has come online.
    static void TellArrival(const World& world, int64_t charId);
    // It is about to be deleted, and nobody watches it any longer.
    static void Forget(World& world, int64_t charId);

private:
    const CharacterRecord& Find(std::string_view name) const;
    ObservationInfoPacket Describe(const CharacterRecord& other) const;

    World& _world;
    CharacterRecord& _hero;
};

}
