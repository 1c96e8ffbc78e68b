// The popups of the exchange: what an item has cost lately, and how it is bought, offered and withdrawn.

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include <gmock/gmock.h>

#include "client/core/BlockContents.h"
#include "client/core/Client.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/features/trade/UICardTradeBuyResult.h"
#include "client/features/trade/UICardTradeMultiDecision.h"
#include "client/features/trade/popups/UIPopupItemConfirm.h"
#include "client/features/trade/popups/UIPopupTradeBuyResult.h"
#include "client/features/trade/popups/UIPopupTradeDecisionBuy.h"
#include "client/features/trade/popups/UIPopupTradeDecisionSell.h"
#include "client/features/trade/popups/UIPopupTradeMultiDecision.h"
#include "client/ui/UIUtil.h"
#include "engine/ui/Polyline.h"
#include "tests/client/TextIn.h"
#include "tests/client/features/trade/TradeWorld.h"

namespace vanta {
namespace {

using ::testing::ElementsAre;
using ::testing::ElementsAreArray;
using ::testing::IsEmpty;
using ::testing::SizeIs;

// Opens the popups directly, without the window of the exchange. Offers are placed on the server's
// market, and requests are read back as they were sent.
class TradePopupsTest : public TradeWorld {
protected:
    using Result = ePacketCommonResult;
    using Period = eTradePricePeriod;

    // As the exchange shows it.
    TradeItemPtr Offered(TradeItemPacket item) {
        // Built from the record that the market has made of the offer, not from the packet passed
        // in.
        return std::make_shared<InstanceTradeItem>(Offer(std::move(item)).item);
    }
    // Of three potions.
    TradeItemPtr Potions(int price) { return Offered({.itemId = Potion, .count = 3, .price = price}); }

    // Pays out whatever there is before adding, so the result is exactly this amount. The inner
    // block ends the life of goods before the client gets its time to hear of the change.
    void Have(eItemType currency, int64_t amount) {
        {
            demo::Goods goods(ServerPlayer());
            goods.Pay(currency, goods.Amount(currency));
            goods.AddCurrency(currency, amount);
        }
        Me().Wait(0.1);
    }
    // Fills the bag with blades, which take a slot apiece. It cannot free any, so within a test
    // the counts may stay equal or fall, but not rise.
    void LeaveSlots(int count) { Give(Blade, Bag().GetEmptySlotCount() - count); }
    static void CloseExchange(bool isClosed) {
        // The block applies to one server group, so it has to name the group of this account.
        int32_t group = Client::Account().ServerGroupId();
        BlockContents::Instance().UpdateBlockInfo({{eContentsType::Trade, group, isClosed}});
    }
    // Writes both values of the row, so a constant with a single value gets 0 as its second.
    void SetConstant(std::string_view name, int value1, int value2 = 0) {
        const ConstantConfig& row = DataManager::Get<LoaderConstantConfig>().Expect(name);
        tables.Set(row.Value1, value1);
        tables.Set(row.Value2, value2);
    }
    // The balance is marked if it is too little.
    static std::string Balance(UIBase& popup) {
        // A shortage is told by colour alone. It becomes a "!" here, so that it can be compared as
        // text.
        bool isShort = popup.Element<Label>("lbl_buyprice2")->GetColor() == UIUtil::GetImpossibleColor();
        return TextIn(popup, "lbl_buyprice2") + (isShort ? "!" : "");
    }
    // Takes the requests that were sent, so the next call starts from nothing. The prices of
    // several requests would end up in one list.
    std::vector<int32_t> PricesOfBought() {
        std::vector<int32_t> prices;
        for (const CS_TradeBuy& request : TakeSent<CS_TradeBuy>()) {
            for (const TradeItemPacket& item : request.tradeItemList) prices.push_back(item.price);
        }
        return prices;
    }
};

TEST_F(TradePopupsTest, TheGraphLeadsUpToToday) {
    TradeItemPtr offer = Potions(5);
    struct Case {
        std::vector<double> daysBefore;
        std::optional<double> today;
        std::vector<float> heights;
    };
    // Heights go from -75 for the lowest price to 75 for the highest. In the first case 90 to 130
    // is a spread of 40, so 100 lies a quarter up, at -37.5, and 110 in the middle, at 0. In the
    // third, 0.25 is measured against a spread of 1, which gives -37.5. Missing days lie at the
    // bottom on the left, so that the known ones lead up to today.
    for (const Case& that : std::vector<Case>{{{100, 120, 110, 90}, 130, {-37.5f, 37.5f, 0, -75, 75}},
                                              {{50, 50, 50, 50}, 50, {-75, -75, -75, -75, -75}},
                                              // A spread below 1 is not stretched.
                                              {{0.5, 0.5, 0.5, 0.5}, 0.75, {-75, -75, -75, -75, -37.5f}},
                                              {{20, 30}, 40, {-75, -75, -75, 0, 75}},
                                              {{}, std::nullopt, {-75, -75, -75, -75, -75}}}) {
        SC_TradeItemPriceCheck prices;
        // A server may have given a value for today, which is what the first period is for.
        prices.avgPriceInfo.Add(1, 9999);
        // The size is 1 at first, so the averages get the keys 9, 8, 7 and 6. A higher key is an
        // earlier day.
        for (double average : that.daysBefore) prices.avgPriceInfo.Add(10 - prices.avgPriceInfo.Size(), average);
        if (that.today) prices.priceInfo.Add(Period::Daily, {.avgPrice = *that.today});
        UIPopupTradeDecisionBuy::ShowPrices(offer, prices);
        Me().Wait(0.2);
        std::vector<float> heights;
        for (Vector2 point : Shown<UIPopupTradeDecisionBuy>()->Element<Polyline>("obj_linerenderer")->Points()) {
            heights.push_back(point.y);
        }
        EXPECT_THAT(heights, ElementsAreArray(that.heights));
    }
}

TEST_F(TradePopupsTest, EachPeriodTellsItsPrices) {
    SC_TradeItemPriceCheck prices;
    // There is no lowest price here, which is shown as 0. The average is cut after four decimals,
    // not rounded, and the highest price loses its fraction.
    prices.priceInfo.Add(Period::Daily, {.dateIdx = 240518, .count = 1234, .avgPrice = 3.14159, .maxPrice = 9876.5});
    prices.priceInfo.Add(Period::Monthly, {.count = 1, .avgPrice = 2, .minPrice = 2, .maxPrice = 2});
    UIPopupTradeDecisionBuy::ShowPrices(Potions(5), prices);
    Me().Wait(0.2);
    Ref<UIPopupTradeDecisionBuy> popup = Shown<UIPopupTradeDecisionBuy>();
    // Collects the texts of the chosen period. The last entry tells whether the sign for diamonds
    // is seen, which has to go when there are no prices.
    auto shown = [&] {
        std::vector<std::string> texts;
        for (const char* key :
             {"lbl_tradetime", "lbl_tradecount", "lbl_trademinprice", "lbl_tradeavgprice", "lbl_trademaxprice"}) {
            texts.push_back(TextIn(*popup, key));
        }
        texts.emplace_back(Me().Sees("img_trademinprice") ? "in diamonds" : "");
        return texts;
    };
    EXPECT_THAT(shown(), ElementsAre("24.05.18", "1,234", "0", "3.1415", "9876", "in diamonds"));
    EXPECT_FALSE(Me().Sees("btnOK")) << "the player only looks";
    EXPECT_EQ(TextIn(*popup, "txt_title"), Localization::Get("UI_Trade_Prices"));
    std::string noDate = Localization::Get("UI_Trade_MarketCondition_Desc_14");
    std::string noSales = Localization::Get("시세 정보 없음");
    Me().Push("toggleWeek");
    // The week has no entry at all: its count is 0, and texts take the place of the date and the
    // prices.
    EXPECT_THAT(shown(), ElementsAre(noDate, "0", noSales, noSales, noSales, ""));
    Me().Push("toggleMonth");
    // This entry has prices but no date, so the text for a missing date stands beside them.
    EXPECT_THAT(shown(), ElementsAre(noDate, "1", "2.0000", "2.0000", "2.0000", "in diamonds"));
}

TEST_F(TradePopupsTest, AnOfferHasTheCountAndPriceThatWereChosen) {
    // The total price has to be from 10 to 900, and the fee is 7 for each diamond of it.
    SetConstant("TradeSellMinMaxCash", 10, 900);
    SetConstant("TradeRegistrationCommissionRate", 7);
    // A single stack of 20 is left, which makes 20 the highest count.
    Record().items.clear();
    InventoryManager::AskInventoryData();
    Give(Potion, 20);
    UIPopupTradeDecisionSell::Open(First(Potion), {});
    Me().Wait(0.3);
    Ref<UIPopupTradeDecisionSell> popup = Shown<UIPopupTradeDecisionSell>();
    struct Step {
        std::vector<const char*> pushed;
        std::vector<std::string> figures;
    };
    // The figures are count, total price, price per piece and fee. 10 for 15 pieces is 0.66, cut
    // off. A count of 99 becomes 20, a price of 3 becomes 10 and 999 becomes 900. The last step
    // has 900 for 3, so 300 each, and a fee of 900 * 7 = 6300.
    for (const Step& that :
         std::vector<Step>{{{}, {"1", "10", "10", "70"}},
                           {{"btn_howMany", "btn_num1", "btn_num5"}, {"15", "10", "0.66", "70"}},
                           {{"btn_howMany", "btn_num9", "btn_num9"}, {"20", "10", "0.50", "70"}},
                           {{"btn_sellprice", "btn_num3"}, {"20", "10", "0.50", "70"}},
                           {{"btn_sellprice", "btn_num9", "btn_num9", "btn_num9"}, {"20", "900", "45", "6300"}},
                           {{"btn_howMany", "btn_num3"}, {"3", "900", "300", "6300"}}}) {
        for (const char* key : that.pushed) Me().Push(key);
        // btn_ok confirms the number that was typed, while btnOK below sends the offer.
        if (!that.pushed.empty()) Me().Push("btn_ok");
        std::vector<std::string> figures;
        for (const char* key : {"txt_howMany", "lbl_totalprice", "lbl_price", "lbl_registration_price"}) {
            figures.push_back(TextIn(*popup, key));
        }
        EXPECT_EQ(figures, that.figures);
    }
    // Read before the offer is sent, because the stack may change after that.
    int64_t serial = First(Potion)->serial;
    Me().Push("btnOK");
    EXPECT_FALSE(popup);
    std::vector<CS_TradeSell> sent = TakeSent<CS_TradeSell>();
    ASSERT_THAT(sent, SizeIs(1));
    EXPECT_EQ(sent[0].itemSerial, serial);
    EXPECT_EQ(sent[0].count, 3);
    // The price that is sent is that of the whole offer, not of one piece.
    EXPECT_EQ(sent[0].price, 900);
}

TEST_F(TradePopupsTest, NoMoreIsOfferedThanIsLeft) {
    Record().items.clear();
    InventoryManager::AskInventoryData();
    Give(Potion, 20);
    UIPopupTradeDecisionSell::Open(First(Potion), {});
    Me().Wait(0.3);
    Me().Push("btn_most");
    // The popup is open with all 20 chosen. The count has to come down to what is left, and when
    // nothing is left the popup closes by itself.
    Lose(First(Potion), 3);
    EXPECT_EQ(TextIn(*Shown<UIPopupTradeDecisionSell>(), "txt_howMany"), "17");
    Lose(First(Potion), 17);
    EXPECT_FALSE(Shown<UIPopupTradeDecisionSell>());
}

TEST_F(TradePopupsTest, NothingIsOfferedThatCannotBe) {
    // At the lowest price of 25 and a rate of 10 the fee is 250 gold, and 249 are one too few.
    SetConstant("TradeSellMinMaxCash", 25, 900);
    SetConstant("TradeRegistrationCommissionRate", 10);
    SetConstant("TradeSellRegisterMaxCount", 1);
    UIPopupTradeDecisionSell::Open(First(Potion), {});
    Me().Wait(0.3);
    // A refusal shows its message, keeps the popup open for another try and sends nothing.
    auto isRefused = [&](const std::string& message) {
        Me().Push("btnOK");
        AwaitText(message);
        EXPECT_TRUE(Shown<UIPopupTradeDecisionSell>());
        EXPECT_THAT(TakeSent<CS_TradeSell>(), IsEmpty());
    };
    CloseExchange(true);
    isRefused("UIPK_BlockContents");
    // Each obstacle is removed before the next is tried, so that the message belongs to the one
    // that is left.
    CloseExchange(false);
    Have(eItemType::Gold, 249);
    isRefused("SystemMessage_311");
    Have(eItemType::Gold, 250);
    // The limit is one offer. A sale whose proceeds are not collected still takes up that place.
    OfferOwn({.itemId = Blade, .count = 1, .price = 30}, eTradeItemState::Selled);
    // The client has to know of this offer to refuse the next one by itself.
    Trade().ReqSellList();
    Me().Wait(0.2);
    isRefused("SystemMessage_327");
}

TEST_F(TradePopupsTest, ARenewedOfferKeepsItsCountAndPrice) {
    auto own = std::make_shared<InstanceTradeItem>(
        OfferOwn({.itemId = Potion, .count = 3, .price = 40}, eTradeItemState::Expired).item);
    Trade().ReqSellList();
    UIPopupTradeDecisionSell::Open(own, {});
    Me().Wait(0.3);
    // An offer that is renewed goes back as it was, so its count is locked and its price cannot be
    // touched.
    for (const char* key : {"btn_minus", "btn_plus", "btn_most", "btn_howMany"}) {
        EXPECT_FALSE(Shown<UIPopupTradeDecisionSell>()->Element<Button>(key)->IsInteractable());
    }
    EXPECT_FALSE(Me().Sees("btn_sellprice"));
    Me().Push("btnOK");
    Me().Wait(0.3);
    // The old offer was withdrawn and replaced, so there is one and not two.
    ASSERT_THAT(Offers(), SizeIs(1));
    EXPECT_EQ(Offers()[0].item.state, static_cast<uint8_t>(eTradeItemState::Selling));
    EXPECT_EQ(Offers()[0].item.count, 3);
    EXPECT_EQ(Offers()[0].item.price, 40);

    // Withdrawn, it is back in the bag.
    int64_t potions = Bag().GetItemStackCount(Potion);
    UIPopupItemConfirm::Open(Trade().LstSellItemInfo().at(0));
    Me().Wait(0.3);
    Me().Push("btnOK");
    EXPECT_FALSE(Shown<UIPopupItemConfirm>());
    EXPECT_THAT(Offers(), IsEmpty());
    EXPECT_EQ(Bag().GetItemStackCount(Potion), potions + 3);
}

TEST_F(TradePopupsTest, OnlyWhatThePlayerCanPayAndCarryIsBought) {
    // Purchases get no reply, so the same offers can be used again in the following cases.
    Conditions().ignored = {ePacketId::CS_TradeBuy};
    TradeItemPtr first = Potions(500);
    TradeItemPtr second = Potions(100);
    auto open = [&](const TradeItems& items) {
        // A single offer and several have different popups, and both have to keep to the same
        // rules.
        if (items.size() == 1) {
            UIPopupTradeDecisionBuy::Open(items[0], {}, nullptr);
        } else {
            UIManager::Instance().ShowUI<UIPopupTradeMultiDecision>(
                [=](UIPopupTradeMultiDecision& popup) { popup.SetItemData(items, true, {}); });
        }
        Me().Wait(0.3);
    };
    struct Case {
        TradeItems items;
        int64_t diamonds;
        int slots;
        std::vector<int32_t> bought;
    };
    // The three large prices add up to 4300000000. Cut to 32 bits that would be 5032704, which
    // 2000000000 diamonds could pay. The cases with few slots come last, in falling order, because
    // LeaveSlots can only fill the bag.
    for (const Case& that : std::vector<Case>{
             {{first}, 499, 5, {}},
             {{first}, 500, 5, {500}},
             {{first, second}, 599, 5, {}},
             {{first, second}, 600, 5, {500, 100}},
             // The total does not fit into 32 bits.
             {{Potions(2'000'000'000), Potions(2'000'000'000), Potions(300'000'000)}, 2'000'000'000, 5, {}},
             {{first, second}, 600, 3, {500, 100}},
             {{first, second}, 600, 2, {}},
             {{first}, 500, 1, {500}},
             {{first}, 500, 0, {}}}) {
        Have(eItemType::Dia, that.diamonds);
        LeaveSlots(that.slots);
        open(that.items);
        Me().Push("btnOK");
        EXPECT_EQ(PricesOfBought(), that.bought) << that.diamonds << " diamonds, " << that.slots << " slots";
        // The popup for the results opens exactly when a request was sent.
        EXPECT_EQ(static_cast<bool>(Shown<UIPopupTradeBuyResult>()), !that.bought.empty());
        // The unanswered purchase would otherwise still be pending in the next case.
        if (!that.bought.empty()) GiveUpReplies();
        // A refused purchase leaves its popup open, so it is closed here.
        UIManager::Instance().ClosePopupUI();
    }
}

TEST_F(TradePopupsTest, APurchaseThatIsUnderWayIsSeen) {
    Have(eItemType::Dia, 500);
    Conditions().ignored = {ePacketId::CS_TradeBuy};
    auto buy = [this] {
        UIPopupTradeDecisionBuy::Open(Potions(100), {}, nullptr);
        Me().Wait(0.3);
        Me().Push("btnOK");
        EXPECT_TRUE(Me().Sees("waiting"));
    };
    buy();
    // The player may leave while the purchase is pending. The next one has to show its waiting
    // sign all the same.
    Me().Push("btnClose");
    EXPECT_FALSE(Shown<UIPopupTradeBuyResult>());
    GiveUpReplies();
    buy();
    Tell(SC_TradeBuy{Result::Success, {{Result::Success, {.itemId = Potion}}}});
    EXPECT_FALSE(Me().Sees("waiting"));
    Me().Push("btnClose");
    buy();
    GiveUpReplies();
    EXPECT_FALSE(Shown<UIPopupTradeBuyResult>()) << "there will be no result";
}

TEST_F(TradePopupsTest, NothingIsBoughtWhileTheExchangeIsClosed) {
    // Exactly enough diamonds, so the closed exchange is the one reason to refuse.
    Have(eItemType::Dia, 500);
    UIPopupTradeDecisionBuy::Open(Potions(500), {}, nullptr);
    // Closed after the popup has opened, so the check has to be made when the player confirms.
    CloseExchange(true);
    Me().Wait(0.3);
    Me().Push("btnOK");
    AwaitText("UIPK_BlockContents");
    EXPECT_THAT(PricesOfBought(), IsEmpty());
}

TEST_F(TradePopupsTest, TheBasketsItemsCanBeLookedAtAndRemoved) {
    TradeItems items{Potions(100), Offered({.itemId = Blade, .count = 1, .enchantLevel = 2, .price = 200}),
                     Offered({.itemId = Blade, .count = 1, .price = 300})};
    for (const TradeItemPtr& item : items) Trade().AddToBasket(item);
    // One diamond less than the three offers cost, so the balance is marked until one of them is
    // removed.
    Have(eItemType::Dia, 599);
    UIManager::Instance().ShowUI<UIPopupTradeMultiDecision>(
        [=](UIPopupTradeMultiDecision& popup) { popup.SetItemData(items, true, {}); });
    Me().Wait(0.3);
    Ref<UIPopupTradeMultiDecision> popup = Shown<UIPopupTradeMultiDecision>();
    Ref<ReusableScrollRect> list = popup->Element<ReusableScrollRect>("itemScrollview");
    auto push = [&](int index, std::string_view button) {
        Me().Tap(*list->GetSlot(index)->Object().Get<UICardTradeMultiDecision>()->Element<Rectangle>(button));
        Me().Wait(0.3);
    };
    // The prices; that of the selected item is marked, which has to be the one that is shown.
    auto state = [&] {
        std::string text;
        for (const auto& card : list->reusableContent().GetSlotObjectList<UICardTradeMultiDecision>()) {
            // The list keeps cards that it does not need at the moment. They are inactive and
            // would add old prices.
            if (!card->IsActive()) continue;
            bool isMarked = card->Element("obj_selected")->IsActive();
            text += TextIn(*card, "lbl_price") + (isMarked ? "* " : " ");
        }
        return text + "= " + TextIn(*popup, "lbl_buyprice1") + " of " + Balance(*popup);
    };
    // The middle offer has level 2 and the others level 0, which tells what the popup shows in
    // detail.
    auto shownLevel = [&] { return popup->Element<UICardItemSlot>("icon")->Item()->enchantLevel; };
    EXPECT_EQ(state(), "100* 200 300 = 600 of 599!");
    push(1, "btnSelect");
    EXPECT_EQ(state(), "100 200* 300 = 600 of 599!");
    EXPECT_EQ(shownLevel(), 2);
    EXPECT_NE(TextIn(*popup, "lbl_tradecount"), "0") << "its prices come with it";

    // Without a reply it is shown all the same, but not with the prices of another one.
    Conditions().ignored = {ePacketId::CS_TradeItemPriceCheck};
    push(0, "btnSelect");
    EXPECT_EQ(state(), "100* 200 300 = 600 of 599!");
    EXPECT_EQ(shownLevel(), 0);
    EXPECT_EQ(TextIn(*popup, "lbl_tradecount"), "0");

    // In place of one that is removed the next is selected, or the last. That doesn't wait for a reply either.
    push(0, "btnDelete");
    // The total falls to 500, which 599 diamonds can pay, so the mark on the balance goes.
    EXPECT_EQ(state(), "200* 300 = 500 of 599");
    EXPECT_EQ(shownLevel(), 2);
    Conditions().ignored = {};
    push(1, "btnSelect");
    EXPECT_EQ(state(), "200 300* = 500 of 599");
    // The selected offer is the last of the list here, so the selection has to move back to the
    // one before it.
    push(1, "btnDelete");
    EXPECT_EQ(state(), "200* = 200 of 599");
    EXPECT_EQ(shownLevel(), 2);
    EXPECT_THAT(Trade().LstWishItemInfo(), ElementsAre(items[1]));
    // Without any offer left there is nothing to decide, so the popup closes.
    push(0, "btnDelete");
    EXPECT_FALSE(popup);
    EXPECT_THAT(Trade().LstWishItemInfo(), IsEmpty());
}

TEST_F(TradePopupsTest, ResultsAreRevealedOneByOne) {
    UIManager::Instance().ShowUI<UIPopupTradeBuyResult>();
    Ref<UIPopupTradeBuyResult> popup = Shown<UIPopupTradeBuyResult>();
    EXPECT_EQ(TextIn(*popup, "lbl_success"), "");
    Ref<ReusableScrollRect> list = popup->Element<ReusableScrollRect>("scrollview");
    // One line for each card in use: its price, then the reason if it failed. A success has
    // nothing after the space.
    auto shown = [&] {
        std::vector<std::string> lines;
        for (const auto& card : list->reusableContent().GetSlotObjectList<UICardTradeBuyResult>()) {
            if (card->IsActive()) lines.push_back(TextIn(*card, "lbl_price") + " " + TextIn(*card, "lbl_failed"));
        }
        return lines;
    };
    auto expectCounts = [&](int bought, int failed) {
        EXPECT_EQ(TextIn(*popup, "lbl_success"), Localization::Format("UI_Trade_BuySuccessCount", bought));
        EXPECT_EQ(TextIn(*popup, "lbl_fail"), Localization::Format("UI_Trade_BuyFailCount", failed));
    };
    // Of the ranks Normal, Rare and Legendary.
    constexpr int RareBlade = 121;
    constexpr int LegendaryBlade = 141;
    // The prices serve as names for the results. Successes are revealed first, from the highest
    // rank down: 3, then 6, then 1 and 7 of the same rank in the order given. The failures follow.
    popup->SetData({{Result::Success, {.itemId = Potion, .price = 1}},
                    {Result::AlreadySelled, {.itemId = LegendaryBlade, .price = 2}},
                    {Result::Success, {.itemId = LegendaryBlade, .price = 3}},
                    {Result::CannotBuySelfTradeItem, {.itemId = RareBlade, .price = 4}},
                    {Result::CannotBuyTradeItemState, {.itemId = RareBlade, .price = 5}},
                    {Result::Success, {.itemId = RareBlade, .price = 6}},
                    {Result::Success, {.itemId = Potion, .price = 7}}});
    Me().Wait(0.5);
    EXPECT_THAT(shown(), ElementsAre("3 "));
    // The counts grow with what has been revealed, so they do not give the rest away.
    expectCounts(1, 0);
    Me().Wait(3);
    EXPECT_THAT(shown(), ElementsAre("3 ", "6 ", "1 ", "7 "));
    Me().Wait(3);
    expectCounts(4, 3);
    EXPECT_THAT(list->GetDataList(), SizeIs(7));
    // The last results lie outside the view and get their cards by scrolling there. Others may be
    // in view as well, so the check allows for more lines.
    list->MoveToScroll(6);
    Me().Wait(0.2);
    EXPECT_THAT(shown(), ::testing::IsSupersetOf({"2 이미 판매됨", "4 내 아이템", "5 구매 불가"}));

    // The next purchase begins anew, whatever is left to reveal.
    popup->SetData(
        {{Result::Success, {.itemId = Potion, .price = 8}}, {Result::Success, {.itemId = Potion, .price = 9}}});
    // Replaces the previous results before they are revealed. Neither 8 nor 9 may turn up later or
    // be counted.
    popup->SetData({{Result::AlreadySelled, {.itemId = Potion, .price = 10}}});
    Me().Wait(3);
    EXPECT_THAT(shown(), ElementsAre("10 이미 판매됨"));
    expectCounts(0, 1);
}

}
}
