// What the player's character does by itself.

#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/features/hud/UIAttackButton.h"
#include "client/features/quests/QuestManager.h"
#include "client/platform/options/VantaOptions.h"
#include "client/protocol/FieldObject.h"
#include "client/zone/objects/ZoneCharacterDropObject.h"
#include "demo/server/Goods.h"
#include "demo/server/Travel.h"
#include "tests/LongEvening.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

constexpr Vector3 Meadow{-14, 0, 52};
constexpr int32_t Bat = 1003;
// The quest that asks for wolves.
constexpr int32_t Howls = 3;

class HuntTest : public PlayWorld {
protected:
    static PlayerAutoPlay& AutoPlay() { return Controller().AutoPlay(); }
    static RowList<CharacterBase> Rows(int32_t id) {
        return {DataManager::Get<LoaderCharacterBase>().GetCharacterBaseData(id)};
    }

    // Walks there by automatic play and returns after its arrival. The checker answers 2 within 3
    // units of the place, which ends the way, and 0 before that. The end callback writes to a
    // local, so the method must not return before it has been called.
    void WalkTo(Vector3 place) {
        bool hasArrived = false;
        AutoPlay().AutoMoveToArea({.dest = [place] { return place; },
                                   .msg = "Way",
                                   .onChecker = [place] { return DistanceXZ(Hero().Position(), place) < 3 ? 2 : 0; },
                                   .endCallback = [&](bool arrived) { hasArrived = arrived; },
                                   .showRemainDistance = true});
        Me().Await("the end of the way", [&] { return hasArrived; });
    }

    // Of those whom the character has hit last.
    int CountKills(int seconds) {
        int kills = 0;
        int32_t last = 0;
        for (int i = 0; i < seconds; ++i) {
            Me().Wait(1);
            Ref<ZoneCharacter> enemy = Controller().curEnemy();
            // 0 stands for nobody and for things to pick up. Turning from a dead monster to its
            // loot therefore counts the kill once, and leaving the loot counts nothing.
            int32_t zid = enemy && enemy->IsMonster() ? enemy->zId : 0;
            Ref<ZoneBattleCharacter> former = ZoneObjectManager::Instance().FindBattleCharacterByZid(last);
            if (last != 0 && last != zid && (!former || former->Dead())) ++kills;
            last = zid;
        }
        return kills;
    }
};

TEST_F(HuntTest, AnHourInTheMeadowKillsToTheEndAndLeavesNothingBehind) {
    WalkTo(Meadow);
    AutoPlay().StartAutoBattle();
    // Ten minutes of the run's time, so more than one kill in ten seconds is asked for.
    EXPECT_GT(CountKills(600), 60);
    // Counted after ten minutes of fighting, when much of what is made on first use exists
    // already. Fifty more minutes may then add less than a fifth; steady growth would go beyond
    // that.
    size_t objects = CountObjects(Scenes::LiveRoots());
    for (int part = 1; part < 6; ++part) {
        EXPECT_GT(CountKills(600), 60) << part;
        EXPECT_LT(DistanceXZ(Hero().Position(), Meadow), 25) << part;
    }
    EXPECT_LT(CountObjects(Scenes::LiveRoots()), objects * 1.2);
    // Drops that are neither picked up nor removed would pile up here.
    EXPECT_LT(ZoneObjectManager::Instance().FieldObjectDictionary().Size(), 10u);
}

TEST_F(HuntTest, WhatLeadsToNothingIsGivenUp) {
    // No reply ever comes.
    Conditions().ignored = {ePacketId::CS_BattleEvent, ePacketId::CS_PickupItem};
    // Takes away those who stand there already, so that the two wolves below are the whole choice.
    ZoneObjectManager::Instance().Clear(true);
    Vector3 here = Hero().Position();
    Ref<ZoneBattleCharacter> near = Summon(Wolf, here + Vector3{-3, 0, -2}, 90001);
    Ref<ZoneBattleCharacter> far = Summon(Wolf, here + Vector3{-9, 0, -3}, 90002);
    SC_SyncFieldObject drops;
    drops.fieldObjectList = {{.zId = 5,
                              .objectState = eFieldObjectState::Appear,
                              .itemId = Potion,
                              .posX = here.x - 2,
                              .posZ = here.z,
                              .priorityCharId = Hero().GetCharacterID()}};
    servers->game.Notify(drops);
    Me().Wait(0.1);

    AutoPlay().StartAutoBattle();
    Me().Wait(1);
    ASSERT_TRUE(Controller().curEnemy());
    // The drop lies 2 away and goes before the nearer wolf, which is about 3.6 away. Since no
    // reply comes, it is given up and the wolf takes its turn.
    EXPECT_TRUE(Controller().curEnemy()->IsDropObject());
    Me().Await("the first enemy", [&] { return Controller().curEnemy() == near; }, 15);
    Me().Wait(20);
    EXPECT_EQ(Controller().curEnemy(), near) << "nobody turns his back on one who stands before him";

    // As soon as the wolf is within 8 units, it is moved to the other side, 12 from the starting
    // point, so the character keeps running without reaching it. The result tells whether the
    // other wolf is the target by now, which lets the same function serve as the condition of a
    // wait.
    auto evade = [&] {
        bool isHere = DistanceXZ(near->Position(), Hero().Position()) < 8;
        if (isHere) near->SetPosition(here + Vector3{near->Position().x < here.x ? 12.0f : -12.0f, 0, -3});
        return Controller().curEnemy() == far;
    };
    for (int i = 0; i < 4; ++i) {
        evade();
        Me().Wait(5);
        // A reported hit renews the patience with this target: it is kept for 20 seconds although
        // it evades. Without hits the wait below sees it given up.
        AutoPlay().OnHit(near->zId);
    }
    EXPECT_EQ(Controller().curEnemy(), near) << "blows reach it";
    Me().Await("the second enemy", evade, 30);
    // Even a fresh choice passes over the one that was given up, although it may be nearer. A blow
    // from it makes it eligible again.
    Controller().ResetCurEnemy();
    EXPECT_EQ(AutoPlay().FindAutoBattleTarget(), far);
    Controller().Battles().OnDamaged(*near);
    EXPECT_EQ(AutoPlay().FindAutoBattleTarget(), near) << "it has struck";
}

TEST_F(HuntTest, WhoeverItRunsToMayVanish) {
    ZoneObjectManager::Instance().Clear(true);
    Ref<ZoneBattleCharacter> prey = Summon(Wolf, Hero().Position() + Vector3{-12, 0, -3});
    AutoPlay().StartAutoBattle();
    Me().Await("the chase", [] { return Controller().currentState() == ZonePlayer::eState::Chase; }, 1);
    ZoneObjectManager::Instance().DespawnCharacter(prey->zId, 0);
    Me().Wait(0.1);
    // The chase has to end within this tenth of a second. The character must not run on towards
    // somebody who is no longer there.
    EXPECT_TRUE(Controller().IsWaitState());
    // Nobody is left to fight, yet the character sets out again to look around.
    Me().Await("the search for another one", [] { return Hero().Loco.IsMoving(); }, 2);
}

TEST_F(HuntTest, WhoeverHasStruckGoesFirstUnlessThePlayerWantsOtherwise) {
    ZoneObjectManager::Instance().Clear(true);
    // Without quests, nothing but the distance speaks for either of them until one strikes.
    QuestManager::Instance().SetReceiveQuest({}, 0);
    Vector3 here = Hero().Position();
    Ref<ZoneBattleCharacter> far = Summon(Wolf, here + Vector3{-12, 0, -4}, 90001);
    Ref<ZoneBattleCharacter> near = Summon(Bat, here + Vector3{-6, 0, -3}, 90002);
    PlayerBattles& battles = Controller().Battles();
    AutoPlay().StartAutoPlay(eAutoPlayType::BattleAround, here, 0);
    battles.SetBattleState(true);
    EXPECT_EQ(AutoPlay().FindAutoBattleTarget(), near);
    far->SetNameplate(false);
    // The quest asks for wolves, so the wolf at about 12.6 goes before the bat at about 6.7.
    QuestManager::Instance().SetReceiveQuest({{Howls, eQuestState::Proceeding, {0}, {0}, eQuestTalkState::TalkEnd}}, 0);
    EXPECT_EQ(AutoPlay().FindAutoBattleTarget(), far) << "a quest asks for it";
    QuestManager::Instance().SetReceiveQuest({}, 0);
    battles.OnDamaged(*far);
    EXPECT_TRUE(battles.IsBattleTarget(far->zId) && battles.IsPvEState() && !battles.IsPvPState());
    EXPECT_EQ(AutoPlay().FindAutoBattleTarget(), far);

    // With no flag set, a blow no longer counts: the nearer one is chosen again, and the table of
    // those who have struck is emptied.
    VantaOptions::control.TargetPriority = TargetFlag{};
    EXPECT_EQ(AutoPlay().FindAutoBattleTarget(), near);
    EXPECT_TRUE(battles.DamageAggroTable.Empty());
    // The option is shared by the whole process, and the rest of this test needs blows to count
    // again.
    VantaOptions::control.TargetPriority = TargetFlag::All;

    AutoPlay().ClearAutoPlay(true, false, true);
    battles.OnDamaged(*far);
    // Two spans run from the blow. After 12 seconds whoever struck is no longer a battle target,
    // but the character is still in its battle state, which is over after 21.
    Me().Wait(12);
    EXPECT_TRUE(Hero().IsBattleState());
    EXPECT_FALSE(battles.IsBattleTarget(far->zId) || battles.IsPvEState());
    Me().Wait(9);
    EXPECT_FALSE(Hero().IsBattleState());
    EXPECT_TRUE(battles.DamageAggroTable.Empty());
}

TEST_F(HuntTest, ALateReplyMakesNobodyPickAnItemUpTwice) {
    // With such delays the item still lies there after it has been asked for, so a request that
    // was forgotten would be sent again. The second round needs an id of its own.
    for (auto [dropId, delay] : {std::pair(77, 0.6), {78, 0.9}}) {
        LayDown(dropId, {-4, 0});
        servers->network.delay = delay;
        AutoPlay().StartAutoPlay(eAutoPlayType::Interaction, Hero().Position(), 0);
        Me().Await("the item", [&] { return Drops().empty(); }, 5);
        // Gives a second request time to show itself. TakeSent then empties the list for the next
        // round.
        Me().Wait(3);
        EXPECT_EQ(TakeSent<CS_PickupItem>().size(), 1u) << delay;
    }
}

TEST_F(HuntTest, WhatItAskedForAsTheConnectionWentIsPickedUpAfterwards) {
    LayDown(77, {-2, 0});
    // Long enough for the connection to go before the reply to the grasp can arrive.
    servers->network.delay = 0.8;
    AutoPlay().StartAutoBattle();
    Me().Await("the grasp", [] { return Controller().currentState() == ZonePlayer::eState::Interaction; }, 5);
    servers->network.Cut();
    servers->network.delay = 0;
    Me().Wait(1);
    AwaitReconnection();
    // The item was not handed over, so it has to be free for a new request. If the old one still
    // counted as under way, the character would leave it there.
    ASSERT_FALSE(Drops().empty());
    AutoPlay().StartAutoBattle();
    Me().Await("the item", [&] { return Drops().empty(); }, 10);
}

TEST_F(HuntTest, WhatIsTouchedWhileAnotherThingIsPickedUpComesNext) {
    Ref<ZoneCharacter> things[] = {LayDown(77, {-3, 0}), LayDown(78, {-3, -3})};
    for (const Ref<ZoneCharacter>& thing : things) {
        Controller().Picking(thing);
        Me().Await("the grasp", [] { return Controller().currentState() == ZonePlayer::eState::Interaction; }, 3);
        // The second thing is touched this soon after the first was grasped. That touch has to be
        // kept and carried out afterwards, not dropped.
        Me().Wait(0.3);
    }
    EXPECT_TRUE(Drops().empty());
}

TEST_F(HuntTest, WhatDoesNotFitHoldsNothingElseUp) {
    constexpr int32_t Sword = 111;
    constexpr int32_t Gold = 1;
    auto find = [](Ref<ZoneCharacter>& found) { return AutoPlay().FindAutoDropObjectTarget(found, true); };
    // Gives as many swords as there are empty slots, each of which takes one, so that another
    // sword has no room.
    demo::Goods(ServerPlayer()).Give(Sword, InventoryManager::Instance().GetEmptySlotCount());
    LayDown(77, {-2, 0}, MyId(), Sword);
    Ref<ZoneCharacter> found;
    EXPECT_EQ(find(found), DropItemFindingResult::FailedInventoryEmptySlot);
    // A full bag also brings an offer of the store, which covers the button.
    UIManager::Instance().GetActiveUI<UIAttackButton>()->OnBtnLootingTarget();
    AwaitText("SystemMessage_Weight_Disable");
    // Gold needs no empty slot. The search has to go past the nearer sword to find it, instead of
    // stopping at the first thing that does not fit.
    Ref<ZoneCharacter> gold = LayDown(78, {-6, 0}, MyId(), Gold);
    EXPECT_EQ(find(found), DropItemFindingResult::Ok);
    EXPECT_EQ(found, gold);
    // More of them lie there than the bag takes, which only the server knows.
    Tell(SC_PickupItem{ePacketCommonResult::InventoryFull, 78});
    // After the server's refusal the gold is passed over too, and what is left to report is the
    // sword and the missing slot.
    EXPECT_EQ(find(found), DropItemFindingResult::FailedInventoryEmptySlot);
}

TEST_F(HuntTest, WhatThePartyCannotShareIsNotAskedForAgainAndAgain) {
    LayDown(77, {-2, 0});
    Ref<ZoneCharacter> found;
    EXPECT_EQ(AutoPlay().FindAutoDropObjectTarget(found, true), DropItemFindingResult::Ok);
    // The refusal names the drop by its id, and from then on the search has to leave it out, or
    // the same request would be sent without end.
    Tell(SC_PickupItem{ePacketCommonResult::CannotDistributionPartyMember, 77});
    EXPECT_NE(AutoPlay().FindAutoDropObjectTarget(found, true), DropItemFindingResult::Ok);
}

TEST_F(HuntTest, ThingsAmidACrowdDoNotKeepItFromTheFight) {
    // Blows get no reply, so the wolves do not die of them and the ring around the things stays
    // closed.
    Conditions().ignored = {ePacketId::CS_BattleEvent};
    Vector3 place = Hero().Position() + Vector3{2, 0, -8};
    for (int i = 0; i < 5; ++i) Summon(Wolf, place + RotateY({0.7f, 0, 0}, 72.0f * i), 90001 + i);
    // LayDown takes a place relative to the player, so the place in the world is turned into an
    // offset first.
    Vector2 middle = ToVector2(place) - ServerPlayer().Body().position;
    LayDown(77, middle);
    // With two things side by side, giving up one for the other could go on in turns. The first
    // blow has to fall within 15 seconds all the same.
    LayDown(78, middle + Vector2{0.1f, 0});
    TakeSent<CS_BattleEvent>();
    AutoPlay().StartAutoBattle();
    Me().Await("the first blow", [&] { return !TakeSent<CS_BattleEvent>().empty(); }, 15);
}

TEST_F(HuntTest, ABattleLeavesWhatWouldEndIt) {
    LayDown(77, {-2, 0});
    Ref<ZoneCharacter> found;
    FillBag(98.99f);
    EXPECT_EQ(AutoPlay().FindAutoDropObjectTarget(found, true), DropItemFindingResult::Ok) << "for a quest";
    // The bag is just below the limit, so what was still worth picking up before is now left: its
    // weight could end the battle.
    AutoPlay().StartAutoBattle();
    EXPECT_NE(AutoPlay().FindAutoDropObjectTarget(found, true), DropItemFindingResult::Ok);
    AutoPlay().ClearAutoPlay(true, true, true);
    FillBag(100);
    // At 100 the button starts nothing, and the player is told the reason instead.
    Me().Tap("btn_auto");
    EXPECT_FALSE(AutoPlay().HasAutoPlay());
    AwaitText("SystemMessage_Weight_Disable");
}

TEST_F(HuntTest, AFullBagEndsItWithoutAHUDToo) {
    // The weight has to be watched by the automatic play itself and not by some part of the HUD.
    UIManager::Instance().DeleteHUD();
    AutoPlay().StartAutoBattle();
    FillBag(99);
    // 99 still lets the battle go on, while 100 ends it, and the search for drops then names the
    // weight as its reason.
    EXPECT_FALSE(AutoPlay().CheckAutoCancelByInventoryWeight(eAutoPlayType::BattleAround));
    FillBag(100);
    EXPECT_TRUE(AutoPlay().CheckAutoCancelByInventoryWeight(eAutoPlayType::BattleAround));
    EXPECT_FALSE(AutoPlay().IsBattleAutoPlay());
    Ref<ZoneCharacter> drop;
    EXPECT_EQ(AutoPlay().FindAutoDropObjectTarget(drop, false), DropItemFindingResult::FailedInventoryWeight);
}

TEST_F(HuntTest, ATaskLeadsToItsTalkOrItsPreyAndEnds) {
    // A mission that is done in a fight would begin an automatic battle.
    ServerPlayer().Hero().quests.quests.Clear();
    Ref<ZoneCharacter> elder = FindByRow(Elder);
    // Starts about 15.6 away, the root of 100 + 144, which is well beyond the arriveDistance of 5,
    // so the task has a way to go first.
    WalkTo(elder->Position() + Vector3{10, 0, 12});
    AutoTask talk{.id = 7,
                  .kind = AutoTask::eKind::Talk,
                  .zoneId = 1,
                  .place = elder->Position(),
                  .arriveDistance = 5,
                  .targets = Rows(Elder)};
    ASSERT_TRUE(AutoPlay().StartAutoTask(talk));
    Me().Await("the talk", [] { return Controller().currentState() == ZonePlayer::eState::Interaction; }, 15);
    EXPECT_EQ(Controller().cmdCur().GetTarget(), elder);
    Me().Wait(1);
    EXPECT_EQ(Controller().currentState(), ZonePlayer::eState::Interaction) << "it waits for the quest to go on";

    bool isCompleted = false;
    // The task refers to the local flag, so setting that to true is all it takes to finish it.
    AutoTask fight{.id = 8,
                   .kind = AutoTask::eKind::Fight,
                   .zoneId = 1,
                   .place = Meadow,
                   .targets = Rows(Slime),
                   .loots = true,
                   .isCompleted = [&] { return isCompleted; }};
    ASSERT_TRUE(AutoPlay().StartAutoTask(fight));
    EXPECT_GT(CountKills(90), 5);
    isCompleted = true;
    // A fight that is under way may still come to its end, which is also why one late kill is
    // allowed below.
    Me().Wait(5);
    EXPECT_LE(CountKills(20), 1);

    fight.zoneId = 2;
    EXPECT_TRUE(AutoPlay().StartAutoTask(fight)) << "it is named, and waits";
    // Back in the character's own zone, a place to which no way leads is refused at once.
    fight.zoneId = 1;
    fight.place = {900, 0, 900};
    EXPECT_FALSE(AutoPlay().StartAutoTask(fight));
}

TEST_F(HuntTest, WhomThePlayerOrdersItToAttackAmidATaskIsFoughtToTheEnd) {
    // The wolf survives the blows, as they get no reply, so its removal further down is what ends
    // the fight.
    Conditions().ignored = {ePacketId::CS_BattleEvent};
    ServerPlayer().Hero().quests.quests.Clear();
    Ref<ZoneCharacter> elder = FindByRow(Elder);
    WalkTo(elder->Position() + Vector3{10, 0, 12});
    Ref<ZoneBattleCharacter> wolf = Summon(Wolf, Hero().Position() + Vector3{4, 0, 3});
    ASSERT_TRUE(AutoPlay().StartAutoTask({.kind = AutoTask::eKind::Talk,
                                          .zoneId = 1,
                                          .place = elder->Position(),
                                          .arriveDistance = AutoTask::NextTo,
                                          .targets = Rows(Elder)}));
    // The task has to be under way already when the order comes.
    Me().Wait(0.5);
    TakeSent<CS_BattleEvent>();
    AutoPlay().SetPartyTarget(wolf);
    Me().Wait(12);
    // Several blows within 12 seconds show that the fight goes on and the task does not call the
    // character away after the first one.
    EXPECT_GT(TakeSent<CS_BattleEvent>().size(), 3u);
    EXPECT_EQ(Controller().curEnemy(), wolf);
    ZoneObjectManager::Instance().DespawnCharacter(wolf->zId, 0);
    // The order has merely interrupted the task, which goes on to the elder once the wolf is gone.
    Me().Await("the talk", [&] { return Controller().cmdCur().GetTarget() == elder; }, 15);
}

TEST_F(HuntTest, WhoeverIsLedOffItsGroundFindsBackOrStaysThere) {
    constexpr Vector2 AcrossTheStream{40, 68};
    constexpr Vector2 BeforeTheGate{104, 114};
    constexpr Vector3 Bridge{34, 0, 47};
    constexpr Vector3 BehindTheGate{124, 0, 134};
    constexpr int Gate = 1;
    // Puts the player in one place and gives the battle its ground in another. The wait of 3 lets
    // the client arrive before the zone is cleared, and 30 seconds are left for finding the way.
    auto hunt = [&](Vector2 place, Vector3 ground) {
        demo::Transport(ServerPlayer(), {1, place, ServerPlayer().place.instance});
        Me().Wait(3);
        ZoneObjectManager::Instance().Clear(true);
        AutoPlay().StartAutoPlay(eAutoPlayType::BattleAround, ground, 0);
        Me().Wait(30);
    };
    hunt(AcrossTheStream, Bridge);
    // The way begins about 21.8 from the bridge, so being within 11 means that the character has
    // come back.
    EXPECT_LT(DistanceXZ(Hero().Position(), Bridge), 11);
    // With the gate closed the ground behind it cannot be reached. The character must then go on
    // wandering where it is, which the step of more than 2 units proves, and not stand before the
    // gate.
    Hero().Loco.SetAuth(Gate, false);
    hunt(BeforeTheGate, BehindTheGate);
    Vector3 here = Hero().Position();
    Me().Await("another step", [&] { return DistanceXZ(Hero().Position(), here) > 2; }, 10);
}

TEST_F(HuntTest, AWalkOfThePlayersTakesTheGroundAlongAndEndsATask) {
    AutoPlay().StartAutoBattle();
    Me().Hold(Key::W, 2);
    EXPECT_TRUE(AutoPlay().IsBattleAutoPlay());
    // Measured from the end of the walk, since the battle has to stay near this place and not
    // return to where it began.
    Vector3 here = Hero().Position();
    Me().Wait(20);
    EXPECT_LT(DistanceXZ(Hero().Position(), here), 16) << "it wanders, and stays near";

    ASSERT_TRUE(AutoPlay().StartAutoTask({.zoneId = 1, .place = Meadow}));
    Me().Wait(2);
    EXPECT_TRUE(Hero().Loco.IsMoving());
    // A touch on the ground ends a task, whereas the walk by key above left the battle running.
    Me().Tap(Me().OnScreen(Hero().Object().Position() + Vector3{0, 0, -4}));
    Me().Wait(0.2);
    EXPECT_FALSE(AutoPlay().HasAutoPlay());
}

}
}
