#pragma once

#include "client/player/movement/Standstill.h"

namespace vanta {

class Locomotion;

// Whether a walk to a place that the player has touched still leads there: others may be in its way, or stand on the
// very spot.
class WalkProgress {
public:
    WalkProgress(Vector2 place, Vector2 destination)
        : _destination(destination), _nearest((destination - place).Length()) {}

    // Something else holds the character, which does not count.
    void OnHeld(Vector2 place) { _standstill.Begin(place); }
    // Call it in each frame. False once it is in vain.
    bool Update(const Locomotion& loco, float seconds);

private:
    Vector2 _destination;
    Standstill _standstill;
    // How near it has got so far.
    float _nearest;
    // Since then, in seconds.
    float _detourTime = 0;
};

}
