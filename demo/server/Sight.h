#pragma once

#include <cstdint>
#include <map>
#include <vector>

#include "client/protocol/FieldObject.h"
#include "client/protocol/Sync.h"

namespace vanta::demo {

class Zone;
struct Actor;

// Which actors a player's client knows.
class Sight {
public:
    // Who comes nearer than the first is seen, until it is farther off than the second.
    static constexpr float Range = 60;
    static constexpr float LossRange = 70;

    // What the client has to be told now, as seen from its own character.
    SC_SyncEvent Look(const Zone& zone, const Actor& own);
    // For a client that has lost its connection. It has forgotten the others, and may have missed what has changed
    // about its own character.
    SC_SyncEvent LookAnew(const Zone& zone, const Actor& own);
    // As Look, for what lies on the ground.
    SC_SyncFieldObject LookDown(const Zone& zone, const Actor& own);
    bool Knows(int32_t zId) const;

private:
    void Forget(const std::vector<int32_t>& seen, SC_SyncEvent& news) const;

    // Their zIds, in order.
    std::vector<int32_t> _known;
    // To whom each drop belongs, by its id.
    std::map<int32_t, int64_t> _drops;
};

}
