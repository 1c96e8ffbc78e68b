#include <algorithm>

#include "demo/tools/art/Icons.h"
#include "demo/tools/art/Palette.h"
#include "demo/tools/art/Weapons.h"

namespace engine::art {
namespace {

// What makes a weapon readable in a small square.
struct View {
    std::vector<HeldItem> (*make)();
    // From the upright, clockwise, in degrees.
    float tilt;
    // How much thicker it is than in the hand.
    float width;
    // How much of the picture it fills, from 0 to 100.
    float size = 90;
    // How far up a shaft reaches that is shown at a part of its length.
    float shaft = -10;
};

constexpr float ShaftShare = 0.3f;

Icon IconOf(const HeldItem& weapon, const View& view) {
    Solid solid = weapon.solid;
    for (Vertex& vertex : solid.vertices) {
        float& y = vertex.position.y;
        if (y < view.shaft) y = view.shaft + (y - view.shaft) * ShaftShare;
    }
    solid.Place({}, {}, {view.width, 1, view.width}).Place({}, {-8, 24, 0}).Place({}, {0, 0, -view.tilt});
    // With room for its light.
    Likeness likeness = LikenessOf(solid, weapon.sparks.empty() ? view.size : view.size - 8);
    Icon icon;
    if (!weapon.sparks.empty()) {
        Color light = *Color::Parse(weapon.sparks);
        light.a = 0.85f;
        icon.Shine(likeness.shape.Grown(1), light, 8);
        light.a = 1;
        icon.Mark(likeness.shape.Grown(3), Lerp(light, palette::White, 0.6f));
        icon.Mark(likeness.shape.Grown(1.3f), Lerp(light, palette::Ink, 0.6f));
    }
    return icon.Part(likeness);
}

}

std::vector<NamedIcon> WeaponIcons() {
    std::vector<NamedIcon> icons;
    for (const View& view : {View{MakeSwords, 45, 1.35f, 90},
                             {MakeGreatSwords, 45, 1.7f, 94},
                             {MakeDaggers, 45, 1.35f, 88},
                             {MakeBows, -45, 1.5f, 90},
                             {MakeWands, 45, 1.25f, 86},
                             {MakeStaffs, 45, 1.3f, 92, 0.5f},
                             {MakeShields, 0, 1, 88}}) {
        for (const HeldItem& weapon : view.make()) icons.push_back({weapon.name, IconOf(weapon, view)});
    }
    for (auto name : {"WolfFang", "Dawnbringer"}) {
        icons.push_back({std::string("Broken") + name, Broken(std::ranges::find(icons, name, &NamedIcon::name)->icon)});
    }
    return icons;
}

}
