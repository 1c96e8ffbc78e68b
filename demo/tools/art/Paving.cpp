/*
 * Lays out round paving as rings of stones, with corner points for a mesh and a colour for a
 * place. Both methods take the count from StonesIn, so colours line up with corners.
 */
#include "demo/tools/art/Paving.h"

#include <algorithm>

#include "demo/tools/art/Carpentry.h"

namespace engine::art {

void Paving::AddOutlines(std::vector<Vector2>& points) const {
    points.push_back(center);
    for (int ring = 1; ring <= rings; ring++) {
        // The outermost circle has no ring beyond it, so it takes the count of the last ring: with
        // 8 rings it gets 32 corners, not 64.
        int count = StonesIn(std::min(ring, rings - 1));
        for (int i = 0; i < count; i++) {
            float angle = 2 * Pi * static_cast<float>(i) / static_cast<float>(count);
            points.push_back(center + Vector2{std::cos(angle), std::sin(angle)} * (stone * static_cast<float>(ring)));
        }
    }
}

std::optional<Color> Paving::ColorAt(Vector2 place) const {
    Vector2 way = place - center;
    auto ring = static_cast<int>(way.Length() / stone);
    if (ring >= rings) return std::nullopt;
    // The added turn keeps the number positive before it is cut to an int: -0.25 becomes 0.75,
    // which is stone 6 of 8. The remainder wraps values past a full turn.
    float turn = std::atan2(way.y, way.x) / (2 * Pi) + 1;
    auto number = static_cast<int>(turn * static_cast<float>(StonesIn(ring))) % StonesIn(ring);
    // The last ring is a darker border.
    float tone = ring + 1 == rings ? 0.85f : 1;
    Color plain{color.r * tone, color.g * tone, color.b * tone, 1};
    return Varied(plain, {static_cast<float>(ring) * 1.37f, static_cast<float>(number) * 0.73f, center.x}, 0.13f);
}

}
