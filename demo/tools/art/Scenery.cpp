#include "demo/tools/art/Scenery.h"

#include <algorithm>

#include "demo/tools/art/Clay.h"
#include "demo/tools/art/Noise.h"
#include "demo/tools/art/Palette.h"

namespace engine::art {

using namespace palette;

namespace {

constexpr float GroundHalf = 60;

// The path winds through the middle from one end to the other.
float PathAt(float z) {
    return 5 * std::sin(z * 0.06f) * std::clamp(std::abs(z) / 20 - 0.4f, 0.0f, 1.0f);
}

// Flat in the middle, where houses stand, with hills towards the border.
float GroundHeight(float x, float z) {
    float away = std::clamp((Vector2{x, z}.Length() - 18) / 40, 0.0f, 1.5f);
    float hills = Noise({x / 14, 0, z / 14}) * 2.2f + Noise({x / 6, 5, z / 6}) * 0.5f + 2.2f * away * away;
    float beside = std::clamp((std::abs(x - PathAt(z)) - 3) / 9, 0.0f, 1.0f);
    return hills * away * beside * beside;
}

Model Ground() {
    constexpr int Cells = 48;
    Solid grass, path;
    auto at = [](int i) { return (static_cast<float>(i) / Cells * 2 - 1) * GroundHalf; };
    auto normalAt = [](float x, float z) {
        return Vector3{GroundHeight(x - 0.5f, z) - GroundHeight(x + 0.5f, z), 1,
                       GroundHeight(x, z - 0.5f) - GroundHeight(x, z + 0.5f)}
            .Normalized();
    };
    for (int row = 0; row <= Cells; row++) {
        for (int column = 0; column <= Cells; column++) {
            float x = at(column), z = at(row);
            float tone = 0.5f + 0.35f * Noise({x / 9, 1, z / 9}) + 0.3f * Noise({x / 3, 2, z / 3});
            Color color = Mix(DarkGrass, Grass, std::clamp(tone, 0.0f, 1.0f));
            float slope = 1 - normalAt(x, z).y;
            color = Mix(color, Earth, std::clamp(slope * 5 - 0.1f, 0.0f, 0.6f));
            grass.vertices.push_back({{x, GroundHeight(x, z), z}, normalAt(x, z), color});
        }
    }
    for (uint32_t row = 0; row < Cells; row++) {
        for (uint32_t column = 0; column < Cells; column++) {
            uint32_t a = row * (Cells + 1) + column, b = a + 1, c = a + Cells + 1, d = c + 1;
            grass.indices.insert(grass.indices.end(), {a, c, d, a, d, b});
        }
    }

    // The path lies a little above the grass, and sinks into it at its uneven edges.
    constexpr int Steps = 60;
    const float across[] = {-1.9f, -1.4f, 0, 1.4f, 1.9f};
    for (int step = 0; step <= Steps; step++) {
        float z = (static_cast<float>(step) / Steps * 2 - 1) * GroundHalf;
        for (float aside : across) {
            float edge = std::abs(aside) > 1.6f ? 1.0f : 0.0f;
            float x = PathAt(z) + aside + edge * 0.35f * Noise({aside, 3, z / 2});
            Color color = Mix(Earth, Mix(Earth, DarkGrass, 0.6f), edge);
            color = Mix(color, Parchment, 0.12f + 0.12f * Noise({x, 4, z / 2}));
            path.vertices.push_back({{x, GroundHeight(x, z) + (edge > 0 ? -0.02f : 0.05f), z}, normalAt(x, z), color});
        }
    }
    constexpr uint32_t Width = std::size(across);
    for (uint32_t step = 0; step < Steps; step++) {
        for (uint32_t i = 0; i + 1 < Width; i++) {
            uint32_t a = step * Width + i, b = a + 1, c = a + Width, d = c + 1;
            path.indices.insert(path.indices.end(), {a, c, d, a, d, b});
        }
    }
    Model model("Ground");
    model.Add("Ground", {"ground"}, grass);
    model.Add("Path", {"ground"}, path);
    return model;
}

}

std::vector<Model> MakeScenery() {
    std::vector<Model> scenery;
    scenery.push_back(Ground());
    return scenery;
}

}
