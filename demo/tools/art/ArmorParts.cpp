/*
 * Builds pieces of armour to fit a given Hero, taking places from the hero's joints and widths
 * from the tailor or the build. Some functions only return bands for the tailor to cut, most
 * return a Solid for the caller to put on, and BareArms and WearPointedHat dress the hero
 * directly. Several solids are bound to a bone here, which decides what they follow when the hero
 * moves. Lengths along an arm count from 0 at the shoulder to 1 at the elbow and on to 2.
 */
#include "demo/tools/art/ArmorParts.h"

#include <algorithm>

#include "demo/tools/art/Forge.h"

namespace engine::art {

void BareArms(Hero& hero, float from) {
    hero.Skin(hero.tailor.Sleeves({{from, 0, Bare}, {2}}));
    hero.Skin(hero.tailor.Gloves(Bare));
}

std::vector<Band> Hemmed(float from, float to, float loose, float flare, Color color, Color hem) {
    // Each band lasts until the next begins, and the last entry only marks the end. The hem starts
    // at loose + flare, where the flared cloth has arrived, so there is no step. The piece must be
    // longer than the hem's 0.028.
    return {{from, loose, color, flare}, {to - 0.028f, loose + flare, hem}, {to}};
}

std::vector<Band> Guarded(Band sleeve, float from, float to, float loose, Color plate, Color rim) {
    // The rims take 0.07 and 0.09 and stand 0.006 proud of the plate. From 0.4 to 0.9 the plate is
    // left with 0.47 to 0.81, so the stretch must be longer than 0.16.
    return {sleeve, {from, loose + 0.006f, rim}, {from + 0.07f, loose, plate}, {to - 0.09f, loose + 0.006f, rim}, {to}};
}

Solid ShoulderPlates(const Hero& hero, int count, float size, Color plate, Color rim) {
    Solid plates = hero.Pauldron(size, plate, rim);
    // Each hangs out from below the one above it.
    for (int i = 1; i < count; i++) {
        // Length stops growing at 1.15 while looseness follows the full size, so huge plates get
        // bulkier without running down the arm. Looseness shrinks with each plate and would fall
        // below zero from the seventh on.
        float length = std::min(size, 1.15f), loose = (0.034f - 0.006f * static_cast<float>(i)) * size;
        // At size 1 the second plate starts at 0.32 and the third at 0.52.
        float top = 0.12f + 0.2f * static_cast<float>(i) * length;
        plates.Add(hero.tailor.Sleeves({{top, loose, plate, 0.01f * size},
                                        {top + 0.13f * length, loose + 0.013f * size, rim},
                                        {top + 0.17f * length}},
                                       {0}));
    }
    return plates;
}

Solid Horn(const std::vector<Vector3>& points, Vector2 radii, Color color, int sides, Vector3 front) {
    std::vector<Hoop> hoops;
    for (size_t i = 0; i < points.size(); i++) {
        // Falls from 1 at the root to 0 at the tip, so at least two points are needed. The power
        // keeps the horn full for longer: halfway along it still has 0.62 of its radius, not 0.5.
        float left = 1 - static_cast<float>(i) / static_cast<float>(points.size() - 1);
        hoops.push_back({points[i], radii * std::pow(left, 0.7f), color});
    }
    return Tube(hoops, sides, front);
}

Solid HighCollar(const Hero& hero, float height, float spread, float flare, Color color, Color rim) {
    constexpr int Columns = 8;
    std::vector<std::vector<Vector3>> rows;
    // Four rows make three strips, and the thin one between 1 and 0.88 is the rim.
    for (float up : {1.0f, 0.88f, 0.4f, 0.0f}) {
        rows.emplace_back();
        for (int column = 0; column <= Columns; column++) {
            float aside = static_cast<float>(column) / Columns * 2 - 1;
            // Angle 0 is at the back, as z is negated below, so the gap that spread leaves is in
            // front.
            float angle = aside * spread / 2 * DegreesToRadians;
            // Lower towards the chin.
            float high = height * up * (1 - 0.45f * aside * aside);
            // Squaring keeps the collar close at its foot and lets it flare mostly near the top.
            float radius = 0.105f * hero.figure.build.girth + flare * up * up;
            Vector3 shift{std::sin(angle) * radius * 1.15f, high - 0.055f, -std::cos(angle) * radius - 0.005f};
            rows.back().push_back(hero.At(Neck, shift));
        }
    }
    // Set out from the neck but bound to the chest, so it stays still when the neck turns.
    return Drape(rows, {rim, color, color}, Times(color, palette::Rgb(0x9098A8))).Bind(Chest);
}

Solid FurCollar(const Hero& hero, float size, Color light, Color dark) {
    Clay fur;
    constexpr int Tufts = 11;
    for (int i = 0; i < Tufts; i++) {
        float angle = (static_cast<float>(i) / Tufts * 360 + 90) * DegreesToRadians;
        // 0 in front and 1 behind, which lifts the tufts by up to 0.035 at the nape.
        float back = 0.5f - 0.5f * std::sin(angle);
        Vector3 out{std::cos(angle), 0, std::sin(angle)};
        Vector3 root = hero.At(Neck, {0.15f * size * out.x, -0.062f + 0.035f * back, 0.095f * size * out.z - 0.012f});
        fur.On(Chest, i % 2 ? light : dark);
        fur.Add(Limb(root, 0.05f * size, root + out * (0.055f * size) - Vector3{0, 0.05f * size, 0}, 0.02f), 0.02f);
    }
    return fur.Mesh(0.05f);
}

Solid Jewel(const Hero& hero, Vector2 place, float loose, Vector2 size, Color color) {
    Solid jewel = forge::Gem(hero.tailor.OnTrunk(place, loose), {size.x, size.y, size.x * 0.6f}, color);
    // The trunk bends, so the jewel must follow the bone that carries its height.
    return jewel.Bind(place.x > 0.5f ? Chest : Spine);
}

Solid KneePlate(const Hero& hero, float size, Color plate, Color rim) {
    Solid dome = Turned({{0, 0.05f}, {0.032f, 0.04f}, {0.052f, 0.012f}}, 8, plate);
    dome.Add(Turned({{0.052f, 0.012f}, {0.06f, 0.008f}, {0.05f, -0.012f}}, 8, rim));
    return dome.Place(hero.At(Calf, {0, 0.01f, 0.052f * hero.figure.build.girth}), {90, 0, 0},
                      Vector3{size, 1, size * 1.25f} * hero.figure.build.girth);
}

Solid Circlet(const Hero& hero, Color metal, Color jewel) {
    Solid circlet = Turned({{0.121f, 0}, {0.128f, 0.004f}, {0.128f, 0.016f}, {0.121f, 0.02f}}, 16, metal);
    // Added before the placing below, so that the jewel tilts and grows with the band.
    circlet.Add(Turned({{0, -0.016f}, {0.014f, 0}, {0, 0.03f}}, 6, jewel).Place({0, 0.012f, 0.128f}));
    circlet.Place(hero.Head(0, 0.058f, -0.01f), {-6, 0, 0}, Vector3{1, 1, 1.08f} * hero.tailor.Size());
    return circlet.Bind(Head);
}

Solid Scarf(const Hero& hero, Color color) {
    Solid scarf = Turned({{0.06f, -0.045f},
                          {0.115f, -0.055f},
                          {0.122f, -0.015f},
                          {0.096f, 0.025f},
                          {0.102f, 0.055f},
                          {0.085f, 0.078f},
                          {0.05f, 0.07f}},
                         12, color);
    return scarf.Place(hero.At(Neck, {0, 0.012f, 0.012f}), {12, 0, 0}, {1, 1, 1.06f}).Bind(Neck);
}

void WearPointedHat(Hero& hero, float brim, float height, const HatColors& colors) {
    auto hoop = [](float y, float back, float radius, Color color) {
        return Hoop{{0, y, -back}, {radius, radius * 1.08f}, color};
    };
    // Bound by position: edge is the colour of the brim, since the parameter already has that
    // name.
    const auto& [cloth, edge, band, tip] = colors;
    Solid hat =
        Tube({hoop(-0.012f, 0, 0.1f, cloth), hoop(-0.012f, 0, brim, edge), hoop(0, 0, brim + 0.005f, cloth),
              hoop(0.014f, 0, 0.142f, band), hoop(0.052f, 0.003f, 0.136f, cloth),
              hoop(0.42f * height, 0.05f * height, 0.09f, cloth), hoop(0.72f * height, 0.14f * height, 0.052f, cloth),
              hoop(0.93f * height, 0.3f * height, 0.029f, tip), hoop(height, 0.5f * height, 0, tip)},
             14);
    hero.WearHat(hat.Place(hero.Head(0, 0.075f, -0.012f), {-9, 0, 4}, Vector3{1, 1, 1} * hero.tailor.Size()));
}

}
