#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "client/navigation/Funnel.h"
#include "client/navigation/MarloNavMesh.h"
#include "client/navigation/NodeSearch.h"
#include "client/navigation/StraightWalk.h"
#include "client/protocol/enums/Movement.h"

namespace vanta {

// Finds ways over a mesh, which must outlive it. Each thread needs its own. `permissions` has a bit for each open gate.
// All paths begin with their start, and replace what the list held; nothing is allocated once the lists have grown.
// A start or an end that is not on the mesh gives InvalidStartPos or InvalidEndPos, and an empty path.
class Pathfinder {
public:
    explicit Pathfinder(const MarloNavMesh& mesh)
        : _navmesh(mesh), _walkSearch(mesh.Walks()), _lineSearch(mesh.LineNodes()), _straightWalk(mesh) {}

    // The corners of a short way from start to end. Fail if there is none, BlockedArea if closed gates are in between.
    ePathfindResult CalculatePath(const NNInfo& start, const NNInfo& end, uint64_t permissions,
                                  std::vector<NNInfo>& path);
    ePathfindResult CalculatePath(const NNInfo& start, const NNInfo& end, uint64_t permissions,
                                  std::vector<Vector2>& path);

    // A long way follows the mesh's rails, `rightSideDepth` to the right of them; below 0 the end point chooses how
    // far.
    ePathfindResult CalculatePathByLinePath(const NNInfo& start, const NNInfo& end, uint64_t permissions,
                                            std::vector<NNInfo>& path, float rightSideDepth);

    // Straight towards the end. Modify if the ground ends before it; with Slide, the path then goes on a little along
    // the border.
    ePathfindResult CalculateStraightPath(const NNInfo& start, Vector3 end, uint64_t permissions,
                                          std::vector<NNInfo>& path, ePathSlideType slide, PathMove move);
    ePathfindResult CalculateStraightPath(const NNInfo& start, Vector3 end, uint64_t permissions,
                                          std::vector<Vector2>& path, ePathSlideType slide, PathMove move);
    // How far one gets in that way, without sliding.
    ePathfindResult GetStraightEndPosition(const NNInfo& start, Vector3 end, uint64_t permissions, PathMove move,
                                           NNInfo& reached);

    // Moves a path to the right, as seen by one who walks it, as far as the ground allows.
    void WalkOnTheRight(uint64_t permissions, std::vector<NNInfo>& path, float depth);
    // Replaces corners by arcs that begin `length` before them, with a point about every `smoothness`. Their points
    // have no node. False for less than two points. Both lists may be the same one.
    bool GetRoundingPath(const std::vector<NNInfo>& path, uint64_t permissions, float length,
                         std::vector<NNInfo>& rounded, float smoothness);
    // On the ground, from 0 along +x over 90 along +z to 360.
    static float GetAngle(Vector3 direction);

private:
    bool IsOnMesh(const NNInfo& point) const { return _navmesh.HasNode(point.node) && IsFinite(point.clampedPosition); }
    void Straighten(const NNInfo& start, const NNInfo& end, std::vector<NNInfo>& path);
    NNInfo Slide(const NNInfo& start, Vector2 goal, const StraightWalk::Result& stopped, uint64_t permissions,
                 PathMove move);
    bool Connect(const NNInfo& from, const NNInfo& to, uint64_t permissions);

    void AddArc(Vector3 before, Vector3 corner, Vector3 after, float length, float smoothness);
    bool IsArcOnMesh(NNInfo corner, size_t arc, uint64_t permissions);

    bool FindRails(const std::vector<NNInfo>& path);
    void TrimRails(const NNInfo& start, const NNInfo& end, uint64_t permissions);
    void TrimLastRails(const NNInfo& end, uint64_t permissions);
    ePathfindResult JoinRails(const NNInfo& start, const NNInfo& end, uint64_t permissions);

    const MarloNavMesh& _navmesh;
    NodeSearch _walkSearch;
    NodeSearch _lineSearch;
    Funnel _funnel;
    StraightWalk _straightWalk;

    // What the last call worked with; kept for their memory.
    std::vector<NNInfo> _groundPath;
    std::vector<NNInfo> _leg;
    std::vector<NNInfo> _shifted;
    std::vector<NNInfo> _rounded;
    std::vector<Vector3> _rails;
    std::vector<NNInfo> _route;
};

}
