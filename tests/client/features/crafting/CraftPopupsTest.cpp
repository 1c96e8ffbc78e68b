// The popups about crafting: the results one by one, what is made of an item, and how much of it is used.

#include <string>
#include <vector>

#include <gmock/gmock.h>

#include "client/data/loaders/presentation/LoaderUIConfig.h"
#include "client/features/crafting/popups/UIPopupCraftDrop.h"
#include "client/features/crafting/popups/UIPopupCraftInfo.h"
#include "client/features/crafting/popups/UIPopupCraftResult.h"
#include "client/features/crafting/popups/UIPopupItemDetailCraft.h"
#include "client/features/crafting/popups/UIQuantityPopup.h"
#include "client/features/inventory/detail/UIPopupItemDetail.h"
#include "client/features/trade/TradeContents.h"
#include "client/features/trade/UITradeWindow.h"
#include "client/ui/UINeighbours.h"
#include "tests/client/TextIn.h"
#include "tests/client/features/crafting/CraftWorld.h"

namespace vanta {
namespace {

// Covers the popups around crafting: the results that appear in turn, the recipes that use an
// item, the choice of a quantity, and the sources and values of an item. ShowResults feeds the
// result popup directly, without a craft, and Counts reads its three totals. ShowRecipes goes from
// an item's details to the list of its recipes, and Make goes on from that list to the crafting
// screen. Shown finds the open popup by its type and is empty when there is none, which is how the
// tests tell that something has closed.
class CraftPopupsTest : public CraftWorld {
protected:
    using enum CraftResult::eResultType;

    template <class Popup>
    static Ref<Popup> Shown() {
        return UIManager::Instance().GetActiveUI<Popup>();
    }
    // Looks for the key inside the given window or card, which matters where several cards have a
    // button of the same name.
    void PushIn(UIBase& window, std::string_view key) {
        Me().Tap(*window.Element<Rectangle>(key));
        Me().Wait(0.3);
    }

    void ShowResults(std::vector<CraftResult> results) {
        UIManager::Instance().ShowUI<UIPopupCraftResult>(
            [results = std::move(results)](UIPopupCraftResult& popup) { popup.SetData(results); });
        Me().Await("the results", [] { return static_cast<bool>(Shown<UIPopupCraftResult>()); });
    }
    // How many of each kind have been shown.
    static std::string Counts() {
        UIPopupCraftResult& popup = *Shown<UIPopupCraftResult>();
        return TextIn(popup, "txt_greatCount") + " " + TextIn(popup, "txt_successCount") + " " +
               TextIn(popup, "txt_failCount");
    }

    // What is made of an item that the player has.
    void ShowRecipes(int itemId) {
        GameInventory::Get().ShowItemDetail(First(itemId), {});
        // The button may lie outside the visible part of the details, where it could not be
        // pushed.
        Me().ScrollTo("_btnitemcraftlist");
        Me().Push("_btnitemcraftlist");
        Me().Await("the recipes", [] { return static_cast<bool>(Shown<UIPopupItemDetailCraft>()); });
    }
    // Goes on to the recipe in that place of the list.
    void Make(int index) {
        Ref<ReusableScrollRect> list =
            Shown<UIPopupItemDetailCraft>()->Element<ReusableScrollRect>("obj_nestedScrollView");
        PushIn(*list->GetSlot(index)->Object().Get<UICardDetailCraft>(), "btn_shortcutscraft");
        // Fulfilled at once if the screen was open before. The wait after it is then what gives
        // the screen time to change its recipe.
        Me().Await("the crafting screen", [] { return static_cast<bool>(Window()); });
        Me().Wait(0.5);
    }
};

TEST_F(CraftPopupsTest, ResultsComeOneByOneUnlessThePlayerWantsThemAll) {
    // One result is there at once and about one more follows each second: "1 0 0" at the start, "1
    // 1 0" after one second, "1 2 1" after three. The fifth is then still to come, and until it
    // has, neither Escape nor the close button ends the popup.
    ShowResults({{121, GreatSuccess}, {Potion, Success}, {Potion, Success}, {Potion, Fail}, {Potion, Fail}});
    EXPECT_EQ(Counts(), "1 0 0");
    Me().Wait(1);
    EXPECT_EQ(Counts(), "1 1 0");
    Me().Wait(2);
    EXPECT_EQ(Counts(), "1 2 1");
    Me().Hit(Key::Escape);
    PushIn(*Shown<UIPopupCraftResult>(), "btn_resultClose");
    ASSERT_TRUE(Shown<UIPopupCraftResult>()) << "there is more to come";

    // Adds the outstanding failure to the totals at once, after which Escape does close the popup.
    Me().Push("btn_resultSkip");
    EXPECT_EQ(Counts(), "1 2 2");
    EXPECT_FALSE(Me().Sees("btn_resultSkip"));
    Me().Wait(0.5);
    Me().Hit(Key::Escape);
    Me().Wait(0.3);
    EXPECT_FALSE(Shown<UIPopupCraftResult>());

    ShowResults({{Potion, Success}});
    Me().Push("btn_resultOk");
    Me().Wait(0.3);
    EXPECT_FALSE(Shown<UIPopupCraftResult>()) << "a single one is no reason to wait";
}

TEST_F(CraftPopupsTest, AnItemLeadsToWhatIsMadeOfIt) {
    Give(Herb);
    ShowRecipes(Herb);
    UIPopupItemDetailCraft& popup = *Shown<UIPopupItemDetailCraft>();
    std::vector<int> recipes;
    for (const ListData& entry : popup.Element<ReusableScrollRect>("obj_nestedScrollView")->GetDataList()) {
        recipes.push_back(entry.Get<CraftingData>()->Id);
    }
    EXPECT_THAT(recipes,
                testing::ElementsAre(216001, 410101, 410102, 410103, 410104, 420101, 420201, 430101, 430103, 510102));
    // Places count from 0, so 1 is 410101, the second in the list above.
    Make(1);
    EXPECT_EQ(Window()->Panel().Recipe()->Id, PotionRecipe);
    EXPECT_FALSE(Shown<UIPopupItemDetail>() || Shown<UIPopupItemDetailCraft>());

    ShowRecipes(Herb);
    // The way through a screen that exists already: it has to go from the first recipe to 410102
    // instead of being opened.
    Make(2);
    EXPECT_EQ(Window()->Panel().Recipe()->Id, 410102) << "the screen was open already";
}

TEST_F(CraftPopupsTest, NoRecipeCanBeMadeWhileTheMenuLocksCrafting) {
    // Has to be in place before the button is pushed, since that is when the lock is told. The
    // list of recipes itself still opens.
    tables.Set(DataManager::Get<LoaderUIConfig>().GetUIConfigData(eMenuType::Crafting)->UILockType, eUILockType::Lock);
    Give(Herb);
    ShowRecipes(Herb);
    Me().Push("btn_shortcutscraft");
    AwaitText("SystemMessage_313");
    EXPECT_FALSE(Window());
}

TEST_F(CraftPopupsTest, AFullBasketIsAskedForBeforeTheExchangeIsLeftForARecipe) {
    Give(Herb);
    UITradeWindow::Open();
    Me().Await("the exchange", [] { return static_cast<bool>(Shown<UITradeWindow>()); });
    Me().Wait(0.5);
    TradeContents::Instance().AddToBasket(std::make_shared<InstanceTradeItem>(TradeItemPacket{.itemId = Herb}));
    // "No" comes first and has to leave the basket as it is: otherwise the second round would have
    // nothing to ask about. "Yes" then gives up the basket, closes the exchange and opens the
    // recipe.
    for (const char* answer : {"btn_no", "btn_yes"}) {
        ShowRecipes(Herb);
        Me().Push("btn_shortcutscraft");
        AwaitText("UI_Trade_DeleteBasket");
        EXPECT_FALSE(Window());
        Me().Push(answer);
        Me().Wait(0.5);
    }
    ASSERT_TRUE(Window());
    EXPECT_TRUE(Window()->Panel().Recipe());
    EXPECT_FALSE(Shown<UITradeWindow>());
}

TEST_F(CraftPopupsTest, TheQuantityStaysWithinWhatThereIs) {
    Give(Herb, 3);
    std::vector<int64_t> chosen;
    auto open = [&] {
        // The callback gets an item whose count is the chosen amount.
        UIManager::Instance().ShowUI<UIQuantityPopup>()->Set(
            First(Herb), [&](const ItemPtr& item) { chosen.push_back(item->count); });
        Me().Wait(0.3);
    };
    open();
    Me().Push("btn_minus");
    EXPECT_EQ(TextOf("txt_howMany"), "0");
    // Confirming 0 closes the popup without a call: the only entry in chosen at the end is the 2
    // of the second round.
    Me().Push("btn_yes");
    EXPECT_FALSE(Shown<UIQuantityPopup>());
    open();
    // One push more than there are herbs, and the number stops at 3.
    for (int i = 0; i < 4; ++i) Me().Push("btn_plus");
    EXPECT_EQ(TextOf("txt_howMany"), "3");
    Me().Push("btn_minus");
    Me().Push("btn_yes");
    EXPECT_THAT(chosen, testing::ElementsAre(2));
    // The stack in the bag keeps its 3 although the callback was given 2, so the choice must not
    // be written into the item that was passed in.
    EXPECT_EQ(First(Herb)->count, 3);
}

TEST_F(CraftPopupsTest, TellsWhereAMaterialIsFoundAndWhatAnItemCanDo) {
    constexpr int Hide = 501;
    UIManager::Instance().ShowUI<UIPopupCraftDrop>()->SetData(Hide);
    Me().Wait(0.3);
    std::vector<std::string> sources;
    for (const Ref<UICardCraftDrop>& card :
         Shown<UIPopupCraftDrop>()->Element("obj_content")->FindAll<UICardCraftDrop>()) {
        sources.push_back(TextIn(*card, "txt_name"));
    }
    EXPECT_THAT(sources, testing::ElementsAre("오리나무 초원"));
    Me().Hit(Key::Escape);
    Me().Wait(0.3);

    UIManager::Instance().ShowUI<UIPopupCraftInfo>()->SetData(*DataManager::Get<LoaderItemData>().GetItemData(121));
    Me().Wait(0.3);
    EXPECT_EQ(TextOf("txt_fixname"), "무기 공격력");
    EXPECT_EQ(TextOf("txt_fixvalue"), "+14");
    Me().Push("btnCloseSub");
    EXPECT_FALSE(Shown<UIPopupCraftInfo>());
}

}
}
