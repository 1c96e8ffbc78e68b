// Inside a dungeon: its countdown, and how it ends.

#include <gmock/gmock.h>

#include "client/core/text/Localization.h"
#include "client/features/dungeon/UIDungeonTime.h"
#include "client/features/dungeon/UITimeAttack.h"
#include "client/features/dungeon/popups/UIPopupDungeonMessage.h"
#include "client/features/dungeon/popups/UIPopupDungeonResult.h"
#include "client/protocol/Teleport.h"
#include "client/ui/cards/UICardItemSlot.h"
#include "tests/client/features/dungeon/DungeonWorld.h"

namespace vanta {
namespace {

using testing::IsEmpty;
using testing::SizeIs;

// The tests play the server's part with Tell and then look at which windows are active. Most of
// them end by leaving the zone or the connection, after which neither countdown nor popup may
// remain.
class DungeonCountdownTest : public DungeonWorld {
protected:
    // 140 + 1 = 141, the link into the first daily dungeon.
    static constexpr int32_t ToSlimeFlood = ToDailies + SlimeFlood;

    // The result is empty while no such window is active, so it serves both to reach a window and
    // to check that there is none.
    template <class Popup>
    static Ref<Popup> Find() {
        return UIManager::Instance().GetActiveUI<Popup>();
    }
    // A missing countdown gives an empty text instead of a failure, so this can be asked before,
    // during and after a dungeon.
    static std::string TimeLeft() {
        Ref<UIDungeonTime> countdown = Find<UIDungeonTime>();
        return countdown ? TextIn(*countdown, "txtTime") : "";
    }
    // The moment of return is counted from the server's clock, and a negative number puts it in
    // the past. The rewards are sent for a failure as well, so a test can tell that the client
    // leaves them out. The two seconds at the end give the popups time to appear.
    void TellResult(bool isSuccess, int secondsToReturn) {
        Tell(SC_DailyDungeonResult{isSuccess,
                                   SlimeFlood,
                                   TroskUtil::ServerTime() + TimeSpan::FromSeconds(secondsToReturn),
                                   {{541, 1}, {542, 1}, {543, 1}, {544, 1}, {545, 1}}});
        Me().Wait(2);
    }
    void ExpectNothingRemains() {
        EXPECT_FALSE(Find<UIPopupDungeonResult>());
        EXPECT_FALSE(Find<UIPopupDungeonMessage>());
        EXPECT_EQ(TimeLeft(), "");
    }
};

TEST_F(DungeonCountdownTest, TheTimeIsShownOnlyInTheDungeon) {
    TellTimes({{Gloomdeep, 0, 3600, 0, {}}});
    // Permission to enter is not enough for a countdown; it has to wait for the journey.
    Tell(SC_DungeonTimeLimitEnter{Result::Success, 1});
    EXPECT_EQ(TimeLeft(), "");
    Travel(ToGloomdeep);
    Tell(SC_DungeonTimeLimitNotify{{Gloomdeep, 2990, 3600, 0, {}}});
    // 3600 - 2990 = 610 seconds, which is 10:10, or 10:09 if a second has passed before the text
    // is read.
    EXPECT_THAT(TimeLeft(), testing::AnyOf("10:10", "10:09"));
    Ref<Label> time = Find<UIDungeonTime>()->Element<Label>("txtTime");
    EXPECT_EQ(time->GetColor(), Find<UIDungeonTime>()->Info().NormalColor);
    // Eleven seconds take the 610 down to about 599, just under ten minutes, and by then the
    // colour has changed.
    Me().Wait(11);
    EXPECT_EQ(time->GetColor(), Find<UIDungeonTime>()->Info().AlertColor);
    // More is used than the limit allows, 3600 - 3700 = -100, and a fixed text takes the place of
    // a negative time.
    Tell(SC_DungeonTimeLimitNotify{{Gloomdeep, 3700, 3600, 0, {}}});
    EXPECT_EQ(TimeLeft(), Localization::Get("UI_Dungeon_Time_01"));
    Travel(ToVillage);
    ExpectNothingRemains();
}

TEST_F(DungeonCountdownTest, AClearedDungeonShowsItsRewardsUntilItIsLeft) {
    Travel(ToSlimeFlood);
    Tell(SC_DailyDungeonMissionState{SlimeFlood, 14, TroskUtil::ServerTime()});
    EXPECT_NE(TimeLeft(), "");
    // The news of another dungeon changes nothing.
    Tell(SC_DungeonTimeLimitNotify{{Gloomdeep, 0, 3600, 1800, {}}});
    EXPECT_TRUE(Find<UIDungeonTime>()->InTargetZone());
    TellResult(true, 8);
    EXPECT_EQ(TimeLeft(), "");
    UIPopupDungeonResult& result = *Find<UIPopupDungeonResult>();
    EXPECT_TRUE(result.Element("success2")->IsActive());
    EXPECT_FALSE(result.Element("fail1")->IsActive());
    EXPECT_THAT(result.Object().FindAll<UICardItemSlot>(), SizeIs(4));
    // Of the 8 seconds, TellResult has already waited 2, so about 6 are left and the text starts
    // with 00:0.
    EXPECT_THAT(TextIn(*Find<UIPopupDungeonMessage>(), "remaintime_text"), testing::StartsWith("00:0"));

    // With teleports ignored the player stays in the dungeon, and what the exit button sends can
    // be counted.
    Conditions().ignored.insert(ePacketId::CS_Teleport);
    // A journey of which the server says nothing does not keep the player there.
    Controller().SendTeleport(eTeleportType::Fixed, ToVillage);
    Touch(result, "exit_button");
    Touch(result, "exit_button");
    std::vector<CS_Teleport> left = TakeSent<CS_Teleport>();
    // One is the journey requested directly above, the other comes from the button. The second tap
    // on it has sent nothing more.
    ASSERT_THAT(left, SizeIs(2));
    EXPECT_EQ(left[1].type, eTeleportType::DungeonDie);
    // This goes past the announced moment of return. The message with the remaining time
    // disappears then, but the rewards stay until the zone is left.
    Me().Wait(8);
    EXPECT_TRUE(Find<UIPopupDungeonResult>());
    EXPECT_FALSE(Find<UIPopupDungeonMessage>());
    Travel(ToVillage);
    ExpectNothingRemains();
}

TEST_F(DungeonCountdownTest, AFailedDungeonShowsNoRewards) {
    Travel(ToSlimeFlood);
    // The return was due five seconds ago, so there is no time left to announce and the message
    // popup is not expected.
    TellResult(false, -5);
    UIPopupDungeonResult& result = *Find<UIPopupDungeonResult>();
    EXPECT_TRUE(result.Element("fail1")->IsActive());
    EXPECT_FALSE(result.Element("success1")->IsActive());
    EXPECT_THAT(result.Object().FindAll<UICardItemSlot>(), IsEmpty());
    EXPECT_FALSE(Find<UIPopupDungeonMessage>());
}

// The journey there has taken longer than the mission, and the server sends the player back at once.
TEST_F(DungeonCountdownTest, NothingRemainsOfADungeonThatEndsWhileItLoads) {
    // Travel would wait until play has begun. Here the journey is only started, so that the
    // mission and its result arrive while the zone is loading.
    demo::SendToZone(ServerPlayer(), demo::FollowLink(servers->game.world, ToSlimeFlood));
    Me().Wait(0.2);
    Tell(SC_DailyDungeonMissionState{SlimeFlood, 0, TroskUtil::ServerTime() - TimeSpan::FromMinutes(5)});
    Tell(SC_DailyDungeonResult{false, SlimeFlood, TroskUtil::ServerTime(), {}});
    Me().Wait(5);
    Travel(ToVillage);
    ExpectNothingRemains();
}

TEST_F(DungeonCountdownTest, NothingRemainsAfterALostConnection) {
    Travel(ToSlimeFlood);
    // A minute is left until the return, so the popups would not go by themselves so soon; it is
    // the new connection that has to clear them.
    TellResult(true, 60);
    Reconnect();
    ExpectNothingRemains();
}

TEST_F(DungeonCountdownTest, WhoeverComesBackToADungeonHasTheCountdownAgain) {
    Travel(ToGloomdeep);
    Me().Wait(1);
    EXPECT_NE(TimeLeft(), "");
    Reconnect();
    EXPECT_NE(TimeLeft(), "");
}

TEST_F(DungeonCountdownTest, ATimeAttackEndsWithItsTimeOrItsZone) {
    UIManager::Instance().ShowUI<UITimeAttack>()->ShowTime(2);
    EXPECT_TRUE(Find<UITimeAttack>());
    Me().Wait(3.5);
    EXPECT_FALSE(Find<UITimeAttack>());
    // GetUI does not show the window as ShowUI does, and a time of zero must not bring it up
    // either.
    UIManager::Instance().GetUI<UITimeAttack>()->ShowTime(0);
    EXPECT_FALSE(Find<UITimeAttack>());
    // 100 seconds outlast the journey and the wait after it, so the change of zone is what closes
    // the window.
    UIManager::Instance().ShowUI<UITimeAttack>()->ShowTime(100);
    Travel(ToSlimeFlood);
    Me().Wait(1.5);
    EXPECT_FALSE(Find<UITimeAttack>());
}

}
}
