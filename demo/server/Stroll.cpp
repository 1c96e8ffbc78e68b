/*
 * Alternates an actor between resting and walking to a random place of its spawner. Time runs only
 * while it has no path.
 */
#include "demo/server/Stroll.h"

#include "demo/server/Spawning.h"
#include "demo/server/World.h"

namespace vanta::demo {
namespace {

constexpr float ShortestRest = 2;
constexpr float LongestRest = 9;

}

// The first rest may be as short as none, so that actors spawned together set out at different
// times.
Stroll::Stroll(const SpawnData& about, Random& random) : _about(&about), _rest(random.Between(0.0f, LongestRest)) {}

void Stroll::Step(Zone& zone, Actor& actor, float seconds) {
    if (!actor.path.empty()) return;
    _rest -= seconds;
    // Out of sight the rest runs on below zero, so the actor sets out at the first step in which
    // it is seen.
    if (_rest > 0 || !zone.IsInSight(actor.position)) return;
    Random& random = zone.world.random;
    _rest = random.Between(ShortestRest, LongestRest);
    zone.Walk(actor, AnyPlaceIn(*_about, random));
}

}
