#pragma once

#include <memory>
#include <optional>

#include "engine/base/Maths.h"

namespace engine {

class Collider;

// A collider's shape as it stands in the world at one moment.
class ColliderForm {
public:
    // None when there is nothing to find: an empty mesh, a scale of nothing, a place that is no number.
    static std::unique_ptr<ColliderForm> Of(const Collider& collider);

    virtual ~ColliderForm() = default;

    virtual Box Bounds() const = 0;

    // Where something on its way from `start` to `start + way` meets the surface.
    struct Contact {
        // How much of the way lies before it.
        float share;
        Vector3 point;
        // Away from the surface, to the side that was met.
        Vector3 normal;
    };
    virtual std::optional<Contact> MeetRay(Vector3 start, Vector3 way) const = 0;
    // What the sphere touches from the start is met there, with a normal against the way.
    virtual std::optional<Contact> MeetSphere(Vector3 start, Vector3 way, float radius) const = 0;

    // Only boxes and capsules feel each other.
    virtual bool Touches(const ColliderForm& other) const = 0;
};

}
