/*
 * Provides a sound mesh with rails and runs the path searches over any pair of mesh and rails. The
 * fuzzers for meshes and for rails each vary one half and take the other from here. The paths
 * found are not checked: a run succeeds when every call returns.
 */
#include "tests/fuzz/SmallZone.h"

#include <algorithm>
#include <vector>

#include "client/navigation/Pathfinder.h"
#include "tests/client/navigation/DrawnMesh.h"

namespace vanta {
namespace {

constexpr float SquareSize = 10;
// With the gate closed, and with all open.
constexpr uint64_t Permissions[] = {0, AllPermitted};

// The calls share one path, so their order matters: the rounding works on what the two searches
// before it left there, and the straight path comes after it.
void Walk(Pathfinder& pathfinder, const NNInfo& start, const NNInfo& end, uint64_t permissions) {
    std::vector<NNInfo> path, rounded;
    NNInfo reached;
    pathfinder.CalculatePath(start, end, permissions, path);
    pathfinder.CalculatePathByLinePath(start, end, permissions, path, -1);
    pathfinder.GetRoundingPath(path, permissions, 2, rounded, 0.3f);
    pathfinder.CalculateStraightPath(start, end.clampedPosition, permissions, path, ePathSlideType::Slide,
                                     PathMove::walk);
    pathfinder.GetStraightEndPosition(start, end.clampedPosition, permissions, PathMove::fly, reached);
}

}

NavMeshFile SoundMesh() {
    return DrawMesh({"...1", ".#.~", "/^.."}, SquareSize);
}

LinePath SoundRails() {
    LinePath rails{.pathLinePoints = {{7, {5, 0, 15}}, {8, {5, 0, 25}}, {9, {25, 0, 25}}, {10, {25, 0, 5}}},
                   .pathLines = {{7, 8}, {8, 9}, {9, 10}}};
    // The nearest point serves a triangle.
    for (const NavMeshFile::Node& node : SoundMesh().nodes) {
        auto distance = [&](const LinePath::Point& point) {
            return Distance(point.position, node.position.ToVector3());
        };
        // Gives each node the id of the rail point closest to it, and the first listed one if two
        // are equally close. A node at (6, 0, 14) gets 7, whose point (5, 0, 15) is about 1.4
        // away.
        rails.trianglePathPoint.push_back({node.nodeIndex, std::ranges::min(rails.pathLinePoints, {}, distance).id});
    }
    return rails;
}

void WalkEverywhere(const NavMeshFile& file, const LinePath& rails) {
    MarloNavMesh mesh(file, rails);
    Pathfinder pathfinder(mesh);
    for (uint64_t permissions : Permissions) {
        std::vector<NNInfo> places;
        for (Vector3 place : {Vector3{4, 0, 12}, {38, 0, 28}, {14, 0, 4}, {28, 0, 2}, {14, 0, 14}, {-3, 0, 1000}}) {
            places.push_back(mesh.GetNearest(place, permissions, SquareSize));
        }
        // Six places make 36 pairs for each of the permissions, 72 walks in all. A place is also
        // paired with itself, so paths without length are tried too.
        for (const NNInfo& start : places) {
            for (const NNInfo& end : places) Walk(pathfinder, start, end, permissions);
        }
    }
}

}
