#pragma once

#include "client/Namespace.h"
#include "engine/world/ShaderPreparation.h"

namespace vanta {

// All that draw a zone, its scenery and its characters in any weather and under any effect.
ShaderPreparation ShadersOfPlay();

}
