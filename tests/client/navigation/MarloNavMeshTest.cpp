/*
 * Checks the lookups of MarloNavMesh: the nearest ground within a radius, the effect of
 * permissions on it, and which regions can be reached. The first test compares random points with
 * a plain search through all triangles, the others use tiny meshes whose answers can be worked out
 * by hand. Permissions are bits, with gate 3 at 1 << 3.
 */
#include <algorithm>
#include <limits>

#include <gtest/gtest.h>

#include "client/navigation/GroundPlane.h"
#include "client/navigation/MarloNavMesh.h"
#include "engine/base/Random.h"
#include "tests/client/navigation/DrawnMesh.h"

namespace vanta {
namespace {

TEST(NavMesh, FindsTheNearestGround) {
    constexpr int Size = 20;
    constexpr float Radius = 3;
    MarloNavMesh mesh(DrawMesh(DrawLand(Size, 5), 1, 0.2f));
    Random random(2);
    int outside = 0;
    for (int i = 0; i < 1000; ++i) {
        // Points go up to 5 beyond the land but the radius is 3, so for some of them finding
        // nothing is right.
        Vector2 point{random.Between(-5.0f, Size + 5.0f), random.Between(-5.0f, Size + 5.0f)};
        float least = std::numeric_limits<float>::max();
        for (int32_t node = 0; node < mesh.NodeCount(); ++node) {
            least = std::min(least, (mesh.ClosestPointOnNode(node, point) - point).Length());
        }
        // Points lie a thousandth inside their triangle.
        NNInfo nearest = mesh.GetNearest(ToVector3(point), AllPermitted, Radius);
        ASSERT_EQ(nearest.HasNode(), least < Radius) << point.x << "," << point.y;
        if (!nearest.HasNode()) continue;
        EXPECT_NEAR((ToVector2(nearest.clampedPosition) - point).Length(), least, 0.0021f);
        EXPECT_TRUE(mesh.ContainsPoint(nearest.node, ToVector2(nearest.clampedPosition)));
        // Counts points that were really off the ground, as those inside a triangle would not test
        // the search for an edge.
        outside += least > 0.0011f;
    }
    EXPECT_GT(outside, 100);
}

TEST(NavMesh, FindsOnlyGroundWhoseGateIsOpen) {
    MarloNavMesh mesh(DrawMesh({"..3"}));
    // A height of 9 makes no difference, and inside a triangle a radius of 0 is enough.
    EXPECT_EQ(mesh.FlagsOf(mesh.GetNearest({2.5f, 9, 0.5f}, 1 << 3, 0).node).area, 4);
    EXPECT_FALSE(mesh.GetNearest({2.5f, 0, 0.5f}, 0, 0).HasNode());
    // The nearest open ground ends at x = 2, which is 0.5 away: out of reach with 0.4, in reach
    // with 0.6.
    EXPECT_FALSE(mesh.GetNearest({2.5f, 0, 0.5f}, 0, 0.4f).HasNode());
    NNInfo beside = mesh.GetNearest({2.5f, 0, 0.5f}, 0, 0.6f);
    EXPECT_EQ(mesh.FlagsOf(beside.node).area, 1);
    EXPECT_NEAR(beside.clampedPosition.x, 2, 0.002f);
}

TEST(NavMesh, RegionsAreReachedThroughOpenGates) {
    // Region 1 leads to 2 through gate 5, and 2 to 3 without one, but 3 is entered with 6 only. Nothing leads from 4.
    NavMeshFile file;
    file.regionTriggerId = {{1, 0}, {2, 5}, {3, 6}, {4, 0}};
    file.regionConnections = {{1, {{5, {2}}}}, {2, {{0, {1, 3}}}}, {3, {{0, {2}}}}, {4, {}}};
    MarloNavMesh mesh(file);
    constexpr uint64_t Gate5 = 1 << 5, Gate6 = 1 << 6;
    EXPECT_FALSE(mesh.IsBlockedRegion(1, 3, Gate5 | Gate6));
    EXPECT_TRUE(mesh.IsBlockedRegion(1, 3, Gate6));
    EXPECT_TRUE(mesh.IsBlockedRegion(1, 3, Gate5));
    EXPECT_FALSE(mesh.IsBlockedRegion(2, 2, Gate5));
    // The region's own gate has to be open too, even where nothing is crossed.
    EXPECT_TRUE(mesh.IsBlockedRegion(2, 2, 0));
    EXPECT_TRUE(mesh.IsBlockedRegion(4, 1, AllPermitted));
    // The file doesn't know these.
    EXPECT_TRUE(mesh.IsBlockedRegion(7, 7, AllPermitted));
    EXPECT_TRUE(mesh.IsBlockedRegion(1, 100'000, AllPermitted));
}

}
}
