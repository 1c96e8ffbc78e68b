/*
 * Checks what the events of an action do once they are due: how long damage waits, how a hit halts
 * and pushes, where effects appear and whom an attack reaches without a server. Some tests play
 * the action and step the world; others take the event out of the script with EventOf and hand it
 * to the BattleCharacterControl, which acts on it directly.
 */
#include "client/combat/SkillScopeDraw.h"
#include "client/combat/action/AttackEvents.h"
#include "client/platform/options/VantaOptions.h"
#include "engine/graphics/Mesh.h"
#include "engine/world/MeshRenderer.h"
#include "tests/client/combat/FightWorld.h"

namespace vanta {
namespace {

class FrameEventTest : public FightWorld {
protected:
    template <class Record = FrameEventAttackNormal>
    static const Record* EventOf(const Ref<ZoneCharacterPC>& pc, std::string_view action, size_t index = 0) {
        // The event belongs to the script and is not copied. An index past its events throws, so a
        // mistake in a test's script shows at once.
        return pc->BattleControl()->FindActionChart(Code(action))->lstFrameEvent.at(index)->As<Record>();
    }
};

TEST_F(FrameEventTest, AHitWaitsUntilTheAttackerHasComeToIt) {
    Ref<ZoneCharacterPC> pc =
        KnightWith(Action("Slash", "SkillBaseKey='1003'", "<FrameEvent Type='AttackNormal' Frame='20'/>") +
                   "<Action AnimationName='pc_knight_cast' EndFrame='31' SkillBaseKey='1004'>Once"
                   "<FrameEvent Type='AttackNormal' Frame='10'/><ActionEnd>Twice</ActionEnd></Action>" +
                   Action("Twice", "", "<FrameEvent Type='AttackNormal' Frame='15'/>"));
    BattleCharacterControl& control = *pc->BattleControl();
    const FrameEvent& late = *EventOf(pc, "Twice");
    // Nothing that leads to the event is playing yet, so there is nothing to wait for.
    EXPECT_EQ(control.GetCalcDamageWaitTime(late, 0), 0);
    Play(pc, "Slash");
    run.Run(0.3);
    float now = static_cast<float>(control.AniInfo().CurrentFrame());
    // The wait is what is left of the action up to the event, at 30 frames a second: a count near
    // 10 leaves about 0.4 s until 21.
    EXPECT_NEAR(control.GetCalcDamageWaitTime(*EventOf(pc, "Slash"), 1), (21 - now) / 30, 1e-4f);
    EXPECT_EQ(control.GetCalcDamageWaitTime(late, 0), 0);

    Play(pc, "Once");
    run.Run(0.3);
    now = static_cast<float>(control.AniInfo().CurrentFrame());
    // The event lies in the action that follows, so the rest of Once is added to the 15 / 30 = 0.5
    // s that Twice needs to reach it, about 1.2 s together.
    EXPECT_NEAR(control.GetCalcDamageWaitTime(late, 0), (31 - now) / 30 + 0.5f, 1e-4f);
    run.Run(0.3);
    // After 0.6 s the event at frame 10 has passed, and the wait is 0 rather than negative.
    EXPECT_EQ(control.GetCalcDamageWaitTime(*EventOf(pc, "Once"), 0), 0);
}

TEST_F(FrameEventTest, AHitHaltsTheAttackerAndPushesTheTarget) {
    Ref<ZoneCharacterPC> pc = KnightWith(Action("Slash", "",
                                                Format("<FrameEvent Type='AttackNormal' Frame='6' DelayFrame='9' "
                                                       "AttackEffect='{0}' ReactDirType='Front' "
                                                       "ReactDistance='2' DamageVelocity='10'/>",
                                                       Sparks)));
    Ref<ZoneCharacterPC> target = StandAt({0, 0, 3});
    const FrameEventAttackNormal* hit = EventOf(pc, "Slash");
    BattleCharacterControl& control = *pc->BattleControl();
    Vector3 pushed = control.GetReactTargetPosition(*hit, *target, {0, 0, 1});
    // The target stands at z = 3 and is pushed by the ReactDistance of 2 along the given
    // direction.
    EXPECT_EQ(pushed, Vector3(0, 0, 5));

    double start = Clock::RealTime();
    Play(pc, "Slash");
    // Frame 6 is reached after 6 / 30 = 0.2 s. The test then plays the server's part and reports
    // the hit itself.
    run.Run(0.2);
    ASSERT_TRUE(control.Act_AttackEffect(*target->BattleControl(), hit, 0, pushed));
    run.Run(0.1);
    ASSERT_EQ(Effects().size(), 1u);
    EXPECT_LT(Distance(Effects()[0]->Object().Position(), target->BattleControl()->Center()), 1.5f);
    run.Run(0.4);
    // 0.7 s have passed since the start, but the hit has halted the clip for 9 / 30 = 0.3 s, so it
    // stands at 0.4.
    EXPECT_NEAR(Clip(pc, "pc_knight_cast")->time, 0.4, 0.07);
    EXPECT_NEAR(target->Object().Position().z, 5, 0.1f);
    while (Playing(pc) == "Slash" && Clock::RealTime() < start + 10) run.Step(0.02);
    // The same halt makes the action of one second last 1.3 s.
    EXPECT_NEAR(Clock::RealTime() - start, 1.3, 0.025);
}

TEST_F(FrameEventTest, EffectsAreWhereTheScriptPutsThemUnlessThePlayerHidesThoseOfOthers) {
    auto effect = [](const char* attributes) {
        return Format("<FrameEvent Type='Effect' Frame='0' Duration='5' EffectFile='{0}' {1}/>", Glow, attributes);
    };
    Ref<ZoneCharacterPC> pc = KnightWith(Action("Held", "", effect("Bone='Weapon_Bone_R' TrackingPosition='True'")) +
                                         Action("Left", "", effect("LocalPosition='1 0 2' Scale='2 2 2'")));
    auto play = [&](const Ref<ZoneCharacterPC>& caster, const char* action) {
        // Effects of the play before would otherwise be counted again.
        EffectManager::Instance().ClearEffectPools(false);
        Play(caster, action);
        run.Run(0.3);
        return Effects();
    };
    std::vector<Ref<EffectComponent>> seen = play(pc, "Held");
    ASSERT_EQ(seen.size(), 1u);
    EXPECT_LT(Distance(seen[0]->Object().Position(), pc->Model()->FindBone("Weapon_Bone_R")->Position()), 0.1f);
    seen = play(pc, "Left");
    ASSERT_EQ(seen.size(), 1u);
    // The caster stands at the origin, so the local position is also the one in the world.
    EXPECT_LT(Distance(seen[0]->Object().Position(), {1, 0, 2}), 0.01f);
    EXPECT_EQ(seen[0]->Object().Scale(), Vector3(2, 2, 2));

    Ref<ZoneCharacterPC> other = StandAt({0, 0, 5});
    EXPECT_EQ(play(other, "Left").size(), 1u);
    VantaOptions::showing.SetShowingFlag(eShowingFlag::Showing_OtherEffect, false);
    EXPECT_EQ(play(other, "Left").size(), 0u);
    // The flag hides the effects of others only; the player's own knight still shows his.
    EXPECT_EQ(play(pc, "Left").size(), 1u);
    // The options are static and would carry the change into the tests that follow.
    VantaOptions::showing.SetShowingFlag(eShowingFlag::Showing_OtherEffect, true);
}

TEST_F(FrameEventTest, WithoutAServerAHitStrikesWhomItsAreaReaches) {
    // Adds Offline to the flags of an ordinary character, and so its own hits decide whom they
    // strike.
    struct Puppet : ZoneCharacterPC {
        eLoadLevelFlag GetLoadLevelFlag() const override {
            return BitFlag::Of(ZoneCharacterPC::GetLoadLevelFlag(), eLoadLevelFlag::Offline);
        }
    };
    std::string area = "ScopePosType='Self' ScopeType='Fan' ScopeRange='92' AttackRange='3' ";
    // Called for the script alone: the knight it returns is not used, but the puppet and the
    // target spawned below have the same class.
    KnightWith(Action("Slash", "",
                      Format("<FrameEvent Type='AttackNormal' Frame='0' {0} AttackEffect='{1}'/>", area, Sparks)) +
               "<Action AnimationName='pc_knight_draw' EndFrame='10'>DAMAGE<ActionEnd>WAIT</ActionEnd></Action>" +
               Action("Leap", "", "<FrameEvent Type='AttackMove' Frame='0' ActDestType='Back' MoveVelocity='20'/>"));
    Ref<Puppet> puppet = characters.Spawn<Puppet>(characters.Actor(Knight));
    Ref<ZoneCharacterPC> target = StandAt({0, 0, 5});
    puppet->TargetRef.Set(target);
    BattleCharacterControl& control = *puppet->BattleControl();
    const FrameEventAttackNormal& slash = *EventOf(puppet, "Slash");
    // The area reaches 3 units. The miss at 5 comes first, so the one effect counted afterwards
    // cannot be left over from an earlier hit.
    for (auto [distance, effects] : {std::pair(5, 0u), std::pair(3, 1u)}) {
        target->SetPosition({0, 0, static_cast<float>(distance)});
        // Carries out the event without playing its action, so no frame has to be reached.
        control.FEExecute_Tool(slash);
        run.Run(0.2);
        EXPECT_EQ(Effects().size(), effects) << distance;
    }
    // No step is run before the check, so the leap has to place the puppet at once. It ends where
    // the two bodies touch, in front of the target by both radii.
    control.FEExecute_Tool(*EventOf<FrameEventAttackMove>(puppet, "Leap"));
    // The target looks away from it.
    EXPECT_NEAR(puppet->Position().z, 3 - puppet->Radius() - target->Radius(), 0.01f);

    Ref<SceneObject> shown = SkillScopeDraw::CreateSkillScopeDraw(slash, {1, 0, 0}, {1, 0, 5}, {0, 0, 1}, 2);
    // The fan consists of 19 triangles that share no corners.
    EXPECT_EQ(shown->Get<MeshRenderer>()->GetMesh()->VertexCount(), 19 * 3);
    EXPECT_EQ(shown->Position(), Vector3(1, 0, 0));
    run.Run(1.1);
    // The reference turns false once its object is gone, so the drawing has removed itself.
    EXPECT_FALSE(shown);
}

}
}
