#pragma once

#include "client/features/chat/UICardChatBase.h"

namespace vanta {

// A command of a leader in the chat window.
class UICardChatBoxOrder : public UICardChatBase {};

}
