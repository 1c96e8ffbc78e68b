/*
 * Moves a RailMoveSimulator along one fixed list of corners and compares its position with
 * distances worked out by hand. A path is set first, then time is fed in, and each call goes on
 * from where the last one ended. Some calls merely look ahead and must leave the position alone. A
 * last test reads a path line out of the scene instead.
 */
#include "client/player/movement/LocomotionPathLine.h"
#include "client/player/movement/RailMoveSimulator.h"
#include "engine/object/ObjectRun.h"
#include "tests/Near.h"

namespace vanta {
namespace {

// Three to the right, nowhere, four ahead, and back: 11 units.
constexpr Vector2 Corners[] = {{0, 0}, {3, 0}, {3, 0}, {3, 4}, {3, 0}};

void ExpectAt(Vector2 value, Vector2 expected) {
    ExpectNear(ToVector3(value), ToVector3(expected));
}

TEST(RailMoveSimulator, TurnsCornersWithoutLosingTime) {
    RailMoveSimulator simulator;
    ASSERT_TRUE(simulator.SetPath(Corners, 2));
    EXPECT_FALSE(simulator.UpdatePosition(1));
    ExpectAt(simulator.Position(), {2, 0});
    // Two units are walked, and two more seconds at speed 2 make 6: three to the corner and three
    // up. This is a preview, so the position is still {2, 0} afterwards.
    ExpectAt(simulator.GetNextPosition(2), {3, 3});
    ExpectAt(simulator.Position(), {2, 0});
    EXPECT_FALSE(simulator.UpdatePosition(1));
    ExpectAt(simulator.Position(), {3, 1});
    ExpectAt(simulator.StepForward(), {0, 1});

    // Four units are done, and 6.8 more make 10.8 of 11. The next 0.4 overshoot, so the walk
    // reports its end and stays on the last corner.
    EXPECT_FALSE(simulator.UpdatePosition(3.4f));
    EXPECT_TRUE(simulator.UpdatePosition(0.2f));
    EXPECT_TRUE(simulator.UpdatePosition(0.01f));
    EXPECT_EQ(simulator.Position(), Corners[4]);
    ExpectAt(simulator.GetNextPosition(1), {3, 0});
    ExpectAt(simulator.StepForward(), {0, -1});
}

TEST(RailMoveSimulator, RefusesAPathOfOnePointAndCrawlsAtLeastOneUnitPerSecond) {
    RailMoveSimulator simulator;
    EXPECT_TRUE(simulator.UpdatePosition(1));
    ExpectAt(simulator.GetNextPosition(1), {0, 0});
    simulator.SetPath(Corners, 0.5f);
    // The refused path changes neither the old path nor its speed: two seconds at 9 would have
    // reached the end, at 1 they reach {2, 0}.
    EXPECT_FALSE(simulator.SetPath(std::span(Corners).first(1), 9));
    simulator.UpdatePosition(2);
    ExpectAt(simulator.Position(), {2, 0});
    simulator.Clear();
    ExpectAt(simulator.Destination(), {2, 0});
}

TEST(RailMoveSimulator, LooksStraightAheadNoFurtherThanItKnowsThePath) {
    RailMoveSimulator simulator;
    simulator.SetPath(Corners, 1);
    simulator.UpdatePosition(1);
    ExpectAt(simulator.GetForwardPosition(1), {2, 0});
    ExpectAt(simulator.GetForwardPosition(9), {3, 0});
    simulator.GetNextPosition(3);
    // The preview got as far as the leg ending at {3, 4}, so 7 units of path are known. One is
    // walked, and the other 6 go straight on from {1, 0}.
    ExpectAt(simulator.GetForwardPosition(9), {7, 0});
}

TEST(RailMoveSimulator, ThePathBehindCanBeReplaced) {
    RailMoveSimulator simulator;
    simulator.SetPath(Corners, 1);
    // Corners 0 to 2 give way to the new point, and those from index 3 on stay.
    simulator.UpdatePath({1, 1}, 4);
    ExpectAt(simulator.Position(), {1, 1});
    EXPECT_EQ(simulator.Path(), (std::vector<Vector2>{{1, 1}, {3, 4}, {3, 0}}));
    EXPECT_EQ(simulator.NextEndPos(2), Corners[4]);
    EXPECT_FALSE(simulator.NextEndPos(3));
    // An index beyond the path leaves nothing to walk, and the position becomes the old end, not
    // the given point.
    simulator.UpdatePath({0, 0}, 99);
    EXPECT_TRUE(simulator.Path().empty());
    ExpectAt(simulator.Position(), {3, 0});
}

TEST(LocomotionPathLine, ItsPointsAreItsChildren) {
    SteppedRun run;
    Ref<SceneObject> line = SceneObject::Create("Line");
    line->SetPosition({10, 5, 0});
    for (float z : {1.0f, 4.0f}) SceneObject::Create("Point", &*line)->SetLocalPosition({0, 0, z});
    // The points come in world space with the height of 5 dropped: x is 10, and z is 1 and 4.
    EXPECT_EQ(line->Add<LocomotionPathLine>()->GetLines(), (std::vector<Vector2>{{10, 1}, {10, 4}}));
}

}
}
