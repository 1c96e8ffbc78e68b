#pragma once

#include <array>
#include <cstdint>
#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Random.h"
#include "engine/net/Latency.h"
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
    // Nothing arrives until the stall is over.
    bool IsStalled();

    bool refusesConnects = false;
    // Clients receive nothing, while the servers still think them connected and hear them: what a phone sees that loses
    // its network. What was sent to them arrives once this ends, unless the connection is cut before.
    bool isDeaf = false;
    // In real time. It may be changed at any time, for what is sent from then on.
    Latency delay;
    // Decides on jitter and stalls.
    Random random{1};

private:
    class Channel;
    class MemoryConnection;
    class MemoryServer;
    enum class End { Client, Server };

    struct Parcel {
        int64_t frame;
        double arrival;
        End to;
        std::function<void()> arrive;
    };

    void Carry(End to, std::function<void()> arrive);
    void Deliver();
    double Now();
    void Accept(Channel& client, const std::string& address, int port);

    std::deque<Parcel> _underWay;
    // The latest one at each end, which nothing overtakes.
    std::array<double, 2> _arrivals{};
    double _stallBegin = 0;
    double _stallEnd = 0;
    double _now = 0;
    double _realTime = 0;
    std::map<int, MemoryServer*> _servers;
    std::vector<std::weak_ptr<Channel>> _accepted;
    Subscription _delivery;
};

}
