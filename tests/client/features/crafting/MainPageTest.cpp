// The first page of the crafting screen: what it suggests, and the bookmarks.

#include <vector>

#include <gmock/gmock.h>

#include "tests/client/features/crafting/CraftWorld.h"

namespace vanta {
namespace {

using ::testing::ElementsAre;
using ::testing::IsEmpty;

// The player is a knight with a rare sword.
class MainPageTest : public CraftWorld {
protected:
    // This is an item to give and put on, whereas the constants below are ids of recipes and are
    // compared with CraftingData::Id.
    static constexpr int PlateArmor = 212;

    static constexpr int LegendarySword = 110105;
    static constexpr int EpicSword = 110104;
    static constexpr int Shield = 210101;
    static constexpr int LegendaryShield = 210103;
    static constexpr int Gauntlets = 250102;
    static constexpr int CapeRecipe = 290101;

    // The search starts at the named place, because the same recipe can have a card in several
    // columns at once. This hides the Cards() of CraftWorld, which finds material cards.
    static std::vector<Ref<UICardCraftItemList>> Cards(std::string_view place) {
        return Window()->Element(place)->FindAll<UICardCraftItemList>();
    }
    // The recipes on the cards of a column, from the top.
    static std::vector<int> Recipes(std::string_view place) {
        std::vector<int> ids;
        for (const Ref<UICardCraftItemList>& card : Cards(place)) ids.push_back(card->Recipe().Id);
        return ids;
    }
    // A missing card ends the test with its id and place in the message, so callers can use the
    // result without checking it for null.
    static Ref<UICardCraftItemList> CardOf(std::string_view place, int recipeId) {
        for (const Ref<UICardCraftItemList>& card : Cards(place)) {
            if (card->Recipe().Id == recipeId) return card;
        }
        throw std::runtime_error(Format("no card of {0} in {1}", recipeId, place));
    }
    // Push searches from the window, where many cards have elements of these names. Starting from
    // the card makes sure that its own star or icon is tapped.
    void PushIn(UIBase& card, std::string_view key) {
        Me().Tap(*card.Element<Rectangle>(key));
        Me().Wait(0.3);
    }
    // The large one at the top of a column leads there.
    int FollowFirst(std::string_view column) {
        // The tap opens the page of the recipe. Its id has to be read there before tab_menu0 leads
        // back to the first page, where the next call finds its column again.
        PushIn(*Window()->Element<CraftSuggestions>(column), "btn_item");
        int recipeId = CellOf(Window()->Panel().Recipe(), &CraftingData::Id);
        Push("tab_menu0");
        return recipeId;
    }
};

// The large suggestion at the top is not among the cards that Recipes returns, so the sword is
// checked by following it. With a rare sword in hand the best is the legendary one, and the next
// step is the epic one.
TEST_F(MainPageTest, SuggestsTheBestAndTheNextStepForEachSlot) {
    Give(PlateArmor);
    Use(First(PlateArmor));
    Open();
    // Nothing made of leather is better than Normal: it is the kind that is worn that counts.
    EXPECT_THAT(Recipes("obj_best"), ElementsAre(LegendaryShield, 220102, 240203, 250102, 260102, 270102, 216001,
                                                 CapeRecipe, 310101, 320102, 330101, 340101));
    // Two of the twelve cards differ from the best: the shield is 210101 instead of 210103, and
    // 240202 stands for 240203. In the other ten slots the next step is already the best.
    EXPECT_THAT(Recipes("obj_recommended"), ElementsAre(Shield, 220102, 240202, 250102, 260102, 270102, 216001,
                                                        CapeRecipe, 310101, 320102, 330101, 340101));
    EXPECT_EQ(FollowFirst("obj_best"), LegendarySword);
    EXPECT_EQ(FollowFirst("obj_recommended"), EpicSword);
}

// Stars set in two different columns end up in one list, and a recipe shown in both columns has
// the same star in both.
TEST_F(MainPageTest, AStarAnywhereIsABookmark) {
    Open();
    EXPECT_TRUE(Window()->Element("obj_bookmarkitemempty")->IsActive());
    PushIn(*CardOf("obj_best", Gauntlets), "tgl_bookmark");
    PushIn(*CardOf("obj_recommended", 220102), "tgl_bookmark");
    EXPECT_FALSE(Window()->Element("obj_bookmarkitemempty")->IsActive());
    EXPECT_THAT(Recipes("obj_bookmarkcontent"), ElementsAre(220102, Gauntlets)) << "the newest first";
    EXPECT_TRUE(CardOf("obj_recommended", Gauntlets)->Element<Toggle>("tgl_bookmark")->IsOn());

    // A new window has to show the marks that were set in the old one. This time the star is put
    // out in the bookmark list itself, and the card in the other column has to follow.
    Window()->Close();
    Open();
    PushIn(*CardOf("obj_bookmarkcontent", 220102), "tgl_bookmark");
    EXPECT_THAT(Recipes("obj_bookmarkcontent"), ElementsAre(Gauntlets));
    EXPECT_FALSE(CardOf("obj_best", 220102)->Element<Toggle>("tgl_bookmark")->IsOn());
    PushIn(*CardOf("obj_bookmarkcontent", Gauntlets), "obj_icon");
    EXPECT_EQ(Window()->Panel().Recipe()->Id, Gauntlets);
}

// Once a bookmark is gone, the card below can move up under the finger, and the second tap must
// not remove that one too. The list starts as potion, gauntlets, cape, so losing the middle one
// leaves potion and cape.
TEST_F(MainPageTest, ADoubleTapOnAStarRemovesOneBookmark) {
    BookmarkList marks = CraftingState().bookmarks;
    for (int recipeId : {CapeRecipe, Gauntlets, PotionRecipe}) marks.Set(recipeId, true);
    Open();
    // The star is looked up once, before the taps: after the first one has removed the card,
    // CardOf would throw.
    const Rectangle& star = *CardOf("obj_bookmarkcontent", Gauntlets)->Element<Rectangle>("tgl_bookmark");
    for (int tap = 0; tap < 2; ++tap) {
        Me().Tap(star);
        Me().Wait(0.1);
    }
    EXPECT_THAT(Recipes("obj_bookmarkcontent"), ElementsAre(PotionRecipe, CapeRecipe));
}

TEST_F(MainPageTest, TheStarOfABookmarkTooManyGoesOutAgain) {
    BookmarkList marks = CraftingState().bookmarks;
    for (const CraftingData& recipe : DataManager::Get<LoaderCraftingData>().GetAllValues()) {
        // The size is checked before each mark, so the list ends up exactly full if there are
        // enough recipes. Recipe 250102 has to remain unmarked here, or the tap below would remove
        // a mark instead of adding one too many.
        if (marks.Ids().size() < BookmarkList::MaxCount) marks.Set(recipe.Id, true);
    }
    Open();
    PushIn(*CardOf("obj_best", 250102), "tgl_bookmark");
    AwaitText("SystemMessage_323");
    EXPECT_FALSE(CardOf("obj_best", 250102)->Element<Toggle>("tgl_bookmark")->IsOn());
    EXPECT_THAT(Recipes("obj_bookmarkcontent"), testing::SizeIs(BookmarkList::MaxCount));
}

TEST_F(MainPageTest, DimsWhatThePlayerLacksSomethingFor) {
    // The window is opened anew for each answer, so the card is judged by what the player has at
    // that moment. The recipe must be bookmarked first, as its card is looked for among the
    // bookmarks.
    auto isDimmed = [this] {
        Open();
        bool isDimmed = CardOf("obj_bookmarkcontent", PotionRecipe)->Element("obj_disabled")->IsActive();
        Window()->Close();
        Me().Wait(0.3);
        return isDimmed;
    };
    Open(PotionRecipe);
    PushIn(*CardOf("obj_listmenu", PotionRecipe), "tgl_bookmark");
    Window()->Close();
    EXPECT_TRUE(isDimmed());
    Give(Herb);
    EXPECT_FALSE(isDimmed());
    // The herb is still in the bag, so now gold alone can dim the card. The price is close to the
    // largest 32-bit value, 2'147'483'647, but still fits.
    SetRecipe(PotionRecipe, &CraftingData::CraftingNeedGold, 2'000'000'000);
    EXPECT_TRUE(isDimmed());
}

}
}
