/*
 * Describes the messages that ask about a hidden boss and ask to enter its zone. Requests go from
 * gateway to game and replies come back the other way, as their Info says. Members hands a visitor
 * the key, name and member pointer of each field, so generic code can handle a message without
 * knowing its type. The two zone entry messages carry the marks Lock and Unlock, while the two
 * info messages have none.
 */
#pragma once

#include <cstdint>

#include "client/protocol/Packet.h"
#include "client/protocol/enums/Dungeon.h"
#include "client/protocol/enums/PacketResult.h"

namespace vanta {

struct CS_HiddenBossInfo {
    static constexpr PacketInfo Info{ePacketId::CS_HiddenBossInfo, eThrowPacketType::GatewayToGame};

    // The visitor is never called, because the request has no fields; its id alone says what is
    // wanted.
    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

// Sent as a reply, and without a request when the boss appears or is gone.
struct SC_HiddenBossInfo {
    static constexpr PacketInfo Info{ePacketId::SC_HiddenBossInfo, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    int32_t hiddenBossId = 0;
    // In seconds.
    int32_t remainExpireTime = 0;
    eHiddenBossStatusType type{};
    // Whether this player may go there.
    bool enterable = false;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_HiddenBossInfo::result);
        member(2, "hiddenBossId", &SC_HiddenBossInfo::hiddenBossId);
        member(3, "remainExpireTime", &SC_HiddenBossInfo::remainExpireTime);
        member(4, "type", &SC_HiddenBossInfo::type);
        member(5, "enterable", &SC_HiddenBossInfo::enterable);
    }
};

struct CS_HiddenBossZoneEnter {
    static constexpr PacketInfo Info{ePacketId::CS_HiddenBossZoneEnter, eThrowPacketType::GatewayToGame,
                                     ePacketMark::Lock};

    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

struct SC_HiddenBossZoneEnter {
    // Bears the Unlock that answers the Lock on CS_HiddenBossZoneEnter, so change the marks of the
    // two together.
    static constexpr PacketInfo Info{ePacketId::SC_HiddenBossZoneEnter, eThrowPacketType::GameToGateway,
                                     ePacketMark::Unlock};

    ePacketCommonResult result{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_HiddenBossZoneEnter::result);
    }
};

}
