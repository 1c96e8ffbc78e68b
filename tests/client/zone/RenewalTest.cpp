// What is known after a lost connection of all that was on its way.

#include <functional>

#include "client/data/DataManager.h"
#include "client/data/loaders/shop/LoaderBMStoreData.h"
#include "client/features/bmstore/BMStoreContents.h"
#include "client/features/chat/ChatManager.h"
#include "client/features/dungeon/DungeonContents.h"
#include "client/features/events/EventPopupContents.h"
#include "client/features/friends/FriendManager.h"
#include "client/features/worldmap/WorldMapContents.h"
#include "client/platform/options/VantaOptions.h"
#include "client/protocol/Inventory.h"
#include "demo/server/Friends.h"
#include "demo/server/Goods.h"
#include "demo/server/Purchases.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

class RenewalTest : public PlayWorld {
protected:
    // The connection is lost as soon as the server has got that far, with all that it has sent since.
    void LoseAllAfter(const std::function<bool()>& isDone) {
        // Goes on frame by frame, so the cut falls right after the frame in which the server is
        // done, before the client has had another to take in the reply. If isDone holds from the
        // start, no frame runs and the request itself is lost. If 100 frames are not enough, the
        // check below fails.
        for (int frame = 0; frame < 100 && !isDone(); ++frame) game->run.Step();
        EXPECT_TRUE(isDone());
        servers->network.Cut();
        Me().Wait(1);
        AwaitReconnection();
        Me().Wait(1);
    }
    // How far the place where the client has the player lies from the one that the server holds,
    // leaving out the height.
    float Apart() { return (Hero().Loco.Position2D() - ServerPlayer().Body().position).Length(); }
};

TEST_F(RenewalTest, WhatTheServerHasDoneIsThereThoughItsReplyWasLost) {
    constexpr int32_t PassTicket = 30;
    constexpr int32_t DailyDungeon = 1;
    const BMStoreData& ticket = *DataManager::Get<LoaderBMStoreData>().GetBMStoreData(PassTicket);
    demo::Player& player = ServerPlayer();
    size_t places = WorldMapContents::Instance().LstWayPoints().size();
    size_t friends = demo::Friends(player).List().size();
    // The request, the moment at which the connection is cut, and the state that has to hold after
    // the return but not before the request.
    struct Case {
        const char* name;
        std::function<void()> ask;
        std::function<bool()> isDone;
        std::function<bool()> isKnown;
    };
    const Case cases[] = {
        {"a pass", [] { BMStoreContents::Instance().ReqBuy(PassTicket, 1); },
         [&] { return demo::Purchases(player).CountOf(ticket).buyCount > 0; },
         [] { return BMStoreContents::Instance().HasEventData(PassTicket); }},
        {"a place", [] { WorldMapContents::Instance().ReqSaveWayPoint(1, "Here", Hero().Loco.Position2D()); },
         [&] { return player.Hero().wayPoints.size() > places; },
         [&] { return WorldMapContents::Instance().LstWayPoints().size() == places + 1; }},
        {"a blocked player", [] { ChatManager::Instance().UserBlockAction(eChatBlockActionType::Block, "Alaric"); },
         [&] { return !player.Hero().chatBlocks.empty(); },
         [&] {
             const auto& blocked = player.Hero().chatBlocks;
             // Nobody is blocked when isKnown is first called, and front() on an empty list is
             // undefined.
             return !blocked.empty() && ChatManager::Instance().IsBlockUser(blocked.front().charId);
         }},
        {"an option that has not arrived",
         [] {
             // Here isDone is true at once, so the cut comes before the server has the option.
             // That the server hides the name afterwards shows that the client has sent it again.
             VantaOptions::notify.HideGlobalNotifyName = true;
             VantaOptions::SendGameOption();
         },
         [] { return true; }, [&] { return player.hidesName; }},
        {"a request for friendship", [] { FriendManager::Instance().RequestFriend("Odile"); },
         [&] { return demo::Friends(player).List().size() > friends; },
         [] { return !FriendManager::Instance().CanFriendRequest("Odile"); }},
        {"a dungeon that has been entered", [] { DungeonContents::Request_EnterDailyDungeon(DailyDungeon); },
         [&] { return player.Hero().dungeons.entries.Has(DailyDungeon); },
         [&] { return DungeonContents::Instance().DailyDungeonInfos().Find(DailyDungeon)->isExistProceed; }},
    };
    // isKnown uses the dungeon's entry even before the dungeon is entered, so the list has to be
    // there first.
    DungeonContents::Instance().Request_DailyDungeonList();
    Me().Wait(1);
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        // Without this, a state that held all along would pass for one that came with the
        // reconnection.
        EXPECT_FALSE(c.isKnown());
        c.ask();
        LoseAllAfter(c.isDone);
        EXPECT_TRUE(c.isKnown());
    }
}

TEST_F(RenewalTest, ThePlayerStandsWhereOthersSeeIt) {
    // Steps that never arrive.
    Conditions().ignored = {ePacketId::CS_UserMove};
    // The client walks on while the server takes no step, so more than 5 of the 12 units have to
    // open up in four seconds.
    Controller().CommandMove(eMoveMethod::Normal, Hero().Position() + Vector3{-12, 0, 0});
    Me().Wait(4);
    Conditions().ignored = {};
    EXPECT_GT(Apart(), 5);
    Reconnect();
    EXPECT_LT(Apart(), 0.5f);

    // A teleport of which the player hears nothing.
    constexpr Vector2 FarAway{64, -104};
    ServerPlayer().Body().JumpTo(FarAway, 0);
    // No frame runs between the jump and the cut, so the client can learn of the new place just
    // from the reconnection.
    servers->network.Cut();
    Reconnect();
    EXPECT_LT((Hero().Loco.Position2D() - FarAway).Length(), 0.5f);
    EXPECT_LT(Apart(), 0.5f);
}

TEST_F(RenewalTest, TheCharacterIsWhatTheServerHasMadeOfIt) {
    constexpr int32_t Outlaw = 1;
    demo::Player& player = ServerPlayer();
    const demo::Actor& body = player.Body();
    int32_t level = Hero().Level();
    demo::Goods(player).AddCurrency(eItemType::Exp, 1'000'000'000);
    player.Hero().info.charProfile.propensityGradeId = Outlaw;
    // body is a reference, so its profile is read anew each time. The cut waits until both the
    // level and the grade have reached it.
    LoseAllAfter([&] { return body.profile.level > level && body.profile.propensityGradeId == Outlaw; });
    EXPECT_EQ(Hero().Level(), body.profile.level);
    EXPECT_EQ(Hero().CharacterStatus.MaxHP(), body.maxHP);
    EXPECT_EQ(Hero().CharacterStatus.HP(), body.HP);
    EXPECT_EQ(Hero().CharacterInfo.GetPropensityType(), ePropensityType::Chaotic);
}

class NewcomersRenewalTest : public PlayWorld {
protected:
    NewcomersRenewalTest() : PlayWorld("newcomers") {}
};

TEST_F(NewcomersRenewalTest, EventsGoOnDuringTheTutorial) {
    constexpr int32_t Ended = 99;
    auto find = [] { return EventPopupContents::Instance().GetUserEventPacket(UserEventType::EventMission, Ended); };
    // This event comes with the told packet alone, so it has to be gone once the reconnection has
    // renewed the list.
    Tell(SC_UserEventList{{{.eventId = Ended, .eventType = UserEventType::EventMission}}});
    EXPECT_TRUE(find());
    Reconnect();
    EXPECT_FALSE(find());
}

using ArrivalTest = FeatureWorld;

TEST_F(ArrivalTest, NothingIsMissingIfTheConnectionIsLostBeforePlayBegins) {
    // The second time the interface is there already.
    for (int entry = 0; entry < 2; ++entry) {
        SCOPED_TRACE(entry);
        if (entry > 0) Me().ReturnToLobby();
        // The server hangs up on the very message that reports the client ready, so whatever would
        // have followed it has to come after the return.
        Conditions().hangsUpAt = {ePacketId::CS_ZonePlayReady};
        VantaOptions::control.UseAutoHPPotion = true;
        Me().Push("btnJoin");
        PressOnUntil([] { return ZonePlayer::IsExistInstance() && ZonePlayer::Instance().IsReadyComplited(); });
        EXPECT_TRUE(UIManager::Instance().IsShowingCanvas(eUIDrawType::Billboard));
        // Takes out what has been sent so far, so a potion found below was used after the health
        // fell to 1.
        TakeSent<CS_UseItem>();
        ZonePlayer::FindPC()->CharacterStatus.SetHP(1);
        Me().Wait(1);
        EXPECT_FALSE(TakeSent<CS_UseItem>().empty()) << "a potion";
    }
}

}
}
