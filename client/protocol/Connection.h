#pragma once

#include <string>

#include "client/protocol/Packet.h"

// A session's own connection events, queued in order with the messages that it receives. None of these is sent over the
// network.
namespace vanta {

struct OnConnectedGame {
    static constexpr PacketInfo Info{ePacketId::OnConnected};

    // False when the attempt has failed.
    bool isSuccess = false;
};

struct OnDisconnectedGame {
    static constexpr PacketInfo Info{ePacketId::OnDisconnected};
};

struct OnconnectedChat {
    static constexpr PacketInfo Info{ePacketId::OnConnectedChat};

    bool isSuccess = false;
    // The one that the session was given to connect with.
    std::string sessionKey;
};

struct OnDisconnectedChat {
    static constexpr PacketInfo Info{ePacketId::OnDisconnectedChat};
};

}
