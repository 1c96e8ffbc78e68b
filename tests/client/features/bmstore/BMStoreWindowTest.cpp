// The store's window: which products it lists where, what their cards say, and what becomes of it when something is
// bought, sold out or over.

#include <string>
#include <vector>

#include <gmock/gmock.h>

#include "client/data/loaders/shop/LoaderBMStoreData.h"
#include "client/features/bmstore/BMStoreContents.h"
#include "client/features/bmstore/UICardBMFavoriteBanner.h"
#include "client/features/bmstore/UICardBMStorageElement.h"
#include "client/features/bmstore/UIPopupBMStoreBuy.h"
#include "client/features/bmstore/UIWindowBMStore.h"
#include "client/protocol/EventTracking.h"
#include "client/ui/UIManager.h"
#include "engine/base/Strings.h"
#include "engine/ui/PageSnap.h"
#include "tests/client/TextIn.h"
#include "tests/client/features/bmstore/StoreWorld.h"

namespace vanta {
namespace {

using enum eStoreCategory;
using Sub = eStoreSubCategory;
using Mode = UIWindowBMStore::eBMStoreMode;

// Opens the store's window over a table of products made for the test, taps tabs and cards as a
// player would, and reads back which ids are listed, which tabs are on and what the cards say. A
// test calls Sell and fills bought before Open, because opening and turning pages can ask for
// counts, which CountPurchases answers from bought. Settle has to follow a tap that asks the
// server; reading earlier could find the page as it was before the answer. Listed gives the page
// as a string of ids, so one comparison checks both content and order.
class BMStoreWindowTest : public StoreWorld {
protected:
    static BMStoreData Product(int id, eStoreCategory category = Package, Sub subCategory = Sub::Starter) {
        return {.ID = id,
                .PackageName = "BM_Potions",
                .SalesDecision = 1,
                .StoreCategory = category,
                .StoreSubCategory = subCategory,
                .PriceType = ePriceType::Cash,
                .Price = 1000};
    }
    static BMStoreData Limited(int id, int limit, eUpdateCycle cycle = eUpdateCycle::None) {
        BMStoreData product = Product(id);
        product.LimitUnit = eLimitUnit::AccountLimit;
        product.SalesLimit = limit;
        product.UpdateCycle = cycle;
        return product;
    }
    // Of the recommended products, those with Fix become banners and those with Variance are
    // listed as cards.
    static BMStoreData Favorite(BMStoreData product, bool isBanner) {
        (isBanner ? product.Fix : product.Variance) = true;
        return product;
    }
    static DateTime In(double seconds) { return TroskUtil::ServerTime() + TimeSpan::FromSeconds(seconds); }

    void Open() {
        UIManager::Instance().ShowUI<UIWindowBMStore>();
        Settle();
    }
    // Until the server has said what it was asked.
    void Settle() {
        // The first wait lets the request go out, the second lets the window show the answer.
        // Without the first, CountPurchases would find nothing to answer yet.
        Me().Wait(0.3);
        CountPurchases();
        Me().Wait(0.2);
    }
    void Turn(eStoreCategory category) {
        Me().Tap(*Window().GetMainMenu(category)->Element<Rectangle>("tab_category"));
        Settle();
    }
    void Turn(Sub subCategory) {
        Me().Tap(*Window().GetSubMenu(subCategory)->Element<Rectangle>("tab_subcategory"));
        Settle();
    }

    static UIWindowBMStore& Window() { return *UIManager::Instance().GetActiveUI<UIWindowBMStore>(); }
    // The ids of the products on the page that is shown.
    static std::string Listed() {
        // The products and the favorites have a grid each. Its data is read and not its cards, so
        // products scrolled out of sight count too.
        bool isPage = Window().CurrentStoreMode() == Mode::Products;
        std::vector<std::string> ids;
        for (const ListData& entry :
             Window().Element<BMProductGrid>(isPage ? "scroll_Product" : "scroll_FavProduct")->GetDataList()) {
            ids.push_back(std::to_string(entry.Get<BMStoreData>()->ID));
        }
        return Join(ids, " ");
    }
    template <class Card>
    static std::vector<Ref<Card>> Shown(std::string_view list) {
        return SceneObject::FindActive(list)->FindAll<Card>();
    }
    static UICardBMProduct& CardOf(int id) {
        for (const auto& card : Scenes::FindAllLive<UICardBMProduct>()) {
            // A card can be live but inactive and still carry an id; the player sees the active
            // one.
            if (card->ProductId() == id && card->IsActive()) return *card;
        }
        throw std::runtime_error("there is no card of " + std::to_string(id));
    }
    // The tabs that are on, by their names.
    static std::string TabsOn() {
        std::vector<std::string> names;
        for (const auto& toggle : Window().Object().FindAll<Toggle>()) {
            if (toggle->IsOn() && toggle->IsActiveAndEnabled())
                names.push_back(toggle->Object().FindAll<Label>().at(0)->Text());
        }
        return Join(names, ", ");
    }
    static std::string Name(const char* key) { return Localization::Get(key); }
    static bool IsBuying() { return static_cast<bool>(UIManager::Instance().GetActiveUI<UIPopupBMStoreBuy>()); }
};

TEST_F(BMStoreWindowTest, ListsWhatIsOnSaleAndSoldOutProductsLast) {
    BMStoreData hidden = Limited(2, 1), later = Product(4), over = Product(5), running = Product(6);
    hidden.SoldOutHide = true;
    later.StartDate = In(100);
    over.EndDate = In(-1);
    running.StartDate = In(-100);
    running.EndDate = In(100);
    // Given from 7 down to 1, so the page's order is its own: by id, with sold out products at the
    // end. 4 has not begun, 5 is over, 2 is sold out and hidden, 1 has 2 of 2, and 3 with 1 of 2
    // is still on sale.
    Sell({Product(7), running, over, later, Limited(3, 2), hidden, Limited(1, 2)});
    bought = {{1, 2}, {2, 1}, {3, 1}};
    Open();
    Turn(Package);
    EXPECT_EQ(Listed(), "3 6 7 1");
    // The second purchase of 3 reaches its limit, which moves it behind 1.
    Bought(3);
    EXPECT_EQ(Listed(), "6 7 1 3");
}

TEST_F(BMStoreWindowTest, TabsLeadToEachPage) {
    Sell({Product(1), Product(2, Package, Sub::Equipment), Product(3, Event, Sub::Container),
          Product(4, Term, Sub::Event), Product(5, Package, Sub::Starter)});
    Open();
    EXPECT_EQ(TabsOn(), Name("UI_BMStore_Favorites"));
    // Product 4 is on sale in this category, yet the category has no tab, so Turn cannot be used
    // for it.
    EXPECT_FALSE(Window().GetMainMenu(Term));

    Turn(Package);
    EXPECT_EQ(Listed(), "1 2 5");
    EXPECT_EQ(TabsOn(), Name("UI_BMStore_Category_Name1") + ", " + Name("UI_BMStore_All"));
    Turn(Sub::Starter);
    EXPECT_EQ(Listed(), "1 5");
    EXPECT_EQ(TabsOn(), Name("UI_BMStore_Category_Name1") + ", " + Name("UI_BMStore_SubCategory_Name2"));
    // Tapping a tab that is on must not switch it off, or the page would belong to no tab.
    Turn(Sub::Starter);
    EXPECT_EQ(Listed(), "1 5") << "a tab stays on";
    Turn(Package);
    EXPECT_EQ(Listed(), "1 2 5") << "its category's tab leads back to all";

    Turn(Event);
    EXPECT_EQ(Listed(), "3");
    EXPECT_TRUE(Shown<UICardBMSubCategory>("rect_SubCategory").empty()) << "one is the same as all";
    UIManager::Instance().ShowStoreCurrencies();
    Settle();
    EXPECT_EQ(Listed(), "3");
    EXPECT_EQ(TabsOn(), Name("UI_BMStore_Category_Name2") + ", " + Name("UI_BMStore_All"));

    Me().Push("btn_storage");
    EXPECT_EQ(TabsOn(), "");
    Me().Push("tab_favorite");
    EXPECT_EQ(Window().CurrentStoreMode(), Mode::Favorites);
    // Leaves another page open, so the favorites seen after reopening come from the opening and
    // not from the last visit.
    Turn(Event);
    Window().Close();
    Me().Wait(0.2);
    Open();
    EXPECT_EQ(Window().CurrentStoreMode(), Mode::Favorites) << "opened anew, it recommends";
}

TEST_F(BMStoreWindowTest, ACardTellsAllAboutItsProduct) {
    const std::string none;
    struct Case {
        BMStoreData product;
        std::string limit, mileage, level;
    };
    // The six cases start as plain product 1 with empty texts; the first stays so and shows that a
    // product without limits has none of them.
    std::vector<Case> cases(6, {Product(1)});
    cases[1] = {Limited(2, 3, eUpdateCycle::Weekly),
                Name("UI_BMSTORE_EVERY_WEEK") + " " + Localization::Format("UI_BMSTORE_ACCOUNT", 1, 3)};
    cases[2] = {Limited(3, 5)};
    cases[2].product.LimitUnit = eLimitUnit::CharacterLimit;
    cases[2].limit = Localization::Format("UI_BMSTORE_CHARACTER", 0, 5);
    // A cycle without a unit leaves the cycle's name and the space after it, with no numbers.
    cases[3] = {Limited(4, 5, eUpdateCycle::Daily), Name("UI_BMSTORE_EVERY_DAY") + " "};
    cases[3].product.LimitUnit = eLimitUnit::None;
    cases[4].product = Product(5);
    cases[4].product.Mileage = 1500;
    cases[4].mileage = Localization::Format("UI_BMSTORE_ACCUMULATE", "1,500");
    cases[5].product = Product(6);
    cases[5].product.LimitLevel = 99;
    cases[5].level = Localization::Format("UI_BMSTORE_LimitLevel", 99);
    std::vector<BMStoreData> products;
    for (const Case& each : cases) products.push_back(each.product);
    Sell(products);
    bought = {{2, 1}};
    Open();
    Turn(Package);
    for (const auto& [product, limit, mileage, level] : cases) {
        SCOPED_TRACE(product.ID);
        UICardBMProduct& card = CardOf(product.ID);
        EXPECT_EQ(TextIn(card, "txt_charLimit"), limit);
        EXPECT_EQ(TextIn(card, "txt_mileage"), mileage);
        EXPECT_EQ(TextIn(card, "txt_belowLevel"), level);
        EXPECT_EQ(TextIn(card, "txt_price"), "1,000");
    }
}

TEST_F(BMStoreWindowTest, WhatCannotBeBoughtSaysWhy) {
    BMStoreData high = Product(2), both = Limited(3, 1, eUpdateCycle::Daily);
    // Product 3 is barred twice, by level and by its limit. Sold out wins: its text is shown and
    // the level mark is hidden.
    high.LimitLevel = both.LimitLevel = 99;
    Sell({Product(1), high, both, Limited(4, 1)});
    bought = {{3, 1}, {4, 1}};
    Open();
    Turn(Package);
    auto touch = [this](int id) { Me().Tap(CardOf(id).GetSelectButton()->Element()); };
    touch(2);
    AwaitText(Localization::Format("SystemMessage_BMSTORE_LimitLevel", 99));
    touch(3);
    AwaitText("UI_BMSTORE_SoldOut");
    EXPECT_FALSE(CardOf(3).Element("obj_belowLevel")->IsActive());
    EXPECT_NE(TextIn(CardOf(3), "txt_nextSaleTime"), "") << "it is sold again tomorrow";
    EXPECT_EQ(TextIn(CardOf(4), "txt_nextSaleTime"), "");
    EXPECT_FALSE(IsBuying());
    // Shows that a touch does open the purchase popup when nothing bars the product.
    touch(1);
    Me().Wait(0.3);
    EXPECT_TRUE(IsBuying());
}

TEST_F(BMStoreWindowTest, ThePageChangesWhenASaleEnds) {
    BMStoreData first = Product(1), second = Product(2);
    first.EndDate = second.EndDate = In(10);
    Sell({first, second, Product(3)});
    Open();
    Turn(Package);
    EXPECT_EQ(Listed(), "1 2 3");
    EXPECT_NE(TextIn(CardOf(1), "txt_remainTime"), "");
    // Passes the end of both sales with no tap or packet in between, so the window has to notice
    // it by itself.
    Me().Wait(12);
    EXPECT_EQ(Listed(), "3");
}

TEST_F(BMStoreWindowTest, WhatIsSoldOutIsOnSaleWhenItsLimitBeginsAnew) {
    Sell({Limited(1, 1, eUpdateCycle::Daily), Limited(2, 1, eUpdateCycle::Weekly),
          Limited(3, 1, eUpdateCycle::Monthly)});
    // Ten seconds before 1 May, when all three limits begin anew: the day ends, 23 April is then
    // eight days back, and the month counted from 31 March ran until 30 April.
    TroskUtil::SetServerTime(DateTime(2026, 4, 30, 23, 59, 50));
    Tell(SC_BM_BuyList{Result::Success, {{1, 1, {2026, 4, 30}}, {2, 1, {2026, 4, 23}}, {3, 1, {2026, 3, 31}}}});
    Open();
    Turn(Package);
    auto isSoldOut = [](int id) { return CardOf(id).Element("obj_soldout")->IsActive(); };
    EXPECT_TRUE(isSoldOut(1) && isSoldOut(2) && isSoldOut(3));
    Me().Wait(15);
    // The three products share one request. As bought is empty here, the answer says that none of
    // them was bought.
    EXPECT_EQ(CountPurchases(), 1) << "all begin anew at once";
    EXPECT_FALSE(isSoldOut(1) || isSoldOut(2) || isSoldOut(3));
}

TEST_F(BMStoreWindowTest, RecommendsByBannersThatTurn) {
    BMStoreData ending = Favorite(Product(3, Event), true);
    ending.EndDate = DateTime(2099, 5, 1);
    Sell({Favorite(Limited(1, 5), true), Favorite(Product(2, Event), true), ending,
          Favorite(Product(4, Mileage), false)});
    bought = {{1, 2}};
    Open();
    EXPECT_EQ(Listed(), "4");
    auto banners = [] { return Shown<UICardBMFavoriteBanner>("rect_FavoriteBanner"); };
    ASSERT_EQ(banners().size(), 3u);
    EXPECT_EQ(TextIn(*banners()[0], "text_ProductBuyCount"), Localization::Format("UI_BMSTORE_ACCOUNT", 2, 5));
    EXPECT_EQ(TextIn(*banners()[0], "text_ProductDate"), "");
    EXPECT_EQ(TextIn(*banners()[2], "text_ProductDate"), Localization::Format("UI_BMSTORE_Date_End", 2099, 5, 1));

    // More counts do not bring more of them, nor other colours, nor do they turn faster.
    auto colors = [&banners] {
        std::vector<Color> colors;
        for (const auto& banner : banners()) colors.push_back(banner->Element<Image>("img_Banner")->GetColor());
        return colors;
    };
    std::vector<Color> first = colors();
    for (int i = 0; i < 5; ++i) {
        Tell(SC_BM_BuyList{Result::Success});
        EXPECT_EQ(colors(), first);
    }
    Ref<PageSnap> pages = Window().Element<PageSnap>("scrollsnap_banner");
    std::string turns;
    for (int second = 0; second < 16; ++second) {
        turns += std::to_string(pages->Page());
        Me().Wait(1);
    }
    // A page stays for five seconds. Page 0 has at most five left when sampling starts, then come
    // five of page 1 and five of page 2, which 16 samples a second apart contain in full.
    EXPECT_TRUE(turns.find("1111122222") != turns.npos) << turns;

    pages->JumpTo(0);
    Me().Press(*pages->Object().Get<Rectangle>());
    Me().Move({-30, 0});
    // Longer than the five seconds after which a page would turn.
    Me().Wait(7);
    EXPECT_EQ(pages->Page(), 0) << "a finger holds it";
    Me().Release();
    Me().Wait(0.5);
    EXPECT_FALSE(IsBuying()) << "a drag is no touch";

    // Page 1 holds product 2, so the tap opens its purchase and turns the window to its category,
    // Event.
    pages->JumpTo(1);
    Me().Wait(0.1);
    Me().Tap(*pages->Object().Get<Rectangle>());
    Settle();
    EXPECT_TRUE(IsBuying());
    EXPECT_EQ(Window().CurrentStoreCategory(), Event);
}

TEST_F(BMStoreWindowTest, ShowsThePageOfWhatWasBought) {
    Sell({Favorite(Product(1), false), Product(2, Package, Sub::Equipment), Product(3, Event),
          Product(4, Event, Sub::Container)});
    Open();
    Bought(1);
    Settle();
    // From the favorites the window goes to the product's sub category, which holds 1 alone, and
    // not to the whole category with 2.
    EXPECT_EQ(Listed(), "1");
    EXPECT_EQ(Window().CurrentStoreCategory(), Package);
    Turn(Package);
    Bought(2);
    Settle();
    EXPECT_EQ(Listed(), "1 2") << "all stay shown";
    // All of Package was shown, so the window stays at all when it changes to Event.
    Bought(3);
    Settle();
    EXPECT_EQ(Listed(), "3 4") << "all of the other category";

    // Runs twice: first from the Event page, then with product 2's page already up. Both times it
    // ends on that page with a single request; turning the page must not add a second one.
    for (const char* place : {"another page", "its page"}) {
        BMStoreContents::Instance().ForceRefreshBMCatalogue(*DataManager::Get<LoaderBMStoreData>().GetBMStoreData(2));
        Me().Wait(0.1);
        EXPECT_EQ(CountPurchases(), 1) << "from " << place;
        EXPECT_EQ(Listed(), "2");
    }
}

TEST_F(BMStoreWindowTest, TakesOutOfTheStorage) {
    Sell({Product(1)});
    Conditions().ignored.insert({ePacketId::CS_CashItemStorageList, ePacketId::CS_PopFromCashItemStorage});
    auto hold = [this](std::vector<CashItemStoragePacket> entries) {
        Tell(SC_CashItemStorageList{std::move(entries)});
    };
    // Another account's.
    hold({{7, 1}});
    Open();
    Me().Push("btn_storage");
    auto canTakeAll = [] { return SceneObject::FindActive("btn_getAll")->Get<Button>()->IsInteractable(); };
    // The list from before the window opened is not shown: until a new one arrives there is
    // neither an entry nor the sign for an empty storage.
    EXPECT_FALSE(Me().Sees("obj_storageEmpty") || canTakeAll());
    EXPECT_TRUE(Shown<UICardBMStorageElement>("rect_Storage").empty());
    hold({});
    EXPECT_TRUE(Me().Sees("obj_storageEmpty"));
    EXPECT_FALSE(canTakeAll());

    DateTime longAgo = In(-8 * 86400.0);
    // The first number needs more than 32 bits, so a shortened one would show in the request
    // below. The entries differ in age: new, eight days old and without a date.
    hold({{1LL << 40, 1, In(0)}, {7, 1, longAgo}, {8, 1}});
    EXPECT_FALSE(Me().Sees("obj_storageEmpty"));
    auto cards = Shown<UICardBMStorageElement>("rect_Storage");
    ASSERT_EQ(cards.size(), 3u);
    EXPECT_NE(TextIn(*cards[0], "txt_Time"), "");
    EXPECT_THAT(TextIn(*cards[1], "txt_Time"), testing::HasSubstr(Name("UI_BMSTORE_SUBSCRIPTION_CANNOT")));
    EXPECT_FALSE(cards[2]->Element("obj_withdraw")->IsActive()) << "nobody knows when it was bought";

    auto take = [this] {
        Me().Push("btn_yes");
        return TakeSent<CS_PopFromCashItemStorage>().at(0).idxList;
    };
    Me().Tap(*cards[0]->Element<Rectangle>("btn_Confirm"));
    EXPECT_EQ(take(), std::vector<int64_t>({1LL << 40}));
    Tell(SC_PopFromCashItemStorage{Result::Success});
    // The list is told anew without the entry that was taken, and taking all must name the numbers
    // in this list.
    hold({{7, 1}, {8, 1}});
    Me().Push("btn_getAll");
    EXPECT_EQ(take(), std::vector<int64_t>({7, 8}));
}

TEST_F(BMStoreWindowTest, TheFirstLookAtProductsIsReportedOnce) {
    Sell({Product(1)});
    Open();
    // Drops what opening itself may have reported, so that just the page's own report is counted.
    TakeSent<CS_AdjustEventTrackingInfo>();
    Turn(Package);
    EXPECT_EQ(TakeSent<CS_AdjustEventTrackingInfo>().size(), 1u);
    Me().Push("tab_favorite");
    Settle();
    Turn(Package);
    EXPECT_EQ(TakeSent<CS_AdjustEventTrackingInfo>().size(), 0u);
}

}
}
