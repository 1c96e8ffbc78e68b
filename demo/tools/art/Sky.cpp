/*
 * Builds the two models of the sky, a dome and a ring of clouds, neither of which casts a shadow.
 * The dome is an outline turned about the vertical axis; the clouds are shaped one by one in clay,
 * made angular, set around the origin and joined into one solid.
 */
#include <algorithm>

#include "demo/tools/art/Clay.h"
#include "demo/tools/art/Palette.h"
#include "demo/tools/art/Rocks.h"
#include "demo/tools/art/Scenery.h"
#include "engine/base/Random.h"

namespace engine::art {

using namespace palette;

namespace {

// Seen from inside.
Solid Inverted(Solid solid) {
    // Swapping two corners reverses the winding. The normals must be turned along with it, or
    // light and visible side would disagree.
    for (size_t i = 0; i < solid.indices.size(); i += 3) std::swap(solid.indices[i], solid.indices[i + 1]);
    for (Vertex& vertex : solid.vertices) vertex.normal = -vertex.normal;
    return solid;
}

Model Dome() {
    std::vector<Vector2> outline;
    constexpr int Rings = 8;
    constexpr float Radius = 300, Lowest = -10;
    for (int ring = 0; ring <= Rings; ring++) {
        // Steps of 12.5 degrees from -10 to 90, so the rim lies below the horizon.
        float angle = Lerp(Lowest, 90, static_cast<float>(ring) / Rings) * DegreesToRadians;
        outline.push_back({Radius * std::cos(angle), Radius * std::sin(angle)});
    }
    Model sky("Sky");
    sky.castsShadow = false;
    sky.Add("Sky", {.name = "sky", .shader = "Zone/Sky"}, Inverted(Turned(outline, 16, White)));
    return sky;
}

// Heaps of balls with a flat foot, all around.
Model Clouds() {
    constexpr int Count = 14;
    // The seed is fixed, so each run gives the same clouds.
    Random random(11);
    Solid clouds;
    for (int i = 0; i < Count; i++) {
        Clay clay;
        clay.On(0, White);
        for (float at = -1.6f; at <= 1.6f; at += 0.4f) {
            float ball = (0.85f - 0.2f * at * at) * random.Between(0.7f, 1.15f);
            clay.Add(Ball({at, ball * 0.2f, random.Between(-0.3f, 0.3f)}, Vector3{1.1f, 0.8f, 1} * ball), 0.1f);
        }
        clay.Cut(Behind({0, 0, 0}, {0, 1, 0}), 0.08f);
        Solid cloud = clay.Mesh(0.4f);
        Roughen(cloud, 0.45f, 0.08f);
        float size = random.Between(9.0f, 17.0f);
        // A sector is about 25.7 degrees and the shift at most 0.3 of it, so neighbours stay at
        // least 0.4 of a sector apart.
        float turn = 360 * (static_cast<float>(i) + random.Between(-0.3f, 0.3f)) / Count;
        clouds.Add(cloud.Facet()
                       .Place({0, random.Between(20.0f, 70.0f), random.Between(170.0f, 230.0f)}, {}, {size, size, size})
                       .Place({}, {0, turn, 0}));
    }
    Model model("Clouds");
    model.castsShadow = false;
    model.Add("Clouds", {.name = "clouds", .shader = "Zone/Clouds"}, std::move(clouds));
    return model;
}

}

std::vector<Model> MakeSky() {
    return {Dome(), Clouds()};
}

}
