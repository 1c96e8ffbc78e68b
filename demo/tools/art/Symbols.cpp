/*
 * Draws the flat symbols of menus, buttons and equipment places as shapes, and paints one in white
 * on a dark glow. Symbols joins, cuts and crosses simple shapes into a named list, with the
 * helpers above it for forms that come back in several symbols. DrawSymbol then turns a single
 * shape into a picture of the size asked for. All shapes share one field of 100 by 100 units with
 * the origin in its middle and y upwards, so a symbol must stay within 50 of the middle or lose
 * its rim.
 */
#include "demo/tools/art/Icons.h"
#include "demo/tools/art/Palette.h"

namespace engine::art {

namespace {

// Points left, with its tip at (-16, 0). Left and Back use it as it is, and the other directions
// turn it. Positive angles go against the clock, so Up needs -90, which takes the tip to (0, 16).
Shape Arrow() {
    return Bar({-16, 0}, {12, 28}, 11) | Bar({-16, 0}, {12, -28}, 11);
}
Shape Person(float size) {
    // The body is an oval from -62 to -2, of which the rectangle keeps only what lies above -32.
    // That gives round shoulders and a flat lower side. The head ends at 4, so a gap of 6 parts it
    // from the body. Scaling comes last and shrinks the gap as well.
    return (Disc(0, 18, 14) | (Oval(0, -32, 27, 30) & Rectangle(0, -16, 40, 16, 4))).Scaled(size);
}
Shape Gear() {
    // A tooth reaches from 21 to 39, so its root is sunk in the disc of 28 and leaves no seam.
    // Eight of them stand 45 degrees apart. The hole is cut from the finished union, hence the
    // brackets.
    return (Disc(0, 0, 28) | Rectangle(0, 30, 7, 9, 2).Around(8)) - Disc(0, 0, 12);
}
Shape Sword() {
    // Stands upright with its point at 42. A turn of -45 leans the point to the right, and Attack
    // crosses two of them at -45 and 45.
    return Polygon({{-4, -10}, {-4, 32}, {0, 42}, {4, 32}, {4, -10}}, 1) | Bar({-13, -12}, {13, -12}, 7) |
           Bar({0, -34}, {0, -14}, 7);
}
Shape Shield() {
    // Defence and SlotShield show it whole, while Guild and Counter cut a star or a sword out of
    // it. Such cuts need to stay clear of the outline, which narrows quickly below -4.
    return Polygon({{-28, 30}, {0, 36}, {28, 30}, {26, -4}, {14, -24}, {0, -38}, {-14, -24}, {-26, -4}}, 3);
}
Shape Page() {
    // The sizes are half measures: this page is 50 wide and 68 high.
    return Rectangle(0, 0, 25, 34, 5);
}
// Three rows for cutting out of a page. `width` is half a row's length: Quest passes 14 and leaves
// 11 of the page's 25 on each side, less the bars' round or square ends.
Shape Lines(float width) {
    return Bar({-width, 14}, {width, 14}, 5) | Bar({-width, 0}, {width, 0}, 5) | Bar({-width, -14}, {width, -14}, 5);
}
Shape Speaker() {
    // Ends at x = -4, which leaves the right half free for the waves of Sound and the cross of
    // Mute.
    return Polygon({{-36, -10}, {-36, 10}, {-22, 10}, {-4, 28}, {-4, -28}, {-22, -10}}, 2);
}
Shape Turning(float from) {
    // The arc covers 250 degrees and leaves 110 open for the head. The triangle is first moved out
    // to the arc's radius of 27 and then turned, which carries it around the middle and tilts it
    // along the circle. With 40 the arc ends at 290 and the head sits at 294, the extra 4 setting
    // its base just past the end.
    return Arc(0, 0, 27, from, from + 250, 9) | Polygon({{-14, 0}, {14, 0}, {0, 20}}).Moved(27, 0).Turned(from + 254);
}

}

// Stands outside the unnamed namespace, so other sources can link to it as well.
Shape Paw() {
    // Only the toes on the right are written out. Twice adds their mirror images across x = 0,
    // which makes four.
    return Oval(0, -14, 19, 16) | Oval(10, 19, 8, 12).Twice() | Oval(28, 4, 7, 11).Twice();
}

std::vector<Symbol> Symbols() {
    // Close shows it at full size. Mute scales it by 0.45 first and moves it by 22 afterwards, as
    // the other order would shrink the distance too.
    const Shape cross = Bar({-24, -24}, {24, 24}, 11) | Bar({-24, 24}, {24, -24}, 11);
    const Shape plus = Bar({0, -28}, {0, 28}, 12) | Bar({-28, 0}, {28, 0}, 12);
    // The ring's line covers the radii 23.5 to 30.5. The ticks run from 20 to 38 and so cross it,
    // and four copies stand 90 degrees apart.
    const Shape target = Disc(0, 0, 27).Line(7) | (Bar({0, 20}, {0, 38}, 7).Around(4)) | Disc(0, 0, 6);
    const Shape bubble = Rectangle(0, 6, 36, 26, 12) | Polygon({{-20, -14}, {-24, -38}, {2, -16}}, 1);
    // The body with its keyhole, up to a height of 10. Lock adds a closed shackle. Unlock lifts
    // the arc by 6 and starts it at 20 degrees, which frees its right end, while a short bar ties
    // the left one to the body.
    const Shape lock = Rectangle(0, -12, 26, 22, 5) - (Disc(0, -8, 6) | Bar({0, -8}, {0, -20}, 5));
    const Shape crown = Polygon({{-34, 22}, {-26, -22}, {26, -22}, {34, 22}, {15, 2}, {0, 32}, {-15, 2}}, 2) |
                        Bar({-26, -30}, {26, -30}, 6);
    // A zigzag from 46 down to -46, longer than the star and the bag it is cut from. Since it
    // passes both rims, it splits them into two pieces instead of scratching them.
    const Shape crack =
        Bar({6, 46}, {-5, 20}, 5) | Bar({-5, 20}, {8, 2}, 5) | Bar({8, 2}, {-6, -14}, 5) | Bar({-6, -14}, {4, -46}, 5);
    // The door reaches down to -36, just past the wall's lower side at -35, so that it opens to
    // the ground. It is cut from the wall before the roof joins, and the roof stays whole.
    const Shape house =
        Polygon({{-36, 0}, {0, 36}, {36, 0}}, 2) | (Rectangle(0, -16, 25, 19, 2) - Rectangle(0, -22, 8, 14, 1));
    // Eleven points, mirrored about x = 0, with the neckline dipping to 26 between collar points
    // at 36. SlotTshirt uses it bare; SlotArmor adds shoulders and cuts a cross into it, so a
    // change here shows in both.
    const Shape shirt = Polygon({{-12, 36},
                                 {-34, 28},
                                 {-40, 4},
                                 {-24, 2},
                                 {-22, -36},
                                 {22, -36},
                                 {24, 2},
                                 {40, 4},
                                 {34, 28},
                                 {12, 36},
                                 {0, 26}},
                                2);
    // In C++ a minus binds more tightly than &, and & more tightly than |. A cut therefore comes
    // before a union unless brackets say otherwise: Dungeon cuts its gateway first, and the bars
    // added after it stay whole inside the opening. Where one form stands before another, the
    // front one is grown and cut from the one behind, as in Party, so that a gap of 4 keeps them
    // apart in a single colour. Names are how the symbols are told apart, so a new entry needs its
    // own.
    return {
        // Menus.
        {"Menu", Bar({-30, 22}, {30, 22}, 9) | Bar({-30, 0}, {30, 0}, 9) | Bar({-30, -22}, {30, -22}, 9)},
        {"Bag", (Rectangle(0, -10, 32, 28, 10) - Rectangle(0, -8, 18, 3, 1.5f)) | Arc(0, 16, 14, 0, 180, 7)},
        {"Map", Polygon({{-36, 24}, {-13, 32}, {-13, -24}, {-36, -32}}, 1) |
                    Polygon({{-9, 32}, {9, 24}, {9, -32}, {-9, -24}}, 1) |
                    Polygon({{13, 24}, {36, 32}, {36, -24}, {13, -32}}, 1)},
        {"Quest", Page() - Lines(14)},
        {"Party",
         Person(0.85f).Moved(0, 4) | (Person(0.62f).Moved(28, -3) - Person(0.85f).Moved(0, 4).Grown(4)).Twice()},
        {"Guild", Shield() - Star(5, 17, 8)},
        {"Shop", (Polygon({{-30, 28}, {-22, -6}, {24, -6}, {34, 20}, {-22, 20}}, 2)) | Bar({-40, 30}, {-30, 30}, 7) |
                     Bar({-22, -6}, {-18, -18}, 6) | Bar({-18, -18}, {24, -18}, 6) | Disc(-12, -31, 7) |
                     Disc(18, -31, 7)},
        {"Mail", Rectangle(0, 0, 38, 26, 5) - Stroke({{-36, 22}, {0, -6}, {36, 22}}, 5)},
        {"Settings", Gear()},
        {"Chat", bubble - (Disc(0, 6, 4.5f) | Disc(16, 6, 4.5f).Twice())},
        {"Character", Person(1)},
        {"Skill", Star(4, 40, 13, 1) | Star(4, 16, 5, 1).Moved(26, 26)},
        {"Pet", Paw()},
        {"Collection",
         Page().Scaled(0.86f).Turned(12).Moved(8, 2) | Page().Scaled(0.86f).Turned(-10).Moved(-10, 0).Line(6)},
        {"Rank", Rectangle(0, -6, 10, 28, 2) | Rectangle(-24, -15, 10, 19, 2) | Rectangle(24, -19, 10, 15, 2) |
                     Star(5, 10, 5).Moved(0, 34)},
        {"Crafting", (Rectangle(0, 24, 24, 11, 3) | Bar({0, 14}, {0, -36}, 10)).Turned(-40)},
        {"Trade", (Bar({-26, 14}, {20, 14}, 9) | Polygon({{16, 32}, {38, 14}, {16, -4}}, 1)) |
                      (Bar({26, -14}, {-20, -14}, 9) | Polygon({{-16, 4}, {-38, -14}, {-16, -32}}, 1)).Moved(0, -4)},
        {"Dungeon", (Rectangle(0, -10, 30, 26, 2) | Disc(0, 6, 30)) - (Rectangle(0, -18, 15, 20) | Disc(0, 2, 15)) |
                        Bar({0, -34}, {0, 10}, 4) | Bar({9, -34}, {9, 8}, 4).Twice()},
        {"Friend", Person(0.85f).Moved(-10, 0) | (Bar({26, -2}, {26, 26}, 8) | Bar({12, 12}, {40, 12}, 8))},
        {"Achievement", Disc(0, 10, 25).Line(9) | Star(5, 14, 6).Moved(0, 10) |
                            Polygon({{-16, -14}, {-22, -40}, {-8, -32}, {-2, -18}}, 1).Twice()},
        // Pennants on a cord.
        {"Event", Stroke({{-42, 31}, {0, 18}, {42, 31}}, 6) | Polygon({{-11, 13}, {11, 13}, {0, -29}}, 1.5f) |
                      Polygon({{17, 16}, {38, 24}, {33, -19}}, 1.5f).Twice()},
        {"Attendance", (Rectangle(0, -4, 32, 30, 5) - Rectangle(0, -12, 26, 16)) | Bar({16, 24}, {16, 36}, 7).Twice() |
                           Bar({-11, -12}, {-2, -20}, 6) | Bar({-2, -20}, {12, -3}, 6)},
        {"Exit", (Rectangle(-8, 0, 26, 34, 4).Line(7) - Rectangle(20, 0, 12, 14)) | Bar({-4, 0}, {26, 0}, 8) |
                     Polygon({{22, 15}, {40, 0}, {22, -15}}, 1)},
        // In the fight.
        {"Auto", Turning(40) | Polygon({{-7, -12}, {-7, 12}, {13, 0}}, 1)},
        {"Target", target},
        {"Attack", Sword().Turned(-45) | Sword().Turned(45)},
        {"Defence", Shield()},
        {"Counter", Shield() - (Sword().Turned(-45).Scaled(0.8f).Grown(2))},
        {"PickUp", Bar({0, 36}, {0, 8}, 11) | Polygon({{-20, 12}, {20, 12}, {0, -12}}, 1) |
                       Stroke({{-34, 2}, {-32, -26}, {0, -32}, {32, -26}, {34, 2}}, 9)},
        {"Potion", (Disc(0, -10, 25) - (Disc(0, -10, 19) & Rectangle(0, 2, 30, 12))) | Rectangle(0, 20, 8, 12) |
                       Bar({-10, 34}, {10, 34}, 8)},
        {"Loot", Polygon({{-20, -36}, {-32, -4}, {-24, -2}, {-16, -14}, {-16, 28}, {-8, 28}, {-8, 0},
                          {-5, 0},    {-5, 36},  {4, 36},   {4, 0},     {7, 0},    {7, 30},  {15, 30},
                          {15, -2},   {18, -2},  {18, 18},  {26, 18},   {26, -20}, {18, -36}},
                         2)},
        {"Ride",
         Arc(0, 4, 24, -50, 230, 13) - (Disc(0, 28, 2.5f) | Disc(23, 12, 2.5f).Twice() | Disc(22, -8, 2.5f).Twice())},
        {"Skull",
         (Oval(0, 10, 31, 28) | Rectangle(0, -22, 16, 14, 3)) -
             (Disc(12, 6, 8).Twice() | Polygon({{0, -6}, {4, -14}, {-4, -14}}) | Bar({5, -40}, {5, -26}, 2).Twice())},
        {"Flag", Bar({-24, -38}, {-24, 38}, 7) | Polygon({{-20, 36}, {32, 26}, {14, 14}, {32, 0}, {-20, 0}}, 1)},
        // On buttons.
        {"Close", cross},
        {"Back", Arrow()},
        {"Left", Arrow().Scaled(0.8f)},
        {"Right", Arrow().Scaled(0.8f).Turned(180)},
        {"Up", Arrow().Scaled(0.8f).Turned(-90)},
        {"Down", Arrow().Scaled(0.8f).Turned(90)},
        {"Plus", plus},
        {"Minus", Bar({-28, 0}, {28, 0}, 12)},
        {"Tick", Bar({-28, 0}, {-8, -20}, 12) | Bar({-8, -20}, {28, 22}, 12)},
        {"Lock", lock | (Arc(0, 12, 16, 0, 180, 8) & Rectangle(0, 24, 30, 16))},
        {"Unlock", lock | Arc(0, 18, 16, 20, 180, 8) | Bar({-16, 8}, {-16, 18}, 8)},
        {"Star", Star(5, 38, 17, 2)},
        {"NoEffect", (Disc(0, 0, 36).Line(5) - Bar({0, 28}, {0, 46}, 10).Around(8)) | Star(4, 20, 6, 1)},
        {"Heart", Disc(14, 12, 17).Twice() | Polygon({{-28, 4}, {28, 4}, {0, -34}}, 2)},
        {"Search", Disc(-7, 7, 23).Line(9) | Bar({12, -12}, {32, -32}, 12)},
        {"Refresh", Turning(70)},
        {"Home", house},
        {"Warning", (Polygon({{0, 36}, {38, -30}, {-38, -30}}, 4)) - (Bar({0, 14}, {0, -6}, 8) | Disc(0, -19, 5))},
        {"Info", Disc(0, 0, 37) - (Disc(0, 18, 6) | Bar({0, 2}, {0, -20}, 10))},
        {"Sound", Speaker() | Arc(-4, 0, 20, -45, 45, 7) | Arc(-4, 0, 36, -45, 45, 7)},
        {"Mute", Speaker() | cross.Scaled(0.45f).Moved(22, 0)},
        {"Sort", Bar({-32, 20}, {4, 20}, 8) | Bar({-32, 0}, {-4, 0}, 8) | Bar({-32, -20}, {-12, -20}, 8) |
                     Bar({24, 22}, {24, -14}, 8) | Polygon({{10, -10}, {38, -10}, {24, -32}}, 1)},
        {"Delete", (Polygon({{-24, 14}, {24, 14}, {19, -38}, {-19, -38}}, 2) -
                    (Bar({0, 4}, {0, -28}, 4) | Bar({11, 4}, {9, -28}, 4).Twice())) |
                       Bar({-30, 24}, {30, 24}, 8) | Rectangle(0, 32, 9, 5, 2)},
        {"Edit", Polygon({{-34, -34}, {-30, -14}, {14, 30}, {30, 14}, {-14, -30}}, 2) | Bar({22, 34}, {34, 22}, 9)},
        {"Show", (Oval(0, 0, 40, 23) - Disc(0, 0, 15)) | Disc(0, 0, 8)},
        {"Clock", Disc(0, 0, 33).Line(8) | Bar({0, 0}, {0, 18}, 7) | Bar({0, 0}, {13, -6}, 7)},
        {"Camera", ((Rectangle(0, -4, 38, 26, 7) | Rectangle(0, 24, 15, 7, 4)) - Disc(0, -4, 17)) | Disc(0, -4, 10)},
        {"Gift", (Rectangle(0, -16, 30, 20, 3) | Rectangle(0, 12, 35, 8, 3)) - Rectangle(0, -10, 3, 32) |
                     Stroke({{0, 20}, {12, 38}, {26, 34}, {16, 22}, {0, 20}}, 6).Twice()},
        {"Crown", crown},
        {"Sleep", (Disc(0, 0, 34) - Disc(16, 12, 29))},
        {"Laugh",
         (Disc(0, 0, 35) - (Arc(13, 7, 6, 10, 170, 5).Twice() | (Disc(0, -6, 21) & Rectangle(0, -20, 30, 13))))},
        // What was lost: experience, and items.
        {"LostExp", Star(5, 40, 18, 2) - crack},
        {"LostItems", ((Rectangle(0, -10, 32, 28, 10) | Arc(0, 16, 14, 0, 180, 7)) - crack)},
        // Places for equipment.
        {"SlotWeapon", Sword().Turned(-45).Scaled(1.1f)},
        {"SlotShield", Shield()},
        {"SlotHelmet",
         ((Disc(0, 2, 32) | Rectangle(0, -16, 32, 18, 6)) - Rectangle(0, -32, 12, 26, 4)) - Rectangle(0, 0, 24, 4, 2)},
        {"SlotTshirt", shirt},
        {"SlotArmor", (shirt | Disc(34, 24, 11).Twice()) - (Bar({0, 14}, {0, -20}, 5) | Bar({-12, 0}, {12, 0}, 5))},
        {"SlotCape",
         Polygon({{-14, 38}, {14, 38}, {34, -36}, {12, -28}, {0, -38}, {-12, -28}, {-34, -36}}, 3) - Disc(0, 30, 6)},
        {"SlotBelt", (Rectangle(0, 0, 40, 11, 4) - Rectangle(0, 0, 18, 18, 3)) | Rectangle(0, 0, 14, 16, 3).Line(6) |
                         Bar({0, 0}, {12, 0}, 5)},
        {"SlotPants", Polygon({{-22, 36}, {22, 36}, {30, -38}, {8, -38}, {0, 6}, {-8, -38}, {-30, -38}}, 2)},
        {"SlotGloves", Bar({-11, 6}, {-13, 28}, 9) | Bar({-1, 8}, {-1, 34}, 9) | Bar({9, 6}, {11, 29}, 9) |
                           Bar({12, -6}, {26, 10}, 10) | Rectangle(0, -4, 17, 15, 7) |
                           Polygon({{-16, -22}, {16, -22}, {20, -38}, {-20, -38}}, 2)},
        {"SlotBoots", Polygon({{-20, 36}, {6, 36}, {6, -12}, {-20, -12}}, 2) | Rectangle(2, -22, 24, 13, 9)},
        {"SlotNecklace", (Arc(0, 18, 28, 180, 360, 6)) | Polygon({{-10, -12}, {0, -2}, {10, -12}, {0, -34}}, 2)},
        {"SlotEarring", Disc(0, 26, 9).Line(5) | Polygon({{-13, -14}, {0, 14}, {13, -14}}, 1) | Disc(0, -18, 13)},
        {"SlotRing", Disc(0, -10, 24).Line(8) | Polygon({{-9, 16}, {9, 16}, {14, 26}, {0, 38}, {-14, 26}}, 1)},
        {"SlotBracelet", (Oval(0, 0, 37, 26).Line(10)) | Disc(0, -26, 9)},
        {"SlotCore", Arc(0, 0, 30, 0, 270, 8) | Arc(0, 0, 16, 180, 450, 8) | Disc(0, 0, 5)},
        {"SlotLink", Disc(-13, 0, 20).Line(8) | Disc(13, 0, 20).Line(8)},
        {"Link", Rectangle(-12, -12, 20, 11, 11).Turned(45).Line(7) | Rectangle(12, 12, 20, 11, 11).Turned(45).Line(7)},
        // Whoever saves a place sets one up there.
        {"Waystone", (Polygon({{-16, -26}, {-19, 18}, {-8, 36}, {9, 38}, {20, 20}, {18, -26}}, 2) -
                      (Bar({0, -12}, {0, 22}, 4) | Bar({0, 22}, {9, 12}, 4) | Bar({0, 22}, {-9, 12}, 4))) |
                         Bar({-30, -34}, {30, -34}, 7)},
    };
}

Drawing DrawSymbol(const Shape& shape, int size) {
    // Fits the 100 units into any size: 64 pixels make 0.64 for each unit. Without the cast the
    // whole numbers would divide to 0 for every size below 100.
    Drawing drawing(size, size, static_cast<float>(size) / 100);
    Color ink = palette::Ink;
    // The glow has to come before the fill, as later strokes cover earlier ones. It lies 2 units
    // lower than the shape, like a shadow, and keeps the white readable on a pale ground.
    drawing.Glow(shape.Moved(0, -2), {ink.r, ink.g, ink.b, 0.75f}, 9);
    // Shades the shape from white to a light grey. The drawing is filled in place, and the caller
    // gets the finished picture.
    return drawing.Fill(shape, {palette::White, palette::Rgb(0xD3DAE4)});
}

}
