/*
 * Carries packets between a connection and their handlers. The connection's callbacks decode what
 * comes in and put it in _packetQueue; PacketProcessing takes it out in order and settles
 * requests, the lock and handlers. _packetFilter is read by the callbacks and so is guarded by
 * _filterLock, while _packetFunctions is read without it and belongs to the side that binds and
 * processes. _resultsDue and _isOpen decide whether a queued packet still belongs to the present
 * connection.
 */
#include "client/net/ClientSession.h"

#include <stdexcept>
#include <utility>

#include "client/protocol/Connection.h"
#include "engine/base/DataError.h"
#include "engine/base/Format.h"
#include "engine/net/Network.h"

namespace vanta {
namespace {

// A server that sends more before the main thread has caught up is cut off, and what still waits is dropped. Each
// packet counts for some bytes more than it has.
constexpr size_t MostArrivedBytes = 16 << 20;
// Keeps a flood of tiny packets from counting as almost nothing: at most 16384 fit into the limit.
constexpr size_t BytesPerPacket = 1024;

}

void ClientSession::ConnectServer(const std::string& ip, int port, std::string sessionKey) {
    if (!_connection) _connection = Network::Instance().NewClient(PacketFraming, *this);
    _chatSessionKey = std::move(sessionKey);
    // Counted before connecting, so that the result finds it. After two calls in a row the first
    // result lowers it from 2 to 1 and is not told; the second one is.
    ++_resultsDue;
    _isOpen = true;
    _connection->Connect(ip, port);
}

void ClientSession::Close() {
    // If the connection has already ended by itself, the session stays open, and packets that came
    // before the end are still handled.
    if (_resultsDue > 0 || IsConnected()) _isOpen = false;
    if (_connection) _connection->Close();
}

AwaitedReply ClientSession::Send(PacketBuilder_Client::Frame frame, ePacketMark mark) {
    if (!IsConnected()) return {};
    std::string_view bytes = frame->GetBuffers();
    // Requests are compared by their bytes, so the same packet with other contents is a new
    // request.
    if (auto same = _requests.Find(bytes)) return {same, false};
    std::weak_ptr<const void> request = _requests.Add(bytes, mark);
    // The frame passes to the callback, which gives it back by its own deleter. The bytes point
    // into it and must not be used after this call.
    bool isSent = _connection->Send(bytes, [restore = frame.get_deleter(), data = frame.release()] { restore(data); });
    if (isSent && mark == ePacketMark::Lock) _lock.Raise();
    return {std::move(request), isSent};
}

bool ClientSession::GiveUpRequests() {
    int locks = _requests.LockCount();
    if (_requests.GiveUp()) {
        _hasLostReplies = true;
        // The lock is told how many were given up and how many remain: from 3 to 1 it gets 2 and
        // 1.
        _lock.GiveUp(locks - _requests.LockCount(), _requests.LockCount());
    }
    // Losses from a closed connection are included, and are reported once.
    return std::exchange(_hasLostReplies, false);
}

void ClientSession::BindPacketHandler(Tracked& owner, std::span<const PacketHandler> handlers) {
    std::lock_guard lock(_filterLock);
    for (const PacketHandler& handler : handlers) {
        std::shared_ptr<const Binding>& binding = _packetFunctions[handler.info.packetType];
        // The first owner keeps a packet type for as long as it lives; later ones are passed over.
        if (binding && binding->owner) continue;
        binding = std::make_shared<Binding>(Binding{handler, &owner});
        _packetFilter[handler.info.packetType] = {handler.decode, handler.info.mark};
    }
}

void ClientSession::UnbindPacketHandler(std::span<const PacketHandler> handlers) {
    std::lock_guard lock(_filterLock);
    for (const PacketHandler& handler : handlers) {
        _packetFunctions.erase(handler.info.packetType);
        // The mark stays, so a packet that unlocks still does so when nobody handles it.
        _packetFilter[handler.info.packetType].decode = nullptr;
    }
}

void ClientSession::PacketProcessing() {
    while (std::optional<Arrival> arrival = _packetQueue.Pop()) {
        bool isCutOff = _arrivedBytes > MostArrivedBytes;
        // News of the connection is handled even when packets are dropped, or _resultsDue would
        // never get back to 0.
        if (!isCutOff || arrival->kind != Arrival::Kind::Packet) Handle(*arrival);
    }
    _arrivedBytes = 0;
}

void ClientSession::OnConnected(bool success) {
    // A new connection must not be cut off for what the former one sent.
    _arrivedBytes = 0;
    _packetQueue.Push({success ? Arrival::Kind::Connected : Arrival::Kind::NotConnected});
}

void ClientSession::OnFrame(std::string_view frame) {
    // Added before the test, so the sum stays above the limit and PacketProcessing drops what
    // waits.
    _arrivedBytes += BytesPerPacket + frame.size();
    if (_arrivedBytes > MostArrivedBytes) throw std::length_error("more arrives than can be handled");
    ePacketId id = PacketHeader::Read(frame).id;
    Filter filter = FilterOf(id);
    Arrival arrival{Arrival::Kind::Packet, id, filter.mark};
    try {
        // A packet without a handler is queued undecoded, as it may still answer a request or
        // lower the lock.
        if (filter.decode) arrival.packet = filter.decode(frame.substr(PacketHeader::HEADER_SIZE));
    } catch (const DataError& failure) {
        throw DataError(Format("the body of {0} does not decode: {1}", id, failure.what()));
    }
    _packetQueue.Push(std::move(arrival));
}

void ClientSession::OnClosed() {
    _packetQueue.Push({Arrival::Kind::Closed});
}

ClientSession::Filter ClientSession::FilterOf(ePacketId id) {
    std::lock_guard lock(_filterLock);
    auto found = _packetFilter.find(id);
    return found == _packetFilter.end() ? Filter() : found->second;
}

void ClientSession::Handle(const Arrival& arrival) {
    switch (arrival.kind) {
        case Arrival::Kind::Packet:
            // Otherwise it is from a former connection: not for the next player or scene.
            if (_isOpen && _resultsDue == 0) HandlePacket(arrival);
            return;
        case Arrival::Kind::Connected:
        case Arrival::Kind::NotConnected:
            // Counted down even after Close, so that a later ConnectServer starts from the right
            // number.
            if (--_resultsDue == 0 && _isOpen) TellConnected(arrival.kind == Arrival::Kind::Connected);
            return;
        case Arrival::Kind::Closed:
            if (_requests.Clear()) _hasLostReplies = true;
            return TellClosed();
    }
}

void ClientSession::HandlePacket(const Arrival& arrival) {
    // A handler may throw, or handle further packets.
    struct Restore {
        std::optional<SentRequests::Request>& answered;
        // Must stand after the reference, from which it is initialized. A nested call thus gives
        // the outer handler its request back.
        std::optional<SentRequests::Request> outer = std::move(answered);
        ~Restore() { answered = std::move(outer); }
    } restore{_answered};
    _answered = _requests.OnReply(arrival.id, arrival.packet.get());
    // Done before the handler runs, so one that throws can't leave the lock raised.
    if (arrival.mark == ePacketMark::Unlock) _lock.Lower();
    if (arrival.packet) Dispatch(arrival.id, arrival.packet.get());
}

void ClientSession::TellConnected(bool success) {
    if (_type == eClientSessionType::game) return Tell(OnConnectedGame{success});
    if (!success) _chatSessionKey.clear();
    Tell(OnconnectedChat{success, _chatSessionKey});
}

void ClientSession::TellClosed() {
    _type == eClientSessionType::game ? Tell(OnDisconnectedGame()) : Tell(OnDisconnectedChat());
}

void ClientSession::Dispatch(ePacketId id, const void* packet) {
    auto found = _packetFunctions.find(id);
    if (found == _packetFunctions.end()) return;
    // A copy, since the handler may unbind itself while it runs.
    std::shared_ptr<const Binding> binding = found->second;
    if (binding->owner) binding->handler.call(*binding->owner, packet);
}

}
