// The way of a skill from the player's touch to the server and back.

#include <gmock/gmock.h>

#include "client/combat/SkillInfoManager.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/skill/LoaderSkillBaseData.h"
#include "client/net/NetworkManager.h"
#include "client/protocol/Battle.h"
#include "client/ui/RedDotManager.h"
#include "engine/base/Lists.h"
#include "tests/client/TableChanges.h"
#include "tests/client/features/quickslots/AutoSlots.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

using namespace ActionConstants;
using testing::IsEmpty;
using eAutoState = PlayerTarget::eAutoState;
using eState = ZonePlayer::eState;

// Others whom a test summons get the next numbers, so that each can be found by its own.
constexpr int32_t PreyZid = 90001;
constexpr int32_t ShieldBash = 1011;

// The server does not answer; the test does.
class SkillsTest : public PlayWorld {
protected:
    // Without this the server's own replies would mix with those that Begin and the tests send.
    SkillsTest() { Conditions().ignored = {ePacketId::CS_BattleEvent}; }

    static SkillInfoManager& Skills() { return SkillInfoManager::Instance(); }

    // On someone who stands near by.
    void Choose(int32_t skillId) {
        // Later calls in a test find the same prey again. It stands 9 away, so that a skill for
        // close range has to begin with a chase.
        if (!ZoneObjectManager::Instance().FindBattleCharacterByZid(PreyZid)) {
            Summon(Wolf, Hero().Position() + Vector3{-9, 0, 0}, PreyZid);
        }
        Skills().AddSkill(skillId, 1);
        // A skill used earlier in the same test would otherwise still be cooling down and could
        // not be chosen.
        Skills().GetPlayerSkill(skillId)->SetCoolTimeZero();
        Me().Wait(0.1);
        Controller().UseActiveSkill(skillId);
    }

    // Each look takes all battle requests sent so far and drops those for other skills, so a test
    // cannot ask for these afterwards. If several are for this skill, the last one counts. The 10
    // seconds leave time for the chase.
    CS_BattleEvent AwaitRequest(int32_t skillId) {
        std::optional<CS_BattleEvent> found;
        auto hasCome = [&] {
            for (const CS_BattleEvent& request : TakeSent<CS_BattleEvent>()) {
                if (request.skillId == skillId) found = request;
            }
            return found.has_value();
        };
        Me().Await("the request", hasCome, 10);
        return *found;
    }

    // Answers as the server would when it accepts: one attack by the player's character on the
    // target that was asked for. It also takes a request made up by the test, which begins a skill
    // that the client has not asked for.
    void Begin(const CS_BattleEvent& request) {
        SC_BattleEvent reply{.result = ePacketCommonResult::Success};
        reply.battleActionList = {{.skillGroupId = request.skillId,
                                   .actionType = eBattleActionType::Attack,
                                   .senderZid = Hero().zId,
                                   .receiverZid = request.targetZid,
                                   .curPos = request.curPos}};
        servers->game.Notify(reply);
        Me().Wait(0.1);
    }

    // Nothing that a skill has set is left.
    static void ExpectFree() {
        // The first flag is set from the request on, the second from the reply on. Both must be
        // gone, and an id of 0 stands for no skill.
        EXPECT_EQ(Controller().NowInputStateFlag & (CI_SKILL | CI_SKILLACT), 0);
        EXPECT_EQ(Skills().reservedSkillID, 0);
        EXPECT_EQ(Skills().readySkillID, 0);
        EXPECT_EQ(Skills().sendSkillID, 0);
        EXPECT_EQ(Controller().currentState(), eState::Idle);
        EXPECT_TRUE(Hero().IsMovable());
    }
};

TEST_F(SkillsTest, AChosenSkillIsRequestedAndBeginsWithTheReply) {
    Choose(ShieldBash);
    CS_BattleEvent request = AwaitRequest(ShieldBash);
    EXPECT_EQ(request.targetZid, PreyZid);
    EXPECT_EQ(request.curPos, Hero().Loco.GetZelkPosition());
    // Only the request is out. The skill itself must not count as running before the reply.
    EXPECT_EQ(Controller().NowInputStateFlag & (CI_SKILL | CI_SKILLACT), CI_SKILL);

    Begin(request);
    EXPECT_EQ(PlayingAction(), "ShieldBash");
    EXPECT_EQ(Controller().NowInputStateFlag & (CI_SKILL | CI_SKILLACT), CI_SKILL | CI_SKILLACT);
    // The cooldown is checked after the reply, 0.1 seconds into it.
    EXPECT_GT(Skills().GetPlayerSkill(ShieldBash)->RemainCoolTime(), 7);

    // Otherwise the fight would go on by itself, and a next attack would set again what ExpectFree
    // wants to see cleared.
    Controller().Target().SetAutoState(PlayerTarget::eAutoState::None);
    Me().Wait(3);
    ExpectFree();
}

TEST_F(SkillsTest, ASkillWithoutAReplyIsRequestedAgainWhileNormalAttacksGoOn) {
    Choose(ShieldBash);
    // The time to this first request includes the chase, so the intervals are measured only from
    // here.
    AwaitRequest(ShieldBash);
    for (int i = 0; i < 3; ++i) {
        double sent = Clock::GameTime();
        AwaitRequest(ShieldBash);
        // A repetition comes no sooner than 3 seconds after the last request, and before 4.5 have
        // passed.
        EXPECT_GE(Clock::GameTime() - sent, 3);
        EXPECT_LT(Clock::GameTime() - sent, 4.5);
    }
}

TEST_F(SkillsTest, ABlowThatMayBeBrokenOffGivesWayToASkillThatIsUsedByItself) {
    constexpr int32_t Blow = 1003;
    Choose(Blow);
    CS_BattleEvent request = AwaitRequest(Blow);
    Skills().AddSkill(ShieldBash, 1);
    // The skill waits in an automatic slot before the blow begins, so it is ready as soon as the
    // blow can be broken off.
    FillAutoSlots(eQuickSlotEntityType::Skill, {ShieldBash});
    Begin(request);
    AwaitRequest(ShieldBash);
    // AwaitRequest takes only battle requests, so the cancellation is still there to be counted.
    // Exactly one may be sent, and it names the blow and not the skill that follows.
    std::vector<CS_BattleCancel> cancels = TakeSent<CS_BattleCancel>();
    ASSERT_EQ(cancels.size(), 1u);
    EXPECT_EQ(cancels[0].skillId, Blow);
    EXPECT_EQ(cancels[0].cancelType, eBattleCancelType::AndMove);
}

TEST_F(SkillsTest, ASkillThatReplacesABlowIsPlayedToItsEnd) {
    constexpr int32_t Blow = 1003;
    constexpr int32_t Charge = 1013;
    Choose(Blow);
    Begin(AwaitRequest(Blow));
    Me().Wait(0.4);
    // The reply arrives while the blow is still under way. The second part of the charge is
    // reached only if what remains of the blow does not end it.
    Begin({Charge, Hero().Loco.GetZelkPosition(), PreyZid});
    Me().Await("its second part", [] { return PlayingAction() == "ChargeHit"; }, 2);
}

TEST_F(SkillsTest, ABuffOnTheWayToATargetDoesNotReplaceTheSkill) {
    constexpr int32_t Guard = 1014;
    Skills().AddSkill(Guard, 1);
    Choose(ShieldBash);
    // The skill is chosen but not yet requested, as its target is still out of reach. That is the
    // moment at which the buff has to arrive.
    Me().Await("the chase", [] { return Controller().currentState() == eState::Chase; }, 5);
    Begin({Guard, Hero().Loco.GetZelkPosition(), Hero().zId});
    EXPECT_EQ(PlayingAction(), "Guard");
    // The request still comes after the buff and for the same target, so the choice has survived.
    EXPECT_EQ(AwaitRequest(ShieldBash).targetZid, PreyZid);
}

TEST_F(SkillsTest, AHitDelaysAChosenSkillAndDoesNotEndIt) {
    constexpr int32_t Guard = 1014;
    // Stiffens the character on the client alone, for 0.3 seconds.
    auto stiffen = [] { Hero().SetSpecialAbnormal(eSkillBuffType::StiffenDeBuff, true, 0.3f); };
    Choose(Guard);
    // The hit has to come after the skill has been accepted as the next one. Before that there
    // would be nothing to delay.
    Me().Await("the command", [] { return Skills().readySkillID == Guard; }, 1);
    stiffen();
    AwaitRequest(Guard);

    // The second case is a hit during a walk to a touched place. The unanswered request is cleared
    // first, so that it is not repeated into this case.
    Skills().ClearRequests();
    Me().Wait(3);
    Me().Tap(Me().OnScreen(Hero().Object().Position() + Vector3{3, 0, 0}));
    Me().Wait(0.3);
    // Without a walk under way the hit would test nothing new.
    ASSERT_TRUE(Controller().IsTouchMoving());
    stiffen();
    Me().Wait(0.1);
    Choose(ShieldBash);
    AwaitRequest(ShieldBash);
}

TEST_F(SkillsTest, ARefusedTargetIsLeftAloneUntilThePlayerTouchesItAndNoOtherIs) {
    Choose(ShieldBash);
    AwaitRequest(ShieldBash);
    Ref<ZoneBattleCharacter> refused = ZoneObjectManager::Instance().FindBattleCharacterByZid(PreyZid);
    Ref<ZoneBattleCharacter> next = Summon(Wolf, Hero().Position() + Vector3{-3, 0, -4}, PreyZid + 1);
    // The current enemy changes before the refusal arrives. The refusal names no target, so the
    // client has to remember whom it asked about: blaming the current enemy would bar the wrong
    // one.
    Controller().SetCurEnemy(next, false);
    servers->game.Notify(SC_BattleEvent{.result = ePacketCommonResult::InVaildTarget});
    Me().Wait(0.1);
    EXPECT_EQ(Controller().IsValidAttackTarget(next), TargetTestResult::Ok);
    EXPECT_EQ(Controller().IsValidAttackTarget(refused), TargetTestResult::Fail);
    // A touch by the player lifts the bar.
    Controller().Picking(refused);
    EXPECT_EQ(Controller().IsValidAttackTarget(refused), TargetTestResult::Ok);
}

TEST_F(SkillsTest, ASkillThatCameTooLateForItsTargetCanBeChosenForTheNextAtOnce) {
    Choose(ShieldBash);
    AwaitRequest(ShieldBash);
    ZoneObjectManager::Instance().FindBattleCharacterByZid(PreyZid)->Die();
    // Here the refusal arrives before the skill is chosen again. It must not leave anything behind
    // that holds up the same skill for the next enemy.
    servers->game.Notify(SC_BattleEvent{.result = ePacketCommonResult::InVaildTarget});
    Ref<ZoneBattleCharacter> next = Summon(Wolf, Hero().Position() + Vector3{-3, 0, -4}, PreyZid + 1);
    Controller().SetCurEnemy(next, true);
    Controller().UseActiveSkill(ShieldBash);
    EXPECT_EQ(AwaitRequest(ShieldBash).targetZid, next->zId);
}

TEST_F(SkillsTest, ASkillThatIsChosenForTheNextEnemyOutlivesTheRefusalForTheFirst) {
    Choose(ShieldBash);
    AwaitRequest(ShieldBash);
    ZoneObjectManager::Instance().FindBattleCharacterByZid(PreyZid)->Die();
    Ref<ZoneBattleCharacter> next = Summon(Wolf, Hero().Position() + Vector3{-3, 0, -4}, PreyZid + 1);
    Controller().SetCurEnemy(next, true);
    Controller().UseActiveSkill(ShieldBash);
    // Here the refusal arrives after the new choice, for the same skill. Taken for an answer to
    // the second choice, it would drop the skill, and no request for the next enemy would follow.
    servers->game.Notify(SC_BattleEvent{.result = ePacketCommonResult::InVaildTarget});
    EXPECT_EQ(AwaitRequest(ShieldBash).targetZid, next->zId);
}

TEST_F(SkillsTest, ALateRefusalIsAboutWhatWasAskedForFirst) {
    constexpr int32_t Whirl = 1012;
    // One refusal is about the skill and the other about the target. Both arrive when a second
    // skill for a second enemy has already been requested, and neither may touch that one.
    for (auto result : {ePacketCommonResult::FailedSkillUseByCooltime, ePacketCommonResult::InVaildTarget}) {
        Choose(ShieldBash);
        AwaitRequest(ShieldBash);
        ZoneObjectManager::Instance().FindBattleCharacterByZid(PreyZid)->Die();
        Ref<ZoneBattleCharacter> next = Summon(Wolf, Hero().Position() + Vector3{-3, 0, -4}, PreyZid + 1);
        Controller().SetCurEnemy(next, true);
        Controller().UseActiveSkill(Whirl);
        EXPECT_EQ(AwaitRequest(Whirl).targetZid, next->zId);
        servers->game.Notify(SC_BattleEvent{.result = result});
        Me().Wait(0.1);
        EXPECT_EQ(Controller().IsValidAttackTarget(next), TargetTestResult::Ok);
        // The second skill is still waiting for its own answer, and the cooldown that was reported
        // for the first has not been put on it.
        EXPECT_EQ(Skills().readySkillID, Whirl);
        EXPECT_FALSE(Skills().GetPlayerSkill(Whirl)->IsCoolTime());
        // The next round needs a clean start: with the characters gone, Choose summons the prey
        // anew, and the numbers can be used again.
        ZoneObjectManager::Instance().Clear(true);
        Controller().ForgetSkills();
        Me().Wait(1);
    }
}

TEST_F(SkillsTest, ASkillOnAnAllyNeitherBeginsNorEndsAFight) {
    constexpr int32_t Oath = 1015;
    TableChanges tables;
    const SkillBaseData& row = *DataManager::Get<LoaderSkillBaseData>().GetSkillBaseData(Oath);
    // Without a needed item and a cycle time the oath can be used again and again in this test.
    tables.Set(row.UseSkillitemID, 0);
    tables.Set(row.ReuseCycleTime, 0);
    Skills().AddSkill(Oath, 1);
    Ref<ZoneBattleCharacter> ally = Summon(Wolf, Hero().Position() + Vector3{-3, 0, 4}, PreyZid + 1);
    // Uses the oath on the ally and answers it. The wait lets it play to its end, since what
    // follows it is what the test looks at.
    auto swear = [&] {
        Skills().GetPlayerSkill(Oath)->SetCoolTimeZero();
        Controller().UseInstanceSkill(Oath, ally);
        CS_BattleEvent request = AwaitRequest(Oath);
        EXPECT_EQ(request.targetZid, ally->zId);
        Begin(request);
        Me().Wait(3);
    };
    // First outside a fight: afterwards there must still be none.
    swear();
    EXPECT_EQ(Controller().Target().AutoState(), eAutoState::None);
    Ref<ZoneBattleCharacter> stranger = Summon(Wolf, Hero().Position() + Vector3{-4, 0, 0}, PreyZid + 2);
    Controller().Picking(stranger);
    Me().Wait(1);
    EXPECT_THAT(TakeSent<CS_BattleEvent>(), IsEmpty()) << "a touch chooses, and does not attack";

    // Then within one. The normal attack is awaited so that the fight is really on before the oath
    // interrupts it.
    Controller().AutoPlay().SetBattleSearchTarget(stranger);
    AwaitRequest(Skills().NormalAttackSkillId());
    swear();
    // The ally was the target of the oath only. The enemy and the automatic attack are as before.
    EXPECT_EQ(Controller().curEnemy(), stranger);
    EXPECT_EQ(Controller().Target().AutoState(), eAutoState::Attack);
}

TEST_F(SkillsTest, AnEnemyWhoDiesBeforeTheBlowLeavesNoFightBehind) {
    constexpr int32_t Blow = 1003;
    Choose(Blow);
    // The skill is the next state but not yet the current one. An enemy who dies in between leaves
    // a planned blow without a target.
    Me().Await("the blow", [] { return Controller().nextState() == eState::Skill; }, 5);
    ZoneObjectManager::Instance().FindBattleCharacterByZid(PreyZid)->Die();
    Me().Wait(0.1);
    EXPECT_EQ(Controller().currentState(), eState::Idle);
    EXPECT_EQ(Controller().Target().AutoState(), eAutoState::None);
}

TEST_F(SkillsTest, NothingOfASkillOutlastsDeathALostConnectionOrTheZone) {
    // Each one brings the character back to a state in which it could act, so that the same checks
    // fit all three.
    std::pair<std::string, std::function<void()>> interruptions[] = {
        {"death",
         [this] {
             Hero().SetDead(true);
             // The death is played on the client alone, so the test also has to raise the
             // character again and put it back into its waiting action.
             Controller().OnMyPCDead({});
             Me().Wait(1);
             Hero().SetDead(false);
             Hero().BattleControl()->SetActiveActionChart(CRC_CODE_ACTION_WAIT, true);
         }},
        {"a lost connection",
         [this] {
             servers->game.Disconnect();
             // The connection comes back only after the player has agreed to it.
             AwaitText("Data_ReAccess_Confirm");
             Me().Push("btn_yes");
             Me().Wait(5);
         }},
        {"another zone",
         [this] {
             NetworkManager::Instance().Send(CS_ZoneLeave{eZoneChangeType::ZoneMove});
             Me().Wait(7);
         }},
    };
    for (const auto& [name, interrupt] : interruptions) {
        // Before the reply only a request is pending, after it an action is running as well. With
        // three interruptions this makes six cases, one after the other in the same world, so each
        // also starts from what the last has left.
        for (bool hasBegun : {false, true}) {
            SCOPED_TRACE(name + (hasBegun ? " after the reply" : " before it"));
            Choose(ShieldBash);
            CS_BattleEvent request = AwaitRequest(ShieldBash);
            if (hasBegun) Begin(request);
            interrupt();
            Me().Wait(1);
            ExpectFree();
        }
    }
}

TEST_F(SkillsTest, ThePlayerIsToldWhyASkillFailsAndOfOneThatHasImproved) {
    Skills().AddSkill(ShieldBash, 1);
    Me().Wait(0.1);
    auto tryIt = [] { EXPECT_FALSE(Controller().Use_PlayerSkill(ShieldBash)); };
    tryIt();
    AwaitText("SystemMessage_303");
    // From here on the mana stays at 0.
    Hero().CharacterStatus.SetMP(0);
    tryIt();
    AwaitText("SystemMessage_Featured_Stat_LackMP");
    // Starts the cooldown. The mana is still lacking, yet the cooldown is what the player is told,
    // so it is checked first.
    Skills().UseSkill(ShieldBash);
    tryIt();
    AwaitText("SystemMessage_306");
    servers->game.Notify(SC_SkillLevelUp{ePacketCommonResult::Success, ShieldBash, 2});
    AwaitText(Localization::Get("Skill_ShieldBash") + " 스킬이 강화되었습니다.");
}

TEST_F(SkillsTest, ASkillThatCameWithALevelCanBeUsed) {
    // The skill must be unknown at first, or the check below would pass without the reply.
    Skills().DeleteSkill(ShieldBash, false);
    SC_BattleEvent levelUp{.result = ePacketCommonResult::Success};
    // What was learned comes with a battle reply that has no actions, listed by the character's
    // zid.
    levelUp.skillLearnedInfoDic.Set(Hero().zId, ShieldBash);
    servers->game.Notify(levelUp);
    Me().Wait(0.1);
    EXPECT_TRUE(Skills().IsLearnedSkill(ShieldBash) && Hero().SkillSlotDic().Has(ShieldBash));
}

TEST_F(SkillsTest, AnItemGrantsItsSkillToThoseWhoMayUseIt) {
    constexpr int32_t KnightsSword = 111;
    constexpr int32_t WarriorsSword = 112;
    constexpr int32_t FirstLight = 9001;
    const RedDotManager& dots = RedDotManager::Instance();
    // The skill is the same in both calls. Only the item decides whether it is granted.
    EXPECT_FALSE(Skills().AddItemSkill(FirstLight, WarriorsSword, true));
    EXPECT_TRUE(Skills().AddItemSkill(FirstLight, KnightsSword, true));
    EXPECT_TRUE(dots.IsDirtyItemSkill(FirstLight));
    EXPECT_TRUE(Hero().SkillSlotDic().Has(FirstLight));
    // Taking the skill away also takes its red dot and its slot.
    EXPECT_TRUE(Skills().DeleteSkill(FirstLight, true));
    EXPECT_FALSE(dots.IsDirtyItemSkill(FirstLight));
    EXPECT_FALSE(Hero().SkillSlotDic().Has(FirstLight));

    Skills().AddItemSkill(FirstLight, KnightsSword, false);
    Skills().UseSkill(FirstLight);
    Skills().SetReserveSkill(FirstLight);
    Skills().DeleteSkill(FirstLight, true);
    // A reservation must not outlive its skill, or the character would wait for one that it no
    // longer has.
    EXPECT_EQ(Skills().reservedSkillID, 0);
    // The cooldown survives the removal: whoever takes the item off and on again does not get the
    // skill back sooner.
    Skills().AddItemSkill(FirstLight, KnightsSword, false);
    EXPECT_TRUE(Skills().GetPlayerSkill(FirstLight)->IsCoolTime()) << "it is no way round the cooldown";

    Skills().AddItemSkill(ShieldBash, KnightsSword, true);
    // The kind of dot follows the skill and not the way it came: this one was granted by an item
    // as well.
    EXPECT_TRUE(dots.IsDirtySkill(ShieldBash) && !dots.IsDirtyItemSkill(ShieldBash)) << "of a book";
}

// Beside real monsters.
class FightersSkillsTest : public PlayWorld {
protected:
    FightersSkillsTest() : PlayWorld("fighters") {}
};

TEST_F(FightersSkillsTest, AllSkillsOfAClassAreUsedInTurn) {
    SkillInfoManager& skills = SkillInfoManager::Instance();
    for (int32_t skillId : {1011, 1012, 1013, 1014}) {
        SCOPED_TRACE(skillId);
        ASSERT_TRUE(skills.IsLearnedSkill(skillId));
        std::vector<int32_t> started;
        // Lives for one round only. It is declared after the list that its callback fills, so it
        // ends before the list does.
        Subscription starts = skills.EventOnSkillUse.Subscribe([&](int32_t id) { started.push_back(id); });
        Controller().UseActiveSkill(skillId);
        // The 20 seconds have to cover the way to an enemy and the end of the skill before.
        Me().Await("the skill", [&] { return Contains(started, skillId); }, 20);
        EXPECT_EQ(skills.reservedSkillID, 0);
    }
}

TEST_F(FightersSkillsTest, ABuffIsCastByItselfUnlessItIsOnOrThePlayerIsAway) {
    constexpr int32_t Guard = 1014;
    constexpr int32_t GuardBuff = 12;
    SkillInfo& guard = *SkillInfoManager::Instance().GetPlayerSkill(Guard);
    FillAutoSlots(eQuickSlotEntityType::Skill, {Guard});
    // Tells whether the buff is cast when the player last moved so many seconds ago. The cooldown
    // is cleared each time, so it can never be the reason for a refusal. Taking the requests also
    // empties the list for the next call.
    auto castsIt = [&](double lastMove) {
        guard.SetCoolTimeZero();
        Me().Wait(0.1);
        // Set back after the wait and right before the update, so that nothing in between can
        // change it. It is compared in real time, not in game time.
        Controller().LastMoveTime = Clock::RealTime() - lastMove;
        Controller().UpdateSelfSkill();
        Me().Wait(1);
        return !TakeSent<CS_BattleEvent>().empty();
    };
    // After 11 seconds without a move the player counts as away, after 2 not yet.
    EXPECT_FALSE(castsIt(11));
    EXPECT_TRUE(castsIt(2));
    EXPECT_TRUE(Hero().seControl.GetSkillBuff(GuardBuff));
    // Nothing differs from the call before except that the buff is on.
    EXPECT_FALSE(castsIt(2));
}

}
}
