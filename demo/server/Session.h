#pragma once

#include <functional>
#include <memory>
#include <mutex>
#include <set>
#include <string>
#include <string_view>

#include "client/wire/PacketData.h"
#include "demo/server/Realm.h"
#include "engine/net/Connection.h"

namespace vanta::demo {

// How the server behaves. It may change while players are there.
struct Conditions {
    bool isUnderMaintenance = false;
    // Above 0, whoever chooses a server group gets this place in a queue, and is let in when it is 0 again.
    int32_t queueLength = 0;
    // Requests that are heard and never answered.
    std::set<ePacketId> ignored;
    // Requests at which the server hangs up, once for each.
    std::set<ePacketId> hangsUpAt;
    // Hears every frame, on the network thread.
    std::function<void(std::string_view frame)> overhear;
};

// What all sessions of a server have in common.
struct Shared {
    // Over all that follows, and over the sessions.
    std::mutex lock;
    Realm realm;
    Conditions conditions;
    Endpoint chatServer;
    bool isClosing = false;
};

// The server's end of one connection. A request whose body does not decode ends it.
class Session : public ConnectionListener {
public:
    Session(Shared& shared, std::unique_ptr<Connection> connection)
        : _shared(shared), _connection(std::move(connection)) {}

    // Whoever calls these holds the lock.
    template <Packet T>
    void Send(const T& packet) {
        _frame.Serialize(packet);
        SendBytes(std::string(_frame.GetBuffers()));
    }
    void SendBytes(std::string bytes);
    void Close() { _connection->Close(); }
    bool HasEnded() const { return _hasEnded; }
    virtual void OnConditionsChanged() {}

    // Before it is destroyed, without the lock: from then on the network thread leaves it alone.
    void Detach() { _connection.reset(); }

protected:
    virtual void Handle(ePacketId id, std::string_view body) = 0;

    // Calls the one of the functions that takes the request of this id; false if there is none.
    template <class Self, class... Requests>
    bool Dispatch(ePacketId id, std::string_view body, void (Self::*... answers)(const Requests&)) {
        auto& self = static_cast<Self&>(*this);
        return ((id == Requests::Info.packetType && ((self.*answers)(DataProtoModel::Read<Requests>(body)), true)) ||
                ...);
    }

    Shared& _shared;

private:
    void OnConnected(bool) override {}
    void OnFrame(std::string_view frame) override;
    void OnClosed() override;

    std::unique_ptr<Connection> _connection;
    PacketData _frame;
    bool _hasEnded = false;
};

}
