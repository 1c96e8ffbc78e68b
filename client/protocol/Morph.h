/*
 * Tells the client which morphs the player has, and lets it change favourite marks and cancel a
 * morph. SC_MorphInfo delivers the morphs as a list of MorphPackets. CS_MorphFavorites then
 * changes one mark of one morph, and SC_MorphFavorites answers with all marks that this morph has
 * afterwards.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/protocol/Packet.h"
#include "client/protocol/enums/Morph.h"
#include "client/protocol/enums/PacketResult.h"

namespace vanta {

// One morph of the player. As stack leaves out the first card, 0 still means one card, and 3 means
// four.
struct MorphPacket {
    int32_t morphGroupId = 0;
    // Cards beyond the first.
    int32_t stack = 0;
    // All marks of eFavoritesType that the morph has, as bits.
    int32_t favoritesType = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "morphGroupId", &MorphPacket::morphGroupId);
        member(2, "stack", &MorphPacket::stack);
        // An int32_t and not an eFavoritesType, because joined marks need not be a value of the
        // enum: marks of 1 and 4 would give 5.
        member(3, "favoritesType", &MorphPacket::favoritesType);
    }
};

struct CS_MorphInfo {
    static constexpr PacketInfo Info{ePacketId::CS_MorphInfo, eThrowPacketType::GatewayToGame};

    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

struct SC_MorphInfo {
    static constexpr PacketInfo Info{ePacketId::SC_MorphInfo, eThrowPacketType::GameToGateway};

    std::vector<MorphPacket> morphPacketList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "morphPacketList", &SC_MorphInfo::morphPacketList);
    }
};

struct CS_MorphFavorites {
    static constexpr PacketInfo Info{ePacketId::CS_MorphFavorites, eThrowPacketType::GatewayToGame};

    int32_t favoriteMorphId = 0;
    // The one mark to set or to remove.
    eFavoritesType addType{};
    // addType names the mark in both cases; this flag alone decides whether it is set or removed.
    bool isRemove = false;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "favoriteMorphId", &CS_MorphFavorites::favoriteMorphId);
        member(2, "addType", &CS_MorphFavorites::addType);
        member(3, "isRemove", &CS_MorphFavorites::isRemove);
    }
};

struct SC_MorphFavorites {
    static constexpr PacketInfo Info{ePacketId::SC_MorphFavorites, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    int32_t favoriteMorphId = 0;
    // All marks that the morph has now, as bits.
    int32_t curType = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_MorphFavorites::result);
        member(2, "favoriteMorphId", &SC_MorphFavorites::favoriteMorphId);
        // To be assigned to the morph's favoritesType, not joined with it. If the marks were 5 and
        // the bit 4 is removed, this is 1; joining 5 and 1 would leave the removed mark in place.
        member(3, "curType", &SC_MorphFavorites::curType);
    }
};

// Names no morph, so it can only concern the one that the server knows of.
struct CS_MorphCancel {
    static constexpr PacketInfo Info{ePacketId::CS_MorphCancel, eThrowPacketType::GatewayToGame};

    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

struct SC_MorphCancel {
    static constexpr PacketInfo Info{ePacketId::SC_MorphCancel, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_MorphCancel::result);
    }
};

}
