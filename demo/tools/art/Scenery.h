#pragma once

#include <vector>

#include "demo/tools/art/Model.h"

namespace engine::art {

// The ground, and what stands on it.
std::vector<Model> MakeScenery();
std::vector<Model> MakeBuildings();

// A model of one piece that stands on the ground. Corners darken within `reach`.
Model Standing(const char* name, Solid solid, float reach);

}
