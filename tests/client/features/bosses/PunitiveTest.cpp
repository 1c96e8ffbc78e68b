// A subjugation, from its announcement to the return, and what the server may say out of order.

#include <functional>
#include <tuple>

#include <gmock/gmock.h>

#include "client/core/util/ServerTime.h"
#include "client/data/records/Dungeon.h"
#include "client/features/bosses/PunitiveContents.h"
#include "client/features/bosses/UIBossMessagePopup.h"
#include "client/features/bosses/UIPunitivePopup.h"
#include "client/features/dungeon/UIDungeonTime.h"
#include "client/protocol/Punitive.h"
#include "client/ui/UIManager.h"
#include "client/ui/lists/ReusableScrollRect.h"
#include "tests/client/TableChanges.h"
#include "tests/client/TextIn.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

using State = PunitiveContents::PunitiveState;
using Result = ePacketCommonResult;

// The test speaks for the server with Announce and Tell, so it can send notices early, late or not
// at all. BeThere changes the table instead of moving the player: it makes zone 1 the place of the
// event.
class PunitiveTest : public PlayWorld {
protected:
    static constexpr int32_t Siege = 1;
    static constexpr int32_t Gate = 1;

    PunitiveTest() { Conditions().ignored = {ePacketId::CS_PunitiveZoneEnter}; }

    static PunitiveContents& Event() { return PunitiveContents::Instance(); }
    // Notices carry a moment on the server's clock and not a duration. A value made early in a
    // test therefore grows old while the test waits.
    static DateTime After(double seconds) { return TroskUtil::ServerTime() + TimeSpan::FromSeconds(seconds); }

    void Announce(double seconds) { Tell(SC_PunitiveNotify{Siege, After(seconds)}); }
    // It takes place where the player is.
    void BeThere() { tables.Set(Event().Data()->PunitiveZone, 1); }

    template <class Window>
    static bool IsOpen() {
        return static_cast<bool>(UIManager::Instance().GetActiveUI<Window>());
    }
    // CheckAuth has to be true here: a gate left shut would hold the character back long after the
    // event.
    void ExpectNothingLeft() {
        EXPECT_EQ(Event().State(), State::None);
        EXPECT_FALSE(IsOpen<UIDungeonTime>());
        EXPECT_TRUE(Hero().Loco.CheckAuth(Gate));
        for (auto key : {"btn_Punitive", "count", "success", "fail", "message_text"}) {
            EXPECT_FALSE(Newcomer::Sees(key)) << key;
        }
    }

    TableChanges tables;
};

TEST_F(PunitiveTest, TheTimeLeftIsShownAndWarnsMoreAndMore) {
    // Each notice moves the start.
    for (auto [seconds, mark, time] :
         {std::tuple(230, "1", "03:4"), {170, "2", "02:4"}, {110, "3", "01:4"}, {50, "4", "00:4"}}) {
        Announce(seconds);
        // The waiting keeps each time within its ten seconds: 230 less 1.5 is 228.5, shown as
        // 03:48, and likewise 50 becomes 00:48.
        Me().Wait(1.5);
        for (std::string other : {"1", "2", "3", "4"}) {
            // Exactly one background may be visible, so the mark of the notice before has to be
            // gone.
            EXPECT_EQ(Newcomer::Sees("punitive_bg" + other), other == mark) << other;
        }
        EXPECT_THAT(TextOf(Format("punitive_time{0}", mark)), testing::StartsWith(time));
    }
}

TEST_F(PunitiveTest, VolunteersAreCalledAndReminded) {
    // The name of the place has gone by then.
    Me().Wait(3);
    // With 125 seconds left the alarm for three minutes is already due and comes late, while the
    // one for two minutes follows about five seconds afterwards.
    Announce(125);
    AwaitText("SystemMessage_5003");
    // Of the alarms that are due, those who come late hear only the last.
    AwaitText(Localization::Format("SystemMessage_5007", 3));
    AwaitText(Localization::Format("SystemMessage_5007", 2));

    Me().Push("btn_Punitive");
    Me().Await("enter_button");
    auto popup = UIManager::Instance().GetActiveUI<UIPunitivePopup>();
    EXPECT_EQ(TextIn(*popup, "name_text"), Localization::Get("Monster_EmberKing"));
    EXPECT_FALSE(popup->Element<ReusableScrollRect>("item_scroll")->GetDataList().empty());
    Me().Push("enter_button");
    EXPECT_EQ(TakeSent<CS_PunitiveZoneEnter>().at(0).punitiveId, Siege);
    // Being refused must not end the event for the player, who may still try until it begins.
    Tell(SC_PunitiveZoneEnter{Result::NotEntrancePunitiveZone, Siege, Gate});

    // Whoever is not there in time takes no part.
    Announce(2);
    Me().Wait(6);
    EXPECT_FALSE(IsOpen<UIPunitivePopup>());
    ExpectNothingLeft();
}

TEST_F(PunitiveTest, AnAlarmThatHasWaitedTooLongIsLeftOut) {
    // This message occupies the queue for 70 seconds, so the alarms of the announcement below have
    // to wait behind it.
    UIManager::Instance().AddShowQueue<UIHiddenBossMessagePopup>([] {
        UIManager::Instance().ShowUI<UIHiddenBossMessagePopup>(
            [](UIHiddenBossMessagePopup& popup) { popup.UiShow("A long count", TimeSpan::FromSeconds(70), true); });
    });
    Announce(185);
    Me().Wait(70);
    AwaitText("SystemMessage_5003");
    Me().Wait(6);
    // Of the 185 seconds 115 are left when the queue is free. The alarms for three and for two
    // minutes have both fallen due by then, and only the second is still true.
    EXPECT_EQ(TextOf("message_text"), Localization::Format("SystemMessage_5007", 2));
}

TEST_F(PunitiveTest, OnlyAnAlarmThatWasNotSeenComesAgainAfterALostConnection) {
    std::string alarm = Localization::Format("SystemMessage_5007", 3);
    Announce(170);
    AwaitText(alarm);
    // Cuts the connection the moment the alarm appears, before it has been shown to its end. It
    // therefore counts as not seen and comes again.
    NetworkManager::Instance().DisconnectServer(false, true);
    AwaitReconnection();
    AwaitText(alarm);
    // This time the alarm runs its full length before the connection is lost.
    Me().Wait(4);
    Reconnect();
    // Looks once a second for five seconds, because a repeated alarm could come with some delay.
    for (int i = 0; i < 5; ++i, Me().Wait(1)) EXPECT_FALSE(ShowsText(alarm));
}

TEST_F(PunitiveTest, TheWayIsClosedUntilTheFight) {
    constexpr int32_t Wizard = 6;
    Announce(25);
    BeThere();
    // Being in the zone does not shut the gate. Only the server's consent to the entry, told next,
    // does.
    EXPECT_TRUE(Hero().Loco.CheckAuth(Gate));
    Tell(SC_PunitiveZoneEnter{Result::Success, Siege, Gate});
    // Summoned after the gate was shut, so the barrier has to be applied to newcomers too and not
    // just to those present at that moment.
    Ref<ZoneBattleCharacter> other = Summon(Wizard, Hero().Position() + Vector3{2, 0, 0});
    EXPECT_FALSE(Hero().Loco.CheckAuth(Gate));
    EXPECT_FALSE(other->Loco.CheckAuth(Gate)) << "who came later";
    Me().Await("count");
    EXPECT_EQ(Event().State(), State::BattleReady);

    // The start replaces the count by the time of the fight and opens the gate for everyone, the
    // other character included.
    Tell(SC_PunitiveStartNotify{Siege, After(60)});
    Me().Wait(0.5);
    EXPECT_TRUE(Hero().Loco.CheckAuth(Gate));
    EXPECT_TRUE(other->Loco.CheckAuth(Gate));
    EXPECT_FALSE(Newcomer::Sees("count"));
    EXPECT_TRUE(IsOpen<UIDungeonTime>());
    AwaitText("SystemMessage_5004");

    Tell(SC_PunitiveResultNotify{false, Siege, After(15)});
    Me().Await("fail");
    EXPECT_FALSE(IsOpen<UIDungeonTime>());
    Me().Wait(1);
    EXPECT_EQ(TextOf("message_text"), Localization::Get("UI_Dungeon_TimeOut"));
    // The end has to clear away what the result left on the screen, as the last check demands.
    Tell(SC_PunitiveEndNotify());
    Me().Wait(3);
    ExpectNothingLeft();
}

TEST_F(PunitiveTest, NoticesMayComeInAnyOrder) {
    constexpr int32_t Unknown = 77;
    // Both notices are made once, before the cases run. Each case takes five seconds, so by the
    // seventh about 30 have passed: the result's two seconds are long over, while the 60 of the
    // start still lie ahead.
    const SC_PunitiveStartNotify start{Siege, After(60)};
    const SC_PunitiveResultNotify result{true, Siege, After(2)};
    const std::function<void()> cases[] = {
        [&] { Tell(SC_PunitiveNotify{Unknown, After(60)}); },
        [&] { Tell(SC_PunitiveStartNotify{Unknown, After(60)}); },
        [&] { Tell(SC_PunitiveStartNotify()); },
        [&] { Tell(SC_PunitiveResultNotify{true, Unknown, After(60)}); },
        [&] { Tell(SC_PunitiveEndNotify()); },
        [&] {
            Tell(start);
            Tell(SC_PunitiveEndNotify());
        },
        [&] {
            Tell(result);
            Tell(SC_PunitiveEndNotify());
        },
        [&] {
            Tell(result);
            Tell(start);
            Tell(SC_PunitiveEndNotify());
        },
    };
    // The cases share one world, and each begins where the last one ended. The check after each
    // keeps a remnant from being blamed on the next.
    for (const auto& tell : cases) {
        tell();
        Me().Wait(5);
        ExpectNothingLeft();
    }
}

TEST_F(PunitiveTest, AStartDuringTheJourneyIsNotMissed) {
    Announce(1);
    BeThere();
    Me().Wait(2);
    // The announced moment has passed without a start, so the client has given the event up. The
    // late start below has to bring it back nevertheless.
    ASSERT_EQ(Event().State(), State::None);
    Tell(SC_PunitiveStartNotify{Siege, After(60)});
    Me().Wait(0.5);
    EXPECT_TRUE(IsOpen<UIDungeonTime>());
    // The next one is announced also to those who have left this one before its end.
    tables.Restore();
    Announce(100);
    EXPECT_EQ(Event().State(), State::Start);
    // The player is no longer in the zone, so the new announcement also has to remove the time of
    // the old fight.
    EXPECT_FALSE(IsOpen<UIDungeonTime>());
}

TEST_F(PunitiveTest, ALostConnectionLeavesNothingOfAFight) {
    Announce(100);
    BeThere();
    Tell(SC_PunitiveStartNotify{Siege, After(60)});
    Me().Wait(1);
    servers->game.Disconnect();
    // The player is told.
    Me().Await("btn_yes");
    // Checked twice: the fight has to be cleared away when the connection breaks, and the new
    // connection must not revive it.
    ExpectNothingLeft();
    AwaitReconnection();
    Me().Wait(2);
    ExpectNothingLeft();
}

TEST_F(PunitiveTest, WhoHasLostTheConnectionStillAwaitsTheFight) {
    // The way is closed from the first moment on, and a count begins in the last seconds.
    for (auto [seconds, state] : {std::pair(100, State::Start), {9, State::BattleReady}}) {
        Announce(seconds);
        BeThere();
        Tell(SC_PunitiveZoneEnter{Result::Success, Siege, Gate});
        Me().Wait(0.5);
        // With 100 seconds left the event is merely announced. With nine it is in its last count,
        // and everything up to the check after the reconnection has to fit into those nine
        // seconds.
        ASSERT_EQ(Event().State(), state);
        servers->game.Disconnect();
        Me().Await("btn_yes");
        // Without a connection the gate is open and the count hidden. Both have to be regained
        // afterwards, though the test sends no further notice.
        EXPECT_TRUE(Hero().Loco.CheckAuth(Gate));
        EXPECT_FALSE(Newcomer::Sees("count"));
        AwaitReconnection();
        Me().Wait(1);
        EXPECT_EQ(Event().State(), state);
        EXPECT_FALSE(Hero().Loco.CheckAuth(Gate));
        // Button and count exclude each other: the button belongs to the announced event, the
        // count to its last seconds.
        EXPECT_EQ(Newcomer::Sees("btn_Punitive"), state == State::Start);
        EXPECT_EQ(Newcomer::Sees("count"), state == State::BattleReady);
        Tell(SC_PunitiveEndNotify());
        ExpectNothingLeft();
        // Takes the player out of the zone again, so that the second round begins with an
        // announcement like the first.
        tables.Restore();
    }
}

}
}
