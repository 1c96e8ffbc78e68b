/*
 * Draws the title from letters made of strokes, each shaped around its own middle, then moved into
 * place and joined into one outline. Strokes run past the letter's height on purpose; Even cuts
 * them level, and serifs go on after the cut. MakeTitle then paints that outline in layers.
 */
#include "demo/tools/art/Title.h"

#include "demo/tools/art/Palette.h"
#include "demo/tools/art/Shape.h"

namespace engine::art {
using namespace palette;

namespace {

constexpr float Top = 84;
constexpr float Thick = 30;
constexpr float Thin = 13;

Shape Serif(float x, float y) {
    return Polygon({{x - 32, y - 4}, {x + 32, y - 4}, {x + 25, y + 4}, {x - 25, y + 4}}, 2);
}

// Strokes have round ends, which the lines above and below cut off.
Shape Even(const Shape& strokes) {
    return strokes & Rectangle(0, 0, 100, Top + 4);
}

Shape LetterV() {
    Shape strokes = Wedge({-58, Top + 12}, Thick, {0, -Top}, Thin) | Wedge({58, Top + 12}, Thin, {0, -Top}, Thin);
    return Even(strokes) | Serif(-58, Top) | Serif(58, Top);
}

Shape LetterA() {
    // Half a turn makes the V's thick left stroke the A's right leg; the bar is added afterwards,
    // so it stays at -30.
    return LetterV().Turned(180) | Bar({-38, -30}, {38, -30}, Thin);
}

Shape LetterN() {
    Shape strokes = Bar({-48, -Top}, {-48, Top}, Thin) | Bar({48, -Top}, {48, Top}, Thin) |
                    Wedge({-54, Top + 10}, Thick, {46, -Top - 6}, Thick);
    return Even(strokes) | Serif(-48, -Top) | Serif(-58, Top) | Serif(48, Top);
}

Shape LetterT() {
    Shape arm = Bar({0, Top - 2}, {62, Top - 2}, Thin) | Wedge({62, Top}, Thin, {68, Top - 34}, 3);
    return Even(Bar({0, -Top - 12}, {0, Top}, Thick) | arm.Twice()) | Serif(0, -Top);
}

}

Drawing MakeTitle() {
    Shape name = LetterV().Moved(-352, 0) | LetterA().Moved(-190, 0) | LetterN().Moved(4, 0) | LetterT().Moved(176, 0) |
                 LetterA().Moved(342, 0);
    Paint gold(Rgb(0xFFF3C4), Rgb(0xDB8F2C));
    gold.bevel = 5;
    // Later layers cover earlier ones, so the dark fill, grown by 7, shows as a rim around the
    // gold.
    return Drawing(960, 240)
        .Glow(name.Grown(6), {0.06f, 0.08f, 0.14f, 0.55f}, 26)
        .Fill(name.Grown(7), {Rgb(0x4A2E1A), Rgb(0x24160F)})
        .Fill(name, gold);
}

}
