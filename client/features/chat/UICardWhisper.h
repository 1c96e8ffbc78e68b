#pragma once

#include <functional>

#include "client/features/chat/ChatMarkIcon.h"
#include "client/features/chat/ChatMessage.h"
#include "client/ui/UIBase.h"

namespace vanta {

// Someone whom the player whispers with, in the list of conversations. It can be deleted.
class UICardWhisper : public UICard {
public:
    std::function<void(const WhisperTargetInfo& target)> onSelect;

    // With the last line of the conversation.
    void SetData(const WhisperTargetInfo& target, const ChatMessage& line);
    const WhisperTargetInfo& Target() const { return _targetInfo; }
    const ChatMessage& Line() const { return _line; }

protected:
    void Init() override;
    void OnShow() override;

private:
    void RefreshRedDot();
    void Select();
    void AskToDelete();

    WhisperTargetInfo _targetInfo;
    ChatMessage _line;
    ChatMarkIcon _chatMarkIcon;
};

}
