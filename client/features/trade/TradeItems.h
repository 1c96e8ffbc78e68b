#pragma once

#include <cstdint>
#include <memory>
#include <utility>
#include <vector>

#include "client/data/Row.h"
#include "client/data/records/Item.h"
#include "client/data/records/Shop.h"
#include "client/protocol/Trade.h"

namespace vanta {

// An item and its enchant level, which have a price in common.
using TradeItemKey = std::pair<int, int>;

template <class Record>
TradeItemKey KeyOf(const Record& item) {
    return {item.itemId, item.enchantLevel};
}

// Items that a player offers, or an entry of the history.
struct InstanceTradeItem : TradeItemPacket {
    // Null for an item that the table lacks.
    Row<ItemData> itemData;
    // Of a single one; 0 for equipment.
    double eachPrice = 0;
    // What the seller gets of the price.
    int32_t accountPrice = 0;
    // What was kept of it, for an entry of the history.
    int32_t commisionPrice = 0;
    // What the player did, for an entry of the history.
    eTradeMenu menu{};

    explicit InstanceTradeItem(const TradeItemPacket& offer, int commisionRate = 0);
    InstanceTradeItem(const TradeHistoryPacket& entry, eTradeMenu menu);

    int64_t ListKey() const { return serial; }
    eTradeItemState State() const { return static_cast<eTradeItemState>(state); }
};

// All offers of an item, or of one of its enchant levels, in a line. There is one also for what nobody offers.
struct InstanceTradeSummary : TradeSummaryPacket {
    // Among the bookmarks, or among an item's enchant levels.
    int sortOrder = 0;
    Row<ItemData> itemData;
    Row<TradeItemData> tradeData;
    // Which list of the buy menu it belongs to.
    MenuStep step = MenuStep::None;

    explicit InstanceTradeSummary(const TradeSummaryPacket& summary, MenuStep step = MenuStep::None);
    explicit InstanceTradeSummary(const TradeItemData& row, int order = 0);
    InstanceTradeSummary(int itemId, int enchantLevel);

    int64_t ListKey() const { return int64_t{itemId} << 32 | enchantLevel; }
    bool HasOffers() const { return step == MenuStep::ItemGroup || step == MenuStep::ItemEnchantGroup; }
};

using TradeItemPtr = std::shared_ptr<InstanceTradeItem>;
using TradeItems = std::vector<TradeItemPtr>;
using TradeSummaryPtr = std::shared_ptr<InstanceTradeSummary>;
using TradeSummaries = std::vector<TradeSummaryPtr>;

// The rarest come first.
void SortByRank(TradeSummaries& items);
// Of the same price, what expires first comes first.
void SortOffers(TradeItems& offers, SortingOrder order);

}
