#pragma once

#include <vector>

#include "demo/tools/art/Model.h"

namespace engine::art {

// The world as a small island in the sea, which the world map shows: the land of each zone with the light around it
// while it is selected, and all else. Art/Icon_RuntimeLoad/MapImage/Worldmap/WorldMap.prefab puts them together.
std::vector<Model> MakeWorldModel();

}
