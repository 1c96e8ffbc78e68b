/*
 * Builds the village's houses and its windmill from boxes, gabled bodies, roofs and turned
 * profiles, gathered in one Solid per building. The front looks along positive z, the ground is y
 * = 0, and foundations reach below it. Dimensions named at the top of a house feed its walls,
 * frame and roof, so they change together, while many details have fixed places that must be
 * checked by hand. The mill's tower and sails are separate models.
 */
#include "demo/tools/art/Carpentry.h"
#include "demo/tools/art/Palette.h"
#include "demo/tools/art/Scenery.h"

namespace engine::art {

using namespace palette;

namespace {

constexpr Color Straw = Rgb(0xC9A85C);

// Beams along the edges of a gabled wall's ends.
Solid Frame(float half, float wall, float rise, float length) {
    Solid frame;
    for (float end : {-1.0f, 1.0f}) {
        // The beams sit 0.02 beyond the wall's end, so that they stand out from it rather than
        // share its surface.
        float z = end * (length / 2 + 0.02f);
        for (float x : {-half, half}) frame.Add(Box({x * 0.97f, 0, z * 0.985f}, {0.2f, wall, 0.2f}, Beam));
        frame.Add(Box({0, wall - 0.08f, z}, {half * 2, 0.18f, 0.1f}, Beam));
        // This post stands on the wall's height and fills the gable up to just below its peak.
        frame.Add(Box({0, wall, z}, {0.16f, rise - 0.1f, 0.1f}, Beam));
    }
    return frame;
}

// A wide house under thatch, with a lean-to.
Model Farmhouse() {
    constexpr float Half = 2.5f, Wall = 2.2f, Rise = 2.2f, Length = 6.4f;
    Solid house = Box({0, -0.5f, 0}, {Half * 2 + 0.24f, 0.85f, Length + 0.24f}, Stone, {}, 0.06f);
    house.Add(Gabled(Half, Wall, Rise, Length, Rgb(0xE4D3AE))).Add(Frame(Half, Wall, Rise, Length));
    // The roof is wider than the house and starts 0.45 lower, so the eaves hang over the walls.
    // Its slope of 2.7 / 3.1 nearly matches the gable's 2.2 / 2.5, and its ridge ends at 4.45,
    // just above the gable's 4.4. The barn and the chapel follow the same scheme.
    house.Add(Roof(Half + 0.6f, Rise + 0.5f, Length + 1, Straw).Place({0, Wall - 0.45f, 0}));
    house.Add(
        Slice({{Half, 0}, {Half + 1.9f, 0}, {Half + 1.9f, 1.5f}, {Half, 2.4f}}, 3.4f, Rgb(0xD9C7A0)).Place({0, 0, -1}));
    // The lean-to's thatch follows the slope of the slice below it and reaches 0.3 past its outer
    // wall.
    house.Add(Slice({{Half - 0.1f, 2.42f}, {Half + 2.2f, 1.4f}, {Half + 2.2f, 1.56f}, {Half - 0.1f, 2.6f}}, 3.9f,
                    Varied(Straw, {1, 2, 3}, 0.3f))
                  .Place({0, 0, -1}));
    house.Add(Door(1, 1.9f).Place({0.5f, 0.1f, Length / 2}));
    house.Add(Window(0.7f, 0.7f).Place({-1.3f, 1, Length / 2}));
    // Turned by -90 degrees the windows face negative x; the lean-to takes up the opposite wall.
    for (float z : {-2.0f, 0.0f, 2.0f}) house.Add(Window(0.66f, 0.7f).Place({-Half, 1, z}, {0, -90, 0}));
    house.Add(Chimney({-1.2f, 2.6f, 1.6f}, 2.4f));
    return Inhabited("Farmhouse", std::move(house), 0.9f, {{-0.4f, 1.85f, Length / 2 + 0.34f}});
}

// Open to the front, with the fire at the back.
Model Smithy() {
    constexpr float Half = 2.6f, Wall = 2.6f, Length = 5;
    const Color wall = Rgb(0x9A958B);
    Solid house = Box({0, -0.4f, 0}, {Half * 2 + 0.3f, 0.5f, Length + 0.3f}, DarkStone, {}, 0.04f);
    house.Add(Box({0, 0, -Length / 2 + 0.2f}, {Half * 2, Wall, 0.4f}, wall));
    for (float side : {-1.0f, 1.0f}) {
        // The side walls run from z = -2.4 to 1.2, while the house reaches 2.5. That leaves the
        // front open, where posts and beams carry the roof.
        house.Add(Box({side * (Half - 0.2f), 0, -0.6f}, {0.4f, Wall, Length - 1.4f}, wall));
        house.Add(Box({side * (Half - 0.15f), 0, Length / 2 - 0.15f}, {0.26f, Wall, 0.26f}, Beam));
        house.Add(Box({side * Half, Wall - 0.1f, 0}, {0.24f, 0.2f, Length}, Beam));
    }
    house.Add(Box({0, Wall - 0.12f, Length / 2 - 0.15f}, {Half * 2, 0.26f, 0.24f}, Beam));
    // With walls of just 0.05 this adds little more than the gable, set on top of the walls and
    // beams.
    house.Add(Gabled(Half - 0.1f, 0.05f, 1.5f, Length - 0.3f, Rgb(0x84684C)).Place({0, Wall, 0}));
    house.Add(Roof(Half + 0.55f, 1.9f, Length + 0.9f, Rgb(0x5F5A63)).Place({0, Wall - 0.3f, 0}));
    // The forge under its hood.
    house.Add(Box({-0.9f, 0, -1.6f}, {1.7f, 0.85f, 1.2f}, DarkStone, {}, 0.04f));
    house.Add(Box({-0.9f, 0.85f, -1.55f}, {1.2f, 0.08f, 0.8f}, Orange));
    house.Add(Box({-0.9f, 0.9f, -1.55f}, {0.6f, 0.12f, 0.4f}, PaleGold, {0, 30, 0}));
    house.Add(Chimney({-0.9f, 1.9f, -1.7f}, 3.8f));
    // The anvil on its block, a trough and the tools on the wall.
    house.Add(Turned({{0.34f, 0}, {0.3f, 0.55f}, {0, 0.55f}}, 8, Wood).Place({0.9f, 0.1f, 0.6f}));
    // Heights build on each other: the block ends at 0.65, where the iron begins, and the steel
    // starts at 0.78, slightly inside the iron, so no gap shows.
    house.Add(Box({0.9f, 0.65f, 0.6f}, {0.22f, 0.14f, 0.2f}, Iron))
        .Add(Box({0.9f, 0.78f, 0.6f}, {0.7f, 0.14f, 0.24f}, Steel));
    house.Add(Box({1.7f, 0.1f, -1.2f}, {0.7f, 0.5f, 1.4f}, Wood))
        .Add(Box({1.7f, 0.52f, -1.2f}, {0.54f, 0.1f, 1.2f}, Teal));
    for (int i = 0; i < 4; i++) {
        // The tools hang at z = -2.05, right before the back wall, whose face is at -2.1.
        float x = 0.6f + 0.35f * static_cast<float>(i);
        house.Add(Box({x, 1.2f, -2.05f}, {0.06f, 0.7f, 0.05f}, Wood))
            .Add(Box({x, 1.85f, -2.05f}, {0.22f, 0.14f, 0.1f}, Steel));
    }
    // Standing is given no lamps, so the fire's is set afterwards, just above the embers.
    Model smithy = Standing("Smithy", std::move(house), 0.9f);
    // The fire.
    smithy.lamps = {{-0.9f, 1.2f, -1.3f}};
    return smithy;
}

Model Barn() {
    constexpr float Half = 3.2f, Wall = 3, Rise = 2.4f, Length = 8;
    const Color boards = Rgb(0x8C4A3A);
    Solid barn = Box({0, -0.5f, 0}, {Half * 2 + 0.2f, 0.8f, Length + 0.2f}, Stone, {}, 0.05f);
    barn.Add(Gabled(Half, Wall, Rise, Length, boards)).Add(Frame(Half, Wall, Rise, Length));
    // Fifteen boards a side, 0.4 wide and 0.52 apart, leave grooves of 0.12. The outermost end at
    // 3.84, within the half length of 4.
    for (int i = -7; i <= 7; i++) {
        float z = static_cast<float>(i) * 0.52f;
        for (float side : {-1.0f, 1.0f}) barn.Add(Box({side * Half, 0.3f, z}, {0.07f, Wall - 0.4f, 0.4f}, boards));
    }
    barn.Add(Roof(Half + 0.6f, Rise + 0.46f, Length + 1, Rgb(0x7C6A58)).Place({0, Wall - 0.4f, 0}));
    for (float side : {-1.0f, 1.0f}) {
        // Each leaf is 1.56 wide around 0.82, so a slit of 0.08 stays open between the two.
        float x = side * 0.82f, z = Length / 2 + 0.06f;
        barn.Add(Box({x, 0.1f, z}, {1.56f, 2.5f, 0.08f}, Wood));
        for (float y : {0.15f, 2.35f}) barn.Add(Box({x, y, z + 0.05f}, {1.56f, 0.2f, 0.08f}, Parchment));
        // The brace tilts about its foot. Moved out by 0.72, it starts at the leaf's outer lower
        // corner and leans to the inner upper one; the sign of the angle mirrors it for the other
        // leaf.
        barn.Add(
            Box({x, 0.18f, z + 0.05f}, {0.18f, 2.8f, 0.07f}, Parchment, {0, 0, side * 31}).Place({side * 0.72f, 0, 0}));
    }
    barn.Add(Box({0, Wall + 0.3f, Length / 2 + 0.04f}, {1, 0.95f, 0.1f}, Night))
        .Add(Box({0, Wall + 0.3f, Length / 2 + 0.06f}, {0.9f, 0.4f, 0.2f}, Straw));
    return Inhabited("Barn", std::move(barn), 1, {{1.9f, 2, Length / 2 + 0.34f}});
}

Model Chapel() {
    constexpr float Half = 2.4f, Wall = 3, Rise = 2.6f, Length = 7;
    const Color wall = Rgb(0xD8D2C2), slates = Rgb(0x4C6480);
    Solid house = Box({0, -0.5f, 0}, {Half * 2 + 0.4f, 0.95f, Length + 0.4f}, Stone, {}, 0.06f);
    house.Add(Gabled(Half, Wall, Rise, Length, wall));
    house.Add(Roof(Half + 0.45f, Rise + 0.42f, Length + 0.5f, slates).Place({0, Wall - 0.36f, 0}));
    // Narrow windows between buttresses.
    auto window = [&](Vector3 at, Vector3 angles) {
        // Stone, pane and coloured glass are 0.1, 0.16 and 0.2 thick, so each layer stands out
        // from the one it lies on.
        Solid pane = Slice({{-0.32f, 0}, {0.32f, 0}, {0.32f, 1.3f}, {0, 1.8f}, {-0.32f, 1.3f}}, 0.1f, Stone);
        pane.Add(
            Slice({{-0.22f, 0.1f}, {0.22f, 0.1f}, {0.22f, 1.25f}, {0, 1.62f}, {-0.22f, 1.25f}}, 0.16f, Warm).Pane());
        pane.Add(Slice({{-0.12f, 0.5f}, {0, 0.25f}, {0.12f, 0.5f}, {0, 0.75f}}, 0.2f, Blue));
        pane.Add(Slice({{-0.12f, 1.05f}, {0, 0.8f}, {0.12f, 1.05f}, {0, 1.3f}}, 0.2f, Red));
        house.Add(pane.Place(at, angles));
    };
    for (float side : {-1.0f, 1.0f}) {
        for (float z : {-2.2f, 0.0f, 2.2f}) window({side * Half, 0.9f, z}, {0, side * 90, 0});
        // The buttresses at -1.1 and 1.1 are halfway between windows; another stands behind the
        // rearmost window.
        for (float z : {-3.3f, -1.1f, 1.1f}) {
            house.Add(Box({side * (Half + 0.2f), -0.3f, z}, {0.5f, 2.6f, 0.4f}, Stone, {}, 0.05f));
        }
    }
    // The tower with its bell.
    Solid tower = Box({0, -0.5f, 0}, {2.5f, 6.5f, 2.5f}, wall, {}, 0.05f);
    for (float y : {2.9f, 5.9f}) tower.Add(Box({0, y, 0}, {2.8f, 0.2f, 2.8f}, Stone, {}, 0.04f));
    for (float x : {-1.0f, 1.0f}) {
        for (float z : {-1.0f, 1.0f}) tower.Add(Box({x, 6.1f, z}, {0.4f, 1.4f, 0.4f}, wall));
    }
    tower.Add(Turned({{0, 1}, {0.2f, 0.95f}, {0.3f, 0.4f}, {0.46f, 0.1f}, {0.42f, 0.1f}, {0, 0.5f}}, 10, Gold)
                  .Place({0, 6.2f, 0}));
    tower.Add(Box({0, 7.5f, 0}, {2.8f, 0.2f, 2.8f}, Stone, {}, 0.04f));
    // Four sides make a pyramid, and 45 degrees bring its edges over the tower's corners. A radius
    // of 1.9 gives sides 1.34 from the middle, just within the slab's 1.4.
    tower.Add(Turned({{0, 3.4f}, {0.12f, 3.1f}, {1.9f, 0}, {0, 0}}, 4, slates).Facet().Place({0, 7.7f, 0}, {0, 45, 0}));
    tower.Add(Box({0, 10.9f, 0}, {0.09f, 1, 0.09f}, Gold)).Add(Box({0, 11.4f, 0}, {0.5f, 0.09f, 0.09f}, Gold));
    tower.Add(Door(1.2f, 2.1f).Place({0, 0.1f, 1.25f}));
    tower.Add(Slice({{-0.72f, 0}, {0.72f, 0}, {0, 0.8f}}, 0.3f, Stone).Place({0, 2.3f, 1.25f}));
    house.Add(tower.Place({0, 0, Length / 2 + 0.9f}));
    return Inhabited("Chapel", std::move(house), 1, {{-1, 2.75f, Length / 2 + 2.5f}});
}

Model MillTower() {
    Solid mill =
        Turned({{3, -0.6f}, {2.75f, 1}, {2.6f, 1}}, 14, Stone).Add(Turned({{2.6f, 1}, {1.9f, 6.6f}}, 14, Plaster));
    // Facet comes after the closing bracket of Add, so it works on the whole mill so far and not
    // just on this ring.
    mill.Add(Turned({{1.9f, 6.6f}, {2.2f, 6.7f}, {2.2f, 6.95f}, {0, 6.95f}}, 14, Beam)).Facet();
    mill.Add(Turned({{2.35f, 6.9f}, {1.5f, 8.3f}, {0.3f, 9.2f}, {0, 9.3f}}, 14, Tile).Facet());
    for (int i = 0; i < 3; i++) {
        // The wall narrows from 2.6 at a height of 1 to 1.9 at 6.6, and out is its radius at the
        // window's middle, 0.4 above its foot. The first window, at 2.4, gets about 2.38. The
        // angles of 60, 180 and 300 keep clear of the door at 0.
        float angle = 120 * static_cast<float>(i) + 60, height = 2.4f + 1.3f * static_cast<float>(i),
              out = Lerp(2.6f, 1.9f, (height - 0.6f) / 5.6f);
        mill.Add(Window(0.6f, 0.8f).Place({0, height, out}, {-6, 0, 0}).Place({}, {0, angle, 0}));
    }
    mill.Add(Box({0, -0.3f, 2.4f}, {1.8f, 2.75f, 0.8f}, Stone, {}, 0.05f))
        .Add(Door(1.1f, 1.95f).Place({0, 0.1f, 2.82f}))
        .Add(WallLantern().Place({0.75f, 2, 3.14f}));
    // The shaft is made upright and tipped to lie along z, coming out of the cap above the door.
    mill.Add(Turned({{0, -1}, {0.22f, -1}, {0.22f, 2.9f}, {0, 2.9f}}, 8, Beam).Place({0, 7.5f, 0}, {90, 0, 0}));
    return Standing("MillTower", std::move(mill), 1.1f);
}

Model MillSails() {
    // The hub lies at the origin with its axis along z, so that the sails can turn about z.
    Solid sails = Turned({{0, -0.25f}, {0.42f, -0.25f}, {0.3f, 0.3f}, {0, 0.4f}}, 8, Iron).Place({}, {90, 0, 0});
    for (int i = 0; i < 4; i++) {
        Solid sail = Box({0, 0, 0}, {0.18f, 6, 0.14f}, Beam);
        // The bars run from 1.3 to 5.8 on a beam of 6, and reach to one side of it.
        for (int bar = 0; bar < 7; bar++)
            sail.Add(Box({0.55f, 1.3f + 0.75f * static_cast<float>(bar), 0}, {1.2f, 0.08f, 0.08f}, Wood));
        sail.Add(Box({0.6f, 1.25f, 0.04f}, {1, 4.65f, 0.05f}, Parchment, {0, 8, 0}));
        sails.Add(sail.Place({}, {0, 0, 90 * static_cast<float>(i) + 12}));
    }
    Model model("MillSails");
    model.Add("MillSails", surfaces::Scenery, std::move(sails));
    return model;
}

}

std::vector<Model> MakeVillageHouses() {
    std::vector<Model> houses;
    for (auto make : {Farmhouse, Smithy, Barn, Chapel}) houses.push_back(make());
    return houses;
}

std::vector<Model> MakeWindmill() {
    // The tower comes first and the sails second; the sails are still around their own origin, not
    // moved to the shaft.
    return {MillTower(), MillSails()};
}

}
