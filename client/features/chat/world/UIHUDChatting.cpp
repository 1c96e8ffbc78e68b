/*
 * Keeps a fixed ring of line cards and reuses the oldest for each new line, so that no card is
 * made while chat runs. Lines come singly from ChatManager or as a batch through OnAddChatHandler,
 * and both restart the one timer that hides the scroll area. Being covered only makes the whole
 * transparent, so lines and timer go on meanwhile.
 */
#include "client/features/chat/world/UIHUDChatting.h"

#include <algorithm>

#include "client/features/chat/ChatManager.h"
#include "client/features/chat/UIWidgetChat.h"
#include "client/features/chat/world/UIHUDChattingMessenger.h"
#include "client/ui/UIManager.h"
#include "engine/base/Format.h"
#include "engine/ui/FadeGroup.h"

namespace vanta {

REGISTER_KIND(UIHUDChatting, "UI/Chat/UIHUDChatting.prefab");

void UIHUDChatting::HideHudChat() {
    CancelCalls("HideHudChat");
    _scroll->SetActive(false);
}

void UIHUDChatting::OnAddChatHandler(const std::deque<ChatMessage>& lines) {
    if (lines.empty() || UIManager::Instance().GetActiveUI<UIWidgetChat>()) return;
    ClearChat();
    // With 8 lines it starts at 8 - 5 = 3 and adds the last five; with 3 it starts at 0. The min
    // keeps the unsigned subtraction from wrapping.
    for (size_t i = lines.size() - std::min(lines.size(), MaxOldLines); i < lines.size(); ++i) AddLine(lines[i]);
    ShowForAWhile();
}

void UIHUDChatting::Init() {
    _scroll = Element("scroll");
    for (int i = 0; i < LineCount; ++i) {
        _chatCardUIs.push_back(Element<UIHUDChattingMessenger>(Format("card{0}", i)));
    }
    _content = Element<Rectangle>("content");
    _resized = _content->OnResized([this] { DropOverflow(); });
    ClearChat();
    ListenUntilDestroyed(ChatManager::Instance().OnReceiveChat,
                         [this](const ChatMessage& line) { OnReceiveChat(line); });
    ListenUntilDestroyed(ChatManager::Instance().ClearChat, [this] { ClearChat(); });
}

void UIHUDChatting::OnFrame() {
    // A window on the left would leave only the ends of the lines.
    const UIManager& windows = UIManager::Instance();
    bool isHidden = _isCovered || windows.IsTaken(eUIPositionType::Left) || windows.IsTaken(eUIPositionType::LeftNext);
    Object().Get<FadeGroup>()->SetAlpha(isHidden ? 0 : 1);
}

void UIHUDChatting::OnReceiveChat(const ChatMessage& line) {
    AddLine(line);
    ShowForAWhile();
}

void UIHUDChatting::AddLine(const ChatMessage& line) {
    // The front card is the oldest. It goes to the back here and behind its siblings by SetLast,
    // so that both orders stay the same.
    Ref<UIHUDChattingMessenger> card = _chatCardUIs.front();
    _chatCardUIs.pop_front();
    _chatCardUIs.push_back(card);
    card->SetData(line);
    card->Object().SetLast();
    card->Object().SetActive(true);
}

void UIHUDChatting::ShowForAWhile() {
    if (!IsActive() || UIManager::Instance().GetActiveUI<UIWidgetChat>()) return;
    _scroll->SetActive(true);
    // Otherwise the timer of an earlier line would hide this one too soon.
    CancelCalls("HideHudChat");
    CallLater("HideHudChat", DisplayTime, [this] { HideHudChat(); });
}

void UIHUDChatting::ClearChat() {
    for (const Ref<UIHUDChattingMessenger>& card : _chatCardUIs) card->Object().SetActive(false);
    HideHudChat();
}

void UIHUDChatting::DropOverflow() {
    for (const Ref<UIHUDChattingMessenger>& card : _chatCardUIs) {
        if (_content->Height() <= _scroll->Get<Rectangle>()->Height()) return;
        card->Object().SetActive(false);
    }
}

}
