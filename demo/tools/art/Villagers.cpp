/*
 * Makes the villagers, each by the same steps. A Hero is set up with proportions and colors, and
 * its tailor cuts clothes to that figure from lists of bands. Hats, jewels and tools are turned
 * from outlines and placed relative to a bone or the head. Then hair is shaped from clay, a pose
 * is chosen, and Sit makes the finished model. Wrinkles, glasses and moustaches go straight onto
 * that model, so they have to wait until after Sit. The merchants are made elsewhere and join the
 * list at the end.
 */
#include "demo/tools/art/Villagers.h"

#include <algorithm>
#include <iterator>

#include "demo/tools/art/Merchants.h"
#include "demo/tools/art/VillagerParts.h"

namespace engine::art {

using namespace palette;

namespace {

Model Elder() {
    Hero hero("Elder", {.height = 1.68f, .shoulders = 0.93f, .girth = 0.95f, .head = 1.16f}, true,
              {.skin = Rgb(0xEFC4A2), .hair = Rgb(0xE2DED8), .eyes = Teal, .brows = Rgb(0xB5AEA6), .accent = Leaf});
    // The tailor belongs to this hero, so clothes follow the proportions given above and needn't
    // be changed when those are.
    const Tailor& tailor = hero.tailor;
    Color dress = DeepLeaf, linen = Parchment;
    // In a list of bands the first number says where a band begins, the second how far it stands
    // off the body. It runs on to the next entry, so the last one needs only a place, where the
    // garment ends.
    hero.Wear(tailor.Trousers({{0.6f, 0.004f, dress}, {2}}));
    hero.Wear(tailor.Skirt({{0.02f, 0.012f, dress, 0.1f}, {0.86f, 0.116f, Gold}, {0.885f, 0.116f, dress}, {0.92f}}));
    hero.Wear(tailor.Trunk(
        {{0.33f, 0.014f, dress}, {0.38f, 0.02f, Leather}, {0.44f, 0.012f, dress}, {0.93f, 0.016f, linen}, {1.04f}}));
    hero.Wear(tailor.Sleeves({{0.2f, 0.012f, dress, 0.008f}, {1, 0.02f, dress}, {1.72f, 0.022f, linen}, {1.84f}}));
    // Bare arms begin at 1.6, inside sleeves that reach to 1.84. The overlap keeps a gap from
    // showing at the cuff when an arm bends.
    hero.Skin(tailor.Sleeves({{1.6f, 0, Bare}, {2}}));
    hero.Skin(tailor.Gloves(Bare));
    hero.Wear(tailor.Shoes(Leather));
    hero.Wear(Shawl(hero, Tile, Gold), Chest);
    Solid brooch = Turned({{0.03f, -0.008f}, {0.03f, 0.004f}, {0.02f, 0.01f}}, 16, Gold);
    brooch.Add(Turned({{0.019f, 0.008f}, {0.012f, 0.016f}, {0, 0.018f}}, 10, Teal));
    // Measured from the neck, as the shawl is. The shawl is about 0.17 deep at this height, so
    // 0.178 sets the brooch just on top of it. If the hoops in Shawl change, this has to move too.
    hero.Wear(brooch.Place(hero.At(Neck, {0, -0.095f, 0.178f}), {66, 0, 0}), Chest);

    // Parted in the middle, and knotted at the back.
    Clay hair = hero.Scalp(0.05f);
    hair.Add(Ball(hero.Head(0, 0.135f, -0.075f), Vector3{0.062f, 0.056f, 0.058f}), 0.012f);
    for (float side : {-1.0f, 1.0f}) {
        hair.Add(
            Limb(hero.Head(side * 0.012f, 0.118f, 0.055f), 0.028f, hero.Head(side * 0.088f, 0.045f, 0.055f), 0.026f),
            0.02f);
        // Starts at the point and with the thickness where the strand before ended, so the two run
        // on as one.
        hair.Add(Limb(hero.Head(side * 0.088f, 0.045f, 0.055f), 0.026f, hero.Head(side * 0.1f, -0.02f, -0.02f), 0.026f),
                 0.02f);
    }
    Pose pose = AtEase();
    // Replaces the hanging hands of AtEase. They meet before the body, the left one 0.02 higher
    // and further forward, so that one lies over the other.
    pose.hands[0] = {{0.05f, -0.44f, 0.2f}};
    pose.hands[Left] = {{-0.05f, -0.42f, 0.22f}};
    pose.headTurn = {2, 0, 3};
    Model model = Sit(hero, hair, pose);
    // Added after Sit, because the finished model has to exist first. The mesh belongs to no bone
    // yet, and Bind makes it follow the head.
    model.Add("face", {"eye"}, Wrinkles(hero, Rgb(0xC08A68)).Bind(FigureBone::Head));
    return model;
}

Model Sage() {
    Hero hero("Sage", {.height = 1.77f, .shoulders = 1, .girth = 1, .head = 1.17f}, true,
              {.skin = Rgb(0xE0AE88), .hair = Rgb(0xB9B4CF), .eyes = Violet, .brows = Rgb(0x7F7899), .accent = Violet});
    const Tailor& tailor = hero.tailor;
    Color robe = Rgb(0x4B3A8C), dark = Rgb(0x2E2558);
    hero.Wear(tailor.Trousers({{0.6f, 0.004f, dark}, {2}}));
    hero.Wear(tailor.Skirt({{0.02f, 0.012f, robe, 0.1f}, {0.83f, 0.116f, Gold}, {0.855f, 0.116f, dark}, {0.91f}}));
    hero.Wear(tailor.Trunk({{0.33f, 0.014f, robe}, {0.37f, 0.022f, Gold}, {0.42f, 0.01f, robe}, {1.02f}}));
    // The sleeves widen from 0.026 to 0.08 off the arm, which makes the hanging cuffs of a robe.
    // The bare arm inside is needed here all the more, as one can see into them.
    hero.Wear(tailor.Sleeves(
        {{0.2f, 0.014f, robe, 0.012f}, {1, 0.026f, robe, 0.05f}, {1.72f, 0.08f, Gold}, {1.76f, 0.08f, dark}, {1.84f}}));
    hero.Skin(tailor.Sleeves({{1.6f, 0, Bare}, {2}}));
    hero.Skin(tailor.Gloves(Bare));
    hero.Wear(tailor.Shoes(Leather, 0.004f));
    hero.Wear(Shawl(hero, dark, Gold), Chest);
    // A wide hat, whose tip has sunk.
    auto hoop = [&](float y, float z, float radius, Color color) {
        return Hoop{Vector3{0, y, z}, {radius, radius * 1.08f}, color};
    };
    // From the brim up, each hoop lies further back and is narrower. The last one is lower than
    // the one before, 0.25 after 0.27, and so the tip droops behind the head. Its radius of 0
    // closes the hat.
    Solid hat =
        Tube({hoop(-0.012f, 0, 0.1f, dark), hoop(-0.016f, 0, 0.225f, Gold), hoop(-0.002f, 0, 0.23f, robe),
              hoop(0.014f, 0, 0.135f, Gold), hoop(0.045f, -0.004f, 0.13f, robe), hoop(0.13f, -0.012f, 0.092f, robe),
              hoop(0.2f, -0.025f, 0.062f, robe), hoop(0.25f, -0.05f, 0.042f, robe), hoop(0.27f, -0.095f, 0.026f, robe),
              hoop(0.25f, -0.145f, 0, robe)},
             24);
    // The scale is even, as the hoops themselves are already 1.08 times as deep as wide.
    hero.WearHat(hat.Place(hero.Head(0, 0.075f, -0.012f), {-9, 0, 4}, Vector3{1, 1, 1} * tailor.Size()));

    Clay hair = hero.Scalp(0.05f);
    for (float side : {-1.0f, 1.0f}) {
        // A thick strand on either side fills the space behind the neck, below the wide brim.
        hair.Add(Limb(hero.Head(side * 0.05f, 0.03f, -0.08f), 0.06f, hero.Head(side * 0.075f, -0.15f, -0.08f), 0.05f),
                 0.05f);
        hair.Add(Limb(hero.Head(side * 0.095f, 0.05f, 0.02f), 0.026f, hero.Head(side * 0.105f, -0.11f, 0.03f), 0.024f),
                 0.03f);
        // Takes up the strand above at its lower end and thins it out towards the chest.
        hair.Add(Limb(hero.Head(side * 0.105f, -0.11f, 0.03f), 0.024f, hero.Head(side * 0.1f, -0.24f, 0.075f), 0.01f),
                 0.03f);
        hair.Add(Limb(hero.Head(side * 0.01f, 0.09f, 0.085f), 0.02f, hero.Head(side * 0.085f, 0.04f, 0.075f), 0.018f),
                 0.02f);
    }
    Pose pose = AtEase();
    pose.headTurn = {3, 4, -2};
    Model model = Sit(hero, hair, pose);

    model.Add("face", {"eye"}, Glasses(hero, Gold).Bind(FigureBone::Head));
    return model;
}

Model Miner() {
    // Kept in a variable because the scalp and the moustache both need it. The moustache is a
    // separate part with its own color and would otherwise stop matching the hair.
    Color brown = Rgb(0x6B4630);
    Hero hero("Miner", {.height = 1.88f, .shoulders = 1.22f, .girth = 1.2f, .arms = 1.12f, .head = 1.14f}, false,
              {.skin = Rgb(0xE3AC84), .hair = brown, .eyes = Rgb(0x5A7FA8), .brows = Rgb(0x4A2F20)});
    const Tailor& tailor = hero.tailor;
    Color shirt = Rgb(0xD8B98A), apron = Leather;
    hero.Skin(tailor.Sleeves({{0.8f, 0, Bare}, {2}}));
    hero.Skin(tailor.Gloves(Bare));
    hero.Wear(tailor.Trousers({{0.1f, 0.012f, Slate}, {1.12f, 0.02f, DarkLeather}, {2}}));
    hero.Wear(tailor.Trunk({{0.3f, 0.012f, shirt}, {1.03f}}));
    // Stands 0.024 to 0.034 off the body, over the shirt's 0.012. Garments worn over each other
    // need such growing distances, or the lower one would show through.
    hero.Wear(tailor.Trunk({{0.28f, 0.026f, apron}, {0.42f, 0.034f, DarkLeather}, {0.47f, 0.024f, apron}, {0.74f}}));
    hero.Wear(tailor.Skirt({{0.02f, 0.02f, apron, 0.04f}, {0.42f}}));
    for (float side : {-1.0f, 1.0f}) {
        // The straps mirror each other about 90 degrees: one runs through 52, 38 and -50, the
        // other through 128, 142 and 230. They start at 0.66, below the apron's upper edge at
        // 0.74, so their ends seem sewn on, and lead over the shoulders down to the back.
        hero.Wear(tailor.Ribbon({{0.66f, 90 - side * 38}, {0.94f, 90 - side * 52}, {0.72f, 90 - side * 140}}, 0.045f,
                                0.03f, DarkLeather));
    }
    // Multiplying the shirt by an off-white gives the rolled end of the sleeve a slightly darker
    // tone.
    hero.Wear(tailor.Sleeves({{-0.25f, -0.02f, shirt, 0.034f},
                              {0, 0.014f, shirt, 0.01f},
                              {0.8f, 0.028f, Times(shirt, Rgb(0xE8E0D8))},
                              {0.95f}}));
    // Covers the start of the sleeves, which begin below the surface of the arm at -0.02.
    RoundShoulders(hero, shirt);
    hero.Wear(tailor.Shoes(DarkLeather, 0.01f));
    Solid scarf =
        Turned({{0.07f, -0.06f}, {0.135f, -0.062f}, {0.145f, -0.025f}, {0.115f, 0.012f}, {0.075f, 0.005f}}, 20, Red);
    hero.Wear(scarf.Place(hero.At(Neck, {0, 0.01f, 0}), {12, 0, 0}), Chest);
    // A helmet with a lamp.
    Solid helmet = Turned({{0.118f, -0.008f},
                           {0.158f, -0.014f},
                           {0.16f, -0.004f},
                           {0.13f, 0.008f},
                           {0.128f, 0.04f},
                           {0.108f, 0.088f},
                           {0.066f, 0.12f},
                           {0, 0.132f}},
                          24, Gold);
    helmet.Add(Block({0.028f, 0.2f, 0.02f}, Bronze, 0.006f).Place({0, 0.118f, -0.1f}, {90, 0, 0}));
    // The lamp's housing. The glass below it has the same place and turn, and its outline starts
    // just inside the housing's rim, so both have to be moved together.
    helmet.Add(Turned({{0, -0.01f}, {0.034f, -0.01f}, {0.04f, 0.03f}, {0.03f, 0.034f}}, 16, Iron)
                   .Place({0, 0.05f, 0.125f}, {82, 0, 0}));
    helmet.Add(Turned({{0.032f, 0.03f}, {0.02f, 0.042f}, {0, 0.046f}}, 16, PaleGold)
                   .Pane()
                   .Place({0, 0.05f, 0.125f}, {82, 0, 0}));
    // Turned shapes are round, but a head is longer than wide, hence the stretch of 6 percent from
    // front to back. The tilt of -8 degrees goes for the whole helmet, lamp and all.
    hero.WearHat(helmet.Place(hero.Head(0, 0.062f, -0.01f), {-8, 0, 0}, Vector3{1, 1, 1.06f} * tailor.Size()));

    // A full beard and a moustache.
    Clay hair = hero.Scalp(0.06f);
    // A ball makes the mass at the chin, a limb draws it down to a point, and strands along the
    // jaws join it to the hair.
    hair.Add(Ball(hero.Head(0, -0.125f, 0.055f), Vector3{0.066f, 0.062f, 0.05f} * tailor.Size()), 0.03f);
    hair.Add(Limb(hero.Head(0, -0.15f, 0.065f), 0.05f, hero.Head(0, -0.235f, 0.075f), 0.018f), 0.03f);
    for (float side : {-1.0f, 1.0f}) {
        hair.Add(Limb(hero.Head(side * 0.094f, 0.01f, 0.01f), 0.02f, hero.Head(side * 0.07f, -0.095f, 0.045f), 0.036f),
                 0.03f);
    }
    Pose pose = AtEase();
    pose.hands[0].at = {0.3f, -0.5f, 0.1f};
    pose.hands[Left].at = {-0.3f, -0.5f, 0.1f};
    pose.headTurn = {0, 2, 3};
    Model model = Sit(hero, hair, pose);
    // Needs no Bind, unlike wrinkles, since Moustache shapes it on the head bone.
    model.Add("hair", {"hair", brown}, Moustache(hero, 0.062f, 0.014f));
    return model;
}

Model Guard() {
    Color brown = Rgb(0x8E5B33);
    Hero hero("Guard", {.height = 1.78f, .shoulders = 1.08f, .girth = 1.08f, .head = 1.18f}, false,
              {.skin = Rgb(0xF0C09A), .hair = brown, .eyes = Blue, .brows = Rgb(0x6A4226)});
    const Tailor& tailor = hero.tailor;
    hero.Wear(tailor.Trousers({{0.3f, 0.008f, Slate}, {1.05f, 0.018f, Leather}, {2}}));
    hero.Wear(tailor.Skirt({{0.02f, 0.02f, DeepBlue, 0.04f}, {0.42f, 0.062f, Gold}, {0.45f}}));
    hero.Wear(tailor.Trunk({{0.34f, 0.018f, DeepBlue},
                            {0.38f, 0.03f, DarkLeather},
                            {0.44f, 0.02f, DeepBlue},
                            {0.9f, 0.018f, Gold},
                            {0.93f, 0.014f, Steel, 0.012f},
                            {1.05f}}));
    // Long sleeves reach to 1.9 and the gloves are leather, so no bare arms or hands are made for
    // him.
    hero.Wear(tailor.Sleeves({{-0.25f, 0.012f, Iron}, {1.1f, 0.02f, Leather}, {1.8f, 0.024f, DarkLeather}, {1.9f}}));
    hero.Wear(tailor.Gloves(Leather, 0.003f));
    hero.Wear(tailor.Shoes(DarkLeather, 0.006f));
    hero.WearPair(hero.Pauldron(1.1f, Steel, Gold), UpperArm);
    // The village's sun on his chest.
    Solid sun = Turned({{0.034f, 0}, {0.03f, 0.008f}, {0, 0.012f}}, 16, Gold);
    for (int i = 0; i < 8; ++i) {
        // A ray is a small pointed cone that stands upright. The first Place lays it down and the
        // second spins it around the disc by 45 degrees a step, so the fourth ray points to 135.
        // In one Place, the order of the two turns would be left to that call. Rays begin at
        // 0.045, a little outside the disc's 0.034.
        sun.Add(Turned({{0.009f, 0.045f}, {0, 0.075f}}, 4, Gold)
                    .Place({}, {90, 0, 0})
                    .Place({}, {0, static_cast<float>(i) * 45, 0}));
    }
    // The sun was made lying flat, and 84 degrees stand it up against the chest with a slight
    // lean.
    hero.Wear(sun.Place(hero.At(Neck, {0, -0.2f, 0.152f}), {84, 0, 0}), Chest);
    Solid helmet = Turned({{0.11f, -0.012f},
                           {0.158f, -0.03f},
                           {0.161f, -0.022f},
                           {0.131f, 0.008f},
                           {0.13f, 0.02f},
                           {0.12f, 0.06f},
                           {0.088f, 0.1f},
                           {0.045f, 0.12f},
                           {0, 0.126f}},
                          24, Steel);
    // The band reaches out to 0.137, beyond the shell's 0.131, so that it stays visible. The comb
    // that follows is drawn sideways and then turned by 90 degrees. Its ends at 0.124 lie just
    // within the shell, and its top at 0.158 rises 0.032 above it.
    helmet.Add(Turned({{0.13f, 0.004f}, {0.137f, 0.008f}, {0.136f, 0.022f}, {0.126f, 0.026f}}, 24, Gold));
    // A comb from front to back.
    helmet.Add(Slice({{0.124f, 0.04f},
                      {0.118f, 0.09f},
                      {0.07f, 0.14f},
                      {0, 0.158f},
                      {-0.07f, 0.14f},
                      {-0.118f, 0.09f},
                      {-0.124f, 0.04f}},
                     0.014f, Gold)
                   .Place({}, {0, 90, 0}));
    hero.WearHat(helmet.Place(hero.Head(0, 0.07f, -0.01f), {-8, 0, 0}, Vector3{1, 1, 1.06f} * tailor.Size()));

    Clay hair = hero.Scalp(0.056f);
    for (float side : {-1.0f, 1.0f}) {
        // Short hair before the ears, which shows below the rim of the helmet.
        hair.Add(Limb(hero.Head(side * 0.092f, 0.04f, 0.015f), 0.022f, hero.Head(side * 0.094f, -0.03f, 0.02f), 0.014f),
                 0.02f);
    }
    Pose pose = AtEase();
    pose.headTurn = {-1, 0, 0};
    Model model = Sit(hero, hair, pose);
    model.Add("hair", {"hair", brown}, Moustache(hero, 0.05f, 0.009f));
    return model;
}

// With the keys of all who trust her.
Model Keeper() {
    Color red = Rgb(0xB5562C);
    Hero hero("Keeper", {.height = 1.7f, .shoulders = 1.02f, .girth = 1.14f, .head = 1.16f}, true,
              {.skin = Rgb(0xF3C7A5), .hair = red, .eyes = Leaf, .brows = Rgb(0x8A4020), .accent = Leather});
    const Tailor& tailor = hero.tailor;
    Color dress = DeepBlue, linen = Parchment;
    hero.Wear(tailor.Trousers({{0.6f, 0.004f, dress}, {2}}));
    hero.Wear(tailor.Skirt({{0.02f, 0.012f, dress, 0.09f}, {0.84f, 0.1f, Leather}, {0.87f, 0.1f, dress}, {0.92f}}));
    hero.Wear(tailor.Trunk({{0.33f, 0.014f, dress},
                            {0.37f, 0.026f, DarkLeather},
                            {0.45f, 0.018f, Leather},
                            {0.86f, 0.014f, linen},
                            {1.04f}}));
    // Ends at 1.08 over bare arms that start at 0.95, for sleeves rolled up to the elbow.
    hero.Wear(tailor.Sleeves({{-0.25f, 0.02f, linen}, {0.9f, 0.034f, linen}, {1.08f}}));
    hero.Skin(tailor.Sleeves({{0.95f, 0, Bare}, {2}}));
    hero.Skin(tailor.Gloves(Bare));
    hero.Wear(tailor.Shoes(DarkLeather));
    Solid puff = Turned({{0, 0.062f}, {0.042f, 0.054f}, {0.07f, 0.02f}, {0.076f, -0.02f}, {0.055f, -0.08f}}, 16, linen);
    // One puff is made and placed at the upper arm, and WearPair takes it for the pair.
    hero.WearPair(puff.Place(hero.At(UpperArm, {0.006f, 0.008f, 0}), {0, 0, -40}), UpperArm);
    Solid keys = Turned({{0.045f, 0}, {0.05f, 0.004f}, {0.055f, 0}, {0.05f, -0.004f}, {0.045f, 0}}, 20, Gold);
    // Three keys hang side by side, 0.028 apart. Each has a shaft that starts near the ring's
    // radius of 0.05 and a bit further out, set 0.008 to one side so that it looks like a key and
    // not a rod.
    for (float x : {-0.028f, 0.0f, 0.028f}) {
        keys.Add(Block({0.01f, 0.1f, 0.008f}, PaleGold, 0.002f).Place({x, 0, 0.048f}, {90, 0, 0}));
        keys.Add(Block({0.022f, 0.018f, 0.008f}, PaleGold, 0.002f).Place({x + 0.008f, 0, 0.125f}, {90, 0, 0}));
    }
    // Worn on the hips and not the chest, so the keys stay with the belt when the upper body
    // turns.
    hero.Wear(keys.Place(hero.At(Hips, {0.12f, -0.02f, 0.2f}), {78, 20, 0}), Hips);

    // A fringe, and a bun on the top.
    Clay hair = hero.Scalp(0.055f);
    hair.Add(Ball(hero.Head(0, 0.165f, -0.03f), Vector3{0.055f, 0.05f, 0.055f}), 0.012f);
    for (float side : {-1.0f, 1.0f}) {
        // Each strand starts 0.02 beyond the middle on the other side, so the two cross and leave
        // no parting. Without the minus sign the hair would part there.
        hair.Add(Limb(hero.Head(side * -0.02f, 0.115f, 0.06f), 0.026f, hero.Head(side * 0.085f, 0.05f, 0.065f), 0.02f),
                 0.02f);
        hair.Add(Limb(hero.Head(side * 0.095f, 0.04f, 0.03f), 0.02f, hero.Head(side * 0.1f, -0.05f, 0.02f), 0.012f),
                 0.02f);
    }
    Pose pose = AtEase();
    pose.headTurn = {0, 0, -2};
    return Sit(hero, hair, pose);
}

// Who brings the newcomers.
Model Ferryman() {
    Color grey = Rgb(0xC9C4BA), straw = Rgb(0xDDBB74);
    Hero hero("Ferryman", {.height = 1.76f, .shoulders = 1.14f, .girth = 1.16f, .arms = 1.1f, .head = 1.16f}, false,
              {.skin = Rgb(0xD69A70), .hair = grey, .eyes = Teal, .brows = Rgb(0x9A948A)});
    const Tailor& tailor = hero.tailor;
    hero.Skin(tailor.Sleeves({{0.9f, 0, Bare}, {2}}));
    hero.Skin(tailor.Gloves(Bare));
    hero.Wear(tailor.Trousers({{0.1f, 0.012f, DeepBlue}, {1.3f, 0.02f, DarkLeather}, {2}}));
    // Built in a loop, as the stripes repeat. Blue begins at 0.36, 0.49, 0.62, 0.75 and 0.88, each
    // 0.05 wide, with 0.08 of ivory after it. The last ivory band runs from 0.93 to the end at
    // 1.03. Blue stands off by 0.001 more, so stripes look a little raised.
    std::vector<Band> stripes{{0.3f, 0.014f, Ivory}};
    for (int i = 0; i < 5; ++i) {
        float y = 0.36f + 0.13f * static_cast<float>(i);
        stripes.push_back({y, 0.015f, Blue});
        stripes.push_back({y + 0.05f, 0.014f, Ivory});
    }
    // Only a place, which closes the last stripe. It has to stay the final entry.
    stripes.push_back({1.03f});
    hero.Wear(tailor.Trunk(stripes));
    // The belt, at 0.028, hides the lower edge of the shirt, which begins at 0.3 as well. The
    // ivory band after it is thinner than the shirt and so vanishes below it, which leaves no open
    // edge above the belt.
    hero.Wear(tailor.Trunk({{0.02f, 0.014f, DeepBlue}, {0.3f, 0.028f, DarkLeather}, {0.36f, 0.008f, Ivory}, {0.4f}}));
    hero.Wear(tailor.Sleeves({{-0.25f, -0.02f, Ivory, 0.034f},
                              {0, 0.014f, Ivory, 0.014f},
                              {0.75f, 0.028f, Blue},
                              {0.82f, 0.03f, Ivory},
                              {0.95f}}));
    RoundShoulders(hero, Ivory);
    hero.Wear(tailor.Shoes(DarkLeather, 0.01f));
    Solid scarf =
        Turned({{0.07f, -0.06f}, {0.135f, -0.062f}, {0.145f, -0.025f}, {0.115f, 0.012f}, {0.075f, 0.005f}}, 20, Teal);
    hero.Wear(scarf.Place(hero.At(Neck, {0, 0.01f, 0}), {12, 0, 0}), Chest);
    Solid hat = Turned({{0.118f, -0.008f},
                        {0.228f, -0.034f},
                        {0.232f, -0.024f},
                        {0.134f, 0.008f},
                        {0.13f, 0.05f},
                        {0.11f, 0.1f},
                        {0.06f, 0.118f},
                        {0, 0.12f}},
                       24, straw);
    // A ribbon around the crown. It bulges to 0.139 where the crown is 0.134 wide or less, and
    // sits right above the brim.
    hat.Add(Turned({{0.134f, 0.008f}, {0.139f, 0.012f}, {0.136f, 0.036f}, {0.13f, 0.04f}}, 24, DeepBlue));
    hero.WearHat(hat.Place(hero.Head(0, 0.066f, -0.01f), {-10, 0, 3}, Vector3{1, 1, 1.06f} * tailor.Size()));

    // A short beard.
    Clay hair = hero.Scalp(0.06f);
    // Smaller than the Miner's and without his limb down from the chin, which keeps it short.
    hair.Add(Ball(hero.Head(0, -0.125f, 0.055f), Vector3{0.062f, 0.05f, 0.048f} * tailor.Size()), 0.03f);
    for (float side : {-1.0f, 1.0f}) {
        hair.Add(Limb(hero.Head(side * 0.094f, 0.01f, 0.01f), 0.02f, hero.Head(side * 0.07f, -0.095f, 0.045f), 0.032f),
                 0.03f);
    }
    Pose pose = AtEase();
    pose.hands[0].at = {0.3f, -0.5f, 0.1f};
    pose.hands[Left].at = {-0.3f, -0.5f, 0.1f};
    pose.headTurn = {0, 3, -3};
    Model model = Sit(hero, hair, pose);
    model.Add("hair", {"hair", grey}, Moustache(hero, 0.055f, 0.012f));
    return model;
}

// Who prays for what the dead have lost. Her pendant is a tear.
Model Chaplain() {
    Color gold = Rgb(0xE6C67A);
    Hero hero("Chaplain", {.height = 1.73f, .shoulders = 0.95f, .girth = 0.95f, .head = 1.16f}, true,
              {.skin = Rgb(0xF6D3B8), .hair = gold, .eyes = Teal, .brows = Rgb(0xB8944C), .accent = Teal});
    const Tailor& tailor = hero.tailor;
    Color robe = Ivory, sash = Rgb(0x2C7C86);
    hero.Wear(tailor.Trousers({{0.6f, 0.004f, robe}, {2}}));
    // The sash color returns at the hem, the waist, the cuffs and the shawl, so one variable
    // changes it everywhere.
    hero.Wear(tailor.Skirt({{0.02f, 0.012f, robe, 0.1f}, {0.8f, 0.116f, sash}, {0.86f, 0.116f, Gold}, {0.9f}}));
    hero.Wear(tailor.Trunk({{0.33f, 0.014f, robe}, {0.37f, 0.022f, sash}, {0.43f, 0.01f, robe}, {1.04f}}));
    hero.Wear(tailor.Sleeves(
        {{0.2f, 0.014f, robe, 0.012f}, {1, 0.026f, robe, 0.05f}, {1.7f, 0.08f, sash}, {1.78f, 0.08f, Gold}, {1.84f}}));
    hero.Skin(tailor.Sleeves({{1.6f, 0, Bare}, {2}}));
    hero.Skin(tailor.Gloves(Bare));
    hero.Wear(tailor.Shoes(Leather, 0.004f));
    hero.Wear(Shawl(hero, sash, Gold), Chest);
    // The outline starts and ends at radius 0 and so closes at both ends. It is widest near the
    // bottom and thins towards the top, where a small gold ring at 0.03 to 0.042 wraps the tip.
    Solid tear = Turned({{0, -0.032f}, {0.02f, -0.022f}, {0.024f, -0.008f}, {0.012f, 0.016f}, {0, 0.036f}}, 16, Teal);
    tear.Add(Turned({{0.008f, 0.03f}, {0.012f, 0.036f}, {0.008f, 0.042f}}, 12, Gold));
    // A tear already stands upright, so unlike flat jewels it needs only a lean of 16 degrees, to
    // lie along the slope of the shawl.
    hero.Wear(tear.Place(hero.At(Neck, {0, -0.13f, 0.19f}), {-16, 0, 0}), Chest);

    // Parted in the middle, with a long strand on either side.
    Clay hair = hero.Scalp(0.05f);
    for (float side : {-1.0f, 1.0f}) {
        hair.Add(Limb(hero.Head(side * 0.01f, 0.118f, 0.06f), 0.026f, hero.Head(side * 0.09f, 0.04f, 0.06f), 0.024f),
                 0.02f);
        hair.Add(Limb(hero.Head(side * 0.096f, 0.04f, 0.03f), 0.026f, hero.Head(side * 0.108f, -0.11f, 0.03f), 0.026f),
                 0.03f);
        hair.Add(Limb(hero.Head(side * 0.108f, -0.11f, 0.03f), 0.026f, hero.Head(side * 0.1f, -0.26f, 0.08f), 0.012f),
                 0.03f);
        // Broad hair behind the neck, which closes the view between the two long strands.
        hair.Add(Limb(hero.Head(side * 0.05f, 0.03f, -0.08f), 0.06f, hero.Head(side * 0.06f, -0.16f, -0.08f), 0.046f),
                 0.05f);
    }
    Pose pose = AtEase();
    pose.hands[0] = {{0.05f, -0.44f, 0.2f}};
    pose.hands[Left] = {{-0.05f, -0.42f, 0.22f}};
    pose.headTurn = {4, 0, 2};
    return Sit(hero, hair, pose);
}

// Who looks after the guilds' halls. He wears a chain with their seal.
Model Steward() {
    Color grey = Rgb(0x8D8A92);
    Hero hero("Steward", {.height = 1.84f, .shoulders = 1.02f, .girth = 0.98f, .head = 1.14f}, false,
              {.skin = Rgb(0xEBBE9C), .hair = grey, .eyes = Iron, .brows = Rgb(0x67646C)});
    const Tailor& tailor = hero.tailor;
    Color coat = Rgb(0x27406F), lining = DarkRed;
    hero.Wear(tailor.Trousers({{0.1f, 0.008f, Night}, {1.2f, 0.014f, DarkLeather}, {2}}));
    hero.Wear(tailor.Skirt({{0.02f, 0.018f, coat, 0.06f}, {0.6f, 0.08f, Gold}, {0.64f}}));
    hero.Wear(tailor.Trunk({{0.33f, 0.016f, coat}, {0.38f, 0.028f, lining}, {0.45f, 0.016f, coat}, {1.04f}}));
    // The gold trim and the lining stand off equally far, at 0.034, so they read as one
    // turned-back cuff.
    hero.Wear(tailor.Sleeves(
        {{-0.25f, 0.014f, coat}, {0.9f, 0.02f, coat}, {1.56f, 0.034f, Gold}, {1.6f, 0.034f, lining}, {1.78f}}));
    hero.Skin(tailor.Gloves(Bare));
    hero.Wear(tailor.Shoes(DarkLeather, 0.004f));
    RoundShoulders(hero, coat);
    hero.Wear(Shawl(hero, lining, Gold), Chest);
    Solid seal = Turned({{0.042f, 0}, {0.04f, 0.01f}, {0.03f, 0.012f}}, 16, Gold);
    // The blue field begins at the gold rim's inner radius of 0.03, slightly lower than the rim,
    // and bulges to 0.014 in the middle.
    seal.Add(Turned({{0.03f, 0.01f}, {0, 0.014f}}, 16, DeepBlue));
    // At this height the shawl is about 0.19 deep, so the seal rests on its surface. It goes with
    // the chest, as the shawl does.
    hero.Wear(seal.Place(hero.At(Neck, {0, -0.17f, 0.19f}), {78, 0, 0}), Chest);

    // With a pointed beard.
    Clay hair = hero.Scalp(0.056f);
    // A single limb that narrows from 0.026 to 0.01 makes the point. No strands join it to the
    // hair, so the cheeks stay bare.
    hair.Add(Limb(hero.Head(0, -0.115f, 0.07f), 0.026f, hero.Head(0, -0.175f, 0.085f), 0.01f), 0.02f);
    for (float side : {-1.0f, 1.0f}) {
        hair.Add(Limb(hero.Head(side * 0.092f, 0.05f, 0.01f), 0.024f, hero.Head(side * 0.096f, -0.03f, 0), 0.014f),
                 0.02f);
    }
    Pose pose = AtEase();
    pose.hands[0] = {{0.05f, -0.44f, 0.2f}};
    pose.hands[Left] = {{-0.05f, -0.42f, 0.22f}};
    pose.headTurn = {-2, 0, 2};
    Model model = Sit(hero, hair, pose);
    model.Add("hair", {"hair", grey}, Moustache(hero, 0.05f, 0.009f));
    return model;
}

}

std::vector<Model> MakeVillagers() {
    // Callers get the models in this order, with the merchants after these eight.
    std::vector<Model> villagers{Elder(), Sage(), Miner(), Guard(), Keeper(), Ferryman(), Chaplain(), Steward()};
    // Moves the merchants out of the temporary list, which spares a copy of their meshes.
    std::ranges::move(MakeMerchants(), std::back_inserter(villagers));
    return villagers;
}

}
