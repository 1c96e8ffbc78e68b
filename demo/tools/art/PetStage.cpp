/*
 * Builds the stage as a ring of stone with eleven stands and a gem between each two. Everything is
 * turned from profiles and gathered into two parts, plain stone and shining lights, so that each
 * can have its own material.
 */
#include "demo/tools/art/Palette.h"
#include "demo/tools/art/Pets.h"

namespace engine::art {

using namespace palette;

namespace {

constexpr int Places = 11;
constexpr float RingRadius = 4.4f;
// Of the ground on which pets stand: UI/PetDraw/PetDrawStage.prefab has it as well.
constexpr float PlaceHeight = 0.4f;

Solid Stand() {
    // Each piece starts at the point where the last one ended, so the colours change without a
    // gap.
    Solid stand = Turned({{0.86f, 0.1f}, {0.86f, 0.3f}, {0.82f, 0.34f}}, 24, Slate);
    stand.Add(Turned({{0.82f, 0.34f}, {0.8f, 0.38f}, {0.71f, 0.39f}}, 24, Gold));
    return stand.Add(Turned({{0.71f, 0.39f}, {0, PlaceHeight}}, 24, Rgb(0x7A86A8)));
}

}

Model MakePetRing() {
    Model ring("PetRing");
    constexpr Color Slab = Rgb(0x525E80);
    // Nothing that is turned may be flat.
    Solid stone = Turned({{5.6f, -0.3f}, {5.6f, 0.02f}, {5.45f, 0.1f}}, 88, Slab);
    stone.Add(Turned({{5.45f, 0.1f}, {3.35f, 0.12f}}, 88, Slab));
    stone.Add(Turned({{3.35f, 0.12f}, {3.2f, 0.02f}, {3.2f, -0.3f}}, 88, Slab));
    stone.Add(Turned({{5.47f, 0.1f}, {5.44f, 0.15f}, {5.36f, 0.16f}}, 88, Gold));
    stone.Add(Turned({{3.45f, 0.12f}, {3.42f, 0.16f}, {3.34f, 0.17f}}, 88, Gold));
    Solid lights;
    for (int i = 0; i < Places; i++) {
        float angle = 360.0f / Places * static_cast<float>(i);
        // Places are about 32.7 degrees apart, starting at negative z. Neighbours are about 2.48
        // apart, and a stand with its light is 1.86 wide, which leaves room for the gem.
        Vector3 place = Quaternion::Euler({0, angle, 0}) * Vector3{0, 0, -RingRadius};
        stone.Add(Stand().Place(place));
        lights.Add(Turned({{0.93f, 0.11f}, {0.9f, 0.14f}, {0.86f, 0.15f}}, 24, Rgb(0x9CD8FF)).Place(place));
        // A gem between two places.
        Vector3 between = Quaternion::Euler({0, angle + 180.0f / Places, 0}) * Vector3{0, 0, -RingRadius};
        Solid gem = Turned({{0, 0.1f}, {0.13f, 0.2f}, {0, 0.42f}}, 4, Rgb(0xB8A0FF));
        lights.Add(gem.Facet().Place(between));
    }
    ring.Add("stone", {"stone"}, std::move(stone));
    ring.Add("lights", {.name = "lights", .shines = true}, std::move(lights));
    return ring;
}

}
