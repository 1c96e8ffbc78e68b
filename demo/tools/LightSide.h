#pragma once

#include <cmath>

#include "engine/base/Maths.h"

namespace engine {

// One of a prop's six sides, each of which has a part of its own in the prop's baked light. `make_art` lays its
// surfaces out by this, and `bake` finds the outermost, which is the one that is seen.
class LightSide {
public:
    // That on which a surface is seen that faces there.
    static LightSide Of(Vector3 facing) {
        // What slopes is seen from aside: awnings and roofs have level things below them.
        if (std::abs(facing.y) > 0.98f * facing.Length()) return {Level, facing.y > 0};
        // Many surfaces lie at 45 degrees, where rounding would decide.
        if (std::abs(facing.x) > 1.01f * std::abs(facing.z)) return {Aside, facing.x > 0};
        return {Ahead, facing.z > 0};
    }

    // Its column, of two, and its row, of three.
    int Column() const { return _isPositive ? 1 : 0; }
    int Row() const { return _axis; }

    // Where it shows a place.
    Vector2 Flat(Vector3 place) const {
        if (_axis == Level) return {place.x, place.z};
        return {_axis == Aside ? place.z : place.x, place.y};
    }
    // How far a place stands out there.
    float Out(Vector3 place) const {
        float along = _axis == Level ? place.y : _axis == Aside ? place.x : place.z;
        return _isPositive ? along : -along;
    }

private:
    enum Axis { Ahead, Aside, Level };

    LightSide(Axis axis, bool isPositive) : _axis(axis), _isPositive(isPositive) {}

    Axis _axis;
    bool _isPositive;
};

}
