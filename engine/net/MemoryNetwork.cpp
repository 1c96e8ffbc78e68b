/*
 * Simulates a network by queueing closures. Carry puts each connect, opening, piece of data and
 * close into `_underWay` with an arrival time, and Deliver runs those that are due in a later
 * frame. A MemoryConnection is what users hold; behind it is a Channel for each connect, and
 * Accept joins a client's channel to a new one at the server. Both share a pointer to the
 * listener, which the connection empties when it is destroyed, so that channels still referenced
 * by queued steps call nobody.
 */
#include "engine/net/MemoryNetwork.h"

#include <algorithm>
#include <utility>

#include <asio/ip/address.hpp>

#include "engine/base/Answers.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/net/FrameReader.h"
#include "engine/object/FrameLoop.h"

namespace engine {
namespace {

constexpr int FirstFreePort = 1024;
constexpr float MostSecondsBetweenStalls = 60;

}

// One end of a connection, from its connect to its close.
class MemoryNetwork::Channel : public std::enable_shared_from_this<Channel> {
public:
    // Empty once nobody wants to hear any more.
    using Listener = std::shared_ptr<ConnectionListener*>;

    Channel(MemoryNetwork& network, End end, const Framing& framing, Listener listener)
        : _network(network), _end(end), _reader(framing), _listener(std::move(listener)) {}

    bool IsOpen() const { return _stage == Stage::Open; }

    void Connect(const std::string& address, int port) {
        _network.Carry(End::Server, [self = shared_from_this(), address, port] {
            // The client may have closed or connected anew in the meantime; its channel has then
            // ended and the server never hears of it.
            if (self->_stage == Stage::Connecting) self->_network.Accept(*self, address, port);
        });
    }

    // The server's end is open at once, the client's when it hears of it.
    void Join(Channel& client) {
        _stage = Stage::Open;
        // Both ends must be linked before CarryToPeer, which does nothing without a peer.
        _peer = client.weak_from_this();
        client._peer = weak_from_this();
        CarryToPeer(&Channel::Open);
    }

    void Send(std::string_view bytes) {
        // Copied, because the caller may reuse its bytes as soon as `sent` is called, long before
        // they arrive.
        CarryToPeer([bytes = std::string(bytes)](Channel& peer) { peer.Receive(bytes); });
    }

    void Close() {
        // Only the first call has an effect, which also stops the two ends from closing each other
        // in turns. The previous stage decides whether the listener hears of a failed connect or
        // of a close.
        Stage ended = std::exchange(_stage, Stage::Ended);
        if (ended == Stage::Ended) return;
        Answers::Post([self = shared_from_this(), ended] { self->TellEnd(ended); });
        CarryToPeer(&Channel::Close);
    }

    void CloseBoth() {
        // Close alone would leave the peer open until the news arrives. Here both end now, so data
        // under way in either direction is ignored on arrival.
        Close();
        if (auto peer = _peer.lock()) peer->Close();
    }

private:
    enum class Stage { Connecting, Open, Ended };

    // What `step` throws ends the connection.
    void CarryToPeer(std::function<void(Channel&)> step) {
        auto peer = _peer.lock();
        if (!peer) return;
        // Holding the peer strongly keeps the channel until the step has run, even if its
        // connection is destroyed first.
        _network.Carry(peer->_end, [peer, step = std::move(step)] {
            try {
                step(*peer);
            } catch (...) {
                Log::CurrentException("a connection");
                peer->Close();
            }
        });
    }

    void Open() {
        if (_stage != Stage::Connecting) return;
        _stage = Stage::Open;
        if (*_listener) (*_listener)->OnConnected(true);
    }

    void Receive(std::string_view bytes) {
        // Bytes that exceed the room go in by pieces: of 100 KiB, a new reader takes 64 and then
        // 36. The stage is checked each time, as a callback may have closed the channel.
        while (_stage == Stage::Open && !bytes.empty()) {
            std::span<char> room = _reader.Room();
            size_t count = bytes.copy(room.data(), room.size());
            bytes.remove_prefix(count);
            _reader.Add(count);
            TellFrames();
        }
    }

    void TellFrames() {
        // OnFrame may close or even destroy the connection. Either ends the stage, so the
        // listener, which may be empty by then, is not called again.
        while (_stage == Stage::Open) {
            std::string_view frame = _reader.Next();
            if (frame.empty()) return;
            (*_listener)->OnFrame(frame);
        }
    }

    void TellEnd(Stage ended) {
        if (!*_listener) return;
        if (ended == Stage::Open) {
            (*_listener)->OnClosed();
        } else {
            (*_listener)->OnConnected(false);
        }
    }

    MemoryNetwork& _network;
    const End _end;
    FrameReader _reader;
    Listener _listener;
    // Weak, as two ends holding each other would never be freed.
    std::weak_ptr<Channel> _peer;
    Stage _stage = Stage::Connecting;
};

class MemoryNetwork::MemoryServer : public Server {
public:
    MemoryServer(MemoryNetwork& network, int port, const Framing& framing, Accept accept)
        : framing(framing), accept(std::move(accept)), _network(network), _port(port) {
        // Listen has checked that the port is free. Otherwise this would replace another server's
        // entry, and the destructor would erase it.
        _network._servers[port] = this;
    }
    ~MemoryServer() override { _network._servers.erase(_port); }

    int Port() const override { return _port; }

    const Framing framing;
    const Accept accept;

private:
    MemoryNetwork& _network;
    int _port;
};

class MemoryNetwork::MemoryConnection : public ClientConnection {
public:
    MemoryConnection(MemoryNetwork& network, const Framing& framing, Channel::Listener listener,
                     std::shared_ptr<Channel> channel = nullptr)
        : _network(network), _framing(framing), _listener(std::move(listener)), _channel(std::move(channel)) {}

    ~MemoryConnection() override {
        *_listener = nullptr;
        // The listener is emptied first, so this end closes silently while the peer is still told.
        Close();
    }

    void Connect(const std::string& address, int port) override {
        Close();
        _peer = {address, port};
        // Each attempt gets a new channel and thus an empty frame reader. Late data of an earlier
        // connection goes to the old channel, which has ended and ignores it.
        _channel = std::make_shared<Channel>(_network, End::Client, _framing, _listener);
        _channel->Connect(address, port);
    }

    bool Send(std::string_view bytes, std::function<void()> sent) override {
        bool connected = IsConnected();
        if (connected) _channel->Send(bytes);
        // The channel has made its copy, so the bytes are released at once, also when nothing was
        // sent.
        if (sent) sent();
        return connected;
    }

    void Close() override {
        if (_channel) _channel->Close();
    }

    bool IsConnected() const override { return _channel && _channel->IsOpen(); }
    Endpoint Peer() const override { return _peer; }

private:
    MemoryNetwork& _network;
    Framing _framing;
    Channel::Listener _listener;
    std::shared_ptr<Channel> _channel;
    // A client has no address.
    Endpoint _peer;
};

MemoryNetwork::MemoryNetwork() : _delivery(FrameLoop::At(Phase::Answers).Subscribe([this] { Deliver(); })) {}
MemoryNetwork::~MemoryNetwork() = default;

std::unique_ptr<ClientConnection> MemoryNetwork::NewClient(const Framing& framing, ConnectionListener& listener) {
    return std::make_unique<MemoryConnection>(*this, framing, std::make_shared<ConnectionListener*>(&listener));
}

std::unique_ptr<Server> MemoryNetwork::Listen(const std::string&, int port, const Framing& framing,
                                              Server::Accept accept) {
    // The map is sorted by port, so this is one above the highest: with 1024 and 8080 taken, 8081.
    if (port == 0) port = _servers.empty() ? FirstFreePort : _servers.rbegin()->first + 1;
    if (_servers.contains(port)) {
        Log::Error("port " + std::to_string(port) + " is taken");
        return nullptr;
    }
    return std::make_unique<MemoryServer>(*this, port, framing, std::move(accept));
}

void MemoryNetwork::Cut() {
    for (const auto& accepted : std::exchange(_accepted, {})) {
        if (auto channel = accepted.lock()) channel->CloseBoth();
    }
}

bool MemoryNetwork::IsStalled() {
    if (delay.longestStall <= 0) return false;
    // Once a stall is over, the next one is drawn. With a longest stall of 7 s, at 100 s it may be
    // set to last from 120 to 125. The call to Now also refreshes `_now`, which the lines below
    // use.
    if (Now() >= _stallEnd) {
        _stallBegin = _now + random.Between(0.0f, MostSecondsBetweenStalls);
        _stallEnd = _stallBegin + random.Between(0.0f, delay.longestStall);
    }
    return _now >= _stallBegin;
}

void MemoryNetwork::Carry(End to, std::function<void()> arrive) {
    double& latest = _arrivals[static_cast<size_t>(to)];
    // The maximum keeps the order for each end. If the latest parcel arrives at 5.8 and a new one
    // draws 5.4, the new one arrives at 5.8 too and stays behind it in the queue.
    latest = std::max(latest, Now() + random.Between(delay.least, delay.most));
    _underWay.push_back({Clock::Frame(), latest, to, std::move(arrive)});
}

void MemoryNetwork::Deliver() {
    // Everything is evaluated anew after each parcel, since its step may send, close or change the
    // settings. What it sends bears the current frame, so it waits and the loop ends.
    while (!IsStalled()) {
        auto next = std::ranges::find_if(_underWay, [this, now = Now()](const Parcel& parcel) {
            // Only equal frames count: the clocks begin anew with each run.
            return parcel.arrival <= now && parcel.frame != Clock::Frame() && !(isDeaf && parcel.to == End::Client);
        });
        if (next == _underWay.end()) return;
        // Taken out before the call, because the step may add to the deque and so invalidate the
        // iterator.
        auto arrive = std::move(next->arrive);
        _underWay.erase(next);
        arrive();
    }
}

// Real time, but it never falls back when another run begins.
double MemoryNetwork::Now() {
    double realTime = Clock::RealTime();
    // If the clock falls from 50 to 2, the difference of -48 counts as 0; going on to 2.5 then
    // adds 0.5.
    _now += std::max(0.0, realTime - std::exchange(_realTime, realTime));
    return _now;
}

void MemoryNetwork::Accept(Channel& client, const std::string& address, int port) {
    std::error_code noAddress;
    // Parsed only to refuse what is not an IP address, such as a host name. Closing a client that
    // is still connecting tells it that the connect failed.
    asio::ip::make_address(address, noAddress);
    auto server = _servers.find(port);
    if (noAddress || refusesConnects || server == _servers.end()) return client.Close();

    // Copies, as the server may go while it accepts.
    Framing framing = server->second->framing;
    Server::Accept accept = server->second->accept;
    // Empty at first, because the connection must exist before `accept` can return its listener.
    auto listener = std::make_shared<ConnectionListener*>(nullptr);
    auto channel = std::make_shared<Channel>(*this, End::Server, framing, listener);
    std::erase_if(_accepted, [](const auto& accepted) { return accepted.expired(); });
    _accepted.push_back(channel);
    // Joined before `accept` runs, so the server can already send from within it. The client still
    // hears of the opening first, as that was carried earlier.
    channel->Join(client);
    *listener = accept(std::make_unique<MemoryConnection>(*this, framing, listener, channel));
    // Without a listener the server declines. The client is told of a connection and then of its
    // close.
    if (!*listener) channel->Close();
}

}
