/*
 * Shows one kind of item with a tick for storing it automatically. SetData loads the saved tick
 * into the toggle, the player may change it there, and only Save writes it back, so the toggle and
 * the device can differ in between.
 */
#include "client/features/storage/UICardStorageAuto.h"

#include <algorithm>
#include <limits>
#include <utility>

#include "client/core/util/DevicePrefs.h"
#include "client/features/storage/StorageScrollView.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UICardStorageAuto, "UI/Storage/UICardStorageAuto.prefab");

namespace {

std::string KeyOfTick(int itemId) {
    return Format("STORAGE_SAVE_AUTO_{0}", itemId);
}

int ToInt(int64_t count) {
    // Counts are 64 bits wide in the bag; one that is too large becomes the greatest int instead
    // of wrapping to a negative.
    return static_cast<int>(std::min<int64_t>(count, std::numeric_limits<int>::max()));
}

}

bool UICardStorageAuto::IsAutoStored(int itemId) {
    return DevicePrefs::GetBool(KeyOfTick(itemId));
}

void UICardStorageAuto::SetData(ItemPtr item) {
    _item = std::move(item);
    // Null leaves the card looking as before, but Save and the counts then do nothing.
    if (!_item) return;
    UIUtil::ShowItemName(Element<Label>("lbl_itemname"), *_item);
    SetToggle(IsAutoStored(_item->itemId));
    _slot->SetData(_item);
}

void UICardStorageAuto::Save() const {
    if (_item) DevicePrefs::SetBool(KeyOfTick(_item->itemId), _check->IsOn());
}

int UICardStorageAuto::CanPutCount() const {
    // The toggle counts here, not the saved tick.
    if (!_item || !_check->IsOn()) return 0;
    return ToInt(InventoryManager::Instance().GetItemStackCount(_item->itemId));
}

OrderedMap<int64_t, int> UICardStorageAuto::GetItemList() const {
    OrderedMap<int64_t, int> counts;
    // GetItemList does not look at the tick; an item with an ItemSell of 0 gives an empty list.
    if (!_item || CellOf(_item->itemData(), &ItemData::ItemSell) == 0) return counts;
    for (const ItemPtr& item : InventoryManager::Instance().GetItemsByItemID(_item->itemId)) {
        if (!item->IsEquipedSetItem()) counts.Set(item->serial, ToInt(item->count));
    }
    return counts;
}

void UICardStorageAuto::Init() {
    constexpr int32_t Shown =
        StorageScrollView::STORAGE_ITEM_SLOT_ATTR & ~(UICardItemSlot::StackText | UICardItemSlot::AttachedOption |
                                                      UICardItemSlot::Broken | UICardItemSlot::GreyEmptyIcon);
    _slot = Element<UICardItemSlot>("icon");
    _slot->SetUp(Shown);
    _check = Element<Toggle>("tgl_check");
}

}
