/*
 * Lets nearby, party and guild lines into the bubble, but leaves out guild lines that are member
 * notices.
 */
#include "client/features/chat/world/UIChatplateBox.h"

#include "client/features/chat/ChatMessage.h"

namespace vanta {

REGISTER_KIND(UIChatplateBox, "UI/Chat/UIChatplateBox.prefab");

bool UIChatplateBox::IsToShow(const ChatMessage& line) const {
    using enum eChattingType;
    return line.type == Near || line.type == Party || (line.type == Guild && !line.IsMemberNotice());
}

}
