/*
 * Registers the prefab of the card; its behaviour is all inherited.
 */
#include "client/features/chat/world/UIHUDChattingMessenger.h"

namespace vanta {

REGISTER_KIND(UIHUDChattingMessenger, "UI/Chat/UIHUDChattingMessenger.prefab");

}
