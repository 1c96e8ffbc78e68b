/*
 * Checks ways that follow the rails of a LinePath instead of leading straight over the ground.
 * MakeRailedField builds a field of 30 by 30 with one rail and says which of its points serves
 * which triangle, and WayAlongRails writes a found way as text to compare. One test leaves the
 * ground out and searches random networks of rails directly.
 */
#include <string>

#include <gtest/gtest.h>

#include "client/navigation/Pathfinder.h"
#include "engine/base/Format.h"
#include "engine/base/Random.h"
#include "tests/client/navigation/DrawnMesh.h"

namespace vanta {
namespace {

// A field with a rail from 3,25 to 27,25, whose five points serve the ground below them up to 15.
MarloNavMesh MakeRailedField() {
    NavMeshFile file = DrawMesh(std::vector<std::string>(30, std::string(30, '.')));
    LinePath rails;
    for (int i = 0; i < 5; ++i) {
        rails.pathLinePoints.push_back({i, {3 + 6 * static_cast<float>(i), 50, 25}});
        if (i > 0) rails.pathLines.push_back({i - 1, i});
    }
    for (const NavMeshFile::Node& node : file.nodes) {
        // Centres are in thousandths, so a strip 6 wide goes to the point in its middle: a centre
        // at 10'200 gives 1, the point at x = 9.
        if (node.position.z < 15'000) rails.trianglePathPoint.push_back({node.nodeIndex, node.position.x / 6000});
    }
    // This one is not on the mesh.
    rails.trianglePathPoint.push_back({1'000'000, 0});
    return MarloNavMesh(file, rails);
}

std::string WayAlongRails(const MarloNavMesh& mesh, Vector3 from, Vector3 to, float rightSideDepth = 0) {
    std::vector<NNInfo> path;
    Pathfinder pathfinder(mesh);
    // With a radius of 0 both points have to lie on the mesh.
    EXPECT_EQ(
        pathfinder.CalculatePathByLinePath(mesh.GetNearest(from, AllPermitted, 0), mesh.GetNearest(to, AllPermitted, 0),
                                           AllPermitted, path, rightSideDepth),
        ePathfindResult::Success);
    std::string text;
    for (const NNInfo& point : path) text += Format("{0:F1},{1:F1} ", point.clampedPosition.x, point.clampedPosition.z);
    return text;
}

TEST(Rails, AreFollowedOnLongWays) {
    MarloNavMesh mesh = MakeRailedField();
    EXPECT_EQ(WayAlongRails(mesh, {1.2f, 0, 10.2f}, {28.7f, 0, 10.2f}),
              "1.2,10.2 3.0,25.0 9.0,25.0 15.0,25.0 21.0,25.0 27.0,25.0 28.7,10.2 ");
    // Nobody goes back to the rail's nearest point.
    EXPECT_EQ(WayAlongRails(mesh, {10.2f, 0, 10.2f}, {25.7f, 0, 10.2f}), "10.2,10.2 15.0,25.0 21.0,25.0 25.7,10.2 ");
    // Different rail points serve the two ends, at x = 9 and 3, and still the way is direct.
    EXPECT_EQ(WayAlongRails(mesh, {10.2f, 0, 10.2f}, {1.2f, 0, 10.2f}), "10.2,10.2 1.2,10.2 ");
    // Nothing is served there.
    EXPECT_EQ(WayAlongRails(mesh, {1.2f, 0, 20.2f}, {28.7f, 0, 20.2f}), "1.2,20.2 28.7,20.2 ");
    EXPECT_EQ(WayAlongRails(MarloNavMesh(DrawMesh({std::string(30, '.')})), {1.2f, 0, 0.2f}, {28.7f, 0, 0.2f}),
              "1.2,0.2 28.7,0.2 ");
}

TEST(Rails, MayBeNamedInBothDirections) {
    constexpr int Points = 60;
    Random random(1);
    for (int network = 0; network < 100; ++network) {
        LinePath rails;
        for (int i = 0; i < Points; ++i) {
            rails.pathLinePoints.push_back({i, {random.Between(0.0f, 1.0f), 0, random.Between(0.0f, 1.0f)}});
            // May name the same point twice or the point itself, which the search has to bear.
            for (int other : {random.Below(Points), random.Below(Points)}) rails.pathLines.push_back({i, other});
        }
        auto findWay = [&] {
            MarloNavMesh mesh(NavMeshFile(), rails);
            NodeSearch search(mesh.LineNodes());
            search.Find(0, Points / 2, mesh.LineNodes().positions[Points / 2], AllPermitted);
            return search.Path();
        };
        std::vector<int32_t> way = findWay();
        // Loops over a copy, as push_back may move the vector's elements and make the loop's
        // iterators invalid.
        for (auto [first, second] : std::vector(rails.pathLines)) rails.pathLines.push_back({second, first});
        EXPECT_EQ(findWay(), way);
    }
}

TEST(Rails, AreWalkedOnTheRight) {
    MarloNavMesh mesh = MakeRailedField();
    // Both rail points move by 1 to the side where z is lower, 0.8 in z and 0.6 in x: the first is
    // pulled forward and the second back.
    EXPECT_EQ(WayAlongRails(mesh, {10.2f, 0, 10.2f}, {25.7f, 0, 10.2f}, 1), "10.2,10.2 15.6,24.2 20.4,24.2 25.7,10.2 ");
    // The end chooses how far: 25.7 is 1.7 beyond the last multiple of 3.
    EXPECT_EQ(WayAlongRails(mesh, {10.2f, 0, 10.2f}, {25.7f, 0, 10.2f}, -1),
              WayAlongRails(mesh, {10.2f, 0, 10.2f}, {25.7f, 0, 10.2f}, 2.2f));
}

}
}
