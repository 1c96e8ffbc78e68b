#pragma once

#include <concepts>
#include <functional>
#include <memory>
#include <string_view>
#include <vector>

#include "client/protocol/Packet.h"
#include "client/wire/DataProtoModel.h"
#include "engine/object/Ref.h"

namespace vanta {

// A type-erased packet; its id determines the type.
using AnyPacket = std::unique_ptr<void, void (*)(void*)>;

// The decoder and the callback for one packet id.
struct PacketHandler {
    PacketInfo info;
    // Throws DataError. Null for the session's own events, which no server can send.
    AnyPacket (*decode)(std::string_view body) = nullptr;
    std::function<void(Tracked& owner, const void* packet)> call;
};

// The member functions by which a class handles packets. The class declares the list, and fills it in its source:
//
//     static const PacketHandlers<LobbyManager> Handlers;
//
//     const PacketHandlers<LobbyManager> LobbyManager::Handlers = {&LobbyManager::Process_SC_UserInfo, ...};
template <class Owner>
class PacketHandlers : public std::vector<PacketHandler> {
public:
    template <std::derived_from<Tracked>... Classes, Packet... Packets>
    PacketHandlers(void (Classes::*... methods)(const Packets&)) : vector{HandlerOf(methods)...} {}

private:
    template <class Class, class T>
    static PacketHandler HandlerOf(void (Class::*method)(const T&)) {
        PacketHandler handler{T::Info};
        if constexpr (T::Info.packetType > ePacketId::OnDisconnectedChat) handler.decode = Decode<T>;
        handler.call = [method](Tracked& owner, const void* packet) {
            (static_cast<Owner&>(owner).*method)(*static_cast<const T*>(packet));
        };
        return handler;
    }

    template <class T>
    static AnyPacket Decode(std::string_view body) {
        AnyPacket packet(new T, [](void* made) { delete static_cast<T*>(made); });
        DataProtoModel::Read(*static_cast<T*>(packet.get()), body);
        return packet;
    }
};

}
