/*
 * Sends a gained item to the strip that its row names, and gives the rare strip its slot order. A
 * strip that does not exist is passed over.
 */
#include "client/features/hud/notices/UIHUDNewEquipItemNotice.h"

#include "client/features/hud/LockUIBatterySaving.h"
#include "client/ui/UIManager.h"

namespace vanta {

REGISTER_KIND(UIHUDNewEquipItemNotice, "UI/HUD/UIHUDNewEquipItemNotice.prefab");

namespace {

template <class Strip>
void ShowIn(Row<ItemData> item) {
    if (Ref<Strip> strip = UIManager::Find<Strip>()) strip->ShowItem(item);
}

}

void UIHUDNewEquipItemNotice::ShowNewItemObtain(const InstanceItem& item, int64_t addCount) {
    if (Ref<LockUIBatterySaving> saving = UIManager::Find<LockUIBatterySaving>()) {
        saving->UpdateItem(item.itemId, item.enchantLevel, addCount);
    }
    eShowObtainUI where = CellOf(item.itemData(), &ItemData::ShowObtainUI);
    if (where == eShowObtainUI::Rare) ShowIn<UIHUDNewEquipItemNotice>(item.itemData());
    if (where == eShowObtainUI::Normal) ShowIn<UIHUDNewItemNotice>(item.itemData());
}

int UIHUDNewEquipItemNotice::GetSlot() const {
    // With five slots and 4 and 3 taken, the result is 2. Slot 0 is not tested, so it is the
    // answer when all are taken.
    int slot = MaxSlotCount - 1;
    while (slot > 0 && IsTaken(slot)) --slot;
    return slot;
}

}
