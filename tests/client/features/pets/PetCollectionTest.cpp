// The tab of the pet window for collections: what they need, what the player has of that, and what is listed.

#include <string>
#include <vector>

#include <gmock/gmock.h>

#include "client/core/text/Localization.h"
#include "client/core/util/DevicePrefs.h"
#include "client/features/collections/CollectionBrowser.h"
#include "client/features/collections/CollectionContents.h"
#include "client/features/pets/tabs/UICardPetCollectionList.h"
#include "tests/client/TextIn.h"
#include "tests/client/features/collections/CollectionCards.h"
#include "tests/client/features/pets/PetWorld.h"

namespace vanta {
namespace {

using ::testing::ElementsAre;
using ::testing::IsEmpty;
using ::testing::SizeIs;

// Drives the collection tab by touch and reads the outcome back from the cards, so that a test
// sees what a player would see. Show has to run before Tab, List or Card, because these look their
// elements up in the open window and dereference what they find.
class PetCollectionTest : public PetWorld {
protected:
    // Rows of CollectionData, with the pets that they need:
    // 11001, 12001 and 13001
    static constexpr int Slimes = 2002;
    // 12001 to 12004
    static constexpr int GoodOnes = 2101;
    // 13004 and 14003
    static constexpr int Owls = 2302;

    // The record is cleared on the server's side, so the client must ask for its collections
    // again. The wait leaves time for the reply before a test reads any progress.
    PetCollectionTest() {
        Record().collections.Clear();
        CollectionContents::Instance().ReqCollectionPacket();
        Me().Wait(0.2);
    }

    void Show() {
        OpenWindow();
        Push("tab_menu4");
        Me().Wait(0.5);
    }
    static CollectionBrowser& Tab() { return *Window()->Element<CollectionBrowser>("obj_collections"); }
    void Push(std::string_view key) {
        Me().Tap(*Window()->Element<Rectangle>(key));
        Me().Wait(0.3);
    }
    // Taps the card whose tag matches. If there is none, nothing is tapped and the list stays as
    // it was.
    void Choose(eCategoryType category) {
        for (const Ref<UICollectionCategory>& card : Tab().Object().FindAll<UICollectionCategory>()) {
            if (card->CategoryTag() == category) Me().Tap(card->RectTransform());
        }
        Me().Wait(0.3);
    }
    // The pets are added on the server's side, so an open tab can learn of them only from what the
    // server sends.
    void Get(const std::vector<int32_t>& pets) {
        for (int32_t petId : pets) demo::Pets(ServerPlayer()).Add(petId);
        Me().Wait(0.3);
    }

    static ReusableScrollRect& List() { return *Tab().Element<ReusableScrollRect>("obj_listcontainer"); }
    static std::vector<int> Listed() { return CollectionsIn(List()); }
    UICardPetCollectionList& Card(int id) { return CollectionCardIn<UICardPetCollectionList>(List(), id, Me()); }
    // How far it is, and the pets that are not dimmed.
    std::string Progress(int id) {
        // The ids follow the count in the order of the slots: with the second of three pets owned
        // this gives "1/3 12001".
        UICardPetCollectionList& card = Card(id);
        std::string text = TextIn(card, "obj_collectcount");
        for (const Ref<UICardPetSlot>& slot : card.Object().FindAll<UICardPetSlot>()) {
            if (!slot->Element("obj_disable")->IsActive()) text += Format(" {0}", slot->Pet()->PetId());
        }
        return text;
    }
};

TEST_F(PetCollectionTest, ANewPetEntersAllThatNeedIt) {
    Show();
    EXPECT_THAT(Listed(), SizeIs(10));
    // That with the fewest pets comes first.
    EXPECT_EQ(Listed().front(), Owls);
    EXPECT_EQ(Progress(Slimes), "0/3");
    // Kept to show that progress alone does not reorder the cards.
    std::vector<int> listed = Listed();

    // This is pet 12001, which both collections need, so a single pet moves one to 1/3 and the
    // other to 1/4. Neither is full, and the count of completed ones stays at 0.
    Get({DewSlime});
    EXPECT_EQ(Progress(Slimes), "1/3 12001");
    EXPECT_EQ(Progress(GoodOnes), "1/4 12001");
    EXPECT_EQ(Listed(), listed) << "the cards keep their places";
    EXPECT_EQ(TextIn(Tab(), "obj_completcountText"), "0/10");

    Get({MeadowSlime, EmberSlime});
    EXPECT_EQ(Progress(Slimes), "3/3 11001 12001 13001");
    EXPECT_EQ(TextIn(Tab(), "obj_completcountText"), "1/10");
    Push("obj_subtapcomplet");
    EXPECT_THAT(Listed(), ElementsAre(Slimes));
    Push("obj_subtapshowall");
    // Among all ten again, the completed collection now stands behind the unfinished ones.
    EXPECT_EQ(Listed().back(), Slimes);
}

TEST_F(PetCollectionTest, AFilterNarrowsACategoryAndASearch) {
    Show();
    EXPECT_FALSE(Tab().Element("obj_subtapfail")->IsActive());
    Choose(eCategoryType::Rare);
    EXPECT_THAT(Listed(), SizeIs(3));
    // The player has no pets here, so no collection is complete and the note for an empty list
    // takes its place.
    Push("obj_subtapcomplet");
    EXPECT_THAT(Listed(), IsEmpty());
    EXPECT_TRUE(Tab().Element("obj_collectionlistempty")->IsActive());
    Push("btn_collectioneffectfilter");
    // One Escape may close only the filter. If it closed the window too, the steps below would
    // have nothing to touch.
    Me().Hit(Key::Escape);
    ASSERT_TRUE(Window()) << "the filter closes first";
    Push("btn_collectioneffectfilter");
    // The tab for completed collections was still chosen. Picking an effect goes back to showing
    // all, or the list would stay empty whatever the effect.
    Push("tgl_preset_202");
    EXPECT_TRUE(Tab().Element<Toggle>("obj_subtapshowall")->IsOn());
    EXPECT_THAT(Listed(), ElementsAre(2202));

    Push("btn_searchitem");
    Me().Wait(0.5);
    Me().Type(PetUIData(*PetRow(FrostWolf)).Name());
    Me().Wait(0.3);
    Me().Push("btn_OK");
    Me().Wait(0.5);
    // 2201 was not in the filtered list before, so its presence shows that the search dropped the
    // filter. Filtering again then narrows the search result to 2202.
    EXPECT_THAT(Listed(), ElementsAre(2201, 2202)) << "of all categories, and without the filter";
    Push("btn_collectioneffectfilter");
    Push("tgl_preset_202");
    EXPECT_THAT(Listed(), ElementsAre(2202));
    // Resetting ends the search as well as the filter, which brings back all ten.
    Push("btn_setupreset");
    EXPECT_THAT(Listed(), SizeIs(10));
}

TEST_F(PetCollectionTest, TheirBookmarksAreKeptApartFromThoseOfItems) {
    auto keyOf = BookmarkList::KeyOf;
    DevicePrefs::SetString(keyOf("CollectionBookmarkList"), "1001,");
    // A word, empty entries, an unknown id and a repeated one surround the single usable bookmark,
    // 2302. Loading must get past them, and the next save writes only what was usable:
    // "2302,2002,".
    DevicePrefs::SetString(keyOf("PetCollectionBookmarkList"), "none,,2302,99999,2302,");
    Show();
    EXPECT_TRUE(Card(Owls).Element<Toggle>("tgl_bookmark")->IsOn());
    Me().Tap(*Card(Slimes).Element<Rectangle>("tgl_bookmark"));
    Push("obj_subtapbookmark");
    EXPECT_THAT(Listed(), ElementsAre(Owls, Slimes));
    EXPECT_EQ(DevicePrefs::GetString(keyOf("PetCollectionBookmarkList")), "2302,2002,");
    // The list of the items was filled beforehand so that a write under the wrong key would show
    // here.
    EXPECT_EQ(DevicePrefs::GetString(keyOf("CollectionBookmarkList")), "1001,");
}

}
}
