#pragma once

#include <deque>

#include "client/ui/UIBase.h"

namespace vanta {

class UIHUDChattingMessenger;
struct ChatMessage;

// The last lines of chat over the world, for some seconds after each, unless the chat is open.
class UIHUDChatting : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::HUD; }
    // Until the next line.
    void HideHudChat();
    // Something else needs its place.
    void SetCovered(bool isCovered) { _isCovered = isCovered; }
    // The last of these, the oldest first, take the place of its lines, unless the chat is open.
    void OnAddChatHandler(const std::deque<ChatMessage>& lines);

protected:
    void Init() override;
    void OnFrame() override;

private:
    static constexpr int LineCount = 6;
    static constexpr size_t MaxOldLines = 5;
    // In seconds.
    static constexpr float DisplayTime = 10;

    void OnReceiveChat(const ChatMessage& line);
    void AddLine(const ChatMessage& line);
    void ShowForAWhile();
    void ClearChat();
    // Long lines leave room for fewer.
    void DropOverflow();

    // The oldest line first; those that show none yet are inactive.
    std::deque<Ref<UIHUDChattingMessenger>> _chatCardUIs;
    Ref<SceneObject> _scroll;
    Ref<Rectangle> _content;
    Subscription _resized;
    bool _isCovered = false;
};

}
