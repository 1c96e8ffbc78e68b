/*
 * Describes the messages by which players offer items for sale, look through offers, buy, cancel
 * and collect their earnings. A CS_ struct is the request and the SC_ struct of the same name its
 * answer; the records without either prefix are the parts that these carry. Each struct lists its
 * fields in a static Members function as number, name and member pointer, so code that knows
 * nothing about a struct can walk through it and descend into nested records in the same way.
 * Numbers and enums start at zero and lists empty, so a sender fills in just what its request
 * needs.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/protocol/Packet.h"
#include "client/protocol/enums/PacketResult.h"
#include "client/protocol/enums/Trade.h"
#include "engine/base/DateTime.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

// Items that a player offers or has sold.
struct TradeItemPacket {
    int64_t idx = 0;
    int32_t itemId = 0;
    // Divide price by this for the price of a single one: 1000 for 4 makes 250. It starts at 0, so
    // check it before dividing.
    int64_t count = 0;
    int64_t serial = 0;
    int32_t enchantLevel = 0;
    int32_t renewedId = 0;
    std::vector<int32_t> optionStatList;
    // For all of them together.
    int32_t price = 0;
    DateTime expireTime;
    DateTime selledTime;
    // An eTradeItemState.
    uint8_t state = 0;

    // Needs no object: the visitor gets pointers to members and applies them to whichever packet
    // it works on. These pointers differ in type from field to field, so the visitor has to be
    // generic, such as a lambda with auto parameters. A new field stays unknown to such code until
    // it has a line here with a number of its own.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "idx", &TradeItemPacket::idx);
        member(2, "itemId", &TradeItemPacket::itemId);
        member(3, "count", &TradeItemPacket::count);
        member(4, "serial", &TradeItemPacket::serial);
        member(5, "enchantLevel", &TradeItemPacket::enchantLevel);
        member(6, "renewedId", &TradeItemPacket::renewedId);
        member(7, "optionStatList", &TradeItemPacket::optionStatList);
        member(8, "price", &TradeItemPacket::price);
        member(9, "expireTime", &TradeItemPacket::expireTime);
        member(10, "selledTime", &TradeItemPacket::selledTime);
        // The visitor sees a plain uint8_t here, not an enum as with the result of an answer, so
        // code that treats enums specially passes this one by.
        member(11, "state", &TradeItemPacket::state);
    }
};

// All offers of one item at one enchant level.
struct TradeSummaryPacket {
    int32_t itemId = 0;
    int32_t enchantLevel = 0;
    // The number of offers.
    int32_t count = 0;
    double minPrice = 0;
    int32_t itemRank = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        // The numbers start at 2, so they can't be derived from the position in the struct: itemId
        // comes first but has number 2. Keep them as they are when members are moved or added.
        member(2, "itemId", &TradeSummaryPacket::itemId);
        member(3, "enchantLevel", &TradeSummaryPacket::enchantLevel);
        // Counts offers, not pieces: one offer of 10 and another of 20 make 2.
        member(4, "count", &TradeSummaryPacket::count);
        member(5, "minPrice", &TradeSummaryPacket::minPrice);
        member(6, "itemRank", &TradeSummaryPacket::itemRank);
    }
};

// What an item was sold for during a period. Prices are for a single one.
struct TradePriceInfoPacket {
    // The day: 240518 is the 18th of May 2024. Below 1 there is none.
    int32_t dateIdx = 0;
    int32_t itemId = 0;
    int32_t enchantLevel = 0;
    // The number of sales.
    int32_t count = 0;
    double avgPrice = 0;
    double minPrice = 0;
    double maxPrice = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        // Later days have larger numbers within a century, so two of them compare directly. To
        // split 240518, divide by 10000 for the year 24, take 240518 / 100 % 100 for the month 5
        // and 240518 % 100 for the day 18.
        member(1, "dateIdx", &TradePriceInfoPacket::dateIdx);
        member(2, "itemId", &TradePriceInfoPacket::itemId);
        member(3, "enchantLevel", &TradePriceInfoPacket::enchantLevel);
        member(4, "count", &TradePriceInfoPacket::count);
        // A price for a single one need not be whole: 100 paid for 3 pieces is 33.33 each. That is
        // why these three are doubles while the price of an offer is an integer.
        member(5, "avgPrice", &TradePriceInfoPacket::avgPrice);
        member(6, "minPrice", &TradePriceInfoPacket::minPrice);
        member(7, "maxPrice", &TradePriceInfoPacket::maxPrice);
    }
};

// A purchase or sale in the past.
struct TradeHistoryPacket {
    int32_t itemId = 0;
    int64_t count = 0;
    int64_t serial = 0;
    int32_t enchantLevel = 0;
    int32_t renewedId = 0;
    std::vector<int32_t> optionStatList;
    // For all of them together.
    int32_t price = 0;
    // What was kept of the price.
    int32_t commisionPrice = 0;
    DateTime regDate;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        // Numbers 2 to 8 stand for the same fields as in TradeItemPacket, but 9 and 10 do not:
        // there they are expireTime and selledTime. Don't read one record with the numbers of the
        // other.
        member(2, "itemId", &TradeHistoryPacket::itemId);
        member(3, "count", &TradeHistoryPacket::count);
        member(4, "serial", &TradeHistoryPacket::serial);
        member(5, "enchantLevel", &TradeHistoryPacket::enchantLevel);
        member(6, "renewedId", &TradeHistoryPacket::renewedId);
        member(7, "optionStatList", &TradeHistoryPacket::optionStatList);
        member(8, "price", &TradeHistoryPacket::price);
        // Subtract this from price to get what is left of a sale: 1000 with 50 kept leaves 950.
        member(9, "commisionPrice", &TradeHistoryPacket::commisionPrice);
        member(10, "regDate", &TradeHistoryPacket::regDate);
    }
};

// The outcome for one item of a purchase. It has no Info, as it travels inside SC_TradeBuy and is
// not a packet by itself.
struct TradeBuyResult {
    ePacketCommonResult result{};
    TradeItemPacket itemInfo;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &TradeBuyResult::result);
        member(2, "itemInfo", &TradeBuyResult::itemInfo);
    }
};

struct CS_TradeSummaryList {
    // Static and constexpr, so the id belongs to the type: it can be read at compile time without
    // a packet and takes no room in one.
    static constexpr PacketInfo Info{ePacketId::CS_TradeSummaryList};

    eTradeSummaryType type{};
    // For SubGroup the eTradeGroup and eTradeSubGroup, for ItemId the item, for BookMark the character's class.
    int32_t value1 = 0;
    // Needed for SubGroup, which takes a pair of values. The other two types named above take a
    // single one.
    int32_t value2 = 0;
    std::vector<int32_t> bookMarkItemIdList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "type", &CS_TradeSummaryList::type);
        member(2, "value1", &CS_TradeSummaryList::value1);
        member(3, "value2", &CS_TradeSummaryList::value2);
        member(4, "bookMarkItemIdList", &CS_TradeSummaryList::bookMarkItemIdList);
    }
};

struct SC_TradeSummaryList {
    static constexpr PacketInfo Info{ePacketId::SC_TradeSummaryList};

    ePacketCommonResult result{};
    eTradeSummaryType type{};
    // Both lists hold the same type of record, so the compiler won't notice if they are swapped.
    // Only the member tells a recommended row from an ordinary one.
    std::vector<TradeSummaryPacket> tradeRecommendList;
    std::vector<TradeSummaryPacket> tradeSummaryList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_TradeSummaryList::result);
        member(2, "type", &SC_TradeSummaryList::type);
        member(3, "tradeRecommendList", &SC_TradeSummaryList::tradeRecommendList);
        member(4, "tradeSummaryList", &SC_TradeSummaryList::tradeSummaryList);
    }
};

// Asks for the offers behind one row of the summary. Item and enchant level together pick the row,
// so the same item at levels 0 and 5 takes two requests.
struct CS_TradeDetailList {
    static constexpr PacketInfo Info{ePacketId::CS_TradeDetailList};

    int32_t itemId = 0;
    int32_t enchantLevel = 0;
    // The client leaves these two at 0: it wants all offers at once and sorts them itself.
    eTradeSortType sortType{};
    int32_t pageNum = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "itemId", &CS_TradeDetailList::itemId);
        member(2, "enchantLevel", &CS_TradeDetailList::enchantLevel);
        member(3, "sortType", &CS_TradeDetailList::sortType);
        member(4, "pageNum", &CS_TradeDetailList::pageNum);
    }
};

struct SC_TradeDetailList {
    static constexpr PacketInfo Info{ePacketId::SC_TradeDetailList};

    ePacketCommonResult result{};
    std::vector<TradeItemPacket> tradeItemList;
    int32_t totalCount = 0;
    eTradeSortType sortType{};
    int32_t pageNum = 0;
    // The server's clock when it answered. The time an offer has left is its expireTime less this:
    // 18:00 against 17:30 leaves 30 minutes, even if the player's own clock is off.
    DateTime serverNow;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_TradeDetailList::result);
        member(2, "tradeItemList", &SC_TradeDetailList::tradeItemList);
        member(3, "totalCount", &SC_TradeDetailList::totalCount);
        member(4, "sortType", &SC_TradeDetailList::sortType);
        member(5, "pageNum", &SC_TradeDetailList::pageNum);
        member(6, "serverNow", &SC_TradeDetailList::serverNow);
    }
};

struct CS_TradeItemPriceCheck {
    static constexpr PacketInfo Info{ePacketId::CS_TradeItemPriceCheck};

    int32_t itemId = 0;
    int32_t enchantLevel = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "itemId", &CS_TradeItemPriceCheck::itemId);
        member(2, "enchantLevel", &CS_TradeItemPriceCheck::enchantLevel);
    }
};

struct SC_TradeItemPriceCheck {
    static constexpr PacketInfo Info{ePacketId::SC_TradeItemPriceCheck};

    ePacketCommonResult result{};
    // The period is found in the key alone: TradePriceInfoPacket has a day but no period, so keep
    // the key when passing an entry on.
    OrderedMap<eTradePricePeriod, TradePriceInfoPacket> priceInfo;
    // The average prices of the four days before, oldest first. Key 1 is left free for today.
    OrderedMap<int32_t, double> avgPriceInfo;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_TradeItemPriceCheck::result);
        member(2, "priceInfo", &SC_TradeItemPriceCheck::priceInfo);
        member(3, "avgPriceInfo", &SC_TradeItemPriceCheck::avgPriceInfo);
    }
};

struct CS_TradeBuy {
    static constexpr PacketInfo Info{ePacketId::CS_TradeBuy, eThrowPacketType::GatewayToGame};

    std::vector<TradeItemPacket> tradeItemList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "tradeItemList", &CS_TradeBuy::tradeItemList);
    }
};

struct SC_TradeBuy {
    static constexpr PacketInfo Info{ePacketId::SC_TradeBuy, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // One purchase can cover several offers, and each entry has its own result. Look at these as
    // well as at the result above, as that one cannot tell which item an outcome belongs to.
    std::vector<TradeBuyResult> itemInfoList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_TradeBuy::result);
        member(2, "itemInfoList", &SC_TradeBuy::itemInfoList);
    }
};

struct CS_TradeSell {
    static constexpr PacketInfo Info{ePacketId::CS_TradeSell, eThrowPacketType::GatewayToGame};

    int64_t itemSerial = 0;
    int32_t itemId = 0;
    // Has 32 bits where TradeItemPacket::count has 64, so a number taken from there must not
    // exceed 2147483647.
    int32_t count = 0;
    // For all of them together.
    int32_t price = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "itemSerial", &CS_TradeSell::itemSerial);
        member(2, "itemId", &CS_TradeSell::itemId);
        member(3, "count", &CS_TradeSell::count);
        // Number 4 is not used, so price has 5 although it is the fourth member. Closing the gap
        // would change the number under which price is known.
        member(5, "price", &CS_TradeSell::price);
    }
};

struct SC_TradeSell {
    static constexpr PacketInfo Info{ePacketId::SC_TradeSell, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    TradeItemPacket itemInfo;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_TradeSell::result);
        member(2, "itemInfo", &SC_TradeSell::itemInfo);
    }
};

struct CS_TradeSellCancel {
    // The Lock here and the Unlock of SC_TradeSellCancel form a pair. Change or remove them
    // together, or one is left without its counterpart.
    static constexpr PacketInfo Info{ePacketId::CS_TradeSellCancel, eThrowPacketType::GatewayToGame, ePacketMark::Lock};

    // The whole record of the offer, not just its idx. Members that the sender doesn't fill keep
    // their zeros.
    TradeItemPacket tradeItem;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "tradeItem", &CS_TradeSellCancel::tradeItem);
    }
};

struct SC_TradeSellCancel {
    static constexpr PacketInfo Info{ePacketId::SC_TradeSellCancel, eThrowPacketType::GameToGateway,
                                     ePacketMark::Unlock};

    ePacketCommonResult result{};
    TradeItemPacket itemInfo;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_TradeSellCancel::result);
        member(2, "itemInfo", &SC_TradeSellCancel::itemInfo);
    }
};

struct CS_TradeSellList {
    static constexpr PacketInfo Info{ePacketId::CS_TradeSellList};

    // There is nothing to visit, so the visitor is never called. The function must exist all the
    // same, or generic code that calls Members would not compile for this packet.
    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

struct SC_TradeSellList {
    static constexpr PacketInfo Info{ePacketId::SC_TradeSellList};

    ePacketCommonResult result{};
    std::vector<TradeItemPacket> tradeItemList;
    // In percent.
    int32_t commisionRate = 0;
    DateTime serverNow;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_TradeSellList::result);
        member(2, "tradeItemList", &SC_TradeSellList::tradeItemList);
        // At a rate of 5, a sale for 1000 costs 1000 * 5 / 100 = 50. Multiply before dividing,
        // since 5 / 100 is 0 in integers, and do it in 64 bits: at this rate a price above
        // 429496729 would overflow 32.
        member(3, "commisionRate", &SC_TradeSellList::commisionRate);
        member(4, "serverNow", &SC_TradeSellList::serverNow);
    }
};

// Collects what a sale has brought.
struct CS_TradeCalculate {
    static constexpr PacketInfo Info{ePacketId::CS_TradeCalculate, eThrowPacketType::GatewayToGame};

    // 0 collects for all sales.
    int64_t tradeItemIdx = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "tradeItemIdx", &CS_TradeCalculate::tradeItemIdx);
    }
};

struct SC_TradeCalculate {
    static constexpr PacketInfo Info{ePacketId::SC_TradeCalculate, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    int64_t tradeItemIdx = 0;
    // Wider than the price of a sale because one request can collect for all of them: three sales
    // at 1000000000 add up to 3000000000, more than an int32_t holds.
    int64_t addCash = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_TradeCalculate::result);
        member(2, "tradeItemIdx", &SC_TradeCalculate::tradeItemIdx);
        member(3, "addCash", &SC_TradeCalculate::addCash);
    }
};

struct CS_TradeHistoryList {
    static constexpr PacketInfo Info{ePacketId::CS_TradeHistoryList};

    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

struct SC_TradeHistoryList {
    static constexpr PacketInfo Info{ePacketId::SC_TradeHistoryList};

    ePacketCommonResult result{};
    // Purchases and sales share one record type that has no mark for which it is. Once the two
    // lists are merged, the difference is lost.
    std::vector<TradeHistoryPacket> buyHistoryList;
    std::vector<TradeHistoryPacket> sellHistoryList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_TradeHistoryList::result);
        member(2, "buyHistoryList", &SC_TradeHistoryList::buyHistoryList);
        member(3, "sellHistoryList", &SC_TradeHistoryList::sellHistoryList);
    }
};

}
