/*
 * Answers two kinds of question about the mesh: how to get around obstacles to a point, and how
 * far a straight line leads. The first searches triangle by triangle, then pulls the way tight
 * through the borders it crosses. The second follows the line until something stops it and may
 * then slide along that border. The forms that give ground points run the full ones into a shared
 * list and convert it. Search, funnel and list are reused from call to call, so calls on one
 * Pathfinder must not overlap.
 */
#include "client/navigation/Pathfinder.h"

#include "client/navigation/GroundPlane.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

// A stopped walk slides on so far,
constexpr float SlideDistance = 1;
// unless it has nearly reached its end.
constexpr float SlideThreshold = 0.1f;

void ToGround(const std::vector<NNInfo>& path, std::vector<Vector2>& points) {
    points.clear();
    for (const NNInfo& point : path) points.push_back(ToVector2(point.clampedPosition));
}

}

ePathfindResult Pathfinder::CalculatePath(const NNInfo& start, const NNInfo& end, uint64_t permissions,
                                          std::vector<NNInfo>& path) {
    // Cleared first, so a failure leaves no old way behind. Neither start nor end may therefore be
    // an element of this list.
    path.clear();
    if (!IsOnMesh(start)) return ePathfindResult::InvalidStartPos;
    if (!IsOnMesh(end)) return ePathfindResult::InvalidEndPos;
    // Asked before the search, so that blocked regions get a result of their own and cost no
    // search.
    if (_navmesh.IsBlockedRegion(_navmesh.FlagsOf(start.node).area, _navmesh.FlagsOf(end.node).area, permissions)) {
        return ePathfindResult::BlockedArea;
    }
    // A triangle has no dents, so the straight line between two of its points stays inside.
    // NodeSearch also requires two different nodes.
    if (start.node == end.node) {
        path.assign({start, end});
        return ePathfindResult::Success;
    }
    ePathfindResult result = _walkSearch.Find(start.node, end.node, Int3::From(end.clampedPosition), permissions);
    if (result == ePathfindResult::Success) Straighten(start, end, path);
    return result;
}

ePathfindResult Pathfinder::CalculatePath(const NNInfo& start, const NNInfo& end, uint64_t permissions,
                                          std::vector<Vector2>& path) {
    ePathfindResult result = CalculatePath(start, end, permissions, _groundPath);
    ToGround(_groundPath, path);
    return result;
}

// Must follow a successful search, whose path it reads. The nodes 4, 9, 2 give two borders, from 4
// to 9 and from 9 to 2, each passed on with the triangle it leads into. It counts on every step of
// the search having such a border.
void Pathfinder::Straighten(const NNInfo& start, const NNInfo& end, std::vector<NNInfo>& path) {
    const std::vector<int32_t>& nodes = _walkSearch.Path();
    _funnel.Clear();
    for (size_t i = 0; i + 1 < nodes.size(); ++i) {
        auto borders = _navmesh.BordersOf(nodes[i]);
        auto* border = FindBy(borders, nodes[i + 1], &MarloNavMesh::Border::node);
        _funnel.AddBorder(border->left, border->right, border->node);
    }
    _funnel.Pull(start, end, path);
}

ePathfindResult Pathfinder::CalculateStraightPath(const NNInfo& start, Vector3 end, uint64_t permissions,
                                                  std::vector<NNInfo>& path, ePathSlideType slide, PathMove move) {
    path.clear();
    if (!IsOnMesh(start)) return ePathfindResult::InvalidStartPos;
    // The end need not lie on the mesh, only be finite, since the walk stops where it can go no
    // further.
    if (!IsFinite(end)) return ePathfindResult::InvalidEndPos;
    Vector2 goal = ToVector2(end);
    StraightWalk::Result walk = _straightWalk.Go(start, goal, permissions, move);
    // A slide changes only the point reached. The walk still counts as stopped, so the result is
    // Modify even then.
    if (walk.isStopped && slide == ePathSlideType::Slide) walk.reached = Slide(start, goal, walk, permissions, move);
    path.assign({start, walk.reached});
    return walk.isStopped ? ePathfindResult::Modify : ePathfindResult::Success;
}

ePathfindResult Pathfinder::CalculateStraightPath(const NNInfo& start, Vector3 end, uint64_t permissions,
                                                  std::vector<Vector2>& path, ePathSlideType slide, PathMove move) {
    ePathfindResult result = CalculateStraightPath(start, end, permissions, _groundPath, slide, move);
    ToGround(_groundPath, path);
    return result;
}

ePathfindResult Pathfinder::GetStraightEndPosition(const NNInfo& start, Vector3 end, uint64_t permissions,
                                                   PathMove move, NNInfo& reached) {
    // Set at once, so that the caller has the start as its answer when a check fails.
    reached = start;
    if (!IsOnMesh(start)) return ePathfindResult::InvalidStartPos;
    if (!IsFinite(end)) return ePathfindResult::InvalidEndPos;
    StraightWalk::Result walk = _straightWalk.Go(start, ToVector2(end), permissions, move);
    reached = walk.reached;
    return walk.isStopped ? ePathfindResult::Modify : ePathfindResult::Success;
}

// Where a stopped walk ends that goes on along the border, to the side on which the goal lies.
NNInfo Pathfinder::Slide(const NNInfo& start, Vector2 goal, const StraightWalk::Result& stopped, uint64_t permissions,
                         PathMove move) {
    Vector2 stop = ToVector2(stopped.reached.clampedPosition);
    if ((goal - stop).Length() <= SlideThreshold) return stopped.reached;
    // The sign of the dot product picks the side. With a border of (1, 0) and a goal that lies
    // (-3, 2) from the stop, it is -3, so the slide goes to (-1, 0) from there.
    Vector2 way = stopped.border * (Dot(stopped.border, goal - stop) > 0 ? SlideDistance : -SlideDistance);
    // The slide keeps to a walker's rules even for a flying move; the last way from the start uses
    // the caller's move again.
    NNInfo slid = _straightWalk.Go(stopped.reached, stop + way, permissions, PathMove::walk).reached;
    // The path leads there at once, and something else may stand in that way.
    return _straightWalk.Go(start, ToVector2(slid.clampedPosition), permissions, move).reached;
}

}
