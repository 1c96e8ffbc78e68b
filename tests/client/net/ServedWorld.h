/*
 * Joins a client and a demo server in one process, over the kind of network given as Link, and
 * offers tests the steps of a login. GoToZone runs GoToLobby first, which runs Connect and SignIn,
 * so a test calls just the furthest one it needs. Replies are waited for by stepping frames: Ask
 * sends a request through Catch, which binds a handler, causes the reply and then leaves the
 * stepping to Await. FrameOf builds the bytes of a single packet by hand.
 */
#pragma once

#include <chrono>
#include <thread>

#include "client/core/Client.h"
#include "client/net/NetworkManager.h"
#include "client/net/PermissionManager.h"
#include "client/protocol/Chat.h"
#include "client/protocol/Contents.h"
#include "demo/tools/SteppedServer.h"
#include "engine/net/MemoryNetwork.h"
#include "engine/net/TcpNetwork.h"
#include "tests/client/GameWorld.h"

namespace vanta {

// Keeps the last packet of one type.
template <Packet T>
class Catcher : public Tracked {
public:
    static const PacketHandlers<Catcher> Handlers;

    // Empty until a first packet has come, which is what Catch waits for. A later packet replaces
    // it.
    std::optional<T> last;
    // May stay empty. It runs after last has been set, so it can read the packet there too.
    std::function<void(const T&)> then;

private:
    void Take(const T& packet) {
        last = packet;
        if (then) then(packet);
    }
};

template <Packet T>
const PacketHandlers<Catcher<T>> Catcher<T>::Handlers = {&Catcher::Take};

// A client with the demo server, over one kind of network. Its player begins from nothing.
template <class Link>
class ServedWorld : public GameWorld<Link> {
protected:
    ServedWorld() {
        server.world.conditions.startState = "nobody";
        PermissionManager::Instance().SetLoginInfo({.orrinPlayerInfo = {{.playerId = 5}, "token"}});
    }

    // Steps frames in which no time passes, for as long as a real socket may need.
    bool Await(const std::function<bool()>& condition) {
        // Measured in real time, because the steps below advance the run by 0 and would never
        // reach a limit of their own.
        auto limit = std::chrono::steady_clock::now() + std::chrono::seconds(10);
        while (!condition()) {
            if (std::chrono::steady_clock::now() > limit) return false;
            std::this_thread::yield();
            this->run.Step(0);
        }
        return true;
    }

    // The next packet of this type, whatever `cause` has done.
    template <Packet Reply>
    Reply Catch(const std::function<void()>& cause) {
        // Bound before the cause runs, so that a reply which comes at once is not missed.
        Catcher<Reply> catcher;
        network.BindHandler(catcher);
        cause();
        EXPECT_TRUE(Await([&] { return catcher.last.has_value(); })) << TypeName<Reply>();
        // After a timeout the expectation above has failed already, and an empty Reply lets the
        // test go on without reading an empty optional.
        return catcher.last.value_or(Reply());
    }
    template <Packet Reply, Packet Request>
    Reply Ask(const Request& request) {
        return Catch<Reply>([&] { network.Send(request); });
    }

    void Connect(int port = 0) {
        bool isConnected = false;
        this->scenes.onConnected = [&](bool success) { isConnected = success; };
        network.ConnectServer(demo::DemoServer::Address, port ? port : server.Port());
        EXPECT_TRUE(Await([&] { return isConnected; }));
        // The callback refers to a local of this method, so it has to go before the method
        // returns.
        this->scenes.onConnected = nullptr;
    }

    SC_Login SignIn(int64_t playerId = 5) {
        SC_Login login = Ask<SC_Login>(
            CS_OrrinLogin{.platform = eLoginPlatform::AOS, .player_id = playerId, .playerToken = "token"});
        Client::Account().SetAccountID(login.addedUid);
        Client::Account().SetVisitorKey(login.visitorKey);
        return login;
    }

    void GoToLobby() {
        Connect();
        SignIn();
        EXPECT_EQ(Ask<SC_Select_ServerGroup>(CS_Select_ServerGroup{1}).result, ePacketCommonResult::Success);
        this->scenes.scene = eCurrentSceneType::Lobby;
    }

    void GoToZone() {
        GoToLobby();
        lobbyCharacterInfo hero =
            Ask<SC_Create_Character>(CS_Create_Character{"Hero", eCharacterClass::Archer}).charInfo;
        Ask<SC_Select_Character>(CS_Select_Character{hero.charProfile.charId});
        Client::Account().SetSelectCharacter(hero);
        network.Send(CS_ZoneEnter{.zoneChangeType = eZoneChangeType::LastPosition, .charName = "Hero"});
        // Waits for a first entry in happened, so an older one that nobody has taken out would end
        // the wait too early.
        EXPECT_TRUE(Await([&] { return !happened.empty(); }));
        EXPECT_EQ(Happened(), "LoadZoneFromLobby");
    }

    // Returns once the client has noticed.
    void LoseConnection() {
        server.Disconnect();
        EXPECT_TRUE(Await([&] { return !network.IsConnected(); }));
    }

    void Ignore(std::set<ePacketId> ids) { server.world.conditions.ignored = std::move(ids); }

    SteppedServer server;
    NetworkManager& network = NetworkManager::Instance();
};

inline std::string FrameOf(int id, std::string_view body = {}, std::optional<int32_t> length = {}) {
    // Without a length it is 9 plus the body, so a body of 3 bytes gives 12. A given length is
    // written as it is, even if it contradicts the body.
    auto header = PacketHeader{length.value_or(9 + body.size()), static_cast<ePacketId>(id)}.Bytes();
    return std::string(header.begin(), header.end()).append(body);
}

}
