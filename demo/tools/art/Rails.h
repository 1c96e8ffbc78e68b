#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/base/Maths.h"

namespace engine::art {

// What the ground is made to fit of a zone's layout, demo/zones/NAME.txt: the points of its rails, by their keys.
using Rails = std::multimap<std::string, std::vector<Vector2>>;

// Throws std::runtime_error for a layout without rails.
Rails ReadRails(const std::string& path);

}
