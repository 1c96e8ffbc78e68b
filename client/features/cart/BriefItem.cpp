#include "client/features/cart/BriefItem.h"

#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemData.h"

namespace vanta {

BriefItem::BriefItem(int uid, int itemId, int count, int productCost, int packetCount)
    : uid(uid),
      itemId(itemId),
      count(count),
      packetCount(packetCount),
      productCost(productCost),
      itemData(DataManager::Get<LoaderItemData>().GetItemData(itemId)) {}

BriefItem::BriefItem(const InstanceItem& item, int count, int productCost)
    : itemId(item.itemId),
      count(count),
      serial(item.serial),
      enchantLevel(item.enchantLevel),
      locked(item.isLocked),
      productCost(productCost),
      itemData(item.itemData()),
      optionStatList(item.optionStatList),
      renewedId(item.renewedId) {}

bool BriefItem::IsMaxStack() const {
    return count > CellOf(itemData, &ItemData::Stack) - packetCount;
}

InstanceShopItem::InstanceShopItem(const BriefItem& entry)
    : InstanceItem(entry.itemId, entry.count, entry.enchantLevel, entry.renewedId) {
    serial = entry.serial;
    isLocked = entry.locked;
    optionStatList = entry.optionStatList;
}

}
