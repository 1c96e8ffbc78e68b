/*
 * Lets a test play the server for everything about dungeons: the requests are ignored, and
 * TellTimes and TellDailies send the lists instead. Open goes through the exchange that brings up
 * the window, and Window and IsUsable need it to be up. Travel moves the player through the demo
 * server and returns when play has begun in the new zone. The client's knowledge is read from the
 * one DungeonContents instance, which Daily and Group look into.
 */
#pragma once

#include <string_view>
#include <vector>

#include "client/core/util/ServerTime.h"
#include "client/features/dungeon/DungeonContents.h"
#include "client/features/dungeon/UIWindowDungeon.h"
#include "client/features/dungeon/views/UICardDungeonTop.h"
#include "client/ui/UIManager.h"
#include "demo/server/Travel.h"
#include "tests/client/TextIn.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {

// A player in the village. The server answers nothing that concerns dungeons, and says what the test tells it to.
class DungeonWorld : public PlayWorld {
protected:
    using Result = ePacketCommonResult;

    // Rows of DailyDungeon, and groups of DungeonData.
    static constexpr int32_t SlimeFlood = 1;
    static constexpr int32_t BoneHunt = 3;
    static constexpr int32_t LastLantern = 4;
    static constexpr int32_t Gloomdeep = 1;
    static constexpr int32_t DuskCourt = 2;
    // Rows of TeleportLinkData. Into a daily dungeon leads the one of its own row after ToDailies.
    static constexpr int32_t ToVillage = 1;
    static constexpr int32_t ToGloomdeep = 131;
    // The link to SlimeFlood is 140 + 1 = 141.
    static constexpr int32_t ToDailies = 140;

    DungeonWorld() {
        using enum ePacketId;
        // A request that is ignored still counts as sent, so tests can find it with TakeSent.
        Conditions().ignored = {CS_DungeonTimeLimitList, CS_DungeonTimeLimitEnter, CS_DailyDungeonList,
                                CS_EnterDailyDungeon, CS_DailyDungeonBuyTicket};
    }

    static DungeonContents& Dungeons() { return DungeonContents::Instance(); }
    // Find returns null for an id it does not know, so this and Group are for ids the client has;
    // a test for a missing one has to call Find itself.
    static const DailyDungeonInfo& Daily(int32_t id) { return *Dungeons().DailyDungeonInfos().Find(id); }
    static const SpecialDungeonGroupInfo& Group(int32_t id) { return *Dungeons().SpecialDungeonGroupInfos().Find(id); }

    // Of this day.
    static DailyDungeonPacket Entries(int32_t id, int32_t left, int32_t bought = 0, bool isUnderWay = false) {
        // The packet has the flag before the number bought, the other way round from the
        // parameters. The time of now matters, since a record of an earlier day is disregarded.
        return {id, left, isUnderWay, bought, TroskUtil::ServerTime()};
    }
    void TellTimes(std::vector<DungeonTimeLimitPacket> times = {}) {
        Tell(SC_DungeonTimeLimitList{Result::Success, std::move(times)});
    }
    void TellDailies(std::vector<DailyDungeonPacket> dailies = {}) { Tell(SC_DailyDungeonList{std::move(dailies)}); }

    // Use this to check that the window is closed, as Window needs an active one.
    static Ref<UIWindowDungeon> FindWindow() { return UIManager::Instance().GetActiveUI<UIWindowDungeon>(); }
    static UIWindowDungeon& Window() { return *FindWindow(); }
    void Open() {
        Dungeons().OpenDungeonUI();
        Me().Wait(0.1);
        // The order is that of the client, which asks for the daily dungeons once it has the
        // times. Both lists are empty by default, which leaves the dungeons with what the client
        // already knows.
        TellTimes();
        TellDailies();
        Me().Await("the window", [] { return static_cast<bool>(FindWindow()); }, 5);
        Me().Wait(0.5);
    }
    void OpenSpecial() {
        Open();
        Touch(*Window().Object().FindAll<UICardDungeonTop>().at(1), "top_button");
    }
    void Touch(UIBase& card, std::string_view element) {
        Me().Tap(*card.Element<Rectangle>(element));
        Me().Wait(0.3);
    }
    static bool IsUsable(std::string_view button) { return Window().Element<Button>(button)->IsInteractable(); }

    // The server sends the player to where that link leads.
    void Travel(int32_t linkId) {
        demo::Destination place = demo::FollowLink(servers->game.world, linkId);
        demo::SendToZone(ServerPlayer(), place);
        // The zone changes before the player can act in it, so the second wait is needed before a
        // test taps or tells anything.
        Me().Await("the journey", [&] { return SceneLoader::Instance().CurrentZoneId() == place.zoneId; }, 20);
        Me().Await("the start of the play", [] { return Controller().IsReadyComplited(); }, 20);
    }
};

}
