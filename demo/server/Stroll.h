#pragma once

#include "client/data/SpawnData.h"
#include "engine/base/Random.h"

namespace vanta::demo {

class Zone;
struct Actor;

// How an actor passes its time: it walks about in a spawner's shape, and rests at each place. It does so only while a
// player is near.
class Stroll {
public:
    // The spawner must outlive it.
    Stroll(const SpawnData& about, Random& random);

    void Step(Zone& zone, Actor& actor, float seconds);

private:
    const SpawnData* _about;
    // In seconds, while it stands.
    float _rest;
};

}
