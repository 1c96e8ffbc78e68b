// Storing what the player has ticked once.

#include "client/features/storage/UIWindowStorage.h"

namespace vanta {

void UIWindowStorage::InitAuto() {
    _autoCards.emplace(Element("gridContentsList"));
    SetButtonClickHandler("btnStorageAutoStore", [this] { ShowAutoSetting(true); });
    SetButtonClickHandler("btnAutoPut", [this] { OnAutoPut(); });
    // Both buttons start hidden, though their handlers are bound.
    SetActive("btnStorageAutoStore", false);
    SetActive("btnAutoPut", false);
    SetButtonClickHandler("btn_auto_save", [this] {
        for (const Ref<UICardStorageAuto>& card : _autoCards->Cards()) card->Save();
        ShowAutoSetting(false);
    });
    SetButtonClickHandler("btn_auto_init", [this] {
        for (const Ref<UICardStorageAuto>& card : _autoCards->Cards()) card->SetToggle(false);
    });
}

void UIWindowStorage::ShowAutoSetting(bool show) {
    SetActive("wareHouse", !show);
    SetActive("autoSetting", show);
    if (!show) return;
    Items items = InventoryManager::Instance().GetAllItemByItemID(true);
    // The callback keeps its own copy of the list, because the local one ends with this method.
    _autoCards->OnReloaded = [items](int index, UICardStorageAuto& card) { card.SetData(items[index]); };
    _autoCards->Reload(static_cast<int>(items.size()));
}

void UIWindowStorage::OnAutoPut() {
    // OnPutItem would turn the direction and thereby empty a cart filled for taking out, so such a
    // cart is left alone. An empty one may be turned.
    if (!_cart.LstCartItems().empty() && _storageType == eStorageType::Get) return;
    InventoryManager& bag = InventoryManager::Instance();
    // Gives the kinds only; the inner loop then goes through each stack of a kind, as the cart is
    // filled by item and not by kind.
    for (const ItemPtr& kind : bag.GetAllItemByItemID(false)) {
        if (!UICardStorageAuto::IsAutoStored(kind->itemId)) continue;
        // The cart takes no more than there is.
        for (const ItemPtr& item : bag.GetItemsByItemID(kind->itemId)) {
            OnPutItem(item, AsManyAsPossible);
        }
    }
}

}
