#pragma once

#include "client/features/chat/ChatMessage.h"
#include "client/ui/UIBase.h"

namespace vanta {

// The player reports a line of another player, and says what is wrong with it. It closes once the server has accepted.
class UIPopupChatReport : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }
    void SetChatData(const ChatMessage& line);

protected:
    void Init() override;

private:
    void Report();

    ChatMessage _reportMsg;
};

}
