/*
 * Builds a list of named symbols from simple shapes, joined with |, cut with - and limited with &.
 * Parts that several symbols need are made first: one arrow serves four entries, and the eye and
 * lens each appear plain and crossed out.
 */
#include "demo/tools/art/Icons.h"

namespace engine::art {

std::vector<Symbol> KitSymbols() {
    const Shape eye = (Oval(0, 0, 44, 26) - Disc(0, 0, 16)) | Disc(0, 0, 9);
    const Shape lens = Disc(-8, 8, 27).Line(10) | Bar({14, -14}, {36, -36}, 14);
    const Shape crossedOut = Bar({-36, -32}, {36, 32}, 9);
    // The crossing bar moved by (6, -8), 10 units nearly square to its length, so that cutting it
    // away leaves a strip beside the bar.
    const Shape gap = Bar({-30, -40}, {42, 24}, 9);
    // Its tip is on the left, so 90 degrees turns it down and 180 right.
    const Shape arrow = Polygon({{22, 34}, {22, -34}, {-28, 0}}, 4);
    const Shape cube = Polygon({{0, 42}, {36, 22}, {36, -20}, {0, -42}, {-36, -20}, {-36, 22}}, 3) -
                       (Bar({0, 0}, {0, -40}, 6) | Bar({0, 0}, {34, 20}, 6).Twice());
    const Shape lock = Rectangle(0, -14, 28, 24, 5) | (Arc(0, 12, 17, 0, 180, 9) & Rectangle(0, 26, 30, 20)) |
                       Bar({17, 4}, {17, 14}, 9).Twice();
    return {
        {"dot", Disc(0, 0, 22)},
        {"PublicField", cube},
        {"PrivateField", lock},
        {"Property", Rectangle(-22, 0, 22, 9, 2) | Disc(18, 0, 22).Line(12) | Bar({-30, -4}, {-30, -22}, 10)},
        {"pen", Polygon({{-40, -40}, {-34, -14}, {14, 34}, {34, 14}, {-14, -34}}, 2) | Bar({26, 42}, {42, 26}, 10)},
        {"watch", Disc(0, 0, 38).Line(10) | Bar({0, 0}, {0, 22}, 9) | Bar({0, 0}, {16, -8}, 9)},
        {"downArrow", arrow.Turned(90)},
        {"leftArrow", arrow},
        {"eye_on", eye},
        {"eye_off", (eye - gap) | crossedOut},
        {"magnifire_on", lens},
        {"magnifire_off", (lens - gap) | crossedOut},
        {"extend_arrow_open", arrow.Turned(90)},
        {"extend_arrow_close", arrow.Turned(180)},
    };
}

}
