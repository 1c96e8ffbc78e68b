#pragma once

#include <vector>

#include "demo/tools/art/Drawing.h"
#include "demo/tools/art/FightingStyles.h"
#include "demo/tools/art/Model.h"
#include "engine/base/Json.h"

// What only the lobby shows.
namespace engine::art {

// `looks` are the whole hero with each of its heads.
Model MakePreview(const Model& whole, const std::vector<Model>& looks, Arms arms);
// On the ground, around the character that is selected.
Model MakeSelectionRing();
// The six stats of a row of LobbyClassData, clockwise from the top.
Drawing DrawStatGraph(const Json& row);

}
