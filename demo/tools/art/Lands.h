#pragma once

#include "demo/tools/art/Model.h"
#include "demo/tools/art/Rails.h"

namespace engine::art {

// The grounds of the zones, with roads along their layouts' rails, and the water in them.
std::vector<Model> MakeVillageLand(const Rails& rails);
std::vector<Model> MakeCaveLand(const Rails& rails);
std::vector<Model> MakeGuildHallLand(const Rails& rails);

}
