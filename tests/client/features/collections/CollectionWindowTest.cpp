// The collections that the window lists, in which order, and what the player can do with them.

#include <string>
#include <vector>

#include <gmock/gmock.h>

#include "client/core/text/Localization.h"
#include "client/core/util/DevicePrefs.h"
#include "client/core/util/ServerTime.h"
#include "client/ui/RedDotManager.h"
#include "tests/client/TextIn.h"
#include "tests/client/features/collections/CollectionWorld.h"

namespace vanta {
namespace {

using ::testing::Contains;
using ::testing::ElementsAre;
using ::testing::IsEmpty;
using ::testing::Not;

// Checks the list of the collection window: order, marks on items and categories, sub tabs,
// periods, filters and bookmarks, and the registering of items from the bag. A test sets up the
// bag and the progress on the server side, opens the window with Show(), acts through taps, and
// reads the cards back with Listed(), Items() and Marked(). Changes made straight in Record()
// reach the client only after it asks for the inventory again. Register() acts on the item last
// selected with Touch(), so that has to come first.
class CollectionWindowTest : public CollectionWorld {
protected:
    static constexpr int Sword = 111;
    static constexpr int GreatSword = 112;
    static constexpr int GuardSword = 131;
    // The Festival needs it.
    static constexpr int Lantern = 423;

    void Choose(eCategoryType category) {
        for (const Ref<UICollectionCategory>& card : Window()->Object().FindAll<UICollectionCategory>()) {
            // A category without a card is passed over silently, and the checks that follow then
            // see the old list.
            if (card->CategoryTag() == category) Me().Tap(card->RectTransform());
        }
        Me().Wait(0.3);
    }
    static std::vector<eCategoryType> Marked() {
        // Keeps the order in which the cards are found, so ElementsAre on the result checks the
        // order as well.
        std::vector<eCategoryType> marked;
        for (const Ref<UICollectionCategory>& card : Window()->Object().FindAll<UICollectionCategory>()) {
            if (card->Element("obj_reddot")->IsActive()) marked.push_back(card->CategoryTag());
        }
        return marked;
    }
    // How each item of a card looks: collected, registrable, wanted at another level, or missing.
    std::string Items(int id) {
        std::string text;
        for (const Ref<UICardItemSlot>& slot : Card(id).Object().FindAll<UICardItemSlot>()) {
            bool isNew = slot->Element("newItem")->IsActive();
            // The first mark that is shown wins: a collected item is C whatever else is lit, and
            // the mark for a new item counts as L only if the item cannot be registered as it is.
            text += slot->Element("obj_collectioncomplete")->IsActive()   ? 'C'
                    : slot->Element("obj_collectionregister")->IsActive() ? 'R'
                    : isNew                                               ? 'L'
                                                                          : '-';
        }
        return text;
    }
    void Touch(int id, int item) {
        // Slots count from zero, in the order of the items needed: for Blades, 0 is item 111 and 1
        // is item 112.
        Me().Tap(*Card(id).Element<Rectangle>(Format("obj_item{0}", item)));
        Me().Wait(0.3);
    }
    void Register() {
        Push("btn_itemregister");
        // The question is not part of the collection window, so it is answered through Me() and
        // not through Push(), which looks only inside the window.
        Me().Push("btn_yes");
        Me().Wait(0.3);
    }
    std::string FavouriteCount() {
        std::string text = TextIn(*Window(), "obj_collectionfavorite");
        // Takes what follows the first line break. Without one, npos + 1 wraps to 0 and the whole
        // text is returned.
        return text.substr(text.find('\n') + 1);
    }
};

TEST_F(CollectionWindowTest, WhatCanBeRegisteredComesFirstAndWhatIsCompleteLast) {
    Progress({Complete(Blades), {.collectionId = Supplies, .collectionList = {505, 420}}});
    Give(GuardSword);
    // TemperedBlades needs this sword at level 1, so it can be registered at once. GuardSword is
    // not enchanted, while GuardBlades needs it at level 3.
    GiveEnchanted(GreatSword, 1);
    Show();
    // Registrable now, registrable once it is enchanted, and then what lacks the least.
    std::vector<int> listed = Listed();
    EXPECT_THAT(std::vector(listed.begin(), listed.begin() + 3), ElementsAre(TemperedBlades, GuardBlades, Supplies));
    EXPECT_EQ(listed.back(), Blades);
    // A category gets its dot even if its item still lacks the level: the only item here for
    // Quality is GuardSword.
    EXPECT_THAT(Marked(), ElementsAre(eCategoryType::Normal, eCategoryType::Quality));

    EXPECT_EQ(Items(TemperedBlades), "-R-");
    EXPECT_EQ(Items(GuardBlades), "L--");
    EXPECT_EQ(Items(Supplies), "CC-");
    EXPECT_EQ(Items(Blades), "CCCCCC");
    EXPECT_EQ(TextIn(Card(Supplies), "obj_collectcount"), "2/3");
}

TEST_F(CollectionWindowTest, LockedAndWornItemsCannotBeRegistered) {
    Give(Sword, 1);
    Show();
    ASSERT_EQ(Items(Blades), "R-----");
    // The bag was emptied before the test, so the last item is the sword just given.
    Record().items.back().isLocked = true;
    InventoryManager::AskInventoryData();
    Me().Wait(0.3);
    EXPECT_EQ(Items(Blades), "------");

    // Only the present set counts.
    Record().items.back().isLocked = false;
    // One value for each set: 0 in the first place means that the sword is not worn in the present
    // set, though it is in the other.
    Record().items.back().equipSlot = {0, 1};
    InventoryManager::AskInventoryData();
    Me().Wait(0.3);
    EXPECT_EQ(Items(Blades), "R-----");
    Record().items.back().equipSlot = {1, 0};
    InventoryManager::AskInventoryData();
    Me().Wait(0.3);
    EXPECT_EQ(Items(Blades), "------");
}

TEST_F(CollectionWindowTest, ARegisteredItemIsGoneAndTheCardsKeepTheirPlaces) {
    Give(Sword);
    Give(GreatSword);
    Progress({{.collectionId = Blades, .collectionList = {113, 114, 115, 116}}});
    Show();
    // Taken before anything is registered. The order must not change while the window is open,
    // even when Blades is completed and would be listed last on opening.
    std::vector<int> listed = Listed();
    Touch(Blades, 0);
    Register();
    EXPECT_THAT(Bag().GetItemsByItemID(Sword), IsEmpty());
    EXPECT_EQ(Items(Blades), "CRCCCC");
    EXPECT_EQ(Listed(), listed);
    // The details close once the item is registered.
    EXPECT_FALSE(Window()->Element("_obj_collectioniteminfo")->IsActive());

    // What is wanted once more stays on offer.
    Touch(Blades, 1);
    Register();
    EXPECT_EQ(Items(Blades), "CCCCCC");
    EXPECT_EQ(Listed(), listed);
    EXPECT_THAT(Marked(), IsEmpty());
}

TEST_F(CollectionWindowTest, TheSelectedItemFollowsTheBag) {
    Show();
    Touch(Blades, 0);
    // The item is selected while the bag lacks it. Nothing touches it again after it is given, so
    // the button has to be enabled by the change of the bag alone.
    EXPECT_FALSE(Window()->Element<Button>("btn_itemregister")->IsInteractable());
    Give(Sword);
    Me().Wait(0.3);
    Register();
    EXPECT_EQ(Items(Blades), "C-----");
}

TEST_F(CollectionWindowTest, ALateReplyLeavesAnotherItemShown) {
    Give(Sword);
    Show();
    Touch(Blades, 0);
    // Longer than the waits after the request: 0.3 in Register() and 0.3 in Touch() make 0.6, so
    // the reply comes when the second item is already selected.
    servers->network.delay = 0.8;
    Register();
    Touch(Blades, 1);
    Me().Await("the sword", [] { return Collections().GetCollectionData(Blades)->IsRegistered(Sword); });
    Me().Wait(0.2);
    EXPECT_EQ(Items(Blades), "C-----");
    // The reply for the sword must not close the details of the item selected since.
    EXPECT_TRUE(Window()->Element("_obj_collectioniteminfo")->IsActive());
    Push("btn_itemdetailsclose");
    EXPECT_EQ(TextIn(*Window(), "obj_registrationItemcountText").substr(0, 2), "1/");
}

TEST_F(CollectionWindowTest, ItemsCanBeRegisteredAfterALostConnection) {
    Give(Sword);
    Show();
    Reconnect();
    // Opened anew, since Touch() and Register() look for their elements in the open window.
    Show();
    Touch(Blades, 0);
    Register();
    EXPECT_EQ(Items(Blades), "C-----");
}

TEST_F(CollectionWindowTest, SubTabsAndCategoriesChooseWhatIsListed) {
    Progress({Complete(Blades)});
    Show();
    Push("obj_subtapcomplet");
    EXPECT_THAT(Listed(), ElementsAre(Blades));
    Push("obj_subtapnotcomplet");
    EXPECT_THAT(Listed(), Not(Contains(Blades)));
    Push("obj_subtapfail");
    EXPECT_THAT(Listed(), ElementsAre(1602, 1601));
    // The sub tab for failures stays chosen when the category changes, which leaves 1602 of the
    // two.
    Choose(eCategoryType::Rare);
    EXPECT_THAT(Listed(), ElementsAre(1602));

    // These are never of failures, nor can they be marked.
    Choose(eCategoryType::Period);
    EXPECT_THAT(Listed(), ElementsAre(Festival));
    EXPECT_FALSE(Window()->Element("obj_subtapfail")->IsActive());
    EXPECT_FALSE(Window()->Element("obj_subtapbookmark")->IsActive());
    EXPECT_FALSE(Card(Festival).Element("tgl_bookmark")->IsActive());

    // Period has no sub tab for failures, so the choice fell back to showing all. It stays so
    // here, although the tab is visible again.
    Choose(eCategoryType::Epic);
    EXPECT_TRUE(Window()->Element<Toggle>("obj_subtapshowall")->IsOn());
    EXPECT_FALSE(Window()->Element<Toggle>("obj_subtapfail")->IsOn());
    EXPECT_TRUE(Window()->Element("obj_subtapfail")->IsActive());
    EXPECT_THAT(Listed(), ElementsAre(1302, 1601, 1301));
}

TEST_F(CollectionWindowTest, ACollectionThatIsOverIsNotListed) {
    DateTime start = TroskUtil::ServerTime() - TimeSpan::FromDays(3);
    // Begun three days ago and lasting four, it still has a day left.
    SetCollection(Festival, &CollectionData::CollectionPeriodStart, start);
    SetCollection(Festival, &CollectionData::CollectionDuration, 4);
    Show();
    EXPECT_THAT(Listed(), Contains(Festival));
    DateTime end = start + TimeSpan::FromDays(4);
    auto text = [](DateTime date) { return Format("{0}-{1}-{2}", date.Year(), date.Month(), date.Day()); };
    EXPECT_EQ(TextIn(Card(Festival), "obj_collectperiod"),
              Localization::Format("UI_Collection_Period_Duration", text(start), text(end)));

    // The first number of days is some 27,000 years, so the end lies far beyond any usual date and
    // must still count as open. With 2 days it ended a day ago.
    for (auto [days, isListed] : {std::pair{9'999'999, true}, {2, false}}) {
        SetCollection(Festival, &CollectionData::CollectionDuration, days);
        // Leaving the category and coming back builds the list again, so that it sees the changed
        // row.
        Choose(eCategoryType::None);
        Choose(eCategoryType::Period);
        EXPECT_EQ(Listed().size(), isListed ? 1 : 0) << days;
    }
    EXPECT_TRUE(Window()->Element("obj_collectionlistempty")->IsActive());
}

TEST_F(CollectionWindowTest, ACollectionTakesItemsOnlyWhileItIsOpen) {
    DateTime now = TroskUtil::ServerTime();
    SetCollection(Festival, &CollectionData::CollectionPeriodStart, now + TimeSpan::FromDays(1));
    SetCollection(Festival, &CollectionData::CollectionDuration, 3);
    Give(Lantern);
    Show();
    EXPECT_EQ(Items(Festival), "--") << "before it begins";
    EXPECT_THAT(Marked(), IsEmpty());

    SetCollection(Festival, &CollectionData::CollectionPeriodStart, now - TimeSpan::FromDays(2));
    // Festival does not need the sword. Giving it changes the bag, which makes the open window
    // look at the items and the period again; it now runs from two days ago until tomorrow.
    Give(Sword);
    EXPECT_EQ(Items(Festival), "R-");
    EXPECT_THAT(Marked(), Contains(eCategoryType::Period));

    SetCollection(Festival, &CollectionData::CollectionDuration, 1);
    Give(Sword);
    EXPECT_EQ(Items(Festival), "--") << "it has ended while it is shown";
    // Other categories may have a dot, as the sword can be registered in Blades.
    EXPECT_THAT(Marked(), Not(Contains(eCategoryType::Period)));
}

TEST_F(CollectionWindowTest, TheyAreListedOnceTheServerTellsOfThem) {
    // The fixture has already received the progress, so it is dropped to open the window as if the
    // server had not answered yet.
    Collections().ClearCollectionData();
    Show();
    ASSERT_THAT(Listed(), IsEmpty());
    // A reply without any progress is enough to fill the list in the open window.
    Progress({});
    EXPECT_THAT(Listed(), Contains(Blades));
    EXPECT_FALSE(Window()->Element("obj_collectionlistempty")->IsActive());
}

TEST_F(CollectionWindowTest, AFilterOrASearchReplacesTheOtherAndBeginsWithAllCategories) {
    // It has no filter, and so passes each.
    SetCollection(Supplies, &CollectionData::CollectionFilterGroup, std::vector<int32_t>());
    Show();
    Choose(eCategoryType::Rare);
    Push("btn_collectioneffectfilter");
    Me().Hit(Key::Escape);
    EXPECT_FALSE(Me().Sees("tgl_preset_304"));
    Push("btn_collectioneffectfilter");
    Push("tgl_preset_304");
    // Rare was chosen before, yet Blades, which is of Normal, is listed: the filter went back to
    // all categories.
    EXPECT_THAT(Listed(), ElementsAre(Supplies, 1201, Blades));
    Window()->SetCollectionSearch(GreatSword);
    // Both need item 112. Supplies and 1201 are gone, so the search has replaced the filter and
    // was not added to it.
    EXPECT_THAT(Listed(), ElementsAre(TemperedBlades, Blades));
    Push("obj_subtapnotcomplet");
    // Changing the sub tab keeps the search.
    EXPECT_EQ(TextIn(*Window(), "obj_searchtext"), InstanceItem(GreatSword, 1).GetNameLocalized());
    Push("btn_setupreset");
    EXPECT_GT(Listed().size(), 10u);
}

TEST_F(CollectionWindowTest, AtMostTwentyAreMarked) {
    // Text that is no number, an id without a collection, and 1002, which the loop adds a second
    // time. None of the three may raise the count.
    std::string stored = "no number,99999,1002,";
    int count = 0;
    for (const CollectionData& row : DataManager::Get<LoaderCollectionData>().GetTotalList()) {
        // The two collections tapped later are skipped without being counted. With a maximum of 20
        // the loop stores 19 ids, which leaves room for exactly one more.
        if (row.Id != Blades && row.Id != GuardBlades && ++count < BookmarkList::MaxCount)
            stored += Format("{0},", row.Id);
    }
    std::string key = BookmarkList::KeyOf("CollectionBookmarkList");
    DevicePrefs::SetString(key, stored);
    Show();
    EXPECT_EQ(FavouriteCount(), "19/20");
    Me().Tap(*Card(Blades).Element<Rectangle>("tgl_bookmark"));
    EXPECT_EQ(FavouriteCount(), "20/20");
    // A new mark is added at the end, and each id is followed by a comma.
    EXPECT_THAT(DevicePrefs::GetString(key), testing::EndsWith(",1001,"));

    Me().Tap(*Card(GuardBlades).Element<Rectangle>("tgl_bookmark"));
    Me().Wait(0.3);
    Me().Push("btn_yes");
    // The one beyond the maximum is refused with a message, and its toggle goes back to off.
    EXPECT_FALSE(Card(GuardBlades).Element<Toggle>("tgl_bookmark")->IsOn());
    EXPECT_EQ(FavouriteCount(), "20/20");

    Me().Tap(*Card(Blades).Element<Rectangle>("tgl_bookmark"));
    Choose(eCategoryType::Quality);
    // The number counts only the marks in the chosen category, while the maximum stays that of
    // all. GuardBlades is missing because it was refused.
    EXPECT_EQ(FavouriteCount(), "3/20");
    Push("obj_subtapbookmark");
    EXPECT_THAT(Listed(), ElementsAre(1102, 1103, 1104));
}

TEST_F(CollectionWindowTest, TheMenuTellsOfANewItemUntilTheWindowIsClosed) {
    RedDotManager& dots = RedDotManager::Instance();
    // No collection needs it at this level.
    Give(GuardSword);
    EXPECT_FALSE(dots.IsDirty(eRedDotFlag::Collection));
    Give(Sword);
    EXPECT_TRUE(dots.IsDirty(eRedDotFlag::Collection));
    Show();
    Me().Hit(Key::Escape);
    Me().Wait(0.5);
    EXPECT_FALSE(Window());
    // Closing the window clears the dot although the sword is still in the bag and was not
    // registered.
    EXPECT_FALSE(dots.IsDirty(eRedDotFlag::Collection));
}

}
}
