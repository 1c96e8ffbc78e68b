/*
 * Shows the items that came out of boxes in a grid, under a title with the name and number of the
 * boxes. SetData can be called again on the open popup.
 */
#include "client/features/inventory/boxes/UIPopupResultItemBox.h"

#include "client/core/text/Localization.h"
#include "client/ui/UIUtil.h"
#include "client/ui/cards/UICardItemSlot.h"

namespace vanta {

REGISTER_KIND(UIPopupResultItemBox, "UI/Inventory/UIPopupResultItemBox.prefab");

void UIPopupResultItemBox::SetData(const Items& results, Row<ItemData> box, int boxCount) {
    // Without a row for the box the title keeps its former text, but the items are still replaced.
    if (box) {
        SetText("txt_title",
                Localization::Format("UI_ItemOpenBoxConfirm_Popup_Title", UIUtil::GetColoredName(*box), boxCount));
    }
    ShowItems(results);
}

void UIPopupResultItemBox::Init() {
    UIItemBoxBase::Init();
    SetCloseButton("btn_close");
    SetCloseButton("bg_block");
    using enum UICardItemSlot::Functions;
    SetUpItems("scroll_itemresults",
               Usable | LongPressDetailInfo | SimpleTooltip | StackText | NewItemIcon | CanNotUseImage |
                   GradeBackground | EnchantLevel | CheckTarget | AttachedOption | Broken | ApprisalIcon,
               true);
}

void UIPopupResultItemBox::OnDelete() {
    // The bag may already be gone when the popup is deleted, hence the check for null.
    if (InventoryManager* bag = InventoryManager::Existing()) bag->ToggleOffBoxCache();
}

}
