/*
 * Models seven villagers, each in a function of its own that shares no state with the others. A
 * Hero is set up with proportions and colors, then dressed in layers, where a larger distance from
 * the body puts a garment outside another. Hair is shaped as Clay on top of the scalp and has to
 * be finished before Sit, which turns hero, hair and pose into the Model. Moustaches, glasses and
 * wrinkles are added to that Model afterwards. The helpers at the top hold the clothes and hair
 * that several villagers have in common.
 */
#include "demo/tools/art/Merchants.h"

#include "demo/tools/art/VillagerParts.h"

namespace engine::art {

using namespace palette;

namespace {

// A gown down to the ground, held by a belt.
void WearGown(Hero& hero, Color cloth, Color belt, Color hem) {
    // Each row of a garment tells where a band begins, how far it stands off the body and its
    // color; the last row just ends the garment. The belt below thus goes from 0.38 to 0.44 of the
    // trunk, and stands off by 0.026 where the cloth has 0.014.
    const Tailor& tailor = hero.tailor;
    hero.Wear(tailor.Trousers({{0.6f, 0.004f, cloth}, {2}}));
    // The hem has the same distance as the cloth below it, 0.104, so it is a stripe in the gown
    // and not a ridge. The trousers can start as low as 0.6, since the skirt hides the legs above.
    hero.Wear(tailor.Skirt({{0.02f, 0.012f, cloth, 0.09f}, {0.85f, 0.104f, hem}, {0.885f, 0.104f, cloth}, {0.92f}}));
    hero.Wear(tailor.Trunk({{0.33f, 0.014f, cloth}, {0.38f, 0.026f, belt}, {0.44f, 0.014f, cloth}, {1.03f}}));
    hero.Wear(tailor.Shoes(DarkLeather));
}

// Up to the elbow, above bare hands.
void RollUpSleeves(Hero& hero, Color shirt) {
    const Tailor& tailor = hero.tailor;
    // Bare skin starts at 0.8 and the shirt ends at 0.95. The overlap keeps a gap from showing at
    // the edge of the sleeve.
    hero.Skin(tailor.Sleeves({{0.8f, 0, Bare}, {2}}));
    hero.Skin(tailor.Gloves(Bare));
    hero.Wear(tailor.Sleeves({{-0.25f, -0.02f, shirt, 0.034f},
                              {0, 0.014f, shirt, 0.01f},
                              {0.8f, 0.03f, Times(shirt, Rgb(0xE8E0D8))},
                              {0.95f}}));
    RoundShoulders(hero, shirt);
}

void WearApron(Hero& hero, Color apron, Color strap) {
    const Tailor& tailor = hero.tailor;
    // The apron stands off by at least 0.02, so it has to go over a shirt that lies closer, such
    // as the Merchant's with 0.012.
    hero.Wear(tailor.Trunk({{0.28f, 0.026f, apron}, {0.42f, 0.034f, strap}, {0.47f, 0.024f, apron}, {0.74f}}));
    hero.Wear(tailor.Skirt({{0.02f, 0.02f, apron, 0.04f}, {0.42f}}));
    for (float side : {-1.0f, 1.0f}) {
        // The angle 90 is the front. The straps start at 52 and 128 degrees, go over the shoulders
        // and end at -50, which is 310, and at 230, both on the back, without crossing.
        hero.Wear(tailor.Ribbon({{0.66f, 90 - side * 38}, {0.94f, 90 - side * 52}, {0.72f, 90 - side * 140}}, 0.04f,
                                0.03f, strap));
    }
}

// Down the sides of the face.
void AddSideburns(const Hero& hero, Clay& hair) {
    for (float side : {-1.0f, 1.0f}) {
        // x is mirrored by `side`. The lock gets thinner on its way down, from 0.022 to 0.013.
        hair.Add(
            Limb(hero.Head(side * 0.093f, 0.04f, 0.012f), 0.022f, hero.Head(side * 0.094f, -0.035f, 0.018f), 0.013f),
            0.02f);
    }
}

// From a parting to the temples, and on to the ears.
void AddFringe(const Hero& hero, Clay& hair, float parting) {
    for (float side : {-1.0f, 1.0f}) {
        // Both strands start at the same point, so a `parting` other than 0 makes one side longer
        // than the other. With 0 they mirror each other.
        hair.Add(Limb(hero.Head(parting, 0.116f, 0.058f), 0.026f, hero.Head(side * 0.086f, 0.048f, 0.064f), 0.021f),
                 0.02f);
        // This lock begins about 0.036 from the end of the strand above. Both are 0.021 thick
        // there, so they run into each other.
        hair.Add(Limb(hero.Head(side * 0.095f, 0.04f, 0.03f), 0.021f, hero.Head(side * 0.1f, -0.05f, 0.015f), 0.014f),
                 0.02f);
    }
}

// Has something for everybody: a flat cap, an apron and a good lunch.
Model Merchant() {
    Color brown = Rgb(0x5E3D26);
    Hero hero("Merchant", {.height = 1.72f, .shoulders = 1.1f, .girth = 1.26f, .head = 1.18f}, false,
              {.skin = Rgb(0xF1BD96), .hair = brown, .eyes = Leaf, .brows = Rgb(0x46301F)});
    hero.Wear(hero.tailor.Trousers({{0.1f, 0.012f, DarkLeather}, {2}}));
    hero.Wear(hero.tailor.Trunk({{0.3f, 0.012f, Ivory}, {1.03f}}));
    RollUpSleeves(hero, Ivory);
    WearApron(hero, DeepLeaf, Leather);
    hero.Wear(hero.tailor.Shoes(Leather, 0.006f));
    // Points of a profile are a distance from the axis and a height. This one ends at distance 0,
    // which closes the top; the head fills the opening below.
    Solid cap =
        Turned({{0.12f, -0.012f}, {0.127f, -0.004f}, {0.162f, 0.034f}, {0.152f, 0.056f}, {0.08f, 0.072f}, {0, 0.076f}},
               24, Leather);
    // The button starts at 0.072, below the top of the cap at 0.076, so that it sits in the cloth
    // and does not float.
    cap.Add(Turned({{0, 0.072f}, {0.014f, 0.078f}, {0.012f, 0.088f}, {0, 0.092f}}, 12, Gold));
    // The hat is made around its own origin and then put on the head. Its size follows the
    // tailor's, and 1.06 stretches it from front to back.
    hero.WearHat(cap.Place(hero.Head(0, 0.072f, 0), {4, 0, 7}, Vector3{1, 1, 1.06f} * hero.tailor.Size()));
    Clay hair = hero.Scalp(0.058f);
    AddSideburns(hero, hair);
    Pose pose = AtEase();
    pose.headTurn = {0, 2, 4};
    Model model = Sit(hero, hair, pose);
    // The moustache comes after Sit because it is a solid of its own and not part of the clay.
    // Being in the hair's mesh and material, it joins a part of that kind if the model has one.
    model.Add("hair", {"hair", brown}, Moustache(hero, 0.07f, 0.013f));
    return model;
}

// Tries on herself what she sells.
Model Armourer() {
    Hero hero("Armourer", {.height = 1.76f, .shoulders = 1.1f, .girth = 1.04f, .arms = 1.06f, .head = 1.14f}, true,
              {.skin = Rgb(0xE2A880), .hair = Rgb(0xD99A4A), .eyes = Blue, .brows = Rgb(0x9A6428), .accent = Red});
    const Tailor& tailor = hero.tailor;
    // The bare arm reaches up to 0.3, under the short red sleeve that ends at 0.5, and down below
    // the bracer.
    hero.Skin(tailor.Sleeves({{0.3f, 0, Bare}, {2}}));
    hero.Wear(tailor.Trousers({{0.1f, 0.01f, Slate}, {1.05f, 0.02f, Leather}, {2}}));
    hero.Wear(tailor.Skirt({{0.02f, 0.02f, DarkRed, 0.05f}, {0.36f, 0.07f, Gold}, {0.39f}}));
    // Steel covers the trunk from 0.45 to 0.84, with a gold rim up to 0.87. The cloth at both ends
    // lies closer to the body, so the plate stands out from it.
    hero.Wear(tailor.Trunk({{0.34f, 0.016f, DarkRed},
                            {0.38f, 0.03f, DarkLeather},
                            {0.45f, 0.02f, Steel},
                            {0.84f, 0.022f, Gold},
                            {0.87f, 0.014f, DarkRed},
                            {1.04f}}));
    hero.Wear(tailor.Sleeves({{-0.25f, 0.012f, DarkRed}, {0.5f}}));
    // The distances grow toward the wrist, from 0.018 to 0.026, which makes the bracer flare.
    hero.Wear(tailor.Sleeves({{1.15f, 0.018f, Leather}, {1.3f, 0.022f, Steel}, {1.8f, 0.026f, Gold}, {1.86f}}));
    hero.Wear(tailor.Gloves(Leather, 0.003f));
    hero.Wear(tailor.Shoes(DarkLeather, 0.006f));
    hero.WearPair(hero.Pauldron(1.15f, Steel, Gold), UpperArm);
    // The profile has no inner side, because the head hides it.
    Solid band = Turned({{0.122f, -0.014f}, {0.129f, -0.01f}, {0.129f, 0.01f}, {0.122f, 0.014f}}, 24, Red);
    hero.WearHat(band.Place(hero.Head(0, 0.062f, -0.012f), {-14, 0, 0}, Vector3{1, 1, 1.09f} * tailor.Size()));

    // A braid over the shoulder.
    Clay hair = hero.Scalp(0.05f);
    AddFringe(hero, hair, 0.03f);
    // Each ball is lower, further out and further to the front than the one before, and smaller by
    // 6% of the first. The last, with `down` at 5, is at (0.145, -0.285, 0.09) and has 0.7 of the
    // first one's size.
    for (int i = 0; i < 6; ++i) {
        float down = static_cast<float>(i);
        hair.Add(Ball(hero.Head(0.085f + 0.012f * down, -0.06f - 0.045f * down, -0.02f + 0.022f * down),
                      Vector3{0.034f, 0.032f, 0.034f} * (1 - 0.06f * down)),
                 0.006f);
    }
    Pose pose = AtEase();
    pose.headTurn = {-2, 0, 2};
    return Sit(hero, hair, pose);
}

// Has read them all.
Model Bookseller() {
    Color white = Rgb(0xDAD6D0);
    Hero hero("Bookseller", {.height = 1.74f, .shoulders = 0.94f, .girth = 0.92f, .head = 1.18f}, false,
              {.skin = Rgb(0xEFC8AA), .hair = white, .eyes = Slate, .brows = Rgb(0xB0AAA2)});
    const Tailor& tailor = hero.tailor;
    WearGown(hero, Rgb(0x2F5D62), Leather, Gold);
    // The sleeve widens from 0.012 at the upper arm to 0.07 at the cuff. One can look into it
    // there, so the bare arm below starts at 1.6, well inside.
    hero.Wear(
        tailor.Sleeves({{0.2f, 0.012f, Rgb(0x2F5D62), 0.02f}, {1.66f, 0.07f, Gold}, {1.7f, 0.07f, Night}, {1.8f}}));
    hero.Skin(tailor.Sleeves({{1.6f, 0, Bare}, {2}}));
    hero.Skin(tailor.Gloves(Bare));
    hero.Wear(Shawl(hero, Rgb(0x1F4146), Gold), Chest);
    Solid cap = Turned({{0.124f, -0.006f}, {0.13f, 0.002f}, {0.126f, 0.05f}, {0.1f, 0.072f}, {0, 0.08f}}, 24, DarkRed);
    // The band begins at the cap's own point (0.13, 0.002) and stands out a little from there, so
    // it follows the edge closely.
    cap.Add(Turned({{0.13f, 0.002f}, {0.135f, 0.006f}, {0.133f, 0.02f}, {0.128f, 0.024f}}, 24, Gold));
    // A negative first angle tips the top of the hat backward, which leaves the forehead free.
    hero.WearHat(cap.Place(hero.Head(0, 0.068f, -0.016f), {-10, 0, 0}, Vector3{1, 1, 1.06f} * tailor.Size()));

    // A pointed beard.
    Clay hair = hero.Scalp(0.062f);
    AddSideburns(hero, hair);
    // Nearly a point at its lower end: the radius falls from 0.032 to 0.006.
    hair.Add(Limb(hero.Head(0, -0.118f, 0.082f), 0.032f, hero.Head(0, -0.24f, 0.1f), 0.006f), 0.02f);
    Pose pose = AtEase();
    pose.headTurn = {5, 3, -2};
    Model model = Sit(hero, hair, pose);
    // Glasses and wrinkles are bound to the head, so that they turn with it. They have the same
    // mesh and material name, so Model::Add makes them one part.
    model.Add("face", {"eye"}, Glasses(hero, Gold).Bind(FigureBone::Head));
    model.Add("face", {"eye"}, Wrinkles(hero, Rgb(0xC08A68)).Bind(FigureBone::Head));
    model.Add("hair", {"hair", white}, Moustache(hero, 0.045f, 0.009f));
    return model;
}

// Comes from far away, and so do his goods.
Model Trader() {
    Color black = Rgb(0x2A2220), coat = Violet;
    Hero hero("Trader", {.height = 1.82f, .shoulders = 1.04f, .girth = 1.04f, .head = 1.14f}, false,
              {.skin = Rgb(0xB97F56), .hair = black, .eyes = Rgb(0x6B4A2A), .brows = black});
    const Tailor& tailor = hero.tailor;
    WearGown(hero, coat, Gold, Gold);
    hero.Wear(tailor.Sleeves({{-0.25f, 0.014f, coat, 0.014f}, {1.2f, 0.04f, Gold}, {1.25f, 0.02f, Ivory}, {1.84f}}));
    hero.Skin(tailor.Gloves(Bare));
    RoundShoulders(hero, coat);
    for (float side : {-1.0f, 1.0f}) {
        // The two trims start close together, at 80 and 100 degrees, and spread to 38 and 142 at
        // the shoulders, like the edges of an open collar.
        hero.Wear(tailor.Ribbon({{0.46f, 90 - side * 10}, {0.8f, 90 - side * 26}, {1, 90 - side * 52}}, 0.035f, 0.024f,
                                Gold));
    }
    // Cloth wound around the head, and a jewel that holds it.
    Solid turban =
        Turned({{0.122f, -0.03f}, {0.14f, -0.01f}, {0.142f, 0.05f}, {0.118f, 0.1f}, {0, 0.12f}}, 24, Parchment);
    for (int i = 0; i < 4; ++i) {
        // The folds shrink faster the higher they are: the radii are 0.128, 0.1195, 0.094 and
        // 0.0515. A fifth would get a radius below 0, so more folds need another formula.
        float up = static_cast<float>(i), radius = 0.128f - 0.017f * up * up * 0.5f;
        Solid fold = Turned({{radius - 0.03f, -0.022f},
                             {radius + 0.016f, -0.018f},
                             {radius + 0.026f, 0.002f},
                             {radius + 0.012f, 0.022f},
                             {radius - 0.04f, 0.026f}},
                            24, i % 2 ? Ivory : Parchment);
        // Odd and even folds tilt in opposite directions and differ in color, which makes separate
        // rings look like one wound cloth.
        turban.Add(fold.Place({0, 0.034f * up, 0}, {i % 2 ? 7.0f : -5.0f, 0, i % 2 ? 6.0f : -6.0f}));
    }
    turban.Add(Turned({{0.075f, 0.1f}, {0.05f, 0.135f}, {0, 0.148f}}, 20, coat));
    // Turned upright like everything else, the jewel is tipped by 80 degrees to face the front.
    turban.Add(Turned({{0.024f, 0}, {0.02f, 0.012f}, {0, 0.016f}}, 8, Red).Place({0, 0.036f, 0.146f}, {80, 0, 0}));
    hero.WearHat(turban.Place(hero.Head(0, 0.066f, -0.01f), {-9, 0, 0}, Vector3{1, 1, 1.06f} * tailor.Size()));

    Clay hair = hero.Scalp(0.056f);
    hair.Add(Ball(hero.Head(0, -0.125f, 0.058f), Vector3{0.056f, 0.04f, 0.044f} * tailor.Size()), 0.03f);
    for (float side : {-1.0f, 1.0f}) {
        // Joins the hair beside the ears to the beard at the chin. The strand gets thicker on the
        // way, from 0.016 to 0.024.
        hair.Add(Limb(hero.Head(side * 0.094f, 0.01f, 0.01f), 0.016f, hero.Head(side * 0.066f, -0.1f, 0.045f), 0.024f),
                 0.03f);
    }
    Pose pose = AtEase();
    pose.headTurn = {-3, -2, 0};
    Model model = Sit(hero, hair, pose);
    model.Add("hair", {"hair", black}, Moustache(hero, 0.06f, 0.009f));
    return model;
}

// Nothing is too worn for her.
Model Dealer() {
    Color grey = Rgb(0x9C9790);
    Hero hero("Dealer", {.height = 1.64f, .shoulders = 0.92f, .girth = 0.96f, .head = 1.18f}, true,
              {.skin = Rgb(0xE6B48E), .hair = grey, .eyes = Leaf, .brows = Rgb(0x6E6860), .accent = Orange});
    const Tailor& tailor = hero.tailor;
    Color dress = Rgb(0x8A4B3A);
    WearGown(hero, dress, DarkLeather, Orange);
    hero.Wear(tailor.Sleeves({{0.2f, 0.014f, dress}, {0.9f, 0.03f, dress}, {1.08f}}));
    // Skin begins at 0.95, under the sleeve that ends at 1.08.
    hero.Skin(tailor.Sleeves({{0.95f, 0, Bare}, {2}}));
    hero.Skin(tailor.Gloves(Bare));
    hero.Wear(Shawl(hero, Orange, DarkRed), Chest);
    Solid purse =
        Turned({{0, -0.07f}, {0.05f, -0.055f}, {0.062f, -0.02f}, {0.03f, 0.03f}, {0.042f, 0.05f}}, 14, Leather);
    // The string goes around the neck of the purse, which is narrowest at a height of 0.03, the
    // middle of the string.
    purse.Add(Turned({{0.031f, 0.024f}, {0.037f, 0.03f}, {0.031f, 0.036f}}, 14, Gold));
    hero.Wear(purse.Place(hero.At(Hips, {0.14f, -0.06f, 0.17f})), Hips);
    // A scarf around the hair, knotted behind.
    Solid scarf =
        Turned({{0.125f, -0.03f}, {0.134f, -0.022f}, {0.136f, 0.02f}, {0.118f, 0.062f}, {0.07f, 0.094f}, {0, 0.104f}},
               24, Red);
    for (float side : {-1.0f, 1.0f}) {
        // The tails are made standing up. The turn by 200 degrees lets them hang down and a little
        // backward, and `side` spreads them apart.
        scarf.Add(Turned({{0, 0}, {0.026f, 0.03f}, {0.03f, 0.09f}, {0, 0.1f}}, 8, DarkRed)
                      .Place({0, -0.02f, -0.13f}, {200, 0, side * 24}));
    }
    hero.WearHat(scarf.Place(hero.Head(0, 0.056f, -0.016f), {-16, 0, 0}, Vector3{1, 1, 1.06f} * tailor.Size()));

    Clay hair = hero.Scalp(0.054f);
    AddFringe(hero, hair, 0);
    Pose pose = AtEase();
    pose.headTurn = {3, -2, 4};
    Model model = Sit(hero, hair, pose);
    model.Add("face", {"eye"}, Wrinkles(hero, Rgb(0xB98460)).Bind(FigureBone::Head));
    return model;
}

// Brings the festival with him.
Model Showman() {
    Hero hero("Showman", {.height = 1.7f, .shoulders = 0.96f, .girth = 0.96f, .head = 1.2f}, false,
              {.skin = Rgb(0xF5CBA8), .hair = Rgb(0xC8642E), .eyes = Teal, .brows = Rgb(0x94421C)});
    const Tailor& tailor = hero.tailor;
    hero.Wear(tailor.Trousers({{0.1f, 0.03f, Teal}, {1.1f, 0.014f, Ivory}, {2}}));
    hero.Wear(tailor.Skirt({{0.02f, 0.02f, Orange, 0.07f}, {0.3f, 0.09f, Gold}, {0.33f}}));
    hero.Wear(tailor.Trunk({{0.32f, 0.016f, Orange}, {0.38f, 0.026f, Gold}, {0.43f, 0.016f, Orange}, {1.03f}}));
    // The same angle at all three heights gives a straight stripe down the front.
    hero.Wear(tailor.Ribbon({{0.45f, 90}, {0.7f, 90}, {0.98f, 90}}, 0.05f, 0.024f, Teal));
    hero.Wear(tailor.Sleeves({{-0.25f, 0.014f, Teal, 0.02f}, {0.9f, 0.04f, Gold}, {0.96f, 0.012f, Orange}, {1.84f}}));
    hero.Skin(tailor.Gloves(Bare));
    hero.Wear(tailor.Shoes(Red, 0.008f));
    RoundShoulders(hero, Teal);
    // A ruff, and a hat with two tails and their bells.
    for (int i = 0; i < 14; ++i) {
        // The pieces are about 25.7 degrees apart. Their number has to be even, or two of the same
        // color would meet where the circle closes.
        float angle = static_cast<float>(i) * 360 / 14;
        // The piece is first tipped outward and then turned around the neck. In the other order,
        // each would tip toward the same side. It is worn on the chest, so the ruff stays in place
        // when the head turns.
        hero.Wear(Turned({{0, 0.05f}, {0.028f, 0.075f}, {0.024f, 0.13f}, {0, 0.14f}}, 8, i % 2 ? Ivory : PaleGold)
                      .Place({}, {84, 0, 0})
                      .Place(hero.At(Neck, {0, -0.012f, 0.01f}), {0, angle, 0}, {1, 1, 0.86f}),
                  Chest);
    }
    Solid hat = Turned({{0.122f, -0.012f}, {0.138f, -0.008f}, {0.14f, 0.012f}, {0.126f, 0.02f}}, 24, Gold);
    hat.Add(Turned({{0.128f, 0.012f}, {0.128f, 0.05f}, {0.09f, 0.1f}, {0, 0.118f}}, 24, Orange));
    for (float side : {-1.0f, 1.0f}) {
        // Gives one ring of a tail, with x and color chosen by `side`, so one list of hoops serves
        // both tails.
        auto hoop = [&](float x, float y, float radius) {
            return Hoop{{side * x, y, 0}, {radius, radius}, side < 0 ? Teal : Orange};
        };
        hat.Add(Tube({hoop(0.03f, 0.06f, 0.075f), hoop(0.11f, 0.125f, 0.052f), hoop(0.185f, 0.11f, 0.032f),
                      hoop(0.225f, 0.045f, 0.012f)},
                     12));
        // The bell reaches up to 0.048 and the tail ends at 0.045, so the tip is hidden in it.
        hat.Add(Turned({{0, -0.02f}, {0.02f, 0}, {0, 0.02f}}, 10, Gold).Place({side * 0.23f, 0.028f, 0}));
    }
    hero.WearHat(hat.Place(hero.Head(0, 0.066f, -0.012f), {-8, 0, 0}, Vector3{1, 1, 1.06f} * tailor.Size()));

    Clay hair = hero.Scalp(0.05f);
    AddFringe(hero, hair, -0.03f);
    Pose pose = AtEase();
    pose.headTurn = {-3, 0, -7};
    return Sit(hero, hair, pose);
}

// Carries his shop into the mountain.
Model Peddler() {
    Color dark = Rgb(0x3F3630), coat = Slate;
    Hero hero("Peddler", {.height = 1.78f, .shoulders = 1.06f, .girth = 1.02f, .head = 1.14f}, false,
              {.skin = Rgb(0xD9A27A), .hair = dark, .eyes = Leaf, .brows = dark});
    const Tailor& tailor = hero.tailor;
    hero.Wear(tailor.Trousers({{0.1f, 0.012f, DarkLeather}, {1.15f, 0.022f, Leather}, {2}}));
    hero.Wear(tailor.Skirt({{0.02f, 0.02f, coat, 0.06f}, {0.5f, 0.08f, Leather}, {0.53f}}));
    hero.Wear(tailor.Trunk({{0.32f, 0.016f, coat}, {0.38f, 0.028f, Leather}, {0.44f, 0.016f, coat}, {1.03f}}));
    hero.Wear(tailor.Sleeves({{-0.25f, 0.014f, coat}, {1.7f, 0.026f, Leather}, {1.84f}}));
    hero.Wear(tailor.Gloves(DarkLeather, 0.003f));
    hero.Wear(tailor.Shoes(DarkLeather, 0.01f));
    RoundShoulders(hero, coat);
    hero.Wear(Shawl(hero, DeepLeaf, Leather), Chest);
    for (float side : {-1.0f, 1.0f}) {
        // With 0.034 the straps lie outside the coat and its belt, which stands off by 0.028.
        hero.Wear(tailor.Ribbon({{0.5f, 90 - side * 50}, {0.76f, 90 - side * 42}, {0.96f, 90 - side * 54}}, 0.04f,
                                0.034f, Leather));
    }
    // His pack, with a rolled blanket on top.
    Solid pack = Block({0.4f, 0.44f, 0.2f}, Leather, 0.05f);
    pack.Add(Block({0.42f, 0.05f, 0.22f}, DarkLeather, 0.01f).Place({0, 0.28f, 0}));
    // A roll is made upright, 0.54 long, and then laid across the pack by the turn of 90 degrees.
    pack.Add(
        Turned({{0, -0.27f}, {0.075f, -0.27f}, {0.075f, 0.27f}, {0, 0.27f}}, 14, Red).Place({0, 0.5f, 0}, {0, 0, 90}));
    // Behind the back, as z points to the front. Bound to the chest, the pack moves with the
    // trunk.
    hero.Wear(pack.Place(hero.At(Chest, {0, -0.2f, -0.25f})), Chest);
    // The brim droops: its edge at -0.02 is lower than where it starts at the head, at -0.008.
    Solid hat = Turned({{0.118f, -0.008f},
                        {0.2f, -0.02f},
                        {0.204f, -0.01f},
                        {0.134f, 0.008f},
                        {0.124f, 0.07f},
                        {0.07f, 0.13f},
                        {0, 0.15f}},
                       24, DarkLeather);
    hat.Add(Turned({{0.134f, 0.008f}, {0.139f, 0.012f}, {0.135f, 0.034f}, {0.13f, 0.038f}}, 24, Gold));
    hero.WearHat(hat.Place(hero.Head(0, 0.066f, -0.01f), {-8, 0, -4}, Vector3{1, 1, 1.06f} * tailor.Size()));

    Clay hair = hero.Scalp(0.056f);
    AddSideburns(hero, hair);
    Pose pose = AtEase();
    pose.headTurn = {0, 3, 0};
    Model model = Sit(hero, hair, pose);
    model.Add("hair", {"hair", dark}, Moustache(hero, 0.05f, 0.01f));
    return model;
}

}

// Builds every model anew on each call, so a caller who needs them more than once should keep the
// result.
std::vector<Model> MakeMerchants() {
    return {Merchant(), Armourer(), Bookseller(), Trader(), Dealer(), Showman(), Peddler()};
}

}
