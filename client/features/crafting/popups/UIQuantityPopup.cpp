#include "client/features/crafting/popups/UIQuantityPopup.h"

#include <algorithm>
#include <limits>

#include "client/ui/popups/UIKeyPadPopup.h"

namespace vanta {

REGISTER_KIND(UIQuantityPopup, "UI/Craft/UIQuantityPopup.prefab");

void UIQuantityPopup::Init() {
    SetButtonClickHandler("btn_plus", [this] { SetCount(_count + 1); });
    SetButtonClickHandler("btn_minus", [this] { SetCount(_count - 1); });
    SetButtonClickHandler("btn_plust10", [this] { OnClickShowPad(); });
    SetButtonClickHandler("btn_yes", [this] { OnYes(); });
    SetCloseButton("btn_no");
}

void UIQuantityPopup::Set(const ItemPtr& item, std::function<void(const ItemPtr&)> result) {
    _item = item;
    _resultCallback = std::move(result);
    SetCount(0);
}

void UIQuantityPopup::SetCount(int64_t count) {
    _count = std::clamp<int64_t>(count, 0, _item ? _item->count : 0);
    SetText("txtCraftingcount", Format("{0}", _count));
}

void UIQuantityPopup::OnClickShowPad() {
    ItemPtr held = _item ? InventoryManager::Instance().GetItem(_item->serial) : nullptr;
    if (!held) return;
    int64_t most = std::min<int64_t>(held->count, std::numeric_limits<int>::max());
    UIKeyPadPopup::ShowPad({.maxNumber = static_cast<int>(most), .fn = Guarded([this](int count) {
                                                                     if (count != 0) SetCount(count);
                                                                 })});
}

void UIQuantityPopup::OnYes() {
    if (_count > 0 && _resultCallback) {
        auto chosen = std::make_shared<InstanceItem>(*_item);
        chosen->count = _count;
        _resultCallback(chosen);
    }
    Close();
}

}
