/*
 * Ties the chat to the rest of the client and takes in what the servers send. Static objects hook
 * it into entering, renewing and leaving the game and offer it to others as GameChat. To connect,
 * it asks the game server for the chat server's data, stores it, connects and then handles the
 * login's answer. An arriving line passes the mute check, the player's filter and further checks
 * before Enqueue keeps it and tells the listeners; whispers go on to the whisper store. The flag
 * _isReturnAwaited links a lost connection with the notice of its return.
 */
#include "client/features/chat/ChatManager.h"

#include <algorithm>
#include <utility>

#include "client/core/Client.h"
#include "client/core/text/Localization.h"
#include "client/features/chat/ChatPolicy.h"
#include "client/features/chat/UIPopupChatReport.h"
#include "client/net/NetworkManager.h"
#include "client/platform/options/VantaOptions.h"
#include "client/protocol/ZoneNotice.h"
#include "client/startup/StartupNeighbours.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/zone/objects/ZoneObjectManager.h"

namespace vanta {
namespace {

using Result = ePacketCommonResult;

const InitPlayerManager::Step beginChat(InitPlayerManager::Chat, [] { ChatManager::Instance().Init(); });
const EnterGame::Step joinChat(EnterGame::ChatServer, [] { ChatManager::Instance().CheckConnectToChat(false); });
const EnterGame::Step loadWhispers(EnterGame::Whispers, [] { ChatManager::Instance().LoadWhisper(); });
const Renew::Step renewBlocked(Renew::Chat,
                               [] { ChatManager::Instance().UserBlockAction(eChatBlockActionType::InfoAll, {}); });
const LeaveGame::Step clearChat(LeaveGame::Chat, [] {
    // Existing may give null, so leaving the game also works without a chat manager.
    if (ChatManager* chat = ChatManager::Existing()) chat->ClearMessage();
});

class ChatOfManager : public GameChat {
public:
    bool IsFirstChatServerConnected() override {
        return ChatManager::IsExistInstance() && ChatManager::Instance().IsFirstChatServerConnected();
    }
    Ticket GetTicket() override { return ChatManager::Instance().GetTicket(); }
    void RetryConnect() override { ChatManager::Instance().CheckConnectToChat(true); }
    void OnLost() override {
        if (ChatManager* chat = ChatManager::Existing()) chat->OnLost();
    }
    void AddSystemMessage(std::string_view text) override { Add(eChattingType::System, text); }
    void AddNotifyMessage(std::string_view text) override { Add(eChattingType::Notify, text); }

private:
    static void Add(eChattingType type, std::string_view text) {
        if (ChatManager* chat = ChatManager::Existing()) chat->AddCustomMessage(type, text);
    }
};

const GameChat::Provided<ChatOfManager> chatOfManager;

// A whisper of the selected character, or to it.
bool IsWhisperOfSelected(const ChatMessage& line) {
    // Null without a selected character. Then no line counts as its whisper, and Init empties the
    // whole queue.
    const ProfilePacket* character = Client::Account().CurrentSelectCharacter();
    return line.type == eChattingType::Whisper && character &&
           (line.senderCID == character->charId || line.targetName == character->name.Value());
}

}

const PacketHandlers<ChatManager> ChatManager::Handlers = {
    &ChatManager::OnPacketProgress_GetChattingServerInfo,
    &ChatManager::OnPacketProgress_LoginChattingServer,
    &ChatManager::OnPacketProgress_Chatting,
    &ChatManager::OnPacketProgress_ChattingNear,
    &ChatManager::OnPacketProgress_ChattingReport,
    &ChatManager::OnPacketProgress_ChatBlock,
    &ChatManager::OnPacketProgress_ChangeDisplayFilter,
    &ChatManager::OnPacketProgress_ChangeNearFilter,
    &ChatManager::Process_SC_SystemMessage,
};

void ChatManager::OnEnabled() {
    NetworkManager::Instance().BindHandler(*this);
    NetworkManager::Instance().BindChatHander(*this);
}

void ChatManager::OnDisabled() {
    // The network may be gone before the chat, and then there is nothing to unbind.
    NetworkManager* network = NetworkManager::Existing();
    if (!network) return;
    network->UnBindHandler(*this);
    network->UnBindChatHandler(*this);
}

void ChatManager::Init() {
    // Some ways out of a zone clear nothing, and late lines may have come since.
    std::erase_if(_msgQueue, [](const ChatMessage& line) { return !IsWhisperOfSelected(line); });
    // Runs after the queue has been trimmed, so a listener that reads GetChats finds only the
    // whispers that stay.
    ClearChat();
    // The connection outlives the stay in the lobby.
    _isFirstChatServerConnected = NetworkManager::Instance().IsChatConnected();
    _isReturnAwaited = false;
    // A successful answer replaces the whole block list, so no names from before remain.
    UserBlockAction(eChatBlockActionType::InfoAll, {});
    _maxChatCount = ChatPolicy::Limit("MaxChatCount", 100);
    _limits = {ChatPolicy::Limit("MaxChatRoom", 10), ChatPolicy::Limit("MaxChatLog", 50)};
    // The filter is stored for each character, so it is read anew for the one that enters.
    LoadDisplayOption();
}

void ChatManager::CheckConnectToChat(bool retry) {
    // A live connection needs no new sign-in, but the servers may still hold the filter of another
    // character, so both get the present one.
    if (NetworkManager::Instance().IsChatConnected()) {
        SendChangeDisplayFilter();
        return SendChangeNearFilter();
    }
    // Makes the next successful login announce itself in the chat.
    if (retry) _isReturnAwaited = true;
    NetworkManager::Instance().Send(CS_GetChattingServerInfo());
}

void ChatManager::OnLost() {
    // Repeated losses are told once, until the flag is cleared. Outside a zone nothing is told and
    // the flag stays unset, so the return is silent too.
    if (_isReturnAwaited || !IsInGame()) return;
    _isReturnAwaited = true;
    AddCustomLine(eChattingType::System, Localization::Get("UI_Chatting_ServerLost"));
}

void ChatManager::OnPacketProgress_GetChattingServerInfo(const SC_GetChattingServerInfo& packet) {
    if (packet.result != Result::Success) return;
    // Token and id are stored before the connection is opened, because GetTicket hands them out
    // for the sign-in.
    _token = packet.token;
    _serverId = packet.serverId;
    NetworkManager::Instance().ConnectChatServer(packet.sessionKey);
    // Set once connecting has been asked for, without waiting for the login's result.
    _isFirstChatServerConnected = true;
}

// A refused login leaves _isReturnAwaited alone, so a later success is still told. On success the
// flag is read and cleared in one step, so one return gives one notice.
void ChatManager::OnPacketProgress_LoginChattingServer(const SC_LoginChattingServer& packet) {
    if (packet.result != Result::Success) {
        // The next attempt gets a new key.
        NetworkManager::Instance().CloseChatServer();
    } else if (std::exchange(_isReturnAwaited, false)) {
        // Also on a journey, where nothing else is told.
        AddCustomLine(eChattingType::System, Localization::Get("UI_Chatting_ServerConnect"));
    }
    // This filter goes over the game server, so it does not depend on how the login ended.
    SendChangeNearFilter();
}

void ChatManager::ClearMessage() {
    // A login after this is silent, unless a new loss or a retry sets the flag again.
    _isReturnAwaited = false;
    _msgQueue.clear();
    ClearChat();
}

// A mute ends the handling at once. The answer to a whisper check goes to its own event whatever
// the result, and the rest is either a line or a refusal. CannotWhisperBlockCharacter still counts
// as a line, and the result is handed on with it.
void ChatManager::OnPacketProgress_Chatting(const SC_Chatting& packet) {
    if (IsSilenced(packet.result, packet.remainLimitSecond)) return;
    if (packet.chatInfo.type == eChattingType::WhisperCheck) {
        OnWhisperCheckResult(packet.result, packet.chatInfo);
    } else if (packet.result == Result::Success || packet.result == Result::CannotWhisperBlockCharacter) {
        AddMessage(packet.chatInfo, packet.result);
    } else {
        OnCSPacketFail(packet.result, packet.chatInfo);
    }
}

void ChatManager::OnPacketProgress_ChattingNear(const SC_ChattingNear& packet) {
    if (IsSilenced(packet.result, packet.remainLimitSecond)) return;
    if (packet.result == Result::Success) {
        AddMessage(packet.chatInfo, packet.result);
    } else {
        OnCSPacketFail(packet.result, packet.chatInfo);
    }
}

// True means that the player has been told and the caller drops the packet. ChatBlockUser opens a
// popup with the remaining time as text. ChatCountLimitOver gives a system message and also a line
// in the chat, the latter only while a character is in a zone.
bool ChatManager::IsSilenced(Result result, int32_t seconds) {
    if (result == Result::ChatBlockUser) {
        UIManager::Instance().ShowOKPopup(
            Localization::Get("UI_Chatting_Ban_Title"),
            Localization::Format("UI_Chatting_Ban_Desc", UIUtil::GetTimeString(static_cast<double>(seconds))));
        return true;
    }
    if (result != Result::ChatCountLimitOver) return false;
    std::string notice = Localization::Format("SystemMessage_ChatBlock_Notice", seconds);
    UIManager::Instance().ShowSystemMessage(notice);
    AddCustomMessage(eChattingType::System, notice);
    return true;
}

void ChatManager::AddMessage(const ChatInfoPacket& line, Result result) {
    // The order matters from here: LoadWhisper also loads the filter that is tested next, and
    // opens the store that AddWhisper writes to.
    ChatMessage message(line, result);
    // It can come while the character's zone is still loading, before Init.
    if (IsWhisperOfSelected(message)) LoadWhisper();
    // A line dropped by this or the next checks reaches neither the queue nor the whisper store,
    // and no event tells of it.
    if (!IsChatToShowByOption(line.type)) return;
    if (message.IsMemberNotice() && !VantaOptions::notify.AlramGuildMemberConnect) return;
    if (line.type == eChattingType::Near) {
        // A nearby line needs its speaker among the characters of the zone. Without an object
        // manager the check is skipped and the line goes on.
        ZoneObjectManager* zone = ZoneObjectManager::Existing();
        if (zone && !zone->FindBattleCharacterByCharId(line.senderCharId)) return;
    }
    Enqueue(message);
    if (message.type == eChattingType::Whisper) AddWhisper(message);
    OnReceiveChatDel(message);
}

void ChatManager::AddCustomMessage(eChattingType type, std::string_view message) {
    if (IsInGame()) AddCustomLine(type, message);
}

bool ChatManager::IsInGame() {
    // Both are needed: a character does not count while the lobby is the scene.
    return GamePlayer::Get().Character() && !SceneLoader::Instance().IsLobby();
}

// Unlike AddCustomMessage it does not ask for a zone, but the filter still applies. No server
// fills in such a line, so it gets its result and the present time here.
void ChatManager::AddCustomLine(eChattingType type, std::string_view message) {
    if (!IsChatToShowByOption(type)) return;
    ChatMessage line;
    line.result = Result::Success;
    line.type = type;
    line.message = message;
    line.date = DateTime::Now();
    line.isCustomMsg = true;
    Enqueue(line);
}

// One line comes and at most one goes: with a limit of 100, the 101st pushes out the first.
// Listeners get the caller's line, not the queue's copy, so the pop cannot take it from them.
void ChatManager::Enqueue(const ChatMessage& line) {
    _msgQueue.push_back(line);
    if (_msgQueue.size() > _maxChatCount) _msgQueue.pop_front();
    OnReceiveChat(line);
}

// A failure leaves the map as it was. Insert and Delete change it entry by entry, with a message
// for each. The answer to InfoAll holds the full list, so the map is emptied and rebuilt, and an
// empty list leaves nobody blocked. Listeners run last and see the finished map.
void ChatManager::OnPacketProgress_ChatBlock(const SC_ChatBlockAction& packet) {
    if (packet.result != Result::Success) return UIManager::Instance().ShowPacketResultMessage(packet.result);
    for (const UserChatBlockPacket& user : packet.resultList) {
        if (user.dirtyFlag == eChatUserDirtyFlag::Insert) {
            UIManager::Instance().ShowSystemMessageLocalized("UI_Chatting_BlockGuide");
            // For an id that is already there, the name stored first stays.
            _blockUsers.try_emplace(user.charId, user.charName);
        } else if (user.dirtyFlag == eChatUserDirtyFlag::Delete) {
            UIManager::Instance().ShowSystemMessageLocalized("UI_Chatting_BlockClearGuide");
            _blockUsers.erase(user.charId);
        }
    }
    if (packet.actionType == eChatBlockActionType::InfoAll) {
        _blockUsers.clear();
        for (const UserChatBlockPacket& user : packet.resultList) _blockUsers.try_emplace(user.charId, user.charName);
    }
    OnReceiveBlockAction(packet);
}

void ChatManager::OnPacketProgress_ChattingReport(const SC_ChattingReport& packet) {
    if (packet.result != Result::Success) return UIManager::Instance().ShowPacketResultMessage(packet.result);
    UIManager::Instance().CloseUI<UIPopupChatReport>();
    UIManager::Instance().ShowSystemMessageLocalized("[Debug]신고 성공");
}

void ChatManager::OnPacketProgress_ChangeDisplayFilter(const SC_ChangeDisplayFilter& packet) {
    UIManager::Instance().ShowPacketResultMessage(packet.result);
}

void ChatManager::OnPacketProgress_ChangeNearFilter(const SC_ChangeNearFilter& packet) {
    UIManager::Instance().ShowPacketResultMessage(packet.result);
}

// The two parts are independent: one packet may bring a message by id, a notice as text, both or
// neither. An id of 0 or below shows no message.
void ChatManager::Process_SC_SystemMessage(const SC_SystemMessage& packet) {
    if (packet.systemMessageId > 0) UIManager::Instance().ShowSystemMessage(packet.systemMessageId);
    if (!packet.notifyMessage.Empty()) UIManager::Instance().ShowNotice(packet.notifyMessage);
}

}
