/*
 * Keeps two sets of entries by character id: the invitations the player has sent and the requests
 * others have sent to him. Each entry holds the routine that ends it when its time runs out. An
 * invitation starts in Invite, directly or once a search by name is answered, and leaves through
 * EndInvitation when the server answers, a withdrawal is confirmed or the wait is over. A request
 * enters through Process_SC_PartyRequest if the options let it, and leaves through RemoveRequest.
 * Events about an ended entry go out after it has left its map, so handlers already see the new
 * state.
 */
#include <algorithm>
#include <utility>

#include "client/core/Waiters.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/guild/LoaderGuildPlace.h"
#include "client/features/friends/FriendManager.h"
#include "client/features/guild/GuildManager.h"
#include "client/features/party/PartyManager.h"
#include "client/net/NetworkManager.h"
#include "client/platform/options/VantaOptions.h"
#include "client/player/ZonePlayer.h"
#include "client/protocol/CharacterSearch.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Clock.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

// In seconds: how long a refusal may take that keeps an invitation from being announced.
constexpr float RefusalTime = 0.25f;
// In seconds: whoever invites somebody again so soon has touched twice.
constexpr double DoubleTouch = 1;

// Copies only the Data part of each entry, without its routine handle. As the result is a copy,
// callers may remove entries from the map while they walk through it.
template <class Data, class Entry>
std::vector<Data> ByTime(const OrderedMap<int64_t, Entry>& entries, double Data::* time) {
    std::vector<Data> sorted;
    for (const auto& [charId, entry] : entries) sorted.push_back(entry);
    // Entries with equal times keep the order they have in the map.
    std::ranges::stable_sort(sorted, {}, time);
    return sorted;
}

}

float PartyManager::InviteWaitTime() {
    return static_cast<float>(DataManager::Get<LoaderConstantConfig>().Expect("PartyWaitTimeForPartyInvite").Value1);
}

// Shows the toast itself, so a caller only has to stop when this is true.
bool PartyManager::IsInGuildPlace() {
    bool isGuildPlace =
        DataManager::Get<LoaderGuildPlace>().IsGuildPlaceZoneId(SceneLoader::Instance().CurrentZoneId());
    if (isGuildPlace) Tell("UIPK_NotTeleportScroll");
    return isGuildPlace;
}

// Whoever is invited already passes the test for a full party, as he takes no further place. With
// four members and one invitation the count is 5: a new character gets UIPK_FullParty, the invited
// one does not.
bool PartyManager::ValidateInviteState(int64_t targetCharId) const {
    if (!MayDecide()) {
        Tell("UIPK_NotPartyLeader");
    } else if (IsPartyMember(targetCharId)) {
        Tell("SystemMessage_Party_InviteFailed");
    } else if (!FindInvitation(targetCharId) && CheckMemberAndRequestCount() >= MaxMembers) {
        Tell("UIPK_FullParty");
    } else {
        return true;
    }
    return false;
}

void PartyManager::Invite(int64_t charId, std::string name, eCharacterClass characterClass, int32_t level) {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    // A dead player's attempt ends without a toast. Without a character in the zone the check is
    // skipped.
    if (pc && pc->Dead()) return;
    if (IsMe(charId)) return Tell("SystemMessage_Party_SelfSearchImpossible");
    if (!MayDecide()) return Tell("UIPK_NotPartyLeader");
    if (IsInGuildPlace()) return;
    const InviteWaitData* invited = FindInvitation(charId);
    // Must come before the next check, which would answer a double touch with a failure toast. A
    // second touch after 0.4 seconds does nothing; one after 3 seconds, with the invitation still
    // open, is told that it failed.
    if (invited && Clock::RealTime() - invited->inviteStartTime < DoubleTouch) return;
    if (invited || IsPartyMember(charId)) return Tell("SystemMessage_Party_InviteFailed");
    if (!HasRoom()) return Tell("SystemMessage_Party_SendInviteFull");
    // Sending does not give the player a party, so further invitations go out as Create until the
    // server's notice has arrived.
    SendPartyAction(HaveParty() ? ePartyActionType::Invite : ePartyActionType::Create, charId);
    // The entry has to exist before its routine starts: it holds the handle, and InviteWaitCo
    // later looks it up with At.
    Invitation& invitation =
        _invitations.Add(charId, {{charId, std::move(name), characterClass, level, Clock::RealTime()}, {}});
    StartRoutine(invitation.waiting, InviteWaitCo(charId));
}

void PartyManager::SendInviteCancel(int64_t charId) {
    // The entry is only marked and keeps its place in the party until the confirmation. Its
    // routine runs on, so it still ends by itself if no confirmation comes.
    MarkWithdrawn(charId);
    SendPartyAction(ePartyActionType::Cancel, charId);
}

void PartyManager::MarkWithdrawn(int64_t charId) {
    if (Invitation* invitation = _invitations.Find(charId)) invitation->isWithdrawn = true;
}

void PartyManager::SendPartyAction(ePartyActionType action, int64_t charId) {
    if (charId == 0) return;
    bool isInvitation = action == ePartyActionType::Create || action == ePartyActionType::Invite;
    // The rules for loot matter only when inviting; other actions carry the defaults.
    PartyLoot loot = isInvitation ? CheckCurrentDistributionAndItemRank() : PartyLoot();
    NetworkManager::Instance().Send(CS_PartyAction{.actionType = action,
                                                   .targetCharId = charId,
                                                   .distributionType = loot.distributionType,
                                                   .lootItemRank = loot.itemRank});
}

// Ending the invitation stops this routine. A refusal within the first 0.25 seconds therefore
// prevents both the success toast and Begins, though Ended may still be sent: listeners must cope
// with an end that had no beginning.
Routine PartyManager::InviteWaitCo(int64_t charId) {
    co_await Seconds(RefusalTime);
    TellInZone(Localization::Get("SystemMessage_Party_SendInviteSuccess"));
    // Handlers get a copy, which stays valid even if one of them ends the invitation.
    OnPartyInviteWaiting(InviteWaitData(_invitations.At(charId)), eInviteWaiting::Begins);
    // This wait begins after the first one: with 30 seconds configured, an unanswered invitation
    // lasts about 30.25 seconds.
    co_await Waiters::Seconds(InviteWaitTime());
    EndInvitation(charId, eInviteWaiting::Ended);
}

void PartyManager::EndInvitation(int64_t charId, eInviteWaiting end, bool tell) {
    Invitation* invitation = _invitations.Find(charId);
    if (!invitation) return;
    // Moved out first, because the handle and the data for the event are still needed once the
    // entry is gone. Removing it before the event lets handlers count the place as free.
    Invitation ended = std::move(*invitation);
    _invitations.Remove(charId);
    ended.waiting.Stop();
    if (tell) OnPartyInviteWaiting(ended, end);
}

void PartyManager::EndInvitations() {
    // Walks through a copy, since each call removes an entry from the map.
    for (const InviteWaitData& invitation : GetInviteWaitMembers()) {
        EndInvitation(invitation.charId, eInviteWaiting::Ended);
    }
}

std::vector<InviteWaitData> PartyManager::GetInviteWaitMembers() const {
    return ByTime(_invitations, &InviteWaitData::inviteStartTime);
}

const InviteWaitData* PartyManager::FindInvitation(int64_t charId) const {
    return _invitations.Find(charId);
}

int PartyManager::CheckMemberAndRequestCount() const {
    // Without a party the player alone counts as 1, so two open invitations make 3. In a party he
    // is among the members: four of them and one invitation make 5.
    return (HaveParty() ? static_cast<int>(_members.size()) : 1) + static_cast<int>(_invitations.Size());
}

void PartyManager::Search(std::string_view name, bool isToInvite) {
    // An empty name sends nothing. The reply is kept with its purpose, so that the answer can be
    // told to the right side.
    if (!name.empty()) _searches.push_back({NetworkManager::Instance().Send(CS_SearchCharacterName{name}), isToInvite});
}

void PartyManager::Process_SC_SearchCharacterName(const SC_SearchCharacterName& packet) {
    // Also removes the searches it finds answered, so it can be asked only once per purpose and
    // packet.
    auto isAnswered = [this](bool isToInvite) {
        return std::erase_if(_searches, [isToInvite](const NameSearch& search) {
                   return search.isToInvite == isToInvite && search.reply.HasEnded();
               }) > 0;
    };
    // The map may open only for the enemy searched for last; an answer about an earlier name still
    // reaches the guild, but without it.
    bool mayOpenMap = packet.profile.name == _enemy && _enemyMap.MayOpen();
    if (isAnswered(false)) GuildManager::Instance().TellWhereEnemyIs(packet, mayOpenMap);
    // Without this an answer meant for the guild alone would invite the enemy.
    if (!isAnswered(true)) return;
    if (packet.result != Result::Success) return Tell("SystemMessage_Party_NoneSearchCharacter");
    // Invite makes its own checks again, as the party may have changed while the search was under
    // way.
    Invite(packet.profile.charId, packet.profile.name, packet.profile.characterClass, packet.profile.level);
}

void PartyManager::Process_SC_GetPartyGuildInviteList(const SC_GetPartyGuildInviteList& packet) {
    if (packet.inviteMemberList.empty()) return Tell("SystemMessage_Featured_Party_NoMember");
    OnGuildInviteList(packet.inviteMemberList);
}

void PartyManager::Process_SC_PartyAction(const SC_PartyAction& packet) {
    using enum ePartyActionType;
    // Refusals and errors count as Ended; only a successful packet with Accept changes that.
    eInviteWaiting end = eInviteWaiting::Ended;
    switch (packet.result) {
        case Result::Success:
            // Leaving concerns the whole party and no single invitation, so it returns before the
            // end of the method.
            if (packet.actionType == Leave) {
                TellInZone(Localization::Get("SystemMessage_Party_Secession"));
                return Clear();
            }
            // An SC_PartyRequest follows.
            if (packet.actionType == Cancel) return;
            if (packet.responseType == ePartyResponseType::Accept) end = eInviteWaiting::Accepted;
            if (!IsMe(packet.targetCharId) && packet.responseType == ePartyResponseType::Reject) {
                TellInZone(Localization::Get("SystemMessage_Party_InviteRefusal"));
            }
            if (!IsMe(packet.targetCharId) && packet.responseType == ePartyResponseType::Busy) {
                TellInZone(Localization::Get("SystemMessage_Party_InviteFailed"));
            }
            // Does nothing if the request is gone already, as after Answer.
            RemoveRequest(packet.requestCharId);
            break;
        case Result::TragetAlreadyPartyMember:
        case Result::AlreadyPartyMember:
            TellInZone(Localization::Get("UIPK_TragetAlreadyPartyMember"));
            break;
        case Result::NotFoundUserForParty:
            TellInZone(Localization::Get("SystemMessage_Party_InviteFailed"));
            break;
        case Result::NotParty:
            // The end of the party has never been told.
            if (HaveParty()) {
                TellInZone(Localization::Get("SystemMessage_Party_Disperse"));
                Clear();
            }
            break;
        // The party has changed since the request, and the player has been told of that.
        case Result::NotPartyLeader:
        case Result::NotSameParty:
            break;
        default:
            UIManager::Instance().ShowPacketResultMessage(packet.result);
    }
    // Each result that breaks out of the switch gets here, errors included, so a failed invitation
    // frees its place at once. Without an invitation to that character nothing happens.
    EndInvitation(packet.targetCharId, end);
}

void PartyManager::Process_SC_PartyRequest(const SC_PartyRequest& packet) {
    using enum ePartyActionType;
    // Holds its own copy of what the response needs, because the popup's buttons may call it after
    // the packet is gone.
    auto answer = [request = PartyRequestData{.actionType = packet.actionType,
                                              .characterId = packet.requesterCharId,
                                              .loot = {ePartyDistributionType::Free, eItemRank::Normal}}](
                      ePartyResponseType response) { SendPartyResponse(request, response); };
    switch (packet.actionType) {
        case Create:
        case Invite:
            // A request that the options forbid is rejected at once: it gets no entry, no event
            // and no notify flag.
            if (CheckPartyResponseOption(packet.requesterCharId)) return AddRequest(packet);
            return answer(ePartyResponseType::Reject);
        case Cancel:
            // The player's own id means that his withdrawal is confirmed; another id means that
            // its sender takes the request back.
            if (packet.requesterCharId == MyCharId()) return EndWithdrawnInvitation();
            return RemoveRequest(packet.requesterCharId);
        default:
            // Such a request is not put into _requests, so it has no time limit here and
            // RejectRequestAll does not reach it.
            UIManager::Instance().ShowPopup(PopupYesNoParam{
                .title = "UI_Party_Tab_Request",
                .body = Localization::Format("UI_Party_UnknownRequest", packet.requesterCharId, packet.actionType),
                .onYes = [answer] { answer(ePartyResponseType::Accept); },
                .onNo = [answer] { answer(ePartyResponseType::Reject); }});
    }
}

void PartyManager::EndWithdrawnInvitation() {
    // Takes the first marked entry. After two withdrawals each confirmation ends one of them; if
    // the wait has ended them before, there is no toast either.
    auto* withdrawn = FindIf(_invitations, [](const auto& entry) { return entry.second.isWithdrawn; });
    if (!withdrawn) return;
    EndInvitation(withdrawn->first, eInviteWaiting::Ended);
    Tell("SystemMessage_Party_SendInviteCancel");
}

bool PartyManager::CheckPartyResponseOption(int64_t requesterCharId) {
    bool isKnown = FriendManager::Instance().IsFriend(requesterCharId) ||
                   GuildManager::Instance().IsMyGuildMember(requesterCharId);
    // PartyPermit lets everybody ask, PartyPermitCheck only friends and members of the guild. With
    // both off, every invitation is rejected.
    return (VantaOptions::control.PartyPermitCheck && isKnown) || VantaOptions::control.PartyPermit;
}

void PartyManager::AddRequest(const SC_PartyRequest& packet) {
    // A repeated request neither extends the time of the first nor changes its loot rules.
    if (_requests.Has(packet.requesterCharId)) return;
    Request& request = _requests.Add(packet.requesterCharId, {{.actionType = packet.actionType,
                                                               .characterClass = packet.requesterClassType,
                                                               .characterId = packet.requesterCharId,
                                                               .name = packet.requesterName,
                                                               .level = packet.requesterLevel,
                                                               .requestStartTime = Clock::RealTime(),
                                                               .loot = {packet.distributionType, packet.lootItemRank}},
                                                              {}});
    StartRoutine(request.waiting, DoRequestResponseWait(packet.requesterCharId));
    SetCheckNotifyFlag(true);
    // A copy again: a handler may answer at once, which removes the entry.
    OnRequest(PartyRequestData(request));
}

Routine PartyManager::DoRequestResponseWait(int64_t requesterCharId) {
    co_await RealSeconds(InviteWaitTime());
    // Running out of time is a real answer: the server gets a Reject, as if the player had
    // refused.
    Answer(requesterCharId, ePartyResponseType::Reject);
}

std::vector<PartyRequestData> PartyManager::GetRequestList() const {
    return ByTime(_requests, &PartyRequestData::requestStartTime);
}

void PartyManager::Answer(int64_t requesterCharId, ePartyResponseType response) {
    const Request* request = _requests.Find(requesterCharId);
    if (!request) return;
    // The response is built from the entry, so it has to be sent before the removal. A late second
    // answer finds no entry and sends nothing.
    SendPartyResponse(*request, response);
    RemoveRequest(requesterCharId);
}

void PartyManager::SendPartyResponse(const PartyRequestData& request, ePartyResponseType response) {
    NetworkManager::Instance().Send(CS_PartyResponse{.actionType = request.actionType,
                                                     .responseType = response,
                                                     .requesterCharId = request.characterId,
                                                     .distributionType = request.loot.distributionType,
                                                     .lootItemRank = request.loot.itemRank});
}

void PartyManager::RejectRequestAll() {
    for (const PartyRequestData& request : GetRequestList()) Answer(request.characterId, ePartyResponseType::Reject);
}

void PartyManager::ForgetRequests() {
    for (const PartyRequestData& request : GetRequestList()) RemoveRequest(request.characterId);
}

void PartyManager::RemoveRequest(int64_t requesterCharId) {
    Request* request = _requests.Find(requesterCharId);
    if (!request) return;
    // The routine must stop before its entry goes, or it would later answer for a newer request
    // from the same sender.
    request->waiting.Stop();
    _requests.Remove(requesterCharId);
    // The flag goes out with the last request, even if the player has never looked at it.
    if (_requests.Empty()) SetCheckNotifyFlag(false);
    OnRemoveRequest(requesterCharId);
}

void PartyManager::SetCheckNotifyFlag(bool notify) {
    // Raises the event only on a change: a second request while the flag is set raises none.
    if (std::exchange(_checkNotifyFlag, notify) != notify) OnNotifyFlagChange();
}

}
