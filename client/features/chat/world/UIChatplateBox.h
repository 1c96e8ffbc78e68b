#pragma once

#include "client/features/chat/world/UIChatplateBoxBase.h"

namespace vanta {

// Shows what a character says nearby, to its party and to its guild.
class UIChatplateBox : public UIChatplateBoxBase {
protected:
    bool IsToShow(const ChatMessage& line) const override;
};

}
