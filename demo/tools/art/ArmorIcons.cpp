/*
 * Makes the icons of body armour from the same torso that TorsoOf builds for a Rank, so a change
 * to a Rank shows in its icon too.
 */
#include "demo/tools/art/Icons.h"
#include "demo/tools/art/Wardrobe.h"

namespace engine::art {
namespace {

// Without a light the shine has alpha 0 and adds nothing.
Icon IconOf(const Rank& armor, Color light = {0, 0, 0, 0}) {
    Solid torso = TorsoOf(armor);
    // It is lit more brightly than in the world.
    for (Vertex& vertex : torso.vertices) vertex.color = Times(vertex.color, {0.84f, 0.84f, 0.86f});
    // Turned a little, so that the torso is not seen flat from the front.
    Likeness likeness = LikenessOf(torso.Place({}, {6, 14, 0}), 92);
    return Icon().Shine(likeness.shape.Grown(1), light, 8).Part(likeness);
}

}

std::vector<NamedIcon> ArmorIcons() {
    // The broken armour is the plate one, shrunk to 0.9 and then passed through Broken.
    return {{"LeatherArmor", IconOf(LeatherArmor)}, {"GuardArmor", IconOf(GuardArmor)},
            {"PlateArmor", IconOf(SentinelArmor)},  {"BrokenArmor", Broken(IconOf(SentinelArmor).Scaled(0.9f))},
            {"PackArmor", IconOf(PackArmor)},       {"DaybreakArmor", IconOf(DaybreakArmor, palette::PaleGold)}};
}

}
