/*
 * Fires shots from a scripted action and follows them through the flying list of the
 * ProjectileManager until they land, miss or are cleared away. Shoot installs the script, sets up
 * shooter and target and fires; ShootAgain repeats the shot with the same two. Confirm stands in
 * for the server's word on the hit, without which a shot waits at its target. Most expected times
 * are distance divided by speed, measured in fixed steps.
 */
#include <cmath>

#include "client/combat/ProjectileManager.h"
#include "client/combat/action/AttackEvents.h"
#include "client/core/GameSteps.h"
#include "client/zone/visual/ChainEffectObject.h"
#include "tests/client/combat/FightWorld.h"

namespace vanta {
namespace {

class ProjectileTest : public FightWorld {
protected:
    // Shoots at someone who stands that far before the player's knight.
    void Shoot(const std::string& attributes, float distance = 6, const char* type = "AttackRange") {
        // The script of the class is shared and kept, so without this a second call in one test
        // would still shoot with the attributes of the first.
        ActionDataManager::Instance().ClearSharedDataAll();
        pc = KnightWith(Action("Shot", "", Format("<FrameEvent Type='{0}' Frame='0' {1}/>", type, attributes)));
        target = StandAt({0, 0, distance});
        pc->TargetRef.Set(target);
        ShootAgain();
    }
    void ShootAgain() {
        Play(pc, "Shot");
        // One step lets the event at frame 0 fire, so the shot is in the list when this returns.
        run.Step(Clock::FixedStep);
    }

    static const std::vector<ShootElement*>& Flying() { return ProjectileManager::Instance().Flying(); }

    // In seconds.
    double UntilLanded() {
        // Gives up after 20 s, so a shot that never lands fails the test instead of hanging it.
        double start = Clock::RealTime();
        while (!Flying().empty() && Clock::RealTime() < start + 20) run.Step(Clock::FixedStep);
        return Clock::RealTime() - start;
    }

    void Confirm(int32_t flags = 0) { ProjectileManager::Instance().SetAttackElement(pc->zId, Code("Shot"), 0, flags); }

    Ref<ZoneCharacterPC> pc;
    Ref<ZoneCharacterPC> target;
};

const std::string Arrow = Format(
    "AttackRange='9' AttackSpeed='10' BowEffectLoop='True' BowEffectDuration='0.5' BowEffectFile='{0}' "
    "EndEffectFile='{1}' ReactDirType='Front' ReactDistance='2' DamageVelocity='10' ",
    Glow, Sparks);

TEST_F(ProjectileTest, AnArrowFliesToItsTargetAndEndsAsTheServerSays) {
    Shoot(Arrow);
    run.Run(0.2);
    ASSERT_EQ(Flying().size(), 1u);
    ASSERT_EQ(Effects().size(), 1u);
    Vector3 shown = Effects()[0]->Object().Position();
    EXPECT_EQ(shown, Flying()[0]->vecNowPosition);
    // At speed 10 the arrow covers 2 units in 0.2 s, and a little more for the step in ShootAgain.
    EXPECT_NEAR(shown.z, 2.2f, 0.5f);
    EXPECT_GT(shown.y, 0.5f);

    Confirm();
    // The 6 units take 0.6 s, of which 0.2 have passed.
    EXPECT_NEAR(UntilLanded(), 0.4, 0.1);
    run.Run(0.1);
    // The arrow fades, and its impact is seen.
    EXPECT_EQ(Effects().size(), 2u);
    run.Run(1);
    EXPECT_EQ(Effects().size(), 1u);
    // The server would say where it is pushed.
    EXPECT_EQ(target->Position().z, 6);

    // One that the server forgets waits as long as its effect lasts.
    ShootAgain();
    // The flight of 0.6 s, then the BowEffectDuration of 0.5 s spent waiting for the word that
    // does not come.
    EXPECT_NEAR(UntilLanded(), 0.6 + 0.5, 0.1);
    ShootAgain();
    run.Run(0.1);
    // The shot goes with its shooter, even in mid-flight.
    pc->Despawn(0);
    run.Run(0.1);
    EXPECT_TRUE(Flying().empty());
}

TEST_F(ProjectileTest, AnEffectThatLoadsTooLateIsNotSeen) {
    // Holds back the effects but not the shots. The first shot lands and the second is cleared
    // with the zone before loading goes on, and neither effect may appear afterwards.
    content.Faults().Hold("Skill/");
    Shoot(Arrow);
    Confirm(static_cast<int32_t>(eBattleDamageActionFlag::Miss));
    UntilLanded();
    ShootAgain();
    run.Run(0.1);
    ClearZone::Run({});
    EXPECT_TRUE(Flying().empty());
    content.Faults().LetGo("Skill/");
    run.Run(0.3);
    EXPECT_TRUE(Effects().empty());
}

TEST_F(ProjectileTest, AnArcRisesAndFallsOnIfItMisses) {
    Shoot("AttackRange='9' AttackSpeed='10' AttackHeight='2'", 8);
    const ShootElement& arrow = *Flying().at(0);
    float highest = 0;
    // Steps aside after the shot, which keeps to its old course and passes the place where the
    // target stood.
    target->SetPosition({5, 0, 8});
    // The list is checked first, so the arrow is not read once nothing flies.
    while (!Flying().empty() && arrow._fSumRange < 8) {
        run.Step(Clock::FixedStep);
        highest = std::max(highest, arrow.vecNowPosition.y - arrow.vecStartPosition.y);
    }
    EXPECT_NEAR(highest, 2, 0.2f);
    float height = arrow.vecNowPosition.y;
    run.Run(0.1);
    EXPECT_LT(arrow.vecNowPosition.y, height);
    // A miss flies on to 13.5 units, one and a half times the range of 9. From 8 that leaves 0.55
    // s, less the 0.1 s just run.
    EXPECT_NEAR(UntilLanded(), (13.5 - 8) / 10 - 0.1, 0.1);
}

TEST_F(ProjectileTest, RaysSpread) {
    struct Case {
        const char* attributes;
        std::vector<float> angles, starts;
    };
    // The angle is that of the whole fan: three rays over 30 degrees are 15 apart. ArrayShot takes
    // the same value as a width and sends its rays side by side. One ray alone goes straight
    // ahead, and Single ignores the count.
    const Case cases[] = {{"FireType='MultiShot' RayCount='3' RayAngle='30'", {-15, 0, 15}, {0, 0, 0}},
                          {"FireType='ArrayShot' RayCount='3' RayAngle='2'", {0, 0, 0}, {-1, 0, 1}},
                          {"FireType='MultiShot' RayCount='1' RayAngle='30'", {0}, {0}},
                          {"FireType='Single' RayCount='3' RayAngle='30'", {0}, {0}}};
    for (const Case& each : cases) {
        Shoot(Format("AttackRange='9' AttackSpeed='10' {0}", each.attributes));
        ASSERT_EQ(Flying().size(), each.angles.size()) << each.attributes;
        for (size_t i = 0; i < Flying().size(); ++i) {
            EXPECT_NEAR(GetAngle(Flying()[i]->vecDirection), each.angles[i], 0.1f) << each.attributes;
            EXPECT_NEAR(Flying()[i]->vecStartPosition.x, each.starts[i], 0.01f) << each.attributes;
        }
        // Rays still in the air would be counted with those of the next case.
        ProjectileManager::Instance().Clear();
    }
    Shoot("AttackRange='9' AttackSpeed='10' FireType='Shotgun' RayCount='5' RayAngle='20'", 5);
    for (const ShootElement* ray : Flying()) {
        EXPECT_NEAR(Distance(ray->vecStartPosition, ray->vecEndPosition), 15, 0.01f);
        EXPECT_LE(std::abs(GetAngle(ray->vecDirection)), 20.1f);
    }
    ProjectileManager::Instance().Clear();
    Shoot("AttackRange='9' AttackSpeed='10' FireType='Shotgun' RayCount='2000000000'");
    // The count comes from the script and is capped, so an absurd number cannot flood the world.
    EXPECT_EQ(Flying().size(), 100u);
}

TEST_F(ProjectileTest, AChainStretchesFromHandToTarget) {
    Shoot("AttackFrame='15' MaxRange='100' Duration='1' ChainEffectFile='Skill/Wizard/FX_Chain_EF01.prefab'", 6,
          "ChainEffect");
    run.Run(0.25);
    ASSERT_EQ(Flying().size(), 1u);
    // The chain needs 15 / 30 = 0.5 s to reach the target, so after half of that it is half way
    // along the 6 units.
    EXPECT_NEAR(Flying()[0]->vecNowPosition.z, 3, 0.5f);
    run.Run(0.3);
    EXPECT_TRUE(Flying()[0]->_hitted);
    // The target moves after the hit, and the end of the chain has to go with it while the start
    // stays at the shooter.
    target->SetPosition({2, 0, 6});
    run.Run(0.3);
    ASSERT_EQ(Effects().size(), 1u);
    Ref<ChainEffectObject> chain = Effects()[0]->Object().Get<ChainEffectObject>();
    EXPECT_NEAR(chain->StartChain->Position().z, 0, 0.01f);
    EXPECT_LT(Distance(chain->EndChain->Position(), target->Model()->FindBone("Bip001")->Position()), 0.2f);
    // The Duration of 1 s counts from the shot, not from the hit: 0.85 s have been run.
    EXPECT_NEAR(UntilLanded(), 0.15, 0.1);
}

}
}
