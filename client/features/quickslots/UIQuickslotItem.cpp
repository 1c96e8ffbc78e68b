/*
 * Shows one particular item, told apart by its serial rather than its item id, on an item card,
 * and passes use on to that card as a click. The content is kept here, so that Refresh can look
 * the item up again when it changes.
 */
#include "client/features/quickslots/UIQuickslotItem.h"

#include "client/features/inventory/InventoryManager.h"
#include "client/ui/cards/UICardItemSlot.h"

namespace vanta {

REGISTER_KIND(UIQuickslotItem, "UI/Quickslots/UIQuickslotItem.prefab");

void UIQuickslotItem::Refresh() {
    if (_content.IsEmpty()) return;
    InventoryManager::ItemPtr item = InventoryManager::Instance().GetItem(_content.itemSerial);
    if (!item) {
        // The card needs an item to draw even when the bag no longer has it, so a temporary one is
        // made from the stored id and serial.
        item = std::make_shared<InstanceItem>(_content.entityId, 0);
        item->serial = _content.itemSerial;
    }
    Element<UICardItemSlot>("card")->SetData(item);
}

void UIQuickslotItem::SetContent(const QuickInfos& content) {
    _content = content;
    Refresh();
}

void UIQuickslotItem::Use() {
    Element<UICardItemSlot>("card")->ButtonClick();
}

bool UIQuickslotItem::CanUse() const {
    return static_cast<bool>(InventoryManager::Instance().GetItem(_content.itemSerial));
}

void UIQuickslotItem::OnItemChanged(const InstanceItem& item) {
    if (item.serial == _content.itemSerial) Refresh();
}

void UIQuickslotItem::Init() {
    Element<UICardItemSlot>("card")->SetUp(UICardItemSlot::QUICK_SLOT_ITEM);
}

}
