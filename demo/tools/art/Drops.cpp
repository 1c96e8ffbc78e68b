/*
 * Builds six small solids from turned outlines, blocks and tubes, and makes a named model of each.
 * An outline lists radius and height from the bottom up, and starts or ends at radius 0 where it
 * should be closed. Parts overlap a little so that no gap shows between them. Place acts on what a
 * solid holds at that moment, so parts added later keep their own position.
 */
#include "demo/tools/art/Drops.h"

#include "demo/tools/art/Carpentry.h"
#include "demo/tools/art/Scenery.h"

namespace engine::art {

using namespace palette;

namespace {

Solid Coin(Vector3 at, Vector3 angles = {}) {
    return Turned({{0, 0}, {0.08f, 0}, {0.08f, 0.025f}, {0.06f, 0.03f}, {0, 0.03f}}, 10, Gold).Place(at, angles);
}

Solid CoinBag() {
    Solid bag = Turned({{0, 0}, {0.19f, 0.01f}, {0.24f, 0.12f}, {0.19f, 0.26f}, {0.07f, 0.34f}}, 9, Leather);
    // An open ring around the neck: it spans 0.325 to 0.365 and hides the seam at 0.34, where the
    // bag ends and its tuft comes out.
    bag.Add(Turned({{0.075f, 0.325f}, {0.09f, 0.345f}, {0.075f, 0.365f}}, 9, Gold));
    bag.Add(Turned({{0.07f, 0.35f}, {0.14f, 0.44f}, {0, 0.4f}}, 9, Leather).Facet());
    return bag.Add(Coin({0.3f, 0, 0.06f}))
        .Add(Coin({0.26f, 0.03f, 0.12f}, {0, 30, 8}))
        .Add(Coin({-0.16f, 0, 0.27f}))
        .Add(Coin({-0.3f, 0.07f, 0.05f}, {0, 0, -62}));
}

Solid Flask() {
    Solid flask = Turned({{0, 0}, {0.15f, 0.01f}, {0.21f, 0.14f}, {0.15f, 0.28f}, {0.06f, 0.34f}}, 10, Red);
    // The neck begins at 0.33, just inside the belly that ends at 0.34, and the stopper begins at
    // 0.47 inside the neck.
    flask.Add(Turned({{0.055f, 0.33f}, {0.055f, 0.44f}, {0.08f, 0.45f}, {0.08f, 0.48f}, {0, 0.48f}}, 10, Sky));
    return flask.Add(Turned({{0.05f, 0.47f}, {0.06f, 0.56f}, {0, 0.56f}}, 8, Wood));
}

// A sword that stands in the ground.
Solid Blade() {
    Solid sword = Block({0.1f, 0.56f, 0.03f}, Steel, 0.012f);
    sword.Add(Block({0.34f, 0.06f, 0.07f}, Gold, 0.015f).Place({0, 0.56f, 0}));
    sword.Add(Turned({{0.028f, 0.62f}, {0.034f, 0.7f}, {0.028f, 0.79f}}, 7, DarkLeather));
    // Place turns the whole sword gathered so far. The earth comes after it and therefore stays
    // level.
    sword.Add(Turned({{0, 0.78f}, {0.05f, 0.82f}, {0, 0.86f}}, 7, Red).Facet()).Place({}, {0, 20, 14});
    return sword.Add(
        Turned({{0, 0.05f}, {0.12f, 0.03f}, {0.17f, -0.02f}}, 7, Earth).Facet().Place({}, {}, {1, 1, 0.8f}));
}

Solid Cuirass() {
    Solid cuirass = Tube({{{0, 0.02f, 0}, {0.19f, 0.13f}, Leather},
                          {{0, 0.08f, 0}, {0.18f, 0.12f}, Steel},
                          {{0, 0.2f, 0}, {0.17f, 0.12f}, Steel},
                          {{0, 0.38f, 0}, {0.24f, 0.16f}, Steel},
                          {{0, 0.5f, 0}, {0.17f, 0.12f}, Gold},
                          {{0, 0.54f, 0}, {0.1f, 0.09f}, Gold}},
                         10);
    // One shoulder piece for both sides: the sign mirrors its place and its tilt together.
    for (float side : {-1.0f, 1.0f}) {
        cuirass.Add(Turned({{0.13f, 0}, {0.11f, 0.07f}, {0, 0.1f}}, 8, Iron)
                        .Place({side * 0.23f, 0.42f, 0}, {0, 0, side * -28}));
    }
    return cuirass.Place({}, {-12, 15, 0});
}

Solid Jewel() {
    Solid jewel = Turned({{0, 0}, {0.17f, 0.2f}, {0.12f, 0.31f}, {0, 0.32f}}, 6, Violet).Facet();
    // Tilted before the setting is added, so that the stone leans and the gold ring lies flat.
    jewel.Place({0, 0.06f, 0}, {14, 0, 0});
    return jewel.Add(Turned({{0.19f, 0}, {0.21f, 0.04f}, {0.11f, 0.12f}, {0.09f, 0.08f}}, 10, Gold));
}

Solid Parcel() {
    Solid parcel = Block({0.44f, 0.3f, 0.34f}, Wood, 0.02f);
    parcel.Add(Block({0.47f, 0.07f, 0.37f}, DarkWood, 0.02f).Place({0, 0.27f, 0}));
    // At 0.35 high and 0.385 deep the bands stand out from the lid, which ends at 0.34 and is 0.37
    // deep. With equal sizes the faces would coincide and flicker.
    for (float side : {-0.13f, 0.13f}) parcel.Add(Block({0.05f, 0.35f, 0.385f}, Iron).Place({side, 0, 0}));
    return parcel.Add(Block({0.09f, 0.1f, 0.02f}, Gold, 0.005f).Place({0, 0.2f, -0.19f}));
}

}

std::vector<Model> MakeDrops() {
    std::vector<Model> drops;
    auto add = [&](const char* name, Solid solid) { drops.push_back(Standing(name, std::move(solid), 0.15f)); };
    add("DropCoins", CoinBag());
    add("DropPotion", Flask());
    add("DropWeapon", Blade());
    add("DropArmor", Cuirass());
    add("DropJewel", Jewel());
    add("DropParcel", Parcel());
    return drops;
}

}
