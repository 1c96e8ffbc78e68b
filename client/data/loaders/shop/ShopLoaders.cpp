/*
 * Lists the cash store, shop and trade loaders with the sheet and read type of each.
 */
#include "client/data/loaders/AllLoaders.h"
#include "client/data/loaders/shop/LoaderBMStoreData.h"
#include "client/data/loaders/shop/LoaderShopData.h"
#include "client/data/loaders/shop/LoaderShopItemAutoSellGroup.h"
#include "client/data/loaders/shop/LoaderShopItemData.h"
#include "client/data/loaders/shop/LoaderTradeData.h"

namespace vanta {

std::vector<LoaderKind> ShopLoaders() {
    using enum eReadType;
    // Each entry names one sheet, though three of these loaders read further record types in
    // ReadStream, such as PopUpStoreData or StuffGroup. Only the auto-sell groups are clientOnly.
    return {
        DataLoader<LoaderBMStoreData>("BMStoreData.json", common),
        DataLoader<LoaderShopData>("ShopData.json", common),
        DataLoader<LoaderShopItemAutoSellGroup>("ShopItemAutoSellGroup.json", clientOnly),
        DataLoader<LoaderShopItemData>("ShopItemData.json", common),
        DataLoader<LoaderTradeData>("TradeData.json", common),
    };
}

}
