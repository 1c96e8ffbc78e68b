/*
 * Dresses a hero in one armour set, with one function for each of six classes. Such a function
 * asks the hero's tailor for cloth and plates cut to the body and hands them back to the hero
 * through Wear, WearPair, WearLeft or Skin. Pieces lie over one another by their thickness, so a
 * change to one has to be checked against what it covers. The functions share only the three
 * colours below and keep no state; SentinelArmor lists them by class.
 */
#include "demo/tools/art/ArmorParts.h"
#include "demo/tools/art/Wardrobe.h"

// Bright steel with gilded edges, over the colours of the class.
namespace engine::art {
namespace {

using namespace palette;

// Metal and Gloss give back a Color, so plates and leather go through the same tailor calls as
// plain cloth.
constexpr Color Plate = surfaces::Metal(Rgb(0xC4CFDC));
constexpr Color Gilt = surfaces::Metal(Rgb(0xE9B64C));
constexpr Color Hide = surfaces::Gloss(DarkLeather);

void Knight(Hero& hero) {
    const Tailor& tailor = hero.tailor;
    // The cloth comes first, then where the plate over it starts and ends. At 0.019 the plate lies
    // outside the cloth's 0.01.
    hero.Wear(tailor.Trousers(Guarded({0.2f, 0.01f, Slate}, 0.82f, 1.94f, 0.019f, Plate, Gilt)));
    hero.WearPair(KneePlate(hero, 1.15f, Plate, Gilt), Calf);
    hero.Wear(tailor.Skirt(Hemmed(0.02f, 0.465f, 0.014f, 0.045f, dyes::Knight, Gilt)));
    for (float middle : {25.0f, 155.0f}) {
        // The panels lie 65 to either side of 90, where the jewel sits, so they mirror each other.
        // Their 0.034 keeps them in front of the skirt's 0.014.
        hero.Wear(tailor.Panel(Hemmed(0.04f, 0.28f, 0.034f, 0.032f, Plate, Gilt), middle, 52, 0.03f));
    }
    // A band runs from its first number to that of the next, and the last entry only ends the
    // list. So the gilt goes from 0.43 to 0.46, and at 0.025 it stands out over the plate's 0.018.
    // First numbers have to rise.
    hero.Wear(tailor.Trunk({{0.36f, 0.03f, Hide},
                            {0.43f, 0.025f, Gilt},
                            {0.46f, 0.018f, Plate, 0.008f},
                            {0.89f, 0.022f, Gilt},
                            {0.925f, 0.012f, dyes::Knight},
                            {1.02f}}));
    hero.Wear(Jewel(hero, {0.78f, 90}, 0.028f, {0.03f, 0.042f}, Blue));
    hero.Wear(tailor.Sleeves(Guarded({-0.25f, 0.011f, dyes::Knight}, 1.05f, 1.94f, 0.017f, Plate, Gilt)));
    hero.Wear(tailor.Gloves(Hide, 0.004f));
    hero.Wear(tailor.Shoes(Plate, 0.007f));
    hero.WearPair(ShoulderPlates(hero, 3, 1.18f, Plate, Gilt), UpperArm);
    hero.Wear(tailor.Cloak(0.8f, 165, 0.35f, dyes::Knight, Rgb(0x1D2F58), Gilt));
}

void Warrior(Hero& hero) {
    const Tailor& tailor = hero.tailor;
    BareArms(hero, -0.25f);
    // Bare skin starts at 0.58, while the armour below ends at 0.61, so that no gap opens between
    // them.
    hero.Skin(tailor.Trunk({{0.58f, 0, Bare}, {1.02f}}));
    hero.Wear(tailor.Trousers(Guarded({0.2f, 0.014f, Hide}, 0.9f, 1.94f, 0.024f, Plate, Gilt)));
    hero.WearPair(KneePlate(hero, 1.3f, Plate, Gilt), Calf);
    hero.Wear(tailor.Skirt(Hemmed(0.02f, 0.465f, 0.016f, 0.05f, dyes::Warrior, Gilt)));
    for (float middle : {20.0f, 160.0f}) {
        hero.Wear(tailor.Panel(Hemmed(0.04f, 0.31f, 0.038f, 0.034f, Plate, Gilt), middle, 50, 0.04f));
    }
    hero.Wear(tailor.Trunk({{0.31f, 0.042f, Gilt}, {0.35f, 0.034f, Plate}, {0.57f, 0.038f, Gilt}, {0.61f}}));
    hero.Wear(Jewel(hero, {0.42f, 90}, 0.042f, {0.045f, 0.045f}, Red));
    // The two ribbons cross at 0.76 and 90. Their different thickness, 0.016 and 0.014, puts one
    // over the other instead of both in one plane, and the gilt jewel covers the crossing.
    hero.Wear(tailor.Ribbon({{0.95f, 150}, {0.76f, 90}, {0.58f, 40}}, 0.06f, 0.016f, dyes::Warrior));
    hero.Wear(tailor.Ribbon({{0.95f, 30}, {0.76f, 90}, {0.58f, 140}}, 0.06f, 0.014f, dyes::Warrior));
    hero.Wear(Jewel(hero, {0.76f, 90}, 0.02f, {0.05f, 0.05f}, Gilt));
    hero.Wear(tailor.Sleeves({{1.07f, 0.026f, Gilt}, {1.15f, 0.019f, Plate}, {1.81f, 0.026f, Gilt}, {1.91f}}));
    hero.Wear(tailor.Shoes(Plate, 0.011f));
    // The shoulders differ in size and number of plates, so they are put on one by one and not
    // with WearPair.
    hero.Wear(ShoulderPlates(hero, 3, 1.6f, Plate, Gilt), UpperArm);
    hero.WearLeft(ShoulderPlates(hero, 2, 1.12f, Plate, Gilt), UpperArm);
    hero.Wear(tailor.Cloak(0.42f, 140, 0.25f, dyes::Warrior, Rgb(0x4E1820), Gilt));
}

void Assassin(Hero& hero) {
    const Tailor& tailor = hero.tailor;
    Color suit = dyes::Assassin;
    hero.Wear(tailor.Trousers({{0, 0.007f, suit},
                               {0.68f, 0.02f, Gilt},
                               {0.73f, 0.013f, Hide},
                               {1.08f, 0.018f, Plate},
                               {1.78f, 0.018f, Gilt},
                               {1.84f, 0.011f, Hide},
                               {2}}));
    hero.Wear(tailor.Trunk({{0.02f, 0.007f, suit},
                            {0.36f, 0.022f, Gilt},
                            {0.39f, 0.014f, Hide},
                            {0.56f, 0.017f, Plate},
                            {0.85f, 0.02f, Gilt},
                            {0.88f, 0.01f, suit},
                            {1.01f}}));
    for (float side : {12.0f, 168.0f}) {
        hero.Wear(tailor.Panel(Hemmed(0.04f, 0.345f, 0.026f, 0.035f, suit, Gilt), side, 70, 0.08f));
    }
    // 270 lies opposite the jewels' 90, so this long panel hangs behind, while the two above it
    // sit at the sides.
    hero.Wear(tailor.Panel(Hemmed(0.05f, 0.725f, 0.022f, 0.05f, suit, Gilt), 270, 90, 0.05f));
    hero.Wear(tailor.Sleeves(Guarded({-0.25f, 0.006f, suit}, 0.98f, 1.94f, 0.014f, Plate, Gilt)));
    hero.Wear(tailor.Gloves(Hide, 0.001f));
    hero.Wear(tailor.Shoes(Hide, 0.002f));
    hero.WearPair(ShoulderPlates(hero, 2, 0.88f, Plate, Gilt), UpperArm);
    hero.Wear(Scarf(hero, DarkRed));
    hero.Wear(tailor.Cloak(0.6f, 58, 0.25f, DarkRed, Rgb(0x5A1C26), Gilt));
}

void Archer(Hero& hero) {
    const Tailor& tailor = hero.tailor;
    // Skin reaches from 0.3 to 0.75 and goes under the leg guards, which start at 0.63. Moving the
    // guards past 0.75 would leave a hole in the leg.
    hero.Skin(tailor.Trousers({{0.3f, 0, Bare}, {0.75f}}));
    hero.Wear(tailor.Trousers({{0.63f, 0.024f, Gilt},
                               {0.69f, 0.013f, Hide},
                               {1.08f, 0.018f, Plate},
                               {1.8f, 0.02f, Gilt},
                               {1.86f, 0.012f, Hide},
                               {2}}));
    hero.Wear(tailor.Skirt(Hemmed(0.02f, 0.345f, 0.012f, 0.07f, dyes::Archer, Gilt)));
    for (float middle : {15.0f, 165.0f}) {
        hero.Wear(tailor.Panel(Hemmed(0.04f, 0.235f, 0.03f, 0.052f, Plate, Gilt), middle, 62, 0.05f));
    }
    hero.Wear(tailor.Trunk({{0.3f, 0.012f, dyes::Archer},
                            {0.37f, 0.026f, Gilt},
                            {0.4f, 0.015f, Leaf},
                            {0.56f, 0.019f, Plate},
                            {0.84f, 0.021f, Gilt},
                            {0.87f, 0.012f, Leaf},
                            {0.99f}}));
    hero.Wear(Jewel(hero, {0.72f, 90}, 0.024f, {0.02f, 0.03f}, Green));
    // Skin fills the gap between the short sleeve, which ends at 0.5, and the bracer from 1.04 on,
    // and runs on beneath both.
    hero.Skin(tailor.Sleeves({{0.3f, 0, Bare}, {1.2f}}));
    hero.Wear(tailor.Sleeves({{-0.25f, 0.012f, Leaf, 0.016f}, {0.5f}}));
    hero.Wear(tailor.Sleeves({{1.04f, 0.02f, Gilt}, {1.12f, 0.015f, Plate}, {1.86f, 0.018f, Gilt}, {1.94f}}));
    hero.Wear(tailor.Gloves(Hide, 0.001f));
    hero.Wear(tailor.Shoes(Hide, 0.004f));
    hero.WearLeft(ShoulderPlates(hero, 3, 1, Plate, Gilt), UpperArm);
    hero.Wear(hero.Pauldron(0.85f, Plate, Gilt), UpperArm);
    hero.Wear(tailor.Cloak(0.5f, 160, 0.3f, dyes::Archer, Rgb(0x254A30), Gilt));
}

void Cleric(Hero& hero) {
    const Tailor& tailor = hero.tailor;
    Color robe = dyes::Cleric;
    hero.Wear(tailor.Trousers({{0.7f, 0.004f, robe}, {2}}));
    // A fourth number widens a band along its way: 0.012 and 0.11 make 0.122 at its end, close to
    // the 0.126 of the gilt hem that follows.
    hero.Wear(tailor.Skirt({{0.02f, 0.012f, robe, 0.11f}, {0.85f, 0.126f, Gilt}, {0.875f, 0.126f, Sky}, {0.92f}}));
    hero.Wear(tailor.Panel(Hemmed(0.04f, 0.705f, 0.034f, 0.092f, Sky, Gilt), 90, 44, 0.05f));
    hero.Wear(tailor.Trunk({{0.33f, 0.014f, robe},
                            {0.37f, 0.028f, Gilt},
                            {0.405f, 0.018f, Plate},
                            {0.82f, 0.021f, Gilt},
                            {0.85f, 0.012f, robe},
                            {1.01f}}));
    hero.Wear(Jewel(hero, {0.7f, 90}, 0.026f, {0.026f, 0.04f}, Sky));
    // The first band grows from 0.01 by 0.012 to 0.022, which is where the next one starts, so the
    // sleeve widens without a step.
    hero.Wear(tailor.Sleeves({{-0.25f, 0.01f, robe, 0.012f}, {1, 0.022f, robe, 0.05f}, {1.72f, 0.075f, Gilt}, {1.8f}}));
    // The arm starts at 1.6, inside the wide sleeve that ends at 1.8, so that one can't look into
    // an empty cuff.
    BareArms(hero, 1.6f);
    hero.Wear(tailor.Shoes(Gilt));
    hero.WearPair(ShoulderPlates(hero, 2, 0.98f, Plate, Gilt), UpperArm);
    hero.Wear(HighCollar(hero, 0.09f, 230, 0.032f, robe, Gilt));
    // The two outfits with a high collar pass a last 0.07 here; the other four leave it at its
    // default.
    hero.Wear(tailor.Cloak(0.62f, 130, 0.3f, Sky, Rgb(0x5E93BC), Gilt, 0.07f));
    hero.Wear(Circlet(hero, Gilt, Sky));
}

void Wizard(Hero& hero) {
    const Tailor& tailor = hero.tailor;
    Color robe = dyes::Wizard, dark = Rgb(0x2E2558);
    hero.Wear(tailor.Trousers({{0.6f, 0.004f, dark}, {2}}));
    hero.Wear(tailor.Skirt({{0.02f, 0.012f, robe, 0.1f}, {0.82f, 0.116f, Gilt}, {0.85f, 0.116f, dark}, {0.91f}}));
    for (float middle : {25.0f, 155.0f}) {
        hero.Wear(tailor.Panel(Hemmed(0.04f, 0.28f, 0.032f, 0.045f, Plate, Gilt), middle, 54, 0.05f));
    }
    hero.Wear(tailor.Trunk({{0.33f, 0.014f, robe},
                            {0.36f, 0.03f, Gilt},
                            {0.4f, 0.015f, robe},
                            {0.56f, 0.019f, Plate},
                            {0.88f, 0.022f, Gilt},
                            {0.91f, 0.012f, robe},
                            {1.06f}}));
    hero.Wear(Jewel(hero, {0.74f, 90}, 0.028f, {0.026f, 0.038f}, Orange));
    hero.Wear(tailor.Sleeves({{-0.25f, 0.014f, robe, 0.012f},
                              {1, 0.026f, robe, 0.065f},
                              {1.7f, 0.094f, Gilt},
                              {1.75f, 0.094f, dark},
                              {1.84f}}));
    BareArms(hero, 1.6f);
    hero.Wear(tailor.Shoes(Hide, 0.004f));
    hero.WearPair(ShoulderPlates(hero, 2, 1.08f, Plate, Gilt), UpperArm);
    hero.Wear(HighCollar(hero, 0.11f, 220, 0.04f, robe, Gilt));
    // The cloak swaps the robe's two colours, so that it stands out against the robe.
    hero.Wear(tailor.Cloak(0.74f, 140, 0.3f, dark, robe, Gilt, 0.07f));
    WearPointedHat(hero, 0.255f, 0.35f, {robe, Gilt, Gilt, robe});
}

}

// The order decides which class gets which outfit. All six functions have the same signature, so
// two in the wrong order would still compile and dress the wrong class.
constexpr Rank SentinelArmor{Knight, Warrior, Assassin, Archer, Cleric, Wizard};

}
