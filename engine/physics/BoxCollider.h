/*
 * Holds a box in its object's own space, a unit cube about the origin by default. Setters pass
 * through Change, so physics hears only of values that differ, and Members pairs them with getters
 * by name.
 */
#pragma once

#include "engine/physics/Collider.h"

namespace engine {

class BoxCollider : public Collider {
public:
    Vector3 Center() const { return _box.center; }
    void SetCenter(Vector3 center) { Change(_box.center, center); }
    Vector3 Size() const { return _box.size; }
    void SetSize(Vector3 size) { Change(_box.size, size); }

    ColliderShape Shape() const override { return _box; }

    template <class Visitor>
    static void Members(Visitor&& member) {
        Collider::Members(member);
        member("center", &BoxCollider::Center, &BoxCollider::SetCenter);
        member("size", &BoxCollider::Size, &BoxCollider::SetSize);
    }

private:
    Box _box{{}, {1, 1, 1}};
};

}
