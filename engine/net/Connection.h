#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

#include "engine/base/Framing.h"

namespace engine {

// The callbacks of a connection, called one at a time on the network thread. An exception from one is logged and closes
// the connection.
class ConnectionListener {
public:
    virtual ~ConnectionListener() = default;

    // The result of a connect, exactly one for each.
    virtual void OnConnected(bool success) = 0;
    // A whole frame, header included, valid only during the call.
    virtual void OnFrame(std::string_view frame) = 0;
    // Once for each connection that was established, whichever side closed it.
    virtual void OnClosed() = 0;
};

struct Endpoint {
    std::string address;
    int port = 0;
};

// One end of a connection. Destroying it closes it without notifying the listener; it waits for a callback that is
// running on the network thread, so hold no lock then that the listener takes.
class Connection {
public:
    virtual ~Connection() = default;

    // Sends all bytes, after those of earlier calls. They must stay valid and unchanged until `sent` is called, which
    // always happens exactly once, inside this call or later on the network thread. False when not connected.
    virtual bool Send(std::string_view bytes, std::function<void()> sent = {}) = 0;
    // Data that was already sent is flushed, as far as that is possible without blocking.
    virtual void Close() = 0;
    virtual bool IsConnected() const = 0;
    // The current or last remote endpoint.
    virtual Endpoint Peer() const = 0;
};

class ClientConnection : public Connection {
public:
    // Connects to an IP address; may be called repeatedly. An earlier connection or attempt ends first, and the
    // listener is notified of that. No other thread may use the connection meanwhile.
    virtual void Connect(const std::string& address, int port) = 0;
};

}
