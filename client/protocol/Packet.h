#pragma once

#include <concepts>

#include "client/Namespace.h"
#include "client/protocol/enums/Packet.h"
#include "client/protocol/enums/PacketId.h"

// Messages are plain structs: CS_ is sent by the client, SC_ by the servers. Each has its Info beside its members.
namespace vanta {

// What a packet does to the lock that blocks the player's input while a reply is pending.
enum class ePacketMark { None, Lock, Unlock };

struct PacketInfo {
    ePacketId packetType;
    eThrowPacketType throwType = eThrowPacketType::None;
    ePacketMark mark = ePacketMark::None;
    ePacketEncrypt isEncrypt = ePacketEncrypt::None;
};

template <class T>
concept Packet = requires {
    { T::Info } -> std::same_as<const PacketInfo&>;
};

// What the frame of this message says. Where that depends on the members, the message has an InfoOf of its own.
template <Packet T>
constexpr PacketInfo InfoOf(const T&) {
    return T::Info;
}

}
