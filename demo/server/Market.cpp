/*
 * Runs the exchange on the realm's lists of trades and daily sales. An offer starts as Selling;
 * once sold or expired, a player's offer stays in the list with its new state, while one of the
 * server's own is removed at once. Step is the clock: it passes on the news gathered in
 * _sellersWithNews, expires offers and, if the conditions say so, lets the server buy and restock.
 * Price queries mix the recorded sales with invented ones computed from the date and the item.
 */
#include "demo/server/Market.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <utility>
#include <vector>

#include "client/data/VantaCommon.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/protocol/Contents.h"
#include "demo/server/Characters.h"
#include "demo/server/Stalls.h"
#include "demo/server/Tables.h"
#include "demo/server/World.h"
#include "engine/base/Lists.h"

namespace vanta::demo {
namespace {

const TimeSpan StepTime = TimeSpan::FromSeconds(1);
const TimeSpan DeliveryTime = TimeSpan::FromMinutes(10);
// One day more than the longest period that Prices sums up.
const TimeSpan KeptSales = TimeSpan::FromDays(31);

int32_t DateIndex(DateTime day) {
    // Day 5 of month 3 in year 24 becomes 240305, so within a century a later day has a greater
    // index.
    return day.Year() % 100 * 10'000 + day.Month() * 100 + day.Day();
}

void Remember(std::vector<TradeHistoryPacket>& history, const TradeItemPacket& item, int32_t commission) {
    // The newest comes first, so the resize below cuts off the oldest.
    history.insert(history.begin(), {item.itemId, item.count, item.serial, item.enchantLevel, item.renewedId,
                                     item.optionStatList, item.price, commission, item.selledTime});
    int32_t limit = Tables::Get<LoaderConstantConfig>().Expect("TradeSellHistoryMaxCount").Value1;
    if (std::ssize(history) > limit) history.resize(limit);
}

const Tick stepMarket([](World& world) { world.market.Step(); });

}

TradeRecord* Market::Find(int64_t idx) {
    std::vector<TradeRecord>& trades = _world.realm.trades;
    return FindBy(trades, idx, [](const TradeRecord& each) { return each.item.idx; });
}

TradeRecord& Market::Offer(int64_t charId, TradeItemPacket item) {
    item.idx = ++_world.realm.lastTrade;
    item.state = static_cast<uint8_t>(eTradeItemState::Selling);
    item.expireTime = _world.now + OnSale;
    return _world.realm.trades.emplace_back(charId, std::move(item));
}

void Market::Sell(TradeRecord& trade) {
    // Comes first, as Remove destroys the trade that the item belongs to.
    CountSale(trade.item);
    if (!trade.IsPlayers()) return Remove(trade);
    trade.item.state = static_cast<uint8_t>(eTradeItemState::Selled);
    trade.item.selledTime = _world.now;
    _sellersWithNews.insert(trade.charId);
}

void Market::Withdraw(const TradeRecord& trade) {
    // The number has to be read before Remove erases the trade.
    _withdrawn.insert(trade.item.idx);
    Remove(trade);
}

void Market::Forget(int64_t charId) {
    std::erase_if(_world.realm.trades, [charId](const TradeRecord& trade) { return trade.charId == charId; });
}

void Market::Remove(const TradeRecord& trade) {
    std::vector<TradeRecord>& trades = _world.realm.trades;
    // The address gives the position, so the trade must be an element of the list and not a copy.
    // References to it and to later trades are invalid afterwards.
    trades.erase(trades.begin() + (&trade - trades.data()));
}

void Market::Announce(const Player& player) const {
    auto has = [&](eTradeItemState state) {
        return std::ranges::any_of(_world.realm.trades, [&](const TradeRecord& trade) {
            return trade.charId == player.place.charId && trade.Is(state);
        });
    };
    if (has(eTradeItemState::Selled)) player.Send(SC_ContentNotify{{{.type = eContentNotifyType::TradeSelled}}});
    if (has(eTradeItemState::Expired)) player.Send(SC_ContentNotify{{{.type = eContentNotifyType::TradeExpired}}});
}

double Market::UsualPrice(int32_t itemId, int32_t enchantLevel) {
    constexpr std::array<double, 7> ByRank = {1, 1, 4, 15, 60, 250, 1000};
    Row<ItemData> item = Tables::Get<LoaderItemData>().GetItemData(itemId);
    if (!item) return 0;
    double price = ByRank.at(std::clamp(static_cast<int>(item->ItemRank), 0, 6));
    // Skill books stack like potions, but nobody needs many.
    bool isBulk = item->Stack > 1 && item->ItemType != eItemType::SkillBook;
    // Rank 3 gives 15: that makes 3.75 for one of a stack, 300 for a single piece and 900 for that
    // piece at enchant level 5.
    return isBulk ? price / 4 : price * 20 * (1 + 0.4 * enchantLevel);
}

void Market::CountSale(const TradeItemPacket& item) {
    std::vector<TradePriceInfoPacket>& sales = _world.realm.sales;
    int32_t today = DateIndex(_world.now);
    int32_t oldest = DateIndex(_world.now - KeptSales);
    std::erase_if(sales, [oldest](const TradePriceInfoPacket& day) { return day.dateIdx < oldest; });
    // An offer is priced as a whole, but the statistics hold the price of one piece: 10 pieces for
    // 500 count as one sale at 50.
    double price = static_cast<double>(item.price) / static_cast<double>(item.count);
    auto isSame = [&](const TradePriceInfoPacket& day) {
        return day.dateIdx == today && day.itemId == item.itemId && day.enchantLevel == item.enchantLevel;
    };
    auto* day = FindIf(sales, isSame);
    if (!day) {
        sales.push_back({today, item.itemId, item.enchantLevel, 1, price, price, price});
        return;
    }
    // With two sales at an average of 10, a third at 16 makes (10 * 2 + 16) / 3 = 12. The count
    // grows last, as the formula needs the old one.
    day->avgPrice = (day->avgPrice * day->count + price) / (day->count + 1);
    day->minPrice = std::min(day->minPrice, price);
    day->maxPrice = std::max(day->maxPrice, price);
    ++day->count;
}

TradePriceInfoPacket Market::SalesOf(int32_t itemId, int32_t enchantLevel, DateTime lastDay, int days) const {
    TradePriceInfoPacket sum{.itemId = itemId, .enchantLevel = enchantLevel};
    auto add = [&](const TradePriceInfoPacket& day) {
        sum.dateIdx = std::max(sum.dateIdx, day.dateIdx);
        sum.avgPrice = (sum.avgPrice * sum.count + day.avgPrice * day.count) / (sum.count + day.count);
        // The sum starts with a minimum of 0, which would win against real prices, so the first
        // entry sets it.
        sum.minPrice = sum.count == 0 ? day.minPrice : std::min(sum.minPrice, day.minPrice);
        sum.maxPrice = std::max(sum.maxPrice, day.maxPrice);
        sum.count += day.count;
    };
    for (int i = 0; i < days; ++i) {
        int32_t index = DateIndex(lastDay - TimeSpan::FromDays(i));
        // Those of the many players who are not there.
        double wave = std::sin(index * 0.9 + itemId) + std::sin(index * 2.3 + enchantLevel);
        // The wave lies between -2 and 2, so the price stays between 76% and 100% of the usual
        // one. It depends only on the day, the item and its level, so repeated queries agree.
        double price = UsualPrice(itemId, enchantLevel) * (0.88 + 0.06 * wave);
        add({index, itemId, enchantLevel, 3 + std::abs(index * 7 + itemId) % 20, price, price * 0.85, price * 1.3});
        for (const TradePriceInfoPacket& day : _world.realm.sales) {
            if (day.dateIdx == index && day.itemId == itemId && day.enchantLevel == enchantLevel) add(day);
        }
    }
    return sum;
}

SC_TradeItemPriceCheck Market::Prices(int32_t itemId, int32_t enchantLevel) const {
    SC_TradeItemPriceCheck reply{.result = ePacketCommonResult::Success};
    for (auto [period, days] :
         {std::pair(eTradePricePeriod::Daily, 1), {eTradePricePeriod::Weekly, 7}, {eTradePricePeriod::Monthly, 30}}) {
        reply.priceInfo.Add(period, SalesOf(itemId, enchantLevel, _world.now, days));
    }
    // Key 5 is four days ago and key 2 is yesterday. Today is left out, as the daily period above
    // covers it.
    for (int day = 5; day > 1; --day) {
        reply.avgPriceInfo.Add(day,
                               SalesOf(itemId, enchantLevel, _world.now - TimeSpan::FromDays(day - 1), 1).avgPrice);
    }
    return reply;
}

void Market::Step() {
    // Stands before the time check, so that news of a sale goes out at the next call and does not
    // wait for a full step.
    TellSellers();
    if (_world.now < _nextStep) return;
    _nextStep = _world.now + StepTime;
    Expire();
    if (!_world.conditions.stocksMarket) return;
    BuyFromPlayers(_world);
    if (_world.now < _nextDelivery) return;
    _nextDelivery = _world.now + DeliveryTime;
    FillStalls(_world);
}

void Market::Expire() {
    std::vector<TradeRecord>& trades = _world.realm.trades;
    auto isOver = [this](const TradeRecord& trade) {
        return trade.Is(eTradeItemState::Selling) && trade.item.expireTime <= _world.now;
    };
    size_t goneWares =
        std::erase_if(trades, [&](const TradeRecord& trade) { return !trade.IsPlayers() && isOver(trade); });
    // Step checks this time after Expire, so where the server stocks the market, the stalls are
    // filled again in the same call.
    if (goneWares > 0) _nextDelivery = _world.now;
    // What is over now belongs to players, as the server's wares are already gone. Once marked
    // Expired, a trade no longer matches isOver, so its seller is noted only once.
    for (TradeRecord& trade : trades) {
        if (!isOver(trade)) continue;
        trade.item.state = static_cast<uint8_t>(eTradeItemState::Expired);
        _sellersWithNews.insert(trade.charId);
    }
}

void Market::TellSellers() {
    // The set is emptied even of sellers who are away. Announce looks at the trades themselves, so
    // it can still tell them later.
    for (int64_t charId : std::exchange(_sellersWithNews, {})) {
        if (const Player* seller = FindPlayerOf(_world, charId)) Announce(*seller);
    }
}

int32_t ProceedsOf(int32_t price) {
    int32_t tax = Tables::Get<LoaderConstantConfig>().Expect("Tax").Value1;
    return VantaCommon::GetTradeProceeds(price, static_cast<float>(tax));
}

void RememberPurchase(CharacterRecord& character, const TradeItemPacket& item) {
    Remember(character.tradePurchases, item, 0);
}

void RememberSale(CharacterRecord& character, const TradeItemPacket& item) {
    // If the seller gets 950 of 1,000, the history shows a commission of 50.
    Remember(character.tradeSales, item, item.price - ProceedsOf(item.price));
}

}
