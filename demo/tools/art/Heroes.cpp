#include "demo/tools/art/Heroes.h"

#include "demo/tools/art/Hero.h"
#include "demo/tools/art/Palette.h"

namespace engine::art {

using namespace palette;

namespace {

constexpr Color Gold = surfaces::Metal(palette::Gold);
constexpr Color Steel = surfaces::Metal(palette::Steel);
constexpr Color Iron = surfaces::Metal(palette::Iron);

HeroModels Knight() {
    Hero hero("Knight", {.height = 1.78f, .shoulders = 1.08f, .girth = 1.08f, .head = 1.18f}, false,
              {.hair = Rgb(0x8A5A34), .eyes = Blue, .brows = Rgb(0x5A3B22), .accent = DeepBlue});
    const Tailor& tailor = hero.tailor;
    hero.Wear(tailor.Trousers(
        {{0.3f, 0.008f, Slate}, {0.9f, 0.022f, Gold}, {0.98f, 0.018f, Steel}, {1.88f, 0.022f, Gold}, {2}}));
    hero.Wear(tailor.Skirt({{0.02f, 0.012f, DeepBlue, 0.035f}, {0.42f, 0.05f, Gold}, {0.45f}}));
    hero.Wear(tailor.Trunk({{0.36f, 0.022f, DarkLeather},
                            {0.43f, 0.024f, Gold},
                            {0.455f, 0.016f, Steel, 0.012f},
                            {0.89f, 0.014f, Gold},
                            {0.92f, 0.01f, DeepBlue},
                            {1.01f}}));
    hero.Wear(tailor.Sleeves(
        {{-0.25f, 0.01f, DeepBlue}, {1.12f, 0.018f, Gold}, {1.2f, 0.016f, Steel}, {1.85f, 0.02f, Gold}, {1.94f}}));
    hero.Wear(tailor.Gloves(Iron, 0.004f));
    hero.Wear(tailor.Shoes(Steel, 0.006f));
    hero.WearPair(hero.Pauldron(1.12f, Steel, Gold), UpperArm);
    hero.Wear(tailor.Cloak(0.78f, 190, 0.35f, DeepBlue, Rgb(0x1D2F58), Gold));

    Clay hair = hero.Scalp(0.052f);
    hair.Add(Ball(hero.Head(0.035f, 0.125f, 0.055f), {0.06f, 0.035f, 0.05f}));
    hair.Add(Ball(hero.Head(-0.04f, 0.115f, 0.065f), {0.055f, 0.035f, 0.045f}));
    return hero.Finish(hair, Arms::SwordAndShield);
}

HeroModels Warrior() {
    Hero hero("Warrior", {.height = 1.88f, .shoulders = 1.22f, .girth = 1.2f, .arms = 1.12f, .head = 1.14f}, false,
              {.skin = Rgb(0xD9A27C),
               .hair = Rgb(0x9C3F22),
               .eyes = Rgb(0x6B7F3A),
               .brows = Rgb(0x6A2A18),
               .accent = DarkRed});
    const Tailor& tailor = hero.tailor;
    hero.Skin(tailor.Sleeves({{-0.25f, 0, Bare}, {2}}));
    hero.Skin(tailor.Trunk({{0.44f, 0, Bare}, {1.02f}}));
    hero.Skin(tailor.Gloves(Bare));
    hero.Wear(tailor.Trousers({{0.3f, 0.01f, DarkLeather}, {1, 0.028f, Rgb(0x8F7A62)}, {1.12f, 0.016f, Leather}, {2}}));
    hero.Wear(tailor.Skirt({{0.02f, 0.014f, DarkRed, 0.04f}, {0.36f, 0.056f, Iron}, {0.39f}}));
    hero.Wear(tailor.Trunk({{0.31f, 0.034f, Iron}, {0.35f, 0.03f, DarkLeather}, {0.5f, 0.026f, Iron}, {0.54f}}));
    hero.Wear(tailor.Sleeves({{1.1f, 0.014f, Iron}, {1.18f, 0.012f, DarkLeather}, {1.75f, 0.014f, Iron}, {1.85f}}));
    hero.Wear(tailor.Shoes(DarkLeather, 0.01f));
    // A strap across the chest, a plate on one shoulder, and a fur around the neck.
    hero.Wear(tailor.Ribbon({{0.94f, 150}, {0.74f, 90}, {0.5f, 30}}, 0.05f, 0.014f, DarkLeather));
    hero.Wear(hero.Pauldron(1.5f, Iron, DarkRed), UpperArm);
    Clay fur;
    for (int i = 0; i < 12; i++) {
        float angle = static_cast<float>(i) / 12 * 2 * Pi;
        float back = 0.5f - 0.5f * std::sin(angle);
        fur.On(Chest, i % 2 ? Rgb(0x8F7A62) : Rgb(0x6E5B48));
        fur.Add(Ball(hero.At(Neck, {0.16f * std::cos(angle), -0.06f + 0.035f * back, 0.1f * std::sin(angle) - 0.01f}),
                     {0.062f, 0.045f, 0.058f}),
                0.02f);
    }
    hero.Wear(fur.Mesh(0.042f));

    // A mane of pointed locks, and a beard.
    Clay hair = hero.Scalp(0.062f);
    for (float side : {-1.0f, 1.0f}) {
        auto lock = [&](Vector3 from, Vector3 to, float thick) {
            hair.Add(Limb(hero.Head(side * from.x, from.y, from.z), thick, hero.Head(side * to.x, to.y, to.z), 0.006f));
        };
        lock({0.045f, 0.115f, 0.07f}, {0.07f, 0.2f, -0.02f}, 0.04f);
        lock({0.085f, 0.07f, 0.02f}, {0.15f, 0.13f, -0.1f}, 0.042f);
        lock({0.05f, 0.1f, -0.06f}, {0.08f, 0.15f, -0.2f}, 0.055f);
        lock({0.07f, 0.02f, -0.08f}, {0.12f, -0.06f, -0.18f}, 0.055f);
        lock({0.03f, -0.02f, -0.09f}, {0.045f, -0.16f, -0.16f}, 0.055f);
        hair.Add(
            Limb(hero.Head(side * 0.092f, -0.01f, 0.015f), 0.016f, hero.Head(side * 0.058f, -0.095f, 0.058f), 0.028f),
            0.03f);
    }
    hair.Add(Limb(hero.Head(0, 0.12f, 0.08f), 0.035f, hero.Head(0.01f, 0.215f, 0.02f), 0.006f));
    hair.Add(Limb(hero.Head(0, -0.11f, 0.068f), 0.046f, hero.Head(0, -0.17f, 0.08f), 0.012f), 0.03f);
    return hero.Finish(hair, Arms::GreatSword);
}

HeroModels Assassin() {
    Hero hero("Assassin", {.height = 1.68f, .shoulders = 0.92f, .girth = 0.9f, .head = 1.14f}, true,
              {.skin = Rgb(0xEFCBB0), .hair = Rgb(0xD5D3E2), .eyes = Violet, .brows = Rgb(0x77728C), .accent = Violet});
    const Tailor& tailor = hero.tailor;
    Color suit = Rgb(0x3B3350);
    hero.Wear(tailor.Trousers({{0, 0.006f, suit}, {0.72f, 0.018f, Violet}, {0.78f, 0.013f, Night}, {2}}));
    hero.Wear(tailor.Skirt({{0.03f, 0.012f, Night, 0.025f}, {0.26f, 0.04f, Violet}, {0.285f}}));
    hero.Wear(tailor.Trunk({{0.02f, 0.006f, suit},
                            {0.38f, 0.016f, DarkLeather},
                            {0.45f, 0.009f, suit},
                            {0.6f, 0.015f, Night},
                            {0.88f, 0.01f, suit},
                            {1.01f}}));
    hero.Wear(tailor.Sleeves({{-0.25f, 0.005f, suit}, {0.95f, 0.013f, Night}, {1.9f, 0.016f, Violet}, {1.96f}}));
    hero.Wear(tailor.Gloves(Night, 0.001f));
    hero.Wear(tailor.Shoes(Night, 0.002f));
    hero.WearPair(hero.Pauldron(0.78f, Slate, Violet), UpperArm);
    // A scarf up to the mouth, with its ends down the back.
    Solid scarf = Turned({{0.06f, -0.045f},
                          {0.115f, -0.055f},
                          {0.122f, -0.015f},
                          {0.096f, 0.025f},
                          {0.102f, 0.055f},
                          {0.085f, 0.078f},
                          {0.05f, 0.07f}},
                         12, DarkRed);
    hero.Wear(scarf.Place(hero.At(Neck, {0, 0.012f, 0.012f}), {12, 0, 0}, {1, 1, 1.06f}), Neck);
    hero.Wear(tailor.Cloak(0.62f, 62, 0.25f, DarkRed, Rgb(0x5A1C26), Red));

    Clay hair = hero.Scalp(0.045f);
    for (float side : {-1.0f, 1.0f}) {
        hair.Add(Limb(hero.Head(side * 0.085f, 0.04f, -0.01f), 0.035f, hero.Head(side * 0.1f, -0.07f, 0.03f), 0.02f),
                 0.04f);
        hair.Add(Limb(hero.Head(side * 0.05f, 0.03f, -0.09f), 0.05f, hero.Head(side * 0.06f, -0.075f, -0.085f), 0.035f),
                 0.05f);
    }
    hair.Add(Limb(hero.Head(0.02f, 0.115f, 0.075f), 0.03f, hero.Head(-0.075f, 0.055f, 0.1f), 0.018f), 0.03f);
    return hero.Finish(hair, Arms::Daggers);
}

HeroModels Archer() {
    Hero hero("Archer", {.height = 1.7f, .shoulders = 0.94f, .girth = 0.94f, .head = 1.16f}, true,
              {.skin = Rgb(0xF4CDAB), .hair = Rgb(0xE0913E), .eyes = Green, .brows = Rgb(0x9A5B26), .accent = Teal});
    const Tailor& tailor = hero.tailor;
    hero.Skin(tailor.Trousers({{0.3f, 0, Bare}, {0.9f}}));
    hero.Wear(tailor.Trousers({{0, 0.008f, DarkLeather}, {0.32f}}));
    hero.Wear(tailor.Trousers({{0.74f, 0.022f, Rgb(0xA77B4E)}, {0.84f, 0.013f, Leather}, {2}}));
    hero.Wear(tailor.Skirt({{0.02f, 0.012f, DeepLeaf, 0.07f}, {0.29f, 0.084f, Gold}, {0.31f}}));
    hero.Wear(tailor.Trunk({{0.3f, 0.012f, DeepLeaf},
                            {0.37f, 0.022f, DarkLeather},
                            {0.43f, 0.013f, Leather},
                            {0.78f, 0.011f, Leaf},
                            {0.99f}}));
    hero.Skin(tailor.Sleeves({{0.3f, 0, Bare}, {1.3f}}));
    hero.Wear(tailor.Sleeves({{-0.25f, 0.01f, Leaf, 0.015f}, {0.42f}}));
    hero.Wear(tailor.Sleeves({{1.15f, 0.013f, Leather}, {1.9f}}));
    hero.Wear(tailor.Gloves(Leather, 0.001f));
    hero.Wear(tailor.Shoes(Leather, 0.004f));
    hero.Wear(tailor.Cloak(0.42f, 170, 0.3f, DeepLeaf, Rgb(0x254A30), Leaf));
    Solid collar =
        Turned({{0.05f, -0.05f}, {0.125f, -0.05f}, {0.135f, -0.02f}, {0.09f, 0.03f}, {0.05f, 0.02f}}, 12, DeepLeaf);
    hero.Wear(collar.Place(hero.At(Neck, {0, 0, -0.01f}), {10, 0, 0}), Chest);

    // The quiver.
    Solid quiver = Turned(
        {{0, 0}, {0.042f, 0}, {0.052f, 0.4f}, {0.06f, 0.4f}, {0.06f, 0.43f}, {0.045f, 0.43f}, {0, 0.38f}}, 8, Leather);
    for (int i = 0; i < 5; i++) {
        Solid feather = Slice({{-0.014f, 0.44f}, {0.014f, 0.44f}, {0.014f, 0.52f}, {0, 0.545f}, {-0.014f, 0.52f}},
                              0.006f, i % 2 ? Parchment : Red);
        float angle = static_cast<float>(i) * 72 * DegreesToRadians;
        quiver.Add(feather.Place({0.026f * std::cos(angle), -0.02f, 0.026f * std::sin(angle)},
                                 {0, static_cast<float>(i) * 72, 0}));
    }
    hero.Wear(quiver.Place(hero.At(Spine, {-0.07f, -0.06f, -0.21f}), {0, 0, -24}), Chest);

    Clay hair = hero.Scalp(0.045f);
    hair.Add(Ball(hero.Head(0, 0.095f, -0.135f), {0.045f, 0.045f, 0.045f}));
    hair.Add(Limb(hero.Head(0, 0.095f, -0.17f), 0.035f, hero.Head(0, 0, -0.225f), 0.05f), 0.03f);
    hair.Add(Limb(hero.Head(0, 0, -0.225f), 0.05f, hero.Head(0, -0.17f, -0.2f), 0.015f), 0.03f);
    hair.Add(Limb(hero.Head(0.03f, 0.11f, 0.075f), 0.028f, hero.Head(-0.07f, 0.06f, 0.1f), 0.018f), 0.03f);
    for (float side : {-1.0f, 1.0f}) {
        hair.Add(Limb(hero.Head(side * 0.098f, 0.04f, 0.04f), 0.018f, hero.Head(side * 0.1f, -0.075f, 0.045f), 0.01f),
                 0.02f);
    }
    return hero.Finish(hair, Arms::Bow);
}

HeroModels Cleric() {
    Hero hero("Cleric", {.height = 1.68f, .shoulders = 0.93f, .girth = 0.95f, .head = 1.16f}, true,
              {.skin = Rgb(0xF7D6BC), .hair = Rgb(0xF0D07A), .eyes = Sky, .brows = Rgb(0xB8913F), .accent = Sky});
    const Tailor& tailor = hero.tailor;
    Color robe = Rgb(0xF1ECE2);
    hero.Wear(tailor.Trousers({{0.6f, 0.004f, robe}, {2}}));
    hero.Wear(tailor.Skirt({{0.02f, 0.012f, robe, 0.11f}, {0.86f, 0.126f, Gold}, {0.885f, 0.126f, Sky}, {0.92f}}));
    hero.Wear(tailor.Trunk({{0.33f, 0.014f, robe},
                            {0.38f, 0.02f, Gold},
                            {0.42f, 0.018f, Sky},
                            {0.47f, 0.02f, Gold},
                            {0.5f, 0.009f, robe},
                            {1.02f}}));
    hero.Wear(
        tailor.Sleeves({{-0.25f, 0.01f, robe, 0.012f}, {1, 0.022f, robe, 0.05f}, {1.74f, 0.075f, Gold}, {1.82f}}));
    hero.Skin(tailor.Sleeves({{1.6f, 0, Bare}, {2}}));
    hero.Skin(tailor.Gloves(Bare));
    hero.Wear(tailor.Shoes(Gold));
    auto hoop = [&](float y, float radius, Color color) { return Hoop{{0, y, 0}, {radius, radius * 0.74f}, color}; };
    Solid cape = Tube({hoop(0.01f, 0.05f, robe), hoop(0, 0.09f, robe), hoop(-0.07f, 0.185f, robe),
                       hoop(-0.165f, 0.232f, Gold), hoop(-0.185f, 0.24f, robe), hoop(-0.175f, 0.15f, robe)},
                      16);
    cape.Add(Turned({{0, -0.03f}, {0.02f, 0}, {0, 0.03f}}, 6, Sky).Facet().Place({0, -0.062f, 0.13f}));
    hero.Wear(cape.Place(hero.At(Neck)), Chest);
    hero.Wear(tailor.Ribbon({{0.62f, 90}, {0.5f, 90}}, 0.05f, 0.016f, Sky));
    Solid circlet = Turned({{0.119f, 0}, {0.125f, 0.004f}, {0.125f, 0.014f}, {0.119f, 0.018f}}, 16, Gold);
    circlet.Add(Turned({{0, -0.014f}, {0.012f, 0}, {0, 0.016f}}, 6, Sky).Place({0, 0.01f, 0.125f}));
    hero.Wear(circlet.Place(hero.Head(0, 0.058f, -0.01f), {-6, 0, 0}, Vector3{1, 1, 1.08f} * tailor.Size()),
              FigureBone::Head);

    Clay hair = hero.Scalp(0.05f);
    for (float side : {-1.0f, 1.0f}) {
        hair.Add(Limb(hero.Head(side * 0.05f, 0.03f, -0.09f), 0.06f, hero.Head(side * 0.06f, -0.15f, -0.12f), 0.05f),
                 0.06f);
        hair.Add(Limb(hero.Head(side * 0.06f, -0.15f, -0.12f), 0.05f, hero.Head(side * 0.04f, -0.3f, -0.15f), 0.02f),
                 0.06f);
        hair.Add(Limb(hero.Head(side * 0.092f, 0.05f, 0.03f), 0.024f, hero.Head(side * 0.1f, -0.13f, 0.03f), 0.018f),
                 0.03f);
        hair.Add(Limb(hero.Head(side * 0.01f, 0.12f, 0.065f), 0.025f, hero.Head(side * 0.085f, 0.05f, 0.075f), 0.02f),
                 0.03f);
    }
    return hero.Finish(hair, Arms::Wand);
}

HeroModels Wizard() {
    Hero hero(
        "Wizard", {.height = 1.77f, .shoulders = 1, .girth = 1, .head = 1.17f}, false,
        {.skin = Rgb(0xEDC3A4), .hair = Rgb(0x3F4A66), .eyes = Orange, .brows = Rgb(0x2C3448), .accent = DeepViolet});
    const Tailor& tailor = hero.tailor;
    Color robe = Rgb(0x4B3A8C), dark = Rgb(0x2E2558);
    hero.Wear(tailor.Trousers({{0.6f, 0.004f, dark}, {2}}));
    hero.Wear(tailor.Skirt({{0.02f, 0.012f, robe, 0.1f}, {0.83f, 0.116f, Gold}, {0.855f, 0.116f, dark}, {0.91f}}));
    hero.Wear(tailor.Trunk({{0.33f, 0.014f, robe},
                            {0.37f, 0.022f, Leather},
                            {0.44f, 0.01f, robe},
                            {0.9f, 0.014f, Gold},
                            {0.93f, 0.014f, dark, 0.02f},
                            {1.08f}}));
    hero.Wear(tailor.Sleeves({{-0.25f, 0.014f, robe, 0.012f},
                              {1, 0.026f, robe, 0.065f},
                              {1.72f, 0.094f, Gold},
                              {1.76f, 0.094f, dark},
                              {1.84f}}));
    hero.Skin(tailor.Sleeves({{1.6f, 0, Bare}, {2}}));
    hero.Skin(tailor.Gloves(Bare));
    hero.Wear(tailor.Shoes(Leather, 0.004f));
    hero.Wear(tailor.Cloak(0.8f, 150, 0.3f, dark, robe, Gold));
    // The hat's tip bends over.
    auto hoop = [&](float y, float z, float radius, Color color) {
        return Hoop{Vector3{0, y, z}, {radius, radius * 1.08f}, color};
    };
    Solid hat =
        Tube({hoop(-0.012f, 0, 0.1f, dark), hoop(-0.012f, 0, 0.25f, Gold), hoop(0, 0, 0.255f, robe),
              hoop(0.014f, 0, 0.135f, Gold), hoop(0.045f, -0.004f, 0.13f, robe), hoop(0.15f, -0.02f, 0.088f, robe),
              hoop(0.25f, -0.05f, 0.052f, robe), hoop(0.32f, -0.105f, 0.028f, robe), hoop(0.34f, -0.17f, 0, robe)},
             14);
    hero.WearHat(hat.Place(hero.Head(0, 0.075f, -0.012f), {-9, 0, 4}, Vector3{1, 1, 1} * tailor.Size()));

    Clay hair = hero.Scalp(0.05f);
    hair.Cut(Behind(hero.Head(0, 0.1f, 0), {0, -1, 0}));
    for (float side : {-1.0f, 1.0f}) {
        hair.Add(Limb(hero.Head(side * 0.085f, 0.05f, -0.02f), 0.035f, hero.Head(side * 0.1f, -0.06f, 0.005f), 0.02f),
                 0.03f);
        hair.Add(Limb(hero.Head(side * 0.045f, 0, -0.1f), 0.055f, hero.Head(side * 0.05f, -0.12f, -0.11f), 0.03f),
                 0.04f);
        hair.Add(Limb(hero.Head(side * 0.015f, 0.075f, 0.1f), 0.02f, hero.Head(side * 0.075f, 0.035f, 0.095f), 0.016f),
                 0.02f);
    }
    return hero.Finish(hair, Arms::Staff);
}

}

std::vector<HeroModels> MakeHeroes() {
    std::vector<HeroModels> heroes;
    for (auto make : {Knight, Warrior, Assassin, Archer, Cleric, Wizard}) heroes.push_back(make());
    return heroes;
}

}
