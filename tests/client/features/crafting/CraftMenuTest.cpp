// How the player finds a recipe.

#include <algorithm>

#include <gmock/gmock.h>

#include "client/core/util/ServerTime.h"
#include "tests/client/features/crafting/CraftWorld.h"

namespace vanta {
namespace {

using testing::ElementsAre;

// Walks through the tabs, menus and categories of the crafting screen and checks which recipes are
// listed, in what order, and which one is shown. Listed reads the data behind the scrolling list,
// while the tests of visibility go to its slots. PushMenu and PushSubCategory tap and then wait
// for the list to change, and a category can be pushed once its menu has been expanded. Tests that
// change recipe tables do so before the step that builds the list, since that is where the change
// shows.
class CraftMenuTest : public CraftWorld {
protected:
    static constexpr int Plate = 240201;
    static constexpr int Leather = 240101;

    // Taken from the data and not from the cards, because an entry out of sight may have no slot.
    // The order is that of the list on the screen.
    std::vector<int> Listed() {
        std::vector<int> ids;
        for (const ListData& entry : Window()->Element<ReusableScrollRect>("obj_listmenu")->GetDataList()) {
            ids.push_back(entry.Get<InstanceCraftingData>()->craftingData->Id);
        }
        return ids;
    }
    void PushMenu(eMainCategoryMenu menu) {
        Me().Tap(*Window()->GetMenuCard(menu)->Element<Rectangle>("btn_category"));
        Me().Wait(0.3);
    }
    void PushSubCategory(size_t index) {
        auto cards = Window()->Element("obj_expandcategorylistcontent")->FindAll<UICardCraftCategorySub>();
        Me().Tap(cards.at(index)->RectTransform());
        Me().Wait(0.3);
    }
    static int Recipe() { return CellOf(Window()->Panel().Recipe(), &CraftingData::Id); }
};

TEST_F(CraftMenuTest, WhatCanBeMadeNowComesFirst) {
    // For the second, the fourth and one that costs more gold than there is.
    Give(503, 10);
    Give(401, 2);
    Give(420);
    // Its materials are in the bag, so the gold alone moves 410103 from third place to last. The
    // others stay in the order of their ids.
    SetRecipe(410103, &CraftingData::CraftingNeedGold, 2'000'000'000);
    Open();
    Push("tab_menu4");
    EXPECT_THAT(Listed(), ElementsAre(410101, 410102, 410104, 410103));
    // The tutorial points at them.
    Row<ItemData> product = DataManager::Get<LoaderItemData>().GetItemData(405);
    // The card is looked up by the item that is made, not by the recipe: 405 is the product of
    // 410103.
    EXPECT_EQ(Window()->GetTargetCard(*product)->Recipe().Id, 410103);
}

TEST_F(CraftMenuTest, MenusMayHaveCategories) {
    Open();
    Push("tab_menu2");
    PushMenu(eMainCategoryMenu::Armor);
    // Pushing the menu does two things at once: it lists the first category and unfolds the choice
    // of the others. Choosing one folds it up again and shows the first recipe of the new list.
    EXPECT_THAT(Listed(), ElementsAre(Leather));
    EXPECT_TRUE(Me().Sees("obj_expandcategory"));
    PushSubCategory(1);
    EXPECT_FALSE(Me().Sees("obj_expandcategory"));
    EXPECT_THAT(Listed(), ElementsAre(Plate, 240202, 240203));
    EXPECT_EQ(Recipe(), Plate);
    PushMenu(eMainCategoryMenu::Armor);
    EXPECT_TRUE(Me().Sees("obj_expandcategory"));
    Push("btn_expandcategoryclose");
    EXPECT_FALSE(Me().Sees("obj_expandcategory"));
    // Tapped directly, since PushMenu would wait 0.3 seconds in between. The second tap must not
    // fold up what the first has unfolded.
    for (int tap = 0; tap < 2; ++tap) {
        Me().Tap(*Window()->GetMenuCard(eMainCategoryMenu::Armor)->Element<Rectangle>("btn_category"));
        Me().Wait(0.1);
    }
    EXPECT_TRUE(Me().Sees("obj_expandcategory")) << "a double tap opens them, too";
}

TEST_F(CraftMenuTest, TheListIsThatOfAClass) {
    // A class that is not the player's. Leather is the one recipe in the first armor category, so
    // the list becomes empty and a message takes the place of the details.
    SetRecipe(Leather, &CraftingData::UseClassId, 6);
    Open();
    // A tab for weapons opens at those of the player's class, and lists all.
    Push("tab_menu1");
    EXPECT_FALSE(Me().Sees("btn_classfilter"));
    PushMenu(eMainCategoryMenu::Staff);
    EXPECT_THAT(Listed(), ElementsAre(160101, 160102, 160103, 160104));

    Push("tab_menu2");
    PushMenu(eMainCategoryMenu::Armor);
    EXPECT_TRUE(Me().Sees("obj_craftlistmsg"));
    EXPECT_FALSE(Me().Sees("obj_Middle") || Me().Sees("obj_MaterialList"));
    // A link shows it all the same.
    Open(Leather);
    EXPECT_THAT(Listed(), ElementsAre(Leather));
    EXPECT_EQ(Recipe(), Leather);
}

TEST_F(CraftMenuTest, WhatIsLookedForIsInSight) {
    // As if all recipes were potions.
    const auto& recipes = DataManager::Get<LoaderCraftingData>();
    RowList<CraftingData> all;
    for (const CraftingData& recipe : recipes.GetAllValues()) all.push_back(&recipe);
    // Replaces the list of the potions' category by one of all recipes, which makes it long enough
    // to need scrolling.
    tables.Set(recipes.GetCategoryCraftingItemList(recipes.GetCraftingData(PotionRecipe)->CraftingCategoryId), all);
    auto isInSight = [&](int recipeId) {
        Ref<ReusableScrollRect> list = Window()->Element<ReusableScrollRect>("obj_listmenu");
        std::vector<int> ids = Listed();
        Ref<Rectangle> slot = list->GetSlot(static_cast<int>(std::ranges::find(ids, recipeId) - ids.begin()));
        // Without a slot the entry is too far away to have a card. Otherwise corner 0 bounds it
        // below and corner 2 above, with one unit of tolerance at either edge.
        if (!slot) return false;
        auto card = slot->Corners();
        auto view = list->Opening()->Corners();
        return card[0].y > view[0].y - 1 && card[2].y < view[2].y + 1;
    };
    // The list has no cards yet.
    UIManager::Instance().ShowUI<UIScreenCraft>([](UIScreenCraft& screen) { screen.ShowLinkCraft(PotionRecipe); });
    Me().Wait(1);
    EXPECT_TRUE(isInSight(PotionRecipe));
    // The same link once more, now into a screen that is already open and showing another list.
    Open(Plate);
    Open(PotionRecipe);
    EXPECT_TRUE(isInSight(PotionRecipe));

    Open(Plate);
    Open(PotionRecipe);
    for (int recipeId : Listed()) {
        // Called for its effect: it scrolls to the card that it returns. There is no wait before
        // the check, so the scrolling has to be done when the call returns.
        Window()->GetTargetCard(
            *DataManager::Get<LoaderItemData>().GetItemData(recipes.GetCraftingData(recipeId)->CraftingItemID));
        EXPECT_TRUE(isInSight(recipeId)) << recipeId;
    }
}

TEST_F(CraftMenuTest, AnEmptyCategoryMayBeChosenWhileMaterialsStillLoad) {
    Open();
    Window()->Panel().ShowCraftingItem(DataManager::Get<LoaderCraftingData>().GetCraftingData(PotionRecipe));
    // Follows without a wait, while the cards for the potion are still on their way. When they
    // arrive late, they must not be added to a panel that shows no recipe.
    Window()->Panel().ShowCraftingItem(nullptr);
    Me().Wait(1);
    EXPECT_TRUE(Cards().empty());
}

TEST_F(CraftMenuTest, WhatIsOverIsNotListed) {
    constexpr int Festival = 520101;
    // Until a day after its end.
    SetRecipe(Festival, &CraftingData::CraftEndDate, TroskUtil::ServerTime() - TimeSpan::FromHours(23));
    Open();
    Push("tab_menu5");
    PushMenu(eMainCategoryMenu::Event01);
    EXPECT_THAT(Listed(), ElementsAre(Festival));
    SetRecipe(Festival, &CraftingData::CraftEndDate, TroskUtil::ServerTime() - TimeSpan::FromHours(25));
    // Going to another menu and back has the list built again with the new date.
    PushMenu(eMainCategoryMenu::LimitCraft);
    PushMenu(eMainCategoryMenu::Event01);
    EXPECT_THAT(Listed(), ElementsAre());
    Window()->Close();
    Me().Wait(0.3);

    // One kind has nothing any more, so there is one tab less: the last one, whichever kind that is.
    for (const CraftingData& recipe : DataManager::Get<LoaderCraftingData>().GetAllValues()) {
        if (recipe.LimitedType == eLimitedType::None) continue;
        tables.Set(recipe.CraftEndDate, DateTime(2023, 6, 30));
    }
    Open();
    EXPECT_TRUE(Me().Sees("tab_menu4"));
    EXPECT_FALSE(Me().Sees("tab_menu5"));
    // A link still leads there, where no other tab is lit.
    auto lit = [] {
        std::vector<int> tabs;
        // All six are asked, also the hidden one, as it is tab 5 that the link lights.
        for (int tab = 0; tab < 6; ++tab) {
            if (Window()->Element<Toggle>(Format("tab_menu{0}", tab))->IsOn()) tabs.push_back(tab);
        }
        return tabs;
    };
    Open(Festival);
    EXPECT_THAT(lit(), ElementsAre(5));
    Push("tab_menu0");
    EXPECT_THAT(lit(), ElementsAre(0));
}

}
}
