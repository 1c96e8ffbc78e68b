/*
 * Draws the icons for skills, guild skills, classes and attacks from signs made of simple shapes.
 * Small functions give the recurring signs around the origin, mostly pointing up, and the tables
 * turn, scale, move and join them. Each set then paints its signs over a background of its own, or
 * over none, and puts a prefix before the name. Paint goes on from back to front: background,
 * glow, dark outline, sign.
 */
#include "demo/tools/art/Icons.h"
#include "demo/tools/art/Palette.h"
#include "demo/tools/art/Solid.h"

namespace engine::art {

using namespace palette;

namespace {

// The length runs from the origin to the tip and the width is half the blade's. Blade(30, 7) has
// its tip at 30, its lower end at -12, a guard just below that and a grip down to -24. Turning it
// therefore swings it about a point in the blade, not about the grip.
Shape Blade(float length, float width) {
    return Polygon({{-width, -length * 0.4f},
                    {-width, length * 0.75f},
                    {0, length},
                    {width, length * 0.75f},
                    {width, -length * 0.4f}}) |
           Bar({-width * 2.6f, -length * 0.42f}, {width * 2.6f, -length * 0.42f}, width * 1.4f) |
           Bar({0, -length * 0.8f}, {0, -length * 0.4f}, width * 1.3f);
}

Shape Shield() {
    // The rounding of 3 is added outside these corners, so the top reaches 33.
    return Polygon({{-22, 24}, {0, 30}, {22, 24}, {20, -4}, {11, -20}, {0, -30}, {-11, -20}, {-20, -4}}, 3);
}

Shape Flame(float size) {
    // Scaling comes after the rounding, so small flames have equally small curves.
    return Polygon({{-4, 34}, {2, 16}, {14, 22}, {20, 0}, {16, -20}, {0, -30}, {-16, -20}, {-20, -2}, {-10, 12}}, 2)
        .Scaled(size);
}

Shape Bolt() {
    return Polygon({{6, 38}, {-18, -4}, {-3, -2}, {-10, -36}, {18, 8}, {3, 6}, {14, 38}}, 1);
}

Shape Arrow() {
    return Bar({0, -30}, {0, 24}, 4) | Polygon({{-9, 20}, {0, 40}, {9, 20}}) |
           Polygon({{-8, -36}, {0, -26}, {8, -36}, {8, -26}, {0, -16}, {-8, -26}});
}

Shape Crescent(float radius, float turn) {
    // The second disc is a little smaller and set off to the upper left, so it leaves a sickle
    // that is thickest at the lower right. For radius 34 that is about 12 wide. The turn comes
    // last and carries both discs along.
    return (Disc(0, 0, radius) - Disc(-radius * 0.28f, radius * 0.12f, radius * 0.94f)).Turned(turn);
}

Shape Snowflake() {
    // One arm with two barbs, repeated each 60 degrees.
    return (Bar({0, 0}, {0, 36}, 4) | Bar({0, 22}, {9, 31}, 4) | Bar({0, 22}, {-9, 31}, 4)).Around(6);
}

Shape Wing() {
    // Only the right wing. Callers use Twice for a pair, or move the single one.
    return Polygon({{4, -22}, {10, 10}, {34, 34}, {32, 12}, {24, 12}, {26, -2}, {18, -2}, {16, -16}}, 1);
}

Shape Skull() {
    // Minus binds tighter than |, so head and jaw need their brackets; without them the holes
    // would be cut from the jaw alone. The holes are two eyes, a nose and two slits between the
    // teeth.
    return (Oval(0, 8, 24, 22) | Rectangle(0, -16, 12, 11, 3)) -
           (Disc(9, 4, 6.5f).Twice() | Polygon({{0, -4}, {3, -10}, {-3, -10}}) | Bar({-4, -28}, {-4, -18}, 1.6f) |
            Bar({4, -28}, {4, -18}, 1.6f));
}

Shape Lines(std::initializer_list<std::pair<Vector2, Vector2>> lines, float width) {
    // A Shape cannot start empty, so the first line begins the union and the list needs at least
    // one. The loop adds that line again, which changes nothing, as the smaller of two equal
    // distances is the same.
    Shape all = Bar(lines.begin()->first, lines.begin()->second, width);
    for (const auto& [from, to] : lines) all = all | Bar(from, to, width);
    return all;
}

Shape Knives() {
    // The grip of this blade ends at -21.6. Moved up by 22, it has that end at the origin, so the
    // turns below spread the knives like a fan held at the grips.
    Shape knife = Blade(27, 4).Moved(0, 22);
    return (knife | knife.Turned(38) | knife.Turned(-38)).Moved(0, -18);
}

Shape Zed(float size) {
    // The strokes are scaled too: at size 0.55 their width falls from 5 to 2.75.
    return Lines({{{-9, 10}, {9, 10}}, {{9, 10}, {-9, -10}}, {{-9, -10}, {9, -10}}}, 5).Scaled(size);
}

// A bright sign on a glowing tile.
Icon Skill(Color ground, const Shape& sign, Color light) {
    Icon icon;
    // The tile reaches from -44 to 44 on both axes, which is the room that the signs are drawn
    // for.
    Shape tile = Rectangle(0, 0, 44, 44, 9);
    // The tile is darkened towards ink, and the ground's own colour returns as a glow from a tiny
    // disc in the middle.
    icon.Part(tile, Lerp(ground, Ink, 0.45f), 0.4f).Shine(Disc(0, 0, 1), Color{ground.r, ground.g, ground.b, 0.9f}, 44);
    icon.Shine(sign, Color{light.r, light.g, light.b, 0.55f}, 9);
    // The grown sign has to come first: the sign then covers all but its margin of 1.6, which
    // stays as a dark outline.
    return icon.Mark(sign.Grown(1.6f), Lerp(ground, Ink, 0.75f)).Mark(sign, {Lerp(light, White, 0.75f), light});
}

// One sign and one colour serve both the class and its advanced form; ClassIcons tells them apart
// by the frame.
struct Class {
    const char* name;
    const char* advanced;
    Color color;
    Shape sign;
};

std::vector<Class> Classes() {
    // Used twice with opposite turns to make crossed daggers.
    Shape dagger = Blade(30, 4.5f);
    return {
        {"Knight", "TempleKnight", DeepBlue,
         Shield().Scaled(1.1f) - (Bar({0, -20}, {0, 20}, 5) | Bar({-14, 6}, {14, 6}, 5))},
        {"Warrior", "DarkSlayer", Red, Blade(36, 7)},
        {"Assassin", "ShadowWalker", Violet, dagger.Turned(38) | dagger.Turned(-38)},
        {"Archer", "NightHunter", DeepLeaf, Arrow().Scaled(0.85f) | Arc(0, 0, 26, 12, 168, 5)},
        {"Cleric", "HighPriest", Rgb(0xC9A24A), Bar({0, -28}, {0, 28}, 9) | Bar({-18, 8}, {18, 8}, 9)},
        {"Wizard", "ElementalMaster", Rgb(0x4A3FA8), Star(5, 30, 13, 1)},
    };
}

}

std::vector<NamedIcon> SkillIcons() {
    // Turns are counter-clockwise about the origin, so -45 points an upright arrow to the upper
    // right. The order of calls matters: a blade of length 30 turned by 180 and then moved up by 6
    // has its tip at -24, but moved first it would end at -36. Turn and scale first, and move
    // last.
    std::vector<NamedIcon> icons{
        {"Slash", Skill(Blue, Crescent(34, 20), Sky)},
        {"Whirl", Skill(Teal, Crescent(32, 0) | Crescent(32, 180).Scaled(0.7f), Rgb(0x9FF0E0))},
        {"Smash",
         Skill(Orange,
               Blade(30, 7).Turned(180).Moved(0, 6) | Bar({-30, -28}, {-14, -20}, 4) | Bar({30, -28}, {14, -20}, 4),
               PaleGold)},
        {"Thrust", Skill(DeepBlue, Blade(36, 4).Turned(-45), Cloud)},
        {"ShieldWall", Skill(Blue, Shield(), Sky)},
        {"Rage", Skill(Red, Skull(), Rgb(0xFFB08A))},
        {"Backstab", Skill(Violet, Blade(30, 4.5f).Turned(150) | Crescent(34, 200).Scaled(0.9f), Rgb(0xE0B8FF))},
        {"Shadow", Skill(DeepViolet, Crescent(34, -40), Rgb(0xC9A8FF))},
        {"Shot", Skill(DeepLeaf, Arrow().Turned(-45), Rgb(0xD8F59A))},
        {"MultiShot",
         Skill(Green, Arrow().Scaled(0.8f) | Arrow().Scaled(0.7f).Turned(34) | Arrow().Scaled(0.7f).Turned(-34),
               Rgb(0xE4FFB8))},
        {"Heal", Skill(Green, Bar({0, -24}, {0, 24}, 15) | Bar({-24, 0}, {24, 0}, 15), Rgb(0xC8FFC0))},
        {"Blessing", Skill(Gold, Wing().Twice() | Disc(0, 18, 6), PaleGold)},
        {"Fire", Skill(Red, Flame(1) - Flame(0.45f).Moved(0, -9), Orange)},
        {"Ice", Skill(DeepBlue, Snowflake(), Sky)},
        {"Lightning", Skill(Violet, Bolt(), PaleGold)},
        {"Meteor", Skill(DarkRed,
                         Disc(-10, -10, 15) | Wedge({-4, -4}, 20, {32, 32}, 2) | Wedge({-16, 4}, 8, {6, 34}, 1) |
                             Wedge({4, -16}, 8, {34, 6}, 1),
                         Orange)},
        {"Haste", Skill(Teal,
                        Wing().Moved(-16, 0) | Bar({-34, 10}, {-14, 10}, 4) | Bar({-36, -2}, {-12, -2}, 4) |
                            Bar({-30, -14}, {-10, -14}, 4),
                        Rgb(0xB8FFF0))},
        {"Poison", Skill(DeepLeaf, Disc(0, -8, 20) | Disc(16, 18, 8) | Disc(-12, 24, 5) | Disc(4, 34, 3), Green)},
        {"Bash", Skill(Blue,
                       Shield().Scaled(0.85f).Moved(-10, 0) |
                           Lines({{{18, 16}, {32, 26}}, {{22, 0}, {38, 0}}, {{18, -16}, {32, -26}}}, 5),
                       PaleGold)},
        {"Charge", Skill(DeepBlue,
                         Blade(26, 6).Turned(-90).Moved(8, 0) |
                             Lines({{{-36, 16}, {-8, 16}}, {{-40, 0}, {-22, 0}}, {{-36, -16}, {-8, -16}}}, 4),
                         Sky)},
        {"Leap",
         Skill(Red, Arc(-4, -4, 24, 15, 172, 6) | Polygon({{8, 2}, {32, 2}, {20, -16}}) | Bar({-34, -28}, {34, -28}, 5),
               PaleGold)},
        {"Roar", Skill(DarkRed,
                       Disc(-24, 0, 9) | Arc(-24, 0, 24, -42, 42, 6) | Arc(-24, 0, 38, -42, 42, 6) |
                           Arc(-24, 0, 52, -42, 42, 6),
                       Orange)},
        {"Quake", Skill(Rgb(0x8A5A30),
                        Lines({{{-4, 34}, {8, 16}}, {{8, 16}, {-8, 0}}, {{-8, 0}, {8, -16}}, {{8, -16}, {0, -34}}}, 7) |
                            Lines({{{8, 16}, {28, 20}}, {{-8, 0}, {-30, 6}}, {{8, -16}, {28, -20}}}, 4),
                        PaleGold)},
        {"Knives", Skill(DeepViolet, Knives(), Cloud)},
        {"Scatter", Skill(DeepLeaf,
                          Arrow().Scaled(0.75f).Moved(0, -8) | Disc(20, 16, 4) | Disc(-20, 16, 4) | Disc(30, -4, 3) |
                              Disc(-30, -4, 3) | Disc(14, 32, 3) | Disc(-14, 32, 3),
                          PaleGold)},
        {"ArrowRain",
         Skill(Green,
               Arrow().Scaled(0.6f).Turned(180).Moved(-22, 8) | Arrow().Scaled(0.6f).Turned(180).Moved(0, -6) |
                   Arrow().Scaled(0.6f).Turned(180).Moved(22, 8),
               Rgb(0xE4FFB8))},
        {"Snare", Skill(DeepLeaf,
                        Disc(0, -6, 24).Line(5) | Lines({{{-24, 12}, {24, -24}}, {{24, 12}, {-24, -24}}}, 3.5f) |
                            Bar({0, 18}, {0, 36}, 5),
                        PaleGold)},
        {"HolyBolt", Skill(Rgb(0xC9A24A), Star(8, 36, 13) | Disc(0, 0, 15), White)},
        {"Sleep", Skill(DeepBlue, Zed(1.1f).Moved(-12, -12) | Zed(0.8f).Moved(12, 8) | Zed(0.55f).Moved(26, 26), Sky)},
        {"Stone", Skill(Iron,
                        Polygon({{-30, -24}, {-34, 2}, {-16, 26}, {10, 30}, {32, 8}, {30, -24}}, 3) -
                            Lines({{{-4, 34}, {4, 10}}, {{4, 10}, {-8, -4}}, {{-8, -4}, {2, -20}}}, 4),
                        Cloud)},
        {"Burden", Skill(Rgb(0x8A5A30),
                         Polygon({{-26, -30}, {-18, 12}, {18, 12}, {26, -30}}, 4) | Arc(0, 18, 11, 0, 180, 5) |
                             Bar({-11, 12}, {-11, 18}, 5) | Bar({11, 12}, {11, 18}, 5),
                         Cloud)},
        {"Feast", Skill(Orange,
                        (Disc(0, -4, 27) & Rectangle(0, -18, 40, 14)) | Rectangle(0, 4, 29, 5, 3) | Disc(0, 18, 6) |
                            Disc(-14, 15, 5) | Disc(14, 15, 5),
                        PaleGold)},
        {"Lantern", Skill(Red,
                          Oval(0, -2, 21, 24) | Rectangle(0, 26, 9, 3, 1) | Rectangle(0, -28, 9, 3, 1) |
                              Bar({0, -30}, {0, -40}, 3) | Bar({0, 28}, {0, 40}, 3),
                          PaleGold)},
        {"Oath", Skill(DeepBlue,
                       Shield().Scaled(0.62f).Moved(0, 14) | Shield().Scaled(0.62f).Moved(-20, -16) |
                           Shield().Scaled(0.62f).Moved(20, -16),
                       PaleGold)},
        {"Mastery", Skill(Violet, Star(5, 24, 11, 1).Moved(0, 6) | Arc(0, 2, 34, 200, 340, 5), PaleGold)},
        {"Bandage", Skill(Teal,
                          (Rectangle(0, 0, 34, 12, 11) -
                           (Disc(7, 0, 2.5f) | Disc(-7, 0, 2.5f) | Disc(0, 6, 2.5f) | Disc(0, -6, 2.5f)))
                              .Turned(40),
                          Cloud)},
        {"Blind", Skill(DeepViolet,
                        (Oval(0, 0, 34, 19).Line(5) | Disc(0, 0, 9)) - Bar({-28, -28}, {28, 28}, 12) |
                            Bar({-28, -28}, {28, 28}, 5),
                        Cloud)},
        {"Silence", Skill(Slate,
                          (Rectangle(0, 6, 32, 22, 9) | Polygon({{-18, -12}, {-4, -14}, {-20, -32}})) -
                              Lines({{{-11, 17}, {11, -5}}, {{11, 17}, {-11, -5}}}, 6),
                          Cloud)},
        {"Curse", Skill(Rgb(0x3C5A2E), Skull(), Rgb(0xB8F08A))},
    };
    // Added here for the whole list, so the table holds bare names.
    for (NamedIcon& icon : icons) icon.name = "skill/" + icon.name;
    return icons;
}

// Medallions with a golden rim, red for attack and blue for defence.
std::vector<NamedIcon> GuildSkillIcons() {
    const Shape spear =
        Bar({0, -42}, {0, 12}, 5) | Polygon({{-9, 12}, {0, 42}, {9, 12}, {0, 4}}, 1) | Bar({-9, 0}, {9, 0}, 4);
    // Kept apart from the fist, which needs it twice: once to cut and once to add.
    const Shape thumb = Bar({-15, -12}, {9, -6}, 12);
    // The two middle fingers reach up to 27 and the outer ones to 22.
    const Shape fingers = Rectangle(-20, 9, 5.5f, 13, 5) | Rectangle(-7, 12, 5.5f, 15, 5) |
                          Rectangle(6, 12, 5.5f, 15, 5) | Rectangle(19, 9, 5.5f, 13, 5);
    // The thumb is first cut out 3 wider on all sides and then put back, which leaves a groove
    // around it. In a plain union it would vanish into the palm.
    const Shape fist = ((fingers | Rectangle(0, -14, 23, 16, 7)) - thumb.Grown(3)) | thumb;
    // Two large discs overlap in a lens 19 high to each side and about 34 wide to each side. The
    // hole of radius 14 and the pupil of 8 leave an open ring 6 wide.
    const Shape eye = ((Disc(0, -21, 40) & Disc(0, 21, 40)) - Disc(0, 0, 14)) | Disc(0, 0, 8);
    // One lobe is drawn on the right and mirrored; the polygon fills between the two and gives the
    // point below.
    const Shape heart = Disc(13, 10, 15.5f).Twice() | Polygon({{-26, 3}, {26, 3}, {0, -30}}, 2);
    // The two cuts overlap and form a T: a slit for the eyes across, and an opening from there
    // down through the lower edge. The crest is joined after the cutting.
    const Shape helmet =
        ((Disc(0, 0, 26) | Rectangle(0, -16, 26, 14, 5)) - Rectangle(0, -28, 8, 24, 3) - Rectangle(0, -2, 19, 4, 2)) |
        Bar({0, 22}, {0, 36}, 7);
    // The side battlement is mirrored, so three stand on top. The joints reach beyond the wall to
    // cut right through its edge, and the upright ones are staggered: one in the middle of the
    // second course, two in the lowest.
    const Shape wall = (Rectangle(0, -9, 30, 20, 1) | Rectangle(0, 17, 6, 9, 1) | Rectangle(23, 17, 7, 9, 1).Twice()) -
                       (Bar({-40, 5}, {40, 5}, 3.5f) | Bar({-40, -10}, {40, -10}, 3.5f) | Bar({0, 5}, {0, -10}, 3.5f) |
                        Bar({15, -10}, {15, -40}, 3.5f).Twice());
    // The vein is cut before the stem is joined, so the stem stays whole where the two overlap.
    const Shape leaf =
        (((Disc(-20, 0, 34) & Disc(20, 0, 34)) - Bar({0, 16}, {0, -40}, 3.5f)) | Bar({0, -24}, {0, -38}, 5))
            .Scaled(1.2f)
            .Turned(-40);
    struct Sign {
        const char* name;
        Shape shape;
    };
    std::vector<NamedIcon> icons;
    auto add = [&icons](const Sign& sign, Color ground, Color light) {
        // The signs are drawn for a square tile and have to shrink for the round field: a blade
        // with its tip at 40 ends at 32.8, inside the radius of 39.
        const Shape shape = sign.shape.Scaled(0.82f);
        Icon icon;
        // The field covers the gold up to 39, which leaves a rim 7 wide.
        icon.Part(Disc(0, 0, 46), Gold).Part(Disc(0, 0, 39), Lerp(ground, Ink, 0.45f), 0.4f);
        icon.Shine(Disc(0, 0, 1), ground, 38).Shine(shape, Color{light.r, light.g, light.b, 0.5f}, 8);
        // Grown after scaling, so the outline is 1.8 wide whatever the scale.
        icon.Mark(shape.Grown(1.8f), Lerp(ground, Ink, 0.75f)).Mark(shape, {Lerp(light, White, 0.75f), light});
        icons.push_back({std::string("guild/") + sign.name, icon});
    };
    for (const Sign& sign :
         {Sign{"Sword", Blade(40, 7).Turned(-45)}, Sign{"Spear", spear.Turned(-45)}, Sign{"Fist", fist},
          Sign{"Eye", eye}, Sign{"Flame", Flame(1.2f) - Flame(0.5f).Moved(0, -11)}, Sign{"Skull", Skull()}})
        add(sign, Red, PaleGold);
    // The same steps as for attack, with the other pair of colours; a new sign goes in the list of
    // its kind.
    for (const Sign& sign : {Sign{"Shield", Shield().Scaled(1.15f)}, Sign{"Heart", heart}, Sign{"Helmet", helmet},
                             Sign{"Wall", wall}, Sign{"Leaf", leaf}, Sign{"Wings", Wing().Twice()}})
        add(sign, Blue, Sky);
    return icons;
}

// What each class strikes with, for a golden button.
std::vector<NamedIcon> AttackIcons() {
    Shape sword = Blade(42, 6);
    // Moved down so that the crossing point of the two turned daggers lies further up their
    // blades. The tip comes to 30.
    Shape dagger = Blade(38, 5.5f).Moved(0, -8);
    // The groove is cut from the blade alone; guard, grip and pommel are joined afterwards and
    // stay whole.
    Shape greatSword = (Polygon({{-12, -12}, {-12, 32}, {0, 49}, {12, 32}, {12, -12}}) - Bar({0, -4}, {0, 26}, 5)) |
                       Bar({-25, -12}, {25, -12}, 9) | Bar({0, -42}, {0, -12}, 8) | Disc(0, -43, 7);
    // The ends of the arc lie near x = 34 and -34 at y = -7, and the string is drawn between just
    // these points. A change of radius, centre or angles has to move it too.
    Shape bow = Arc(0, -12, 34, 8, 172, 7) | Bar({-34, -7}, {34, -7}, 2.5f) | Arrow().Scaled(0.95f).Moved(0, 2);
    Shape wand = Bar({0, -42}, {0, 4}, 8) | Star(5, 25, 11, 2).Moved(0, 20);
    Shape jewel = Polygon({{-10, 0}, {0, 19}, {10, 0}, {0, -19}});
    // The arc runs from 170 through the bottom to 370 degrees, so it is open above and holds the
    // jewel like a cup. An end beyond 360 is fine, because Arc works from the middle of the span
    // and its half.
    Shape staff = Bar({0, -46}, {0, 8}, 6) | Arc(0, 24, 18, 170, 370, 6) | jewel.Moved(0, 28);
    const std::pair<const char*, Shape> signs[] = {{"Knight", sword.Turned(-45)},
                                                   {"Warrior", greatSword.Turned(-45)},
                                                   {"Assassin", dagger.Turned(38) | dagger.Turned(-38)},
                                                   {"Archer", bow.Turned(-45)},
                                                   {"Cleric", wand.Turned(-30)},
                                                   {"Wizard", staff.Turned(-30)}};
    std::vector<NamedIcon> icons;
    for (const auto& [name, sign] : signs) {
        Icon icon;
        // No tile here, as the button is the ground. The wider margin of 3.5 sets the pale sign
        // off from the gold.
        icon.Mark(sign.Grown(3.5f), Rgb(0x4A3112)).Mark(sign, {White, Parchment});
        icons.push_back({std::string("Attack/") + name, icon});
    }
    return icons;
}

std::vector<NamedIcon> ClassIcons() {
    std::vector<NamedIcon> icons;
    for (const Class& one : Classes()) {
        // The plain form comes first, then the advanced one, so each class gives two icons.
        for (bool advanced : {false, true}) {
            Icon icon;
            // Painted before the disc, which has radius 39 and hides the star's inner corners at
            // 37. Only the eight points show, up to 48.
            if (advanced) icon.Part(Star(8, 48, 37, 2), Gold);
            // The inner disc leaves a ring 6 wide, in gold tones for the advanced form and steel
            // for the plain one.
            icon.Part(Disc(0, 0, 39), advanced ? PaleGold : Steel).Part(Disc(0, 0, 33), one.color, 0.3f);
            // Scaled before it is grown; the other way round the outline would shrink from 1.5 to
            // 1.2.
            icon.Mark(one.sign.Scaled(0.8f).Grown(1.5f), Lerp(one.color, Ink, 0.6f))
                .Mark(one.sign.Scaled(0.8f), {White, advanced ? PaleGold : Cloud});
            icons.push_back({std::string("Class/") + (advanced ? one.advanced : one.name), icon});
        }
    }
    return icons;
}

}
