/*
 * Describes the messages for the places a player has saved and for teleporting. Places are listed,
 * added, renamed and removed, each by a request and an answer. What ties these together is the idx
 * of a TeleportPacket, which the later requests send back as teleportIdx or, for a teleport to a
 * saved place, as targetValue. Teleporting has two answers with different content: SC_Teleport
 * brings the character, SC_TeleportFollow only a result.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/protocol/Character.h"
#include "client/protocol/Packet.h"
#include "client/protocol/enums/PacketResult.h"
#include "client/protocol/enums/Teleport.h"
#include "engine/base/DateTime.h"
#include "engine/base/Text.h"

namespace vanta {

// A place that the player has saved.
struct TeleportPacket {
    // Identifies the place in requests to rename, remove or use it. The title cannot serve for
    // that, as it can be changed.
    int64_t idx = 0;
    int32_t zoneId = 0;
    // In units.
    int32_t posX = 0;
    // A place is kept as X and Z within its zone, with no height.
    int32_t posZ = 0;
    Text title;
    DateTime regDate;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "idx", &TeleportPacket::idx);
        // Follows number 1 directly. The numbers are fixed by hand and have gaps, so they must not
        // be replaced by a running count.
        member(4, "zoneId", &TeleportPacket::zoneId);
        member(5, "posX", &TeleportPacket::posX);
        member(6, "posZ", &TeleportPacket::posZ);
        member(7, "title", &TeleportPacket::title);
        member(8, "regDate", &TeleportPacket::regDate);
    }
};

// Has nothing to say beyond its packet id, so Members does not call the visitor.
struct CS_TeleportList {
    static constexpr PacketInfo Info{ePacketId::CS_TeleportList, eThrowPacketType::GatewayToGame};

    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

struct SC_TeleportList {
    static constexpr PacketInfo Info{ePacketId::SC_TeleportList, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    std::vector<TeleportPacket> teleportList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_TeleportList::result);
        member(2, "teleportList", &SC_TeleportList::teleportList);
    }
};

// Has no idx, as the place does not have one yet. It comes back in the answer.
struct CS_AddTeleportPos {
    static constexpr PacketInfo Info{ePacketId::CS_AddTeleportPos, eThrowPacketType::GatewayToGame};

    int32_t zoneId = 0;
    // In units, with the fraction cut off.
    int32_t posX = 0;
    // A position of 12.9 is sent as 12, where rounding would give 13.
    int32_t posZ = 0;
    Text title;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        // The numbers start at 3 here and differ from those in TeleportPacket, where zoneId is 4.
        member(3, "zoneId", &CS_AddTeleportPos::zoneId);
        member(4, "posX", &CS_AddTeleportPos::posX);
        member(5, "posZ", &CS_AddTeleportPos::posZ);
        member(6, "title", &CS_AddTeleportPos::title);
    }
};

struct SC_AddTeleportPos {
    static constexpr PacketInfo Info{ePacketId::SC_AddTeleportPos, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // The complete new record, from which the client learns the idx it needs for renaming or
    // removing the place.
    TeleportPacket teleportInfo;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_AddTeleportPos::result);
        member(2, "teleportInfo", &SC_AddTeleportPos::teleportInfo);
    }
};

// Changes the title and nothing else. It has no zone or position, so a place cannot be moved with
// it.
struct CS_UpdateTeleportPos {
    static constexpr PacketInfo Info{ePacketId::CS_UpdateTeleportPos, eThrowPacketType::GatewayToGame};

    int64_t teleportIdx = 0;
    Text title;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "teleportIdx", &CS_UpdateTeleportPos::teleportIdx);
        member(2, "title", &CS_UpdateTeleportPos::title);
    }
};

struct SC_UpdateTeleportPos {
    static constexpr PacketInfo Info{ePacketId::SC_UpdateTeleportPos, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // The idx and the title are repeated, so the answer can be applied to the list without
    // remembering the request.
    int64_t teleportIdx = 0;
    Text title;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_UpdateTeleportPos::result);
        member(2, "teleportIdx", &SC_UpdateTeleportPos::teleportIdx);
        member(3, "title", &SC_UpdateTeleportPos::title);
    }
};

struct CS_RemoveTeleportPos {
    static constexpr PacketInfo Info{ePacketId::CS_RemoveTeleportPos, eThrowPacketType::GatewayToGame};

    int64_t teleportIdx = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "teleportIdx", &CS_RemoveTeleportPos::teleportIdx);
    }
};

// Says which place to take off the list, so that not all of them have to be asked for again.
struct SC_RemoveTeleportPos {
    static constexpr PacketInfo Info{ePacketId::SC_RemoveTeleportPos, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    int64_t teleportIdx = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_RemoveTeleportPos::result);
        member(2, "teleportIdx", &SC_RemoveTeleportPos::teleportIdx);
    }
};

struct CS_Teleport {
    static constexpr PacketInfo Info{ePacketId::CS_Teleport, eThrowPacketType::GatewayToGame};

    // Decides what targetValue refers to. The same number can be a link, a saved place or a quest,
    // so the two have to be set and read together.
    eTeleportType type{};
    // The id of a teleport link; of a saved place for Custom, of a quest or tutorial for Quest and Tutorial.
    int64_t targetValue = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        // The target is 64 bits wide for each type, which leaves room for the idx of a saved
        // place. A narrower type could cut that off.
        member(1, "type", &CS_Teleport::type);
        member(2, "targetValue", &CS_Teleport::targetValue);
    }
};

// Puts the character elsewhere in the same zone.
struct SC_Teleport {
    static constexpr PacketInfo Info{ePacketId::SC_Teleport, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // A whole CharacterPacket and not just a position.
    CharacterPacket character;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_Teleport::result);
        member(2, "character", &SC_Teleport::character);
    }
};

// Never sent.
struct CS_TeleportFollow {
    static constexpr PacketInfo Info{ePacketId::CS_TeleportFollow, eThrowPacketType::GatewayToGame};

    eFollowType followType{};
    // Points at a character and not at a place, so the request contains no zone or position.
    int64_t targetCharId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "followType", &CS_TeleportFollow::followType);
        member(2, "targetCharId", &CS_TeleportFollow::targetCharId);
    }
};

// With Success the client leaves the zone and enters the next one.
struct SC_TeleportFollow {
    static constexpr PacketInfo Info{ePacketId::SC_TeleportFollow, eThrowPacketType::GameToGateway};

    // The only content: neither the zone nor the position is in this message.
    ePacketCommonResult result{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_TeleportFollow::result);
    }
};

}
