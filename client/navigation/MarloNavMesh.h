#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <vector>

#include "client/navigation/BBTree.h"
#include "client/navigation/LinePath.h"
#include "client/navigation/NNInfo.h"
#include "client/navigation/NavMeshFile.h"
#include "client/navigation/NodeGraph.h"
#include "client/navigation/Permissions.h"
#include "client/navigation/RegionMap.h"

namespace vanta {

// The ground of a zone on which characters walk: triangles, which lie flat whatever the ground's height, and rails for
// long ways. It never changes, so any number of Pathfinders may share it. `permissions` has a bit for each open gate.
class MarloNavMesh {
public:
    static constexpr int32_t NoLineNode = -1;

    // The way from a triangle to its neighbour.
    struct Border {
        int32_t node = 0;
        // The ends of the common edge, as seen by one who crosses it.
        Vector2 left;
        Vector2 right;
        uint32_t cost = 0;
        bool isForWalkers = false;
    };

    // An empty one.
    MarloNavMesh() = default;
    explicit MarloNavMesh(const NavMeshFile& file, const LinePath& rails = {});

    int32_t NodeCount() const { return static_cast<int32_t>(_triangles.size()); }
    bool HasNode(int32_t node) const { return node >= 0 && node < NodeCount(); }
    NodeFlags FlagsOf(int32_t node) const { return _flags[node]; }
    // Its middle.
    Vector3 PositionOf(int32_t node) const { return _walks.positions[node].ToVector3(); }
    std::span<const Border> BordersOf(int32_t node) const {
        return {_borders.data() + _firstBorders[node], _borders.data() + _firstBorders[node + 1]};
    }
    // Clockwise as seen from above.
    const std::array<Vector2, 3>& CornersOf(int32_t node) const { return _triangles[node]; }

    // The borders belong to the triangle.
    bool ContainsPoint(int32_t node, Vector2 point) const;
    // Just inside the triangle.
    Vector2 ClosestPointOnNode(int32_t node, Vector2 point) const;
    // On a triangle whose gate is open. Without a node if there is none within the radius.
    NNInfo GetNearest(Vector3 position, uint64_t permissions, float radius) const;

    bool CanCross(int32_t from, const Border& border, uint64_t permissions, PathMove move) const;
    bool IsBlockedRegion(uint32_t a, uint32_t b, uint64_t permissions) const {
        return _regions.IsBlocked(a, b, permissions);
    }

    // The steps of a walker from triangle to triangle. Only gates are left to check.
    const NodeGraph& Walks() const { return _walks; }
    const NodeGraph& LineNodes() const { return _lineNodes; }
    // The rail point that serves a triangle, as a node of those, or NoLineNode.
    int32_t LineNodeOf(int32_t node) const { return _servingLineNodes[node]; }

    // The square that the map's picture shows.
    Vector2 MapOffset() const { return _mapOffset; }
    Vector2 MapSize() const { return _mapSize; }

private:
    void AddBorders(const NavMeshFile::Node& node);
    void AddWalks();
    void GenerateLineNodes(const LinePath& rails);

    int32_t FindAt(Vector2 point, uint64_t permissions) const;
    int32_t FindAround(Vector2 point, uint64_t permissions, float radius) const;

    Vector2 _mapOffset;
    Vector2 _mapSize;
    std::vector<std::array<Vector2, 3>> _triangles;
    std::vector<NodeFlags> _flags;
    // As in NodeGraph.
    std::vector<Border> _borders;
    std::vector<uint32_t> _firstBorders{0};
    BBTree _bbTree;
    RegionMap _regions;
    NodeGraph _walks;
    NodeGraph _lineNodes;
    std::vector<int32_t> _servingLineNodes;
};

}
