#include "demo/server/DemoServer.h"

#include <stdexcept>

#include "demo/server/ChatSession.h"
#include "demo/server/GameSession.h"

namespace vanta::demo {

DemoServer::DemoServer(int port, int chatPort, const std::string& accountsFile) {
    if (!accountsFile.empty()) _shared.realm.KeepIn(accountsFile);
    Open<ChatSession>(_chatDoor, chatPort);
    _shared.chatServer = {Address, ChatPort()};
    Open<GameSession>(_gameDoor, port);
}

DemoServer::~DemoServer() {
    Close();
}

void DemoServer::Change(const std::function<void(Conditions&)>& change) {
    {
        std::lock_guard lock(_shared.lock);
        change(_shared.conditions);
    }
    ForEachSession(eClientSessionType::game, &Session::OnConditionsChanged);
}

void DemoServer::SendBytes(const std::string& bytes, eClientSessionType server) {
    ForEachSession(server, [&](Session& session) { session.SendBytes(bytes); });
}

void DemoServer::Disconnect(eClientSessionType server) {
    ForEachSession(server, &Session::Close);
}

template <class T>
void DemoServer::Open(Door& door, int port) {
    door.server = Network::Instance().Listen(Address, port, PacketFraming, [this, &door](auto connection) {
        std::lock_guard lock(_shared.lock);
        std::erase_if(door.sessions, [](const auto& session) { return session->HasEnded(); });
        return door.sessions.emplace_back(std::make_unique<T>(_shared, std::move(connection))).get();
    });
    if (door.server) return;
    Close();
    throw std::runtime_error("the demo server cannot have the port " + std::to_string(port));
}

void DemoServer::Close() {
    {
        std::lock_guard lock(_shared.lock);
        _shared.isClosing = true;
    }
    for (Door* door : {&_gameDoor, &_chatDoor}) {
        door->server.reset();
        for (const auto& session : door->sessions) session->Detach();
    }
}

void DemoServer::ForEachSession(eClientSessionType server, const std::function<void(Session&)>& visit) {
    std::lock_guard lock(_shared.lock);
    Door& door = server == eClientSessionType::game ? _gameDoor : _chatDoor;
    for (const auto& session : door.sessions) visit(*session);
}

}
