#pragma once

#include <cstdint>

#include "client/Namespace.h"
#include "engine/base/DateTime.h"
#include "engine/base/Maths.h"

namespace vanta::demo {

class Zone;
struct Actor;

// What an actor does that the server plays, while it is not at peace.
struct Hunt {
    // 0 once a monster has given up, and goes back.
    int32_t preyZid = 0;
    // Of a monster.
    Vector2 home;
    DateTime nextBlow;
};

// Whether the other one can be hunted now.
bool IsPrey(const Zone& zone, const Actor& hunter, const Actor& other);
// The hunter goes after its prey, and strikes it. False if that is lost.
bool Pursue(Zone& zone, Actor& hunter);

}
