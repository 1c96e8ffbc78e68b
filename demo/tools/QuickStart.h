/*
 * Takes a stepped run from nothing to the lobby in one call: it loads the game's data, signs in
 * over the game's network and then asks for the lobby scene. The object lives just as long as
 * EnterLobby, and its handlers carry the sign-in on from packet to packet. The login reply leads
 * to the choice of a server group, and the reply to that sets _hasJoined, for which SignIn waits
 * while it steps the run.
 */
#pragma once

#include <memory>
#include <stdexcept>

#include "client/core/Client.h"
#include "client/core/ClientSettings.h"
#include "client/core/text/L10NTextManager.h"
#include "client/net/NetworkManager.h"
#include "client/net/PermissionManager.h"
#include "client/startup/login/GameStart.h"
#include "demo/tools/Newcomer.h"
#include "engine/base/Format.h"

namespace vanta {

// Begins the game in the lobby of SampleServers, without its logos, download and login. The content has to be complete,
// and its tables and scripts converted.
class QuickStart : public Tracked {
public:
    static constexpr int64_t PlayerId = 1;
    // The server group on which a new account finds the veteran.
    static constexpr int32_t VeteranGroup = 2;

    static const PacketHandlers<QuickStart> Handlers;

    // Returns once the lobby is shown.
    static void EnterLobby(Newcomer& player, int32_t serverGroup = VeteranGroup) {
        QuickStart start(player);
        start.LoadGame();
        start.SignIn(serverGroup);
        SceneLoader::Instance().LoadLobby();
        player.Await("the lobby", [] { return LobbyManager::Existing() && LobbyManager::Instance().IsInitLobby(); });
        // An account without characters in the group lands on the creation stage, any other on the
        // selection stage.
        LobbyManager::Instance().LobbyCharacterCount() == 0 ? player.AwaitCreation() : player.AwaitSelection();
    }

private:
    explicit QuickStart(Newcomer& player) : _player(player) {}

    // The order matters: Finish returns when its routine has ended, so the tables are loaded
    // before the scripts and texts begin, and ApplyData runs after both.
    void LoadGame() {
        Client::Instance();
        L10NTextManager::Create(ClientSettings::Instance().language);
        UIManager::Instance().CreateRoot();
        Client::Instance().Initialize();
        Finish(GameStart::LoadTables());
        Finish(GameStart::LoadScriptsAndTexts());
        GameStart::ApplyData();
        UIManager::Instance().Init();
    }

    void SignIn(int32_t serverGroup) {
        const ClientSettings& settings = ClientSettings::Instance();
        NetworkManager& network = NetworkManager::Instance();
        // The same player id and token go into the login packet below.
        PermissionManager::Instance().SetLoginInfo({.orrinPlayerInfo = {{.playerId = PlayerId}, "demo"}});
        network.ConnectServer(settings.Server_IP, settings.serverPort);
        // Connecting in memory takes two frames.
        _player.Wait(0.1);
        // Bound before the login is sent, so that its reply finds the handlers, and released once
        // the group is joined.
        network.BindHandler(*this);
        // Hands the wanted group to OnSignedIn, which reads it back from here when the login reply
        // arrives.
        network.LastServerGroup = serverGroup;
        network.Send(CS_OrrinLogin{.platform = eLoginPlatform::AOS, .player_id = PlayerId, .playerToken = "demo"});
        _player.Await("the server group", [&] { return _hasJoined; });
        network.UnBindHandler(*this);
    }

    // The group is looked up after ApplyLogin has taken in the reply. An unknown id throws, so
    // nothing is sent for it.
    void OnSignedIn(const SC_Login& login) {
        GameStart::ApplyLogin(login);
        int32_t groupId = NetworkManager::Instance().LastServerGroup;
        const ServerInfo* group = Client::Account().ServerGroups().Find(groupId);
        if (!group) throw std::runtime_error(Format("there is no server group {0}", groupId));
        Client::Account().SetServerInfo(groupId, group->name);
        NetworkManager::Instance().Send(CS_Select_ServerGroup{groupId});
    }
    void OnJoined(const SC_Select_ServerGroup&) { _hasJoined = true; }

    // Steps the run until the routine ends. Await throws if that takes longer than its default of
    // 60 seconds.
    void Finish(Routine work) {
        RoutineHandle running = Routines::Start(std::move(work));
        _player.Await("the game's data", [&] { return !running.Running(); });
    }

    Newcomer& _player;
    bool _hasJoined = false;
};

// Inline, so that several source files can include this header and still share one table.
inline const PacketHandlers<QuickStart> QuickStart::Handlers = {&QuickStart::OnSignedIn, &QuickStart::OnJoined};

}
