#pragma once

#include <memory>
#include <optional>

#include "engine/base/Maths.h"

namespace engine {

class Collider;

// A snapshot of a collider's shape in world space.
class ColliderForm {
public:
    // Null when there is nothing to hit: an empty mesh, a zero scale, a position that is NaN or beyond any world.
    static std::unique_ptr<ColliderForm> Of(const Collider& collider);

    virtual ~ColliderForm() = default;

    virtual Box Bounds() const = 0;

    // Where a cast from `start` to `start + way` hits the surface.
    struct Contact {
        // The hit's fraction along `way`.
        float share;
        Vector3 point;
        // Away from the surface, to the side that was hit.
        Vector3 normal;
    };
    virtual std::optional<Contact> MeetRay(Vector3 start, Vector3 way) const = 0;
    // An initial overlap is a hit at the start, with a normal opposite to `way`.
    virtual std::optional<Contact> MeetSphere(Vector3 start, Vector3 way, float radius) const = 0;

    // Only boxes and capsules are tested for overlap.
    virtual bool Touches(const ColliderForm& other) const = 0;
};

}
