/*
 * Lets the player pick an amount up to the item's count and hands the result to a callback. Set
 * has to be called for each use, and both buttons close the popup.
 */
#include "client/features/crafting/popups/UIQuantityPopup.h"

namespace vanta {

REGISTER_KIND(UIQuantityPopup, "UI/Craft/UIQuantityPopup.prefab");

void UIQuantityPopup::Init() {
    _amount = Element<AmountPicker>("obj_amount");
    // Asked through a function because the item is not known yet in Init. Without one the limit is
    // 0.
    _amount->most = [this] { return _item ? _item->count : 0; };
    SetButtonClickHandler("btn_yes", [this] { OnYes(); });
    SetCloseButton("btn_no");
}

void UIQuantityPopup::Set(const ItemPtr& item, std::function<void(const ItemPtr&)> result) {
    _item = item;
    _resultCallback = std::move(result);
    _amount->Reset();
}

void UIQuantityPopup::OnYes() {
    if (_amount->Amount() > 0 && _resultCallback) {
        // A copy, so that the chosen count does not change the item in the bag.
        auto chosen = std::make_shared<InstanceItem>(*_item);
        chosen->count = _amount->Amount();
        _resultCallback(chosen);
    }
    Close();
}

}
