#pragma once

#include <memory>
#include <optional>
#include <string>

#include "demo/server/Requests.h"
#include "demo/server/SaveFile.h"
#include "demo/server/World.h"
#include "engine/base/ConcurrentQueue.h"
#include "engine/net/Network.h"

namespace vanta::demo {

// A game server and its chat server, to play against on one machine and to test against. They listen on the network
// that is running: on loopback with TCP, or in-process. Everything happens in Step, on the caller's thread; the
// network's thread only queues what arrives.
class DemoServer {
public:
    static constexpr const char* Address = "127.0.0.1";

    // Port 0 picks a free one. The characters are kept in the file, if one is named. Throws if a port cannot be bound,
    // the file is damaged, or there are no tables.
    explicit DemoServer(int port = 0, int chatPort = 0, std::string saveFile = {});
    ~DemoServer();

    World world;

    // Handles the requests that have come, up to a limit, then lets the world go on.
    void Step();
    // Sends the notices of what was changed between the steps. A request that is refused would discard them.
    void Flush();

    int Port() const { return _gameDoor->Port(); }
    int ChatPort() const { return _chatDoor->Port(); }

    // These apply to all clients of one of the two servers, at once.
    template <Packet T>
    void Notify(const T& notice, eClientSessionType server = eClientSessionType::game) {
        ForEachSession(server, [&](Session& session) { session.Send(notice); });
    }
    // Raw bytes, which need not form valid frames.
    void SendBytes(const std::string& bytes, eClientSessionType server = eClientSessionType::game);
    void Disconnect(eClientSessionType server = eClientSessionType::game);

private:
    std::unique_ptr<Server> Open(eClientSessionType server, int port);
    void ForEachSession(eClientSessionType server, const std::function<void(Session&)>& visit);
    void Take(Arrival arrival);
    void HandleFrame(Session& session, std::string_view frame);
    void HandleRequest(Session& session, const Request& request, std::string_view body);
    void ForgetDeletedAccounts();
    void RunTicks();
    void SaveChanges();

    SaveFile _file;
    // When the real time began, as read in the first step. The world goes on from there, whatever becomes of the
    // device's date.
    std::optional<DateTime> _startDate;
    DateTime _lastSave;
    ConcurrentQueue<Arrival> _arrivals;
    std::unique_ptr<Server> _chatDoor;
    std::unique_ptr<Server> _gameDoor;
};

}
