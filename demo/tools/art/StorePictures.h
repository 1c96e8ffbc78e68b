#pragma once

#include <string>
#include <vector>

#include "demo/tools/art/Drawing.h"

namespace engine::art {

struct StorePicture {
    // With its folder: "store/Potions".
    std::string name;
    Drawing drawing;
};

// What the cash store sells, in the limelight: a picture for each of its products, and larger ones for adverts and
// banners.
std::vector<StorePicture> MakeStorePictures();

}
