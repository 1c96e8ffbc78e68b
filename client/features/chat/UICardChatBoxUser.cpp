/*
 * Ties this card to its prefab; drawing is left to UICardChatBase.
 */
#include "client/features/chat/UICardChatBoxUser.h"

namespace vanta {

REGISTER_KIND(UICardChatBoxUser, "UI/Chat/UICardChatBoxUser.prefab");

}
