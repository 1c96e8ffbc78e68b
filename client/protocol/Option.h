/*
 * Sends game options to the server as pairs of type and value, several in one request. The reply
 * has one result for them all and repeats no option, so the client must itself remember what it
 * asked for.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/protocol/Packet.h"
#include "client/protocol/enums/PacketResult.h"

namespace vanta {

struct OptionPacket {
    // An eGameOptionType.
    int32_t type = 0;
    // What it means depends on type, as all options share this one int32_t.
    int32_t value = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "type", &OptionPacket::type);
        member(2, "value", &OptionPacket::value);
    }
};

struct CS_SetGameOption {
    static constexpr PacketInfo Info{ePacketId::CS_SetGameOption, eThrowPacketType::GatewayToGame};

    std::vector<OptionPacket> optionList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "optionList", &CS_SetGameOption::optionList);
    }
};

struct SC_SetGameOption {
    static constexpr PacketInfo Info{ePacketId::SC_SetGameOption, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_SetGameOption::result);
    }
};

}
