#pragma once

#include <functional>
#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "client/core/Singleton.h"
#include "client/net/ClientSession.h"
#include "client/net/ConnectionState.h"
#include "client/protocol/enums/PacketResult.h"
#include "engine/base/Event.h"

namespace vanta {

struct OnConnectedGame;
struct OnDisconnectedGame;
struct OnconnectedChat;
struct OnDisconnectedChat;
struct PopupOKParam;
struct SC_UserKick;
struct SC_ZoneEnter;
struct SC_ZoneEnterSub;
struct SC_ZoneLeave;

// Owns the connections to the game server and the chat server. Early in every frame it dispatches received packets,
// monitors both connections, and notifies the player when the game connection is lost. How it stands with that one, and
// what the player has been told, is ConnectionState.
class NetworkManager : public PersistentSingleton<NetworkManager> {
public:
    // In seconds: how long the game connection is down before the player is prompted, and the chat connection before it
    // reconnects.
    static constexpr float TIMEOUT_DISCONNECT_TIME = 5;
    static constexpr float TIMEOUT_DISCONNECT_CHATSERVER_TIME = 30;
    // A server that leaves the screen locked this long counts as lost.
    static constexpr float TIMEOUT_LOCK_TIME = 30;
    static constexpr float CONNECT_RETRY_TIME = 1;
    // How long the attempts to reconnect may fail before the player is asked again.
    static constexpr float TIMEOUT_RECONNECT_TIME = 20;

    static const PacketHandlers<NetworkManager> Handlers;

    // The one chosen last, which the lobby chooses again after a lost connection.
    int32_t LastServerGroup = 0;

    // Retries until it succeeds or DisconnectServer is called. While connected or connecting, and until a notice that
    // leads to the login is answered, the address is only stored for the next attempt.
    void ConnectServer(std::string ip, int port);
    // To the same address, for a player who has lost the connection: a notice tells of the attempts, and offers to give
    // up.
    void ConnectRetry();
    // With the key of SC_GetChattingServerInfo. A key without an address does not connect.
    void ConnectChatServer(std::string_view sessionKey);
    void CloseChatServer() { _chat.Close(); }
    // Closes both sessions, and ends the attempts to connect. With `isInitCheck` the player is not notified, nor if the
    // login was still connecting; otherwise after the usual timeout, or with `immediatePopup` in the next frame.
    void DisconnectServer(bool isInitCheck, bool immediatePopup);

    // Also true while connecting.
    bool IsConnected() const { return _state.IsTrying() || _game.IsConnected(); }
    // Of which the player will soon be told.
    bool IsLost() const { return _state.Now() == ConnectionState::Lost; }
    // A popup says that the connection is lost, which nothing may cover.
    bool IsPlayerTold() const { return _state.IsPlayerTold(); }
    bool IsChatConnected() const { return _chat.IsConnected(); }

    // Without a connection the packet is dropped, and so is a request while the same one awaits its reply.
    template <Packet T>
    AwaitedReply Send(const T& packet) {
        return SendOn(_game, packet);
    }
    template <Packet T>
    AwaitedReply SendChattingPacket(const T& packet) {
        return SendOn(_chat, packet);
    }
    // In the handler of a reply, the request that it answers. There is none if it is a notice, if the request has been
    // given up, or if it was of another type. If the server has skipped one, it may be the one before, so what the
    // reply itself names comes first.
    template <Packet T>
    std::optional<T> Answered() const {
        std::optional<T> request = _game.Answered<T>();
        return request ? request : _chat.Answered<T>();
    }
    // Whether any request to the game server is under way.
    bool AwaitsReplies() const { return _game.AwaitsReplies(); }
    // Requests to the game server have ended without a reply: whoever shows one as under way looks again.
    Event<> OnReplyLost;

    // If no reply arrives before the timeout, the request releases the screen lock and `onTimeOut` runs; also without a
    // connection, but not for a request that is dropped because the same one is under way.
    template <Packet T>
        requires(T::Info.mark == ePacketMark::Lock)
    AwaitedReply SendPacketWithTimeoutDelegate(const T& packet, std::function<void()> onTimeOut,
                                               float timeoutWaitTime = 10) {
        AwaitedReply reply = SendOn(_game, packet);
        if (reply.IsSent() || !reply.IsAwaited()) {
            _lock.SetTimeOut(std::move(onTimeOut), timeoutWaitTime, reply);
        }
        return reply;
    }
    // The request that the reply answers does not time out any more. An unlocking reply sees to it by itself.
    void OnReceieveTimeoutPacket() { _lock.ForgetTimeOut(); }
    // How many locking requests await their replies.
    int LockPacketCount() const { return _lock.Count(); }
    // For what does not lock the screen, but leaves no way on without an answer: unless OnAnswered is called within
    // TIMEOUT_LOCK_TIME, this connection counts as lost.
    void AwaitAnswer();
    void OnAnswered();

    // For objects with a list of Handlers. The first to bind an id keeps it, and unbinding removes an id whoever has
    // bound it: so one scene must unbind before the next one binds.
    template <class T>
    void BindHandler(T& handler) {
        BindHandler(handler, T::Handlers);
    }
    void BindHandler(Tracked& owner, std::span<const PacketHandler> handlers) {
        _game.BindPacketHandler(owner, handlers);
    }
    template <class T>
    void UnBindHandler(T&) {
        _game.UnbindPacketHandler(T::Handlers);
    }
    template <class T>
    void BindChatHander(T& handler) {
        _chat.BindPacketHandler(handler, T::Handlers);
    }
    template <class T>
    void UnBindChatHandler(T&) {
        _chat.UnbindPacketHandler(T::Handlers);
    }

    // Offers to reconnect.
    void ProcessConnectRetry();
    // These lead to the login scene. A refusal is told first.
    void ShowDisconnectPopup_ToLogin(ePacketCommonResult refusal = ePacketCommonResult::Success);
    void ProcessUserKick(std::string_view notifyMessage);
    // The login scene is being loaded, and will connect anew: until then no connection is missed.
    void OnLoadLogin() { _state.Rest(); }

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnEarlyFrame() override;

private:
    // The delayed calls that end with the state.
    static constexpr std::string_view CallsOfState = "CallsOfState";

    template <Packet T>
    AwaitedReply SendOn(ClientSession& session, const T& packet) {
        return session.Send(_builder.Build(packet), T::Info.mark);
    }

    void OnStateChanged();
    void BeginConnect();
    void CheckConnect();
    void CheckChatConnect();
    void CheckReplies();
    void CheckAnswer();

    // For a popup whose buttons are the only way to continue. It goes when the state changes.
    template <class Popup>
    void ShowUntilAnswered(Popup popup);
    void ShowLeaving(const PopupOKParam& notice, ePacketCommonResult refusal = ePacketCommonResult::Success);
    // Soon, and with the way to give up.
    void ShowConnecting();
    // The popups' button handlers.
    void GiveUp();
    void ReturnToLogin();

    void Process_OnConnected(const OnConnectedGame& packet);
    void Process_OnDisconnected(const OnDisconnectedGame& packet);
    void Process_OnconnectedChat(const OnconnectedChat& packet);
    void Process_OnChatDisconnected(const OnDisconnectedChat& packet);
    void Process_SC_UserKick(const SC_UserKick& packet);
    void Process_SC_ZoneLeave(const SC_ZoneLeave& packet);
    void Process_SC_ZoneEnter(const SC_ZoneEnter& packet);
    void Process_SC_ZoneEnterSub(const SC_ZoneEnterSub& packet);

    // The sessions return their frames to it when they are destroyed.
    PacketBuilder_Client _builder;
    PacketLock _lock;
    ClientSession _game{eClientSessionType::game, _lock};
    ClientSession _chat{eClientSessionType::chat, _lock};

    std::string _lastestConnectIp;
    int _lastestConnectPort = 0;
    ConnectionState _state{[this] { OnStateChanged(); }};
    float _disconnectedElapsedTime = 0;
    float _disconnectedChatServerElapsedTime = 0;
};

}
