#pragma once

#include <functional>

#include "demo/tools/art/Model.h"

namespace engine::art {

// A clip from what happens to the bones at each moment, told as a share of its length.
Clip Animate(std::string name, float length, const std::vector<Bone>& bones,
             const std::function<void(float, std::vector<Placement>&)>& change);

// Rises from 0 to 1 between two moments.
float Between(float t, float from, float to);
// Up from 0 to 1 and back.
float Bump(float t, float from, float top, float to);

}
