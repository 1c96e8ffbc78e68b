/*
 * Checks and sends purchases in the cash store and keeps what the server tells of them: counts for
 * each product, event purchases and the storage list. The Req methods send, and the Process
 * handlers update the state before they raise an event, so listeners read the new values. An id in
 * _unconfirmed marks a count that a purchase may have outdated, which makes the next query ask the
 * server again. Entering the game requests the event purchases, and leaving it clears the counts.
 */
#include "client/features/bmstore/BMStoreContents.h"

#include <algorithm>
#include <utility>

#include "client/core/BlockContents.h"
#include "client/core/Client.h"
#include "client/core/GameSteps.h"
#include "client/core/text/Localization.h"
#include "client/core/util/ServerTime.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/event/LoaderEventHubPage.h"
#include "client/data/loaders/shop/LoaderBMStoreData.h"
#include "client/features/bmstore/BMPopupStoreContents.h"
#include "client/features/bmstore/UIPopupBMStoreBuy.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/net/NetworkManager.h"
#include "client/platform/PublisherPages.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Random.h"

namespace vanta {
namespace {

using Result = ePacketCommonResult;

void ReqEventPurchases() {
    NetworkManager::Instance().Send(CS_EventBMList());
}

const ContentsManager::Registered<BMStoreContents> bmStoreContents;
const EnterGame::Step askPasses(EnterGame::Passes, ReqEventPurchases);
const Renew::Step renewPasses(Renew::Passes, ReqEventPurchases);
const LeaveGame::Step clearCounts(LeaveGame::BMStore, [] {
    // Existing avoids creating the store merely to clear it.
    if (BMStoreContents* store = BMStoreContents::Existing()) store->ClearBMDataForChar();
});

// It can be bought even while the store is closed.
constexpr int AlwaysOpen = 12;
// The SalesDecision of the pop-up store's products.
constexpr int SoldByOffers = 2;
constexpr int MostAtOnce = 10;

Row<BMStoreData> FindProduct(int id) {
    return DataManager::Get<LoaderBMStoreData>().GetBMStoreData(id);
}

}

const PacketHandlers<BMStoreContents> BMStoreContents::Handlers = {
    &BMStoreContents::Process_SC_BM_Buy,
    &BMStoreContents::Process_SC_BM_BuyList,
    &BMStoreContents::Process_SC_CashItemStorageList,
    &BMStoreContents::Process_SC_PopFromCashItemStorage,
    &BMStoreContents::Process_SC_EventBMList,
};

void BMStoreContents::ReqBuy(int id, int amount) {
    Row<BMStoreData> product = FindProduct(id);
    if (!product || (id != AlwaysOpen && !UIManager::Instance().CheckOpen(eContentsType::BMStore))) return;
    if (!CheckPrice(*product, amount)) return;
    // A limit of 0 means none. With a limit of 5 and 3 bought, an amount of 2 passes and 3 is
    // refused; the sum is made in 64 bits so that a large amount cannot wrap around and pass.
    if (product->SalesLimit != 0 && int64_t{GetSalesCountForProduct(id)} + amount > product->SalesLimit) return;
    // The sale may end while the buying window is open, so it is checked again here, and
    // confirming the notice closes that window.
    if (IsSaleOver(*product, TroskUtil::ServerTime())) {
        return UIManager::Instance().ShowPopup(
            PopupOKParam::Localized("UI_Btn_Notice_Title", "UI_BMStore_Buy_End_Date", "UI_Btn_Confirm",
                                    [] { UIManager::Instance().CloseUI<UIPopupBMStoreBuy>(); }));
    }
    const InventoryManager& bag = InventoryManager::Instance();
    bool needsBag = product->SkipInventory <= BMStoreData::NeedsBag;
    if (needsBag && (bag.IsNoSlot(true) || bag.IsOverWeight(true))) return;
    // The mark is set only when a request really goes out. If the answer is a failure or never
    // comes, it stays, and the count is requested again before it is used as known.
    _unconfirmed.insert(id);
    NetworkManager::Instance().Send(CS_BM_Buy{id, amount});
}

bool BMStoreContents::CheckPrice(const BMStoreData& product, int amount) {
    // The price is widened before multiplying: 1,000,000 times 3,000 is 3,000,000,000, more than a
    // 32-bit int holds.
    int64_t price = int64_t{product.Price} * amount;
    if (UIUtil::CheckBalance(product.PriceType, price)) return true;
    UIManager& windows = UIManager::Instance();
    // A price type that is not among these three fails without a message.
    if (product.PriceType == ePriceType::Mileage) windows.ShowSystemMessageLocalized("UI_Trade_NoMileage");
    if (product.PriceType == ePriceType::Diamond) windows.ShowCashReqPopup(price);
    if (product.PriceType == ePriceType::Gold) windows.ShowGoldReqPopup();
    return false;
}

bool BMStoreContents::ReqSalesCountListForBMDatas(const Products& products) {
    // An empty list counts as known, so nothing is sent for it and the caller can go on at once.
    if (std::ranges::all_of(products, [this](Row<BMStoreData> product) { return IsCountKnown(*product); })) return true;
    ReqSalesCountList(products);
    return false;
}

bool BMStoreContents::IsCountKnown(const BMStoreData& product) const {
    // FindCount rules out counts whose reset time has passed, and _unconfirmed those that a
    // purchase may have changed; either one calls for a new request.
    return FindCount(product) && !_unconfirmed.contains(product.ID);
}

void BMStoreContents::ReqSalesCountList(const Products& products) {
    CS_BM_BuyList request;
    for (Row<BMStoreData> product : products) request.idList.push_back(product->ID);
    // If no reply comes in time, the listeners are told all the same. Otherwise a grid that Show
    // has emptied would stay empty.
    AwaitedReply reply =
        NetworkManager::Instance().SendPacketWithTimeoutDelegate(request, Guarded([this] { OnSalesCounts(); }));
    // Whoever waited for the first one may have given up.
    if (!reply.IsSent() && reply.IsAwaited()) OnSalesCounts();
}

const BMPacket* BMStoreContents::FindCount(const BMStoreData& product) const {
    // Counts expire when they are read, so nothing has to remove them at the reset: from that
    // moment on the product has no count until the server is asked again.
    return TroskUtil::ServerTime() < GetNextSaleTime(product) ? _salesCounts.Find(product.ID) : nullptr;
}

int BMStoreContents::GetSalesCountForProduct(int id) const {
    Row<BMStoreData> product = FindProduct(id);
    const BMPacket* count = product ? FindCount(*product) : nullptr;
    // 0 stands both for none bought and for a count that is not known, so callers who need the
    // difference must ask ReqSalesCountListForBMDatas first.
    return count ? count->buyCount : 0;
}

DateTime BMStoreContents::GetNextSaleTime(const BMStoreData& product) const {
    const BMPacket* count = _salesCounts.Find(product.ID);
    return count ? VantaCommon::GetPurchaseResetTime(count->lastRefreshDate, product.UpdateCycle) : DateTime::Max();
}

int BMStoreContents::GetMostToBuy(const BMStoreData& product) const {
    if (product.SalesLimit < 1) return MostAtOnce;
    // With a limit of 15 and 2 bought, 13 are left and the result is 10; with 5 of 5 bought it is
    // 0. The lower bound keeps a count above the limit from giving a negative amount.
    return std::clamp(product.SalesLimit - GetSalesCountForProduct(product.ID), 0, MostAtOnce);
}

bool BMStoreContents::IsSoldOut(const BMStoreData& product) const {
    return product.SalesLimit != 0 && GetSalesCountForProduct(product.ID) >= product.SalesLimit;
}

bool BMStoreContents::IsBelowLevel(const BMStoreData& product) {
    Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
    // Without a character there is no level to compare, so the product counts as out of reach.
    return !pc || pc->Level() < product.LimitLevel;
}

bool BMStoreContents::CheckForSale(const BMStoreData& product) const {
    UIManager& windows = UIManager::Instance();
    if (IsSoldOut(product)) {
        windows.ShowSystemMessageLocalized("UI_BMSTORE_SoldOut");
        return false;
    }
    if (IsBelowLevel(product)) {
        windows.ShowSystemMessage(Localization::Format("SystemMessage_BMSTORE_LimitLevel", product.LimitLevel));
        return false;
    }
    return true;
}

void BMStoreContents::ForceRefreshBMCatalogue(const BMStoreData& product) {
    const auto& table = DataManager::Get<LoaderBMStoreData>();
    // Either mark makes the product an offer. Then the counts of all open offers are requested,
    // and their arrival lets BMPopupStoreContents close the one that has sold out.
    bool isOffer = product.SalesDecision == SoldByOffers || table.GetAchievementIdByBMId(product.ID) != 0;
    if (isOffer) {
        return ReqSalesCountList(BMPopupStoreContents::Instance().GetValidProducts());
    }
    // The mark must come before OnBoughtElsewhere, or a listener that asks for the counts would
    // find the old one known and list the product with it.
    _unconfirmed.insert(product.ID);
    // A window that turns to its page requests the same, which is sent once.
    OnBoughtElsewhere(product);
    ReqSalesCountList(table.GetBMStoreDatas(product.StoreCategory, product.StoreSubCategory));
}

void BMStoreContents::ClearBMDataForChar() {
    // Event purchases and the storage list stay, as their own list packets clear and refill them.
    _salesCounts.Clear();
    _unconfirmed.clear();
}

void BMStoreContents::UpdateSalesCountData(const BMPacket& count) {
    _salesCounts.Set(count.bmStoreId, count);
    _unconfirmed.erase(count.bmStoreId);
}

bool BMStoreContents::HasEventData(int id) const {
    const BMPacket* purchase = _eventPurchases.Find(id);
    return purchase && purchase->buyCount > 0;
}

void BMStoreContents::UpdateEventData(const BMPacket& purchase) {
    auto pages = DataManager::Get<LoaderEventHubPage>().GetEventDatas();
    // Each successful purchase passes through here, so those of products that no event page names
    // are dropped. Process_SC_EventBMList enters its purchases without this test.
    if (!pages.First(&EventHubPageInfo::BMStoreID, purchase.bmStoreId)) return;
    _eventPurchases.Set(purchase.bmStoreId, purchase);
}

void BMStoreContents::ReqBMStorage() {
    NetworkManager::Instance().Send(CS_CashItemStorageList());
}

void BMStoreContents::ReqBMStorageRetrieve(int64_t idx) {
    InquireBMStorageRetrieve({idx});
}

void BMStoreContents::ReqBMStorageRetrieveAll() const {
    std::vector<int64_t> ids;
    // These are the entries of the last list received, so ReqBMStorage must have been answered
    // before, and what has come into the storage since is not included.
    for (const InstanceCashItemStorage& entry : _storage) ids.push_back(entry.idx);
    InquireBMStorageRetrieve(std::move(ids));
}

void BMStoreContents::InquireBMStorageRetrieve(std::vector<int64_t> ids) {
    // Nothing is sent until the player agrees. The ids move into the lambda because the answer
    // comes after this call has returned.
    UIManager::Instance().ShowPopup(PopupYesNoParam{
        .title = "UI_MainMenu_CashShop",
        .body = "UI_BMSTORE_SUBSCRIPTION_CONFIRM",
        .yes = "UI_Btn_Confirm",
        .no = "UI_Btn_Cancel",
        .onYes = [ids = std::move(ids)] { NetworkManager::Instance().Send(CS_PopFromCashItemStorage{ids}); }});
}

RowList<BMAdvertisementData> BMStoreContents::GetBMAdvertisementDataList(DateTime now) {
    RowList<BMAdvertisementData> adverts;
    for (const auto& [id, advert] : DataManager::Get<LoaderBMStoreData>().GetBMAdvertisementDatas()) {
        // A default EndDate stands for no end, so it must not be compared with the time. An advert
        // is over at the very moment of its EndDate, and shown only after its StartDate.
        bool isOver = advert->EndDate != DateTime() && advert->EndDate <= now;
        if (advert->StartDate < now && !isOver) adverts.push_back(advert);
    }
    return adverts;
}

Row<BMAdvertisementData> BMStoreContents::GetRandomBMAdvertisementData(DateTime now) {
    RowList<BMAdvertisementData> adverts = GetBMAdvertisementDataList(now);
    // Adverts without an end take no part in the draw, though GetBMAdvertisementDataList returns
    // them.
    std::erase_if(adverts, [](Row<BMAdvertisementData> advert) { return advert->EndDate == DateTime(); });
    return RowAt(adverts, Random::Shared().Below(static_cast<int>(adverts.size())));
}

void BMStoreContents::ShowProb() {
    Client::Instance().IsOpenEventPromotion = true;
    PublisherPages::ShowContents(PromotionCustomType::VIEW, "300073", "360367");
}

void BMStoreContents::ShowPolicy() {
    Client::Instance().IsOpenEventPromotion = true;
    PublisherPages::ShowContents(PromotionCustomType::VIEW, "300072", "360368");
}

void BMStoreContents::Process_SC_BM_Buy(const SC_BM_Buy& packet) {
    // A failed purchase keeps its mark in _unconfirmed, so the count is requested again next time.
    if (packet.result != Result::Success) return UIManager::Instance().ShowPacketResultMessage(packet.result);
    Row<BMStoreData> product = FindProduct(packet.bmInfo.bmStoreId);
    if (!product) return;
    UpdateSalesCountData(packet.bmInfo);
    UpdateEventData(packet.bmInfo);
    OnSalesCounts();
    OnBought(*product);
}

void BMStoreContents::Process_SC_BM_BuyList(const SC_BM_BuyList& packet) {
    if (packet.result == Result::Success) {
        for (const BMPacket& count : packet.buyList) UpdateSalesCountData(count);
        // The reply alone does not tell which products it leaves out, so the ids are taken from
        // the request that it answers.
        auto request = NetworkManager::Instance().Answered<CS_BM_BuyList>();
        if (request) SetUnnamedCounts(request->idList);
    }
    // This is raised after a failure too, so that whoever waits goes on with the counts there are.
    OnSalesCounts();
}

// The server need not name what nobody has bought.
void BMStoreContents::SetUnnamedCounts(const std::vector<int32_t>& requestedIds) {
    for (int id : requestedIds) {
        Row<BMStoreData> product = FindProduct(id);
        // If 1, 2 and 3 were requested and only 2 was named, 1 and 3 get a count of 0 unless they
        // still have a valid one. Dated now, it holds until the next reset; with no entry the
        // product would stay unknown and be requested each time.
        if (product && !FindCount(*product)) _salesCounts.Set(id, {id, 0, TroskUtil::ServerTime()});
        _unconfirmed.erase(id);
    }
}

void BMStoreContents::Process_SC_CashItemStorageList(const SC_CashItemStorageList& packet) {
    _storage.clear();
    for (const CashItemStoragePacket& entry : packet.cashItemStorageList) {
        // The product is null if the table lacks it, but the entry stays, since it is retrieved by
        // its idx.
        _storage.push_back({entry, FindProduct(entry.bmStoreId)});
    }
    OnStorage();
}

void BMStoreContents::Process_SC_PopFromCashItemStorage(const SC_PopFromCashItemStorage& packet) {
    UIManager::Instance().ShowPacketResultMessage(packet.result);
    // Entries are not removed from _storage on this side, so the list is requested anew, whatever
    // the result.
    ReqBMStorage();
}

void BMStoreContents::Process_SC_EventBMList(const SC_EventBMList& packet) {
    if (packet.result != Result::Success) return UIManager::Instance().ShowPacketResultMessage(packet.result);
    // The packet replaces the whole list, while a failure returns above and leaves the earlier
    // purchases in place.
    _eventPurchases.Clear();
    for (const BMPacket& purchase : packet.eventBMList) _eventPurchases.Set(purchase.bmStoreId, purchase);
}

}
