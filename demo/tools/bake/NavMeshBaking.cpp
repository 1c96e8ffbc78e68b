/*
 * Turns the triangles of the ground into the file that ways are searched in: one node for each
 * triangle, links across shared sides, the regions with their gates, and named figures. The steps
 * build on each other. Points come before nodes, whose middles are reckoned from them; all nodes
 * come before the links, which need their positions and flags; and the regions follow from the
 * links that can be walked.
 */
#include <map>
#include <set>

#include "client/navigation/BBTree.h"
#include "demo/tools/bake/GroundCells.h"
#include "demo/tools/bake/GroundMesh.h"
#include "demo/tools/bake/ZoneFiles.h"
#include "demo/tools/bake/ZoneLayout.h"

namespace vanta {
namespace {

// By the corner that a side lies opposite to.
constexpr int EdgeNumbers[3] = {3, 2, 1};

// On the ground: heights would move what is nearest on a slope to one side.
Int3 PlaceOf(GroundMesh::Point point, const CellSquare& square) {
    // A whole division, so PerUnit has to divide Precision evenly, or places would drift the
    // farther they are from the square's corner.
    constexpr int CellSize = Int3::Precision / CellSquare::PerUnit;
    return {square.left * Int3::Precision + point.column * CellSize, 0,
            square.bottom * Int3::Precision + point.row * CellSize};
}

// Needs the node's three corners set and the points already in the file. The division drops
// fractions: 0, 500 and 1000 give 500.
Int3 MiddleOf(const NavMeshFile& file, const NavMeshFile::Node& node) {
    const Int3 &a = file.intVertices[node.v0], &b = file.intVertices[node.v1], &c = file.intVertices[node.v2];
    return {(a.x + b.x + c.x) / 3, 0, (a.z + b.z + c.z) / 3};
}

// A link in one direction, kept by the node it starts from.
struct Neighbour {
    int32_t node;
    uint8_t edgePair;
    bool canWalk;
};

// Puts the links that can be walked first, so that the first nConnectionWalker of them are exactly
// those; AddRegions relies on it. The three lists run in parallel, one entry in each for every
// link.
void Connect(NavMeshFile& file, NavMeshFile::Node& node, const std::vector<Neighbour>& neighbours) {
    for (bool canWalk : {true, false}) {
        for (const Neighbour& neighbour : neighbours) {
            if (neighbour.canWalk != canWalk) continue;
            Vector3 way = (file.nodes[neighbour.node].position.ToVector3() - node.position.ToVector3());
            node.connections.push_back(neighbour.node);
            // The distance between the two middles in the steps of Int3, with fractions dropped.
            node.connectedNodesCost.push_back(static_cast<uint32_t>(way.Length() * Int3::Precision));
            node.connectedEdgePair.push_back(neighbour.edgePair);
            node.nConnectionWalker += canWalk;
        }
    }
}

// Node i is triangle i, so the triangle of a side serves as the number of its node.
void ConnectAll(NavMeshFile& file, const GroundMesh& mesh) {
    std::vector<std::vector<Neighbour>> neighbours(file.nodes.size());
    std::vector<TriangleSide> sides = SidesOf(mesh);
    auto add = [&](const TriangleSide& from, const TriangleSide& to) {
        // The side as numbered by the node that is left comes first. Between corners 0 and 2 one
        // way gets {3, 1} and the way back {1, 3}.
        uint8_t pair = EdgePair{EdgeNumbers[from.corner], EdgeNumbers[to.corner]}.ToBits();
        bool canWalk =
            NodeFlags::From(file.nodes[from.triangle].flags).CanWalkTo(NodeFlags::From(file.nodes[to.triangle].flags));
        neighbours[from.triangle].push_back({to.triangle, pair, canWalk});
    };
    // Sides between the same points follow one another, so a look at the one before is enough. A
    // side at the rim of the ground finds no partner and gives no link.
    for (size_t i = 1; i < sides.size(); ++i) {
        if (!sides[i].IsSharedWith(sides[i - 1])) continue;
        add(sides[i - 1], sides[i]);
        add(sides[i], sides[i - 1]);
    }
    for (size_t i = 0; i < file.nodes.size(); ++i) Connect(file, file.nodes[i], neighbours[i]);
}

// Which regions one enters from each, by the gate of that entered.
void AddRegions(NavMeshFile& file) {
    // One gate for each region: should its nodes differ, the last one counts.
    std::map<uint32_t, uint32_t> gates;
    std::map<uint32_t, std::map<uint32_t, std::set<uint32_t>>> ways;
    for (const NavMeshFile::Node& node : file.nodes) {
        NodeFlags from = NodeFlags::From(node.flags);
        gates[from.area] = from.gateTrigger;
        // Creates the entry even if no way leads out, so that each region gets a connection, if
        // need be without gates.
        auto& fromHere = ways[from.area];
        for (int32_t i = 0; i < node.nConnectionWalker; ++i) {
            NodeFlags to = NodeFlags::From(file.nodes[node.connections[i]].flags);
            // If region 1 borders on regions 2 and 3, both with gate 7, it gets gate 7 with {2,
            // 3}. The set drops the repeats from further nodes along the same border.
            if (to.area != from.area) fromHere[to.gateTrigger].insert(to.area);
        }
    }
    for (auto [region, gate] : gates) file.regionTriggerId.push_back({region, gate});
    for (const auto& [region, behind] : ways) {
        NavMeshFile::RegionConnection& connection = file.regionConnections.emplace_back();
        connection.region = region;
        for (const auto& [gate, regions] : behind) {
            connection.gates.push_back({gate, {regions.begin(), regions.end()}});
        }
    }
}

void AddFigures(NavMeshFile& file, const ZoneLayout& layout) {
    // These are filed by the region's gate, while its own number goes into the group.
    for (const ZoneLayout::Region& region : layout.regions) {
        file.triggerMetaData.push_back({.index = static_cast<int32_t>(region.gate),
                                        .name = region.name,
                                        .groupInfo = static_cast<int32_t>(region.number),
                                        .figure = region.figure});
    }
    for (const ZoneLayout::Level& level : layout.levels) {
        if (!level.figure) continue;
        file.topographyMetaData.push_back(
            {.index = static_cast<int32_t>(level.topography), .name = level.name, .figure = level.figure});
    }
}

}

NavMeshFile MakeNavMesh(const GroundMesh& mesh, const GroundCells& cells, const ZoneLayout& layout) {
    NavMeshFile file;
    const CellSquare& square = cells.Square();
    file.mapSizeX = file.mapSizeY = square.side;
    file.mapOffsetX = square.left;
    file.mapOffsetY = square.bottom;
    for (GroundMesh::Point point : mesh.points) file.intVertices.push_back(PlaceOf(point, square));
    for (const GroundMesh::Triangle& triangle : mesh.triangles) {
        NavMeshFile::Node& node = file.nodes.emplace_back();
        node.nodeIndex = static_cast<int32_t>(file.nodes.size() - 1);
        node.flags = cells.FlagsOf(triangle.kind).ToBits();
        // The tuple_cat makes a tuple of the array, which std::tie can take apart.
        std::tie(node.v0, node.v1, node.v2) = std::tuple_cat(triangle.corners);
        node.position = MiddleOf(file, node);
        // A flat list, three corners for each node in the order of the nodes.
        file.triangles.insert(file.triangles.end(), triangle.corners.begin(), triangle.corners.end());
    }
    ConnectAll(file, mesh);
    AddRegions(file);
    AddFigures(file, layout);
    file.topographyHeights.resize(NavMeshFile::nTopographyLevelHeight);
    RebuildBBTree(file);
    return file;
}

}
