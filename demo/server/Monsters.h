#pragma once

#include <cstdint>

#include "client/Namespace.h"
#include "engine/base/DateTime.h"
#include "engine/base/Maths.h"

namespace vanta::demo {

class Zone;
struct Actor;

// What a monster does while it is not at peace.
struct Hunt {
    // 0 once it has given up, and goes back.
    int32_t preyZid = 0;
    Vector2 home;
    DateTime nextBlow;
};

// It notices players, goes after them, strikes, and gives up when they lead it too far.
void StepMonster(Zone& zone, Actor& monster);
// From now on it hunts this one. Others than monsters do not care.
void Provoke(Actor& actor, const Actor& offender);

}
