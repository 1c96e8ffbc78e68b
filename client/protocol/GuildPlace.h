/*
 * Covers the place of a guild: renting it, entering it and finding the way to it. GuildPlacePacket
 * is no message by itself but a part of SC_GuildInfo, and SC_GuildPlaceRent brings a remaining
 * time again in reply to a rent action. The other two pairs deal with getting there, one by
 * entering the zone and one by turning an NPC's teleport group into a link.
 */
#pragma once

#include <cstdint>

#include "client/protocol/Packet.h"
#include "client/protocol/enums/Guild.h"
#include "client/protocol/enums/PacketResult.h"

namespace vanta {

// remainTime is a length and not a moment, so it holds only for when the message comes: 3600
// received at noon means that the rent ends at one o'clock. The receiver has to count down from
// there.
struct GuildPlacePacket {
    int32_t placeId = 0;
    // Seconds until the rent ends.
    int32_t remainTime = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "placeId", &GuildPlacePacket::placeId);
        member(2, "remainTime", &GuildPlacePacket::remainTime);
    }
};

struct CS_GuildPlaceRent {
    static constexpr PacketInfo Info{ePacketId::CS_GuildPlaceRent, eThrowPacketType::GatewayToGame};

    eGuildPlaceActionType type{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "type", &CS_GuildPlaceRent::type);
    }
};

// Has no placeId, so a client that keeps a GuildPlacePacket can renew only its remainTime from
// this.
struct SC_GuildPlaceRent {
    static constexpr PacketInfo Info{ePacketId::SC_GuildPlaceRent, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    eGuildPlaceActionType type{};
    // Seconds until the rent ends.
    int32_t remainTime = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_GuildPlaceRent::result);
        member(2, "type", &SC_GuildPlaceRent::type);
        member(3, "remainTime", &SC_GuildPlaceRent::remainTime);
    }
};

struct CS_GuildPlaceEnterZone {
    // The Lock here and the Unlock of SC_GuildPlaceEnterZone belong together, so change or remove
    // them as a pair. The other packets here leave the mark at its default.
    static constexpr PacketInfo Info{ePacketId::CS_GuildPlaceEnterZone, eThrowPacketType::GatewayToGame,
                                     ePacketMark::Lock};

    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

struct SC_GuildPlaceEnterZone {
    static constexpr PacketInfo Info{ePacketId::SC_GuildPlaceEnterZone, eThrowPacketType::GameToGateway,
                                     ePacketMark::Unlock};

    ePacketCommonResult result{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_GuildPlaceEnterZone::result);
    }
};

struct CS_GuildPlaceTeleportInfo {
    static constexpr PacketInfo Info{ePacketId::CS_GuildPlaceTeleportInfo, eThrowPacketType::GatewayToGame};

    // The TeleportLinkGroupID of the NPC that the player talks to.
    int32_t teleportGroupID = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "teleportGroupID", &CS_GuildPlaceTeleportInfo::teleportGroupID);
    }
};

struct SC_GuildPlaceTeleportInfo {
    static constexpr PacketInfo Info{ePacketId::SC_GuildPlaceTeleportInfo, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // The way to the place, which the player is offered.
    int32_t teleportLinkId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_GuildPlaceTeleportInfo::result);
        member(2, "teleportLinkId", &SC_GuildPlaceTeleportInfo::teleportLinkId);
    }
};

}
