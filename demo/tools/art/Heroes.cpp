#include "demo/tools/art/Heroes.h"

#include "demo/tools/art/Hero.h"
#include "demo/tools/art/Palette.h"

namespace engine::art {

using namespace palette;

namespace {

HeroModels Knight() {
    Hero hero("Knight", {.height = 1.78f, .shoulders = 1.08f, .girth = 1.08f, .head = 1.18f}, false,
              {.hair = Rgb(0x8A5A34), .eyes = Blue, .brows = Rgb(0x5A3B22), .accent = DeepBlue});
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
