#pragma once

#include "client/core/util/Vectors.h"

namespace vanta {

// For how long a character has not got on, though it could walk: others may stand in its way for good.
class Standstill {
public:
    void Begin(Vector2 place) {
        _place = place;
        _seconds = 0;
    }
    // Call it in each frame in which nothing else holds the character. Returns the seconds.
    float Update(Vector2 place, float seconds) {
        constexpr float Progress = 0.3f;
        if (!Equal(place, _place, Progress)) Begin(place);
        return _seconds += seconds;
    }

private:
    Vector2 _place;
    float _seconds = 0;
};

}
