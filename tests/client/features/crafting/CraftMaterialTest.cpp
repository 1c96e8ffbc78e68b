// The materials of a recipe: what may stand in for them, and where they lead.

#include <gmock/gmock.h>

#include "client/features/crafting/popups/UIPopupItemChange.h"
#include "client/features/trade/UITradeWindow.h"
#include "tests/client/features/crafting/CraftWorld.h"

namespace vanta {
namespace {

using testing::ElementsAre;

// Drives the material cards of the crafting screen by taps and checks what they show, what a craft
// sends and takes, and where their buttons lead. The constructor puts the sword and one of each
// gem in the bag and makes the recipe cost no gold and succeed, so that the cores are what a test
// still has to supply. Press opens a card's button group and taps a button in it; where that
// brings up the popup of substitutes, Choose goes on from there. Cards go by their place in the
// recipe: 0 is the sword, 1 the cores, 2 the gems.
class CraftMaterialTest : public CraftWorld {
protected:
    static constexpr int Recipe = 110103;
    // Its materials: a sword of level 3, two cores, and two of one or the other gem.
    static constexpr int Sword = 131;
    static constexpr int Gem = 507;
    // The same, but not for trade.
    static constexpr int OtherGem = 520;
    // The second substitute for a core.
    static constexpr int Shard = 515;

    CraftMaterialTest() {
        demo::Goods(ServerPlayer()).Give({.itemId = Sword, .count = 1, .enchantLevel = 3});
        SetRecipe(Recipe, &CraftingData::CraftingNeedGold, 0);
        SetRecipe(Recipe, &CraftingData::CraftingProp, 100);
        SetRecipe(Recipe, &CraftingData::CraftingGreatProp, 0);
        Give(Gem);
        Give(OtherGem);
    }

    // The group has to be opened first and closes by itself within three seconds, so the second
    // tap must follow soon. The card is looked up again for it rather than kept over the wait.
    void Press(size_t material, std::string_view button) {
        Me().Tap(*Cards().at(material)->Element<Rectangle>("btn_showbuttongroup"));
        Me().Wait(0.2);
        Me().Tap(*Cards().at(material)->Element<Rectangle>(button));
        Me().Wait(0.5);
    }
    // In the popup that is open.
    void Choose(size_t substitute, std::string_view button = "btn_changeitem") {
        // Relies on a Press that has opened the popup before.
        Ref<UIPopupItemChange> popup = UIManager::Instance().GetActiveUI<UIPopupItemChange>();
        auto cards = popup->Element("obj_itemchangelistcontent")->FindAll<UICardItemChange>();
        Me().Tap(*cards.at(substitute)->Element<Rectangle>(button));
        Me().Wait(0.5);
    }
};

TEST_F(CraftMaterialTest, ASubstituteIsCountedRequestedAndTaken) {
    Give(Shard, 3);
    Open(Recipe);
    EXPECT_TRUE(Me().Sees("btn_craftingbuttondisable"));
    EXPECT_EQ(CountOf(1), "<color=#CC4024FF>0 (+0)</color> / 2");
    // Both gems together.
    EXPECT_EQ(CountOf(2), "<color=#9CB753FF>2 (+0)</color> / 2");

    Press(1, "btn_itemchange");
    Choose(2);
    EXPECT_EQ(CountOf(1), "<color=#9CB753FF>3 (+0)</color> / 2");
    EXPECT_FALSE(Me().Sees("btn_craftingbuttondisable"));
    // The amount may go past what the bag holds: two crafts need 4, which 3 shards do not cover,
    // so the count turns red. It has to be back at 1 for the craft below.
    Push("btn_plus");
    EXPECT_EQ(CountOf(1), "<color=#CC4024FF>3 (+0)</color> / 4");
    Push("btn_minus");

    Craft();
    std::vector<CS_ItemCraft> sent = TakeSent<CS_ItemCraft>();
    ASSERT_EQ(sent.size(), 1);
    // A line is named by one item even if two are used up: OtherGem is missing here, yet it is
    // gone from the bag afterwards.
    EXPECT_THAT(sent[0].materialList, ElementsAre(Sword, Gem, Shard));
    EXPECT_EQ(Bag().GetItemStackCount(Shard), 1);
    EXPECT_EQ(Bag().GetItemStackCount(Gem) + Bag().GetItemStackCount(OtherGem), 0);
    ExpectTheServersBag();
}

TEST_F(CraftMaterialTest, MaterialsLeadToTheirRecipesAndBackAgain) {
    auto recipe = [] { return Window()->Panel().Recipe()->Id; };
    Open(Recipe);
    EXPECT_FALSE(Me().Sees("btn_craftingback"));
    // Two links, then two steps back: 110103, 440102, 440101, and the same way in reverse. The
    // screen thus has to remember more than the last recipe.
    Press(1, "btn_linkcraftingitem");
    EXPECT_EQ(recipe(), 440102);
    Press(0, "btn_linkcraftingitem");
    EXPECT_EQ(recipe(), 440101);
    Push("btn_craftingback");
    EXPECT_EQ(recipe(), 440102);
    Push("btn_craftingback");
    EXPECT_EQ(recipe(), Recipe);
    EXPECT_FALSE(Me().Sees("btn_craftingback"));

    // Also out of the choice of a substitute.
    Press(1, "btn_itemchange");
    Choose(1, "btn_quicklink");
    EXPECT_FALSE(UIManager::Instance().GetActiveUI<UIPopupItemChange>());
    EXPECT_EQ(recipe(), 440105);
    // What the player chooses in the list ends the way back.
    Me().Tap(*Window()->Element<ReusableScrollRect>("obj_listmenu")->GetSlot(0));
    Me().Wait(0.3);
    EXPECT_FALSE(Me().Sees("btn_craftingback"));
}

TEST_F(CraftMaterialTest, ButtonsCloseByThemselvesAndLeadToTheExchange) {
    Open(Recipe);
    auto open = [&](size_t material) {
        Me().Tap(*Cards().at(material)->Element<Rectangle>("btn_showbuttongroup"));
        Me().Wait(0.2);
    };
    auto isOpen = [&](size_t material) { return Cards().at(material)->Element("obj_buttongroup")->IsActive(); };
    open(0);
    open(2);
    EXPECT_TRUE(!isOpen(0) && isOpen(2));
    Me().Wait(3);
    EXPECT_FALSE(isOpen(2));
    // Opened afresh, so that the three seconds cannot be what closes it 0.2 seconds after the next
    // tap.
    open(2);
    // Another recipe has another material there, or the gold.
    Me().Tap(*Window()->Element<ReusableScrollRect>("obj_listmenu")->GetSlot(0));
    Me().Wait(0.2);
    EXPECT_FALSE(isOpen(2));
    Open(Recipe);
    open(2);
    Me().Tap(*Cards().at(2)->Element<Rectangle>("btn_exchange"));
    Me().Await("the exchange", [] { return static_cast<bool>(UIManager::Instance().GetActiveUI<UITradeWindow>()); });
    EXPECT_FALSE(Window());
}

}
}
