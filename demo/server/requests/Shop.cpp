// The shops of NPCs.

#include "client/protocol/Shop.h"

#include <algorithm>
#include <vector>

#include "client/data/VantaCommon.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/shop/LoaderShopData.h"
#include "client/data/loaders/shop/LoaderShopItemData.h"
#include "client/data/loaders/zone/LoaderNpcData.h"
#include "demo/server/Characters.h"
#include "demo/server/Deeds.h"
#include "demo/server/Gear.h"
#include "demo/server/Goods.h"
#include "demo/server/Purchases.h"
#include "demo/server/Requests.h"
#include "demo/server/Tables.h"
#include "demo/server/World.h"
#include "demo/server/Zone.h"

namespace vanta::demo {
namespace {

// Throws a Refusal unless that NPC, who is in the player's zone, has that shop.
const ShopData& FindShop(Player& player, int32_t npcZId, int32_t shopId) {
    auto npc = player.CurrentZone().actors.find(npcZId);
    if (npc == player.CurrentZone().actors.end()) throw Refusal(Result::InvalidShopNpcZId);
    Row<NpcData> row = Tables::Get<LoaderNpcData>().GetCharacterInteractionNpcData(npc->second.body->Id);
    // Both ids come from the client, so the NPC's own row must name this shop. Otherwise any NPC
    // of the zone would open every shop.
    bool hasShop = row && row->NpcFuncType == eNpcFuncType::InGameShop && row->NpcFuncTypeValue == shopId;
    Row<ShopData> shop = Tables::Get<LoaderShopData>().GetShopData(shopId);
    if (!hasShop || !shop) throw Refusal(Result::InvalidShopId);
    return *shop;
}

// The product must belong to the shop's own item group, so an id from another shop is refused even
// though its row exists.
const ShopItemData& FindProduct(const ShopData& shop, int32_t productId) {
    Row<ShopItemData> product = Tables::Get<LoaderShopItemData>().GetShopItemData(productId);
    bool isSold = product && product->GroupId == shop.ShopItemGroupId && product->ItemId > 0;
    if (!isSold) throw Refusal(Result::InvalidShopItemDataId);
    return *product;
}

// Lists only products with a limit, for the others have no count to show. It serves both the
// opening of a shop and the renewal on a new day.
SC_ShopInfo ListPurchases(Player& player, const ShopData& shop) {
    // Remembers which shop was shown and when, for renewShops. Setting the time anew at each
    // listing keeps that tick from sending the same day's list over and over.
    player.shopVisit = {shop.Id, player.world.now};
    SC_ShopInfo reply{.result = Result::Success};
    for (Row<ShopItemData> product : Tables::Get<LoaderShopItemData>().GetShopItemDatas(shop.ShopItemGroupId)) {
        if (product->LimitedAbleCount > 0) reply.shopList.push_back(Purchases(player).CountOf(*product));
    }
    return reply;
}

SC_ShopInfo TellShop(Player& player, const CS_ShopInfo& request) {
    return ListPurchases(player, FindShop(player, request.npcZId, request.shopId));
}

// What is limited can be bought again on a new day. A client that has closed the shop ignores it.
const Tick renewShops([](World& world) {
    for (auto& [uId, player] : world.players) {
        // A list told at 23:50 is older than the start of the next day, so the first tick after
        // midnight renews it. The new time is then no longer before that date.
        bool isNewDay = player.shopVisit && player.shopVisit->told < world.now.Date();
        // Whoever is skipped here keeps the old time, and so gets the list on a later tick, once
        // connected and playing.
        if (!isNewDay || !player.IsConnected() || !player.IsPlaying()) continue;
        // The row must exist: shopId was noted only after FindShop had found it.
        player.Send(ListPurchases(player, *Tables::Get<LoaderShopData>().GetShopData(player.shopVisit->shopId)));
    }
});

// As the cart shows it. There each stack is an entry, and the tax is rounded down for each of them.
int64_t PriceOf(const ShopData& shop, const ShopItemData& product, int32_t bundles) {
    constexpr int64_t CartSize = 20;
    // A sale count of 0 means single units, and a stack of 0 counts as 1. Without this the
    // division below could be by zero, or the loop might not advance.
    int64_t size = std::max(product.GroupSaleCount, 1);
    int64_t stack = std::max(Tables::Get<LoaderItemData>().GetItemData(product.ItemId)->Stack, 1);
    // Bounds the amount before anything is multiplied by the price. With bundles of 10 and stacks
    // of 100, the cart's 20 entries hold 2000 units, so at most 200 bundles.
    if (bundles < 1 || bundles * size > CartSize * stack) throw Refusal(Result::InvalidAmount);
    int64_t sum = 0;
    // Each pass prices one entry. With bundles of 30, stacks of 100 and 5 bundles wanted, the
    // first entry ends at 100 units and holds 3 bundles, the second ends at 200 and holds the
    // other 2.
    for (int64_t counted = 0, units = stack; counted < bundles; units += stack) {
        // A bundle belongs to the entry in which it ends.
        int64_t next = std::min<int64_t>(bundles, units / size);
        int64_t price = product.CurrencyCount * (next - counted);
        // Taxing the sum instead could give another price: at 5 percent, two entries of 30 pay 1
        // each, but 60 at once would pay 3.
        sum += shop.Tax ? price + Tables::Get<LoaderConstantConfig>().GetTaxOn(price) : price;
        counted = next;
    }
    return sum;
}

// Currencies are charged by their item type. Anything else that serves as a price is taken from
// the bag as an ordinary item.
void Charge(Goods& goods, int32_t currencyItem, int64_t price) {
    const ItemData& currency = *Tables::Get<LoaderItemData>().GetItemData(currencyItem);
    if (VantaCommon::IsCurrencyType(currency.ItemType)) return goods.Charge(currency.ItemType, price);
    if (!goods.TakeAny(currencyItem, price)) throw Refusal(Result::NotEnoughCurrencyAmount);
}

SC_ShopBuy Buy(Player& player, const CS_ShopBuy& request) {
    const ShopData& shop = FindShop(player, request.npcZId, request.shopId);
    if (shop.ShopType != eShopType::Buy) throw Refusal(Result::InvalidShopId);
    Goods goods(player, {eItemFromType::Shop});
    std::vector<ItemPacket> bought;
    for (const auto& [productId, bundles] : request.buyItemDic) {
        const ShopItemData& product = FindProduct(shop, productId);
        if (!Tables::Get<LoaderItemData>().IsEnableUse(product.ItemId, ClassOf(player.Hero()))) {
            throw Refusal(Result::NotMatchClassType);
        }
        // PriceOf also checks the number of bundles, so it has to come before they are counted and
        // multiplied below.
        Charge(goods, product.CurrencyType, PriceOf(shop, product, bundles));
        Purchases(player).Add(product, bundles);
        // The client orders bundles, but the bag gets units: 3 bundles of 10 become 30.
        bought.push_back({.itemId = product.ItemId, .count = int64_t{bundles} * std::max(product.GroupSaleCount, 1)});
    }
    // Everything is given at once, after all products are paid for. GiveAll returns its failure
    // instead of throwing, so it has to be turned into a refusal here.
    Result result = goods.GiveAll(bought);
    if (result != Result::Success) throw Refusal(result);
    goods.Tell();
    for (const ItemPacket& item : bought) Deeds(player).Buy(item.itemId, static_cast<int32_t>(item.count));
    return {Result::Success};
}

SC_ShopSell Sell(Player& player, const CS_ShopSell& request) {
    const ShopData& shop = FindShop(player, request.npcZId, request.shopId);
    if (shop.ShopType != eShopType::Sell) throw Refusal(Result::InvalidShopId);
    Goods goods(player, {eItemFromType::Shop});
    for (const auto& [serial, count] : request.sellItemDic) {
        ItemPacket& item = goods.Find(serial);
        // Read before the item is taken, as that may use it up. A price below 1 marks what no shop
        // buys.
        int64_t price = RowOf(item).ItemSell;
        if (price < 1 || item.isLocked || IsWorn(item)) throw Refusal(Result::InvalidShopSellItem);
        goods.Take(item, count);
        goods.AddCurrency(eItemType::Gold, price * count);
    }
    return {Result::Success};
}

const Requests shopRequests = {{Stage::Zone, TellShop}, {Stage::Zone, Buy}, {Stage::Zone, Sell}};

}
}
