/*
 * Draws the icons of ranking grades, medals and guild levels. Numeral, Medal and Badge supply the
 * pieces, and the two public functions put them together under names that include a folder.
 * Numerals are drawn around the origin, so that medals and levels can scale and move them to the
 * middle of their discs.
 */
#include "demo/tools/art/Icons.h"
#include "demo/tools/art/Palette.h"

namespace engine::art {

using namespace palette;

namespace {

const Color Copper = Rgb(0xB9773F);

// From 1 to 10.
Shape Numeral(int number) {
    if (number == 1) return Bar({2, -16}, {2, 16}, 9) | Bar({2, 15}, {-7, 8}, 7);
    if (number == 2) return Arc(0, 7, 9, -30, 170, 8) | Bar({7, 2}, {-9, -15}, 8) | Bar({-9, -16}, {12, -16}, 8);
    if (number == 3) return Arc(0, 8, 8, -80, 160, 7.5f) | Arc(0, -8, 9, 200, 440, 7.5f);
    if (number == 4) return Bar({6, -16}, {6, 16}, 8) | Bar({6, 16}, {-11, -6}, 7) | Bar({-11, -7}, {14, -7}, 8);
    if (number == 5) return Bar({-7, 16}, {9, 16}, 8) | Bar({-8, 16}, {-9, 2}, 7.5f) | Arc(0, -6, 10, -155, 130, 7.5f);
    // Made before it is asked for, because nine is the same shape turned upside down.
    const Shape six = Disc(0, -7, 9.5f).Line(7.5f) | Stroke({{7, 16}, {-5, 8}, {-9, -5}}, 7.5f);
    if (number == 6) return six;
    if (number == 7) return Bar({-10, 16}, {10, 16}, 8) | Bar({10, 16}, {-3, -16}, 8);
    if (number == 8) return Disc(0, 9, 7.5f).Line(7) | Disc(0, -8, 9).Line(7.5f);
    if (number == 9) return six.Turned(180);
    // Ten is a one beside a nought. Whatever no line above has caught ends here too, so the range
    // is up to the caller.
    return Numeral(1).Moved(-15, 0) | Oval(9, 0, 10, 16).Line(8);
}

// On a ribbon.
Icon Medal(int place) {
    const Color metal = place == 1 ? Gold : place == 2 ? Steel : Copper;
    const Color ribbon = place == 1 ? Red : place == 2 ? Blue : DeepLeaf;
    Icon icon;
    // Only the right tail is given; Twice adds its mirror image.
    icon.Part(Polygon({{6, -10}, {30, -16}, {26, -48}, {16, -40}, {6, -46}}, 1).Twice(), ribbon, 0.3f);
    icon.Part(Star(16, 37, 33, 2).Moved(0, 11), metal);
    icon.Mark(Disc(0, 11, 27), Lerp(metal, Ink, 0.5f));
    icon.Mark(Disc(0, 11, 24.5f), {Lerp(metal, White, 0.35f), Lerp(metal, Ink, 0.12f)});
    return icon.Mark(Numeral(place).Moved(0, 11), Lerp(metal, Ink, 0.78f)).Scaled(0.96f).Moved(0, 1);
}

Shape Badge() {
    return Polygon({{-30, 34}, {30, 34}, {30, -12}, {0, -40}, {-30, -12}}, 5);
}

}

std::vector<NamedIcon> RankingIcons() {
    const Shape crown = Polygon({{-42, 26}, {-32, -22}, {32, -22}, {42, 26}, {19, 4}, {0, 38}, {-19, 4}}, 2);
    const Shape star = Star(5, 42, 19, 3).Moved(0, -3);
    // Half a chevron, rising from y - 12 in the middle to y at the side, and mirrored.
    auto stripe = [](float y) { return Bar({0, y - 12}, {19, y}, 9).Twice(); };
    std::vector<NamedIcon> icons{
        {"ranking/Grade1", Icon()
                               .Part(crown, Gold)
                               .Part(Disc(0, 38, 6) | Disc(42, 27, 5.5f).Twice(), Red)
                               .Part(Rectangle(0, -30, 33, 7, 2), Gold)
                               .Scaled(0.95f)},
        {"ranking/Grade2", Icon().Part(star, Gold, 0.7f)},
        {"ranking/Grade3", Icon().Part(star, Steel)},
        {"ranking/Grade4", Icon().Part(star, Rgb(0xA2553A))},
        {"ranking/Grade5", Icon().Part(Badge(), DeepBlue, 0.35f).Mark(stripe(20) | stripe(-1), {White, Cloud})},
        {"ranking/Grade6", Icon().Part(Badge(), DarkStone, 0.35f).Mark(stripe(9), {White, Cloud})},
    };
    for (int place = 1; place <= 3; ++place) icons.push_back({"ranking/Medal" + std::to_string(place), Medal(place)});
    return icons;
}

std::vector<NamedIcon> GuildLevelIcons() {
    std::vector<NamedIcon> icons;
    for (int level = 1; level <= 10; ++level) {
        const Color rim = level <= 3 ? Copper : level <= 6 ? Steel : Gold;
        // Ten is wider: its one starts at x = -22, which 1.65 would take to -36, at the very edge
        // of the disc of 37. With 1.35 it is about -30, which leaves room for the stroke.
        const Shape numeral = Numeral(level).Scaled(level < 10 ? 1.65f : 1.35f);
        Icon icon;
        icon.Part(Star(8, 48, 43, 3), rim).Mark(Disc(0, 0, 37), {Slate, Night});
        icon.Mark(numeral, {White, level < 10 ? Cloud : PaleGold});
        icons.push_back({"guild/Level" + std::to_string(level), icon});
    }
    return icons;
}

}
