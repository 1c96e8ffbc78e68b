/*
 * Walks single characters over small drawn grounds and checks paths, permissions, stick movement,
 * notifications and predicted positions. The drawing's last line lies at z = 0 and each letter is
 * one unit wide, so coordinates can be read off it. A move is requested, its result compared, and
 * the character then stepped until it stops or time is up. Many checks carry on from where the
 * previous walk ended.
 */
#include "tests/client/player/movement/LocomotionWorld.h"

namespace vanta {
namespace {

using enum ePathfindResult;

class LocomotionTest : public LocomotionWorld {
protected:
    LocomotionTest() {
        // The digits are a gate for permission 2, from x = 6 to 10 in the top row. The dots at the
        // lower right are ground that the walls close off from the rest.
        LoadDrawnGround({
            "......2222",
            "......####",
            "......####",
            "......####",
            "......#...",
            "......#...",
        });
    }
};

TEST_F(LocomotionTest, APathIsFollowedAroundItsCornersAtFullSpeed) {
    LoadDrawnGround({
        ".....",
        ".###.",
        ".###.",
        ".###.",
        ".###.",
    });
    for (bool isSimulated : {false, true}) {
        Locomotion& loco = isSimulated ? StandMine({0.5f, 0.5f}) : Stand({0.5f, 0.5f});
        ASSERT_EQ(loco.MovePath({4.5f, 7, 0.5f}), Success);
        // Two slanted legs from z = 0.5 up to the block's corners at z = 4, and 3 units along its
        // top: about 10.07. Stopping 0.1 seconds early leaves half a unit to walk.
        float length = 2 * std::sqrt(0.25f + 3.5f * 3.5f) + 3;
        EXPECT_NEAR(Walk(loco, length / Speed - 0.1f), length - 0.5f, 0.2f);
        EXPECT_TRUE(loco.IsMoving());
        EXPECT_LT(Walk(loco), 0.7f);
        ExpectAt(loco, {4.5f, 0.5f});
        // It keeps facing along the last leg, from the corner at (1 + 3, 4) down to (4.5, 0.5).
        ExpectNear(loco.Forward(), Vector3{0.5f, 0, -3.5f}.Normalized(), 0.01f);
        all.clear();
    }
}

TEST_F(LocomotionTest, WithoutAWayItGoesOnAsBefore) {
    Locomotion& loco = Stand({0.5f, 0.5f});
    ASSERT_EQ(loco.MovePath({0.5f, 0, 5.5f}), Success);
    EXPECT_EQ(loco.MovePath({0.5f, 0, 99}), InvalidEndPos);
    // This place is on the ground but closed in by walls, hence another result than for the points
    // that are not on the ground. None of the three failures may drop the path already being
    // walked.
    EXPECT_EQ(loco.MovePath({8, 0, 1}), Fail);
    EXPECT_EQ(loco.MovePath({std::nanf(""), 0, 1}), InvalidEndPos);
    Walk(loco);
    ExpectAt(loco, {0.5f, 5.5f});

    // The destination is 0.02 away, too little to set out for, and yet a success.
    EXPECT_EQ(loco.MovePath({0.52f, 0, 5.5f}), Success);
    EXPECT_TRUE(loco.IsStop()) << "it is there already";
    loco.SetPosition({99, 0, 0});
    EXPECT_EQ(loco.MovePath({0, 0, 0}), InvalidStartPos);
    EXPECT_EQ(loco.MoveDirectional({1, 0, 0}), InvalidStartPos);
}

TEST_F(LocomotionTest, AGateIsOpenForThoseWhoHaveThePermission) {
    Locomotion& loco = Stand({0.5f, 0.5f});
    // 64 and 66 must not wrap round and take away 0 and 2. Permission 0 stays even when it is
    // taken away itself, and 2 is held until it is refused.
    for (int others : {0, 1, 3, 64, 66}) loco.SetAuth(others, false);
    EXPECT_TRUE(loco.CheckAuth(0) && loco.CheckAuth(2) && !loco.CheckAuth(3));
    for (auto [isOpen, end] : {std::pair(false, 6.0f), std::pair(true, 9.5f)}) {
        loco.SetAuth(2, isOpen);
        // A closed gate shortens the line rather than failing it: the walk ends at the gate's
        // edge, x = 6. The second round starts from there.
        EXPECT_EQ(loco.MoveLinePath({9.5f, 0, 5.5f}), Success);
        EXPECT_EQ(loco.GetMoveMethod(), eMoveMethod::AutoLong);
        Walk(loco);
        ExpectAt(loco, {end, 5.5f});
    }
}

TEST_F(LocomotionTest, AStickLeadsAlongWallsAndHoldsTheMoveAtTheirEnd) {
    Locomotion& loco = StandMine({4.5f, 0.5f});
    // The wall begins at x = 6, so the walker slides along it in z. Having come to the end it
    // still counts as moving, because the stick has not been let go.
    ASSERT_EQ(loco.MoveDirectional({3, 0, 1}), Success);
    Walk(loco, 3);
    EXPECT_GT(loco.Position().x, 5);
    EXPECT_GT(loco.Position().z, 1.5f);
    EXPECT_TRUE(loco.IsMoving());
    // As long as the stick is held the way is looked for anew.
    for (int frame = 0; frame < 100; ++frame) {
        loco.MoveDirectional({3, 0, 1});
        Step(loco);
    }
    EXPECT_GT(loco.Position().z, 5.5f);
}

TEST_F(LocomotionTest, TheListenerHearsOfStepsEndsAndNewPaths) {
    Locomotion& loco = StandMine({0.5f, 0.5f});
    int steps = 0, ends = 0;
    // The flag tells an end from an ordinary step. One unit takes about ten steps.
    loco.notify = [&](Locomotion&, bool force) { ++(force ? ends : steps); };
    loco.MovePath({0.5f, 0, 1.5f});
    EXPECT_TRUE(loco.IsChangedPath());
    loco.SetChangedPathFlag(false);
    Walk(loco);
    EXPECT_FALSE(loco.IsChangedPath());
    EXPECT_NEAR(steps, 10, 1);
    EXPECT_EQ(ends, 1);

    // It stands already, so even a forced stop reports nothing. On the way, a plain stop is silent
    // and a forced one counts as an end.
    loco.Stop(true);
    loco.MovePath({0.5f, 0, 0.5f});
    loco.Stop();
    EXPECT_EQ(ends, 1);
    loco.MovePath({0.5f, 0, 0.5f});
    loco.Stop(true);
    EXPECT_EQ(ends, 2);
}

TEST_F(LocomotionTest, TheServerIsToldWhereItWillBeInAMoment) {
    Locomotion& loco = Stand({0.5f, 0.5f});
    EXPECT_EQ(loco.GetMoveDestZelkPosition(), loco.GetZelkPosition());
    loco.MovePath({0.5f, 0, 5.5f});
    Step(loco);
    ExpectNear(loco.GetZelkPosition().Position(), {0.5f, 0, 0.6f}, 0.01f);
    // The prediction lies 1.5 ahead of 0.6, which is 0.3 seconds at 5 units a second. With a
    // place, an angle and 2 seconds given, it is 10 units from that place.
    ExpectNear(loco.GetMoveDestZelkPosition().Position(), {0.5f, 0, 2.1f}, 0.01f);
    ExpectNear(loco.GetMoveDestZelkPosition({{3, 1, 3}, 90}, 2).Position(), {3, 1, 13});
    // The map is gone, but the prediction has to hold, so it must come from the path the character
    // already has.
    PathfindManager::Instance().Clear(eZoneChangeType::ZoneMove);
    ExpectNear(loco.GetMoveDestZelkPosition().Position(), {0.5f, 0, 2.1f}, 0.01f);
}

}
}
