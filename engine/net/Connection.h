#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

#include "engine/base/Framing.h"

namespace engine {

// What the owner of a connection hears of it, one call after the other, on the network thread. What a call throws is
// logged and ends the connection.
class ConnectionListener {
public:
    virtual ~ConnectionListener() = default;

    // The result of a connect, exactly one for each.
    virtual void OnConnected(bool success) = 0;
    // A whole frame, header included, for the time of the call.
    virtual void OnFrame(std::string_view frame) = 0;
    // Once for each connection that stood, whichever side closed it.
    virtual void OnClosed() = 0;
};

struct Endpoint {
    std::string address;
    int port = 0;
};

// One end of a connection. Destroying it closes it without a word to the listener; it waits for a call that is running
// on the network thread, so hold no lock then that the listener takes.
class Connection {
public:
    virtual ~Connection() = default;

    // Sends all bytes behind those of earlier calls. They must stay as they are until `sent` comes, which it does in
    // any case and exactly once, inside this call or later on the network thread. False when there is no connection to
    // take them.
    virtual bool Send(std::string_view bytes, std::function<void()> sent = {}) = 0;
    // What was sent before still goes out as far as the other side takes it without delay.
    virtual void Close() = 0;
    virtual bool IsConnected() const = 0;
    // Where the other end is, or was last.
    virtual Endpoint Peer() const = 0;
};

class ClientConnection : public Connection {
public:
    // Connects to a numeric address, as often as needed. An earlier connection or attempt ends first, with its notice.
    // No other thread may use the connection meanwhile.
    virtual void Connect(const std::string& address, int port) = 0;
};

}
