/*
 * Makes the parts that buildings are put together from, largely out of Box, which shifts a colour
 * a little by its place so that equal pieces differ in tone. Windows and doors are built around
 * the origin and face positive z, leaving it to the caller to place the whole. Roofs and gables
 * take matching measures, a half width and a rise, and run along z.
 */
#include "demo/tools/art/Carpentry.h"

#include <algorithm>

#include "demo/tools/art/Noise.h"
#include "demo/tools/art/Palette.h"

namespace engine::art {

using namespace palette;

Color Varied(Color color, Vector3 place, float much) {
    // One factor for all three channels keeps the hue until a channel reaches 1: with a tone of
    // 1.1, 0.5 becomes 0.55 but 0.95 stops at 1. The alpha passed in is replaced by 1.
    float tone = 1 + much * Noise(place * 3.7f);
    return {std::min(color.r * tone, 1.0f), std::min(color.g * tone, 1.0f), std::min(color.b * tone, 1.0f), 1};
}

Solid Box(Vector3 at, Vector3 size, Color color, Vector3 angles, float bevel) {
    // The tone depends on the place within the part, so placing the finished part elsewhere does
    // not change it.
    return Block(size, Varied(color, at), bevel).Place(at, angles);
}

Solid Roof(float halfWidth, float rise, float length, Color tile) {
    constexpr int Rows = 5;
    Solid roof;
    // A half width of 3 and a rise of 4 give a slope of 5 and an angle of 53 degrees.
    float slope = Vector2{halfWidth, rise}.Length(), angle = std::atan2(rise, halfWidth) * RadiansToDegrees;
    for (int row = 0; row < Rows; row++) {
        // The extra 0.05 makes each row reach over the start of the next one, which is thinner
        // there and so goes underneath.
        float from = slope * static_cast<float>(row) / Rows, to = slope * static_cast<float>(row + 1) / Rows + 0.05f;
        // Each row is thicker at its lower end.
        Solid tiles =
            Slice({{from, 0}, {to, 0}, {to, 0.14f}, {from, 0.05f}}, length, Varied(tile, {0, from * 3, 0}, 0.2f));
        // The row is laid out level from the ridge, then tipped down and lifted.
        tiles.Place({0, rise, 0}, {0, 0, -angle});
        // The first Add takes the row before Place mirrors it, as the object of a call is
        // evaluated before its arguments; this gives one row for each side.
        roof.Add(tiles).Add(tiles.Place({}, {}, {-1, 1, 1}));
    }
    return roof.Add(Box({0, rise + 0.02f, 0}, {0.24f, 0.16f, length + 0.06f}, Lerp(tile, DarkWood, 0.4f), {}, 0.04f));
}

Solid Gabled(float halfWidth, float wall, float rise, float length, Color color) {
    return Slice({{-halfWidth, 0}, {halfWidth, 0}, {halfWidth, wall}, {0, wall + rise}, {-halfWidth, wall}}, length,
                 color);
}

Solid Window(float width, float height) {
    // Frame, pane and bar lie 0.02 in front of each other, so that no two faces fall into one
    // plane.
    Solid window = Box({0, -0.05f, 0}, {width + 0.16f, height + 0.14f, 0.06f}, Beam);
    window.Add(Box({0, 0, 0.02f}, {width, height, 0.06f}, Warm).Pane());
    window.Add(Box({0, 0, 0.04f}, {0.05f, height, 0.06f}, Beam));
    for (float side : {-1.0f, 1.0f})
        window.Add(Box({side * (width * 0.75f + 0.08f), -0.02f, 0.02f}, {width * 0.46f, height + 0.04f, 0.06f}, Teal));
    return window.Add(Box({0, -0.14f, 0.08f}, {width + 0.3f, 0.09f, 0.18f}, Wood));
}

Solid Door(float width, float height) {
    Solid door = Box({0, 0, 0}, {width + 0.22f, height + 0.12f, 0.08f}, Beam);
    for (int i = 0; i < 4; i++) {
        // Centres the four boards: a width of 1.2 puts them at -0.45, -0.15, 0.15 and 0.45, with
        // joints of 0.02.
        float x = (static_cast<float>(i) - 1.5f) * width / 4;
        door.Add(Box({x, 0, 0.04f}, {width / 4 - 0.02f, height, 0.06f}, Wood));
    }
    door.Add(Turned({{0, -0.04f}, {0.04f, 0}, {0, 0.04f}}, 6, Gold).Place({width * 0.34f, height * 0.45f, 0.1f}));
    return door.Add(Box({0, -0.02f, 0.3f}, {width + 0.5f, 0.14f, 0.6f}, Stone, {}, 0.03f));
}

Solid Lantern() {
    Solid lantern = Turned({{0.1f, 0}, {0.13f, 0.34f}}, 6, Warm).Pane();
    lantern.Add(Turned({{0, -0.05f}, {0.12f, -0.05f}, {0.12f, 0.01f}, {0, 0.01f}}, 6, Iron));
    // The glass is 0.34 high, so lowering everything by 0.17 puts its middle at the origin, where
    // a light can be set.
    return lantern.Add(Turned({{0, 0.33f}, {0.19f, 0.33f}, {0.05f, 0.47f}, {0, 0.5f}}, 6, Iron)).Place({0, -0.17f, 0});
}

Solid WallLantern() {
    // The bracket is behind the lantern and reaches back to -0.325, which is the distance to keep
    // from the wall.
    return Lantern()
        .Add(Box({0, 0.36f, -0.14f}, {0.05f, 0.05f, 0.36f}, Iron))
        .Add(Box({0, 0.16f, -0.3f}, {0.1f, 0.3f, 0.05f}, Iron));
}

Solid Chimney(Vector3 at, float height) {
    Solid chimney = Box(at, {0.5f, height, 0.5f}, DarkStone, {}, 0.03f);
    return chimney.Add(Box(at + Vector3{0, height, 0}, {0.62f, 0.14f, 0.62f}, Stone, {}, 0.03f));
}

Solid Battlements(float length, float depth, Color color) {
    Solid wall;
    // A length of 4 gives a count of 5 and so six blocks, with middles from -1.8 to 1.8. The
    // length has to be at least 0.8, since the count also divides below.
    int count = static_cast<int>(length / 0.8f);
    for (int i = 0; i <= count; i++) {
        float x = (static_cast<float>(i) / static_cast<float>(count) - 0.5f) * (length - 0.4f);
        wall.Add(Box({x, 0, 0}, {0.42f, 0.5f, depth}, color));
    }
    return wall;
}

}
