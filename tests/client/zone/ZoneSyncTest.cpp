// What the client makes of the server's words about the zone, sound or not.

#include <stdexcept>

#include <gmock/gmock.h>

#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/zone/objects/ZoneCharacterNPC.h"
#include "client/zone/visual/BattleCharacterModel.h"
#include "demo/server/Zone.h"
#include "tests/client/TableChanges.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

constexpr int32_t Wizard = 6;
constexpr int32_t Zid = 90001;

class ZoneSyncTest : public PlayWorld {
protected:
    // The actor is taken by value, so the type set here does not reach the caller. The wait lets
    // the client handle the packet before anything is checked.
    void Tell(ActorSyncPacket actor, eActionSyncType type) {
        actor.actionSyncType = type;
        SC_SyncEvent event;
        event.actorSyncList = {actor};
        servers->game.Notify(event);
        Me().Wait(0.1);
    }
    static Ref<ZoneBattleCharacter> Find(int32_t zid) { return Objects().FindBattleCharacterByZid(zid); }
    static ZoneObjectManager& Objects() { return ZoneObjectManager::Instance(); }
    // This is read once, when the fixture is built and the character already stands in the zone.
    // It does not follow the character later.
    Vector3 here = Hero().Position();
};

TEST_F(ZoneSyncTest, OneWhoAppearsTwiceIsTheSameAndAnotherKindReplacesIt) {
    Ref<ZoneBattleCharacter> wolf = Summon(Wolf, here + Vector3{3, 0, 0}, Zid);
    // Same id and same kind: the known object is kept and moved, so references to it stay good.
    Tell(Appearing(Wolf, here + Vector3{5, 0, 0}, Zid), eActionSyncType::Appear);
    EXPECT_EQ(Find(Zid), wolf);
    EXPECT_LT(DistanceXZ(wolf->Position(), here + Vector3{5, 0, 0}), 0.01f);

    // Same id but another kind: a new object takes the id over.
    Tell(Appearing(Slime, here, Zid), eActionSyncType::Spawn);
    Ref<ZoneBattleCharacter> slime = Find(Zid);
    EXPECT_TRUE(slime->CompareTableId(Slime));
    Tell(Appearing(Slime, here, Zid), eActionSyncType::Disappear);
    // The id is free at once, while the object itself stays active for its fading. Clear cuts that
    // short.
    EXPECT_FALSE(Find(Zid));
    EXPECT_TRUE(slime->Object().IsActive()) << "it fades";
    Objects().Clear(true);
    EXPECT_FALSE(slime->Object().IsActive()) << "but not in the next zone";
}

TEST_F(ZoneSyncTest, WordsAboutTheUnknownAreIgnored) {
    size_t known = Objects().ZCCDictionary().Size();
    SC_SyncEvent event;
    // Each part of the event names something unknown: a table row 404, and an id 404 that
    // disappears, moves and changes its level. None may add or remove a character.
    event.actorSyncList = {Appearing(404, here, Zid), Appearing(Wolf, here, 404)};
    event.actorSyncList[1].actionSyncType = eActionSyncType::Disappear;
    event.moveCharList = {{404, eMoveType::Move, {here, 0}}};
    event.actorChangedInfoDic = {{404, {.flag = eUserActorDirtyFlag::Levelup, .level = 9}}};
    servers->game.Notify(event);
    // Nor does the player's own character leave by a word.
    Tell(Appearing(1, here, Hero().zId), eActionSyncType::Disappear);
    EXPECT_EQ(Objects().ZCCDictionary().Size(), known);
}

TEST_F(ZoneSyncTest, OthersWalkWhereTheServerSaysAndBackOntoTheMesh) {
    ActorSyncPacket actor = Appearing(Wizard, here + Vector3{4, 0, 0}, Zid);
    SC_SyncEvent event;
    event.actorSyncList = {actor};
    // The move stands in the same packet as the appearance, so the client has to handle
    // appearances first. The way is 3 units long, from 4 to 1.
    event.moveCharList = {{Zid, eMoveType::Move, {here + Vector3{1, 0, 0}, 0}}};
    servers->game.Notify(event);
    Me().Wait(0.5);
    ASSERT_TRUE(Find(Zid) && Find(Zid)->Loco.IsMoving()) << "it appears and walks by one packet";
    Me().Wait(3);
    EXPECT_LT(DistanceXZ(Find(Zid)->Position(), here + Vector3{1, 0, 0}), 0.1f);

    // The goal lies far outside the walkable mesh. The character must not be left walking towards
    // it.
    event = {.moveCharList = {{Zid, eMoveType::Move, {{4000, 0, 4000}, 0}}}};
    servers->game.Notify(event);
    Me().Wait(0.5);
    EXPECT_TRUE(Find(Zid)->Loco.IsStop());
    Find(Zid)->restrict = eRestrictionFlag::Stun;
    // This goal can be reached, so here it is the stun alone that keeps the character standing.
    event.moveCharList[0].position = {here, 0};
    servers->game.Notify(event);
    Me().Wait(0.5);
    EXPECT_TRUE(Find(Zid)->Loco.IsStop());
}

TEST_F(ZoneSyncTest, WhoIsHeldOrDeadLiesWhereTheServerHasStoppedIt) {
    using Hold = void (*)(ZoneBattleCharacter&);
    const std::pair<const char*, Hold> holds[] = {
        {"stun", [](ZoneBattleCharacter& one) { one.SetSpecialAbnormal(eSkillBuffType::StunDeBuff, true, 5); }},
        {"death", [](ZoneBattleCharacter& one) { one.Die(); }}};
    for (auto [name, hold] : holds) {
        // Two holds, two orders and two kinds of move make 8 rounds. The order matters because the
        // server's word may come before or after the hold.
        for (bool isHeldFirst : {false, true}) {
            for (eMoveType type : {eMoveType::Stop, eMoveType::Move}) {
                SCOPED_TRACE(Format("{0}, {1}, {2}", name, isHeldFirst, type));
                Ref<ZoneBattleCharacter> wolf = Summon(Wolf, here + Vector3{5, 0, 0}, Zid);
                if (isHeldFirst) hold(*wolf);
                Vector3 goal = here + Vector3{1, 0, 0};
                servers->game.Notify(SC_SyncEvent{.moveCharList = {{Zid, type, {goal, 0}}}});
                Me().Wait(0.3);
                // A stop names the final place, which counts even for one who is held. After a
                // move the place reached so far counts, and the hold must keep it there.
                Vector3 place = type == eMoveType::Stop ? goal : wolf->Position();
                if (!isHeldFirst) hold(*wolf);
                Me().Wait(0.5);
                EXPECT_LT(DistanceXZ(wolf->Position(), place), 0.01f);
                // The id is freed, so that the next round starts with a fresh wolf that is neither
                // stunned nor dead.
                Objects().DespawnCharacter(Zid, 0);
            }
        }
    }
}

// It was told so while it was still held here.
TEST_F(ZoneSyncTest, WhoSetsOutUnseenIsSoonSeenOnItsWay) {
    demo::Zone& zone = ServerPlayer().CurrentZone();
    Vector2 place = ToVector2(here);
    demo::Actor& slime = zone.Add(demo::Actor({._tableId = Slime, .name = "Foe", .level = 1}), place, 0);
    Me().Wait(0.5);
    // The stun exists in the client alone, so the server lets the slime walk and the client cannot
    // follow at first.
    Find(slime.zId)->restrict = eRestrictionFlag::Stun;
    // The way is almost 20 units long (14 in each direction), so the slime is still walking when
    // it is looked at 0.8 s later.
    ASSERT_TRUE(zone.Walk(slime, place + Vector2{-14, -14}));
    Me().Wait(0.2);
    Find(slime.zId)->restrict = eRestrictionFlag::None;
    Me().Wait(0.6);
    EXPECT_TRUE(Find(slime.zId)->Loco.IsMoving());
}

// A crowd comes into view: its models load one after the other, but villagers are there at once.
TEST_F(ZoneSyncTest, ModelsOfMonstersWaitForTheirTurn) {
    SC_SyncEvent event;
    // One villager comes first and 34 slimes follow, all at the same place.
    for (int i = 0; i < 35; ++i) event.actorSyncList.push_back(Appearing(i == 0 ? 2001 : Slime, here, Zid + i));
    servers->game.Notify(event);
    auto loaded = [&] {
        int count = 0;
        for (int i = 0; i < 35; ++i) count += Find(Zid + i)->Model() ? 1 : 0;
        return count;
    };
    Me().Wait(0.15);
    EXPECT_TRUE(Find(Zid)->Model());
    // That is the villager and at most 10 monsters. The later bound of 30 shows that the rest
    // still comes gradually.
    EXPECT_LE(loaded(), 11);
    Me().Wait(1);
    EXPECT_LT(loaded(), 30);
    Me().Await("all models", [&] { return loaded() == 35; }, 5);

    Objects().Clear(true);
    // Clear spares the player's own character, which can still be found by its id.
    EXPECT_EQ(Objects().ZCCDictionary().Size(), 1u);
    EXPECT_EQ(Objects().FindBattleCharacterByCharId(Hero().GetCharacterID()).Get(), &Hero());
}

TEST_F(ZoneSyncTest, WhoeverDoesNotFightComesAndGoesLikeAnyoneElse) {
    TableChanges tables;
    // The value 99 has no name in the list, as a table might hold a type that the client does not
    // know.
    for (eCharacterBaseType type :
         {eCharacterBaseType::FieldObject, eCharacterBaseType::None, static_cast<eCharacterBaseType>(99)}) {
        SCOPED_TRACE(static_cast<int>(type));
        tables.Set(DataManager::Get<LoaderCharacterBase>().GetCharacterBaseData(Slime)->CharacterBaseType, type);
        // The second appearance meets an object that is already there, which must work for those
        // who do not fight too.
        for (int i = 0; i < 2; ++i) Tell(Appearing(Slime, here, Zid), eActionSyncType::Appear);
        EXPECT_TRUE(Objects().ZCCDictionary().Has(Zid));
        // Find looks among battle characters, so it misses one that the dictionary does hold.
        EXPECT_FALSE(Find(Zid)) << "it does not fight";
        Tell(Appearing(Slime, here, Zid), eActionSyncType::Disappear);
        EXPECT_FALSE(Objects().ZCCDictionary().Has(Zid));
    }
}

TEST_F(ZoneSyncTest, WhatGoesWrongWithOneCostsNoOther) {
    auto fail = [] { throw std::runtime_error("unsound"); };
    Ref<ZoneBattleCharacter> wolf = Summon(Wolf, here, Zid);
    Ref<ZoneBattleCharacter> changing = Summon(Wolf, here, Zid + 1);
    // The slime below takes over the wolf's id, so the wolf has to go and its event throws amid
    // the packet.
    wolf->OnDisapperEvent.Add(fail);
    changing->CharacterInfo.OnCharacterInfoChangeDel.Add([&](auto&&...) { fail(); });
    SC_SyncEvent event;
    // The sound wizard stands behind the failing one in each list. If an exception ended the loop,
    // it would be missing or keep its old level.
    event.actorSyncList = {Appearing(Slime, here, Zid), Appearing(Wizard, here, Zid + 2)};
    for (int32_t zid : {Zid + 1, Zid + 2}) {
        event.actorChangedInfoDic.Set(zid, {.flag = eUserActorDirtyFlag::Levelup, .level = 9});
    }
    servers->game.Notify(event);
    Me().Wait(0.1);
    ASSERT_TRUE(Find(Zid + 2));
    EXPECT_EQ(Find(Zid + 2)->Level(), 9);

    changing->OnDeadEvent.Add(fail);
    SC_BattleEvent blow{.result = ePacketCommonResult::Success};
    // The same order again: the first death throws, and the second must still happen.
    for (int32_t zid : {Zid + 1, Zid + 2}) {
        blow.battleActionList.push_back({.actionType = eBattleActionType::Damage,
                                         .receiverZid = zid,
                                         .flag = static_cast<int32_t>(eBattleDamageActionFlag::Dead)});
    }
    servers->game.Notify(blow);
    Me().Wait(0.1);
    EXPECT_TRUE(Find(Zid + 2)->Dead());
    // The failure is caught but not hushed up; it has to be found in the log.
    EXPECT_THAT(Logged(), testing::HasSubstr("unsound"));
}

TEST_F(ZoneSyncTest, AVillagerFacesThePlayerUntilThatWalksAway) {
    auto* elder = dynamic_cast<ZoneCharacterNPC*>(FindByRow(2001).Get());
    Vector3 usual = elder->Rotation();
    // The character is put 2 units behind the elder's back, so the elder has to turn almost half
    // round to face it.
    Hero().SetPosition(elder->Position() - usual * 2);
    elder->ActiveInteraction();
    Me().Wait(0.5);
    EXPECT_LT(Dot(elder->Rotation(), usual), -0.9f);
    Me().Hold(Key::W, 0.3);
    Me().Wait(0.2);
    // Near 1 means the usual direction again, and near -1, as above, the opposite one.
    EXPECT_GT(Dot(elder->Rotation(), usual), 0.99f);
}

}
}
