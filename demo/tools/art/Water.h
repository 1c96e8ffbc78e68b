#pragma once

#include <functional>
#include <string>

#include "demo/tools/art/Model.h"

namespace engine::art {

// Still water in the hollows of a ground.
struct Water {
    float level = 0;
    // At its banks, and where it is `depth` deep or more, with their opacity.
    Color shallow;
    Color deep;
    float depth = 1;
    // How far apart its vertices are.
    float spacing = 3;
    Material material{.name = "water", .blends = true};

    // The ground reaches so far from the origin on both axes, and has that height.
    Model Over(std::string name, float half, const std::function<float(Vector2 place)>& ground) const;
};

}
