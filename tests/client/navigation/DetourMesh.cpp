#include "tests/client/navigation/DetourMesh.h"

#include <algorithm>
#include <array>
#include <stdexcept>

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/DetourNavMeshQuery.h>

namespace vanta {
namespace {

constexpr int CornersOfTriangle = 3;
constexpr unsigned short Wall = 0xFFFF;
constexpr unsigned short OpenFlag = 1;
constexpr int MostNodes = 0x8000;
// In units. The corners of the mesh lie on whole ones.
constexpr int Thousandths = 10;
constexpr float CellSize = 0.01f;

bool CanStep(NodeFlags from, NodeFlags to) {
    return from.topography == to.topography || from.topography == NodeFlags::topographySlope ||
           to.topography == NodeFlags::topographySlope;
}

// Lets pass what has any flag.
const dtQueryFilter filter;

void Check(bool isDone) {
    if (!isDone) throw std::runtime_error("the library refuses the mesh");
}

}

DetourMesh::DetourMesh(const NavMeshFile& file, const std::function<bool(NodeFlags)>& isOpen)
    : _mesh(dtAllocNavMesh(), dtFreeNavMesh),
      _query(dtAllocNavMeshQuery(), dtFreeNavMeshQuery),
      _nodes(MostNodes),
      _corners(MostNodes) {
    Int3 low = file.intVertices[0], high = low;
    for (const Int3& vertex : file.intVertices) {
        low = {std::min(low.x, vertex.x), 0, std::min(low.z, vertex.z)};
        high = {std::max(high.x, vertex.x), 0, std::max(high.z, vertex.z)};
    }
    std::vector<unsigned short> vertices, polygons, flags;
    for (const Int3& vertex : file.intVertices) {
        for (int32_t value : {vertex.x - low.x, 0, vertex.z - low.z}) {
            vertices.push_back(static_cast<unsigned short>(value / Thousandths));
        }
    }
    for (const NavMeshFile::Node& node : file.nodes) {
        NodeFlags own = NodeFlags::From(node.flags);
        std::array<unsigned short, CornersOfTriangle> neighbours{Wall, Wall, Wall};
        for (size_t i = 0; i < node.connections.size(); ++i) {
            // Theirs follow the corners: our second edge is their last.
            constexpr int Places[] = {0, 0, 2, 1};
            if (!CanStep(own, NodeFlags::From(file.nodes[node.connections[i]].flags))) continue;
            neighbours[Places[EdgePair::From(node.connectedEdgePair[i]).own]] =
                static_cast<unsigned short>(node.connections[i]);
        }
        for (int32_t vertex : {node.v0, node.v1, node.v2}) polygons.push_back(static_cast<unsigned short>(vertex));
        polygons.insert(polygons.end(), neighbours.begin(), neighbours.end());
        flags.push_back(isOpen(own) ? OpenFlag : 0);
    }
    std::vector<unsigned char> areas(flags.size());

    dtNavMeshCreateParams params{};
    params.verts = vertices.data();
    params.vertCount = static_cast<int>(file.intVertices.size());
    params.polys = polygons.data();
    params.polyFlags = flags.data();
    params.polyAreas = areas.data();
    params.polyCount = static_cast<int>(flags.size());
    params.nvp = CornersOfTriangle;
    std::ranges::copy(std::array{low.ToVector3().x, 0.0f, low.ToVector3().z}, params.bmin);
    std::ranges::copy(std::array{high.ToVector3().x, 1.0f, high.ToVector3().z}, params.bmax);
    params.walkableHeight = 2;
    params.cs = params.ch = CellSize;
    params.buildBvTree = true;
    unsigned char* data = nullptr;
    int size = 0;
    Check(dtCreateNavMeshData(&params, &data, &size));
    Check(dtStatusSucceed(_mesh->init(data, size, DT_TILE_FREE_DATA)));
    Check(dtStatusSucceed(_query->init(_mesh.get(), MostNodes)));
}

DetourMesh::~DetourMesh() = default;

std::optional<NNInfo> DetourMesh::GetNearest(Vector3 position, float radius) const {
    float extents[] = {radius, 1, radius};
    dtPolyRef polygon = 0;
    Vector3 nearest;
    _query->findNearestPoly(&position.x, extents, &filter, &polygon, &nearest.x);
    if (polygon == 0) return std::nullopt;
    return NNInfo{static_cast<int32_t>(_mesh->decodePolyIdPoly(polygon)), nearest};
}

bool DetourMesh::FindPath(const NNInfo& start, const NNInfo& end, std::vector<Vector2>& path) {
    dtPolyRef base = _mesh->getPolyRefBase(const_cast<const dtNavMesh*>(_mesh.get())->getTile(0));
    dtPolyRef from = base | static_cast<dtPolyRef>(start.node), to = base | static_cast<dtPolyRef>(end.node);
    int count = 0;
    path.clear();
    _query->findPath(from, to, &start.clampedPosition.x, &end.clampedPosition.x, &filter, _nodes.data(), &count,
                     MostNodes);
    if (count == 0 || _nodes[count - 1] != to) return false;
    _query->findStraightPath(&start.clampedPosition.x, &end.clampedPosition.x, _nodes.data(), count, &_corners[0].x,
                             nullptr, nullptr, &count, MostNodes);
    for (int i = 0; i < count; ++i) path.push_back({_corners[i].x, _corners[i].z});
    return true;
}

}
