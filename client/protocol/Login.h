/*
 * Describes signing in and choosing a server group. CS_OrrinLogin is answered by SC_OrrinLogin and
 * then by SC_Login, which brings the account's id, the visitor key, the server groups and a
 * summary of the characters in them. CS_Select_ServerGroup then picks a group; if there is a
 * queue, SC_WaitingNumber tells the place in it until SC_Select_ServerGroup ends the wait, and
 * CS_CancelWaiting gives it up. The id and key from SC_Login must be kept, as resuming after a
 * lost connection needs them.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/protocol/Packet.h"
#include "client/protocol/enums/Account.h"
#include "client/protocol/enums/Character.h"
#include "client/protocol/enums/PacketResult.h"
#include "client/protocol/enums/Server.h"
#include "engine/base/DateTime.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Text.h"

namespace vanta {

// A server group as the player can choose it. Its groupId is what CS_Select_ServerGroup sends and
// what characterInfoListDic in SC_Login uses as key.
struct ServerGroupPacket {
    int32_t groupId = 0;
    Text name;
    eServerGroupState state{};
    eServerRecommandType recommandType{};
    int32_t busyCount = 0;
    int32_t enterLimitCount = 0;
    // 1: no character can be created there.
    uint8_t prohibitNewUser = 0;
    // A number like prohibitNewUser and not a bool, so a visitor sees a uint8_t for both and must
    // not treat them as text characters.
    uint8_t maintenance = 0;
    eServerBusyType busyType{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "groupId", &ServerGroupPacket::groupId);
        member(2, "name", &ServerGroupPacket::name);
        member(3, "state", &ServerGroupPacket::state);
        member(4, "recommandType", &ServerGroupPacket::recommandType);
        member(5, "busyCount", &ServerGroupPacket::busyCount);
        member(6, "enterLimitCount", &ServerGroupPacket::enterLimitCount);
        member(7, "prohibitNewUser", &ServerGroupPacket::prohibitNewUser);
        member(8, "maintenance", &ServerGroupPacket::maintenance);
        member(9, "busyType", &ServerGroupPacket::busyType);
    }
};

// Just enough to show a character before a group is chosen. It has no character id, so it can't be
// used for CS_Select_Character; the lobby's own list serves for that.
struct CharacterSummaryData {
    Text name;
    int32_t level = 0;
    eCharacterClass characterClass{};
    DateTime lastLoginTime;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "name", &CharacterSummaryData::name);
        member(2, "level", &CharacterSummaryData::level);
        member(3, "characterClass", &CharacterSummaryData::characterClass);
        member(4, "lastLoginTime", &CharacterSummaryData::lastLoginTime);
    }
};

// Signs in with what the publisher's sign-in gave and, to resume after a lost connection, the account's id and visitor
// key from SC_Login. SC_OrrinLogin and then SC_Login are the replies.
struct CS_OrrinLogin {
    // Holds only for a login whose platform is None. Senders must ask InfoOf for the id, or a
    // platform's login goes out under the wrong one.
    static constexpr PacketInfo Info{ePacketId::CS_OrrinLogin};

    // The value None when resuming after a lost connection.
    eLoginPlatform platform{};
    eLoginType loginType{};
    int64_t player_id = 0;
    Text playerToken;
    // The device's id.
    Text did;
    // With visitorKey, identifies the session to resume. It is the addedUid of SC_Login, under
    // another name.
    int64_t uId = 0;
    Text appID;
    int64_t visitorKey = 0;
    // Stays 0.
    int32_t selectedSeverGroupId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        // The keys start at 0 here, while the other messages with fields in this header start at
        // 1. The platform is a field of the message too, although it also decides the packet id.
        member(0, "platform", &CS_OrrinLogin::platform);
        member(1, "loginType", &CS_OrrinLogin::loginType);
        member(2, "player_id", &CS_OrrinLogin::player_id);
        member(3, "playerToken", &CS_OrrinLogin::playerToken);
        member(4, "did", &CS_OrrinLogin::did);
        member(5, "uId", &CS_OrrinLogin::uId);
        member(6, "appID", &CS_OrrinLogin::appID);
        member(7, "visitorKey", &CS_OrrinLogin::visitorKey);
        member(8, "selectedSeverGroupId", &CS_OrrinLogin::selectedSeverGroupId);
    }
};

// Picks the packet id by the platform. The value of an eLoginPlatform is itself a packet id: an
// enumerator with the value 7 would be sent as packet 7. So a new platform needs the value of its
// packet in ePacketId, and only None falls back to CS_OrrinLogin::Info.
constexpr PacketInfo InfoOf(const CS_OrrinLogin& login) {
    return login.platform == eLoginPlatform::None ? CS_OrrinLogin::Info
                                                  : PacketInfo{static_cast<ePacketId>(login.platform)};
}

// The first of the two replies. It has no account data, so the login is not complete until
// SC_Login has come.
struct SC_OrrinLogin {
    static constexpr PacketInfo Info{ePacketId::SC_OrrinLogin};

    ePacketCommonResult result{};
    int32_t resultCode = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_OrrinLogin::result);
        member(2, "resultCode", &SC_OrrinLogin::resultCode);
    }
};

// Signs in by a login id alone. The game uses CS_OrrinLogin.
struct CS_Login {
    static constexpr PacketInfo Info{ePacketId::CS_Login};

    eLoginType loginType{};
    Text loginId;
    int64_t uId = 0;
    int64_t visitorKey = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        // Unlike in CS_OrrinLogin, the keys start at 1, so loginType has key 1 in both while the
        // others differ: visitorKey has key 4 here and key 7 there.
        member(1, "loginType", &CS_Login::loginType);
        member(2, "loginId", &CS_Login::loginId);
        member(3, "uId", &CS_Login::uId);
        member(4, "visitorKey", &CS_Login::visitorKey);
    }
};

struct SC_Login {
    static constexpr PacketInfo Info{ePacketId::SC_Login};

    ePacketCommonResult result{};
    // The account's id.
    int64_t addedUid = 0;
    // Goes back unchanged in the visitorKey of a later login, together with addedUid as its uId.
    // Keep the two as a pair and replace both when a new SC_Login arrives.
    int64_t visitorKey = 0;
    // The groups to choose from. To show the characters in one, look up its groupId in
    // characterInfoListDic.
    std::vector<ServerGroupPacket> serverGroupInfoList;
    DateTime serverTime;
    // The server's, to be shown.
    Text version;
    eLoginType loginType{};
    // By server group.
    OrderedMap<int32_t, std::vector<CharacterSummaryData>> characterInfoListDic;
    // With LeaveWaitTime: until the deletion of the account can be confirmed. 0: it can be now.
    int32_t remainLeaveSeconds = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_Login::result);
        member(2, "addedUid", &SC_Login::addedUid);
        member(3, "visitorKey", &SC_Login::visitorKey);
        member(4, "serverGroupInfoList", &SC_Login::serverGroupInfoList);
        member(5, "serverTime", &SC_Login::serverTime);
        member(6, "version", &SC_Login::version);
        member(7, "loginType", &SC_Login::loginType);
        member(8, "characterInfoListDic", &SC_Login::characterInfoListDic);
        member(9, "remainLeaveSeconds", &SC_Login::remainLeaveSeconds);
    }
};

// May be answered at once by SC_Select_ServerGroup or first by SC_WaitingNumber, so the receiver
// must be ready for both.
struct CS_Select_ServerGroup {
    static constexpr PacketInfo Info{ePacketId::CS_Select_ServerGroup, eThrowPacketType::None, ePacketMark::Lock};

    int32_t serverGroupId = 0;
    Text clientVersion;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "serverGroupId", &CS_Select_ServerGroup::serverGroupId);
        member(2, "clientVersion", &CS_Select_ServerGroup::clientVersion);
    }
};

// Ends the choice, with or without a wait before it. The group is repeated, so a late reply can be
// told from one for another group.
struct SC_Select_ServerGroup {
    static constexpr PacketInfo Info{ePacketId::SC_Select_ServerGroup, eThrowPacketType::None, ePacketMark::Unlock};

    ePacketCommonResult result{};
    int32_t serverGroupId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_Select_ServerGroup::result);
        member(2, "serverGroupId", &SC_Select_ServerGroup::serverGroupId);
    }
};

// The player's place in the queue for the server group. SC_Select_ServerGroup ends the wait.
struct SC_WaitingNumber {
    // Marked Unlock like SC_Select_ServerGroup, so the Lock of one request can be followed by more
    // than one Unlock when there is a queue.
    static constexpr PacketInfo Info{ePacketId::SC_WaitingNumber, eThrowPacketType::None, ePacketMark::Unlock};

    int32_t waitingNumber = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "waitingNumber", &SC_WaitingNumber::waitingNumber);
    }
};

// Needs no group or number, since a wait belongs to the one group that was asked for.
struct CS_CancelWaiting {
    static constexpr PacketInfo Info{ePacketId::CS_CancelWaiting};

    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

// Has no result, unlike the other replies in this header: its arrival is the whole answer.
struct SC_CancelWaiting {
    static constexpr PacketInfo Info{ePacketId::SC_CancelWaiting};

    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

}
