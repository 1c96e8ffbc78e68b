#pragma once

#include "client/data/SpawnData.h"
#include "engine/base/Maths.h"
#include "engine/base/Random.h"

namespace vanta::demo {

class Zone;

// Puts the NPCs and monsters of its spawners into a new zone.
void SpawnAll(Zone& zone);

// Anywhere in a spawner's shape or in a circle, on the ground or not.
Vector2 AnyPlaceIn(const SpawnData& spawner, Random& random);
Vector2 AnyPlaceAround(Vector2 center, float radius, Random& random);

}
