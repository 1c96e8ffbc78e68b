/*
 * Builds five swords, four great swords and four daggers as solids, and hands them out as
 * HeldItems. Each builder lists a blade row by row from the hilt to the point, then adds guard,
 * grip and pommel around the origin, with the blade along positive y. The three makers at the end
 * collect the results, and two of them change all their weapons afterwards, in turn or in size.
 * Guard, grip and blade are separate pieces that meet only because their heights agree, so they
 * must be moved together.
 */
#include "demo/tools/art/Forge.h"
#include "demo/tools/art/Palette.h"
#include "demo/tools/art/Weapons.h"

namespace engine::art {

using namespace palette;
using namespace forge;

namespace {

Solid RecruitSword() {
    // A row of EvenBlade gives a height, half the width and half the width of the core. A width of
    // 0 ends the blade in a point. The core is 0 throughout here, so no colour is named for it.
    return EvenBlade({{0.08f, 0.038f, 0}, {0.6f, 0.036f, 0}, {0.72f, 0, 0}},
                     {.edge = SteelGrey, .flat = DullIron, .thickness = 0.028f, .bevel = 0.35f})
        .Add(Block({0.19f, 0.032f, 0.042f}, DullIron, 0.008f).Place({0, 0.055f, 0}))
        .Add(Grip(-0.075f, 0.06f, 0.017f, Leather, DarkLeather, 1))
        .Add(Gem({0, -0.095f, 0}, {0.03f, 0.026f, 0.03f}, DullIron));
}

Solid GuardSword() {
    // The core narrows from 0.013 and is gone at 0.68, well before the point at 0.86, so the tip
    // is all flat and edge.
    return EvenBlade({{0.09f, 0.048f, 0.013f}, {0.55f, 0.045f, 0.012f}, {0.68f, 0.043f, 0}, {0.86f, 0, 0}},
                     {.edge = BrightSteel, .flat = SteelGrey, .core = DullIron, .thickness = 0.03f})
        .Add(Rods({{{0, 0.085f, 0}, 0.024f},
                   {{0.09f, 0.08f, 0}, 0.017f},
                   {{0.135f, 0.055f, 0}, 0.022f},
                   {{0.15f, 0.04f, 0}, 0}},
                  Brass))
        .Add(Grip(-0.08f, 0.07f, 0.017f, DarkRed, Brass))
        .Add(Gem({0, -0.105f, 0}, {0.036f, 0.036f, 0.026f}, Brass));
}

Solid CaptainBlade() {
    // The blade widens on its way up, from 0.04 to 0.062 at a height of 0.62, and the core widens
    // with it.
    Solid sword = EvenBlade(
        {{0.1f, 0.04f, 0.014f}, {0.2f, 0.046f, 0.016f}, {0.62f, 0.062f, 0.02f}, {0.76f, 0.056f, 0}, {0.95f, 0, 0}},
        {.edge = BrightSteel, .flat = SteelGrey, .core = Metal(Blue), .thickness = 0.034f});
    // Wings in place of a guard.
    for (int feather = 0; feather < 3; feather++) {
        // Feathers share a root and fan out from there. Their tips go from (0.2, 0.15) over
        // (0.175, 0.185) to (0.15, 0.22): each next one ends higher and nearer the blade.
        auto step = static_cast<float>(feather);
        sword.Add(Rods({{{0.02f, 0.08f, 0}, 0.02f},
                        {{0.1f + 0.02f * step, 0.085f + 0.022f * step, 0}, 0.02f},
                        {{0.2f - 0.025f * step, 0.15f + 0.035f * step, 0}, 0}},
                       BrightGold, 5, 0.8f));
    }
    return sword.Add(Gem({0, 0.095f, 0}, {0.04f, 0.05f, 0.034f}, Glowing(Blue, 0.4f)))
        .Add(Grip(-0.085f, 0.06f, 0.018f, DeepBlue, Gold))
        .Add(Gem({0, -0.115f, 0}, {0.036f, 0.042f, 0.036f}, BrightGold));
}

// A tooth too long for any wolf, bound to a hilt of iron and fur.
Solid WolfFang() {
    const Color bone = Rgb(0xEADFC6), fur = Rgb(0x6A6F7B);
    // Blade takes both sides of each row apart, left before right, so it can bend. From 0.88 on
    // both are negative, as the whole fang leans to that side, and they meet at -0.22 in the
    // point. Rows with no fourth value have no core.
    Solid sword =
        Blade({{0.08f, -0.045f, 0.05f, 0.012f},
               {0.2f, -0.05f, 0.062f, 0.014f},
               {0.38f, -0.052f, 0.075f, 0.014f},
               {0.56f, -0.068f, 0.07f, 0.012f},
               {0.74f, -0.105f, 0.035f, 0.008f},
               {0.88f, -0.155f, -0.045f},
               {0.98f, -0.22f, -0.22f}},
              {.edge = Metal(Rgb(0xD8D2C4)), .flat = bone, .core = DarkRed, .thickness = 0.042f, .bevel = 0.26f});
    // The teeth of the lower jaw, along the back.
    for (float y : {0.14f, 0.25f, 0.36f}) {
        // Each tooth starts at x = -0.03, inside the blade, whose left side lies beyond -0.045
        // here. That hides the root and leaves no gap.
        sword.Add(Rod({{{-0.03f, y, 0}, 0.024f}, {{-0.075f, y + 0.025f, 0}, 0.016f}, {{-0.105f, y + 0.085f, 0}, 0}},
                      bone, 5));
    }
    sword.Add(Rods(
        {{{0.01f, 0.07f, 0}, 0.03f}, {{0.09f, 0.07f, 0}, 0.03f}, {{0.135f, 0.12f, 0}, 0.022f}, {{0.12f, 0.21f, 0}, 0}},
        DarkIron));
    for (float angle : {-32.0f, 0.0f, 32.0f}) {
        // The tuft hangs from the origin while it is turned, so it swings about its root. Only
        // then does it move down to -0.09, just under the grip's end at -0.085.
        sword.Add(Rod({{{0, 0, 0}, 0.012f}, {{0, -0.05f, 0}, 0.024f}, {{0, -0.13f, 0}, 0}}, fur, 5)
                      .Place({0, -0.09f, 0}, {0, 0, angle}));
    }
    return sword.Add(Gem({0, 0.085f, 0}, {0.03f, 0.034f, 0.04f}, Glowing(Red, 0.6f)))
        .Add(Grip(-0.085f, 0.06f, 0.019f, fur, DarkLeather));
}

// The sun rises over its guard.
Solid Dawnbringer() {
    const Color glow = Glowing(Rgb(0xFFF0BC)), shine = Glowing(Rgb(0xFFC656), 0.8f);
    // Widest at 0.7, not at the hilt: half the width grows from 0.034 to 0.078 before it runs out
    // to the point at 1.06.
    Solid sword =
        EvenBlade({{0.1f, 0.034f, 0.014f},
                   {0.24f, 0.046f, 0.016f},
                   {0.5f, 0.054f, 0.018f},
                   {0.7f, 0.078f, 0.022f},
                   {0.84f, 0.058f, 0.014f},
                   {1.06f, 0, 0}},
                  {.edge = shine, .flat = Metal(Rgb(0xDDB25A)), .core = glow, .thickness = 0.036f, .bevel = 0.24f});
    // Seven rays over the upper half circle only, between the radii 0.082 and 0.165. The pommel
    // below names no angles and gets its eight rays all round.
    std::vector<Vector2> sun = Rays(7, 0.082f, 0.165f, 0, 180);
    // Half a sun has its straight side through the origin, so the middle given to Plate is lifted
    // by 0.02 to lie within the outline. The pommel's full sun can use the origin itself.
    sword.Add(Plate({0, 0.02f}, sun, 0.022f, BrightGold, shine).Place({0, 0.085f, 0}));
    sword.Add(Rods(
        {{{0, 0.075f, 0}, 0.026f}, {{0.1f, 0.068f, 0}, 0.022f}, {{0.185f, 0.09f, 0}, 0.019f}, {{0.235f, 0.16f, 0}, 0}},
        BrightGold));
    return sword.Add(Gem({0, 0.11f, 0}, {0.042f, 0.042f, 0.036f}, glow, 8))
        .Add(Grip(-0.085f, 0.06f, 0.018f, Rgb(0x7E2530), Gold))
        .Add(Plate({0, 0}, Rays(8, 0.024f, 0.046f), 0.024f, BrightGold, shine).Place({0, -0.115f, 0}));
}

// A grip for two hands, 0.41 long against about 0.15 on the swords above. It ends at 0.14, and
// great swords begin their blades at 0.15 or 0.16; their pommels sit at -0.3 or lower.
Solid LongGrip(Color leather, Color gap, int strips = 5) {
    return Grip(-0.27f, 0.14f, 0.021f, leather, gap, strips);
}

Solid RecruitGreatSword() {
    // The last row keeps a width of 0.024 on the left side, so the blade ends in a slanted, blunt
    // tip instead of a point.
    return Blade({{0.15f, -0.07f, 0.07f}, {1.14f, -0.078f, 0.078f}, {1.34f, -0.074f, -0.05f}},
                 {.edge = SteelGrey, .flat = DullIron, .thickness = 0.045f, .bevel = 0.22f})
        .Add(Block({0.3f, 0.045f, 0.055f}, DullIron, 0.01f).Place({0, 0.115f, 0}))
        .Add(LongGrip(Leather, DarkLeather, 2))
        .Add(Gem({0, -0.3f, 0}, {0.04f, 0.036f, 0.04f}, DullIron));
}

Solid GuardGreatSword() {
    // Half the width jumps from 0.052 to 0.125 and falls back to 0.082 between the heights 0.3 and
    // 0.44, which makes a lug on either side above a narrow neck. The core ends at 1.16, and the
    // rest tapers to the point.
    Solid sword = EvenBlade({{0.15f, 0.052f, 0.02f},
                             {0.3f, 0.052f, 0.02f},
                             {0.36f, 0.125f, 0.02f},
                             {0.44f, 0.082f, 0.022f},
                             {1.02f, 0.082f, 0.02f},
                             {1.16f, 0.08f, 0},
                             {1.42f, 0, 0}},
                            {.edge = BrightSteel, .flat = SteelGrey, .core = DullIron, .thickness = 0.045f});
    sword.Add(
        Rods({{{0, 0.135f, 0}, 0.036f}, {{0.14f, 0.14f, 0}, 0.025f}, {{0.21f, 0.17f, 0}, 0.03f}, {{0.23f, 0.2f, 0}, 0}},
             Brass));
    return sword.Add(LongGrip(DarkRed, Brass)).Add(Gem({0, -0.31f, 0}, {0.048f, 0.048f, 0.036f}, Brass));
}

Solid CaptainGreatSword() {
    // Broadest close to the tip, with half a width of 0.145 at 1.16. The core grows along with it
    // and stops within the next 0.08.
    Solid sword =
        EvenBlade({{0.16f, 0.055f, 0.02f},
                   {0.4f, 0.068f, 0.022f},
                   {1.0f, 0.105f, 0.034f},
                   {1.16f, 0.145f, 0.04f},
                   {1.24f, 0.12f, 0},
                   {1.48f, 0, 0}},
                  {.edge = BrightSteel, .flat = SteelGrey, .core = Metal(Blue), .thickness = 0.05f, .bevel = 0.24f});
    for (int feather = 0; feather < 3; feather++) {
        auto step = static_cast<float>(feather);
        // The same fan as on the captain's sword, in larger steps: the tips lie at (0.31, 0.22),
        // (0.27, 0.28) and (0.23, 0.34).
        sword.Add(Rods({{{0.03f, 0.13f, 0}, 0.028f},
                        {{0.15f + 0.02f * step, 0.135f + 0.035f * step, 0}, 0.03f},
                        {{0.31f - 0.04f * step, 0.22f + 0.06f * step, 0}, 0}},
                       BrightGold, 5, 0.8f));
    }
    return sword.Add(Gem({0, 0.155f, 0}, {0.055f, 0.07f, 0.05f}, Glowing(Blue, 0.4f)))
        .Add(LongGrip(DeepBlue, Gold))
        .Add(Gem({0, -0.32f, 0}, {0.046f, 0.055f, 0.046f}, BrightGold));
}

// It has never cooled since it was forged.
Solid Kilnheart() {
    const Color ember = Glowing(Rgb(0xFF8F30)), heat = Glowing(Rgb(0xFFE48C)), slag = Metal(Rgb(0x3A2E34));
    // Broad and narrow rows follow each other closely, which breaks the outline into ragged steps:
    // the left side goes from -0.125 at 0.3 to -0.09 at 0.36. The two sides jump by different
    // amounts, and the core swells and shrinks with them.
    Solid sword = Blade({{0.15f, -0.075f, 0.075f, 0.02f},
                         {0.3f, -0.125f, 0.085f, 0.03f},
                         {0.36f, -0.09f, 0.085f, 0.024f},
                         {0.56f, -0.105f, 0.125f, 0.034f},
                         {0.62f, -0.105f, 0.09f, 0.022f},
                         {0.86f, -0.14f, 0.11f, 0.036f},
                         {0.92f, -0.1f, 0.115f, 0.024f},
                         {1.14f, -0.12f, 0.16f, 0.04f},
                         {1.2f, -0.125f, 0.115f, 0.03f},
                         {1.34f, -0.1f, 0.06f, 0.014f},
                         {1.5f, -0.02f, -0.02f, 0}},
                        {.edge = ember, .flat = slag, .core = heat, .thickness = 0.06f, .bevel = 0.17f});
    sword.Add(Rods(
        {{{0.02f, 0.13f, 0}, 0.045f}, {{0.13f, 0.12f, 0}, 0.04f}, {{0.22f, 0.16f, 0}, 0.034f}, {{0.25f, 0.29f, 0}, 0}},
        DarkIron));
    // These prongs start at x = 0.1, inside the guard that was just added, and bend down past the
    // hand to -0.03.
    sword.Add(Rods({{{0.1f, 0.12f, 0}, 0.026f}, {{0.16f, 0.06f, 0}, 0.022f}, {{0.15f, -0.03f, 0}, 0}}, DarkIron));
    return sword.Add(Gem({0, 0.145f, 0}, {0.06f, 0.06f, 0.058f}, heat))
        .Add(LongGrip(DarkRed, DarkIron))
        .Add(Gem({0, -0.32f, 0}, {0.05f, 0.05f, 0.05f}, ember));
}

Solid RecruitDagger() {
    // The left side stays at -0.024 all the way, so the back is straight and only the other side
    // comes in, until 0.004 is left at the tip.
    return Blade({{0.05f, -0.024f, 0.03f}, {0.26f, -0.024f, 0.036f}, {0.38f, -0.024f, -0.02f}},
                 {.edge = SteelGrey, .flat = DullIron, .thickness = 0.024f, .bevel = 0.3f})
        .Add(Block({0.085f, 0.022f, 0.036f}, DullIron, 0.006f).Place({0, 0.04f, 0}))
        .Add(Grip(-0.07f, 0.045f, 0.015f, Leather, DarkLeather, 1));
}

Solid GuardDagger() {
    return EvenBlade({{0.05f, 0.034f, 0.009f}, {0.24f, 0.032f, 0.008f}, {0.3f, 0.03f, 0}, {0.44f, 0, 0}},
                     {.edge = BrightSteel, .flat = SteelGrey, .core = DullIron, .thickness = 0.024f})
        .Add(Rods({{{0, 0.05f, 0}, 0.02f},
                   {{0.06f, 0.052f, 0}, 0.014f},
                   {{0.085f, 0.075f, 0}, 0.018f},
                   {{0.09f, 0.095f, 0}, 0}},
                  Brass))
        .Add(Grip(-0.07f, 0.045f, 0.015f, DarkRed, Brass))
        .Add(Gem({0, -0.09f, 0}, {0.026f, 0.022f, 0.026f}, Brass));
}

Solid CaptainDagger() {
    // The right side swells, draws in and swells again, from 0.05 to 0.034 to 0.046, for a wavy
    // edge. Both sides then lean left and meet at -0.075.
    Solid dagger = Blade({{0.05f, -0.022f, 0.026f, 0.008f},
                          {0.12f, -0.03f, 0.05f, 0.01f},
                          {0.2f, -0.026f, 0.034f, 0.01f},
                          {0.32f, -0.05f, 0.046f, 0.012f},
                          {0.4f, -0.052f, 0.02f, 0},
                          {0.52f, -0.075f, -0.075f, 0}},
                         {.edge = BrightSteel, .flat = SteelGrey, .core = Metal(Blue), .thickness = 0.028f});
    for (float rise : {0.0f, 0.03f}) {
        // The first pass ends at (0.12, 0.1), the second at (0.09, 0.13). A single number lifts
        // the upper feather and shortens it.
        dagger.Add(Rods(
            {{{0.01f, 0.045f, 0}, 0.016f}, {{0.06f, 0.05f + rise, 0}, 0.016f}, {{0.12f - rise, 0.1f + rise, 0}, 0}},
            BrightGold, 5));
    }
    return dagger.Add(Gem({0, 0.055f, 0}, {0.026f, 0.032f, 0.026f}, Glowing(Blue, 0.4f)))
        .Add(Grip(-0.07f, 0.04f, 0.015f, DeepBlue, Gold))
        .Add(Gem({0, -0.092f, 0}, {0.025f, 0.03f, 0.025f}, BrightGold));
}

// The last light of the day runs along its edge.
Solid Duskneedle() {
    const Color night = Metal(Rgb(0x4A3A72)), dusk = Glowing(Rgb(0xC078FF)), silver = Metal(Rgb(0xB9B4D6));
    // Thins out slowly and curves to the left, with its point 0.2 off the axis. The core ends at
    // 0.54, where the curve is steepest.
    Solid dagger =
        Blade({{0.05f, -0.02f, 0.03f, 0.006f},
               {0.14f, -0.022f, 0.062f, 0.009f},
               {0.28f, -0.034f, 0.058f, 0.01f},
               {0.42f, -0.068f, 0.022f, 0.008f},
               {0.54f, -0.12f, -0.045f, 0},
               {0.66f, -0.2f, -0.2f, 0}},
              {.edge = dusk, .flat = night, .core = Glowing(Rgb(0xF4E0FF)), .thickness = 0.028f, .bevel = 0.22f});
    dagger.Add(
        Rod({{{0, 0.05f, 0}, 0.018f}, {{0.07f, 0.04f, 0}, 0.016f}, {{0.13f, 0.07f, 0}, 0.012f}, {{0.15f, 0.16f, 0}, 0}},
            silver, 5));
    // The arms of this guard differ, so each is written out: this one ends at a height of 0.12,
    // its partner at 0.16.
    dagger.Add(Rod({{{0, 0.05f, 0}, 0.018f}, {{-0.06f, 0.06f, 0}, 0.014f}, {{-0.09f, 0.12f, 0}, 0}}, silver, 5));
    std::vector<Knot> ring;
    for (int i = 0; i <= 8; i++) {
        // Eighths of a turn, counted from the top. The ninth knot meets the first and closes the
        // ring. Its top is at -0.112 + 0.034 = -0.078, which with the rod's own thickness reaches
        // the grip's end at -0.07.
        float angle = Pi / 4 * static_cast<float>(i);
        ring.push_back({{0.034f * std::sin(angle), -0.112f + 0.034f * std::cos(angle), 0}, 0.009f});
    }
    return dagger.Add(Rod(ring, silver, 4))
        .Add(Gem({0, 0.055f, 0}, {0.026f, 0.03f, 0.03f}, dusk))
        .Add(Grip(-0.07f, 0.045f, 0.015f, Night, silver));
}

}

std::vector<HeldItem> MakeSwords() {
    // Only Dawnbringer fills the fields after the solid; the others leave them at their defaults.
    return {{"RecruitSword", RecruitSword()},
            {"GuardSword", GuardSword()},
            {"CaptainBlade", CaptainBlade()},
            {"WolfFang", WolfFang()},
            {"Dawnbringer", Dawnbringer(), "#FFB840A0", 0.1f, 1.0f}};
}

std::vector<HeldItem> MakeGreatSwords() {
    // The loop below sets `turn` for all of these, so a value given here would be lost.
    std::vector<HeldItem> swords{{"RecruitGreatSword", RecruitGreatSword()},
                                 {"GuardGreatSword", GuardGreatSword()},
                                 {"CaptainGreatSword", CaptainGreatSword()},
                                 {"Kilnheart", Kilnheart(), "#FF6A1EA0", 0.2f, 1.4f}};
    // Shouldered, they would show nothing but their edge.
    for (HeldItem& sword : swords) sword.turn = 30;
    return swords;
}

std::vector<HeldItem> MakeDaggers() {
    std::vector<HeldItem> daggers{{"RecruitDagger", RecruitDagger()},
                                  {"GuardDagger", GuardDagger()},
                                  {"CaptainDagger", CaptainDagger()},
                                  {"Duskneedle", Duskneedle(), "#A050FFA0", 0.06f, 0.7f}};
    // Larger than life, or nobody would see them.
    for (HeldItem& dagger : daggers) dagger.solid.Place({}, {}, {1.2f, 1.2f, 1.2f});
    return daggers;
}

}
