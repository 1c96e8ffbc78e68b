/*
 * Wraps the client's connections to an in-memory network, so that a tool can watch the frames and
 * slip in its own. A Line is both the connection that the client holds and the listener of the
 * real connection beneath it: calls go down through it, events come back up. Each Line enters
 * itself in the tap's list when it is made and leaves it when it is destroyed. It keeps a
 * reference to the tap, so the tap has to outlive its connections.
 */
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/net/MemoryNetwork.h"

namespace engine {

// Stands before the network of the sample's servers, for the client alone, and sees what goes to and fro. Create it
// after the servers.
class NetworkTap : public Network {
public:
    explicit NetworkTap(MemoryNetwork& servers) : _servers(servers) {}

    // Frames that have left, and those that the client has received.
    std::function<void(std::string_view frame)> onSent;
    // Called after the client's listener has handled the frame. Injected frames go straight to the
    // listener and are not reported here.
    std::function<void(std::string_view frame)> onReceived;

    // On each connection, as if the server had sent it.
    void Inject(std::string_view frame) {
        // Walks a copy, because a listener that opens a connection in answer to the frame adds to
        // _lines, which would invalidate the loop.
        for (Line* line : std::vector(_lines)) {
            if (line->IsConnected()) line->listener.OnFrame(frame);
        }
    }

    std::unique_ptr<ClientConnection> NewClient(const Framing& framing, ConnectionListener& listener) override {
        return std::make_unique<Line>(*this, framing, listener);
    }
    std::unique_ptr<Server> Listen(const std::string& address, int port, const Framing& framing,
                                   Server::Accept accept) override {
        return _servers.Listen(address, port, framing, std::move(accept));
    }

private:
    class Line : public ClientConnection, private ConnectionListener {
    public:
        Line(NetworkTap& tap, const Framing& framing, ConnectionListener& listener)
            : listener(listener), _tap(tap), _connection(tap._servers.NewClient(framing, *this)) {
            _tap._lines.push_back(this);
        }
        ~Line() override { std::erase(_tap._lines, this); }

        ConnectionListener& listener;

        void Connect(const std::string& address, int port) override { _connection->Connect(address, port); }
        bool Send(std::string_view bytes, std::function<void()> sent) override {
            // Copied first, so that onSent gets the frame as it was passed in, even if the
            // caller's buffer changes during the send.
            std::string frame(bytes);
            bool isSent = _connection->Send(bytes, std::move(sent));
            if (isSent && _tap.onSent) _tap.onSent(frame);
            return isSent;
        }
        void Close() override { _connection->Close(); }
        bool IsConnected() const override { return _connection->IsConnected(); }
        Endpoint Peer() const override { return _connection->Peer(); }

    private:
        void OnConnected(bool success) override { listener.OnConnected(success); }
        void OnFrame(std::string_view frame) override {
            listener.OnFrame(frame);
            if (_tap.onReceived) _tap.onReceived(frame);
        }
        void OnClosed() override { listener.OnClosed(); }

        NetworkTap& _tap;
        std::unique_ptr<ClientConnection> _connection;
    };

    MemoryNetwork& _servers;
    std::vector<Line*> _lines;
};

}
