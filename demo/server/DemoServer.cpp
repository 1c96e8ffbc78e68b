#include "demo/server/DemoServer.h"

#include <stdexcept>

#include "demo/server/SampleGuilds.h"
#include "demo/server/Tables.h"
#include "demo/server/Travel.h"
#include "demo/server/Undo.h"
#include "engine/base/Clock.h"
#include "engine/base/DataError.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"

namespace vanta::demo {
namespace {

constexpr double SaveSeconds = 10;
// The rest waits for the next step, so that a busy client does not stop the world.
constexpr int MaxArrivalsPerStep = 1000;

TimeSpan RealTime() {
    return TimeSpan(static_cast<int64_t>(Clock::RealTime() * TimeSpan::TicksPerSecond));
}

}

DemoServer::DemoServer(int port, int chatPort, std::string saveFile) : _file(std::move(saveFile)) {
    Tables::All();
    world.now = DateTime::Now();
    world.realm = _file.Load();
    FoundSampleGuilds(world);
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
    for (auto& [uId, player] : world.players) KeepBuffs(player);
    _file.Save(world.realm);
}

void DemoServer::Step() {
    if (!_startDate) _startDate = DateTime::Now() - RealTime();
    world.now = *_startDate + RealTime();
    for (int i = 0; i < MaxArrivalsPerStep; ++i) {
        std::optional<Arrival> arrival = _arrivals.Pop();
        if (!arrival) break;
        Take(*std::move(arrival));
    }
    ForgetDeletedAccounts();
    RunTicks();
    Flush();
    SaveChanges();
}

void DemoServer::Flush() {
    for (const auto& session : world.sessions) session->Flush();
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
        arrival.from->OnTaken(*arrival.frame);
        if (!arrival.from->IsClosed()) HandleFrame(*arrival.from, *arrival.frame);
        Flush();
    } else {
        std::erase_if(world.sessions, [&](const auto& session) { return session.get() == arrival.from; });
    }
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
    if (const PacketInfo* packet = DataProtoModel::FindPacket(id)) Request::ReleaseScreen(session, *packet);
}

void DemoServer::HandleRequest(Session& session, const Request& request, std::string_view body) {
    Player* player = session.player;
    Player::Place place = player ? player->place : Player::Place();

    std::optional<Result> refusal;
    std::string reply;
    try {
        Undo undo(world.realm);
        request.Handle(world, session, body);
        if (undo.HasChanges() && !_file.Save(world.realm)) throw Refusal(Result::FailUpdateDB);
        return undo.Keep();
    } catch (const Refusal& thrown) {
        refusal = thrown.result;
        reply = thrown.reply;
    } catch (const DataError& failure) {
        Log::Warning(Format("{0} is corrupt: {1}", request.Id(), failure.what()));
    } catch (const std::exception& failure) {
        Log::Exception(EnumName(request.Id()), failure);
        refusal = Result::InternalError;
    }
    // Nothing of it has happened, and nobody has been told.
    session.player = player;
    if (player) player->place = place;
    for (const auto& other : world.sessions) other->Discard();
    if (!reply.empty()) return session.SendBytes(reply);
    refusal ? request.Refuse(session, *refusal) : session.Close();
}

void DemoServer::ForgetDeletedAccounts() {
    std::erase_if(world.players, [this](const auto& entry) {
        if (world.realm.accounts.Has(entry.first)) return false;
        world.parties.Forget(entry.second);
        for (const auto& session : world.sessions) {
            if (session->player == &entry.second) session->player = nullptr;
        }
        return true;
    });
}

void DemoServer::RunTicks() {
    for (const auto& work : Tick::All()) {
        try {
            work(world);
        } catch (const std::exception& failure) {
            Log::Exception("a tick of the demo server", failure);
        }
    }
}

// Those of the ticks. If the disk does not take them, it is tried again.
void DemoServer::SaveChanges() {
    if (world.now < _lastSave + TimeSpan::FromSeconds(SaveSeconds)) return;
    _lastSave = world.now;
    _file.Save(world.realm);
}

}
