#pragma once

#include <optional>
#include <vector>

#include "engine/base/Color.h"

namespace engine::art {

// Flat stones in rings around a place.
struct Paving {
    Vector2 center;
    float stone = 1.5f;
    int rings = 6;
    Color color;

    float Radius() const { return stone * static_cast<float>(rings); }
    // The corners of the stones.
    void AddOutlines(std::vector<Vector2>& points) const;
    // That of the stone there.
    std::optional<Color> ColorAt(Vector2 place) const;

private:
    static int StonesIn(int ring) { return ring < 2 ? 8 : ring < 4 ? 16 : ring < 8 ? 32 : 64; }
};

}
