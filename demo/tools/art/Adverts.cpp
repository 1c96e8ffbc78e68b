/*
 * Paints the banners of the store, each 1000 by 560, by setting item icons on a lit stage.
 * MakeAdverts lists the wall colours, the light and the goods of each banner, and Stage paints
 * them strictly from back to front: wall, rays, glow, floor, stars, goods, frame. Places are
 * measured from the middle of the banner, with y upwards. Icons are looked up by name, and an
 * unknown name throws out of MakeAdverts, so no banner is returned at all.
 */
#include "demo/tools/art/Adverts.h"

#include <algorithm>
#include <stdexcept>

#include "demo/tools/art/Icons.h"
#include "demo/tools/art/Palette.h"

namespace engine::art {

using namespace palette;

namespace {

constexpr int Width = 1000;
constexpr int Height = 560;

// An icon of an item, by the place of its middle.
struct Good {
    std::string icon;
    int x;
    int y;
    int size;
};

Drawing DrawIcon(const std::string& name, int size) {
    // Built on the first call and kept, since the whole set of item icons would otherwise be made
    // again for each good.
    static const std::vector<NamedIcon> Icons = ItemIcons();
    auto icon = std::ranges::find(Icons, "item/" + name, &NamedIcon::name);
    if (icon == Icons.end()) throw std::runtime_error("there is no icon " + name);
    return icon->icon.Draw(size);
}

// Replaces the alpha; whatever the colour had before is dropped.
Color Thin(Color color, float alpha) {
    return {color.r, color.g, color.b, alpha};
}

// Later goods stand before earlier ones.
Drawing Stage(const Paint& wall, Color light, const std::vector<Good>& goods) {
    Shape all = Rectangle(0, 0, Width / 2.0f, Height / 2.0f);
    Drawing drawing(Width, Height);
    drawing.Fill(all, wall);
    // The rays start at (0, -30), about 588 from the upper corners, so a length of 700 carries
    // them past the edge.
    drawing.Fill(Wedge({0, 0}, 2, {0, 700}, 70).Around(18).Turned(7).Moved(0, -30), Thin(light, 0.16f));
    drawing.Glow(Disc(0, -20, 60), Thin(light, 0.75f), 330);
    drawing.Fill(Oval(0, -205, 430, 62), {Lerp(wall.bottom, light, 0.55f), Lerp(wall.bottom, light, 0.2f)});
    drawing.Fill(Oval(0, -205, 430, 62).Line(5), Gold);
    // The remainders keep x within -470 to 469 and y within -130 to 269, above the floor's top at
    // -143. For i = 1 that is (-91, 81). Sizes run through 7, 10, 13 and 16.
    for (int i = 0; i < 26; ++i) {
        // Spread evenly enough, and the same each time.
        float x = static_cast<float>(i * 379 % 940 - 470), y = static_cast<float>(i * 211 % 400 - 130);
        drawing.Fill(Star(4, 7 + 3.0f * static_cast<float>(i % 4), 2).Moved(x, y), Thin(White, 0.75f));
    }
    for (const Good& good : goods) {
        auto x = static_cast<float>(good.x), y = static_cast<float>(good.y), half = static_cast<float>(good.size) / 2;
        // Those above the middle hang.
        Shape ground = Oval(x, y - half * 0.84f, half * 0.6f, half * 0.08f);
        // The shadow goes down before the icon, which then covers its upper part.
        if (y < 0) drawing.Glow(ground, {0, 0, 0, 0.4f}, half * 0.25f);
        // Lay takes a corner, not the middle: a good of size 380 at (0, -40) goes to (310, 50).
        drawing.Lay(DrawIcon(good.icon, good.size), (Width - good.size) / 2 + good.x,
                    (Height - good.size) / 2 + good.y);
    }
    // Drawn last so that no good covers the frame, and pulled in by half the width of its line.
    return drawing.Fill(all.Grown(-3).Line(6), Gold);
}

}

// The largest good of each banner comes last, so that it stands in front of its neighbours.
std::vector<Advert> MakeAdverts() {
    return {{"Starter", Stage({DeepBlue, Night}, Sky,
                              {{"TeleportStone", -300, -70, 190},
                               {"BuffPotion", 300, -70, 190},
                               {"Potion", -170, -110, 230},
                               {"Potion", 175, -110, 230},
                               {"PackageBox", 0, -40, 380}})},
            {"Growth", Stage({DeepLeaf, Night}, PaleGold,
                             {{"CaptainBlade", -290, -20, 260},
                              {"CaptainStaff", 290, -20, 260},
                              {"BuffPotion", -150, -120, 210},
                              {"BuffPotion", 155, -120, 210},
                              {"RandomBox", 0, -60, 330}})},
            {"Festival", Stage({DarkRed, DeepViolet}, Orange,
                               {{"Lantern", -345, 110, 170},
                                {"Lantern", 345, 110, 170},
                                {"Lantern", -205, 160, 130},
                                {"Lantern", 205, 160, 130},
                                {"ItemToken", -250, -130, 180},
                                {"ItemToken", 255, -130, 180},
                                {"Feast", 0, -70, 340}})}};
}

}
