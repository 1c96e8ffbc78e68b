#pragma once

#include <cstdint>
#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <vector>

#include "engine/base/Event.h"
#include "engine/net/Network.h"

namespace engine {

// Connections between client and server in one process, for tests. Whatever is sent arrives in the next frame at the
// earliest, so a reply comes in the second frame after its request. Listeners are called on the main thread.
class MemoryNetwork : public Network {
public:
    MemoryNetwork();
    ~MemoryNetwork() override;

    std::unique_ptr<ClientConnection> NewClient(const Framing& framing, ConnectionListener& listener) override;
    // The address does not matter, only the port.
    std::unique_ptr<Server> Listen(const std::string& address, int port, const Framing& framing,
                                   Server::Accept accept) override;

    // Drops all connections and the data in flight.
    void Cut();

    bool refusesConnects = false;
    // Clients receive nothing, while the servers still think them connected and hear them: what a phone sees that loses
    // its network. What was sent to them arrives once this ends, unless the connection is cut before.
    bool isDeaf = false;
    // The simulated latency, in seconds of real time. It may be changed at any time.
    double delay = 0;

private:
    class Channel;
    class MemoryConnection;
    class MemoryServer;
    enum class End { Client, Server };

    struct Parcel {
        int64_t frame;
        double time;
        End to;
        std::function<void()> arrive;
    };

    void Carry(End to, std::function<void()> arrive);
    void Deliver();
    void Accept(Channel& client, const std::string& address, int port);

    std::deque<Parcel> _underWay;
    std::map<int, MemoryServer*> _servers;
    std::vector<std::weak_ptr<Channel>> _accepted;
    Subscription _delivery;
};

}
