/*
 * Dresses the six kinds of hero in two sets, plain shirts and leather. Each function takes one
 * hero and puts on layers cut by that hero's tailor, from skin and trousers to belts, straps and
 * hats. The layers overlap, and how far each stands out from the body decides which is seen. The
 * two tables at the end gather the functions by set, in the same order of heroes.
 */
#include "demo/tools/art/ArmorParts.h"
#include "demo/tools/art/Wardrobe.h"

// What is worn below all armour, and the leather of a first journey.
namespace engine::art {
namespace {

using namespace palette;

constexpr Color Linen = Rgb(0xD9CFBB);
constexpr Color Wool = Rgb(0x8C7F6E);
// The surface travels with the colour, so a band of leather or metal needs nothing else to tell it
// from cloth.
constexpr Color Tan = surfaces::Gloss(Rgb(0xA77B4E));
constexpr Color Hide = surfaces::Gloss(Leather);
constexpr Color DarkHide = surfaces::Gloss(DarkLeather);
constexpr Color Buckle = surfaces::Metal(Iron);

// The wizard's, whose hair begins below it.
void WearCap(Hero& hero, Color color, Color band) {
    auto hoop = [](float y, float z, float radius, Color color) {
        return Hoop{{0, y, z}, {radius, radius * 1.06f}, color};
    };
    // The first two hoops are almost level and widen from 0.11 to 0.136, which makes the underside
    // of the band. Later hoops move back as they narrow, so the top sags behind the head, and the
    // last has no radius and closes it.
    Solid cap = Tube({hoop(-0.02f, 0, 0.11f, band), hoop(-0.016f, 0, 0.136f, band), hoop(0.022f, 0, 0.137f, color),
                      hoop(0.06f, -0.01f, 0.132f, color), hoop(0.1f, -0.035f, 0.095f, color),
                      hoop(0.118f, -0.075f, 0.04f, color), hoop(0.11f, -0.11f, 0, color)},
                     12);
    // The cap is scaled by the tailor's size, so it fits heroes of different build.
    hero.WearHat(cap.Place(hero.Head(0, 0.068f, -0.012f), {-9, 0, 4}, Vector3{1, 1, 1} * hero.tailor.Size()));
}

void KnightShirt(Hero& hero) {
    const Tailor& tailor = hero.tailor;
    // A garment is a list of bands. An entry gives where its band starts, how far it stands out
    // and its colour, and the last entry only says where the garment ends. Here wool runs from 0
    // to 1.25 and leather from there to 2.
    hero.Wear(tailor.Trousers({{0, 0.012f, Wool}, {1.25f, 0.02f, DarkHide}, {2}}));
    hero.Wear(tailor.Skirt({{0.02f, 0.012f, Linen, 0.03f}, {0.24f}}));
    hero.Wear(tailor.Trunk({{0.35f, 0.034f, dyes::Knight}, {0.45f, 0.012f, Linen}, {0.98f}}));
    hero.Wear(tailor.Sleeves({{-0.25f, 0.012f, Linen, 0.006f}, {1.7f, 0.014f, Wool}, {1.9f}}));
    hero.Wear(tailor.Gloves(Hide, 0.001f));
    // The two ribbons mirror each other about 90, the middle of the chest: 62 and 118 at the top
    // close to 88 and 92 below. At 0.015 they lie just above the linen, which is at 0.012.
    hero.Wear(tailor.Ribbon({{0.93f, 62}, {0.7f, 88}}, 0.022f, 0.015f, Wool));
    hero.Wear(tailor.Ribbon({{0.93f, 118}, {0.7f, 92}}, 0.022f, 0.015f, Wool));
    hero.Wear(tailor.Panel({{0.06f, 0.036f, dyes::Knight, 0.04f}, {0.32f}}, 50, 16));
    hero.Wear(tailor.Shoes(DarkHide));
}

void WarriorShirt(Hero& hero) {
    const Tailor& tailor = hero.tailor;
    // Bare skin starts at 0.7 although the shirt reaches up to 0.86, so no gap can open at the
    // neckline.
    hero.Skin(tailor.Trunk({{0.7f, 0, Bare}, {1.02f}}));
    BareArms(hero, -0.25f);
    hero.Wear(tailor.Trousers({{0, 0.016f, Wool, 0.012f}, {1.35f, 0.014f, Linen}, {1.95f}}));
    hero.Wear(tailor.Trunk({{0.33f, 0.038f, dyes::Warrior}, {0.45f, 0.012f, Linen}, {0.86f}}));
    // Four straps hold the shirt, two on each side of the body. They start at 0.82, below the
    // shirt's edge at 0.86, so they seem sewn to it.
    for (float side : {55.0f, 125.0f, 235.0f, 305.0f}) {
        hero.Wear(tailor.Ribbon({{0.82f, side}, {0.97f, side}}, 0.06f, 0.014f, Linen));
    }
    hero.Wear(tailor.Skirt({{0.02f, 0.016f, Linen, 0.03f}, {0.22f}}));
    // The panel stands out by 0.044, more than the belt's 0.038 and the skirt's 0.016, so it hangs
    // in front of both.
    hero.Wear(tailor.Panel({{0.06f, 0.044f, dyes::Warrior, 0.045f}, {0.4f}}, 120, 20, 0.03f));
    hero.Wear(tailor.Sleeves({{1.35f, 0.008f, Linen}, {1.85f}}));
    hero.Wear(tailor.Shoes(DarkHide, 0.004f));
}

void AssassinShirt(Hero& hero) {
    const Tailor& tailor = hero.tailor;
    Color shirt = Rgb(0xA79CB0);
    hero.Wear(tailor.Trousers({{0, 0.008f, dyes::Assassin}, {1.3f, 0.006f, Linen}, {2}}));
    // The belt is a band of the shirt itself: from 0.37 to 0.43 it stands out by 0.03, with about
    // 0.01 above and below.
    hero.Wear(tailor.Trunk({{0.3f, 0.012f, shirt}, {0.37f, 0.03f, DarkHide}, {0.43f, 0.01f, shirt}, {0.94f}}));
    hero.Wear(tailor.Skirt({{0.02f, 0.012f, shirt, 0.03f}, {0.2f}}));
    hero.Wear(tailor.Sleeves({{-0.25f, 0.008f, shirt}, {1.3f, 0.006f, Linen}, {1.95f}}));
    hero.Wear(tailor.Gloves(DarkHide, 0.001f));
    hero.Wear(Scarf(hero, DarkRed));
    hero.Wear(tailor.Shoes(DarkHide, 0.001f));
}

void ArcherShirt(Hero& hero) {
    const Tailor& tailor = hero.tailor;
    // The bare legs go on to 1.45, while the leather below starts at 1.35, so skin runs a little
    // way into it.
    hero.Skin(tailor.Trousers({{0.3f, 0, Bare}, {1.45f}}));
    hero.Wear(tailor.Trousers({{1.35f, 0.016f, Hide}, {2}}));
    hero.Wear(tailor.Skirt(Hemmed(0.02f, 0.38f, 0.012f, 0.06f, dyes::Archer, Linen)));
    hero.Wear(tailor.Trunk({{0.3f, 0.01f, dyes::Archer}, {0.37f, 0.03f, Hide}, {0.43f, 0.01f, Linen}, {0.96f}}));
    hero.Wear(tailor.Sleeves({{-0.25f, 0.012f, Linen, 0.014f}, {0.6f}}));
    hero.Wear(tailor.Ribbon({{0.93f, 118}, {0.7f, 92}}, 0.02f, 0.014f, dyes::Archer));
    hero.Wear(tailor.Ribbon({{0.93f, 62}, {0.7f, 88}}, 0.02f, 0.014f, dyes::Archer));
    // The arms begin at 0.45, inside sleeves that end at 0.6.
    BareArms(hero, 0.45f);
    hero.Wear(tailor.Shoes(Hide, 0.002f));
}

void ClericShirt(Hero& hero) {
    const Tailor& tailor = hero.tailor;
    Color gown = Rgb(0xE4DCCB);
    hero.Wear(tailor.Trousers({{0.9f, 0.004f, gown}, {2}}));
    hero.Wear(tailor.Skirt(Hemmed(0.02f, 0.81f, 0.012f, 0.085f, gown, Rgb(0xC9BFA8))));
    hero.Wear(tailor.Trunk({{0.33f, 0.012f, gown}, {0.4f, 0.018f, Sky}, {0.46f, 0.009f, gown}, {0.97f}}));
    hero.Wear(tailor.Panel({{0.03f, 0.032f, Sky, 0.045f}, {0.4f}}, 70, 14));
    // From 1 the sleeve widens towards its end at 1.6. The bare arm starts at 1.4, so a look into
    // the opening meets an arm and not a hole.
    hero.Wear(tailor.Sleeves({{-0.25f, 0.01f, gown, 0.012f}, {1, 0.022f, gown, 0.02f}, {1.6f}}));
    BareArms(hero, 1.4f);
    hero.Wear(tailor.Shoes(Hide));
}

void WizardShirt(Hero& hero) {
    const Tailor& tailor = hero.tailor;
    Color gown = Rgb(0x8B83A0);
    hero.Wear(tailor.Trousers({{0.8f, 0.004f, Wool}, {2}}));
    hero.Wear(tailor.Skirt(Hemmed(0.02f, 0.76f, 0.012f, 0.075f, gown, dyes::Wizard)));
    hero.Wear(tailor.Trunk({{0.33f, 0.014f, gown}, {0.38f, 0.02f, Hide}, {0.43f, 0.01f, gown}, {0.99f}}));
    hero.Wear(tailor.Sleeves({{-0.25f, 0.012f, gown, 0.01f}, {1, 0.022f, gown, 0.03f}, {1.66f}}));
    BareArms(hero, 1.45f);
    hero.Wear(tailor.Shoes(Hide, 0.002f));
    WearCap(hero, dyes::Wizard, gown);
}

void KnightJerkin(Hero& hero) {
    const Tailor& tailor = hero.tailor;
    BareArms(hero, 1.75f);
    hero.Wear(tailor.Trousers({{0, 0.01f, Slate}, {0.92f, 0.024f, Tan}, {1.12f, 0.016f, Hide}, {2}}));
    hero.Wear(tailor.Skirt({{0.02f, 0.012f, dyes::Knight, 0.045f}, {0.34f}}));
    // Panels at 20, 90 and 160 cover the front and sides, and one at 270 the back. The back one is
    // 100 wide instead of 54, since it has no neighbours to share the space with.
    for (float middle : {20.0f, 90.0f, 160.0f, 270.0f}) {
        hero.Wear(tailor.Panel(Hemmed(0.04f, 0.28f, 0.03f, 0.04f, Hide, Tan), middle, middle == 270 ? 100.0f : 54.0f));
    }
    hero.Wear(tailor.Trunk({{0.36f, 0.026f, DarkHide},
                            {0.44f, 0.018f, Tan},
                            {0.52f, 0.02f, Hide},
                            {0.86f, 0.022f, Tan},
                            {0.89f, 0.012f, dyes::Knight},
                            {1.02f}}));
    // The strap runs straight down the middle. It stands out by 0.025 to clear the jerkin, whose
    // leather here reaches 0.022.
    hero.Wear(tailor.Ribbon({{0.86f, 90}, {0.5f, 90}}, 0.02f, 0.025f, DarkHide));
    hero.Wear(
        tailor.Sleeves({{-0.25f, 0.012f, dyes::Knight, 0.006f}, {1.15f, 0.018f, Tan}, {1.25f, 0.014f, Hide}, {1.9f}}));
    hero.Wear(tailor.Shoes(DarkHide, 0.005f));
    hero.WearPair(ShoulderPlates(hero, 2, 0.95f, Hide, Tan), UpperArm);
    hero.Wear(tailor.Cloak(0.4f, 130, 0.3f, dyes::Knight, Rgb(0x1D2F58), Tan));
}

void WarriorJerkin(Hero& hero) {
    const Tailor& tailor = hero.tailor;
    BareArms(hero, -0.25f);
    // The jerkin ends at 0.65, so the chest above it is bare. The skin starts lower, at 0.44, to
    // pass under the leather.
    hero.Skin(tailor.Trunk({{0.44f, 0, Bare}, {1.02f}}));
    hero.Wear(tailor.Trousers({{0, 0.014f, Wool}, {1.05f, 0.026f, Tan}, {1.15f, 0.018f, DarkHide}, {2}}));
    hero.Wear(tailor.Skirt({{0.02f, 0.014f, dyes::Warrior, 0.05f}, {0.45f}}));
    for (float middle : {15.0f, 55.0f, 125.0f, 165.0f, 230.0f, 310.0f}) {
        // The two panels behind, at 230 and 310, are wider than the four in front: two have to
        // cover what four do there.
        hero.Wear(tailor.Panel(Hemmed(0.04f, 0.33f, 0.036f, 0.04f, Hide, Buckle), middle, middle > 200 ? 48.0f : 34.0f,
                               0.02f));
    }
    hero.Wear(tailor.Trunk({{0.33f, 0.032f, DarkHide}, {0.42f, 0.024f, Hide}, {0.62f, 0.028f, Tan}, {0.65f}}));
    // The two straps cross at 0.76 and 90. This one is at 0.014 and the next at 0.012, so they
    // never share a surface. Their lower ends at 0.6 vanish under the jerkin, which stands out
    // further.
    hero.Wear(tailor.Ribbon({{0.95f, 150}, {0.76f, 90}, {0.6f, 40}}, 0.055f, 0.014f, dyes::Warrior));
    hero.Wear(tailor.Ribbon({{0.95f, 30}, {0.76f, 90}, {0.6f, 140}}, 0.055f, 0.012f, DarkHide));
    // The buckle sits exactly on the crossing and, at 0.018, above both straps.
    hero.Wear(Jewel(hero, {0.76f, 90}, 0.018f, {0.04f, 0.04f}, Buckle));
    hero.Wear(tailor.Sleeves({{1.15f, 0.014f, DarkHide}, {1.3f, 0.012f, Hide}, {1.85f, 0.016f, Tan}, {1.92f}}));
    hero.Wear(tailor.Shoes(DarkHide, 0.01f));
    hero.Wear(ShoulderPlates(hero, 3, 1.3f, Hide, Tan), UpperArm);
}

void AssassinJerkin(Hero& hero) {
    const Tailor& tailor = hero.tailor;
    Color cloth = dyes::Assassin;
    hero.Wear(tailor.Trousers({{0, 0.007f, cloth}, {0.78f, 0.018f, Tan}, {0.84f, 0.013f, DarkHide}, {2}}));
    // There is no skirt here: the cloth starts at 0.02 and stands out by 0.007 just as the
    // trousers do, so body and legs read as one close suit.
    hero.Wear(tailor.Trunk({{0.02f, 0.007f, cloth},
                            {0.36f, 0.018f, DarkHide},
                            {0.42f, 0.014f, Hide},
                            {0.72f, 0.016f, Tan},
                            {0.745f, 0.009f, cloth},
                            {1}}));
    for (float side : {30.0f, 150.0f}) {
        hero.Wear(tailor.Panel(Hemmed(0.04f, 0.3f, 0.022f, 0.03f, Hide, Tan), side, 62, 0.04f));
    }
    // At 0.02 the strap clears the tan leather it crosses, which is at 0.016.
    hero.Wear(tailor.Ribbon({{0.95f, 150}, {0.76f, 90}, {0.5f, 40}}, 0.032f, 0.02f, DarkHide));
    hero.Wear(tailor.Sleeves({{-0.25f, 0.006f, cloth}, {1.05f, 0.013f, Hide}, {1.88f, 0.015f, Tan}, {1.94f}}));
    hero.Wear(tailor.Gloves(DarkHide, 0.001f));
    hero.Wear(tailor.Shoes(DarkHide, 0.002f));
    hero.Wear(ShoulderPlates(hero, 2, 0.85f, Hide, Tan), UpperArm);
    hero.Wear(Scarf(hero, DarkRed));
    hero.Wear(tailor.Cloak(0.3f, 40, 0.2f, DarkRed, Rgb(0x5A1C26), DarkRed));
}

void ArcherJerkin(Hero& hero) {
    const Tailor& tailor = hero.tailor;
    hero.Skin(tailor.Trousers({{0.3f, 0, Bare}, {0.95f}}));
    hero.Wear(tailor.Trousers({{0.8f, 0.022f, Tan}, {0.9f, 0.013f, Hide}, {2}}));
    hero.Wear(tailor.Skirt({{0.02f, 0.012f, dyes::Archer, 0.06f}, {0.3f}}));
    for (float middle : {25.0f, 155.0f}) {
        hero.Wear(tailor.Panel(Hemmed(0.04f, 0.265f, 0.026f, 0.05f, Hide, Tan), middle, 80, 0.03f));
    }
    hero.Wear(tailor.Trunk({{0.3f, 0.012f, dyes::Archer},
                            {0.37f, 0.024f, DarkHide},
                            {0.43f, 0.016f, Hide},
                            {0.7f, 0.018f, Tan},
                            {0.73f, 0.01f, dyes::Archer},
                            {0.98f}}));
    hero.Wear(tailor.Ribbon({{0.95f, 30}, {0.76f, 90}, {0.46f, 150}}, 0.035f, 0.02f, Tan));
    // Skin shows between the short sleeve, which ends at 0.5, and the bracer, which starts at
    // 1.12. It runs from 0.3 to 1.3 so that both edges cover it.
    hero.Skin(tailor.Sleeves({{0.3f, 0, Bare}, {1.3f}}));
    hero.Wear(tailor.Sleeves({{-0.25f, 0.012f, dyes::Archer, 0.016f}, {0.5f}}));
    hero.Wear(tailor.Sleeves({{1.12f, 0.015f, Tan}, {1.2f, 0.012f, Hide}, {1.9f}}));
    hero.Wear(tailor.Gloves(Hide, 0.001f));
    hero.Wear(tailor.Shoes(Hide, 0.004f));
    // Only the left shoulder is armoured, unlike the leather of the other fighters.
    hero.WearLeft(hero.Pauldron(0.85f, Hide, Tan), UpperArm);
    hero.Wear(tailor.Cloak(0.25f, 150, 0.3f, dyes::Archer, Rgb(0x254A30), Leaf));
}

void ClericJerkin(Hero& hero) {
    const Tailor& tailor = hero.tailor;
    Color robe = dyes::Cleric;
    hero.Wear(tailor.Trousers({{0.8f, 0.004f, robe}, {2}}));
    // The hem must start where the robe has flared to. That is 0.012 plus 0.09, or 0.102, and the
    // hem's 0.106 lies just outside it. Change the flare and the hem has to follow.
    hero.Wear(tailor.Skirt({{0.02f, 0.012f, robe, 0.09f}, {0.78f, 0.106f, Sky}, {0.82f}}));
    hero.Wear(tailor.Trunk({{0.33f, 0.014f, robe},
                            {0.37f, 0.024f, Hide},
                            {0.43f, 0.016f, Tan},
                            {0.68f, 0.018f, Hide},
                            {0.7f, 0.009f, robe},
                            {1.01f}}));
    hero.Wear(tailor.Panel(Hemmed(0.05f, 0.385f, 0.032f, 0.045f, Tan, Hide), 90, 50));
    // The cuff follows the same rule as the hem: 0.022 plus 0.03 is 0.052, and the cuff is at
    // 0.054.
    hero.Wear(tailor.Sleeves({{-0.25f, 0.01f, robe, 0.012f}, {1, 0.022f, robe, 0.03f}, {1.62f, 0.054f, Sky}, {1.7f}}));
    BareArms(hero, 1.5f);
    hero.Wear(tailor.Shoes(Hide));
    auto hoop = [&](float y, float radius, Color color) { return Hoop{{0, y, 0}, {radius, radius * 0.8f}, color}; };
    // The cape widens from the neck down to the fifth hoop. The last hoop turns back inward and
    // slightly up, which gives the edge an underside.
    Solid cape = Tube({hoop(0.01f, 0.05f, Tan), hoop(0, 0.09f, Tan), hoop(-0.07f, 0.185f, Tan),
                       hoop(-0.125f, 0.212f, Hide), hoop(-0.145f, 0.218f, Tan), hoop(-0.135f, 0.15f, Hide)},
                      16);
    // It is placed at the neck but bound to the chest, so it stays on the shoulders when the head
    // or neck turns.
    hero.Wear(cape.Place(hero.At(Neck)), Chest);
}

void WizardJerkin(Hero& hero) {
    const Tailor& tailor = hero.tailor;
    Color robe = dyes::Wizard;
    hero.Wear(tailor.Trousers({{0.7f, 0.004f, Slate}, {1.3f, 0.014f, Hide}, {2}}));
    hero.Wear(tailor.Skirt(Hemmed(0.02f, 0.69f, 0.012f, 0.075f, robe, Tan)));
    hero.Wear(tailor.Trunk({{0.33f, 0.014f, robe},
                            {0.36f, 0.026f, DarkHide},
                            {0.44f, 0.014f, Hide},
                            {0.72f, 0.016f, Tan},
                            {0.745f, 0.011f, robe},
                            {1.05f}}));
    hero.Wear(tailor.Ribbon({{0.95f, 30}, {0.76f, 90}, {0.46f, 150}}, 0.035f, 0.022f, Tan));
    // The cuff's 0.066 again clears the flared sleeve, which reaches 0.023 plus 0.04, or 0.063.
    hero.Wear(tailor.Sleeves({{-0.25f, 0.013f, robe, 0.01f}, {1, 0.023f, robe, 0.04f}, {1.62f, 0.066f, Tan}, {1.69f}}));
    BareArms(hero, 1.5f);
    hero.Wear(tailor.Shoes(Hide, 0.004f));
    hero.WearPair(ShoulderPlates(hero, 1, 0.95f, Hide, Tan), UpperArm);
    // A pouch.
    hero.Wear(Block({0.09f, 0.085f, 0.05f}, Tan, 0.015f).Place(hero.At(Hips, {-0.15f, 0, 0.08f}), {0, -40, 0}), Hips);
    WearPointedHat(hero, 0.225f, 0.23f, {Hide, Tan, robe, Hide});
}

}

// The position in the list decides who wears what, so both sets must keep one order: knight,
// warrior, assassin, archer, cleric, wizard. All the functions have the same form, so the compiler
// wouldn't notice two that were swapped.
constexpr Rank PlainClothes{KnightShirt, WarriorShirt, AssassinShirt, ArcherShirt, ClericShirt, WizardShirt};
constexpr Rank LeatherArmor{KnightJerkin, WarriorJerkin, AssassinJerkin, ArcherJerkin, ClericJerkin, WizardJerkin};

}
