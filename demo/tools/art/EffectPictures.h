#pragma once

#include <string>
#include <vector>

#include "demo/tools/art/Drawing.h"

namespace engine::art {

struct EffectPicture {
    std::string name;
    Drawing drawing;
    // It continues beyond its edges.
    bool repeats = false;
};

// What particles show besides soft dots: white, to be tinted.
std::vector<EffectPicture> EffectPictures();

}
