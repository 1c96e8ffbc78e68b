/*
 * Dresses a hero of each of six classes in iron plates over cloth in the dye of the class. Each
 * function has the hero's tailor cut pieces to the body and hands them over, bare parts through
 * Skin and the rest through Wear and its variants for a pair or the left side. Pieces are lists of
 * bands with rising positions, whose second number is the distance from the body; the last entry
 * has a position alone and closes the piece. Where pieces overlap, the one with the larger
 * distance is seen, so these numbers have to be changed together.
 */
#include "demo/tools/art/ArmorParts.h"
#include "demo/tools/art/Wardrobe.h"

// Iron on dyed cloth, as the village's guards have it.
namespace engine::art {
namespace {

using namespace palette;

constexpr Color Iron = surfaces::Metal(Rgb(0x78859A));
constexpr Color Edge = surfaces::Metal(palette::Steel);
constexpr Color Hide = surfaces::Gloss(DarkLeather);
constexpr Color Mail = surfaces::Polished(Rgb(0x59626F), 0.94f);

// Mail lies innermost, at 0.01 to 0.014, and iron over it at about 0.02, so the mail shows only
// where the plates leave gaps.
void Knight(Hero& hero) {
    const Tailor& tailor = hero.tailor;
    hero.Wear(tailor.Trousers(Guarded({0, 0.01f, Mail}, 0.88f, 1.92f, 0.02f, Iron, Edge)));
    hero.WearPair(KneePlate(hero, 1.1f, Iron, Edge), Calf);
    hero.Wear(tailor.Skirt({{0.02f, 0.014f, Mail, 0.034f}, {0.3f}}));
    // The front and back of a tabard.
    for (float middle : {90.0f, 270.0f}) {
        hero.Wear(tailor.Panel(Hemmed(0.04f, 0.43f, 0.04f, 0.034f, dyes::Knight, Cloud), middle, 74));
    }
    // The belt, at 0.03, stands out from the cloth above it, and the edge at 0.024 is a thin rim
    // on the iron at 0.022.
    hero.Wear(tailor.Trunk({{0.36f, 0.03f, Hide},
                            {0.43f, 0.02f, dyes::Knight},
                            {0.62f, 0.022f, Iron},
                            {0.9f, 0.024f, Edge},
                            {0.925f, 0.014f, Mail},
                            {1.03f}}));
    // Runs down the dyed band of the trunk, and at 0.024 lies above its 0.02.
    hero.Wear(tailor.Ribbon({{0.62f, 90}, {0.45f, 90}}, 0.11f, 0.024f, Cloud));
    hero.Wear(tailor.Sleeves(Guarded({-0.25f, 0.012f, Mail}, 1.1f, 1.93f, 0.017f, Iron, Edge)));
    hero.Wear(tailor.Gloves(Hide, 0.003f));
    hero.Wear(tailor.Shoes(Iron, 0.006f));
    hero.WearPair(ShoulderPlates(hero, 3, 1.05f, Iron, Edge), UpperArm);
}

// Arms and chest are bare skin first, and the armour then covers parts of them.
void Warrior(Hero& hero) {
    const Tailor& tailor = hero.tailor;
    BareArms(hero, -0.25f);
    hero.Skin(tailor.Trunk({{0.6f, 0, Bare}, {1.02f}}));
    hero.Wear(tailor.Trousers(Guarded({0, 0.014f, Slate}, 0.95f, 1.94f, 0.022f, Iron, Edge)));
    hero.WearPair(KneePlate(hero, 1.2f, Iron, Edge), Calf);
    hero.Wear(tailor.Skirt({{0.02f, 0.016f, dyes::Warrior, 0.045f}, {0.4f}}));
    // The first two mirror each other about the front at 90 degrees, 70 to each side, and the
    // others about the back at 270, 40 to each side.
    for (float middle : {20.0f, 160.0f, 230.0f, 310.0f}) {
        hero.Wear(tailor.Panel(Hemmed(0.04f, 0.29f, 0.036f, 0.03f, Iron, Edge), middle, 50, 0.03f));
    }
    hero.Wear(tailor.Trunk(
        {{0.31f, 0.038f, Edge}, {0.34f, 0.032f, Hide}, {0.42f, 0.03f, Iron}, {0.6f, 0.032f, Edge}, {0.64f}}));
    // Two straps that cross on the chest at 0.76 and 90 degrees, where the jewel sits on them.
    // Their distances differ by 0.002, so that the surfaces do not coincide at the crossing. The
    // lower ends, at 0.58, vanish under the iron, which stands off by 0.03 there.
    hero.Wear(tailor.Ribbon({{0.95f, 150}, {0.76f, 90}, {0.58f, 40}}, 0.06f, 0.016f, Hide));
    hero.Wear(tailor.Ribbon({{0.95f, 30}, {0.76f, 90}, {0.58f, 140}}, 0.06f, 0.014f, Hide));
    hero.Wear(Jewel(hero, {0.76f, 90}, 0.02f, {0.055f, 0.055f}, Edge));
    hero.Wear(tailor.Sleeves({{1.1f, 0.018f, Edge}, {1.18f, 0.016f, Iron}, {1.82f, 0.02f, Edge}, {1.9f}}));
    hero.Wear(tailor.Shoes(Iron, 0.01f));
    // The shoulders differ in size, so they are put on one by one and not as a pair.
    hero.Wear(ShoulderPlates(hero, 3, 1.5f, Iron, Edge), UpperArm);
    hero.WearLeft(ShoulderPlates(hero, 1, 1.05f, Iron, Edge), UpperArm);
}

void Assassin(Hero& hero) {
    const Tailor& tailor = hero.tailor;
    Color cloth = dyes::Assassin;
    hero.Wear(tailor.Trousers({{0, 0.007f, cloth},
                               {0.7f, 0.018f, Edge},
                               {0.75f, 0.013f, Hide},
                               {1.15f, 0.015f, Iron},
                               {1.75f, 0.01f, Hide},
                               {2}}));
    hero.Wear(tailor.Trunk({{0.02f, 0.007f, cloth},
                            {0.36f, 0.02f, Hide},
                            {0.43f, 0.014f, Mail},
                            {0.6f, 0.017f, Iron},
                            {0.84f, 0.018f, Edge},
                            {0.865f, 0.01f, cloth},
                            {1.01f}}));
    // At 90 degrees plus and minus 80, so at the hips, which leaves the front open.
    for (float side : {10.0f, 170.0f}) {
        hero.Wear(tailor.Panel(Hemmed(0.04f, 0.265f, 0.024f, 0.03f, Iron, Edge), side, 70, 0.05f));
    }
    hero.Wear(tailor.Panel(Hemmed(0.05f, 0.65f, 0.02f, 0.03f, cloth, DarkRed), 270, 60, 0.04f));
    hero.Wear(tailor.Sleeves({{-0.25f, 0.006f, cloth}, {1.05f, 0.014f, Iron}, {1.86f, 0.017f, Edge}, {1.93f}}));
    hero.Wear(tailor.Gloves(Hide, 0.001f));
    hero.Wear(tailor.Shoes(Hide, 0.002f));
    hero.WearPair(ShoulderPlates(hero, 2, 0.8f, Iron, Edge), UpperArm);
    hero.Wear(Scarf(hero, DarkRed));
    hero.Wear(tailor.Cloak(0.42f, 50, 0.2f, DarkRed, Rgb(0x5A1C26), DarkRed));
}

void Archer(Hero& hero) {
    const Tailor& tailor = hero.tailor;
    // Bare from 0.3 to 0.8, while the boots begin at 0.68. The overlap keeps a gap from opening
    // between skin and metal.
    hero.Skin(tailor.Trousers({{0.3f, 0, Bare}, {0.8f}}));
    hero.Wear(tailor.Trousers(
        {{0.68f, 0.022f, Edge}, {0.74f, 0.013f, Hide}, {1.15f, 0.017f, Iron}, {1.8f, 0.012f, Hide}, {2}}));
    hero.Wear(tailor.Skirt(Hemmed(0.02f, 0.32f, 0.012f, 0.065f, dyes::Archer, Parchment)));
    // The skirt widens from 0.012 to 0.065, which makes about 0.048 at 0.225, where the panels end
    // at 0.05. So they stay just outside the cloth.
    for (float middle : {15.0f, 165.0f}) {
        hero.Wear(tailor.Panel(Hemmed(0.04f, 0.225f, 0.028f, 0.05f, Iron, Edge), middle, 62, 0.04f));
    }
    hero.Wear(tailor.Trunk({{0.3f, 0.012f, dyes::Archer},
                            {0.37f, 0.026f, Hide},
                            {0.43f, 0.015f, dyes::Archer},
                            {0.58f, 0.019f, Iron},
                            {0.83f, 0.02f, Edge},
                            {0.855f, 0.012f, dyes::Archer},
                            {0.99f}}));
    // At 0.026 the strap clears the bands that it crosses, of which the highest is the edge at
    // 0.02.
    hero.Wear(tailor.Ribbon({{0.95f, 30}, {0.76f, 90}, {0.46f, 150}}, 0.035f, 0.026f, Hide));
    // The skin reaches under the short sleeve, which ends at 0.5, and under the bracer, which
    // starts at 1.1.
    hero.Skin(tailor.Sleeves({{0.3f, 0, Bare}, {1.3f}}));
    hero.Wear(tailor.Sleeves({{-0.25f, 0.012f, dyes::Archer, 0.016f}, {0.5f}}));
    hero.Wear(tailor.Sleeves({{1.1f, 0.016f, Edge}, {1.17f, 0.014f, Iron}, {1.86f, 0.015f, Hide}, {1.94f}}));
    hero.Wear(tailor.Gloves(Hide, 0.001f));
    hero.Wear(tailor.Shoes(Hide, 0.004f));
    hero.WearLeft(ShoulderPlates(hero, 3, 0.92f, Iron, Edge), UpperArm);
    hero.Wear(hero.Pauldron(0.8f, Iron, Edge), UpperArm);
    hero.Wear(tailor.Cloak(0.36f, 160, 0.3f, dyes::Archer, Rgb(0x254A30), Parchment));
}

void Cleric(Hero& hero) {
    const Tailor& tailor = hero.tailor;
    Color robe = dyes::Cleric;
    hero.Wear(tailor.Trousers({{0.7f, 0.004f, robe}, {2}}));
    hero.Wear(tailor.Skirt({{0.02f, 0.012f, robe, 0.1f}, {0.82f, 0.116f, Blue}, {0.87f}}));
    // Follows the flare of the robe: that is at about 0.086 where the panel ends, at 0.69, and the
    // panel is at 0.088. A wider skirt needs a wider panel.
    hero.Wear(tailor.Panel(Hemmed(0.04f, 0.69f, 0.032f, 0.088f, Blue, Cloud), 90, 40, 0.03f));
    hero.Wear(tailor.Trunk({{0.33f, 0.014f, robe},
                            {0.37f, 0.026f, Hide},
                            {0.43f, 0.018f, Iron},
                            {0.8f, 0.02f, Edge},
                            {0.825f, 0.012f, robe},
                            {1.01f}}));
    hero.Wear(
        tailor.Sleeves({{-0.25f, 0.01f, robe, 0.012f}, {1, 0.022f, robe, 0.038f}, {1.68f, 0.062f, Blue}, {1.75f}}));
    // The bracers begin inside the wide sleeves, which end at 1.75, so one sees iron and no gap
    // when looking into them.
    hero.Wear(tailor.Sleeves({{1.6f, 0.012f, Iron}, {1.95f}}));
    hero.Skin(tailor.Gloves(Bare));
    hero.Wear(tailor.Shoes(Iron));
    hero.WearPair(ShoulderPlates(hero, 2, 0.92f, Iron, Edge), UpperArm);
    hero.Wear(Jewel(hero, {0.7f, 90}, 0.025f, {0.022f, 0.034f}, Sky));
    hero.Wear(HighCollar(hero, 0.09f, 230, 0.03f, Blue, Cloud));
}

void Wizard(Hero& hero) {
    const Tailor& tailor = hero.tailor;
    Color robe = dyes::Wizard;
    hero.Wear(tailor.Trousers({{0.6f, 0.004f, Slate}, {1.2f, 0.014f, Iron}, {1.9f}}));
    hero.Wear(tailor.Skirt(Hemmed(0.02f, 0.765f, 0.012f, 0.085f, robe, Edge)));
    for (float middle : {25.0f, 155.0f}) {
        hero.Wear(tailor.Panel(Hemmed(0.04f, 0.265f, 0.03f, 0.04f, Iron, Edge), middle, 56, 0.03f));
    }
    hero.Wear(tailor.Trunk({{0.33f, 0.014f, robe},
                            {0.36f, 0.028f, Hide},
                            {0.44f, 0.014f, robe},
                            {0.64f, 0.019f, Iron},
                            {0.88f, 0.02f, Edge},
                            {0.905f, 0.012f, robe},
                            {1.06f}}));
    hero.Wear(
        tailor.Sleeves({{-0.25f, 0.013f, robe, 0.01f}, {1, 0.024f, robe, 0.05f}, {1.66f, 0.076f, Edge}, {1.71f}}));
    // The arm starts at 1.5, well within the sleeve that ends at 1.71 and stands far off, so the
    // sleeve does not look empty.
    BareArms(hero, 1.5f);
    hero.Wear(tailor.Shoes(Hide, 0.004f));
    hero.WearPair(ShoulderPlates(hero, 2, 1, Iron, Edge), UpperArm);
    hero.Wear(HighCollar(hero, 0.1f, 220, 0.035f, robe, Edge));
    WearPointedHat(hero, 0.24f, 0.29f, {robe, Edge, Iron, robe});
}

}

// The order decides which class wears what. The six functions have the same signature, so swapping
// two would still compile.
constexpr Rank GuardArmor{Knight, Warrior, Assassin, Archer, Cleric, Wizard};

}
