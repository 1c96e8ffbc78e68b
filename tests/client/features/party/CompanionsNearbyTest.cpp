// What the world and the HUD make of the members of the party.

#include "client/combat/SkillInfoManager.h"
#include "client/platform/options/VantaOptions.h"
#include "client/protocol/Actor.h"
#include "client/protocol/FieldObject.h"
#include "client/zone/objects/ZonePet.h"
#include "tests/client/features/party/PartyWorld.h"

namespace vanta {
namespace {

// Checks how membership in a party changes the world around the player: who is seen, what is
// looted, whom a skill can be aimed at, and what death does to requests. The tests play the
// server: Tell delivers a party made by PartyOf, and the effects are then read from the objects,
// the HUD or the packets sent. The constructor clears the zone's objects, so that a test begins
// with those it brings in itself. Options changed along the way are put back with Cancel at the
// end.
class CompanionsNearbyTest : public PartyWorld {
protected:
    CompanionsNearbyTest() { ZoneObjectManager::Instance().Clear(true); }
};

TEST_F(CompanionsNearbyTest, OneWhoHidesIsSeenByThePartyAlone) {
    constexpr int32_t GreyPup = 11003;
    Ref<ZoneBattleCharacter> aria = Meet("Aria");
    // A cast to a reference throws if Aria is not a player character, so the test stops here and
    // not at a null pointer later.
    auto& pc = dynamic_cast<ZoneCharacterPC&>(*aria);
    pc.CreatePet(GreyPup);
    // The model may be null while the pet is still being loaded, so it is checked before its
    // object. The same function serves as the condition to wait for.
    auto isPetSeen = [&] { return pc.GetPetInfo()->Model() && pc.GetPetInfo()->Model()->Object().IsActive(); };
    Me().Await("her pet", isPetSeen, 5);
    // Hidden for 30 seconds, longer than the test takes, so what follows is the work of the party
    // and not of the effect running out.
    aria->SetSpecialAbnormal(eSkillBuffType::HideBuff, true, 30);
    Me().Wait(0.1);
    auto isSeen = [&] { return ZonePlayer::IsTargetable(aria) && aria->Nameplate; };
    EXPECT_FALSE(isSeen() || isPetSeen());
    Tell(PartyOf({"me", "Aria"}));
    EXPECT_TRUE(isSeen() && isPetSeen());
    // Aria is made the target while she can be seen. The target must outlast an update, and must
    // be dropped once she has left the party and is hidden again.
    Controller().SetCurEnemy(aria, false);
    Me().Wait(0.1);
    EXPECT_EQ(Controller().curEnemy(), aria);
    Tell(PartyOf({}));
    EXPECT_FALSE(isSeen() || isPetSeen() || Controller().curEnemy());
}

TEST_F(CompanionsNearbyTest, WhatCompanionsLeaveHoldsNoQuestUp) {
    constexpr Vector2 Meadow{-14, 52};
    constexpr int32_t OldKey = 509;
    struct Case {
        const char* what;
        std::vector<std::string> party;
        Vector2 task;
        bool isPickedUp;
        RowList<CharacterBase> targets = {};
        int32_t itemId = Potion;
    };
    VantaOptions::control.ObtainOthers = true;
    // The server does not answer blows, so the wolf outlives them all.
    Conditions().ignored.insert(ePacketId::CS_BattleEvent);
    Ref<ZoneBattleCharacter> wolf = Summon(Wolf, Hero().Position() + Vector3{0, 0, -6});
    // Alone, the player picks up anything on the way. In a party a plain potion is picked up at
    // the task, but left lying on the way there or while the wolf is among the targets. The key is
    // taken even on the way.
    const Case cases[] = {
        {"alone", {}, Meadow, true},
        {"at the task", {"me", "Aria"}, Hero().Position2D(), true},
        {"on the way there", {"me", "Aria"}, Meadow, false},
        {"while somebody is left to fight", {"me", "Aria"}, Hero().Position2D(), false, {wolf->CharacterData}},
        {"something better than plain, on the way there", {"me", "Aria"}, Meadow, true, {}, OldKey},
    };
    // Each case lays down a drop with an id of its own, from 77 to 81.
    for (int32_t dropId = 77; const Case& one : cases) {
        Tell(PartyOf(one.party));
        LayDown(dropId++, {2, 2}, 0, one.itemId);
        ASSERT_TRUE(Controller().AutoPlay().StartAutoTask({.kind = AutoTask::eKind::Fight,
                                                           .zoneId = 1,
                                                           .place = ToVector3(one.task),
                                                           .targets = one.targets,
                                                           .loots = true}));
        Me().Wait(3);
        EXPECT_EQ(Drops().empty(), one.isPickedUp) << one.what;
        // The automatic play is stopped before the drops are cleared. A drop left over from a case
        // that expects it to stay would make the next case find the list not empty.
        Controller().AutoPlay().ClearAutoPlay(true, true, true);
        Drops().clear();
    }
    VantaOptions::control.Cancel();
}

TEST_F(CompanionsNearbyTest, TheHuntLootsWhatThePartyShares) {
    constexpr int32_t Id = 5;
    constexpr int32_t Potion = 401;
    constexpr int32_t Blade = 121;
    constexpr int64_t PartyId = 7;
    using enum ePartyDistributionType;
    using Result = DropItemFindingResult;
    struct Case {
        const char* what;
        int32_t itemId;
        int64_t ownerId;
        ePartyDistributionType distribution;
        eItemRank rank;
        Result result;
    };
    // The party's id is 7, so an owner of 8 is another party, and 0 is nobody in particular. The
    // last two cases differ in the distribution alone: a Blade below the Legendary rank fails when
    // loot goes in turn, and is found when it is free to take.
    const Case cases[] = {
        {"the party's", Potion, PartyId, InTurn, eItemRank::Normal, Result::Ok},
        {"another party's", Potion, PartyId + 1, InTurn, eItemRank::Normal, Result::FailedHasnotPriority},
        {"everybody's", Potion, 0, InTurn, eItemRank::Normal, Result::FailedHasnotPriority},
        {"it is not shared", Blade, PartyId, InTurn, eItemRank::Legendary, Result::Fail},
        {"the first takes all", Blade, PartyId, Free, eItemRank::Legendary, Result::Ok},
    };
    // With this option off the hunt leaves alone what does not belong to the party, which is why
    // even everybody's potion is refused.
    VantaOptions::control.ObtainOthers = false;
    for (const Case& one : cases) {
        SC_PartyNotify party = PartyOf({"Aria", "me"});
        party.distributionType = one.distribution;
        party.lootItemRank = one.rank;
        Tell(party);
        // When isPartyPriority is set, priorityCharId holds the id of a party and not of a
        // character.
        FieldObjectPacket drop{.zId = Id,
                               .objectState = eFieldObjectState::Appear,
                               .itemId = one.itemId,
                               .posX = Hero().Position().x - 2,
                               .posZ = Hero().Position().z,
                               .priorityCharId = one.ownerId,
                               .isPartyPriority = one.ownerId != 0};
        Tell(SC_SyncFieldObject{.fieldObjectList = {drop}});
        Ref<ZoneCharacter> found;
        EXPECT_EQ(Controller().AutoPlay().FindAutoDropObjectTarget(found, true), one.result) << one.what;
        // The drops share the id 5, so one must be gone before the next case lets another appear.
        drop.objectState = eFieldObjectState::Disappear;
        Tell(SC_SyncFieldObject{.fieldObjectList = {drop}});
        Me().Wait(1);
    }
    VantaOptions::control.Cancel();
}

TEST_F(CompanionsNearbyTest, ASkillCanBeAimedAtMembersInSight) {
    SkillInfoManager& skills = SkillInfoManager::Instance();
    Ref<ZoneBattleCharacter> bram = Meet("Bram");
    Tell(PartyOf({"Aria", "Bram", "me"}));
    skills.SetInstanceSkill(skills.NormalAttackSkillId());
    Me().Wait(0.1);
    auto canPick = [](std::string_view entry) {
        return SceneObject::FindActive(entry)->Get<Button>()->IsInteractable();
    };
    // The entries follow the order of the party: Aria, who was never met here, then Bram, then the
    // player.
    EXPECT_FALSE(canPick("btn_pick_p1")) << "Aria is elsewhere";
    EXPECT_FALSE(canPick("btn_pick_p3"));
    Me().Push("btn_pick_p2");
    EXPECT_TRUE(skills.instanceTarget.Is(bram));

    // Picking Bram has used up the first choice, so the skill is set again. With Bram gone the
    // second entry is the player, who cannot be picked.
    skills.SetInstanceSkill(skills.NormalAttackSkillId());
    Tell(PartyOf({"Aria", "me"}));
    EXPECT_FALSE(canPick("btn_pick_p2"));
}

TEST_F(CompanionsNearbyTest, TheDeadNeitherJoinNorInvite) {
    Tell(RequestOf("Aria"));
    // Takes away whatever was sent so far, so that the response found below is the one that the
    // death causes.
    TakeSent<CS_PartyResponse>();
    Controller().OnMyPCDead({});
    Me().Wait(0.1);
    EXPECT_TRUE(Party().GetRequestList().empty());
    // Dying empties the list and also tells the server no for the request that was open. If
    // nothing was sent, at(0) throws and the test fails.
    EXPECT_EQ(TakeSent<CS_PartyResponse>().at(0).responseType, ePartyResponseType::Reject);
    // An invitation by the dead must stop in the client: no packet goes out.
    Invite("Bram");
    Me().Wait(0.1);
    EXPECT_TRUE(TakeSent<CS_PartyAction>().empty());
}

}
}
