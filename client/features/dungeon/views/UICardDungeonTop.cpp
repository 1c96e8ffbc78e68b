/*
 * Ties the tab card to its prefab.
 */
#include "client/features/dungeon/views/UICardDungeonTop.h"

namespace vanta {

REGISTER_KIND(UICardDungeonTop, "UI/Dungeon/UICardDungeonTop.prefab");

}
