/*
 * Tries hundreds of random ways on a random land and holds them against a second navigation
 * library. Whether a way exists has to agree with DetourMesh, while the shape of the path is
 * checked without it: no leg may cross a wall, and each corner has to be reachable in a straight
 * line from the one before. WallsOf collects the walls once per land, and StaysOnMesh tests the
 * legs against them.
 */
#include <algorithm>
#include <vector>

#include <gtest/gtest.h>

#include "client/navigation/GroundPlane.h"
#include "client/navigation/Pathfinder.h"
#include "engine/base/Random.h"
#include "tests/client/navigation/DetourMesh.h"
#include "tests/client/navigation/DrawnMesh.h"

namespace vanta {
namespace {

struct Wall {
    Vector2 from;
    Vector2 to;
};

// The sides of triangles that no walker may cross.
std::vector<Wall> WallsOf(const MarloNavMesh& mesh, uint64_t permissions) {
    std::vector<Wall> walls;
    for (int32_t node = 0; node < mesh.NodeCount(); ++node) {
        const auto& corners = mesh.CornersOf(node);
        for (size_t i = 0; i < corners.size(); ++i) {
            // A side is open if a border that starts at its corner can be crossed from this
            // triangle. Sides for which none is found become walls, those at the rim as well.
            bool isOpen = std::ranges::any_of(mesh.BordersOf(node), [&](const MarloNavMesh::Border& border) {
                return border.left == corners[i] && mesh.CanCross(node, border, permissions, PathMove::walk);
            });
            if (!isOpen) walls.push_back({corners[i], corners[(i + 1) % corners.size()]});
        }
    }
    return walls;
}

bool IsCutBy(const Wall& line, const Wall& other) {
    // TurnOf grows with the length of the line, so the limit is scaled by it and means a distance
    // of 0.002 units. Touching a wall or a corner is therefore no cut, and a line of no length
    // cuts nothing.
    constexpr double Touch = 0.002;
    double from = TurnOf(line.from, line.to, other.from), to = TurnOf(line.from, line.to, other.to);
    return std::min(from, to) < -Touch * (line.to - line.from).Length() &&
           std::max(from, to) > Touch * (line.to - line.from).Length();
}

bool StaysOnMesh(const std::vector<NNInfo>& path, const std::vector<Wall>& walls) {
    for (size_t i = 1; i < path.size(); ++i) {
        Wall leg{ToVector2(path[i - 1].clampedPosition), ToVector2(path[i].clampedPosition)};
        // Both have to cut each other, as a leg may cross the endless line through a wall far from
        // the wall itself.
        auto isCrossed = [&](const Wall& wall) { return IsCutBy(leg, wall) && IsCutBy(wall, leg); };
        if (std::ranges::any_of(walls, isCrossed)) return false;
    }
    return true;
}

struct Land {
    // Corners on a grid make many lines pass exactly through them.
    float wobble;
    uint64_t permissions;
};

class RandomPaths : public testing::TestWithParam<Land> {};

TEST_P(RandomPaths, StayOnTheMeshAndAreFoundWheneverThereIsAWay) {
    constexpr int Size = 80;
    constexpr float SquareSize = 2;
    auto [wobble, permissions] = GetParam();
    NavMeshFile file = DrawMesh(DrawLand(Size, 7), SquareSize, wobble);
    MarloNavMesh mesh(file);
    Pathfinder pathfinder(mesh);
    DetourMesh reference(file, [&](NodeFlags flags) {
        return CheckAuth(permissions, flags.gateTrigger) && flags.topography != NodeFlags::topographyWater;
    });
    std::vector<Wall> walls = WallsOf(mesh, permissions);

    Random random(3);
    auto anyPoint = [&] {
        Vector2 point{random.Between(0.0f, Size * SquareSize), random.Between(0.0f, Size * SquareSize)};
        return mesh.GetNearest(ToVector3(point), permissions, Size);
    };
    int found = 0;
    for (int i = 0; i < 500; ++i) {
        NNInfo start = anyPoint(), end = anyPoint();
        SCOPED_TRACE(testing::Message() << start.node << " to " << end.node);
        std::vector<NNInfo> path, straight;
        std::vector<Vector2> theirs;
        bool isFound = pathfinder.CalculatePath(start, end, permissions, path) == ePathfindResult::Success;
        // Only the existence of a way has to agree. The corners in theirs are not compared.
        ASSERT_EQ(isFound, reference.FindPath(start, end, theirs));
        found += isFound;
        EXPECT_TRUE(StaysOnMesh(path, walls));
        for (size_t k = 1; k < path.size(); ++k) {
            NNInfo reached;
            EXPECT_EQ(pathfinder.GetStraightEndPosition(path[k - 1], path[k].clampedPosition, permissions,
                                                        PathMove::walk, reached),
                      ePathfindResult::Success);
        }

        // The result is not looked at, since ending early is right at a wall. The end still has to
        // lie in the triangle it names.
        pathfinder.CalculateStraightPath(start, end.clampedPosition, permissions, straight, ePathSlideType::Slide,
                                         PathMove::walk);
        EXPECT_TRUE(StaysOnMesh(straight, walls));
        EXPECT_TRUE(mesh.ContainsPoint(straight.back().node, ToVector2(straight.back().clampedPosition)));
    }
    // Both outcomes have to occur, or the comparison would prove little: 301 to 499 of the 500
    // ways may be found.
    EXPECT_GT(found, 300);
    EXPECT_LT(found, 500);
}

// Once on an exact grid with all gates open, once with moved corners and the gates closed.
INSTANTIATE_TEST_SUITE_P(Lands, RandomPaths, testing::Values(Land{0, AllPermitted}, Land{0.2f, 0}));

}
}
