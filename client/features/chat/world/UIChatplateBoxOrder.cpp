/*
 * Lets only lines of type Order into the bubble; the base has already matched the sender.
 */
#include "client/features/chat/world/UIChatplateBoxOrder.h"

#include "client/features/chat/ChatMessage.h"

namespace vanta {

REGISTER_KIND(UIChatplateBoxOrder, "UI/Chat/UIChatplateBoxOrder.prefab");

bool UIChatplateBoxOrder::IsToShow(const ChatMessage& line) const {
    return line.type == eChattingType::Order;
}

}
