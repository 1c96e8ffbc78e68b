#pragma once

#include <string>

#include "client/navigation/MarloNavMesh.h"

namespace vanta::demo {

// The ground of the zones that have this NavMeshName. It is loaded once for the process. Throws without its file.
const MarloNavMesh& GroundOf(const std::string& navMeshName);

}
