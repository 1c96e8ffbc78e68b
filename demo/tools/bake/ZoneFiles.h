#pragma once

#include <cstdint>
#include <vector>

#include "client/data/AreaLatticeData.h"
#include "client/navigation/AreaFile.h"
#include "client/navigation/LinePath.h"
#include "client/navigation/NavMeshFile.h"
#include "client/zone/streaming/StreamingData.h"
#include "demo/tools/bake/Relief.h"

namespace vanta {

class GroundCells;
struct BakedLight;
struct GroundMesh;
struct PlacedProp;
struct ZoneLayout;

NavMeshFile MakeNavMesh(const GroundMesh& mesh, const GroundCells& cells, const ZoneLayout& layout);
// Complains about rails along which nobody can walk.
LinePath MakeRails(const NavMeshFile& mesh, const ZoneLayout& layout);
// Only the areas of these numbers.
AreaFile MakeAreas(const ZoneLayout& layout, const std::vector<int32_t>& numbers);
AreaLatticeData MakeLattice(const AreaFile& areas, const CellSquare& square);
// The records by which the game loads the props, the largest in the first group. Each prop that has a place among the
// lit ones gets its part of the light map.
StreamingData MakeStreaming(const std::vector<PlacedProp>& props, const BakedLight& light);

}
