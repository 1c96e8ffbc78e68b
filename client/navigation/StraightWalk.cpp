#include "client/navigation/StraightWalk.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>
#include <ranges>
#include <utility>

#include "client/navigation/GroundPlane.h"

namespace vanta {
namespace {

// How far before a border a walk stops.
constexpr float BorderDistance = 0.05f;
// How far a corner may reach over the line without stopping the walk: the mesh is no more exact than that.
constexpr double CornerTolerance = 0.001;

}

StraightWalk::Result StraightWalk::Go(const NNInfo& start, Vector2 end, uint64_t permissions, PathMove move) {
    _start = ToVector2(start.clampedPosition);
    _end = end;
    _length = (_end - _start).Length();
    _walked.assign(1, start.node);
    _fork.reset();
    while (!_navmesh.ContainsPoint(_walked.back(), end)) {
        const Border* next = NextBorder(permissions, move);
        // A line crosses no triangle twice, but who knows how a mesh is connected.
        if (!next || std::cmp_greater(_walked.size(), _navmesh.NodeCount())) return StopAtBorder(start);
        _walked.push_back(next->node);
    }
    return {.reached = {_walked.back(), ToVector3(end)}};
}

// The border across which the line leaves the last triangle. Null if there is none that may be crossed.
const StraightWalk::Border* StraightWalk::NextBorder(uint64_t permissions, PathMove move) {
    auto [next, other] = FindExits(permissions, move);
    if (!next) return BackToFork();
    if (other) {
        _fork = {_walked.size(), other, next->left == other->right ? next->left : next->right};
    } else if (_fork && next->left != _fork->corner && next->right != _fork->corner) {
        // The corner has been passed.
        _fork.reset();
    }
    return next;
}

// The second one is set where the line goes through a corner, or along an edge.
StraightWalk::Exits StraightWalk::FindExits(uint64_t permissions, PathMove move) const {
    int32_t current = _walked.back();
    int32_t previous = _walked.size() > 1 ? _walked[_walked.size() - 2] : NNInfo::NoNode;
    Exits exits;
    for (const Border& border : _navmesh.BordersOf(current)) {
        if (border.node == previous || !_navmesh.CanCross(current, border, permissions, move)) continue;
        if (IsCrossed(border.left, border.right)) {
            if (exits.next) exits.other = exits.next;
            exits.next = &border;
        } else if (IsOnLine(border.left) && IsOnLine(border.right)) {
            exits.other = &border;
        }
    }
    if (!exits.next) std::swap(exits.next, exits.other);
    return exits;
}

// The ground has ended on one side of a corner, so the walk goes on from there on the other.
const StraightWalk::Border* StraightWalk::BackToFork() {
    if (!_fork) return nullptr;
    _walked.resize(_fork->walked);
    const Border* otherSide = _fork->otherSide;
    _fork.reset();
    return otherSide;
}

StraightWalk::Result StraightWalk::StopAtBorder(const NNInfo& start) const {
    Result result{.reached = start, .isStopped = true};
    int32_t current = _walked.back();
    const std::array<Vector2, 3>& corners = _navmesh.CornersOf(current);
    Vector2 back = (_start - _end) * static_cast<float>(1 / _length);
    float nearest = std::numeric_limits<float>::max();
    for (size_t i = 0; i < corners.size(); ++i) {
        Vector2 left = corners[i], right = corners[(i + 1) % corners.size()];
        if (!IsCrossed(left, right)) continue;
        double share = SideOf(left) / (SideOf(left) - SideOf(right));
        Vector2 crossing = left + (right - left) * static_cast<float>(std::clamp(share, 0.0, 1.0));
        float distance = (_end - crossing).Length();
        if (distance >= nearest) continue;
        nearest = distance;
        result.reached = Locate(crossing + back * BorderDistance);
        result.border = (right - left) / (right - left).Length();
    }
    return result;
}

// On a triangle that has been walked. A walk that begins at a border may be stopped at a point before its start, which
// lies on none of them.
NNInfo StraightWalk::Locate(Vector2 point) const {
    for (int32_t node : std::views::reverse(_walked)) {
        if (_navmesh.ContainsPoint(node, point)) return {node, ToVector3(point)};
    }
    return {_walked.back(), ToVector3(_navmesh.ClosestPointOnNode(_walked.back(), point))};
}

double StraightWalk::SideOf(Vector2 point) const {
    return TurnOf(_start, _end, point) / _length;
}

bool StraightWalk::IsOnLine(Vector2 point) const {
    return std::abs(SideOf(point)) <= CornerTolerance;
}

bool StraightWalk::IsCrossed(Vector2 left, Vector2 right) const {
    double leftSide = SideOf(left), rightSide = SideOf(right);
    return leftSide > rightSide && leftSide >= -CornerTolerance && rightSide <= CornerTolerance &&
           TurnOf(left, right, _end) > 0;
}

}
