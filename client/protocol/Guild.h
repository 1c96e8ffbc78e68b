/*
 * Defines the messages about guilds: the player's own guild with its members, crests and
 * applicants, and creating, joining, inviting, searching and other actions. The packets without
 * Info are building blocks that the messages hold by value or in vectors. Those with Info are
 * sent, the CS_ ones from gateway to game and the SC_ ones from game to gateway. An SC_ packet
 * that has a CS_ twin starts with a result, to be checked before the rest is used;
 * SC_GuildInviteNotify and SC_GuildNotify have no twin and no result.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/protocol/GuildPlace.h"
#include "client/protocol/Packet.h"
#include "client/protocol/enums/Guild.h"
#include "client/protocol/enums/PacketResult.h"
#include "engine/base/DateTime.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Text.h"

namespace vanta {

// The full picture of one guild, used by SC_GuildInfo, SC_GuildCreate and SC_GuildJoin. joinType
// and state are bare bytes here, while CS_GuildCreate and CS_GuildJoin hold the enum itself, so
// moving the byte into such a member takes a cast.
struct GuildPacket {
    int64_t id = 0;
    Text name;
    int32_t level = 0;
    // In thousandths of the points that are shown.
    int64_t exp = 0;
    int64_t masterCharId = 0;
    Text masterName;
    // The master's eCharacterClass.
    int32_t masterCharTableId = 0;
    int32_t memberCount = 0;
    // An eGuildJoinType.
    uint8_t joinType = 0;
    // 0 to 9999.
    int32_t password = 0;
    int32_t crestId = 0;
    Text notice;
    Text introduce;
    Text masterTitle;
    Text viceMasterTitle;
    Text memberTitle;
    // An eGuildState.
    uint8_t state = 0;
    DateTime regDate;
    int64_t charTableId = 0;
    int64_t diffRank = 0;
    // 0: not ranked.
    int32_t ranking = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "id", &GuildPacket::id);
        member(2, "name", &GuildPacket::name);
        member(3, "level", &GuildPacket::level);
        // An exp of 12500 stands for 12.5 points. Sums and comparisons should stay in thousandths,
        // with the division by 1000 left to the display.
        member(4, "exp", &GuildPacket::exp);
        member(5, "masterCharId", &GuildPacket::masterCharId);
        member(6, "masterName", &GuildPacket::masterName);
        member(7, "masterCharTableId", &GuildPacket::masterCharTableId);
        member(8, "memberCount", &GuildPacket::memberCount);
        member(9, "joinType", &GuildPacket::joinType);
        // A number keeps no leading zeros: 0042 arrives as 42, so a display of four digits has to
        // pad it. The default 0 is itself within the range and cannot mean that there is no
        // password; that has to be told from joinType.
        member(10, "password", &GuildPacket::password);
        member(11, "crestId", &GuildPacket::crestId);
        member(12, "notice", &GuildPacket::notice);
        member(13, "introduce", &GuildPacket::introduce);
        member(14, "masterTitle", &GuildPacket::masterTitle);
        member(15, "viceMasterTitle", &GuildPacket::viceMasterTitle);
        member(16, "memberTitle", &GuildPacket::memberTitle);
        member(17, "state", &GuildPacket::state);
        member(18, "regDate", &GuildPacket::regDate);
        member(19, "charTableId", &GuildPacket::charTableId);
        // The numbers do not follow from the position: this is the twentieth call but has the
        // number 21, as 20 is skipped. Closing the gap would change the numbers of this member and
        // the next.
        member(21, "diffRank", &GuildPacket::diffRank);
        member(22, "ranking", &GuildPacket::ranking);
    }
};

// One member of a guild. SC_GuildInfo holds one for the player alone and SC_GuildMemberInfo a list
// of them, so the player's own row in that list can be found by comparing charId with
// myMemberInfo.
struct GuildMemberPacket {
    int64_t charId = 0;
    Text charName;
    // Its row in CharacterBase.
    int32_t charTableId = 0;
    int64_t guildId = 0;
    // An eGuildMemberGrade.
    int32_t grade = 0;
    Text introduce;
    int64_t dailyContribution = 0;
    int64_t weeklyContribution = 0;
    int64_t totalContribution = 0;
    int64_t dailyGive = 0;
    int64_t weeklyGive = 0;
    int64_t totalGive = 0;
    // How often the member has donated today, by the row in GuildGive.
    OrderedMap<int32_t, int32_t> dailyGiveCountDic;
    bool isGuildQuestInit = false;
    DateTime lastLogoutTime;
    bool isLogin = false;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "charId", &GuildMemberPacket::charId);
        member(2, "charName", &GuildMemberPacket::charName);
        member(3, "charTableId", &GuildMemberPacket::charTableId);
        member(4, "guildId", &GuildMemberPacket::guildId);
        member(5, "grade", &GuildMemberPacket::grade);
        member(6, "introduce", &GuildMemberPacket::introduce);
        // The numbers jump from 6 to 11 here, and from 18 to 21 further down. A new member must
        // not move the ones after it, so give it a number of its own and leave the others.
        member(11, "dailyContribution", &GuildMemberPacket::dailyContribution);
        member(12, "weeklyContribution", &GuildMemberPacket::weeklyContribution);
        member(13, "totalContribution", &GuildMemberPacket::totalContribution);
        member(14, "dailyGive", &GuildMemberPacket::dailyGive);
        member(15, "weeklyGive", &GuildMemberPacket::weeklyGive);
        member(16, "totalGive", &GuildMemberPacket::totalGive);
        // An entry of 3 with the value 2 says that the member has donated twice today by row 3.
        // Each row has its own count, so a limit for one row cannot be checked against the sum.
        member(17, "dailyGiveCountDic", &GuildMemberPacket::dailyGiveCountDic);
        member(18, "isGuildQuestInit", &GuildMemberPacket::isGuildQuestInit);
        member(21, "lastLogoutTime", &GuildMemberPacket::lastLogoutTime);
        member(22, "isLogin", &GuildMemberPacket::isLogin);
    }
};

// A guild as a row of the search result. It has no password, notice or member titles, so it cannot
// stand in for a GuildPacket. ListKey puts joinRequest into the sign: guild 42 has the key 42
// before the player asks and -42 while the request stands, so the row counts as a different one as
// soon as that changes. This relies on ids being positive, since an id of 0 gives the same key in
// both states.
struct GuildSearchInfoPacket {
    int64_t id = 0;
    Text name;
    int32_t level = 0;
    // In thousandths of the points that are shown.
    int64_t exp = 0;
    int64_t masterCharId = 0;
    Text masterName;
    // The master's eCharacterClass.
    int64_t masterCharTableId = 0;
    int32_t memberCount = 0;
    // An eGuildJoinType.
    uint8_t joinType = 0;
    int32_t crestId = 0;
    Text introduce;
    // The player has asked to join.
    bool joinRequest = false;
    DateTime joinRequestTime;
    DateTime regDate;

    // The button that joins it withdraws the request afterwards.
    int64_t ListKey() const { return joinRequest ? -id : id; }

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "id", &GuildSearchInfoPacket::id);
        member(2, "name", &GuildSearchInfoPacket::name);
        member(3, "level", &GuildSearchInfoPacket::level);
        member(4, "exp", &GuildSearchInfoPacket::exp);
        member(5, "masterCharId", &GuildSearchInfoPacket::masterCharId);
        member(6, "masterName", &GuildSearchInfoPacket::masterName);
        // The same number as in GuildPacket, but 64 bits wide against 32 there, so copying the
        // value into a GuildPacket narrows it.
        member(7, "masterCharTableId", &GuildSearchInfoPacket::masterCharTableId);
        member(8, "memberCount", &GuildSearchInfoPacket::memberCount);
        member(9, "joinType", &GuildSearchInfoPacket::joinType);
        // From here on the numbers part from those of GuildPacket, which has password at 10 and
        // crestId at 11. Data laid out for one of the two types therefore cannot be read as the
        // other.
        member(10, "crestId", &GuildSearchInfoPacket::crestId);
        member(11, "introduce", &GuildSearchInfoPacket::introduce);
        member(12, "joinRequest", &GuildSearchInfoPacket::joinRequest);
        // The thirteenth call, but number 20: 13 to 19 are skipped.
        member(20, "joinRequestTime", &GuildSearchInfoPacket::joinRequestTime);
        member(21, "regDate", &GuildSearchInfoPacket::regDate);
    }
};

// A player who has asked to join the guild.
struct GuildRecruitPacket {
    int64_t charId = 0;
    Text charName;
    // Its row in CharacterBase.
    int32_t charTableId = 0;
    int64_t guildId = 0;
    Text introduce;
    DateTime regDate;

    // Has no state in it, unlike the key of GuildSearchInfoPacket, so an applicant keeps the same
    // key when the list is fetched again. Two rows with the same charId would share one.
    int64_t ListKey() const { return charId; }

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        // The numbers begin at 2, so each is one higher than the member's place in the list.
        member(2, "charId", &GuildRecruitPacket::charId);
        member(3, "charName", &GuildRecruitPacket::charName);
        member(4, "charTableId", &GuildRecruitPacket::charTableId);
        member(5, "guildId", &GuildRecruitPacket::guildId);
        member(6, "introduce", &GuildRecruitPacket::introduce);
        member(7, "regDate", &GuildRecruitPacket::regDate);
    }
};

// A crest that the guild has collected.
struct GuildCrestPacket {
    int64_t guildId = 0;
    int32_t crestId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        // Numbered 3 and 4 although they are the only two members. A reader that counted from 1
        // would find neither.
        member(3, "guildId", &GuildCrestPacket::guildId);
        member(4, "crestId", &GuildCrestPacket::crestId);
    }
};

// An argument or a result of a guild action. The type says what the values are.
struct GuildParam {
    // Read this before the other two. Both value and strValue exist whatever the type is, so the
    // one that the type does not call for just keeps its default and must not be taken for data.
    eGuildParamType type{};
    int64_t value = 0;
    Text strValue;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "type", &GuildParam::type);
        member(2, "value", &GuildParam::value);
        member(3, "strValue", &GuildParam::strValue);
    }
};

// Names neither a guild nor a character, so the answer can depend only on who sends it. The same
// goes for the other requests here with an empty Members.
struct CS_GuildInfo {
    static constexpr PacketInfo Info{ePacketId::CS_GuildInfo, eThrowPacketType::GatewayToGame};

    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

// A good result does not prove that the player has a guild, because having none is told by the id
// of guildInfo. Test result first, then that id, and only then use the members as those of a real
// guild.
struct SC_GuildInfo {
    static constexpr PacketInfo Info{ePacketId::SC_GuildInfo, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    GuildMemberPacket myMemberInfo;
    // Its id is 0 if the player has no guild.
    GuildPacket guildInfo;
    // Held by value, so it cannot be absent. That it is here says nothing about whether a place is
    // rented.
    GuildPlacePacket placeInfo;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_GuildInfo::result);
        member(2, "myMemberInfo", &SC_GuildInfo::myMemberInfo);
        member(3, "guildInfo", &SC_GuildInfo::guildInfo);
        member(4, "placeInfo", &SC_GuildInfo::placeInfo);
    }
};

struct CS_GuildMemberInfo {
    static constexpr PacketInfo Info{ePacketId::CS_GuildMemberInfo, eThrowPacketType::GatewayToGame};

    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

struct SC_GuildMemberInfo {
    static constexpr PacketInfo Info{ePacketId::SC_GuildMemberInfo, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    std::vector<GuildMemberPacket> guildMemberList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_GuildMemberInfo::result);
        member(2, "guildMemberList", &SC_GuildMemberInfo::guildMemberList);
    }
};

struct CS_GuildCrestInfo {
    static constexpr PacketInfo Info{ePacketId::CS_GuildCrestInfo, eThrowPacketType::GatewayToGame};

    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

// Each entry repeats the guildId beside the crest, so an entry taken out of the list still tells
// which guild it belongs to.
struct SC_GuildCrestInfo {
    static constexpr PacketInfo Info{ePacketId::SC_GuildCrestInfo, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    std::vector<GuildCrestPacket> collectedCrestList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_GuildCrestInfo::result);
        member(2, "collectedCrestList", &SC_GuildCrestInfo::collectedCrestList);
    }
};

// The password goes along with every joinType. With a type that needs none it stays 0 unless the
// caller sets it, and 0 is also a possible password, so the receiver has to look at joinType
// first.
struct CS_GuildCreate {
    static constexpr PacketInfo Info{ePacketId::CS_GuildCreate, eThrowPacketType::GatewayToGame};

    Text guildName;
    int32_t crestId = 0;
    eGuildJoinType joinType{};
    int32_t password = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "guildName", &CS_GuildCreate::guildName);
        member(2, "crestId", &CS_GuildCreate::crestId);
        member(3, "joinType", &CS_GuildCreate::joinType);
        member(4, "password", &CS_GuildCreate::password);
    }
};

struct SC_GuildCreate {
    static constexpr PacketInfo Info{ePacketId::SC_GuildCreate, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // The same type as in SC_GuildInfo, but without the myMemberInfo and placeInfo that come with
    // it there. A client that needs these for the new guild has to get them from another message.
    GuildPacket guildInfo;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_GuildCreate::result);
        member(2, "guildInfo", &SC_GuildCreate::guildInfo);
    }
};

// Both password and introduce are listed for every joinType, so a caller fills in what its type
// needs and leaves the rest at the default. The joinType comes back in SC_GuildJoin.
struct CS_GuildJoin {
    static constexpr PacketInfo Info{ePacketId::CS_GuildJoin, eThrowPacketType::GatewayToGame};

    eGuildJoinType joinType{};
    int64_t guildId = 0;
    int32_t password = 0;
    Text introduce;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "joinType", &CS_GuildJoin::joinType);
        member(2, "guildId", &CS_GuildJoin::guildId);
        member(3, "password", &CS_GuildJoin::password);
        member(4, "introduce", &CS_GuildJoin::introduce);
    }
};

struct SC_GuildJoin {
    static constexpr PacketInfo Info{ePacketId::SC_GuildJoin, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // Tells the receiver whether guildInfo may be read, without its having to remember the
    // request. With a type that does not make the player a member at once, guildInfo may be no
    // more than its defaults, with the id 0; the guild that was asked is then known from guildId.
    eGuildJoinType joinType{};
    int64_t guildId = 0;
    // Valid with AutoJoin and Password, which make the player a member at once.
    GuildPacket guildInfo;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_GuildJoin::result);
        member(2, "joinType", &SC_GuildJoin::joinType);
        member(3, "guildId", &SC_GuildJoin::guildId);
        member(4, "guildInfo", &SC_GuildJoin::guildInfo);
    }
};

struct CS_GuildRecruitInfo {
    static constexpr PacketInfo Info{ePacketId::CS_GuildRecruitInfo, eThrowPacketType::GatewayToGame};

    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

struct SC_GuildRecruitInfo {
    static constexpr PacketInfo Info{ePacketId::SC_GuildRecruitInfo, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // Applicants are not members yet, so they come in a type of their own, which has no grade and
    // no contributions. A row cannot simply be moved into the member list when the player is
    // accepted.
    std::vector<GuildRecruitPacket> guildRecruitList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_GuildRecruitInfo::result);
        member(2, "guildRecruitList", &SC_GuildRecruitInfo::guildRecruitList);
    }
};

// Goes by the character's name and not by an id. SC_GuildInvite brings back only a result, so a
// client that wants to show whom it has invited must keep the name until the reply.
struct CS_GuildInvite {
    static constexpr PacketInfo Info{ePacketId::CS_GuildInvite, eThrowPacketType::GatewayToGame};

    Text targetCharName;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "targetCharName", &CS_GuildInvite::targetCharName);
    }
};

struct SC_GuildInvite {
    static constexpr PacketInfo Info{ePacketId::SC_GuildInvite, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_GuildInvite::result);
    }
};

// Its packet id has the name of another packet.
struct SC_GuildInviteNotify {
    // This id is what incoming data is matched by, so code that looks the packet up has to go by
    // Info and not by the struct's name. Changing the id to suit the name would cut the packet off
    // from its messages.
    static constexpr PacketInfo Info{ePacketId::SC_RequestResultNotify, eThrowPacketType::GameToGateway};

    // The guild and the character who asks both come as id and name, so the invitation can be
    // shown without a further request.
    int64_t guildId = 0;
    Text guildName;
    int64_t reqCharId = 0;
    Text reqCharName;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "guildId", &SC_GuildInviteNotify::guildId);
        member(2, "guildName", &SC_GuildInviteNotify::guildName);
        member(3, "reqCharId", &SC_GuildInviteNotify::reqCharId);
        member(4, "reqCharName", &SC_GuildInviteNotify::reqCharName);
    }
};

struct CS_GuildRejoinCoolTimeAction {
    static constexpr PacketInfo Info{ePacketId::CS_GuildRejoinCoolTimeAction, eThrowPacketType::GatewayToGame};

    eGuildRejoinCoolTimeActionType actionType{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "actionType", &CS_GuildRejoinCoolTimeAction::actionType);
    }
};

struct SC_GuildRejoinCoolTimeAction {
    static constexpr PacketInfo Info{ePacketId::SC_GuildRejoinCoolTimeAction, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    eGuildRejoinCoolTimeActionType actionType{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        // In the replies the result takes the number 1 and moves the repeated members up:
        // actionType is 1 in the request but 2 here. The two listings must not be made alike.
        member(1, "result", &SC_GuildRejoinCoolTimeAction::result);
        member(2, "actionType", &SC_GuildRejoinCoolTimeAction::actionType);
    }
};

// One packet for many actions: type picks the action and paramList holds its arguments, so a new
// action needs no new packet, but both sides have to agree on its parameters. Each GuildParam
// carries its own type, so an argument can be looked up by that and not by its position. An action
// without arguments leaves the list empty.
struct CS_GuildAction {
    static constexpr PacketInfo Info{ePacketId::CS_GuildAction, eThrowPacketType::GatewayToGame};

    eGuildActionType type{};
    std::vector<GuildParam> paramList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "type", &CS_GuildAction::type);
        member(2, "paramList", &CS_GuildAction::paramList);
    }
};

// The list holds what the action gave, so it need not match the one in the request. Check result,
// then type, and only then read paramList, whose meaning hangs on the action.
struct SC_GuildAction {
    static constexpr PacketInfo Info{ePacketId::SC_GuildAction, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    eGuildActionType type{};
    std::vector<GuildParam> paramList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_GuildAction::result);
        member(2, "type", &SC_GuildAction::type);
        member(3, "paramList", &SC_GuildAction::paramList);
    }
};

// The name is listed whatever the search type is, so a search that does not go by name leaves it
// at its default.
struct CS_GuildSearch {
    static constexpr PacketInfo Info{ePacketId::CS_GuildSearch, eThrowPacketType::GatewayToGame};

    eGuildSearchType type{};
    Text name;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "type", &CS_GuildSearch::type);
        member(2, "name", &CS_GuildSearch::name);
    }
};

// Repeats the type and name of the request, so a late reply can be told from the one that the
// client is waiting for now. The list may be empty even when the result is good, so it needs a
// check of its own.
struct SC_GuildSearch {
    static constexpr PacketInfo Info{ePacketId::SC_GuildSearch, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    eGuildSearchType type{};
    Text name;
    std::vector<GuildSearchInfoPacket> searchGuildList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_GuildSearch::result);
        member(2, "type", &SC_GuildSearch::type);
        member(3, "name", &SC_GuildSearch::name);
        member(4, "searchGuildList", &SC_GuildSearch::searchGuildList);
    }
};

// Has the name first and the type second, the other way round from CS_GuildSearch, where type is 1
// and name is 2. The type is also a different enum, so the two requests cannot be filled by the
// same code.
struct CS_SearchGuildName {
    static constexpr PacketInfo Info{ePacketId::CS_SearchGuildName, eThrowPacketType::GatewayToGame};

    Text findGuildName;
    eGuildSearchNameType type{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "findGuildName", &CS_SearchGuildName::findGuildName);
        member(2, "type", &CS_SearchGuildName::type);
    }
};

// Answers with a single guild, written out as members of the packet and not as a list. The numbers
// differ from GuildSearchInfoPacket: id is 3 here and 1 there, though masterName is 6 in both.
// There is no joinRequest or exp either, so a complete search row cannot be built from it.
struct SC_SearchGuildName {
    static constexpr PacketInfo Info{ePacketId::SC_SearchGuildName, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    eGuildSearchNameType type{};
    int64_t id = 0;
    Text guildName;
    int32_t level = 0;
    Text masterName;
    int32_t crestId = 0;
    Text introduce;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_SearchGuildName::result);
        member(2, "type", &SC_SearchGuildName::type);
        member(3, "id", &SC_SearchGuildName::id);
        member(4, "guildName", &SC_SearchGuildName::guildName);
        member(5, "level", &SC_SearchGuildName::level);
        member(6, "masterName", &SC_SearchGuildName::masterName);
        member(7, "crestId", &SC_SearchGuildName::crestId);
        member(8, "introduce", &SC_SearchGuildName::introduce);
    }
};

// One notice for several events, told apart by type. The other members are there for each type, so
// read only those that the type uses: a default targetCharId of 0 does not name a character.
struct SC_GuildNotify {
    static constexpr PacketInfo Info{ePacketId::SC_GuildNotify, eThrowPacketType::GameToGateway};

    eGuildNotifyType type{};
    int64_t targetCharId = 0;
    Text targetName;
    // The text of the guild's notice.
    Text msg;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "type", &SC_GuildNotify::type);
        member(2, "targetCharId", &SC_GuildNotify::targetCharId);
        member(3, "targetName", &SC_GuildNotify::targetName);
        member(4, "msg", &SC_GuildNotify::msg);
    }
};

}
