// Journeys, and what may come between.

#include "client/combat/SkillInfoManager.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/quest/LoaderQuestData.h"
#include "client/features/dungeon/DungeonContents.h"
#include "client/features/inventory/UIWidgetInventory.h"
#include "client/features/quickslots/UIQuickslotManager.h"
#include "client/net/NetworkManager.h"
#include "client/platform/options/VantaOptions.h"
#include "client/startup/scenes/LoadingManager.h"
#include "client/zone/ZoneManager.h"
#include "client/zone/streaming/ZoneStreaming.h"
#include "demo/server/Travel.h"
#include "demo/server/Zone.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

using Result = ePacketCommonResult;

// Journeys start here in two ways: the server sends SC_Teleport unasked, or the client asks
// through SendTeleport, Depart or DepartForGoal. Tests of the first kind take their packet from
// HeroAt, and most of those that end in play finish with ExpectToPlay.
class TravelTest : public PlayWorld {
protected:
    // The server has put it there.
    CharacterPacket HeroAt(Vector3 place) {
        // The server's own body moves along with the packet, so that both agree about the place
        // afterwards. Its position has two coordinates, so the height is dropped. Because of this
        // side effect the last call decides where the server believes the character to be.
        ServerPlayer().Body().position = {place.x, place.z};
        return {.zId = Hero().zId, .HP = 50, .maxHP = 90, .position = {place, 90}};
    }
    // The player can walk, in the only zone that there is.
    void ExpectToPlay(int zoneId) {
        // One scene, one player and one camera mean that the former zone has left none of its own
        // behind. Walking comes last: more than 0.5 units within half a second of W shows that
        // input reaches the character again.
        Me().AwaitZone();
        Me().Await("the play", [] { return ZonePlayer::IsExistInstance() && Controller().IsReadyComplited(); });
        EXPECT_EQ(SceneLoader::Instance().CurrentZoneId(), zoneId);
        EXPECT_EQ(Scenes::Loaded().size(), 1u);
        EXPECT_EQ(Scenes::FindAllLive<ZonePlayer>().size(), 1u);
        EXPECT_EQ(Scenes::FindAllLive<CameraManager>().size(), 1u);
        Me().Wait(3);
        Vector3 start = Hero().Position();
        Me().Hold(Key::W, 0.5);
        EXPECT_GT(DistanceXZ(start, Hero().Position()), 0.5f);
    }
};

TEST_F(TravelTest, TwoTeleportsFollowEachOtherAndTheLastOneCounts) {
    // The packets bring 50 of 90 health, and a potion drunk on the way would spoil the check for
    // exactly 50.
    VantaOptions::control.UseAutoHPPotion = false;
    servers->game.Notify(SC_Teleport{Result::Success, HeroAt({34, 0, 47})});
    servers->game.Notify(SC_Teleport{Result::Success, HeroAt({64, 0, -104})});
    Me().Await("the journey", [] { return LoadingManager::Instance().isLoading(); }, 2);
    Me().Await("its end", [] { return !Controller().IsTeleporting(); }, 30);
    // The two goals are about 154 units apart (30 in x, 151 in z), so a distance below 0.5 can
    // mean the second one alone.
    EXPECT_LT(DistanceXZ(Hero().Position(), {64, 0, -104}), 0.5f);
    EXPECT_EQ(Hero().CharacterStatus.HP(), 50);
    ExpectToPlay(1);
}

TEST_F(TravelTest, ATeleportThatComesWhileAnythingLoadsIsNotForgotten) {
    // This fade keeps the LoadingManager busy, so the teleport arrives when its own loading cannot
    // start at once. It has to be kept until then, not dropped.
    LoadingManager::Instance().Loading(eLoadingType::Fade);
    Me().Wait(0.1);
    servers->game.Notify(SC_Teleport{Result::Success, HeroAt({34, 0, 47})});
    Me().Await("the journey", [] { return DistanceXZ(Hero().Position(), {34, 0, 47}) < 0.5f; }, 20);
}

TEST_F(TravelTest, ARefusedJourneyIsToldAndOver) {
    Controller().SendTeleport(eTeleportType::Fixed, 404);
    // The flag goes up with the request, before any reply. The refusal must take it down again, or
    // the player would count as travelling for good.
    EXPECT_TRUE(Controller().IsTeleporting());
    Me().Wait(0.5);
    EXPECT_FALSE(Controller().IsTeleporting() || LoadingManager::Instance().isLoading());
}

TEST_F(TravelTest, AJourneyIsPaidForOnce) {
    // With 0.4 s for each direction the server's consent is back after about 0.8 s, and the second
    // touch follows at 1 s, when the next exchange is still under way.
    servers->network.delay = 0.4;
    // The second touch comes when the server has agreed, and the way out is not open yet.
    for (int i = 0; i < 2; ++i) {
        Controller().SendTeleport(eTeleportType::Fixed, 4);
        Me().Wait(1);
    }
    // Both touches fall before this check, so a second request would be counted here.
    EXPECT_EQ(TakeSent<CS_Teleport>().size(), 1u);
    servers->network.delay = 0;
    Me().AwaitZone();
}

TEST_F(TravelTest, WhoeverAsksForTheLobbyOnTheWayToAnotherZoneGetsThere) {
    servers->network.delay = 0.8;
    Controller().SendTeleport(eTeleportType::Fixed, 4);
    // As soon as ZoneManager permits no further departure, the way out has begun. The wish for the
    // lobby has to come after that moment to cross the journey.
    Me().Await("the way out", [] { return !ZoneManager::Instance().MayDepart(true); });
    for (const char* button : {"btn_menu_Menu", "btn_menu_Exit", "btn_yes"}) Me().Push(button);
    Me().AwaitSelection();
    servers->network.delay = 0;
}

TEST_F(TravelTest, NobodyIsToldThatTheWayOutEndsWhatRunsByItself) {
    constexpr int32_t ToTheVillage = 1;
    // At 99 nearly any loss of health calls for a potion, so the halved health below makes the
    // client want one during the way out.
    VantaOptions::control.AutoSmallHPPotionRate = 99;
    servers->network.delay = 0.8;
    // The character asks for the nearer one before it has heard of the journey.
    for (auto [distance, requests] : {std::pair(2.0f, 1), {9.0f, 0}}) {
        // The drops of the former round are cleared and the new one gets another id (78, then 77),
        // so the two rounds cannot be mistaken for each other.
        demo::Zone& zone = ServerPlayer().CurrentZone();
        demo::Actor& body = ServerPlayer().Body();
        zone.drops.clear();
        LayDown(77 + requests, {-distance, 0});
        Controller().AutoPlay().StartAutoBattle();
        demo::ChangeHealth(zone, body, -body.HP / 2, 0, 0);
        // The server sends the character off at once, but the client hears of it 0.8 s later. In
        // between, auto battle and potions go on as if nothing had happened.
        demo::SendToZone(ServerPlayer(), demo::FollowLink(servers->game.world, ToTheVillage));
        // What was asked for before this point is taken out, so that the count below covers the
        // way out alone.
        TakeSent<CS_PickupItem>();
        // The texts are looked for every 0.1 s and not once at the end, since a notice may be gone
        // again by then.
        while (!LoadingManager::Instance().isLoading()) {
            Me().Wait(0.1);
            EXPECT_FALSE(ShowsText("UIPK_InvaildActorState") || ShowsText("UIPK_CannotUseItemByUncontrolled"));
        }
        // From 2 units away the item is asked for once. From 9 units the news of the journey comes
        // first, and no request may follow it.
        EXPECT_EQ(std::ssize(TakeSent<CS_PickupItem>()), requests);
        ExpectToPlay(1);
    }
}

TEST_F(TravelTest, NobodyIsToldThatAPotionReachesAZoneTooLate) {
    VantaOptions::control.AutoSmallHPPotionRate = 99;
    servers->network.delay = 0.3;
    for (int i = 0; i < 6; ++i) {
        // The links alternate, 4 on even rounds and 1 on odd ones, so each round leaves the zone
        // to which the former one led.
        Controller().SendTeleport(eTeleportType::Fixed, i % 2 == 0 ? 4 : 1);
        // Its health falls at some moment of the way out.
        Me().Wait(0.1 * i);
        // The six rounds wait 0, 0.1 and so on up to 0.5 s, which spreads the loss over the way
        // out. One point of health is far below the 99 set above, so a potion is wanted at that
        // very moment.
        Hero().CharacterStatus.SetHP(1);
        Me().Await("the journey", [] { return LoadingManager::Instance().isLoading(); });
        Me().Await("its end", [&] {
            EXPECT_FALSE(ShowsText("UIPK_NotFoundAcotrInZone")) << i;
            return !LoadingManager::Instance().isLoading();
        });
        Me().Wait(4);
    }
}

TEST_F(TravelTest, NorIsWhoeverIsPutElsewhereAmidIt) {
    servers->network.delay = 0.8;
    LayDown(77, {-2, 0});
    Controller().AutoPlay().StartAutoBattle();
    // The server moves the character within the same zone and instance while the client still
    // believes it to be beside the item, 2 units away. A request sent in that belief reaches the
    // server when the item is out of reach.
    demo::Transport(ServerPlayer(), {1, {34, 47}, ServerPlayer().place.instance});
    // Forty steps of 0.1 s watch for 4 s, well beyond the 1.6 s that a request and its answer
    // take.
    for (int i = 0; i < 40; ++i) {
        Me().Wait(0.1);
        EXPECT_FALSE(ShowsText("UIPK_RangeOver"));
    }
    EXPECT_EQ(TakeSent<CS_PickupItem>().size(), 1u);
}

TEST_F(TravelTest, AWayForAQuestThatComesTooLateHoldsNothingUp) {
    constexpr int32_t QuestInTheCave = 7;
    servers->network.delay = 1.5;
    DungeonContents::Request_EnterDailyDungeon(404);
    Controller().SendQuestTeleport(*DataManager::Get<LoaderQuestData>().GetQuestData(QuestInTheCave), nullptr);
    Me().Push("btn_yes");
    // The question has been answered with yes, so a request is pending and no other departure may
    // begin.
    EXPECT_FALSE(ZoneManager::Instance().MayDepart());
    // There and back takes 3 s at this delay, so after 4 s the answer has come. Neither the ban on
    // departing nor the pause of auto play may outlast it.
    Me().Wait(4);
    EXPECT_TRUE(ZoneManager::Instance().MayDepart());
    EXPECT_FALSE(Controller().AutoPlay().IsPauseAutoPlay());
    servers->network.delay = 0;
}

TEST_F(TravelTest, TheHUDGoesWithTheZoneAndComesWithThePlayInTheNext) {
    // The canvas must be active and the manager must also count it as showing; either alone does
    // not make the HUD visible here.
    auto seesHUD = [] {
        UIManager& ui = UIManager::Instance();
        return ui.GetCanvas(eUIDrawType::HUD)->IsActive() && ui.IsShowingCanvas(eUIDrawType::HUD);
    };
    // Between two zones there may be no player, so its existence is asked first and the controller
    // is not touched without it.
    auto plays = [] { return ZonePlayer::Existing() && Controller().IsPlayerReady(); };
    servers->network.delay = 0.4;
    Controller().SendTeleport(eTeleportType::Fixed, 4);
    EXPECT_TRUE(seesHUD());
    Me().Await("the way out", [&] { return !plays(); }, 5);
    int frames = 0;
    Me().Await("the play", [&] {
        // The HUD is counted before readiness is asked, so the check that ends the wait is
        // included. A HUD that came in the same step as the play would already make the count 1.
        frames += seesHUD() ? 1 : 0;
        return plays();
    });
    EXPECT_EQ(frames, 0);
    Me().Await("the HUD", seesHUD, 5);
    servers->network.delay = 0;
}

TEST_F(TravelTest, WhoeverHasWalkedAwayFromTheViewIsSeenOnArrival) {
    Me().Hold(Key::W, 1);
    Controller().SendTeleport(eTeleportType::Fixed, 4);
    Me().Await("the way out", [] { return LoadingManager::Instance().isLoading(); }, 5);
    Me().AwaitZone();
    int missed = 0;
    for (int frame = 0; frame < 30; ++frame) {
        // The run is stepped by hand, frame by frame, so that even a single frame without the
        // character in view is noticed. There is no time of grace after the arrival.
        game->run.Step();
        missed += Hero().IsInView() ? 0 : 1;
    }
    EXPECT_EQ(missed, 0);
}

TEST_F(TravelTest, TheCaveAndBackAndToTheLobby) {
    constexpr int32_t ToTheCave = 4;
    constexpr int32_t ToTheVillage = 1;
    // These are numbers of links, not of zones: link 4 leads to zone 3, and link 1 to zone 1.
    for (auto [link, zone] : {std::pair(ToTheCave, 3), std::pair(ToTheVillage, 1)}) {
        Ref<ZoneCharacterPC> same = &Hero();
        Controller().SendTeleport(eTeleportType::Fixed, link);
        Me().Await("the way out", [] { return LoadingManager::Instance().isLoading(); }, 5);
        ExpectToPlay(zone);
        // The addresses are compared, so an equal copy made in the new zone would not do.
        EXPECT_EQ(&Hero(), same.Get()) << "the character comes along";
    }
    Me().ReturnToLobby();
    // The lobby has neither the player's character nor any other zone object. Entering afterwards
    // must build all of it anew.
    EXPECT_FALSE(ZonePlayer::FindPC());
    EXPECT_TRUE(ZoneObjectManager::Instance().ZCCDictionary().Empty());
    EnterZone();
    ExpectToPlay(1);
}

TEST_F(TravelTest, WhoeverHasDiedLivesOnWhereTheServerSays) {
    // The character is sent 20 units away so that it is still walking when death comes, and the
    // check for standing still means something.
    Controller().CommandMove(eMoveMethod::Normal, Hero().Position() + Vector3{-20, 0, 0});
    Me().Wait(0.3);
    servers->game.Notify(SC_DeadInfo());
    Hero().SetDead(true);
    Me().Wait(0.1);
    EXPECT_TRUE(Hero().Loco.IsStop());
    EXPECT_EQ(Controller().currentState(), ZonePlayer::eState::Dead);
    // The packet names the place of the new life, and the character must appear there and not
    // where it fell.
    servers->game.Notify(SC_Resurrection{Result::Success, HeroAt({34, 0, 47})});
    Me().Wait(2);
    EXPECT_FALSE(Hero().Dead());
    EXPECT_LT(DistanceXZ(Hero().Position(), {34, 0, 47}), 0.5f);
    ExpectToPlay(1);
}

TEST_F(TravelTest, WhoeverIsKilledWhileThePlaceLoadsLiesDeadThere) {
    Vector3 place{34, 0, 47};
    servers->game.Notify(SC_Teleport{Result::Success, HeroAt(place)});
    Me().Wait(0.1);
    // Death comes 0.1 s after the teleport was announced. The arrival must still take place, but
    // must not bring the character back to life, although the packet carries 50 health.
    Hero().Die();
    servers->game.Notify(SC_DeadInfo());
    Me().Await("the end of the way", [&] { return DistanceXZ(Hero().Position(), place) < 0.5f; }, 10);
    Me().Await("btn_respawn");
    // The dead state is checked a while after the button has come, so that something late in the
    // arrival cannot undo it unnoticed.
    Me().Wait(1);
    EXPECT_TRUE(Hero().Dead());
    EXPECT_EQ(Controller().currentState(), ZonePlayer::eState::Dead);
    EXPECT_FALSE(Me().Sees("btn_attack"));
}

TEST_F(TravelTest, WhoeverReturnsToLifeBeforeTheWayHasBegunHasItsPlaceAroundIt) {
    // Counts the streamed objects within 20 units of wherever the character is at the time of the
    // call, not of a fixed place.
    auto sceneryNearby = [] {
        return std::ranges::count_if(ZoneStreaming::Instance().Object().Children(), [](const Ref<SceneObject>& prop) {
            return DistanceXZ(prop->Position(), Hero().Position()) < 20;
        });
    };
    auto before = sceneryNearby();
    servers->game.Notify(SC_Teleport{Result::Success, HeroAt({64, 0, -104})});
    Me().Wait(0.1);
    Hero().Die();
    servers->game.Notify(SC_DeadInfo());
    // The place is the character's present one, and HeroAt also takes the server's body back from
    // the far goal. The teleport announced before is thereby out of date.
    servers->game.Notify(SC_Resurrection{Result::Success, HeroAt(Hero().Position())});
    Me().Wait(4);
    EXPECT_FALSE(Hero().Dead());
    // Had the streaming gone to the far goal while the character stayed, the count around it would
    // differ.
    EXPECT_EQ(sceneryNearby(), before);
}

TEST_F(TravelTest, WhoeverWasAboutToReturnToLifeWhenTheConnectionWasLostMayLieDeadAgain) {
    Hero().Die();
    // State and action disagree on purpose: the character is dead, but its action is already WAIT.
    // Resume has to go by the state and play DEAD.
    Hero().BattleControl()->SetActiveActionChart(ActionConstants::CRC_CODE_ACTION_WAIT, true);
    Hero().Resume({}, {}, 0, 0);
    EXPECT_EQ(PlayingAction(), "DEAD");
}

TEST_F(TravelTest, WhatTheServerSaysOfTheHealthWhileThePlaceLoadsCounts) {
    // No potion may mix with the healing, whose exact values are checked.
    VantaOptions::control.UseAutoHPPotion = false;
    // The value is the new health, not an amount to add: the packet of the journey says 50, and
    // the check expects 80, not 130 or the maximum of 90.
    SC_BattleEvent healing{.result = Result::Success};
    healing.battleActionList = {{.actionType = eBattleActionType::Heal,
                                 .senderZid = Hero().zId,
                                 .receiverZid = Hero().zId,
                                 .hpValue = 80,
                                 .mpValue = 7}};
    auto expectHealedAt = [&](Vector3 place) {
        // The healing is sent after the packet of the journey. Its 80 must therefore outlast the
        // 50 of that packet, even if the place is reached later.
        servers->game.Notify(healing);
        Me().Await("the arrival", [&] { return DistanceXZ(Hero().Position(), place) < 0.5f; }, 20);
        EXPECT_EQ(Hero().CharacterStatus.HP(), 80);
        EXPECT_EQ(Hero().CharacterStatus.MP(), 7);
    };
    servers->game.Notify(SC_Teleport{Result::Success, HeroAt({34, 0, 47})});
    expectHealedAt({34, 0, 47});
    // The first journey must be quite over, or the second half would start amid its loading.
    Me().Await("the end of the journey", [] { return !LoadingManager::Instance().isLoading(); }, 20);

    // The same rule holds for a return to life, which brings a place and 50 health as well.
    Hero().Die();
    servers->game.Notify(SC_Resurrection{Result::Success, HeroAt({64, 0, -104})});
    expectHealedAt({64, 0, -104});
    EXPECT_FALSE(Hero().Dead());
}

TEST_F(TravelTest, OneWhomTheServerSendsAwayIsToldWhyAndLeavesOnce) {
    // The fade holds the departure back, so that both orders of the server arrive before the
    // client can follow the first.
    LoadingManager::Instance().Loading(eLoadingType::Fade);
    for (int i = 0; i < 2; ++i) {
        servers->game.Notify(SC_ZoneForceChange{eZoneChangeType::ZoneMove, 1, eZoneForceChangeType::GuildPlace_TimeOut,
                                                Result::Success});
        Me().Wait(0.1);
    }
    // While the fade lasts, no leave may be sent. Later exactly one goes out for the two orders.
    EXPECT_TRUE(TakeSent<CS_ZoneLeave>().empty());
    AwaitText("GuildPlace_TimeOut");
    Me().Wait(3);
    EXPECT_EQ(TakeSent<CS_ZoneLeave>().size(), 1u);
    ExpectToPlay(1);
}

TEST_F(TravelTest, ARefusedStartLeadsToTheLogin) {
    servers->game.Notify(SC_ZonePlayReady{Result::InternalError});
    Me().Push("btn_yes");
    Me().AwaitLogin();
}

TEST_F(TravelTest, WhoIsCutOffInAZoneGoesOnThere) {
    UIQuickslotManager::SendSetQuickslot(0, {eQuickSlotEntityType::Skill, 1011}, eQuickSlotActionType::AutoOn);
    // The skill must be set to auto before the connection is cut, or the check after each return
    // would prove nothing.
    Me().Await("the reply", [] { return SkillInfoManager::Instance().GetPlayerSkill(1011)->IsAuto(); });
    // The first round cuts the connection while the character walks, the second 0.3 s after a
    // teleport was announced. Both must end in play in zone 1.
    for (bool travels : {false, true}) {
        if (travels)
            servers->game.Notify(SC_Teleport{Result::Success, HeroAt({34, 0, 47})});
        else
            Controller().CommandMove(eMoveMethod::Normal, Hero().Position() + Vector3{-20, 0, 0});
        Me().Wait(0.3);
        servers->game.Disconnect();
        Me().Wait(1);
        AwaitReconnection();
        Me().Wait(2);
        ExpectToPlay(1);
        EXPECT_TRUE(FindByRow(2001)) << "the others are there again";
        EXPECT_TRUE(SkillInfoManager::Instance().GetPlayerSkill(1011)->IsAuto());
    }
}

TEST_F(TravelTest, TheNoticeOfASlowReconnectStaysUntilThePlayerIsBack) {
    servers->game.Disconnect();
    // The wait gives the client time to give up its quiet attempts and ask the player, whose yes
    // is needed next.
    Me().Wait(6);
    // The delay is set just before the yes, so that it stretches the new connection to 0.6 s for
    // each direction.
    servers->network.delay = 0.6;
    Me().Push("btn_yes");
    Me().Await("the notice", [] { return ShowsText("Data_TitleStep_ServerAccess"); }, 2);
    // Now it connects, and is let in 1.2 s later.
    Me().Wait(1);
    EXPECT_TRUE(ShowsText("Data_TitleStep_ServerAccess"));
    Me().Wait(5);
    EXPECT_FALSE(Me().Sees("btn_yes"));
}

TEST_F(TravelTest, AZoneThatLetsNobodyInLeadsToTheLogin) {
    servers->game.Notify(SC_ZoneEnter{Result::NotFoundCharacter});
    Me().Push("btn_yes");
    Me().AwaitLogin();
}

TEST_F(TravelTest, AServerThatDoesNotLetThePlayBeginIsAskedAgain) {
    // The demo server leaves this request unanswered, so the zone is loaded but the play cannot
    // begin.
    Conditions().ignored = {ePacketId::CS_ZonePlayReady};
    Controller().SendTeleport(eTeleportType::Fixed, 4);
    Me().Wait(20);
    EXPECT_FALSE(Controller().IsPlayerReady());
    Conditions().ignored = {};
    // The server answers again from here on. The client must be able to ask anew without a restart
    // of the journey, and ends in zone 3.
    PressOnUntil([] { return Controller().IsPlayerReady(); });
    ExpectToPlay(3);
}

TEST_F(TravelTest, AJourneyOfWhichTheServerSaysNothingIsOver) {
    // The silence falls first on the request for the journey and then on the leave that follows
    // once the journey is granted. Each stage has to clean up after itself.
    for (ePacketId ignored : {ePacketId::CS_Teleport, ePacketId::CS_ZoneLeave}) {
        Conditions().ignored = {ignored};
        Controller().DepartForGoal(eTeleportType::Fixed, 4);
        Me().Wait(1);
        // This makes sure that the journey is really waiting when the replies are given up.
        EXPECT_TRUE(Controller().IsTeleporting());
        GiveUpReplies();
        EXPECT_FALSE(Controller().IsTeleporting());
        EXPECT_FALSE(Controller().AutoPlay().IsPauseAutoPlay());
    }
}

TEST_F(TravelTest, AWayOutThatTheServerRefusesIsOver) {
    Conditions().ignored = {ePacketId::CS_ZoneLeave};
    Controller().DepartForGoal(eTeleportType::Fixed, 4);
    Me().Wait(1);
    EXPECT_TRUE(Controller().IsTeleporting());
    // The real request is ignored, so this refusal is the only answer. It must end the journey and
    // let auto play go on, as a missing answer does.
    Tell(SC_ZoneLeave{Result::CannotZoneLeaveByBattleState, eZoneChangeType::ZoneMove});
    EXPECT_FALSE(Controller().IsTeleporting());
    EXPECT_FALSE(Controller().AutoPlay().IsPauseAutoPlay());
}

TEST_F(TravelTest, AJourneyThatCannotBeginEndsNothing) {
    Conditions().ignored = {ePacketId::CS_Teleport};
    Controller().SendTeleport(eTeleportType::Fixed, 4);
    Controller().AutoPlay().StartAutoBattle();
    // The first journey is still unanswered, so this one cannot begin. It must be turned down
    // before it sends a request or stops the auto battle.
    Controller().Depart(eTeleportType::Fixed, 1);
    Me().Wait(0.1);
    EXPECT_EQ(TakeSent<CS_Teleport>().size(), 1u);
    EXPECT_TRUE(Controller().AutoPlay().HasAutoPlay());
}

TEST_F(TravelTest, SomebodyElsesJourneyLeavesThePlayerAlone) {
    constexpr Vector3 FarAway{64, 0, -104};
    // The lambda returns a copy of the list, so the later comparison is with the objects of this
    // moment.
    auto scenery = [] { return ZoneStreaming::Instance().Object().Children(); };
    std::vector<Ref<SceneObject>> before = scenery();
    // Two empty lists would be equal as well, and the comparison below would say nothing.
    EXPECT_FALSE(before.empty());
    Ref<ZoneBattleCharacter> other = Summon(Slime, Hero().Position() + Vector3{3, 0, 0});
    Conditions().ignored = {ePacketId::CS_Teleport};
    // The player's own request stays open throughout. A teleport of somebody else must not be
    // taken for its answer.
    Controller().SendTeleport(eTeleportType::Fixed, 4);
    UIManager::Instance().ShowUI<UIWidgetInventory>();
    Me().Wait(1);
    CharacterPacket moved = HeroAt(FarAway);
    // The first id is that of the slime, which must be moved. The second belongs to nobody
    // summoned here and must do no harm.
    for (int32_t zId : {other->zId, 90002}) {
        moved.zId = zId;
        Tell(SC_Teleport{Result::Success, moved});
        EXPECT_FALSE(ZoneManager::Existing()->MayDepart());
    }
    EXPECT_LT(DistanceXZ(other->Position(), FarAway), 0.5f);
    EXPECT_FALSE(LoadingManager::Instance().isLoading());
    Me().Wait(2);
    EXPECT_TRUE(Shown<UIWidgetInventory>());
    EXPECT_EQ(scenery(), before);
    EXPECT_TRUE(Controller().IsTeleporting());
    // A further request is refused as long as the first is open, so the count stays at 1.
    Controller().SendTeleport(eTeleportType::Fixed, 4);
    EXPECT_EQ(TakeSent<CS_Teleport>().size(), 1u);
    GiveUpReplies();
    EXPECT_FALSE(Controller().IsTeleporting());
}

// FromTheLobby begins like ToTheLobby, with a leave, and then joins again, so the cut may fall on
// either part.
enum class Journey { ToTheCave, ToTheLobby, FromTheLobby };

// The connection is cut after so many seconds of the journey.
class CutOffTest : public TravelTest, public testing::WithParamInterface<std::tuple<Journey, double>> {};

TEST_P(CutOffTest, ThePlayerGetsBackInAndLeavesNothingBehind) {
    auto [journey, seconds] = GetParam();
    journey == Journey::ToTheCave ? Controller().SendTeleport(eTeleportType::Fixed, 4)
                                  : ZoneManager::SendZoneLeave(eZoneChangeType::GotoLobby);
    if (journey == Journey::FromTheLobby) Me().Push("btnJoin");
    Me().Wait(seconds);
    servers->game.Disconnect();
    auto isAtLogin = [] { return Newcomer::Sees("btn_lobby") && !GameScenes::Get().IsInLoadingSequence(); };
    auto plays = [] {
        return NetworkManager::Instance().IsConnected() && ZonePlayer::FindPC() && Controller().IsPlayerReady();
    };
    Me().Wait(1);
    // Both ends are allowed, since it depends on the moment of the cut whether the client can
    // reconnect or has to go back to the login.
    PressOnUntil([&] { return isAtLogin() || plays(); });
    Logged();
    // The cut may leave the player in either zone, so the current one is passed and the rest of
    // the check counts.
    if (!isAtLogin()) return ExpectToPlay(SceneLoader::Instance().CurrentZoneId());
    // Back at the login, no player, camera, zone manager or zone object may be left from the
    // interrupted journey.
    EXPECT_FALSE(ZonePlayer::IsExistInstance() || CameraManager::Existing() || ZoneManager::Existing());
    EXPECT_TRUE(ZoneObjectManager::Instance().ZCCDictionary().Empty());
    EXPECT_EQ(Scenes::Loaded().size(), 1u);
}

// Three journeys at five moments make 15 runs. The early moments lie close together to hit
// different steps of the departure.
INSTANTIATE_TEST_SUITE_P(Travel, CutOffTest,
                         testing::Combine(testing::Values(Journey::ToTheCave, Journey::ToTheLobby,
                                                          Journey::FromTheLobby),
                                          testing::Values(0.04, 0.1, 0.14, 0.4, 1.2)));

}
}
