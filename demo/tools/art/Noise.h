#pragma once

#include "engine/base/Maths.h"

namespace engine::art {

// Gentle unevenness in -1..1, the same at each run. Bumps are about 1 wide.
float Noise(Vector3 at);

}
