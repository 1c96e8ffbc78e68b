/*
 * Turns the spawners of a zone's table into actors that stand on its ground. SpawnAll goes through
 * the spawners and calls Spawn for each target, which looks for a place, builds the actor from its
 * table row and hands it to the zone. The random places come from AnyPlaceIn and AnyPlaceAround,
 * which know only shapes, so whoever calls them must look for the ground.
 */
#include "demo/server/Spawning.h"

#include <cmath>

#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/data/loaders/zone/LoaderSpawnData.h"
#include "client/navigation/GroundPlane.h"
#include "demo/server/Tables.h"
#include "demo/server/World.h"

namespace vanta::demo {
void SpawnAll(Zone& zone) {
    for (const SpawnData& spawner : Tables::Get<LoaderSpawnData>().GetSpawnData(zone.data.Id)) {
        // Spawners for events put nobody into a new zone.
        if (spawner.spawnerType == eSpawnerType::Event) continue;
        // Those of the day and of the night come after these.
        int64_t count = spawner.GetTargetCount(eDayNightType::None);
        // A target without a place or a row yields null, which is ignored here, so the others
        // still appear.
        for (int i = 0; i < count; ++i) Spawn(zone, spawner, spawner.GetTargetInfo(i)->targetId);
    }
}

Actor* Spawn(Zone& zone, const SpawnData& spawner, int32_t bodyId) {
    bool isFixed = spawner.posType == eSpawnPositionType::Center;
    Random& random = zone.world.random;
    // The centre must have ground even for a spawner with a shape, since the search for a random
    // place starts from there.
    std::optional<Vector2> place = zone.FindGround(ToVector2(spawner.center));
    // In a pool nobody could fight it, and no other would take its place.
    if (place && !isFixed) place = zone.FindGroundBeside(*place, AnyPlaceIn(spawner, random));
    Row<CharacterBase> body = Tables::Get<LoaderCharacterBase>().GetCharacterBaseData(bodyId);
    if (!body || !place) return nullptr;
    Actor actor({._tableId = bodyId, .name = body->CharacterName, .level = body->Fixlevel});
    if (spawner.patrolType == ePatrolType::Wander) actor.stroll.emplace(spawner, random);
    // The actor keeps a pointer to the row, so the row must outlive it.
    actor.spawner = &spawner;
    return &zone.Add(std::move(actor), *place,
                     isFixed ? static_cast<float>(spawner.angle) : random.Between(0.0f, 360.0f));
}

Vector2 AnyPlaceIn(const SpawnData& spawner, Random& random) {
    Vector2 center = ToVector2(spawner.center);
    if (spawner.shape == eSpawnerShapes::Circle) return AnyPlaceAround(center, spawner.radius(), random);
    Vector2 ahead = DirectionOf(static_cast<float>(spawner.angle));
    // A quarter turn from ahead: if that is (0, 1), right is (1, 0). Width is thus measured across
    // the spawner's angle and height along it.
    Vector2 right{ahead.y, -ahead.x};
    float x = random.Between(-0.5f, 0.5f) * spawner.width;
    float z = random.Between(-0.5f, 0.5f) * spawner.height;
    return center + right * x + ahead * z;
}

Vector2 AnyPlaceAround(Vector2 center, float radius, Random& random) {
    // Without the root, places would crowd around the centre. Half the radius encloses a quarter
    // of the area, and a draw of 0.25 gives just half the radius.
    float distance = radius * std::sqrt(random.Between(0.0f, 1.0f));
    return center + DirectionOf(random.Between(0.0f, 360.0f)) * distance;
}

}
