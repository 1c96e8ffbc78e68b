#include "demo/tools/outage/FragileNetwork.h"

#include "client/wire/PacketHeader.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/object/FrameLoop.h"

namespace vanta {

class FragileNetwork::Line : public ClientConnection, private ConnectionListener {
public:
    Line(FragileNetwork& network, const Framing& framing, ConnectionListener& listener)
        : _network(network), _listener(listener), _connection(network._servers.NewClient(framing, *this)) {}

    void Connect(const std::string& address, int port) override { _connection->Connect(address, port); }
    bool Send(std::string_view bytes, std::function<void()> sent) override {
        ePacketId id = PacketHeader::Read(bytes).id;
        bool isSent = _connection->Send(bytes, std::move(sent));
        if (isSent) _network.OnSent(id);
        return isSent;
    }
    void Close() override { _connection->Close(); }
    bool IsConnected() const override { return _connection->IsConnected(); }
    Endpoint Peer() const override { return _connection->Peer(); }

private:
    void OnConnected(bool success) override { _listener.OnConnected(success); }
    void OnFrame(std::string_view frame) override {
        _listener.OnFrame(frame);
        _network.OnReceived(PacketHeader::Read(frame).id);
    }
    void OnClosed() override { _listener.OnClosed(); }

    FragileNetwork& _network;
    ConnectionListener& _listener;
    std::unique_ptr<ClientConnection> _connection;
};

FragileNetwork::FragileNetwork(MemoryNetwork& servers, int moment)
    : _servers(servers), _moment(moment), _frames(FrameLoop::At(Phase::Answers).Subscribe([this] {
          if (_delayed && Clock::Frame() != _delayed->frame) CutAfter(std::exchange(_delayed, {})->what);
      })) {}

std::unique_ptr<ClientConnection> FragileNetwork::NewClient(const Framing& framing, ConnectionListener& listener) {
    return std::make_unique<Line>(*this, framing, listener);
}

std::unique_ptr<Server> FragileNetwork::Listen(const std::string& address, int port, const Framing& framing,
                                               Server::Accept accept) {
    return _servers.Listen(address, port, framing, std::move(accept));
}

void FragileNetwork::OnSent(ePacketId id) {
    if (IsMoment()) return CutAfter(Format("{0} has left", id));
    if (IsMoment()) _delayed = {Clock::Frame(), Format("{0} has been handled", id)};
}

void FragileNetwork::OnReceived(ePacketId id) {
    if (IsMoment()) CutAfter(Format("{0} has come", id));
}

void FragileNetwork::CutAfter(std::string what) {
    _cut = std::move(what);
    _servers.Cut();
}

}
