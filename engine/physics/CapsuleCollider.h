/*
 * Holds an upright capsule in its object's own space and hands it out as a ColliderShape. Setters
 * go through Change, which tells physics only when the value differs.
 */
#pragma once

#include "engine/physics/Collider.h"

namespace engine {

class CapsuleCollider : public Collider {
public:
    Vector3 Center() const { return _capsule.center; }
    void SetCenter(Vector3 center) { Change(_capsule.center, center); }
    float Radius() const { return _capsule.radius; }
    void SetRadius(float radius) { Change(_capsule.radius, radius); }
    float Height() const { return _capsule.height; }
    void SetHeight(float height) { Change(_capsule.height, height); }

    ColliderShape Shape() const override { return _capsule; }

    template <class Visitor>
    static void Members(Visitor&& member) {
        Collider::Members(member);
        member("center", &CapsuleCollider::Center, &CapsuleCollider::SetCenter);
        member("radius", &CapsuleCollider::Radius, &CapsuleCollider::SetRadius);
        member("height", &CapsuleCollider::Height, &CapsuleCollider::SetHeight);
    }

private:
    /* Radius 0.5 and height 2 give each cap 0.5 and leave a straight part of 1. */
    Capsule _capsule{{}, 0.5f, 2};
};

}
