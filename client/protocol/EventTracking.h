#pragma once

#include "client/protocol/Packet.h"
#include "client/protocol/enums/EventTracking.h"

namespace vanta {

struct CS_AdjustEventTrackingInfo {
    static constexpr PacketInfo Info{ePacketId::CS_AdjustEventTrackingInfo, eThrowPacketType::GatewayToGame};

    eAdjustType adjustType{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "adjustType", &CS_AdjustEventTrackingInfo::adjustType);
    }
};

// The server also sends it without a request.
struct SC_AdjustEventTrackingInfo {
    static constexpr PacketInfo Info{ePacketId::SC_AdjustEventTrackingInfo, eThrowPacketType::GameToGateway};

    // Whether to report the event. False is not sent, so a refusal has to spell out the 0.
    bool result = true;
    eAdjustType adjustType{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_AdjustEventTrackingInfo::result);
        member(2, "adjustType", &SC_AdjustEventTrackingInfo::adjustType);
    }
};

}
