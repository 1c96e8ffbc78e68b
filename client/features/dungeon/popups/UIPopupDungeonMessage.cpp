/*
 * Ties the message popup to the prefab it is built from.
 */
#include "client/features/dungeon/popups/UIPopupDungeonMessage.h"

namespace vanta {

REGISTER_KIND(UIPopupDungeonMessage, "UI/Dungeon/UIPopupDungeonMessage.prefab");

}
