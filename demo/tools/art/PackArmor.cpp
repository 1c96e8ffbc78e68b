/*
 * Dresses the six classes in one set of armour, each by a function that puts pieces on a Hero.
 * They share the metals and furs at the top and the fangs, while colours, cuts and the number of
 * shoulder plates set them apart. Pieces are laid over each other by their distance from the body,
 * so a change to one layer has to respect those above and below it. PackArmor at the end gathers
 * the functions for use elsewhere.
 */
#include "demo/tools/art/ArmorParts.h"
#include "demo/tools/art/Wardrobe.h"

// Dark steel with silver fangs and the fur of the pack's leader.
namespace engine::art {
namespace {

using namespace palette;

// The steel, silver and hide carry a kind of surface along with their colour, while the furs are
// plain colours.
constexpr Color Dark = surfaces::Metal(Rgb(0x3E4658));
constexpr Color Silver = surfaces::Metal(Rgb(0xD3DEEC));
constexpr Color Hide = surfaces::Gloss(Rgb(0x2E2A33));
constexpr Color Fur = Rgb(0xF2F4F7);
constexpr Color Grey = Rgb(0xC3C9D3);

// Three on a shoulder plate, the largest in front.
Solid Fangs(const Hero& hero, float size) {
    Solid fangs;
    for (int i = 0; i < 3; i++) {
        auto step = static_cast<float>(i);
        // Each fang is a fifth of the full size smaller than the one before: 1.1 gives 1.1, 0.88
        // and 0.66. The roots are spaced by the full size, so the row keeps its place on a plate
        // that is scaled alike.
        float own = size * (1 - 0.2f * step);
        Vector3 root =
            hero.At(UpperArm, Vector3{0.03f + 0.012f * step, 0.075f - 0.008f * step, 0.03f - 0.045f * step} * size);
        fangs.Add(Horn({root, root + Vector3{0.055f, 0.06f, 0} * own, root + Vector3{0.07f, 0.15f, -0.01f} * own},
                       {0.024f * own, 0.024f * own}, Silver));
    }
    return fangs;
}

// Heavy and closed: steel over cloth from the neck to the feet, with four skirt plates and equal
// shoulders.
void Knight(Hero& hero) {
    const Tailor& tailor = hero.tailor;
    hero.Wear(tailor.Trousers(Guarded({0.2f, 0.01f, Hide}, 0.8f, 1.92f, 0.02f, Dark, Silver)));
    // Plates for knees and shoulders are given the bone that they follow, while what the tailor
    // cuts is worn without naming one.
    hero.WearPair(KneePlate(hero, 1.25f, Dark, Silver), Calf);
    hero.Wear(tailor.Skirt({{0.02f, 0.014f, DeepBlue, 0.045f}, {0.42f}}));
    // Angles go around the body in degrees, with 90 in front and 270 behind. The pairs mirror each
    // other: 25 and 155 lie 65 to either side of the front, 215 and 325 lie 55 to either side of
    // the back.
    for (float middle : {25.0f, 155.0f, 215.0f, 325.0f}) {
        hero.Wear(tailor.Panel(Hemmed(0.04f, 0.33f, 0.036f, 0.035f, Dark, Silver), middle, 54, 0.05f));
    }
    hero.Wear(tailor.Trunk({{0.36f, 0.032f, Silver},
                            {0.4f, 0.026f, Hide},
                            {0.46f, 0.02f, Dark},
                            {0.9f, 0.024f, Silver},
                            {0.93f, 0.014f, Dark},
                            {1.02f}}));
    for (float side : {1.0f, -1.0f}) {
        // Two bands start at 38 and 142 degrees and meet in front at 90, forming a V with the
        // jewel above its point. They lie 0.03 off the body, clear of the breastplate's 0.02.
        hero.Wear(tailor.Ribbon({{0.88f, 90 - 52 * side}, {0.7f, 90 - 22 * side}, {0.56f, 90}}, 0.022f, 0.03f, Silver));
    }
    hero.Wear(Jewel(hero, {0.78f, 90}, 0.03f, {0.034f, 0.048f}, surfaces::Glowing(Blue)));
    hero.Wear(tailor.Sleeves(Guarded({-0.25f, 0.012f, DeepBlue}, 1, 1.93f, 0.018f, Dark, Silver)));
    hero.Wear(tailor.Gloves(Dark, 0.005f));
    hero.Wear(tailor.Shoes(Dark, 0.008f));
    // The fangs are added to the plates before these are worn, so that both sides get them and
    // they move with the plates.
    hero.WearPair(ShoulderPlates(hero, 3, 1.3f, Dark, Silver).Add(Fangs(hero, 1.1f)), UpperArm);
    hero.Wear(FurCollar(hero, 1.27f, Fur, Grey));
    hero.Wear(tailor.Cloak(0.84f, 170, 0.35f, DeepBlue, Night, Silver));
}

// Arms and chest are bare, and the weight lies on one shoulder.
void Warrior(Hero& hero) {
    const Tailor& tailor = hero.tailor;
    // Skin has distance 0 and goes on by Skin instead of Wear. It reaches under the belt and the
    // bracers, so no gap opens at their edges.
    hero.Skin(tailor.Sleeves({{-0.25f, 0, Bare}, {2}}));
    hero.Skin(tailor.Trunk({{0.55f, 0, Bare}, {1.02f}}));
    hero.Wear(tailor.Trousers(
        {{0.2f, 0.014f, Hide}, {0.9f, 0.034f, Fur}, {1.0f, 0.024f, Dark}, {1.84f, 0.03f, Silver}, {1.93f}}));
    hero.WearPair(KneePlate(hero, 1.35f, Dark, Silver), Calf);
    hero.Wear(tailor.Skirt({{0.02f, 0.016f, DarkRed, 0.05f}, {0.46f}}));
    for (float middle : {20.0f, 160.0f, 230.0f, 310.0f}) {
        hero.Wear(tailor.Panel(Hemmed(0.04f, 0.33f, 0.036f, 0.04f, Dark, Silver), middle, 50, 0.06f));
    }
    // The front panel is longer than the four plates, 0.53 against 0.33, and lies 0.04 out instead
    // of 0.036, so it passes over them where they meet.
    hero.Wear(tailor.Panel(Hemmed(0.04f, 0.53f, 0.04f, 0.055f, Red, Silver), 90, 40, 0.05f));
    hero.Wear(tailor.Trunk({{0.31f, 0.04f, Silver}, {0.34f, 0.034f, Dark}, {0.55f, 0.034f, Silver}, {0.59f}}));
    hero.Wear(Jewel(hero, {0.42f, 90}, 0.042f, {0.045f, 0.045f}, surfaces::Glowing(Red)));
    hero.Wear(tailor.Ribbon({{0.95f, 150}, {0.76f, 90}, {0.56f, 40}}, 0.06f, 0.016f, Hide));
    // The straps cross in front at 0.76. Their distances, 0.016 and 0.014, differ so that one
    // clearly lies over the other.
    hero.Wear(tailor.Ribbon({{0.95f, 30}, {0.76f, 90}, {0.56f, 140}}, 0.06f, 0.014f, Hide));
    hero.Wear(tailor.Sleeves({{1.05f, 0.03f, Fur}, {1.15f, 0.018f, Dark}, {1.82f, 0.024f, Silver}, {1.9f}}));
    hero.Wear(tailor.Gloves(Dark, 0.004f));
    hero.Wear(tailor.Shoes(Dark, 0.012f));
    // Three large plates with fangs on one arm, two small ones without on the left.
    hero.Wear(ShoulderPlates(hero, 3, 1.75f, Dark, Silver).Add(Fangs(hero, 1.7f)), UpperArm);
    hero.WearLeft(ShoulderPlates(hero, 2, 1.2f, Dark, Silver), UpperArm);
    hero.Wear(FurCollar(hero, 1.35f, Fur, Grey));
    hero.Wear(tailor.Cloak(0.5f, 150, 0.25f, Rgb(0x7D838F), Rgb(0x4A4E58), Fur));
}

// Cut close to the body: there is no skirt, the trousers and the trunk overlap instead, and most
// distances stay below 0.02.
void Assassin(Hero& hero) {
    const Tailor& tailor = hero.tailor;
    Color suit = Rgb(0x3A2F52);
    hero.Wear(tailor.Trousers({{0, 0.007f, suit},
                               {0.66f, 0.02f, Silver},
                               {0.71f, 0.014f, Dark},
                               {1.8f, 0.018f, Silver},
                               {1.86f, 0.012f, Hide},
                               {2}}));
    hero.Wear(tailor.Trunk({{0.02f, 0.007f, suit},
                            {0.36f, 0.022f, Silver},
                            {0.39f, 0.016f, Hide},
                            {0.56f, 0.017f, Dark},
                            {0.86f, 0.02f, Silver},
                            {0.885f, 0.01f, suit},
                            {1.01f}}));
    hero.Wear(Jewel(hero, {0.72f, 90}, 0.022f, {0.02f, 0.034f}, surfaces::Glowing(Rgb(0xB25CE8))));
    for (float side : {15.0f, 165.0f}) {
        hero.Wear(tailor.Panel(Hemmed(0.04f, 0.285f, 0.026f, 0.035f, Dark, Silver), side, 62, 0.09f));
    }
    // The panels behind reach to 0.74, far beyond the 0.285 of those at the sides, and hang like
    // the tails of a coat.
    for (float side : {235.0f, 305.0f}) {
        hero.Wear(tailor.Panel(Hemmed(0.04f, 0.74f, 0.024f, 0.06f, suit, Violet), side, 56, 0.08f));
    }
    hero.Wear(tailor.Sleeves(Guarded({-0.25f, 0.006f, suit}, 0.96f, 1.94f, 0.014f, Dark, Silver)));
    hero.Wear(tailor.Gloves(Dark, 0.002f));
    hero.Wear(tailor.Shoes(Dark, 0.003f));
    hero.WearPair(ShoulderPlates(hero, 2, 0.92f, Dark, Silver).Add(Fangs(hero, 0.85f)), UpperArm);
    hero.Wear(FurCollar(hero, 1.1f, Rgb(0xD6CFE6), Rgb(0xA79CC0)));
    hero.Wear(Scarf(hero, DarkRed));
    // With a width of 44, where the other classes have 130 to 170, the cloak is a mere strip, in
    // the scarf's colour.
    hero.Wear(tailor.Cloak(0.66f, 44, 0.25f, DarkRed, Rgb(0x5A1C26), Red));
}

void Archer(Hero& hero) {
    const Tailor& tailor = hero.tailor;
    // Bare legs from 0.3 to 0.75, while the boots' fur starts at 0.6 and the skirt covers the top,
    // so the skin runs on under both edges.
    hero.Skin(tailor.Trousers({{0.3f, 0, Bare}, {0.75f}}));
    hero.Wear(tailor.Trousers({{0.6f, 0.026f, Fur},
                               {0.68f, 0.014f, Hide},
                               {1.05f, 0.018f, Dark},
                               {1.82f, 0.022f, Silver},
                               {1.88f, 0.012f, Hide},
                               {2}}));
    hero.Wear(tailor.Skirt(Hemmed(0.02f, 0.34f, 0.012f, 0.07f, DeepLeaf, Fur)));
    for (float middle : {15.0f, 165.0f}) {
        hero.Wear(tailor.Panel(Hemmed(0.04f, 0.245f, 0.03f, 0.055f, Dark, Silver), middle, 62, 0.07f));
    }
    hero.Wear(tailor.Trunk({{0.3f, 0.012f, DeepLeaf},
                            {0.37f, 0.026f, Silver},
                            {0.4f, 0.02f, Hide},
                            {0.52f, 0.019f, Dark},
                            {0.84f, 0.021f, Silver},
                            {0.865f, 0.012f, DeepLeaf},
                            {0.99f}}));
    hero.Wear(Jewel(hero, {0.7f, 90}, 0.024f, {0.02f, 0.034f}, surfaces::Glowing(Green)));
    // The same for the arms: skin from 0.3 to 1.2 lies under a sleeve that ends at 0.5 and a
    // bracer that starts at 1.02.
    hero.Skin(tailor.Sleeves({{0.3f, 0, Bare}, {1.2f}}));
    hero.Wear(tailor.Sleeves({{-0.25f, 0.012f, Leaf, 0.016f}, {0.5f}}));
    hero.Wear(tailor.Sleeves({{1.02f, 0.026f, Fur}, {1.12f, 0.015f, Dark}, {1.86f, 0.019f, Silver}, {1.94f}}));
    hero.Wear(tailor.Gloves(Hide, 0.002f));
    hero.Wear(tailor.Shoes(Dark, 0.005f));
    // Full plates and fangs on the left arm alone; the other gets a single small pauldron.
    hero.WearLeft(ShoulderPlates(hero, 3, 1.05f, Dark, Silver).Add(Fangs(hero, 1)), UpperArm);
    hero.Wear(hero.Pauldron(0.85f, Dark, Silver), UpperArm);
    hero.Wear(FurCollar(hero, 1.14f, Fur, Grey));
    hero.Wear(tailor.Cloak(0.62f, 150, 0.3f, DeepLeaf, Rgb(0x254A30), Fur));
}

// A long robe under light plates, with wide sleeves and no gloves.
void Cleric(Hero& hero) {
    const Tailor& tailor = hero.tailor;
    Color robe = Rgb(0xDDE4EE), blue = Rgb(0x4C7DB4);
    hero.Wear(tailor.Trousers({{0.7f, 0.004f, blue}, {2}}));
    // The silver band has to lie outside the flaring cloth: 0.012 and the flare of 0.115 make
    // 0.127, just below the band's 0.132. Change one and the other must follow. The sleeves are
    // matched in the same way.
    hero.Wear(tailor.Skirt({{0.02f, 0.012f, robe, 0.115f}, {0.84f, 0.132f, Silver}, {0.865f, 0.132f, blue}, {0.92f}}));
    hero.Wear(tailor.Panel(Hemmed(0.04f, 0.65f, 0.034f, 0.085f, blue, Silver), 90, 46, 0.08f));
    for (float middle : {15.0f, 165.0f}) {
        hero.Wear(tailor.Panel(Hemmed(0.04f, 0.285f, 0.034f, 0.045f, Dark, Silver), middle, 50, 0.07f));
    }
    hero.Wear(tailor.Trunk({{0.33f, 0.014f, robe},
                            {0.37f, 0.028f, Silver},
                            {0.41f, 0.019f, Dark},
                            {0.84f, 0.021f, Silver},
                            {0.865f, 0.012f, robe},
                            {1.01f}}));
    hero.Wear(Jewel(hero, {0.7f, 90}, 0.026f, {0.026f, 0.04f}, surfaces::Glowing(Sky)));
    hero.Wear(tailor.Sleeves({{-0.25f, 0.01f, robe, 0.012f},
                              {1, 0.022f, robe, 0.055f},
                              {1.7f, 0.08f, Silver},
                              {1.75f, 0.08f, blue},
                              {1.82f}}));
    // Wide sleeves show what is inside them, so bare arms take the place of the gloves. Their
    // start at 1.6 lies well before the sleeve's end at 1.82.
    BareArms(hero, 1.6f);
    hero.Wear(tailor.Shoes(Dark));
    hero.WearPair(ShoulderPlates(hero, 2, 1.02f, Dark, Silver).Add(Fangs(hero, 0.85f)), UpperArm);
    hero.Wear(FurCollar(hero, 1.16f, White, Fur));
    hero.Wear(tailor.Cloak(0.7f, 130, 0.3f, blue, DeepBlue, Silver, 0.08f));
}

// Like the cleric's robe but darker and wider at the sleeves, with a hat that no other class here
// has.
void Wizard(Hero& hero) {
    const Tailor& tailor = hero.tailor;
    Color robe = Rgb(0x43347F), dark = Rgb(0x2A2350);
    hero.Wear(tailor.Trousers({{0.6f, 0.004f, dark}, {2}}));
    hero.Wear(tailor.Skirt({{0.02f, 0.012f, dark, 0.1f}, {0.84f, 0.116f, Silver}, {0.87f}}));
    for (float middle : {35.0f, 145.0f, 215.0f, 325.0f}) {
        // The four panels end at 0.73, above the skirt's silver band at 0.84, so the dark cloth
        // shows below them. They begin 0.028 out, over the skirt's 0.012.
        hero.Wear(tailor.Panel(Hemmed(0.03f, 0.73f, 0.028f, 0.095f, robe, Silver), middle, 58, 0.06f));
    }
    hero.Wear(tailor.Trunk({{0.33f, 0.014f, robe},
                            {0.36f, 0.042f, Silver},
                            {0.4f, 0.026f, Hide},
                            {0.46f, 0.018f, Dark},
                            {0.88f, 0.021f, Silver},
                            {0.905f, 0.012f, robe},
                            {1.06f}}));
    hero.Wear(Jewel(hero, {0.72f, 90}, 0.028f, {0.028f, 0.042f}, surfaces::Glowing(Rgb(0x6E8CFF))));
    hero.Wear(tailor.Sleeves({{-0.25f, 0.014f, robe, 0.012f},
                              {1, 0.026f, robe, 0.07f},
                              {1.7f, 0.098f, Silver},
                              {1.76f, 0.098f, dark},
                              {1.84f}}));
    BareArms(hero, 1.6f);
    hero.Wear(tailor.Shoes(Dark, 0.004f));
    hero.WearPair(ShoulderPlates(hero, 2, 1.12f, Dark, Silver).Add(Fangs(hero, 1)), UpperArm);
    hero.Wear(FurCollar(hero, 1.24f, Fur, Grey));
    // Dark and robe come in the reverse order of the body's cloth, so the cloak stands out against
    // the robe.
    hero.Wear(tailor.Cloak(0.8f, 140, 0.3f, dark, robe, Silver, 0.08f));
    WearPointedHat(hero, 0.26f, 0.4f, {robe, Silver, Fur, Silver});
}

}

// The classes are told apart by position alone. All six functions have the same signature, so two
// that are swapped would still compile and dress the wrong class.
constexpr Rank PackArmor{Knight, Warrior, Assassin, Archer, Cleric, Wizard};

}
