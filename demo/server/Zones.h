#pragma once

#include <cstdint>
#include <map>
#include <utility>

#include "demo/server/Zone.h"
#include "engine/base/DateTime.h"

namespace vanta::demo {

// All zones. Each begins when it is first asked for.
class Zones {
public:
    explicit Zones(World& world) : _world(world) {}

    // There may be many of a kind, such as the halls of guilds: `instance` says which. Throws std::out_of_range if no
    // table has the zone.
    Zone& At(int32_t zoneId, int64_t instance = 0);
    // The instance of a dungeon for a new visit. It is gone when nobody is there any more. All of these are below 0.
    int64_t NewVisit() { return --_lastVisit; }
    // No two actors have the same.
    int32_t NewZid() { return ++_lastZid; }
    // In any zone; null if it is gone.
    const Actor* FindActor(int32_t zId) const;

    // Lets time pass in them.
    void Step();

private:
    void DropDeserted();

    World& _world;
    std::map<std::pair<int32_t, int64_t>, Zone> _all;
    int32_t _lastZid = 0;
    int64_t _lastVisit = 0;
    DateTime _lastStep;
};

}
