/*
 * Checks how a character moves: path and directional moves, speed, the effect of skills on
 * walking, and corrections of its place. Two positions matter throughout: Position() is the
 * logical one on the flat plane, and Object().Position() is the shown one, which lies on the
 * ground and glides after it. A character runs 5 units a second here, from which most expected
 * distances follow. All but the village test use the uniform map that the fixture draws.
 */
#include <cmath>

#include "client/core/util/ClientPathUtil.h"
#include "client/core/util/Ground.h"
#include "tests/Near.h"
#include "tests/client/CharacterWorld.h"
#include "tests/client/DrawnGround.h"
#include "tests/client/combat/Scripts.h"

namespace vanta {
namespace {

using enum ePathfindMethod;

class CharacterMovementTest : public CharacterWorld {
protected:
    // 54 rows of 54 equal cells, so nothing bends a path and distances can be worked out by hand.
    CharacterMovementTest() { LoadDrawnGround(std::vector<std::string>(54, std::string(54, '.'))); }

    ActorSyncPacket ActorAt(Vector3 position) {
        ActorSyncPacket actor = characters.Actor(Knight);
        actor.characterPacket.position = {position, 0};
        return actor;
    }
};

TEST_F(CharacterMovementTest, ACharacterRunsOverHillsAtItsSpeedAndStandsAtTheEnd) {
    ASSERT_TRUE(content.LoadScene("Sample/Village.scene").Wait());
    Ref<ZoneCharacterPC> pc = Stand(ActorAt({42, 0, 12}));
    Vector3 start = pc->Object().Position();
    // The height of the goal is dropped: the logical position ends at y 0, not 9.
    ASSERT_TRUE(pc->MoveDest({42, 9, 42}, PathFind));
    for (double frame : {1.0 / 60, 0.08, 1.0 / 144, 0.2}) {
        Vector3 before = pc->Position();
        // Rounded, since 1.2 / 0.08 may fall just below 15 and would lose a step when cut off.
        // Every frame length thus covers about 1.2 seconds, or 6 units.
        for (int i = 0; i < std::lround(1.2 / frame); ++i) {
            run.Step(frame);
            Vector3 shown = pc->Object().Position();
            TroskUtil::Ground ground = TroskUtil::GetGround(shown);
            EXPECT_NEAR(shown.y, ground.position.y, 0.001f);
            ExpectNear(pc->Object().Child("FX_DecalShadow")->Up(), ground.normal, 0.01f);
            // The shown place may trail by less than a tenth of a second of running, 0.5 units at
            // speed 5.
            EXPECT_LT(DistanceXZ(shown, pc->Position()), 0.1f * pc->Loco.Speed);
        }
        EXPECT_NEAR(Distance(before, pc->Position()), 6, 0.11f) << "in frames of " << frame;
        EXPECT_EQ(Playing(pc), "RUN");
    }
    // Four legs of 6 units leave 6 of the 30, which take 1.2 seconds more.
    run.Run(2);
    EXPECT_EQ(Playing(pc), "WAIT");
    ExpectNear(pc->Position(), {42, 0, 42}, 0.01f);
    EXPECT_GT(pc->Object().Position().y, start.y + 2);
}

TEST_F(CharacterMovementTest, ANewOneJumpsUntilItHasBeenShown) {
    Ref<ZoneCharacterPC> pc = characters.Spawn(ActorAt({5, 0, 5}), true);
    // False tells that no walk began: the position is the goal at once.
    EXPECT_FALSE(pc->MoveDest({9, 0, 5}, PathFind));
    EXPECT_EQ(pc->Position(), (Vector3{9, 0, 5}));
    EXPECT_TRUE(pc->MoveDest({1, 0, 0}, Directional));
    run.Run(0.5);
    EXPECT_TRUE(pc->MoveDest({20, 0, 5}, PathFind));
    run.Run(0.2);
    // From 9, the directional move adds 1 and 0.2 seconds at speed 5 add another 1, which makes
    // 11.
    EXPECT_NEAR(pc->Position().x, 11, 0.2f);
}

TEST_F(CharacterMovementTest, ThePlayersOwnStandsStillForASkillUnlessThatIsADash) {
    std::string script = R"(
        <Action AnimationName="pc_knight_wait" EndFrame="91">WAIT<ActionEnd>WAIT</ActionEnd></Action>
        <Action AnimationName="pc_knight_cast" EndFrame="31" SkillBaseKey="1003">Strike<ActionEnd>WAIT</ActionEnd></Action>
        <Action AnimationName="pc_knight_cast" EndFrame="31" SkillBaseKey="1004">Dash<ActionEnd>WAIT</ActionEnd>
            <FrameEvent Type="AttackMove" Frame="1"/></Action>)";
    // Has to be written before the character is made, which reads its actions from this path.
    Write(ClientPathUtil::GetReleasePath_Action("Knight"), ToBytes(*FromXML(script)));
    Ref<ZoneCharacterPC> mine = Stand(Mine(ActorAt({5, 0, 5})));
    // Given once for all cases. Strike merely holds the walk up, as Dash goes on without a new
    // order. At 5 units a second, 0.2 seconds make the expected 1.
    ASSERT_TRUE(mine->MoveDest({5, 0, 50}, PathFind));
    struct Case {
        const char* action;
        float way;
    };
    for (const Case& each : {Case{"WAIT", 1}, Case{"Strike", 0}, Case{"Dash", 1}}) {
        SampleCharacters::Play(*mine, each.action);
        float before = mine->Position().z;
        run.Run(0.2);
        EXPECT_NEAR(mine->Position().z - before, each.way, 0.01f) << each.action;
    }
}

TEST_F(CharacterMovementTest, ANewSpeedCountsAtOnce) {
    Ref<ZoneCharacterPC> mine = Stand(Mine(ActorAt({5, 0, 5})));
    mine->MoveDest({5, 0, 50}, PathFind);
    run.Run(1);
    mine->CharacterStatus.SetForceValue(eStatType::IncreaseMoveSpeedPer, 1);
    mine->RefreshMoveSpeed();
    run.Run(1);
    // 5 to start with, 5 in the first second, then 10 at doubled speed: 20, with no new MoveDest.
    EXPECT_NEAR(mine->Position().z, 20, 0.3f);
}

TEST_F(CharacterMovementTest, ItsObjectGlidesToACorrectedPlaceAndJumpsToAFarOne) {
    Ref<ZoneCharacterPC> pc = Stand(ActorAt({5, 0, 5}));
    // A correction by 2 units is glided over, one by 33 is jumped.
    pc->SetPosition({7, 0, 5});
    EXPECT_LT(pc->Object().Position().x, 6.5f);
    run.Run(0.5);
    EXPECT_NEAR(pc->Object().Position().x, 7, 0.02f);
    pc->SetPosition({40, 0, 5});
    EXPECT_EQ(pc->Object().Position().x, 40);

    pc->MoveDest({5, 0, 5}, PathFind);
    // A place that is not a number is refused: the last good one stays and the walk ends.
    pc->SetPosition({std::nanf(""), 0, 5});
    EXPECT_EQ(pc->Position(), (Vector3{40, 0, 5}));
    EXPECT_TRUE(pc->Loco.IsStop());
}

TEST_F(CharacterMovementTest, AWeaponThatIsDrawnOnTheWayIsSeen) {
    Ref<ZoneCharacterPC> pc = Stand(ActorAt({5, 0, 5}));
    pc->MoveDest({5, 0, 50}, PathFind);
    run.Run(0.1);
    pc->SetBattleState(eBattleState::Battle);
    run.Run(0.25);
    // The drawing shows at full weight while the legs keep running, and gives way to RUNBATTLE
    // when it is over.
    EXPECT_EQ(Clip(pc, "pc_knight_draw")->weight, 1);
    run.Run(1);
    EXPECT_FALSE(Clip(pc, "pc_knight_draw")->enabled);
    EXPECT_EQ(Playing(pc), "RUNBATTLE");
}

}
}
