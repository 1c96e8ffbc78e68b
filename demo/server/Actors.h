#pragma once

#include <cstdint>
#include <map>

namespace vanta::demo {

// Whoever stands in a zone.
struct Actor {
    int32_t zoneId = 0;
    // The player whose character it is.
    int64_t uId = 0;
    int32_t HP = 0;
};

// All zones' actors, by the ids under which clients know them.
class Actors {
public:
    // A player has one at a time.
    int32_t Spawn(const Actor& actor) {
        Remove(actor.uId);
        _actors[++_lastZid] = actor;
        return _lastZid;
    }
    void Remove(int64_t uId) {
        std::erase_if(_actors, [uId](const auto& entry) { return entry.second.uId == uId; });
    }

private:
    std::map<int32_t, Actor> _actors;
    int32_t _lastZid = 0;
};

}
