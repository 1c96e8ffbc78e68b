/*
 * Ties the icon card to its prefab; its behaviour sits in the header.
 */
#include "client/features/hud/map/UIMinimapIcon.h"

namespace vanta {

REGISTER_KIND(UIMinimapIcon, "UI/HUD/UIMinimapIcon.prefab");

}
