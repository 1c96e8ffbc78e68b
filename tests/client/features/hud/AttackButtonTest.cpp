/*
 * Checks the pad with the attack button in a zone that is really being played. The tests change
 * the target, the attackers or the auto play through the controller, or press buttons and keys,
 * and then look at which parts of the pad can be seen. Several close the pad or delete it in
 * between, because what it shows must come from the state of the game and not only from events it
 * happened to witness. Where times matter, the waits lie just on either side of the limit.
 */
#include "client/features/hud/UIAttackButton.h"
#include "client/features/quickslots/UIQuickslotManager.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

class AttackButtonTest : public PlayWorld {
protected:
    // Looked up on each call, as some tests close the window and show it again. It must be open,
    // for the result is dereferenced at once.
    static UIAttackButton& Pad() { return *UIManager::Instance().GetActiveUI<UIAttackButton>(); }
    // Full just after a search and 0 when the next one may begin.
    static float SearchCooldown() { return Pad().Element<Image>("imgSearchCooldown")->Fill(); }
};

TEST_F(AttackButtonTest, TheFaceSuitsTheTarget) {
    EXPECT_TRUE(Me().Sees("btn_attack"));
    EXPECT_TRUE(Pad().Element<Image>("skill_icon_1")->GetSprite());
    Controller().SetCurEnemy(FindByRow(Elder), false);
    Me().Wait(0.3);
    EXPECT_TRUE(Me().Sees("btn_talk") && !Me().Sees("btn_attack"));
    // The reply to an earlier touch.
    Tell(SC_PickupItem{.result = ePacketCommonResult::Success});
    // A pickup reply has to leave the face alone while the target is someone to talk to.
    EXPECT_TRUE(Me().Sees("btn_talk"));
    UIManager::Instance().CloseUI<UIAttackButton>();
    // A pad shown afresh has seen no change of target, so it must work out its face from the
    // current one.
    UIManager::Instance().ShowUI<UIAttackButton>();
    EXPECT_TRUE(Me().Sees("btn_talk"));
    Controller().ResetCurEnemy();
    EXPECT_TRUE(Me().Sees("btn_attack") && !Me().Sees("btn_talk"));
}

TEST_F(AttackButtonTest, TheCounterAttackIsForTheLastAttacker) {
    Ref<ZoneBattleCharacter> first = Summon(Wolf, Hero().Position() + Vector3{-6, 0, 0}, 90001);
    Ref<ZoneBattleCharacter> second = Summon(Wolf, Hero().Position() + Vector3{-9, 0, 0}, 90002);
    Pad().RefreshCounterBtn(first->zId);
    Me().Wait(8);
    // The second hit starts the time anew and hands the button to the second wolf, so the death of
    // the first no longer matters. Eight seconds later the button is still there; after eleven it
    // has gone.
    Pad().RefreshCounterBtn(second->zId);
    first->OnDeadEvent();
    Me().Wait(8);
    EXPECT_TRUE(Me().Sees("btn_counter"));
    Me().Wait(3);
    EXPECT_FALSE(Me().Sees("btn_counter"));

    Pad().RefreshCounterBtn(second->zId);
    // The death of the one it is meant for takes the button away at once.
    second->OnDeadEvent();
    EXPECT_FALSE(Me().Sees("btn_counter"));
    Pad().RefreshCounterBtn(second->zId);
    // No character has this id, so the button must go instead of staying with the previous
    // attacker.
    Pad().RefreshCounterBtn(12345);
    EXPECT_FALSE(Me().Sees("btn_counter")) << "he has left";

    Pad().RefreshCounterBtn(second->zId);
    // The pad is deleted while its button is still meant for the second wolf. The wait lets the
    // deletion take place, and the death that follows must find no pad to call.
    UIManager::Instance().DeleteUI(Pad().GetID());
    Me().Wait(0.1);
    second->OnDeadEvent();
}

TEST_F(AttackButtonTest, WhatHappensWhileItIsHiddenShowsAfterwards) {
    // The HUD comes along.
    GoToTheCave();
    Ref<ZoneBattleCharacter> enemy = Summon(Wolf, Hero().Position() + Vector3{-9, 0, 0});
    PlayerAutoPlay& autoPlay = Controller().AutoPlay();
    autoPlay.StartAutoBattle();
    EXPECT_TRUE(Me().Sees("auto_on"));
    UIManager::Instance().CloseUI<UIAttackButton>();
    // Auto play ends and the hit lands while the pad is closed. Showing it must catch up on both.
    autoPlay.ClearAutoPlay(true, true, true);
    Controller().Battles().OnHitByPlayer(enemy->zId);
    UIManager::Instance().ShowUI<UIAttackButton>();
    EXPECT_FALSE(Me().Sees("auto_on"));
    EXPECT_TRUE(Me().Sees("btn_counter"));
    EXPECT_TRUE(UIQuickslotManager::Find()->IsExpandedQuickslot());
}

TEST_F(AttackButtonTest, ASecondPressEndsTheAttack) {
    Ref<ZoneBattleCharacter> wolf = Summon(Wolf, Hero().Position() + Vector3{-9, 0, 0});
    PlayerAutoPlay& autoPlay = Controller().AutoPlay();
    Controller().Picking(wolf);
    Me().Tap("btn_attack");
    Me().Wait(0.3);
    EXPECT_EQ(Controller().Target().AutoState(), PlayerTarget::eAutoState::Attack);
    EXPECT_EQ(Controller().curEnemy(), wolf);
    EXPECT_TRUE(Me().Sees("attackEff"));
    Me().Tap("btn_attack");
    EXPECT_EQ(Controller().Target().AutoState(), PlayerTarget::eAutoState::None);
    EXPECT_FALSE(Me().Sees("attackEff"));

    Me().Wait(0.5);
    // In the frame in which the next blow is commanded.
    Controller().Target().SetAutoState(PlayerTarget::eAutoState::Attack);
    autoPlay.AutoBattleCommand(wolf, eAutoPlayType::None);
    // The reset comes after the command within the same frame and must win. Half a second later no
    // blow may have brought the attack back.
    autoPlay.ResetAutoState();
    Me().Wait(0.5);
    EXPECT_EQ(Controller().Target().AutoState(), PlayerTarget::eAutoState::None);

    Me().Hit(Key::Space);
    Me().Wait(0.15);
    // Two presses 0.15 seconds apart count as one, whereas the two taps above, 0.3 seconds apart,
    // started and ended the attack.
    Me().Hit(Key::Space);
    Me().Wait(0.5);
    EXPECT_EQ(Controller().Target().AutoState(), PlayerTarget::eAutoState::Attack) << "a habit";

    Me().Hit(Key::G);
    EXPECT_TRUE(autoPlay.IsBattleAutoPlay() && Me().Sees("auto_on"));
    // Ending the auto play stops the search for further enemies but not the fight already begun.
    Me().Tap("btn_auto");
    EXPECT_FALSE(autoPlay.HasAutoPlay() || Me().Sees("auto_on"));
    EXPECT_EQ(Controller().Target().AutoState(), PlayerTarget::eAutoState::Attack)
        << "the enemy at hand is fought to the end";
}

TEST_F(AttackButtonTest, ItPicksUpWhatBelongsToThePlayer) {
    constexpr int64_t Stranger = 12345;
    // This drop belongs to somebody else, so the tap brings only a message. The next has owner 0
    // and is free to take.
    LayDown(77, {-4, 0}, Stranger);
    Me().Tap("btnLooting");
    AwaitText("SystemMessage_Featured_NotGetItem");
    LayDown(78, {-4, 0}, 0);
    Me().Tap("btnLooting");
    EXPECT_GT(Pad().Element<Image>("imgLootingCooldown")->Fill(), 0.8f);
    // The item has to be reached first, hence the longer limit.
    Me().Await("the item", [&] { return !Drops().contains(78); }, 10);
    EXPECT_TRUE(Drops().contains(77));
}

TEST_F(AttackButtonTest, TheSearchCoolsDown) {
    Me().Hit(Key::Tab);
    EXPECT_GT(SearchCooldown(), 0.9f);
    Me().Wait(1.5);
    // Half is left after 1.5 seconds, so the whole takes three. The second Tab must not start it
    // again, and after 3.2 seconds in all it is 0.
    EXPECT_NEAR(SearchCooldown(), 0.5f, 0.05f);
    Me().Hit(Key::Tab);
    EXPECT_LT(SearchCooldown(), 0.6f);
    Me().Wait(1.7);
    EXPECT_EQ(SearchCooldown(), 0);
}

}
}
