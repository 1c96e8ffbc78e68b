#pragma once

#include <cstdint>
#include <map>

#include "demo/server/Zone.h"
#include "engine/base/DateTime.h"

namespace vanta::demo {

// All zones. Each begins when it is first asked for.
class Zones {
public:
    explicit Zones(World& world) : _world(world) {}

    // Throws std::out_of_range if no table has it.
    Zone& At(int32_t zoneId);
    int32_t NewZid() { return ++_lastZid; }

    // Lets time pass in them.
    void Step();

private:
    World& _world;
    std::map<int32_t, Zone> _all;
    int32_t _lastZid = 0;
    DateTime _lastStep;
};

}
