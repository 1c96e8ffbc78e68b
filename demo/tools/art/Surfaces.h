#pragma once

#include "demo/tools/art/Model.h"

// What the world's things are made of, by how they take weather and night. A mesh is drawn once for each of its
// materials, so most have one.
namespace engine::art::surfaces {

inline const Material Scenery{.name = "scenery", .shader = "Zone/CustomLitForRain"};
inline const Material Ground{.name = "ground", .shader = "Zone/TileBaseLitForRain"};
inline const Material Rocks{.name = "rock", .shader = "Zone/MossRockForRain", .values = {{"_MossColor", "#5C783870"}}};
inline const Material Plants{.name = "plant", .shader = "Zone/WindGrassTreeForRain"};
// Of windows and lanterns.
inline const Material Panes{
    .name = "pane", .shader = "Zone/NightEmissionForRain", .values = {{"_EmissionColor", "#E8963C"}}};
inline const Material Flames{.name = "flame", .shader = "Zone/Glow_Flicker"};

// What heroes and villagers wear and hold, in one material. Its colours tell how it takes the light: as cloth does, or
// as these do.
inline const Material Gear{.name = "cloth", .shader = "Character/Gear"};
constexpr Color Polished(Color color, float opacity) {
    return {color.r, color.g, color.b, opacity};
}
constexpr Color Metal(Color color) {
    return Polished(color, 0.9f);
}
constexpr Color Gloss(Color color) {
    return Polished(color, 0.965f);
}
// By itself, in any light, or as metal that does so by a share.
constexpr Color Glowing(Color color, float share = 1) {
    return Polished(color, 0.9f - 0.1f * share);
}
// For materials that know neither metal nor light.
inline Solid Dulled(Solid gear) {
    for (Vertex& vertex : gear.vertices) vertex.color.a = 1;
    return gear;
}

}
