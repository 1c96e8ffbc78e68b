// A craft, from the amount to the result: what bounds it, what forbids it, and what can happen while it runs.

#include <gmock/gmock.h>

#include "client/core/BlockContents.h"
#include "client/core/CurrencyHelper.h"
#include "client/data/VantaConst.h"
#include "client/features/crafting/popups/UIPopupCraftResult.h"
#include "client/features/crafting/popups/UIPopupItemChange.h"
#include "client/net/NetworkManager.h"
#include "client/protocol/Inventory.h"
#include "client/ui/popups/UIKeyPadPopup.h"
#include "tests/client/TextIn.h"
#include "tests/client/features/crafting/CraftWorld.h"

namespace vanta {
namespace {

// Follows a craft through its stages: the amount is chosen, a gauge runs during which it can still
// be cancelled, one request is sent for the whole amount, and the reply leads to the popup of
// results. The tests step in at these stages with taps, changed tables, packets from the server or
// a cut connection, and compare the bag, the screen and the packets sent. Waits of one second land
// within the gauge, those of four go past its end. TakeSent also removes what it returns, so a
// later call counts only newer packets.
class CraftTest : public CraftWorld {
protected:
    static constexpr int LinenShirt = 206;
    static constexpr int Ring = 301;
    static constexpr int HomeStone = 402;
    static constexpr int Tonic = 405;
    static constexpr int Hide = 501;
    // Of two of these rings.
    static constexpr int RingRecipe = 320102;
    // For the account, five times.
    static constexpr int LimitedRecipe = 510103;

    // Leaves out the warehouse, which a craft also draws on, but includes what the player wears.
    int64_t InBag(int itemId) { return Bag().GetItemStackCount(itemId); }
    std::string Amount() { return TextOf("txt_howMany"); }
};

TEST_F(CraftTest, MaterialsComeFromTheBagAndThenFromTheWarehouse) {
    Give(Herb, 2);
    demo::Goods(ServerPlayer()).Store({.itemId = Herb, .count = 5});
    Open(PotionRecipe);
    Push("btn_plus");
    // From 1 to 3, which is more than the 2 herbs in the bag and so needs the warehouse.
    Push("btn_plus");
    EXPECT_EQ(Amount(), "3");
    int64_t gold = CurrencyHelper::Currency().Gold;
    Craft();
    EXPECT_THAT(TakeSent<CS_ItemCraft>(), testing::SizeIs(1));
    // Three crafts of 5 potions and 10 gold each. The bag gives its 2 herbs first and the
    // warehouse the third, which leaves 4 of its 5.
    EXPECT_EQ(InBag(Potion), 15);
    EXPECT_EQ(InBag(Herb), 0);
    EXPECT_EQ(Warehouse().at(0).count, 4);
    EXPECT_EQ(CurrencyHelper::Currency().Gold, gold - 30);
    ExpectTheServersBag();

    // The screen knows what is left.
    Me().Push("btn_resultOk");
    // The amount starts again at 1, and the most is now the 4 herbs that are left in the
    // warehouse.
    EXPECT_EQ(Amount(), "1");
    Push("btn_most");
    EXPECT_EQ(Amount(), "4");
}

TEST_F(CraftTest, TheAmountIsBoundedByAllThatACraftTakes) {
    struct Case {
        const char* name;
        const char* most;
        std::function<void()> prepare;
    };
    int recipe = PotionRecipe;
    // The most is the smallest of several bounds. With 10 herbs it is 10, unless gold or the stack
    // allows less: at 249 potions a craft, four make 996 and a fifth would exceed 999. If the herb
    // line takes none, the stack alone decides: 199 times 5 is 995, and 200 times 5 is too many. A
    // price of 0 sets no bound. Where nothing can be made, the amount still shows 1.
    const Case cases[] = {
        {"materials", "10", [&] {}},
        {"gold", "3", [&] { SetRecipe(recipe, &CraftingData::CraftingNeedGold, CurrencyHelper::Currency().Gold / 3); }},
        {"no gold", "10", [&] { SetRecipe(recipe, &CraftingData::CraftingNeedGold, 0); }},
        {"a stack", "4", [&] { SetRecipe(recipe, &CraftingData::CraftingItemCount, 999 / 4); }},
        {"a line that takes none", "199", [&] { SetMaterial(recipe, 0, &CraftingMaterial::MaterialIdCount, 0); }},
        {"a locked stack", "1", [&] { First(Herb)->isLocked = true; }},
        {"nothing", "1", [&] { Empty(); }},
    };
    for (const auto& [name, most, prepare] : cases) {
        SCOPED_TRACE(name);
        // Each case changes tables or the stack, so both are put back first. The preparation comes
        // after the herbs, because one case locks them.
        tables.Restore();
        Empty();
        Give(Herb, 10);
        prepare();
        Open(recipe);
        Push("btn_most");
        EXPECT_EQ(Amount(), most);
        Push("btn_least");
        Push("btn_minus");
        EXPECT_EQ(Amount(), "1");
        Window()->Close();
        Me().Wait(0.3);
    }
    // There is no number to type.
    Empty();
    Open(recipe);
    EXPECT_FALSE(Window()->Element<Button>("btn_howMany")->IsInteractable());
}

TEST_F(CraftTest, EquipmentIsNoMaterialWhileItIsWornLockedOrEnchantedOtherwise) {
    SetMaterial(RingRecipe, 0, &CraftingMaterial::EnchantValue, 3);
    SetMaterial(RingRecipe, 0, &CraftingMaterial::MaterialIdCount, 1);
    // Takes the second line out of account, so that a single ring decides whether the recipe can
    // be made.
    SetMaterial(RingRecipe, 1, &CraftingMaterial::MaterialIdCount, 0);
    struct Case {
        const char* name;
        int32_t level;
        bool isLocked;
        std::vector<int32_t> wornAt;
        bool serves;
    };
    const Case cases[] = {
        {"as it should be", 3, false, {0, 0}, true}, {"a lower level", 2, false, {0, 0}, false},
        {"a higher level", 4, false, {0, 0}, false}, {"locked", 3, true, {0, 0}, false},
        {"worn", 3, false, {33, 0}, false},          {"worn in the other set", 3, false, {0, 33}, false},
    };
    for (const auto& [name, level, isLocked, wornAt, serves] : cases) {
        SCOPED_TRACE(name);
        Empty();
        demo::Goods(ServerPlayer()).Give({.itemId = Ring, .count = 1, .enchantLevel = level});
        // The ring just given, since the bag was emptied before. It is changed in the server's
        // record, of which the client learns only by asking for its inventory again.
        ItemPacket& ring = Record().items.back();
        ring.isLocked = isLocked;
        ring.equipSlot = wornAt;
        InventoryManager::AskInventoryData();
        Me().Wait(0.1);
        Open(RingRecipe);
        // Unlike the amount on the screen, which stays at 1 or above, this goes down to 0.
        EXPECT_EQ(Window()->Panel().GetCanMaxCraftCount(), serves ? 1 : 0);
        EXPECT_EQ(Me().Sees("btn_craftingbuttondisable"), !serves);
        Window()->Close();
        Me().Wait(0.3);
    }
}

TEST_F(CraftTest, WhatForbidsACraftIsTold) {
    auto closeCrafting = [](bool isOff) {
        BlockContents::Instance().UpdateBlockInfo(
            {{{eContentsType::Crafting, Client::Account().ServerGroupId(), isOff}}});
    };
    struct Case {
        const char* message;
        std::function<void()> prepare;
    };
    int recipe = PotionRecipe;
    // Each preparation breaks one condition and leaves the others intact. 1000 potions from one
    // craft do not fit a stack of 999, and a bag with as many slots as are in use has no room for
    // a new item.
    const Case cases[] = {
        {"UIPK_BlockContents", [&] { closeCrafting(true); }},
        {"SystemMessage_311", [&] { SetRecipe(recipe, &CraftingData::CraftingNeedGold, 2'000'000'000); }},
        {"CraftProcessingCountingOverErrorMessag", [&] { SetRecipe(recipe, &CraftingData::CraftingItemCount, 1000); }},
        {"SystemMessage_Crafting_Inventory_Penalty",
         [&] {
             SetItem(Herb, &ItemData::ItemWeight, 1'000'000);
             Give(Herb);
         }},
        {"SystemMessage_Crafting_Inventory_NotPeriod",
         [&] {
             SetRecipe(recipe, &CraftingData::LimitedType, eLimitedType::Period);
             SetRecipe(recipe, &CraftingData::CraftEndDate, DateTime(2023, 6, 30));
         }},
        // The last one, since the bag stays as small.
        {"CraftInventorySlotCountFailErrorMessage",
         [&] {
             auto used = static_cast<int32_t>(Bag().Backpack().Size());
             Tell(SC_InventorExpand{.result = ePacketCommonResult::Success, .currentInventoryCount = used});
         }},
    };
    for (const auto& [message, prepare] : cases) {
        SCOPED_TRACE(message);
        tables.Restore();
        Empty();
        Give(Herb, 10);
        prepare();
        Me().Wait(0.1);
        Open(recipe);
        Push("btn_craftingbutton");
        AwaitText(message);
        // Longer than the gauge, so that a craft which had started in spite of the message would
        // have sent its request by now.
        Me().Wait(4);
        EXPECT_THAT(TakeSent<CS_ItemCraft>(), testing::IsEmpty());
        // Restoring the tables does not undo this, and the next case would meet the wrong message.
        closeCrafting(false);
        Window()->Close();
        Me().Wait(0.3);
    }
}

TEST_F(CraftTest, ALimitIsAskedForAndKept) {
    Give(506, 100);
    Give(507, 100);
    // Two of the five are used up before the screen opens, so 3 remain. The text gives what
    // remains and then the limit.
    ServerPlayer().Household().crafts.GetOrAdd(LimitedRecipe) = 2;
    Open(LimitedRecipe);
    EXPECT_EQ(TextOf("txt_limitlocationcount"), Localization::Format("UI_Craft_LimitemCount_Max", 3, 5));
    EXPECT_EQ(TextOf("txt_limitlocationterm"), "~ 2099-12-31");
    Push("btn_most");
    EXPECT_EQ(Amount(), "3");
    Push("btn_plus");
    EXPECT_EQ(Amount(), "3");
    // That of another recipe.
    Tell(SC_CraftingLimit{ePacketCommonResult::Success, PotionRecipe, 1});
    EXPECT_EQ(Amount(), "3");
    Push("btn_most");
    EXPECT_EQ(Amount(), "3");
    Craft();
    Me().Push("btn_resultOk");
    EXPECT_EQ(TextOf("txt_limitlocationcount"), Localization::Format("UI_Craft_LimitemCount_Max", 0, 5));

    Push("btn_craftingbutton");
    AwaitText("CraftProcessingCountingOverErrorMessage");
    // Still the one request of the craft above: the push with nothing left to make has sent none.
    EXPECT_THAT(TakeSent<CS_ItemCraft>(), testing::SizeIs(1));
    // It is not that of the next one.
    Give(Herb, 10);
    Open(PotionRecipe);
    Push("btn_most");
    EXPECT_EQ(Amount(), "10");
}

TEST_F(CraftTest, ACraftCanBeCancelledUntilItsRequestIsSent) {
    Give(Herb, 3);
    Open(PotionRecipe);
    auto byButton = [&] { Push("btn_craftingcancel"); };
    auto byBackKey = [&] { Me().Hit(Key::Escape); };
    // Both ways of cancelling go through the same steps. The herbs have to survive each round, as
    // the craft at the end needs one.
    for (const std::function<void()>& cancel : {std::function<void()>(byButton), std::function<void()>(byBackKey)}) {
        Push("btn_craftingbutton");
        Me().Wait(1);
        // Nothing else can be touched meanwhile.
        Push("tab_menu1");
        Push("btn_plus");
        EXPECT_EQ(Window()->Panel().Recipe()->Id, PotionRecipe);
        cancel();
        Me().Wait(4);
        EXPECT_THAT(TakeSent<CS_ItemCraft>(), testing::IsEmpty());
    }
    Craft();
    // One craft's worth, which also shows that the pushes on plus during the gauge have not raised
    // the amount.
    EXPECT_EQ(InBag(Potion), 5);
}

TEST_F(CraftTest, WhatIsRequestedCannotBeCancelledAndKeepsItsOutcomeSecretUntilItIsShown) {
    // The great success is certain and yields another item, so its outcome could be told early by
    // the bag, the material count or the limit.
    SetRecipe(PotionRecipe, &CraftingData::CraftingGreatProp, 100);
    SetRecipe(PotionRecipe, &CraftingData::GreatCraftingItemID, Tonic);
    SetRecipe(PotionRecipe, &CraftingData::GreatCraftingItemCount, 1);
    SetRecipe(PotionRecipe, &CraftingData::LimitedType, eLimitedType::Account);
    SetRecipe(PotionRecipe, &CraftingData::CraftingCount, 5);
    SetRecipe(PotionRecipe, &CraftingData::CraftEndDate, DateTime(2099, 12, 31));
    Give(Herb);
    Open(PotionRecipe);
    Push("btn_craftingbutton");
    Me().Await("the request", [&] { return !TakeSent<CS_ItemCraft>().empty(); });
    // The reply may arrive at some point in this loop, but the count has to stay at 1 until the
    // popup is open. Escape is pressed throughout and must neither cancel the craft nor close the
    // screen. The limit of 500 ends the loop if no popup comes.
    for (int i = 0; i < 500 && !UIManager::Instance().GetActiveUI<UIPopupCraftResult>(); ++i) {
        ASSERT_EQ(CountOf(0), "<color=#9CB753FF>1 (+0)</color> / 1");
        Me().Hit(Key::Escape);
    }
    Me().Push("btn_resultOk");
    EXPECT_EQ(InBag(Tonic), 1);
    EXPECT_EQ(CountOf(0), "<color=#CC4024FF>0 (+0)</color> / 1");
    EXPECT_EQ(TextOf("txt_limitlocationcount"), Localization::Format("UI_Craft_LimitemCount_Max", 4, 5));
}

TEST_F(CraftTest, ADoubleTapCountsOnce) {
    Give(Herb, 3);
    Open(PotionRecipe);
    auto tapTwice = [&](const char* button) {
        // The two lie at the same place.
        const Rectangle& place = *Window()->Element<Rectangle>(button);
        // After the first tap the other button appears under the finger. The second tap, 0.1
        // seconds later, must not undo what the first has done: neither cancel the new craft nor
        // start another after the cancel.
        for (int i = 0; i < 2; ++i) {
            Me().Tap(place);
            Me().Wait(0.1);
        }
    };
    tapTwice("btn_craftingbutton");
    Me().Wait(1);
    EXPECT_TRUE(Window()->Panel().IsCrafting());
    tapTwice("btn_craftingcancel");
    Me().Wait(1);
    EXPECT_FALSE(Window()->Panel().IsCrafting());
}

TEST_F(CraftTest, APopupThatOpensAfterItsStartDoesNotChangeIt) {
    Give(Herb, 10);
    Open(PotionRecipe);
    // Tapped without a wait, so the craft is started while the keypad may still be opening.
    Me().Tap(*Window()->Element<Rectangle>("btn_howMany"));
    Push("btn_craftingbutton");
    // Whether the keypad gets to open is left open. If it does, choosing the maximum must not turn
    // the running craft of 1 into one of 10.
    if (Ref<UIKeyPadPopup> pad = UIManager::Instance().GetActiveUI<UIKeyPadPopup>()) {
        Me().Tap(*pad->Element<Rectangle>("btn_max"));
        Me().Tap(*pad->Element<Rectangle>("btn_ok"));
    }
    Me().Push("btn_resultOk");
    EXPECT_EQ(TakeSent<CS_ItemCraft>().at(0).count, 1);

    constexpr int Cap = 203, Ingot = 512, Steel = 517, HelmetRecipe = 220102;
    Give(Cap);
    Give(Steel, 2);
    Give(Ingot, 5);
    Open(HelmetRecipe);
    Me().Tap(*Cards().at(1)->Element<Rectangle>("btn_showbuttongroup"));
    Me().Wait(0.3);
    Me().Tap(*Cards().at(1)->Element<Rectangle>("btn_itemchange"));
    // The same with the choice of a substitute: its popup is still on the way when the craft
    // starts, and must not be there half a second later.
    Push("btn_craftingbutton");
    Me().Wait(0.5);
    EXPECT_TRUE(Window()->Panel().IsCrafting());
    EXPECT_FALSE(UIManager::Instance().GetActiveUI<UIPopupItemChange>());
}

TEST_F(CraftTest, EachOutcomeHasItsItemsAndIsTold) {
    struct Case {
        const char* name;
        int chance;
        int greatChance;
        int consolation;
        const char* counts;
        int gain;
        int64_t gained;
        std::string message;
    };
    // Two crafts per case, so the gains are 2 times 2 tonics, 2 times 5 potions and 2 times 3 home
    // stones. The message for a failure names the 3 of a single craft, not the 6. The first case
    // has an ordinary chance of 0, so the great one does not depend on it.
    const Case cases[] = {
        {"great success", 0, 100, HomeStone, "2 0 0", Tonic, 4, ""},
        {"success", 100, 0, HomeStone, "0 2 0", Potion, 10, ""},
        {"failure", 0, 0, HomeStone, "0 0 2", HomeStone, 6,
         Localization::Format("CraftFailErrorMessage", Localization::Get("Item_Potion"),
                              Localization::Get("Item_HomeStone"), 3)},
        {"failure without anything", 0, 0, 0, "0 0 2", Potion, 0, ""},
    };
    SetRecipe(PotionRecipe, &CraftingData::GreatCraftingItemID, Tonic);
    SetRecipe(PotionRecipe, &CraftingData::GreatCraftingItemCount, 2);
    SetRecipe(PotionRecipe, &CraftingData::FailCraftingItemCount, 3);
    for (const auto& [name, chance, greatChance, consolation, counts, gain, gained, message] : cases) {
        SCOPED_TRACE(name);
        SetRecipe(PotionRecipe, &CraftingData::CraftingProp, chance);
        SetRecipe(PotionRecipe, &CraftingData::CraftingGreatProp, greatChance);
        SetRecipe(PotionRecipe, &CraftingData::FailCraftingItemID, consolation);
        // Also removes the gains of the case before, so that the count below is that of this case
        // alone.
        Empty();
        Give(Herb, 2);
        Open(PotionRecipe);
        Push("btn_most");
        Push("btn_craftingbutton");
        // While this button is there, results are outstanding. The one awaited further down
        // appears with the last of them, and the message may be read only then.
        Me().Await("btn_resultSkip");
        Ref<UIPopupCraftResult> popup = UIManager::Instance().GetActiveUI<UIPopupCraftResult>();
        EXPECT_EQ(TextIn(*popup, "txt_message"), "") << "it would tell what is still to come";
        Me().Await("btn_resultOk");
        EXPECT_EQ(TextIn(*popup, "txt_greatCount") + " " + TextIn(*popup, "txt_successCount") + " " +
                      TextIn(*popup, "txt_failCount"),
                  counts);
        EXPECT_EQ(TextIn(*popup, "txt_message"), message);
        EXPECT_EQ(InBag(gain), gained);
        Me().Push("btn_resultOk");
        Me().Wait(0.3);
    }
}

TEST_F(CraftTest, ACraftEndsWithoutAResultIfItsReplyIsLost) {
    Give(Herb, 2);
    Open(PotionRecipe);
    // The server passes over the request, so no herb is used and no reply comes until the wait is
    // given up.
    Conditions().ignored = {ePacketId::CS_ItemCraft};
    Push("btn_craftingbutton");
    Me().Await("the request", [&] { return !TakeSent<CS_ItemCraft>().empty(); });
    GiveUpReplies();
    EXPECT_FALSE(Window()->Panel().IsCrafting());
    EXPECT_TRUE(Me().Sees("btn_craftingbutton"));
    Me().Wait(0.5);

    // If it comes after all, the next one goes on.
    Conditions().ignored = {};
    Push("btn_craftingbutton");
    Me().Wait(1);
    // The late reply to the first craft arrives during the gauge of the second. Its results are
    // shown, but the second craft goes on and has its own popup afterwards. The 5 potions are
    // those of the second, as this packet brings no items.
    Tell(SC_ItemCraft{.result = ePacketCommonResult::Success, .craftingId = PotionRecipe, .successCount = 1});
    Me().Push("btn_resultOk");
    EXPECT_TRUE(Window()->Panel().IsCrafting());
    Me().Push("btn_resultOk");
    EXPECT_EQ(InBag(Potion), 5);

    // Its results are shown, whatever the player looks at by then.
    Push("tab_menu0");
    // No craft is running and another tab is open, yet the popup comes. Showing it must not leave
    // the screen as if it were crafting.
    Tell(SC_ItemCraft{.result = ePacketCommonResult::Success, .craftingId = PotionRecipe, .greatSuccessCount = 1});
    Me().Push("btn_resultOk");
    Push("tab_menu1");
    EXPECT_FALSE(Window()->Panel().IsCrafting());
}

TEST_F(CraftTest, TwoTapsOnSkipLeaveTheResults) {
    Give(Herb, 10);
    Open(PotionRecipe);
    Push("btn_most");
    Push("btn_craftingbutton");
    Me().Await("btn_resultSkip");
    Me().Wait(0.5);
    Ref<UIPopupCraftResult> popup = UIManager::Instance().GetActiveUI<UIPopupCraftResult>();
    const Rectangle& skip = *popup->Element<Rectangle>("btn_resultSkip");
    // The second tap falls on the place where the button was. It must not close the popup, or
    // there would be nothing left to confirm below.
    for (int i = 0; i < 2; ++i) {
        Me().Tap(skip);
        Me().Wait(0.1);
    }
    Me().Push("btn_resultOk");
}

TEST_F(CraftTest, WhatTheTutorialTeachesCanBeMadeWhileCraftingIsClosed) {
    BlockContents::Instance().UpdateBlockInfo({{{eContentsType::Crafting, Client::Account().ServerGroupId(), true}}});
    Give(Hide, 3);
    Give(Herb, 2);
    // The player wears one.
    int64_t before = InBag(LinenShirt);
    Open(VantaConst::ITEMCRAFT_TUTORIAL_ID);
    Craft();
    EXPECT_EQ(InBag(LinenShirt), before + 1);
}

TEST_F(CraftTest, TheScreenMayBeClosedByOthersMeanwhile) {
    // First the screen is closed during the gauge, which ends the craft unsent, then with the
    // request on its way, which the server still carries out. Hence no popup in either round, but
    // 5 potions in all.
    for (bool isReplyDue : {false, true}) {
        Give(Herb);
        Open(PotionRecipe);
        Push("btn_craftingbutton");
        Me().Wait(1);
        if (isReplyDue) Me().Await("the request", [&] { return !TakeSent<CS_ItemCraft>().empty(); });
        Window()->Close();
        Me().Wait(4);
        EXPECT_FALSE(UIManager::Instance().GetActiveUI<UIPopupCraftResult>());
    }
    EXPECT_EQ(InBag(Potion), 5);
    Open();
    Me().Push("btn_close");
    EXPECT_FALSE(Window());
}

TEST_F(CraftTest, AMaterialThatGoesMeanwhileIsMissedByTheServer) {
    Give(Herb);
    Open(PotionRecipe);
    Push("btn_craftingbutton");
    Me().Wait(1);
    // Taken on the server alone, so the client still believes in the herb and sends its request.
    // The refusal has to end the craft and leave the button disabled.
    demo::Goods(ServerPlayer()).Take(Record().items.back(), 1);
    Me().Wait(4);
    EXPECT_THAT(TakeSent<CS_ItemCraft>(), testing::SizeIs(1));
    EXPECT_FALSE(Window()->Panel().IsCrafting());
    EXPECT_TRUE(Me().Sees("btn_craftingbuttondisable"));
    EXPECT_EQ(InBag(Potion), 0);
}

TEST_F(CraftTest, ALostConnectionCostsNoMoreThanTheCraftThatWasAsked) {
    struct Case {
        const char* name;
        std::function<void()> await;
        int potions;
    };
    // A craft whose request has not been sent is lost with the connection and costs nothing. One
    // that was sent is carried out, and its potions are there after reconnecting.
    const Case cases[] = {
        {"during the gauge", [&] { Me().Wait(1); }, 0},
        {"with the reply due", [&] { Me().Await("the request", [&] { return !TakeSent<CS_ItemCraft>().empty(); }); },
         5},
    };
    for (const auto& [name, await, potions] : cases) {
        SCOPED_TRACE(name);
        Empty();
        demo::Goods(ServerPlayer()).Store({.itemId = Herb, .count = 3});
        Open(PotionRecipe);
        // Drops the request of the round before, which would otherwise fulfil the wait for this
        // one at once.
        TakeSent<CS_ItemCraft>();
        Push("btn_craftingbutton");
        await();
        servers->network.Cut();
        Reconnect();
        EXPECT_EQ(InBag(Potion), potions);
        // What the warehouse has now.
        Open(PotionRecipe);
        Push("btn_most");
        // 3 herbs if nothing was made, 2 if the one craft went through. The client has to count
        // the warehouse as it is after reconnecting, not as it was before the cut.
        EXPECT_EQ(Amount(), potions == 0 ? "3" : "2");
        Craft();
        Me().Push("btn_resultOk");
        Window()->Close();
        Me().Wait(0.3);
    }
}

}
}
