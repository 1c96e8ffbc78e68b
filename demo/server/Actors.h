#pragma once

#include <cstdint>
#include <map>

namespace vanta::demo {

// Whoever stands in a zone.
struct Actor {
    int32_t zoneId = 0;
    // The player whose character it is, or 0.
    int64_t uId = 0;
    int32_t HP = 0;
};

// All zones' actors, by the ids under which clients know them.
class Actors {
public:
    void Spawn(const Actor& actor) { _all[++_lastZid] = actor; }
    template <class Condition>
    void RemoveIf(Condition isGone) {
        std::erase_if(_all, [&](const auto& entry) { return isGone(entry.second); });
    }

    // The id of a player's character, or 0.
    int32_t ZidOf(int64_t uId) const {
        for (const auto& [zId, actor] : _all) {
            if (actor.uId == uId) return zId;
        }
        return 0;
    }
    const Actor& At(int32_t zId) const { return _all.at(zId); }

private:
    std::map<int32_t, Actor> _all;
    int32_t _lastZid = 0;
};

}
