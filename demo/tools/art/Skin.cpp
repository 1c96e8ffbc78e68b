/*
 * Draws the pictures that windows, buttons, gauges and item frames are made of and puts them into
 * one sheet by name. DrawSkin hands the sheet to one function after another; these build drawings,
 * partly with helpers such as Plate, Button, Slot and Pill, and add them, with edge widths where a
 * picture is to be stretched. Within a drawing the origin is the middle, y points up and
 * rectangles are given by half their size. Later fills cover earlier ones, so shadow and dark edge
 * come before face and light line.
 */
#include "demo/tools/art/Skin.h"

#include "demo/tools/art/Palette.h"
#include "demo/tools/art/Solid.h"

namespace engine::art {

using namespace palette;

namespace {

// Replaces the alpha rather than multiplying it, so a colour that was already faint does not
// become fainter still.
Color Faint(Color color, float alpha) {
    return {color.r, color.g, color.b, alpha};
}

constexpr Color Top = Rgb(0x2B3443);
constexpr Color Bottom = Rgb(0x1B212B);

// The ground of whatever is selected: a card, a row or a tab.
const Paint Chosen(Rgb(0x54492F), Rgb(0x3A3429));

// A plate with a thin light line within its edge. `margin` is left around it for its shadow.
Drawing Plate(int size, float round, float margin, const Paint& paint, Color line) {
    Drawing drawing(size, size);
    // Half the plate without its margin: for the window 80 / 2 - 8 = 32.
    float half = static_cast<float>(size) / 2 - margin;
    Shape body = Rectangle(0, 0, half, half, round);
    // The shadow lies 1 lower and spreads by margin - 1, so with a margin of 8 it ends at 32 + 1 +
    // 7 = 40, just at the edge of the drawing. A margin of 1 leaves no room for a shadow and gets
    // none.
    if (margin > 1) drawing.Glow(body.Moved(0, -1), Faint(Ink, 0.5f), margin - 1);
    // Stays visible as a dark rim 1 wide, since the paint that follows is smaller by 1 all around.
    drawing.Fill(body, Faint(Ink, 0.9f));
    drawing.Fill(body.Grown(-1), paint);
    return drawing.Fill(body.Grown(-2).Line(1.2f), line);
}

Drawing Button(Color top, Color bottom, Color line) {
    Drawing drawing(48, 48);
    // Sits 1 above the middle to leave room for the shadow: moved down by 2, its foot is at 1 - 2
    // - 20 = -21, and a glow of 3 brings it to -24, the lower edge of the drawing.
    Shape body = Rectangle(0, 1, 21, 20, 7);
    drawing.Glow(body.Moved(0, -2), Faint(Ink, 0.55f), 3);
    drawing.Fill(body, Lerp(bottom, Ink, 0.6f));
    Paint paint(top, bottom);
    paint.bevel = 3;
    paint.shine = 0.3f;
    drawing.Fill(body.Grown(-1.2f), paint);
    return drawing.Fill(body.Grown(-1.8f).Line(1), line);
}

Drawing RoundButton() {
    Drawing drawing(96, 96);
    Shape body = Disc(0, 1, 43);
    drawing.Glow(body.Moved(0, -2), Faint(Ink, 0.5f), 5);
    drawing.Fill(body, Faint(Ink, 0.85f));
    drawing.Fill(body.Grown(-1.5f), {Faint(Rgb(0x3A4558), 0.92f), Faint(Bottom, 0.92f)});
    return drawing.Fill(body.Grown(-3).Line(1.6f), {Faint(PaleGold, 0.75f), Faint(Gold, 0.35f)});
}

// The one on which the player's thumb rests: golden, and large.
Drawing RoundAccent() {
    Drawing drawing(192, 192);
    Shape body = Disc(0, 2, 88);
    drawing.Glow(body.Moved(0, -3), Faint(Ink, 0.55f), 8);
    drawing.Fill(body, Faint(Ink, 0.9f));
    Paint rim(Rgb(0xFFE9B0), Bronze);
    rim.bevel = 3;
    drawing.Fill(body.Grown(-3), rim);
    Paint face(Rgb(0xF4CB6C), Rgb(0xB87A28));
    face.bevel = 8;
    face.shine = 0.25f;
    // The radii go 88, 85, 78 and 76, which leaves a golden rim 7 wide and a dark groove of 2
    // between it and the face.
    return drawing.Fill(body.Grown(-10), Rgb(0x5E4016)).Fill(body.Grown(-12), face);
}

// The frame of an item or a card, in the colour of its rank.
Drawing Slot(Color color) {
    Drawing drawing(64, 64);
    Shape body = Rectangle(0, 0, 31, 31, 6);
    drawing.Fill(body, Faint(Ink, 0.95f));
    // Leaves 22 percent of the rank's colour at the top and 42 at the foot, so the ground stays
    // darker than the line around it.
    drawing.Fill(body.Grown(-1), {Faint(Lerp(color, Ink, 0.78f), 0.96f), Faint(Lerp(color, Ink, 0.58f), 0.96f)});
    // A sheen at the foot. The rectangle reaches from -40 to -22, beyond the drawing, and is cut
    // down to the body less 2 so that it does not spill over the rim.
    drawing.Fill(Rectangle(0, -31, 31, 9, 2) & body.Grown(-2), {Faint(color, 0), Faint(color, 0.35f)});
    return drawing.Fill(body.Grown(-1.8f).Line(1.8f), {Lerp(color, White, 0.3f), Lerp(color, Ink, 0.2f)});
}

// The same all along, so that it may be stretched that way.
Drawing Pill(int width, int height, const Paint& paint, Color line) {
    Drawing drawing(width, height);
    float x = static_cast<float>(width) / 2, y = static_cast<float>(height) / 2;
    // Rounding by the shorter half makes the ends half circles: 32 by 12 gives halves of 15.5 and
    // 5.5 and a round of 5.5. The curve is over 6 from the edge, within the 8 that the sliders
    // keep at their ends.
    Shape body = Rectangle(0, 0, x - 0.5f, y - 0.5f, std::min(x, y) - 0.5f);
    drawing.Fill(body, line);
    return drawing.Fill(body.Grown(-1.2f), paint);
}

Drawing Handle() {
    Drawing drawing(40, 40);
    Shape knob = Disc(0, 1, 15);
    drawing.Glow(knob.Moved(0, -1.5f), Faint(Ink, 0.6f), 4);
    drawing.Fill(knob, Bronze);
    Paint gold(PaleGold, Gold);
    gold.bevel = 4;
    drawing.Fill(knob.Grown(-1.5f), gold);
    return drawing.Fill(Disc(0, 1, 5), Faint(Bronze, 0.6f));
}

void DrawPanels(Sheet& sheet) {
    // The edge of 28 holds both the margin of 8 and the round of 12, so shadow and corners keep
    // their form when the middle is stretched.
    sheet.Add("Window", Plate(80, 12, 8, {Faint(Top, 0.97f), Faint(Bottom, 0.97f)}, Faint(Gold, 0.5f)), 28);
    sheet.Add("Panel", Plate(40, 8, 1, {Faint(Rgb(0x12161D), 0.72f), Faint(Rgb(0x161B23), 0.72f)}, Faint(Mist, 0.16f)),
              14);
    sheet.Add("Card", Plate(40, 8, 1, {Rgb(0x364153), Rgb(0x283140)}, Faint(Mist, 0.3f)), 14);
    sheet.Add("CardSelected", Plate(40, 8, 1, Chosen, Gold), 14);
    sheet.Add("CardDone", Plate(40, 8, 1, {Rgb(0x2B4537), Rgb(0x20332B)}, Faint(Rgb(0x8FD070), 0.45f)), 14);
    sheet.Add("Tooltip", Plate(40, 6, 4, {Faint(Rgb(0x10141A), 0.96f), Faint(Rgb(0x0C0F14), 0.96f)}, Faint(Gold, 0.6f)),
              14);
    sheet.Add("Hud", Plate(40, 9, 1, {Faint(Ink, 0.45f), Faint(Ink, 0.6f)}, Faint(White, 0.1f)), 14);

    Drawing title(80, 56);
    // Reaches down to -51 while the drawing ends at -28, so only the upper corners are round and
    // the lower edge is cut straight.
    Shape bar = Rectangle(0, -12, 39, 39, 11);
    title.Fill(bar, {Rgb(0x3D485B), Rgb(0x2A3342)});
    title.Fill(Rectangle(0, -27, 40, 1), Gold);
    // Left, bottom, right and top: the upper edge needs 16 for the round corners, the lower one
    // only has to hold the golden line.
    sheet.Add("TitleBar", title, {18, 4, 18, 16});
}

void DrawButtons(Sheet& sheet) {
    sheet.Add("Button", Button(Rgb(0x56637A), Rgb(0x39445A), Faint(White, 0.14f)), 16);
    sheet.Add("ButtonAccent", Button(Rgb(0xF4CB6C), Rgb(0xC58A2E), Faint(White, 0.35f)), 16);
    sheet.Add("ButtonWarning", Button(Rgb(0xD2604C), Rgb(0x963527), Faint(White, 0.2f)), 16);
    sheet.Add("ButtonRound", RoundButton());
    sheet.Add("ButtonRoundAccent", RoundAccent());

    for (bool selected : {false, true}) {
        Drawing tab(48, 44);
        // Its foot lies at -37, below the edge of the drawing at -22, so the tab is open
        // downwards.
        Shape body = Rectangle(0, -8, 23, 29, 8);
        tab.Fill(body, Faint(Ink, 0.9f));
        tab.Fill(body.Grown(-1.2f), selected ? Chosen : Paint(Rgb(0x2E3746), Rgb(0x222935)));
        // The line follows the body and is cut off below with it; the bar from -22 to -19 closes
        // it there.
        if (selected) tab.Fill(body.Grown(-2).Line(1.2f) | Rectangle(0, -20.5f, 22, 1.5f), Gold);
        sheet.Add(selected ? "TabSelected" : "Tab", tab, {14, 6, 14, 14});
    }
}

void DrawControls(Sheet& sheet) {
    Drawing box = Plate(40, 7, 3, {Rgb(0x141920), Rgb(0x1D242F)}, Faint(Mist, 0.55f));
    sheet.Add("Toggle", box);
    Drawing check(40, 40);
    // Both strokes share the point -3, -7 and become one shape before they are filled, so neither
    // shadow nor paint shows a seam.
    Shape tick = Bar({-9, 0}, {-3, -7}, 5) | Bar({-3, -7}, {10, 9}, 5);
    check.Glow(tick.Moved(0, -1), Faint(Ink, 0.6f), 3).Fill(tick, {PaleGold, Gold});
    sheet.Add("Check", check);

    Drawing radio(40, 40);
    radio.Fill(Disc(0, 0, 17), Faint(Ink, 0.9f)).Fill(Disc(0, 0, 16), {Rgb(0x141920), Rgb(0x1D242F)});
    sheet.Add("Radio", radio.Fill(Disc(0, 0, 15.4f).Line(1.2f), Faint(Mist, 0.55f)));
    Drawing dot(40, 40);
    Paint gold(PaleGold, Gold);
    gold.bevel = 3;
    sheet.Add("RadioDot", dot.Fill(Disc(0, 0, 8.5f), gold));

    sheet.Add("Input", Plate(40, 7, 1, {Faint(Rgb(0x0E1217), 0.9f), Faint(Rgb(0x171C25), 0.9f)}, Faint(Mist, 0.35f)),
              13);
    sheet.Add("SliderTrack", Pill(32, 12, {Rgb(0x10141A), Rgb(0x1F2632)}, Faint(Mist, 0.4f)), {8, 5, 8, 5});
    sheet.Add("SliderFill", Pill(32, 12, {PaleGold, Gold}, Bronze), {8, 5, 8, 5});
    sheet.Add("SliderHandle", Handle());
    sheet.Add("ScrollTrack", Pill(12, 32, Faint(Ink, 0.55f), Faint(Ink, 0.2f)), {5, 8, 5, 8});
    sheet.Add("ScrollHandle", Pill(12, 32, {Mist, Rgb(0x66748A)}, Faint(Ink, 0.5f)), {5, 8, 5, 8});

    sheet.Add("GaugeFrame", Pill(40, 20, Faint(Ink, 0.85f), Faint(Mist, 0.6f)), {12, 9, 12, 9});
    // White, to be tinted.
    Drawing fill(32, 14);
    Paint bright(White, Rgb(0xA9A9B4));
    bright.bevel = 4;
    sheet.Add("GaugeFill", fill.Fill(Rectangle(0, 0, 15.5f, 6.5f, 6), bright), {8, 6, 8, 6});
}

void DrawMarks(Sheet& sheet) {
    Drawing badge(28, 28);
    Paint red(Rgb(0xF2695A), Rgb(0xC53227));
    red.bevel = 3;
    sheet.Add(
        "Badge",
        badge.Glow(Disc(0, -0.5f, 10), Faint(Ink, 0.6f), 4).Fill(Disc(0, 0, 11), White).Fill(Disc(0, 0, 9.5f), red));

    Drawing white(8, 8), shade(8, 64), line(128, 4);
    // Larger than the drawing, whose half is 4, so that no softened edge gets in and the outermost
    // pixels are white too.
    sheet.Add("White", white.Fill(Rectangle(0, 0, 9, 9), White), 3);
    sheet.Add("Shade", shade.Fill(Rectangle(0, 0, 9, 32), {Faint(White, 0), White}));
    sheet.Add("Line", line.Fill(Oval(0, 0, 63, 1.6f), White));

    Drawing glow(80, 80);
    Shape frame = Rectangle(0, 0, 27, 27, 8);
    // The glow reaches 27 + 12 = 39 of 40. The clip has to come last: it takes away what glow and
    // line left within the frame, so that the middle stays clear.
    glow.Glow(frame, Faint(Gold, 0.75f), 12)
        .Fill(frame.Line(2.5f), PaleGold)
        .Clip(Rectangle(0, 0, 40, 40) - frame.Grown(-1.2f));
    sheet.Add("Glow", glow, 28);

    Drawing circle(128, 128), ripple(128, 128), halo(128, 128);
    sheet.Add("Circle", circle.Fill(Disc(0, 0, 63), White));
    sheet.Add("Ripple",
              ripple.Glow(Disc(0, 0, 52).Line(2), Faint(White, 0.6f), 10).Fill(Disc(0, 0, 52).Line(4), White));
    sheet.Add("Halo", halo.Glow(Disc(0, 0, 2), White, 60));

    // Closes in on the middle of the screen, over which it is stretched.
    Drawing vignette(128, 128);
    // The shape is all that lies outside a rounded hole, and its glow reaches 36 inwards, along
    // the axes from 62 to 26. The round of 34 brings the shape further in at the corners, which
    // are therefore covered first.
    sheet.Add("Vignette", vignette.Glow(Rectangle(0, 0, 99, 99) - Rectangle(0, 0, 62, 62, 34), White, 36));

    // Two arcs that run around what works by itself.
    Drawing orbit(128, 128);
    // The arrowhead is made at the right of the circle, pointing up, and turned by 124 degrees to
    // sit just past the end of the arc at 120. Both are then repeated half a turn further on.
    Shape arcs = (Arc(0, 0, 55, 20, 120, 5) | Polygon({{-9, 0}, {9, 0}, {0, 15}}).Moved(55, 0).Turned(124)).Around(2);
    sheet.Add("Orbit", orbit.Glow(arcs, Faint(Ink, 0.5f), 4).Fill(arcs, White));
}

// The frames of buffs: those that end, those that stay, and what does harm.
void DrawBuffSlots(Sheet& sheet) {
    sheet.Add("buff_slot_active", Slot(Gold), 12);
    sheet.Add("buff_slot_passive", Slot(Steel), 12);
    sheet.Add("buff_slot_debuff", Slot(Red), 12);
}

// The ranks of items and pets, under all the names by which windows ask for them.
void DrawSlots(Sheet& sheet) {
    struct Rank {
        std::string name;
        Color color;
    };
    const Rank ranks[] = {{"normal", Rgb(0x8A929E)}, {"quality", Rgb(0x6FA02C)},   {"rare", Rgb(0x3E78C7)},
                          {"epic", Rgb(0xC8473A)},   {"legendary", Rgb(0x9B4EC8)}, {"myth", Rgb(0xDDB93F)},
                          {"special", Rgb(0xE296D8)}};
    for (const auto& [rank, color] : ranks) {
        std::string slot = "itemslot_" + rank;
        sheet.Add(slot, Slot(color), 12);
        // Drawn once and found under several names: itemslot_rare is petslot_rare and inven_rare
        // as well.
        for (const char* other : {"petslot_", "inven_"}) sheet.Name(other + rank, slot);
        // Makes rare into Rare, for Card_Box_Rare. It counts on a name that is not empty and
        // begins with a small Latin letter.
        std::string ending = static_cast<char>(rank[0] - 'a' + 'A') + rank.substr(1);
        sheet.Name(rank == "normal" ? "Card_Box" : "Card_Box_" + ending, slot);
    }
    // White and Circle are added by DrawMarks, which DrawSkin runs before this.
    sheet.Name("whitebox_common", "White");
    sheet.Name("hud_btn_bg", "Circle");
}

}

void DrawSkin(Sheet& sheet) {
    DrawPanels(sheet);
    DrawButtons(sheet);
    DrawControls(sheet);
    DrawMarks(sheet);
    DrawSlots(sheet);
    DrawBuffSlots(sheet);
}

}
