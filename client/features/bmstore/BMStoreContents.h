#pragma once

#include <cstdint>
#include <set>
#include <vector>

#include "client/core/ContentsBase.h"
#include "client/data/Row.h"
#include "client/data/records/CashStore.h"
#include "client/net/PacketHandlers.h"
#include "client/protocol/CashStore.h"
#include "engine/base/Event.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

// A bought product that waits to be taken into the bag.
struct InstanceCashItemStorage : CashItemStoragePacket {
    // Null for a product that the table lacks.
    Row<BMStoreData> bmData;

    int64_t ListKey() const { return idx; }
};

// What the server knows of the player's purchases in the cash store: how often a product has been bought since its
// limit began anew, and what waits in the storage. The products themselves are in LoaderBMStoreData.
class BMStoreContents : public ContentsBase<BMStoreContents> {
public:
    using Products = RowList<BMStoreData>;

    static constexpr ContentsType Type = ContentsType::BMStore;
    static const PacketHandlers<BMStoreContents> Handlers;
    // In days: how long a purchase may be withdrawn.
    static constexpr int SUBSCRIBE_WITHDRAW_DAYS = 7;

    // Sales counts have arrived, or do not come: views show what is known.
    Event<> OnSalesCounts;
    Event<const BMStoreData&> OnBought;
    // Not by ReqBuy.
    Event<const BMStoreData&> OnBoughtElsewhere;
    Event<> OnStorage;

    // Requests a purchase, unless the player cannot pay, the sale is over, or the bag is full; a message says so.
    // Beyond the sales limit nothing happens.
    void ReqBuy(int id, int amount);

    // True if the counts of these are known. Else they are requested, and OnSalesCounts follows.
    bool ReqSalesCountListForBMDatas(const Products& products);
    // Not while it may have been bought since it was counted.
    bool IsCountKnown(const BMStoreData& product) const;
    int GetSalesCountForProduct(int id) const;
    // When the server begins anew to count how often it has been bought; the largest date if never.
    DateTime GetNextSaleTime(const BMStoreData& product) const;
    // The most of it that the player can still buy at once; without a limit that is 10.
    int GetMostToBuy(const BMStoreData& product) const;
    bool IsSoldOut(const BMStoreData& product) const;
    static bool IsBelowLevel(const BMStoreData& product);
    // False, with a message, if it is sold out or the character's level is too low.
    bool CheckForSale(const BMStoreData& product) const;
    // For a product whose purchase has been completed elsewhere: its page is counted anew, and shown.
    void ForceRefreshBMCatalogue(const BMStoreData& product);

    // A product of an event, such as a pass, has been bought.
    bool HasEventData(int id) const;

    const std::vector<InstanceCashItemStorage>& GetBMStorageData() const { return _storage; }
    void ReqBMStorage();
    // These ask the player first.
    static void ReqBMStorageRetrieve(int64_t idx);
    void ReqBMStorageRetrieveAll() const;

    // Those that run at that time.
    static RowList<BMAdvertisementData> GetBMAdvertisementDataList(DateTime now);
    // One of those that also have an end, or null.
    static Row<BMAdvertisementData> GetRandomBMAdvertisementData(DateTime now);

    // The publisher's pages about chances and about purchases.
    static void ShowProb();
    static void ShowPolicy();

    // The game is left.
    void ClearBMDataForChar();

private:
    static void InquireBMStorageRetrieve(std::vector<int64_t> ids);
    void ReqSalesCountList(const Products& products);
    // Null if it is not known, or begins anew.
    const BMPacket* FindCount(const BMStoreData& product) const;
    static bool CheckPrice(const BMStoreData& product, int amount);
    void UpdateSalesCountData(const BMPacket& count);
    void SetUnnamedCounts(const std::vector<int32_t>& requestedIds);
    void UpdateEventData(const BMPacket& purchase);
    void Process_SC_BM_Buy(const SC_BM_Buy& packet);
    void Process_SC_BM_BuyList(const SC_BM_BuyList& packet);
    void Process_SC_CashItemStorageList(const SC_CashItemStorageList& packet);
    void Process_SC_PopFromCashItemStorage(const SC_PopFromCashItemStorage& packet);
    void Process_SC_EventBMList(const SC_EventBMList& packet);

    // By product.
    OrderedMap<int, BMPacket> _salesCounts;
    OrderedMap<int, BMPacket> _eventPurchases;
    std::vector<InstanceCashItemStorage> _storage;
    // Products that may have been bought since they were counted.
    std::set<int> _unconfirmed;
};

}
