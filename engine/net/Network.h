#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/base/Module.h"
#include "engine/net/Connection.h"

namespace engine {

// Listens for clients for as long as it lives. The connections that it has accepted outlive it.
class Server {
public:
    // Takes ownership of a new connection and returns its listener. Without a listener the connection is closed. Runs
    // on the network thread.
    using Accept = std::function<ConnectionListener*(std::unique_ptr<Connection>)>;

    virtual ~Server() = default;
    virtual int Port() const = 0;
};

// Creates connections: TcpNetwork, or MemoryNetwork in tests. It outlives all of them.
class Network : public Module<Network> {
public:
    virtual ~Network() = default;

    virtual std::unique_ptr<ClientConnection> NewClient(const Framing& framing, ConnectionListener& listener) = 0;
    // Port 0 picks a free one. Logs and returns null when the address cannot be bound.
    virtual std::unique_ptr<Server> Listen(const std::string& address, int port, const Framing& framing,
                                           Server::Accept accept) = 0;
};

}
