#pragma once

#include <cstdint>

#include "client/Namespace.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

// Whom the character has gone after in vain: one that no blow reaches, or a thing that it may not pick up. Without this
// it would try for ever.
class VainPursuits {
public:
    // Call it again and again while the character is after that target. True once it has been for so many seconds
    // without any progress, be it a hit or that it comes nearer; from then on the target counts as one of them for a
    // while.
    bool GivesUp(int32_t zid, float distance, double patience);
    void NoteProgress(int32_t zid);
    // From now on it counts as one of them for a while.
    void Add(int32_t zid);
    bool Has(int32_t zid) const;

private:
    int32_t _zid = 0;
    // By game time, as the others: since when it has made no progress.
    double _start = 0;
    double _lastCall = 0;
    // In metres: how near it has come, when that last was progress.
    float _nearest = 0;
    // Until when each is left alone.
    OrderedMap<int32_t, double> _until;
};

}
