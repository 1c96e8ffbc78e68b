/*
 * Lets the player tick, on one card for each kind of item in the bag, what shall be stored by
 * itself. Showing the popup fills the cards anew through SetData. btn_save calls Save on each card
 * and closes the popup, while btn_init only calls SetToggle(false) on the cards and leaves it
 * open.
 */
#include "client/features/storage/UIWidgetStorageAuto.h"

#include <algorithm>

namespace vanta {

REGISTER_KIND(UIWidgetStorageAuto, "UI/Storage/UIWidgetStorageAuto.prefab");

void UIWidgetStorageAuto::SetData(const InventoryManager::Items& items) {
    if (items.empty()) return;
    // Captures the list by value, so the cards can still be filled by index after the caller's
    // list is gone.
    _cards->OnReloaded = [items](int index, UICardStorageAuto& card) { card.SetData(items[index]); };
    _cards->Reload(static_cast<int>(items.size()));
}

bool UIWidgetStorageAuto::CanPut() const {
    return std::ranges::any_of(_cards->Cards(), [](const auto& card) { return card->CanPutCount() > 0; });
}

OrderedMap<int64_t, int64_t> UIWidgetStorageAuto::GetAutoPutList() const {
    OrderedMap<int64_t, int64_t> counts;
    for (const Ref<UICardStorageAuto>& card : _cards->Cards()) {
        if (card->CanPutCount() == 0) continue;
        for (const auto& [serial, count] : card->GetItemList()) counts.TryAdd(serial, count);
    }
    return counts;
}

void UIWidgetStorageAuto::Init() {
    SetCloseButton("btn_close");
    SetButtonClickHandler("btn_save", [this] { OnSave(); });
    SetButtonClickHandler("btn_init", [this] { OnInit(); });
    // Until here `_cards` is an empty optional, which SetData and CanPut dereference unchecked.
    _cards.emplace(Element("gridContents"));
}

void UIWidgetStorageAuto::OnSave() {
    for (const Ref<UICardStorageAuto>& card : _cards->Cards()) card->Save();
    Close();
}

void UIWidgetStorageAuto::OnInit() {
    for (const Ref<UICardStorageAuto>& card : _cards->Cards()) card->SetToggle(false);
}

}
