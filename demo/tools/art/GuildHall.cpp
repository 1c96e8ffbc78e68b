/*
 * Builds a guild's hall, its roof and its furnishings out of boxes, slices and turned shapes. Each
 * function gathers one solid around the origin, with the floor at y = 0, and has Standing make a
 * named model of it; what burns goes through Burning, which adds flames and a lamp. The hall and
 * its roof are separate models that fit only because both are measured from the same half size and
 * wall height. Place turns a solid before it moves it, so where something has to be moved first
 * and then swung around, two calls are chained.
 */
#include <cmath>

#include "demo/tools/art/Carpentry.h"
#include "demo/tools/art/Palette.h"
#include "demo/tools/art/Scenery.h"

// The hall in which guilds meet, and what stands in it and in its court. Its length is along x, and one enters from -x.
// The game looks at it from there and from -z, so these sides are open.
namespace engine::art {

using namespace palette;

namespace {

// Half the length along x and, as y, half the width along z: the hall covers 18 by 11.
constexpr Vector2 Half{9, 5.5f};
// The height at which the walls end. The parts of the roof are placed relative to it.
constexpr float Wall = 3.7f;
// From the middle of the entrance to the posts on either side of it.
constexpr float DoorHalf = 1.7f;
constexpr Color Timber = Rgb(0x7A5238);
constexpr Color Slates = Rgb(0x4A5F7E);

// It hangs from its upper edge, and shows a sun.
Solid Hanging(float width, float length, Color cloth) {
    // The origin is at the top, so the cloth hangs into negative y. Its tip reaches 0.7 of `side`
    // below `length`: a banner of 1.3 by 1.7 ends at about -2.16.
    float side = width / 2;
    Solid banner = Box({0, -0.05f, 0}, {width + 0.3f, 0.1f, 0.1f}, Gold);
    banner.Add(
        Slice({{-side, 0}, {-side, -length}, {0, -length - side * 0.7f}, {side, -length}, {side, 0}}, 0.05f, cloth));
    for (float edge : {-1.0f, 1.0f}) {
        banner.Add(Box({edge * (side - 0.07f), -length, 0}, {0.07f, length - 0.05f, 0.08f}, Gold));
    }
    // The disc and its rays are made lying flat around the y axis, where eight turns of 45 degrees
    // spread the rays. The whole is tipped upright at the end. The rays start at 0.2 of the width,
    // just outside the disc's 0.17.
    Solid sun = Turned({{0, -0.045f}, {width * 0.17f, -0.045f}, {width * 0.17f, 0.045f}, {0, 0.045f}}, 10, Gold);
    for (int i = 0; i < 8; ++i) {
        sun.Add(Box({0, -0.04f, width * 0.26f}, {0.06f, 0.08f, width * 0.12f}, Gold)
                    .Place({}, {0, 45 * static_cast<float>(i), 0}));
    }
    return banner.Add(sun.Place({0, -length * 0.45f, 0}, {-90, 0, 0}));
}

// With feet and heads wider than they are, and a brace to each side.
Solid Post(Vector3 at, float height) {
    // The foot takes the lowest 0.5 and the head the topmost 0.3, so of a post as high as the
    // walls, 0.5 to 3.4 is bare timber.
    return Box(at, {0.36f, height, 0.36f}, Timber, {}, 0.03f)
        .Add(Box(at, {0.56f, 0.5f, 0.56f}, Stone, {}, 0.04f))
        .Add(Box(at + Vector3{0, height - 0.3f, 0}, {0.54f, 0.3f, 0.54f}, Beam, {}, 0.03f));
}

Model GuildHall() {
    Solid hall;
    auto base = [&](Vector3 at, Vector3 size) {
        // A box stands on its `at`. This one starts 0.8 lower and is higher by as much, so its top
        // stays at size.y while it still meets ground that lies deeper.
        hall.Add(Box(at + Vector3{0, -0.8f, 0}, size + Vector3{0, 0.8f, 0}, Stone, {}, 0.04f));
        hall.Add(Box(at + Vector3{0, size.y, 0}, {size.x + 0.12f, 0.12f, size.z + 0.12f}, Beam, {}, 0.03f));
    };
    // Low walls before, closed ones behind.
    base({0, 0, -Half.y}, {Half.x * 2, 0.75f, 0.4f});
    for (float side : {-1.0f, 1.0f}) {
        // Each piece runs from 1.9 to 5.5, so it is 3.6 long with its middle at 3.7. What is left
        // between the two is the entrance.
        float from = DoorHalf + 0.2f, length = Half.y - from;
        base({-Half.x, 0, side * (from + length / 2)}, {0.4f, 0.75f, length});
    }
    hall.Add(Box({0, -0.8f, Half.y}, {Half.x * 2, Wall + 0.8f, 0.35f}, Plaster));
    hall.Add(Box({Half.x, -0.8f, 0}, {0.35f, Wall + 0.8f, Half.y * 2}, Plaster));
    // Panelling on the closed walls. It is shifted inwards, so it stands out by about 0.1 inside
    // the hall, and its back stays hidden within the plaster.
    hall.Add(Box({0, 0, Half.y - 0.08f}, {Half.x * 2, 1, 0.4f}, Wood))
        .Add(Box({Half.x - 0.08f, 0, 0}, {0.4f, 1, Half.y * 2}, Wood));
    hall.Add(Box({0, 1, Half.y - 0.1f}, {Half.x * 2, 0.14f, 0.46f}, Beam))
        .Add(Box({Half.x - 0.1f, 1, 0}, {0.46f, 0.14f, Half.y * 2}, Beam));
    for (int i = 0; i <= 6; ++i) {
        // Seven posts, 3 apart, from -9 to 9.
        float x = Half.x * (static_cast<float>(i) / 3 - 1);
        for (float z : {-Half.y, Half.y}) hall.Add(Post({x, 0, z}, Wall));
    }
    for (float z : {-DoorHalf, DoorHalf}) {
        hall.Add(Post({-Half.x, 0, z}, Wall)).Add(Post({Half.x, 0, z}, Wall));
        // Paint around the shafts at the entrance, slightly wider than these so that it covers
        // them. It starts at 0.5, where the stone foot ends.
        hall.Add(Box({-Half.x, 0.5f, z}, {0.42f, 2.2f, 0.42f}, DeepBlue))
            .Add(Box({-Half.x, 2.7f, z}, {0.46f, 0.12f, 0.46f}, Gold));
    }
    // The beams reach 0.25 past each corner, so that they cross there.
    for (float z : {-Half.y, Half.y}) hall.Add(Box({0, Wall - 0.05f, z}, {Half.x * 2 + 0.5f, 0.28f, 0.32f}, Timber));
    for (float x : {-Half.x, Half.x}) hall.Add(Box({x, Wall - 0.05f, 0}, {0.32f, 0.28f, Half.y * 2 + 0.5f}, Timber));
    // Banners between the posts of the closed walls, shields on the low ones.
    for (int i = 0; i < 6; ++i) {
        // Halfway between two posts: -7.5, -4.5 and so on to 7.5.
        float x = Half.x * ((static_cast<float>(i) + 0.5f) / 3 - 1);
        // Turned to look into the hall. From 3.45 its tip comes down to about 1.3, just above the
        // rail, which ends at 1.14.
        hall.Add(Hanging(1.3f, 1.7f, i % 2 ? DarkRed : DeepBlue).Place({x, 3.45f, Half.y - 0.24f}, {0, 180, 0}));
        Solid shield = Turned({{0.42f, 0}, {0.4f, 0.07f}, {0.12f, 0.12f}, {0, 0.2f}}, 12, i % 2 ? DeepBlue : DarkRed);
        shield.Add(Turned({{0.45f, 0}, {0.45f, 0.08f}, {0.38f, 0.09f}}, 12, Gold));
        // Tipped so that the boss points to -z, away from the hall. It lies right on the outer
        // face of the low wall. The colours alternate against those of the banners opposite.
        hall.Add(shield.Place({x, 0.35f, -Half.y - 0.2f}, {-90, 0, 0}));
    }
    for (float z : {-3.6f, 3.6f}) hall.Add(Hanging(1.3f, 1.7f, DarkRed).Place({Half.x - 0.24f, 3.45f, z}, {0, -90, 0}));
    hall.Add(Hanging(2.4f, 2.1f, DeepBlue).Place({Half.x - 0.24f, 3.55f, 0}, {0, -90, 0}));
    // Lanterns beside the entrance, and on the posts of the closed walls.
    struct Lamp {
        Vector3 at;
        float turn;
    };
    std::vector<Vector3> lamps;
    for (auto [at, turn] : {Lamp{{-Half.x - 0.5f, 2.3f, -DoorHalf}, -90},
                            {{-Half.x - 0.5f, 2.3f, DoorHalf}, -90},
                            {{-3, 2.3f, Half.y - 0.5f}, 180},
                            {{3, 2.3f, Half.y - 0.5f}, 180},
                            {{Half.x - 0.5f, 2.3f, -DoorHalf}, -90},
                            {{Half.x - 0.5f, 2.3f, DoorHalf}, -90}}) {
        hall.Add(WallLantern().Place(at, {0, turn, 0}));
        // The same points are kept for the model, so the light comes from where the lanterns are.
        lamps.push_back(at);
    }
    Model model = Standing("GuildHall", std::move(hall), 0.9f);
    model.lamps = lamps;
    return model;
}

}

// It has a lantern of windows on its ridge, from which smoke leaves.
Model MakeGuildHallRoof() {
    // The hall is 18 long, so the roof juts out by 1 at each end.
    constexpr float Rise = 3.7f, Length = 20;
    // The roof is made along z and turned to lie along x. Its eaves are 1.1 outside the walls and
    // 0.3 below their top, but with this slope it passes about 0.4 above that top over the walls
    // themselves.
    Solid roof = Roof(Half.y + 1.1f, Rise + 0.55f, Length, Slates).Place({0, Wall - 0.3f, 0}, {0, 90, 0});
    for (float end : {-1.0f, 1.0f}) {
        float x = end * Half.x;
        roof.Add(Slice({{-Half.y, 0}, {Half.y, 0}, {0, Rise - 0.2f}}, 0.3f, Plaster)
                     .Place({x, Wall + 0.15f, 0}, {0, 90, 0}));
        for (float z : {-3.4f, -1.7f, 0.0f, 1.7f, 3.4f}) {
            // The studs get shorter along the slope of the gable: 3.4 in the middle, about 2.35 at
            // 1.7 and 1.3 at 3.4.
            roof.Add(Box({x, Wall + 0.2f, z}, {0.4f, (1 - std::abs(z) / Half.y) * (Rise - 0.3f), 0.2f}, Beam));
        }
        roof.Add(Box({x, Wall + 1.5f, 0}, {0.42f, 0.2f, 6}, Beam));
        for (float z : {-0.85f, 0.85f}) {
            // `end` both shifts the window outwards and turns it to look that way.
            roof.Add(Window(0.8f, 0.8f).Place({x + end * 0.16f, Wall + 0.5f, z}, {0, end * 90, 0}));
        }
        // Boards along the edge, which cross at the top and end as horns.
        for (float side : {-1.0f, 1.0f}) {
            // From the eaves to the ridge the slope measures about 7.85, the root of 6.6 squared
            // plus 4.25 squared. What is longer forms the horns, so they have to be adjusted if
            // the roof changes.
            Solid board =
                Slice({{0, -0.2f}, {8.1f, -0.2f}, {8.6f, 0.1f}, {9.1f, 0.75f}, {8.3f, 0.35f}, {0, 0.2f}}, 0.14f, Gold);
            float turn = std::atan2(Rise + 0.55f, Half.y + 1.1f) * RadiansToDegrees;
            // The order matters: tilt the board to the slope, move its foot out to the eaves,
            // swing it into the plane of the gable, to one side or the other, and only then bring
            // it to the end of the roof. The 0.07 is half a board's thickness, so that the two
            // pass each other at the top instead of sharing the same space.
            roof.Add(board.Place({}, {0, 0, turn})
                         .Place({-Half.y - 1.1f, 0, 0})
                         .Place({}, {0, side * 90, 0})
                         .Place({end * Length / 2 + 0.07f * side, Wall - 0.2f, 0}));
        }
    }
    // At 6.8, while the roof's ridge is at 7.65. The sides of the box are 1 from the middle, where
    // the roof is still at about 7.0, so the box sinks into it and no gap shows below.
    float ridge = Wall + Rise - 0.6f;
    roof.Add(Box({0, ridge, 0}, {7, 1.2f, 2}, Timber));
    for (int i = -2; i <= 2; ++i) {
        for (float side : {-1.0f, 1.0f}) {
            roof.Add(Window(0.62f, 0.5f)
                         .Place({1.3f * static_cast<float>(i), ridge + 0.55f, side}, {0, side > 0 ? 0.0f : 180.0f, 0}));
        }
    }
    roof.Add(Roof(1.7f, 1.2f, 8.2f, Slates).Place({0, ridge + 1.05f, 0}, {0, 90, 0}));
    // At both ends of the small roof, which is 8.2 long, and with their feet just under its ridge.
    for (float x : {-4.1f, 4.1f}) {
        roof.Add(
            Turned({{0, 0}, {0.1f, 0}, {0.07f, 0.4f}, {0.18f, 0.55f}, {0, 1}}, 6, Gold).Place({x, ridge + 2.2f, 0}));
    }
    Model model = Standing("GuildHallRoof", std::move(roof), 0.9f);
    // WriteGlb then leaves out the coordinates for baked light.
    model.takesBakedLight = false;
    return model;
}

namespace {

// With benches on both sides, laid for a feast.
Model FeastTable() {
    constexpr float Length = 5.6f;
    Solid table = Box({0, 0.72f, 0}, {Length, 0.1f, 1.1f}, Wood, {}, 0.02f);
    // The runner ends 0.01 above the table top and is a little longer than it, so that it is seen
    // on top and at the ends. What stands on it is placed at 0.83, and the plates and cups on the
    // wood at 0.82.
    table.Add(Box({0, 0.79f, 0}, {Length + 0.02f, 0.04f, 0.4f}, DarkRed));
    for (float x : {-2.2f, 0.0f, 2.2f}) {
        table.Add(Box({x, 0, 0}, {0.16f, 0.72f, 0.8f}, Beam));
        for (float z : {-1.0f, 1.0f}) table.Add(Box({x, 0, z}, {0.12f, 0.42f, 0.3f}, Beam));
    }
    for (float z : {-1.0f, 1.0f}) table.Add(Box({0, 0.42f, z}, {Length, 0.07f, 0.4f}, Wood));
    for (int i = 0; i < 5; ++i) {
        // Five places on each side, 1.1 apart, from -2.2 to 2.2.
        float x = 1.1f * (static_cast<float>(i) - 2);
        for (float side : {-1.0f, 1.0f}) {
            table.Add(Turned({{0.1f, 0}, {0.19f, 0.03f}, {0, 0.02f}}, 9, Steel).Place({x, 0.82f, side * 0.36f}));
            table.Add(Turned({{0.06f, 0}, {0.07f, 0.17f}, {0, 0.15f}}, 7, i % 2 ? Gold : Bronze)
                          .Place({x + 0.3f, 0.82f, side * 0.34f}));
        }
    }
    for (float x : {-1.65f, 1.65f}) {
        table.Add(Turned({{0.3f, 0}, {0.36f, 0.05f}, {0, 0.04f}}, 10, Gold).Place({x, 0.83f, 0}));
        table.Add(Turned({{0.22f, 0}, {0.26f, 0.12f}, {0.14f, 0.25f}, {0, 0.28f}}, 9, Rgb(0xB87038))
                      .Facet()
                      .Place({x, 0.86f, 0}));
    }
    // Holder, candle and flame share one axis and follow each other upwards: to 0.3, to 0.46 and
    // to 0.62.
    Solid candles = Turned({{0.16f, 0}, {0.05f, 0.05f}, {0.04f, 0.3f}, {0, 0.3f}}, 8, Gold);
    candles.Add(Turned({{0.035f, 0.3f}, {0.035f, 0.46f}, {0, 0.46f}}, 6, Parchment))
        .Add(Turned({{0, 0.46f}, {0.035f, 0.52f}, {0, 0.62f}}, 5, PaleGold).Pane());
    table.Add(candles.Place({0, 0.83f, 0}));
    return Standing("FeastTable", std::move(table), 0.5f);
}

// Six tongues around a taller core. Each is moved out by 0.24 and leans 10 degrees inwards before
// it is turned about the middle in steps of 60. They alternate in height and colour: for a height
// of 0.9 they are about 0.56 and 0.41 high.
Solid Flame(float height) {
    Solid fire;
    for (int i = 0; i < 6; i++) {
        float tall = height * (i % 2 ? 0.62f : 0.45f);
        fire.Add(Turned({{0.14f, 0}, {0.18f, tall * 0.3f}, {0, tall}}, 5, i % 2 ? Orange : Rgb(0xF6A93B))
                     .Place({0.24f, 0, 0}, {0, 0, 10})
                     .Place({}, {0, 60 * static_cast<float>(i), 0}));
    }
    return fire.Add(Turned({{0.2f, 0}, {0.2f, height * 0.3f}, {0, height}}, 6, PaleGold));
}

Solid Logs(float length) {
    Solid logs;
    for (int i = 0; i < 4; ++i) {
        float z = 0.2f * (static_cast<float>(i) - 1.5f);
        // Made upright and laid along x by the 90 degrees. The logs are skewed by -18, -6, 6 and
        // 18 degrees and alternate in height by 0.1, so that they look thrown together.
        logs.Add(Turned({{0, -length / 2}, {0.11f, -length / 2}, {0.11f, length / 2}, {0, length / 2}}, 6, DarkWood)
                     .Place({0, 0.2f + (i % 2 ? 0.1f : 0.0f), z}, {0, 12 * static_cast<float>(i) - 18, 90}));
    }
    return logs;
}

// The flames are a part of their own, because they need another material than the hearth. However
// many fires there are, they share one lamp above the middle.
Model Burning(const char* name, Solid hearth, const std::vector<Vector3>& fires, float height) {
    Model model = Standing(name, std::move(hearth), 0.5f);
    Solid flames;
    for (Vector3 at : fires) flames.Add(Flame(height).Place(at));
    model.Add("Fire", surfaces::Flames, flames);
    model.lamps = {{0, height + 0.2f, 0}};
    return model;
}

// A long fire in the middle of the hall.
Model LongHearth() {
    Solid hearth = Box({0, -0.1f, 0}, {3.6f, 0.2f, 1.3f}, Rgb(0x3A3433));
    for (int i = 0; i < 6; ++i) {
        // Stones of 0.6 at every 0.64, which leaves narrow joints.
        float x = 0.64f * (static_cast<float>(i) - 2.5f);
        for (float z : {-0.72f, 0.72f}) hearth.Add(Box({x, -0.1f, z}, {0.6f, 0.5f, 0.34f}, DarkStone, {}, 0.05f));
    }
    for (float x : {-1.95f, 1.95f}) {
        for (float z : {-0.6f, 0.0f, 0.6f}) hearth.Add(Box({x, -0.1f, z}, {0.34f, 0.5f, 0.58f}, DarkStone, {}, 0.05f));
    }
    hearth.Add(Logs(1.4f).Place({-0.8f, 0, 0})).Add(Logs(1.4f).Place({0.8f, 0, 0}));
    return Burning("LongHearth", std::move(hearth), {{-1, 0.25f, 0}, {0, 0.2f, 0}, {1, 0.25f, 0}}, 0.9f);
}

// Under the open sky, in a ring of stones.
Model Bonfire() {
    // The second pile lies across the first and a little higher.
    Solid ring = Logs(1.5f).Add(Logs(1.4f).Place({0, 0.1f, 0}, {0, 90, 0}));
    for (int i = 0; i < 11; ++i) {
        float angle = 360 * static_cast<float>(i) / 11;
        // Each stone is first turned on its own spot, by a tenth of its angle, and then carried
        // around the ring. So no two are turned alike towards the fire.
        ring.Add(Box({0, -0.1f, 1.15f}, {0.56f, 0.42f, 0.4f}, DarkStone, {0, angle * 0.1f, 0}, 0.08f)
                     .Place({}, {0, angle, 0}));
    }
    return Burning("Bonfire", std::move(ring), {{0, 0.3f, 0}, {0.4f, 0.2f, 0.2f}, {-0.35f, 0.2f, -0.25f}}, 1.5f);
}

// Where the master of the guild sits.
Model HighSeat() {
    Solid seat = Box({0, 0, 0}, {1.2f, 0.5f, 1}, Timber, {}, 0.03f)
                     .Add(Box({0, 0.5f, 0.05f}, {1, 0.1f, 0.85f}, DarkRed, {}, 0.04f));
    seat.Add(Slice({{-0.65f, 0}, {0.65f, 0}, {0.6f, 1.9f}, {0.3f, 2.3f}, {0, 2.6f}, {-0.3f, 2.3f}, {-0.6f, 1.9f}},
                   0.16f, Timber)
                 .Place({0, 0, -0.5f}));
    // In the same place as the back, but 0.2 thick instead of 0.16, so it stands out from the
    // timber by a little.
    seat.Add(Slice({{-0.42f, 0.6f}, {0.42f, 0.6f}, {0.4f, 1.8f}, {0, 2.2f}, {-0.4f, 1.8f}}, 0.2f, DeepBlue)
                 .Place({0, 0, -0.5f}));
    for (float side : {-1.0f, 1.0f}) {
        seat.Add(Box({side * 0.6f, 0.5f, 0}, {0.14f, 0.42f, 0.95f}, Timber))
            .Add(Box({side * 0.6f, 0.9f, 0.05f}, {0.2f, 0.08f, 1.05f}, Gold));
        seat.Add(
            Turned({{0, 0}, {0.1f, 0.08f}, {0.1f, 0.18f}, {0, 0.28f}}, 7, Gold).Place({side * 0.58f, 1.9f, -0.5f}));
    }
    seat.Add(Turned({{0.16f, -0.12f}, {0.16f, 0.12f}, {0, 0.12f}}, 10, Gold).Place({0, 1.5f, -0.5f}, {90, 0, 0}));
    return Standing("HighSeat", std::move(seat), 0.5f);
}

Model BannerPole() {
    Solid pole = Box({0, -0.2f, 0}, {0.7f, 0.45f, 0.7f}, Stone, {}, 0.05f);
    pole.Add(Turned({{0.08f, 0.2f}, {0.06f, 4.6f}, {0.14f, 4.7f}, {0, 5.1f}}, 7, Timber));
    // Runs from -0.2 to 1.3, so most of it is on one side. The cloth there spans 0.18 to 1.18 and
    // stays clear of the pole.
    pole.Add(Box({0.55f, 4.35f, 0}, {1.5f, 0.08f, 0.08f}, Timber));
    pole.Add(Hanging(1, 2.1f, DeepBlue).Place({0.68f, 4.35f, 0}));
    return Standing("BannerPole", std::move(pole), 0.4f);
}

// A piece of what surrounds the court: stones, and stakes on them.
Model CourtWall() {
    constexpr float Length = 5;
    Solid wall = Box({0, -0.6f, 0}, {Length, 1.5f, 0.8f}, DarkStone, {}, 0.05f);
    for (int i = 0; i < 10; ++i) {
        // Ten stakes, 0.5 apart, from -2.25 to 2.25. As each is 0.42 wide, one can see between
        // them.
        float x = Length * ((static_cast<float>(i) + 0.5f) / 10 - 0.5f);
        wall.Add(Box({x, i % 2 ? 0.05f : 0.45f, 0}, {0.46f, 0.36f, 0.88f}, Stone, {}, 0.04f));
        wall.Add(Slice({{-0.21f, 0}, {0.21f, 0}, {0.21f, 1.35f}, {0, 1.65f}, {-0.21f, 1.35f}}, 0.2f,
                       Varied(Wood, {x * 3, 1, 0}, 0.2f))
                     .Place({x, 0.85f, 0}));
    }
    wall.Add(Box({0, 1.7f, 0}, {Length, 0.16f, 0.32f}, Beam));
    // Only one end has a post, so that pieces set in a row do not double it where they meet. The
    // cap has four sides and is turned by 45 degrees to line up with the square post, whose top is
    // at 2.8.
    wall.Add(Box({-Length / 2, -0.6f, 0}, {0.6f, 3.4f, 0.6f}, Beam, {}, 0.04f))
        .Add(Turned({{0.42f, 0}, {0, 0.5f}}, 4, Slates).Facet().Place({-Length / 2, 2.8f, 0}, {0, 45, 0}));
    return Standing("CourtWall", std::move(wall), 0.6f);
}

}

// The roof is not among these; it comes from MakeGuildHallRoof. To join the list, a function must
// take nothing and return a Model, as the loop needs them all to have one type.
std::vector<Model> MakeGuildHall() {
    std::vector<Model> models;
    for (auto make : {GuildHall, FeastTable, LongHearth, Bonfire, HighSeat, BannerPole, CourtWall})
        models.push_back(make());
    return models;
}

}
