#include "client/features/hud/UIHUDScreenHall.h"

namespace vanta {

REGISTER_KIND(UIHUDScreenHall, "UI/HUD/UIHUDScreenHall.prefab");

}
