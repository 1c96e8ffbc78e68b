// How the player walks, and what the server hears of it.

#include "client/combat/SkillInfoManager.h"
#include "client/core/util/Ground.h"
#include "tests/Near.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

// Each test gets a new fixture, so it starts in an emptied zone and summons for itself whoever is
// to stand in the way.
class WalkingTest : public PlayWorld {
protected:
    // Nobody is in the way.
    WalkingTest() { ZoneObjectManager::Instance().Clear(true); }
};

TEST_F(WalkingTest, KeysLeadAwayFromTheCameraAndItsTurnsChangeTheWay) {
    for (float drag : {0, 400}) {
        Me().Drag({FreeSpot.x, FreeSpot.y}, {drag, 0});
        Me().Wait(1);
        Vector3 start = Hero().Position();
        // Going through Vector2 drops the height, so a camera that looks down still gives a level
        // direction. Both vectors in the dot product below have length 1, and 0.95 allows about 18
        // degrees between them.
        Vector3 ahead = ToVector3(ToVector2(Camera::Main()->Object().Forward())).Normalized();
        Me().Hold(Key::W, 0.5);
        Vector3 way = Hero().Position() - start;
        EXPECT_GT(Dot(way.Normalized(), ahead), 0.95f) << drag;
        EXPECT_GT(way.Length(), 1.5f);
        Me().Wait(0.3);
        EXPECT_TRUE(Hero().Loco.IsStop());
        EXPECT_EQ(PlayingAction(), "WAIT");
    }
}

TEST_F(WalkingTest, WhoWalksIntoABlowOrADashIsNotTold) {
    auto post = [](InputEvent::Kind kind) { Input::Instance().Post({.kind = kind, .key = Key::W}); };
    post(InputEvent::Kind::KeyDown);
    // One step lets the game take in the key before movement is forbidden, so the ban falls
    // between the order and the walk.
    game->run.Step();
    // The server's reply begins it between the command and the first step.
    Hero().SetMovable(false);
    Me().Wait(0.2);
    post(InputEvent::Kind::KeyUp);
    Me().Wait(0.2);
    EXPECT_FALSE(ShowsText("SystemMessage_Abnormal_Disable"));

    Vector3 goal = Hero().Position() + Vector3{3, 0, 0};
    Me().Tap(Me().OnScreen(TroskUtil::GetGroundPosition(goal)));
    Me().Wait(0.5);
    EXPECT_FALSE(ShowsText("SystemMessage_Abnormal_Disable"));
    // No second tap follows: the one made while the character could not move has to be carried out
    // now.
    Hero().SetMovable(true);
    // Holds goal by reference, so the same check serves the later walk, after goal has moved on by
    // 3.
    auto isThere = [&] { return DistanceXZ(Hero().Position(), goal) < 0.6f; };
    Me().Await("the walk there", isThere, 5);

    Hero().SetUpdatableAbnTime(UpdatableAbnType::Confuse, 0.5f);
    goal = goal + Vector3{3, 0, 0};
    Me().Tap(Me().OnScreen(TroskUtil::GetGroundPosition(goal)));
    Me().Wait(0.3);
    EXPECT_FALSE(ShowsText("SystemMessage_Abnormal_Disable"));
    Me().Await("the walk after the dash", isThere, 5);
}

TEST_F(WalkingTest, ReportsComeAtTheirTimesAndOneTellsWhereItEnds) {
    Hero().MoveDest(Hero().Position() + Vector3{-14, 0, -14}, ePathfindMethod::PathFind);
    Me().Wait(0.05);
    auto first = TakeSent<CS_UserMove>();
    ASSERT_EQ(first.size(), 1u);
    // Refers into first, so the later reports need a vector of their own; assigning them to first
    // would leave this reference dangling.
    const UserMoveInfo& plain = first[0].moveInfoList.at(0);
    EXPECT_EQ(plain.state, eMoveType::Move);
    // A report names a place 0.3 seconds of walking ahead: at a speed of 5, destPos would lie 1.5
    // from curPos.
    EXPECT_NEAR((plain.destPos.GetPosition2D() - plain.curPos.GetPosition2D()).Length(), 0.3f * Hero().Loco.Speed,
                0.05f);

    Me().Wait(1.22);
    auto reports = TakeSent<CS_UserMove>();
    // The two waits add up to 1.27 seconds. With a report at the start and another every 0.3
    // seconds, those at 0.3, 0.6, 0.9 and 1.2 fall into the second wait.
    EXPECT_EQ(reports.size(), 4u);
    ZelkPositionPacket end = plain.destPos;
    for (const CS_UserMove& report : reports) {
        ASSERT_EQ(report.moveInfoList.size(), 1u);
        // A step has to begin about where the one before was said to end, so that the server sees
        // an unbroken path.
        EXPECT_LT((report.moveInfoList[0].curPos.GetPosition2D() - end.GetPosition2D()).Length(), 0.2f);
        end = report.moveInfoList[0].destPos;
    }
    Controller().MoveStop(true);
    Me().Wait(1);
    reports = TakeSent<CS_UserMove>();
    ASSERT_EQ(reports.size(), 1u);
    EXPECT_EQ(reports[0].moveInfoList.at(0).state, eMoveType::Stop);
    EXPECT_EQ(reports[0].moveInfoList[0].destPos, reports[0].moveInfoList[0].curPos);
}

TEST_F(WalkingTest, TheServerLearnsWhereItStandsWhateverHasStoppedIt) {
    // Declared out here so that the hold outlasts the lambda that takes it; setting it to nullptr
    // at the end of a pass lets the next cause start with a character that can walk.
    Switch::Hold guide;
    std::pair<const char*, std::function<void()>> causes[] = {
        {"a push", [] { Hero().SetPosition(Hero().Position() + Vector3{1.5f, 0, 0}); }},
        {"a guide", [&] { guide = ZonePlayer::EnableMoveInput.HoldOff(); }},
        {"a correction, after which the server takes late steps",
         [this] { Tell(SC_UserMove{ePacketCommonResult::FailedMove, {Hero().Position() + Vector3{1.5f, 0, 0}, 0}}); }},
    };
    for (auto [cause, stop] : causes) {
        Controller().CommandMove(eMoveMethod::Normal, Hero().Position() + Vector3{-10, 0, 0});
        // With reports about 0.3 seconds apart, this ends shortly after one of them, so the server
        // has been told of a place that the character will not reach.
        Me().Wait(0.65);
        stop();
        Me().Wait(1.5);
        EXPECT_TRUE(Hero().Loco.IsStop()) << cause;
        EXPECT_LT((ServerPlayer().Body().position - Hero().Position2D()).Length(), 0.01f) << cause;
        // Throws away the reports of the walk and of the stop, so that the next second shows only
        // what a standing character sends.
        TakeSent<CS_UserMove>();
        Me().Wait(1);
        EXPECT_TRUE(TakeSent<CS_UserMove>().empty()) << cause;
        guide = nullptr;
    }
}

TEST_F(WalkingTest, ACharacterThatIsNoLongerThePlayersReportsNothing) {
    Ref<ZoneCharacterPC> former = Controller().PC();
    Controller().ReleasePC();
    Vector3 start = former->Position();
    former->MoveDest(start + Vector3{-14, 0, -14}, ePathfindMethod::PathFind);
    Me().Wait(1);
    // The character must really have walked, or the empty list below would prove nothing.
    EXPECT_NE(former->Position(), start);
    EXPECT_TRUE(TakeSent<CS_UserMove>().empty());
}

TEST_F(WalkingTest, ATouchOnTheGroundLeadsThereUnlessKeysTakeOver) {
    Vector3 goal = Hero().Position() + Vector3{3, 0, 0};
    auto touch = [&] { Me().Tap(Me().OnScreen(TroskUtil::GetGroundPosition(goal))); };
    touch();
    // The start is awaited first because IsTouchMoving is also false before the tap takes effect,
    // and the wait for the arrival would then end at once.
    Me().Await("the walk", [] { return Controller().IsTouchMoving() && Hero().Loco.IsMoving(); }, 1);
    Me().Await("the arrival", [] { return !Controller().IsTouchMoving(); }, 5);
    Me().Wait(0.5);
    EXPECT_LT(DistanceXZ(Hero().Position(), goal), 0.6f);

    goal = goal + Vector3{3, 0, 0};
    touch();
    Me().Hold(Key::D, 0.3);
    EXPECT_FALSE(Controller().IsTouchMoving());
    Me().Wait(1);
    // A second after the key is let go the goal is still far off, so the touch was dropped and not
    // merely put off.
    EXPECT_GT(DistanceXZ(Hero().Position(), goal), 1);
}

TEST_F(WalkingTest, OnlyALongWayAlongTheRailsIsShown) {
    auto isShown = [] {
        return Controller().Object().Child("MovePoint") && Controller().Object().Child("MovePoint")->IsActive();
    };
    Vector3 goal = Hero().Position() + Vector3{-30, 0, -30};
    EXPECT_TRUE(Controller().MoveDest(goal, ePathfindMethod::PathFindByLinePath));
    Me().Await("the trail", isShown, 1);
    EXPECT_TRUE(Controller().MoveDest(goal, ePathfindMethod::PathFind));
    // Checked without any wait: a new way to the same goal by plain path finding has to hide the
    // trail within the call.
    EXPECT_FALSE(isShown());
    Controller().MoveDest(goal, ePathfindMethod::PathFindByLinePath);
    Me().Await("the trail", isShown, 1);
    Controller().MoveStop(true);
    EXPECT_FALSE(isShown());
}

TEST_F(WalkingTest, AWayThatSomebodyBlocksIsGivenUp) {
    Vector3 goal = Hero().Position() + Vector3{3, 0, 0};
    Player::Place spot = Me().OnScreen(TroskUtil::GetGroundPosition(goal + Vector3{0.25f, 0, 0}));
    Summon(Wolf, goal)->Object().SetActive(false);
    TakeSent<CS_UserMove>();
    Me().Tap(spot);
    Me().Await("the end", [] { return !Controller().IsTouchMoving(); }, 4);
    // Four seconds with a report every 0.3 seconds make about 13, so 30 leaves room and still
    // catches a flood of reports from a character that keeps trying.
    EXPECT_LT(TakeSent<CS_UserMove>().size(), 30u);
}

TEST_F(WalkingTest, WhoIsHeldUpByOthersIsSeenWhereItStands) {
    Vector3 place = Hero().Position();
    // Eight wolves at 45 degrees close the circle. Neighbours stand 2 * 0.95 * sin(22.5), about
    // 0.73, apart from centre to centre, too close to pass between.
    for (int i = 0; i < 8; ++i) Summon(Wolf, place + RotateY({0.95f, 0, 0}, 45.0f * i), 90001 + i);
    // Returns a function that posts the event later; kind is captured by value because the
    // parameter is gone by then.
    auto key = [](InputEvent::Kind kind) { return [kind] { Input::Instance().Post({.kind = kind, .key = Key::W}); }; };
    struct Case {
        const char* way;
        std::function<void()> begin;
        std::function<void()> end;
    } cases[] = {
        {"a long way", [&] { Controller().CommandMove(eMoveMethod::AutoLong, place + Vector3{-30, 0, -30}); },
         [] { Controller().StopPCAction(); }},
        {"keys", key(InputEvent::Kind::KeyDown), key(InputEvent::Kind::KeyUp)},
    };
    for (const Case& each : cases) {
        each.begin();
        Me().Wait(2.5);
        TakeSent<CS_UserMove>();
        Me().Wait(1);
        // The character still counts as moving, since the order stands, but it gets no further. So
        // the server must already have its exact place, and nothing more may be sent.
        EXPECT_TRUE(Hero().Loco.IsMoving()) << each.way;
        EXPECT_LT((ServerPlayer().Body().position - Hero().Position2D()).Length(), 0.01f) << each.way;
        EXPECT_TRUE(TakeSent<CS_UserMove>().empty()) << each.way;
        each.end();
        Me().Wait(0.5);
    }
    // A touch on the ground gives up.
    Me().Tap(Me().OnScreen(TroskUtil::GetGroundPosition(place + Vector3{3, 0, 0})));
    // Without this, a tap that had no effect at all would pass the checks for standing still.
    Me().Await("the attempt", [] { return Controller().IsTouchMoving(); }, 1);
    Me().Wait(3);
    EXPECT_TRUE(Hero().Loco.IsStop());
    EXPECT_EQ(PlayingAction(), "WAIT");
}

TEST_F(WalkingTest, ATouchOnTheGroundLeadsOutFromAmongOthers) {
    Vector3 place = Hero().Position();
    // Five wolves at 72 degrees leave about 1.12 between neighbouring centres, against 0.73 in the
    // ring of eight, and here the character has to find its way through.
    for (int i = 0; i < 5; ++i) Summon(Wolf, place + RotateY({0.95f, 0, 0}, 72.0f * i), 90001 + i);
    Vector3 goal = place + Vector3{3, 0, 0};
    Me().Tap(Me().OnScreen(TroskUtil::GetGroundPosition(goal)));
    Me().Await("the way out", [&] { return DistanceXZ(Hero().Position(), goal) < 0.6f; }, 5);
}

TEST_F(WalkingTest, WhoFindsNoWayIntoACrowdDoesNotRunAroundIt) {
    Vector3 goal = Hero().Position() + Vector3{-1.86f, 0, -4.24f};
    const Vector3 others[] = {{-0.52f, 0, 0.6f}, {-0.74f, 0, 0.58f}, {-0.13f, 0, -1}, {1.06f, 0, -0.23f}};
    // The counter in the loop header gives each wolf its own id; the offsets put them between
    // about 0.8 and 1.1 from the goal.
    for (int32_t zid = 90001; const Vector3& other : others) Summon(Wolf, goal + other, zid++);
    Controller().TouchMove(Me().OnScreen(TroskUtil::GetGroundPosition(goal)).point);
    // This wait is the whole check: circling the crowd would keep the touch walk going beyond the
    // 10 seconds.
    Me().Await("the end", [] { return !Controller().IsTouchMoving(); }, 10);
}

TEST_F(WalkingTest, ALongWalkWaitsUntilABlowIsOver) {
    Hero().SetMovable(false);
    // The order is given once, while movement is forbidden. Both later starts, after the blow and
    // after the stun, have to come from the long walk itself.
    Controller().AutoPlay().WalkToArea(Hero().Position() + Vector3{-30, 0, -30}, 3, nullptr);
    Me().Wait(0.7);
    Hero().SetMovable(true);
    Me().Wait(1);
    EXPECT_TRUE(Hero().Loco.IsMoving());
    Hero().restrict = eRestrictionFlag::Stun;
    Me().Wait(1);
    EXPECT_TRUE(Hero().Loco.IsStop());
    EXPECT_FALSE(ShowsText("SystemMessage_Abnormal_Disable"));
    Hero().restrict = eRestrictionFlag::None;
    Me().Wait(1);
    EXPECT_TRUE(Hero().Loco.IsMoving());
}

TEST_F(WalkingTest, WhomThePlayerTouchesOnALongWalkIsNotLeftAgain) {
    constexpr int32_t Miner = 2019;
    PlayerAutoPlay& autoPlay = Controller().AutoPlay();
    // At 1 the other is within reach at once, at 7 the character must first walk up to it; both
    // are tried with someone to talk to and someone to attack.
    for (float distance : {1, 7}) {
        for (int32_t row : {Miner, Wolf}) {
            // As the lists of NPCs and quests do.
            autoPlay.WalkToArea({-14, 0, 52}, 3, [&](bool hasArrived) {
                if (!hasArrived) autoPlay.ClearAutoPlay(false, true, true);
            });
            Me().Wait(1);
            Ref<ZoneBattleCharacter> other = Summon(row, Hero().Position() + Hero().Loco.Forward() * distance);
            Controller().Picking(other);
            if (row == Wolf) Controller().Use_PlayerSkill(SkillInfoManager::Instance().NormalAttackSkillId());
            Me().Wait(3);
            EXPECT_LT(DistanceXZ(Hero().Position(), other->Position()), 4) << row << ", " << distance;
            // Takes away the other, so that it is neither in the way nor still there to be picked
            // in the next pass.
            ZoneObjectManager::Instance().Clear(true);
        }
    }
}

TEST_F(WalkingTest, ATouchOnTheGroundCountsWhileTheLastTargetGoes) {
    Vector3 start = Hero().Position();
    Ref<ZoneCharacter> thing = LayDown(77, {2, 2});
    Controller().AutoPlay().SendToArea({-14, 0, 52}, 3, false, nullptr);
    Me().Wait(1);
    Controller().Target().Set(thing);
    // The touch leads back to the start, which the character has been leaving for a second, so
    // ending near it shows that it turned round. The target is released before the game runs on,
    // while this walk has only just been ordered.
    Controller().TouchGround(Me().OnScreen(TroskUtil::GetGroundPosition(start)).point);
    // Somebody else has picked it up.
    Controller().ReleaseTarget(thing);
    Me().Wait(3);
    EXPECT_LT(DistanceXZ(Hero().Position(), start), 0.7f);
}

TEST_F(WalkingTest, ARefusedStepPutsTheCharacterBack) {
    Vector3 start = Hero().Position();
    Controller().CommandMove(eMoveMethod::Normal, start + Vector3{-10, 0, 0});
    Me().Wait(0.5);
    // The answer carries the place to return to, here the start, although the character has walked
    // on for half a second.
    servers->game.Notify(SC_UserMove{ePacketCommonResult::InternalError, {start, 90}});
    Me().Wait(0.2);
    EXPECT_LT(DistanceXZ(Hero().Position(), start), 0.01f);
    EXPECT_TRUE(Hero().Loco.IsStop());
    EXPECT_EQ(Controller().currentState(), ZonePlayer::eState::Idle);
}

TEST_F(WalkingTest, WhoeverMayNotMoveStaysAndIsTold) {
    Vector3 start = Hero().Position();
    Hero().restrict = eRestrictionFlag::Stun;
    Controller().CommandMove(eMoveMethod::Normal, start + Vector3{-10, 0, 0});
    Me().Hold(Key::W, 0.5);
    // Compared for exact equality, since neither the command nor the held key may bring about even
    // one small step.
    EXPECT_EQ(Hero().Position(), start);
    AwaitText("SystemMessage_Abnormal_Disable");
}

}
}
