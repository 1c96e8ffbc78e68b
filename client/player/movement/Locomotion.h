#pragma once

#include "client/core/util/Vectors.h"

namespace vanta {

// Where a character is on the ground, and which way it faces. Its object only follows.
class Locomotion {
public:
    // In units per second.
    float Speed = 0;
    float Radius = 0;
    // Others walk around it.
    bool Collsion = true;

    void Init(float radius, Vector3 position, Vector3 forward, float speed) {
        *this = {};
        Speed = speed;
        Radius = radius;
        SetPosition(position, forward);
    }

    void SetPosition(Vector3 position, Vector3 forward) {
        _position = ToVector2(position);
        SetForward(forward);
    }
    void SetForward(Vector3 direction) { _forward = ToVector2(direction); }

    Vector3 Position() const { return ToVector3(_position); }
    Vector2 Position2D() const { return _position; }
    Vector3 Forward() const { return ToVector3(_forward).Normalized(); }

private:
    Vector2 _position;
    Vector2 _forward;
};

}
