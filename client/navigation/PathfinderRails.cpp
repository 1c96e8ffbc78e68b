/*
 * Leads long ways over the mesh's line nodes. A path over the ground is found first, and stays in
 * place when the rails can't serve. Its first and last points with a rail give the ends of a
 * search that fills _rails; both ends are then trimmed, and JoinRails builds _route in full before
 * the caller's path is replaced. The steps hand on their work through _rails, _leg and _route, so
 * their order matters.
 */
#include <algorithm>
#include <cmath>

#include "client/navigation/GroundPlane.h"
#include "client/navigation/Pathfinder.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

// Shorter ways with few corners don't use the rails.
constexpr float MinLengthLinePath = 15;
// Start and end count too: with ends 10 apart, a path of 4 points stays on the ground, while one
// of 5 tries the rails.
constexpr size_t FewCorners = 5;
// How far a rail may be off the mesh.
constexpr float RailRadius = 5;

}

ePathfindResult Pathfinder::CalculatePathByLinePath(const NNInfo& start, const NNInfo& end, uint64_t permissions,
                                                    std::vector<NNInfo>& path, float rightSideDepth) {
    ePathfindResult result = CalculatePath(start, end, permissions, path);
    if (result != ePathfindResult::Success) return result;
    bool isShort = Distance(start.clampedPosition, end.clampedPosition) < MinLengthLinePath;
    if ((isShort && path.size() < FewCorners) || !FindRails(path)) return result;
    TrimRails(start, end, permissions);
    if (_rails.empty()) return result;
    ePathfindResult joined = JoinRails(start, end, permissions);
    // Told to the caller as a failure, though the path still holds the way over the ground. Other
    // failures to join leave that way as a success.
    if (joined == ePathfindResult::LineNodePointException) return joined;
    if (joined != ePathfindResult::Success) return result;
    path = _route;
    // The same end gives the same depth each time: x = 7.25 gives 1.25 + 0.5 = 1.75.
    if (rightSideDepth < 0) rightSideDepth = std::fmod(end.clampedPosition.x, 3.0f) + 0.5f;
    if (rightSideDepth > 0) WalkOnTheRight(permissions, path, rightSideDepth);
    return result;
}

// Those between the first and the last point of the path that a rail serves.
bool Pathfinder::FindRails(const std::vector<NNInfo>& path) {
    auto railOf = [&](const NNInfo& point) { return _navmesh.LineNodeOf(point.node); };
    auto isServed = [&](const NNInfo& point) { return railOf(point) != MarloNavMesh::NoLineNode; };
    auto* first = FindIf(path, isServed);
    if (!first) return false;
    int32_t entry = railOf(*first), exit = railOf(*std::find_if(path.rbegin(), path.rend(), isServed));
    const NodeGraph& rails = _navmesh.LineNodes();
    // Gates are ignored here; JoinRails walks the rails with the real permissions.
    if (entry == exit ||
        _lineSearch.Find(entry, exit, rails.positions[exit], AllPermitted) != ePathfindResult::Success) {
        return false;
    }
    _rails.clear();
    for (int32_t node : _lineSearch.Path()) _rails.push_back(rails.positions[node].ToVector3());
    return true;
}

// Leaves out the rails that would lead back, and those that can be cut short.
void Pathfinder::TrimRails(const NNInfo& start, const NNInfo& end, uint64_t permissions) {
    std::ranges::reverse(_rails);
    TrimLastRails(start, permissions);
    std::ranges::reverse(_rails);
    TrimLastRails(end, permissions);
    if (_rails.size() != 1) return;
    // From x = 0 over a rail at -5 to an end at 10 the product is -5 * 15 = -75: a detour
    // backwards, so no rail is left.
    Vector3 before = _rails[0] - start.clampedPosition, after = end.clampedPosition - _rails[0];
    if (Dot(ToVector2(before), ToVector2(after)) < 0) _rails.clear();
}

void Pathfinder::TrimLastRails(const NNInfo& end, uint64_t permissions) {
    while (_rails.size() > 1) {
        Vector3 goal = ToVector3(ToVector2(end.clampedPosition));
        Vector3 last = _rails.back(), before = _rails[_rails.size() - 2];
        // With before at 0, last at 10 and the goal at 6 it is -4 * -10 = 40: one would walk past
        // the goal and return. Taken before the list is changed below.
        bool leadsBack = Dot(goal - last, before - last) > 0;
        if (goal == last) {
            _rails.pop_back();
        } else if (goal == before) {
            _rails.resize(_rails.size() - 2);
        }
        if (_rails.size() < 2 || !leadsBack) return;
        NNInfo reached;
        // The last rail may go only if the one before it is in straight reach of the end.
        if (GetStraightEndPosition(end, _rails[_rails.size() - 2], permissions, PathMove::walk, reached) !=
            ePathfindResult::Success) {
            return;
        }
        _rails.pop_back();
    }
}

// Sets the route from start over the rails to end. PathIsNull if the rails are not to be reached.
ePathfindResult Pathfinder::JoinRails(const NNInfo& start, const NNInfo& end, uint64_t permissions) {
    NNInfo first = _navmesh.GetNearest(_rails.front(), permissions, RailRadius);
    if (!first.HasNode() || !Connect(start, first, permissions)) return ePathfindResult::PathIsNull;
    // Without the last point, since the loop below adds the first rail itself.
    _route.assign(_leg.begin(), _leg.end() - 1);

    NNInfo current = _navmesh.GetNearest(_route.back().clampedPosition, permissions, RailRadius);
    if (!current.HasNode()) return ePathfindResult::LineNodePointException;
    for (Vector3 rail : _rails) {
        // Start and result are the same variable, so each stretch begins where the one before
        // ended.
        if (GetStraightEndPosition(current, rail, permissions, PathMove::walk, current) != ePathfindResult::Success) {
            return ePathfindResult::PathIsNull;
        }
        _route.push_back(current);
    }

    NNInfo last = _navmesh.GetNearest(_rails.back(), permissions, RailRadius);
    if (!last.HasNode() || !Connect(last, end, permissions)) return ePathfindResult::PathIsNull;
    // The leg's first point is left out, as the loop has already added the last rail.
    _route.insert(_route.end(), _leg.begin() + 1, _leg.end());
    return ePathfindResult::Success;
}

}
