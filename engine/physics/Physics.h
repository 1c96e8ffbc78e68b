#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/base/Module.h"
#include "engine/object/SceneObject.h"
#include "engine/physics/Collider.h"

namespace engine {

struct RayHit {
    Vector3 point;
    // Of the surface, on the side that was hit.
    Vector3 normal;
    float distance = 0;
    Ref<Collider> collider;
    Ref<SceneObject> object;
};

// Collision queries, against colliders where their objects are at the time of the call. `layers` is the mask of layers
// to test (see Layers).
class Physics : public Module<Physics> {
public:
    static constexpr uint32_t AllLayers = ~0u;

    Physics();
    ~Physics();

    // A box or capsule around the ray's origin is not hit.
    std::optional<RayHit> FirstHit(const Ray& ray, uint32_t layers = AllLayers);
    // The first hit of each collider, nearest first.
    std::vector<RayHit> AllHits(const Ray& ray, uint32_t layers = AllLayers);
    // A sphere cast along the ray. An initial overlap is a hit at distance 0, with the centre as point and a normal
    // opposite to the ray.
    std::vector<RayHit> SweepSphere(const Ray& ray, float radius, uint32_t layers = AllLayers);

private:
    friend class Collider;
    struct World;

    void Add(Collider& collider);
    void Remove(Collider& collider);
    void NoteChanged(Collider& collider);
    // The boxes and capsules that a box or capsule overlaps.
    std::vector<Ref<Collider>> Touching(const Collider& collider);
    void UpdateContacts();

    std::unique_ptr<World> _world;
};

}
