#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

#include "client/features/chat/ChatManager.h"
#include "client/net/NetworkManager.h"
#include "client/protocol/Chat.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "tests/client/Happened.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {

// A player in the village, whose chat a test fills.
class ChatWorld : public PlayWorld {
protected:
    using Result = ePacketCommonResult;

    explicit ChatWorld(std::string startState = "veteran") : PlayWorld(std::move(startState)) {
        happened.clear();
        AwaitChat();
    }

    static ChatManager& Chat() { return ChatManager::Instance(); }

    void AwaitChat() {
        Me().Await("the chat server", [] { return NetworkManager::Instance().IsChatConnected(); });
        Me().Wait(0.2);
    }

    // The servers deliver it, whatever they know.
    void Hear(const ChatInfoPacket& line, Result result = Result::Success, int32_t seconds = 0) {
        if (line.type == eChattingType::Near) {
            servers->game.Notify(SC_ChattingNear{result, seconds, line});
        } else {
            servers->game.Notify(SC_Chatting{result, seconds, line}, eClientSessionType::chat);
        }
        Me().Wait(0.1);
    }
    // The id of a partner who is known to the client alone follows from the name.
    static int64_t IdOf(std::string_view name) { return 90000 + name[0]; }
    static ChatInfoPacket From(std::string_view name, std::string_view text) {
        return {.type = eChattingType::Whisper,
                .context = text,
                .targetName = MyName(),
                .senderName = name,
                .senderCharId = IdOf(name)};
    }
    // As it comes back to the player.
    static ChatInfoPacket To(std::string_view name, std::string_view text) {
        return {.type = eChattingType::Whisper,
                .context = text,
                .targetName = name,
                .senderName = MyName(),
                .senderCharId = MyId()};
    }

    static bool HasLine(std::string_view text) {
        return std::ranges::any_of(Chat().GetChats(), [&](const ChatMessage& line) { return line.message == text; });
    }
    // "NAME: LINE LINE, NAME: LINE", the last one to speak last; unread ones with an asterisk.
    static std::string Whispers() {
        std::vector<std::string> all;
        for (const ChatWhisperData& each : Chat().GetWhispers()) {
            std::string text = each.target.name + (Chat().IsNewWhisper(each.target.cid) ? "*:" : ":");
            for (const ChatMessage& line : each.msgQueue) text += " " + line.message;
            all.push_back(text);
        }
        return Join(all, ", ");
    }
};

}
