/*
 * Builds the small things that stand about a village out of turned profiles, boxes and flat
 * slices. Each maker gathers its parts in a Solid around the origin, with y = 0 as the ground, and
 * wraps it in a named Model, mostly through Standing. Place changes a solid itself, so chained
 * calls apply one after the other and their order matters. MakeVillageGoods runs the makers and
 * collects their models.
 */
#include <algorithm>

#include "demo/tools/art/Carpentry.h"
#include "demo/tools/art/Noise.h"
#include "demo/tools/art/Palette.h"
#include "demo/tools/art/Scenery.h"

namespace engine::art {

using namespace palette;

namespace {

constexpr Color Hay = Rgb(0xD8B963);

// The profile climbs the bulging outside, turns over the rim and drops to a lid sunk to 0.94 of
// the height. The hoops must be wider than the staves where they sit: at 0.16 of the height the
// staves reach about 0.88 of the radius, and the hoop starts at 0.92.
Solid Hooped(float radius, float height, Color wood) {
    Solid barrel = Turned({{radius * 0.82f, 0},
                           {radius, height * 0.5f},
                           {radius * 0.82f, height},
                           {radius * 0.72f, height},
                           {radius * 0.72f, height * 0.94f},
                           {0, height * 0.94f}},
                          10, wood)
                       .Facet();
    for (float share : {0.16f, 0.78f}) {
        barrel.Add(
            Turned({{radius * 0.92f, 0}, {radius * 0.97f, height * 0.08f}}, 10, Iron).Place({0, height * share, 0}));
    }
    return barrel;
}

Model Barrels() {
    Solid barrels = Hooped(0.42f, 1, Wood);
    barrels.Add(Hooped(0.4f, 0.95f, Rgb(0x8A6040)).Place({0.86f, 0, 0.16f}, {0, 40, 0}));
    // This one lies on its side. Its middle is 0.38 high, the same as its radius, so it rests on
    // the ground.
    barrels.Add(Hooped(0.38f, 0.9f, Wood).Place({0.36f, 0.38f, 0.95f}, {90, 20, 0}));
    return Standing("Barrels", std::move(barrels), 0.5f);
}

Solid CrateOf(float size) {
    Solid crate = Block({size * 0.94f, size, size * 0.94f}, Leather);
    for (float x : {-0.5f, 0.5f}) {
        for (float z : {-0.5f, 0.5f})
            crate.Add(Box({x * size * 0.94f, 0, z * size * 0.94f}, {0.12f, size, 0.12f}, Wood));
        // A box's y is its foot. The upper rails begin at size - 0.1 and are 0.11 high, so they
        // end 0.01 above the crate's body instead of level with it.
        for (float y : {0.0f, size - 0.1f}) {
            // Here x serves both pairs of sides: the first rail runs along z at that x, the second
            // runs along x with the same value as its z.
            crate.Add(Box({x * size * 0.94f, y, 0}, {0.1f, 0.11f, size}, Wood))
                .Add(Box({0, y, x * size * 0.94f}, {size, 0.11f, 0.1f}, Wood));
        }
    }
    return crate;
}

Model Crates() {
    Solid crates = CrateOf(0.9f);
    // The third crate stands at 0.9, the size of the first one, which carries it; the two numbers
    // must change together.
    crates.Add(CrateOf(0.7f).Place({0.95f, 0, 0.1f}, {0, 25, 0}))
        .Add(CrateOf(0.62f).Place({0.1f, 0.9f, 0}, {0, 12, 0}));
    return Standing("Crates", std::move(crates), 0.5f);
}

// The rim's profile ends where it began, so the ring is closed on its inner side too. It is turned
// about y and then tipped by 90 degrees, which leaves the axle along x.
Solid Wheel(float radius) {
    Solid wheel =
        Turned({{radius, -0.06f}, {radius, 0.06f}, {radius * 0.84f, 0.06f}, {radius * 0.84f, -0.06f}, {radius, -0.06f}},
               12, Beam)
            .Place({}, {0, 0, 90});
    // Four bars through the middle give eight spokes. They reach 0.88 of the radius, which is
    // inside the rim, as that begins at 0.84.
    for (int i = 0; i < 4; i++)
        wheel.Add(Box({0, -radius * 0.88f, 0}, {0.06f, radius * 1.76f, 0.07f}, Wood)
                      .Place({}, {45 * static_cast<float>(i), 0, 0}));
    return wheel.Add(Turned({{0, -0.14f}, {0.11f, -0.14f}, {0.11f, 0.14f}, {0, 0.14f}}, 7, Iron).Place({}, {0, 0, 90}));
}

Model Cart() {
    Solid cart = Box({0, 0.62f, 0}, {1.5f, 0.1f, 2.5f}, Wood);
    for (float side : {-1.0f, 1.0f}) {
        cart.Add(Box({side * 0.72f, 0.72f, 0}, {0.07f, 0.42f, 2.5f}, Wood));
        cart.Add(Box({side * 0.5f, 0.56f, 2}, {0.1f, 0.1f, 2}, Beam, {6, 0, 0}));
        // The axle's height equals the wheel's radius, so the wheels touch the ground.
        cart.Add(Wheel(0.62f).Place({side * 0.92f, 0.62f, -0.2f}));
    }
    for (float z : {-1.22f, 1.22f}) cart.Add(Box({0, 0.72f, z}, {1.5f, 0.32f, 0.07f}, Wood));
    for (int i = 0; i < 9; i++) {
        // Heaps lie in a grid of three by three: i = 5 gives column 2 and row 1, so x = 0.42 and z
        // = 0. The division must stay one of integers.
        Vector3 at{0.42f * (static_cast<float>(i % 3) - 1), 0.8f, 0.7f * (static_cast<float>(i / 3) - 1)};
        cart.Add(Turned({{0, 0}, {0.34f, 0.1f}, {0.3f, 0.4f}, {0, 0.56f}}, 7, Varied(Hay, at, 0.2f)).Facet().Place(at));
    }
    return Standing("Cart", std::move(cart), 0.6f);
}

Model HayBales() {
    Solid hay;
    auto bale = [&](Vector3 at, Vector3 angles) {
        Solid roll =
            Turned({{0, -0.6f}, {0.62f, -0.6f}, {0.7f, -0.5f}, {0.7f, 0.5f}, {0.62f, 0.6f}, {0, 0.6f}}, 12, Hay)
                .Facet();
        // The shade is varied before the bands are added, so that they keep plain leather. At 0.71
        // they lie just outside the roll's 0.7.
        for (Vertex& vertex : roll.vertices) vertex.color = Varied(vertex.color, vertex.position * 2, 0.12f);
        for (float y : {-0.3f, 0.3f}) roll.Add(Turned({{0.71f, -0.03f}, {0.71f, 0.03f}}, 12, Leather).Place({0, y, 0}));
        // The first placement lays the roll down along z while it is still at the origin; the
        // second turns it about the upright axis and moves it.
        hay.Add(roll.Place({}, {90, 0, 0}).Place(at, angles));
    };
    bale({0, 0.66f, 0}, {0, 10, 0});
    bale({1.5f, 0.66f, 0.2f}, {0, -6, 0});
    // It lies in the hollow between the other two: 0.75 aside and 1.2 above them makes about 1.41
    // between the middles, twice the radius of 0.7.
    bale({0.75f, 1.86f, 0.1f}, {0, 4, 0});
    return Standing("HayBales", std::move(hay), 0.6f);
}

Model Bench() {
    Solid bench;
    for (float z : {-0.12f, 0.12f}) bench.Add(Box({0, 0.42f, z}, {1.7f, 0.08f, 0.2f}, Wood));
    for (float x : {-0.65f, 0.65f})
        bench.Add(Box({x, 0, 0}, {0.12f, 0.44f, 0.4f}, Beam))
            .Add(Box({x, 0.42f, -0.28f}, {0.1f, 0.62f, 0.08f}, Beam, {-8, 0, 0}));
    // The board leans like its posts. It is 0.36 above their feet, where 8 degrees shift them back
    // by 0.05, from -0.28 to -0.33.
    bench.Add(Box({0, 0.78f, -0.33f}, {1.7f, 0.2f, 0.06f}, Wood, {-8, 0, 0}));
    return Standing("Bench", std::move(bench), 0.4f);
}

Model Signpost() {
    Solid post = Box({0, -0.2f, 0}, {0.16f, 2.7f, 0.16f}, Beam, {}, 0.02f);
    // The outline begins beside the post's middle and ends in a point at 1.3, so the angle swings
    // the board around the post. It captures the post by reference and adds to it directly.
    auto arm = [&](float height, float angle, Color color) {
        post.Add(Slice({{0.1f, 0}, {1.05f, 0}, {1.3f, 0.17f}, {1.05f, 0.34f}, {0.1f, 0.34f}}, 0.07f, color)
                     .Place({0, height, 0}, {0, angle, 0}));
    };
    arm(2.02f, 35, Wood);
    arm(1.58f, 200, Rgb(0xA87B50));
    arm(1.14f, 110, Wood);
    return Standing("Signpost", std::move(post), 0.4f);
}

Model Woodpile() {
    Solid pile;
    for (int row = 0; row < 4; row++) {
        for (int i = 0; i < 7 - row; i++) {
            // Each row has one log fewer and is centred, which shifts it by half a log: row 0
            // starts at -1.02, row 1 at -0.85. Rows rise by 0.29, less than the 0.34 between logs,
            // so that logs settle into the gaps below.
            Vector3 at{(static_cast<float>(i) - static_cast<float>(6 - row) / 2) * 0.34f,
                       0.17f + 0.29f * static_cast<float>(row), 0};
            Solid log = Turned({{0, -0.6f}, {0.16f, -0.6f}, {0.16f, 0.6f}, {0, 0.6f}}, 7, DarkWood).Facet();
            for (Vertex& vertex : log.vertices) {
                // The log still stands upright here, so faces whose normal points along y are its
                // sawn ends. After the placement below they would point along z, and this test
                // would miss them.
                if (std::abs(vertex.normal.y) > 0.9f) vertex.color = Varied(Rgb(0xD0A877), at * 3, 0.15f);
            }
            pile.Add(log.Place(at + Vector3{0, 0, 0.06f * Noise(at * 9)}, {90, 0, 0}));
        }
    }
    return Standing("Woodpile", std::move(pile), 0.4f);
}

// A row of what a field bears.
Model Cabbages() {
    Solid row;
    for (int i = 0; i < 7; i++) {
        // The middle one of seven sits at x = 0, the outer ones at -2.25 and 2.25, and z steps
        // through 0, 0.06 and 0.12 to break the line.
        Vector3 at{(static_cast<float>(i) - 3) * 0.75f, -0.02f, 0.06f * static_cast<float>(i % 3)};
        row.Add(Turned({{0.2f, 0}, {0.3f, 0.1f}, {0.22f, 0.28f}, {0, 0.34f}}, 7, Varied(Rgb(0x9CC26A), at, 0.15f))
                    .Facet()
                    .Place(at, {0, 50 * static_cast<float>(i), 0}));
        // Five leaves at steps of 72 degrees close the circle. A leaf is first tilted and moved
        // 0.2 outwards, then turned about the cabbage's middle; the other way round they would not
        // spread.
        for (int leaf = 0; leaf < 5; leaf++) {
            row.Add(Slice({{0, 0}, {0.16f, 0.2f}, {0, 0.42f}, {-0.16f, 0.2f}}, 0.03f, Leaf)
                        .Place({0, 0, 0.2f}, {48, 0, 0})
                        .Place(at, {0, 72 * static_cast<float>(leaf), 0}));
        }
    }
    row.Add(Slice({{-2.7f, 0}, {2.7f, 0}, {2.6f, 0.1f}, {-2.6f, 0.1f}}, 0.6f, Rgb(0x7A5B3F)).Place({0, -0.04f, 0}));
    return Standing("Cabbages", std::move(row), 0.3f);
}

Model Wheat() {
    Solid field;
    for (int i = 0; i < 70; i++) {
        // Places come from noise taken at values that depend on i, so no random generator is
        // involved.
        float x = 1.25f * Noise({static_cast<float>(i) * 3.7f, 1, 0}) * 1.5f,
              z = 1.25f * Noise({static_cast<float>(i) * 2.3f, 7, 0}) * 1.5f;
        float height = 0.95f + 0.15f * Noise({x * 4, 0, z * 4}), lean = 0.12f * Noise({x, 9, z});
        // Two blades crossed at a right angle keep a stalk visible from the side on which one of
        // them is edge-on.
        for (float turn : {0.0f, 90.0f}) {
            Solid stalk;
            stalk.Face({{-0.05f, 0, 0},
                        {-0.03f + lean, height * 0.7f, 0},
                        {lean, height, 0},
                        {0.07f + lean, height * 0.75f, 0},
                        {0.05f, 0, 0}},
                       White);
            // A face shows from one side, so a copy turned by half a circle serves as the other.
            Solid back = stalk;
            back.Place({}, {0, 180, 0});
            stalk.Add(back);
            // With upright normals both sides and both blades catch the light alike. The turns
            // that follow are about y and leave them upright.
            for (Vertex& vertex : stalk.vertices) vertex.normal = {0, 1, 0};
            field.Add(stalk.Place({x, 0, z}, {0, turn + 40 * static_cast<float>(i), 0}));
        }
    }
    Model model("Wheat");
    model.Add("Wheat", surfaces::Plants, field.Gradient(0, Rgb(0x9A8A48), 1, Rgb(0xEBCB6E)));
    // Unlike the models made through Standing, this one is put together by hand, with the plants'
    // surface and without blocking the way.
    model.blocksWay = false;
    return model;
}

Model Scarecrow() {
    Solid figure = Box({0, -0.2f, 0}, {0.1f, 2.1f, 0.1f}, Beam).Add(Box({0, 1.32f, 0}, {1.5f, 0.09f, 0.09f}, Beam));
    figure.Add(
        Turned({{0.34f, 0}, {0.26f, 0.6f}, {0.14f, 0.72f}, {0, 0.72f}}, 8, Rgb(0x8A5A6A)).Facet().Place({0, 0.72f, 0}));
    // The sleeves are made upright and tipped outwards, by -90 degrees for the right and 90 for
    // the left. They end at 0.64, so the crossbar, which reaches 0.75, sticks out.
    for (float side : {-1.0f, 1.0f})
        figure.Add(
            Turned({{0.12f, 0}, {0.16f, 0.5f}}, 7, Rgb(0x8A5A6A)).Place({side * 0.14f, 1.36f, 0}, {0, 0, -side * 90}));
    figure.Add(Turned({{0, 0}, {0.17f, 0.08f}, {0.17f, 0.26f}, {0, 0.36f}}, 8, Hay).Place({0, 1.5f, 0}));
    figure.Add(Turned({{0, 0}, {0.38f, 0}, {0.2f, 0.06f}, {0.14f, 0.28f}, {0, 0.34f}}, 9, Leather)
                   .Place({0, 1.78f, 0}, {6, 0, 5}));
    return Standing("Scarecrow", std::move(figure), 0.4f);
}

Model Fountain() {
    Solid stone = Turned({{2.3f, -0.2f},
                          {2.3f, 0.12f},
                          {2.05f, 0.14f},
                          {1.95f, 0.62f},
                          {2.1f, 0.66f},
                          {2.1f, 0.8f},
                          {1.72f, 0.8f},
                          {1.72f, 0.2f},
                          {0, 0.2f}},
                         16, Rgb(0xC0B9A8))
                      .Facet();
    // Done before the bowl and the gilded top are added, so it varies the basin's colour and not
    // theirs.
    for (Vertex& vertex : stone.vertices) vertex.color = Varied(vertex.color, vertex.position, 0.08f);
    stone.Add(Turned({{0.42f, 0.2f},
                      {0.3f, 0.5f},
                      {0.26f, 1.5f},
                      {0.9f, 1.8f},
                      {0.95f, 1.92f},
                      {0.82f, 1.92f},
                      {0.5f, 1.76f},
                      {0, 1.76f}},
                     12, Stone)
                  .Facet());
    stone.Add(Turned({{0.16f, 1.7f}, {0.12f, 2.3f}, {0.3f, 2.5f}, {0.2f, 2.72f}, {0, 2.95f}}, 8, Gold).Facet());
    Model fountain = Standing("Fountain", std::move(stone), 0.7f);
    // The pool's radius of 1.72 is that of the basin's inner wall, so the water meets the stone.
    // It is kept apart from the stone because it gets a material of its own.
    Solid water = Turned({{1.72f, 0.6f}, {0, 0.62f}}, 16, Rgb(0x6FC3D4))
                      .Add(Turned({{0.84f, 1.85f}, {0, 1.87f}}, 12, Rgb(0x8FD8E2)));
    // It falls from the bowl's rim.
    for (int i = 0; i < 8; i++) {
        Solid fall;
        // Changing the sign of x gives the same four corners in the opposite order, so the sheet
        // is seen from both sides. It runs from the bowl's rim down to the pool's surface at 0.62.
        for (float side : {1.0f, -1.0f})
            fall.Face({{-0.07f * side, 1.88f, 0.93f},
                       {0.07f * side, 1.88f, 0.93f},
                       {0.1f * side, 0.62f, 1.2f},
                       {-0.1f * side, 0.62f, 1.2f}},
                      Rgb(0xD6F2F5));
        water.Add(fall.Place({}, {0, 45 * static_cast<float>(i), 0}));
    }
    fountain.Add("Water", {"water", White, 0.8f}, water);
    return fountain;
}

Model Boat() {
    // Each station is a z along the boat and half its width there; they must be in order of z, as
    // neighbours are joined into sections.
    const std::vector<Vector2> stations = {{-1.7f, 0.25f}, {-1.3f, 0.6f}, {-0.4f, 0.75f},
                                           {0.6f, 0.7f},   {1.4f, 0.4f},  {1.9f, 0.05f}};
    Solid boat;
    for (size_t i = 0; i + 1 < stations.size(); i++) {
        auto [z0, w0] = stations[i];
        auto [z1, w1] = stations[i + 1];
        // The rim rises with the square of the distance from the middle: 0.45 at z = 0, but about
        // 0.68 at z = -1.7.
        float top0 = 0.45f + 0.08f * z0 * z0, top1 = 0.45f + 0.08f * z1 * z1;
        for (float side : {-1.0f, 1.0f}) {
            auto face = [&](std::vector<Vector3> corners, Color color) {
                // Mirroring a face reverses the way its corners run, so the left side's are turned
                // round to keep facing the same way as on the right.
                if (side < 0) std::reverse(corners.begin(), corners.end());
                boat.Face(corners, color);
            };
            Vector3 a{side * w0, top0, z0}, b{side * w1, top1, z1}, c{side * w1 * 0.6f, -0.1f, z1},
                d{side * w0 * 0.6f, -0.1f, z0};
            face({a, b, c, d}, Varied(Rgb(0x9A5F3F), {side, z0, 0}, 0.15f));
            face({d, c, b, a}, Wood);
            face({{0, -0.02f, z0}, {0, -0.02f, z1}, c, d}, Leather);
            face({d, c, {0, -0.1f, z1}, {0, -0.1f, z0}}, Leather);
        }
    }
    for (float z : {-0.6f, 0.5f}) boat.Add(Box({0, 0.24f, z}, {1.3f, 0.06f, 0.28f}, Wood));
    boat.Add(Box({0.2f, 0.4f, 0}, {0.07f, 0.07f, 2.4f}, Beam, {0, 14, 0}));
    return Standing("Boat", std::move(boat), 0.5f);
}

}

std::vector<Model> MakeVillageGoods() {
    std::vector<Model> goods;
    // The makers share one signature, which lets the braces form a list; a new one must take no
    // arguments and return a Model. The models come out in this order.
    for (auto make :
         {Barrels, Crates, Cart, HayBales, Bench, Signpost, Woodpile, Cabbages, Wheat, Scarecrow, Fountain, Boat})
        goods.push_back(make());
    return goods;
}

}
