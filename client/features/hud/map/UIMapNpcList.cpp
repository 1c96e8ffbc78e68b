/*
 * Registers the world map's NPC list window with its prefab.
 */
#include "client/features/hud/map/UIMapNpcList.h"

namespace vanta {

REGISTER_KIND(UIMapNpcList, "UI/WorldMap/UIMapNpcList.prefab");

}
