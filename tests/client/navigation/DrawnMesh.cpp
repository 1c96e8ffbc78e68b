/*
 * Turns rows of characters into a complete NavMeshFile, and makes random rows for it. DrawMesh
 * lays out the corners, cuts the drawn squares into triangles, and then adds what depends on
 * these: connections, regions and the search tree. Regions come after connections because
 * AddRegions finds touching areas through them. The random generators have given seeds, so the
 * same arguments give the same result.
 */
#include "tests/client/navigation/DrawnMesh.h"

#include <algorithm>
#include <cctype>
#include <map>
#include <set>
#include <utility>

#include "client/navigation/BBTree.h"
#include "engine/base/Random.h"

namespace vanta {
namespace {

struct Side {
    int32_t node = 0;
    int number = 0;
};

// The area is one above the trigger: '1' is area 2, clear of the plain ground in area 1, and '3'
// is area 4.
NodeFlags FlagsOf(char kind) {
    if (std::isdigit(kind)) {
        auto gate = static_cast<uint32_t>(kind - '0');
        return {.area = gate + 1, .gateTrigger = gate};
    }
    if (kind == '~') return {.topography = NodeFlags::topographyWater};
    if (kind == '/') return {.topography = NodeFlags::topographySlope};
    return {.topography = kind == '^' ? 1u : 0u};
}

// Judged for one direction only, and the two can differ: water may be left for a slope but never
// entered from one.
bool CanWalk(NodeFlags from, NodeFlags to) {
    return to.topography != NodeFlags::topographyWater &&
           (from.topography == to.topography || from.topography == NodeFlags::topographySlope ||
            to.topography == NodeFlags::topographySlope);
}

// nodeIndex has to be the place in the list, since connections look nodes up by it.
void AddTriangle(NavMeshFile& file, NodeFlags flags, int32_t v0, int32_t v1, int32_t v2) {
    const Int3 &a = file.intVertices[v0], &b = file.intVertices[v1], &c = file.intVertices[v2];
    file.nodes.push_back({.nodeIndex = static_cast<int32_t>(file.nodes.size()),
                          .flags = flags.ToBits(),
                          .position = {(a.x + b.x + c.x) / 3, 0, (a.z + b.z + c.z) / 3},
                          .v0 = v0,
                          .v1 = v1,
                          .v2 = v2});
}

void Connect(NavMeshFile& file, Side from, Side to, bool isForWalkers) {
    NavMeshFile::Node& node = file.nodes[from.node];
    Vector3 way = file.nodes[to.node].position.ToVector3() - node.position.ToVector3();
    node.connections.push_back(to.node);
    node.connectedNodesCost.push_back(static_cast<uint32_t>(way.Length() * Int3::Precision));
    node.connectedEdgePair.push_back(EdgePair{from.number, to.number}.ToBits());
    node.nConnectionWalker += isForWalkers;
}

void ConnectNeighbours(NavMeshFile& file) {
    // The smaller corner comes first in the key, so both triangles at a side find the same entry.
    // Sides 1, 2 and 3 are v0-v1, v0-v2 and v1-v2.
    std::map<std::pair<int32_t, int32_t>, std::vector<Side>> sides;
    for (const NavMeshFile::Node& node : file.nodes) {
        sides[std::minmax(node.v0, node.v1)].push_back({node.nodeIndex, 1});
        sides[std::minmax(node.v0, node.v2)].push_back({node.nodeIndex, 2});
        sides[std::minmax(node.v1, node.v2)].push_back({node.nodeIndex, 3});
    }
    // Two passes put the walkers' connections first in a node's list, and nConnectionWalker counts
    // them. In a single pass the two kinds would mix and the count would mark no boundary.
    for (bool isForWalkers : {true, false}) {
        for (const auto& [corners, common] : sides) {
            if (common.size() < 2) continue;
            for (auto [from, to] : {std::pair(common[0], common[1]), std::pair(common[1], common[0])}) {
                bool canWalk =
                    CanWalk(NodeFlags::From(file.nodes[from.node].flags), NodeFlags::From(file.nodes[to.node].flags));
                if (canWalk == isForWalkers) Connect(file, from, to, isForWalkers);
            }
        }
    }
}

void AddRegions(NavMeshFile& file) {
    std::map<uint32_t, uint32_t> triggers;
    // A set, since a long border has many pairs of triangles but needs one entry. In "..3" area 1
    // gets gate 3 to region 4.
    std::map<uint32_t, std::set<std::pair<uint32_t, uint32_t>>> behind;
    for (const NavMeshFile::Node& node : file.nodes) {
        NodeFlags flags = NodeFlags::From(node.flags);
        triggers[flags.area] = flags.gateTrigger;
        for (int32_t other : node.connections) {
            NodeFlags next = NodeFlags::From(file.nodes[other].flags);
            if (next.area != flags.area) behind[flags.area].insert({next.gateTrigger, next.area});
        }
    }
    for (auto [area, trigger] : triggers) {
        file.regionTriggerId.push_back({area, trigger});
        file.regionConnections.push_back({.region = area});
        for (auto [gate, region] : behind[area]) file.regionConnections.back().gates.push_back({gate, {region}});
    }
}

}

NavMeshFile DrawMesh(const std::vector<std::string>& rows, float squareSize, float wobble) {
    NavMeshFile file;
    Random random(1);
    auto height = static_cast<int>(rows.size()), width = static_cast<int>(rows[0].size());
    for (int z = 0; z <= height; ++z) {
        for (int x = 0; x <= width; ++x) {
            // Whole hundredths, which other libraries can have exactly.
            auto place = [&](int square, int end) {
                // What lies on the rim is not moved off it, so the outline stays a rectangle. With
                // squares of 2 and no wobble, corner 3 is at 600 hundredths and so at 6000 in the
                // file.
                float moved = square == 0 || square == end ? 0 : random.Between(-wobble, wobble);
                return static_cast<int32_t>((static_cast<float>(square) + moved) * squareSize * 100) * 10;
            };
            int32_t left = place(x, width);
            file.intVertices.push_back({left, 0, place(z, height)});
        }
    }
    for (int z = 0; z < height; ++z) {
        for (int x = 0; x < width; ++x) {
            char kind = rows[height - 1 - z][x];
            if (!std::isdigit(kind) && std::string_view(".~^/").find(kind) == std::string_view::npos) continue;
            int32_t near = z * (width + 1) + x, far = near + width + 1;
            // The diagonals alternate like on a chessboard and always join corners whose x + z is
            // even. All four triangles go round in the same direction.
            if ((x + z) % 2 == 0) {
                AddTriangle(file, FlagsOf(kind), near, far, far + 1);
                AddTriangle(file, FlagsOf(kind), near, far + 1, near + 1);
            } else {
                AddTriangle(file, FlagsOf(kind), near, far, near + 1);
                AddTriangle(file, FlagsOf(kind), far, far + 1, near + 1);
            }
        }
    }
    ConnectNeighbours(file);
    AddRegions(file);
    RebuildBBTree(file);
    return file;
}

std::vector<std::string> DrawLand(int size, uint64_t seed) {
    std::vector<std::string> rows(size, std::string(size, '.'));
    Random random(seed);
    // Later rectangles cover earlier ones, so the order of the calls counts: slopes can cut into
    // hills, and the empty squares go over everything else. Counts are rounded down: a size of 20
    // gets one hill and no gate, a size of 80 gets 16 hills and 3 gates.
    auto fill = [&](int count, int least, int most, char kind) {
        for (; count > 0; --count) {
            int width = random.Between(least, most), height = random.Between(least, most);
            int left = random.Below(size - width), top = random.Below(size - height);
            for (int row = top; row < top + height; ++row) rows[row].replace(left, width, std::string(width, kind));
        }
    };
    int area = size * size;
    fill(area / 400, 4, 10, '^');
    fill(area / 400, 2, 4, '/');
    fill(area / 300, 2, 6, '~');
    fill(area / 2000, 5, 12, '5');
    fill(area / 100, 1, 6, '#');
    fill(area / 200, 1, 2, '#');
    return rows;
}

}
