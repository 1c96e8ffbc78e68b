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
    int32_t NewZid() { return ++_lastZid; }

    // Lets time pass in them.
    void Step();

private:
    World& _world;
    std::map<std::pair<int32_t, int64_t>, Zone> _all;
    int32_t _lastZid = 0;
    DateTime _lastStep;
};

}
