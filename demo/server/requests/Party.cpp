// Invitations to a party, their answers, what its leader decides, and where its members are.

#include "client/protocol/Party.h"

#include <algorithm>
#include <utility>

#include "client/protocol/CharacterSearch.h"
#include "client/protocol/WorldMap.h"
#include "demo/server/Actor.h"
#include "demo/server/Characters.h"
#include "demo/server/Requests.h"
#include "demo/server/Zone.h"
#include "engine/base/Unicode.h"

namespace vanta::demo {
namespace {

// Both halves must be real choices: None is refused, and so is a number for which the enum has no
// name. Command uses only one half of the result, but still needs both to pass.
LootRules RulesOf(ePartyDistributionType distribution, eItemRank itemRank) {
    bool isKnown = distribution != ePartyDistributionType::None && itemRank != eItemRank::None &&
                   !EnumName(distribution).empty() && !EnumName(itemRank).empty();
    if (!isKnown) throw Refusal(Result::InvaildActionTypeForParty);
    return {distribution, itemRank};
}

Result Leave(Player& player, int64_t charId) {
    // The request names the one who leaves, and that can only be the sender. Removing others is
    // left to the Kick of Command.
    if (charId != player.place.charId) return Result::NotYourselfLeaveMember;
    // Checked before the reply, because that one already reports success.
    if (!player.world.parties.Of(player)) return Result::NotParty;
    // First the reply, since a party of two ends by it.
    player.Send(SC_PartyAction{.result = Result::Success, .actionType = ePartyActionType::Leave});
    player.world.parties.Remove(player, ePartyCommandReason::ByMember);
    return Result::Success;
}

// There is no reply to an invitation before its answer.
void Act(Player& player, const CS_PartyAction& request) {
    Parties& parties = player.world.parties;
    // This stands for None and for values which no case names. The switch has no default, so they
    // fall through to the reply below with this result.
    Result result = Result::InvaildActionTypeForParty;
    switch (request.actionType) {
        case ePartyActionType::Create:
        case ePartyActionType::Invite:
            // RulesOf runs before Invite is entered, so unknown rules throw and no invitation is
            // made.
            result =
                parties.Invite(player, request.targetCharId, RulesOf(request.distributionType, request.lootItemRank));
            break;
        case ePartyActionType::Cancel:
            // Returns past the reply below: a withdrawal gets no SC_PartyAction from here, whether
            // or not there was an invitation.
            return parties.Withdraw(player, request.targetCharId);
        case ePartyActionType::Leave:
            result = Leave(player, request.targetCharId);
            break;
        case ePartyActionType::None:
            break;
    }
    // Nothing more to send on success: Leave has replied by itself, and an invitation waits for
    // its answer.
    if (result == Result::Success) return;
    player.Send(SC_PartyAction{.result = result,
                               .actionType = request.actionType,
                               .targetCharId = request.targetCharId,
                               .requestCharId = player.place.charId});
}

void Respond(Player& player, const CS_PartyResponse& request) {
    player.world.parties.Answer(player, request.requesterCharId, request.responseType);
}

// The inviter is compared by identity. An invitation to the same character by somebody else does
// not count, so a leader can withdraw only its own.
bool HasInvited(const Player& inviter, int64_t charId) {
    return std::ranges::any_of(inviter.world.parties.Invitations(), [&](const PartyInvitation& invitation) {
        return invitation.inviter == &inviter && invitation.invitedCharId == charId;
    });
}

void ShareTarget(Player& leader, Party& party, int64_t zId) {
    // Commands are taken at Stage::SignedIn already, so the leader may be outside any zone. This
    // must come before CurrentZone and Body are used.
    if (!leader.IsAt(Stage::Zone)) throw Refusal(Result::NotFoundAcotrInZone);
    const Zone& zone = leader.CurrentZone();
    const auto& actors = zone.actors;
    // The request has 64 bits for the id, but actors are keyed by 32. Without the range check the
    // cast would wrap, and 4294967297 would find actor 1.
    auto target = std::in_range<int32_t>(zId) ? actors.find(static_cast<int32_t>(zId)) : actors.end();
    bool isEnemy = target != actors.end() && AreEnemies(zone, leader.Body(), target->second);
    // An unknown actor or one that is no enemy is not refused. It sets the target to 0 instead, so
    // the old target does not stay.
    leader.world.parties.SetTarget(party, isEnemy ? target->first : 0);
}

void Command(Player& player, const CS_PartyCommand& request) {
    Parties& parties = player.world.parties;
    Party* party = parties.Of(player);
    if (!party) throw Refusal(Result::NotParty);
    if (party->leader != &player) throw Refusal(Result::NotPartyLeader);
    // Has to come before the search for a member: for this command targetCharId holds the id of an
    // actor in the zone, not that of a character.
    if (request.commandType == ePartyLeaderCommand::SetTarget) return ShareTarget(player, *party, request.targetCharId);

    Player* member = party->Find(request.targetCharId);
    // Whoever has not joined yet can be removed, too.
    bool isUninvited = request.commandType == ePartyLeaderCommand::Kick && HasInvited(player, request.targetCharId);
    // Comes before the refusal below, which would otherwise hit everyone who is invited but not
    // yet a member.
    if (!member && isUninvited) return parties.Withdraw(player, request.targetCharId);
    if (!member) throw Refusal(Result::NotSameParty);
    switch (request.commandType) {
        case ePartyLeaderCommand::LeaderChange:
            // A member may be in the party without being played at the moment. Such a one cannot
            // lead.
            if (!member->IsPlayed()) throw Refusal(Result::NotFoundUser);
            party->leader = member;
            break;
        // Each changes one rule. The other one may be out of date, since the client sends both commands at once.
        case ePartyLeaderCommand::Distribution:
            // RulesOf checks both values of the request, but only the distribution is taken over.
            // The rank in the party's rules stays as it was.
            party->rules.distribution = RulesOf(request.changedType, request.lootItemRank).distribution;
            break;
        case ePartyLeaderCommand::LootOption:
            party->rules.itemRank = RulesOf(request.changedType, request.lootItemRank).itemRank;
            break;
        case ePartyLeaderCommand::Kick:
            // A leader who wants to go uses the Leave action, which has its own reply.
            if (member == &player) throw Refusal(Result::InvaildTargetActorForParty);
            // Sent while the member still belongs to the party and party->id can be read. The
            // removal may end the party.
            member->Send(SC_PartyKick{party->id, request.targetCharId});
            // Returns at once, so that the Tell below does not touch a party that may be gone.
            return parties.Remove(*member, ePartyCommandReason::ByLeader);
        default:
            throw Refusal(Result::InvaildActionTypeForParty);
    }
    // Reached after a change of leader or of a rule. The other commands have returned or thrown
    // before.
    parties.Tell(*party, ePartyCommandReason::ByLeader);
}

// Those who are online and in no party.
SC_GetPartyGuildInviteList SuggestGuildMembers(Player& player, const CS_GetPartyGuildInviteList&) {
    World& world = player.world;
    const GuildRecord* guild = world.guilds.Of(player.Hero());
    if (!guild) return {Result::NotGuildJoined};
    SC_GetPartyGuildInviteList reply{Result::Success};
    for (const Player* member : world.guilds.Online(*guild)) {
        // The player itself is online in the guild as well, so it has to be left out by hand.
        if (member != &player && !world.parties.Of(*member)) reply.inviteMemberList.push_back(member->place.charId);
    }
    return reply;
}

SC_WorldMapSync TellPlaces(Player& player, const CS_WorldMapSync&) {
    SC_WorldMapSync reply{.result = Result::Success};
    const Party* party = player.world.parties.Of(player);
    // Without a party this is still a success, with an empty list.
    if (!party) return reply;
    for (const Party::Member& member : party->members) {
        // The places come from the packet kept for each member, not from the members' bodies. They
        // are as recent as that packet.
        const PartyMemberPacket& told = member.told;
        // The casts cut off the fraction toward zero: 12.9 becomes 12, and -3.7 becomes -3.
        reply.actorList.push_back(
            {told.charId, static_cast<int32_t>(told.positionX), static_cast<int32_t>(told.positionZ), told.zoneId});
    }
    return reply;
}

// Only those who are in the game.
SC_SearchCharacterName Search(Player& player, const CS_SearchCharacterName& request) {
    const CharacterRecord* hero = FindCharacter(player.world, request.findCharName);
    // An unknown name leaves this null as well, so the one check below covers both cases, and hero
    // can be used after it.
    const Player* other = hero ? FindPlayerOf(player.world, hero->info.charProfile.charId) : nullptr;
    if (!other) return {Result::NotFoundCharacter};
    const ProfilePacket& profile = hero->info.charProfile;
    // The zone is the live one while the other player is in a zone. In between, its place may not
    // be settled, and the last zone of the record is told.
    return {Result::Success,
            {.uId = other->uId,
             .charId = profile.charId,
             .name = profile.name,
             .level = profile.level,
             .characterClass = ClassOf(*hero),
             .zoneId = other->IsAt(Stage::Zone) ? other->place.zoneId : hero->info.lastZoneId}};
}

// A client on the way to another zone may still decline.
const Requests partyRequests = {
    {Stage::SignedIn, Act, RefusedBy<SC_PartyAction>()},
    {Stage::SignedIn, Respond},
    {Stage::SignedIn, Command, RefusedBy<SC_PartyAction>()},
    {Stage::Zone, SuggestGuildMembers},
    {Stage::Zone, TellPlaces},
    {Stage::Zone, Search},
};

}
}
