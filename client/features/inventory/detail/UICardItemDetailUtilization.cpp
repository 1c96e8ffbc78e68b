/*
 * Keeps the item it was given and, at a press of its button, opens the crafting popup for it. The
 * comparison of an open detail popup is closed first.
 */
#include "client/features/inventory/detail/UICardItemDetailUtilization.h"

#include "client/features/crafting/popups/UIPopupItemDetailCraft.h"
#include "client/features/inventory/detail/UIPopupItemDetail.h"
#include "client/ui/UIManager.h"

namespace vanta {

REGISTER_KIND(UICardItemDetailUtilization, "UI/Inventory/UICardItemDetailUtilization.prefab");

void UICardItemDetailUtilization::Init() {
    SetButtonClickHandler("_btnitemcraftlist", [this] { ShowCraftList(); });
}

void UICardItemDetailUtilization::ShowCraftList() {
    if (Ref<UIPopupItemDetail> popup = UIManager::Instance().GetActiveUI<UIPopupItemDetail>()) {
        popup->ComparePopupCloseUI();
    }
    // The callback takes its own copy of the pointer, not one read from this card later.
    UIManager::Instance().ShowUI<UIPopupItemDetailCraft>(
        [item = _selectItem](UIPopupItemDetailCraft& popup) { popup.SetData(item); });
}

}
