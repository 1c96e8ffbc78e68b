/*
 * Composes flat icons from simple shapes that are united, cut and intersected around the origin.
 * The helpers give silhouettes without color, so that one of them can serve several icons. Mark
 * colors a silhouette by itself, while Sign puts it in white on a round ground. The list at the
 * end pairs each finished icon with its name; some, such as Quest and QuestOfClass, differ in
 * color alone.
 */
#include "demo/tools/art/Icons.h"
#include "demo/tools/art/Palette.h"

namespace engine::art {

using namespace palette;

namespace {

// Read at the size of a thumbnail, so each is one bold shape with a seam.
Icon Mark(const Shape& shape, Color color) {
    return Icon().Part(shape, color, 0.35f);
}

// The ground has a radius of 42, and a sign has to stay within it. That is why swords whose blades
// reach 42 are scaled by 0.72 first, to about 30.
Icon Sign(const Shape& sign, Color ground) {
    return Mark(Disc(0, 0, 42), ground).Mark(sign, {White, Cloud});
}

Shape Call() {
    return Polygon({{-11, 42}, {11, 42}, {6, -8}, {-6, -8}}, 3) | Disc(0, -28, 10);
}

Shape Fiend() {
    Shape horn = Polygon({{12, 14}, {34, 44}, {32, 6}}, 2);
    // One horn and one eye are drawn, and `Twice` gives the other side. Eyes and mouth are cut
    // out, not painted, so the shape works in any color.
    return (Oval(0, -6, 32, 32) | horn.Twice()) -
           (Polygon({{6, 2}, {22, 10}, {19, -4}}, 1).Twice() | Bar({-12, -22}, {12, -22}, 5));
}

Shape Crown() {
    return Polygon({{-38, 28}, {-30, -26}, {30, -26}, {38, 28}, {17, 4}, {0, 38}, {-17, 4}}, 3);
}

Shape Shield() {
    return Polygon({{-32, 32}, {0, 40}, {32, 32}, {30, -4}, {16, -26}, {0, -42}, {-16, -26}, {-30, -4}}, 4);
}

Shape Swords() {
    Shape sword = Bar({0, -20}, {0, 42}, 9) | Bar({-15, -18}, {15, -18}, 8) | Bar({0, -40}, {0, -20}, 7);
    return sword.Turned(45) | sword.Turned(-45);
}

Shape Person() {
    // The rectangle ends at the oval's middle, so the shoulders are its upper half. Their top at
    // -3 leaves a gap of 6 below the head, which ends at 3.
    return Disc(0, 16, 13) | (Oval(0, -28, 24, 25) & Rectangle(0, -14, 40, 14, 4));
}

}

std::vector<NamedIcon> Marks() {
    const Shape sun = Disc(0, 0, 22) | Polygon({{-7, 28}, {7, 28}, {0, 46}}, 1).Around(8);
    const Shape moon = Disc(0, 0, 40) - Disc(18, 14, 33);
    const Shape target = Disc(0, 0, 38).Line(10) | Disc(0, 0, 12);
    const Shape cross = Bar({-26, 0}, {26, 0}, 16) | Bar({0, -26}, {0, 26}, 16);
    const Shape gate = Oval(0, 0, 24, 34).Line(9) | Arc(0, 0, 10, 30, 300, 7);
    // The second rectangle opens the left side of the frame for the arrow, whose head is as high
    // as that gap, from -13 to 13.
    const Shape door = Rectangle(8, 0, 13, 23, 3).Line(8) - Rectangle(-5, 0, 8, 13);
    const Shape arrow = Bar({-30, 0}, {-10, 0}, 8) | Polygon({{-14, 13}, {5, 0}, {-14, -13}}, 1);
    const Shape coins = Oval(0, -18, 24, 9) | Oval(0, -2, 24, 9) | Oval(0, 14, 24, 9);
    const Shape chest = Rectangle(0, -12, 27, 16, 3) | (Disc(0, 6, 27) & Rectangle(0, 20, 30, 13));
    const Shape hammer = (Bar({0, -36}, {0, 10}, 10) | Rectangle(0, 18, 24, 12, 3)).Turned(-35);
    const Shape heart = Disc(16, 12, 19).Twice() | Polygon({{-32, 4}, {32, 4}, {0, -38}}, 3);
    const Shape rings = Disc(11, 0, 15).Line(8).Twice();
    // Scaling comes before moving, so a shift keeps its full length: the Lord's crown reaches from
    // 28 - 13 = 15 up to 28 + 19 = 47. For the Exit the door is turned to open on the right, but
    // the arrow is just moved, so it points out of it.
    return {
        {"Day", Mark(sun, PaleGold)},
        {"Night", Mark(moon, Sky)},
        {"Boss", Mark(Crown(), Gold).Mark(Disc(0, -6, 8), Red)},
        // Kinds of foes and finds.
        {"Monster", Mark(Fiend(), Steel)},
        {"Elite", Mark(Fiend(), Orange)},
        {"Lord", Mark(Fiend().Scaled(0.85f).Moved(0, -10), Red).Part(Crown().Scaled(0.5f).Moved(0, 28), Gold)},
        {"Find", Mark(chest, Bronze).Mark(Bar({-27, 4}, {27, 4}, 6) | Disc(0, 0, 7), PaleGold)},
        // On the map.
        {"Player", Mark(Polygon({{0, 46}, {30, -36}, {0, -18}, {-30, -36}}, 3), PaleGold)},
        {"Companion", Sign(Person(), Blue)},
        {"Dungeon", Sign(gate, DarkStone)},
        {"Portal", Sign(gate, Violet)},
        {"Offer", Sign(Call().Scaled(0.8f), Gold)},
        {"Shop", Sign(coins, Bronze)},
        {"Festival", Sign(Star(5, 34, 15, 2), Pink)},
        {"Warehouse", Sign(chest.Scaled(0.95f), Leather)},
        {"Healer", Sign(cross, Green)},
        // What a quest, or a change of class, asks for.
        {"Prey", Mark(target, Orange)},
        {"PreyOfClass", Mark(target, Violet)},
        {"Quest", Mark(Call(), Gold)},
        {"QuestOfClass", Mark(Call(), Violet)},
        {"Kill", Mark(Swords(), Red)},
        {"Guard", Mark(Shield(), Blue).Mark(cross.Scaled(0.8f), White)},
        {"Friend", Mark(heart, Green)},
        {"Forge", Sign(hammer.Scaled(0.85f), Red)},
        // What another guild, or one of its members, is to the player's.
        {"Ally", Sign(rings, Blue)},
        {"Hostile", Sign(Swords().Scaled(0.72f), Red)},
        {"Enemy", Mark(Fiend(), DarkRed)},
        // Of a dungeon, on its map.
        {"Entrance", Sign(door | arrow, DeepLeaf)},
        {"Exit", Sign(door.Turned(180) | arrow.Moved(26, 0), DarkRed)},
    };
}

}
