#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "client/core/Singleton.h"
#include "client/features/party/PartyRecords.h"
#include "client/net/AwaitedReply.h"
#include "client/net/PacketHandlers.h"
#include "client/ui/LateWindow.h"
#include "engine/base/Event.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Routine.h"

namespace vanta {

class CharacterInfo;
class ZoneCharacter;
struct ActorPosPacket;
struct SC_SearchCharacterName;

// The player's party, as the server tells it, and the invitations that await their answers, to others and from them.
// Each notice of the server replaces all members: keep their ids.
class PartyManager : public PersistentSingleton<PartyManager> {
public:
    using Result = ePacketCommonResult;

    static const PacketHandlers<PartyManager> Handlers;

    // With the player.
    static constexpr int MaxMembers = 5;

    // The members, the leader or the rules for loot have changed, or the party is over.
    Event<const PartyChange&> OnMyPartyMemberChange;
    // Those of the player's next party have changed.
    Event<> OnLootChange;
    // Health, mana, level or connection of these members may have changed.
    Event<const PartyMembers&> OnMyPartyStatChange;
    // Whether somebody waits for the answer to the player's invitation. It begins a moment after the invitation, unless
    // that is refused at once. Whoever joins without an answer gets no event: the members change.
    Event<const InviteWaitData&, eInviteWaiting> OnPartyInviteWaiting;
    // Somebody invites the player.
    Event<const PartyRequestData&> OnRequest;
    // The request of that character is over, for whatever reason.
    Event<int64_t> OnRemoveRequest;
    // CheckNotifyFlag has changed.
    Event<> OnNotifyFlagChange;
    // Whom of the guild the server suggests to invite.
    Event<const std::vector<int64_t>&> OnGuildInviteList;
    // The leader shares a target, perhaps the same one again, or none any more.
    Event<> OnLeaderTargetChange;

    // The party (PartyManager.cpp).

    // The player enters the lobby, a game or a zone.
    void Init();
    bool HaveParty() const { return _leaderCharId != 0; }
    int64_t LeaderCharacterId() const { return _leaderCharId; }
    // 0 without a party.
    int64_t PartyId() const { return _partyId; }
    bool AmILeader() const { return HaveParty() && MyCharId() == _leaderCharId; }
    // Whether the player decides whom to invite and how loot is shared: as the leader, or without a party.
    bool MayDecide() const { return !HaveParty() || AmILeader(); }
    // The player's character, or else the one that is selected for play. 0 without one.
    static int64_t MyCharId();
    // The player's character stands in a zone, and has this id.
    static bool IsMe(int64_t charId);
    bool IsPartyMember(int64_t charId) const { return GetPartyMember(charId) != nullptr; }
    // Null if it is none. Valid until the next notice.
    const InstancePartyMember* GetPartyMember(int64_t charId) const;
    // The player first.
    PartyMembers GetMyPartyMembers() const;
    // Without the player, in the party's order.
    PartyMembers GetOtherMembers() const;
    // On the ground, in units; -1 unless both are in the zone.
    static float DistanceTo(int64_t charId);
    // Whether that is near enough for members to do something together.
    static bool IsNear(float distance);

    // Those of the party, or else those of the player's next one.
    PartyLoot CheckCurrentDistributionAndItemRank() const;
    // Without a party: for the next one.
    void UpdateNoPartyDistributionTypeAndItemRank(const PartyLoot& loot);

    // Only the leader's are sent. Without `loot` the rules stay as they are.
    void SendPartyLeaderCommand(ePartyLeaderCommand command, int64_t targetCharId, PartyLoot loot = {});
    void SendLeave();
    // The party is over for this client.
    void Clear();
    // The server tells anew who invites the player, and what the leader shares.
    void OnConnectionLost();
    // A toast, for what the player cannot do.
    static void Tell(std::string_view key);

    // Invitations (PartyManagerInvitations.cpp).

    // In seconds: how long an invitation awaits its answer.
    static float InviteWaitTime();
    // Whether the player's zone belongs to a guild. Parties cannot be changed there, and the player is told.
    static bool IsInGuildPlace();
    // False, and the player is told why, if nobody can be invited, or not this character.
    bool ValidateInviteState(int64_t targetCharId) const;
    void Invite(int64_t charId, std::string name, eCharacterClass characterClass, int32_t level = 1);
    // For one more invitation.
    bool HasRoom() const { return _members.size() + _invitations.Size() < MaxMembers; }
    // The server confirms it.
    void SendInviteCancel(int64_t charId);
    // Invites whoever has this name.
    void SendPartySearch(std::string_view name) { Search(name, true); }
    // Shows where that enemy of the guild is.
    void SendEnemySearch(std::string_view name) {
        _enemy = name;
        _enemyMap = LateWindow::Ask();
        Search(name, false);
    }
    // The oldest first.
    std::vector<InviteWaitData> GetInviteWaitMembers() const;
    // Null if there is none to that character. Valid until the next change.
    const InviteWaitData* FindInvitation(int64_t charId) const;
    // With the player.
    int CheckMemberAndRequestCount() const;

    // The oldest first.
    std::vector<PartyRequestData> GetRequestList() const;
    void Answer(int64_t requesterCharId, ePartyResponseType response);
    void RejectRequestAll();
    // The server is told nothing.
    void ForgetRequests();
    // There are requests that the player has not looked at.
    bool CheckNotifyFlag() const { return _checkNotifyFlag; }
    void SetCheckNotifyFlag(bool notify);

    // The target of the leader, and where the members are (PartyManagerTargets.cpp).

    // What the leader shares; 0 for nothing.
    int32_t LeaderTargetZid() const { return _lastLeaderTargetZid; }
    bool CanAssistAttack() const { return _lastLeaderTargetZid > 0; }
    // Shares what the player, as the leader, fights.
    void ShareTarget();
    // Fights it, too. False if that cannot begin; the player is told why.
    bool AssistAttack();
    // Whom the player fights; 0 for nobody.
    void SetMyTarget(int32_t zid) { _lastMyTargetZid = zid; }
    void OnRemoveZC(int32_t zid);

    // While there is a reason, the server is asked for the members' places every few seconds.
    void AddPartyPosSync(ePartyPosSync condition);
    void RemovePartyPosSync(ePartyPosSync condition);
    void On_SC_WorldMapSync(const std::vector<ActorPosPacket>& actorList);

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    struct Invitation : InviteWaitData {
        RoutineHandle waiting;
        // The player has withdrawn it, which the server has yet to confirm.
        bool isWithdrawn = false;
    };
    struct Request : PartyRequestData {
        RoutineHandle waiting;
    };

    // Both may ask for the same name, and share a reply.
    struct NameSearch {
        AwaitedReply reply;
        // Otherwise the guild looks for an enemy.
        bool isToInvite;
    };

    void Process_SC_PartyAction(const SC_PartyAction& packet);
    void Process_SC_PartyRequest(const SC_PartyRequest& packet);
    void Process_SC_PartyNotify(const SC_PartyNotify& packet);
    void Process_SC_PartyRandomRollResult(const SC_PartyRandomRollResult& packet);
    void Process_SC_GetPartyGuildInviteList(const SC_GetPartyGuildInviteList& packet);
    void Process_SC_PartyLeaderTarget(const SC_PartyLeaderTarget& packet);
    void Process_SC_PartyOnKick(const SC_PartyKick& packet);
    void Process_SC_SearchCharacterName(const SC_SearchCharacterName& packet);
    void Process_SC_PartyStatSync(const SC_PartyStatSync& packet);

    // Toasts, but only in zones.
    static void TellInZone(std::string_view message);
    static void TellInZoneAndChat(std::string_view message);

    InstancePartyMember* Find(int64_t charId);
    void ChangeMembers(const SC_PartyNotify& packet, const PartyMembers& members);
    void ShowNewLeader(bool wasLeader) const;
    void ShowNewLoot(const PartyLoot& oldLoot) const;
    void FollowMyLevel();

    void Search(std::string_view name, bool isToInvite);
    void SendPartyAction(ePartyActionType action, int64_t charId);
    // The server is about to confirm that.
    void MarkWithdrawn(int64_t charId);
    Routine InviteWaitCo(int64_t charId);
    // Without `tell` there is no event.
    void EndInvitation(int64_t charId, eInviteWaiting end, bool tell = true);
    // The server's confirmation does not name it.
    void EndWithdrawnInvitation();
    void EndInvitations();
    static bool CheckPartyResponseOption(int64_t requesterCharId);
    void AddRequest(const SC_PartyRequest& packet);
    static void SendPartyResponse(const PartyRequestData& request, ePartyResponseType response);
    Routine DoRequestResponseWait(int64_t requesterCharId);
    void RemoveRequest(int64_t requesterCharId);

    void SetLeaderTarget(int32_t zid);
    Routine PartySyncPacketCo();

    int64_t _leaderCharId = 0;
    int64_t _partyId = 0;
    PartyLoot _loot;
    PartyLoot _noPartyLoot;
    // In the server's order.
    PartyMembers _members;
    Subscription _myLevel;

    OrderedMap<int64_t, Invitation> _invitations;
    std::vector<NameSearch> _searches;
    Subscription _lostSearches;
    // Who was searched for last, and the map that shows where he is.
    std::string _enemy;
    LateWindow _enemyMap;
    // By their senders.
    OrderedMap<int64_t, Request> _requests;
    bool _checkNotifyFlag = false;

    int32_t _lastLeaderTargetZid = 0;
    int32_t _lastMyTargetZid = 0;
    // Bits of ePartyPosSync.
    int32_t _posSync = 0;
    RoutineHandle _posSyncCo;
};

}
