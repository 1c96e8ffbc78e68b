/*
 * Registers the tab's class together with the path of its prefab.
 */
#include "client/tools/cheat/UICheatboxTab.h"

namespace vanta {

REGISTER_KIND(UICheatboxTab, "UI/Cheatbox/UICheatboxTab.prefab");

}
