// Opening boxes: how many, what of a choice, and what was in them.

#include <algorithm>

#include <gmock/gmock.h>

#include "client/features/inventory/InventoryManager.h"
#include "client/features/inventory/boxes/UIPopupItemBox.h"
#include "client/features/inventory/boxes/UIPopupOpenItemBox.h"
#include "client/features/inventory/boxes/UIPopupResultItemBox.h"
#include "client/protocol/Inventory.h"
#include "client/ui/UIManager.h"
#include "client/ui/cards/UICardItemSlotReusable.h"
#include "client/ui/lists/ReusableScrollRect.h"
#include "tests/client/features/inventory/BagWorld.h"

namespace vanta {
namespace {

// Opens boxes through the popups as a player does, and reads the requests sent and the results
// listed.
class BoxesTest : public BagWorld {
protected:
    static constexpr int32_t Potion = 401;
    static constexpr int32_t TravelBox = 403;
    static constexpr int32_t LuckyBox = 414;
    // For a knight a sword, a shield, a cuirass, an amulet or ten elixirs.
    static constexpr int32_t ChoiceBox = 415;
    static constexpr int32_t Ring = 303;
    static constexpr int32_t Shield = 151;
    static constexpr int32_t ShieldGroup = 42002;

    // The bag has so many of it, in one stack.
    void SetCount(int32_t itemId, int64_t count) {
        // Gives or takes just the difference. The cast to void discards what TakeAny returns,
        // because both branches of the conditional need the same type. A failed ASSERT leaves this
        // helper but not the test that called it.
        int64_t has = Bag().GetItemStackCount(itemId);
        count > has ? demo::Goods(ServerPlayer()).Give(itemId, count - has)
                    : void(demo::Goods(ServerPlayer()).TakeAny(itemId, has - count));
        Me().Wait(0.2);
        ASSERT_EQ(Bag().GetItemStackCount(itemId), count);
    }
    // Hides the Use of the base class and takes an id instead of an item. It first drops older
    // requests, so that Requests starts from here. At least one such item has to be in the bag.
    void Use(int32_t itemId) {
        TakeSent<CS_UseItem>();
        BagWorld::Use(First(itemId));
        Me().Wait(0.1);
    }
    template <class Popup>
    static bool IsOpen() {
        // A popup that is not active gives null and so false. Without parameters, it also serves
        // as the condition to wait for in Await.
        return static_cast<bool>(UIManager::Instance().GetActiveUI<Popup>());
    }
    static ReusableScrollRect& Choices() {
        return *UIManager::Instance().GetUI<UIPopupItemBox>()->Element<ReusableScrollRect>("obj_contents");
    }
    static ReusableScrollRect& Results() {
        return *UIManager::Instance().GetUI<UIPopupResultItemBox>()->Element<ReusableScrollRect>("scroll_itemresults");
    }
    // Item ids with their counts.
    static std::vector<std::pair<int, int64_t>> ResultItems() {
        // In the order of the list and without adding up, so the same id can appear several times.
        std::vector<std::pair<int, int64_t>> items;
        for (const ListData& entry : Results().GetDataList()) {
            items.emplace_back(entry.Get<InstanceItem>()->itemId, entry.Get<InstanceItem>()->count);
        }
        return items;
    }
    void Choose(int index) {
        Me().Tap(*Choices().GetSlot(index));
        Me().Wait(0.2);
    }
    // The requests since the last Use, as counts and chosen groups.
    std::vector<std::pair<int, int>> Requests() {
        // Reading takes the requests away: a second call without a new request in between gives an
        // empty list. The group is 0 for a box without a choice.
        std::vector<std::pair<int, int>> requests;
        for (const CS_UseItem& sent : TakeSent<CS_UseItem>()) requests.emplace_back(sent.count, sent.parameter);
        return requests;
    }
    using RequestList = std::vector<std::pair<int, int>>;

    // How many are to be opened.
    static std::string Count() {
        // The popup has to be open, since its pointer is used unchecked.
        return UIManager::Instance().GetActiveUI<UIPopupOpenItemBox>()->Element<Label>("txt_howMany")->Text();
    }
};

TEST_F(BoxesTest, ASingleBoxIsOpenedAtOnce) {
    SetCount(TravelBox, 1);
    Use(TravelBox);
    EXPECT_EQ(Requests(), (RequestList{{1, 0}}));
    EXPECT_FALSE(IsOpen<UIPopupOpenItemBox>());
    ASSERT_TRUE(IsOpen<UIPopupResultItemBox>());
    EXPECT_EQ(ResultItems(), (std::vector<std::pair<int, int64_t>>{{Potion, 5}, {402, 1}}));
    // Two results fit into the window, so the list must not scroll.
    EXPECT_FALSE(Results().vertical);
    Me().Push("btn_yes");
    EXPECT_FALSE(IsOpen<UIPopupResultItemBox>());
}

TEST_F(BoxesTest, ThePlayerSaysHowMany) {
    Use(LuckyBox);
    // The veteran has 20.
    struct {
        const char* button;
        const char* count;
    } steps[] = {{"btn_minus", "1"},  {"btn_add10", "10"}, {"btn_add10", "20"}, {"btn_plus", "20"},
                 {"btn_minus", "19"}, {"btn_add10", "20"}, {"btn_least", "1"},  {"btn_add100", "20"},
                 {"btn_least", "1"},  {"btn_plus", "2"},   {"btn_add10", "12"}, {"btn_most", "20"}};
    // The count stays between 1 and 20. From 1, btn_add10 leads to 10 and not 11, but from 2 it
    // leads to 12; from 19 it stops at 20.
    for (const auto& [button, count] : steps) {
        Me().Push(button);
        EXPECT_EQ(Count(), count) << button;
    }
    // Typing 99 is cut to the 20 there are, 0 leaves the count at 20, and 7 is taken as it is. The
    // pad has a button for each digit.
    for (const auto& [digits, count] : {std::pair("99", "20"), {"0", "20"}, {"7", "7"}}) {
        Me().Push("btn_howMany");
        for (char digit : std::string_view(digits)) Me().Push(Format("btn_num{0}", std::string(1, digit)));
        Me().Push("btn_ok");
        // None is no answer, so the pad stays.
        if (digits == std::string_view("0")) Me().Push("btn_close");
        EXPECT_EQ(Count(), count) << digits;
    }
    // Some go while the popup is open.
    SetCount(LuckyBox, 5);
    Me().Push("btn_yes");
    EXPECT_EQ(Requests(), (RequestList{{5, 0}}));
    EXPECT_TRUE(Bag().GetItemsByItemID(LuckyBox).empty());
    EXPECT_TRUE(IsOpen<UIPopupResultItemBox>());
}

TEST_F(BoxesTest, TheResultSaysHowManyHoweverLateItComes) {
    Use(LuckyBox);
    // From 1 to 3, the number the title has to show.
    for (const char* button : {"btn_plus", "btn_plus"}) Me().Push(button);
    servers->network.delay = 3.5;
    Me().Push("btn_yes");
    // The reply is slower than usual, so the wait allows up to 10. The title must still have the
    // count when the reply finally arrives.
    Me().Await("the result", IsOpen<UIPopupResultItemBox>, 10);
    EXPECT_THAT(UIManager::Instance().GetActiveUI<UIPopupResultItemBox>()->Element<Label>("txt_title")->Text(),
                testing::HasSubstr("x3"));
    servers->network.delay = 0;
}

TEST_F(BoxesTest, TheServerTakesAHundredAtOnce) {
    SetCount(LuckyBox, 250);
    Use(LuckyBox);
    // Of 250 boxes, 100 is the most for one request.
    Me().Push("btn_most");
    EXPECT_EQ(Count(), "100");
    // With its pad, the popup goes by the back key.
    Me().Push("btn_howMany");
    // Closed from outside and not by a button of the pad, which has to disappear with its popup.
    UIManager::Instance().CloseUI<UIPopupOpenItemBox>();
    Me().Wait(0.2);
    EXPECT_FALSE(Me().Sees("btn_num1"));
}

TEST_F(BoxesTest, OneThingIsChosen) {
    Use(ChoiceBox);
    EXPECT_EQ(Choices().GetDataList().size(), 5u);
    // Without a choice there is nothing to confirm.
    EXPECT_FALSE(Me().Sees("btn_yes"));
    // The second choice replaces the first, so one item is marked in the end.
    Choose(0);
    Choose(1);
    std::vector<int> marked;
    for (const ListData& entry : Choices().GetDataList()) {
        if (entry.Get<InstanceItem>()->checkTarget) marked.push_back(entry.Get<InstanceItem>()->itemId);
    }
    EXPECT_EQ(marked, std::vector<int>{Shield});

    // Of three boxes the player says how many; by then the first popup is gone.
    Me().Push("btn_yes");
    EXPECT_FALSE(IsOpen<UIPopupItemBox>());
    Me().Push("btn_plus");
    Me().Push("btn_yes");
    EXPECT_EQ(Requests(), (RequestList{{2, ShieldGroup}}));
    // Two boxes give two entries of one shield each, not one entry of two.
    EXPECT_EQ(ResultItems(), (std::vector<std::pair<int, int64_t>>{{Shield, 1}, {Shield, 1}}));
    Me().Push("btn_yes");

    // The last one is opened at once.
    Use(ChoiceBox);
    Choose(1);
    Me().Push("btn_yes");
    EXPECT_EQ(Requests(), (RequestList{{1, ShieldGroup}}));
    EXPECT_FALSE(IsOpen<UIPopupOpenItemBox>());
    EXPECT_EQ(ResultItems().size(), 1u);
}

TEST_F(BoxesTest, ManyResultsScrollAndMakeRoomForNewOnes) {
    // Eleven boxes with one sword each make eleven entries, more than the window shows at once.
    SetCount(ChoiceBox, 11);
    Use(ChoiceBox);
    Choose(0);
    Me().Push("btn_yes");
    Me().Push("btn_most");
    Me().Push("btn_yes");
    ASSERT_EQ(ResultItems().size(), 11u);
    EXPECT_TRUE(Results().vertical);
    Me().Drag(*Results().GetSlot(6), {0, 200});
    Me().Wait(1);
    // Position 0 is the end of the list, where the eleventh entry, index 10, can be tapped.
    EXPECT_EQ(Results().Position(Axis::Vertical), 0);
    Me().Tap(*Results().GetSlot(10));

    UIPopupResultItemBox& popup = *UIManager::Instance().GetActiveUI<UIPopupResultItemBox>();
    // The open popup gets a shorter list while it is scrolled to the end. It has to stop scrolling
    // and show the single entry where it can be reached.
    popup.SetData({std::make_shared<InstanceItem>(Potion, 3)}, nullptr, 1);
    Me().Wait(0.2);
    EXPECT_EQ(ResultItems().size(), 1u);
    EXPECT_FALSE(Results().vertical);
    Me().Tap(*Results().GetSlot(0));
    EXPECT_TRUE(Results().GetDataList()[0].Get<InstanceItem>()->checkTarget);
}

TEST_F(BoxesTest, AFullBagTakesNothing) {
    // One slot is left for two swords: only the server knows that they need two.
    demo::Goods(ServerPlayer()).Give(Ring, Bag().GetEmptySlotCount() - 1);
    Me().Wait(0.2);
    auto openTwo = [&] {
        Use(ChoiceBox);
        Choose(0);
        Me().Push("btn_yes");
        Me().Push("btn_plus");
        Me().Push("btn_yes");
        return Requests();
    };
    // The client sees a free slot and lets the request go; the server refuses the whole of it, and
    // all three boxes remain.
    EXPECT_EQ(openTwo(), (RequestList{{2, 42001}}));
    EXPECT_FALSE(IsOpen<UIPopupResultItemBox>());
    EXPECT_EQ(Bag().GetItemStackCount(ChoiceBox), 3);
    // The demo server's refusal does not say of what.
    EXPECT_EQ(openTwo().size(), 1u);
    Me().Wait(3);

    // Fills the last slot. Now the client itself can tell that there is no room, so it shows the
    // message and sends no request.
    demo::Goods(ServerPlayer()).Give(Ring);
    Me().Wait(0.2);
    EXPECT_TRUE(openTwo().empty());
    AwaitText("SystemMessage_310");
}

TEST_F(BoxesTest, ABoxMayGoWhileItsPopupIsOpen) {
    Use(ChoiceBox);
    Choose(0);
    SetCount(ChoiceBox, 0);
    // The chosen box no longer exists, so the confirmation does nothing and the popup stays until
    // it is closed with btn_no.
    Me().Push("btn_yes");
    EXPECT_TRUE(IsOpen<UIPopupItemBox>());
    Me().Push("btn_no");

    Use(TravelBox);
    SetCount(TravelBox, 0);
    Me().Push("btn_most");
    // Even with no box left the count does not fall below 1. Confirming must therefore look at the
    // bag, not at the count, and send nothing.
    EXPECT_EQ(Count(), "1");
    Me().Push("btn_yes");
    EXPECT_TRUE(Requests().empty());
    Me().Push("btn_no");
    EXPECT_FALSE(IsOpen<UIPopupOpenItemBox>());
}

}
}
