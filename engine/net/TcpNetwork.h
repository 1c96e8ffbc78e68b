#pragma once

#include <chrono>
#include <memory>

#include "engine/net/Network.h"

namespace engine {

// Connections over TCP. One thread serves all of them, so no two listener callbacks ever run at the same time.
class TcpNetwork : public Network {
public:
    // A connection ends so long after the last sign of the other side, be it only an acknowledgement.
    explicit TcpNetwork(std::chrono::seconds longestSilence = std::chrono::seconds(20));
    ~TcpNetwork() override;

    std::unique_ptr<ClientConnection> NewClient(const Framing& framing, ConnectionListener& listener) override;
    std::unique_ptr<Server> Listen(const std::string& address, int port, const Framing& framing,
                                   Server::Accept accept) override;

    struct Thread;

private:
    std::unique_ptr<Thread> _thread;
};

}
