/*
 * Builds the village's models, each in a function that gathers boxes, slices and turned outlines
 * in one solid and hands it on to be finished. Fronts face positive z, and heights are counted
 * from the ground at y 0. A piece is shaped around its own origin and then placed; since Place
 * changes the solid itself, whatever moves together is joined first. The portal adds its parts to
 * a model directly, because its stone, runes and veil are treated differently.
 */
#include "demo/tools/art/Carpentry.h"
#include "demo/tools/art/Noise.h"
#include "demo/tools/art/Palette.h"
#include "demo/tools/art/Scenery.h"

namespace engine::art {

using namespace palette;

namespace {

Model Cottage() {
    constexpr float Half = 2, Wall = 2.3f, Rise = 1.7f, Length = 4.6f;
    Solid house = Box({0, -0.4f, 0}, {Half * 2 + 0.24f, 0.75f, Length + 0.24f}, Stone, {}, 0.06f);
    house.Add(Gabled(Half, Wall, Rise, Length, Plaster));
    // The roof must clear the gable: with a half width of 2.5 and a rise of 2.12 set at 1.92, it
    // passes the wall at x 2 in a height of 2.34 and peaks at 4.04, against 2.3 and 4 for the
    // walls. The extra width becomes the eaves.
    house.Add(Roof(Half + 0.5f, Rise + 0.42f, Length + 0.9f, Tile).Place({0, Wall - 0.38f, 0}));
    for (float end : {-1.0f, 1.0f}) {
        // The 0.02 beyond the wall lets the beams stand out of the plaster instead of sharing its
        // plane.
        float z = end * (Length / 2 + 0.02f);
        for (float x : {-Half, Half}) house.Add(Box({x * 0.97f, 0.3f, z * 0.985f}, {0.2f, Wall - 0.3f, 0.2f}, Beam));
        house.Add(Box({0, Wall - 0.08f, z}, {Half * 2, 0.18f, 0.1f}, Beam))
            .Add(Box({0, Wall, z}, {0.16f, Rise - 0.1f, 0.1f}, Beam));
    }
    house.Add(Door(0.95f, 1.85f).Place({-0.7f, 0.1f, Length / 2}));
    house.Add(Window(0.62f, 0.7f).Place({0.95f, 1, Length / 2}));
    for (float side : {-1.0f, 1.0f}) {
        // Windows are made facing z, so 90 or -90 degrees about y turns them to the side they are
        // on.
        for (float z : {-1.1f, 1.1f}) house.Add(Window(0.62f, 0.7f).Place({side * Half, 1, z}, {0, side * 90, 0}));
    }
    // Starts below the roof and ends at 4.4, above the ridge, so no gap shows where it comes
    // through.
    house.Add(Chimney({1.1f, 2.3f, -1.3f}, 2.1f));
    return Inhabited("Cottage", std::move(house), 0.9f, {{0.1f, 1.85f, Length / 2 + 0.34f}});
}

// Two floors, the upper one wider, with a wing to the side.
Model Inn() {
    constexpr float Half = 2.7f, Low = 2.5f, Wall = 2.2f, Rise = 2.1f, Length = 6;
    Solid house = Box({0, -0.4f, 0}, {Half * 2 + 0.1f, Low + 0.4f, Length}, Rgb(0xB9B3A4), {}, 0.05f);
    // Lies across the seam at 2.5 and is wider than both floors, so it hides the step between
    // them.
    house.Add(Box({0, Low - 0.1f, 0}, {Half * 2 + 0.7f, 0.24f, Length + 0.6f}, Beam));
    house.Add(Gabled(Half + 0.25f, Wall, Rise, Length + 0.5f, Plaster).Place({0, Low, 0}));
    // Fitted like the cottage's roof: at the upper wall, x 2.95, it is at about 4.705 against 4.7,
    // and its peak is 6.86 against 6.8. Changing the upper floor's width or rise means changing
    // these as well.
    house.Add(Roof(Half + 0.75f, Rise + 0.42f, Length + 1.4f, Rgb(0x52718C)).Place({0, Low + Wall - 0.36f, 0}));
    for (float end : {-1.0f, 1.0f}) {
        float z = end * (Length / 2 + 0.27f);
        for (float x : {-1.0f, -0.33f, 0.33f, 1.0f})
            house.Add(Box({x * (Half + 0.17f), Low, z}, {0.18f, Wall, 0.12f}, Beam));
        house.Add(Box({0, Low + Wall - 0.1f, z}, {Half * 2 + 0.5f, 0.18f, 0.12f}, Beam));
        house.Add(Box({0, Low + Wall, z}, {0.16f, Rise - 0.1f, 0.12f}, Beam));
        // Those at the back are turned by 180 degrees to face outwards.
        for (float x : {-1.95f, 0.0f, 1.95f})
            house.Add(Window(0.66f, 0.8f).Place({x, Low + 0.75f, z}, {0, end > 0 ? 0.0f : 180.0f, 0}));
    }
    for (float side : {-1.0f, 1.0f}) {
        for (float z : {-2.0f, 0.0f, 2.0f}) {
            house.Add(Window(0.66f, 0.8f).Place({side * (Half + 0.25f), Low + 0.75f, z}, {0, side * 90, 0}));
        }
    }
    // The ground floor's front is at half the length, without the overhang that the beams and
    // windows above add.
    house.Add(Door(1.2f, 2).Place({0, 0.08f, Length / 2}));
    for (float x : {-1.7f, 1.7f}) house.Add(Window(0.7f, 0.8f).Place({x, 0.95f, Length / 2}));
    // The sign: a golden cup.
    house.Add(Box({1.05f, 2.2f, Length / 2 + 0.5f}, {0.08f, 0.08f, 1}, Beam));
    house.Add(Box({1.05f, 1.5f, Length / 2 + 0.62f}, {0.07f, 0.62f, 0.62f}, Wood));
    // Squeezed to half in x, the cup is 0.075 at its rim and so stands out on both sides of the
    // board, which reaches only 0.035 from its middle.
    house.Add(
        Turned({{0, 0}, {0.13f, 0}, {0.04f, 0.08f}, {0.04f, 0.18f}, {0.15f, 0.3f}, {0.13f, 0.42f}, {0, 0.42f}}, 8, Gold)
            .Place({1.05f, 1.6f, Length / 2 + 0.62f}, {}, {0.5f, 1, 1}));
    house.Add(Chimney({-1.3f, Low + 2, -1.8f}, 2.8f));
    return Inhabited("Inn", std::move(house), 1, {{-0.95f, 2, Length / 2 + 0.34f}, {0.95f, 2, Length / 2 + 0.34f}});
}

Model Gate() {
    Solid gate;
    for (float side : {-1.0f, 1.0f}) {
        // Pairs of radius and height, from the bottom up: the wall narrows from 1.5 to 1.35,
        // widens to 1.65 for the rim at 6.4, and the last two points make a floor 0.3 below that
        // rim.
        Solid tower = Turned({{1.65f, -0.5f},
                              {1.5f, 0.5f},
                              {1.35f, 5.6f},
                              {1.65f, 5.9f},
                              {1.65f, 6.4f},
                              {1.4f, 6.4f},
                              {1.4f, 6.1f},
                              {0, 6.1f}},
                             12, Stone)
                          .Facet();
        for (int i = 0; i < 8; i++) {
            // Each block is made 1.5 in front of the axis, and the second placing swings it around
            // by 45 degrees a step.
            float angle = static_cast<float>(i) * 45;
            tower.Add(Box({0, 0, 1.5f}, {0.6f, 0.5f, 0.3f}, Stone).Place({0, 6.4f, 0}, {0, angle, 0}));
        }
        // Single stones stand out of the wall.
        for (int i = 0; i < 16; i++) {
            // The radius follows the narrowing wall, so stones higher up do not float in front of
            // it. Turning by 137.5 degrees each time, close to the golden angle, scatters them
            // without forming columns.
            float height = 0.6f + 0.31f * static_cast<float>(i), radius = Lerp(1.5f, 1.35f, height / 5.6f);
            tower.Add(Box({0, 0, radius - 0.07f}, {0.55f, 0.26f, 0.12f}, i % 2 ? Rgb(0xBDB9AC) : Rgb(0x8F9092))
                          .Place({0, height, 0}, {0, static_cast<float>(i) * 137.5f, 0}));
        }
        tower.Add(Box({0, 3.6f, 1.38f}, {0.22f, 0.9f, 0.2f}, Night));
        // A banner.
        tower.Add(Box({0, 2.95f, 1.62f}, {1.1f, 0.08f, 0.08f}, Gold));
        tower.Add(Slice({{-0.48f, 0}, {-0.48f, -1.6f}, {0, -1.95f}, {0.48f, -1.6f}, {0.48f, 0}}, 0.05f, DeepBlue)
                      .Place({0, 3, 1.62f}));
        // Thicker than the cloth, 0.08 against 0.05, and in the same middle plane, so it shows on
        // both faces.
        tower.Add(Slice({{0, -0.45f}, {-0.2f, -0.85f}, {0, -1.25f}, {0.2f, -0.85f}}, 0.08f, Gold).Place({0, 3, 1.62f}));
        // Moved only now, because all the pieces above are set around the tower's own axis.
        gate.Add(tower.Place({side * 3.3f, 0, 0}));
    }
    // The arch between them.
    constexpr int Steps = 8;
    for (int i = 0; i < Steps; i++) {
        // Half an ellipse from left to right: step 0 is at (-2.1, 2.6), step 4 at (0, 4.1) and
        // step 8 at (2.1, 2.6).
        auto at = [](int step) {
            float angle = Pi * static_cast<float>(step) / Steps;
            return Vector2{-2.1f * std::cos(angle), 2.6f + 1.5f * std::sin(angle)};
        };
        Vector2 a = at(i), b = at(i + 1);
        // Fills the wall from the arch up to 4.9, which reaches 0.05 into the slab laid on top.
        gate.Add(Slice({a, b, {b.x, 4.9f}, {a.x, 4.9f}}, 1.4f, Stone));
        // Points from a place below the arch through the middle of the piece. Less 90 degrees,
        // this is the tilt that turns a stone's upright axis outwards: about 71 degrees for the
        // first piece.
        Vector2 out = (a + b) / 2 - Vector2{0, 2.2f};
        float angle = std::atan2(out.y, out.x) * RadiansToDegrees - 90;
        // Taking 0.96 of the length leaves joints between the stones, and a depth of 1.56 lets
        // them stand out 0.08 from the wall on each face.
        gate.Add(Box({0, -0.04f, 0}, {(b - a).Length() * 0.96f, 0.42f, 1.56f}, i % 2 ? Rgb(0xC6C1B2) : Rgb(0x96968F),
                     {}, 0.03f)
                     .Place({(a.x + b.x) / 2, (a.y + b.y) / 2, 0}, {0, 0, angle}));
    }
    gate.Add(Box({0, 4.85f, 0}, {4.4f, 0.25f, 1.7f}, Rgb(0xB9B5A8), {}, 0.04f));
    // Stands on the slab, whose top is at 4.85 + 0.25 = 5.1.
    for (float z : {-0.7f, 0.7f}) gate.Add(Battlements(4, 0.28f, Stone).Place({0, 5.1f, z}));
    return Standing("Gate", std::move(gate), 1.1f);
}

Model Well() {
    // The outline goes up the outside, over the rim and down the inside to 0.3, then to the axis,
    // which closes the shaft with a flat disc.
    Solid well =
        Turned(
            {{1.02f, -0.2f}, {0.98f, 0.7f}, {1.08f, 0.72f}, {1.08f, 0.86f}, {0.76f, 0.86f}, {0.76f, 0.3f}, {0, 0.3f}},
            12, Stone)
            .Facet();
    for (Vertex& vertex : well.vertices) {
        // Colours that disc as water. The height alone would also catch the lower edge of the
        // walls, whose normals point sideways, so the normal has to point up as well.
        if (vertex.position.y < 0.31f && vertex.normal.y > 0.9f) vertex.color = Teal;
    }
    for (float side : {-1.0f, 1.0f}) well.Add(Box({side * 0.92f, 0.6f, 0}, {0.14f, 1.7f, 0.14f}, Beam));
    // Turned upright, then laid along x between the posts by the 90 degrees about z.
    well.Add(
        Turned({{0, -0.95f}, {0.07f, -0.95f}, {0.07f, 0.95f}, {0, 0.95f}}, 7, Wood).Place({0, 1.85f, 0}, {0, 0, 90}));
    // The rope ends at 1.85 - 0.62 = 1.23, just inside the bucket, whose rim is at 0.98 + 0.28 =
    // 1.26.
    well.Add(Turned({{0.015f, -0.62f}, {0.015f, 0}}, 4, Parchment).Place({0.1f, 1.85f, 0}));
    well.Add(Turned({{0, 0}, {0.14f, 0}, {0.18f, 0.28f}, {0.15f, 0.28f}, {0.12f, 0.08f}, {0, 0.08f}}, 8, Wood)
                 .Place({0.1f, 0.98f, 0}));
    // The quarter turn brings the ridge along x, over the axle and both posts.
    well.Add(Roof(0.95f, 0.7f, 2.3f, Tile).Place({0, 2.05f, 0}, {0, 90, 0}));
    return Standing("Well", std::move(well), 0.6f);
}

Model Fence() {
    Solid fence;
    // Slats stand 0.5 apart from -1 to 1 and the rails reach 1.25 to each side, so fences set 2.5
    // apart continue the same spacing.
    for (int i = -2; i <= 2; i++) {
        float x = static_cast<float>(i) * 0.5f, height = 1 + 0.05f * Noise({x * 5, 0, 1});
        fence.Add(Slice({{-0.08f, -0.2f}, {0.08f, -0.2f}, {0.08f, height - 0.1f}, {0, height}, {-0.08f, height - 0.1f}},
                        0.06f, Varied(Wood, {x, 0, 0}, 0.2f))
                      .Place({x, 0, 0.05f}));
    }
    for (float y : {0.3f, 0.68f}) fence.Add(Box({0, y, 0}, {2.5f, 0.1f, 0.05f}, Beam));
    return Standing("Fence", std::move(fence), 0.3f);
}

Model MarketStall() {
    Solid stall;
    for (float x : {-1.3f, 1.3f}) {
        // The posts end at 2.1 in front and 2.58 behind to match the slope of the awning.
        stall.Add(Box({x, -0.1f, 0.8f}, {0.12f, 2.2f, 0.12f}, Beam))
            .Add(Box({x, -0.1f, -0.8f}, {0.12f, 2.68f, 0.12f}, Beam));
    }
    stall.Add(Box({0, 0.05f, 0.45f}, {2.5f, 0.8f, 0.7f}, Wood))
        .Add(Box({0, 0.85f, 0.45f}, {2.8f, 0.09f, 0.95f}, Beam, {}, 0.02f));
    // The awning, in stripes, with a fringe.
    for (int i = 0; i < 8; i++) {
        float x = (static_cast<float>(i) - 3.5f) * 0.4f;
        Color color = i % 2 ? Parchment : Red;
        // Tilted by 16 degrees, the cloth is at about 2.13 over the front posts and 2.59 over the
        // back ones, so it rests just above both. Eight stripes of 0.4 meet edge to edge.
        stall.Add(Block({0.4f, 0.05f, 2.4f}, color).Place({x, 2.36f, 0}, {16, 0, 0}));
        // Hangs at the front edge, which the tilt brings to about z 1.15 and y 2.03.
        stall.Add(Slice({{-0.2f, 0}, {-0.2f, -0.16f}, {0, -0.28f}, {0.2f, -0.16f}, {0.2f, 0}}, 0.04f, color)
                      .Place({x, 2.06f, 1.16f}));
    }
    struct Ware {
        Color color;
        float x;
    };
    for (auto [color, x] : {Ware{Red, -0.95f}, Ware{Orange, -0.1f}, Ware{Green, 0.75f}}) {
        stall.Add(Box({x, 0.92f, 0.5f}, {0.7f, 0.16f, 0.62f}, Leather, {8, 0, 0}));
        for (int i = 0; i < 9; i++) {
            // Counts through three columns and three rows: number 5 is in column 2 and row 1, so
            // it lies 0.2 to the right and in the middle of the depth.
            Vector3 at{x + (static_cast<float>(i % 3) - 1) * 0.2f, 1.1f,
                       0.5f + (static_cast<float>(i / 3) - 1) * 0.18f};
            // The place is stretched by 5 before it picks the tone, so that neighbouring wares
            // differ more.
            stall.Add(Turned({{0, -0.09f}, {0.09f, 0}, {0, 0.09f}}, 6, Varied(color, at * 5, 0.2f)).Place(at));
        }
    }
    return Standing("MarketStall", std::move(stall), 0.7f);
}

Model LampPost() {
    Solid lamp =
        Turned({{0.24f, -0.1f}, {0.22f, 0.14f}, {0.1f, 0.22f}, {0.06f, 0.4f}, {0.05f, 2.6f}, {0.09f, 2.66f}, {0, 2.7f}},
               8, Iron);
    lamp.Add(Box({0.22f, 2.46f, 0}, {0.6f, 0.06f, 0.06f}, Iron));
    // One place serves both the lantern and the light it gives. The lantern's top is 0.33 above
    // its middle, so 2.13 makes it touch the arm at 2.46.
    constexpr Vector3 Light{0.46f, 2.13f, 0};
    Model post = Standing("LampPost", std::move(lamp.Add(Lantern().Place(Light))), 0.35f);
    post.lamps = {Light};
    return post;
}

Model Portal() {
    Model portal("Portal");
    Solid stone = Turned({{0, 0.3f}, {1.5f, 0.3f}, {1.5f, 0.16f}, {2, 0.16f}, {2, -0.3f}}, 16, Stone).Facet();
    for (Vertex& vertex : stone.vertices) vertex.color = Varied(vertex.color, vertex.position, 0.15f);
    constexpr int Stones = 14;
    Solid runes;
    for (int i = 0; i < Stones; i++) {
        // The half step puts a joint instead of a stone at the very top: 14 stones take 25.7
        // degrees each and the first is at 12.9.
        float angle = 360.0f * (static_cast<float>(i) + 0.5f) / Stones;
        // Pushed 1.3 out from the origin first, then turned around it and lifted to the middle of
        // the ring at 1.85. In the opposite order the stones would not form a ring there.
        stone.Add(Box({0, 1.3f, 0}, {0.64f, 0.42f, 0.5f}, i % 2 ? Rgb(0x8C93A1) : Rgb(0x747C8C), {}, 0.05f)
                      .Place({0, 1.85f, 0}, {0, 0, angle}));
        for (float front : {-1.0f, 1.0f}) {
            // Takes the same turn as its stone and is centred on the stone's face, so half of its
            // thickness stands out.
            runes.Add(Slice({{-0.07f, 0}, {0, -0.1f}, {0.07f, 0}, {0, 0.1f}}, 0.04f, Sky)
                          .Place({0, 1.5f, front * 0.25f})
                          .Place({0, 1.85f, 0}, {0, 0, angle}));
        }
    }
    portal.Add("Portal", surfaces::Scenery, stone);
    // Called while the model holds only the stone; the runes and the veil are added later and keep
    // their plain colours.
    portal.Shade(0.6f, 0.5f, true);
    portal.Add("Portal", surfaces::Scenery, runes);
    // Both sides of the glowing veil, lighter towards its middle.
    Solid veil;
    // Two discs turned opposite ways, one for each side, and 0.02 apart so that they do not lie in
    // the same plane.
    for (float front : {1.0f, -1.0f}) {
        Solid disc = Turned({{0, 0.08f}, {0.7f, 0.05f}, {1.34f, 0}}, 20, White);
        // Done before the disc is stood up, as the distance from its middle is read from x and z.
        // At 0.7 it is 0.52 of the way to the darker blue.
        for (Vertex& vertex : disc.vertices)
            vertex.color =
                Lerp(Rgb(0xD8F4FF), Rgb(0x3A6BE0), Vector2{vertex.position.x, vertex.position.z}.Length() / 1.34f);
        veil.Add(disc.Place({0, 1.85f, 0.01f * front}, {90 * front, 0, 0}));
    }
    portal.Add("Veil", {"veil", White, 0.75f}, veil);
    // Comes after the last part, so that it covers the whole model.
    portal.Unwrap();
    return portal;
}

Model TreasureBox() {
    Solid box = Box({0, 0, 0}, {1, 0.46f, 0.66f}, Wood, {}, 0.02f);
    // The lid is round.
    std::vector<Vector2> arc;
    for (int i = 0; i <= 8; i++)
        arc.push_back(
            {0.33f * std::cos(Pi * static_cast<float>(i) / 8), 0.26f * std::sin(Pi * static_cast<float>(i) / 8)});
    // Extrudes the arc and turns it so that its width lies along x. The outline can be grown to
    // lay a band over the lid: 1.06 lifts it by about 0.02 at the edge.
    auto lid = [&](float x, float width, float grown, Color color) {
        std::vector<Vector2> outline;
        for (Vector2 p : arc) outline.push_back(p * grown);
        box.Add(Slice(outline, width, color).Place({x, 0.48f, 0}, {0, 90, 0}));
    };
    lid(0, 1, 1, Rgb(0xA87448));
    for (float x : {-0.45f, 0.0f, 0.45f}) {
        lid(x, 0.12f, 1.06f, Gold);
        // Slightly larger than the box in height and depth, so the band shows on the faces it
        // crosses.
        box.Add(Box({x, -0.005f, 0}, {0.12f, 0.47f, 0.7f}, Gold));
    }
    // Covers the slit between the box, which ends at 0.46, and the lid, which starts at 0.48.
    box.Add(Box({0, 0.42f, 0}, {1.04f, 0.07f, 0.7f}, Bronze));
    box.Add(Box({0, 0.34f, 0.35f}, {0.2f, 0.22f, 0.06f}, PaleGold, {}, 0.02f))
        .Add(Box({0, 0.39f, 0.38f}, {0.04f, 0.1f, 0.04f}, Ink));
    return Standing("TreasureBox", std::move(box), 0.3f);
}

}

std::vector<Model> MakeBuildings() {
    std::vector<Model> buildings;
    for (auto make : {Cottage, Inn, Gate, Well, Fence, MarketStall, LampPost, Portal, TreasureBox})
        buildings.push_back(make());
    return buildings;
}

}
