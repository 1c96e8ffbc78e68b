#pragma once

#include <cstdint>

#include "client/Namespace.h"
#include "engine/base/DateTime.h"

namespace vanta {

// How long a fight against a boss can still last. Dungeons show their time in the same place, so this closes only what
// it has opened.
class BossCountdown {
public:
    // By the server's clock. It is seen in that zone alone.
    void Show(DateTime end, int32_t zoneId);
    void Close();

private:
    int32_t _zoneId = 0;
};

}
