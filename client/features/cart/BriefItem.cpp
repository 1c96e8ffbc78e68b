/*
 * Builds cart entries from a product or from an owned item, and turns products and entries into
 * shop items that a card can show. It also works out the weight of a bundle and how many bundles a
 * purchase limit still allows.
 */
#include "client/features/cart/BriefItem.h"

#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/features/cart/ICartUI.h"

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

InstanceShopItem::InstanceShopItem(Row<ShopItemData> product)
    : InstanceItem(CellOf(product, &ShopItemData::ItemId), 1), shopData(product) {
    // Only now is shopData set, which BundleSize reads; the base class was given 1 until then.
    count = BundleSize();
}

InstanceShopItem::InstanceShopItem(const BriefItem& entry)
    : InstanceItem(entry.itemId, entry.count, entry.enchantLevel, entry.renewedId) {
    serial = entry.serial;
    isLocked = entry.locked;
    optionStatList = entry.optionStatList;
}

float InstanceShopItem::BundleWeight() const {
    return CellOf(itemData(), &ItemData::ItemWeight) * static_cast<float>(BundleSize());
}

// With a limit of 10, 3 bought and 4 in the cart, 3 are left. With 8 in the cart the difference is
// -1, which becomes 0.
int InstanceShopItem::CanBuyCount(int64_t inCart) const {
    int64_t limit = CellOf(shopData, &ShopItemData::LimitedAbleCount);
    int64_t left = limit > 0 ? limit - productUseCount : ICartUI::AsManyAsPossible;
    return static_cast<int>(std::clamp<int64_t>(left - inCart, 0, ICartUI::AsManyAsPossible));
}

}
