#include "demo/tools/art/Weapons.h"

#include "demo/tools/art/Palette.h"

namespace engine::art {

using namespace palette;

namespace {

// Weapons are made upright, with their edge to the right.
Solid Gripped(Solid weapon) {
    return weapon.Place({}, {0, -90, 0}).Place({}, {90, 0, 0});
}

Model Held(const char* name, Solid weapon) {
    Model model(name);
    model.Add(name, {"weapon"}, Gripped(std::move(weapon)));
    model.Shade(0.1f, 0.35f);
    return model;
}

// Four sides make a ridge down the middle of both faces.
Solid Blade(float from, float to, float width, float tip, Color color) {
    auto at = [&](float y, float half) { return Hoop{{0, y, 0}, {half, half * 0.28f}, color}; };
    return Tube({at(from, width * 0.9f), at(Lerp(from, to, 0.12f), width), at(to - tip, width * 0.78f), at(to, 0)}, 4);
}

Solid Grip(float from, float to, float radius, Color color) {
    return Turned({{radius * 0.85f, from}, {radius * 1.1f, (from + to) / 2}, {radius * 0.85f, to}}, 6, color);
}

// Spins a profile of radii into something that is round all over.
Solid Gem(Vector3 center, Vector3 size, Color color) {
    return Turned({{0, -1}, {0.75f, -0.35f}, {0.75f, 0.35f}, {0, 1}}, 6, color).Facet().Place(center, {}, size);
}

Solid Sword() {
    Solid sword = Blade(0.1f, 0.86f, 0.036f, 0.14f, Cloud);
    sword.Add(Grip(-0.07f, 0.08f, 0.016f, DarkLeather)).Add(Gem({0, -0.09f, 0}, {0.034f, 0.03f, 0.034f}, Gold));
    for (float side : {-1.0f, 1.0f}) {
        sword.Add(Tube({{{0, 0.085f, 0}, {0.02f, 0.02f}, Gold},
                        {{side * 0.09f, 0.1f, 0}, {0.016f, 0.016f}, Gold},
                        {{side * 0.125f, 0.125f, 0}, {0, 0}, Gold}},
                       6));
    }
    return sword.Add(Gem({0, 0.095f, 0}, {0.03f, 0.034f, 0.026f}, Blue));
}

Solid GreatSword() {
    Solid sword = Blade(0.16f, 1.42f, 0.075f, 0.24f, Steel);
    sword.Add(Blade(0.18f, 1.0f, 0.032f, 0.1f, Iron).Place({}, {}, {1, 1, 2.5f}));
    sword.Add(Grip(-0.26f, 0.12f, 0.02f, DarkRed)).Add(Gem({0, -0.29f, 0}, {0.045f, 0.045f, 0.045f}, Iron));
    for (float side : {-1.0f, 1.0f}) {
        sword.Add(Tube({{{0, 0.13f, 0}, {0.035f, 0.03f}, Iron},
                        {{side * 0.13f, 0.14f, 0}, {0.026f, 0.024f}, Iron},
                        {{side * 0.2f, 0.21f, 0}, {0, 0}, Iron}},
                       6));
    }
    return sword.Add(Gem({0, 0.15f, 0}, {0.045f, 0.05f, 0.045f}, Red));
}

Solid Dagger() {
    Solid dagger = Blade(0.06f, 0.4f, 0.032f, 0.16f, Cloud);
    dagger.Add(Grip(-0.05f, 0.05f, 0.014f, Night)).Add(Gem({0, -0.065f, 0}, {0.022f, 0.022f, 0.022f}, Violet));
    return dagger.Add(Block({0.13f, 0.022f, 0.03f}, Violet, 0.008f).Place({0, 0.045f, 0}));
}

Solid Bow() {
    Solid bow;
    for (float side : {-1.0f, 1.0f}) {
        auto at = [&](float x, float y, float radius, Color color) {
            return Hoop{{x, side * y, 0}, {radius, radius * 0.8f}, color};
        };
        bow.Add(Tube({at(0, 0, 0.017f, DarkLeather), at(0, 0.07f, 0.018f, Gold), at(0, 0.09f, 0.022f, Leaf),
                      at(-0.03f, 0.3f, 0.02f, Leaf), at(-0.13f, 0.54f, 0.013f, Gold), at(-0.15f, 0.6f, 0.012f, Gold),
                      at(-0.13f, 0.66f, 0, Gold)},
                     6));
    }
    return bow.Add(Tube(
        {{{-0.145f, -0.6f, 0}, {0.003f, 0.003f}, Parchment}, {{-0.145f, 0.6f, 0}, {0.003f, 0.003f}, Parchment}}, 3));
}

Solid Wand() {
    Solid wand = Turned({{0, -0.14f}, {0.016f, -0.12f}, {0.013f, 0}, {0.016f, 0.26f}, {0.03f, 0.3f}, {0.02f, 0.33f}}, 6,
                        Parchment);
    for (int i = 0; i < 4; i++) {
        auto petal = Tube({{{0.015f, 0.31f, 0}, {0.011f, 0.011f}, Gold},
                           {{0.062f, 0.37f, 0}, {0.01f, 0.01f}, Gold},
                           {{0.05f, 0.46f, 0}, {0, 0}, Gold}},
                          5);
        wand.Add(petal.Place({}, {0, static_cast<float>(i) * 90, 0}));
    }
    return wand.Add(Gem({0, 0.395f, 0}, {0.042f, 0.055f, 0.042f}, Sky))
        .Add(Gem({0, -0.15f, 0}, {0.022f, 0.03f, 0.022f}, Gold));
}

Solid Staff() {
    Solid staff = Tube({{{0, -0.98f, 0}, {0, 0}, DarkWood},
                        {{0, -0.96f, 0}, {0.018f, 0.018f}, Gold},
                        {{0, -0.88f, 0}, {0.019f, 0.019f}, Wood},
                        {{0.008f, 0, 0}, {0.02f, 0.02f}, Wood},
                        {{0, 0.6f, 0}, {0.023f, 0.023f}, Gold},
                        {{0, 0.68f, 0}, {0.03f, 0.03f}, Wood},
                        {{0, 0.7f, 0}, {0.01f, 0.01f}, Wood}},
                       7);
    // A hook of wood around a crystal.
    std::vector<Hoop> hook;
    for (int i = 0; i <= 8; i++) {
        float angle = (-90 + static_cast<float>(i) * 33) * DegreesToRadians;
        float radius = 0.028f * (1 - static_cast<float>(i) / 8);
        hook.push_back({{0.105f * std::cos(angle), 0.79f + 0.105f * std::sin(angle), 0}, {radius, radius}, Wood});
    }
    return staff.Add(Tube(hook, 6)).Add(Gem({0, 0.8f, 0}, {0.06f, 0.085f, 0.06f}, Orange));
}

Solid Shield() {
    struct Ring {
        float share;
        float rise;
    };
    constexpr int Sides = 24;
    const Ring rings[] = {{0, 0.075f}, {0.45f, 0.062f},  {0.84f, 0.03f}, {0.86f, 0.042f},
                          {1, 0.018f}, {0.97f, -0.012f}, {0, 0.045f}};
    Solid shield;
    auto at = [](const Ring& ring, int side) {
        float angle = 2 * Pi * static_cast<float>(side) / Sides;
        float x = std::cos(angle), y = std::sin(angle);
        // Broad above, with a point below.
        float long_ = y < 0 ? 0.36f : 0.25f;
        float wide = 0.235f * (y < 0 ? 1 - 0.12f * y * y : 1);
        return Vector3{x * wide * ring.share, y * long_ * ring.share, ring.rise};
    };
    for (size_t i = 0; i + 1 < std::size(rings); i++) {
        for (int side = 0; side < Sides; side++) {
            bool quarter = side / (Sides / 4) % 2 == 0;
            Color color = i < 2 ? quarter ? DeepBlue : Cloud : i < 5 ? Gold : DarkLeather;
            std::vector<Vector3> corners{at(rings[i], side), at(rings[i + 1], side), at(rings[i + 1], side + 1),
                                         at(rings[i], side + 1)};
            if (rings[i].share == 0) corners.erase(corners.begin());
            if (rings[i + 1].share == 0) corners.erase(corners.begin() + 2);
            shield.Face(corners, color);
        }
    }
    shield.Add(Gem({0, 0, 0.08f}, {0.05f, 0.05f, 0.03f}, Gold));
    return shield.Place({0, 0, 0.06f});
}

}

Solid HeldSword() {
    return Gripped(Sword());
}

Solid HeldGreatSword() {
    return Gripped(GreatSword());
}

std::vector<Model> MakeWeapons() {
    std::vector<Model> weapons;
    weapons.push_back(Held("Sword", Sword()));
    weapons.push_back(Held("GreatSword", GreatSword()));
    weapons.push_back(Held("Dagger", Dagger()));
    weapons.push_back(Held("Bow", Bow()));
    weapons.push_back(Held("Wand", Wand()));
    weapons.push_back(Held("Staff", Staff()));
    // Worn on the left arm, its face away from the hand.
    Model shield("Shield");
    shield.Add("Shield", {"weapon"}, Shield().Place({}, {0, -90, 0}));
    shield.Shade(0.1f, 0.35f);
    weapons.push_back(std::move(shield));
    return weapons;
}

}
