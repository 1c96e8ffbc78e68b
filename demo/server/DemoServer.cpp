#include "demo/server/DemoServer.h"

#include <stdexcept>

#include "demo/server/Tables.h"
#include "engine/base/DataError.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"

namespace vanta::demo {

DemoServer::DemoServer(int port, int chatPort, std::string saveFile) : _file(std::move(saveFile)) {
    Tables::All();
    world.realm = _file.Load();
    _chatDoor = Open(eClientSessionType::chat, chatPort);
    world.chatServer = {Address, ChatPort()};
    _gameDoor = Open(eClientSessionType::game, port);
}

// The network's thread may queue arrivals until the last session is gone.
DemoServer::~DemoServer() {
    _gameDoor.reset();
    _chatDoor.reset();
    _arrivals.TakeAll();
    world.sessions.clear();
}

void DemoServer::Step() {
    world.now = DateTime::Now();
    for (Arrival& arrival : _arrivals.TakeAll()) Take(std::move(arrival));
    for (const auto& work : Tick::All()) work(world);
    Flush();
}

void DemoServer::SendBytes(const std::string& bytes, eClientSessionType server) {
    ForEachSession(server, [&](Session& session) { session.SendBytes(bytes); });
}

void DemoServer::Disconnect(eClientSessionType server) {
    ForEachSession(server, &Session::Close);
}

std::unique_ptr<Server> DemoServer::Open(eClientSessionType server, int port) {
    auto door = Network::Instance().Listen(Address, port, PacketFraming, [this, server](auto connection) {
        auto session = std::make_unique<Session>(server, _arrivals, std::move(connection));
        Session* listener = session.get();
        _arrivals.Push({.from = listener, .newcomer = std::move(session)});
        return listener;
    });
    if (!door) throw std::runtime_error("the demo server cannot have the port " + std::to_string(port));
    return door;
}

void DemoServer::ForEachSession(eClientSessionType server, const std::function<void(Session&)>& visit) {
    for (const auto& session : world.sessions) {
        if (session->server == server) visit(*session);
    }
    Flush();
}

void DemoServer::Take(Arrival arrival) {
    if (arrival.newcomer) {
        world.sessions.push_back(std::move(arrival.newcomer));
    } else if (arrival.frame) {
        if (!arrival.from->IsClosed()) HandleFrame(*arrival.from, *arrival.frame);
        Flush();
    } else {
        std::erase_if(world.sessions, [&](const auto& session) { return session.get() == arrival.from; });
    }
}

void DemoServer::Flush() {
    for (const auto& session : world.sessions) session->Flush();
}

void DemoServer::HandleFrame(Session& session, std::string_view frame) {
    Conditions& conditions = world.conditions;
    if (conditions.overhear) conditions.overhear(frame);
    ePacketId id = PacketHeader::Read(frame).id;
    if (conditions.hangsUpAt.erase(id) > 0) return session.Close();
    if (conditions.ignored.contains(id)) return;

    if (const Request* request = Requests::Find(session.server, id)) {
        Result result = request->Check(session);
        if (result != Result::Success) return request->Refuse(session, result);
        return HandleRequest(session, *request, frame.substr(PacketHeader::HEADER_SIZE));
    }
    Log::Warning(Format("the demo server has no handler for {0}", id));
    if (const PacketInfo* packet = DataProtoModel::FindPacket(id)) Request::RefuseUnhandled(session, *packet);
}

void DemoServer::HandleRequest(Session& session, const Request& request, std::string_view body) {
    const Realm before = world.realm;
    Player* player = session.player;
    Player::Place place = player ? player->place : Player::Place();

    std::optional<Result> refusal;
    try {
        request.Handle(world, session, body);
        if (_file.Save(world.realm)) return;
        refusal = Result::FailUpdateDB;
    } catch (const DataError& failure) {
        Log::Warning(Format("{0} is corrupt: {1}", request.Id(), failure.what()));
    } catch (const std::exception& failure) {
        Log::Exception(EnumName(request.Id()), failure);
        refusal = Result::InternalError;
    }
    // Nothing of it has happened, and nobody has been told.
    world.realm = before;
    session.player = player;
    if (player) player->place = place;
    for (const auto& other : world.sessions) other->Discard();
    refusal ? request.Refuse(session, *refusal) : session.Close();
}

}
