#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <vector>

#include "client/data/records/Zone.h"
#include "client/navigation/Pathfinder.h"
#include "client/protocol/Battle.h"
#include "demo/server/Actor.h"
#include "demo/server/Drops.h"
#include "demo/server/Spawning.h"

namespace vanta::demo {

class Player;
class World;

// A zone and all who stand in it. Nothing moves there while no player is connected.
class Zone {
public:
    // With the NPCs and monsters of its spawners.
    Zone(World& world, const ZoneSettingData& data, int64_t instance);
    Zone(const Zone&) = delete;
    Zone& operator=(const Zone&) = delete;

    World& world;
    const ZoneSettingData& data;
    // Which of its kind, as for Zones::At.
    const int64_t instance;
    // By zId.
    std::map<int32_t, Actor> actors;
    // By ids of their own.
    std::map<int32_t, Drop> drops;
    int32_t lastDropId = 0;

    Actor& Add(Actor actor, Vector2 place, float angle);
    void Step(float seconds);
    // Fights go on between those steps, so that each blow falls in time.
    void StepFights();
    // All who see the sender or the receiver learn of it, in the same step.
    void Tell(BattleActionResultPacket result) { _results.push_back(std::move(result)); }
    void TellResults();

    // The nearest place on which one can stand, or nullopt if it is far off.
    std::optional<Vector2> FindGround(Vector2 place) const;
    bool HasWay(Vector2 from, Vector2 to);
    // The same beside someone who stands on the ground: if no way leads there, as into a pool, it is where that one is.
    Vector2 FindGroundBeside(Vector2 someone, Vector2 place);
    // Sends the actor there, around what is in the way. False if there is no way.
    bool Walk(Actor& actor, Vector2 destination);
    // How far one gets on the straight way.
    Vector2 GoStraight(Vector2 from, Vector2 to);
    // Whether a player is near enough.
    bool IsInSight(Vector2 place) const;

private:
    NNInfo Locate(Vector2 place) const;
    bool FindWay(Vector2 from, Vector2 to, std::vector<Vector2>& path);
    void RemoveThoseWhoLeft();
    void ReplaceTheDead();
    void FindViewers();

    const MarloNavMesh& _mesh;
    Pathfinder _pathfinder;
    // The players who are connected and ready.
    std::vector<Player*> _viewers;
    std::vector<BattleActionResultPacket> _results;
    std::vector<Respawn> _respawns;
};

}
