// Special and daily dungeons, and the trial: the ways in, the time there, and the ways out.

#include "client/protocol/Dungeon.h"
#include "client/protocol/Inventory.h"
#include "client/protocol/Teleport.h"
#include "client/protocol/ZoneNotice.h"
#include "demo/server/Monsters.h"
#include "demo/server/ScriptedPlayers.h"
#include "demo/server/Travel.h"
#include "engine/base/Lists.h"
#include "tests/demo/server/HeroWorld.h"

using namespace vanta;
using Result = ePacketCommonResult;

namespace {

constexpr int32_t Village = 1;
constexpr int32_t Trial = 5;
constexpr int32_t ToTrial = 31;
constexpr int32_t ToDeepHallOfTrial = 32;
constexpr int32_t Minute = 60;

// Rows of DungeonData, and their zones.
constexpr int32_t Gloomdeep = 1;
constexpr int32_t GloomdeepNightmare = 3;
constexpr int32_t DuskCourt = 4;
constexpr int32_t GloomdeepZone = 31;
constexpr int32_t DuskCourtZone = 34;

// Rows of DailyDungeon.
constexpr int32_t SlimeFlood = 1;
constexpr int32_t LostMiner = 2;
constexpr int32_t BoneHunt = 3;
constexpr int32_t LastLantern = 4;
constexpr int32_t GreatFlood = 5;

constexpr int32_t Slime = 1001;
constexpr int32_t Bat = 1003;
constexpr int32_t Captain = 1006;
constexpr int32_t Miner = 2019;

class DungeonsTest : public HeroWorld {
protected:
    // Adds the entry if there is none. The reference is to the hero's own data, so tests can write
    // to it as well as read it.
    DungeonTimeLimitPacket& TimeOf(int32_t group) { return Hero().dungeons.times.GetOrAdd(group); }
    // The same as the client has been told without asking.
    DailyDungeonPacket EntryOf(int32_t dungeonId) {
        // The lists that came unasked are taken first, down to the newest. The reply to the
        // question is the same kind of packet, so afterwards they could not be told apart.
        std::optional<SC_DailyDungeonList> told;
        while (auto next = ann.Take<SC_DailyDungeonList>()) told = std::move(next);
        DailyDungeonPacket entry = In(ann.Ask<SC_DailyDungeonList>(CS_DailyDungeonList()), dungeonId);
        // Without such a list there is nothing to compare, and the reply alone counts.
        if (told) {
            EXPECT_EQ(In(*told, dungeonId).enterableCount, entry.enterableCount);
            EXPECT_EQ(In(*told, dungeonId).isExistProceed, entry.isExistProceed);
        }
        return entry;
    }
    static DailyDungeonPacket In(const SC_DailyDungeonList& list, int32_t dungeonId) {
        auto* entry = FindBy(list.dungeonList, dungeonId, &DailyDungeonPacket::id);
        // An ASSERT cannot be used in a function that returns a value, so a missing entry ends the
        // test with an exception.
        if (!entry) throw std::runtime_error("there is no such dungeon");
        return *entry;
    }
    void EnterSpecial(int32_t dungeonId) {
        // The reply just permits the visit. The player is inside after following the order that
        // comes with it.
        ASSERT_EQ(ann.Ask<SC_DungeonTimeLimitEnter>(CS_DungeonTimeLimitEnter{dungeonId}).result, Result::Success);
        ann.FollowOrder();
    }
    void EnterDaily(int32_t dungeonId) {
        ASSERT_EQ(ann.Ask<SC_EnterDailyDungeon>(CS_EnterDailyDungeon{dungeonId}).result, Result::Success);
        ann.FollowOrder();
    }
    void Teleport(eTeleportType type, int64_t target = 0) {
        // This kind of teleport is answered by a different packet, and the client then leaves and
        // arrives by its own doing instead of waiting for an order.
        ASSERT_EQ(ann.Ask<SC_TeleportFollow>(CS_Teleport{type, target}).result, Result::Success);
        ann.Leave(eZoneChangeType::ZoneMove);
        ann.Arrive();
    }
    // The last one that it was told.
    SC_DailyDungeonMissionState Mission() {
        // If nothing was told, this is an empty state and not an error.
        SC_DailyDungeonMissionState last;
        while (auto state = ann.Take<SC_DailyDungeonMissionState>()) last = *state;
        return last;
    }
    SC_DailyDungeonResult ExpectResult(int32_t dungeonId, bool isSuccess) {
        // Taking the result removes it, so a second call needs a second result. A reward comes
        // with a success and is missing after a failure.
        auto result = ann.Take<SC_DailyDungeonResult>();
        if (!result) throw std::runtime_error("the mission is not over");
        EXPECT_EQ(result->dungeonId, dungeonId);
        EXPECT_EQ(result->isSuccess, isSuccess);
        EXPECT_EQ(result->rewardList.empty(), !isSuccess);
        return *result;
    }
};

TEST_F(DungeonsTest, TimePassesOnlyInside) {
    int64_t gold = GoldOf(Ann());
    int32_t spent = TimeOf(1).processTime;
    // Ten seconds in the village must not count.
    run.Run(10);
    EXPECT_EQ(TimeOf(1).processTime, spent);
    EnterSpecial(Gloomdeep);
    EXPECT_EQ(ann.zone.zoneId, GloomdeepZone);
    EXPECT_EQ(GoldOf(Ann()), gold - 100);
    run.Run(2 * Minute + 10);
    // Going in takes a moment too, so the time may be off by two seconds.
    EXPECT_NEAR(TimeOf(1).processTime, spent + 2 * Minute + 10, 2);
    int notices = 0;
    while (auto notice = ann.Take<SC_DungeonTimeLimitNotify>()) {
        EXPECT_EQ(notice->info.dungeonGroup, 1);
        ++notices;
    }
    // This fits 130 seconds inside: one notice on entering, and one after each full minute.
    EXPECT_EQ(notices, 3);
}

TEST_F(DungeonsTest, WhoeverHasNoTimeLeftIsSentOut) {
    // Half a minute is left. After 25 seconds nothing has happened yet, and after 35 the player
    // has been sent out.
    TimeOf(1).processTime = TimeOf(1).limitTime - 30;
    EnterSpecial(Gloomdeep);
    run.Run(25);
    EXPECT_FALSE(ann.Take<SC_ZoneForceChange>());
    run.Run(10);
    ann.FollowOrder();
    EXPECT_EQ(ann.zone.zoneId, Village);
    ExpectRefusal<SC_DungeonTimeLimitEnter>(Result::NotEnoughZoneEnterTime, CS_DungeonTimeLimitEnter{Gloomdeep});
}

TEST_F(DungeonsTest, ItemsAddTimeUpToALimit) {
    constexpr int32_t Sand = 541;
    CS_UseItem use{.serial = Spare(Sand).serial, .count = 1};
    TimeOf(1).processTime = 20 * Minute;
    EXPECT_EQ(ann.Ask<SC_UseItem>(use).result, Result::Success);
    // One use adds 30 minutes.
    EXPECT_EQ(ann.Take<SC_DungeonTimeLimitNotify>()->info.chargeTime, 30 * Minute);
    EXPECT_EQ(CountOf(Sand), 1);
    // An hour is as much as can be charged, so another use is refused, and the item is not spent
    // on it.
    TimeOf(1).chargeTime = 60 * Minute;
    ExpectRefusal<SC_UseItem>(Result::FailedToChargeDungeonTime, use);
}

TEST_F(DungeonsTest, ANewCycleBringsNewTimeAndKeepsWhatWasCharged) {
    struct Case {
        int32_t process;
        int32_t charge;
        int32_t chargeLeft;
    };
    // A cycle has 3600 seconds, and whatever was used beyond them comes out of the charged time.
    // After 4000 seconds, 400 are taken from 1800 and 1400 remain; after 5400 nothing remains;
    // after 600 the charge is untouched.
    for (auto [process, charge, chargeLeft] : {Case{600, 1800, 1800}, {4000, 1800, 1400}, {5400, 1800, 0}}) {
        // In order: group, time used, limit, charged time, and the last update, which is a day old
        // so that a new cycle is due.
        TimeOf(1) = {1, process, 3600, charge, server->world.now - TimeSpan::FromDays(1)};
        DungeonTimeLimitPacket time = ann.Ask<SC_DungeonTimeLimitList>(CS_DungeonTimeLimitList()).infoList.at(0);
        EXPECT_EQ(time.processTime, 0);
        EXPECT_EQ(time.chargeTime, chargeLeft);
    }
    // That of the second group lasts for a week.
    TimeOf(2) = {2, 600, 5400, 0, server->world.now};
    EXPECT_EQ(ann.Ask<SC_DungeonTimeLimitList>(CS_DungeonTimeLimitList()).infoList.at(1).processTime, 600);
}

TEST_F(DungeonsTest, WhoeverMayNotEnterPaysNothing) {
    auto refuse = [&](Result result, int32_t dungeonId) {
        ExpectRefusal<SC_DungeonTimeLimitEnter>(result, CS_DungeonTimeLimitEnter{dungeonId});
    };
    refuse(Result::InvalidDungeonId, 99);
    // The trial is on the map.
    refuse(Result::InvalidDungeonId, 6);
    refuse(Result::NotEnoughZoneEnterLevel, GloomdeepNightmare);
    // Takes away all free slots. They are given back afterwards, because the next case has to get
    // past this check to reach the one for gold.
    Hero().moreSlots = -100;
    refuse(Result::InventoryFull, Gloomdeep);
    Hero().moreSlots = 1000;
    // One less than the fee of 100.
    GoldOf(Ann()) = 99;
    refuse(Result::NotEnoughCurrencyAmount, Gloomdeep);
    ExpectRefusal<SC_Teleport>(Result::InvalidTeleportLinkId, CS_Teleport{eTeleportType::Fixed, 131});
    // Ann stands in the village, where there is no dungeon to leave.
    ExpectRefusal<SC_Teleport>(Result::InvalidActorStateForTeleport, CS_Teleport{eTeleportType::DungeonDie, 1});
}

TEST_F(DungeonsTest, EachVisitHasADungeonOfItsOwnButForAParty) {
    Traveller bob(run, server->Port());
    bob.Enter(8);
    demo::Player& Bob = PlayerOf(8);
    auto ask = [](Traveller& who) {
        EXPECT_EQ(who.Ask<SC_DungeonTimeLimitEnter>(CS_DungeonTimeLimitEnter{DuskCourt}).result, Result::Success);
    };
    auto goHome = [&](Traveller& who, demo::Player& player) {
        // The server sends the player home by itself. The short run lets the order arrive before
        // the client follows it.
        demo::SendToZone(player, demo::FollowLink(server->world, 1));
        run.Run(0.1);
        who.FollowOrder();
    };
    EnterSpecial(DuskCourt);
    ask(bob);
    EXPECT_EQ(bob.FollowOrder().zoneId, DuskCourtZone);
    // Both are in a zone with the same id, but not in the same copy of it, so comparing ids would
    // not be enough here.
    EXPECT_FALSE(Ann().SharesZone(Bob));
    goHome(bob, Bob);
    server->world.parties.Invite(Ann(), Bob.place.charId);
    server->world.parties.Answer(Bob, Ann().place.charId, ePartyResponseType::Accept);
    // Ann is still inside, so as a member of her party Bob is let into her dungeon.
    ask(bob);
    bob.FollowOrder();
    EXPECT_TRUE(Ann().SharesZone(Bob));

    goHome(ann, Ann());
    goHome(bob, Bob);
    // Both get their permission before either one moves. The party's dungeon must therefore be
    // settled when they ask, and cannot be found by looking where the other one is.
    ask(ann);
    ask(bob);
    ann.FollowOrder();
    bob.FollowOrder();
    EXPECT_TRUE(Ann().SharesZone(Bob)) << "though neither was there when the other one asked";
}

TEST_F(DungeonsTest, CompanionsComeAlong) {
    demo::Player& brannon = PlayerOf(demo::Brannon);
    server->world.parties.Invite(Ann(), brannon.place.charId);
    // A scripted player needs a moment to accept.
    run.Run(5);
    EnterSpecial(Gloomdeep);
    run.Run(1);
    EXPECT_TRUE(brannon.SharesZone(Ann()));
    // The way back is tested as well: he has to leave the dungeon with her, though nobody tells
    // him to.
    demo::SendToZone(Ann(), demo::FollowLink(server->world, 1));
    run.Run(0.1);
    ann.FollowOrder();
    run.Run(1);
    EXPECT_TRUE(brannon.SharesZone(Ann()));
}

TEST_F(DungeonsTest, ADungeonIsLeftWithTheGameButNotWithTheConnection) {
    EnterSpecial(Gloomdeep);
    run.Run(1);
    // Throws away the notices so far, so that the one after the new connection must have been sent
    // because of it.
    while (ann.Take<SC_DungeonTimeLimitNotify>()) {
    }
    Traveller again(run, server->Port());
    // Taking up the old game on a new connection leaves the player where she was, and tells the
    // new client how much time is left.
    EXPECT_EQ(again.Resume(ann), Result::Success);
    EXPECT_EQ(Ann().place.zoneId, GloomdeepZone);
    EXPECT_TRUE(again.Take<SC_DungeonTimeLimitNotify>());
    // This is a fresh start of the game, not a continuation, and so it begins in the village.
    again.Enter(7);
    EXPECT_EQ(again.zone.zoneId, Village);
}

TEST_F(DungeonsTest, AMissionIsPaidForAndRewarded) {
    int64_t gold = GoldOf(Ann());
    EnterDaily(SlimeFlood);
    EXPECT_EQ(GoldOf(Ann()), gold - 100);
    // The mission is first reported shortly after the arrival.
    run.Run(0.2);
    EXPECT_EQ(Mission().missionCurrentCount, 0);
    // Bats do not count here. If they did, 14 slimes would already be enough for the 15 that are
    // needed.
    Kill(Ann(), Bat);
    Kill(Ann(), Slime, 14);
    EXPECT_EQ(Mission().missionCurrentCount, 14);
    EXPECT_FALSE(ann.Take<SC_DailyDungeonResult>());
    Kill(Ann(), Slime);
    SC_DailyDungeonResult result = ExpectResult(SlimeFlood, true);
    // Ten seconds are left to look around, which is why the run below lasts 11.
    EXPECT_NEAR((result.returnTime - server->world.now).TotalSeconds(), 10, 1);
    // One more than needed must not raise the count above 15.
    Kill(Ann(), Slime);
    EXPECT_EQ(Mission().missionCurrentCount, 15);
    run.Run(11);
    ann.FollowOrder();
    EXPECT_EQ(ann.zone.zoneId, Village);
    DailyDungeonPacket entry = EntryOf(SlimeFlood);
    // A new day gives two entries, and this visit has used one.
    EXPECT_EQ(entry.enterableCount, 1);
    EXPECT_FALSE(entry.isExistProceed);
}

TEST_F(DungeonsTest, NobodyFightsOnAfterTheResult) {
    EnterDaily(BoneHunt);
    run.Run(0.2);
    Kill(Ann(), Captain, 3);
    run.Run(0.2);
    ExpectResult(BoneHunt, true);
    // The monsters are provoked on purpose, so that unhurt means they have stopped fighting and
    // not that they had no reason to.
    for (auto& [zId, actor] : Ann().CurrentZone().actors) demo::Provoke(actor, Ann().Body());
    // Stays below the ten seconds after which the player is sent home.
    run.Run(9);
    EXPECT_EQ(Ann().Body().HP, Ann().Body().maxHP);
}

TEST_F(DungeonsTest, AnEntryUnderWayGoesOn) {
    EnterDaily(BoneHunt);
    run.Run(0.2);
    Kill(Ann(), Captain, 2);
    DateTime start = Mission().missionStartTime;
    // Leaves in the middle of the mission, alive and without a result.
    Teleport(eTeleportType::DungeonDie);
    EXPECT_EQ(ann.zone.zoneId, Village);
    EXPECT_TRUE(EntryOf(BoneHunt).isExistProceed);
    int64_t gold = GoldOf(Ann());
    EnterDaily(BoneHunt);
    run.Run(0.2);
    // The fee was paid on the first visit, so coming back costs nothing.
    EXPECT_EQ(GoldOf(Ann()), gold);
    SC_DailyDungeonMissionState mission = Mission();
    EXPECT_EQ(mission.missionCurrentCount, 2);
    // The old start time shows that the clock went on while she was away. Going out and in gains
    // no time.
    EXPECT_EQ(mission.missionStartTime, start);
    Teleport(eTeleportType::DungeonDie);
    // Its time is over while nobody is there.
    run.Run(5 * Minute);
    // The mission has run out without her. It is no longer under way, and the entry stays spent.
    EXPECT_FALSE(EntryOf(BoneHunt).isExistProceed);
    EXPECT_EQ(EntryOf(BoneHunt).enterableCount, 1);
}

TEST_F(DungeonsTest, MissionsFail) {
    EnterDaily(SlimeFlood);
    // One second more than a mission lasts.
    run.Run(5 * Minute + 1);
    ExpectResult(SlimeFlood, false);
    run.Run(10);
    ann.FollowOrder();

    EnterDaily(SlimeFlood);
    run.Run(0.2);
    // The second way to fail is the player's own death.
    demo::Die(Ann().CurrentZone(), Ann().Body(), 0);
    run.Run(0.2);
    ExpectResult(SlimeFlood, false);
    // The dead need not wait.
    Teleport(eTeleportType::DungeonDie);
    EXPECT_EQ(ann.zone.zoneId, Village);
    // The teleport also brings the player back to life.
    EXPECT_FALSE(Ann().Body().IsDead());
    // Both entries of the day are spent, since a failed mission costs one as well.
    ExpectRefusal<SC_EnterDailyDungeon>(Result::NotEnoughEnterableCount, CS_EnterDailyDungeon{SlimeFlood});
}

TEST_F(DungeonsTest, AnEscapeEndsAtTheExit) {
    EnterDaily(LastLantern);
    run.Run(0.2);
    EXPECT_FALSE(ann.Take<SC_DailyDungeonResult>());
    // Puts her at the exit. Reaching it is enough, and nothing has to be killed.
    Ann().Body().JumpTo({4, -59}, 0);
    run.Run(0.2);
    ExpectResult(LastLantern, true);
}

TEST_F(DungeonsTest, TheMinerHasToLive) {
    EnterDaily(LostMiner);
    auto& actors = Ann().CurrentZone().actors;
    // Finds him by the id of his body, since the key of the map is given out anew in each zone. He
    // is used until the end of the test, so he has to stay in the zone until then.
    auto miner = std::ranges::find_if(actors, [](const auto& entry) { return entry.second.body->Id == Miner; });
    ASSERT_NE(miner, actors.end());
    run.Run(20);
    // He does get attacked, but slowly enough that the player has time to help: after 20 seconds
    // more than half of his health is left.
    EXPECT_LT(miner->second.HP, miner->second.maxHP);
    EXPECT_GT(miner->second.HP, miner->second.maxHP / 2);
    // In this mission it is the bats that count.
    Kill(Ann(), Bat, 2);
    EXPECT_EQ(Mission().missionCurrentCount, 2);
    demo::Die(Ann().CurrentZone(), miner->second, 0);
    run.Run(0.2);
    ExpectResult(LostMiner, false);
}

TEST_F(DungeonsTest, EntriesAreSoldOnceTheyAreSpent) {
    auto refuse = [&](Result result, int32_t dungeonId = SlimeFlood) {
        ExpectRefusal<SC_DailyDungeBuyTicket>(result, CS_DailyDungeonBuyTicket{dungeonId});
    };
    refuse(Result::InvalidDailyDungeonId, 99);
    // As long as an entry is left, none is sold.
    refuse(Result::ReaminEnterableCount);
    // In order: the dungeon, the entries left, whether one is under way, how many were bought, and
    // the last update. It is dated now, so that no new day resets it.
    Hero().dungeons.entries.Set(SlimeFlood, {SlimeFlood, 0, false, 0, server->world.now});
    int64_t dia = Ann().Household().purse.At(eItemType::Dia);
    EXPECT_EQ(ann.Ask<SC_DailyDungeBuyTicket>(CS_DailyDungeonBuyTicket{SlimeFlood}).result, Result::Success);
    EXPECT_EQ(ann.Take<SC_DailyDungeonList>()->dungeonList.at(0).enterableCount, 1);
    EXPECT_EQ(Ann().Household().purse.At(eItemType::Dia), dia - 50);
    // Three have been bought, which is the most for one day.
    Hero().dungeons.entries.Set(SlimeFlood, {SlimeFlood, 0, false, 3, server->world.now});
    refuse(Result::MaxTicketBuyCount);
    // The three purchases are still there, yet the answer names the mission under way, so that is
    // checked first.
    Hero().dungeons.missions.Set(SlimeFlood, {});
    refuse(Result::RemainProceesDungeon);
    // Another day.
    Hero().dungeons.missions.Clear();
    Hero().dungeons.entries.At(SlimeFlood).lastUpdateTime = server->world.now - TimeSpan::FromDays(1);
    // The new day restores both entries and forgets the purchases.
    EXPECT_EQ(EntryOf(SlimeFlood).enterableCount, 2);
    EXPECT_EQ(EntryOf(SlimeFlood).buyCount, 0);
}

TEST_F(DungeonsTest, DailyDungeonsAreEnteredFromATown) {
    auto refuse = [&](Result result, int32_t dungeonId) {
        ExpectRefusal<SC_EnterDailyDungeon>(result, CS_EnterDailyDungeon{dungeonId});
    };
    refuse(Result::InvalidDailyDungeonId, 99);
    refuse(Result::NotEnoughLevelToDailyDungeon, GreatFlood);
    // Still in the same zone, but outside the town. The short run lets the server take note of the
    // new place.
    Ann().Body().JumpTo({-12, 50}, 0);
    run.Run(0.2);
    refuse(Result::InvalidDailyDungeonZone, SlimeFlood);
}

TEST_F(DungeonsTest, TheTrialLastsFiveMinutes) {
    Teleport(eTeleportType::Fixed, ToTrial);
    EXPECT_EQ(ann.zone.zoneId, Trial);
    run.Run(0.2);
    auto start = ann.Take<SC_ZoneTimeAttackStart>();
    ASSERT_TRUE(start);
    EXPECT_EQ((start->endTime - start->startTime).TotalSeconds(), 5 * Minute);
    run.Run(Minute);
    // This leads to another part of the same trial, so the time must not start again.
    EXPECT_EQ(ann.Ask<SC_Teleport>(CS_Teleport{eTeleportType::Fixed, ToDeepHallOfTrial}).result, Result::Success);
    run.Run(0.2);
    EXPECT_FALSE(ann.Take<SC_ZoneTimeAttackStart>()) << "it has not left the trial";
    Traveller again(run, server->Port());
    again.Resume(ann);
    // A new connection is told when the trial ends, and that is the same moment as before.
    EXPECT_EQ(again.Take<SC_ZoneTimeAttackStart>()->endTime, start->endTime);
    // With the minute before and the short steps between, this goes just beyond the five minutes.
    run.Run(4 * Minute);
    again.FollowOrder();
    EXPECT_EQ(again.zone.zoneId, Village);
}

}
