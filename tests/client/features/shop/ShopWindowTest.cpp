/*
 * Checks what the shop window and its cards show: limits, known skill books, prices, the tabs, the
 * money left and how full the bag is. Some tests make a single card and give it one product after
 * another, which also shows that nothing of the last product stays on it. The others open a shop,
 * touch cards or change the bag, and read the labels again without reopening it.
 */
#include <gmock/gmock.h>

#include "client/core/CurrencyHelper.h"
#include "client/features/inventory/detail/UIPopupItemDetail.h"
#include "client/features/shop/UICardNpcShop.h"
#include "client/ui/UIUtil.h"
#include "tests/client/TextIn.h"
#include "tests/client/features/shop/ShopWorld.h"

namespace vanta {
namespace {

class ShopWindowTest : public ShopWorld {
protected:
    static constexpr int BookSeller = 2011;

    static std::vector<int> Listed() {
        std::vector<int> items;
        for (const ListData& entry : Window()->Element<ReusableScrollRect>("obj_listcontainer")->GetDataList()) {
            items.push_back(entry.Get<InstanceShopItem>()->itemId);
        }
        return items;
    }
    // The list gives only the card's rectangle; the card component is taken from the object that
    // it belongs to. The index counts entries of the list.
    static Ref<UICardNpcShop> CardAt(int index) {
        Ref<Rectangle> card = Window()->Element<ReusableScrollRect>("obj_listcontainer")->GetSlot(index);
        return card->Object().Get<UICardNpcShop>();
    }
    void Pick(int index) {
        Me().Tap(CardAt(index)->RectTransform());
        Me().Wait(0.2);
    }
};

TEST_F(ShopWindowTest, ACardTellsWhatIsLeftOfALimit) {
    using Belong = eBelongType;
    using Reset = eResetRechargeType;
    struct Case {
        ShopItemData product;
        int bought;
        int64_t inCart;
        std::string text;
        bool isSoldOut;
    };
    // The limit counts bundles, while inCart counts units. With 3 bought and 6 units in bundles of
    // 3, the card shows 3 + 2 = 5 of 5 and is sold out. A limit of 0 is none, so even 9 bought
    // leave the card open.
    auto limited = [](int limit, Belong belong, Reset reset, int bundle = 1) {
        return ShopItemData{.Id = 1,
                            .ItemId = Potion,
                            .LimitedAbleCount = limit,
                            .BelongType = belong,
                            .ResetRechargeType = reset,
                            .CurrencyType = 1,
                            .GroupSaleCount = bundle};
    };
    const Case cases[] = {
        {limited(5, Belong::Character, Reset::Daily, 3), 3, 6, "(5/5)", true},
        {limited(5, Belong::Character, Reset::Daily, 3), 3, 3, "(4/5)", false},
        {limited(5, Belong::None, Reset::Week), 1, 0, "주간 1/5", false},
        {limited(5, Belong::None, Reset::None), 5, 0, "", true},
        {limited(0, Belong::Character, Reset::Daily), 9, 9, "", false},
    };
    Ref<UICardNpcShop> card = UIManager::Instance().CreateUI<UICardNpcShop>();
    // Taken before the first case turns the label to the warning color, so that the second case
    // can tell whether the card goes back.
    Color usual = card->Element<Label>("lbl_limitcount")->GetColor();
    for (const Case& each : cases) {
        SCOPED_TRACE(&each - cases);
        auto item = std::make_shared<InstanceShopItem>(&each.product);
        item->productUseCount = each.bought;
        item->inCart = each.inCart;
        card->UpdateItemData(item);
        EXPECT_EQ(TextIn(*card, "lbl_limitcount"), each.text);
        EXPECT_EQ(card->Element("obj_disable")->IsActiveSelf(), each.isSoldOut);
        if (each.text.empty()) continue;
        EXPECT_EQ(card->Element<Label>("lbl_limitcount")->GetColor(),
                  each.isSoldOut ? UIUtil::GetImpossibleColor() : usual);
    }
}

TEST_F(ShopWindowTest, SkillBooksThatThePlayerKnowsSaySo) {
    constexpr int Book = 431;
    Visit(BookSeller);
    // Stops the test here if another item comes first, because the checks below look at the first
    // card only.
    ASSERT_EQ(Listed().at(0), Book);
    auto expect = [&](bool isKnown) {
        Ref<UICardNpcShop> card = CardAt(0);
        EXPECT_EQ(TextIn(*card, "lbl_itemname").ends_with(" <color=red>(습득 완료)</color>"), isKnown);
        EXPECT_EQ(card->Element<UICardItemSlot>("icon")->Element("canNotUse")->IsActiveSelf(), isKnown);
    };
    expect(false);
    Give(Book);
    // Using the book teaches the skill, and the card has to show that while the shop stays open.
    Use(First(Book));
    expect(true);
}

// A shop that buys reuses its cards for items and for groups of them.
TEST_F(ShopWindowTest, AGroupOfItemsHasNoPrice) {
    ShopItemData item{.Id = 1, .ItemId = Potion, .LimitedAbleCount = 1, .GroupSaleCount = 1};
    ShopItemData group{.Id = 2, .AutoSellGroupId = 1, .GroupSaleCount = 1};
    Ref<UICardNpcShop> card = UIManager::Instance().CreateUI<UICardNpcShop>();
    card->isSale = true;
    // The item comes again after the group, so the same card has to hide its icon, currency and
    // tooltip button and then bring them back.
    for (const ShopItemData* product : {&item, &group, &item}) {
        bool isGroup = product == &group;
        card->UpdateItemData(std::make_shared<InstanceShopItem>(product));
        EXPECT_EQ(TextIn(*card, "lbl_gold"), isGroup ? "-" : "2");
        EXPECT_EQ(TextIn(*card, "lbl_itemname"), isGroup ? "일반 등급 무기" : "치유 물약");
        for (const char* key : {"icon", "spr_currency", "btn_tooltip"}) {
            EXPECT_EQ(card->Element(key)->IsActiveSelf(), !isGroup) << key;
        }
        EXPECT_EQ(card->Element("iconBG")->IsActiveSelf(), isGroup);
        EXPECT_FALSE(card->Element("obj_disable")->IsActiveSelf());
    }
}

TEST_F(ShopWindowTest, AShopListsWhatThePlayerCanUse) {
    Visit(Grocer);
    std::vector<int> all = Listed();
    Pick(0);
    EXPECT_EQ(Window()->GetSelectedItemId(), Potion);
    // Changing the tab filters the list and also drops the selection, so that no item stays chosen
    // that the tab doesn't show.
    Me().Push("toggle_tab_etc");
    EXPECT_THAT(Listed(), testing::ElementsAre(512, 506, 525));
    EXPECT_EQ(Window()->GetSelectedItemId(), 0);
    Me().Push("toggle_tab_all");
    EXPECT_EQ(Listed(), all);
    Close();

    Visit(BookSeller);
    EXPECT_THAT(Listed(), testing::Contains(432)) << "the knight's own";
    EXPECT_THAT(Listed(), testing::Not(testing::Contains(433))) << "that of another class";
}

TEST_F(ShopWindowTest, APictureIsTouchedLikeItsCard) {
    Visit(Grocer);
    const Rectangle& picture = *CardAt(0)->Element<Rectangle>("icon");
    // The first tap selects and leaves the cart empty, the second adds one. Holding the picture
    // afterwards opens the details and must not count as a further tap.
    for (const char* cart : {"", "401x1 "}) {
        Me().Tap(picture);
        Me().Wait(0.2);
        EXPECT_EQ(Cart(), cart);
    }
    Me().Hold(picture, 2);
    EXPECT_TRUE(UIManager::Find<UIPopupItemDetail>());
    EXPECT_EQ(Cart(), "401x1 ");
}

TEST_F(ShopWindowTest, TheMoneyIsWhatWillBeLeft) {
    Visit(Grocer);
    Pick(0);
    Pick(0);
    Me().Push("btn_add10");
    // With a tax of 5%.
    constexpr int64_t Price = 11 * 10 + 5;
    auto expect = [&](int64_t gold) { EXPECT_EQ(TextIn(*Window(), "lbl_mygold"), Format("{0:N0}", gold - Price)); };
    int64_t gold = CurrencyHelper::Currency().Gold;
    expect(gold);
    // Item 1 is gold. It arrives while the cart is filled, and the label has to rise by the full
    // 5000 with the price still taken off.
    Give(1, 5000);
    expect(gold + 5000);
}

TEST_F(ShopWindowTest, TheBagsFillingFollowsWhatComesIn) {
    SetItem(Potion, &ItemData::ItemWeight, 100.0f);
    Carry(300);
    Visit();
    auto expect = [](int items, const char* weight) {
        EXPECT_EQ(TextIn(*Window(), "lblTotal"), Format("{0}/{1}", items, Bag().SlotMax()));
        EXPECT_EQ(SceneObject::FindActive("lbl_weightrate")->Get<Label>()->Text(), weight);
    };
    // Three hundred of 1000 are 30 percent. Two potions of 100 add an entry and make 50; eight
    // more join their stack, so the number of entries stays, and 1300 is shown as 100%+.
    expect(1, "30%");
    Give(Potion, 2);
    expect(2, "50%");
    Give(Potion, 8);
    expect(2, "100%+");
}

TEST_F(ShopWindowTest, AShopThatBuysTakesItemsOfTheBag) {
    // Marks all items as new beforehand, otherwise the check that the shop hides this badge would
    // pass without showing anything.
    for (const auto& [serial, item] : Bag().Backpack()) item->newItem = true;
    Visit(Buyer);
    EXPECT_TRUE(Me().Sees("obj_sellempty"));
    EXPECT_FALSE(Me().Sees("toggle_tab_all"));
    InventoryScrollView& grid = *Window()->Element<InventoryScrollView>("ivenscroll");
    for (const Ref<UICardItemSlot>& card : grid.reusableContent().GetSlotObjectList<UICardItemSlot>()) {
        if (!card->Item()) continue;
        SCOPED_TRACE(card->Item()->itemId);
        // The two must be opposites: a card is barred exactly when its item can't be sold.
        EXPECT_NE(card->Element("canNotUse")->IsActiveSelf(), UIWindowShop::IsSellable(*card->Item()));
        EXPECT_FALSE(card->Element("newItem")->IsActiveSelf());
    }
    ItemPtr potion = First(Potion);
    auto touch = [&] {
        Me().Tap(Window()->Element<ItemScrollView>("ivenscroll")->GetItemSlot(potion)->RectTransform());
        Me().Wait(0.2);
    };
    touch();
    EXPECT_FALSE(potion->checkTarget) << "the first touch selects it";
    touch();
    // The flag sits on the bag's own item and not on the card, so it would outlast the window.
    // That is why it is checked again after the sale and after closing.
    EXPECT_TRUE(potion->checkTarget);
    EXPECT_EQ(TextIn(*Window(), "lbl_mygold"), Format("{0:N0}", CurrencyHelper::Currency().Gold + 2));
    Trade();
    EXPECT_FALSE(potion->checkTarget);
    Ref<UICardItemSlot> card = Window()->Element<ItemScrollView>("ivenscroll")->GetItemSlot(potion);
    EXPECT_FALSE(card->IsCheckIcon());

    // One touch is enough this time, because the item is still selected after the sale.
    touch();
    EXPECT_TRUE(potion->checkTarget);
    Close();
    EXPECT_FALSE(Window());
    EXPECT_FALSE(potion->checkTarget);
}

}
}
