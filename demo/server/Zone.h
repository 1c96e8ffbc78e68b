#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <vector>

#include "client/data/records/Zone.h"
#include "client/navigation/Pathfinder.h"
#include "demo/server/Actor.h"

namespace vanta::demo {

class Player;
class World;

// A zone and all who stand in it. Nothing moves there while no player is connected.
class Zone {
public:
    // With the NPCs and monsters of its spawners.
    Zone(World& world, const ZoneSettingData& data);
    Zone(const Zone&) = delete;
    Zone& operator=(const Zone&) = delete;

    World& world;
    const ZoneSettingData& data;
    // By zId.
    std::map<int32_t, Actor> actors;

    Actor& Add(Actor actor, Vector2 place, float angle);
    void Step(float seconds);

    // The nearest place on which one can stand, or nullopt if it is far off.
    std::optional<Vector2> FindGround(Vector2 place) const;
    // Sends the actor there, around what is in the way. False if there is no way.
    bool Walk(Actor& actor, Vector2 destination);
    // Whether a player is near enough.
    bool IsInSight(Vector2 place) const;

private:
    NNInfo Locate(Vector2 place) const;
    void RemoveThoseWhoLeft();
    void FindViewers();

    const MarloNavMesh& _mesh;
    Pathfinder _pathfinder;
    // The players who are connected and ready.
    std::vector<Player*> _viewers;
};

}
