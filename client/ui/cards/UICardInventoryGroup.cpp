/*
 * Offers the bag expansion when a locked slot is clicked, and switches two overlays so that
 * showing one hides the other.
 */
#include "client/ui/cards/UICardInventoryGroup.h"

#include "client/ui/UINeighbours.h"

namespace vanta {

REGISTER_KIND(UICardInventoryGroup, "UI/Inventory/UICardInventoryGroup.prefab");

void UICardInventoryGroup::Init() {
    SetButtonClickHandler("obj_locksot", [] { GameInventory::Get().ShowBagExpansion(); });
}

void UICardInventoryGroup::ShowLock(bool isLock) {
    SetActive("obj_overslot", !isLock);
    SetActive("obj_locksot", isLock);
}

}
