#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "demo/server/Session.h"
#include "engine/net/Network.h"

namespace vanta::demo {

// A game server and its chat server, to play against on one machine and to test against. They listen on the network
// that is running: on loopback with TCP, or in-process.
class DemoServer {
public:
    static constexpr const char* Address = "127.0.0.1";

    // Port 0 picks a free one. The accounts are kept in the file, if there is one. Throws if a port cannot be bound, or
    // the file is corrupt.
    explicit DemoServer(int port = 0, int chatPort = 0, const std::string& accountsFile = {});
    ~DemoServer();

    int Port() const { return _gameDoor.server->Port(); }
    int ChatPort() const { return _chatDoor.server->Port(); }

    void Change(const std::function<void(Conditions&)>& change);

    // These apply to all clients of one of the two servers.
    template <Packet T>
    void Notify(const T& notice, eClientSessionType server = eClientSessionType::game) {
        ForEachSession(server, [&](Session& session) { session.Send(notice); });
    }
    // Raw bytes, which need not form valid frames.
    void SendBytes(const std::string& bytes, eClientSessionType server = eClientSessionType::game);
    void Disconnect(eClientSessionType server = eClientSessionType::game);

private:
    struct Door {
        std::unique_ptr<Server> server;
        std::vector<std::unique_ptr<Session>> sessions;
    };

    template <class T>
    void Open(Door& door, int port);
    void Close();
    void ForEachSession(eClientSessionType server, const std::function<void(Session&)>& visit);

    Shared _shared;
    Door _chatDoor;
    Door _gameDoor;
};

}
