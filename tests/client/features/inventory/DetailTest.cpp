// What the popup of an item tells, and what its buttons do.

#include <algorithm>

#include <gmock/gmock.h>

#include "client/features/collections/UICollectionWindow.h"
#include "client/features/inventory/detail/UICardItemDetailStat.h"
#include "client/features/inventory/detail/UIPopupItemDetail.h"
#include "client/features/inventory/detail/UIPopupItemDetailCompare.h"
#include "client/ui/UIManager.h"
#include "client/ui/UINeighbours.h"
#include "client/ui/lists/ReusableScrollRect.h"
#include "engine/base/Strings.h"
#include "tests/client/features/inventory/BagWorld.h"

namespace vanta {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Opens the details of items from the player's bag and checks which buttons can be pushed, what is
// compared, what the cards say and when the popup closes by itself. Show asks the inventory for
// the popup and insists on the very record it was given; Enabled and Compared then boil the screen
// down to a text or list that a test can state. The tests push buttons as a player does, or change
// the bag and the item tables, to see that the popup follows. The numbers are item ids, and
// several records in the bag can share one.
enum SampleItem {
    GreatSword = 132,
    CaptainBlade = 121,
    BrokenBlade = 122,
    Dawnbringer = 141,
    SentinelHelmet = 211,
    SentinelArmor = 212,
    HunterRing = 301,
    FestivalRing = 302,
    Potion = 401,
    LuckyBox = 414,
    BagScroll = 413,
    Ore = 502,
};

class DetailTest : public BagWorld {
protected:
    // One that is not worn, if there is one.
    static ItemPtr Find(int itemId) {
        auto items = Bag().GetItemsByItemID(itemId);
        auto spare = std::ranges::find_if(items, [](const ItemPtr& item) { return !item->IsEquipedItem(); });
        // With one worn and one spare, the spare is returned; with only a worn one, that. A bag
        // without the item makes at(0) throw, so a caller must know that there is one.
        return spare == items.end() ? items.at(0) : *spare;
    }
    static Ref<UIPopupItemDetail> Popup() { return UIManager::Instance().GetActiveUI<UIPopupItemDetail>(); }

    // The records are compared by pointer, so another one with the same id would not do. An ASSERT
    // in a helper leaves only the helper: the test itself goes on after the failure.
    void Show(const ItemPtr& item, const ItemDetailRequest& request = {}) {
        GameInventory::Get().ShowItemDetail(item, request);
        Me().Wait(0.2);
        ASSERT_TRUE(Popup());
        ASSERT_EQ(Popup()->Item(), item);
    }
    // The buttons that the player can push.
    static std::string Enabled() {
        std::vector<std::string> enabled;
        // The expected texts depend on this order: "enchant trade useitem" can match, "trade
        // enchant useitem" cannot.
        for (std::string name :
             {"setitem", "enchant", "renewed", "collection", "trade", "decomposition", "compare", "useitem"}) {
            Ref<Button> button = Popup()->Element<Button>("btn_" + name);
            // A button that is shown but cannot be pushed is left out just like a hidden one.
            if (button->Object().IsActive() && button->IsInteractable()) enabled.push_back(name);
        }
        return Join(enabled, " ");
    }
    // The items in the columns beside the popup.
    static std::vector<int> Compared() {
        std::vector<int> itemIds;
        // The main column is asked first, so the result for two columns has a fixed order. A
        // column that is not open is skipped, and an empty list means that nothing is compared.
        for (const char* key : {"ComapreDetailUI", "ComapreAssistDetailUI"}) {
            Ref<SceneObject> column = SceneObject::FindActive(key);
            if (column) itemIds.push_back(column->Get<UIPopupItemDetailCompare>()->Item()->itemId);
        }
        return itemIds;
    }
};

TEST_F(DetailTest, ButtonsSuitTheItem) {
    // Made here and not taken from the bag. It is expected to have no buttons, while the same
    // sword from the bag has five.
    auto displayed = std::make_shared<InstanceItem>(Dawnbringer, 1);
    struct Case {
        ItemPtr item;
        std::string enabled;
        ItemDetailRequest request;
    } cases[] = {
        {Find(CaptainBlade), "enchant trade useitem"},
        {Find(Dawnbringer), "enchant collection trade compare useitem"},
        {Find(Dawnbringer), "collection trade compare useitem", {.functions = ItemDetailRequest::Lockable}},
        {Find(Dawnbringer), "", {.isDisabledButton = true}},
        {displayed, ""},
        {Find(BrokenBlade), "renewed trade"},
        {Find(GreatSword), "enchant collection trade decomposition"},
        {Find(SentinelArmor), "setitem enchant collection trade compare useitem"},
        {Find(Potion), "trade useitem"},
        {Find(LuckyBox), "trade useitem"},
        {std::make_shared<InstanceItem>(LuckyBox, 1), ""},
        {Find(Ore), "collection trade"},
    };
    for (const Case& each : cases) {
        if (Popup()) Popup()->Close();
        Show(each.item, each.request);
        EXPECT_EQ(Enabled(), each.enabled) << each.item->GetNameLocalized();
        // Handing the popup its own unchanged item runs the refresh, which must come to the same
        // buttons as the opening did. For the cases with a request, this means that its limits
        // outlast the refresh.
        Popup()->UpdateItemInfo({Popup()->Item()});
        EXPECT_EQ(Enabled(), each.enabled) << each.item->GetNameLocalized() << ", which has changed";
    }

    Show(Find(Dawnbringer));
    // Of the five buttons of this sword the lock takes enchant, collection and trade, and leaves
    // compare and useitem.
    Me().Push("btn_lockitem");
    EXPECT_TRUE(Find(Dawnbringer)->isLocked);
    EXPECT_EQ(Enabled(), "compare useitem") << "locked";

    // Death is set on the hero directly and the popup is refreshed by hand; the two buttons that
    // the lock has left must go, too.
    Hero().SetDead(true);
    Popup()->UpdateItemInfo({Popup()->Item()});
    EXPECT_EQ(Enabled(), "") << "dead";
}

TEST_F(DetailTest, ACollectionThatNeedsItIsOneTouchAway) {
    // Broken items are collected, too.
    constexpr int BrokenDawnbringer = 142;
    Give(BrokenDawnbringer);
    Show(Find(BrokenDawnbringer));
    // Unlike the whole sword, the broken one offers renewed instead of enchant, and neither
    // compare nor useitem. The collection stays.
    EXPECT_EQ(Enabled(), "renewed collection trade");
    Me().Push("btn_collection");
    Me().Await("the collections", [] { return UIManager::Instance().GetActiveUI<UICollectionWindow>() != nullptr; });
    Me().Wait(0.5);
    EXPECT_FALSE(Popup());
    EXPECT_EQ(TextOf("obj_searchtext"), Find(BrokenDawnbringer)->GetNameLocalized());
}

TEST_F(DetailTest, ItTellsWhereAllButMoneyComesFrom) {
    Show(Find(Potion));
    EXPECT_TRUE(Me().Sees("card_obtain"));
    Popup()->Close();
    // Only the category in the item table changes between the two openings, so it alone decides
    // whether the card is there.
    SetItem(Potion, &ItemData::ItemCategory, eItemCategory::Currency);
    Show(Find(Potion));
    EXPECT_FALSE(Me().Sees("card_obtain"));
}

TEST_F(DetailTest, AnUnknownClassTypeIsForAllClasses) {
    constexpr int Unknown = 77;
    // With its own class type the sword does not show the label. That it does after the change is
    // due to the unknown value alone.
    Show(Find(GreatSword));
    EXPECT_FALSE(Popup()->Element("txt_classall")->IsActive());
    Popup()->Close();
    SetItem(GreatSword, &ItemData::ClassType, Unknown);
    Show(Find(GreatSword));
    EXPECT_TRUE(Popup()->Element("txt_classall")->IsActive());
}

TEST_F(DetailTest, ItIsComparedWithAllThatIsWornInItsPlace) {
    Show(Find(HunterRing), {.posType = ItemDetailRequest::PosType::Center});
    // The button is a switch: the first push opens the column with the worn ring, the second
    // closes it.
    Me().Push("btn_compare");
    EXPECT_THAT(Compared(), ElementsAre(HunterRing));
    Me().Push("btn_compare");
    EXPECT_THAT(Compared(), IsEmpty());

    Show(Find(FestivalRing));
    Me().Push("btn_useitem");
    // This needs a bag with a single festival ring: Find would prefer a second, unworn one, and
    // the check would fail.
    EXPECT_TRUE(Find(FestivalRing)->IsEquipedItem());
    EXPECT_FALSE(Popup());

    Show(Find(HunterRing));
    Me().Push("btn_compare");
    EXPECT_THAT(Compared(), ElementsAre(HunterRing, FestivalRing));
    // All of them are on the screen.
    for (const char* key : {"ComapreAssistDetailUI", "obj_bg"}) {
        // Only the horizontal position is checked, with both edges of the screen allowed.
        for (Vector3 corner : SceneObject::FindActive(key)->Get<Rectangle>()->Corners()) {
            EXPECT_GE(corner.x, 0) << key;
            EXPECT_LE(corner.x, UIManager::Instance().UIScreenSize().x) << key;
        }
    }

    // It follows what is worn, but for a column that the player has closed.
    Lose(Find(FestivalRing));
    EXPECT_THAT(Compared(), ElementsAre(HunterRing));
    // The popup has a btn_close of its own, so the button is looked up in the column.
    Me().Tap(
        *SceneObject::FindActive("ComapreDetailUI")->Get<UIPopupItemDetailCompare>()->Element<Rectangle>("btn_close"));
    EXPECT_THAT(Compared(), IsEmpty());
    // The hunter ring is still worn, so a refresh that built the columns anew would bring back the
    // one just closed.
    Popup()->UpdateItemInfo({Popup()->Item()});
    EXPECT_THAT(Compared(), IsEmpty());
}

TEST_F(DetailTest, ItFollowsTheBag) {
    Show(Find(Potion));
    int64_t count = Find(Potion)->count;
    Hero().CharacterStatus.SetHP(10);
    Me().Push("btn_useitem");
    EXPECT_EQ(Find(Potion)->count, count - 1);
    // Despite its name, the label shows how many are left: of 20 potions one is drunk, and it
    // reads 19.
    EXPECT_EQ(Popup()->Element<Label>("txt_weight")->Text(), Format("{0}", count - 1));

    Lose(Find(BagScroll));
    EXPECT_TRUE(Popup());
    // One was drunk already, so count - 1 is all that remains.
    Lose(Find(Potion), count - 1);
    EXPECT_FALSE(Popup()) << "all are gone";

    // A bag that was sent anew has other records of the same items.
    ItemPtr former = Find(Dawnbringer);
    Show(former);
    InventoryManager::AskInventoryData();
    Me().Wait(0.2);
    ASSERT_TRUE(Popup());
    // The test still holds the former record, so its address cannot have been reused for the new
    // one, and different pointers do mean different records.
    EXPECT_NE(Popup()->Item(), former);
    EXPECT_EQ(Popup()->Item(), Find(Dawnbringer));
    // One that is gone from it takes the popup along.
    Bag().UpdateInventoryCollectionItem(former->serial);
    // The list of changed items is empty, so the popup has to find out from the bag that its item
    // is gone.
    InventoryManager::UpdateUI({});
    EXPECT_FALSE(Popup());

    // An item can become another one, and one that the tables lack.
    ItemPtr sword = Find(CaptainBlade);
    Show(sword);
    // Copy fills the same record and keeps its serial, so the popup holds the same pointer while
    // the item behind it changes.
    sword->Copy({.itemId = BrokenBlade, .count = 1, .serial = sword->serial});
    InventoryManager::UpdateUI({sword});
    EXPECT_EQ(Enabled(), "renewed trade");
    sword->Copy({.itemId = 987654, .count = 1, .serial = sword->serial});
    // The sword is second in the list; a popup that looked at the first changed item alone would
    // miss it.
    InventoryManager::UpdateUI({Find(Ore), sword});
    EXPECT_FALSE(Popup());
}

TEST_F(DetailTest, ItCountsThePartsOfItsSetThatArePutOnMeanwhile) {
    Show(Find(SentinelHelmet));
    std::string before = TextOf("txt_setequipcount");
    Use(Find(SentinelArmor));
    Me().Wait(0.3);
    EXPECT_NE(TextOf("txt_setequipcount"), before);
}

TEST_F(DetailTest, WhatIsPutOnLateClosesNoOtherDetails) {
    // Show waits 0.2 and the network 0.8, so the reply about the ring comes when the potion's
    // details are already open. Putting on an item closes its details, and that must not hit the
    // potion's.
    servers->network.delay = 0.8;
    Show(Find(FestivalRing));
    Me().Push("btn_useitem");
    Show(Find(Potion));
    Me().Await("the ring on the hand", [] { return Find(FestivalRing)->IsEquipedItem(); });
    Me().Wait(0.2);
    ASSERT_TRUE(Popup());
    EXPECT_EQ(Popup()->Item(), Find(Potion));
}

TEST_F(DetailTest, ADoubleTapOpensWhatATapOpens) {
    auto tapTwice = [this](const char* key) {
        for (int tap = 0; tap < 2; ++tap) Me().Tap(key);
    };
    Show(Find(HunterRing));
    // Since a second push closes the column again, two taps that both counted would leave nothing
    // to compare.
    tapTwice("btn_compare");
    EXPECT_THAT(Compared(), ElementsAre(HunterRing));
    Show(Find(LuckyBox));
    tapTwice("btn_boxdetail");
    EXPECT_TRUE(Me().Sees("card_boxcontents"));
    // Here both taps count: the first selects the card, the second uses the box and brings up
    // btn_plus.
    tapTwice("card_item");
    Me().Wait(0.2);
    EXPECT_TRUE(Me().Sees("btn_plus")) << "the item is selected and used";
}

TEST_F(DetailTest, EachItemIsSelectedBeforeATouchUsesIt) {
    Show(Find(Potion));
    Me().Tap("card_item");
    // The potion is still selected when the box is shown. If the selection passed on, the first
    // tap on the box would already use it.
    Show(Find(LuckyBox));
    Me().Wait(0.3);
    Me().Tap("card_item");
    Me().Wait(0.2);
    EXPECT_FALSE(Me().Sees("btn_plus"));
    Me().Tap("card_item");
    Me().Wait(0.2);
    EXPECT_TRUE(Me().Sees("btn_plus"));
}

TEST_F(DetailTest, ABoxShowsWhatItHolds) {
    Show(Find(LuckyBox));
    EXPECT_FALSE(Me().Sees("card_boxcontents"));
    Me().Push("btn_boxdetail");
    ASSERT_TRUE(Me().Sees("card_boxcontents"));
    std::string contents =
        Popup()->Element<UICardItemDetailStat>("card_boxcontents")->Element<Label>("labelname")->Text();
    // Each content has its own line: the name in a colour, then X and the count, with no line
    // break after the last.
    EXPECT_EQ(contents,
              "<color=#5B7E23>고급 치유 물약</color> X5\n<color=#5B7E23>수정</color> X3\n"
              "<color=#B94135>늑대 송곳니 검</color> X1");
    // What came out of it is shown above the results.
    for (const char* key : {"btn_useitem", "btn_yes"}) Me().Push(key);
    Ref<SceneObject> results = SceneObject::FindActive("scroll_itemresults");
    Me().Hold(*results->Get<ReusableScrollRect>()->GetSlot(0), 1);
    // Serial 0 tells that the popup shows the entry of the results and not a record of the bag.
    EXPECT_EQ(Popup()->Item()->serial, 0);
    Me().Tap(*Popup()->Element<Rectangle>("btn_close"));
    EXPECT_TRUE(!Popup() && results->IsActive());
    // Others have none.
    Show(Find(Ore));
    EXPECT_FALSE(Me().Sees("card_boxcontents"));
    EXPECT_TRUE(Me().Sees("card_description"));
}

}
}
