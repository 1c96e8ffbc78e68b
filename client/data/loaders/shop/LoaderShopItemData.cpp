/*
 * Indexes one sheet of goods by Id, by item and by shop group, then checks each good alone and
 * against the others of its group. Faults are only reported; the good stays in the lookups.
 */
#include "client/data/loaders/shop/LoaderShopItemData.h"

#include "client/data/loaders/item/LoaderItemData.h"

namespace vanta {

void LoaderShopItemData::ReadStream() {
    Sheet<ShopItemData> goods = GetDataObjects<ShopItemData>();
    _byId = KeyRows(goods, &ShopItemData::Id);
    // Different groups may sell the same item, so ItemId cannot be a unique key here.
    _byItem = FirstRows(goods, &ShopItemData::ItemId);
    _groups = GroupRows(goods, &ShopItemData::GroupId);
}

void LoaderShopItemData::Check() const {
    for (const auto& [id, good] : _byId) CheckGood(*good);
    for (const auto& [groupId, goods] : _groups) {
        for (Row<ShopItemData> good : goods) {
            // The first good sets the currency: with currencies 1, 1, 2 the third good is
            // reported.
            if (good->CurrencyType != goods.front()->CurrencyType) {
                Report(*good, "LoaderShopItemData :: !!! different currencyType !!! Id - {0}", good->Id);
            }
            // Groups of items have no item of their own.
            if (good->ItemId != 0 && FindRow(goods, &ShopItemData::ItemId, good->ItemId) != good) {
                // The search finds the first good with the item, so that one passes and the later
                // ones are reported.
                Report(*good, "LoaderShopItemData :: !!! duplicate itemId !!! Id - {0}", good->Id);
            }
        }
    }
}

void LoaderShopItemData::CheckGood(const ShopItemData& good) const {
    bool hasOwner = good.BelongType == eBelongType::Account || good.BelongType == eBelongType::Character;
    // A limited good has to belong to an account or a character; without a limit, BelongType is
    // free.
    if (good.LimitedAbleCount > 0 && !hasOwner) {
        Report(good, "LoaderShopItemData :: !!! Invalid BelongType !!! Id - {0}", good.Id);
    }
    auto checkItem = [&](std::string_view column, int itemId) {
        // An id of 0 means no item and passes.
        if (itemId == 0 || Get<LoaderItemData>().GetItemData(itemId)) return;
        Report(good, "LoaderShopItemData. 잘못된 {0} 입니다. id:{1}, {0}:{2}", column, good.Id, itemId);
    };
    checkItem("itemId", good.ItemId);
    // Currencies are items themselves, so they go through the same lookup.
    checkItem("CurrencyType", good.CurrencyType);
}

}
