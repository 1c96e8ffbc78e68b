#include <algorithm>

#include "demo/tools/art/Icons.h"
#include "demo/tools/art/Wardrobe.h"

namespace engine::art {
namespace {

Icon IconOf(const Rank& armor, Color light = {0, 0, 0, 0}) {
    Solid torso = TorsoOf(armor);
    // It is lit more brightly than in the world.
    for (Vertex& vertex : torso.vertices) vertex.color = Times(vertex.color, {0.84f, 0.84f, 0.86f});

    torso.Place({}, {6, 14, 0});
    Vector3 low{1e9f, 1e9f, 1e9f}, high = -low;
    for (const Vertex& vertex : torso.vertices) {
        low = Min(low, vertex.position);
        high = Max(high, vertex.position);
    }
    constexpr float Size = 92;
    float scale = Size / std::max(high.x - low.x, high.y - low.y);
    torso.Place((low + high) * (scale / -2), {}, {scale, scale, scale});
    Likeness likeness = LikenessOf(torso);
    return Icon().Shine(likeness.shape.Grown(1), light, 8).Part(likeness);
}

}

std::vector<NamedIcon> ArmorIcons() {
    return {{"LeatherArmor", IconOf(LeatherArmor)}, {"GuardArmor", IconOf(GuardArmor)},
            {"PlateArmor", IconOf(SentinelArmor)},  {"BrokenArmor", Broken(IconOf(SentinelArmor).Scaled(0.9f))},
            {"PackArmor", IconOf(PackArmor)},       {"DaybreakArmor", IconOf(DaybreakArmor, palette::PaleGold)}};
}

}
