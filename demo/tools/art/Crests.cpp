/*
 * Draws sixteen shield crests as layered icons and returns them by name. The small shape functions
 * give silhouettes in one coordinate system, with the origin near the middle of the shield and y
 * pointing up. Charge colours a silhouette, and Crest lays it over a shield whose field has two
 * colours. Layers are painted in the order they are added, so later ones cover earlier ones, and
 * CrestIcons holds the table that joins field, division and charge.
 */
#include "demo/tools/art/Icons.h"
#include "demo/tools/art/Palette.h"

namespace engine::art {

using namespace palette;

namespace {

Shape ShieldOutline() {
    return Polygon({{-35, 38}, {0, 43}, {35, 38}, {34, 2}, {24, -22}, {0, -45}, {-24, -22}, {-34, 2}}, 3);
}

// `part` of the field has the second colour. Charges lie within 25 to each side.
Icon Crest(Color field, Color second, const Shape& part, const Icon& charge) {
    const Shape inner = ShieldOutline().Grown(-6);
    Icon icon;
    icon.Part(ShieldOutline(), Gold);
    // This dark copy reaches 1.5 beyond the field painted next, and only that rim stays visible
    // between field and gold.
    icon.Mark(inner.Grown(1.5f), Lerp(field, Ink, 0.7f));
    icon.Mark(inner, {Lerp(field, White, 0.1f), Lerp(field, Ink, 0.3f)});
    // The intersection trims the part to the field, so callers may pass shapes far larger than the
    // shield.
    icon.Mark(inner & part, {Lerp(second, White, 0.1f), Lerp(second, Ink, 0.3f)});
    return icon.Add(charge);
}

Icon Charge(const Shape& shape, Color color) {
    return Icon().Part(shape, color, 0.35f);
}

Icon Flame() {
    const Shape fire = Polygon({{0, 32},
                                {9, 14},
                                {13, 20},
                                {22, -2},
                                {19, -18},
                                {8, -28},
                                {-8, -28},
                                {-19, -18},
                                {-22, -2},
                                {-14, 12},
                                {-9, 6}},
                               2);
    // Scaling comes before the shift: the inner flame spans 32 * 0.55 - 11 = 6.6 down to -28 *
    // 0.55 - 11 = -26.4 and so stays just above the outer base at -28.
    return Charge(fire, Orange).Mark(fire.Scaled(0.55f).Moved(0, -11), {PaleGold, Gold});
}

Icon Waves() {
    Icon icon;
    for (float y : {14.0f, -2.0f, -18.0f}) {
        // The lower waves are shorter because the shield narrows: y = 14 gives 24, -2 gives 22 and
        // -18 gives 14.
        float reach = y > 0 ? 24.0f : y > -10 ? 22.0f : 14.0f;
        icon.Part(Stroke({{-reach, y - 3}, {-reach / 2, y + 4}, {0, y - 3}, {reach / 2, y + 4}, {reach, y - 3}}, 7),
                  Cloud, 0.3f);
    }
    return icon;
}

Shape Pine(float x, float y, float size) {
    const Shape tree = Polygon({{0, 30}, {9, 14}, {-9, 14}}, 1) | Polygon({{0, 20}, {13, 0}, {-13, 0}}, 1) |
                       Polygon({{0, 8}, {17, -16}, {-17, -16}}, 1) | Bar({0, -14}, {0, -26}, 6);
    return tree.Scaled(size).Moved(x, y);
}

Shape Wolf() {
    return Polygon(
        {{-22, 28}, {-10, 15}, {10, 15}, {22, 28}, {24, 4}, {12, -10}, {6, -28}, {-6, -28}, {-12, -10}, {-24, 4}}, 1);
}

Shape Tower() {
    // The two notches span x = 3.5 to 10.5 on each side and leave three battlements. They are cut
    // from the top block before the union, while the door and window are cut from the whole, so
    // the field shows through them.
    return (Polygon({{-17, 22}, {17, 22}, {15, -24}, {-15, -24}}, 1) |
            (Rectangle(0, 20, 21, 8, 1) - Rectangle(7, 28, 3.5f, 6).Twice())) -
           (Disc(0, -12, 6) | Rectangle(0, -20, 6, 9) | Rectangle(0, 6, 2.5f, 6, 1));
}

// Seen from the front, with its wings spread.
Shape Raven() {
    const Shape wing =
        Polygon({{2, 10}, {12, 24}, {29, 24}, {24, 14}, {27, 6}, {20, 2}, {22, -7}, {13, -7}, {5, -14}}, 1);
    return wing.Twice() | Oval(0, 2, 8, 15) | Disc(1, 20, 7) | Polygon({{2, 25}, {17, 19}, {4, 16}}, 0.5f) |
           Polygon({{-4, -8}, {4, -8}, {11, -29}, {0, -25}, {-11, -29}}, 1);
}

Shape Sword() {
    return Polygon({{-4, -10}, {-4, 24}, {0, 32}, {4, 24}, {4, -10}}, 0.5f) | Bar({-10, -11}, {10, -11}, 5) |
           Bar({0, -26}, {0, -12}, 5);
}

Shape Crown() {
    return Polygon({{-25, 18}, {-19, -17}, {19, -17}, {25, 18}, {11, 2}, {0, 24}, {-11, 2}}, 1);
}

// Its head, with two horns.
Shape Dragon() {
    return Polygon({{27, -1},
                    {14, 10},
                    {8, 16},
                    {-13, 33},
                    {-6, 15},
                    {-27, 21},
                    {-15, 5},
                    {-27, -3},
                    {-18, -27},
                    {3, -31},
                    {0, -17},
                    {17, -20},
                    {8, -9},
                    {25, -9}},
                   1) -
           Polygon({{3, 7}, {13, 5}, {6, 1}}, 0.5f);
}

Shape Anchor() {
    // The arc runs from 200 to 340 degrees through its lowest point at 270. Its ends lie about
    // 20.7 to each side, just under the flukes.
    return Disc(0, 25, 5.5f).Line(4.5f) | Bar({0, 18}, {0, -26}, 6) | Bar({-13, 12}, {13, 12}, 5) |
           Arc(0, -4, 22, 200, 340, 6) | Polygon({{14, -8}, {28, -6}, {23, 5}}, 1).Twice();
}

Shape Hammer() {
    return (Bar({0, -32}, {0, 14}, 7) | Rectangle(0, 18, 20, 10, 2)) - Bar({-13, 8}, {-13, 28}, 2.5f) -
           Bar({13, 8}, {13, 28}, 2.5f);
}

// Its head, with antlers.
Shape Stag() {
    const Shape antler = Bar({5, 2}, {14, 14}, 4) | Bar({14, 14}, {12, 32}, 3.5f) | Bar({14, 14}, {26, 24}, 3.5f) |
                         Bar({9, 7}, {24, 10}, 3);
    return antler.Twice() | Polygon({{-9, 4}, {9, 4}, {7, -14}, {4, -30}, {-4, -30}, {-7, -14}}, 2) |
           Polygon({{7, 0}, {22, 1}, {10, -8}}, 1).Twice();
}

Icon Rose() {
    // Five copies are 72 degrees apart, so 36 is half a step: the leaves and the inner petals lie
    // in the gaps between the outer petals.
    Icon icon = Charge(Polygon({{-7, 18}, {0, 34}, {7, 18}}, 1).Turned(36).Around(5), Rgb(0x9CCB7C));
    icon.Part(Disc(0, 15, 12).Around(5), Red, 0.4f).Part(Disc(0, 9, 8).Turned(36).Around(5), DarkRed, 0.3f);
    return icon.Part(Disc(0, 0, 7), Gold);
}

}

std::vector<NamedIcon> CrestIcons() {
    // Larger than the shield, as Crest trims them. Rectangles take half sizes: right covers x = 0
    // to 100, and below covers y = -100 to 0.
    const Shape right = Rectangle(50, 0, 50, 90), below = Rectangle(0, -50, 90, 50),
                band = Bar({-60, 50}, {60, -50}, 26);
    const Shape sun = Disc(0, 0, 13) | Polygon({{-5, 15}, {5, 15}, {0, 28}}, 1).Around(8);
    // The small star of the Moon crest fits the hollow of this crescent: its centre {12, 4} is 3.2
    // from {9, 5}, and with points of 10 it stays inside the radius of 21.
    const Shape moon = Disc(-2, 0, 25) - Disc(9, 5, 21), star = Star(4, 32, 9, 1) | Star(4, 19, 7, 1).Turned(45);
    const Shape eyes = Polygon({{5, 2}, {15, 8}, {12, -1}}).Twice();
    // Not const, since the table adds the front tree to it; the two smaller trees are painted
    // first and stand behind.
    Icon pines = Charge(Pine(-13, -2, 0.72f) | Pine(13, -2, 0.72f), Rgb(0x23382F));
    return {
        {"crest/Flame", Crest(Rgb(0x4A4C55), Rgb(0x35373F), right, Flame())},
        {"crest/Tide", Crest(Blue, DeepBlue, below, Waves())},
        {"crest/Pines", Crest(Cloud, Rgb(0x9FB3A8), below.Moved(0, -12), pines.Part(Pine(0, -2, 1), Rgb(0x1B2A25)))},
        {"crest/Wolf", Crest(DarkRed, Red, band, Charge(Wolf(), Cloud).Mark(eyes, Ink))},
        {"crest/Tower", Crest(DeepLeaf, Green, right, Charge(Tower(), Parchment))},
        {"crest/Sun", Crest(DeepViolet, Violet, below, Charge(sun, Gold))},
        {"crest/Raven", Crest(Gold, Rgb(0xC48A2E), right, Charge(Raven(), Night))},
        {"crest/Swords", Crest(Teal, Rgb(0x256769), band, Charge(Sword().Turned(40) | Sword().Turned(-40), Cloud))},
        {"crest/Crown", Crest(DeepBlue, DarkRed, right, Charge(Crown(), Gold).Mark(Disc(0, -8, 4.5f), Red))},
        {"crest/Dragon", Crest(Night, Rgb(0x2E2330), below, Charge(Dragon(), Red))},
        {"crest/Moon",
         Crest(Rgb(0x1F2C52), DeepBlue, band, Charge(moon, Cloud).Part(Star(5, 10, 4).Moved(12, 4), PaleGold))},
        {"crest/Anchor", Crest(Parchment, Rgb(0xD5C49E), right, Charge(Anchor(), DeepBlue))},
        {"crest/Hammer", Crest(Orange, Rgb(0xBF6420), below, Charge(Hammer().Turned(-35), Night))},
        {"crest/Rose", Crest(White, Cloud, right, Rose())},
        {"crest/Stag", Crest(DeepLeaf, Rgb(0x24452F), below, Charge(Stag(), PaleGold))},
        {"crest/Star", Crest(DarkRed, Night, right, Charge(star, Gold).Mark(star.Scaled(0.45f), White))},
    };
}

}
