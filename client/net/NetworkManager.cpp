/*
 * Drives both sessions once a frame: handles what has arrived, gives up requests, and then checks
 * the screen lock and the connections. What becomes of the game connection passes through _state,
 * whose every change calls OnStateChanged. That cancels the delayed calls and withdraws the popups
 * of the state before, so whatever belongs to a new state must be begun after the change. Replies
 * about zones lead on to scene loads or to the next request.
 */
#include "client/net/NetworkManager.h"

#include <optional>

#include "client/core/Client.h"
#include "client/core/GameSteps.h"
#include "client/core/Neighbours.h"
#include "client/net/PermissionManager.h"
#include "client/protocol/Account.h"
#include "client/protocol/Chat.h"
#include "client/protocol/Connection.h"
#include "client/protocol/Goods.h"
#include "client/protocol/ZoneEntry.h"
#include "engine/base/Clock.h"
#include "engine/base/DataError.h"
#include "engine/base/Encoding.h"
#include "engine/base/Log.h"
#include "engine/base/Parse.h"

namespace vanta {
namespace {

// The key is "HOST:PORT," and more, in Base64. Throws DataError, which does not tell the key.
Endpoint AddressOfChatKey(std::string_view sessionKey) {
    std::string text = FromBase64(sessionKey);
    // For "host:7000,abc" the colon is at 4 and the comma at 9, so the port is the 4 characters
    // from 5 on. Without a colon the second search starts at npos and finds nothing either, so one
    // test covers both.
    size_t colon = text.find(':');
    size_t comma = text.find(',', colon);
    if (colon == 0 || comma == std::string::npos) throw DataError("it names no host and port");
    std::optional<int> port = Parse<int>(std::string_view(text).substr(colon + 1, comma - colon - 1));
    if (!port || *port == 0) throw DataError("its port is no number above 0");
    return {text.substr(0, colon), *port};
}

eCurrentSceneType CurrentScene() {
    return GameScenes::Get().CurrentSceneType();
}

}

const PacketHandlers<NetworkManager> NetworkManager::Handlers = {
    &NetworkManager::Process_OnConnected,     &NetworkManager::Process_OnDisconnected,
    &NetworkManager::Process_OnconnectedChat, &NetworkManager::Process_OnChatDisconnected,
    &NetworkManager::Process_SC_UserKick,     &NetworkManager::Process_SC_ZoneLeave,
    &NetworkManager::Process_SC_ZoneEnter,    &NetworkManager::Process_SC_ZoneEnterSub,
};

void NetworkManager::ConnectServer(std::string ip, int port) {
    _lastestConnectIp = std::move(ip);
    _lastestConnectPort = port;
    // The state changes first, as OnStateChanged closes a session that is not connected: an
    // attempt begun before would be ended at once.
    if (!_game.IsConnected() && _state.Connect()) BeginConnect();
}

void NetworkManager::ConnectChatServer(std::string_view sessionKey) {
    if (sessionKey.empty()) return;
    try {
        Endpoint server = AddressOfChatKey(sessionKey);
        _chat.ConnectServer(server.address, server.port, std::string(sessionKey));
    } catch (const DataError& failure) {
        Log::Warning(std::string("the key for the chat server is of no use: ") + failure.what());
    }
}

void NetworkManager::DisconnectServer(bool isInitCheck, bool immediatePopup) {
    _game.Close();
    _chat.Close();
    if (isInitCheck) {
        _state.Rest();
    } else {
        // Connected and Reconnecting become Lost, which CheckConnect times; Connecting becomes
        // Resting, so no popup follows. A player who is being asked or is leaving stays in that
        // state.
        _state.Lose();
    }
    // This must follow the state change, which sets the time to 0. Starting at 5, the next
    // CheckConnect that finds the state Lost adds its frame time, passes the limit and asks the
    // player.
    _disconnectedElapsedTime = immediatePopup ? TIMEOUT_DISCONNECT_TIME : 0;
}

void NetworkManager::AwaitAnswer() {
    if (_state.Now() != ConnectionState::Connected) return;
    // A second call thus starts the wait anew, instead of leaving an older timeout running beside
    // it.
    OnAnswered();
    CallLater(CallsOfState, TIMEOUT_LOCK_TIME, [this] { DisconnectServer(false, true); });
}

void NetworkManager::OnAnswered() {
    // In other states the calls and popups are about the connection itself, such as the offer to
    // reconnect, and an answer must not remove them.
    if (_state.Now() != ConnectionState::Connected) return;
    CancelCalls(CallsOfState);
    GameWindows::Get().WithdrawPopups(this);
}

void NetworkManager::OnEnabled() {
    BindHandler(*this);
    BindChatHander(*this);
}

void NetworkManager::OnDisabled() {
    UnBindHandler(*this);
    UnBindChatHandler(*this);
    DisconnectServer(true, false);
    // Process_OnDisconnected, which otherwise does this, is unbound by now.
    _lock.Reset();
}

void NetworkManager::OnEarlyFrame() {
    // Packets come first, so that a reply already here is handled before its request can be given
    // up or the lock found to have waited too long. CheckAnswer precedes CheckConnect, which can
    // then ask the player in the same frame.
    _game.PacketProcessing();
    _chat.PacketProcessing();
    CheckReplies();
    CheckAnswer();
    CheckConnect();
    _lock.Update();
}

// What the last state has shown and begun is over, also an attempt to connect that is under way.
void NetworkManager::OnStateChanged() {
    // Whoever is connected again still waits, and keeps the notice that tells so.
    if (_state.Now() != ConnectionState::Connected) _disconnectedElapsedTime = 0;
    CancelCalls(CallsOfState);
    GameWindows::Get().WithdrawPopups(this);
    // This asks the session, not IsConnected(), which is also true while trying. Closing drops the
    // pending result, so an abandoned attempt cannot report later.
    if (!_game.IsConnected()) _game.Close();
}

void NetworkManager::BeginConnect() {
    _game.ConnectServer(_lastestConnectIp, _lastestConnectPort);
}

void NetworkManager::CheckConnect() {
    if (_game.IsConnected()) return CheckChatConnect();
    if (!GameWindows::Get().Initialized()) return;
    // The session can go down without a call to DisconnectServer, and this is where the state
    // learns of it. The change also starts the time from 0.
    if (_state.Now() == ConnectionState::Connected) _state.Lose();
    bool isLost = _state.Now() == ConnectionState::Lost;
    // Connecting retries without a limit here, and Asking and Leaving wait for the player, so none
    // of them is timed.
    if (!isLost && _state.Now() != ConnectionState::Reconnecting) return;
    _disconnectedElapsedTime += Clock::FrameTime();
    // Lost lasts 5 seconds before the question. After the player agrees, the time starts from 0
    // again and attempts may fail for 20.
    if (_disconnectedElapsedTime <= (isLost ? TIMEOUT_DISCONNECT_TIME : TIMEOUT_RECONNECT_TIME)) return;
    _disconnectedElapsedTime = 0;
    ProcessConnectRetry();
}

void NetworkManager::CheckChatConnect() {
    if (CurrentScene() != eCurrentSceneType::Zone || !GameChat::Get().IsFirstChatServerConnected()) return;
    if (IsChatConnected()) return;
    _disconnectedChatServerElapsedTime += Clock::FrameTime();
    if (_disconnectedChatServerElapsedTime <= TIMEOUT_DISCONNECT_CHATSERVER_TIME) return;
    // Counting from 0 again keeps the retries more than 30 seconds apart.
    _disconnectedChatServerElapsedTime = 0;
    GameChat::Get().RetryConnect();
}

void NetworkManager::CheckReplies() {
    // The result is ignored, as OnReplyLost speaks of the game server alone.
    _chat.GiveUpRequests();
    if (_game.GiveUpRequests()) OnReplyLost();
    // A harmless question: once it is answered, what the server has skipped is known to be lost.
    if (_game.NeedsProof() && CurrentScene() == eCurrentSceneType::Zone) Send(CS_CurrencyInfo());
}

// Merely unlocking would let the player buy or enchant again without knowing what became of the first try.
void NetworkManager::CheckAnswer() {
    if (_lock.Waited() <= TIMEOUT_LOCK_TIME) return;
    Log::Warning("the game server does not answer");
    _lock.Reset();
    DisconnectServer(false, true);
}

void NetworkManager::Process_OnConnected(const OnConnectedGame& packet) {
    if (!_state.IsTrying()) return;
    // The server may have hung up already.
    bool isConnected = packet.isSuccess && _game.IsConnected();
    if (isConnected) {
        _state.Succeed();
    } else {
        // As a call of the state, the next attempt is cancelled when the state changes, for
        // example when the player gives up.
        CallLater(CallsOfState, CONNECT_RETRY_TIME, [this] { BeginConnect(); });
    }

    // This holds for a failure too: entering Leaving cancels the retry that was just scheduled.
    if (GameScenes::Get().IsLoading()) return ShowDisconnectPopup_ToLogin();
    eCurrentSceneType scene = CurrentScene();
    // The login scene gets failures as well as successes, while the retries go on by themselves.
    if (scene == eCurrentSceneType::Login) return GameScenes::Get().OnConnectedServer(isConnected);
    PermissionManager* permission = isConnected ? PermissionManager::Existing() : nullptr;
    if (permission && (scene == eCurrentSceneType::Lobby || scene == eCurrentSceneType::Zone)) {
        permission->OnReConnectLoginNetwork(scene == eCurrentSceneType::Lobby);
        // The order matters: AwaitAnswer cancels all calls of the state, and would take the
        // delayed notice of ShowConnecting with it. The notice then stays until OnAnswered, or
        // until 30 seconds pass and the connection is closed.
        AwaitAnswer();
        ShowConnecting();
    }
}

void NetworkManager::Process_OnDisconnected(const OnDisconnectedGame&) {
    // The player is not told here: CheckConnect finds the session down by itself and waits before
    // it asks.
    _lock.Reset();
}

void NetworkManager::Process_OnconnectedChat(const OnconnectedChat& packet) {
    if (!packet.isSuccess) return;
    GameChat::Ticket ticket = GameChat::Get().GetTicket();
    SendChattingPacket(CS_LoginChattingServer{.uId = Client::Account().UID(),
                                              .sessionKey = packet.sessionKey,
                                              .filter = ticket.filter,
                                              .token = ticket.token,
                                              .serverId = ticket.serverId});
}

void NetworkManager::Process_OnChatDisconnected(const OnDisconnectedChat&) {
    if (IsConnected()) GameChat::Get().OnLost();
}

void NetworkManager::Process_SC_ZoneLeave(const SC_ZoneLeave& packet) {
    // The player stays here, as if there had been no reply.
    if (packet.result != ePacketCommonResult::Success) return OnReplyLost();
    eZoneChangeType change = packet.zoneChangeType;
    if (change == eZoneChangeType::ZoneMove || change == eZoneChangeType::Resurrection) {
        const ProfilePacket* character = Client::Account().CurrentSelectCharacter();
        // A resurrection also enters as ZoneMove. Without a selected character the name is empty.
        Send(CS_ZoneEnter{.zoneChangeType = eZoneChangeType::ZoneMove,
                          .charName = character ? character->name : Text()});
    } else {
        // Only a return that was asked for runs these steps, and before the lobby loads; other
        // reasons load it directly.
        if (change == eZoneChangeType::GotoLobby) ReturnToLobby::Run();
        GameScenes::Get().LoadLobby();
    }
    Client::Instance().ZoneLeave(change);
}

void NetworkManager::Process_SC_ZoneEnter(const SC_ZoneEnter& packet) {
    if (packet.result != ePacketCommonResult::Success) return GameScenes::Get().OnZoneEnterRefused(packet.result);
    if (CurrentScene() == eCurrentSceneType::Lobby) {
        GameScenes::Get().LoadZoneFromLobby(packet);
    } else {
        GameScenes::Get().LoadZone(packet);
    }
}

void NetworkManager::Process_SC_ZoneEnterSub(const SC_ZoneEnterSub& packet) {
    if (packet.result != ePacketCommonResult::Success) GameWindows::Get().ShowPacketResultMessage(packet.result);
}

}
