/*
 * Shows one worn item in a column beside the detail popup, which creates the column once and fills
 * it again later. Closing only hides it, so SetCompareItem makes it active first.
 */
#include "client/features/inventory/detail/UIPopupItemDetailCompare.h"

namespace vanta {

REGISTER_KIND(UIPopupItemDetailCompare, "UI/Inventory/UIPopupItemDetailCompare.prefab");

void UIPopupItemDetailCompare::SetCompareItem(const ItemPtr& item) {
    Object().SetActive(true);
    Fill(item, nullptr, true);
    SetActive("img_timeperiod", !item->isLocked);
}

void UIPopupItemDetailCompare::Init() {
    using enum UICardItemSlot::Functions;
    UIItemDetailColumn::Init();
    auto close = [this] {
        // Hidden first, so that the callback finds this column inactive.
        Close();
        if (onClickClose) onClickClose();
    };
    SetButtonClickHandler("btn_close", close, eUISoundType::closeBtnClick);
    SetIconFunctions(SimpleTooltip | StackText | EquippedIcon | GradeBackground | LockButton | EnchantLevel |
                     AttachedOption | Broken);
}

}
