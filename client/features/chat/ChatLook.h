#pragma once

#include <string>

#include "client/Namespace.h"
#include "client/protocol/enums/Chat.h"
#include "engine/base/Color.h"

namespace vanta {

// How a channel is named and coloured wherever its lines are shown.
struct ChatLook {
    static Color GetCharNameColor();
    static Color GetChatTextColor(eChattingType type);
    // Of the box with the channel's name, and of that name.
    static Color GetChatBoxColor(eChattingType type);
    static Color GetChatBoxInTextColor(eChattingType type);
    // "#RRGGBBAA", for markup.
    static std::string GetChatColorToHexString(eChattingType type);
    static std::string ChatTypeToString(eChattingType chatType);
};

}
