#pragma once

#include "client/features/chat/UICardChatBase.h"

namespace vanta {

// A line of the player's own in the chat window.
class UICardChatBoxUser : public UICardChatBase {};

}
