// Fights between players, and what remains of them.

#include <deque>
#include <utility>

#include <gmock/gmock.h>

#include "client/core/util/BitFlag.h"
#include "client/protocol/Contents.h"
#include "client/protocol/Pvp.h"
#include "client/protocol/Teleport.h"
#include "demo/server/Goods.h"
#include "demo/server/Health.h"
#include "demo/server/Pvp.h"
#include "demo/server/ScriptedPlayers.h"
#include "demo/server/Travel.h"
#include "tests/demo/server/HeroWorld.h"

using namespace vanta;
using Result = ePacketCommonResult;
using testing::ElementsAre;
using testing::Field;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

constexpr int32_t Slash = 1003;
constexpr int32_t Slime = 1001;
constexpr int32_t MeetFerryman = 10010;
constexpr int32_t Cave = 3;
constexpr int32_t Neutral = 2;
constexpr int32_t Chaotic = 1;
// Where nobody else is.
constexpr Vector2 Arena{-52, -42};

// Ann comes from HeroWorld, Bob is a second client, and the rival is played by the server. Strike
// and Kill change health directly and so leave out skills, dice and the rules on who may fight.
// Tests of those rules use a skill instead.
class PvpTest : public HeroWorld {
protected:
    // Both histories are emptied, so that the last battle in them is the one a test has just
    // fought.
    PvpTest() {
        bob.Enter(8);
        for (demo::Player* player : {&Ann(), &Bob()}) player->Hero().pvp = {};
        MeetAt(Arena);
    }

    demo::Player& Bob() { return PlayerOf(8); }
    demo::Player& Rival() { return PlayerOf(demo::Garrick); }
    demo::PvpRecord& Past(demo::Player& player) { return player.Hero().pvp; }
    // Sets them 1.5 apart and turned towards each other, then runs on a little so that the server
    // takes note of the new places.
    void MeetAt(Vector2 place) {
        Ann().Body().JumpTo(place, 0);
        Bob().Body().JumpTo(place + Vector2{0, 1.5f}, 180);
        run.Run(0.3);
    }
    // Each of one blow that takes so much.
    void Strike(demo::Player& attacker, demo::Player& victim, int32_t damage = 10) {
        demo::Actor& body = victim.Body();
        // The attacker's id is what credits the blow to a player, and the history and the grades
        // build on that.
        demo::ChangeHealth(victim.CurrentZone(), body, -damage, 0, attacker.Body().zId);
        run.Run(0.2);
    }
    // Takes exactly the health that is left, so the damage on record is that number and no more.
    void Kill(demo::Player& killer, demo::Player& victim) { Strike(killer, victim, victim.Body().HP); }
    // Needs at least one battle in the record, as back() of an empty list is undefined.
    static int64_t SerialOf(const demo::PvpRecord& past) { return past.battles.back().summary.historySerial; }

    Traveller bob{run, server->Port()};
};

}

TEST_F(PvpTest, PlayersFightOutsideOfTownsUnlessTheyAreInOneParty) {
    auto isStruck = [&] {
        // Gives the last blow time to end, so that a refusal comes from the rules and not from a
        // skill still in use.
        run.Run(2);
        // Events of earlier blows would otherwise be taken for answers to this one.
        while (ann.Take<SC_BattleEvent>()) {
        }
        ann.Use(Slash, Bob().Body().zId);
        bool isAllowed = true;
        while (auto event = ann.Take<SC_BattleEvent>()) isAllowed = isAllowed && event->result == Result::Success;
        return isAllowed;
    };
    EXPECT_TRUE(isStruck());
    run.Run(2);
    EXPECT_THAT(Bob().Body().wounds, SizeIs(1));

    server->world.parties.Invite(Ann(), Bob().place.charId);
    server->world.parties.Answer(Bob(), Ann().place.charId, ePartyResponseType::Accept);
    EXPECT_FALSE(isStruck());
    // He leaves the party first, so that the place alone is the reason for the next refusal.
    server->world.parties.Remove(Bob(), ePartyCommandReason::ByMember);
    // A place inside the town.
    MeetAt({0, 4});
    EXPECT_FALSE(isStruck());
}

TEST_F(PvpTest, EvenALightHitByAPlayerStiffens) {
    // Replaces chance by 400 equal draws, so that the blow turns out the same on each run.
    server->world.random.Preset(std::deque<double>(400, 0.3));
    // With this much health, any blow is a light one.
    Bob().Body().HP = Bob().Body().maxHP = 100'000;
    ann.Use(Slash, Bob().Body().zId);
    run.Run(2);
    std::vector<float> hits;
    for (const BattleActionResultPacket& blow : bob.Blows()) {
        if (blow.actionType == eBattleActionType::Damage) hits.push_back(blow.stiffenTime);
    }
    EXPECT_THAT(hits, testing::AllOf(SizeIs(1), testing::Each(testing::Gt(0))));
}

TEST_F(PvpTest, WhatStrikesAMonstersSurroundingsSparesPlayers) {
    demo::Actor& hero = Ann().Body();
    hero.skills = {{Slash, 1}, {1012, 1}};
    demo::Actor slime({._tableId = Slime, .name = "Foe", .level = 1});
    // Half a step beside Bob, who stands at 1.5 ahead of Ann. What strikes around the slime would
    // reach him too. Only the id is kept, as the actor itself now belongs to the zone.
    int32_t zId = Ann().CurrentZone().Add(std::move(slime), hero.position + Vector2{0.5f, 1.5f}, 180).zId;
    server->world.random.Preset(std::deque<double>(400, 0.3));
    // The slime has to come first: once Bob has been struck, his wounds would no longer show who
    // was spared.
    for (int32_t target : {zId, Bob().Body().zId}) {
        ann.Use(1012, target);
        run.Run(3);
        // The second use would be refused if the skill were still cooling down.
        hero.cooldowns.clear();
        EXPECT_EQ(Bob().Body().wounds.empty(), target == zId);
    }
}

TEST_F(PvpTest, AllWhoTookPartRememberAFight) {
    // Drops the notices from before the fight, so that the one read below is about it.
    while (bob.Take<SC_ContentNotify>()) {
    }
    Strike(Rival(), Bob(), 7);
    Strike(Ann(), Bob(), 20);
    // Read before the kill, which leaves nothing of it.
    int32_t left = Bob().Body().HP;
    Kill(Ann(), Bob());
    EXPECT_EQ(bob.Take<SC_DeadInfo>()->attackerName, Ann().Hero().info.charProfile.name);
    EXPECT_EQ(bob.Take<SC_ContentNotify>()->notifyInfoList.at(0).type, eContentNotifyType::PvpHistory);

    auto won = ann.Ask<SC_PvpHistoryList>(CS_PvpHistoryList()).historyList;
    ASSERT_THAT(won, SizeIs(1));
    EXPECT_EQ(won[0].battleResult, eBattleResult::Win);
    EXPECT_EQ(won[0].name, Bob().Hero().info.charProfile.name);
    // The winner has one reaction, a taunt. The loser below has three.
    EXPECT_EQ(won[0].reactionCount, 1);
    auto lost = bob.Ask<SC_PvpHistoryList>(CS_PvpHistoryList()).historyList;
    ASSERT_THAT(lost, SizeIs(1));
    EXPECT_EQ(lost[0].battleResult, eBattleResult::Lose);
    EXPECT_EQ(lost[0].name, Ann().Hero().info.charProfile.name);
    EXPECT_EQ(lost[0].reactionCount, 3);
    // The rival has no client here to ask with, so his record is read directly.
    EXPECT_EQ(Past(Rival()).battles.back().summary.battleResult, eBattleResult::Assist);
    EXPECT_EQ(Past(Rival()).counts.assists, 1);

    auto detail = bob.Ask<SC_PvpHistoryDetail>(CS_PvpHistoryDetail{lost[0].historySerial});
    auto part = [](eBattleResult result, double damage) {
        return testing::AllOf(Field(&PvpHistoryPacket::battleResult, result), Field(&PvpHistoryPacket::damage, damage));
    };
    // The player who died comes first, then the killer, then the helper. If 150 were left after
    // the first two blows, Ann would have to show 170: her 20 and the final 150.
    EXPECT_THAT(detail.charHistoryList, ElementsAre(part(eBattleResult::Lose, 0), part(eBattleResult::Win, 20.0 + left),
                                                    part(eBattleResult::Assist, 7)));
    // Of a fight that it does not know, a player is shown nothing.
    EXPECT_THAT(ann.Ask<SC_PvpHistoryDetail>(CS_PvpHistoryDetail{lost[0].historySerial}).charHistoryList, IsEmpty());
}

TEST_F(PvpTest, WhoeverKillsWithoutCauseTurnsChaotic) {
    auto isTold = [&](eUserActorDirtyFlag flag) {
        bool isTold = false;
        // Reads on after a match, so that the next call sees only what came later.
        while (auto news = bob.Take<SC_SyncEvent>()) {
            // Null if this event has no news of Ann.
            const UserActorPacket* change = news->actorChangedInfoDic.Find(Ann().Body().zId);
            isTold = isTold || (change && BitFlag::Is(change->flag, flag));
        }
        return isTold;
    };
    auto gradeOf = [](demo::Player& player) { return player.Body().profile.propensityGradeId; };
    Strike(Ann(), Bob());
    EXPECT_TRUE(isTold(eUserActorDirtyFlag::PurpleMan));
    // Out of sight and back. Ann's mark must be part of what Bob is told when she appears, not
    // only of the moment she struck.
    Bob().Body().JumpTo({60, 60}, 0);
    run.Run(0.3);
    MeetAt(Arena);
    EXPECT_TRUE(isTold(eUserActorDirtyFlag::PurpleMan)) << "as she comes into view";
    Kill(Bob(), Ann());
    // Ann had struck first, so killing her has a cause and costs Bob nothing.
    EXPECT_EQ(gradeOf(Bob()), Neutral);
    demo::Revive(Ann().CurrentZone(), Ann().Body());
    MeetAt(Arena);

    Kill(Ann(), Bob());
    EXPECT_EQ(gradeOf(Ann()), Chaotic);
    EXPECT_TRUE(isTold(eUserActorDirtyFlag::PropensityGrade));
    demo::Revive(Bob().CurrentZone(), Bob().Body());
    MeetAt(Arena);
    // She is fair game now, and makes good for it by killing monsters.
    Kill(Bob(), Ann());
    EXPECT_EQ(gradeOf(Bob()), Neutral);
    demo::Revive(Ann().CurrentZone(), Ann().Body());
    MeetAt(Arena);
    // Named in full, because the Kill of this fixture hides the one of the base. This one has Ann
    // kill 200 slimes.
    HeroWorld::Kill(Ann(), Slime, 200);
    EXPECT_EQ(gradeOf(Ann()), Neutral);
}

// Each case below breaks one condition and then mends it, so that every refusal has a single cause
// and the last request can succeed.
TEST_F(PvpTest, AWinnerCanTauntOnceAndInTime) {
    Kill(Ann(), Bob());
    // Returns a reference, as the cases change the record itself.
    auto battle = [&]() -> PvpHistoryListPacket& { return Past(Ann()).battles.back().summary; };
    CS_PvpHistoryTaunt request{SerialOf(Past(Ann()))};
    auto expect = [&](Result result, const CS_PvpHistoryTaunt& wanted) {
        ExpectRefusal<SC_PvpHistoryTaunt>(result, wanted);
    };
    expect(Result::Pvp_NotFoundHistory, {SerialOf(Past(Bob()))});
    battle().battleResult = eBattleResult::Lose;
    expect(Result::Pvp_NotReactionable, request);
    battle().battleResult = eBattleResult::Win;
    // Moves the end of the battle back by a day and keeps the true one, to be put back after the
    // refusal.
    DateTime end = std::exchange(battle().BattleEndTime, server->world.now - TimeSpan::FromDays(1));
    expect(Result::Pvp_OverReactionTime, request);
    battle().BattleEndTime = end;
    int64_t gold = demo::Goods(Ann()).Amount(eItemType::Gold);
    // Pays away all she has, which leaves the taunt's price as the only thing missing.
    demo::Goods(Ann()).Pay(eItemType::Gold, gold);
    run.Run(0.1);
    expect(Result::Pvp_NotEnoughReactionCost, request);
    demo::Goods(Ann()).AddCurrency(eItemType::Gold, gold);

    // Both get the packet, each with the type that tells their own side.
    EXPECT_EQ(ann.Ask<SC_PvpHistoryTaunt>(request).type, eTauntTargetType::Winner);
    SC_PvpHistoryTaunt heard = bob.Take<SC_PvpHistoryTaunt>().value();
    EXPECT_EQ(heard.type, eTauntTargetType::Loser);
    EXPECT_EQ(heard.winnerName, Ann().Hero().info.charProfile.name);
    EXPECT_EQ(heard.loserName, Bob().Hero().info.charProfile.name);
    EXPECT_LT(demo::Goods(Ann()).Amount(eItemType::Gold), gold);
    // The one taunt that the victory gave her is spent.
    expect(Result::Pvp_NotEnoughReactionCount, request);
}

// Goes through the reasons for a refusal one by one: Ann is dead, Bob is in town, a tutorial is in
// progress. The request itself stays the same throughout.
TEST_F(PvpTest, RevengeBringsThePlayerToTheKiller) {
    Kill(Bob(), Ann());
    CS_PvpHistoryRevenge request{SerialOf(Past(Ann()))};
    auto expect = [&](Result result) { ExpectRefusal<SC_PvpHistoryRevenge>(result, request); };
    expect(Result::InvaildActorState);
    ann.Ask<SC_Resurrection>(CS_Resurrection());
    Bob().Body().JumpTo({0, 4}, 0);
    run.Run(0.1);
    expect(Result::Pvp_NotChasableArea);
    // Out of the town, so that only the tutorial can be what stops her next. The flag is cleared
    // by hand because the server's own function moves him, not a request of his client.
    demo::EnterZone(Bob(), {Cave, {}}).isHidden = false;
    Ann().Hero().tutorial.emplace().tutorialId = MeetFerryman;
    expect(Result::CannotProceedQuestByTutorial);
    Ann().Hero().tutorial.reset();
    demo::EnterZone(Bob(), {Ann().place.zoneId, Arena}).isHidden = false;
    run.Run(0.1);

    EXPECT_EQ(ann.Ask<SC_PvpHistoryRevenge>(request).result, Result::Success);
    EXPECT_TRUE(ann.Take<SC_Teleport>());
    EXPECT_LT((Ann().Body().position - Arena).Length(), 10);
    // Down from three: the success has used one, the refusals none.
    EXPECT_EQ(Past(Ann()).battles.back().summary.reactionCount, 2);
    bob.Leave(eZoneChangeType::GotoLobby);
    expect(Result::Pvp_NotFoundTargetForReaction);
}

TEST_F(PvpTest, RevengeLeavesAWayToTheKiller) {
    Kill(Bob(), Ann());
    ann.Ask<SC_Resurrection>(CS_Resurrection());
    // On the bank of the river, and the dice lead into that.
    Bob().Body().JumpTo({-18, 98}, 0);
    server->world.random.Preset(std::deque<double>(400, 0.2));
    EXPECT_EQ(ann.Ask<SC_PvpHistoryRevenge>(CS_PvpHistoryRevenge{SerialOf(Past(Ann()))}).result, Result::Success);
    // Being near is not enough, as the river could still lie between them.
    EXPECT_TRUE(Ann().CurrentZone().HasWay(Ann().Body().position, Bob().Body().position));
}

TEST_F(PvpTest, TheRivalStrikesBackMocksAndReturns) {
    demo::Actor& rival = Rival().Body();
    // Close enough to be struck, yet unprovoked he must leave her alone for ten seconds.
    Ann().Body().JumpTo(rival.position + Vector2{2, 0}, 0);
    run.Run(10);
    EXPECT_EQ(Ann().Body().HP, Ann().Body().maxHP);
    Strike(Ann(), Rival());
    // So that his next blow kills her, however light it is.
    Ann().Body().HP = 1;
    ASSERT_TRUE(run.RunUntil([&] { return Ann().Body().IsDead(); }));
    run.Run(6);
    EXPECT_EQ(ann.Take<SC_PvpHistoryTaunt>().value().type, eTauntTargetType::Loser);

    Kill(Bob(), Rival());
    run.Run(10);
    // He does not return at once: ten seconds later he is still dead, but within another minute he
    // is back.
    EXPECT_TRUE(Rival().Body().IsDead());
    EXPECT_TRUE(run.RunUntil([&] { return !Rival().Body().IsDead(); }, 60));
}

TEST_F(PvpTest, TheRivalBearsNoGrudges) {
    Strike(Ann(), Rival());
    // Long enough for him to forget the blow. Coming near him is then as harmless as if she had
    // never struck.
    run.Run(70);
    Ann().Body().JumpTo(Rival().Body().position + Vector2{2, 0}, 0);
    run.Run(10);
    EXPECT_EQ(Ann().Body().HP, Ann().Body().maxHP);
}

// By plain blows alone, without a potion.
TEST_F(PvpTest, TheRivalIsAMatchForAVeteranAndTooMuchForABeginner) {
    auto fight = [&] {
        // He may still be dead from the last round. If he is alive, this ends at once.
        run.RunUntil([&] { return !Rival().Body().IsDead(); }, 60);
        Ann().Body().HP = Ann().Body().maxHP;
        while (!Ann().Body().IsDead() && !Rival().Body().IsDead()) {
            // Strikes again as soon as no skill is in progress, stepping beside him first since he
            // moves about.
            if (!Ann().Body().skill) {
                Ann().Body().Shift(Rival().Body().position + Vector2{1.5f, 0});
                ann.Send(CS_BattleEvent{Slash, {ToVector3(Ann().Body().position), 0}, Rival().Body().zId});
            }
            run.Run(0.05);
        }
        // Zero if she lost, and otherwise what the victory has left her.
        return Ann().Body().HP;
    };
    // Single fights depend on the dice, so the average is judged. A lost round adds nothing to the
    // sum: 20 wins with 200 left and 20 defeats make 4000 / 40 = 100.
    constexpr int Rounds = 40;
    int32_t left = 0;
    for (int i = 0; i < Rounds; ++i) left += fight();
    EXPECT_THAT(left / Rounds, testing::AllOf(testing::Gt(50), testing::Lt(200)));

    Items().clear();
    Hero().info.charProfile.level = 1;
    // She enters anew after the change to level and items, so that she fights with a body made
    // from the changed record.
    demo::EnterZone(Ann(), {Ann().place.zoneId, Arena}).isHidden = false;
    EXPECT_EQ(fight(), 0);
}
