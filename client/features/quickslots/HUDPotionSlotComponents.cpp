/*
 * Changes the order of two siblings on a value of 1 or 2; other values or an unset object change
 * nothing.
 */
#include "client/features/quickslots/HUDPotionSlotComponents.h"

#include "engine/object/SceneObject.h"

namespace vanta {

REGISTER_KIND(HUDPotionSlotComponents);

void HUDPotionSlotComponents::ChangeSibling(int value) {
    if (!FrontPotionSlot || !BackPotionSlot || (value != 1 && value != 2)) return;
    (value == 1 ? FrontPotionSlot : BackPotionSlot)->SetFirst();
    (value == 1 ? BackPotionSlot : FrontPotionSlot)->SetLast();
}

}
