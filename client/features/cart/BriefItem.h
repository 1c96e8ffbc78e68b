#pragma once

#include <algorithm>
#include <cstdint>
#include <vector>

#include "client/core/item/InstanceItem.h"
#include "client/data/Row.h"
#include "client/data/records/Item.h"
#include "client/data/records/Shop.h"

namespace vanta {

// An entry of a cart: so many of one item, at most a stack.
struct BriefItem {
    // The product of the shop that sells it, or 0.
    int uid = 0;
    int itemId = 0;
    int count = 0;
    // 0 for what is bought.
    int64_t serial = 0;
    int enchantLevel = 0;
    bool locked = false;
    // How many a bundle has that is bought; 1 elsewhere.
    int packetCount = 1;
    // Of a bundle that is bought, of one item that is sold, and of the whole entry for the warehouse.
    int productCost = 0;
    // Null if the table lacks the item.
    Row<ItemData> itemData;
    std::vector<int32_t> optionStatList;
    int renewedId = 0;

    BriefItem(int uid, int itemId, int count, int productCost, int packetCount = 1);
    // So many of an item that the player has.
    BriefItem(const InstanceItem& item, int count, int productCost);
};

// An item of a shop: a product, a kind of item that it takes, or an entry of its cart.
class InstanceShopItem : public InstanceItem {
public:
    using ListedAs = InstanceShopItem;

    // Null for an entry of a cart.
    Row<ShopItemData> shopData;
    // How many bundles of it the player has bought in its present day, week or month.
    int productUseCount = 0;
    // So many are in the cart.
    int64_t inCart = 0;
    // So many bundles of it are on the auto-buy list; 1 for what is on the auto-sell list.
    int autoCount = 0;

    explicit InstanceShopItem(Row<ShopItemData> product);
    explicit InstanceShopItem(const BriefItem& entry);

    bool IsRegistAuto() const { return autoCount > 0; }
    // Units in a bundle.
    int BundleSize() const { return std::max(CellOf(shopData, &ShopItemData::GroupSaleCount), 1); }
    float BundleWeight() const;
    // So many bundles can be bought beside the `inCart` in the cart. Without a limit, as many as a request can hold.
    int CanBuyCount(int64_t inCart) const;
};

}
