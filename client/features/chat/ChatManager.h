#pragma once

#include <cstdint>
#include <deque>
#include <functional>
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "client/core/Neighbours.h"
#include "client/core/Singleton.h"
#include "client/core/util/BitFlag.h"
#include "client/features/chat/ChatMessage.h"
#include "client/features/chat/WhisperStore.h"
#include "client/net/PacketHandlers.h"
#include "client/protocol/Chat.h"

namespace vanta {

struct SC_SystemMessage;

// The chat: finds and joins its server, sends the player's lines and hands out those that arrive. What is said nearby
// travels over the game server, all else over the chat server; the client shows the player's own lines, too, only when
// they come back. Keeps for each character its filter, greetings, macros and whisper conversations.
class ChatManager : public PersistentSingleton<ChatManager> {
public:
    using Result = ePacketCommonResult;

    static const PacketHandlers<ChatManager> Handlers;

    // In UTF-16 units.
    static constexpr size_t MaxMessageLength = 60;
    static constexpr int MacroCount = 10;
    // In seconds.
    static constexpr float MacroWait = 10;

    // A line has been added, by a server or by the client itself.
    Event<const ChatMessage&> OnReceiveChat;
    // One of those that come from the servers, once all else has taken it.
    Event<const ChatMessage&> OnReceiveChatDel;
    // The game is left, or a character enters it: the lines that are shown go.
    Event<> ClearChat;
    // A whisper has been stored in the conversation with this partner.
    Event<const WhisperTargetInfo&, const ChatMessage&> OnReceiveWhisper;
    // The player has deleted the conversation with this partner, or it had to make room.
    Event<const std::string&> OnDeleteWhisper;
    // Partners with unread whispers have been added or removed.
    Event<> OnChangeNewWhisper;
    Event<Result, const ChatInfoPacket&> OnWhisperCheckResult;
    // The servers have refused a line, and the player has not been told.
    Event<Result, const ChatInfoPacket&> OnCSPacketFail;
    // The list of those whom the player has blocked is up to date again.
    Event<const SC_ChatBlockAction&> OnReceiveBlockAction;
    Event<> OnChatDisplayOptionChange;
    Event<const ChatMacroData&> OnMacroRefresh;

    // The connection and what arrives (ChatManager.cpp).

    // A character enters the game.
    void Init();
    // Connects, or tells the servers that are still connected what this character wants to see. With `retry` the player
    // is told of the success, like whoever has been told of the loss.
    void CheckConnectToChat(bool retry);
    bool IsFirstChatServerConnected() const { return _isFirstChatServerConnected; }
    // The chat server does not listen any more. The player is told once, and then when it does again.
    void OnLost();
    GameChat::Ticket GetTicket() const { return {_displayOption.mask, _token, _serverId}; }
    // The game is left.
    void ClearMessage();

    // The last lines of all channels, the oldest first.
    const std::deque<ChatMessage>& GetChats() const { return _msgQueue; }
    // These may hold markup. The first is only for the time in which the player has a character in a zone.
    void AddCustomMessage(eChattingType type, std::string_view message);
    void AddCustomSystemMessage(std::string_view message) { AddCustomLine(eChattingType::System, message); }

    bool IsBlockUser(int64_t charId) const { return _blockUsers.contains(charId); }

    // What the player says and asks for (ChatManagerRequests.cpp).

    // Cut to the longest length, and without bad words. Only a whisper has a target.
    void SendChat(eChattingType type, std::string_view msg, std::string_view targetName = {},
                  eChatSubType subType = eChatSubType::STNone);
    // Whether this player can be whispered to: OnWhisperCheckResult.
    void CheckWhisperTarget(std::string_view targetName) { SendChat(eChattingType::WhisperCheck, {}, targetName); }
    void SendGreet(std::string_view targetName);
    void SendGuildGreet();
    // Bits of eChatReportFlag.
    void SendReport(const ChatMessage& reportMsg, int32_t reportContext);
    // The name is empty for InfoAll, which asks for all whom the player has blocked.
    void UserBlockAction(eChatBlockActionType type, std::string_view userName);

    // Channels without a switch are always shown.
    bool IsChatToShowByOption(eChattingType chatType) const;
    bool IsOptionOn(eChatDisplayFilter option) const { return _displayOption.isSet(static_cast<uint64_t>(option)); }
    void SetChatDisplayOption(eChatDisplayFilter option, bool isOn);

    std::string GetGreetMessage() const;
    void SetGreetMessage(std::string_view msg);
    std::string GetGuildGreedMessage() const;
    void SetGuildGreetMessage(std::string_view msg);

    // Whispers and macros (ChatManagerStores.cpp).

    // By the time of their last line, the oldest first.
    std::vector<ChatWhisperData> GetWhispers() const { return _whispers.Sorted(); }
    // Null without one. Valid until the next whisper.
    const ChatWhisperData* GetChatWhisperData(std::string_view name) const { return _whispers.Find(name); }
    void DeleteChatWhisperData(const std::string& name);
    // Those of the selected character with its filter, unless they are loaded. Until then whispers go to whom they were
    // for.
    void LoadWhisper();
    // Whether any whisper is unread, or any of this partner.
    bool IsNewWhisper() const { return !_newWhisperCidList.empty(); }
    bool IsNewWhisper(int64_t cid) const { return _newWhisperCidList.contains(cid); }
    void RemoveNewWhisper(int64_t cid);
    // How many conversations, lines in each of them and lines of the chat are kept.
    size_t MaxChatRoom() const { return _limits.conversations; }
    size_t MaxChatLog() const { return _limits.lines; }
    size_t MaxChatCount() const { return _maxChatCount; }

    // Those of the character for whom LoadMacro, SetMacro or RemoveMacro has run last.
    const std::vector<ChatMacroData>& GetChatMacro() const { return _macroDatas; }
    void LoadMacro();
    void SetMacro(const ChatMacroData& data);
    void RemoveMacro(int32_t id);
    // Says it nearby. Between the two calls no other should be used.
    void UseMacro(const ChatMacroData& data);
    void SetMacroHandler(std::function<void()> onStart, std::function<void()> onEnd);

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateFrame() override { _whispers.Save(); }
    // The system may end a program that is in the background.
    void OnPaused(bool paused) override {
        if (paused) _whispers.FinishSaving();
    }

private:
    void OnPacketProgress_GetChattingServerInfo(const SC_GetChattingServerInfo& packet);
    void OnPacketProgress_LoginChattingServer(const SC_LoginChattingServer& packet);
    void OnPacketProgress_Chatting(const SC_Chatting& packet);
    void OnPacketProgress_ChattingNear(const SC_ChattingNear& packet);
    void OnPacketProgress_ChattingReport(const SC_ChattingReport& packet);
    void OnPacketProgress_ChatBlock(const SC_ChatBlockAction& packet);
    void OnPacketProgress_ChangeDisplayFilter(const SC_ChangeDisplayFilter& packet);
    void OnPacketProgress_ChangeNearFilter(const SC_ChangeNearFilter& packet);
    void Process_SC_SystemMessage(const SC_SystemMessage& packet);

    // Whether the player may not chat for a while. The player is told.
    bool IsSilenced(Result result, int32_t seconds);
    void AddMessage(const ChatInfoPacket& line, Result result);
    // The player has a character in a zone.
    static bool IsInGame();
    void AddCustomLine(eChattingType type, std::string_view message);
    void Enqueue(const ChatMessage& line);
    void LoadDisplayOption();
    void SendChangeNearFilter();
    void SendChangeDisplayFilter();

    void AddWhisper(const ChatMessage& line);
    void ForgetPartner(const ChatWhisperData& conversation);
    // Unless they are those of the selected character.
    void LoadMacroOnce();
    void SaveMacro() const;

    std::deque<ChatMessage> _msgQueue;
    size_t _maxChatCount = 0;
    // Their names, by id.
    std::map<int64_t, std::string> _blockUsers;
    // Bits of eChatDisplayFilter.
    VantaFlag _displayOption;

    // What the game server has issued for the sign-in at the chat server.
    int64_t _token = 0;
    int32_t _serverId = 0;
    // A lost connection is tried again once there has been one.
    bool _isFirstChatServerConnected = false;
    // The player knows that there is no connection, and is told when there is one.
    bool _isReturnAwaited = false;

    WhisperStore _whispers;
    WhisperStore::Limits _limits;
    std::set<int64_t> _newWhisperCidList;

    std::vector<ChatMacroData> _macroDatas;
    // 0 before the first are loaded.
    int64_t _macroOwner = 0;
    std::function<void()> _onMacroStart;
    std::function<void()> _onMacroEnd;
};

}
