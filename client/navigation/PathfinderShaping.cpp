/*
 * Changes the form of a finished path: it is moved to the right, or its corners become arcs. The
 * first and last points stay as they are. Both ways build their result in a list of their own and
 * test new points by straight walks over the mesh, so a point that would leave the ground is held
 * back or its corner kept. Connect joins two points through _leg, which the next call overwrites.
 */
#include <algorithm>
#include <cmath>

#include "client/navigation/GroundPlane.h"
#include "client/navigation/Pathfinder.h"

namespace vanta {
namespace {

// Half the angle of a corner that is as good as straight.
constexpr float StraightHalfAngle = 89;

}

void Pathfinder::WalkOnTheRight(uint64_t permissions, std::vector<NNInfo>& path, float depth) {
    if (path.size() < 2) return;
    _shifted.assign(1, path.front());
    for (size_t i = 1; i + 1 < path.size(); ++i) {
        Vector3 corner = path[i].clampedPosition;
        Vector3 before = (corner - path[i - 1].clampedPosition).Normalized();
        Vector3 after = (path[i + 1].clampedPosition - corner).Normalized();
        Vector3 ahead = (before + after).Normalized();
        // Right of (x, z) is (z, -x): one who walks along +z is moved towards +x.
        Vector3 shifted = corner + Vector3{ahead.z, 0, -ahead.x} * depth;
        // The result is not needed: if the ground ends early, the point reached before the border
        // is taken.
        GetStraightEndPosition(path[i], shifted, permissions, PathMove::walk, _shifted.emplace_back());
    }
    _shifted.push_back(path.back());

    path.clear();
    for (size_t i = 0; i + 1 < _shifted.size(); ++i) {
        const NNInfo &from = _shifted[i], &to = _shifted[i + 1];
        // If there is no way, the two points are joined directly, so that the path has no gap.
        if (!Connect(from, to, permissions)) _leg.assign({from, to});
        // The last point is left out because the next leg begins with it.
        path.insert(path.end(), _leg.begin(), _leg.end() - 1);
    }
    path.push_back(_shifted.back());
}

// Straight if possible, else on a way round.
bool Pathfinder::Connect(const NNInfo& from, const NNInfo& to, uint64_t permissions) {
    return CalculateStraightPath(from, to.clampedPosition, permissions, _leg, ePathSlideType::None, PathMove::walk) ==
               ePathfindResult::Success ||
           CalculatePath(from, to, permissions, _leg) == ePathfindResult::Success;
}

bool Pathfinder::GetRoundingPath(const std::vector<NNInfo>& path, uint64_t permissions, float length,
                                 std::vector<NNInfo>& rounded, float smoothness) {
    if (path.size() < 2) {
        rounded.clear();
        return false;
    }
    _rounded.assign(1, path.front());
    for (size_t i = 1; i + 1 < path.size(); ++i) {
        size_t corner = _rounded.size();
        AddArc(path[i - 1].clampedPosition, path[i].clampedPosition, path[i + 1].clampedPosition, length, smoothness);
        // The corner comes back if no arc was added, or if one was added that can't be walked.
        if (_rounded.size() > corner && IsArcOnMesh(path[i], corner, permissions)) continue;
        _rounded.resize(corner);
        _rounded.push_back(path[i]);
    }
    _rounded.push_back(path.back());
    // Copied at the end, as path may be the same list and is read until here.
    rounded = _rounded;
    return true;
}

// Nothing if the corner is too flat, or the ways to its neighbours too short.
void Pathfinder::AddArc(Vector3 before, Vector3 corner, Vector3 after, float length, float smoothness) {
    Vector3 from = (before - corner).Normalized(), to = (after - corner).Normalized();
    float halfAngle = std::acos(std::clamp(Dot(from, to), -1.0f, 1.0f)) / 2;
    float slope = std::tan(halfAngle);
    if (halfAngle * RadiansToDegrees > StraightHalfAngle || slope == 0) return;
    // An arc uses up length on each side, so two arcs on the same way can't overlap: for a length
    // of 2 it must measure at least 4.
    if (Distance(before, corner) < 2 * length || Distance(after, corner) < 2 * length) return;

    // At a right angle the half is 45 degrees and the slope 1, so a length of 2 gives a radius of
    // 2 and a center about 2.83 from the corner.
    float radius = length * slope;
    Vector3 start = corner + from * length, end = corner + to * length;
    Vector3 center = corner + (from + to).Normalized() * std::sqrt(length * length + radius * radius);
    float startAngle = GetAngle(start - center);
    float turn = GetAngle(end - center) - startAngle;
    // Takes the shorter way round: from 270 to 0 is -270, which becomes 90.
    if (turn > 180) turn -= 360;
    if (turn < -180) turn += 360;
    // A radius of 2 over 90 degrees is about 3.14 long; with a smoothness of 1 that makes 3 steps,
    // and the end is added after them. With 0 steps the end alone replaces the corner.
    int steps = static_cast<int>(std::abs(radius * turn * DegreesToRadians / smoothness));
    for (int i = 0; i < steps; ++i) {
        float angle = (startAngle + turn / static_cast<float>(steps) * static_cast<float>(i)) * DegreesToRadians;
        Vector3 offset{std::cos(angle), 0, std::sin(angle)};
        _rounded.push_back({.clampedPosition = center + offset * radius});
    }
    _rounded.push_back({.clampedPosition = end});
}

// An arc cuts its corner, and what the path leads round may stand there.
bool Pathfinder::IsArcOnMesh(NNInfo corner, size_t arc, uint64_t permissions) {
    // Without a node there is nowhere to start the walk, so the arc is kept untested.
    if (!corner.HasNode()) return true;
    for (; arc < _rounded.size(); ++arc) {
        if (GetStraightEndPosition(corner, _rounded[arc].clampedPosition, permissions, PathMove::walk, corner) !=
            ePathfindResult::Success) {
            return false;
        }
    }
    return true;
}

float Pathfinder::GetAngle(Vector3 direction) {
    if (direction.x == 0) return direction.z > 0 ? 90 : 270;
    float angle = std::atan2(direction.z, direction.x) * RadiansToDegrees;
    return angle < 0 ? angle + 360 : angle;
}

}
