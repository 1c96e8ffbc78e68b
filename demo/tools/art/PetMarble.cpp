/*
 * Builds the marbles that open like flowers. A ball is split into six slices, each with a fixed
 * cup piece below and a petal above that turns on its own bone, around a shining core. Marble
 * makes shapes, bones and two clips for one set of colours, and MakePetMarbles calls it twice.
 * Petal bones are found by number, so they must follow the first three in order.
 */
#include "demo/tools/art/Animate.h"
#include "demo/tools/art/Palette.h"
#include "demo/tools/art/Pets.h"

namespace engine::art {

using namespace palette;

namespace {

constexpr int Petals = 6;
constexpr float Radius = 0.5f;
constexpr float Height = 0.68f;
// Below this angle from its lowest point it is a cup that stays as it is, in degrees.
constexpr float CupAngle = 42;

// MarblePetal is the first of six: petal i has the number MarblePetal + i.
enum MarbleBone { MarbleRoot, MarbleBody, MarbleCore, MarblePetal };

// The angle up starts at the lowest point, so 0 is the bottom and 180 the top, and around 0 faces
// positive z. At 42 degrees a radius of 0.5 gives about (0, -0.37, 0.33).
Vector3 OnBall(float around, float up, float radius = Radius) {
    float side = std::sin(up * DegreesToRadians);
    return Vector3{side * std::sin(around * DegreesToRadians), -std::cos(up * DegreesToRadians),
                   side * std::cos(around * DegreesToRadians)} *
           radius;
}

// A part of the ball between two angles from its lowest point, and its inside. The edges are framed.
Solid Shell(float around, float from, float to, Color color, Color frame, Color inside) {
    constexpr int Columns = 8, Rows = 10;
    Solid outer;
    for (int row = 0; row <= Rows; row++) {
        for (int column = 0; column <= Columns; column++) {
            float u = static_cast<float>(column) / Columns, v = static_cast<float>(row) / Rows;
            // A radius of 1 makes this a direction that serves as the normal too. The columns
            // reach 30 degrees to either side of the middle, so six shells close the ball.
            Vector3 way = OnBall(around + (u - 0.5f) * 360 / Petals, Lerp(from, to, v), 1);
            // A petal ends at 180, where its last row shrinks to a point, so only the cup pieces
            // get a frame along the top.
            bool isFrame = column <= 1 || column >= Columns - 1 || row == 0 || (to < 170 && row == Rows);
            Color own = isFrame ? frame : Lerp(color, White, 0.3f * v);
            outer.vertices.push_back({way * Radius + Vector3{0, Height, 0}, way, own});
        }
    }
    for (uint32_t row = 0; row < Rows; row++) {
        for (uint32_t column = 0; column < Columns; column++) {
            // A row holds nine vertices, one more than its columns: row 1, column 0 joins 9, 10,
            // 18 and 19.
            uint32_t a = row * (Columns + 1) + column, b = a + 1, c = a + Columns + 1, d = c + 1;
            outer.indices.insert(outer.indices.end(), {a, b, c, b, d, c});
        }
    }
    Solid inner = outer;
    for (Vertex& vertex : inner.vertices) {
        vertex.position -= vertex.normal * 0.015f;
        vertex.normal = -vertex.normal;
        vertex.color = inside;
    }
    // Swapping two corners turns each triangle round, to match the normals flipped above. Without
    // it the inside would face outward.
    for (size_t i = 0; i < inner.indices.size(); i += 3) std::swap(inner.indices[i], inner.indices[i + 1]);
    return outer.Add(inner);
}

Model Marble(const char* name, Color color, Color frame, Color light) {
    Model model(name);
    model.bones = {{"Root"}, {"Marble", MarbleRoot, {{0, Height, 0}}}, {"Core", MarbleBody}};
    Solid shells;
    for (int i = 0; i < Petals; i++) {
        float around = 360.0f / Petals * static_cast<float>(i);
        // The hinge is at the middle of the petal's lower edge. It is measured from the marble's
        // bone, which already has the height, so Height isn't added again.
        model.bones.push_back({"Petal" + std::to_string(i + 1), MarbleBody, {OnBall(around, CupAngle)}});
        shells.Add(Shell(around, 0, CupAngle, Lerp(color, Ink, 0.25f), frame, light).Bind(MarbleBody));
        shells.Add(Shell(around, CupAngle, 180, color, frame, light).Bind(MarblePetal + i));
    }
    model.Add("shell", {"marble"}, shells);
    std::vector<Vector2> outline;
    // Half a circle from the lowest point to the highest, which becomes a ball when turned.
    for (int i = 0; i <= 10; i++) {
        float angle = (static_cast<float>(i) / 10 - 0.5f) * Pi;
        outline.push_back(Vector2{std::cos(angle), std::sin(angle)} * 0.18f);
    }
    Solid core = Turned(outline, 18, light);
    model.Add("core", {.name = "core", .shines = true}, core.Place({0, Height, 0}).Bind(MarbleCore));

    auto bend = [](std::vector<Placement>& body, float degrees) {
        for (int i = 0; i < Petals; i++) {
            float around = 360.0f / Petals * static_cast<float>(i);
            // The hinge lies level and at right angles to the petal's outward direction: around 0
            // faces z and gives the x axis. A positive angle therefore tips the petal outward.
            Vector3 hinge{std::cos(around * DegreesToRadians), 0, -std::sin(around * DegreesToRadians)};
            body[MarblePetal + i].rotation = Quaternion::About(hinge, degrees);
        }
    };
    // It floats and turns by one petal, so that the end meets the beginning.
    Clip loop = Animate("FX_PetUpgrade_MeshEF01_Loop", 2.4f, model.bones, [&](float t, std::vector<Placement>& body) {
        float wave = std::sin(t * 2 * Pi);
        body[MarbleBody].position.y += 0.04f * wave;
        body[MarbleBody].rotation = Quaternion::About({0, 1, 0}, t * 360 / Petals);
        body[MarbleCore].scale = Vector3{1, 1, 1} * (1 + 0.15f * std::sin(t * 4 * Pi));
        // The petals breathe between 0 and 4 degrees.
        bend(body, 2 + 2 * wave);
    });
    loop.loops = true;
    // It opens like a flower.
    Clip open = Animate("FX_PetUpgrade_MeshEF01_Ani", 1, model.bones, [&](float t, std::vector<Placement>& body) {
        body[MarbleBody].position.y += 0.1f * t;
        body[MarbleCore].scale = Vector3{1, 1, 1} * (1 + 1.1f * t);
        // At the start the bend is 2 degrees and the core has its plain size, just as at the start
        // of the loop, so one can follow the other without a jump. At the end the petals lie at 90
        // degrees.
        bend(body, 2 + 88 * Between(t, 0, 1));
    });
    model.clips = {loop, open};
    return model;
}

}

std::vector<Model> MakePetMarbles() {
    std::vector<Model> marbles;
    marbles.push_back(Marble("PetMarble", Rgb(0x6FB8E8), Cloud, Rgb(0xE8F8FF)));
    marbles.push_back(Marble("PetMarbleRare", Rgb(0x7A3FC0), Gold, Rgb(0xFFF0B8)));
    return marbles;
}

}
