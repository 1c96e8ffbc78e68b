#pragma once

#include <cstdint>
#include <functional>
#include <utility>
#include <vector>

#include "client/core/ContentsBase.h"
#include "client/features/trade/TradeItems.h"
#include "client/net/AwaitedReply.h"
#include "client/net/PacketHandlers.h"
#include "client/ui/HiddenOutcome.h"
#include "engine/base/Event.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

// The exchange, where players sell to each other, as far as the server has told of it: what is offered, the player's
// own offers and earlier trades. It also holds what the player has put into the basket, and the bookmarks.
class TradeContents : public ContentsBase<TradeContents> {
public:
    using Bookmarks = OrderedMap<int, TradeSummaryPtr>;
    using OnPrices = std::function<void(const SC_TradeItemPriceCheck&)>;

    static constexpr ContentsType Type = ContentsType::Trade;
    static const PacketHandlers<TradeContents> Handlers;

    // What that menu shows has arrived, or has changed with a reply; or proceeds are being collected.
    Event<eTradeMenu> OnChanged;
    Event<> OnBasketChanged;
    // What has become of each item that was to be bought. Unless a window shows it, a message tells of failures.
    Event<const std::vector<TradeBuyResult>&, const HiddenOutcome&> OnBuyResult;
    // The proceeds of a sale have been collected.
    Event<> OnCalculated;
    // Those that were asked for last.
    Event<> OnPricesRefused;

    // What is offered.

    // Everything that can be traded, the rarest first. These stand for what nobody offers.
    const TradeSummaries& LstAllItems() const { return _allItems; }
    // What the last replies have told of a category, of an item's enchant levels, and of an item at one of them. Each
    // may still be about what was asked for before: HasItemInfoOf and the like tell.
    const TradeSummaries& LstSubGroupInfo() const { return _subGroupInfo; }
    bool HasSubGroupInfoOf(eTradeGroup group, eTradeSubGroup subGroup) const {
        return _subGroupInfoKey == std::pair(group, subGroup);
    }
    const TradeSummaries& LstEnchantInfo() const { return _enchantInfo; }
    bool HasEnchantInfoOf(const InstanceTradeSummary& item) const { return _enchantInfoItemId == item.itemId; }
    const TradeItems& LstItemInfo() const { return _itemInfo; }
    bool HasItemInfoOf(const InstanceTradeSummary& item) const { return _itemInfoKey == KeyOf(item); }
    const TradeSummaries& LstBookMarkInfo() const { return _bookMarkInfo; }

    AwaitedReply ReqTradeSummaryInfo(eTradeGroup group, eTradeSubGroup subGroup);
    AwaitedReply ReqItemEnchantGroupList(const InstanceTradeSummary& item);
    AwaitedReply ReqItemList(const InstanceTradeSummary& item);
    // What the item has cost lately. Only the last request counts: what was asked for before is forgotten. A refusal is
    // told to the player, and raises OnPricesRefused.
    void ReqTradeItemInfo(int itemId, int enchantLevel, OnPrices onPrices);

    // Buying.

    const TradeItems& LstWishItemInfo() const { return _basket; }
    bool IsInBasket(int64_t serial) const;
    // One that is there already stays as it is.
    void AddToBasket(const TradeItemPtr& item);
    void RemoveFromBasket(int64_t serial);
    void ClearBasket();
    AwaitedReply ReqTradeBuyItem(const TradeItems& items);

    // Selling.

    // The player's own, in every state.
    const TradeItems& LstSellItemInfo() const { return _sellItemInfo; }
    // Something waits for the player: proceeds, or an item that nobody has bought.
    bool HasWaiting() const;
    AwaitedReply ReqSellList();
    void ReqTradeSellItem(int itemId, int64_t serial, int count, int price);
    // With `bReregister` it is offered anew, at the same price.
    void ReqCacelTrade(const TradeItemPtr& item, bool bReregister);
    // 0 collects for all. Ignored while an earlier one awaits its reply.
    void ReqTradeAccounts(int64_t tradeItemIdx);
    bool IsCollecting() const { return _collection.IsAwaited(); }

    // The history.

    const TradeItems& LstBuyHistoryItemInfo() const { return _buyHistory; }
    const TradeItems& LstSellHistoryItemInfo() const { return _sellHistory; }
    AwaitedReply ReqTradeHistoryList();

    // Bookmarks, by item.

    bool IsBookMarkItem(int itemId) const { return _bookmarks.Has(itemId); }
    const Bookmarks& GetBookMarkAllTradeItems() const { return _bookmarks; }
    // What cannot be traded gets none.
    void SetBookMark(int itemId, bool add);
    void SaveBookMark();
    void LoadBookMark();
    void ReqTradeBookMarkSummaryInfo();

    // By which offers expire.
    DateTime TradeServerTime() const;

    // The connection has been lost, and with it all replies that are still due.
    void ForgetRequests();

protected:
    void OnReset() override;

private:
    // Drops what is no longer offered, of the item that the offers are of.
    void RefreshBasket();
    void SetTradeServerTime(DateTime serverNow);
    static void LoadAutoComplited();
    void SetSellItem(const std::vector<TradeItemPacket>& offers, int commisionRate);
    void NotifyExpired(int64_t serial);
    void RemoveSellItem(const TradeItemPacket& offer);
    void RemoveSellItem(int64_t tradeItemIdx);
    void ClearSellMark();

    void Process_SC_TradeSummaryList(const SC_TradeSummaryList& packet);
    void Process_SC_TradeDetailList(const SC_TradeDetailList& packet);
    void Process_SC_TradeItemPriceCheck(const SC_TradeItemPriceCheck& packet);
    void Process_SC_TradeBuy(const SC_TradeBuy& packet);
    void Process_SC_TradeSell(const SC_TradeSell& packet);
    void Process_SC_TradeSellList(const SC_TradeSellList& packet);
    void Process_SC_TradeSellCancel(const SC_TradeSellCancel& packet);
    void Process_SC_TradeCalculate(const SC_TradeCalculate& packet);
    void Process_SC_TradeHistoryList(const SC_TradeHistoryList& packet);

    TradeSummaries _allItems;
    TradeSummaries _subGroupInfo;
    TradeSummaries _enchantInfo;
    TradeSummaries _bookMarkInfo;
    TradeItems _itemInfo;
    TradeItems _basket;
    TradeItems _sellItemInfo;
    TradeItems _buyHistory;
    TradeItems _sellHistory;
    Bookmarks _bookmarks;

    std::pair<eTradeGroup, eTradeSubGroup> _subGroupInfoKey;
    int _enchantInfoItemId = 0;
    TradeItemKey _itemInfoKey;
    // Whose prices are wanted, and by whom.
    TradeItemKey _pricedItem;
    OnPrices _onPrices;
    // It is being cancelled, to be offered anew.
    TradeItemPtr _reRegisterTradeItem;
    AwaitedReply _collection;
    std::vector<RoutineHandle> _salesThatExpire;

    DateTime _tradeServerTime;
    // When that was, by real time.
    double _tradeRecieveTimeSec = 0;
};

}
