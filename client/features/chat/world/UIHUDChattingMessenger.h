#pragma once

#include "client/features/chat/UICardChatBase.h"

namespace vanta {

// A line of chat over the world.
class UIHUDChattingMessenger : public UICardChatBase {};

}
