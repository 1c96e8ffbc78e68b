/*
 * Leads players from an invitation into a party and keeps its members informed until it ends.
 * Invite stores an invitation, Answer checks it once more, and Join turns it into a membership.
 * What members know of each other is kept in `told`: Tell renews it for all and sends it whole,
 * while TellChanges compares it with the present state to send only what is needed. Step drives
 * all that depends on time. Parties and invitations hold plain pointers to players, so Forget has
 * to run before a player is destroyed.
 */
#include "demo/server/Parties.h"

#include <algorithm>
#include <utility>

#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "demo/server/Actor.h"
#include "demo/server/Characters.h"
#include "demo/server/Tables.h"
#include "demo/server/World.h"
#include "engine/base/Lists.h"
#include "engine/base/Members.h"

namespace vanta::demo {
namespace {

using Result = ePacketCommonResult;

// What lies on the ground names a character or a party as its owner, so their ids differ.
constexpr int64_t FirstId = int64_t{1} << 40;
// In seconds. Clients let an invitation expire by themselves, each a little later than the other.
constexpr double Latency = 5;
// In seconds, counted from when the target is set. Setting the same one again starts the time
// anew.
constexpr double TargetTime = 60;
// Between two looks at how the members are.
constexpr double NewsTime = 0.3;

const Tick stepParties([](World& world) { world.parties.Step(); });

// Being away is not leaving. RemoveThoseWhoLeft asks only whether the player is in the game with
// the same character, so one who is in the game but not played remains a member.
bool IsAway(const Player& player) {
    return !player.IsInGame() || !player.IsPlayed();
}

// Whoever is on the way to another zone is as it was when last seen.
PartyMemberPacket Describe(const Party::Member& member) {
    const Player& player = *member.player;
    // Starts from what was last told and overwrites only what can be known now. Outside the game
    // that is just isLogout; in the game also the profile and the last zone; in a zone also
    // position, HP and MP.
    PartyMemberPacket now = member.told;
    now.isLogout = IsAway(player);
    if (!player.IsInGame()) return now;
    const ProfilePacket& profile = player.Hero().info.charProfile;
    now.charId = profile.charId;
    now.name = profile.name;
    now.level = profile.level;
    now.charClassType = ClassOf(player.Hero());
    now.serverId = player.place.groupId;
    now.zoneId = player.Hero().info.lastZoneId;
    if (!player.IsAt(Stage::Zone)) return now;
    const Actor& body = player.Body();
    now.zoneId = player.place.zoneId;
    now.positionX = body.position.x;
    // Positions in a zone have two axes. The second is y for the server and z in the packet.
    now.positionZ = body.position.y;
    now.hpRatio = PartyMemberPacket::Ratio(body.HP, body.maxHP);
    now.mpRatio = PartyMemberPacket::Ratio(body.MP, body.maxMP);
    return now;
}

// Apart from what changes all the time.
bool IsSameMember(PartyMemberPacket now, const PartyMemberPacket& told) {
    // `now` is a copy, so its changeable fields can be overwritten with the told ones. Whatever
    // still differs after that, such as the zone or isLogout, calls for a whole notice.
    now.hpRatio = told.hpRatio;
    now.mpRatio = told.mpRatio;
    now.level = told.level;
    now.positionX = told.positionX;
    now.positionZ = told.positionZ;
    return IsSame(now, told);
}

// Built from `told` and not from the present state, so that a single client that asks gets the
// same picture as the others. Whoever wants fresh values has to renew `told` first, as Tell does.
SC_PartyNotify NoticeOf(const Party& party) {
    SC_PartyNotify notice{
        .partyId = party.id, .distributionType = party.rules.distribution, .lootItemRank = party.rules.itemRank};
    for (const Party::Member& member : party.members) {
        notice.memberList.push_back(member.told);
        if (member.player == party.leader) notice.leaderCharId = member.told.charId;
    }
    return notice;
}

SC_PartyRequest CancelOf(const PartyInvitation& invitation) {
    // All but the action stays as in the request that the invited client got, so the cancellation
    // names the same requester.
    SC_PartyRequest cancel = invitation.request;
    cancel.actionType = ePartyActionType::Cancel;
    return cancel;
}

}

Player* Party::Find(int64_t charId) const {
    // Goes by the character that was last told, so a new member can be found only after the first
    // Tell.
    auto* member = FindBy(members, charId, [](const Member& other) { return other.told.charId; });
    return member ? member->player : nullptr;
}

bool Party::Has(const Player& player) const {
    return std::ranges::count(members, &player, &Member::player) > 0;
}

Party* Parties::Of(const Player& player) {
    // A player is in one party at most, because Check turns down an invited player who has one.
    // The pointer stays valid while other parties come and go, since map entries do not move.
    auto* party = FindIf(_all, [&](const auto& entry) { return entry.second.Has(player); });
    return party ? &party->second : nullptr;
}

std::vector<Player*> Parties::Near(Player& player) {
    const Party* party = Of(player);
    if (!party) return {&player};
    float distance = Tables::Get<LoaderConstantConfig>().GetPartyDistance();
    std::vector<Player*> near;
    for (const Party::Member& member : party->members) {
        const Player& other = *member.player;
        bool isThere = !IsAway(other) && other.IsPlaying() && other.SharesZone(player);
        // isThere has to be tested first: Body() is asked only of a member who is known to be
        // playing in the same zone.
        bool isNear =
            isThere && !other.Body().IsDead() && (other.Body().position - player.Body().position).Length() <= distance;
        // The player itself is always included, even when dead.
        if (&other == &player || isNear) near.push_back(member.player);
    }
    return near;
}

// Asked when an invitation is made, when it is accepted, and in each step between, since either
// side may have joined a party, lost the lead or left the game meanwhile.
Result Parties::Check(const Player& inviter, const Player& invited) {
    if (!inviter.IsInGame() || !invited.IsInGame()) return Result::NotFoundUserForParty;
    const Party* party = Of(inviter);
    if (const Party* other = Of(invited)) {
        return other == party ? Result::AlreadyPartyMember : Result::TragetAlreadyPartyMember;
    }
    if (!party) return Result::Success;
    if (party->leader != &inviter) return Result::NotPartyLeader;
    // With 4 members a fifth may still come; with 5 the party is full.
    return party->members.size() < MaxMembers ? Result::Success : Result::FullParty;
}

Result Parties::Invite(Player& inviter, int64_t charId, const LootRules& rules) {
    Player* invited = FindPlayerOf(_world, charId);
    if (!invited || IsAway(*invited)) return Result::NotFoundUserForParty;
    if (invited == &inviter) return Result::InvaildTargetActorForParty;
    if (inviter.IsAt(Stage::Zone) && inviter.Body().IsDead()) return Result::CannotPartyActionByDead;
    Result result = Check(inviter, *invited);
    if (result != Result::Success) return result;
    // An older one need not have expired.
    std::erase_if(_invitations,
                  [&](const PartyInvitation& other) { return other.inviter == &inviter && other.invited == invited; });
    const Party* party = Of(inviter);
    // A party that exists keeps its own rules, whatever the inviter has passed. The request shows
    // the invited player those that will apply.
    const LootRules& agreed = party ? party->rules : rules;
    const ProfilePacket& profile = inviter.Hero().info.charProfile;
    SC_PartyRequest request{.actionType = party ? ePartyActionType::Invite : ePartyActionType::Create,
                            .requesterName = profile.name,
                            .requesterCharId = profile.charId,
                            .requesterLevel = profile.level,
                            .requesterClassType = ClassOf(inviter.Hero()),
                            .distributionType = agreed.distribution,
                            .lootItemRank = agreed.itemRank};
    _invitations.push_back({&inviter, invited, charId, request, _world.now});
    invited->Send(request);
    return result;
}

void Parties::Withdraw(Player& inviter, int64_t charId) {
    std::erase_if(_invitations, [&](const PartyInvitation& invitation) {
        // Compares the character that was invited, not the one played now, so an invitation can be
        // withdrawn even after its player has switched.
        if (invitation.inviter != &inviter || invitation.invitedCharId != charId) return false;
        invitation.invited->Send(CancelOf(invitation));
        return true;
    });
    // Even if it was over already: the client waits for that.
    inviter.Send(SC_PartyRequest{.actionType = ePartyActionType::Cancel, .requesterCharId = inviter.place.charId});
}

void Parties::Answer(Player& invited, int64_t inviterCharId, ePartyResponseType response) {
    SC_PartyAction reply{.result = Result::FailedJoinParty,
                         .responseType = response,
                         .targetCharId = invited.place.charId,
                         .requestCharId = inviterCharId};
    bool hasAccepted = response == ePartyResponseType::Accept;
    auto found = std::ranges::find_if(_invitations, [&](const PartyInvitation& invitation) {
        return invitation.invited == &invited && invitation.request.requesterCharId == inviterCharId;
    });
    if (found == _invitations.end()) {
        // Two who have invited each other may both accept.
        const Party* party = Of(invited);
        // The first of the two acceptances joins them and deletes the other invitation, so the
        // second finds none. That is no failure, and nothing is sent. Accepting an invitation that
        // is gone for another reason does get the failure.
        bool areTogether = party && party->Find(inviterCharId);
        if (hasAccepted && !areTogether) invited.Send(reply);
        return;
    }
    // Copied before it is erased, since Join needs it and erases further invitations itself.
    PartyInvitation invitation = *found;
    _invitations.erase(found);
    // The answer may have been to an older one by the same player.
    if (!hasAccepted) invited.Send(CancelOf(invitation));
    reply.actionType = invitation.request.actionType;
    // A refusal counts as Success here: the answer has reached the inviter, and responseType says
    // what it was. Only an acceptance can fail.
    reply.result = hasAccepted ? Check(*invitation.inviter, invited) : Result::Success;
    invitation.inviter->Send(reply);
    if (reply.result != Result::Success) {
        // The other results are worded for the inviter.
        if (reply.result != Result::FullParty) reply.result = Result::FailedJoinParty;
        return invited.Send(reply);
    }
    if (hasAccepted) Join(invitation);
}

// Expects that Check has just succeeded. The inviter is then either without a party or the leader
// of one that has room.
void Parties::Join(const PartyInvitation& invitation) {
    const SC_PartyRequest& request = invitation.request;
    Party* party = Of(*invitation.inviter);
    if (!party) {
        // Ids count up from 2 to the 40th: the first party gets 1099511627777.
        int64_t id = FirstId + ++_lastId;
        party = &_all[id];
        party->id = id;
        party->leader = invitation.inviter;
        party->rules = {request.distributionType, request.lootItemRank};
        // The inviter comes first in the order of joining and leads. Its `told` is still empty, as
        // is that of the invited player below.
        party->members.push_back({.player = invitation.inviter});
    }
    party->members.push_back({.player = invitation.invited});
    // Those between its members are over, too, and their clients know it.
    std::erase_if(_invitations, [party](const PartyInvitation& other) {
        return party->Has(*other.inviter) && party->Has(*other.invited);
    });
    // Fills `told` for the new members. Until then RemoveThoseWhoLeft would compare their
    // characters with an empty one and take them out again. It also lets the newcomer know the
    // party before its target.
    Tell(*party, ePartyCommandReason::ByMember);
    if (party->target) invitation.invited->Send(SC_PartyLeaderTarget{party->target->zId, true});
}

void Parties::Remove(const Player& member, ePartyCommandReason reason) {
    Party* party = Of(member);
    if (!party) return;
    int64_t kickedCharId = reason == ePartyCommandReason::ByLeader ? member.place.charId : 0;
    EndInvitationsOf(member);
    std::erase_if(party->members, [&](const Party::Member& other) { return other.player == &member; });
    // A party of two ends when one leaves. The one who is left gets a notice without party id or
    // members, and its invitations end as well, since they were into this party.
    if (party->members.size() == 1) {
        Player& last = *party->members.front().player;
        EndInvitationsOf(last);
        last.Send(SC_PartyNotify{.kickedCharId = kickedCharId, .reason = reason});
        _all.erase(party->id);
        // The party is destroyed by now, so nothing below may touch it.
        return;
    }
    if (party->leader == &member) {
        // A player who is there, or else one who may come back.
        auto rank = [](const Party::Member& other) {
            // The lowest rank leads: 0 for a player who is there, 1 for one who is away, 2 for a
            // scripted one, even if that is present. Among equals the one who joined first wins:
            // ranks 2, 1, 0, 0 make the third member leader.
            return other.player->IsScripted() ? 2 : IsAway(*other.player) ? 1 : 0;
        };
        party->leader = std::ranges::min_element(party->members, {}, rank)->player;
    }
    Tell(*party, reason, kickedCharId);
}

void Parties::Tell(Party& party, ePartyCommandReason reason, int64_t kickedCharId) {
    // All are renewed before the notice is built, so that each member gets the same complete
    // picture.
    for (Party::Member& member : party.members) member.told = Describe(member);
    SC_PartyNotify notice = NoticeOf(party);
    notice.reason = reason;
    notice.kickedCharId = kickedCharId;
    party.Send(notice);
}

void Parties::TellAnew(Player& player) {
    const Party* party = Of(player);
    // Without a party an empty notice is sent, which tells the client that it has none.
    player.Send(party ? NoticeOf(*party) : SC_PartyNotify());
    if (party && party->target) player.Send(SC_PartyLeaderTarget{party->target->zId, true});
    for (const PartyInvitation& invitation : _invitations) {
        if (invitation.invited == &player) player.Send(invitation.request);
    }
}

void Parties::SetTarget(Party& party, int32_t zId) {
    if (zId == 0) return EndTarget(party, ePartyTargetReason::SetTarget);
    party.target = {zId, _world.now + TimeSpan::FromSeconds(TargetTime)};
    party.Send(SC_PartyLeaderTarget{zId, true});
}

void Parties::EndTarget(Party& party, ePartyTargetReason reason) {
    party.target.reset();
    party.Send(SC_PartyLeaderTarget{.reason = reason});
}

void Parties::Step() {
    // Leavers go first, so that invitations are checked against the parties as they now are. The
    // loop below adds and removes no party, which its iteration over the map depends on. Targets
    // are looked at in each step, but news goes out only every 0.3 seconds.
    RemoveThoseWhoLeft();
    EndOldInvitations();
    bool hasNews = _world.now >= _nextNews;
    if (hasNews) _nextNews = _world.now + TimeSpan::FromSeconds(NewsTime);
    for (auto& [id, party] : _all) {
        if (party.target) StepTarget(party);
        if (hasNews) TellChanges(party);
    }
}

void Parties::Forget(const Player& player) {
    Remove(player, ePartyCommandReason::MemberLogout);
    // Remove does nothing for a player without a party and leaves invitations from others alone,
    // so both directions are cleared here. Otherwise a pointer to the player would remain.
    std::erase_if(_invitations, [&](const PartyInvitation& invitation) {
        return invitation.inviter == &player || invitation.invited == &player;
    });
}

void Parties::RemoveThoseWhoLeft() {
    // Gathered first, because Remove changes the lists that are being walked and may delete the
    // party. If both members of a pair have left, the first removal ends the party and the second
    // does nothing.
    std::vector<Player*> left;
    for (const auto& [id, party] : _all) {
        for (const Party::Member& member : party.members) {
            bool isThere = member.player->IsInGame() && member.player->place.charId == member.told.charId;
            if (!isThere) left.push_back(member.player);
        }
    }
    for (Player* player : left) Remove(*player, ePartyCommandReason::MemberLogout);
}

// Those of a player who has no party any more; its client knows it.
void Parties::EndInvitationsOf(const Player& inviter) {
    std::erase_if(_invitations, [&](const PartyInvitation& invitation) {
        if (invitation.inviter != &inviter) return false;
        invitation.invited->Send(CancelOf(invitation));
        return true;
    });
}

// Those that have expired, or could no longer be accepted.
void Parties::EndOldInvitations() {
    // If the table says 30, an invitation ends here after 35 seconds.
    double wait = Tables::Get<LoaderConstantConfig>().Expect("PartyWaitTimeForPartyInvite").Value1 + Latency;
    std::erase_if(_invitations, [&](const PartyInvitation& invitation) {
        bool hasExpired = invitation.start + TimeSpan::FromSeconds(wait) <= _world.now;
        Result result = Check(*invitation.inviter, *invitation.invited);
        // Only an invitation that is both in time and still acceptable stays. One that fails the
        // check early is reported to the inviter with the reason.
        if (result == Result::Success && !hasExpired) return false;
        invitation.invited->Send(CancelOf(invitation));
        // The inviter's client knows it.
        if (hasExpired) return true;
        invitation.inviter->Send(SC_PartyAction{.result = result,
                                                .actionType = invitation.request.actionType,
                                                .targetCharId = invitation.invitedCharId,
                                                .requestCharId = invitation.request.requesterCharId});
        return true;
    });
}

void Parties::TellChanges(Party& party) {
    for (Party::Member& member : party.members) {
        PartyMemberPacket now = Describe(member);
        // One such difference is enough: Tell renews and sends all members, so the rest need no
        // look.
        if (!IsSameMember(now, member.told)) return Tell(party);
        PartyMemberPacket told = std::exchange(member.told, now);
        // A mere change of position is stored but not sent. It reaches the clients with the next
        // whole notice.
        if (now.hpRatio == told.hpRatio && now.mpRatio == told.mpRatio && now.level == told.level) continue;
        party.Send(SC_PartyStatSync{now.charId, now.hpRatio, now.mpRatio, now.level});
    }
}

void Parties::StepTarget(Party& party) {
    // Has to return, since EndTarget empties the target that the next lines read.
    if (_world.now >= party.target->end) return EndTarget(party, ePartyTargetReason::TimeOut);
    // Its zone may be gone, too.
    const Actor* target = _world.zones.FindActor(party.target->zId);
    if (!target || target->IsDead()) EndTarget(party, ePartyTargetReason::TargetDead);
}

}
