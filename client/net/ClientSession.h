#pragma once

#include <atomic>
#include <memory>
#include <mutex>
#include <optional>
#include <span>
#include <string>
#include <unordered_map>

#include "client/net/AwaitedReply.h"
#include "client/net/PacketBuilder_Client.h"
#include "client/net/PacketHandlers.h"
#include "client/net/PacketLock.h"
#include "client/net/SentRequests.h"
#include "engine/base/ConcurrentQueue.h"
#include "engine/net/Connection.h"

namespace vanta {

// The connection to one server. Packet bodies are decoded on the network thread as they arrive, and queued, in order
// with the session's own events (protocol/Connection.h), until the main thread handles them. A frame with an invalid
// length, or a body that does not decode, closes the connection. So does a server that sends more than can be handled;
// what still waits of it is dropped.
class ClientSession : private ConnectionListener {
public:
    ClientSession(eClientSessionType type, PacketLock& lock) : _type(type), _lock(lock) {}

    // Connects to a numeric address, replacing any earlier connection. The result is reported once, unless the session
    // is closed or reconnected first. A chat session passes its key back on success.
    void ConnectServer(const std::string& ip, int port, std::string sessionKey = {});
    // What has arrived and still waits is dropped, unless the server has hung up already: its last words count.
    void Close();
    bool IsConnected() const { return _connection && _connection->IsConnected(); }

    // Nothing leaves without a connection, or while the same request awaits its reply. A locking request raises the
    // lock only if it leaves.
    AwaitedReply Send(PacketBuilder_Client::Frame frame, ePacketMark mark);
    // Gives up requests that are not answered. Whether any have ended without a reply since the last call.
    bool GiveUpRequests();
    // See SentRequests.
    bool NeedsProof() const { return _requests.NeedsProof(); }
    bool AwaitsReplies() const { return !_requests.IsEmpty(); }
    // See NetworkManager::Answered.
    template <Packet T>
    std::optional<T> Answered() const {
        if (!_answered || _answered->id != T::Info.packetType) return {};
        return DataProtoModel::Read<T>(_answered->Body());
    }

    // The first owner to bind an id keeps it for its lifetime.
    void BindPacketHandler(Tracked& owner, std::span<const PacketHandler> handlers);
    // By id alone, whichever owner has bound it.
    void UnbindPacketHandler(std::span<const PacketHandler> handlers);

    // Handles all queued packets, including those that arrive meanwhile. Without a handler a packet merely ends the
    // request that it answers. A handler's exception propagates, and the rest stay queued for the next call.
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
        // Null if no handler was bound to the id.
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
    void HandlePacket(const Arrival& arrival);
    void TellConnected(bool success);
    void TellClosed();
    template <Packet T>
    void Tell(const T& notice) {
        Dispatch(T::Info.packetType, &notice);
    }
    void Dispatch(ePacketId id, const void* packet);

    const eClientSessionType _type;
    PacketLock& _lock;
    SentRequests _requests;
    // By the packet that is being handled.
    std::optional<SentRequests::Request> _answered;
    bool _hasLostReplies = false;
    std::string _chatSessionKey;
    // Each connect has one result, and they arrive in order: all but the last are ignored.
    int _resultsDue = 0;
    // From ConnectServer to Close.
    bool _isOpen = false;

    // Shared, as a handler may unbind itself.
    std::unordered_map<ePacketId, std::shared_ptr<const Binding>> _packetFunctions;
    // An unbound id keeps its mark here, so that a reply unlocks even if the requester has been destroyed.
    std::unordered_map<ePacketId, Filter> _packetFilter;
    std::mutex _filterLock;
    ConcurrentQueue<Arrival> _packetQueue;
    // On the present connection, since the main thread last found the queue empty.
    std::atomic<size_t> _arrivedBytes = 0;

    std::unique_ptr<ClientConnection> _connection;
};

}
