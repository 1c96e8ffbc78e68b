#pragma once

#include <functional>
#include <string>

#include "client/features/chat/ChatLineList.h"
#include "client/features/chat/ChatMarkIcon.h"
#include "client/ui/UIBase.h"

namespace vanta {

// The page of the chat with one whisper conversation. What is seen there counts as read.
class ChatWhisperPage : public UICard {
public:
    std::function<void()> onBack;

    void Open(const std::string& partner);
    // Beside the partner's name, as a line of the partner tells them.
    void ShowMarks(const ChatMessage& line);
    // Empty before the first.
    const std::string& Partner() const { return _partner; }
    ChatLineList& Lines() const { return *_lines; }

protected:
    void Init() override;
    void OnShow() override;

private:
    void ShowLines();
    void AddLine(const WhisperTargetInfo& partner, const ChatMessage& line);

    std::string _partner;
    Ref<ChatLineList> _lines;
    ChatMarkIcon _markIcon;
};

}
