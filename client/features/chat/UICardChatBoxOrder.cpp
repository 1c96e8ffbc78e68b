/*
 * Ties this card to its prefab; its behaviour is all inherited.
 */
#include "client/features/chat/UICardChatBoxOrder.h"

namespace vanta {

REGISTER_KIND(UICardChatBoxOrder, "UI/Chat/UICardChatBoxOrder.prefab");

}
