// What the client knows of the player's purchases in the cash store, and what it lets the player buy.

#include <climits>

#include "client/core/Client.h"
#include "client/core/util/ServerTime.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/shop/LoaderBMStoreData.h"
#include "client/features/bmstore/BMPopupStoreContents.h"
#include "client/features/bmstore/BMStoreContents.h"
#include "client/net/NetworkManager.h"
#include "client/protocol/Contents.h"
#include "engine/base/Lists.h"
#include "tests/client/Happened.h"
#include "tests/client/TableChanges.h"
#include "tests/client/features/inventory/BagWorld.h"

namespace vanta {
namespace {

using Result = ePacketCommonResult;
using Cycle = eUpdateCycle;
using Price = ePriceType;

// Plays the server to the store's client logic: a test writes a product's row into the client's
// table, tells it purchase counts, then checks which packets go out, which texts appear and which
// events are noted. Sell and SetCount set the scene; Buys and Asks make a request and report what
// was sent. A packet id put into Conditions().ignored gets no reply, so the test can answer with
// Tell itself or leave the client waiting. Reading Happened or TakeSent also empties it, so older
// entries must be taken before the step under test.
class BMStoreContentsTest : public BagWorld {
protected:
    BMStoreContentsTest() {
        Happened();
        _counts = Store().OnSalesCounts.Subscribe(Noting("counts"));
    }

    static constexpr int Product = 1;

    static BMStoreContents& Store() { return BMStoreContents::Instance(); }
    // The client's table says so of the product, until the test ends.
    const BMStoreData& Sell(BMStoreData product) {
        // Product 1 has to exist in the client's table already. Set writes into that same row, so
        // the returned reference shows the new values.
        const BMStoreData& row = *DataManager::Get<LoaderBMStoreData>().GetBMStoreData(Product);
        // Callers leave the ID out; without this line the row would no longer carry the number it
        // is found by.
        product.ID = Product;
        tables.Set(row, product);
        return row;
    }
    void SetCount(int count, DateTime refreshed = TroskUtil::ServerTime()) {
        Tell(SC_BM_BuyList{Result::Success, {{Product, count, refreshed}}});
    }
    // Whether that has sent a purchase.
    bool Buys(int amount, int id = Product) {
        Store().ReqBuy(id, amount);
        Me().Wait(0.1);
        return !TakeSent<CS_BM_Buy>().empty();
    }
    // The ids whose counts were requested to show these.
    std::vector<int32_t> Asks(const BMStoreContents::Products& products) {
        TakeSent<CS_BM_BuyList>();
        bool isKnown = Store().ReqSalesCountListForBMDatas(products);
        Me().Wait(0.1);
        std::vector<CS_BM_BuyList> sent = TakeSent<CS_BM_BuyList>();
        // Known counts must send nothing, unknown ones exactly one packet, however many products
        // are passed.
        EXPECT_EQ(sent.size(), isKnown ? 0u : 1u);
        return sent.empty() ? std::vector<int32_t>() : sent[0].idList;
    }

    TableChanges tables;

private:
    Subscription _counts;
};

TEST_F(BMStoreContentsTest, APurchaseIsCheckedBeforeItIsSent) {
    Conditions().ignored = {ePacketId::CS_BM_Buy};
    Client::Account().SetGold(100, eItemFromType::None);
    // Diamond prices are paid from this balance: 2 x 500 spends exactly the 1000 and goes through,
    // 3 x 500 does not. Price type Cash is held against no balance, as the case of INT_MAX x
    // INT_MAX shows.
    Client::Account().SetCash(1000);
    Client::Account().SetMileage(10);
    // Under a limit of 5 two more fit (3 + 2), three do not (3 + 3 = 6). With a limit of INT_MAX
    // the sum 3 + INT_MAX exceeds an int, and a wrapped, negative sum would pass as below the
    // limit.
    SetCount(3);
    DateTime now = TroskUtil::ServerTime();
    const struct {
        BMStoreData product;
        int amount;
        bool isSent;
        // Null means that no text is checked, not that none may appear.
        const char* message;
    } cases[] = {
        {{.PriceType = Price::Diamond, .Price = 500}, 2, true, nullptr},
        {{.PriceType = Price::Diamond, .Price = 500}, 3, false, "PVPAchive_CurrencyLack_PopUp_Title"},
        // In 32 bits that is 0.
        {{.PriceType = Price::Diamond, .Price = 1 << 16}, 1 << 16, false, "PVPAchive_CurrencyLack_PopUp_Title"},
        {{.PriceType = Price::Gold, .Price = 101}, 1, false, "SystemMessage_311"},
        {{.PriceType = Price::Mileage, .Price = 5}, 3, false, "UI_Trade_NoMileage"},
        {{.PriceType = Price::BattlePoint, .Price = 1}, 1, false, nullptr},
        {{.PriceType = Price::Cash, .Price = INT_MAX}, INT_MAX, true, nullptr},
        {{.PriceType = Price::Cash, .SalesLimit = 5}, 2, true, nullptr},
        {{.PriceType = Price::Cash, .SalesLimit = 5}, 3, false, nullptr},
        {{.PriceType = Price::Cash, .SalesLimit = INT_MAX}, INT_MAX, false, nullptr},
        {{.PriceType = Price::Cash, .EndDate = now + TimeSpan::FromMinutes(5)}, 1, true, nullptr},
        {{.PriceType = Price::Cash, .EndDate = now - TimeSpan::FromMinutes(5)}, 1, false, "UI_BMStore_Buy_End_Date"},
    };
    for (const auto& [product, amount, isSent, message] : cases) {
        SCOPED_TRACE(Format("{0} x {1} for {2}", amount, product.Price, product.PriceType));
        Sell(product);
        EXPECT_EQ(Buys(amount), isSent);
        if (message) AwaitText(message);
        UIManager::Instance().ClosePopupUI();
    }
    EXPECT_FALSE(Buys(1, 999999)) << "a product without a row";
    GiveUpReplies();

    // Fills the bag, so the purchase goes through just when the product's SkipInventory is 1.
    Give(111, Bag().GetEmptySlotCount());
    for (int skips : {0, 1}) {
        Sell({.SkipInventory = skips, .PriceType = Price::Cash});
        EXPECT_EQ(Buys(1), skips == 1);
    }
    Tell(SC_BlockContentsNotify{{{eContentsType::BMStore, Client::Account().ServerGroupId(), true}}});
    EXPECT_FALSE(Buys(1));
    AwaitText("UIPK_BlockContents");
    EXPECT_TRUE(Buys(1, 12)) << "the tutorial needs it";
}

// A count of 5 out of 5 is told at one time and judged at another. A day ends at midnight: from
// 23:59 to 00:01 is already a new one. A week runs from the day of the count, not from a weekday:
// seven days later (3 to 10 March) it still holds, on the eighth it is over. A month also runs
// from that day and is cut to a shorter month: 31 January holds on 28 February and is over on 1
// March.
TEST_F(BMStoreContentsTest, CountsAreAskedAgainWhenTheLimitHasBegunAnew) {
    Conditions().ignored = {ePacketId::CS_BM_BuyList};
    const BMStoreData other{.ID = 2};
    const struct {
        Cycle cycle;
        DateTime counted;
        DateTime now;
        bool isKnown;
    } cases[] = {
        {Cycle::Daily, {2026, 3, 10, 0, 1}, {2026, 3, 10, 23, 58}, true},
        {Cycle::Daily, {2026, 3, 10, 23, 59}, {2026, 3, 11, 0, 1}, false},
        {Cycle::Daily, {2026, 3, 31}, {2026, 4, 1}, false},
        {Cycle::Weekly, {2026, 3, 3}, {2026, 3, 10}, true},
        {Cycle::Weekly, {2026, 3, 3}, {2026, 3, 11}, false},
        {Cycle::Weekly, {2026, 3, 28}, {2026, 4, 4}, true},
        {Cycle::Weekly, {2026, 3, 28}, {2026, 4, 5}, false},
        {Cycle::Monthly, {2026, 1, 31}, {2026, 2, 28}, true},
        {Cycle::Monthly, {2026, 1, 31}, {2026, 3, 1}, false},
        {Cycle::Monthly, {2025, 12, 15}, {2026, 1, 16}, false},
        {Cycle::None, {2020, 1, 1}, {2026, 1, 1}, true},
    };
    for (const auto& [cycle, counted, now, isKnown] : cases) {
        SCOPED_TRACE(Format("{0} {1} {2}", cycle, counted, now));
        const BMStoreData& product =
            Sell({.LimitUnit = eLimitUnit::AccountLimit, .SalesLimit = 5, .UpdateCycle = cycle});
        TroskUtil::SetServerTime(counted);
        Tell(SC_BM_BuyList{Result::Success, {{Product, 5, counted}, {other.ID, 0, counted}}});
        EXPECT_TRUE(Store().IsSoldOut(product));
        TroskUtil::SetServerTime(now);
        EXPECT_EQ(Store().IsSoldOut(product), isKnown);
        // One outdated count is enough to request the whole list, the other product included, in
        // the order passed.
        EXPECT_EQ(Asks({&other, &product}), isKnown ? std::vector<int32_t>() : std::vector({other.ID, Product}));
    }
}

TEST_F(BMStoreContentsTest, WhatIsNotAnsweredStaysUnknown) {
    const BMStoreData& product = Sell({.LimitUnit = eLimitUnit::AccountLimit, .SalesLimit = 5});
    Store().ClearBMDataForChar();
    Conditions().ignored = {ePacketId::CS_BM_BuyList};
    EXPECT_EQ(Asks({&product}).size(), 1u);
    // A failed reply is announced to listeners, but its count is not taken over, so the next look
    // asks again.
    Tell(SC_BM_BuyList{Result::InternalError, {{Product, 5}}});
    EXPECT_EQ(Happened(), "counts");
    EXPECT_EQ(Asks({&product}).size(), 1u);
    // Long enough for the client to give up on the request, which is announced just like a reply.
    Me().Wait(10);
    EXPECT_EQ(Happened(), "counts") << "no reply has come";
    EXPECT_FALSE(Store().IsSoldOut(product));
    GiveUpReplies();
    EXPECT_EQ(Asks({&product}).size(), 1u);
    // A successful reply without entries settles the product that was asked about: its count is
    // now known to be zero.
    Tell(SC_BM_BuyList{Result::Success});
    EXPECT_TRUE(Asks({&product}).empty()) << "nobody has bought it yet";
    SetCount(5);
    EXPECT_TRUE(Asks({&product}).empty());
    EXPECT_TRUE(Store().IsSoldOut(product));
}

TEST_F(BMStoreContentsTest, AfterAPurchaseTheServersCountsAndBalanceAreShown) {
    const BMStoreData& product =
        Sell({.PriceType = Price::Cash, .LimitUnit = eLimitUnit::AccountLimit, .SalesLimit = 5});
    auto bought = Store().OnBought.Subscribe([](const BMStoreData& row) { Note(Format("bought:{0}", row.ID)); });
    SetCount(1);
    Happened();

    Conditions().ignored = {ePacketId::CS_BM_Buy};
    EXPECT_TRUE(Buys(1));
    // The count shown afterwards is the 2 from this reply. Counts are announced before the
    // purchase, so a listener to OnBought can read the new one.
    Tell(SC_BM_Buy{Result::Success, {Product, 2, TroskUtil::ServerTime()}});
    EXPECT_EQ(Happened(), "counts bought:1");
    EXPECT_EQ(Store().GetSalesCountForProduct(Product), 2);
    EXPECT_FALSE(Store().HasEventData(Product)) << "no event sells it";
    EXPECT_TRUE(Asks({&product}).empty());

    EXPECT_TRUE(Buys(1));
    // A refusal for the limit notes no event, yet the count known so far is dropped, so the
    // product is asked about again.
    Tell(SC_BM_Buy{Result::OverBMSalesLimit, {}});
    EXPECT_EQ(Happened(), "");
    EXPECT_EQ(Asks({&product}).size(), 1u) << "the server knows of more purchases";
    Me().Wait(0.2);

    // The server sells it, but the reply is lost.
    EXPECT_TRUE(Buys(1));
    demo::HouseholdRecord& household = ServerPlayer().Household();
    // Written straight into the server's records, because the ignored packet changes nothing
    // there: five purchases and a balance of 77.
    household.storePurchases.Set(Product, {.count = 5, .begun = TroskUtil::ServerTime()});
    household.purse.Set(eItemType::Dia, 77);
    Reconnect();
    EXPECT_EQ(Client::Account().Currency().Cash, 77);
    ExpectTheServersBag();
    EXPECT_TRUE(Buys(1, 2));
    EXPECT_EQ(Asks({&product}).size(), 1u) << "another purchase does not make it known";
    Me().Wait(0.2);
    EXPECT_TRUE(Store().IsSoldOut(product));
}

TEST_F(BMStoreContentsTest, TheStorageIsListedAnewWhateverBecomesOfIt) {
    Conditions().ignored = {ePacketId::CS_CashItemStorageList, ePacketId::CS_PopFromCashItemStorage};
    auto listed = Store().OnStorage.Subscribe(Noting("storage"));
    Tell(SC_CashItemStorageList{{{11, Product}, {12, 999999}}});
    EXPECT_EQ(Happened(), "storage");
    ASSERT_EQ(Store().GetBMStorageData().size(), 2u);
    EXPECT_EQ(Store().GetBMStorageData()[0].bmData->ID, Product);
    // An entry whose product has no row is kept with a null bmData, so users of the list must
    // check it.
    EXPECT_FALSE(Store().GetBMStorageData()[1].bmData);

    Store().ReqBMStorageRetrieveAll();
    Me().Push("btn_no");
    EXPECT_TRUE(TakeSent<CS_PopFromCashItemStorage>().empty());
    Store().ReqBMStorageRetrieveAll();
    Me().Push("btn_yes");
    std::vector<CS_PopFromCashItemStorage> sent = TakeSent<CS_PopFromCashItemStorage>();
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(sent[0].idxList, std::vector<int64_t>({11, 12}));
    Tell(SC_PopFromCashItemStorage{Result::InvalidCashItemStorage, {}});
    AwaitText("UIPK_InvalidCashItemStorage");
    EXPECT_EQ(TakeSent<CS_CashItemStorageList>().size(), 1u);

    // Another character finds the household's storage, but counts of its own.
    SetCount(5);
    Store().ClearBMDataForChar();
    EXPECT_EQ(Store().GetBMStorageData().size(), 2u);
    EXPECT_EQ(Store().GetSalesCountForProduct(Product), 0);
}

TEST_F(BMStoreContentsTest, EventPurchasesAreReplacedAsAWhole) {
    Tell(SC_EventBMList{Result::Success, {{1, 1}, {2, 0}}});
    EXPECT_TRUE(Store().HasEventData(1));
    EXPECT_FALSE(Store().HasEventData(2));
    Tell(SC_EventBMList{Result::InternalError, {}});
    EXPECT_TRUE(Store().HasEventData(1));
    Tell(SC_EventBMList{Result::Success, {}});
    EXPECT_FALSE(Store().HasEventData(1));
    constexpr int SoldByEvent = 28;
    // A purchase adds to the event data by itself when an event sells the product.
    Tell(SC_BM_Buy{Result::Success, {SoldByEvent, 1}});
    EXPECT_TRUE(Store().HasEventData(SoldByEvent));
}

TEST_F(BMStoreContentsTest, APurchaseMadeElsewhereCountsItsPageAnew) {
    const auto& table = DataManager::Get<LoaderBMStoreData>();
    // One product stands for its whole page: the request must name the page's products in the
    // table's order. If nothing was sent, at(0) throws.
    auto countedFor = [this](const BMStoreData& product) {
        TakeSent<CS_BM_BuyList>();
        Store().ForceRefreshBMCatalogue(product);
        Me().Wait(0.1);
        return TakeSent<CS_BM_BuyList>().at(0).idList;
    };
    std::vector<int32_t> page;
    for (Row<BMStoreData> product : table.GetBMStoreDatas(eStoreCategory::Mileage, eStoreSubCategory::Material)) {
        page.push_back(product->ID);
    }
    EXPECT_FALSE(page.empty());
    EXPECT_EQ(countedFor(*table.GetBMStoreData(page.back())), page);

    BMPopupStoreContents::Instance().OnAchievementComplete(
        {600002, 1, eAchievementState::Completed, TroskUtil::ServerTime()}, false);
    std::vector<int32_t> offered;
    for (Row<PopUpStoreData> offer : BMPopupStoreContents::Instance().GetValidData()) {
        offered.push_back(offer->BMStoreID);
    }
    EXPECT_FALSE(offered.empty());
    // With SalesDecision 2 the product's page is the popup offers valid at the moment, not its
    // category.
    EXPECT_EQ(countedFor(Sell({.SalesDecision = 2})), offered);
}

TEST_F(BMStoreContentsTest, AdvertsRunFromTheirStartToTheirEnd) {
    Row<BMAdvertisementData> row = DataManager::Get<LoaderBMStoreData>().GetBMAdvertisementDatas().begin()->second;
    auto runsIn = [row](int year) { return Contains(BMStoreContents::GetBMAdvertisementDataList({year, 6, 1}), row); };
    tables.Set(row->StartDate, {2036, 1, 1});
    tables.Set(row->EndDate, {2037, 1, 1});
    EXPECT_FALSE(runsIn(2035));
    EXPECT_TRUE(runsIn(2036));
    // The random choice considers running adverts that have an end; this is the single one, so the
    // result is certain.
    EXPECT_EQ(BMStoreContents::GetRandomBMAdvertisementData({2036, 6, 1}), row) << "no other one has an end";
    EXPECT_FALSE(runsIn(2037));
    // A default DateTime means no end: the advert keeps running, but the random choice passes over
    // it and finds none.
    tables.Set(row->EndDate, DateTime());
    EXPECT_TRUE(runsIn(2037));
    EXPECT_FALSE(BMStoreContents::GetRandomBMAdvertisementData({2037, 6, 1}));
}

}
}
