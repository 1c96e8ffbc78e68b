/*
 * Keeps the exchange busy with wares of traders who have no character, and buys what players
 * offer. FillStalls gives each entry of a fixed list its own negative id and offers it whenever no
 * trade stands under that id. BuyFromPlayers and SnatchBargains take offers away again, and
 * GiveTrades writes a trading past for a character. All of them work on the trades of the realm,
 * and prices are measured against what the market calls usual.
 */
#include "demo/server/Stalls.h"

#include <algorithm>
#include <vector>

#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/protocol/Trade.h"
#include "demo/server/Tables.h"
#include "demo/server/World.h"

namespace vanta::demo {
namespace {

// How long a player's offer waits before a trader may take it.
constexpr double SecondsToBuyer = 60;
// Of the usual price.
constexpr double Bargain = 0.5;

// The lists below fill the fields by position, so their order matters: {401, 0, 100, 1.15} is a
// hundred of item 401, not enchanted, at 1.15 times the usual price.
struct Ware {
    int32_t itemId;
    int32_t enchantLevel = 0;
    int64_t count = 1;
    // Of the usual one. For less than that only the bargain is sold, or players could sell it back at a profit.
    double price = 1;
    std::vector<int32_t> options;
    int32_t renewedId = 0;
};

// The place in this list decides the trader's id. A ware put in anywhere but at the end shifts the
// ids of those after it, while trades already in the realm keep their old ones.
const std::vector<Ware>& Wares() {
    static const std::vector<Ware> wares = {
        // Weapons: many of one, at several levels.
        {121},
        {121, 0, 1, 1.05},
        {121, 0, 1, 1.1, {601}},
        {121, 0, 1, 1.25, {602, 611}},
        {121, 0, 1, 1.4, {603, 612, 601}},
        {121, 0, 1, 1.8, {605, 613, 602}},
        {121, 3},
        {121, 3, 1, 1.2, {601}},
        {121, 6, 1, 1.1, {603, 601}},
        {111},
        {131, 2},
        {141, 5, 1, 1, {603, 602, 601}},
        {143, 4, 1, 1.1, {611, 602}},
        {132, 1},
        {133, 1},
        {134},
        {135, 3, 1, 1.1, {601}},
        {136, 0, 1, 1.05},
        {162, 3},
        {163},
        {164, 2},
        {165},
        {166, 1, 1, 1.1, {601}},
        {172, 2, 1, 1.1, {602}},
        {174},
        {176, 4},
        {122},
        {142, 0, 1, 1, {}, 1},
        {151, 1},
        {152},
        // Armour.
        {201},
        {201, 4},
        {202},
        {203, 2},
        {204},
        {205, 1},
        {206, 0, 1, 1.1},
        {207, 2},
        {211, 1},
        {212, 2, 1, 1.1, {601}},
        {212, 5, 1, 1.2, {602}},
        {213},
        {215, 3},
        {216},
        {221, 3},
        {222, 1, 1, 1.1},
        {223},
        // Accessories. The last of the rings is a bargain.
        {301},
        {301, 0, 1, 1.1},
        {301, 0, 1, 1.2, {601, 602}},
        {301, 0, 1, 0.3},
        {303, 1},
        {304, 3},
        {308},
        {309, 2, 1, 1.1, {602}},
        // Skill books.
        {431},
        {432},
        {433},
        {434},
        {435},
        {436},
        {437},
        {438, 0, 1, 1.2},
        // What is used up: one potion at many prices.
        {401, 0, 100},
        {401, 0, 100, 1.15},
        {401, 0, 200, 1.05},
        {401, 0, 250, 1.03},
        {401, 0, 400, 1.3},
        {401, 0, 500, 1.02},
        {401, 0, 999},
        {404, 0, 50},
        {404, 0, 120, 1.2},
        {416, 0, 10},
        {417, 0, 25, 1.05},
        {603, 0, 2},
        {420, 0, 40},
        // Materials.
        {501, 0, 300},
        {502, 0, 500},
        {507, 0, 20},
        {510, 0, 3},
        {661, 0, 40},
        {671, 0, 5},
    };
    return wares;
}

struct OwnOffer {
    eTradeItemState state;
    // How much earlier than now it was put up, which GiveTrades takes off its time of expiry.
    int hoursAgo;
    Ware ware;
};

// What is on sale is too dear for a trader.
const std::vector<OwnOffer>& OwnOffers() {
    static const std::vector<OwnOffer> offers = {
        {eTradeItemState::Selling, 2, {143, 5, 1, 1.9, {601, 602}}},
        {eTradeItemState::Selling, 30, {404, 0, 200, 2}},
        {eTradeItemState::Selled, 5, {121, 2, 1, 1.1}},
        {eTradeItemState::Selled, 20, {501, 0, 600}},
        {eTradeItemState::Expired, 75, {304, 1, 1, 3}},
        {eTradeItemState::Expired, 90, {661, 0, 60, 2.5}},
    };
    return offers;
}

struct PastTrade {
    bool isSale;
    int daysAgo;
    Ware ware;
};

const std::vector<PastTrade>& PastTrades() {
    static const std::vector<PastTrade> trades = {
        {false, 9, {416, 0, 10}}, {true, 6, {502, 0, 450, 0.9}}, {false, 4, {212, 2, 1, 1.1}},
        {true, 2, {133, 3}},      {false, 1, {401, 0, 300}},
    };
    return trades;
}

// For the whole stack, as the price of an offer is too.
double UsualPrice(const TradeItemPacket& item) {
    return Market::UsualPrice(item.itemId, item.enchantLevel) * static_cast<double>(item.count);
}

// Each call uses up a serial number of the realm, so that no two offers made here share one.
TradeItemPacket ToOffer(World& world, const Ware& ware) {
    TradeItemPacket offer{.itemId = ware.itemId,
                          .count = ware.count,
                          .serial = ++world.realm.lastItemSerial,
                          .enchantLevel = ware.enchantLevel,
                          .renewedId = ware.renewedId,
                          .optionStatList = ware.options};
    const ConstantConfig& limits = Tables::Get<LoaderConstantConfig>().Expect("TradeSellMinMaxCash");
    // With a usual price of 30 apiece, 200 pieces at twice the price come to 12000. The table's
    // limits then apply to that total, not to the price of one piece.
    offer.price = std::clamp(static_cast<int32_t>(UsualPrice(offer) * ware.price), limits.Value1, limits.Value2);
    return offer;
}

}

void FillStalls(World& world) {
    // Each trader has one ware. Their ids are below those of characters.
    for (int64_t trader = 0; const Ware& ware : Wares()) {
        // The first ware belongs to -1, the second to -2 and so on, which is also how
        // SnatchBargains tells traders from players.
        --trader;
        // Any record under the id counts, whatever its state, so a trader offers again only when
        // its old record is gone.
        bool isThere = std::ranges::count(world.realm.trades, trader, &TradeRecord::charId) > 0;
        if (!isThere) world.market.Offer(trader, ToOffer(world, ware));
    }
}

void BuyFromPlayers(World& world) {
    // Offers that have waited long enough end before that.
    DateTime end = world.now + Market::OnSale - TimeSpan::FromSeconds(SecondsToBuyer);
    for (TradeRecord& trade : world.realm.trades) {
        // The age is read from the time of expiry: an offer that runs for OnSale from second 0
        // meets this condition from second 60 on.
        bool isOpen = trade.IsPlayers() && trade.Is(eTradeItemState::Selling) && trade.item.expireTime <= end;
        // Exactly the usual price is still accepted; anything dearer waits for another buyer or
        // expires.
        if (isOpen && trade.item.price <= UsualPrice(trade.item)) world.market.Sell(trade);
    }
}

// Only the very item and enchantment that the player was told of are affected, and only wares of
// traders, whose ids are negative.
void SnatchBargains(World& world, int32_t itemId, int32_t enchantLevel) {
    auto isBargain = [&](const TradeRecord& trade) {
        const TradeItemPacket& item = trade.item;
        bool isSeen = item.itemId == itemId && item.enchantLevel == enchantLevel;
        // A ring at 0.3 of the usual price falls below the half and goes, while one at 1.1 stays.
        return isSeen && trade.charId < 0 && item.price < UsualPrice(item) * Bargain;
    };
    // The record is removed rather than sold, so the next FillStalls finds the trader without a
    // ware and offers it again.
    std::erase_if(world.realm.trades, isBargain);
}

void GiveTrades(World& world, CharacterRecord& character) {
    for (const OwnOffer& own : OwnOffers()) {
        // Offer returns the record in the market, which the next lines change in place to make it
        // look older.
        TradeItemPacket& item = world.market.Offer(character.info.charProfile.charId, ToOffer(world, own.ware)).item;
        item.state = static_cast<uint8_t>(own.state);
        // The hours must fit the state: fewer than an offer lasts for one still on sale, more for
        // an expired one.
        item.expireTime = item.expireTime - TimeSpan::FromHours(own.hoursAgo);
        // Sold an hour ago in each case, so a sold offer has to be more than one hour old.
        if (own.state == eTradeItemState::Selled) item.selledTime = world.now - TimeSpan::FromHours(1);
    }
    for (const PastTrade& past : PastTrades()) {
        // These never reach the market: the item is only made to be remembered by the character.
        // The list runs from the oldest to the latest.
        TradeItemPacket item = ToOffer(world, past.ware);
        item.selledTime = world.now - TimeSpan::FromDays(past.daysAgo);
        past.isSale ? RememberSale(character, item) : RememberPurchase(character, item);
    }
}

}
