/*
 * Sends one walker past, around or into others who stand or walk on ground drawn as text, and
 * checks how near it comes and where it ends. A round places the walker and the others, gives a
 * path or a stick direction, and then steps until time is up or the walk is over. The others are
 * looked up in the shared list of everyone, so rounds in one test clear it before they place new
 * ones.
 */
#include <algorithm>
#include <limits>

#include "engine/base/Random.h"
#include "tests/client/player/movement/LocomotionWorld.h"

namespace vanta {
namespace {

class LocomotionAvoidanceTest : public LocomotionWorld {
protected:
    LocomotionAvoidanceTest() { LoadDrawnGround(std::vector<std::string>(10, std::string(20, '.'))); }

    // Walks to the end. Returns how near it came to the other one.
    float NearestPass(Locomotion& mine, const Locomotion& other) {
        float nearest = std::numeric_limits<float>::max();
        // The limit on steps keeps a walker that is stuck from holding up the test for good; the
        // checks on where it ends then fail.
        for (int step = 0; step < 3000 && mine.IsMoving(); ++step) {
            Step(mine);
            nearest = std::min(nearest, (mine.Position2D() - other.Position2D()).Length());
        }
        return nearest;
    }
};

// The nearest pass has to be about two radii, which rules out both an overlap and a wide detour.
// The offsets of 0.3 make one side the shorter way, and 0 leaves the choice open.
TEST_F(LocomotionAvoidanceTest, WhoStandsInTheWayIsPassedAtArmsLength) {
    for (float aside : {-0.3f, 0.0f, 0.3f}) {
        Locomotion& mine = StandMine({2, 5});
        Locomotion& other = Stand({10, 5 + aside});
        mine.MovePath({18, 0, 5});
        EXPECT_NEAR(NearestPass(mine, other), 2 * Radius, 0.1f) << aside;
        ExpectAt(mine, {18, 5});
        all.clear();
    }
}

TEST_F(LocomotionAvoidanceTest, TheDeadAreWalkedThroughAndThoseWhoWalkAheadAreFollowed) {
    Locomotion& mine = StandMine({2, 5});
    Locomotion& dead = Stand({10, 5});
    // Without collision it no longer blocks, so the walker passes through its middle and it can
    // stay there for the second half.
    dead.Collsion = false;
    mine.MovePath({18, 0, 5});
    EXPECT_LT(NearestPass(mine, dead), 0.1f);

    mine.SetPosition({2, 0, 5});
    Locomotion& ahead = Stand({4, 5});
    for (Locomotion* loco : {&ahead, &mine}) {
        loco->SetForward({1, 0, 0});
        loco->MovePath({18, 0, 5});
    }
    // The walk ends when the one ahead arrives at 18. The follower started 2 behind and has to be
    // at 16, still on the line z = 5, so it has neither caught up nor swerved.
    while (ahead.IsMoving()) {
        Step(mine);
        Step(ahead);
    }
    EXPECT_NEAR(mine.Position().x, 16, 0.2f);
    EXPECT_NEAR(mine.Position().z, 5, 0.01f);
}

TEST_F(LocomotionAvoidanceTest, ATakenDestinationIsReachedBesideThoseWhoStandThere) {
    struct Case {
        std::vector<Vector2> others;
        Vector2 end;
    };
    // Touching is at a distance of 1; of two at a distance of 1.2, at 0.8 from the middle between them.
    const Case cases[] = {{{{10, 5}}, {8.95f, 5}},
                          {{{10, 5.5f}}, {10, 4.45f}},
                          {{{9.4f, 5.1f}, {10.6f, 5.1f}}, {10, 4.2f}},
                          {{{10, 5}, {10, 5}}, {8.95f, 5}}};
    for (const Case& each : cases) {
        Locomotion& mine = StandMine({4, 5});
        for (Vector2 other : each.others) Stand(other);
        mine.MovePath({10, 0, 5});
        Walk(mine, 3);
        EXPECT_TRUE(mine.IsStop());
        ExpectAt(mine, each.end);
        all.clear();
    }
}

TEST_F(LocomotionAvoidanceTest, WhoCannotPassWaitsUntilTheWayIsFree) {
    const std::string row(20, '.');
    // One row makes a strip one unit wide. With the other on its middle line, half a unit is left
    // on either side, which is too little to pass.
    LoadDrawnGround({row});
    Locomotion& mine = StandMine({6, 0.4f});
    Locomotion& other = Stand({10, 0.5f});
    mine.MovePath({18, 0, 0.4f});
    Walk(mine, 10);
    // Waiting counts as moving: the path is kept, so the walk goes on by itself once the other has
    // left, without another call to MovePath.
    EXPECT_TRUE(mine.IsMoving());
    EXPECT_NEAR(mine.Position().x, 9.2f, 0.3f);
    EXPECT_LT(Walk(mine, 5), 0.1f) << "it stands still";
    other.SetPosition({10, 0, 50});
    Walk(mine);
    ExpectAt(mine, {18, 0.4f});

    // Two rows leave a whole unit on each side of the other. Passing may then overlap, but not
    // nearer than one radius.
    LoadDrawnGround({row, row});
    mine.SetPosition({6, 0, 0.4f});
    other.SetPosition({10, 0, 1});
    mine.MovePath({18, 0, 0.4f});
    EXPECT_GE(NearestPass(mine, other), Radius) << "it squeezes past";
    ExpectAt(mine, {18, 0.4f});
}

TEST_F(LocomotionAvoidanceTest, ACrowdIsSqueezedThrough) {
    // The fixed seed gives the same hundred crowds in each run, so a failing round can be repeated
    // by its number.
    Random random(1);
    for (int round = 0; round < 100; ++round) {
        SCOPED_TRACE(round);
        all.clear();
        Locomotion& mine = StandMine({2, 5});
        // They are placed without regard to each other and may overlap, so there need not be a
        // clean gap through the square.
        for (int i = 0; i < 15; ++i) Stand({random.Between(7.0f, 13.0f), random.Between(2.0f, 8.0f)});
        mine.MovePath({18, 0, 5});
        Walk(mine, 30);
        ExpectAt(mine, {18, 5});
    }
}

TEST_F(LocomotionAvoidanceTest, WhoTouchesTwoOthersGetsAwayFromBoth) {
    Random random(1);
    for (int round = 0; round < 100; ++round) {
        SCOPED_TRACE(round);
        all.clear();
        Locomotion& mine = StandMine({5, 5});
        // The two others stand 40 to 80 degrees to either side of this direction. At a distance of
        // 0.97 one overlaps by 0.03, while the other touches at exactly 1.
        float between = random.Between(0.0f, 360.0f);
        // They overlap with one of them, and just touch the other.
        for (auto [distance, side] : {std::pair{0.97f, -1.0f}, {1.0f, 1.0f}}) {
            Vector3 away = RotateY({distance, 0, 0}, between + side * random.Between(40.0f, 80.0f));
            Stand(mine.Position2D() + ToVector2(away));
        }
        // By a stick.
        Vector3 back = RotateY({-1, 0, 0}, between + random.Between(-60.0f, 60.0f));
        // The stick points away from the middle between them, give or take 60 degrees. More than
        // half a unit in 0.2 seconds shows that the overlap does not hold the walker fast.
        mine.MoveDirectional(back);
        Walk(mine, 0.2f);
        EXPECT_GT((mine.Position2D() - Vector2{5, 5}).Length(), 0.5f);

        // Back at the same spot, now with a path: it has to come free and still find its
        // destination.
        mine.SetPosition({5, 0, 5});
        mine.MovePath({15, 0, 5});
        Walk(mine, 10);
        ExpectAt(mine, {15, 5});
    }
}

TEST_F(LocomotionAvoidanceTest, WhoWantsIntoACrowdStopsBeforeIt) {
    Locomotion& mine = StandMine({4, 5});
    for (Vector2 other : {Vector2{10, 5}, {10.3f, 5}, {9.8f, 5.4f}, {10, 4.5f}}) Stand(other);
    // A touch on the ground tries again and again.
    for (int attempt = 0; attempt < 100; ++attempt) {
        mine.MovePath({10, 0, 5});
        Walk(mine, 5);
        EXPECT_TRUE(mine.IsStop());
        EXPECT_NEAR(mine.Position().x, 9, 0.3f);
    }
}

TEST_F(LocomotionAvoidanceTest, WhoIsClosedInAtAWallStaysOnThisSideOfIt) {
    // It has passed somebody on the other side before.
    LoadDrawnGround({"..........", "..........", "       ...", "..........", "..........", ".........."});
    // The third row of the drawing is a wall with an opening from x = 7 on. The path from z = 1.5
    // to z = 5 leads through it, and then back to the left above the wall.
    Locomotion& mine = StandMine({1, 1.5f});
    Stand({5, 1.5f});
    mine.MovePath({1, 0, 5});
    while (mine.IsMoving() && (mine.Position().z < 4 || mine.Position().x > 5.7f)) Step(mine);
    // By now it is past the wall and left of x = 5.7. Four others are set a little more than 1
    // away from it, so with the wall below there is hardly a place left to go.
    Vector2 place = mine.Position2D();
    for (Vector2 away : {Vector2{-0.21f, 1.07f}, {0.93f, -0.37f}, {-0.79f, 0.72f}, {0.72f, 0.77f}}) Stand(place + away);
    // Each step looks for the ground.
    Walk(mine, 3);
}

// Both others overlap the walker, at distances of 0.9 and about 0.36. It has to stay put for a
// second of pushing. Once they are gone it covers 5 units in the next second, its plain speed, so
// the blocked time is not made up for.
TEST_F(LocomotionAvoidanceTest, WhoIsHemmedInDoesNotLeapOnceOthersLeave) {
    Locomotion& mine = StandMine({2, 5});
    Stand({2.9f, 5});
    Stand({2.3f, 5.2f});
    mine.MoveDirectional({9, 0, 0});
    Walk(mine, 1);
    ExpectAt(mine, {2, 5});
    all.clear();
    Walk(mine, 1);
    EXPECT_NEAR(mine.Position().x, 7, 0.2f);
}

TEST_F(LocomotionAvoidanceTest, AStickLeadsAroundOthersAndNeverThroughThem) {
    Locomotion& mine = StandMine({2, 5});
    Locomotion& other = Stand({5, 5.1f});
    // With 5, the stick is read once and then five steps follow, as in a slow frame. The detour
    // has to hold for the steps between two readings.
    for (int stepsInFrame : {1, 5}) {
        mine.SetPosition({2, 0, 5});
        float nearest = 9;
        for (int step = 0; step < 100; ++step) {
            if (step % stepsInFrame == 0) mine.MoveDirectional({9, 0, 0});
            Step(mine);
            nearest = std::min(nearest, (mine.Position2D() - other.Position2D()).Length());
        }
        EXPECT_NEAR(nearest, 2 * Radius, 0.01f);
        // A hundred free steps would lead from 2 to 12, so the way around may cost less than one
        // unit.
        EXPECT_GT(mine.Position().x, 11) << stepsInFrame;
    }
}

TEST_F(LocomotionAvoidanceTest, AStickLeadsThroughANarrowGapAfterAMoment) {
    Locomotion& mine = StandMine({2, 5});
    // The two are 1.6 apart, and passing without overlap would need 2. In the middle the walker is
    // 0.8 from both.
    for (float aside : {-0.8f, 0.8f}) Stand({5, 5 + aside});
    // The stick is held for three seconds, renewed at each step. Reaching x = 7 shows that the
    // walker came out on the far side.
    for (float seconds = 0; seconds < 3; seconds += Clock::FixedStep) {
        mine.MoveDirectional({9, 0, 0});
        Step(mine);
    }
    EXPECT_GT(mine.Position().x, 7);
}

TEST_F(LocomotionAvoidanceTest, NobodyEndsUpOnACliffOrInAPondBecauseOfACrowd) {
    constexpr int LandSize = 60;
    Random random(7);
    for (int seed = 0; seed < 4; ++seed) {
        LoadDrawnGround(DrawLand(LandSize, seed));
        all.clear();
        for (int i = 0; i < LandSize; ++i) {
            Locomotion& other = Stand({random.Between(0.0f, 60.0f), random.Between(0.0f, 60.0f)});
            // Random places may lie off the walkable ground, so each one is moved to the nearest
            // position on it.
            other.SetPosition(other.NNPosition().clampedPosition);
        }
        Locomotion& mine = StandMine({0, 0});
        for (int i = 0; i < 30; ++i) {
            NNInfo end = PathfindManager::Instance().GetRandomPoint();
            mine.SetPosition(PathfindManager::Instance().GetRandomPoint().clampedPosition);
            // Two random points need not be connected, and such pairs are skipped.
            if (mine.MovePath(end.clampedPosition) != ePathfindResult::Success) continue;
            Walk(mine, 40);
            // Arriving is not asked for, since the crowd may hold it up. What counts is that a way
            // to the end still exists from where it stopped, so it was not pushed somewhere with
            // no way out.
            EXPECT_GE(PathfindManager::Instance().CalculatePathLength(mine.NNPosition(), end, mine.AuthBit()), 0);
        }
    }
}

TEST_F(LocomotionAvoidanceTest, OtherSearchesForAWayPast) {
    Locomotion& mine = StandMine({2, 5});
    Locomotion& other = Stand({5, 5});
    Vector2 detour;
    EXPECT_EQ(mine.RecursiveGetNewPosition(other, {8, 5.5f}, all, eDirectivity::None, detour, 3), eDirectivity::Left);
    // A side alone is not enough: the place proposed for the detour has to be free of everybody in
    // the list.
    EXPECT_FALSE(mine.HasCollision(detour, all, nullptr, Locomotion::SameWay::Blocks));
    EXPECT_FALSE(mine.GetDirectionMovePosition({0, 5}, all, true, 3, detour)) << "nobody is in the way";

    EXPECT_TRUE(mine.GetDirectionMovePosition({8, 5}, all, true, 3, detour));
    EXPECT_LT(detour.x, 2) << "it is pushed off";
}

}
}
