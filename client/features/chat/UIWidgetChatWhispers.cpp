/*
 * Finds out whether a player can be whispered to, and turns the window towards that player.
 * CheckWhisperTarget remembers the name in _checked and asks the server; OnWhisperCheckResult
 * takes a reply only if it is about that name. AwaitLine forgets the name, so a conversation has
 * to be begun or opened before its check is sent, not after.
 */
#include <utility>

#include "client/core/Client.h"
#include "client/core/text/Localization.h"
#include "client/core/text/PlainText.h"
#include "client/features/chat/ChatManager.h"
#include "client/features/chat/UICardChatBox.h"
#include "client/features/chat/UIWidgetChat.h"
#include "client/ui/UIManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Strings.h"
#include "engine/base/Unicode.h"

namespace vanta {
namespace {

using Result = ePacketCommonResult;

// In seconds. One that comes earlier is dropped, and makes the next one wait as long again.
constexpr double CheckInterval = 0.2;

bool IsOwnName(std::string_view name) {
    const ProfilePacket* character = Client::Account().CurrentSelectCharacter();
    // As long as no character is selected, no name counts as the player's own.
    return character && EqualsIgnoringCase(character->name, name);
}

void TellOwnName() {
    UIManager::Instance().ShowSystemMessageLocalized("UI_Chatting_WisperNameFail");
}

}

void UIWidgetChat::InitWhispers() {
    _partners = Element<ChatPartnerPage>("obj_whispertarget");
    _partners->onSelect = [this](const WhisperTargetInfo& partner, const ChatMessage& lastLine) {
        OpenConversation(partner.name);
        // The marks of the last line serve until the reply to the check brings newer ones.
        _conversation->ShowMarks(lastLine);
        CheckWhisperTarget(partner.name);
    };
    _conversation = Element<ChatWhisperPage>("obj_whisperchat");
    _conversation->onBack = [this] { ChangeTab(eChatTap::WhisperTarget); };
    _conversation->Lines().prepareCard = [this](UICardChatBox& card) {
        card.onToggle = [this](const ChatMessage& line, bool isOn) { OnChatToggleChanged(line, isOn); };
        card.onLongPress = nullptr;
    };
    ListenUntilDestroyed(ChatManager::Instance().OnCSPacketFail, [](Result result, const ChatInfoPacket&) {
        if (result == Result::NotFoundWhisperTarget || result == Result::NotReceiveWhisper) {
            UIManager::Instance().ShowPacketResultMessage(result);
        }
    });
}

void UIWidgetChat::SetWhisperTarget(const std::string& name) {
    ChangeTab(eChatTap::Chat);
    WhisperTo(name);
}

void UIWidgetChat::WhisperTo(const std::string& name) {
    if (IsOwnName(name)) return TellOwnName();
    // With the same partner as before, what is being typed is kept; BeginWhisper would empty the
    // field.
    bool isPartner = _currChatType == eChattingType::Whisper && !_awaitsPartner && WhisperTarget() == name;
    if (!isPartner) BeginWhisper(name);
    CheckWhisperTarget(name);
}

void UIWidgetChat::CheckWhisperTarget(const std::string& name) {
    if (name.empty() || name.find(' ') != std::string::npos) return;
    if (IsOwnName(name)) return TellOwnName();
    if (!HasChatServer()) return;
    // The time is stored even if the check is then dropped. Of checks at 1.0, 1.1 and 1.25 only
    // the first is sent, as the third is just 0.15 after the second.
    double last = std::exchange(_whisperCheckTime, Clock::GameTime());
    if (Clock::GameTime() - last <= CheckInterval) return;
    _checked = name;
    ChatManager::Instance().CheckWhisperTarget(name);
}

void UIWidgetChat::OnWhisperCheckResult(Result result, const ChatInfoPacket& info) {
    if (!_checked || !EqualsIgnoringCase(*_checked, info.targetName)) return;
    _checked.reset();
    if (result != Result::Success) {
        // An open conversation keeps its partner and only loses the typed text; elsewhere another
        // name is asked for.
        _curChatTap == eChatTap::WhisperChat ? _input->SetText({}) : AwaitPartner();
        return UIManager::Instance().ShowPacketResultMessage(result);
    }
    // As it is really spelt.
    std::string name = info.targetName.Value();
    std::string line;
    if (_awaitsPartner) {
        // Behind the name the player may have begun the line, or have put another one in its place.
        std::string_view typed = Trim(_input->Text());
        if (!EqualsIgnoringCase(typed.substr(0, typed.find(' ')), name)) return;
        // Typing "bob hello" for the player Bob leaves "hello". It is set aside because the steps
        // below empty the field, and put back at the end.
        line = Trim(typed.substr(name.size()));
    }
    if (IsWhispering()) {
        // A conversation that is already open with this partner is not opened again, as that would
        // discard what is being typed.
        if (_curChatTap != eChatTap::WhisperChat || _conversation->Partner() != name) OpenConversation(name);
        _conversation->ShowMarks(ChatMessage(info, result));
    } else {
        if (_awaitsPartner) BeginWhisper(name);
        ActivateInputField();
    }
    if (!line.empty()) _input->SetText(line);
}

void UIWidgetChat::BeginWhisper(const std::string& name) {
    // Comes first, because on the way from a whisper page it sets the channel to Near.
    ChangeTab(eChatTap::Chat);
    ShowChannel(eChattingType::Whisper);
    _whisperTarget = name;
    AwaitLine(Localization::Format("UI_Chatting_Whisper_Insert", PlainText(name)));
}

const std::string& UIWidgetChat::WhisperTarget() const {
    return _curChatTap == eChatTap::WhisperChat ? _conversation->Partner() : _whisperTarget;
}

void UIWidgetChat::OpenConversation(const std::string& partner) {
    _conversation->Open(partner);
    // ChangeTab would ask for the name of a partner, who is already known here.
    ShowTab(eChatTap::WhisperChat);
    ShowChannel(eChattingType::Whisper);
    AwaitLine(Localization::Get("UI_Chatting_AddChatGuide"));
}

}
