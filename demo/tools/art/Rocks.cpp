/*
 * Shapes rocks from rounded slabs of clay, and has two ways to disturb a surface with Noise:
 * Roughen pushes vertices along their normals, Bend shifts them by their position alone. Vertices
 * in one place therefore stay together in Bend, but in Roughen only if their normals agree, so
 * Rock roughens before it facets.
 */
#include "demo/tools/art/Rocks.h"

#include <algorithm>

#include "demo/tools/art/Clay.h"
#include "demo/tools/art/Noise.h"
#include "demo/tools/art/Palette.h"
#include "demo/tools/art/Scenery.h"

namespace engine::art {

using namespace palette;

void Roughen(Solid& solid, float size, float depth) {
    for (Vertex& vertex : solid.vertices) vertex.position += vertex.normal * (depth * Noise(vertex.position / size));
}

void Bend(Solid& solid, float size, float depth) {
    for (Vertex& vertex : solid.vertices) {
        Vector3 at = vertex.position / size;
        vertex.position += Vector3{Noise(at), Noise(at + Vector3{9, 0, 0}), Noise(at + Vector3{0, 0, 9})} * depth;
    }
}

Model Rock(const char* name, const std::vector<Lump>& lumps, float cell) {
    Clay clay;
    clay.On(0, White);
    for (const auto& [center, half] : lumps) {
        float round = std::min(half.y * 0.35f, std::min(half.x, half.z) * 0.6f);
        clay.Add(Slab(center, half, round, {center.x * 70 + 12, center.z * 90 + 20, center.x * 40 + 8}), 0.04f);
    }
    Solid rock = clay.Mesh(cell);
    Roughen(rock, cell * 2.2f, cell * 0.45f);
    // `lumps` must not be empty: the first one sets the height at which the rock is palest.
    rock.Facet().Gradient(-0.1f, DarkStone, lumps[0].second.y * 1.9f, Rgb(0xC4C1B4));
    for (Vertex& vertex : rock.vertices) {
        if (vertex.normal.y > 0.8f && Noise(vertex.position * 2) > -0.2f)
            vertex.color = Lerp(vertex.color, Leaf, 0.45f);
    }
    return Standing(name, std::move(rock), 0.6f, surfaces::Rocks);
}

}
