/*
 * Draws the icons of potions and elixirs. Flask paints one bottle from back to front, with the
 * stopper and its gold band last, and PotionIcons chooses a body and a colour for each name and
 * lays an emblem over the result where there is one.
 */
#include "demo/tools/art/Icons.h"
#include "demo/tools/art/Palette.h"

namespace engine::art {

using namespace palette;

namespace {

Icon Flask(const Shape& body, Color liquid) {
    Icon icon;
    icon.Part(Rectangle(0, 20, 8, 14, 2), Cloud).Part(body, Lerp(Cloud, liquid, 0.35f));
    // Shrinking the body by 4 leaves a rim of glass around the liquid. The rectangle ends at -30 +
    // 26 = -4, the height of the oval below that draws the surface, so both have to move together.
    icon.Mark(body.Grown(-4) & Rectangle(0, -30, 40, 26), {Lerp(liquid, White, 0.25f), Lerp(liquid, Ink, 0.3f)});
    icon.Mark(Oval(0, -4, 19, 4) & body.Grown(-4), Lerp(liquid, White, 0.5f));
    icon.Mark(Disc(-9, -18, 3) | Disc(6, -24, 2.2f) | Disc(9, -13, 1.8f), Lerp(liquid, White, 0.6f));
    icon.Mark(Arc(0, -12, 21, 130, 185, 4) & body.Grown(-3), Color{1, 1, 1, 0.75f});
    return icon.Part(Rectangle(0, 36, 9, 7, 3), Wood).Part(Bar({-9, 25}, {9, 25}, 5), Gold);
}

}

std::vector<NamedIcon> PotionIcons() {
    const Shape round = Disc(0, -12, 28), wide = Polygon({{-9, 16}, {-26, -32}, {26, -32}, {9, 16}}, 4);
    const Shape star = Star(5, 16, 7.5f, 1).Moved(0, -15);
    // Where the two discs overlap is a pointed leaf, 20 wide and about 37 long.
    const Shape leaf = (Disc(-12, 0, 22) & Disc(12, 0, 22)).Turned(-35).Moved(0, -14);
    const Shape sword = (Wedge({0, -6}, 7, {0, 22}, 3) | Bar({-10, -8}, {10, -8}, 6) | Bar({0, -18}, {0, -8}, 6))
                            .Scaled(0.9f)
                            .Moved(0, -14);
    const Shape crown = Polygon({{-15, -26}, {-17, -4}, {-8, -13}, {0, 0}, {8, -13}, {17, -4}, {15, -26}}, 1);
    return {{"Potion", Flask(round, Red)},
            {"PotionGreat", Flask(round, Red).Part(star, PaleGold)},
            {"PotionBlue", Flask(round, Blue)},
            {"Antidote", Flask(round, Gold).Part(leaf, Green)},
            {"BuffPotion", Flask(wide, Green)},
            {"BuffPotionGreat", Flask(wide, Green).Part(star, PaleGold)},
            {"ElixirGrowth", Flask(wide, Violet).Part(leaf, PaleGold)},
            {"ElixirStrength", Flask(wide, Orange).Part(sword, Cloud)},
            {"ElixirAmbition", Icon().Shine(wide, PaleGold, 12).Add(Flask(wide, DarkRed)).Part(crown, PaleGold, 0.8f)}};
}

}
