/*
 * Dresses a hero in one set of armour for each of six classes. A class function builds its pieces
 * from the tailor's measures, the shared parts and the helpers here, and hands them over with Wear
 * and its variants, so the result is found only in the hero. Pieces that lie over each other are
 * kept apart by their distance from the body. Rays, Wing and Shoulders only build solids and leave
 * the wearing to the caller, who also picks the bone. DaybreakArmor gathers the six functions as
 * one rank.
 */
#include "demo/tools/art/ArmorParts.h"
#include "demo/tools/art/Forge.h"
#include "demo/tools/art/Wardrobe.h"

// White gold that keeps the light of the first morning.
namespace engine::art {
namespace {

using namespace palette;

// The surface is part of the colour, so one call makes cloth, metal or light by colour alone.
constexpr Color Plate = surfaces::Metal(Rgb(0xF4EBD6));
constexpr Color Sun = surfaces::Metal(Rgb(0xF2BE58));
constexpr Color Dawn = surfaces::Glowing(Rgb(0xFFC45E));
constexpr Color Silk = Rgb(0xF6F0E4);

// Spreads in the plane of the back, from degrees to degrees: 0 is to the right, 90 upwards.
Solid Rays(Vector3 middle, int count, float from, float to, float inner, float outer, float width, Color color) {
    Solid rays;
    for (int i = 0; i < count; i++) {
        // The first and last ray lie exactly on the ends: 8 rays from 0 to 315 are 45 degrees
        // apart, whereas 360 would put the last on the first. A single ray takes the middle, which
        // also avoids dividing by zero.
        float share = count == 1 ? 0.5f : static_cast<float>(i) / static_cast<float>(count - 1);
        float angle = Lerp(from, to, share) * DegreesToRadians;
        Vector3 out{std::cos(angle), std::sin(angle), 0};
        // Every second ray is shorter: between 0.015 and 0.085 it ends at 0.015 + 0.62 * 0.07 =
        // 0.058.
        float reach = i % 2 ? Lerp(inner, outer, 0.62f) : outer;
        Vector3 root = middle + out * inner, tip = middle + out * reach;
        rays.Add(Tube({{root, {width * 0.3f, 0.006f}, color},
                       {Lerp(root, tip, 0.3f), {width, 0.01f}, color},
                       {tip, {0, 0}, color}},
                      4));
    }
    return rays;
}

// Feathers of a wing that rises from the shoulder, the longest in front.
Solid Wing(const Hero& hero, int count, float size, Color feather, Color tip) {
    Solid wing;
    for (int i = 0; i < count; i++) {
        auto step = static_cast<float>(i);
        // Each feather loses 15 percent of the full size: for 1.1 the four are 1.1, 0.935, 0.77
        // and 0.605. An eighth would get a negative size, so count must not exceed seven.
        float own = size * (1 - 0.15f * step);
        Vector3 root = hero.At(UpperArm, {0.035f, 0.05f - 0.008f * step, -0.02f - 0.028f * step});
        Vector3 bend = root + Vector3{0.1f + 0.02f * step, 0.1f - 0.02f * step, -0.04f} * own;
        Vector3 end = root + Vector3{0.13f + 0.055f * step, 0.34f - 0.06f * step, -0.13f} * own;
        Vector3 far = Lerp(bend, end, 0.55f) + Vector3{0.012f, 0, 0};
        wing.Add(Tube({{root, {0.02f, 0.012f}, feather},
                       {bend, {0.034f * own, 0.012f}, feather},
                       {far, {0.03f * own, 0.009f}, tip},
                       {end, {0, 0}, tip}},
                      4));
    }
    return wing;
}

// With a stone that shines in front.
Solid Shoulders(const Hero& hero, int count, float size, Color light) {
    // Made at the origin first; size scales both the stone and its place, so it keeps its seat on
    // plates of any size.
    Solid stone = forge::Gem({}, Vector3{0.02f, 0.032f, 0.014f} * size, light);
    stone.Place(hero.At(UpperArm, Vector3{0.05f, 0.035f, 0.082f} * size), {-30, 20, -20});
    return ShoulderPlates(hero, count, size, Plate, Sun).Add(stone);
}

void Knight(Hero& hero) {
    const Tailor& tailor = hero.tailor;
    Color cloth = Rgb(0x2F5DB0);
    hero.Wear(tailor.Trousers(Guarded({0.2f, 0.01f, cloth}, 0.76f, 1.93f, 0.02f, Plate, Sun)));
    hero.WearPair(KneePlate(hero, 1.3f, Plate, Sun), Calf);
    hero.Wear(tailor.Skirt({{0.02f, 0.014f, cloth, 0.05f}, {0.44f}}));
    // At 54 degrees each the panels cover -2 to 52, 128 to 182, 188 to 242 and 298 to 352. The
    // front stays free for the silk panel at 90, and the back for the cloak.
    for (float middle : {25.0f, 155.0f, 215.0f, 325.0f}) {
        hero.Wear(tailor.Panel(Hemmed(0.04f, 0.35f, 0.036f, 0.04f, Plate, Sun), middle, 54, 0.06f));
    }
    hero.Wear(tailor.Panel(Hemmed(0.04f, 0.61f, 0.04f, 0.062f, Silk, Dawn), 90, 42, 0.06f));
    // Each row starts a stretch with its height, distance from the body and colour, and the last
    // row only ends it. The golden rims at 0.034 and 0.026 stand out beyond the plate at 0.02.
    hero.Wear(tailor.Trunk({{0.36f, 0.034f, Sun},
                            {0.4f, 0.026f, cloth},
                            {0.46f, 0.02f, Plate},
                            {0.9f, 0.026f, Sun},
                            {0.94f, 0.014f, Plate},
                            {1.03f}}));
    // The rays lie at 0.026, between the plate at 0.02 and the jewel at 0.03, so all three stay
    // visible.
    Vector3 chest = tailor.OnTrunk({0.76f, 90}, 0.026f);
    hero.Wear(Rays(chest, 8, 0, 315, 0.015f, 0.085f, 0.014f, Sun), Chest);
    hero.Wear(Jewel(hero, {0.76f, 90}, 0.03f, {0.032f, 0.032f}, Dawn));
    hero.Wear(tailor.Sleeves(Guarded({-0.25f, 0.012f, cloth}, 0.98f, 1.93f, 0.019f, Plate, Sun)));
    hero.Wear(tailor.Gloves(Plate, 0.005f));
    hero.Wear(tailor.Shoes(Plate, 0.008f));
    hero.WearPair(Shoulders(hero, 3, 1.32f, Dawn), UpperArm);
    // Built at the upper arm but worn on the shoulder, so the wings do not swing with the arm as
    // the plates do.
    hero.WearPair(Wing(hero, 4, 1.1f, Plate, Dawn), Shoulder);
    hero.Wear(HighCollar(hero, 0.1f, 240, 0.03f, Plate, Sun));
    hero.Wear(tailor.Cloak(0.88f, 165, 0.4f, cloth, Silk, Dawn));
    hero.Wear(Circlet(hero, Sun, Dawn));
}

void Warrior(Hero& hero) {
    const Tailor& tailor = hero.tailor;
    Color cloth = Rgb(0xA5262C), ember = surfaces::Glowing(Rgb(0xFF8A3A));
    // Bare skin goes on where the armour leaves gaps. It runs under the edges: the belt ends at
    // 0.645, and the skin of the trunk already begins at 0.6.
    hero.Skin(tailor.Sleeves({{-0.25f, 0, Bare}, {2}}));
    hero.Skin(tailor.Trunk({{0.6f, 0, Bare}, {1.02f}}));
    hero.Wear(tailor.Trousers(Guarded({0.2f, 0.014f, cloth}, 0.86f, 1.93f, 0.026f, Plate, Sun)));
    hero.WearPair(KneePlate(hero, 1.45f, Plate, Sun), Calf);
    hero.Wear(tailor.Skirt({{0.02f, 0.016f, cloth, 0.055f}, {0.48f}}));
    for (float middle : {20.0f, 160.0f, 230.0f, 310.0f}) {
        hero.Wear(tailor.Panel(Hemmed(0.04f, 0.38f, 0.04f, 0.045f, Plate, Sun), middle, 50, 0.07f));
    }
    hero.Wear(tailor.Panel(Hemmed(0.04f, 0.63f, 0.044f, 0.062f, cloth, ember), 90, 42, 0.06f));
    hero.Wear(tailor.Trunk({{0.31f, 0.044f, Sun}, {0.35f, 0.036f, Plate}, {0.6f, 0.04f, Sun}, {0.645f}}));
    hero.Wear(Jewel(hero, {0.42f, 90}, 0.046f, {0.055f, 0.055f}, ember));
    // The straps cross at {0.76, 90}, where 0.018 and 0.016 keep one above the other. With no
    // plate below, the rays at 0.024 and the jewel at 0.028 lie over the straps.
    hero.Wear(tailor.Ribbon({{0.95f, 150}, {0.76f, 90}, {0.6f, 40}}, 0.06f, 0.018f, cloth));
    hero.Wear(tailor.Ribbon({{0.95f, 30}, {0.76f, 90}, {0.6f, 140}}, 0.06f, 0.016f, cloth));
    Vector3 chest = tailor.OnTrunk({0.76f, 90}, 0.024f);
    hero.Wear(Rays(chest, 8, 0, 315, 0.015f, 0.08f, 0.014f, Sun), Chest);
    hero.Wear(Jewel(hero, {0.76f, 90}, 0.028f, {0.035f, 0.035f}, ember));
    hero.Wear(tailor.Sleeves({{1.02f, 0.03f, Sun}, {1.1f, 0.022f, Plate}, {1.8f, 0.032f, Sun}, {1.91f}}));
    hero.Wear(tailor.Gloves(Plate, 0.005f));
    hero.Wear(tailor.Shoes(Plate, 0.013f));
    hero.Wear(Shoulders(hero, 3, 1.85f, ember), UpperArm);
    hero.WearLeft(Shoulders(hero, 3, 1.4f, ember), UpperArm);
    // Rays of a rising sun on the larger shoulder.
    Solid spikes;
    for (int i = 0; i < 4; i++) {
        auto step = static_cast<float>(i);
        Vector3 root = hero.At(UpperArm, {0.05f + 0.035f * step, 0.12f - 0.03f * step, 0});
        // Normalized first, so that the length depends on the step alone: 0.2, 0.185, 0.17 and
        // 0.155. The direction leans from just past upright to about 34 degrees above level.
        Vector3 way = Vector3{-0.1f + 0.33f * step, 1 - 0.13f * step, 0}.Normalized() * (0.2f - 0.015f * step);
        spikes.Add(Horn({root, root + way * 0.4f, root + way}, {0.03f, 0.024f}, i % 2 ? Sun : ember, 5));
    }
    hero.Wear(spikes, UpperArm);
    hero.Wear(FurCollar(hero, 1.35f, White, Rgb(0xFFE9C0)));
    hero.Wear(tailor.Cloak(0.7f, 165, 0.3f, cloth, DarkRed, ember));
}

void Assassin(Hero& hero) {
    const Tailor& tailor = hero.tailor;
    Color suit = Rgb(0x4B3572), light = surfaces::Glowing(Rgb(0xE27BFF));
    hero.Wear(tailor.Trousers({{0, 0.007f, suit},
                               {0.86f, 0.024f, Sun},
                               {0.93f, 0.016f, Plate},
                               {1.8f, 0.021f, Sun},
                               {1.87f, 0.012f, suit},
                               {2}}));
    hero.Wear(tailor.Trunk({{0.02f, 0.007f, suit},
                            {0.36f, 0.024f, Sun},
                            {0.4f, 0.014f, suit},
                            {0.54f, 0.017f, Plate},
                            {0.86f, 0.022f, Sun},
                            {0.89f, 0.01f, suit},
                            {1.01f}}));
    hero.Wear(Jewel(hero, {0.72f, 90}, 0.024f, {0.024f, 0.042f}, light));
    for (float side : {15.0f, 165.0f}) {
        hero.Wear(tailor.Panel(Hemmed(0.04f, 0.31f, 0.028f, 0.04f, Plate, Sun), side, 60, 0.1f));
    }
    for (float side : {235.0f, 305.0f}) {
        hero.Wear(tailor.Panel(Hemmed(0.04f, 0.81f, 0.024f, 0.08f, suit, light), side, 58, 0.1f));
    }
    hero.Wear(tailor.Sleeves(Guarded({-0.25f, 0.006f, suit}, 0.94f, 1.94f, 0.015f, Plate, Sun)));
    hero.Wear(tailor.Gloves(suit, 0.002f));
    hero.Wear(tailor.Shoes(Plate, 0.003f));
    hero.WearPair(Shoulders(hero, 2, 0.98f, light), UpperArm);
    // Blades that stand out behind the shoulders.
    Vector3 back = hero.At(Chest, {0, 0.05f, -0.17f});
    hero.Wear(Rays(back, 3, 28, 66, 0.12f, 0.46f, 0.026f, light), Chest);
    // The mirror image of the line above: 180 - 28 = 152 and 180 - 66 = 114. The span between 66
    // and 114 stays free behind the head.
    hero.Wear(Rays(back, 3, 152, 114, 0.12f, 0.46f, 0.026f, light), Chest);
    Color red = Rgb(0xA32638);
    hero.Wear(Scarf(hero, red));
    hero.Wear(tailor.Cloak(0.72f, 46, 0.25f, red, DarkRed, light));
}

void Archer(Hero& hero) {
    const Tailor& tailor = hero.tailor;
    Color cloth = Rgb(0x3F8F4E), light = surfaces::Glowing(Rgb(0xC8F26A));
    // Skin only around the stretch that shows: the skirt ends at 0.355 and the boots begin at
    // 0.58, and 0.3 to 0.7 reaches under both.
    hero.Skin(tailor.Trousers({{0.3f, 0, Bare}, {0.7f}}));
    hero.Wear(tailor.Trousers(
        {{0.58f, 0.026f, Sun}, {0.65f, 0.015f, Plate}, {1.8f, 0.024f, Sun}, {1.88f, 0.012f, Plate}, {2}}));
    hero.Wear(tailor.Skirt(Hemmed(0.02f, 0.355f, 0.012f, 0.075f, cloth, Sun)));
    // Leaves around the hips.
    for (float middle : {0.0f, 40.0f, 140.0f, 180.0f, 225.0f, 315.0f}) {
        hero.Wear(tailor.Panel(Hemmed(0.03f, 0.26f, 0.03f, 0.075f, Plate, Sun), middle, 36, 0.11f));
    }
    hero.Wear(tailor.Trunk({{0.3f, 0.012f, Silk},
                            {0.37f, 0.028f, Sun},
                            {0.41f, 0.015f, cloth},
                            {0.52f, 0.019f, Plate},
                            {0.84f, 0.023f, Sun},
                            {0.87f, 0.012f, cloth},
                            {0.99f}}));
    hero.Wear(Jewel(hero, {0.7f, 90}, 0.026f, {0.024f, 0.042f}, light));
    hero.Skin(tailor.Sleeves({{0.3f, 0, Bare}, {1.2f}}));
    hero.Wear(tailor.Sleeves({{-0.25f, 0.012f, Silk, 0.016f}, {0.5f}}));
    hero.Wear(tailor.Sleeves({{1.0f, 0.022f, Sun}, {1.08f, 0.016f, Plate}, {1.84f, 0.022f, Sun}, {1.94f}}));
    hero.Wear(tailor.Gloves(cloth, 0.002f));
    hero.Wear(tailor.Shoes(Plate, 0.005f));
    hero.WearLeft(Shoulders(hero, 3, 1.08f, light), UpperArm);
    hero.Wear(hero.Pauldron(0.9f, Plate, Sun), UpperArm);
    hero.WearPair(Wing(hero, 4, 0.85f, cloth, light), Shoulder);
    hero.Wear(HighCollar(hero, 0.09f, 230, 0.035f, cloth, Sun));
    hero.Wear(tailor.Cloak(0.7f, 150, 0.35f, cloth, DeepLeaf, light, 0.08f));
    hero.Wear(Circlet(hero, Sun, light));
}

void Cleric(Hero& hero) {
    const Tailor& tailor = hero.tailor;
    Color blue = Rgb(0x6FB4E8);
    hero.Wear(tailor.Trousers({{0.7f, 0.004f, blue}, {2}}));
    // The fourth number widens the stretch towards its end, from 0.012 to 0.125, so the silk meets
    // the hems at 0.142 without a large step.
    hero.Wear(tailor.Skirt({{0.02f, 0.012f, Silk, 0.125f}, {0.86f, 0.142f, Sun}, {0.885f, 0.142f, Dawn}, {0.92f}}));
    hero.Wear(tailor.Panel(Hemmed(0.04f, 0.73f, 0.036f, 0.1f, blue, Dawn), 90, 46, 0.08f));
    for (float middle : {10.0f, 170.0f}) {
        hero.Wear(tailor.Panel(Hemmed(0.03f, 0.31f, 0.034f, 0.05f, Plate, Sun), middle, 54, 0.08f));
    }
    hero.Wear(tailor.Trunk({{0.33f, 0.014f, Silk},
                            {0.37f, 0.03f, Sun},
                            {0.41f, 0.018f, Plate},
                            {0.84f, 0.022f, Sun},
                            {0.87f, 0.012f, Silk},
                            {1.01f}}));
    hero.Wear(Jewel(hero, {0.7f, 90}, 0.028f, {0.03f, 0.046f}, Dawn));
    hero.Wear(tailor.Sleeves({{-0.25f, 0.01f, Silk, 0.012f},
                              {1, 0.022f, Silk, 0.065f},
                              {1.68f, 0.09f, Sun},
                              {1.74f, 0.09f, blue},
                              {1.82f}}));
    // Starts at 1.6, before the sleeve ends at 1.82, so no gap shows inside the wide cuff.
    BareArms(hero, 1.6f);
    hero.Wear(tailor.Shoes(Plate));
    hero.WearPair(Shoulders(hero, 2, 1.05f, Dawn), UpperArm);
    hero.Wear(HighCollar(hero, 0.1f, 230, 0.035f, Silk, Sun));
    hero.Wear(tailor.Cloak(0.84f, 140, 0.35f, blue, Silk, Dawn, 0.09f));
    // The sun behind her.
    Vector3 sun = hero.At(Neck, {0, 0.16f, -0.3f});
    // The profile repeats its first point to close the ring, which lies between the radii 0.25 and
    // 0.275. Placing it with a turn of 90 degrees stands it upright in the plane of the rays, and
    // these begin at 0.285, just outside it.
    Solid halo =
        Turned({{0.25f, -0.008f}, {0.275f, -0.008f}, {0.275f, 0.008f}, {0.25f, 0.008f}, {0.25f, -0.008f}}, 28, Dawn);
    hero.Wear(halo.Place(sun, {90, 0, 0}), Chest);
    // From -20 to 200 degrees the 17 rays are 13.75 apart and even about the upright; the gap is
    // below, where the body is.
    hero.Wear(Rays(sun, 17, -20, 200, 0.285f, 0.43f, 0.016f, Dawn), Chest);
    hero.Wear(Circlet(hero, Sun, Dawn));
}

void Wizard(Hero& hero) {
    const Tailor& tailor = hero.tailor;
    Color robe = Rgb(0x4A38A0), dark = Rgb(0x2C2464), light = surfaces::Glowing(Rgb(0x7FD6FF));
    hero.Wear(tailor.Trousers({{0.6f, 0.004f, dark}, {2}}));
    hero.Wear(tailor.Skirt({{0.02f, 0.012f, Silk, 0.11f}, {0.86f, 0.126f, light}, {0.89f}}));
    // The panels leave 65 to 115 degrees open in front, so the silk skirt shows, and stop at 0.77,
    // above its glowing hem at 0.86.
    for (float middle : {35.0f, 145.0f, 215.0f, 325.0f}) {
        hero.Wear(tailor.Panel(Hemmed(0.03f, 0.77f, 0.028f, 0.11f, robe, Sun), middle, 60, 0.07f));
    }
    hero.Wear(tailor.Trunk({{0.33f, 0.014f, robe},
                            {0.36f, 0.044f, Sun},
                            {0.41f, 0.016f, robe},
                            {0.5f, 0.02f, Plate},
                            {0.88f, 0.023f, Sun},
                            {0.91f, 0.012f, robe},
                            {1.06f}}));
    hero.Wear(Jewel(hero, {0.72f, 90}, 0.03f, {0.032f, 0.048f}, light));
    hero.Wear(tailor.Sleeves({{-0.25f, 0.014f, robe, 0.012f},
                              {1, 0.026f, robe, 0.08f},
                              {1.68f, 0.108f, Sun},
                              {1.74f, 0.108f, Silk},
                              {1.84f}}));
    BareArms(hero, 1.6f);
    hero.Wear(tailor.Shoes(Plate, 0.004f));
    hero.WearPair(Shoulders(hero, 2, 1.15f, light), UpperArm);
    hero.Wear(HighCollar(hero, 0.15f, 220, 0.06f, robe, Sun));
    hero.Wear(tailor.Cloak(0.86f, 150, 0.35f, robe, dark, light, 0.09f));
    // Crystals that float around the shoulders.
    for (int i = 0; i < 5; i++) {
        // Gives 200, 235, 270, 305 and 340 degrees. Their sines are negative, so the crystals lie
        // behind the neck, on a curve wider than deep and alternately 0.02 and 0.07 above it.
        float angle = (200 + static_cast<float>(i) * 35) * DegreesToRadians;
        Solid crystal = Turned({{0, -0.075f}, {0.022f, 0}, {0, 0.05f}}, 5, light).Facet();
        hero.Wear(crystal.Place(hero.At(Neck, {0.42f * std::cos(angle), 0.02f + 0.05f * static_cast<float>(i % 2),
                                               0.36f * std::sin(angle)})),
                  Chest);
    }
    WearPointedHat(hero, 0.275f, 0.45f, {robe, Sun, light, Sun});
}

}

// Filled by position, so the order must be that of the fields in Rank.
constexpr Rank DaybreakArmor{Knight, Warrior, Assassin, Archer, Cleric, Wizard};

}
