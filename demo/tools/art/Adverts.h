#pragma once

#include <string>
#include <vector>

#include "demo/tools/art/Drawing.h"

namespace engine::art {

struct Advert {
    std::string name;
    Drawing drawing;
};

// The banners of the cash store: its goods in the limelight.
std::vector<Advert> MakeAdverts();

}
