// What the player sees of its own death.

#include <gmock/gmock.h>

#include "client/features/hud/UIDeadInformation.h"
#include "client/features/hud/UIWidgetDeadScreenMask.h"
#include "client/net/NetworkManager.h"
#include "client/platform/options/VantaOptions.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/UIManager.h"
#include "demo/server/Health.h"
#include "demo/server/Player.h"
#include "demo/server/Travel.h"
#include "demo/server/Zone.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

// Most tests here change the body on the server and look at what the client makes of it, so
// ServerPlayer() and Hero() are two views of one character. The test of the losses feeds the
// client directly instead.
class DeathTest : public PlayWorld {
protected:
    // The server takes a difference, not a total: a body with 100 that shall have 30 gets -70. The
    // wait at the end gives the change time to reach the client's screen.
    void SetHealth(int32_t HP) {
        demo::Actor& body = ServerPlayer().Body();
        // It does not recover meanwhile.
        body.nextRecovery = servers->game.world.now + TimeSpan::FromHours(1);
        demo::ChangeHealth(ServerPlayer().CurrentZone(), body, HP - body.HP, 0, body.zId);
        Me().Wait(0.5);
    }
    // The mask that is seen, or -1.
    static int Mask() {
        // The lowest index wins, so a weaker mask left on beside a stronger one would be reported
        // and fail the test.
        for (int i = 0; i < 3; ++i) {
            if (Newcomer::Sees(Format("obj_screen_{0}", i))) return i;
        }
        return -1;
    }

    // The death screen must be open already, because it is used without a check. The texts have
    // the form id, x, count, such as 401x3.
    static std::vector<std::string> Cards(std::string_view key) {
        std::vector<std::string> cards;
        Ref<UIDeadInformation> screen = UIManager::Instance().GetActiveUI<UIDeadInformation>();
        for (const Ref<UICardItemSlot>& card : screen->Element(key)->FindAll<UICardItemSlot>()) {
            cards.push_back(Format("{0}x{1}", card->Item()->itemId, card->Item()->count));
        }
        return cards;
    }
};

TEST_F(DeathTest, LittleHealthReddensTheScreen) {
    // A potion drunk at low health would lift the value that the test has just set.
    VantaOptions::control.UseAutoHPPotion = false;
    int32_t whole = Hero().CharacterStatus.MaxHP();
    // The bounds are tried from both sides: 26 percent shows nothing and 25 the first mask, 16
    // still the first and 15 the second. Ending on 26 after 5 shows that the mask also goes away
    // when health comes back.
    for (auto [percent, mask] : {std::pair(27, -1), {25, 0}, {16, 0}, {15, 1}, {5, 2}, {26, -1}}) {
        SetHealth(whole * percent / 100);
        EXPECT_EQ(Mask(), mask) << percent;
    }
    // This is two percent, which brings the deepest mask back after the last round of the loop
    // removed it.
    SetHealth(whole / 50);
    UIManager::Instance().CloseScreenAndWidgetAndPopup();
    EXPECT_EQ(Mask(), 2) << "it stays when a screen opens and closes the other windows";
    // Nothing changes the health after this, so the mask has to come from the state that the
    // client gets on entering.
    Reconnect();
    EXPECT_EQ(Mask(), 2);
}

TEST_F(DeathTest, TheDeadReadWhoKilledThemAndReturn) {
    SetHealth(0);
    Me().Await("btn_respawn");
    // SetHealth passes the body's own id along with the change, so the hero counts as his own
    // killer and his own name is expected.
    EXPECT_EQ(TextOf("lbl_usertext"), Hero().GetDisplayName());
    EXPECT_FALSE(Me().Sees("btn_attack"));
    Me().Push("btn_respawn");
    // The attack button was gone while the hero was dead, so its return marks the end of the
    // resurrection.
    Me().Await("btn_attack");
    EXPECT_FALSE(Me().Sees("btn_respawn") || Hero().Dead());
}

TEST_F(DeathTest, TheDeadWhoAreSentToAnotherZoneLiveThere) {
    SetHealth(0);
    Me().Await("btn_respawn");
    constexpr int32_t Cave = 4;
    // Here 4 is a link, and following it leads to zone 3. The next test names the zone itself, so
    // its constant of the same name is 3.
    demo::SendToZone(ServerPlayer(), demo::FollowLink(ServerPlayer().world, Cave));
    servers->game.Flush();
    Me().Await("another zone", [] { return SceneLoader::Instance().CurrentZoneId() == 3; });
    Me().Await("btn_attack");
    // No resurrection was asked for in this test, so it is the move itself that has to end death
    // and close the screen.
    EXPECT_FALSE(UIManager::Find<UIDeadInformation>() || Hero().Dead());
}

TEST_F(DeathTest, ARefusalThatComesOnTheWayToAnotherZoneOffersNoReturnThere) {
    Die();
    Me().Await("btn_respawn");
    constexpr int32_t Cave = 3;
    demo::SendToZone(ServerPlayer(), {Cave, {}});
    // The refusal has to arrive between two moments: after the old screen has gone and before the
    // new zone is entered. Sent earlier, it would only meet the screen that is still open.
    Me().Await("the way out", [] { return !Newcomer::Sees("btn_respawn"); }, 5);
    servers->game.Notify(SC_Resurrection{.result = ePacketCommonResult::NotDeadState});
    Me().AwaitZone();
    // A screen that the refusal opened late would turn up within this time.
    Me().Wait(2);
    EXPECT_FALSE(Me().Sees("btn_respawn"));
}

TEST_F(DeathTest, WhoAsksTwiceReturnsOnce) {
    SetHealth(0);
    Me().Await("btn_respawn");
    // The requests go straight to the network, since a button may swallow the second press. The
    // second one can then find the hero alive again.
    for (int i = 0; i < 2; ++i) NetworkManager::Instance().Send(CS_Resurrection());
    Me().Await("its life", [] { return !Hero().Dead(); });
    // The answer to the second request may come after the hero has risen, and it must not open the
    // screen again.
    Me().Wait(1);
    EXPECT_FALSE(UIManager::Find<UIDeadInformation>());
}

TEST_F(DeathTest, LossesAreShown) {
    // The server knows nothing of this death, so the client's hero has to be marked as dead by
    // hand.
    Hero().SetDead(true);
    SC_DeadInfo info{.buffIdByDead = 1, .dropExp = -1500};
    // Seven items with the counts 1 to 7 are lost, so the counts tell which ones get a card: the
    // first five, in their order.
    for (int32_t count = 1; count <= 7; ++count) info.dropItemIds.push_back({.itemId = 401, .count = count});
    // The report carries no attacker's name, so the screen has to use the one noted here. It must
    // be set before the report is handled.
    Controller().Battles().MurdererName = "Bob";
    Controller().OnMyPCDead(info);
    Me().Await("btn_respawn");
    EXPECT_EQ(TextOf("lbl_usertext"), "Bob");
    EXPECT_EQ(TextOf("lbl_statuseffect"), "사망 원인: 경직");
    EXPECT_THAT(Cards("contents"), testing::ElementsAre("401x1", "401x2", "401x3", "401x4", "401x5"));
    // The loss of 1500 arrives as a negative number and is shown without its sign, as the count of
    // a card for item 101.
    EXPECT_THAT(Cards("contentsExp"), testing::ElementsAre("101x1500"));

    // The opposite of the first report: the attacker's name is a key that gets translated, the
    // buff is one without a text, and a positive 20 is no loss. With no items either, the screen
    // says that nothing was lost.
    Controller().OnMyPCDead({.attackerName = "Monster_Wolf", .buffIdByDead = 12345, .dropExp = 20});
    // The button of the first report is still there, so waiting for the button alone could end
    // before the second report is shown.
    Me().Wait(0.2);
    Me().Await("btn_respawn");
    EXPECT_EQ(TextOf("lbl_usertext"), "늑대");
    EXPECT_TRUE(Me().Sees("txt_nothing") && !Me().Sees("lbl_statuseffect"));
}

}
}
