#pragma once

#include <atomic>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "client/protocol/enums/Packet.h"
#include "client/wire/PacketData.h"
#include "engine/base/ConcurrentQueue.h"
#include "engine/net/Connection.h"

namespace vanta::demo {

class Player;
class Session;

// What the network's thread passes on: a new session, a frame from one, or, without either, its end.
struct Arrival {
    Session* from = nullptr;
    std::unique_ptr<Session> newcomer;
    std::optional<std::string> frame;
};

// The server's end of one connection. What is sent on it leaves with Flush.
class Session : public ConnectionListener {
public:
    Session(eClientSessionType server, ConcurrentQueue<Arrival>& arrivals, std::unique_ptr<Connection> connection)
        : server(server), _arrivals(arrivals), _connection(std::move(connection)) {}

    // The one of the two servers that it is connected to.
    const eClientSessionType server;
    // Who has signed in on it, or null.
    Player* player = nullptr;

    template <Packet T>
    void Send(const T& packet) {
        _frame.Serialize(packet);
        SendBytes(_frame.GetBuffers());
    }
    // They need not form valid frames.
    void SendBytes(std::string_view bytes) { _outgoing += bytes; }
    void Flush();
    void Discard() { _outgoing.clear(); }
    // Call it for each frame that has been taken from the queue.
    void OnTaken(const std::string& frame);
    // Sends what is pending, then disconnects. Frames that are still queued are to be ignored.
    void Close();
    bool IsClosed() const { return _isClosed; }

private:
    void OnConnected(bool) override {}
    void OnFrame(std::string_view frame) override;
    void OnClosed() override { _arrivals.Push({.from = this}); }

    ConcurrentQueue<Arrival>& _arrivals;
    std::atomic<size_t> _queuedBytes = 0;
    PacketData _frame;
    std::string _outgoing;
    std::atomic<bool> _isClosed = false;
    // Destroyed first: from then on the network's thread no longer touches the session.
    std::unique_ptr<Connection> _connection;
};

}
