#pragma once

#include <cstdint>

#include "client/data/SpawnData.h"
#include "engine/base/DateTime.h"
#include "engine/base/Maths.h"
#include "engine/base/Random.h"

namespace vanta::demo {

class Zone;
struct Actor;

// A monster that is to come back.
struct Respawn {
    DateTime due;
    const SpawnData* spawner = nullptr;
    int32_t bodyId = 0;
};

// Puts the NPCs and monsters of its spawners into a new zone.
void SpawnAll(Zone& zone);
// Null if there is no ground for it.
Actor* Spawn(Zone& zone, const SpawnData& spawner, int32_t bodyId);

// Anywhere in a spawner's shape or in a circle, on the ground or not.
Vector2 AnyPlaceIn(const SpawnData& spawner, Random& random);
Vector2 AnyPlaceAround(Vector2 center, float radius, Random& random);

}
