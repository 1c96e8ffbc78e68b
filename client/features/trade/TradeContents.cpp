/*
 * Holds the client's view of the exchange and talks with the server about it. The Req methods send
 * packets; the Process handlers put the replies into lists and then tell the menus through
 * OnChanged and other events. Replies may come late, when the player has moved on, so the lists of
 * the buy menu are kept with a key that says what they are about. A price check and an offer to be
 * registered again leave state behind, which their replies take up and clear.
 */
#include "client/features/trade/TradeContents.h"

#include <algorithm>
#include <utility>

#include "client/core/GameSteps.h"
#include "client/core/Waiters.h"
#include "client/core/item/InstanceItem.h"
#include "client/core/text/Localization.h"
#include "client/core/util/ServerTime.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/pet/LoaderPetData.h"
#include "client/data/loaders/shop/LoaderTradeData.h"
#include "client/features/trade/Autocomplate.h"
#include "client/features/trade/popups/UIPopupTradeBuyResult.h"
#include "client/net/NetworkManager.h"
#include "client/platform/options/VantaOptions.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/UINeighbours.h"
#include "engine/base/Clock.h"

namespace vanta {
namespace {

using Result = ePacketCommonResult;
using SellMark = RedDotManager::TradeMenuType;

const ContentsManager::Registered<TradeContents> tradeContents;
const EnterGame::Step loadBookmarks(EnterGame::TradeBookmarks, [] { TradeContents::Instance().LoadBookMark(); });
const HaltZone::Step forgetRequests(HaltZone::Trade, [] {
    // Existing may give null, and then there is nothing to forget.
    if (TradeContents* trade = TradeContents::Existing()) trade->ForgetRequests();
});

// Rows of the table of system messages.
constexpr int IsOffered = 314;
constexpr int ProceedsCollected = 316;

template <class Entry, class Records, class... Args>
void Refill(std::vector<std::shared_ptr<Entry>>& list, const Records& records, const Args&... args) {
    // A refill makes new objects. Pointers that others still hold, in the basket for instance, go
    // on with the old ones, so entries have to be matched by serial or idx and not by address.
    list.clear();
    for (const auto& record : records) list.push_back(std::make_shared<Entry>(record, args...));
}

auto HasSerial(int64_t serial) {
    return [serial](const TradeItemPtr& item) { return item->serial == serial; };
}

template <class Test>
void RemoveFirst(TradeItems& list, Test test) {
    // Removes at most one entry, and nothing when none matches.
    auto found = std::ranges::find_if(list, test);
    if (found != list.end()) list.erase(found);
}

// What a reply that names no item is about.
template <Packet Request>
Request AnsweredBy() {
    // Falls back on a default request, so the caller has one to read in either case.
    return NetworkManager::Instance().Answered<Request>().value_or(Request());
}

// False if it has failed, which the player is told.
bool Succeeds(Result result) {
    // Called for a success too; only the return value tells the caller which it was.
    UIManager::Instance().ShowPacketResultMessage(result);
    return result == Result::Success;
}

}

const PacketHandlers<TradeContents> TradeContents::Handlers = {
    &TradeContents::Process_SC_TradeSummaryList,    &TradeContents::Process_SC_TradeDetailList,
    &TradeContents::Process_SC_TradeItemPriceCheck, &TradeContents::Process_SC_TradeBuy,
    &TradeContents::Process_SC_TradeSell,           &TradeContents::Process_SC_TradeSellList,
    &TradeContents::Process_SC_TradeSellCancel,     &TradeContents::Process_SC_TradeCalculate,
    &TradeContents::Process_SC_TradeHistoryList,
};

void TradeContents::OnReset() {
    _allItems.clear();
    for (Row<TradeItemData> row : DataManager::Get<LoaderTradeData>().GetTradeDataList()) {
        auto summary = std::make_shared<InstanceTradeSummary>(*row);
        // Tells these entries from the offered ones, which Process_SC_TradeSummaryList makes with
        // ItemGroup.
        summary->step = MenuStep::None_ItemGroup;
        _allItems.push_back(std::move(summary));
    }
    // Sorted once here, since GetNotRegistItems keeps this order when it picks the items that
    // aren't offered.
    SortByRank(_allItems);
    LoadAutoComplited();
    // A first estimate, until a list of offers brings the server's own serverNow.
    SetTradeServerTime(TroskUtil::ServerTime());
    // Another character may be next, or another connection.
    SetSellItem({}, 0);
    _buyHistory.clear();
    _sellHistory.clear();
    ForgetRequests();
}

void TradeContents::LoadAutoComplited() {
    Autocomplate& names = AutocomplateManager::Trade();
    names.Init();
    for (Row<TradeItemData> row : DataManager::Get<LoaderTradeData>().GetTradeDataList()) {
        Row<ItemData> item = DataManager::Get<LoaderItemData>().GetItemData(row->ItemId);
        // A trade row whose item isn't in the item table has no name to search for and is skipped.
        if (item) names.AddData({.name = Localization::Get(item->ItemName), .itemId = item->ItemId});
    }
    // Pets are entered under the pet's id, in the same index as the items.
    for (const PetData& pet : DataManager::Get<LoaderPetData>().GetPetDataList()) {
        names.AddData({.name = Localization::Get(pet.PetName), .itemId = pet.Id});
    }
}

void TradeContents::ForgetRequests() {
    // A price reply that still comes finds no callback and is ignored, and a cancelled offer is
    // not registered again.
    _onPrices = nullptr;
    _reRegisterTradeItem = nullptr;
}

DateTime TradeContents::TradeServerTime() const {
    // The time last told plus the seconds since then: told 12:00:00 when the clock read 100, and
    // asked when it reads 130, this gives 12:00:30.
    return _tradeServerTime + TimeSpan::FromSeconds(Clock::RealTime() - _tradeRecieveTimeSec);
}

void TradeContents::SetTradeServerTime(DateTime serverNow) {
    _tradeServerTime = serverNow;
    _tradeRecieveTimeSec = Clock::RealTime();
}

AwaitedReply TradeContents::ReqTradeSummaryInfo(eTradeGroup group, eTradeSubGroup subGroup) {
    // Process_SC_TradeSummaryList reads value1 and value2 back from the request to build its key,
    // so group and subgroup must keep these places.
    return NetworkManager::Instance().Send(CS_TradeSummaryList{.type = eTradeSummaryType::SubGroup,
                                                               .value1 = static_cast<int32_t>(group),
                                                               .value2 = static_cast<int32_t>(subGroup)});
}

AwaitedReply TradeContents::ReqItemEnchantGroupList(const InstanceTradeSummary& item) {
    return NetworkManager::Instance().Send(
        CS_TradeSummaryList{.type = eTradeSummaryType::ItemId, .value1 = item.itemId});
}

AwaitedReply TradeContents::ReqItemList(const InstanceTradeSummary& item) {
    return NetworkManager::Instance().Send(
        CS_TradeDetailList{.itemId = item.itemId, .enchantLevel = item.enchantLevel});
}

void TradeContents::ReqTradeItemInfo(int itemId, int enchantLevel, OnPrices onPrices) {
    // Without a connection nothing is sent, so an earlier callback isn't replaced by one that
    // would wait in vain.
    if (!NetworkManager::Instance().IsConnected()) return;
    _onPrices = std::move(onPrices);
    // Only one check is remembered. A second replaces the first, whose reply then no longer fits
    // _pricedItem and is dropped, unless both asked for the same item and level.
    _pricedItem = {itemId, enchantLevel};
    NetworkManager::Instance().Send(CS_TradeItemPriceCheck{itemId, enchantLevel});
}

bool TradeContents::IsInBasket(int64_t serial) const {
    return std::ranges::any_of(_basket, HasSerial(serial));
}

void TradeContents::AddToBasket(const TradeItemPtr& item) {
    // An offer can't be in the basket twice, and adding it again raises no event.
    if (IsInBasket(item->serial)) return;
    _basket.push_back(item);
    OnBasketChanged();
}

void TradeContents::RemoveFromBasket(int64_t serial) {
    // The event is raised only if something was removed.
    if (std::erase_if(_basket, HasSerial(serial)) > 0) OnBasketChanged();
}

void TradeContents::ClearBasket() {
    _basket.clear();
    OnBasketChanged();
}

void TradeContents::RefreshBasket() {
    auto isGone = [this](const TradeItemPtr& wished) {
        // The new list can only speak for its own item and level. After a reply for item 7 at
        // level 3, a wished offer of item 7 at level 4 stays, while one at level 3 goes if its idx
        // is no longer listed.
        return KeyOf(*wished) == _itemInfoKey &&
               std::ranges::none_of(_itemInfo, [&](const TradeItemPtr& offer) { return offer->idx == wished->idx; });
    };
    if (std::erase_if(_basket, isGone) > 0) OnBasketChanged();
}

AwaitedReply TradeContents::ReqTradeBuyItem(const TradeItems& items) {
    CS_TradeBuy request;
    for (const TradeItemPtr& item : items) request.tradeItemList.push_back(*item);
    return NetworkManager::Instance().Send(request);
}

bool TradeContents::HasWaiting() const {
    // Either state keeps the mark of the sell menu alive; see ClearSellMark.
    return std::ranges::any_of(_sellItemInfo, [](const TradeItemPtr& item) {
        return item->State() == eTradeItemState::Selled || item->State() == eTradeItemState::Expired;
    });
}

AwaitedReply TradeContents::ReqSellList() {
    return NetworkManager::Instance().Send(CS_TradeSellList());
}

void TradeContents::ReqTradeSellItem(int itemId, int64_t serial, int count, int price) {
    NetworkManager::Instance().Send(CS_TradeSell{serial, itemId, count, price});
}

void TradeContents::ReqCacelTrade(const TradeItemPtr& item, bool bReregister) {
    // If nothing was sent no reply will come, so what is remembered is left alone.
    if (!NetworkManager::Instance().Send(CS_TradeSellCancel{*item}).IsSent()) return;
    // The reply to an earlier one may have been lost.
    _reRegisterTradeItem = bReregister ? item : nullptr;
}

void TradeContents::ReqTradeAccounts(int64_t tradeItemIdx) {
    // A second request is held back while one is awaited. An index of 0 means all sold offers at
    // once, as RemoveSellItem reads it.
    if (_sellItemInfo.empty() || IsCollecting()) return;
    _collection = NetworkManager::Instance().Send(CS_TradeCalculate{tradeItemIdx});
    // Raised before any reply, so that the menu can take in that a collection has begun.
    OnChanged(eTradeMenu::Sell);
}

AwaitedReply TradeContents::ReqTradeHistoryList() {
    return NetworkManager::Instance().Send(CS_TradeHistoryList());
}

void TradeContents::LoadBookMark() {
    _bookmarks.Clear();
    for (Row<TradeItemData> row : VantaOptions::trade.GetBookMark()) {
        // The size before each addition gives 0, 1, 2 and so on, so the stored order becomes the
        // sort order.
        _bookmarks.Add(row->ItemId, std::make_shared<InstanceTradeSummary>(*row, static_cast<int>(_bookmarks.Size())));
    }
}

void TradeContents::SetBookMark(int itemId, bool add) {
    if (!add) {
        _bookmarks.Remove(itemId);
        return SaveBookMark();
    }
    // Adding a bookmark again keeps its place in the order. An item that can't be traded is
    // refused without a message.
    if (IsBookMarkItem(itemId) || !InstanceItem(itemId, 1).IsTradableItem()) return;
    int last = 0;
    // The highest order counts and not the size. With 0, 1 and 2 and the middle one removed, the
    // size is 2 and would repeat an order, while this gives 3. In an empty list the first bookmark
    // gets 1.
    for (const auto& [id, bookmark] : _bookmarks) last = std::max(last, bookmark->sortOrder);
    Row<TradeItemData> row = DataManager::Get<LoaderTradeData>().GetTradeData(itemId);
    _bookmarks.Add(itemId, std::make_shared<InstanceTradeSummary>(*row, last + 1));
    SaveBookMark();
}

void TradeContents::SaveBookMark() {
    RowList<TradeItemData> rows;
    // The whole set is written after a change, and not just the bookmark that was added or
    // removed.
    for (const auto& [id, bookmark] : _bookmarks) rows.push_back(bookmark->tradeData);
    VantaOptions::trade.SetBookMark(rows);
    VantaOptions::trade.Apply();
}

void TradeContents::ReqTradeBookMarkSummaryInfo() {
    // For bookmarks value1 carries the character's class, and the item ids go in a list of their
    // own.
    CS_TradeSummaryList request{.type = eTradeSummaryType::BookMark,
                                .value1 = static_cast<int32_t>(GamePlayer::Get().CharacterClass())};
    for (const auto& [id, bookmark] : _bookmarks) request.bookMarkItemIdList.push_back(id);
    NetworkManager::Instance().Send(request);
}

void TradeContents::Process_SC_TradeSummaryList(const SC_TradeSummaryList& packet) {
    if (!Succeeds(packet.result)) return;
    CS_TradeSummaryList request = AnsweredBy<CS_TradeSummaryList>();
    switch (packet.type) {
        case eTradeSummaryType::SubGroup:
            // The key comes from the request that is answered, so an empty category is recognised
            // as well.
            _subGroupInfoKey = {static_cast<eTradeGroup>(request.value1), static_cast<eTradeSubGroup>(request.value2)};
            Refill(_subGroupInfo, packet.tradeSummaryList, MenuStep::ItemGroup);
            return OnChanged(eTradeMenu::Buy);
        case eTradeSummaryType::ItemId:
            // The first entry names the item. When nobody offers it the list is empty, and the
            // request tells which item it was; the menu needs that key to accept the reply and
            // list the levels that aren't offered.
            _enchantInfoItemId =
                packet.tradeSummaryList.empty() ? request.value1 : packet.tradeSummaryList.front().itemId;
            Refill(_enchantInfo, packet.tradeSummaryList, MenuStep::ItemEnchantGroup);
            return OnChanged(eTradeMenu::Buy);
        case eTradeSummaryType::BookMark:
            // Kept apart from the bookmarks themselves; TradeBookmarkMenu copies count and price
            // over from here.
            Refill(_bookMarkInfo, packet.tradeSummaryList);
            return OnChanged(eTradeMenu::Bookmark);
        default:
            return;
    }
}

void TradeContents::Process_SC_TradeDetailList(const SC_TradeDetailList& packet) {
    if (!Succeeds(packet.result)) return;
    SetTradeServerTime(packet.serverNow);
    // Set before RefreshBasket, which compares the basket with this key.
    _itemInfoKey =
        packet.tradeItemList.empty() ? KeyOf(AnsweredBy<CS_TradeDetailList>()) : KeyOf(packet.tradeItemList.front());
    Refill(_itemInfo, packet.tradeItemList);
    RefreshBasket();
    OnChanged(eTradeMenu::Buy);
}

void TradeContents::Process_SC_TradeItemPriceCheck(const SC_TradeItemPriceCheck& packet) {
    bool hasPrices = Succeeds(packet.result);
    // Without a price entry there is no item id in the reply, and the request has to tell which
    // item was meant.
    TradePriceInfoPacket first = packet.priceInfo.Empty() ? TradePriceInfoPacket() : packet.priceInfo.begin()->second;
    TradeItemKey item = first.itemId > 0 ? KeyOf(first) : KeyOf(AnsweredBy<CS_TradeItemPriceCheck>());
    // A reply to a check that has been replaced or forgotten must not reach a newer callback.
    if (item != _pricedItem || !_onPrices) return;
    // Emptied before the call, as the callback may ask for other prices and so store a new one:
    // CheckPrices does that when the basket has come to start with another item. Clearing it
    // afterwards would lose the new callback.
    OnPrices onPrices = std::exchange(_onPrices, nullptr);
    hasPrices ? onPrices(packet) : OnPricesRefused();
}

void TradeContents::Process_SC_TradeBuy(const SC_TradeBuy& packet) {
    if (Succeeds(packet.result)) {
        for (const TradeBuyResult& bought : packet.itemInfoList) {
            // An offer that the reply names leaves both the basket and the last list, so the menus
            // told below no longer find it.
            RemoveFromBasket(bought.itemInfo.serial);
            RemoveFirst(_itemInfo, HasSerial(bought.itemInfo.serial));
        }
    }
    // Raised after a failure too, and before OnBuyResult, whose listeners thus find the lists up
    // to date.
    OnChanged(eTradeMenu::Buy);
    OnBuyResult(packet.itemInfoList,
                HiddenOutcome([results = packet.itemInfoList] { UIPopupTradeBuyResult::TellOfFailures(results); }));
}

void TradeContents::Process_SC_TradeSell(const SC_TradeSell& packet) {
    if (Succeeds(packet.result)) {
        // The list, which the gateway tells, may have come before.
        RemoveFirst(_sellItemInfo, HasSerial(packet.itemInfo.serial));
        _sellItemInfo.push_back(std::make_shared<InstanceTradeItem>(packet.itemInfo));
        UIManager::Instance().ShowSystemMessage(IsOffered);
        RedDotManager::Instance().RemoveTrade(packet.itemInfo.serial);
    }
    // Raised after a refusal as well.
    OnChanged(eTradeMenu::Sell);
}

void TradeContents::Process_SC_TradeSellList(const SC_TradeSellList& packet) {
    if (!Succeeds(packet.result)) return;
    // Has to precede SetSellItem, which reckons the time left from TradeServerTime.
    SetTradeServerTime(packet.serverNow);
    // Some may be gone, though the reply that said so has been lost.
    for (const TradeItemPtr& offer : _sellItemInfo) RedDotManager::Instance().RemoveTrade(offer->serial);
    SetSellItem(packet.tradeItemList, packet.commisionRate);
    // Comes after SetSellItem, because HasWaiting must judge the new list and not the old one.
    ClearSellMark();
    OnChanged(eTradeMenu::Sell);
}

void TradeContents::SetSellItem(const std::vector<TradeItemPacket>& offers, int commisionRate) {
    Refill(_sellItemInfo, offers, commisionRate);
    // These timers belong to the list before. Left running, they would come on top of those
    // started below.
    for (RoutineHandle& waiting : std::exchange(_salesThatExpire, {})) waiting.Stop();
    for (const TradeItemPtr& offer : _sellItemInfo) {
        if (offer->State() == eTradeItemState::Expired) RedDotManager::Instance().AddTrade(offer->serial);
        if (offer->State() != eTradeItemState::Selled) continue;
        auto notify = Guarded([this, serial = offer->serial] { NotifyExpired(serial); });
        // With an expireTime of 12:10:00 and a server time of 12:09:30 this is 30 seconds. A time
        // already past comes out negative and is raised to 0 below.
        auto seconds = static_cast<float>((offer->expireTime - TradeServerTime()).TotalSeconds());
        _salesThatExpire.push_back(StartRoutine(ContentsManager::Instance(), notify, std::max(seconds, 0.0f)));
    }
}

void TradeContents::NotifyExpired(int64_t serial) {
    // The offer may have been cancelled or collected since the timer began, as RemoveSellItem
    // leaves the timers running. Then it gets no mark.
    if (std::ranges::any_of(_sellItemInfo, HasSerial(serial))) RedDotManager::Instance().AddTrade(serial);
}

void TradeContents::Process_SC_TradeSellCancel(const SC_TradeSellCancel& packet) {
    // Taken out at once, so that it is forgotten whatever the result is, and a later cancellation
    // doesn't register it by mistake.
    TradeItemPtr offeredAnew = std::exchange(_reRegisterTradeItem, nullptr);
    UIManager& windows = UIManager::Instance();
    switch (packet.result) {
        case Result::TakeFailByWeightOver:
            return windows.ShowSystemMessageLocalized("SystemMessage_3101");
        case Result::NotEnoughInventoryCapacity:
            // The text depends on whether the item was to be offered again or only taken back.
            return windows.ShowSystemMessageLocalized(offeredAnew ? "SystemMessage_Trade_FailRegistration"
                                                                  : "SystemMessage_310");
        case Result::Success:
            RemoveSellItem(packet.itemInfo);
            // It can't be touched again while the new offer is on its way.
            OnChanged(eTradeMenu::Sell);
            // A plain cancellation ends here. Otherwise the item goes on offer again with the
            // count and price it was remembered with.
            if (!offeredAnew) return;
            return ReqTradeSellItem(offeredAnew->itemId, offeredAnew->serial, static_cast<int>(offeredAnew->count),
                                    offeredAnew->price);
        default:
            windows.ShowPacketResultMessage(packet.result);
            // It has been sold, or has expired, since the list was told.
            ReqSellList();
    }
}

void TradeContents::RemoveSellItem(const TradeItemPacket& offer) {
    // Goes by serial, for an offer that was cancelled. The overload that takes an index is for
    // collected proceeds.
    RemoveFirst(_sellItemInfo, HasSerial(offer.serial));
    RedDotManager::Instance().RemoveTrade(offer.serial);
    ClearSellMark();
}

void TradeContents::RemoveSellItem(int64_t tradeItemIdx) {
    std::erase_if(_sellItemInfo, [tradeItemIdx](const TradeItemPtr& item) {
        // Index 0 removes whatever is in the state Selled and leaves the rest. An index of 12,
        // say, removes just the entry with idx 12, whatever its state.
        bool isCollected = tradeItemIdx == 0 ? item->State() == eTradeItemState::Selled : item->idx == tradeItemIdx;
        if (isCollected) RedDotManager::Instance().RemoveTrade(item->serial);
        return isCollected;
    });
    ClearSellMark();
}

void TradeContents::ClearSellMark() {
    // The mark goes only when no offer is left in a waiting state, so this can be called after any
    // change to the list.
    if (HasWaiting()) return;
    RedDotManager::Instance().RemoveTrade(SellMark::Sell);
    // The player may have closed the exchange before the reply.
    RedDotManager::RefreshMenuUI(eRedDotFlag::Trade);
}

void TradeContents::Process_SC_TradeCalculate(const SC_TradeCalculate& packet) {
    // ReqTradeAccounts has already told the menu that a collection began, so the menu has to hear
    // of a failure too.
    if (!Succeeds(packet.result)) return OnChanged(eTradeMenu::Sell);
    RemoveSellItem(packet.tradeItemIdx);
    UIManager::Instance().ShowSystemMessage(ProceedsCollected);
    OnCalculated();
    OnChanged(eTradeMenu::Sell);
}

void TradeContents::Process_SC_TradeHistoryList(const SC_TradeHistoryList& packet) {
    // The menu has waited for it.
    if (!Succeeds(packet.result)) return OnChanged(eTradeMenu::AccountsHistory);
    // Both lists belong to one menu, so each entry is told which side it is from.
    Refill(_buyHistory, packet.buyHistoryList, eTradeMenu::Buy);
    Refill(_sellHistory, packet.sellHistoryList, eTradeMenu::Sell);
    OnChanged(eTradeMenu::AccountsHistory);
}

}
