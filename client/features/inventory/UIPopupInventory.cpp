/*
 * Ties four tab toggles to the grid's filters, and tells the grid's listeners after each change of
 * tab that nothing is selected.
 */
#include "client/features/inventory/UIPopupInventory.h"

namespace vanta {

REGISTER_KIND(UIPopupInventory, "UI/Inventory/UIPopupInventory.prefab");

void UIPopupInventory::Init() {
    _inven = Element<InventoryScrollView>("inven");
    using enum InventoryScrollView::eShowType;
    BindTab("tapshowall", All);
    BindTab("tapshowequip", Equip);
    BindTab("tapshowuse", Use);
    BindTab("tapshowetc", Etc);
    SetCloseButton("btnBack");
}

void UIPopupInventory::BindTab(std::string_view key, InventoryScrollView::eShowType type) {
    SetToggleChangeHandler(key, [this, type](bool on) {
        // The toggle that goes off must not set its type as well.
        if (!on) return;
        _inven->SetShowType(type);
        _inven->OnSelectItem(nullptr, false);
    });
}

}
