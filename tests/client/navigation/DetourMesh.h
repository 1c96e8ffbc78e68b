#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "client/navigation/NNInfo.h"
#include "client/navigation/NavMeshFile.h"

class dtNavMesh;
class dtNavMeshQuery;

namespace vanta {

// The same triangles for another library, to compare with.
class DetourMesh {
public:
    // Closed ones are never entered, and levels change on slopes only.
    DetourMesh(const NavMeshFile& file, const std::function<bool(NodeFlags)>& isOpen);
    ~DetourMesh();

    // A triangle by its index, and the nearest point on it. Nothing if there is none within the radius.
    std::optional<NNInfo> GetNearest(Vector3 position, float radius) const;
    // The corners, or nothing if there is no way.
    bool FindPath(const NNInfo& start, const NNInfo& end, std::vector<Vector2>& path);

private:
    std::unique_ptr<dtNavMesh, void (*)(dtNavMesh*)> _mesh;
    std::unique_ptr<dtNavMeshQuery, void (*)(dtNavMeshQuery*)> _query;
    std::vector<unsigned> _nodes;
    std::vector<Vector3> _corners;
};

}
