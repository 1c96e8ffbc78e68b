/*
 * Covers a party from the invitation to its end: joining, the leader's commands, the shared
 * target, the state of the members and the sharing of loot. An invitation starts with
 * CS_PartyAction, reaches the other player as SC_PartyRequest and is answered with
 * CS_PartyResponse. SC_PartyNotify then carries the party as a whole, and SC_PartyStatSync updates
 * single members. Members are named by charId throughout, while the leader's target is named by
 * its zId.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/protocol/Packet.h"
#include "client/protocol/enums/Character.h"
#include "client/protocol/enums/Item.h"
#include "client/protocol/enums/PacketResult.h"
#include "client/protocol/enums/Party.h"
#include "engine/base/Text.h"

namespace vanta {

// One member of the party. Zone, server and channel are sent with the position because members can
// be in different places; they have to be compared before two positions are.
struct PartyMemberPacket {
    int64_t charId = 0;
    Text name;
    eCharacterClass charClassType{};
    int32_t zoneId = 0;
    int32_t serverId = 0;
    // Only X and Z are sent, and they mean something only together with the zone.
    float positionX = 0;
    float positionZ = 0;
    // Of health and mana: see Ratio.
    int32_t hpRatio = 0;
    int32_t mpRatio = 0;
    int32_t level = 0;
    ePartyAssistType assistType{};
    int64_t zoneChannelKey = 0;
    // A member who has logged out can still be in the list, so the length of memberList is not the
    // number of players online.
    bool isLogout = false;

    // In percent; 0 without a maximum.
    static constexpr int32_t Ratio(int32_t value, int32_t maximum) {
        // The product is formed in 64 bits, because 30,000,000 * 100 is 3,000,000,000 and does not
        // fit an int32_t. The division drops the fraction: 199 of 200 gives 99, and 1 of 200 gives
        // 0, so 0 does not prove that nothing is left. The result is not limited to 100: a value
        // of 150 with a maximum of 100 gives 150. A maximum of 0 or less is caught first, which
        // avoids a division by zero.
        return maximum > 0 ? static_cast<int32_t>(int64_t{value} * 100 / maximum) : 0;
    }

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "charId", &PartyMemberPacket::charId);
        member(2, "name", &PartyMemberPacket::name);
        member(3, "charClassType", &PartyMemberPacket::charClassType);
        member(4, "zoneId", &PartyMemberPacket::zoneId);
        member(5, "serverId", &PartyMemberPacket::serverId);
        member(6, "positionX", &PartyMemberPacket::positionX);
        member(7, "positionZ", &PartyMemberPacket::positionZ);
        member(8, "hpRatio", &PartyMemberPacket::hpRatio);
        member(9, "mpRatio", &PartyMemberPacket::mpRatio);
        member(10, "level", &PartyMemberPacket::level);
        member(11, "assistType", &PartyMemberPacket::assistType);
        member(12, "zoneChannelKey", &PartyMemberPacket::zoneChannelKey);
        member(13, "isLogout", &PartyMemberPacket::isLogout);
    }
};

// What one character has rolled. There is only the id; the name is in the PartyMemberPacket with
// the same charId.
struct RollResultInfo {
    int64_t charId = 0;
    int32_t resultValue = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "charId", &RollResultInfo::charId);
        member(2, "resultValue", &RollResultInfo::resultValue);
    }
};

struct CS_PartyAction {
    static constexpr PacketInfo Info{ePacketId::CS_PartyAction, eThrowPacketType::GatewayToGame};

    // One message serves several actions, and this type decides which of the members below count.
    ePartyActionType actionType{};
    // For Leave the player's own.
    int64_t targetCharId = 0;
    // How a party shares its loot; for Create and Invite.
    ePartyDistributionType distributionType{};
    // Belongs to distributionType: the two together are the rules for loot, and they appear side
    // by side in the invitation and its reply as well.
    eItemRank lootItemRank{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "actionType", &CS_PartyAction::actionType);
        member(2, "targetCharId", &CS_PartyAction::targetCharId);
        member(3, "distributionType", &CS_PartyAction::distributionType);
        member(4, "lootItemRank", &CS_PartyAction::lootItemRank);
    }
};

struct SC_PartyAction {
    static constexpr PacketInfo Info{ePacketId::SC_PartyAction, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    ePartyActionType actionType{};
    // Of the same type as in CS_PartyResponse, so that the answer to an invitation can be passed
    // on here.
    ePartyResponseType responseType{};
    int64_t targetCharId = 0;
    // Separate from requestCharId, so the one who invites and the one who leads can be two
    // characters.
    int64_t leaderCharId = 0;
    // Who has invited the target.
    int64_t requestCharId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_PartyAction::result);
        member(2, "actionType", &SC_PartyAction::actionType);
        member(3, "responseType", &SC_PartyAction::responseType);
        member(4, "targetCharId", &SC_PartyAction::targetCharId);
        member(5, "leaderCharId", &SC_PartyAction::leaderCharId);
        member(6, "requestCharId", &SC_PartyAction::requestCharId);
    }
};

// An invitation. With Cancel it is withdrawn; the one who withdraws it is notified as well.
struct SC_PartyRequest {
    static constexpr PacketInfo Info{ePacketId::SC_PartyRequest, eThrowPacketType::GameToGateway};

    ePartyActionType actionType{};
    // Name, level and class come with the invitation, so the client can show who is asking without
    // knowing that character already.
    Text requesterName;
    int64_t requesterCharId = 0;
    int32_t requesterLevel = 0;
    eCharacterClass requesterClassType{};
    // The rules for loot that the player would accept by joining. The client has to keep them
    // until it answers, as CS_PartyResponse sends them back.
    ePartyDistributionType distributionType{};
    eItemRank lootItemRank{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "actionType", &SC_PartyRequest::actionType);
        member(2, "requesterName", &SC_PartyRequest::requesterName);
        member(3, "requesterCharId", &SC_PartyRequest::requesterCharId);
        member(4, "requesterLevel", &SC_PartyRequest::requesterLevel);
        member(5, "requesterClassType", &SC_PartyRequest::requesterClassType);
        member(6, "distributionType", &SC_PartyRequest::distributionType);
        member(7, "lootItemRank", &SC_PartyRequest::lootItemRank);
    }
};

// The reply to an SC_PartyRequest, whose values it repeats.
struct CS_PartyResponse {
    static constexpr PacketInfo Info{ePacketId::CS_PartyResponse, eThrowPacketType::GatewayToGame};

    ePartyActionType actionType{};
    // The player's decision, and the only member that is not taken over from the request.
    ePartyResponseType responseType{};
    // Tells which invitation is meant. Invitations have no id of their own, so the one who sent it
    // stands for it.
    int64_t requesterCharId = 0;
    ePartyDistributionType distributionType{};
    eItemRank lootItemRank{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "actionType", &CS_PartyResponse::actionType);
        member(2, "responseType", &CS_PartyResponse::responseType);
        member(3, "requesterCharId", &CS_PartyResponse::requesterCharId);
        member(4, "distributionType", &CS_PartyResponse::distributionType);
        member(5, "lootItemRank", &CS_PartyResponse::lootItemRank);
    }
};

// What the leader decides. The rules for loot go with every command.
struct CS_PartyCommand {
    static constexpr PacketInfo Info{ePacketId::CS_PartyCommand, eThrowPacketType::GatewayToGame};

    // Has to be read first, since it settles which kind of id targetCharId holds.
    ePartyLeaderCommand commandType{};
    ePartyDistributionType changedType{};
    // For SetTarget the zId of the target, for the rules of loot the leader.
    int64_t targetCharId = 0;
    // To be filled with the rank in force even when the command is about something else. Left at
    // its default, it would state the rank with the value 0.
    eItemRank lootItemRank{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "commandType", &CS_PartyCommand::commandType);
        member(2, "changedType", &CS_PartyCommand::changedType);
        // One field for two kinds of id: a zId is an int32_t in the other messages and fits into
        // the 64 bits of a character id. The value itself does not show which of the two it is.
        member(3, "targetCharId", &CS_PartyCommand::targetCharId);
        // The number 4 is not used in this list, so the rank has 5 although it is the fourth call.
        member(5, "lootItemRank", &CS_PartyCommand::lootItemRank);
    }
};

// Asks which members of the guild can be invited.
struct CS_GetPartyGuildInviteList {
    static constexpr PacketInfo Info{ePacketId::CS_GetPartyGuildInviteList, eThrowPacketType::GatewayToGame};

    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

// Brings ids without names or levels, so the client has to match them with what it knows of the
// guild's members.
struct SC_GetPartyGuildInviteList {
    static constexpr PacketInfo Info{ePacketId::SC_GetPartyGuildInviteList, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // Character ids.
    std::vector<int64_t> inviteMemberList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_GetPartyGuildInviteList::result);
        member(2, "inviteMemberList", &SC_GetPartyGuildInviteList::inviteMemberList);
    }
};

// Tells which target the leader has set for the party. It is a zId, so it identifies something
// only within the zone it comes from.
struct SC_PartyLeaderTarget {
    static constexpr PacketInfo Info{ePacketId::SC_PartyLeaderTarget, eThrowPacketType::GameToGateway};

    int32_t leaderTargetZid = 0;
    // False: the target is given up, for the reason that follows.
    bool isSet = false;
    // Has a meaning only while isSet is false.
    ePartyTargetReason reason{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "leaderTargetZid", &SC_PartyLeaderTarget::leaderTargetZid);
        member(2, "isSet", &SC_PartyLeaderTarget::isSet);
        member(3, "reason", &SC_PartyLeaderTarget::reason);
    }
};

// A short update for one member. It has no position, zone or login state, so those values of the
// stored PartyMemberPacket must stay as they are.
struct SC_PartyStatSync {
    static constexpr PacketInfo Info{ePacketId::SC_PartyStatSync, eThrowPacketType::GameToGateway};

    int64_t partyMemberCharId = 0;
    // In percent.
    int32_t hpRatio = 0;
    // Same scale as mpRatio in PartyMemberPacket, so it can be copied there without a conversion.
    int32_t mpRatio = 0;
    int32_t level = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "partyMemberCharId", &SC_PartyStatSync::partyMemberCharId);
        member(2, "hpRatio", &SC_PartyStatSync::hpRatio);
        member(3, "mpRatio", &SC_PartyStatSync::mpRatio);
        member(4, "level", &SC_PartyStatSync::level);
    }
};

// The party as it is now; with the reason PickupItem only who has picked up what.
struct SC_PartyNotify {
    static constexpr PacketInfo Info{ePacketId::SC_PartyNotify, eThrowPacketType::GameToGateway};

    int64_t partyId = 0;
    int64_t leaderCharId = 0;
    ePartyDistributionType distributionType{};
    // 0: nobody was kicked.
    int64_t kickedCharId = 0;
    // Empty: the party has been disbanded.
    std::vector<PartyMemberPacket> memberList;
    // To be checked before memberList. With PickupItem the message does not describe the party, so
    // an empty list is then no sign that it was disbanded.
    ePartyCommandReason reason{};
    eItemRank lootItemRank{};
    // This name, itemId and itemCount belong to the reason PickupItem: who picked up which item,
    // and how many.
    Text characterName;
    int32_t itemId = 0;
    int64_t itemCount = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "partyId", &SC_PartyNotify::partyId);
        member(2, "leaderCharId", &SC_PartyNotify::leaderCharId);
        member(3, "distributionType", &SC_PartyNotify::distributionType);
        member(4, "kickedCharId", &SC_PartyNotify::kickedCharId);
        member(5, "memberList", &SC_PartyNotify::memberList);
        member(6, "reason", &SC_PartyNotify::reason);
        member(7, "lootItemRank", &SC_PartyNotify::lootItemRank);
        member(8, "characterName", &SC_PartyNotify::characterName);
        member(9, "itemId", &SC_PartyNotify::itemId);
        member(10, "itemCount", &SC_PartyNotify::itemCount);
    }
};

// Goes to the kicked player alone.
struct SC_PartyKick {
    static constexpr PacketInfo Info{ePacketId::SC_PartyKick, eThrowPacketType::GameToGateway};

    int64_t partyId = 0;
    // The id that SC_PartyNotify has under the same name, where 0 stands for nobody.
    int64_t kickedCharId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "partyId", &SC_PartyKick::partyId);
        member(2, "kickedCharId", &SC_PartyKick::kickedCharId);
    }
};

struct SC_PartyRandomRollResult {
    static constexpr PacketInfo Info{ePacketId::SC_PartyRandomRollResult, eThrowPacketType::GameToGateway};

    // One entry for each roll that is reported. The message names neither an item nor a winner, so
    // a reader that wants the highest roll has to compare the values itself.
    std::vector<RollResultInfo> rollResultList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "rollResultList", &SC_PartyRandomRollResult::rollResultList);
    }
};

}
