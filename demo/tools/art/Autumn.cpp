/*
 * Models the props of harvest time: sheaves, pumpkins, milestones, field pieces, maple leaves and
 * pennants. Each is gathered from simple solids into one and then finished by Standing or Strewn,
 * which make the Model. MakeAutumn collects them all. Scatter and tint come from Noise, Varied and
 * plain arithmetic on the index rather than from a random generator, so a prop is described
 * entirely by its arguments.
 */
#include <algorithm>
#include <cmath>

#include "demo/tools/art/Carpentry.h"
#include "demo/tools/art/Noise.h"
#include "demo/tools/art/Palette.h"
#include "demo/tools/art/Rocks.h"
#include "demo/tools/art/Scenery.h"

// What the harvest brings, and the signs of autumn.
namespace engine::art {

using namespace palette;

namespace {

constexpr Color Straw = Rgb(0xE0BC5E);

// The tone only shifts the tint, so that sheaves side by side differ in colour.
Solid Sheaf(float tone) {
    Solid sheaf =
        Turned({{0.3f, 0}, {0.22f, 0.3f}, {0.13f, 0.62f}, {0.2f, 0.85f}, {0.33f, 1.12f}, {0.2f, 1.24f}, {0, 1.16f}}, 11,
               Varied(Straw, {tone, 1, 0}, 0.25f))
            .Facet();
    Roughen(sheaf, 0.12f, 0.03f);
    for (Vertex& vertex : sheaf.vertices) vertex.color = Varied(vertex.color, vertex.position * 6, 0.16f);
    // The tie goes on after the roughening and the gradient, so it stays smooth and keeps its
    // plain colour. It sits at the waist, where the straw is narrowest at 0.62.
    return sheaf.Gradient(0, Rgb(0xD8C8A0), 1.1f, White)
        .Add(Turned({{0.15f, 0.57f}, {0.16f, 0.62f}, {0.15f, 0.67f}}, 11, Leather));
}

// They lean on each other, so that they dry.
Model Sheaves() {
    Solid stook;
    for (int i = 0; i < 6; ++i) {
        float turn = 60 * static_cast<float>(i) + (i % 2 ? 8.0f : 0.0f);
        // Two placings are needed: the first leans the sheaf and moves it out, the second swings
        // it around the middle. Odd ones turn 8 degrees further, giving 0, 68, 120, 188, 240 and
        // 308.
        stook.Add(Sheaf(static_cast<float>(i)).Place({0, 0, 0.44f}, {-17, 0, 0}).Place({}, {0, turn, 0}));
    }
    return Standing("Sheaves", std::move(stook), 0.5f);
}

Solid Pumpkin(float radius, Color color) {
    Solid fruit =
        Turned({{0, 0}, {0.6f, 0.02f}, {0.94f, 0.3f}, {1, 0.6f}, {0.86f, 0.98f}, {0.45f, 1.2f}, {0, 1.1f}}, 20, color);
    for (Vertex& vertex : fruit.vertices) {
        // The absolute cosine gives ten ribs, with the radius between 0.86 in a groove and 1 on a
        // crest. Twenty sides put vertices 18 degrees apart, a quarter turn of this cosine, so
        // crest and groove can alternate; change the two numbers together.
        float rib = 0.86f + 0.14f * std::abs(std::cos(5 * std::atan2(vertex.position.z, vertex.position.x)));
        vertex.position = {vertex.position.x * rib, vertex.position.y, vertex.position.z * rib};
        // The fraction turns the rib back into 0 to 1: grooves are darkened, crests keep the
        // colour.
        vertex.color = Lerp(Lerp(color, DarkRed, 0.45f), color, (rib - 0.86f) / 0.14f);
    }
    // The stalk is added after the loop, which would otherwise squeeze and recolour it. Up to here
    // the radius is 1; the scaling below makes the real size.
    fruit.Add(Turned({{0.16f, 1.05f}, {0.1f, 1.3f}, {0.14f, 1.5f}, {0, 1.5f}}, 6, DeepLeaf).Place({}, {0, 0, 6}));
    return fruit.Place({}, {}, Vector3{1, 1, 1} * radius);
}

Model Pumpkins() {
    Solid heap = Pumpkin(0.46f, Orange);
    heap.Add(Pumpkin(0.34f, Rgb(0xE3A23C)).Place({0.78f, 0, 0.2f}, {0, 40, 4}))
        .Add(Pumpkin(0.28f, Rgb(0xD86A2C)).Place({0.3f, 0, 0.68f}, {5, 80, 0}))
        .Add(Pumpkin(0.25f, Rgb(0xB9C06A)).Place({-0.42f, 0, 0.6f}, {0, 10, -6}));
    return Standing("Pumpkins", std::move(heap), 0.4f);
}

// It counts the miles from the village.
Model Milestone(const char* name, int miles) {
    Solid stone = Slice(
        {{-0.36f, -0.3f}, {0.36f, -0.3f}, {0.33f, 1.05f}, {0.24f, 1.28f}, {0, 1.4f}, {-0.24f, 1.28f}, {-0.33f, 1.05f}},
        0.34f, Rgb(0xBDB8A8));
    for (Vertex& vertex : stone.vertices) vertex.color = Varied(vertex.color, vertex.position * 2, 0.12f);
    stone.Add(Box({0, -0.1f, 0}, {0.95f, 0.26f, 0.6f}, DarkStone, {}, 0.05f));
    for (float front : {-1.0f, 1.0f}) {
        for (int i = 0; i < miles; ++i) {
            // Centres the strokes: three stand at -0.17, 0 and 0.17, two at -0.085 and 0.085. The
            // stone has room for four at most.
            float x = 0.17f * (static_cast<float>(i) - static_cast<float>(miles - 1) / 2);
            // The face lies at 0.17, so a stroke 0.03 deep around 0.165 stands out by 0.01, on the
            // front and on the back.
            stone.Add(Box({x, 0.45f, front * 0.165f}, {0.08f, 0.42f, 0.03f}, Slate));
        }
        stone.Add(
            Slice({{0, 0.98f}, {0.11f, 1.09f}, {0, 1.2f}, {-0.11f, 1.09f}}, 0.03f, Gold).Place({0, 0, front * 0.165f}));
    }
    return Standing(name, std::move(stone), 0.4f);
}

// A square piece of a field, with rows along z.
Solid Soil(Color color, float depth) {
    constexpr float Half = 1.65f;
    constexpr int Rows = 5;
    Solid soil;
    for (int row = 0; row < Rows; ++row) {
        // Rows are 0.66 wide with middles at -1.32, -0.66, 0, 0.66 and 1.32, so they touch and
        // fill the square of 3.3 exactly.
        float x = Half * (2 * (static_cast<float>(row) + 0.5f) / Rows - 1), side = Half / Rows;
        soil.Add(
            Slice({{-side, -0.3f}, {side, -0.3f}, {side, 0}, {side * 0.45f, depth}, {-side * 0.45f, depth}, {-side, 0}},
                  Half * 2, Varied(color, {x * 2, 0, 1}, 0.1f))
                .Place({x, 0.12f, 0}));
    }
    return soil;
}

Model Ploughland() {
    return Strewn("Ploughland", Soil(Rgb(0x7E5A40), 0.16f));
}

// What the scythe has left.
Model Stubble() {
    Solid field = Soil(Rgb(0xC2A05C), 0.03f);
    for (int i = 0; i < 80; ++i) {
        // The step of 0.66 is the row width in Soil and must follow it, or the stalks leave the
        // ridges.
        float x = 0.66f * static_cast<float>(i % 5 - 2) + 0.12f * Noise({static_cast<float>(i) * 1.7f, 0, 2});
        // Whole division on purpose: each group of five shares one of 16 lines, from -1.6 to 1.6.
        float z = 3.2f * (static_cast<float>(i / 5) / 15 - 0.5f);
        field.Add(
            Turned({{0.035f, 0}, {0.05f, 0.2f}}, 4, Varied(Straw, {x * 5, 0, z * 5}, 0.25f)).Place({x, 0.14f, z}));
    }
    return Strewn("Stubble", std::move(field));
}

// Flat, and seen from both sides.
Solid MapleLeaf(Color color) {
    // A point inside the leaf comes first and the outline follows, ending on the corner it began
    // with so that it closes.
    std::vector<Vector3> corners{{0, 0, 0.05f}};
    for (Vector2 corner : {Vector2{0, -0.4f},
                           {-0.5f, -0.35f},
                           {-0.4f, 0},
                           {-0.95f, 0.3f},
                           {-0.3f, 0.4f},
                           {0, 1},
                           {0.3f, 0.4f},
                           {0.95f, 0.3f},
                           {0.4f, 0},
                           {0.5f, -0.35f},
                           {0, -0.4f}}) {
        corners.push_back({corner.x, 0, corner.y});
    }
    Solid leaf;
    leaf.Face(corners, color);
    // Reversing the outline but not the inner point turns the face over, which gives the
    // underside.
    std::ranges::reverse(corners.begin() + 1, corners.end());
    return leaf.Face(corners, Times(color, {0.85f, 0.8f, 0.8f, 1}));
}

// Within three metres, from the ground up to a height.
Model Leaves(const char* name, int count, float height) {
    constexpr Color Tones[] = {Rgb(0xFFC93C), Gold, Rgb(0xFFD866), Orange, Rgb(0xFFB830), Rgb(0xE0602C)};
    Solid leaves;
    for (int i = 0; i < count; ++i) {
        float number = static_cast<float>(i), angle = number * 2.4f;
        // The root spreads the leaves evenly over the disc instead of crowding the middle. With 70
        // leaves the distance runs from 0.25 to 2.99.
        float out = 3 * std::sqrt((number + 0.5f) / static_cast<float>(count));
        Vector3 at{out * std::cos(angle), 0.04f, out * std::sin(angle)};
        Vector3 turn{14 * Noise({number * 1.3f, 0, 0}), angle * 100, 14 * Noise({0, number * 1.7f, 0})};
        if (height > 0) {
            // The fractional part scatters heights without a pattern: at height 4 the second leaf
            // is at 2.47 and the third at 0.94. Leaves in the air tumble freely, while those on
            // the ground only tilt slightly.
            at.y = height * std::fmod(number * 0.618f, 1.0f);
            turn = {number * 47, angle * 100, number * 31};
        }
        leaves.Add(MapleLeaf(Tones[i % std::size(Tones)]).Place(at, turn, Vector3{1, 1, 1} * 0.13f));
    }
    // Thin as they are, light comes through them.
    for (Vertex& vertex : leaves.vertices) vertex.normal = {0, 1, 0};
    return Strewn(name, std::move(leaves));
}

// Pennants on a cord between two poles.
Model Pennants() {
    constexpr float Half = 3.2f, Top = 3.3f;
    constexpr Color Cloths[] = {Red, Gold, Teal, Parchment};
    Solid line;
    for (float side : {-1.0f, 1.0f}) {
        line.Add(Turned({{0.09f, -0.2f}, {0.06f, Top}, {0.12f, Top + 0.08f}, {0, Top + 0.3f}}, 7, Wood)
                     .Place({side * Half, 0, 0}));
        line.Add(Sheaf(side).Place({side * Half, 0, 0.1f}));
    }
    // A parabola that reaches Top at both poles and hangs 0.7 lower in the middle.
    auto cord = [](float x) { return Top - 0.7f * (1 - x * x / (Half * Half)); };
    constexpr int Count = 15;
    for (int i = 0; i < Count; ++i) {
        float from = Half * (2 * static_cast<float>(i) / Count - 1), to = from + 2 * Half / Count;
        float middle = (from + to) / 2, y = cord(middle);
        // Each straight piece is turned along the slope between its ends and is 0.02 too long,
        // which closes the cracks at the bends.
        line.Add(Box({middle, y, 0}, {to - from + 0.02f, 0.03f, 0.03f}, Leather,
                     {0, 0, std::atan2(cord(to) - cord(from), to - from) * RadiansToDegrees}));
        line.Add(
            Slice({{-0.15f, 0}, {0, -0.36f}, {0.15f, 0}}, 0.02f, Cloths[i % std::size(Cloths)]).Place({middle, y, 0}));
    }
    return Standing("Pennants", std::move(line), 0.3f);
}

}

std::vector<Model> MakeAutumn() {
    std::vector<Model> models{Milestone("MilestoneOne", 1), Milestone("MilestoneTwo", 2),
                              Milestone("MilestoneThree", 3), Leaves("FallenLeaves", 70, 0),
                              Leaves("DriftingLeaves", 26, 4)};
    // These take no arguments and share one signature, which lets them stand in a single list.
    for (auto make : {Sheaves, Pumpkins, Ploughland, Stubble, Pennants}) models.push_back(make());
    return models;
}

}
