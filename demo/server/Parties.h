#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <vector>

#include "client/protocol/Party.h"
#include "demo/server/Player.h"
#include "engine/base/DateTime.h"

namespace vanta::demo {

// Who gets what a party finds.
struct LootRules {
    ePartyDistributionType distribution = ePartyDistributionType::Free;
    // Whatever has a lower rank belongs to the member who picks it up.
    eItemRank itemRank = eItemRank::Normal;
};

struct Party {
    struct Member {
        Player* player = nullptr;
        // As all members know it.
        PartyMemberPacket told;
    };
    // Which the leader wants all to fight.
    struct Target {
        int32_t zId = 0;
        DateTime end;
    };

    int64_t id = 0;
    // At least two, in the order in which they have joined.
    std::vector<Member> members;
    Player* leader = nullptr;
    LootRules rules;
    std::optional<Target> target;
    // The player who got the last item, by account.
    int64_t lastReceiver = 0;

    // Null if it is none.
    Player* Find(int64_t charId) const;
    bool Has(const Player& player) const;
    template <Packet T>
    void Send(const T& packet) const {
        for (const Member& member : members) member.player->Send(packet);
    }
};

struct PartyInvitation {
    Player* inviter = nullptr;
    Player* invited = nullptr;
    // Its character, which it may no longer play.
    int64_t invitedCharId = 0;
    // As the invited player was told.
    SC_PartyRequest request;
    DateTime start;
};

// All parties, and the invitations that await an answer. A player who has lost the connection stays a member for as
// long as it can resume; whoever goes to the lobby or signs out leaves.
class Parties {
public:
    using Result = ePacketCommonResult;

    static constexpr size_t MaxMembers = 5;

    explicit Parties(World& world) : _world(world) {}

    // Null for whoever has none. Valid until the party ends.
    Party* Of(const Player& player);
    bool Has(int64_t partyId) const { return _all.contains(partyId); }
    // Those who share in what the player fights and finds: the player, and all members who live nearby. In the order of
    // the party.
    std::vector<Player*> Near(Player& player);
    // The oldest first. Valid until one begins or ends.
    const std::vector<PartyInvitation>& Invitations() const { return _invitations; }

    // Into the inviter's party. Without one, both begin a party with these rules once the other accepts.
    Result Invite(Player& inviter, int64_t charId, const LootRules& rules = {});
    void Withdraw(Player& inviter, int64_t charId);
    void Answer(Player& invited, int64_t inviterCharId, ePartyResponseType response);

    // Does nothing for whoever has no party. It ends when a single member is left.
    void Remove(const Player& member, ePartyCommandReason reason);
    // 0 for none. Only what lives in the leader's zone can be one.
    void SetTarget(Party& party, int32_t zId);
    // All members learn who they are, who leads, and the rules.
    void Tell(Party& party, ePartyCommandReason reason = ePartyCommandReason::None, int64_t kickedCharId = 0);
    // The player's client may know of another party, or not that it is over.
    void TellAnew(Player& player);

    // Players who are no longer in the game leave, invitations expire, and members learn how the others are.
    void Step();
    // Call it before the player is destroyed.
    void Forget(const Player& player);

private:
    // Whether that invitation could be accepted now.
    Result Check(const Player& inviter, const Player& invited);
    void Join(const PartyInvitation& invitation);
    void EndInvitationsOf(const Player& inviter);
    void EndOldInvitations();
    void RemoveThoseWhoLeft();
    void TellChanges(Party& party);
    void StepTarget(Party& party);
    static void EndTarget(Party& party, ePartyTargetReason reason);

    World& _world;
    // By their ids.
    std::map<int64_t, Party> _all;
    std::vector<PartyInvitation> _invitations;
    int64_t _lastId = 0;
    DateTime _nextNews;
};

}
