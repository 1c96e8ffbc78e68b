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

// How the server behaves. It may change while players are connected.
struct Conditions {
    bool isUnderMaintenance = false;
    // Above 0, whoever chooses a server group gets this position in a queue, and is let in when it is 0 again.
    int32_t queueLength = 0;
    // Requests that are received and never answered.
    std::set<ePacketId> ignored;
    // Requests on which the server disconnects, once for each.
    std::set<ePacketId> hangsUpAt;
    // Receives every frame, on the network thread.
    std::function<void(std::string_view frame)> overhear;
};

// What all sessions of a server have in common.
struct Shared {
    // Guards the members below, and the sessions.
    std::mutex lock;
    Realm realm;
    Conditions conditions;
    Endpoint chatServer;
    bool isClosing = false;
};

// The server's end of one connection. A request whose body does not decode closes it.
class Session : public ConnectionListener {
public:
    Session(Shared& shared, std::unique_ptr<Connection> connection)
        : _shared(shared), _connection(std::move(connection)) {}

    // The caller must hold the lock.
    template <Packet T>
    void Send(const T& packet) {
        _frame.Serialize(packet);
        SendBytes(std::string(_frame.GetBuffers()));
    }
    void SendBytes(std::string bytes);
    void Close() { _connection->Close(); }
    bool HasEnded() const { return _hasEnded; }
    virtual void OnConditionsChanged() {}

    // Call before destroying it, without the lock: afterwards the network thread no longer touches it.
    void Detach() { _connection.reset(); }

protected:
    virtual void Handle(ePacketId id, std::string_view body) = 0;

    // Calls the handler that takes this id's request; false if there is none.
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
