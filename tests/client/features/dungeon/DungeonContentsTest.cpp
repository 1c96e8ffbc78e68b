// What the client knows of dungeons, and how their window opens.

#include <gmock/gmock.h>

#include "client/net/NetworkManager.h"
#include "client/ui/popups/LockProgressScreenForNonPacket.h"
#include "tests/client/features/dungeon/DungeonWorld.h"

namespace vanta {
namespace {

using testing::IsEmpty;
using testing::SizeIs;

// These tests look at the stored lists more than at the window. Where they do open it, they follow
// the lock that covers the screen between the request and the window.
class DungeonContentsTest : public DungeonWorld {
protected:
    static bool IsLocked() { return LockProgressScreenForNonPacket::IsActiveLock(); }
};

TEST_F(DungeonContentsTest, WhatIsLeftOfTheTimeOfAGroup) {
    struct Case {
        int used, limit, charged, left, basic;
    };
    // What is left is limit + charged - used, and it may be negative: 3600 + 1800 - 6000 = -600.
    // The basic part leaves out the charged time and stops at 0: 3600 - 3000 = 600, but 3600 -
    // 4000 gives 0.
    for (const Case& c : {Case{0, 3600, 0, 3600, 3600}, Case{3000, 3600, 1800, 2400, 600},
                          Case{4000, 3600, 1800, 1400, 0}, Case{6000, 3600, 1800, -600, 0}}) {
        SCOPED_TRACE(c.used);
        // Group 999 is unknown to the client. Its record has to be passed over without creating a
        // group, so Find returns null for it below.
        TellTimes({{Gloomdeep, c.used, c.limit, c.charged, {}}, {999, 0, 1, 0, {}}});
        EXPECT_EQ(Group(Gloomdeep).RemainTimeSeconds(), c.left);
        EXPECT_EQ(Group(Gloomdeep).BasicRemainTimeSeconds(), c.basic);
        EXPECT_EQ(Dungeons().SpecialDungeonGroupInfos().Find(999), nullptr);
    }
}

TEST_F(DungeonContentsTest, EntriesOfYesterdayAreForgottenButNotTheMission) {
    EXPECT_TRUE(Dungeons().IsInvalid_DailyDungeonList());
    Tell(SC_DailyDungeonMissionState{SlimeFlood, 4, TroskUtil::ServerTime()});
    DailyDungeonPacket old = Entries(SlimeFlood, 0, 3, true);
    TellDailies({old, Entries(BoneHunt, 0, 3, true)});
    EXPECT_EQ(Daily(SlimeFlood).buyCount, 3);
    // The same record, now a day old, counts for nothing: SlimeFlood is back to 2 free entries,
    // none bought and none under way. The mission came in its own message and keeps its count of
    // 4.
    old.lastUpdateTime = old.lastUpdateTime - TimeSpan::FromDays(1);
    TellDailies({old});
    EXPECT_EQ(Daily(SlimeFlood).enterableCount, 2);
    EXPECT_EQ(Daily(SlimeFlood).buyCount, 0);
    EXPECT_FALSE(Daily(SlimeFlood).isExistProceed);
    EXPECT_EQ(Daily(SlimeFlood).MissionInfo.CurrentCount, 4);
    // The second list did not mention BoneHunt, and what is missing from a list stays as it was.
    EXPECT_EQ(Daily(BoneHunt).buyCount, 3);
}

TEST_F(DungeonContentsTest, ARecordWithoutADateTakesNoEntryAndHidesNoOther) {
    DailyDungeonPacket undated = Entries(SlimeFlood, 0);
    // An empty date is treated like an old one, so the 0 entries are not believed and the 2 free
    // ones remain. The record after it must still be read.
    undated.lastUpdateTime = {};
    TellDailies({undated, Entries(BoneHunt, 1)});
    EXPECT_EQ(Daily(SlimeFlood).enterableCount, 2);
    EXPECT_EQ(Daily(BoneHunt).enterableCount, 1);
}

TEST_F(DungeonContentsTest, AMissionMarksWhomItIsAbout) {
    constexpr int32_t Captain = 1006;
    constexpr int32_t Miner = 2019;
    // What a mission says of three kinds of character. The miner is guarded in one dungeon and is
    // not to be killed in any of these.
    struct Case {
        int32_t dungeon;
        bool killsSlimes, killsCaptains, guardsMiner;
    };
    for (const Case& c : {Case{SlimeFlood, true, true, false}, Case{2, true, true, true},
                          Case{BoneHunt, false, true, false}, Case{LastLantern, false, false, false}}) {
        SCOPED_TRACE(c.dungeon);
        const DailyMissionInfo& mission = Daily(c.dungeon).MissionInfo;
        EXPECT_EQ(mission.IsKillTarget(Slime), c.killsSlimes);
        EXPECT_EQ(mission.IsKillTarget(Captain), c.killsCaptains);
        EXPECT_EQ(mission.IsGuardTarget(Miner), c.guardsMiner);
        EXPECT_FALSE(mission.IsKillTarget(Miner));
    }
}

TEST_F(DungeonContentsTest, DropsAreListedOnceWithTheRareOnesFirst) {
    ItemUtil::Items drops = DungeonContents::CollectDungeonDropItems(31);
    // With too few drops the loops below would compare little or nothing.
    ASSERT_GT(drops.size(), 4u);
    for (size_t i = 1; i < drops.size(); ++i) {
        // Comparing neighbours is enough to prove the order, and equal ranks may follow each
        // other. Duplicates need not be neighbours, so each drop is compared with all those before
        // it.
        EXPECT_GE(drops[i - 1]->itemData()->ItemRank, drops[i]->itemData()->ItemRank);
        for (size_t j = 0; j < i; ++j) EXPECT_NE(drops[i]->itemId, drops[j]->itemId);
    }
    EXPECT_THAT(DungeonContents::CollectDungeonDropItems(999), IsEmpty());
}

TEST_F(DungeonContentsTest, TheWindowOpensAfterBothLists) {
    // The second call replaces the first.
    Dungeons().OpenDungeonUI();
    // Two calls must lead to a single request for the daily list, which is counted after the first
    // reply.
    Dungeons().OpenDungeonUI();
    Me().Wait(1);
    EXPECT_TRUE(IsLocked());
    // The times are the first of two replies. They make the client ask for the daily dungeons, and
    // the window has to wait for those as well.
    TellTimes();
    EXPECT_THAT(TakeSent<CS_DailyDungeonList>(), SizeIs(1));
    EXPECT_FALSE(FindWindow());
    TellDailies();
    Me().Wait(1);
    EXPECT_TRUE(FindWindow());
    EXPECT_FALSE(IsLocked());

    // Asked for once more, it stays open.
    Open();
    EXPECT_FALSE(IsLocked());
    Me().Hit(Key::Escape);
    Me().Wait(0.5);
    EXPECT_FALSE(FindWindow());
}

TEST_F(DungeonContentsTest, NoLockRemainsWhenAReplyDoesNotCome) {
    Dungeons().OpenDungeonUI();
    Me().Wait(0.1);
    TellTimes();
    // The first reply has come but the second does not, so the lock has to end by its own limit.
    // The extra second makes sure that the limit has passed.
    Me().Wait(UIManager::LongestLock + 1);
    EXPECT_FALSE(IsLocked());
    EXPECT_FALSE(FindWindow());
    Open();
    EXPECT_TRUE(FindWindow());
}

TEST_F(DungeonContentsTest, TheWindowDoesNotOpenOnceTheZoneIsLeft) {
    Dungeons().OpenDungeonUI();
    Me().Wait(0.1);
    TellTimes();
    // Leaving the zone drops the opening that is under way. The list that arrives afterwards is
    // too late to bring up the window.
    Travel(ToGloomdeep);
    EXPECT_FALSE(IsLocked());
    TellDailies();
    Me().Wait(1);
    EXPECT_FALSE(FindWindow());
}

TEST_F(DungeonContentsTest, NoLockRemainsAfterALostConnection) {
    Dungeons().OpenDungeonUI();
    Me().Wait(0.1);
    TellTimes();
    // The lock has to be there now, or its absence further down would prove nothing.
    EXPECT_TRUE(IsLocked());
    servers->game.Disconnect();
    // The player is told after some seconds.
    Me().Await("btn_yes");
    // It has to be gone by the time the question appears, and the new connection must not bring it
    // back.
    EXPECT_FALSE(IsLocked());
    AwaitReconnection();
    EXPECT_FALSE(IsLocked());
    EXPECT_FALSE(FindWindow());
}

}
}
