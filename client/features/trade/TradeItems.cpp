/*
 * Turns packets and table rows into the entries that the exchange's lists show, and puts those
 * lists in order. Each constructor looks up the item's data by its id, so that filters, sorting
 * and cards can read it from the entry. Prices per piece and proceeds are worked out once, at
 * construction, and do not follow later changes to count or price.
 */
#include "client/features/trade/TradeItems.h"

#include <algorithm>
#include <tuple>

#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/shop/LoaderTradeData.h"
#include "client/ui/UIUtil.h"

namespace vanta {
namespace {

Row<ItemData> FindItem(int itemId) {
    return DataManager::Get<LoaderItemData>().GetItemData(itemId);
}

// 10 for 4 pieces gives 2.5, hence the division in double. Equipment and a count of 0 give 0,
// which puts them first when sorted by rising price per piece.
double EachPriceOf(const InstanceTradeItem& item) {
    bool hasOne = item.count > 0 && !UIUtil::IsEquipedCategoryItem(item.itemData);
    return hasOne ? static_cast<double>(item.price) / static_cast<double>(item.count) : 0;
}

}

// EachPriceOf reads itemData from the object under construction, so the class must declare
// itemData ahead of eachPrice: members are initialised in the order of declaration, not of this
// list. With a rate below 1 the proceeds are the full price.
InstanceTradeItem::InstanceTradeItem(const TradeItemPacket& offer, int commisionRate)
    : TradeItemPacket(offer),
      itemData(FindItem(itemId)),
      eachPrice(EachPriceOf(*this)),
      accountPrice(commisionRate < 1 ? price
                                     : VantaCommon::GetTradeProceeds(price, static_cast<float>(commisionRate))) {}

// The entry's regDate goes into selledTime, by which TradeHistoryMenu sorts. The expiry time and
// accountPrice are not set from the entry.
InstanceTradeItem::InstanceTradeItem(const TradeHistoryPacket& entry, eTradeMenu menu)
    : TradeItemPacket{.itemId = entry.itemId,
                      .count = entry.count,
                      .serial = entry.serial,
                      .enchantLevel = entry.enchantLevel,
                      .renewedId = entry.renewedId,
                      .optionStatList = entry.optionStatList,
                      .price = entry.price,
                      .selledTime = entry.regDate},
      itemData(FindItem(itemId)),
      eachPrice(EachPriceOf(*this)),
      commisionPrice(entry.commisionPrice),
      menu(menu) {}

InstanceTradeSummary::InstanceTradeSummary(const TradeSummaryPacket& summary, MenuStep step)
    : TradeSummaryPacket(summary),
      itemData(FindItem(itemId)),
      tradeData(DataManager::Get<LoaderTradeData>().GetTradeData(itemId)),
      step(step) {}

// Uses the address of the row instead of a lookup, so the caller must pass the table's own row and
// not a temporary copy.
InstanceTradeSummary::InstanceTradeSummary(const TradeItemData& row, int order)
    : TradeSummaryPacket{.itemId = row.ItemId}, sortOrder(order), itemData(FindItem(itemId)), tradeData(&row) {}

InstanceTradeSummary::InstanceTradeSummary(int itemId, int enchantLevel)
    : TradeSummaryPacket{.itemId = itemId, .enchantLevel = enchantLevel},
      sortOrder(enchantLevel),
      itemData(FindItem(itemId)),
      step(MenuStep::None_EnchantGroup) {}

// The rank is negated to come out falling while ids rise: rank 5 becomes -5 and precedes rank 2
// with -2.
void SortByRank(TradeSummaries& items) {
    std::ranges::stable_sort(items, {}, [](const TradeSummaryPtr& item) {
        return std::tuple(-static_cast<int>(CellOf(item->itemData, &ItemData::ItemRank)), item->itemId);
    });
}

void SortOffers(TradeItems& offers, SortingOrder order) {
    auto sort = [&offers](auto first, auto second) {
        std::ranges::stable_sort(offers, {},
                                 [&](const TradeItemPtr& offer) { return std::tuple(first(*offer), second(*offer)); });
    };
    auto price = [](const InstanceTradeItem& offer) { return offer.price; };
    auto eachPrice = [](const InstanceTradeItem& offer) { return offer.eachPrice; };
    auto expires = [](const InstanceTradeItem& offer) { return offer.expireTime.Ticks(); };
    auto itemId = [](const InstanceTradeItem& offer) { return offer.itemId; };
    // Turns only the first key around; the second still rises. Under DecPrice, of two offers at
    // 300 the one that expires sooner comes first. The key has to be of a signed type.
    auto highest = [](auto key) { return [key](const InstanceTradeItem& offer) { return -key(offer); }; };
    // A value without a case leaves the offers in the order they had.
    switch (order) {
        case SortingOrder::IncPrice:
            return sort(price, expires);
        case SortingOrder::DecPrice:
            return sort(highest(price), expires);
        case SortingOrder::IncEachPrice:
            return sort(eachPrice, expires);
        case SortingOrder::DecEachPrice:
            return sort(highest(eachPrice), expires);
        case SortingOrder::IncExpireTime:
            return sort(expires, itemId);
        case SortingOrder::DecExpireTime:
            return sort(highest(expires), itemId);
    }
}

}
