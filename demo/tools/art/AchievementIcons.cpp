/*
 * Draws the achievement medals as icons named "achievement/" plus a sign and a rank. Small
 * functions each build one sign as a Shape, joining pieces with | and cutting holes with -. Medal
 * lays such a sign over a round field inside a metal rim, and AchievementIcons pairs signs, ranks
 * and field colours into the list it returns. Signs are centred on the origin with y upwards and
 * reach about 25 units along each axis, to suit a field of radius 31.
 */
#include "demo/tools/art/Icons.h"
#include "demo/tools/art/Palette.h"

namespace engine::art {

using namespace palette;

namespace {

// The higher the achievement, the nobler the metal and the richer the rim.
Icon Medal(int rank, Color field, const Shape& sign) {
    // Rank 1 is brown metal and 2 is steel; every other number falls through to gold, here and in
    // the rim below, so a further rank needs a branch in both.
    const Color metal = rank == 1 ? Rgb(0xB9773F) : rank == 2 ? Steel : Gold;
    const Shape rim = rank == 1 ? Disc(0, 0, 42) : rank == 2 ? Star(12, 45, 40, 2) : Star(8, 49, 39, 2);
    Icon icon;
    // Laid from back to front: the dark disc of radius 34 shows only as a ring 3 units wide once
    // the field of radius 31 covers its middle.
    icon.Part(rim, metal).Mark(Disc(0, 0, 34), Lerp(metal, Ink, 0.45f));
    icon.Mark(Disc(0, 0, 31), {Lerp(field, White, 0.12f), Lerp(field, Ink, 0.35f)});
    // The sign is the rim's metal taken 45% of the way to white, so it stands out and still tells
    // the rank.
    return icon.Part(sign, Lerp(metal, White, 0.45f), 0.6f);
}

Shape Sword() {
    return Wedge({0, -8}, 9, {0, 25}, 5) | Bar({-9, -9}, {9, -9}, 5) | Bar({0, -22}, {0, -9}, 5);
}

Shape Shield() {
    return Polygon({{-18, 19}, {0, 24}, {18, 19}, {17, -3}, {9, -16}, {0, -24}, {-9, -16}, {-17, -3}}, 2);
}

Shape Anvil() {
    return Polygon({{-24, 14}, {18, 14}, {24, 8}, {8, 2}, {6, -8}, {16, -18}, {-16, -18}, {-6, -8}, {-8, 2}}, 1);
}

// The three pieces must not touch, or the union would melt them into one blot.
Shape Shards() {
    return Polygon({{-20, 4}, {-8, 22}, {2, 6}, {-8, -4}}, 1) | Polygon({{6, 18}, {20, 14}, {16, -4}, {6, 4}}, 1) |
           Polygon({{-10, -10}, {4, -2}, {12, -12}, {0, -24}}, 1);
}

Shape WolfHead() {
    return Polygon({{-20, 24},
                    {-9, 13},
                    {0, 15},
                    {9, 13},
                    {20, 24},
                    {20, 2},
                    {7, -12},
                    {4, -23},
                    {-4, -23},
                    {-7, -12},
                    {-20, 2}},
                   1) -
           Polygon({{5, 2}, {14, 6}, {10, 0}}).Twice();
}

Shape Skull() {
    // The brackets matter: - binds tighter than |, so without them the eyes, nose and slit would
    // not be cut from the whole skull.
    return (Oval(0, 6, 20, 18) | Rectangle(0, -14, 10, 9, 3)) -
           (Disc(8, 3, 5.5f).Twice() | Polygon({{0, -4}, {3, -9}, {-3, -9}}) | Bar({0, -24}, {0, -15}, 2));
}

Shape Crown() {
    return Polygon({{-22, 14}, {-10, 2}, {0, 20}, {10, 2}, {22, 14}, {17, -16}, {-17, -16}}, 1) | Disc(0, 22, 4) |
           Disc(22, 16, 3.5f).Twice();
}

Shape Hourglass() {
    // The end bars span 18.5 to 23.5 and so overlap the glass, which ends at 19.
    return Polygon({{-13, 19}, {13, 19}, {2, 0}, {13, -19}, {-13, -19}, {-2, 0}}, 1) | Bar({-16, 21}, {16, 21}, 5) |
           Bar({-16, -21}, {16, -21}, 5);
}

Shape Banner() {
    return Polygon({{-14, 18}, {14, 18}, {14, -20}, {0, -9}, {-14, -20}}, 1) | Bar({-20, 20}, {20, 20}, 5);
}

Shape Flask() {
    // The neck runs from 2 to 22 and the bulb's top is at 8, so they overlap and leave no seam.
    return Disc(0, -7, 15) | Rectangle(0, 12, 5, 10, 1) | Bar({-8, 22}, {8, 22}, 5);
}

Shape Hide() {
    return Polygon({{-8, 23},
                    {8, 23},
                    {12, 15},
                    {22, 17},
                    {17, 2},
                    {22, -20},
                    {10, -15},
                    {0, -24},
                    {-10, -15},
                    {-22, -20},
                    {-17, 2},
                    {-22, 17},
                    {-12, 15}},
                   2);
}

Shape Breastplate() {
    return Polygon({{-8, 22}, {-22, 16}, {-18, 0}, {-14, -22}, {14, -22}, {18, 0}, {22, 16}, {8, 22}, {0, 14}}, 2) -
           Bar({0, 10}, {0, -16}, 2);
}

Shape Coins() {
    // Each coin is 11 high and they sit 14 apart, which keeps a gap of 3 between them.
    return Oval(0, -14, 19, 5.5f) | Oval(0, 0, 19, 5.5f) | Oval(0, 14, 19, 5.5f);
}

Shape Purse() {
    // Bag and mouth meet only at y = 8; the bar across that height hides the joint and reads as
    // the string.
    return Oval(0, -8, 20, 16) | Polygon({{-12, 22}, {12, 22}, {6, 8}, {-6, 8}}, 1) | Bar({-9, 8}, {9, 8}, 5);
}

}

// The digit that ends each name repeats the rank given to Medal by hand, so change the two
// together.
std::vector<NamedIcon> AchievementIcons() {
    // Shared by three ranks each. Scaling by 1.2 takes the sword's tip from 25 to 30, still within
    // the field's 31.
    const Shape star = Star(5, 24, 10.5f, 1), swords = (Sword().Turned(40) | Sword().Turned(-40)).Scaled(1.2f);
    return {
        {"achievement/Star1", Medal(1, DeepBlue, star)},
        {"achievement/Star2", Medal(2, DeepBlue, star)},
        {"achievement/Star3", Medal(3, DeepBlue, star)},
        {"achievement/Anvil1", Medal(1, DarkRed, Anvil())},
        {"achievement/Shards1", Medal(1, DeepViolet, Shards())},
        {"achievement/Swords1", Medal(1, DarkRed, swords)},
        {"achievement/Swords2", Medal(2, DarkRed, swords)},
        {"achievement/Swords3", Medal(3, DarkRed, swords)},
        {"achievement/Wolf1", Medal(1, DeepLeaf, WolfHead())},
        {"achievement/Skull2", Medal(2, DeepViolet, Skull())},
        {"achievement/Crown3", Medal(3, DeepViolet, Crown())},
        {"achievement/Shield1", Medal(1, DeepBlue, Shield())},
        {"achievement/Hourglass2", Medal(2, Slate, Hourglass())},
        {"achievement/Banner1", Medal(1, Teal, Banner())},
        {"achievement/Banner2", Medal(2, Teal, Banner())},
        {"achievement/Flask1", Medal(1, DarkRed, Flask())},
        {"achievement/Hide1", Medal(1, DeepLeaf, Hide())},
        {"achievement/Armor2", Medal(2, DeepBlue, Breastplate())},
        {"achievement/Coin1", Medal(1, DeepLeaf, Coins())},
        {"achievement/Coin3", Medal(3, DeepLeaf, Coins())},
        {"achievement/Purse2", Medal(2, DarkLeather, Purse())},
        {"achievement/Paw1", Medal(1, Teal, Paw().Scaled(0.62f))},
        {"achievement/Paw2", Medal(2, Teal, Paw().Scaled(0.62f))},
    };
}

}
