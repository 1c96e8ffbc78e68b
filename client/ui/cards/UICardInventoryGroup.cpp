#include "client/ui/cards/UICardInventoryGroup.h"

#include "client/ui/UINeighbours.h"

namespace vanta {

namespace {

const RegisteredKind<UICardInventoryGroup> registered("UI/Inventory/UICardInventoryGroup.prefab");

}

void UICardInventoryGroup::Init() {
    SetButtonClickHandler("obj_locksot", [] { GameInventory::Get().ShowBagExpansion(); });
}

void UICardInventoryGroup::ShowLock(bool isLock) {
    SetActive("obj_overslot", !isLock);
    SetActive("obj_locksot", isLock);
}

}
