/*
 * Plays whole trades against the demo server and compares what the client shows with what the
 * server holds. The tests fill the cart, press the button that trades, and then disturb the
 * exchange: replies are held back or delayed, the connection drops, or the server's counts change
 * in between. What they share is a rule for the cart: entries leave it when the server confirms
 * them or a limit no longer allows them, while a refusal or a lost reply keeps them. Packets that
 * were sent are counted by taking them from a record, so each count starts where the last one
 * ended.
 */
#include "client/core/CurrencyHelper.h"
#include "client/protocol/Shop.h"
#include "demo/server/Purchases.h"
#include "tests/client/features/shop/ShopWorld.h"

namespace vanta {
namespace {

class ShopTradeTest : public ShopWorld {
protected:
    // Puts so many bundles of potions into the cart.
    static void Fill(int bundles) {
        // Clears the selection, so that the first touch below selects and doesn't add, even if
        // potions were selected before. The cart itself is kept, and a second Fill adds to it.
        Window()->OnSelectCard(0);
        // The first touch selects them.
        for (int touch = 0; touch <= bundles; ++touch) Window()->OnSelectCard(Potion);
    }
    demo::Purchases Purchases() { return demo::Purchases(ServerPlayer()); }
    // Taken from the server's tables and not from the client's, because the server's purchases are
    // counted with it.
    static const ShopItemData& Product() { return *demo::Tables::Get<LoaderShopItemData>().GetShopItemData(Potions); }
    // What the screen shows is what the server has.
    void ExpectTheServersGoods() {
        ExpectTheServersBag();
        int64_t gold = demo::Goods(ServerPlayer()).Amount(eItemType::Gold);
        EXPECT_EQ(CurrencyHelper::Currency().Gold, gold);
        // Bag and gold can be compared without a shop; the two checks below need its window.
        if (!Window()) return;
        EXPECT_EQ(Window()->GetHasCurrency(), gold);
        EXPECT_EQ(Window()->GetSourceItem(Potion)->productUseCount, Purchases().CountOf(Product()).buyCount);
    }
};

TEST_F(ShopTradeTest, AShopIsAskedForUntilItOpens) {
    int32_t merchant = FindByRow(Grocer)->zId;
    // The requests of one more talk.
    auto talk = [&](int shopId) {
        Shop().ReqNpcShopInfo(merchant, shopId);
        Me().Wait(0.1);
        return TakeSent<CS_ShopInfo>().size();
    };
    constexpr int NoShop = 99;
    for (int time = 0; time < 2; ++time) EXPECT_EQ(talk(NoShop), 1u) << "it is refused";
    // The refusal comes when the next one has been asked for.
    Shop().ReqNpcShopInfo(merchant, NoShop);
    // The late refusal of the first shop must not cancel the wait for the second, which still has
    // to open.
    EXPECT_EQ(talk(1), 2u);
    Me().Await("the shop", [] { return static_cast<bool>(Window()); });
    UIManager::Instance().CloseUI<UIWindowShop>();
    Shop().ReqNpcShopInfo(merchant, 1);
    EXPECT_EQ(talk(NoShop), 2u);
    Me().Wait(1);
    EXPECT_FALSE(Window()) << "the refused one was asked for last";

    Conditions().ignored = {ePacketId::CS_ShopInfo};
    // While a request for the same shop is unanswered it is not sent again. After the wait has
    // been given up, it is.
    EXPECT_EQ(talk(1), 1u);
    EXPECT_EQ(talk(1), 0u);
    GiveUpReplies();
    Conditions().ignored = {};
    EXPECT_EQ(talk(1), 1u);
    Me().Await("the shop", [] { return static_cast<bool>(Window()); });
    Me().Wait(6);
    // The shop is open by now, so talking again asks for nothing.
    EXPECT_EQ(talk(1), 0u);

    // The counts that follow a purchase open nothing.
    Fill(1);
    Push("btn_execute");
    Me().Tap("btn_yes");
    UIManager::Instance().CloseUI<UIWindowShop>();
    Me().Wait(1);
    EXPECT_FALSE(Window());
    // Drops what was sent in the meantime, so that the next talk counts only its own request.
    TakeSent<CS_ShopInfo>();
    EXPECT_EQ(talk(1), 1u);
}

TEST_F(ShopTradeTest, ANewDayOpensNoShop) {
    constexpr int NoMerchant = 0;
    constexpr int Armoury = 2;
    Visit();
    Close();
    Shop().ReqNpcShopInfo(NoMerchant, Armoury);
    Me().Wait(0.2);
    // Moves the time on the server's record of the visit back by a day, as if the day had changed
    // since. Whatever the server sends then must not open a window.
    ServerPlayer().shopVisit->told = ServerPlayer().shopVisit->told - TimeSpan::FromDays(1);
    Me().Wait(1);
    EXPECT_FALSE(Window());
}

TEST_F(ShopTradeTest, WhatTheCartShowsIsPaid) {
    SetItem(Potion, &ItemData::Stack, 10);
    SetProduct(Potions, &ShopItemData::GroupSaleCount, 3);
    SetProduct(Potions, &ShopItemData::CurrencyCount, 39);
    SetProduct(Potions, &ShopItemData::LimitedAbleCount, 20);
    Visit();
    int64_t potions = Bag().GetItemStackCount(Potion);
    // 11 bundles of 3 are 33 units, which make three stacks of 10 and a rest of 3. At a price of
    // 39 the tax does not come out even, so any difference in rounding between client and server
    // would show in the gold.
    Fill(11);
    // The counts that follow a purchase may come late.
    Tell(SC_ShopInfo{ePacketCommonResult::Success});
    EXPECT_EQ(Cart(), "401x10 401x10 401x10 401x3 ");
    std::string left = TextOf("lbl_mygold");
    Trade();
    // The label already showed the gold that would be left, so paying must not change it.
    EXPECT_EQ(TextOf("lbl_mygold"), left);
    EXPECT_EQ(Bag().GetItemStackCount(Potion), potions + 33);
    EXPECT_EQ(Cart(), "");
    ExpectTheServersGoods();
}

TEST_F(ShopTradeTest, WhatIsAddedMeanwhileStaysInTheCart) {
    SetProduct(Potions, &ShopItemData::GroupSaleCount, 3);
    Visit();
    Fill(2);
    // Slow enough that the next bundle goes into the cart before the reply. The reply may then
    // take out only the 6 units it was for, and 3 of the 9 stay.
    servers->network.delay = 0.8;
    Trade();
    Fill(1);
    EXPECT_EQ(Cart(), "401x9 ");
    Me().Wait(5);
    EXPECT_EQ(Cart(), "401x3 ");
    ExpectTheServersGoods();
}

TEST_F(ShopTradeTest, TheRestCanBeAddedWhileMostOfAStackIsBeingSold) {
    Visit(Buyer);
    ItemPtr potions = First(Potion);
    auto add = [](int64_t count) { Window()->OnCallback_ClickIncCount(static_cast<int>(count)); };
    Me().Tap(Window()->Element<ItemScrollView>("ivenscroll")->GetItemSlot(potions)->RectTransform());
    Me().Wait(0.3);
    // All but 4 of the stack are on their way to the server when the last 4 are added. They must
    // be neither refused as more than the stack has nor removed by the reply.
    add(potions->count - 4);
    servers->network.delay = 0.8;
    Trade();
    add(4);
    Me().Wait(5);
    EXPECT_EQ(Cart(), "401x4 ");
    ExpectTheServersBag();
}

TEST_F(ShopTradeTest, WhatExceedsTheLimitNowLeavesTheCart) {
    SetProduct(Potions, &ShopItemData::GroupSaleCount, 3);
    SetProduct(Potions, &ShopItemData::LimitedAbleCount, 5);
    Visit();
    Fill(4);
    // The counts rise because the cart only shrinks here. Of a limit of 5 bundles, 1 bought leaves
    // 4, so all 12 units stay; 3 bought leave 2 bundles or 6 units; 5 leave none.
    for (auto [bought, cart] : {std::pair(1, "401x12 "), {3, "401x6 "}, {5, ""}}) {
        Tell(SC_ShopInfo{ePacketCommonResult::Success, {{.shopItemDataId = Potions, .buyCount = bought}}});
        EXPECT_EQ(Cart(), cart) << bought;
    }
}

TEST_F(ShopTradeTest, WhatCantBeBoughtIsNotAskedFor) {
    constexpr int Diamonds = 2, Tokens = 711;
    struct Case {
        const char* message;
        std::function<void()> prepare;
    };
    // The 20 gold of the first case would pay for two potions but not for the 1 of tax. Nothing
    // empties the bag after the third case, so the last two run with a full one and still have to
    // name the missing money.
    const Case cases[] = {
        {"SystemMessage_311", [] { CurrencyHelper::SetGold(20, eItemFromType::None); }},
        {"SystemMessage_3101", [&] { SetItem(Potion, &ItemData::ItemWeight, InventoryManager::MaxWeight()); }},
        {"SystemMessage_310",
         [&] {
             Give(111, Bag().GetEmptySlotCount());
             // The store makes an offer to those whose bag is full.
             Me().Await("the offer", [] { return Newcomer::Sees("obj_bmpopupobject"); });
             // Visit opens the shop anew for each case, so the one opened by the offer's wait must
             // not remain.
             Close();
         }},
        {"UIPK_NotEnoughCurrencyAmount",
         [&] {
             SetProduct(Potions, &ShopItemData::CurrencyType, Tokens);
             SetProduct(Potions, &ShopItemData::CurrencyCount, 1000000);
         }},
        {"UI_Shop_Move_Confirm_Desc",
         [&] {
             SetProduct(Potions, &ShopItemData::CurrencyType, Diamonds);
             SetProduct(Potions, &ShopItemData::CurrencyCount, 1000000000);
         }},
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(test.message);
        test.prepare();
        Visit();
        Fill(2);
        Trade();
        AwaitText(test.message);
        EXPECT_TRUE(TakeSent<CS_ShopBuy>().empty());
        EXPECT_EQ(Cart(), "401x2 ");
        UIManager::Instance().CloseUI<UIWindowShop>();
        Me().Wait(5);
        // Undoes the case's changes: the tables go back, and the client's gold is set to what the
        // server has, since the first case changed it on the client alone.
        tables.Restore();
        CurrencyHelper::SetGold(demo::Goods(ServerPlayer()).Amount(eItemType::Gold), eItemFromType::None);
    }
}

TEST_F(ShopTradeTest, NothingIsPaidTwiceOrForNothing) {
    SetProduct(Potions, &ShopItemData::LimitedAbleCount, 5);
    Visit();
    int64_t potions = Bag().GetItemStackCount(Potion);
    auto bought = [&] { return Bag().GetItemStackCount(Potion) - potions; };
    Fill(2);

    // The reply is lost, or late.
    Conditions().ignored = {ePacketId::CS_ShopBuy};
    Trade();
    EXPECT_FALSE(Window()->Element<Button>("btn_execute")->IsInteractable());
    GiveUpReplies();
    EXPECT_EQ(Cart(), "401x2 ");
    // Giving up the wait must not send the purchase a second time.
    EXPECT_EQ(TakeSent<CS_ShopBuy>().size(), 1u);
    ExpectTheServersGoods();

    // What is left has been bought elsewhere.
    Conditions().ignored = {};
    // Of 5 only 1 is left now, and the client hasn't been told. It therefore asks for 2, and the
    // server has to refuse them as a whole instead of selling one.
    Purchases().Add(Product(), 4);
    Trade();
    EXPECT_EQ(Cart(), "401x2 ") << "a refusal changes nothing";
    EXPECT_EQ(bought(), 0);

    Me().Tap("btn_empty");
    Fill(1);
    Trade();
    EXPECT_EQ(bought(), 1);
    ExpectTheServersGoods();
}

TEST_F(ShopTradeTest, TheGoodsAreTheServersAfterALostConnection) {
    SetProduct(Potions, &ShopItemData::LimitedAbleCount, 5);
    Visit();
    Fill(2);
    Conditions().hangsUpAt = {ePacketId::CS_ShopBuy};
    Trade();
    // It has taken place all the same.
    demo::Goods goods(ServerPlayer());
    goods.Charge(eItemType::Gold, 20);
    goods.Give(Potion, 2);
    Purchases().Add(Product(), 2);
    AwaitReconnection();
    Me().Wait(1);
    EXPECT_FALSE(Window());
    Visit();
    ExpectTheServersGoods();
    // Only 3 of the 5 are left, so the 9 touches that add stop there. This shows that the client
    // took over the server's count after it came back.
    Fill(9);
    EXPECT_EQ(Cart(), "401x3 ");
    Trade();
    ExpectTheServersGoods();
}

}
}
