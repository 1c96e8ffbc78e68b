/*
 * Plays scripted actions on knights in a stepped world and checks when an action ends, what
 * follows it and what it refuses to give way to. A test usually installs its own script with
 * KnightWith, starts an action with Play, advances the clocks through run and then asks Playing
 * for the current action. Branches also depend on the input flags of the one ZonePlayer, which the
 * characters of a test share, so those flags have to be set at the right moment between the steps.
 */
#include "client/player/ZonePlayer.h"
#include "tests/client/combat/ScriptedWorld.h"

namespace vanta {
namespace {

using namespace ActionConstants;

// Gives the tests the length of an action and direct access to the player's input.
class ChartPlayTest : public ScriptedWorld {
protected:
    // The seconds until it has given way to another.
    double Length(const Ref<ZoneCharacterPC>& pc, std::string_view action) {
        // The world advances 0.02 s at a time, so a result can be late by about one step; the
        // callers allow 0.025. An action that never gives way ends the loop after 10 s and fails
        // by its length instead of hanging.
        double start = Clock::RealTime();
        Play(pc, action);
        while (Playing(pc) == action && Clock::RealTime() < start + 10) run.Step(0.02);
        return Clock::RealTime() - start;
    }

    // A reference into the singleton: writing to it is the player's input, and reading it shows
    // whether a branch has used that input up.
    int64_t& input = ZonePlayer::Instance().NowInputStateFlag;
};

TEST_F(ChartPlayTest, EventsComeOnceAtTheirFramesAndTheServersEvenAfterTheEnd) {
    Ref<ZoneCharacterPC> pc = KnightWith(Action("Hit", "StartFrame='0'", R"(
        <FrameEvent Type="EffectRemove" Frame="0" ID="1" EffectFile="Glow"/>
        <FrameEvent Type="Effect" Frame="15" ID="3" NeedID="2"/>
        <FrameEvent Type="AttackNormal" Frame="12" ID="2"/>
        <FrameEvent Type="Effect" Frame="16" ID="4" NeedID="1"/>
        <FrameEvent Type="Effect" Frame="50" ID="5"/>
        <FrameEvent Type="AttackRange" Frame="50" ID="6"/>
        <FrameEvent Type="AttackRange" ID="7" Frame="20" AllFrame="True"/>)"));
    // Lists the events in the order in which the chart keeps them, not in that of their frames: 3
    // stands before 2 although it comes three frames later.
    auto came = [&] {
        std::string ids;
        for (const FEExecutionInfo& info : pc->BattleControl()->ActiveChart()._lstFEExecuteInfo) {
            if (info._executed) ids += Format("{0} ", info._frameEvent->_id);
        }
        return ids;
    };
    // Just before WAIT begins.
    std::string atEnd;
    // The check for Hit keeps the end of another action from overwriting the list.
    pc->BattleControl()->OnActionFinal = [&] {
        if (Playing(pc) == "Hit") atEnd = came();
    };
    // The second round shows that a new start forgets which events have already come.
    for (int round = 0; round < 2; ++round) {
        Play(pc, "Hit");
        run.Run(0.3);
        // About frame 10 of the action. Event 7 is marked AllFrame and has come although its own
        // frame is 20.
        EXPECT_EQ(came(), "1 7 ");
        run.Run(0.6);
        // Event 3 asks for 2, which came at frame 12, and so it follows at 15. Event 4 asks for 1
        // and stays out.
        EXPECT_EQ(came(), "1 3 2 7 ");
        run.Run(0.3);
        // Both 5 and 6 lie at frame 50, beyond the end; the attack is made up for when the action
        // ends, the effect is dropped. The exchange empties the list, so the second round cannot
        // pass on the result of the first.
        EXPECT_EQ(std::exchange(atEnd, {}), "1 3 2 6 7 ");
        EXPECT_EQ(Playing(pc), "WAIT");
    }
}

TEST_F(ChartPlayTest, AChartEndsByTheRealClock) {
    Ref<ZoneCharacterPC> pc =
        KnightWith(Action("Plain") + Action("Late", "StartFrame='15'") + Action("Twice", "AnimationSpeed='2'") +
                   Action("Hastened", "SkillBaseKey='1003' AddSpeedRate='Attack'"));
    pc->CharacterStatus.SetForceValue(eStatType::IncreaseAttackSpeedPer, 0.25f);
    // Late starts 15 frames in, which takes 15 / 30 = 0.5 s off the second. Hastened has 25
    // percent more attack speed, which gives 1 / 1.25 = 0.8 s.
    const std::pair<const char*, double> cases[] = {{"Plain", 1}, {"Late", 0.5}, {"Twice", 0.25}, {"Hastened", 0.8}};
    for (auto [action, seconds] : cases) EXPECT_NEAR(Length(pc, action), seconds, 0.025) << action;

    Play(pc, "Plain");
    // The whole second passes on the real clock at once, without frames in between, and the single
    // step after it has to end the action.
    Clock::StepReal(1);
    run.Step();
    EXPECT_EQ(Playing(pc), "WAIT");
}

TEST_F(ChartPlayTest, NotEveryActionGivesWay) {
    Ref<ZoneCharacterPC> pc = Stand(characters.Actor(Knight));
    struct Case {
        const char *playing, *asked;
        bool starts;
    };
    // An action that is asked for again starts anew if it is DAMAGE but not if it is RUN. Attack1
    // gives way to WAIT but not to RUN.
    const Case cases[] = {{"WAIT", "RUN", true},        {"RUN", "RUN", false},      {"Attack1", "RUN", false},
                          {"Attack1", "WAIT", true},    {"DAMAGE", "DAMAGE", true}, {"DEAD", "WAIT", false},
                          {"GROGGY", "Attack1", false}, {"WAIT", "Unknown", false}};
    for (const Case& each : cases) {
        // This start has to succeed whatever the case before has left behind, such as the DEAD
        // that has just refused WAIT. The request below passes false and may be turned down, which
        // Play reports as 0.
        Play(pc, each.playing);
        EXPECT_EQ(Play(pc, each.asked, false) != 0, each.starts) << each.playing << " " << each.asked;
        EXPECT_EQ(Playing(pc), each.starts ? each.asked : each.playing);
    }
    Play(pc, "DEAD");
    run.Run(4);
    EXPECT_EQ(Playing(pc), "DEAD");
    // The head is near the ground, so the body still lies there after four seconds and has not
    // gone back to standing.
    EXPECT_LT(pc->Model()->FindBone(eCacheBoneType::Head)->Position().y, 0.4f);
}

TEST_F(ChartPlayTest, StandingAndRunningSuitTheStance) {
    using enum eAniFlag;
    Ref<ZoneCharacterPC> pc = Stand(characters.Actor(Knight));
    struct Case {
        eAniFlag flags;
        const char *asked, *started;
    };
    // The flags decide which form of standing or running starts, whichever form was asked for.
    // Bare hands in battle have a stance of their own but run as usual, and a rider does not even
    // attack.
    const Case cases[] = {{IsRide, "Attack1", "RIDE"},
                          {BitFlag::Of(IsBattle, IsBareHands), "WAITSMALL", "BAREHANDWAITBATTLE"},
                          {BitFlag::Of(IsBattle, IsBareHands), "RUN", "RUN"},
                          {IsBattle, "WAIT", "WAITBATTLE"},
                          {IsBattle, "RUN", "RUNBATTLE"},
                          {IsEquipSmall, "WAITBATTLE", "WAITSMALL"},
                          {None, "WAITSMALL", "WAIT"},
                          {None, "RUNBATTLE", "RUN"}};
    for (const Case& each : cases) {
        pc->SetAniTrigger(each.flags, true);
        EXPECT_EQ(Play(pc, each.asked), Code(each.started)) << each.started;
        // Cleared again so that the flags of one case do not add to those of the next.
        pc->SetAniTrigger(each.flags, false);
    }
}

TEST_F(ChartPlayTest, AWeaponIsDrawnOnTheSpotOrOverTheRun) {
    Ref<ZoneCharacterPC> standing = Stand(characters.Actor(Knight));
    standing->SetBattleState(eBattleState::Battle);
    EXPECT_EQ(Playing(standing), "WEAPONOUT");

    Ref<ZoneCharacterPC> drawing = Stand(characters.Actor(Knight));
    Ref<ZoneCharacterPC> running = Stand(characters.Actor(Knight));
    // Nothing was run explicitly since WEAPONOUT; bringing up the two others has taken long enough
    // for the drawing to end.
    EXPECT_EQ(Playing(standing), "WAITBATTLE");
    // The second runner never draws and serves as the measure: both run in step, so a difference
    // in their bones comes from the drawing.
    for (const auto& pc : {drawing, running}) SampleCharacters::SetRunning(*pc, true);
    run.Run(0.3);
    drawing->SetBattleState(eBattleState::Battle);
    run.Run(0.2);
    auto bone = [](const Ref<ZoneCharacterPC>& pc, const char* name) {
        return pc->Model()->FindBone(name)->Position();
    };
    // The feet keep to the run while the hand leaves it, so the drawing covers only a part of the
    // body.
    EXPECT_LT(Distance(bone(drawing, "Foot_R"), bone(running, "Foot_R")), 0.001f);
    EXPECT_GT(Distance(bone(drawing, "Hand_L"), bone(running, "Hand_L")), 0.05f);

    run.Run(0.5);
    EXPECT_EQ(Playing(drawing), "RUNBATTLE");
    EXPECT_FALSE(Clip(drawing, "pc_knight_draw")->enabled);
    // The stance outlasts the run: stopping leads to the battle form of standing.
    SampleCharacters::SetRunning(*drawing, false);
    EXPECT_EQ(Playing(drawing), "WAITBATTLE");
}

TEST_F(ChartPlayTest, NoChangeOfActionJerksTheBody) {
    Ref<ZoneCharacterPC> pc = Stand(characters.Actor(Knight));
    Ref<SceneObject> hand = pc->Model()->FindBone("Hand_L");
    // The greatest distance that the hand covers within one frame of 1/60 s. A change of action
    // without blending would show as one large step.
    auto widestStep = [&](int frames) {
        float widest = 0;
        while (frames-- > 0) {
            Vector3 before = hand->Position();
            run.Step(1.0 / 60);
            widest = std::max(widest, Distance(before, hand->Position()));
        }
        return widest;
    };
    EXPECT_LT(widestStep(200), 0.01f);
    SampleCharacters::SetRunning(*pc, true);
    // Measures before it changes the state, so the first pass covers the start of the run and each
    // later one the change before it. The last change is covered after the loop.
    for (eBattleState state : {eBattleState::Battle, eBattleState::Normal, eBattleState::Battle}) {
        EXPECT_LT(widestStep(85), 0.1f);
        pc->SetBattleState(state);
    }
    EXPECT_LT(widestStep(85), 0.1f);
}

TEST_F(ChartPlayTest, WhatFollowsCanBeForcedOrQueued) {
    Ref<ZoneCharacterPC> pc = KnightWith(Action("A") + Action("B") + Action("C"));
    BattleCharacterControl& control = *pc->BattleControl();
    control.OnActionEnd = Noting("end");
    // Given while the knight still stands, yet it waits for the end of the next action. The forced
    // action goes first and the queued one after it: A, B, C, WAIT.
    control.ForcedChangeAction(Code("B"));
    control.PushNextSkillHash(Code("C"));
    for (auto [action, next] : {std::pair("A", "B"), std::pair("B", "C"), std::pair("C", "WAIT")}) {
        // Starts the action anew even if it is already playing, which must not use up what is
        // queued.
        Length(pc, action);
        EXPECT_EQ(Playing(pc), next);
    }
    // Three actions have ended but only one end is told, so an action that hands over to a forced
    // or queued one does not count.
    EXPECT_EQ(Happened(), "end");
}

TEST_F(ChartPlayTest, AComboFacesItsTargetAndStopsWhenThatIsDead) {
    ActorSyncPacket actor = characters.Actor(Knight);
    actor.characterPacket.position = {{3, 0, 0}, 0};
    Ref<ZoneCharacterPC> target = Stand(actor);
    Ref<ZoneCharacterPC> pc = Stand(characters.Actor(Knight));
    pc->TargetRef.Set(target);
    Length(pc, "Critical4");
    EXPECT_EQ(Playing(pc), "Critical4Second");
    // The target stands at x = 3, so a knight that has turned to it looks along x.
    EXPECT_NEAR(pc->Object().Forward().x, 1, 0.01f);

    target->SetDead(true);
    Length(pc, "Critical4");
    EXPECT_EQ(Playing(pc), "WAIT");
    // The target was never taken off TargetRef; whether it lives is looked up again for each
    // combo.
    target->SetDead(false);
    Length(pc, "Critical4");
    EXPECT_EQ(Playing(pc), "Critical4Second");
}

TEST_F(ChartPlayTest, ABranchTakesItsInputWithinItsFrames) {
    auto branch = [](const char* attributes) {
        return Format("<ActionBranch StartFrame='10' EndFrame='14' {0}>Out</ActionBranch>", attributes);
    };
    Ref<ZoneCharacterPC> pc = KnightWith(Action("Now", "", branch("Input='MOVE'")) + Action("Out") +
                                         Action("Then", "", branch("Input='MOVE' WaitActionEnd='True'")));
    struct Case {
        int64_t input;
        // Frames 10 to 14 lie at about 0.3 to 0.5 s. A MOVECANCEL beside the MOVE does no harm,
        // but a HITCANCEL blocks this branch.
        double from, during;
        bool leaves;
    };
    // The second passes over the frames in one step.
    const Case cases[] = {{CI_MOVE, 0.37, 0.04, true},
                          {CI_MOVE, 0.3, 0.3, true},
                          {CI_MOVE, 0.1, 0.1, false},
                          {CI_MOVE, 0.6, 0.1, false},
                          {CI_MOVE | CI_MOVECANCEL, 0.37, 0.04, true},
                          {CI_MOVE | CI_HITCANCEL, 0.37, 0.04, false}};
    for (const Case& each : cases) {
        // Cleared before the start, or the input of the last case could already act during the
        // run-up.
        input = 0;
        Play(pc, "Now");
        run.Run(each.from);
        input = each.input;
        run.Step(each.during);
        run.Step();
        EXPECT_EQ(Playing(pc), each.leaves ? "Out" : "Now") << each.input << " at " << each.from;
    }

    input = CI_MOVE;
    // The input is there from the start and is taken at about a third of the action, but
    // WaitActionEnd puts off the change until the full second is over.
    EXPECT_NEAR(Length(pc, "Then"), 1, 0.025);
    EXPECT_EQ(Playing(pc), "Out");
}

TEST_F(ChartPlayTest, ABranchFiresOnceWhateverOthersOfTheClassDo) {
    Ref<ZoneCharacterPC> mine = KnightWith(Action("Hit", "", "<ActionBranch Input='CANCEL'>WAIT</ActionBranch>"));
    Ref<ZoneCharacterPC> other = Stand(characters.Actor(Knight));
    input = CI_MOVECANCEL;
    Play(mine, "Hit");
    run.Run(0.2);
    EXPECT_EQ(input, CI_NONE) << "it has taken the input";
    // The branch of mine has fired in this play of Hit. The other knight now starts the same
    // chart, which must neither make that branch ready again nor use up this new input.
    input = CI_MOVECANCEL;
    Play(other, "Hit");
    run.Run(0.2);
    EXPECT_EQ(input, CI_MOVECANCEL);
    EXPECT_EQ(Playing(mine), "Hit");
}

TEST_F(ChartPlayTest, ASkillThatBeganWithoutABodyIsTakenUpWhereItIs) {
    // The script is fetched before loading is held back, so that it is the body that comes late.
    ActionDataManager::Instance().GetActionData("Knight");
    // The skill goes on in time without a body: after 1.2 s its second action is due, and after
    // 2.5 s it is over.
    for (auto [wait, action] : {std::pair(1.2, "Critical4Second"), std::pair(2.5, "WAIT")}) {
        content.Faults().Hold("character/");
        Ref<ZoneCharacterPC> pc = characters.Spawn(characters.Actor(Knight));
        pc->actionQueuingInfo.SetSkillInfo(*pc->BattleControl(), 1006, 1006);
        run.Run(wait);
        content.Faults().LetGo("character/");
        run.Run(0.3);
        EXPECT_EQ(Playing(pc), action);
        // The chart alone would not show that the late body really plays the clip.
        EXPECT_TRUE(Clip(pc, pc->BattleControl()->GetCurrentChart()->strAnimationFilename)->enabled);
    }
}

}
}
