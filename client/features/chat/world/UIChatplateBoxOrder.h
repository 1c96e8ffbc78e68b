#pragma once

#include "client/features/chat/world/UIChatplateBoxBase.h"

namespace vanta {

// Shows the commands that a leader gives.
class UIChatplateBoxOrder : public UIChatplateBoxBase {
protected:
    bool IsToShow(const ChatMessage& line) const override;
};

}
