#pragma once

#include <memory>
#include <mutex>
#include <span>
#include <string>
#include <unordered_map>

#include "client/net/PacketBuilder_Client.h"
#include "client/net/PacketHandlers.h"
#include "client/net/PacketLock.h"
#include "engine/base/ConcurrentQueue.h"
#include "engine/net/Connection.h"

namespace vanta {

// The connection to one server. Bodies are decoded on the network thread as they arrive, and wait there, in order with
// what the session tells of itself (protocol/Connection.h), until the main thread handles them. A frame of an
// impossible length, or a body that does not decode, ends the connection.
class ClientSession : private ConnectionListener {
public:
    ClientSession(eClientSessionType type, PacketLock& lock) : _type(type), _lock(lock) {}

    // To a numeric address, in place of any earlier connection. The result is told once, unless the session is closed
    // or connected anew before. A chat session hands its key back with a success.
    void ConnectServer(const std::string& ip, int port, std::string sessionKey = {});
    void Close();
    bool IsConnected() const { return _connection && _connection->IsConnected(); }

    // False when there is no connection to take the frame. A locking request raises the lock only if there is one.
    bool Send(PacketBuilder_Client::Frame frame, ePacketMark mark);

    // The first to bind an id keeps it, for as long as it lives.
    void BindPacketHandler(Tracked& owner, std::span<const PacketHandler> handlers);
    // By id alone, whoever holds it.
    void UnbindPacketHandler(std::span<const PacketHandler> handlers);

    // Handles all that has come, and what comes meanwhile. A packet without a handler is dropped. The failure of a
    // handler reaches the caller, and the rest waits for the next call.
    void PacketProcessing();

private:
    struct Binding {
        PacketHandler handler;
        Ref<Tracked> owner;
    };
    struct Arrival {
        enum class Kind { Packet, Connected, NotConnected, Closed } kind;
        ePacketId id{};
        ePacketMark mark{};
        // None if nobody had bound the id.
        AnyPacket packet{nullptr, nullptr};
    };
    struct Filter {
        AnyPacket (*decode)(std::string_view body) = nullptr;
        ePacketMark mark{};
    };

    // On the network thread.
    void OnConnected(bool success) override;
    void OnFrame(std::string_view frame) override;
    void OnClosed() override;
    Filter FilterOf(ePacketId id);

    void Handle(const Arrival& arrival);
    void TellConnected(bool success);
    void TellClosed();
    template <Packet T>
    void Tell(const T& notice) {
        Dispatch(T::Info.packetType, &notice);
    }
    void Dispatch(ePacketId id, const void* packet);

    const eClientSessionType _type;
    PacketLock& _lock;
    std::string _chatSessionKey;
    // Each connect has one result, and they come in order: only that of the last one counts.
    int _resultsDue = 0;
    bool _isResultAwaited = false;

    // Shared, as a handler may unbind itself.
    std::unordered_map<ePacketId, std::shared_ptr<const Binding>> _packetFunctions;
    // An id that was unbound keeps its mark here: an answer unlocks also when whoever asked for it has gone.
    std::unordered_map<ePacketId, Filter> _packetFilter;
    std::mutex _filterLock;
    ConcurrentQueue<Arrival> _packetQueue;

    std::unique_ptr<ClientConnection> _connection;
};

}
