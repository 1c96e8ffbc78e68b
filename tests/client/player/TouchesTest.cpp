// What the player touches amid a fight, while the character is busy with something else.

#include <functional>

#include "client/combat/SkillInfoManager.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/skill/LoaderSkillBaseData.h"
#include "client/data/loaders/skill/LoaderUseSkillItem.h"
#include "client/data/loaders/zone/LoaderTeleportLinkData.h"
#include "client/features/hud/UIAttackButton.h"
#include "client/features/hud/nameplates/UINameplateBase.h"
#include "client/features/worldmap/places/UICardMapPlace.h"
#include "client/platform/options/VantaOptions.h"
#include "client/player/navigation/PathfindManager.h"
#include "client/protocol/Battle.h"
#include "client/protocol/FieldObject.h"
#include "client/ui/UIManager.h"
#include "engine/base/Lists.h"
#include "tests/client/TableChanges.h"
#include "tests/client/features/quickslots/AutoSlots.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

using eAutoState = PlayerTarget::eAutoState;
using eState = ZonePlayer::eState;

// The server does not answer blows, so nobody dies of them.
class TouchesTest : public PlayWorld {
protected:
    // `run` is called later than the table is built, so what it refers to has to live as long as
    // the table.
    struct Deed {
        const char* name;
        std::function<void()> run;
    };

    // With blows left unanswered, a test that needs a reply to one makes it up itself and hands it
    // to the client with Tell.
    TouchesTest() { Conditions().ignored = {ePacketId::CS_BattleEvent}; }

    static PlayerAutoPlay& AutoPlay() { return Controller().AutoPlay(); }
    static SkillInfoManager& Skills() { return SkillInfoManager::Instance(); }
    static void Suffer(eSkillBuffType buff, float seconds) { Hero().SetSpecialAbnormal(buff, true, seconds); }

    // Returns while the character is still bent over the thing, though the server has given it
    // away already, so the next touch falls into the pick-up. A failed assertion here ends this
    // function and not the test.
    void PickUp(int32_t dropId) {
        Controller().Picking(LayDown(dropId, {2, 0}));
        Me().Await("the grasp", [&] { return !Drops().contains(dropId); }, 3);
        Me().Await("btn_attack");
        ASSERT_EQ(Controller().currentState(), eState::Interaction);
    }
    void AwaitBlowOn(const Ref<ZoneBattleCharacter>& enemy) {
        auto isStruck = [&] {
            // TakeSent empties the queue, so a blow counts for one call, and blows at others that
            // were sent meanwhile are gone too. A blow that was sent before the call and not yet
            // taken still counts.
            return std::ranges::count(TakeSent<CS_BattleEvent>(), enemy->zId, &CS_BattleEvent::targetZid) > 0;
        };
        Me().Await("the blow", isStruck, 10);
    }
    // Whom the skill is for does not matter here; a test that cares has to look at the target
    // itself.
    void AwaitSkill(int32_t skillId) {
        auto isAskedFor = [&] {
            return std::ranges::count(TakeSent<CS_BattleEvent>(), skillId, &CS_BattleEvent::skillId) > 0;
        };
        Me().Await("the skill", isAskedFor, 10);
    }
    // As the server has it: the player may break it off now.
    void BeginBlowOn(const Ref<ZoneBattleCharacter>& enemy) {
        AutoPlay().SetBattleSearchTarget(enemy);
        Me().Await("the blow", [] { return Controller().currentState() == eState::Skill; }, 5);
        // The reply has to come after the client has entered the blow, and it names the normal
        // attack as the skill, with the character as the one who strikes.
        BattleActionResultPacket begin;
        begin.actionType = eBattleActionType::Attack;
        begin.senderZid = Hero().zId;
        begin.receiverZid = enemy->zId;
        begin.skillGroupId = Skills().NormalAttackSkillId();
        Tell(SC_BattleEvent{.result = ePacketCommonResult::Success, .battleActionList = {begin}});
    }
    // It opens, and closes again.
    void LookAtTheMap() {
        Me().Wait(1);
        for (Key key : {Key::M, Key::Escape}) {
            Me().Hit(key);
            Me().Wait(1);
        }
    }
    // The queue is emptied last: blows that are still sent during the three seconds must not count
    // for the next case.
    void EndFight() {
        AutoPlay().ClearAutoPlay(true, true, true);
        Controller().ReleasePick();
        Controller().ResetCurEnemy();
        Me().Wait(3);
        TakeSent<CS_BattleEvent>();
    }
};

TEST_F(TouchesTest, WhomThePlayerChoosesIsFoughtOnceTheCharacterIsFree) {
    Ref<ZoneBattleCharacter> wolf = Summon(Wolf, Hero().Position() + Vector3{0, 0, -8});
    // Goes up with each pick-up, so PickUp waits for a thing of its own and not for one that has
    // gone before.
    int32_t drops = 77;
    const Deed hindrances[] = {
        {"a thing to pick up", [&] { PickUp(drops++); }},
        {"a stun", [] { Suffer(eSkillBuffType::StunDeBuff, 2); }},
        {"sleep", [] { Suffer(eSkillBuffType::SleepDeBuff, 2); }},
        {"a flinch", [] { Suffer(eSkillBuffType::StiffenDeBuff, 0.8f); }},
    };
    const Deed touches[] = {
        {"the attack button", [&] { Me().Tap("btn_attack"); }},
        {"its card", [&] { AutoPlay().SetBattleSearchTarget(wolf); }},
        {"the party's assistance", [&] { AutoPlay().SetPartyTarget(wolf); }},
        {"the counter-attack",
         [&] {
             UIManager::Instance().GetActiveUI<UIAttackButton>()->RefreshCounterBtn(wolf->zId);
             Me().Tap("btn_counter");
         }},
    };
    // Four hindrances and four touches make sixteen fights with the same wolf, which EndFight
    // keeps apart.
    for (const Deed& hindrance : hindrances) {
        for (const Deed& touch : touches) {
            SCOPED_TRACE(std::string(touch.name) + " during " + hindrance.name);
            hindrance.run();
            touch.run();
            Me().Wait(0.6);
            // An impatient touch does not take it back.
            Me().Tap("btn_attack");
            AwaitBlowOn(wolf);
            EndFight();
        }
    }
}

TEST_F(TouchesTest, WhateverComesBetweenAThingIsPickedUp) {
    Ref<ZoneBattleCharacter> wolf = Summon(Wolf, Hero().Position() + Vector3{0, 0, -8});
    const Deed interruptions[] = {
        {"steering", [&] { Me().Hold(Key::D, 0.3); }},
        {"a stun", [] { Suffer(eSkillBuffType::StunDeBuff, 1); }},
    };
    for (const Deed& interruption : interruptions) {
        SCOPED_TRACE(interruption.name);
        // It lies far enough off that the character is still on the way when the interruption
        // comes 0.3 s later.
        Controller().Picking(LayDown(77, {3, -5}));
        Me().Wait(0.3);
        interruption.run();
        Me().Await("the thing", [&] { return Drops().empty(); }, 10);
        Me().Wait(2);
    }
    // The same key as above, held for 3 s and not 0.3 s: a short push interrupts the errand, a
    // long one ends it.
    Controller().Picking(LayDown(77, {3, -5}));
    Me().Hold(Key::D, 3);
    Me().Wait(5);
    EXPECT_FALSE(Drops().empty()) << "the player has led the character away";
    // The thing that was left behind would otherwise keep the list from ever being empty below.
    Drops().clear();

    AutoPlay().SetBattleSearchTarget(wolf);
    LayDown(78, {1, 2});
    AwaitBlowOn(wolf);
    // The fight is already going on, so the button has to slip the pick-up in between blows, and
    // the fight has to be taken up again.
    Me().Tap("btnLooting");
    // The key that attacks puts the thing off for no fight.
    Me().Hit(Key::Space);
    Me().Await("the thing beside a fight", [&] { return Drops().empty(); }, 10);
    AwaitBlowOn(wolf);
}

TEST_F(TouchesTest, AWalkThatDeathHasEndedHoldsNothingBackAfterwards) {
    Ref<ZoneBattleCharacter> wolf = Summon(Wolf, Hero().Position() + Vector3{0, 0, -4});
    // The finger stays down until CommandDead has been given, so it is the death that ends this
    // walk and not the release.
    Me().Press(Me().OnScreen(Hero().Object().Position() + Vector3{3, 0, 0}));
    Controller().CommandDead();
    Me().Release();
    Hero().SetDead(true);
    Me().Wait(1);
    Hero().SetDead(false);
    // A walk that still counted as the player's wish would keep automatic battle from beginning.
    AutoPlay().StartAutoBattle();
    AwaitBlowOn(wolf);
}

TEST_F(TouchesTest, AThingThatIsTouchedAmidABlowIsPickedUpThoughThePlayerSteers) {
    Ref<ZoneBattleCharacter> wolf = Summon(Wolf, Hero().Position() + Vector3{0, 0, -3});
    // Filled anew in each round; the second touch reads it as it runs and so finds the nameplate
    // of the thing that lies there now.
    Ref<ZoneCharacter> drop;
    const Deed touches[] = {
        {"the looting button", [&] { Me().Tap("btnLooting"); }},
        {"its name", [&] { Me().Tap(*drop->Nameplate->Element<Rectangle>("txt_name")); }},
    };
    for (const Deed& touch : touches) {
        drop = LayDown(77, {2, 2});
        // The server has confirmed this blow, so the touch and the steering meet a character whom
        // the player may already move.
        BeginBlowOn(wolf);
        touch.run();
        Me().Hold(Key::D, 0.3);
        Me().Wait(5);
        EXPECT_TRUE(Drops().empty()) << touch.name;
        // A failed expectation does not end the test, so a thing that is still lying there must
        // not spoil the next round.
        Drops().clear();
        EndFight();
    }
}

TEST_F(TouchesTest, WhomTheServerHasRefusedTakesNoFurtherTouches) {
    Ref<ZoneBattleCharacter> wolf = Summon(Wolf, Hero().Position() + Vector3{0, 0, -4}, 90001);
    Ref<ZoneBattleCharacter> other = Summon(Wolf, Hero().Position() + Vector3{4, 0, -6}, 90002);
    Controller().AttackOnceFree(wolf);
    AwaitBlowOn(wolf);
    // The refusal names nobody; the client has to relate it to the one it has just struck at.
    Tell(SC_BattleEvent{.result = ePacketCommonResult::InVaildTarget});
    Me().Wait(2);
    // The wolf stands 4 away and the other about 7.2, so nearness alone would choose the refused
    // one again.
    Me().Tap("btn_attack");
    AwaitBlowOn(other);
}

TEST_F(TouchesTest, ThePlayerLearnsWhoCannotBeAttackedAndStillStrikesBack) {
    GoToTheCave();
    // The row of the character's own class makes the newcomer another player and not a monster.
    Ref<ZoneBattleCharacter> player = Summon(Hero().CharacterData->Id, Hero().Position() + Vector3{2, 0, 3});
    AutoPlay().SetBattleSearchTarget(player);
    AwaitBlowOn(player);
    Tell(SC_BattleEvent{.result = ePacketCommonResult::InVaildTarget});
    // As for a member of the party.
    AwaitText("UIPK_InVaildTarget");
    Me().Wait(2);
    // The party has ended, and he strikes.
    UIManager::Instance().GetActiveUI<UIAttackButton>()->RefreshCounterBtn(player->zId);
    // The refusal would keep an ordinary touch away from him; the counter-attack has to get past
    // it.
    Me().Tap("btn_counter");
    AwaitBlowOn(player);
}

TEST_F(TouchesTest, NobodyIsAttackedInPlaceOfAPlayerWhoIsSafe) {
    // The wolf can be attacked and is close by, so it is what the button would turn to if it gave
    // up the chosen player.
    Summon(Wolf, Hero().Position() + Vector3{0, 0, -4}, 90001);
    Ref<ZoneBattleCharacter> player = Summon(Hero().CharacterData->Id, Hero().Position() + Vector3{2, 0, 3}, 90002);
    Controller().SetCurEnemy(player, false);
    Me().Tap("btn_attack");
    Me().Wait(1);
    // What counts is that he stays the target; whether a blow was sent is not asked here.
    EXPECT_EQ(Controller().curEnemy(), player);
}

TEST_F(TouchesTest, TheLootingButtonTakesTheNextThingBeforeTheFirstHasCome) {
    Ref<ZoneCharacter> first = LayDown(77, {2, 0});
    LayDown(78, {2, 2});
    // With 0.4 s each way the grasp begins before the server's word about the first thing is back,
    // so the button has to pass over that one and take the other.
    servers->network.delay = 0.4;
    Controller().Picking(first);
    Me().Await("the grasp", [] { return Controller().currentState() == eState::Interaction; }, 3);
    Me().Tap("btnLooting");
    Me().Await("both", [&] { return Drops().empty(); }, 10);
}

TEST_F(TouchesTest, ASleeperStillTalksToWhomThePlayerTouches) {
    // The sleep lasts 5 s and the loop below half a second, so the villager is touched and the
    // area updated while the character sleeps. The 15 s at the end leave room for waking up and
    // walking there.
    Suffer(eSkillBuffType::SleepDeBuff, 5);
    Controller().Picking(FindByRow(Sage));
    for (int i = 0; i < 10; ++i) {
        Me().Wait(0.05);
        // It lets those go whom the character has left behind.
        Controller().UpdatePCAreaType(true);
    }
    Me().Await("the talk", [] { return Controller().currentState() == eState::Interaction; }, 15);
}

TEST_F(TouchesTest, TheAttackButtonCallsBackFromAStepAside) {
    Ref<ZoneBattleCharacter> wolf = Summon(Wolf, Hero().Position() + Vector3{0, 0, -3});
    BeginBlowOn(wolf);
    Controller().TouchGround(Me().OnScreen(Hero().Object().Position() + Vector3{4, 0, 0}).point);
    Me().Wait(0.2);
    // Without this the last expectation would prove nothing: the step aside has to have begun
    // before the button can call the character back from it.
    EXPECT_TRUE(Controller().IsTouchMoving());
    Me().Tap("btn_attack");
    AwaitBlowOn(wolf);
    EXPECT_FALSE(Controller().IsTouchMoving());
}

TEST_F(TouchesTest, WhoLetsTheStickGoAsHeEndsAFightStands) {
    Ref<ZoneBattleCharacter> wolf = Summon(Wolf, Hero().Position() + Vector3{0, 0, -3});
    BeginBlowOn(wolf);
    Controller().Target().OnAttacked();
    // Single events, because the key has to come up while the button is still pressed, which a key
    // that is held for a set time would not allow.
    auto post = [](InputEvent::Kind kind) { Input::Instance().Post({.kind = kind, .key = Key::D}); };
    post(InputEvent::Kind::KeyDown);
    Me().Wait(0.5);
    Me().Press("btn_attack");
    // The character takes the command to stop, and has not carried it out yet.
    post(InputEvent::Kind::KeyUp);
    // One frame exactly: the key's release is read, while the command to stop is still waiting.
    game->run.Step();
    Me().Release();
    EXPECT_EQ(Controller().Target().AutoState(), eAutoState::None);
    Me().Wait(0.3);
    EXPECT_TRUE(Hero().Loco.IsStop());
}

TEST_F(TouchesTest, OneTouchOnAVillagerIsEnoughOnTheWayToAThing) {
    Ref<ZoneCharacter> sage = FindByRow(Sage);
    for (bool isAuto : {false, true}) {
        SCOPED_TRACE(isAuto);
        Ref<ZoneCharacter> drop = LayDown(77, {3, -5});
        // Both ways lead to the thing, by automatic play or by a touch. The cast gives the two
        // branches the same type, void.
        isAuto ? AutoPlay().StartAutoBattle() : static_cast<void>(Controller().Picking(drop));
        Me().Await("the way there", [] { return Controller().currentState() == eState::Chase; }, 3);
        Controller().Picking(sage);
        Me().Wait(0.2);
        // After one touch the villager has to be the target of the running command already; a
        // second touch is not needed to break off the errand.
        EXPECT_EQ(Controller().cmdCur().GetTarget(), sage);
        EndFight();
    }
}

TEST_F(TouchesTest, ADoubleTapCountsOnWhomeverItIs) {
    Ref<ZoneBattleCharacter> wolf = Summon(Wolf, Hero().Position() + Vector3{0, 0, -8}, 90001);
    Ref<ZoneBattleCharacter> other = Summon(Wolf, Hero().Position() + Vector3{4, 0, -8}, 90002);
    // The touches come about 0.25 s apart. The first two are on different wolves and make no pair;
    // the last two are on the same one, and that is the double tap.
    for (const Ref<ZoneBattleCharacter>& touched : {wolf, other, other}) {
        Controller().Picking(touched);
        Me().Wait(0.25);
    }
    AwaitBlowOn(other);
}

TEST_F(TouchesTest, WhoIsProvokedFightsNobodyElseAndGoesOnAfterwards) {
    Ref<ZoneBattleCharacter> wolf = Summon(Wolf, Hero().Position() + Vector3{0, 0, -4});
    AutoPlay().StartAutoBattle();
    // The waits until the loop ends add up to about 1.5 s, so the touches fall within the 3 s of
    // the provocation.
    Suffer(eSkillBuffType::ProvokeDeBuff, 3);
    Me().Wait(0.5);
    Ref<ZoneCharacter> drop = LayDown(77, {1, 2});
    constexpr int32_t NorthMeadow = 28;
    // The card is opened and filled directly, without the world map, so that its button can be
    // clicked in the loop.
    Ref<UICardMapPlace> place = UIManager::Instance().ShowUI<UICardMapPlace>();
    place->SetData(*DataManager::Get<LoaderTeleportLinkData>().GetTeleportLinkData(NorthMeadow),
                   UIManager::Instance().GetCanvas(eUIDrawType::Popup));
    for (const Deed& touch : {Deed{"its card", [&] { AutoPlay().SetBattleSearchTarget(wolf); }},
                              Deed{"a thing", [&] { Controller().Picking(drop); }},
                              Deed{"the looting button", [&] { Me().Tap("btnLooting"); }},
                              Deed{"a villager's card", [&] { Me().ChooseCard("gridContents", 0); }},
                              Deed{"a place on the map", [&] { place->Element<Button>("btn_move")->Clicked(); }}}) {
        touch.run();
        Me().Wait(0.2);
        // Two things must hold after each touch: it has not begun an attack, and it has not ended
        // the automatic battle, which has to go on by itself once the provocation is over.
        EXPECT_FALSE(Controller().Target().AutoState() == eAutoState::Attack) << touch.name;
        EXPECT_TRUE(AutoPlay().IsBattleAutoPlay()) << touch.name;
    }
    EXPECT_TRUE(ShowsText("SystemMessage_Abnormal_Disable"));
    AwaitBlowOn(wolf);
    EXPECT_TRUE(AutoPlay().IsBattleAutoPlay());
}

TEST_F(TouchesTest, ASkillThatCannotBeginHoldsNoOtherBack) {
    constexpr int32_t Charge = 1013;
    constexpr int32_t ShieldBash = 1011;
    Ref<ZoneBattleCharacter> wolf = Summon(Wolf, Hero().Position() + Vector3{0, 0, -8});
    for (int32_t skill : {Charge, ShieldBash}) Skills().AddSkill(skill, 1);
    TableChanges tables;
    Row<SkillBaseData> charge = DataManager::Get<LoaderSkillBaseData>().GetSkillBaseData(Charge);
    constexpr int32_t Seals = 1;
    // For a while Charge costs a million of an item, which the character cannot pay. It has to
    // fail with a message and must not stay reserved, or it would hold back the skills after it.
    tables.Set(charge->UseSkillitemID, Seals);
    tables.Set(DataManager::Get<LoaderUseSkillItem>().GetSkillItemUseList(Seals)->at(1).itemCount, 1000000);
    Controller().UseActiveSkill(Charge);
    AwaitText("Item_OathSeal");
    EXPECT_FALSE(Skills().HasReservedSkill());
    // The rest needs a Charge that can begin, so the price is taken back here and not at the end
    // of the test.
    tables.Restore();

    // Of the kinds that the player searches for, nobody is there.
    VantaOptions::control.IsManualAttackSearch = true;
    VantaOptions::control.ManualAttackSearchFlag = 0;
    // The enemy is set directly, as a search that allows no kind would find nobody; the skill has
    // to be content with the one that is there.
    Controller().SetCurEnemy(wolf, false);
    Controller().UseActiveSkill(Charge);
    AwaitSkill(Charge);
    EndFight();
    Controller().SetCurEnemy(wolf, false);
    // A target that was set before the stun must still be struck after it, though the search would
    // not find him.
    Suffer(eSkillBuffType::StunDeBuff, 1);
    Me().Tap("btn_attack");
    AwaitBlowOn(wolf);
}

TEST_F(TouchesTest, ASkillThatIsChosenWhileSomethingIsPickedUpBeginsAfterwards) {
    constexpr int32_t ShieldBash = 1011;
    Skills().AddSkill(ShieldBash, 1);
    Summon(Wolf, Hero().Position() + Vector3{0, 0, -8});
    // The delay draws out the pick-up, so the skill is chosen well within it and has to be kept
    // until the hands are free.
    servers->network.delay = 0.4;
    Controller().Picking(LayDown(77, {2, 0}));
    Me().Await("the grasp", [] { return Controller().currentState() == eState::Interaction; }, 3);
    Controller().UseActiveSkill(ShieldBash);
    AwaitSkill(ShieldBash);
}

TEST_F(TouchesTest, ASkillForAlliesHasNothingToDoWithTheFight) {
    constexpr int32_t Oath = 1015;
    TableChanges tables;
    // The oath needs no item here, so a lack of one cannot be what stops it.
    tables.Set(DataManager::Get<LoaderSkillBaseData>().GetSkillBaseData(Oath)->UseSkillitemID, 0);
    Skills().AddSkill(Oath, 1);
    Ref<ZoneBattleCharacter> ally = Summon(Wolf, Hero().Position() + Vector3{0, 0, -14}, 90001);
    Ref<ZoneBattleCharacter> wolf = Summon(Wolf, Hero().Position() + Vector3{3, 0, -4}, 90002);
    Controller().UseInstanceSkill(Oath, ally);
    Me().Await("the way to the ally", [] { return Controller().currentState() == eState::Chase; }, 3);
    // One touch on an enemy during the walk must not take the oath's place; the target below is
    // still the ally.
    Controller().Picking(wolf);
    Me().Await("the oath", [&] { return Controller().currentState() == eState::Skill; }, 5);
    EXPECT_EQ(Controller().cmdCur().GetTarget(), ally);

    // The same refusal puts an enemy out of reach of further touches, but after a skill for an
    // ally it leaves that ally as valid as before.
    Tell(SC_BattleEvent{.result = ePacketCommonResult::InVaildTarget});
    EXPECT_EQ(Controller().IsValidAttackTarget(ally), TargetTestResult::Ok);
    EXPECT_TRUE(ShowsText("UIPK_InVaildTarget"));

    // No way leads there.
    ally->SetPosition({900, 0, 900});
    AutoPlay().SetBattleSearchTarget(wolf);
    Controller().UseInstanceSkill(Oath, ally);
    Me().Wait(1);
    // Blows from the first second may have come before the oath was tried, so the wolf has to be
    // struck once more after it.
    TakeSent<CS_BattleEvent>();
    AwaitBlowOn(wolf);
    EndFight();

    // Nor with what automatic play would do meanwhile.
    ally->SetPosition(Hero().Position() + Vector3{0, 0, -14});
    LayDown(77, {3, 4});
    // With the wolf dead, the thing is what automatic play would turn to; the oath has to go
    // before it.
    wolf->SetDead(true);
    AutoPlay().StartAutoBattle();
    Controller().UseInstanceSkill(Oath, ally);
    Me().Await("the oath", [] { return Controller().currentState() == eState::Skill; }, 5);
}

TEST_F(TouchesTest, WhoStandsWhereNoWayLeadsIsGivenUp) {
    // In the same area.
    constexpr Vector3 BeyondTheCliffs{85, 0, -100};
    const Locomotion& loco = Hero().Loco;
    NNInfo there = loco.MakeNNInfo(ToVector2(BeyondTheCliffs));
    // Makes sure of the premise: a negative length means that there is no path. If the map had
    // one, the test would fail here and not further down for a reason that is hard to see.
    ASSERT_LT(PathfindManager::Instance().CalculatePathLength(loco.NNPosition(), there, loco.AuthBit()), 0);
    Controller().AttackOnceFree(Summon(Wolf, BeyondTheCliffs));
    Me().Wait(1);
    // Within a second the target is dropped, so the character does not stay bound to someone out
    // of reach.
    EXPECT_FALSE(Controller().curEnemy());
}

TEST_F(TouchesTest, OneTouchOnAnotherPlayerIsNoAttack) {
    constexpr int32_t ShieldBash = 1011;
    GoToTheCave();
    // Whoever lives in the cave is removed, so automatic battle has nobody to turn to but those
    // who are summoned here.
    ZoneObjectManager::Instance().Clear(true);
    Skills().AddSkill(ShieldBash, 1);
    Ref<ZoneBattleCharacter> player = Summon(Hero().CharacterData->Id, Hero().Position() + Vector3{2, 0, 3}, 90001);
    auto touch = [&] { Controller().Picking(player); };
    const Deed touches[] = {
        {"during automatic battle",
         [&] {
             AutoPlay().StartAutoBattle();
             touch();
         }},
        {"before it",
         [&] {
             touch();
             Me().Tap("btn_auto");
         }},
        {"while a chosen skill cools down amid a fight",
         [&] {
             Ref<ZoneBattleCharacter> wolf = Summon(Wolf, Hero().Position() + Vector3{-2, 0, 3}, 90002);
             AutoPlay().SetBattleSearchTarget(wolf);
             AwaitBlowOn(wolf);
             // The skill has to wait for two seconds, and the player is touched meanwhile. When it
             // is ready it must go to the wolf that is being fought and not to him.
             Skills().GetPlayerSkill(ShieldBash)->ReComputeCoolTime(2);
             Controller().UseActiveSkill(ShieldBash);
             touch();
         }},
        {"before the map is opened amid automatic battle, and a skill chosen afterwards",
         [&] {
             AutoPlay().StartAutoBattle();
             touch();
             LookAtTheMap();
             Skills().GetPlayerSkill(ShieldBash)->SetCoolTimeZero();
             Controller().UseActiveSkill(ShieldBash);
         }},
    };
    for (const Deed& deed : touches) {
        deed.run();
        Me().Wait(5);
        // Five seconds leave time for a wrong blow to be sent, the one after the cooldown of two
        // seconds included.
        EXPECT_EQ(std::ranges::count(TakeSent<CS_BattleEvent>(), player->zId, &CS_BattleEvent::targetZid), 0)
            << deed.name;
        EndFight();
    }
    // The counterpart: in the same place a second touch does lead to a blow, so the zeros above do
    // not come from a player who could not be attacked at all.
    AutoPlay().StartAutoBattle();
    touch();
    Me().Wait(1);
    touch();
    AwaitBlowOn(player);
}

TEST_F(TouchesTest, AnotherPlayerWhoIsTheTargetIsAttackedThoughTheMapWasOpen) {
    GoToTheCave();
    ZoneObjectManager::Instance().Clear(true);
    // The wolf and the player stand equally far away, about 3.6, so it is the touch and not the
    // distance that has to decide between them.
    Summon(Wolf, Hero().Position() + Vector3{-2, 0, 3}, 90002);
    Ref<ZoneBattleCharacter> player = Summon(Hero().CharacterData->Id, Hero().Position() + Vector3{2, 0, 3}, 90001);
    // The button has to keep to the touched player with either way of searching for enemies.
    for (bool isByKind : {true, false}) {
        SCOPED_TRACE(isByKind);
        VantaOptions::control.IsManualAttackSearch = isByKind;
        Controller().Picking(player);
        LookAtTheMap();
        Me().Tap("btn_attack");
        AwaitBlowOn(player);
        EndFight();
    }
}

TEST_F(TouchesTest, ASkillThatStillCoolsDownAfterAFightBeginsNoOther) {
    constexpr int32_t ShieldBash = 1011;
    constexpr int32_t Bite = 100201;
    Skills().AddSkill(ShieldBash, 1);
    // At 16 away it takes no part in the fight until a case touches it, moves it or lets it bite.
    Ref<ZoneBattleCharacter> next = Summon(Wolf, Hero().Position() + Vector3{0, 0, -16}, 90001);
    Ref<ZoneBattleCharacter> wolf;
    // The first case is the one where the waiting skill must lapse; in the others the fight goes
    // on with the next wolf and the skill has to be used. The check below tells them apart by
    // position, so new cases belong after the first.
    const Deed ends[] = {
        {"nobody else fights", [&] { wolf->Die(); }},
        {"the next one has been touched",
         [&] {
             wolf->Die();
             Controller().Picking(next);
             Controller().UseActiveSkill(ShieldBash);
         }},
        {"the next one has been touched amid the fight",
         [&] {
             Controller().Picking(next);
             Controller().UseActiveSkill(ShieldBash);
             Me().Wait(1);
             wolf->Die();
         }},
        {"the next one has been touched, and then the looting button",
         [&] {
             wolf->Die();
             LayDown(77, {2, 2});
             Controller().Picking(next);
             Controller().UseActiveSkill(ShieldBash);
             Me().Tap("btnLooting");
         }},
        {"the next one runs up",
         [&] {
             // No touch is made here; coming as near as 6 is enough to make it the next opponent.
             next->SetPosition(Hero().Position() + Vector3{0, 0, -6});
             wolf->Die();
         }},
        {"the next one bites",
         [&] {
             // A made-up blow from the next wolf at the character, sent before the first wolf
             // dies, so that at its death somebody else is already fighting.
             BattleActionResultPacket bite{.skillGroupId = Bite, .actionType = eBattleActionType::Attack};
             bite.senderZid = next->zId;
             bite.receiverZid = Hero().zId;
             bite.curPos = next->Loco.GetZelkPosition();
             Tell(SC_BattleEvent{.result = ePacketCommonResult::Success, .battleActionList = {bite}});
             wolf->Die();
         }},
    };
    int32_t zid = next->zId;
    for (const Deed& end : ends) {
        // Earlier cases move both the character and this wolf, so it is put back to its distance
        // from where the character stands now.
        next->SetPosition(Hero().Position() + Vector3{0, 0, -16});
        // Each case gets a wolf with a number of its own, from 90002 up to 90007, since the one
        // before it is dead.
        wolf = Summon(Wolf, Hero().Position() + Vector3{2, 0, -3}, ++zid);
        AutoPlay().SetBattleSearchTarget(wolf);
        AwaitBlowOn(wolf);
        Skills().GetPlayerSkill(ShieldBash)->ReComputeCoolTime(4);
        Controller().UseActiveSkill(ShieldBash);
        end.run();
        // Longer than the cooldown of 4 s, so a skill that is still reserved has time to become
        // ready, reach the next wolf and be sent.
        Me().Wait(9);
        bool isUsed = std::ranges::count(TakeSent<CS_BattleEvent>(), ShieldBash, &CS_BattleEvent::skillId) > 0;
        EXPECT_EQ(isUsed, &end != &ends[0]) << end.name;
        EndFight();
    }
}

}
}
