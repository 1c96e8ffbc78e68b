#pragma once

#include <cstdint>
#include <vector>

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

private:
    bool Knows(int32_t zId) const;
    void Forget(const std::vector<int32_t>& seen, SC_SyncEvent& news) const;

    // Their zIds, in order.
    std::vector<int32_t> _known;
};

}
