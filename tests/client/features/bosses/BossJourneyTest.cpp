// From the village to a boss and back, as the demo server has it.

#include <gmock/gmock.h>

#include "client/features/bosses/PunitiveContents.h"
#include "client/features/worldmap/WorldMapContents.h"
#include "client/startup/scenes/SceneLoader.h"
#include "demo/server/Health.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

constexpr int32_t Village = 1;
constexpr int32_t PaleThrone = 51;
constexpr int32_t EmberSiege = 52;
constexpr int32_t Warden = 1102;
constexpr int32_t King = 1103;
constexpr int32_t Gate = 1;
constexpr Vector2 Meadow{-12, 50};

// The tests act on the demo server directly: through World() and ServerPlayer() they summon,
// announce and kill, while Me() presses buttons and reads the screen as a player would. What the
// client shows has therefore come over the connection, and a test has to wait for it.
class BossJourneyTest : public PlayWorld {
protected:
    demo::World& World() { return servers->game.world; }
    // The zone id alone is not enough. The character has to be ready too, and the attack button
    // visible, before a test may press or expect anything in the new zone.
    void AwaitZone(int32_t zoneId) {
        Me().Await("the other zone", [zoneId] {
            return SceneLoader::Instance().CurrentZoneId() == zoneId && Controller().IsPlayerReady();
        });
        Me().Await("btn_attack");
    }
    // The boss is summoned first, since its button is shown only while there is a boss to visit.
    void GoToHiddenBoss() {
        World().hiddenBoss.Summon();
        Me().Push("btn_HiddenBoss");
        Me().Push("btn_enter");
        AwaitZone(PaleThrone);
    }
    void Defeat(int32_t bossId) { DefeatIn(ServerPlayer().CurrentZone(), bossId); }
    // Takes the zone as an argument because the boss may have to die before the player has
    // arrived. Each actor whose body has this id dies, with the player's zId handed over as the
    // third argument of Die.
    void DefeatIn(demo::Zone& zone, int32_t bossId) {
        for (auto& [zId, actor] : zone.actors) {
            if (actor.body->Id == bossId) demo::Die(zone, actor, ServerPlayer().place.zId);
        }
    }
};

TEST_F(BossJourneyTest, ToTheHiddenBoss) {
    GoToHiddenBoss();
    Me().Await("txtTime");
    Defeat(Warden);
    Me().Await("success");
    // Less than ten seconds are then left, and the server brings the player home without a button
    // being pressed.
    Me().Wait(60);
    EXPECT_THAT(TextOf("remaintime_text"), testing::StartsWith("00:0"));
    AwaitZone(Village);
    EXPECT_FALSE(Newcomer::Sees("btn_HiddenBoss"));
}

TEST_F(BossJourneyTest, WhoIsNotLetInLearnsWhy) {
    struct Way {
        const char* button;
        const char* enter;
    };
    World().hiddenBoss.Summon();
    // Ten minutes ahead, so that the subjugation is still only announced when its turn comes in
    // the second round.
    World().subjugation.Announce(600);
    for (const Way& way : {Way{"btn_HiddenBoss", "btn_enter"}, Way{"btn_Punitive", "enter_button"}}) {
        SCOPED_TRACE(way.button);
        Me().Push(way.button);
        Me().Await(way.enter);
        // The character has run out of the village meanwhile.
        ServerPlayer().Body().JumpTo(Meadow, 0);
        // Gives the client time to follow the jump, which was made on the server, before it asks
        // to be let in.
        Me().Wait(1);
        Me().Push(way.enter);
        AwaitText("UIPK_InvalidDailyDungeonZone");
        Me().Hit(Key::Escape);
        // Both rounds wait for the same text. If the first message were still on the screen, the
        // second round would pass without a refusal of its own.
        Me().Await("the end of the message", [] { return !ShowsText("UIPK_InvalidDailyDungeonZone"); });
    }
}

TEST_F(BossJourneyTest, WhoLosesTheConnectionAfterwardsKnowsTheEnd) {
    GoToHiddenBoss();
    Defeat(Warden);
    Me().Await("success");
    Me().Await("remaintime_text");
    Me().Wait(20);
    Reconnect();
    Me().Await("remaintime_text");
    // More than twenty seconds have gone by, so between 30 and 39 are left. A count that began
    // anew with the connection would show nearly a minute.
    EXPECT_THAT(TextOf("remaintime_text"), testing::StartsWith("00:3"));
    EXPECT_FALSE(Newcomer::Sees("success"));
    AwaitZone(Village);
    EXPECT_FALSE(Newcomer::Sees("remaintime_text"));
}

TEST_F(BossJourneyTest, TheTimeUntilTheWayHomeDoesNotFollowThoseWhoTravelAway) {
    constexpr int32_t ToTheVillage = 1;
    GoToHiddenBoss();
    Defeat(Warden);
    Me().Await("success");
    // Set after the success window and before the request to travel, so that the traffic of the
    // departure is slow just when the count towards the way home is due.
    servers->network.delay = 0.8;
    WorldMapContents::ReqFixedTeleport(ToTheVillage);
    AwaitZone(Village);
    EXPECT_FALSE(Newcomer::Sees("remaintime_text"));
}

TEST_F(BossJourneyTest, WhoArrivesAfterTheEndLearnsOfIt) {
    // The boss dies at two moments of the journey: as soon as the server has noted the visit, and
    // once the client is already loading. In both cases the success window and the count have to
    // appear on arrival.
    for (bool isLoading : {false, true}) {
        World().hiddenBoss.Summon();
        Me().Push("btn_HiddenBoss");
        Me().Await("btn_enter");
        Me().Wait(0.5);
        Me().Tap("btn_enter");
        std::optional<int64_t> visit;
        // The condition also stores what it finds. The visit is needed below to pick the very zone
        // that this player is entering, as At takes both the zone id and the visit.
        Me().Await("the way there", [&] { return (visit = ServerPlayer().FindVisit(PaleThrone)).has_value(); });
        if (isLoading) Me().Await("the load", [] { return LoadingManager::Instance().isLoading(); });
        DefeatIn(World().zones.At(PaleThrone, *visit), Warden);
        AwaitZone(PaleThrone);
        Me().Await("success");
        Me().Await("remaintime_text");
        Me().Wait(20);
        EXPECT_THAT(TextOf("remaintime_text"), testing::StartsWith("00:3"));
        AwaitZone(Village);
        Me().Wait(5);
    }
}

TEST_F(BossJourneyTest, AVolunteerWhoLosesItsConnectionGoesOn) {
    World().subjugation.Announce(50);
    Me().Push("btn_Punitive");
    Me().Push("enter_button");
    AwaitZone(EmberSiege);
    // The first of three interruptions: before the fight, during it and after the victory. Each
    // time the client has to regain the present state, but not the messages that belonged to an
    // earlier moment.
    Reconnect();
    EXPECT_FALSE(Hero().Loco.CheckAuth(Gate));
    Me().Await("txtTime");
    AwaitText("SystemMessage_5004");
    // Lets the message about the start vanish, so that message_text after the next connection
    // could only be a repetition.
    Me().Wait(4);
    Reconnect();
    EXPECT_TRUE(Newcomer::Sees("txtTime"));
    EXPECT_FALSE(Newcomer::Sees("message_text")) << "it has heard that the gate is open";
    EXPECT_TRUE(Hero().Loco.CheckAuth(Gate));
    Defeat(King);
    Me().Await("success");
    Reconnect();
    EXPECT_TRUE(Newcomer::Sees("remaintime_text"));
    EXPECT_FALSE(Newcomer::Sees("success"));
    Me().Wait(15);
    AwaitZone(Village);
}

TEST_F(BossJourneyTest, ToTheSubjugation) {
    World().subjugation.Announce(30);
    Me().Push("btn_Punitive");
    Me().Push("enter_button");
    AwaitZone(EmberSiege);
    // The gate is shut for those who wait inside. It opens when the fight begins, which the
    // appearance of txtTime marks.
    EXPECT_FALSE(Hero().Loco.CheckAuth(Gate));
    Me().Await("count");
    Me().Await("txtTime");
    EXPECT_TRUE(Hero().Loco.CheckAuth(Gate));
    Defeat(King);
    Me().Await("success");
    Me().Wait(15);
    AwaitZone(Village);
    EXPECT_EQ(PunitiveContents::Instance().State(), PunitiveContents::PunitiveState::None);
}

}
}
