/*
 * Checks Pathfinder on small drawn meshes: ways round obstacles, straight ways with and without
 * sliding, and the later shaping of a path. Drawn holds a mesh, a pathfinder on it and the path
 * written last, and turns result and path into one line of text to compare. Coordinates follow the
 * pictures, with x from the left and z from the bottom row up. For a straight way, Success means
 * that the target was reached and Modify that it ended elsewhere.
 */
#include <limits>
#include <string>

#include <gtest/gtest.h>

#include "client/navigation/GroundPlane.h"
#include "client/navigation/Pathfinder.h"
#include "engine/base/Format.h"
#include "tests/client/navigation/DrawnMesh.h"

namespace vanta {
namespace {

constexpr auto Walk = PathMove::walk;

// Squares of one unit. Results are written with the path's points on the ground, to a tenth of a unit.
struct Drawn {
    explicit Drawn(const std::vector<std::string>& rows, const LinePath& rails = {}) : mesh(DrawMesh(rows), rails) {}

    // All gates count as open here, so a point behind a closed one still has a node and it is left
    // to the search to refuse it.
    NNInfo At(Vector2 point) const { return mesh.GetNearest(ToVector3(point), AllPermitted, 0.5f); }

    std::string Way(Vector2 from, Vector2 to, uint64_t permissions = AllPermitted) {
        return Text(pathfinder.CalculatePath(At(from), At(to), permissions, path));
    }
    std::string Straight(Vector2 from, Vector2 to, PathMove move = Walk, ePathSlideType slide = ePathSlideType::None,
                         uint64_t permissions = AllPermitted) {
        return Text(pathfinder.CalculateStraightPath(At(from), ToVector3(to), permissions, path, slide, move));
    }

    // One decimal hides the small gap that is kept before borders: 3.95 is written as 4.0.
    std::string Text(ePathfindResult result) const {
        std::string text(EnumName(result));
        for (const NNInfo& point : path) {
            text += Format(" {0:F1},{1:F1}", point.clampedPosition.x, point.clampedPosition.z);
        }
        return text;
    }

    // Has to be declared before the pathfinder, whose initialiser uses it.
    MarloNavMesh mesh;
    Pathfinder pathfinder{mesh};
    std::vector<NNInfo> path;
};

TEST(Path, LeadsRoundCornersAndNeverThroughWaterOrFromLevelToLevel) {
    Drawn house({"......", //
                 ".####.", //
                 "......", //
                 "......"});
    EXPECT_EQ(house.Way({0.5f, 2.8f}, {5.5f, 2.8f}), "Success 0.5,2.8 1.0,3.0 5.0,3.0 5.5,2.8");
    EXPECT_EQ(house.Way({0.5f, 2.8f}, {0.4f, 2.9f}), "Success 0.5,2.8 0.4,2.9");

    Drawn pond({"...~...", //
                "...~...", //
                "......."});
    EXPECT_EQ(pond.Way({0.5f, 2.5f}, {6.5f, 2.5f}), "Success 0.5,2.5 3.0,1.0 4.0,1.0 6.5,2.5");
    EXPECT_EQ(pond.Way({0.5f, 2.5f}, {3.5f, 2.5f}), "Fail");

    Drawn hill({"..^^", //
                "..^^", //
                "../^"});
    // The slope covers x from 2 to 3 below z = 1, so its corner at 2,1 is the shortest way up.
    EXPECT_EQ(hill.Way({0.5f, 1.5f}, {3.5f, 2.5f}), "Success 0.5,1.5 2.0,1.0 3.5,2.5");
}

TEST(Path, PassesAGateThatIsOpen) {
    Drawn yard({"..3..", //
                "..3..", //
                "....."});
    constexpr uint64_t Open = 1 << 3;
    EXPECT_EQ(yard.Way({0.5f, 1.5f}, {4.5f, 1.5f}, Open), "Success 0.5,1.5 4.5,1.5");
    EXPECT_EQ(yard.Way({0.5f, 1.5f}, {4.5f, 1.5f}, ~Open), "Success 0.5,1.5 2.0,1.0 3.0,1.0 4.5,1.5");
    // A closed region is refused as an end and as a start, with a result other than that of a way
    // not found.
    EXPECT_EQ(yard.Way({0.5f, 2.5f}, {2.5f, 2.5f}, ~Open), "BlockedArea");
    EXPECT_EQ(yard.Way({2.5f, 2.5f}, {0.5f, 2.5f}, ~Open), "BlockedArea");
}

TEST(Path, OfAPointThatIsNotOnTheMeshFails) {
    constexpr float NotANumber = std::numeric_limits<float>::quiet_NaN();
    constexpr float Endless = std::numeric_limits<float>::infinity();
    Drawn islands({"..#.."});
    EXPECT_EQ(islands.Way({0.5f, 0.5f}, {4.5f, 0.5f}), "Fail");
    EXPECT_FALSE(islands.At({NotANumber, 0}).HasNode());
    EXPECT_FALSE(islands.At({0, Endless}).HasNode());
    EXPECT_FALSE(islands.mesh.GetNearest({Endless, 0, 0}, AllPermitted, Endless).HasNode());

    NNInfo good = islands.At({0.5f, 0.5f});
    // No node, one past the last, a negative one, and a good node with a position that is not
    // finite.
    NNInfo bad[] = {{},
                    {.node = islands.mesh.NodeCount()},
                    {.node = -7},
                    {.node = good.node, .clampedPosition = {NotANumber, 0, 0}},
                    {.node = good.node, .clampedPosition = {0, 0, Endless}}};
    for (const NNInfo& point : bad) {
        // Filled beforehand, so that the check below shows a failed search clearing it.
        std::vector<NNInfo> path{good};
        EXPECT_EQ(islands.pathfinder.CalculatePath(point, good, AllPermitted, path), ePathfindResult::InvalidStartPos);
        EXPECT_EQ(islands.pathfinder.CalculatePath(good, point, AllPermitted, path), ePathfindResult::InvalidEndPos);
        EXPECT_TRUE(path.empty());
        EXPECT_EQ(islands.pathfinder.CalculatePathByLinePath(point, good, AllPermitted, path, 1),
                  ePathfindResult::InvalidStartPos);
        NNInfo reached;
        EXPECT_EQ(islands.pathfinder.GetStraightEndPosition(point, {1, 0, 0}, AllPermitted, Walk, reached),
                  ePathfindResult::InvalidStartPos);
        // The start's node is handed back unchanged, even when it is out of range.
        EXPECT_EQ(reached.node, point.node);
    }
    EXPECT_EQ(islands.Straight({0.5f, 0.5f}, {NotANumber, 0}), "InvalidEndPos");

    MarloNavMesh nothing;
    std::vector<NNInfo> path;
    EXPECT_EQ(Pathfinder(nothing).CalculatePath(good, good, AllPermitted, path), ePathfindResult::InvalidStartPos);
    EXPECT_FALSE(nothing.GetNearest({}, AllPermitted, Endless).HasNode());
}

TEST(StraightPath, EndsJustBeforeWhatCannotBeCrossed) {
    Drawn land({"....~..3.."});
    EXPECT_EQ(land.Straight({0.5f, 0.5f}, {3.5f, 0.2f}), "Success 0.5,0.5 3.5,0.2");
    EXPECT_EQ(land.Straight({0.5f, 0.5f}, {6.5f, 0.5f}), "Modify 0.5,0.5 4.0,0.5");
    // The way stops 0.05 before the water at x = 4.
    EXPECT_NEAR(land.path.back().clampedPosition.x, 3.95f, 0.001f);
    EXPECT_EQ(land.Straight({0.5f, 0.5f}, {9.5f, 0.5f}, PathMove::fly), "Success 0.5,0.5 9.5,0.5");
    // Flying passes the water but still needs the gate at x = 7.
    EXPECT_EQ(land.Straight({0.5f, 0.5f}, {9.5f, 0.5f}, PathMove::fly, ePathSlideType::None, 0),
              "Modify 0.5,0.5 7.0,0.5");
    EXPECT_EQ(land.Straight({0.5f, 0.5f}, {0.5f, 8}), "Modify 0.5,0.5 0.5,1.0");

    // However many triangles there are on the way.
    Drawn road({std::string(150, '.') + "#."});
    EXPECT_EQ(road.Straight({0.5f, 0.5f}, {149.5f, 0.5f}), "Success 0.5,0.5 149.5,0.5");
    EXPECT_EQ(road.Straight({0.5f, 0.5f}, {151.5f, 0.5f}), "Modify 0.5,0.5 150.0,0.5");
}

TEST(StraightPath, SlidesOnAlongABorder) {
    Drawn room({"....", //
                "....", //
                "...."});
    auto slide = [&](Vector2 from, Vector2 to) { return room.Straight(from, to, Walk, ePathSlideType::Slide); };
    // The border z = 3 is met near x = 1.1 after a third of the 1.53 units. The 1.02 left over
    // lead along it to about 2.1, past the target's own 1.3.
    EXPECT_EQ(slide({1, 2.5f}, {1.3f, 4}), "Modify 1.0,2.5 2.1,3.0");
    // Here the rest would lead beyond x = 0, where the next border ends the slide.
    EXPECT_EQ(slide({1, 2.5f}, {0.5f, 4}), "Modify 1.0,2.5 0.0,3.0");
    EXPECT_EQ(slide({1, 2.5f}, {1.02f, 3.02f}), "Modify 1.0,2.5 1.0,3.0");
}

TEST(StraightPath, GrazesCornersAndFollowsWalls) {
    // The corners of the houses are on one line, which has ground on alternate sides.
    Drawn street({".##....", //
                  ".......", //
                  "....##."});
    EXPECT_EQ(street.Straight({0, 2}, {7, 2}), "Success 0.0,2.0 7.0,2.0");
    EXPECT_EQ(street.Straight({7, 1}, {0, 1}), "Success 7.0,1.0 0.0,1.0");

    // Two houses that touch leave no way between them.
    Drawn corner({"..#", //
                  ".#."});
    // The line would meet the lower house at x = 1.36 and stops just before it.
    EXPECT_EQ(corner.Straight({0.5f, 1.5f}, {2.9f, 0.1f}), "Modify 0.5,1.5 1.3,1.0");
    // Goes exactly through 2,1, the corner that the houses share.
    EXPECT_EQ(corner.Straight({1.5f, 1.5f}, {2.5f, 0.5f}), "Modify 1.5,1.5 2.0,1.0");
}

TEST(PathShape, IsMovedToTheRightAsFarAsThereIsGround) {
    Drawn bend({"....", //
                "....", //
                "##..", //
                "##.."});
    bend.path = {bend.At({0.5f, 2.5f}), bend.At({2, 2}), bend.At({2.5f, 0.5f})};
    std::vector<NNInfo> path = bend.path;
    bend.pathfinder.WalkOnTheRight(AllPermitted, bend.path, 1);
    // On the way towards higher x the right-hand side is towards lower z, where this corner has no
    // ground.
    EXPECT_EQ(bend.Text(ePathfindResult::Success), "Success 0.5,2.5 2.0,2.0 2.5,0.5");

    // On the way back that corner is on the left.
    bend.path = {path[2], path[1], path[0]};
    bend.pathfinder.WalkOnTheRight(AllPermitted, bend.path, 1);
    // The corner moves by 1 away from the house, which is 0.7 in x and in z. The ends stay.
    EXPECT_EQ(bend.Text(ePathfindResult::Success), "Success 2.5,0.5 2.7,2.7 0.5,2.5");
}

TEST(PathShape, GetsRoundCornersWhereThereIsGround) {
    std::vector<std::string> rows(10, std::string(10, '.'));
    Drawn field(rows);
    std::vector<NNInfo> corner{field.At({1, 1}), field.At({1, 9}), field.At({9, 9})};
    std::vector<NNInfo> path = corner;
    // The same vector is input and output, which the call has to bear.
    ASSERT_TRUE(field.pathfinder.GetRoundingPath(path, AllPermitted, 2, path, 0.3f));
    // The arc is a quarter of a circle with radius 2, so 3.14 long. Ten steps of about 0.3 have
    // eleven points, and the two ends make 13.
    ASSERT_EQ(path.size(), 13);
    for (size_t i = 1; i + 1 < path.size(); ++i) {
        // The circle round 3,7 touches both legs, at 1,7 and 3,9.
        EXPECT_NEAR(Distance(path[i].clampedPosition, {3, 0, 7}), 2, 0.01f);
        EXPECT_FALSE(path[i].HasNode());
    }
    EXPECT_NEAR(path[1].clampedPosition.x, 1, 0.01f);
    EXPECT_NEAR(path[11].clampedPosition.z, 9, 0.01f);

    // Short ways keep their corner, and so does what leads round a house.
    EXPECT_TRUE(field.pathfinder.GetRoundingPath(corner, AllPermitted, 5, path, 0.3f));
    EXPECT_EQ(path.size(), 3);
    // Leaves strips of ground one square wide round a house, whose corner at 1,9 an arc would cut.
    for (int row = 1; row < 9; ++row) rows[row].replace(1, 9, "#########");
    Drawn house(rows);
    EXPECT_TRUE(house.pathfinder.GetRoundingPath(corner, AllPermitted, 2, path, 0.3f));
    EXPECT_EQ(path.size(), 3);

    EXPECT_FALSE(field.pathfinder.GetRoundingPath({corner[0]}, AllPermitted, 2, path, 0.3f));
    EXPECT_TRUE(path.empty());
}

TEST(PathShape, CountsAnglesFromXOverZ) {
    EXPECT_EQ(Pathfinder::GetAngle({0, 0, 1}), 90);
    // Angles run from 0 up to 360, so this is 270 and not -90.
    EXPECT_EQ(Pathfinder::GetAngle({0, 0, -1}), 270);
    EXPECT_EQ(Pathfinder::GetAngle({-1, 5, 0}), 180);
    EXPECT_NEAR(Pathfinder::GetAngle({1, 0, -1}), 315, 0.001f);
}

}
}
