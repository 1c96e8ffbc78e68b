/*
 * Plays the ways of filling a cart through the shop's own controls: the number pad, the weight
 * steps, touches on the bag, and the lists for automatic buying and selling. A test sets tables
 * and bag first, then opens the shop, presses buttons and compares the cart's text, in which
 * 401x50 is 50 units of item 401. The automatic lists and the chosen weight step outlive the
 * window, so several tests close it and visit again to see what was kept.
 */
#include "client/core/CurrencyHelper.h"
#include "client/features/shop/ShopWeight.h"
#include "tests/client/features/shop/ShopWorld.h"

namespace vanta {
namespace {

class ShopPickingTest : public ShopWorld {
protected:
    // Everything the number pad allows, as it shows it; empty if it does not open.
    std::string AddMost() {
        // The label is read before btn_ok is pushed, while the pad is still open.
        Me().Push("btn_howMany");
        if (!Me().Sees("btn_max")) return {};
        Me().Push("btn_max");
        std::string most = TextOf("lbl_result");
        Me().Push("btn_ok");
        return most;
    }
    // In the shop that buys, a touch selects and the next one adds.
    void Add(const ItemPtr& item) {
        // The wait lets the first touch take effect before the second one comes.
        for (int touch = 0; touch < 2; ++touch) {
            Me().Tap(SlotOf(item)->RectTransform());
            Me().Wait(0.2);
        }
    }
    // On their card in the auto-buy list or the auto-sell list.
    void TouchPotions(std::string_view key) {
        // Finds the entry by its data and scrolls to it before asking for its slot, so that a card
        // shows it. The list must have an entry for potions; without one the index would be past
        // the end.
        ReusableScrollRect& list = *Window()->Element<ReusableScrollRect>("obj_autolist");
        auto isMeant = [](const ListData& entry) { return entry.Get<InstanceShopItem>()->itemId == Potion; };
        auto index = std::ranges::find_if(list.GetDataList(), isMeant) - list.GetDataList().begin();
        list.MoveToScroll(static_cast<int>(index));
        Me().Wait(0.2);
        Me().Tap(*FindElement(list.GetSlot(static_cast<int>(index))->Object(), key)->Get<Rectangle>());
    }
    static Ref<UICardItemSlot> SlotOf(const ItemPtr& item) {
        return Window()->Element<InventoryScrollView>("ivenscroll")->GetItemSlot(item);
    }
    static bool IsMarked(const ItemPtr& item) { return SlotOf(item)->GetSceneObject("check")->IsActiveSelf(); }
};

TEST_F(ShopPickingTest, AsMuchAsFitsAndMayBeBought) {
    struct Case {
        const char* what;
        int limit, inCart;
        const char* pad;
        const char* cart;
    };
    // With a limit of 5 and 3 in the cart the pad offers 2, which makes 5. With 5 in the cart it
    // does not open, and the cart stays as it is.
    SetItem(Potion, &ItemData::Stack, 50);
    for (const Case& test :
         {Case{"a stack", 0, 0, "50", "401x50 "}, Case{"what is left of a limit", 5, 3, "2", "401x5 "},
          Case{"nothing is left", 5, 5, "", "401x5 "}}) {
        SCOPED_TRACE(test.what);
        SetProduct(Potions, &ShopItemData::LimitedAbleCount, test.limit);
        Visit();
        // One touch more than the cart should get, because the first only selects.
        for (int touch = 0; touch <= test.inCart; ++touch) Window()->OnSelectCard(Potion);
        EXPECT_EQ(AddMost(), test.pad);
        EXPECT_EQ(Cart(), test.cart);
        // The next case starts from an empty cart only if this window is gone.
        UIManager::Instance().CloseUI<UIWindowShop>();
        Me().Wait(0.2);
    }
}

// The bag holds a weight of 1000, of which 300 are used. The first step ends below 60 percent, so
// two potions of 100 fit and a third would reach it. The second step allows 79 percent, so four
// fit. Each button sets the cart to what fits in all and does not add to it: 2 becomes 4, not 6.
TEST_F(ShopPickingTest, UpToAStepOfTheWeight) {
    SetItem(Potion, &ItemData::ItemWeight, 100.0f);
    SetProduct(Potions, &ShopItemData::CurrencyCount, 10);
    Carry(300);
    Visit();
    Window()->OnSelectCard(Potion);
    Me().Push("btn_Func1");
    EXPECT_EQ(Cart(), "401x2 ");
    Me().Push("btn_Func2");
    EXPECT_EQ(Cart(), "401x4 ");

    // Seven potions cost 70 and 3 of tax, which 75 covers; eight would cost 84.
    CurrencyHelper::SetGold(75, eItemFromType::None);
    SetItem(Potion, &ItemData::ItemWeight, 0.0f);
    Me().Push("btn_Func1");
    EXPECT_EQ(Cart(), "401x7 ") << "for what weighs nothing the money is the limit";

    // Once the bag itself is past the step, even a potion without weight is refused, and what was
    // in the cart is dropped.
    Carry(600);
    Me().Push("btn_Func1");
    EXPECT_EQ(Cart(), "");
    AwaitText(Format("무게가 {0:P0}에 도달하여 더 이상 아이템을 추가할 수 없습니다.", 0.6));

    // The auto-buy list fills the bag up to the step that was chosen last.
    Window()->OnSelectCard(0);
    Me().Push("tgl_Func2");
    Close();
    // Reads the options back from the device, so the check below sees what was saved and not what
    // was left in memory.
    VantaOptions::LoadDeviceOptions();
    EXPECT_FLOAT_EQ(ShopWeight::Limit(), 0.79f) << "the next run of the program knows it";
    Visit();
    EXPECT_TRUE(SceneObject::FindActive("tgl_Func2")->Get<Toggle>()->IsOn());
}

TEST_F(ShopPickingTest, ItemsOfTheBagAreSold) {
    SetItem(Potion, &ItemData::ItemSell, 2);
    Give(Potion, 30);
    int64_t had = First(Potion)->count;
    int64_t gold = CurrencyHelper::Currency().Gold;
    Visit(Buyer);
    Add(First(Potion));
    EXPECT_TRUE(IsMarked(First(Potion)));
    Me().Push("btn_most");
    EXPECT_EQ(Cart(), Format("401x{0} ", had));
    Me().Push("btn_minus");
    EXPECT_EQ(Cart(), Format("401x{0} ", had - 1));
    // Emptying the cart takes the mark off the item but keeps it selected, which is why btn_add10
    // works below without another touch.
    Me().Push("btn_empty");
    EXPECT_EQ(Cart(), "");
    EXPECT_FALSE(IsMarked(First(Potion)));

    Me().Push("btn_add10");
    // The request gets no reply, so the sale stays open and the button locked until GiveUpReplies
    // ends the wait. The cart keeps its 10 potions, and the second Trade sells them for 2 each,
    // which is 20 gold.
    Conditions().ignored = {ePacketId::CS_ShopSell};
    Trade();
    EXPECT_FALSE(Window()->Element<Button>("btn_execute")->IsInteractable()) << "a second touch would sell more";
    GiveUpReplies();
    Conditions().ignored = {};
    Trade();
    EXPECT_EQ(CurrencyHelper::Currency().Gold, gold + 20);
    EXPECT_EQ(First(Potion)->count, had - 10);
    EXPECT_EQ(Cart(), "");
    ExpectTheServersBag();
}

// Entries of a sale have to follow the items they stand for. Using one potion lowers the entry
// from 30 to 29, locking the stack removes its entry and its mark, and deleting the sword removes
// the last one.
TEST_F(ShopPickingTest, WhatIsForSaleFollowsTheBag) {
    constexpr int Sword = 111;
    Carry(1, 30);
    Visit(Buyer);
    Add(First(Potion));
    Me().Push("btn_most");
    Add(First(Sword));
    EXPECT_EQ(Cart(), "401x30 111x1 ");
    Use(First(Potion));
    EXPECT_EQ(Cart(), "401x29 111x1 ");
    InventoryManager::ItemLock(First(Potion), true);
    Me().Wait(0.1);
    EXPECT_EQ(Cart(), "111x1 ");
    EXPECT_FALSE(IsMarked(First(Potion)));
    InventoryManager::ItemDelete(First(Sword), 1);
    Me().Wait(0.1);
    EXPECT_EQ(Cart(), "");
}

TEST_F(ShopPickingTest, TheAutoBuyListFillsTheCart) {
    // Sets the wanted number of potions to one digit and leaves the list in its editing state. The
    // second push of btn_auto comes while the pad is open and must not end the editing, as the
    // locked btn_addauto shows at the end.
    auto want = [&](const char* digit) {
        Push("btn_auto");
        TouchPotions("btn_tooltip");
        Me().Await("btn_ok");
        // The pad lies over the list.
        Push("btn_auto");
        Me().Push(digit);
        Me().Push("btn_ok");
        EXPECT_FALSE(Window()->Element<Button>("btn_addauto")->IsInteractable()) << "the list is being changed";
    };
    SetProduct(Potions, &ShopItemData::AutoBuyCount, 50);
    Carry(1, 2);
    Visit();
    want("btn_num7");
    // Closing the shop in the middle of editing throws the change away. Only the push of btn_auto
    // after the next want saves it.
    Close();
    Visit();
    EXPECT_FALSE(Window()->Element<Button>("btn_addauto")->IsInteractable()) << "the list has not been saved";

    want("btn_num7");
    Push("btn_auto");
    Close();
    Visit();
    Push("btn_addauto");
    // The list names the number to own, not the number to buy: 7 wanted less 2 in the bag are 5.
    // After the trade nothing is missing, and the next push only gives a message.
    EXPECT_EQ(Cart(), "401x5 ") << "the bag has two";
    Trade();
    Push("btn_addauto");
    AwaitText("SystemMessage_ShopBuyOverCount");
    Carry(600);
    Push("btn_addauto");
    AwaitText(Format("무게가 {0:P0}에 도달하여 더 이상 아이템을 추가할 수 없습니다.", 0.6));

    // A wanted number of 0 takes the product off the list, so the saved text ends up empty.
    want("btn_num0");
    Push("btn_auto");
    EXPECT_EQ(VantaOptions::npcShop.AutoBuyLists, "");
}

// The list belongs to the device, where other classes play as well.
TEST_F(ShopPickingTest, WhatIsForOtherClassesStaysOnTheList) {
    constexpr int Drinks = 5, Drink = 404, Wizard = 2;
    SetItem(Drink, &ItemData::ClassType, Wizard);
    for (int item : {Potion, Drink}) SetItem(item, &ItemData::ItemWeight, 10.0f);
    Carry(1);
    // A saved entry is written as shop, product and count, so 1:5:58 stands for 58 of product 5 in
    // shop 1.
    VantaOptions::npcShop.SetAutoBuyList(1, {{Drinks, 58}});
    Visit();
    EXPECT_FALSE(Window()->Element<Button>("btn_addauto")->IsInteractable());
    Close();

    VantaOptions::npcShop.SetAutoBuyList(1, {{Drinks, 58}, {Potions, 58}});
    Visit();
    Push("btn_addauto");
    // At 10 each, 58 potions and the 1 carried weigh 581, just under the 590 of the first step. If
    // the drinks took a share of the room, fewer potions would fit.
    EXPECT_EQ(Cart(), "401x58 ") << "all the room is for what can be bought";
    // Opens and closes the list, which saves it again. The entry that this class can't use has to
    // survive that.
    for (int touch = 0; touch < 2; ++touch) Push("btn_auto");
    EXPECT_EQ(VantaOptions::npcShop.AutoBuyLists, "1:5:58 1:1:58 ");
}

TEST_F(ShopPickingTest, TheAutoSellListFillsTheCart) {
    SetItem(Potion, &ItemData::ItemSell, 2);
    Carry(1, 30);
    Visit(Buyer);
    // Two taps 0.1 seconds apart still have to leave the list open, since the next step touches a
    // card on it.
    for (int tap = 0; tap < 2; ++tap) {
        Me().Tap(*Window()->Element<Rectangle>("btn_auto"));
        Me().Wait(0.1);
    }
    TouchPotions("tgl_check");
    Add(First(Potion));
    AwaitText("SystemMessage_AutoSellSettingNoSell");
    EXPECT_EQ(Cart(), "") << "nothing is sold beside the list";
    Push("btn_auto");
    Push("btn_addauto");
    EXPECT_EQ(Cart(), "401x30 ");

    // The sword is one of a group.
    constexpr int Weapons = 501, AllPotions = 512;
    // Here the list is set in the options while the shop is open, and the next push of btn_addauto
    // already uses it.
    VantaOptions::npcShop.SetAutoSellList(Shop().ShopId(), {AllPotions, Weapons});
    Push("btn_addauto");
    EXPECT_EQ(Cart(), "401x30 111x1 ");
    Trade();
    EXPECT_EQ(Bag().Backpack().Size(), 0u);
    Push("btn_addauto");
    AwaitText("SystemMessage_AutoSellSettingItemNone");
}

}
}
