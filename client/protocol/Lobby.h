/*
 * Describes the messages of the lobby, where an account sees its characters and creates, deletes
 * or selects one. SC_UserInfo brings the account and the list of characters, and the other
 * messages act on entries of that list by charId. Creating, selecting and leaving carry Lock on
 * the request and Unlock on the reply, while loading the list and deleting carry no mark. No
 * message here names a route between gateway and game: those with a mark pass None for it, the
 * others give the id alone.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/protocol/Character.h"
#include "client/protocol/Item.h"
#include "client/protocol/Packet.h"
#include "client/protocol/enums/Character.h"
#include "client/protocol/enums/Lobby.h"
#include "client/protocol/enums/PacketResult.h"
#include "engine/base/DateTime.h"
#include "engine/base/Text.h"

namespace vanta {

struct UserInfoPacket {
    int64_t uId = 0;
    // Paid and free cash are separate amounts. What the account has in all is the sum of both: 300
    // paid and 50 free make 350.
    int64_t paidCash = 0;
    int64_t freeCash = 0;
    DateTime lastLoginDate;
    // How many characters the account may have.
    int32_t openSlotCount = 0;
    // An id to look for in the characterInfoList of SC_UserInfo. It starts as 0, so a search for
    // it may find nothing.
    int64_t lastCharId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "uId", &UserInfoPacket::uId);
        member(2, "paidCash", &UserInfoPacket::paidCash);
        member(3, "freeCash", &UserInfoPacket::freeCash);
        member(4, "lastLoginDate", &UserInfoPacket::lastLoginDate);
        member(5, "openSlotCount", &UserInfoPacket::openSlotCount);
        member(6, "lastCharId", &UserInfoPacket::lastCharId);
    }
};

// One entry of the character list. It is used both in the full list of SC_UserInfo and for the new
// character in SC_Create_Character, so a change of its fields affects both messages.
struct lobbyCharacterInfo {
    ProfilePacket charProfile;
    // Read it together with reservedDeleteTime, which has a meaning only for a character whose
    // deletion is pending.
    eCharacterState charState{};
    // When the deletion becomes final.
    DateTime reservedDeleteTime;
    // Has the items as others see them, with itemId and slot but no serial. That is enough to draw
    // the character, but not to act on an item.
    std::vector<OtherItemPacket> viewItemList;
    // 0: none yet.
    int32_t lastZoneId = 0;
    int32_t lastAreaId = 0;
    // Only the name, without the guild's id, so it can be shown but not used to look up the guild.
    Text guildName;
    DateTime regDate;
    // When it was last played.
    DateTime updateDate;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "charProfile", &lobbyCharacterInfo::charProfile);
        member(2, "charState", &lobbyCharacterInfo::charState);
        member(3, "reservedDeleteTime", &lobbyCharacterInfo::reservedDeleteTime);
        member(4, "viewItemList", &lobbyCharacterInfo::viewItemList);
        member(5, "lastZoneId", &lobbyCharacterInfo::lastZoneId);
        member(6, "lastAreaId", &lobbyCharacterInfo::lastAreaId);
        member(7, "guildName", &lobbyCharacterInfo::guildName);
        member(8, "regDate", &lobbyCharacterInfo::regDate);
        member(9, "updateDate", &lobbyCharacterInfo::updateDate);
    }
};

struct CS_UserInfo {
    // Gives the id alone and leaves route and mark to the defaults of PacketInfo.
    static constexpr PacketInfo Info{ePacketId::CS_UserInfo};

    int64_t uId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "uId", &CS_UserInfo::uId);
    }
};

struct SC_UserInfo {
    static constexpr PacketInfo Info{ePacketId::SC_UserInfo};

    ePacketCommonResult result{};
    UserInfoPacket userInfo;
    // Its size against userInfo.openSlotCount tells whether another character fits: with 4 open
    // slots and 3 entries there is room for one.
    std::vector<lobbyCharacterInfo> characterInfoList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_UserInfo::result);
        member(2, "userInfo", &SC_UserInfo::userInfo);
        member(3, "characterInfoList", &SC_UserInfo::characterInfoList);
    }
};

struct CS_Create_Character {
    // The mark is the third value of PacketInfo, so the route has to be written out before it,
    // although it is None.
    static constexpr PacketInfo Info{ePacketId::CS_Create_Character, eThrowPacketType::None, ePacketMark::Lock};

    Text name;
    eCharacterClass classType{};
    // The looks chosen for the character. They are sent once, together with name and class, so all
    // three must be settled before the request.
    CustomPacket charCustom;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "name", &CS_Create_Character::name);
        member(2, "classType", &CS_Create_Character::classType);
        member(3, "charCustom", &CS_Create_Character::charCustom);
    }
};

struct SC_Create_Character {
    static constexpr PacketInfo Info{ePacketId::SC_Create_Character, eThrowPacketType::None, ePacketMark::Unlock};

    ePacketCommonResult result{};
    // A complete list entry, so the new character can be added to the list without asking for
    // SC_UserInfo again. Use it only if the result is a success, as its fields otherwise may be
    // just their defaults.
    lobbyCharacterInfo charInfo;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_Create_Character::result);
        member(2, "charInfo", &SC_Create_Character::charInfo);
    }
};

// Takes the id of a character from the list; name and class are not enough to select one.
struct CS_Select_Character {
    static constexpr PacketInfo Info{ePacketId::CS_Select_Character, eThrowPacketType::None, ePacketMark::Lock};

    int64_t charId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "charId", &CS_Select_Character::charId);
    }
};

// Doesn't repeat the charId, so the sender must remember which character it selected.
struct SC_Select_Character {
    static constexpr PacketInfo Info{ePacketId::SC_Select_Character, eThrowPacketType::None, ePacketMark::Unlock};

    ePacketCommonResult result{};
    // Text to go with a refusal. It adds to the result and doesn't replace it, so decide by the
    // result.
    Text blockReason = "";

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_Select_Character::result);
        member(2, "blockReason", &SC_Select_Character::blockReason);
    }
};

// Handles more than one step of a deletion, told apart by actionType. The sender must set it,
// since the default is just the enumerator with the value 0.
struct CS_Delete_Character {
    static constexpr PacketInfo Info{ePacketId::CS_Delete_Character};

    int64_t charId = 0;
    eCharacterDeleteType actionType{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "charId", &CS_Delete_Character::charId);
        member(2, "actionType", &CS_Delete_Character::actionType);
    }
};

// Carries the new state of one character, so its list entry can be updated in place: find it by
// charId, then take over charState and the date.
struct SC_Delete_Character {
    static constexpr PacketInfo Info{ePacketId::SC_Delete_Character};

    ePacketCommonResult result{};
    int64_t charId = 0;
    eCharacterState charState{};
    // Corresponds to reservedDeleteTime in lobbyCharacterInfo, under another name.
    DateTime reserveDeleteDate;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_Delete_Character::result);
        member(2, "charId", &SC_Delete_Character::charId);
        member(3, "charState", &SC_Delete_Character::charState);
        member(4, "reserveDeleteDate", &SC_Delete_Character::reserveDeleteDate);
    }
};

// Asks whether the character may be deleted.
struct CS_CharacterDeleteCheck {
    static constexpr PacketInfo Info{ePacketId::CS_CharacterDeleteCheck};

    int64_t charId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "charId", &CS_CharacterDeleteCheck::charId);
    }
};

// The answer is the result itself; there is no separate flag for it. The charId shows which
// character was asked about. Nothing here changes the character's state, for which
// SC_Delete_Character has fields.
struct SC_CharacterDeleteCheck {
    static constexpr PacketInfo Info{ePacketId::SC_CharacterDeleteCheck};

    ePacketCommonResult result{};
    int64_t charId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_CharacterDeleteCheck::result);
        member(2, "charId", &SC_CharacterDeleteCheck::charId);
    }
};

struct CS_LeaveLobby {
    static constexpr PacketInfo Info{ePacketId::CS_LeaveLobby, eThrowPacketType::None, ePacketMark::Lock};

    // Has nothing to visit: the request concerns the connection's own account and needs no id.
    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

struct SC_LeaveLobby {
    static constexpr PacketInfo Info{ePacketId::SC_LeaveLobby, eThrowPacketType::None, ePacketMark::Unlock};

    ePacketCommonResult result{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_LeaveLobby::result);
    }
};

}
