#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/player/navigation/PathfindManager.h"
#include "tests/client/navigation/DrawnMesh.h"

namespace vanta {

// Characters walk on the mesh that DrawMesh makes of a picture.
inline void LoadDrawnGround(const std::vector<std::string>& rows) {
    PathfindManager::Instance().LoadNavmesh(std::make_unique<MarloNavMesh>(DrawMesh(rows)));
}

}
