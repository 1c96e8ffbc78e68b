// A boss that appears for a while: who hears of it, the way to it, and what remains when it is gone.

#include <algorithm>
#include <array>
#include <functional>
#include <utility>

#include <gmock/gmock.h>

#include "client/data/DataManager.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"
#include "client/features/bosses/HiddenBossContents.h"
#include "client/features/bosses/UIBossMessagePopup.h"
#include "client/features/bosses/UIBossResultPopup.h"
#include "client/features/bosses/UIHiddenBossPopup.h"
#include "client/features/dungeon/UIDungeonTime.h"
#include "client/features/skills/UIClassUpPopup.h"
#include "client/net/NetworkManager.h"
#include "client/protocol/HiddenBoss.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/UIManager.h"
#include "client/ui/lists/ReusableScrollRect.h"
#include "tests/client/TableChanges.h"
#include "tests/client/TextIn.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

using Status = eHiddenBossStatusType;

// The requests about the boss are on the ignored list, so the demo server does not interfere: the
// test reads them with TakeSent and plays the server's part with Say and Tell.
class HiddenBossTest : public PlayWorld {
protected:
    HiddenBossTest() { Conditions().ignored = {ePacketId::CS_HiddenBossZoneEnter, ePacketId::CS_HiddenBossInfo}; }

    // By default the boss stays for 100 seconds and the player may enter. The flag enterable is
    // separate from the status: a boss can be there and still not be offered to this character.
    void Say(Status status, int seconds = 100, bool enterable = true) {
        Tell(SC_HiddenBossInfo{ePacketCommonResult::Success, 1, seconds, status, enterable});
    }
    // The player is where the boss is.
    void GoThere() { tables.Set(SceneLoader::Instance().loadZoneSettingData()->ZoneType, eZoneType::HiddenBoss); }
    static bool IsOffered() { return Newcomer::Sees("btn_HiddenBoss"); }
    static Ref<UIDungeonTime> Countdown() { return UIManager::Instance().GetActiveUI<UIDungeonTime>(); }

    // Makes a rectangle of two opposite corners. With corner 0 at (10, 20) and corner 2 at (110,
    // 70) it is {10, 20, 100, 50}. The object has to be active, or there is nothing to measure.
    static Rect AreaOf(std::string_view key) {
        std::array<Vector3, 4> corners = SceneObject::FindActive(key)->Get<Rectangle>()->Corners();
        return {corners[0].x, corners[0].y, corners[2].x - corners[0].x, corners[2].y - corners[0].y};
    }

    // Holds the changes to the game's tables. GoThere lasts until Restore, which is also how a
    // test lets the player leave the boss's zone.
    TableChanges tables;
};

TEST_F(HiddenBossTest, TheWayToItIsOpenWhileItIsThere) {
    Say(Status::Spawned, 100, false);
    EXPECT_FALSE(IsOffered());
    Say(Status::Spawned);
    // A failed answer shows an error but must not withdraw the offer: the button is still pressed
    // two lines below.
    Tell(SC_HiddenBossInfo{ePacketCommonResult::InternalError});
    AwaitText("SystemMessage_2051");
    Me().Push("btn_HiddenBoss");
    Me().Await("btn_enter");
    auto popup = UIManager::Instance().GetActiveUI<UIHiddenBossPopup>();
    EXPECT_EQ(TextIn(*popup, "lbl_bossname"), Localization::Get("Monster_PaleWarden"));
    // Of the 100 seconds, 1:40, only the minute is compared, so the time spent on opening the
    // window does not matter.
    EXPECT_THAT(TextIn(*popup, "lbl_remaintime"), testing::StartsWith("01:"));
    EXPECT_FALSE(popup->Element<ReusableScrollRect>("item_scroll")->GetDataList().empty());
    Me().Push("btn_enter");
    EXPECT_EQ(TakeSent<CS_HiddenBossZoneEnter>().size(), 1u);
    // The request locks the screen until an answer comes. A refusal has to release it just as a
    // success would, or the player could press nothing more.
    EXPECT_EQ(NetworkManager::Instance().LockPacketCount(), 1);
    Tell(SC_HiddenBossZoneEnter{ePacketCommonResult::HiddenBoss_NotSpawned});
    EXPECT_EQ(NetworkManager::Instance().LockPacketCount(), 0) << "the screen is free again";

    Say(Status::Expired);
    EXPECT_FALSE(IsOffered());
    // The open window has to close by itself once the boss has expired. The further wait leaves
    // room for a failure window, which is meant only for players in the boss's zone.
    Me().Wait(2);
    EXPECT_FALSE(Newcomer::Sees("btn_enter"));
    Me().Wait(3);
    EXPECT_FALSE(Newcomer::Sees("fail")) << "nobody was there";

    // Two seconds are told and four are waited, with no message in between. The client has to end
    // the offer by its own clock.
    Say(Status::Spawned, 2);
    EXPECT_TRUE(IsOffered());
    Me().Wait(4);
    EXPECT_FALSE(IsOffered()) << "the server has not said yet that it is gone";
}

TEST_F(HiddenBossTest, WhoLosesTheConnectionIsNotCalledAgain) {
    // Sends the same news each time and reports whether a message came up. A message still visible
    // from before would count as a call, hence the pauses between the uses.
    auto isCalled = [&] {
        Say(Status::Spawned);
        Me().Wait(2);
        return Newcomer::Sees("message_text");
    };
    // The name of the place has gone by then.
    Me().Wait(3);
    EXPECT_TRUE(isCalled());
    Me().Wait(3);
    Reconnect();
    // The first news after a connection only restores what was known: the button is back, but no
    // message appears. The news after that calls the player again.
    EXPECT_FALSE(isCalled());
    EXPECT_TRUE(IsOffered());
    EXPECT_TRUE(isCalled()) << "the server has more to say";
}

TEST_F(HiddenBossTest, AnnouncementsLeaveWindowsFree) {
    UIManager& ui = UIManager::Instance();
    Say(Status::Spawned);
    Me().Push("btn_HiddenBoss");
    Me().Await("lbl_bossname");
    // The message about the appearance has to be gone, since it uses the same key as the first
    // case and would be measured in its place.
    Me().Wait(5);
    const std::pair<const char*, std::function<void()>> cases[] = {
        {"message_text",
         [&] {
             ui.ShowUI<UIHiddenBossMessagePopup>(
                 [](UIHiddenBossMessagePopup& popup) { popup.UiShow("It comes", TimeSpan::FromSeconds(3), true); });
         }},
        {"success", [&] { ui.ShowUI<UIHiddenBossResultPopup>([](auto& popup) { popup.UiShow(true); }); }},
        {"lbl_classname",
         [&] { ui.ShowUI<UIClassUpPopup>([](auto& popup) { popup.SetData(eCharacterClass::Cleric); }); }},
    };
    for (const auto& [key, show] : cases) {
        show();
        Me().Await(key);
        Me().Wait(1);
        for (auto covered : {"lbl_bossname", "lbl_bossdesc", "item_scroll"}) {
            Rect common = AreaOf(key).Common(AreaOf(covered));
            // Two areas are apart if their common part has no width or no height. It is enough
            // that one of the two is zero or less, so windows that merely touch are accepted.
            EXPECT_LE(std::min(common.width, common.height), 0) << key << " over " << covered;
        }
        // Lets this announcement disappear before the next is measured.
        Me().Wait(5);
    }
}

TEST_F(HiddenBossTest, WhoeverCannotGoThereLearnsWhy) {
    Say(Status::Spawned);
    // Each case breaks a single condition, presses the button, waits for the reason and restores
    // the tables. Without the last step the earlier obstacle would remain and could hide the next
    // reason.
    auto expect = [&](const std::function<void()>& change, const std::string& reason) {
        change();
        Me().Push("btn_HiddenBoss");
        AwaitText(reason);
        EXPECT_FALSE(Newcomer::Sees("btn_enter"));
        tables.Restore();
    };
    const ZoneSettingData& bossZone = *HiddenBossContents::Instance().BossZone();
    // The level in the table and the one in the expected text have to be the same number, as the
    // message names the level that is required.
    expect([&] { tables.Set(bossZone.EntryLevel, 90); }, Localization::Format("UIPK_HiddenBoss_NotEnoughLevel", 90));
    expect([&] { tables.Set(Controller().GetAreaSettingData()->AreaType, eAreaType::Safety); }, "SystemMessage_2039");
    expect([&] { GoThere(); }, "SystemMessage_HiddenBoss_AlreadyEnter");
}

TEST_F(HiddenBossTest, WhoeverIsThereSeesItsEnd) {
    GoThere();
    Say(Status::Spawned);
    // The countdown is not there at once. It has to be seen before the death, or its absence
    // afterwards would prove nothing.
    Me().Wait(0.5);
    ASSERT_TRUE(Countdown());
    Say(Status::Dead);
    EXPECT_FALSE(Countdown());
    AwaitText("SystemMessage_HiddenBoss_KillSuccess");
    Me().Await("success");
    AwaitText("SystemMessage_HiddenBoss_ReturnToBase");
    Me().Wait(1);
    // The time until the return has just begun, so one second later it stands between 50 and 59
    // seconds.
    EXPECT_THAT(TextOf("remaintime_text"), testing::StartsWith("00:5"));
}

TEST_F(HiddenBossTest, NothingIsSaidToThoseWhoHaveLeft) {
    GoThere();
    Say(Status::Expired);
    // The player leaves after the news of the end but before its windows have come up. They have
    // to check again where the player is when their turn comes.
    tables.Restore();
    Me().Wait(5);
    EXPECT_FALSE(Newcomer::Sees("fail"));
    EXPECT_FALSE(Newcomer::Sees("message_text"));
}

TEST_F(HiddenBossTest, ItsEndLeavesTheTimeOfADungeonAlone) {
    // The same window serves dungeons and bosses. This one belongs to a dungeon and practically
    // never ends, so only a mistaken reaction to the boss's death could close it.
    UIDungeonTime::ShowTime({.EndTime = DateTime::Max(), .ActiveZones = {31}});
    Me().Wait(0.5);
    Say(Status::Spawned);
    Say(Status::Dead);
    EXPECT_TRUE(Countdown());
}

TEST_F(HiddenBossTest, TheNextCharacterMayBeTooWeakForIt) {
    Say(Status::Spawned);
    EXPECT_TRUE(IsOffered());
    Me().ReturnToLobby();
    EnterZone();
    // The offer made to the first character must not pass to the second, for whom the server says
    // that the way is closed.
    Say(Status::Spawned, 100, false);
    EXPECT_FALSE(IsOffered());
}

TEST_F(HiddenBossTest, ALostConnectionEndsItAndTheServerIsAskedAgain) {
    GoThere();
    Say(Status::Spawned);
    Me().Wait(0.5);
    // Discards the requests sent so far, so that the one awaited below can only come from the new
    // connection.
    TakeSent<CS_HiddenBossInfo>();
    servers->game.Disconnect();
    // The player is told.
    Me().Await("btn_yes");
    // Countdown and offer are dropped as soon as the connection is lost. They return only when the
    // server has answered the new request.
    EXPECT_FALSE(Countdown());
    EXPECT_FALSE(HiddenBossContents::Instance().IsOffered());
    PressOnUntil([&] { return !TakeSent<CS_HiddenBossInfo>().empty(); });
    Say(Status::Spawned);
    Me().Wait(0.5);
    EXPECT_TRUE(Countdown());
}

}
}
