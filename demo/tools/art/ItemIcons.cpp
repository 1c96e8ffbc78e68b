#include <algorithm>

#include "demo/tools/art/Icons.h"
#include "demo/tools/art/Palette.h"
#include "demo/tools/art/Solid.h"

namespace engine::art {

using namespace palette;

namespace {

Shape ShieldShape(float size) {
    return Polygon({{-28, 30}, {0, 36}, {28, 30}, {26, -4}, {14, -24}, {0, -36}, {-14, -24}, {-26, -4}}, 3)
        .Scaled(size);
}

// What armour is made of.
struct Cloth {
    std::string name;
    Color color;
    Color trim;
};

Icon Helmet(const Cloth& cloth) {
    Icon icon;
    icon.Part((Disc(0, 2, 34) | Rectangle(0, -18, 34, 20, 6)) - Rectangle(0, -34, 15, 26, 5), cloth.color);
    if (cloth.name == "Plate")
        icon.Part(Wedge({0, 40}, 10, {0, 0}, 6), cloth.trim).Mark(Rectangle(0, -2, 24, 4, 2), Ink);
    else
        icon.Part(Arc(0, 2, 30, 20, 160, 5), cloth.trim);
    return icon.Part(Stroke({{-32, -8}, {0, 2}, {32, -8}}, 6), cloth.trim);
}

Icon Gloves(const Cloth& cloth) {
    Icon icon;
    Shape fingers = Bar({-10, 8}, {-12, 30}, 9) | Bar({-1, 10}, {-1, 35}, 9) | Bar({8, 8}, {10, 31}, 9) |
                    Bar({12, -6}, {26, 10}, 10);
    return icon.Part(fingers | Rectangle(0, -2, 16, 16, 7), cloth.color)
        .Part(Polygon({{-16, -14}, {16, -14}, {22, -42}, {-22, -42}}, 3), cloth.color)
        .Part(Bar({-17, -16}, {17, -16}, 7), cloth.trim)
        .Turned(8);
}

Icon Pants(const Cloth& cloth) {
    Icon icon;
    icon.Part(Polygon({{-24, 38}, {24, 38}, {32, -42}, {8, -42}, {0, 8}, {-8, -42}, {-32, -42}}, 2), cloth.color);
    if (cloth.name == "Plate") icon.Part(Oval(17, -10, 10, 12).Twice(), cloth.trim);
    return icon.Part(Bar({-24, 36}, {24, 36}, 9), cloth.trim).Mark(Rectangle(0, 36, 5, 4, 1), cloth.color);
}

Icon Boots(const Cloth& cloth) {
    Icon icon;
    auto boot = [&](float x, float y) {
        icon.Part((Polygon({{-13, 34}, {9, 34}, {9, -10}, {-13, -10}}, 2) | Rectangle(3, -21, 20, 12, 9)).Moved(x, y),
                  cloth.color);
        icon.Part(Bar({-13, 32}, {9, 32}, 9).Moved(x, y), cloth.trim)
            .Mark(Bar({-14, -32}, {20, -32}, 3.5f).Moved(x, y), DarkLeather);
    };
    boot(-13, 8);
    boot(11, -6);
    return icon;
}

Icon Scroll(Color ribbon, const Shape& sign, Color ink, Color paper = Parchment) {
    Icon icon;
    icon.Part(Rectangle(0, 0, 26, 34, 2), paper, 0.2f).Mark(sign, ink);
    for (float y : {34.0f, -34.0f})
        icon.Part(Bar({-30, y}, {30, y}, 13), Lerp(paper, Wood, 0.25f)).Part(Disc(-34, y, 5) | Disc(34, y, 5), ribbon);
    return icon.Turned(-10);
}

Icon Gem(Color color, int sides) {
    Icon icon;
    Shape stone = Star(sides, 38, 38 * std::cos(Pi / static_cast<float>(sides)));
    icon.Part(stone, color).Mark(stone.Scaled(0.55f), {Lerp(color, White, 0.55f), Lerp(color, White, 0.15f)});
    for (int i = 0; i < sides; i++)
        icon.Mark(Bar({0, 21}, {0, 36}, 1.2f).Turned(360.0f * static_cast<float>(i) / static_cast<float>(sides)),
                  Lerp(color, White, 0.5f));
    return icon.Mark(Star(4, 10, 2.5f).Moved(-14, 18), White);
}

Icon Crystal(Color color) {
    Icon icon;
    auto shard = [&](float x, float y, float width, float height, float angle) {
        icon.Part(Polygon({{-width, 0}, {-width, height * 0.7f}, {0, height}, {width, height * 0.7f}, {width, 0}})
                      .Turned(angle)
                      .Moved(x, y),
                  color, 0.6f);
        icon.Mark(
            Polygon({{-width * 0.2f, 1}, {-width * 0.2f, height * 0.8f}, {width - 1, height * 0.68f}, {width - 1, 1}})
                .Turned(angle)
                .Moved(x, y),
            {Lerp(color, White, 0.5f), Lerp(color, White, 0.1f)});
    };
    shard(-14, -30, 8, 42, 24);
    shard(15, -30, 8, 36, -28);
    shard(0, -34, 11, 74, 0);
    return icon.Part(Stroke({{-26, -34}, {0, -38}, {26, -34}}, 10), DarkStone, 0.3f);
}

Icon Coin(Color color, const Shape& sign) {
    Icon icon;
    icon.Part(Disc(0, 0, 38), color)
        .Mark(Disc(0, 0, 30), {Lerp(color, Ink, 0.35f), Lerp(color, White, 0.1f)})
        .Mark(Disc(0, 0, 28), {Lerp(color, White, 0.12f), Lerp(color, Ink, 0.12f)});
    return icon.Part(sign, Lerp(color, White, 0.3f), 0.6f);
}

Icon Box(Color color, Color ribbon) {
    Icon icon;
    icon.Part(Rectangle(0, -14, 32, 24, 3), color).Part(Rectangle(0, 12, 37, 9, 3), Lerp(color, White, 0.12f));
    icon.Part(Rectangle(0, -10, 5, 30), ribbon, 0.3f);
    return icon.Part((Stroke({{0, 22}, {10, 40}, {24, 38}, {18, 26}, {0, 22}}, 6)).Twice(), ribbon)
        .Part(Disc(0, 23, 6), ribbon);
}

Icon Egg(Color color) {
    Icon icon;
    Shape egg([](Vector2 p) { return Oval(0, -6, 28, p.y > -6 ? 44.0f : 32.0f)(p); });
    icon.Part(egg, color);
    return icon.Mark(
        (Disc(-12, 12, 6) | Disc(10, -2, 8) | Disc(-8, -20, 7) | Disc(14, 20, 4) | Disc(14, -24, 4)) & egg.Grown(-2),
        Lerp(color, Teal, 0.55f));
}

Icon Ring(Color metal, Color stone) {
    return Icon()
        .Part(Disc(0, -10, 27).Line(9), metal)
        .Part(Polygon({{-8, 16}, {8, 16}, {12, 26}, {0, 42}, {-12, 26}}, 1), stone, 0.8f)
        .Part(Bar({-8, 16}, {8, 16}, 6), metal);
}

Shape LeafShape(float length, float width) {
    return Disc(width, 0, std::hypot(width, length)) & Disc(-width, 0, std::hypot(width, length));
}

Icon Herb() {
    Icon icon;
    icon.Part(Stroke({{-4, -44}, {0, -20}, {0, 10}}, 5), DeepLeaf, 0.3f);
    for (float angle : {58.0f, -58.0f, 28.0f, -28.0f}) {
        Shape leaf = LeafShape(19, 14).Moved(0, 20).Turned(angle).Moved(0, std::abs(angle) > 40 ? -20.0f : -4.0f);
        icon.Part(leaf, Green);
    }
    return icon.Part(Disc(0, 11, 8).Around(5) | Disc(0, 0, 1), Green)
        .Part((Disc(0, 8, 6.5f)).Around(5).Moved(0, 22), Pink)
        .Part(Disc(0, 22, 5), Gold);
}

// Of a maple in autumn.
Icon GoldenLeaf() {
    std::vector<Vector2> outline{{0, 47},  {8, 32}, {17, 35}, {13, 12},  {25, 23},  {29, 16},
                                 {44, 19}, {38, 7}, {46, 0},  {25, -15}, {28, -24}, {0, -18}};
    const Shape side = Polygon(outline);
    for (size_t i = outline.size() - 2; i > 0; --i) outline.push_back({-outline[i].x, outline[i].y});
    const Shape veins = Bar({0, -20}, {0, 38}, 2.6f) | (Bar({0, -16}, {35, 11}, 2.2f) | Bar({0, -17}, {20, -20}, 1.8f) |
                                                        Bar({0, 6}, {10, 22}, 1.6f) | Bar({17, -3}, {31, -2}, 1.6f))
                                                           .Twice();
    Icon icon;
    icon.Part(Stroke({{0, -18}, {2, -32}, {10, -46}}, 5), Bronze, 0.3f).Part(Polygon(outline, 1), Gold, 0.8f);
    icon.Mark(Polygon(outline, 1).Grown(-3), {Rgb(0xFFDC6A), Rgb(0xF0B03C)})
        .Mark(side.Grown(-3), {Rgb(0xF6B942), Rgb(0xDD8A2A)})
        .Mark(veins, Rgb(0xFFF3C4));
    return icon.Turned(-16);
}

Icon Ore() {
    Icon icon;
    icon.Part(Polygon({{-36, -26}, {-28, 8}, {-6, 24}, {18, 16}, {36, -8}, {30, -30}, {0, -36}}, 3), DarkStone);
    icon.Mark(Polygon({{-28, 6}, {-6, 22}, {16, 15}, {2, 0}, {-18, -4}}, 1), {Stone, Lerp(Stone, DarkStone, 0.5f)});
    for (Vector2 at : {Vector2{-14, -16}, Vector2{12, -12}, Vector2{-2, 8}, Vector2{22, -22}})
        icon.Part(Star(5, 8, 6).Turned(at.x * 4).Moved(at.x, at.y), Orange, 0.8f);
    return icon;
}

Icon Meat() {
    Icon icon;
    icon.Part(Bar({14, 14}, {32, 32}, 9) | Disc(38, 31, 7) | Disc(31, 38, 7), Ivory);
    icon.Part(Oval(0, 0, 34, 25).Turned(45).Moved(-7, -7), Rgb(0xB4593C));
    return icon.Mark(Oval(0, 0, 20, 13).Turned(45).Moved(-13, -3), {Rgb(0xE9977C), Rgb(0xC8674B)})
        .Mark(Arc(-7, -7, 21, 95, 165, 4), Color{1, 1, 1, 0.4f});
}

Icon Log() {
    Icon icon;
    icon.Part(Bar({-22, -16}, {24, 14}, 34), Wood)
        .Part(Oval(0, 0, 14, 18).Turned(32).Moved(-24, -17), Lerp(Parchment, Wood, 0.3f));
    for (float size : {0.66f, 0.34f})
        icon.Mark(Oval(0, 0, 14 * size, 18 * size).Turned(32).Moved(-24, -17).Line(2), Wood);
    return icon.Mark(Bar({4, 10}, {20, 20}, 2) | Bar({2, -8}, {28, 8}, 2), DarkWood);
}

Icon Hide() {
    return Icon()
        .Part(Polygon({{-14, 40},
                       {14, 40},
                       {20, 26},
                       {40, 30},
                       {30, 4},
                       {40, -34},
                       {18, -26},
                       {0, -42},
                       {-18, -26},
                       {-40, -34},
                       {-30, 4},
                       {-40, 30},
                       {-20, 26}},
                      3),
              Leather)
        .Mark(Oval(0, 0, 16, 24), Lerp(Leather, Parchment, 0.3f));
}

Icon Feather(Color vane, Color quill) {
    Icon icon;
    icon.Part(Polygon({{-30, -38}, {-22, -6}, {2, 28}, {36, 42}, {30, 8}, {8, -18}, {-14, -28}}, 3), vane);
    return icon.Mark(Stroke({{-38, -44}, {-8, -10}, {34, 40}}, 3), quill)
        .Mark(Bar({10, 4}, {26, 2}, 2) | Bar({-4, -10}, {10, -16}, 2), quill);
}

Icon Ingot(Color metal) {
    Icon icon;
    icon.Part(Polygon({{-40, -22}, {-28, 10}, {28, 10}, {40, -22}}, 3), metal)
        .Part(Polygon({{-28, 10}, {-16, 24}, {34, 24}, {28, 10}}, 2), Lerp(metal, White, 0.35f));
    return icon.Mark(Rectangle(0, -7, 17, 7, 2).Line(2.5f), Lerp(metal, Ink, 0.35f)).Turned(8);
}

Icon Spool(Color thread) {
    Icon icon;
    icon.Part(Rectangle(0, 0, 23, 26, 5), thread);
    for (float y : {-18.0f, -9.0f, 0.0f, 9.0f, 18.0f})
        icon.Mark(Bar({-22, y - 3}, {22, y + 3}, 2), Lerp(thread, Ink, 0.3f));
    icon.Part(Rectangle(0, 29, 30, 6, 3) | Rectangle(0, -29, 30, 6, 3), Wood);
    return icon.Part(Stroke({{22, -10}, {38, -16}, {32, -30}, {38, -36}}, 3), thread).Turned(-14);
}

Icon MagicStone(Color color, const Shape& sign) {
    Icon icon;
    icon.Part(Star(6, 42, 37, 3), color);
    return icon.Shine(sign, Lerp(color, White, 0.5f), 10).Mark(sign, White);
}

Icon Card(Color color, const Shape& sign) {
    return Icon()
        .Part(Rectangle(0, 0, 27, 38, 5), Gold)
        .Part(Rectangle(0, 0, 22, 33, 3), color)
        .Part(sign.Scaled(0.75f), PaleGold)
        .Turned(-8);
}

// What pets like, and what is made for them and for morphs.
std::vector<NamedIcon> CompanionIcons() {
    const Shape paw = Paw().Scaled(0.62f);
    const Shape mask = (Oval(0, 2, 20, 17) | Polygon({{-17, 4}, {-20, 24}, {-6, 16}}, 1).Twice()) -
                       Oval(8, 4, 5, 3.5f).Turned(14).Twice() - Polygon({{-4, -6}, {4, -6}, {0, -11}});
    const Shape sun = Disc(0, 0, 11) | Wedge({0, 15}, 5, {0, 23}, 1).Around(8);
    const Shape bone =
        Bar({-15, 0}, {15, 0}, 11) | Disc(18, 7, 8) | Disc(18, -7, 8) | Disc(-18, 7, 8) | Disc(-18, -7, 8);

    Icon berries;
    berries.Part(Stroke({{-4, 36}, {-14, 12}}, 3) | Stroke({{-4, 36}, {14, 8}}, 3), DeepLeaf, 0.2f);
    berries.Part(LeafShape(16, 10).Turned(-62).Moved(14, 36), Green);
    for (Vector2 at : {Vector2{17, -6}, Vector2{-16, 0}, Vector2{0, -24}}) {
        berries.Part(Disc(at.x, at.y, 17), Red).Mark(Oval(at.x - 6, at.y + 7, 4, 3).Turned(20), Color{1, 1, 1, 0.7f});
    }
    Icon biscuit;
    biscuit.Part(bone.Scaled(1.35f), Rgb(0xD9A25C))
        .Mark(Disc(-11, 2, 2.2f) | Disc(0, -3, 2.2f) | Disc(11, 2, 2.2f), Rgb(0x9A6530))
        .Turned(32);
    Icon fish;
    fish.Part(Polygon({{20, 0}, {44, 20}, {38, 0}, {44, -20}}, 2), Teal).Part(Oval(-6, 0, 34, 20), Sky);
    fish.Part(Polygon({{-8, 17}, {10, 30}, {14, 13}}, 2), Teal).Mark(Arc(-22, 0, 14, -60, 60, 3), Teal);
    fish.Mark(Disc(-26, 5, 4.5f), White).Mark(Disc(-27, 5, 2.4f), Ink);
    fish.Mark(Arc(4, 0, 8, -60, 60, 2) | Arc(14, 0, 7, -60, 60, 2), Lerp(Sky, Blue, 0.5f)).Turned(18);
    Icon milk;
    milk.Part(Polygon({{-12, 24}, {-24, 6}, {-24, -40}, {24, -40}, {24, 6}, {12, 24}}, 4), Cloud)
        .Mark(Polygon({{-21, 0}, {21, 0}, {21, -37}, {-21, -37}}, 3), {White, Parchment});
    milk.Part(Rectangle(0, 30, 14, 8, 3), Blue).Mark(Paw().Scaled(0.55f).Moved(0, -18), Blue);
    Icon honey;
    honey.Part(Rectangle(0, -10, 30, 30, 11), Orange).Part(Rectangle(0, 22, 27, 7, 4), Parchment);
    honey.Part(Rectangle(0, -12, 20, 14, 4), Parchment, 0.2f).Mark(Paw().Scaled(0.38f).Moved(0, -12), Bronze);
    honey.Part(Wedge({2, 32}, 6, {20, 46}, 5), Wood).Part(Stroke({{-24, 18}, {-22, 4}}, 7) | Disc(-22, 2, 5), Gold);
    Icon cake;
    cake.Part(Rectangle(0, -34, 42, 5, 4), Cloud).Part(Rectangle(0, -12, 32, 20, 4), Pink);
    cake.Part(Rectangle(0, 6, 33, 8, 5) | Disc(-20, -2, 6) | Disc(-2, -5, 7) | Disc(18, -2, 6), White);
    cake.Mark(Paw().Scaled(0.36f).Moved(0, -20), DarkRed);
    for (float x : {-18.0f, 0.0f, 18.0f}) cake.Part(Disc(x, 19, 7), Red);

    Icon eggs;
    eggs.Add(Egg(Sky).Scaled(0.62f).Turned(16).Moved(-23, 4)).Add(Egg(Pink).Scaled(0.62f).Turned(-16).Moved(23, 4));
    eggs.Add(Egg(Gold).Scaled(0.8f).Moved(0, -4)).Part(Star(4, 12, 3).Moved(22, 32), White, 0);

    std::vector<NamedIcon> icons{
        {"PetScroll", Scroll(Red, paw, Rgb(0xB4593C))},
        {"MorphScroll", Scroll(Violet, mask, PaleGold, DeepViolet)},
        {"PetDrawGreat", eggs},
        {"PetBerries", berries},
        {"PetBiscuit", biscuit},
        {"PetFish", fish},
        {"PetMilk", milk},
        {"PetHoney", honey},
        {"PetCake", cake},
        {"PetAwakening", Gem(Violet, 6).Shine(paw, PaleGold, 8).Mark(paw, White)},
        {"PetSkillScroll", Scroll(Gold, paw, White, Teal)},
        {"MorphCard1", Card(DarkStone, ShieldShape(0.8f))},
        {"MorphCard2", Card(DeepViolet, mask.Scaled(1.2f))},
        {"MorphCard3", Card(Orange, sun.Scaled(1.2f))},
    };
    int rank = 0;
    for (Color color : {Iron, Green, Blue, Red, Violet}) {
        icons.push_back({"PetCard" + std::to_string(++rank), Card(color, paw.Scaled(1.2f))});
    }
    return icons;
}

Icon Rune(Color color, const Shape& sign) {
    Icon icon;
    icon.Part(Polygon({{-22, 36}, {14, 40}, {32, 14}, {28, -26}, {4, -40}, {-28, -28}, {-34, 6}}, 4), DarkStone);
    return icon.Shine(sign, color, 10).Mark(sign, Lerp(color, White, 0.5f));
}

Icon Hourglass(Color sand, Color frame) {
    const Shape bulb = Polygon({{-3, 0}, {-21, 17}, {-23, 33}, {23, 33}, {21, 17}, {3, 0}}, 3);
    const Shape glass = bulb | bulb.Turned(180), inside = glass.Grown(-3);
    const Paint grains{Lerp(sand, White, 0.3f), Lerp(sand, Ink, 0.15f)};
    Icon icon;
    icon.Part((Bar({31, -36}, {31, 36}, 5)).Twice(), Lerp(frame, Ink, 0.2f)).Part(glass, Lerp(Cloud, sand, 0.2f));
    icon.Shine(Polygon({{-18, -30}, {0, -14}, {18, -30}}), Color{sand.r, sand.g, sand.b, 0.7f}, 12);
    icon.Mark(inside & Polygon({{-30, 20}, {-6, 15}, {30, 22}, {0, -2}}), grains);
    icon.Mark(
        Bar({0, 8}, {0, -24}, 2.4f) | (inside & Polygon({{-30, -40}, {-26, -26}, {0, -11}, {26, -26}, {30, -40}})),
        grains);
    icon.Mark(Stroke({{-15, 28}, {-14, 18}, {-8, 10}}, 3) & inside, Color{1, 1, 1, 0.8f});
    for (float y : {-39.0f, 39.0f}) icon.Part(Rectangle(0, y, 38, 7, 5), frame).Part(Disc(0, y, 4), sand, 0.8f);
    return icon;
}

Icon SandPouch(Color sand) {
    Icon icon;
    icon.Part(Oval(0, 27, 20, 10), Lerp(Leather, Ink, 0.3f));
    icon.Mark(Oval(0, 28, 15, 7), {Lerp(sand, White, 0.4f), sand}).Shine(Oval(0, 30, 10, 5), sand, 14);
    icon.Part(Polygon({{-14, 18}, {-34, -8}, {-36, -30}, {-20, -42}, {20, -42}, {36, -30}, {34, -8}, {14, 18}}, 4),
              Leather);
    icon.Mark(Stroke({{-10, 10}, {-18, -8}, {-18, -26}}, 3) | Stroke({{8, 10}, {15, -6}, {16, -22}}, 3), DarkLeather);
    icon.Part(Bar({-17, 16}, {17, 16}, 8), Gold);
    icon.Part(Stroke({{12, 14}, {24, 4}, {22, -10}}, 4) | Disc(22, -12, 4), Gold);
    return icon.Mark(Disc(-14, 42, 2.5f) | Disc(4, 46, 3) | Disc(18, 40, 2), Lerp(sand, White, 0.5f));
}

// It stands in grass, and whoever comes back sees its rune from afar.
Icon Waystone() {
    const Shape rune = Bar({0, -14}, {0, 26}, 5) | Bar({0, 24}, {12, 12}, 5) | Bar({0, 24}, {-12, 12}, 5) |
                       Bar({-10, -6}, {10, -6}, 5);
    Icon icon;
    icon.Part(Polygon({{-17, -38}, {-21, 18}, {-10, 42}, {8, 46}, {20, 26}, {21, -38}}, 4), Stone);
    icon.Mark(Polygon({{9, 44}, {18, 26}, {19, -36}, {11, -36}, {11, 24}}), {DarkStone, Lerp(DarkStone, Ink, 0.3f)});
    icon.Shine(rune.Moved(-3, 0), Sky, 12).Mark(rune.Moved(-3, 0), White);
    icon.Part(Oval(0, -40, 36, 8), DarkGrass);
    return icon.Part(Polygon({{-30, -38}, {-24, -22}, {-20, -38}}, 1) | Polygon({{22, -38}, {29, -20}, {32, -38}}, 1),
                     Grass);
}

Shape Tear() {
    std::vector<Vector2> corners{{0, 46}};
    for (float angle = 150; angle <= 390; angle += 10) {
        corners.push_back({29 * std::cos(angle * DegreesToRadians), 29 * std::sin(angle * DegreesToRadians) - 11});
    }
    return Polygon(corners);
}

}

Icon Broken(const Icon& whole) {
    const Shape above = Polygon({{-80, 52},
                                 {-34, 20},
                                 {-24, 26},
                                 {-8, 0},
                                 {4, 8},
                                 {16, -16},
                                 {28, -10},
                                 {44, -34},
                                 {80, -52},
                                 {99, 99},
                                 {-80, 99}});
    Icon lower = whole, upper = whole;
    lower.Within(Rectangle(0, 0, 99, 99) - above).Moved(-3, -3);
    return lower.Add(upper.Within(above).Turned(-7).Moved(4, 4));
}

std::vector<NamedIcon> ItemIcons() {
    const Shape star = Star(5, 20, 9, 1), upright = Wedge({0, -18}, 5, {0, 18}, 9),
                cross = Bar({0, -14}, {0, 14}, 8) | Bar({-14, 0}, {14, 0}, 8);
    const Shape sword = Wedge({0, -6}, 6, {0, 22}, 3) | Bar({-9, -8}, {9, -8}, 5) | Bar({0, -20}, {0, -8}, 5);
    const Shape shield = ShieldShape(0.6f), ring = Disc(0, -3, 12).Line(5) | Disc(0, 13, 5);
    const Shape turn = Arc(2, -2, 15, -130, 150, 7) | Polygon({{-25, 6}, {-3, 18}, {-6, -4}});
    const Shape swirl = Arc(0, 0, 16, 0, 270, 5) | Arc(-3, 0, 8, -90, 180, 5),
                arrow = Polygon({{-16, 0}, {0, 20}, {16, 0}, {6, 0}, {6, -18}, {-6, -18}, {-6, 0}}, 1),
                won = Stroke({{-30, 32}, {-16, -32}, {0, 24}, {16, -32}, {30, 32}}, 11) | Bar({-42, 11}, {42, 11}, 8) |
                      Bar({-42, -7}, {42, -7}, 8);
    const Shape bracelet = Oval(0, 0, 17, 12).Line(6) | Disc(0, -12, 5),
                link = (Rectangle(0, 0, 11, 6, 5).Line(4).Turned(45).Moved(-6, -6)) |
                       (Rectangle(0, 0, 11, 6, 5).Line(4).Turned(45).Moved(6, 6));
    std::vector<NamedIcon> icons{
        {"Gold", Coin(Gold, star)},
        {"Dia", Gem(Rgb(0x59B8F2), 6)},
        {"Mileage", Coin(Rgb(0xC9D3DE), upright | arrow)},
        {"Won", Icon().Part(won, Cloud)},
        {"NurturePoint", Coin(Green, LeafShape(20, 12))},
        {"Exp", Icon().Part(Star(8, 44, 26, 2), Violet).Part(Star(5, 24, 11, 1), PaleGold)},
        {"GuildExp", Icon().Part(ShieldShape(1.1f), Teal).Part(Star(5, 24, 11, 1), PaleGold)},
        {"Guarder", Icon()
                        .Part(Polygon({{-18, 40}, {18, 40}, {26, -36}, {-26, -36}}, 4), Leather)
                        .Part(Bar({-19, 30}, {19, 30}, 8) | Bar({-24, -28}, {24, -28}, 8), Iron)
                        .Part(ShieldShape(0.45f).Moved(0, 2), Steel)},
        {"Tshirt", Icon()
                       .Part(Polygon({{-12, 36},
                                      {-26, 32},
                                      {-44, 12},
                                      {-32, 0},
                                      {-23, 8},
                                      {-23, -38},
                                      {23, -38},
                                      {23, 8},
                                      {32, 0},
                                      {44, 12},
                                      {26, 32},
                                      {12, 36},
                                      {0, 28}},
                                     2),
                             Cloud)
                       .Mark(Bar({0, 26}, {0, 6}, 2), Mist)},
        {"Cape",
         Icon()
             .Part(Polygon({{-14, 38}, {14, 38}, {34, -36}, {16, -30}, {0, -40}, {-16, -30}, {-34, -36}}, 3), Red)
             .Mark(Wedge({0, 30}, 2, {0, -32}, 10), DarkRed)
             .Part(Bar({-15, 36}, {15, 36}, 8), Gold)
             .Part(Disc(0, 35, 6), Blue)},
        {"Earring", Icon()
                        .Part(Arc(0, 22, 14, -60, 240, 5), Gold)
                        .Part(Disc(0, 2, 6), Gold)
                        .Part(Disc(0, -20, 17), Parchment, 0.9f)
                        .Mark(Disc(-6, -13, 4), White)},
        {"Ring", Ring(Gold, Red)},
        {"HunterRing", Ring(Bronze, Green)},
        {"FestivalRing", Icon()
                             .Shine(Disc(0, -10, 27).Line(9) | Disc(0, 25, 13), PaleGold, 9)
                             .Add(Ring(PaleGold, Violet))
                             .Part(Star(8, 15, 8, 1).Moved(0, 26), Pink, 0.8f)
                             .Part((Disc(17, 8, 5)).Twice(), Sky, 0.8f)},
        {"Necklace", Icon()
                         .Part(Stroke({{-32, 40}, {-26, 8}, {0, -12}, {26, 8}, {32, 40}}, 5), Gold)
                         .Part(Polygon({{0, -8}, {13, -22}, {0, -42}, {-13, -22}}, 2), Blue, 0.8f)},
        {"Belt", Icon()
                     .Part(Stroke({{-44, 8}, {0, -4}, {44, 8}}, 20), Leather)
                     .Part(Rectangle(0, -3, 15, 16, 4), Gold)
                     .Mark(Rectangle(0, -3, 8, 9, 2), DarkLeather)
                     .Part(Bar({-4, -3}, {12, -3}, 4), Gold)},
        {"Bracelet", Icon()
                         .Part(Oval(0, 0, 38, 27).Line(12), Steel)
                         .Part(Disc(0, -27, 9), Violet, 0.8f)
                         .Part((Disc(22, -20, 5)).Twice(), Sky, 0.8f)},
        {"SpiralCore", Icon()
                           .Part(Disc(0, 0, 38), DeepViolet)
                           .Shine(swirl.Scaled(1.4f), Violet, 8)
                           .Mark(swirl.Scaled(1.4f), Rgb(0xE3C6FF))},
        {"CrossLink", Icon()
                          .Part(Rectangle(0, 0, 26, 14, 13).Line(8).Turned(45).Moved(-9, -9), Steel)
                          .Part(Rectangle(0, 0, 26, 14, 13).Line(8).Turned(45).Moved(9, 9), Gold)},
        {"TeleportStone",
         Icon().Part(Disc(0, 0, 36), Teal).Shine(swirl.Scaled(1.3f), Sky, 8).Mark(swirl.Scaled(1.3f), White)},
        {"GuildTeleportStone",
         Icon().Part(Disc(0, 0, 36), Gold).Shine(shield.Scaled(1.1f), PaleGold, 8).Mark(shield.Scaled(1.1f), White)},
        {"RandomBox", Icon()
                          .Part(Rectangle(0, -4, 34, 32, 5), Violet)
                          .Part(Arc(0, 8, 11, -60, 200, 7) | Bar({3, -3}, {0, -10}, 7) | Disc(0, -22, 4.5f), PaleGold)},
        {"PackageBox", Box(Blue, Gold)},
        {"SelectBox", Box(Green, Parchment)},
        {"PetCall", Egg(Parchment)},
        {"PetDraw", Egg(Gold)},
        {"TurnIntoCard", Card(DeepViolet, star)},
        {"AttackRune", Rune(Red, sword)},
        {"ProtectRune", Rune(Sky, shield)},
        {"StatResetScroll", Scroll(Green, arrow, DeepLeaf)},
        {"BlessingScroll", Scroll(Gold, Star(8, 20, 8, 1), PaleGold, DeepBlue)},
        {"SlotScroll", Scroll(Blue, Disc(0, 11, 9) | (Disc(0, -20, 18) & Rectangle(0, -8, 20, 9)), DeepBlue)},
        {"AppraisalLetter", Icon()
                                .Part(Rectangle(0, 0, 40, 27, 3), Parchment, 0.3f)
                                .Mark(Stroke({{-38, 24}, {0, -4}, {38, 24}}, 3), Wood)
                                .Part(Disc(0, -2, 10), Red)},
        {"InvenSlotExpansion", Icon()
                                   .Part(Rectangle(0, -8, 32, 30, 12), Leather)
                                   .Part(Arc(0, 22, 12, 0, 180, 6), DarkLeather)
                                   .Part(cross.Moved(0, -8), PaleGold)},
        {"ItemToken", Coin(Bronze, cross)},
        {"Key", Icon()
                    .Part(Disc(0, 26, 16).Line(8), Gold)
                    .Part(Bar({0, 14}, {0, -40}, 8) | Bar({0, -38}, {14, -38}, 7) | Bar({0, -24}, {11, -24}, 7), Gold)
                    .Turned(-35)},
        {"Ore", Ore()},
        {"Herb", Herb()},
        {"GoldenLeaf", GoldenLeaf()},
        {"Meat", Meat()},
        {"Feast", Icon()
                      .Part(Rectangle(0, -24, 40, 6, 5), Cloud)
                      .Part((Disc(0, -14, 34) & Rectangle(0, 4, 40, 22)), Rgb(0xD98E3F))
                      .Part(Rectangle(0, 14, 27, 6, 5), PaleGold)
                      .Part(Disc(0, 26, 7), Red)},
        {"Bread",
         Icon()
             .Part(Oval(0, -4, 42, 26), Rgb(0xC9853C))
             .Mark(Bar({-22, -12}, {-12, 12}, 5) | Bar({-5, -14}, {5, 14}, 5) | Bar({12, -12}, {22, 12}, 5), Parchment)
             .Turned(14)},
        {"Lantern", Icon()
                        .Part(Bar({0, 30}, {0, 44}, 4), Bronze)
                        .Part(Oval(0, -2, 30, 32), Red)
                        .Shine(Oval(0, -2, 12, 20), PaleGold, 14)
                        .Part(Rectangle(0, 31, 14, 4, 2), Gold)
                        .Part(Rectangle(0, -35, 14, 4, 2), Gold)},
        {"Seal", Icon()
                     .Part(Disc(0, 0, 32) | Disc(22, 18, 10) | Disc(-24, -14, 10) | Disc(6, -28, 10), DarkRed)
                     .Mark(Disc(0, 0, 24).Line(3), Red)
                     .Mark(shield.Scaled(0.8f), PaleGold)},
        {"GuildSeal",
         Icon()
             .Part(Polygon({{4, -8}, {30, -18}, {24, -48}, {14, -40}, {4, -46}}, 1).Twice(), DeepBlue, 0.3f)
             .Part(Star(12, 40, 35, 3).Moved(0, 7), Gold)
             .Mark(Disc(0, 7, 27), {DeepBlue, Night})
             .Part(ShieldShape(0.72f).Moved(0, 7), PaleGold)
             .Mark(Star(5, 11, 5).Moved(0, 9), DarkRed)
             .Scaled(0.92f)},
        {"Gem", Gem(Red, 8)},
        {"Emerald", Gem(Green, 6)},
        {"Crystal", Crystal(Sky)},
        {"CrystalViolet", Crystal(Violet)},
        {"Log", Log()},
        {"Hide", Hide()},
        {"Feather", Feather(Cloud, Mist)},
        {"PhoenixFeather", Feather(Orange, PaleGold)},
        {"SunIngot", Ingot(Gold)},
        {"IronIngot", Ingot(Rgb(0x8C7F78))},
        {"SteelIngot", Ingot(Steel)},
        {"Ember", Crystal(Orange)},
        {"StarThread", Spool(Sky)},
        {"AmberTear", Gem(Orange, 6)},
        {"MoonStone", Gem(Rgb(0xC9D3F2), 8)},
        {"MemoryTear",
         Icon().Part(Tear(), Blue, 0.8f).Shine(star.Moved(0, -10), Sky, 10).Mark(star.Moved(0, -10), PaleGold)},
        {"ReturnStone", Rune(Gold, turn)},
        {"Waystone", Waystone()},
        {"GloomSand", SandPouch(Violet)},
        {"GloomHourglass", Hourglass(Violet, Iron)},
        {"DuskHourglass", Hourglass(Orange, Gold)},
        {"FrostHourglass", Hourglass(Sky, Steel)},
        {"OptionStone", MagicStone(Teal, star)},
        {"OptionStoneRare", MagicStone(DarkRed, star)},
    };
    // The ribbon and the sign tell what a scroll is for, the paper of which kind it is.
    struct Family {
        std::string name;
        Color ribbon;
        Shape sign;
    };
    for (const Family& family :
         {Family{"Weapon", Red, sword}, Family{"Armor", Blue, shield}, Family{"Accessory", Gold, ring},
          Family{"Bracelet", Violet, bracelet}, Family{"SpiralCore", Teal, swirl}, Family{"CrossLink", Iron, link}}) {
        std::string name = family.name + "EnchantScroll";
        icons.push_back({name, Scroll(family.ribbon, family.sign, Lerp(family.ribbon, Ink, 0.4f))});
        icons.push_back({name + "Doomed", Scroll(family.ribbon, family.sign, Pink, DeepViolet)});
        icons.push_back({name + "Blessed", Scroll(family.ribbon, family.sign, White, Gold)});
        icons.push_back({name + "Artisan", Scroll(family.ribbon, family.sign, White, Teal)});
    }
    for (const Cloth& cloth : {Cloth{"Plate", Steel, Gold}, Cloth{"Leather", Leather, DarkLeather}}) {
        icons.push_back({cloth.name + "Helmet", Helmet(cloth)});
        icons.push_back({cloth.name + "Gloves", Gloves(cloth)});
        icons.push_back({cloth.name + "Pants", Pants(cloth)});
        icons.push_back({cloth.name + "Boots", Boots(cloth)});
    }
    icons.push_back({"BrokenRing", Broken(Ring(Gold, Red))});
    // What the store sells many of at once.
    auto heap = [&icons](std::string_view name, const std::vector<Vector2>& places) {
        Icon one = std::ranges::find(icons, name, &NamedIcon::name)->icon, all;
        for (Vector2 place : places) all.Add(Icon(one).Scaled(0.56f).Moved(place.x, place.y));
        return all;
    };
    const std::vector<Vector2> three{{0, 17}, {-23, -16}, {23, -16}};
    icons.push_back({"DiaPile", heap("Dia", three)});
    icons.push_back({"DiaHeap", heap("Dia", {{-15, 20}, {15, 20}, {0, 4}, {-28, -12}, {28, -12}, {0, -24}})});
    icons.push_back({"GoldPile", heap("Gold", three)});
    for (auto make : {CompanionIcons, PotionIcons, BookIcons, WeaponIcons, ArmorIcons}) {
        for (NamedIcon& icon : make()) icons.push_back(std::move(icon));
    }
    for (NamedIcon& icon : icons) icon.name = "item/" + icon.name;
    // Shown where the tables name no icon.
    const Shape question = Arc(0, 10, 13, -60, 200, 8) | Bar({4, -4}, {0, -12}, 8) | Disc(0, -26, 5.5f);
    icons.push_back({"icon/debug_nodata", Icon().Part(Rectangle(0, 0, 40, 40, 8), Slate, 0.3f).Mark(question, Mist)});
    return icons;
}

}
