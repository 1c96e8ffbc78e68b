/*
 * Turns a mesh file and its rails into the data for finding ways, and finds the triangle for a
 * position. The constructor works in steps that build on each other: it copies all triangles,
 * derives the borders between them, takes the steps for walkers from those borders and finally
 * makes a second graph of the rails. GetNearest first looks for a triangle that holds the point
 * and then, if a radius is given, for the closest one around it. Both searches pass over triangles
 * whose gate the permissions do not open.
 */
#include "client/navigation/MarloNavMesh.h"

#include <algorithm>
#include <optional>
#include <ranges>
#include <unordered_map>
#include <utility>

#include "client/navigation/GroundPlane.h"

namespace vanta {
namespace {

// How far a nearest point lies inside its triangle.
constexpr float InnerMargin = 0.001f;

struct Edge {
    Vector2 start;
    Vector2 end;
};

// By its number in the file, clockwise.
Edge EdgeOf(const std::array<Vector2, 3>& corners, int number) {
    // Edge 1 leads from corner 0 to 1, edge 2 from 2 to 0 and edge 3 from 1 to 2. Other numbers
    // would read outside the arrays.
    constexpr int starts[] = {0, 2, 1}, ends[] = {1, 0, 2};
    return {corners[starts[number - 1]], corners[ends[number - 1]]};
}

// What an edge has in common with a neighbour's, which may be longer or shorter.
std::optional<Edge> CommonEdge(Edge own, Edge other) {
    Vector2 way = own.end - own.start;
    // Two triangles that both run clockwise pass their common edge in opposite directions, so the
    // other one is turned round before comparing.
    if (Dot(other.end - other.start, way) < 0) std::swap(other.start, other.end);
    // The start moves forwards and the end back to what both cover. On a line, an own edge from 0
    // to 10 and another from 12 to 4 leave 4 to 10.
    if (Dot(other.start - own.start, way) > 0) own.start = other.start;
    if (Dot(other.end - own.end, way) < 0) own.end = other.end;
    // Edges that only touch in a point, or do not meet at all, leave nothing to cross.
    if (Dot(own.end - own.start, way) <= 0) return std::nullopt;
    return own;
}

Vector2 ClosestPointOnEdge(Edge edge, Vector2 point) {
    Vector2 way = edge.end - edge.start;
    float length = Dot(way, way);
    // The point is projected onto the edge and held between its ends. The length here is squared,
    // which is what the projection divides by; an edge without length gives its start.
    return length > 0 ? edge.start + way * std::clamp(Dot(point - edge.start, way) / length, 0.0f, 1.0f) : edge.start;
}

Vector2 ClosestPointOnBorder(const std::array<Vector2, 3>& corners, Vector2 point) {
    Vector2 closest = ClosestPointOnEdge(EdgeOf(corners, 1), point);
    for (int number : {2, 3}) {
        Vector2 other = ClosestPointOnEdge(EdgeOf(corners, number), point);
        if ((other - point).Length() < (closest - point).Length()) closest = other;
    }
    return closest;
}

float DistanceSquared(const BBTree::Box& box, Vector2 point) {
    // On each axis the distance is 0 within the box: for a box from 0 to 4, a point at 7 is 3
    // away.
    Vector2 away{std::max({box.low.x - point.x, point.x - box.high.x, 0.0f}),
                 std::max({box.low.y - point.y, point.y - box.high.y, 0.0f})};
    return Dot(away, away);
}

}

MarloNavMesh::MarloNavMesh(const NavMeshFile& file, const LinePath& rails)
    : _mapOffset{static_cast<float>(file.mapOffsetX), static_cast<float>(file.mapOffsetY)},
      _mapSize{static_cast<float>(file.mapSizeX), static_cast<float>(file.mapSizeY)},
      _bbTree(file),
      _regions(file) {
    auto count = static_cast<int32_t>(file.nodes.size());
    for (int32_t node = 0; node < count; ++node) {
        _triangles.push_back(file.CornersOf(node));
        _flags.push_back(NodeFlags::From(file.nodes[node].flags));
        _walks.positions.push_back(file.nodes[node].position);
    }
    // Needs a loop of its own, because a neighbour may come later in the file and its corners must
    // be there already.
    for (const NavMeshFile::Node& node : file.nodes) AddBorders(node);
    AddWalks();
    GenerateLineNodes(rails);
}

void MarloNavMesh::AddBorders(const NavMeshFile::Node& node) {
    for (size_t i = 0; i < node.connections.size(); ++i) {
        int32_t other = node.connections[i];
        EdgePair pair = EdgePair::From(node.connectedEdgePair[i]);
        auto edge = CommonEdge(EdgeOf(_triangles[node.nodeIndex], pair.own), EdgeOf(_triangles[other], pair.other));
        // The connection is dropped, so a triangle can have fewer borders than connections.
        if (!edge) continue;
        // The walkers' connections come first in the file: if their number is 2, those at 0 and 1
        // are for walkers. The test uses the place among the connections, which dropped borders do
        // not shift.
        _borders.push_back({.node = other,
                            .left = edge->start,
                            .right = edge->end,
                            .cost = node.connectedNodesCost[i],
                            .isForWalkers = std::cmp_less(i, node.nConnectionWalker)});
    }
    // Marks where this triangle's borders end. It is added even when there are none, so that the
    // entries stay in step with the triangles, which must be listed in the order of their numbers.
    _firstBorders.push_back(static_cast<uint32_t>(_borders.size()));
}

void MarloNavMesh::AddWalks() {
    // All pairs are gathered before any step is added, since the way back belongs to a neighbour
    // that may come later. They are sorted for the binary search below.
    std::vector<std::pair<int32_t, int32_t>> ways;
    for (int32_t node = 0; node < NodeCount(); ++node) {
        for (const Border& border : BordersOf(node)) {
            if (border.isForWalkers) ways.emplace_back(node, border.node);
        }
    }
    std::ranges::sort(ways);
    for (int32_t node = 0; node < NodeCount(); ++node) {
        // The last neighbour is tried first, which may decide between equally good ways.
        for (const Border& border : std::views::reverse(BordersOf(node))) {
            if (!border.isForWalkers || !_flags[node].CanWalkTo(_flags[border.node])) continue;
            _walks.AddStep({.to = border.node,
                            .cost = border.cost,
                            .gateTrigger = _flags[border.node].gateTrigger,
                            .hasWayBack = std::ranges::binary_search(ways, std::pair(border.node, node))});
        }
        // Closes the list of this triangle and must follow for each one, also if no step was
        // added.
        _walks.FinishSteps();
    }
}

// Numbers the rail points anew from 0, in the order in which segments first name them. Segments
// 7-3 and 3-9 make point 7 node 0, point 3 node 1 and point 9 node 2. A point without a segment
// gets no node.
void MarloNavMesh::GenerateLineNodes(const LinePath& rails) {
    std::unordered_map<int32_t, Vector3> points;
    for (const auto& [id, position] : rails.pathLinePoints) points[id] = position;

    std::unordered_map<int32_t, int32_t> nodes;
    std::vector<std::vector<int32_t>> neighbours;
    auto nodeOf = [&](int32_t point) {
        auto [node, isNew] = nodes.try_emplace(point, static_cast<int32_t>(neighbours.size()));
        if (isNew) {
            neighbours.emplace_back();
            Vector3 position = points[point];
            // The height is set to 0, so that the costs below count only the distance on the
            // ground.
            _lineNodes.positions.push_back(Int3::From({position.x, 0, position.z}));
        }
        return node->second;
    };
    for (const auto& [first, second] : rails.pathLines) {
        int32_t a = nodeOf(first), b = nodeOf(second);
        // Rails lead both ways, so each segment becomes two steps.
        neighbours[a].push_back(b);
        neighbours[b].push_back(a);
    }
    for (size_t node = 0; node < neighbours.size(); ++node) {
        for (int32_t other : std::views::reverse(neighbours[node])) {
            Int3 way = _lineNodes.positions[other] - _lineNodes.positions[node];
            _lineNodes.AddStep({.to = other, .cost = way.CostMagnitude()});
        }
        _lineNodes.FinishSteps();
    }

    // Triangles that no entry names keep this value.
    _servingLineNodes.assign(_triangles.size(), NoLineNode);
    for (const auto& [triangle, point] : rails.trianglePathPoint) {
        auto node = nodes.find(point);
        // Entries for a triangle that the mesh lacks, or for a point that is in no segment, are
        // passed over.
        if (HasNode(triangle) && node != nodes.end()) _servingLineNodes[triangle] = node->second;
    }
}

bool MarloNavMesh::ContainsPoint(int32_t node, Vector2 point) const {
    const auto& [a, b, c] = _triangles[node];
    // The corners run clockwise, so a point inside is never to the left of an edge. Zero counts as
    // inside, so a point on a common edge belongs to both triangles.
    return TurnOf(a, b, point) <= 0 && TurnOf(b, c, point) <= 0 && TurnOf(c, a, point) <= 0;
}

Vector2 MarloNavMesh::ClosestPointOnNode(int32_t node, Vector2 point) const {
    Vector2 closest = ContainsPoint(node, point) ? point : ClosestPointOnBorder(_triangles[node], point);
    // Even a point already inside is drawn towards the triangle's position, so that the result
    // does not stay on a border.
    Vector2 inwards = ToVector2(PositionOf(node)) - closest;
    float distance = inwards.Length();
    // At a distance of 0.5 the factor is 0.002, which moves the point by 0.001. Closer than the
    // margin, it takes the position itself, which also avoids dividing by 0.
    return distance > InnerMargin ? closest + inwards * (InnerMargin / distance) : closest + inwards;
}

NNInfo MarloNavMesh::GetNearest(Vector3 position, uint64_t permissions, float radius) const {
    Vector2 point = ToVector2(position);
    int32_t node = FindAt(point, permissions);
    // With a radius of 0 only a triangle that holds the point will do.
    if (node == NNInfo::NoNode && radius > 0) node = FindAround(point, permissions, radius);
    if (node == NNInfo::NoNode) return {};
    return {node, ToVector3(ClosestPointOnNode(node, point))};
}

int32_t MarloNavMesh::FindAt(Vector2 point, uint64_t permissions) const {
    int32_t found = NNInfo::NoNode;
    auto contains = [&](const BBTree::Box& box) {
        return point.x >= box.low.x && point.x <= box.high.x && point.y >= box.low.y && point.y <= box.high.y;
    };
    _bbTree.Search(contains, [&](int32_t node) {
        // A triangle with a closed gate does not end the search, as another one at the same point
        // may be open. The first that passes, in the order of the tree, is taken.
        if (!ContainsPoint(node, point) || !CheckAuth(permissions, _flags[node].gateTrigger)) return false;
        found = node;
        return true;
    });
    return found;
}

int32_t MarloNavMesh::FindAround(Vector2 point, uint64_t permissions, float radius) const {
    int32_t found = NNInfo::NoNode;
    float least = radius * radius;
    // Reads least anew for each box, so every closer triangle found lets the search skip more of
    // the rest.
    auto isNear = [&](const BBTree::Box& box) { return DistanceSquared(box, point) < least; };
    _bbTree.Search(isNear, [&](int32_t node) {
        if (!CheckAuth(permissions, _flags[node].gateTrigger)) return false;
        // The distance to the border is enough, because FindAt has already found no permitted
        // triangle around the point.
        Vector2 away = ClosestPointOnBorder(_triangles[node], point) - point;
        // Strictly less, so a triangle at exactly the radius is not found, and of two equally
        // close ones the first stays.
        if (float distance = Dot(away, away); distance < least) {
            least = distance;
            found = node;
        }
        // Goes on in any case, since a later triangle may be closer.
        return false;
    });
    return found;
}

bool MarloNavMesh::CanCross(int32_t from, const Border& border, uint64_t permissions, PathMove move) const {
    // The gate of the triangle that is entered counts for every kind of move; the limits for
    // walkers do not apply to flying.
    if (!CheckAuth(permissions, _flags[border.node].gateTrigger)) return false;
    return move == PathMove::fly || (border.isForWalkers && _flags[from].CanWalkTo(_flags[border.node]));
}

}
