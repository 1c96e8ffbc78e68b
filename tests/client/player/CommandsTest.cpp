// What the player does with others.

#include <gmock/gmock.h>

#include "client/data/DataManager.h"
#include "client/data/loaders/skill/LoaderSkillBaseData.h"
#include "client/protocol/FieldObject.h"
#include "client/protocol/Movement.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/zone/objects/ZoneCharacterDropObject.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

using eState = ZonePlayer::eState;

class CommandsTest : public PlayWorld {};

TEST_F(CommandsTest, OneCommandWaitsAtATimeAndDeathReplacesIt) {
    EXPECT_TRUE(Controller().CommandMove(eMoveMethod::Normal, {5, 0, -8}));
    // The first command still waits for a frame, so this one is refused and the destination stays
    // 5.
    EXPECT_FALSE(Controller().CommandMove(eMoveMethod::Normal, {9, 0, -8}));
    EXPECT_EQ(Controller().cmdNext().dest.x, 5);
    Me().Wait(0.1);
    EXPECT_EQ(Controller().currentState(), eState::Move);
    Controller().CommandMove(eMoveMethod::Normal, {9, 0, -8});
    // Takes the place of the move that waits, which CommandMove could not do. Otherwise the next
    // frame would begin another walk.
    Controller().CommandDead();
    Hero().SetDead(true);
    Me().Wait(0.1);
    EXPECT_EQ(Controller().currentState(), eState::Dead);
    // No command is needed to leave Dead: the state ends once the character is no longer dead.
    Hero().SetDead(false);
    Me().Wait(0.1);
    EXPECT_EQ(Controller().currentState(), eState::Idle);
}

TEST_F(CommandsTest, ATouchedVillagerIsWalkedToAndMarked) {
    Ref<ZoneCharacter> sage = FindByRow(Sage);
    ASSERT_TRUE(sage && sage->HasInteractionBehaviour());
    // A way that is given up for it.
    Me().Tap(Me().OnScreen(Hero().Object().Position() + Vector3{3, 0, 0}));
    Me().Wait(0.3);
    EXPECT_TRUE(Controller().IsTouchMoving());
    // Aims one unit above his position, at the body and not at the ground by his feet.
    Me().Tap(Me().OnScreen(sage->Object().Position() + Vector3{0, 1, 0}));
    Me().Wait(0.3);
    // The current target is kept here whether it is an enemy or not, so a villager to talk to is
    // found in curEnemy as well.
    EXPECT_EQ(Controller().curEnemy(), sage);
    EXPECT_TRUE(sage->Object().Child("TargetMark"));
    Me().Await("the talk", [] { return Controller().currentState() == eState::Interaction; }, 10);
    EXPECT_LE(DistanceXZ(Hero().Position(), sage->Position()), sage->CharacterData->InteractionRadius);
    // Long enough for the talk to end by itself. The character must then still stand within reach.
    Me().Wait(6);
    EXPECT_EQ(Controller().currentState(), eState::Idle);
    EXPECT_LE(DistanceXZ(Hero().Position(), sage->Position()), sage->CharacterData->InteractionRadius);

    Controller().SetCurEnemy(sage, false);
    Me().Wait(6);
    // The destination is about 13.4 from the villager, the root of 36 + 144, which takes the
    // character out of his reach.
    Controller().CommandMove(eMoveMethod::Normal, sage->Position() + Vector3{-6, 0, -12});
    Me().Wait(6);
    EXPECT_FALSE(Controller().curEnemy()) << "an NPC out of reach is let go";
    EXPECT_FALSE(sage->Object().Child("TargetMark"));
}

TEST_F(CommandsTest, WhoHasNothingToSayTellsSoToThosePlayersWhoAsk) {
    constexpr const char* Answer = "SystemMessage_NothingToSay";
    Ref<ZoneCharacter> sage = FindByRow(Sage);
    auto awaitTalk = [this] {
        Me().Await("the talk", [] { return Controller().currentState() == eState::Interaction; }, 10);
    };
    Controller().AutoPlay().StartAutoTask({.kind = AutoTask::eKind::Talk,
                                           .zoneId = SceneLoader::Instance().CurrentZoneId(),
                                           .place = sage->Position(),
                                           .targets = {sage->CharacterData}});
    awaitTalk();
    Me().Wait(1);
    EXPECT_FALSE(ShowsText(Answer)) << "automatic play comes by itself";
    // Ends the task, so that the talks that follow are the player's own.
    Controller().AutoPlay().ClearAutoPlay(true, true, true);

    Controller().Picking(sage);
    AwaitText(Answer);
    // The old message has to be gone first, or the next AwaitText would find it and prove nothing.
    Me().Await("the end of the message", [&] { return !ShowsText(Answer); });
    Me().Tap("btn_talk");
    AwaitText(Answer);
    Me().Await("the end of the message", [&] { return !ShowsText(Answer); });
    Controller().Picking(sage);
    Me().Wait(0.15);
    Controller().Picking(sage);
    // Looks ten times within a second, because a message that comes and goes could be missed by a
    // single look at the end.
    for (int i = 0; i < 10; ++i) {
        Me().Wait(0.1);
        EXPECT_FALSE(Me().Sees("obj_toast2")) << "a double tap";
    }
}

TEST_F(CommandsTest, ASkillIsUsedFromItsRangeAndNotOnWhomNoWayLeads) {
    Row<SkillBaseData> blow = DataManager::Get<LoaderSkillBaseData>().GetSkillBaseData(1003);
    // Nine units away, so the command first has to bring the character into range before the skill
    // can begin.
    Ref<ZoneBattleCharacter> wolf = Summon(Wolf, Hero().Position() + Vector3{-9, 0, 0});
    ASSERT_TRUE(wolf);
    EXPECT_TRUE(Controller().CommandSkill(blow, wolf));
    Me().Await("the blow", [] { return Controller().currentState() == eState::Skill; }, 5);
    // The range in the row is in hundredths of a unit, so 250 would mean 2.5. The character must
    // have stopped as well, since the skill is not used while walking.
    EXPECT_TRUE(Hero().Loco.IsStop() && Hero().IsTargetInRange(*wolf, blow->SkillAttackRange * 0.01f));
    Me().Await("its end", [] { return Controller().currentState() == eState::Idle; }, 5);

    // No way leads there, so the command ends without a skill and the wolf no longer passes as a
    // target.
    wolf->SetPosition({900, 0, 900});
    Controller().CommandSkill(blow, wolf);
    Me().Wait(0.2);
    EXPECT_EQ(Controller().currentState(), eState::Idle);
    EXPECT_EQ(Controller().IsValidAttackTarget(wolf), TargetTestResult::Fail);
}

TEST_F(CommandsTest, WhatLiesAmidACrowdIsSoonGivenUpAndTheServerHearsLittleOfIt) {
    Vector3 place = Hero().Position() + Vector3{-6, 0, -3};
    // Five wolves stand 72 degrees apart on a ring with a radius of 0.7, so the item in the middle
    // cannot be reached.
    for (int i = 0; i < 5; ++i) Summon(Wolf, place + RotateY({0.7f, 0, 0}, 72.0f * i), 90001 + i);
    Tell(SC_SyncFieldObject{.fieldObjectList = {{.zId = 5,
                                                 .objectState = eFieldObjectState::Appear,
                                                 .itemId = Potion,
                                                 .posX = place.x,
                                                 .posZ = place.z,
                                                 .priorityCharId = Hero().GetCharacterID()}}});
    Ref<ZoneCharacter> drop = ZoneObjectManager::Instance().FindDropObjectById(5);
    ASSERT_TRUE(drop);
    Controller().Picking(drop);
    Me().Await("the chase", [] { return Controller().currentState() == eState::Chase; }, 1);
    // Takes out what was sent before, so that the count below covers the chase alone.
    TakeSent<CS_UserMove>();
    Me().Await("its end", [] { return Controller().currentState() == eState::Idle; }, 7);
    // At most 7 seconds at one message in 0.3 would make about 23. The chase has to stay below
    // that although its way keeps being blocked.
    EXPECT_LT(TakeSent<CS_UserMove>().size(), 7 / 0.3);
    // Having given up, it must not begin anew, and a character that stands still has no moves to
    // send.
    Me().Wait(3);
    EXPECT_EQ(Controller().currentState(), eState::Idle);
    EXPECT_THAT(TakeSent<CS_UserMove>(), testing::IsEmpty());
}

TEST_F(CommandsTest, WithoutATargetNoAttackGoesOnUnlessAModeFindsTheNextOne) {
    using enum PlayerTarget::eAutoState;
    PlayerTarget& target = Controller().Target();
    int changes = 0;
    Subscription changed = target.OnChanged.Subscribe([&] { ++changes; });
    // Without a target Attack is not accepted, and the state stays None.
    target.SetAutoState(Attack);
    EXPECT_EQ(target.AutoState(), None);
    target.Set(Summon(Wolf, Hero().Position() + Vector3{-9, 0, 0}));
    target.SetAutoState(Attack);
    target.Set(Summon(Wolf, Hero().Position() + Vector3{-9, 0, -3}, 90002));
    EXPECT_EQ(target.AutoState(), Attack) << "it goes on with the other one";
    Controller().SetCurEnemy(nullptr, false);
    EXPECT_EQ(target.AutoState(), None);
    // One for each change of target: the first wolf, the second wolf and nobody. The changes of
    // the automatic state are not among them.
    EXPECT_EQ(changes, 3);

    // This mode looks for its next target by itself, so Attack is accepted although there is no
    // target now.
    Controller().AutoPlay().StartAutoBattle();
    target.SetAutoState(Attack);
    EXPECT_EQ(target.AutoState(), Attack);
}

TEST_F(CommandsTest, TheNearestMonsterIsFoundAndWhoeverLeavesIsForgotten) {
    Vector3 here = Hero().Position();
    Ref<ZoneBattleCharacter> far = Summon(Wolf, here + Vector3{-12, 0, -4}, 90001);
    Ref<ZoneBattleCharacter> near = Summon(Wolf, here + Vector3{-6, 0, -3}, 90002);
    // The distances are about 12.6 and 6.7, so without a touch the second wolf wins.
    EXPECT_EQ(Controller().FindManualTarget(), near);
    EXPECT_TRUE(Controller().Picking(far));
    EXPECT_EQ(Controller().FindManualTarget(), far) << "the one that was touched goes first";

    SC_SyncEvent event;
    // Built like an arrival and then turned into a departure under the id of the wolf that was
    // touched.
    event.actorSyncList = {Appearing(Wolf, {}, far->zId)};
    event.actorSyncList[0].actionSyncType = eActionSyncType::Disappear;
    servers->game.Notify(event);
    Me().Wait(0.1);
    // Both the target and the touched one have to be let go, or FindManualTarget would go on
    // preferring somebody who has left.
    EXPECT_FALSE(Controller().curEnemy() || Controller().currentPickingZC());
    EXPECT_EQ(Controller().FindManualTarget(), near);
}

}
}
