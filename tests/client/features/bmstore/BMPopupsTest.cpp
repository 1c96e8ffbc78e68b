// The popups of the cash store: purchases, contents, adverts, and the offers of the pop-up store.

#include "client/core/Client.h"
#include "client/core/item/ItemUtil.h"
#include "client/core/text/Localization.h"
#include "client/core/util/ServerTime.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/shop/LoaderBMStoreData.h"
#include "client/features/bmstore/BMPopupStoreContents.h"
#include "client/features/bmstore/BMStoreContents.h"
#include "client/features/bmstore/UICardBMPackage.h"
#include "client/features/bmstore/UIPopupBMAdvert.h"
#include "client/features/bmstore/UIPopupBMPopupStore.h"
#include "client/features/bmstore/UIPopupBMProductDetail.h"
#include "client/features/bmstore/UIPopupBMProductSummary.h"
#include "client/features/bmstore/UIPopupBMStoreBuy.h"
#include "client/features/bmstore/UIWindowBMStore.h"
#include "client/features/inventory/detail/UIPopupItemDetail.h"
#include "client/features/tutorial/LockTutorials.h"
#include "client/net/NetworkManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "tests/client/features/bmstore/StoreWorld.h"

namespace vanta {
namespace {

// Opens the popups of the cash store on products that each test makes up, presses their buttons
// and checks the texts, the requests sent and which popups remain. Product builds a table row,
// Sell puts such rows on sale, and Open shows the purchase popup for the one with the default id.
// How much can be bought depends on counts from the server, which tests send themselves or pass on
// with CountPurchases. Earn completes an achievement and so opens an offer of the pop-up store.
// Where the server must not answer, its replies are switched off through Conditions.
class BMPopupsTest : public StoreWorld {
protected:
    static constexpr int32_t Id = 1;

    // A limit of 0 stands for a product without a limit. Any positive one counts for the whole
    // account.
    static BMStoreData Product(ePriceType priceType, int32_t price, int32_t limit = 0, int32_t id = Id) {
        return {.ID = id,
                .PackageName = "BM_Starter",
                .PackageSimple = "BM_Starter_Simple",
                .PackageDetails = "BM_Starter_Simple",
                .RewardConfirmID = 70001,
                .Icon = 1401,
                .SalesDecision = 1,
                .StoreCategory = eStoreCategory::Package,
                .StoreSubCategory = eStoreSubCategory::Starter,
                .PriceType = priceType,
                .Price = price,
                .LimitUnit = limit > 0 ? eLimitUnit::AccountLimit : eLimitUnit::None,
                .SalesLimit = limit};
    }
    // Holds only for a product that Sell has put into the tables, as the result of the lookup is
    // dereferenced at once.
    static const BMStoreData& Row(int32_t id = Id) { return *DataManager::Get<LoaderBMStoreData>().GetBMStoreData(id); }

    // The product must keep the default id, because Row looks up that one.
    void Open(const BMStoreData& product) {
        Sell({product});
        UIPopupBMStoreBuy::Open(Row());
        Me().Wait(0.3);
    }
    static bool CanPush(const std::string& key) {
        return SceneObject::FindActive(key)->Get<Button>()->IsInteractable();
    }

    // The price and what the player has, which is marked if it is too little.
    static std::string Prices() {
        // Gives "20,000,000,000 of 19,000,000,000!" when the player has too little. The mark comes
        // from the color of the balance, not from comparing the numbers.
        Ref<Label> balance = SceneObject::FindActive("txt_balanceValue")->Get<Label>();
        bool isShort = balance->GetColor() == UIUtil::GetImpossibleColor();
        return TextOf("txt_priceValue") + " of " + balance->Text() + (isShort ? "!" : "");
    }
    template <class T>
    static bool IsOpen() {
        return static_cast<bool>(UIManager::Instance().GetActiveUI<T>());
    }

    // Opens its offer.
    void Earn(int achievementId) {
        // The achievement is first under way and then completed within one message, so the client
        // sees the change that counts as news.
        Tell(SC_AchievementAction{Result::Success,
                                  {{achievementId, 0, eAchievementState::Proceeding},
                                   {achievementId, 1, eAchievementState::Completed, TroskUtil::ServerTime()}}});
        Me().Wait(0.3);
        // A pause on either side lets the client work through the achievement first and the counts
        // afterwards.
        CountPurchases();
        Me().Wait(0.3);
    }
};

TEST_F(BMPopupsTest, TheAmountStaysWithinWhatIsLeftToBuy) {
    struct Case {
        int32_t limit;
        int32_t bought;
        std::vector<std::string> presses;
        std::string amount;
        bool canAdd;
    };
    // The amount starts at 1 and ends at 10 or at what is left, whichever is less. With 20 allowed
    // and 5 bought, 15 are left and 10 is the end, while with 17 bought it is 3. With nothing left
    // it still reads 1, but cannot grow.
    for (const Case& that : std::vector<Case>{
             {0, 0, {"btn_add5"}, "6", true},
             {0, 0, {"btn_add10"}, "10", false},
             {0, 0, {"btn_add5", "btn_minus", "btn_plus", "btn_plus"}, "7", true},
             {0, 0, {"btn_add10", "btn_least"}, "1", true},
             {5, 3, {"btn_add10"}, "2", false},
             {20, 5, {"btn_add10"}, "10", false},
             {20, 17, {"btn_add10"}, "3", false},
             {5, 5, {}, "1", false},
         }) {
        // The count is sent before the popup opens, so the popup starts with it. Counts that come
        // later have a test of their own.
        Tell(SC_BM_BuyList{Result::Success, {{Id, that.bought, TroskUtil::ServerTime()}}});
        Open(Product(ePriceType::Gold, 10, that.limit));
        for (const std::string& key : that.presses) Me().Push(key);
        EXPECT_EQ(TextOf("txt_howMany"), that.amount) << that.limit << " with " << that.bought << " bought";
        EXPECT_EQ(CanPush("btn_plus"), that.canAdd);
        EXPECT_EQ(CanPush("btn_add10"), that.canAdd);
        // 1 is the least in every case, even when nothing can be bought.
        EXPECT_EQ(CanPush("btn_minus"), that.amount != "1");
        // Closes the popup, so that the next case begins at 1 again.
        Me().Push("btn_no");
    }
}

TEST_F(BMPopupsTest, ThePriceIsThatOfAll) {
    Client::Account().SetGold(25'000'000'000, eItemFromType::None);
    // Ten of these cost 20,000,000,000, which does not fit into the 32 bits of a single price. The
    // sum has to be worked out in 64.
    Open(Product(ePriceType::Gold, 2'000'000'000));
    EXPECT_EQ(Prices(), "2,000,000,000 of 25,000,000,000");
    Me().Push("btn_add10");
    EXPECT_EQ(Prices(), "20,000,000,000 of 25,000,000,000");
    Client::Account().SetGold(19'000'000'000, eItemFromType::None);
    // The balance changed while the popup was open, and both its text and its mark follow without
    // a press.
    EXPECT_EQ(Prices(), "20,000,000,000 of 19,000,000,000!");
    Me().Push("btn_minus");
    // Nine cost 18,000,000,000, which the player can pay again, so the mark goes away.
    EXPECT_EQ(Prices(), "18,000,000,000 of 19,000,000,000");
}

TEST_F(BMPopupsTest, WhatIsPaidOutsideOfTheGameIsBoughtOneByOne) {
    Open(Product(ePriceType::Cash, 5000));
    // Such a price has a label of its own, and there is no balance beside it, since the game does
    // not know what the player has.
    EXPECT_EQ(TextOf("txt_priceValueReal"), "5,000");
    EXPECT_FALSE(Newcomer::Sees("txt_balanceValue"));
    for (const char* key : {"btn_minus", "btn_plus", "btn_add5", "btn_add10", "btn_least"}) EXPECT_FALSE(CanPush(key));
    Me().Push("btn_howMany");
    EXPECT_FALSE(Newcomer::Sees("btn_num1")) << "there is no number to choose";
    Me().Push("btn_yes");
    ASSERT_EQ(TakeSent<CS_BM_Buy>().size(), 1u);
}

TEST_F(BMPopupsTest, APurchaseClosesItOnceItHasSucceeded) {
    // This is the balance that a price in diamonds is paid from. A product with ePriceType::Cash
    // shows none at all.
    Client::Account().SetCash(10'000);
    Open(Product(ePriceType::Diamond, 100, 3));
    Me().Push("btn_howMany");
    // Types 99, which is cut down to the limit of 3, and so to a price of 300.
    for (const char* key : {"btn_num9", "btn_num9", "btn_ok"}) Me().Push(key);
    EXPECT_EQ(Prices(), "300 of 10,000") << "the pad takes no more than can be bought";
    Me().Push("btn_yes");
    std::vector<CS_BM_Buy> sent = TakeSent<CS_BM_Buy>();
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(sent[0].BMId, Id);
    EXPECT_EQ(sent[0].count, 3);
    // A refusal keeps the popup and the chosen amount, so the player can try again.
    Tell(SC_BM_Buy{.result = Result::OverBMSalesLimit});
    EXPECT_TRUE(IsOpen<UIPopupBMStoreBuy>());
    EXPECT_EQ(TextOf("txt_howMany"), "3");
    Bought(Id);
    EXPECT_FALSE(IsOpen<UIPopupBMStoreBuy>());
}

TEST_F(BMPopupsTest, ACountThatArrivesLateHolds) {
    Open(Product(ePriceType::Gold, 10, 5));
    // Eleven would be too many, so the amount stops at the limit of 5.
    Me().Push("btn_add10");
    // The first one is that of another product.
    for (auto [id, count, amount] : {std::tuple{Id + 1, 5, "5"}, {Id, 3, "2"}, {Id, 5, "1"}}) {
        Tell(SC_BM_BuyList{Result::Success, {{id, count, TroskUtil::ServerTime()}}});
        EXPECT_EQ(TextOf("txt_howMany"), amount);
    }
    // The button can still be pressed with nothing left. It answers with a message and sends no
    // request.
    Me().Push("btn_yes");
    AwaitText("UI_BMSTORE_SoldOut");
    EXPECT_TRUE(TakeSent<CS_BM_Buy>().empty());
}

TEST_F(BMPopupsTest, TheDetailsOfAProductGiveWayToEachOther) {
    Open(Product(ePriceType::Gold, 10));
    Me().Push("btn_detail");
    // 70001 is the RewardConfirmID that Product sets, so the popup has to show a card for each
    // item of that reward.
    EXPECT_EQ(SceneObject::FindActive("rect_package")->FindAll<UICardBMPackage>().size(),
              ItemUtil::GetRewardItems(70001).size());
    // Not the button pressed above: the keys differ in the case of one letter. That one opened the
    // contents of the product, this one the details of an item.
    Me().Push("btn_Detail");
    EXPECT_TRUE(IsOpen<UIPopupItemDetail>());
    // The summary replaces both popups that are open by now, the contents and the item.
    Me().Push("btn_textSummarize");
    EXPECT_FALSE(IsOpen<UIPopupItemDetail>());
    EXPECT_FALSE(IsOpen<UIPopupBMProductDetail>());
    EXPECT_TRUE(IsOpen<UIPopupBMProductSummary>());
    EXPECT_EQ(TextOf("txt_summary"), Localization::Get("BM_Starter_Simple"));
    UIManager::Instance().CloseUI<UIPopupBMStoreBuy>();
    Me().Wait(0.1);
    EXPECT_FALSE(IsOpen<UIPopupBMProductSummary>()) << "it goes with the purchase that it is about";
}

TEST_F(BMPopupsTest, TheAdvertsAreHiddenForTheDay) {
    Sell({Product(ePriceType::Gold, 10)});
    const BMAdvertisementData adverts[] = {
        {.ID = 1, .ImageOnly = true, .BMStoreID = Id, .BMAdvertisementImage_KR = 9501},
        {.ID = 2, .BMStoreID = Id, .BMAdvertisementImage_KR = 9502},
        {.ID = 3, .ImageOnly = true, .BMStoreID = 999, .BMAdvertisementImage_KR = 9503}};
    // This advert is not marked as ImageOnly, and without another one beside it the popup does not
    // appear.
    UIPopupBMAdvert::Open({&adverts[1]});
    Me().Wait(0.5);
    EXPECT_FALSE(IsOpen<UIPopupBMAdvert>()) << "there is no picture to show";
    UIPopupBMAdvert::Open({&adverts[0], &adverts[1], &adverts[2]});
    Me().Wait(0.5);
    // Only the advert without ImageOnly is left out. The third gets its card although product 999
    // is not on sale.
    EXPECT_EQ(SceneObject::FindActive("rect_AdvertBanner")->FindAll<UICardBMAdvert_Image>().size(), 2u);

    EXPECT_FALSE(UIPopupBMAdvert::IsHiddenToday());
    Me().Push("toggle_NotToday");
    EXPECT_TRUE(UIPopupBMAdvert::IsHiddenToday());
    Me().Push("toggle_NotToday");
    EXPECT_FALSE(UIPopupBMAdvert::IsHiddenToday());
    Me().Push("toggle_NotToday");
    std::optional<lobbyCharacterInfo> me = Client::Account().CurrentSelectLobbyCharacter(), other = me;
    // Raises the id in a copy of the character, which makes it another one in that respect alone.
    ++other->charProfile.charId;
    Client::Account().SetSelectCharacter(other);
    EXPECT_FALSE(UIPopupBMAdvert::IsHiddenToday()) << "another character of the account";
    // The choice was kept under the first character and holds again as soon as that one is back.
    Client::Account().SetSelectCharacter(me);
    EXPECT_TRUE(UIPopupBMAdvert::IsHiddenToday());
    // A day later the choice has lapsed without being taken back.
    TroskUtil::SetServerTime(TroskUtil::ServerTime() + TimeSpan::FromDays(1));
    EXPECT_FALSE(UIPopupBMAdvert::IsHiddenToday());

    Me().Push("btn_advert");
    EXPECT_FALSE(IsOpen<UIPopupBMAdvert>()) << "it belongs to the store, which is not open";
}

TEST_F(BMPopupsTest, TheAdvertsComeAndGoWithTheStore) {
    // Tells whether the adverts came up. The wait is a parameter so that the store can also be
    // closed before they do.
    auto open = [this](double wait = 0.5) {
        UIManager::Instance().ShowUI<UIWindowBMStore>();
        Me().Wait(wait);
        CountPurchases();
        return IsOpen<UIPopupBMAdvert>();
    };
    auto close = [this] {
        UIManager::Instance().CloseUI<UIWindowBMStore>();
        // A full second, so that adverts which finish loading late would be seen.
        Me().Wait(1);
        return !IsOpen<UIPopupBMAdvert>();
    };
    EXPECT_TRUE(open());
    EXPECT_TRUE(close());
    // Closes the store after 0 to 5 frames, at most 5/60 of a second, to catch the loading at
    // different points.
    for (int frame = 0; frame < 6; ++frame) {
        // The result is left aside, as the adverts may or may not be there so early.
        open(frame / 60.0);
        EXPECT_TRUE(close()) << "they were still loading";
    }
    EXPECT_TRUE(open());
    Me().Push("toggle_NotToday");
    EXPECT_TRUE(close());
    // The store itself still opens. Only the adverts stay away, because of the choice made before.
    EXPECT_FALSE(open());
}

TEST_F(BMPopupsTest, AnAdvertLeadsToItsProduct) {
    BMStoreData forHeroes = Product(ePriceType::Gold, 10, 0, 2);
    forHeroes.LimitLevel = 99;
    // The first product can be bought once, the second asks for level 99 and the third asks for
    // nothing, so only the third can be had.
    Sell({Product(ePriceType::Gold, 10, 1), forHeroes, Product(ePriceType::Gold, 10, 0, 3)});
    // Uses up the limit of the first product. It is set before the store opens, so that
    // CountPurchases reports it.
    bought[Id] = 1;
    UIManager::Instance().ShowUI<UIWindowBMStore>();
    Me().Wait(0.3);
    UIManager::Instance().GetActiveUI<UIWindowBMStore>()->ShowPageOf(Row());
    Me().Wait(0.1);
    CountPurchases();
    const struct {
        int32_t productId;
        std::string message;
    } cases[] = {{Id, Localization::Get("UI_BMSTORE_SoldOut")},
                 {2, Localization::Format("SystemMessage_BMSTORE_LimitLevel", 99)},
                 {3, ""}};
    for (const auto& [productId, message] : cases) {
        BMAdvertisementData advert{.ID = 1, .ImageOnly = true, .BMStoreID = productId, .BMAdvertisementImage_KR = 9501};
        UIPopupBMAdvert::Open({&advert});
        Me().Wait(0.5);
        Me().Push("btn_advert");
        if (!message.empty()) AwaitText(message);
        // If the product cannot be bought, the advert stays and a message tells why. Otherwise the
        // advert makes way for the purchase popup.
        EXPECT_EQ(IsOpen<UIPopupBMAdvert>(), !message.empty());
        EXPECT_EQ(IsOpen<UIPopupBMStoreBuy>(), message.empty());
    }
}

// Offers of the sample: for a full bag, for level 5, and for twelve slimes.
TEST_F(BMPopupsTest, OffersAreChosenAndBoughtUntilNoneIsLeft) {
    // Ids of the products that the offers of the sample sell. The products put on sale below must
    // have them, or the offers would lead nowhere.
    enum { Slimes = 102, Bag = 103 };
    BMStoreData forFullBags = Product(ePriceType::Gold, 2'000'000'000, 0, Bag);
    forFullBags.Mileage = 100;
    Sell({Product(ePriceType::Cash, 3000, 1, Slimes), forFullBags});
    Earn(600003);
    Earn(600001);
    EXPECT_EQ(TextOf("txt_PriceValue"), "2,000,000,000") << "the new one is selected, though it ends later";
    // Without a limit there is no end to it.
    for (auto [key, amount] : std::vector<std::pair<const char*, const char*>>{
             {"btn_add5", "5"}, {"btn_least", "1"}, {"btn_add10", "10"}, {"btn_add10", "20"}, {"btn_minus", "19"}}) {
        // The steps differ from those of the purchase popup: from 1, adding 5 leads to 5 and not
        // to 6, and adding 10 leads to 10 and then to 20.
        Me().Push(key);
        EXPECT_EQ(TextOf("txt_howMany"), amount);
    }
    // A list without counts arrives and must not reset the amount: 19 at 2,000,000,000 each make
    // 38,000,000,000, and 19 times 100 the mileage.
    Tell(SC_BM_BuyList{Result::Success});
    EXPECT_EQ(TextOf("txt_PriceValue"), "38,000,000,000");
    EXPECT_EQ(TextOf("txt_Mileage"), "1,900");
    Me().Push("btn_howMany");
    for (const char* key : {"btn_max", "btn_ok", "btn_Buy"}) Me().Push(key);
    // The pad goes up to 2,147,483,647, the most that 32 signed bits can hold. Times 2,000,000,000
    // that is the number here, which still fits into 64 bits.
    EXPECT_EQ(TextOf("txt_amount"), "4,294,967,294,000,000,000");
    Me().Push("btn_no");

    Me().Push("btn_Detail");
    EXPECT_TRUE(IsOpen<UIPopupItemDetail>());
    // Selects the other offer, the one for the slimes.
    Me().Push("btn_Condition");
    EXPECT_FALSE(IsOpen<UIPopupItemDetail>()) << "the item belongs to the other offer";
    EXPECT_EQ(TextOf("txt_PriceValue"), "3,000");
    EXPECT_FALSE(Newcomer::Sees("txt_howMany")) << "what is paid outside of the game is bought one by one";
    Me().Push("btn_Buy");
    Me().Push("btn_yes");
    std::vector<CS_BM_Buy> sent = TakeSent<CS_BM_Buy>();
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(sent[0].BMId, Slimes);
    Bought(Slimes);
    Me().Wait(0.3);
    // The offer with a limit of 1 is sold out and the selection moves to the one that is left. Its
    // amount is back at 1, not at the most chosen before.
    EXPECT_EQ(TextOf("txt_PriceValue"), "2,000,000,000");
    // Three hours are more than the last offer has left, and with it the window goes.
    TroskUtil::SetServerTime(TroskUtil::ServerTime() + TimeSpan::FromHours(3));
    Me().Wait(1.5);
    EXPECT_FALSE(IsOpen<UIPopupBMPopupStore>());
}

TEST_F(BMPopupsTest, AQuickSecondTouchBuysNothing) {
    // Without an answer the first purchase stays open, so nothing but the client itself can stop
    // the second touch.
    Conditions().ignored = {ePacketId::CS_BM_Buy};
    Open(Product(ePriceType::Cash, 1000));
    // The button is looked up once, before the first touch, so the second lands on the same one
    // whatever has changed meanwhile.
    Ref<Rectangle> yes = SceneObject::FindActive("btn_yes")->Get<Rectangle>();
    for (int touch = 0; touch < 2; ++touch) Me().Tap(*yes);
    Me().Wait(0.3);
    EXPECT_EQ(TakeSent<CS_BM_Buy>().size(), 1u);
}

TEST_F(BMPopupsTest, AnAnsweredPurchaseLeavesNoUnansweredCountsLocked) {
    // Neither request is answered by the server. The test answers the purchase itself and leaves
    // the counts without a reply.
    Conditions().ignored = {ePacketId::CS_BM_Buy, ePacketId::CS_BM_BuyList};
    Sell({Product(ePriceType::Cash, 1000)});
    BMStoreContents& store = BMStoreContents::Instance();
    store.ClearBMDataForChar();
    store.ReqBuy(Id, 1);
    store.ReqSalesCountListForBMDatas({&Row()});
    Me().Wait(0.2);
    Tell(SC_BM_Buy{ePacketCommonResult::Success, {Id, 1, TroskUtil::ServerTime()}});
    // Long enough for the client to give up on the counts. A lock left behind would show in the
    // number below.
    Me().Wait(12);
    EXPECT_EQ(NetworkManager::Instance().LockPacketCount(), 0);
}

TEST_F(BMPopupsTest, AmongManyOffersTheSelectedOneIsInSight) {
    std::vector<PopUpStoreData> offers;
    // All of them sell the same product, and each has an achievement with its own number, so one
    // product is enough for 20 offers.
    for (int id = 1; id <= 20; ++id) offers.push_back({.ID = id, .AchievementID = id, .BMStoreID = Id, .Duration = 99});
    Sell({Product(ePriceType::Gold, 10)}, offers);
    for (const PopUpStoreData& offer : offers) {
        BMPopupStoreContents::Instance().OnAchievementComplete(
            {offer.AchievementID, 1, eAchievementState::Completed, TroskUtil::ServerTime()}, false);
    }
    // Offer 15 lies far down in a list of 20, so the list has to scroll to it before its mark can
    // be seen.
    BMPopupStoreContents::Instance().ShowPopupStore(15);
    Me().Wait(0.3);
    CountPurchases();
    Me().Wait(0.3);
    EXPECT_TRUE(Newcomer::Sees("obj_btn_selected"));
}

TEST_F(BMPopupsTest, TheOffersCoverNothingThatOpensLater) {
    BMStoreData diamonds = Product(ePriceType::Gold, 10);
    // Places the product in the category of events, apart from the packages that Product makes by
    // default.
    diamonds.StoreCategory = eStoreCategory::Event;
    Sell({diamonds, Product(ePriceType::Gold, 10, 0, 102)});
    // The lambdas capture nothing, which is what lets them be stored as plain function pointers.
    const struct {
        const char* name;
        void (*open)();
    } cases[] = {{"the diamonds", [] { UIManager::Instance().ShowStoreCurrencies(); }},
                 {"a lesson", [] { UIManager::Instance().CreateUI<LockTutorialZoneMove>()->SetID(10331); }}};
    Earn(600003);
    for (const auto& [name, open] : cases) {
        // Shown again for each case, because the case before has closed it.
        BMPopupStoreContents::Instance().ShowPopupStore(0);
        Me().Wait(0.3);
        // Without this a window that never opened would pass the check below.
        ASSERT_TRUE(IsOpen<UIPopupBMPopupStore>());
        open();
        Me().Wait(0.3);
        EXPECT_FALSE(IsOpen<UIPopupBMPopupStore>()) << name;
    }
}

}
}
