#pragma once

#include "client/core/GameSteps.h"

namespace vanta {

// What makes way for a popup about the connection, which nothing may cover, in the manner of core/GameSteps.h.
struct MakeWayOrder {
    enum Name { Journey, Popups, Count };
};
using MakeWay = GameSteps<MakeWayOrder>;

}
