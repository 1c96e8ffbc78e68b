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

}
