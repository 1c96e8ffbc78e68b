#pragma once

#include <vector>

#include "demo/tools/art/Drawing.h"
#include "demo/tools/art/FightingStyles.h"
#include "demo/tools/art/Model.h"
#include "engine/base/Json.h"

// What only the lobby shows.
namespace engine::art {

// In this `body`, with the clips of the `whole` hero. `looks` have its heads.
Model MakePreview(const Model& whole, const Model& body, const std::vector<Model>& looks, Arms arms);
// On the ground, around the character that is selected.
Model MakeSelectionRing();
// The six stats of a row of LobbyClassData, clockwise from the top.
Drawing DrawStatGraph(const Json& row);

}
