// The party in the HUD: an invitation, members with their buffs, whom a skill is aimed at, and a common target. Then a
// fight beside those whom the server plays.

#include <array>
#include <cmath>

#include "client/combat/SkillInfoManager.h"
#include "client/core/util/Vectors.h"
#include "client/features/party/PartyManager.h"
#include "client/player/ZonePlayer.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "client/zone/objects/ZoneObjectManager.h"
#include "demo/tools/tour/Stranger.h"
#include "demo/tools/tour/Tour.h"

namespace vanta {
namespace {

// An id in the table of creatures, not a zone id. Several creatures in the zone may carry it, so
// SlimeNearby still has to pick one.
constexpr int32_t SharedTarget = 1001;

// One made-up party member: how it stands in the world, and what the party list says of it.
struct Companion {
    Stranger stranger;
    eCharacterClass type;
    // Sent as hpRatio in the party list, so it is a share of 100 and not points of health.
    int32_t health;
    // Sets of buffs, and their first ones.
    std::vector<std::pair<int32_t, int32_t>> buffs;
};

// Of each class another one; the last one is far away.
const std::array<Companion, 4>& Companions() {
    // Built at the first call and shared from then on. The order counts: SetParty takes members
    // from the front, FillTheParty invites the entries at 2 and 3, and ShareTarget makes the first
    // one the leader.
    static const std::array<Companion, 4> companions = {{
        {{.zid = 90002, .name = "Wilda", .place = {2, 1}}, eCharacterClass::Assassin, 100, {{2, 12}, {12, 22}}},
        {{.zid = 90003, .name = "나그네의긴이름열두자", .place = {-2, 1}},
         eCharacterClass::Archer,
         35,
         {{4, 14}, {10, 20}, {12, 22}, {18, 51}, {28, 68}, {7, 17}, {9, 19}}},
        {{.zid = 90004, .name = "Isolde", .place = {9, 1}}, eCharacterClass::Cleric, 80, {{7, 17}}},
        {{.zid = 90005, .name = "Rowan", .place = {60, 0}}, eCharacterClass::Wizard, 60, {}},
    }};
    return companions;
}

// Sends a packet as if the server had decided on it, then lets a moment pass so that the client
// can take it in before the next step.
template <Packet T>
void Tell(Guide& guide, const T& packet) {
    guide.ServerPlayer().Send(packet);
    guide.Wait(0.1);
}

// Sends the whole party anew, not a change to it: the player, then the first companions in their
// order. With others = 2 the list has three entries. The number may not exceed the size of
// Companions(), and leader has to be the id of someone in the list.
void SetParty(Guide& guide, size_t others, int64_t leader) {
    SC_PartyNotify party{.partyId = 1, .leaderCharId = leader, .distributionType = ePartyDistributionType::InTurn};
    party.memberList.push_back(
        {.charId = PartyManager::MyCharId(), .name = "Knight", .charClassType = eCharacterClass::Knight});
    for (size_t i = 0; i < others; ++i) {
        const Companion& other = Companions()[i];
        // The mana is made up from the health with whole numbers: a health of 35 gives 100 - 17 =
        // 83, and one of 100 gives 50.
        party.memberList.push_back({.charId = other.stranger.zid,
                                    .name = other.stranger.name,
                                    .charClassType = other.type,
                                    .hpRatio = other.health,
                                    .mpRatio = 100 - other.health / 2,
                                    .level = 9});
    }
    Tell(guide, party);
}

// The companions stand in the zone first, alone and with buffs, and only then does the first of
// them ask for a party. The player pushes no answer here; the party of two simply arrives by
// SetParty.
void ComeTogether(Guide& guide) {
    for (const Companion& companion : Companions()) {
        Ref<ZoneBattleCharacter> character = companion.stranger.Appear();
        for (auto [set, buff] : companion.buffs) {
            // The pair holds the set first and the buff second, the other way round from the
            // fields here. The buffs go straight to the character's seControl, without a packet.
            character->seControl.AddSkillBuff({.buffId = buff, .skillBuffSetId = set, .remainApplyTime = 60});
        }
    }
    guide.Reach("alone", 1);
    const Companion& first = Companions().front();
    Tell(guide, SC_PartyRequest{.actionType = ePartyActionType::Create,
                                .requesterName = first.stranger.name,
                                .requesterCharId = first.stranger.zid,
                                .requesterLevel = 9,
                                .requesterClassType = first.type});
    guide.Reach("request", 1);
    SetParty(guide, 1, PartyManager::MyCharId());
    guide.Reach("two", 1);
}

// Starts with three members, since the second companion joins without being invited. The other two
// get an invitation each, and the full party is then told by SetParty, because the server ignores
// CS_PartyAction during this part of the tour.
void FillTheParty(Guide& guide) {
    SetParty(guide, 2, PartyManager::MyCharId());
    for (size_t i : {2, 3}) {
        const Companion& invited = Companions()[i];
        PartyManager::Instance().Invite(invited.stranger.zid, invited.stranger.name, invited.type);
        guide.Wait(4);
    }
    guide.Reach("invited", 1);
    SetParty(guide, 4, PartyManager::MyCharId());
    guide.Reach("full", 4);
}

void AimAtMember(Guide& guide) {
    // No fighter has such a skill.
    SkillInfoManager& skills = SkillInfoManager::Instance();
    // The normal attack stands in for a skill that needs a member as its target.
    skills.SetInstanceSkill(skills.NormalAttackSkillId());
    guide.Reach("whom", 1);
    // The manager is shared, so the skill would otherwise stay set during the steps that follow.
    skills.SetInstanceSkill(0);
}

// Whose mark is not over the player.
int32_t SlimeNearby() {
    // Distances are taken from a point four units beside the player. A slime three units along
    // that axis is 1 away from it and wins over one at the player's feet, which is 4 away.
    Vector3 beside = ZonePlayer::Instance().PC()->Position() + Vector3{4, 0, 0};
    int32_t nearest = 0;
    // Any first match is nearer than this, so no special case is needed for it.
    float least = INFINITY;
    for (const auto& [zid, zc] : ZoneObjectManager::Instance().BattleCharacterDictionary()) {
        float distance = DistanceXZ(zc->Position(), beside);
        if (!zc->CompareTableId(SharedTarget) || distance >= least) continue;
        nearest = zid;
        least = distance;
    }
    // Stays 0 if no creature with that table id is around.
    return nearest;
}

// Makes the first companion the leader, because the target comes from the leader and until now
// that was the player. The button then lets the player join in on that target.
void ShareTarget(Guide& guide) {
    int64_t leader = Companions().front().stranger.zid;
    SetParty(guide, 4, leader);
    // Until the message is gone.
    guide.Wait(4);
    Tell(guide, SC_PartyLeaderTarget{.leaderTargetZid = SlimeNearby(), .isSet = true});
    guide.Reach("target", 0.3);
    guide.Push("btn_assist");
    guide.Reach("assist", 2);
}

// Undoes what the steps before have set up: the party, by a notice without members, the four
// characters, the auto play and the silence of the server. FightTogether has to begin without any
// of it.
void PartWithStrangers(Guide& guide) {
    Tell(guide, SC_PartyNotify());
    for (const Companion& companion : Companions()) {
        ZoneObjectManager::Instance().DespawnCharacter(companion.stranger.zid, 0);
    }
    ZonePlayer::Instance().AutoPlay().ClearAutoPlay(true, true, true);
    guide.server.conditions.ignored.clear();
}

// Here the party is not made up by packets from the tour: each name is searched for through
// PartyManager, and the fight starts only once the party has reached MaxMembers.
void FightTogether(Guide& guide) {
    PartyManager& party = PartyManager::Instance();
    for (const char* name : {"Brannon", "Odile", "Corvin", "Tamsin"}) {
        party.SendPartySearch(name);
        guide.Wait(1);
    }
    guide.Await("the party", [&] { return party.GetMyPartyMembers().size() == PartyManager::MaxMembers; });
    guide.Wait(5);
    guide.Push("btn_attack");
    guide.Reach("fight", 3);
}

const Tour companions(
    "companions",
    [](Guide& guide) {
        // Set before the first step, so that no party action of the player gets an answer that
        // would clash with the parties made up by SetParty. PartWithStrangers lifts it.
        guide.server.conditions.ignored = {ePacketId::CS_PartyAction};
        ComeTogether(guide);
        FillTheParty(guide);
        AimAtMember(guide);
        ShareTarget(guide);
        PartWithStrangers(guide);
        FightTogether(guide);
    },
    Tour::Begin::InZone, "fighters");

}
}
