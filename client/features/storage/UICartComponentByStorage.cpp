/*
 * Fills the cart from the bag or, when taking out, from the warehouse. The type of the cart
 * decides the source, the check and the fee, and each item is looked up again by serial.
 */
#include "client/features/storage/UICartComponentByStorage.h"

#include <algorithm>

#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/storage/StorageContents.h"
#include "client/features/storage/UIWindowStorage.h"

namespace vanta {

InventoryManager::ItemPtr UICartComponentByStorage::GetSource(int64_t serial) const {
    return IsTakingOut() ? StorageContents::Instance().GetItem(serial) : InventoryManager::Instance().GetItem(serial);
}

bool UICartComponentByStorage::CanAddCart(int /*itemId*/, int64_t serial) const {
    InventoryManager::ItemPtr source = GetSource(serial);
    if (!source || CountLeft(*source) <= 0) return false;
    return IsTakingOut() ? !source->IsEquipedSetItem() : UIWindowStorage::IsStoragePutItem(*source);
}

void UICartComponentByStorage::AddItemToCart(const InstanceItem& item, int count) {
    // Checked again here, which also makes sure that the source below is not null.
    if (!CanAddCart(item.itemId, item.serial)) return;
    InventoryManager::ItemPtr source = GetSource(item.serial);
    int fee = IsTakingOut() ? DataManager::Get<LoaderConstantConfig>().Expect("StorageLookforPrice").Value2 : 0;
    // The entry starts with a count of 0, and AddStacks gets the amount, capped by what is left:
    // 40 asked for with 30 left adds 30.
    AddStacks(BriefItem(*source, 0, fee), std::min<int64_t>(count, CountLeft(*source)));
    Parents()->UpdateAddCartItem(item.itemId, item.serial);
}

std::string UICartComponentByStorage::GetCostTitleName(eCartType type) const {
    if (type == eCartType::StorageGet) return "UI_Featured_Storage_Seek_Gold";
    // Other cart types have no title for the cost.
    return type == eCartType::StoragePut ? "UI_Featured_Storage_Keep_Gold" : "";
}

}
