// The exchange, where players sell to each other.

#include "client/protocol/Trade.h"

#include <algorithm>

#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/item/LoaderItemEnchantData.h"
#include "client/data/loaders/shop/LoaderTradeData.h"
#include "demo/server/Gear.h"
#include "demo/server/Goods.h"
#include "demo/server/Market.h"
#include "demo/server/Requests.h"
#include "demo/server/Stalls.h"
#include "demo/server/Tables.h"
#include "demo/server/Tutorial.h"
#include "engine/base/Lists.h"

namespace vanta::demo {
namespace {

const ConstantConfig& Constant(std::string_view name) {
    return Tables::Get<LoaderConstantConfig>().Expect(name);
}

// Ownership goes by character id, so an offer by any other character counts as someone else's.
bool IsOwn(Player& player, const TradeRecord& trade) {
    return trade.charId == player.place.charId;
}

// Throws, so it ends the whole request. Buy and Offer call it; looking at offers, taking back and
// collecting stay open below that level.
void CheckLevel(Player& player) {
    bool isOpen = player.Hero().info.charProfile.maxLevel >= Constant("TradeUnlockLevel").Value1;
    if (!isOpen) throw Refusal(Result::NotEnoughTradeUseLevel);
}

// Adds an offer to the summary of its item and, if they are told apart, its enchant level.
void Summarize(std::vector<TradeSummaryPacket>& summaries, const TradeItemPacket& offer, bool byLevel) {
    // Without `byLevel` the offers of all levels fall under level 0, so an item gets a single
    // summary.
    int32_t level = byLevel ? offer.enchantLevel : 0;
    auto isSame = [&](const TradeSummaryPacket& summary) {
        return summary.itemId == offer.itemId && summary.enchantLevel == level;
    };
    // An offer's price is for all its pieces, so offers are compared by the price of one. Ten for
    // 500 make 50.0 and five for 200 make 40.0: their summary has a count of 2, which is of offers
    // and not of pieces, and a minPrice of 40.0.
    double price = static_cast<double>(offer.price) / static_cast<double>(offer.count);
    auto* summary = FindIf(summaries, isSame);
    if (!summary) {
        auto rank = static_cast<int32_t>(RowOf({.itemId = offer.itemId}).ItemRank);
        summaries.push_back({offer.itemId, level, 1, price, rank});
        return;
    }
    ++summary->count;
    summary->minPrice = std::min(summary->minPrice, price);
}

bool IsAskedFor(const CS_TradeSummaryList& request, const TradeItemPacket& offer) {
    // An item without trade data matches no request, whatever the type.
    Row<TradeItemData> row = Tables::Get<LoaderTradeData>().GetTradeData(offer.itemId);
    if (!row) return false;
    switch (request.type) {
        case eTradeSummaryType::SubGroup:
            return row->IsOf(static_cast<eTradeGroup>(request.value1), static_cast<eTradeSubGroup>(request.value2));
        case eTradeSummaryType::ItemId:
            return offer.itemId == request.value1;
        case eTradeSummaryType::BookMark:
            return std::ranges::count(request.bookMarkItemIdList, offer.itemId) > 0;
        default:
            throw Refusal(Result::InvalidTradeSummaryType);
    }
}

SC_TradeSummaryList TellSummaries(Player& player, const CS_TradeSummaryList& request) {
    SC_TradeSummaryList reply{.result = Result::Success, .type = request.type};
    for (const TradeRecord& trade : player.world.realm.trades) {
        if (!trade.Is(eTradeItemState::Selling) || !IsAskedFor(request, trade.item)) continue;
        // Only a request by item id tells enchant levels apart. Groups and bookmarks get one
        // summary for each item.
        Summarize(reply.tradeSummaryList, trade.item, request.type == eTradeSummaryType::ItemId);
    }
    // The client keeps the last price of a bookmark that the reply leaves out.
    for (int32_t itemId : request.bookMarkItemIdList) {
        // A bookmark listed twice still gets one entry, since the second pass finds what the first
        // has pushed. Such an entry has only its item id set.
        bool isOffered = FindBy(reply.tradeSummaryList, itemId, &TradeSummaryPacket::itemId);
        bool isTraded = static_cast<bool>(Tables::Get<LoaderTradeData>().GetTradeData(itemId));
        if (isTraded && !isOffered) reply.tradeSummaryList.push_back({.itemId = itemId});
    }
    return reply;
}

SC_TradeDetailList TellOffers(Player& player, const CS_TradeDetailList& request) {
    SC_TradeDetailList reply{.result = Result::Success, .serverNow = player.world.now};
    for (const TradeRecord& trade : player.world.realm.trades) {
        bool isMeant = trade.item.itemId == request.itemId && trade.item.enchantLevel == request.enchantLevel;
        if (isMeant && trade.Is(eTradeItemState::Selling)) reply.tradeItemList.push_back(trade.item);
    }
    reply.totalCount = static_cast<int32_t>(reply.tradeItemList.size());
    // This comes after the offers are copied, so the reply shows them as they were before the
    // call. An offer told here can be gone when the player asks for it, which BuyOne checks.
    SnatchBargains(player.world, request.itemId, request.enchantLevel);
    return reply;
}

SC_TradeItemPriceCheck TellPrices(Player& player, const CS_TradeItemPriceCheck& request) {
    if (!Tables::Get<LoaderTradeData>().GetTradeData(request.itemId)) throw Refusal(Result::InvalidTradeItemId);
    const ItemData& row = RowOf({.itemId = request.itemId});
    // What has broken keeps its level.
    int32_t maxLevel = Tables::Get<LoaderItemEnchantData>().GetItemEnchantMaxLevel(row.EnchantGroup);
    // Levels run from 0 to the most that the item's enchant group allows, both included. With a
    // most of 10, level 11 is refused unless the item is broken, which has no upper bound.
    bool isLevel = request.enchantLevel >= 0 && (request.enchantLevel <= maxLevel || IsBroken(row));
    if (!isLevel) throw Refusal(Result::InvalidTradeItemId);
    return player.world.market.Prices(request.itemId, request.enchantLevel);
}

// Only what belongs to the item itself passes over. The offer's idx, price and sale time stay
// behind, and members not named here start at their defaults.
ItemPacket ItemOf(const TradeItemPacket& offer) {
    return {.itemId = offer.itemId,
            .count = offer.count,
            .serial = offer.serial,
            .enchantLevel = offer.enchantLevel,
            .renewedId = offer.renewedId,
            .optionStatList = offer.optionStatList};
}

// Returns its refusals instead of throwing them, so that Buy can go on with the next offer. The
// request gives only the idx: item and price come from the server's own record.
Result BuyOne(Player& player, Goods& goods, int64_t idx) {
    Market& market = player.world.market;
    TradeRecord* trade = market.Find(idx);
    if (!trade) return market.WasWithdrawn(idx) ? Result::CanceledByBuyer : Result::AlreadySelled;
    // Asked before the state, so a player's own offer gets this answer even if it has expired or
    // been sold.
    if (IsOwn(player, *trade)) return Result::CannotBuySelfTradeItem;
    if (trade->Is(eTradeItemState::Expired)) return Result::ExpiredItemSell;
    if (!trade->Is(eTradeItemState::Selling)) return Result::AlreadySelled;
    TradeItemPacket item = trade->item;
    // Room is checked before Pay, so that a full bag costs nothing. The item is given and the
    // offer marked as sold only once Pay has succeeded.
    Result result = goods.CheckRoom({ItemOf(item)});
    if (result != Result::Success) return result;
    if (!goods.Pay(eItemType::Dia, item.price)) return Result::NotEnoughCurrencyAmount;
    goods.Give(ItemOf(item));
    market.Sell(*trade);
    // The time goes on the copy, which is the one that the purchase history gets.
    item.selledTime = player.world.now;
    RememberPurchase(player.Hero(), item);
    return result;
}

// Each by itself: what has gone meanwhile does not keep the player from the rest.
SC_TradeBuy Buy(Player& player, const CS_TradeBuy& request) {
    CheckLevel(player);
    SC_TradeBuy reply{.result = Result::Success};
    Goods goods(player);
    // Purchases run in the order of the request, and earlier ones use up room and money. With 100
    // Dia and two offers at 60, the first is bought and the second answers
    // NotEnoughCurrencyAmount.
    for (const TradeItemPacket& item : request.tradeItemList) {
        reply.itemInfoList.push_back({BuyOne(player, goods, item.idx), item});
    }
    return reply;
}

// Counts records in every state, so sold offers not yet collected and expired ones not yet taken
// back still fill places.
int64_t CountOffers(Player& player) {
    return std::ranges::count(player.world.realm.trades, player.place.charId, &TradeRecord::charId);
}

// Out of the bag. Items that have come back from the exchange may have joined other stacks: then any of these will do.
ItemPacket TakeOffered(Player& player, const CS_TradeSell& request) {
    if (request.count < 1) throw Refusal(Result::InvalidAmount);
    Goods goods(player);
    bool isStack = RowOf({.itemId = request.itemId}).Stack > 1;
    std::vector<ItemPacket>& items = player.Hero().items;
    auto* item = FindBy(items, request.itemSerial, &ItemPacket::serial);
    if (!item || (isStack && item->count < request.count)) {
        // What does not stack must be found by its serial, or it is refused. A stack that is
        // missing or too small is made up from any of the same item: asking for 30 where the stack
        // has 20 goes this way.
        bool isTaken = isStack && goods.TakeAny(request.itemId, request.count);
        if (!isTaken) throw Refusal(Result::NotEnoughItemCount);
        return {.itemId = request.itemId, .count = request.count};
    }
    bool isSpare = item->itemId == request.itemId && !item->isLocked && !IsWorn(*item);
    if (!isSpare) throw Refusal(Result::InvalidTradeItemId);
    // Copied before Take, which works on the very entry that `item` points to.
    ItemPacket taken = *item;
    taken.count = request.count;
    goods.Take(*item, request.count);
    return taken;
}

SC_TradeSell Offer(Player& player, const CS_TradeSell& request) {
    Tutorial(player).ExpectOver();
    CheckLevel(player);
    if (!Tables::Get<LoaderTradeData>().GetTradeData(request.itemId)) throw Refusal(Result::InvalidTradeItemId);
    const ConstantConfig& limits = Constant("TradeSellMinMaxCash");
    // Both limits are themselves allowed, and they apply to the whole offer, not to one piece.
    if (request.price < limits.Value1 || request.price > limits.Value2) throw Refusal(Result::InvalidTradePrice);
    if (CountOffers(player) >= Constant("TradeSellRegisterMaxCount").Value1) throw Refusal(Result::MaxTradeSellCount);
    // Widened first, so that the product is formed in 64 bits. A price of 300 at a rate of 20
    // costs 6000 Gold.
    int64_t commission = int64_t{request.price} * Constant("TradeRegistrationCommissionRate").Value1;
    Goods(player).Charge(eItemType::Gold, commission);
    ItemPacket item = TakeOffered(player, request);
    // What is left of a stack keeps the serial.
    bool isUnique = RowOf(item).Stack <= 1;
    // A stack gets the next serial of the realm, even if all of it is offered. What does not stack
    // keeps its own serial through the exchange.
    TradeItemPacket offer{.itemId = item.itemId,
                          .count = item.count,
                          .serial = isUnique ? item.serial : ++player.world.realm.lastItemSerial,
                          .enchantLevel = item.enchantLevel,
                          .renewedId = item.renewedId,
                          .optionStatList = item.optionStatList,
                          .price = request.price};
    return {Result::Success, player.world.market.Offer(player.place.charId, std::move(offer)).item};
}

// Lists own offers in every state. The rate told is the constant Tax, not the one that Offer
// charges for registration.
SC_TradeSellList TellOwn(Player& player, const CS_TradeSellList&) {
    SC_TradeSellList reply{
        .result = Result::Success, .commisionRate = Constant("Tax").Value1, .serverNow = player.world.now};
    for (const TradeRecord& trade : player.world.realm.trades) {
        if (IsOwn(player, trade)) reply.tradeItemList.push_back(trade.item);
    }
    return reply;
}

SC_TradeSellCancel TakeBack(Player& player, const CS_TradeSellCancel& request) {
    TradeRecord* trade = player.world.market.Find(request.tradeItem.idx);
    if (!trade || !IsOwn(player, *trade)) throw Refusal(Result::InvalidTradeIdx);
    // Sold offers are left for Collect. Those still selling and those expired can both be taken
    // back.
    if (trade->Is(eTradeItemState::Selled)) throw Refusal(Result::AlreadySelled);
    TradeItemPacket item = trade->item;
    // Given before the offer is withdrawn: if the bag refuses the item, the throw below leaves the
    // offer on the market.
    Result result = Goods(player).GiveAll({ItemOf(item)});
    if (result == Result::InventoryFull) result = Result::NotEnoughInventoryCapacity;
    if (result != Result::Success) throw Refusal(result);
    player.world.market.Withdraw(*trade);
    return {result, std::move(item)};
}

SC_TradeCalculate Collect(Player& player, const CS_TradeCalculate& request) {
    SC_TradeCalculate reply{.result = Result::Success, .tradeItemIdx = request.tradeItemIdx};
    // An index of 0 means all the player's sold offers. The predicate also remembers the sale and
    // adds up the money, so its tests must come first: a record that stays must be neither
    // remembered nor paid for.
    size_t collected = std::erase_if(player.world.realm.trades, [&](const TradeRecord& trade) {
        bool isMeant = request.tradeItemIdx == 0 || trade.item.idx == request.tradeItemIdx;
        if (!isMeant || !IsOwn(player, trade) || !trade.Is(eTradeItemState::Selled)) return false;
        RememberSale(player.Hero(), trade.item);
        reply.addCash += ProceedsOf(trade.item.price);
        return true;
    });
    // Having nothing to collect is a refusal, for index 0 too. Paid records are erased, so asking
    // again cannot pay twice.
    if (collected == 0) throw Refusal(Result::InvalidTradeIdx);
    Goods(player).AddCurrency(eItemType::Dia, reply.addCash);
    return reply;
}

SC_TradeHistoryList TellHistory(Player& player, const CS_TradeHistoryList&) {
    return {Result::Success, player.Hero().tradePurchases, player.Hero().tradeSales};
}

// The handlers are local to this file, so a new one can be reached only through an entry here.
const Requests tradeRequests = {
    {Stage::Zone, TellSummaries}, {Stage::Zone, TellOffers}, {Stage::Zone, TellPrices},
    {Stage::Zone, Buy},           {Stage::Zone, Offer},      {Stage::Zone, TellOwn},
    {Stage::Zone, TakeBack},      {Stage::Zone, Collect},    {Stage::Zone, TellHistory},
};

}
}
