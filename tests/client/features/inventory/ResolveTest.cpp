// Equipment that the player takes apart: what is offered, the question, and what is left of it.

#include <gmock/gmock.h>

#include "client/features/inventory/ResolveContents.h"
#include "client/features/inventory/UIWidgetInventory.h"
#include "client/features/inventory/boxes/UIPopupItemDisassemble.h"
#include "client/features/inventory/detail/UIPopupItemDetail.h"
#include "client/protocol/Inventory.h"
#include "client/ui/UIManager.h"
#include "client/ui/UINeighbours.h"
#include "client/ui/lists/ReusableScrollRect.h"
#include "client/ui/popups/UISimplePopup.h"
#include "tests/client/features/inventory/BagWorld.h"

namespace vanta {
namespace {

using testing::ElementsAre;
using Result = ePacketCommonResult;

// Takes equipment apart, from the list in the inventory window and from the details of one item.
// Carry gives client and server the same small bag, OpenList turns the window to taking apart, and
// Tick, Ask and Confirm lead through the choice, the question and the request. Listed reads what
// is on offer from the screen, so the tests see whether the list follows the bag. Where the server
// is made to ignore the request, the tests play a refusal or let the waiting end without a reply.
class ResolveTest : public BagWorld {
protected:
    enum SampleItem {
        Sword = 111,
        GreatSword = 112,
        RareSword = 121,
        BrokenSword = 122,
        QualitySword = 131,
        Boots = 202,
        Potion = 401,
        Ore = 502,
    };

    // All that the player has, also on the server. Serials count from 1.
    void Carry(std::vector<ItemPacket> items) {
        for (int i = 0; i < std::ssize(items); ++i) {
            // Serial and slot are the place in the list plus one, so tests can name an item by its
            // serial: the third one is 3.
            items[i].serial = items[i].slotIndex = i + 1;
            if (items[i].count == 0) items[i].count = 1;
            // There is one entry for each of the two equipment sets. Tests that give none get
            // zeros, which means not worn.
            items[i].equipSlot.resize(2);
            items[i].equipSlotLR.resize(2);
        }
        // The list is moved into the server's record first, and the notice is made from there;
        // items must not be read after this.
        Record().items = std::move(items);
        servers->game.Notify(SC_InventoryItem{.result = Result::Success, .itemList = Record().items});
        Me().Wait(0.3);
    }
    void OpenList() {
        UIManager::Instance().ShowUI<UIWidgetInventory>();
        Me().Push("btn_decomposition");
        Me().Wait(0.3);
    }
    static UIWidgetInventory& Window() { return *UIManager::Instance().GetActiveUI<UIWidgetInventory>(); }
    static ReusableScrollRect& List() { return *Window().Element<ReusableScrollRect>("nestedScrollView"); }
    // The index is the row in the list and not the serial. A tap on a ticked row takes the tick
    // away.
    void Tick(int index) {
        Me().Tap(*List().GetSlot(index));
        Me().Wait(0.1);
    }
    static std::vector<int> IdsOf(const ResolveContents::Items& items) {
        std::vector<int> ids;
        for (const ItemPtr& item : items) ids.push_back(item->itemId);
        return ids;
    }
    static std::vector<int64_t> Listed() {
        std::vector<int64_t> serials;
        for (const ListData& entry : List().GetDataList()) serials.push_back(entry.Get<InstanceItem>()->serial);
        return serials;
    }
    // Several windows have a button of that name.
    template <class T>
    void PushIn(const char* key) {
        // The window type depends on T, so the language wants the word template before Element.
        Me().Tap(*UIManager::Instance().GetActiveUI<T>()->template Element<Rectangle>(key));
        Me().Wait(0.3);
    }
    void Ask() { PushIn<UIWidgetInventory>("btn_yes"); }
    void Confirm() { PushIn<UISimplePopup>("btn_yes"); }
};

TEST_F(ResolveTest, OnlySpareEquipmentIsOffered) {
    constexpr int32_t MainWeapon = 11;
    // Eleven items go in and six are offered: the potion, the broken sword, the locked one and the
    // two worn ones are left out. Being worn in either set is enough. An enchanted item is still
    // offered.
    Carry({{.itemId = RareSword},
           {.itemId = Potion},
           {.itemId = BrokenSword},
           {.itemId = QualitySword, .enchantLevel = 3},
           {.itemId = Sword, .equipSlot = {MainWeapon, 0}},
           {.itemId = Sword, .equipSlot = {0, MainWeapon}},
           {.itemId = Sword, .isLocked = true},
           {.itemId = Boots},
           {.itemId = GreatSword},
           {.itemId = Sword},
           {.itemId = Sword, .enchantLevel = 1}});
    EXPECT_THAT(IdsOf(ResolveContents::SetDisassembledItem()),
                ElementsAre(Sword, Sword, GreatSword, Boots, QualitySword, RareSword));
    // The great sword comes in the normal list and a plain sword in the one for items over the
    // limit of slots. Only the first may be offered.
    Tell(SC_InventoryItem{
        .result = Result::Success, .itemList = {Record().items.at(8)}, .overSlotItemList = {Record().items.at(9)}});
    EXPECT_THAT(IdsOf(ResolveContents::SetDisassembledItem()), ElementsAre(GreatSword));
}

TEST_F(ResolveTest, WhatIsTickedIsTakenApart) {
    Carry({{.itemId = Sword}, {.itemId = Sword}, {.itemId = QualitySword}, {.itemId = RareSword}});
    OpenList();
    // The rows hold the serials 1, 2, 3 and 4 in this order, so the two swords and the quality
    // sword are ticked.
    for (int index : {0, 1, 2}) Tick(index);
    Ask();
    EXPECT_EQ(TextOf("txt_body"), "아이템 3개를 분해하시겠습니까?");
    PushIn<UISimplePopup>("btn_no");
    // Answering no sends nothing, and the ticks stay for the next step.
    EXPECT_TRUE(TakeSent<CS_ResolveItem>().empty());

    // This unticks serial 3 and the next line ticks serial 4. Again three are chosen, now with the
    // rare one that the question must warn of.
    Tick(2);
    Tick(3);
    Ask();
    EXPECT_THAT(TextOf("txt_body"), testing::HasSubstr("희귀 등급 아이템이 포함되어 있습니다."));
    Confirm();
    Me().Await("txt_result");
    EXPECT_THAT(TextOf("txt_result"), testing::HasSubstr("3개"));
    Ref<UIPopupItemDisassemble> popup = UIManager::Instance().GetActiveUI<UIPopupItemDisassemble>();
    for (const ListData& entry : popup->Element<ReusableScrollRect>("scroll_itemresults")->GetDataList()) {
        const auto* gain = entry.Get<InstanceItem>();
        // The bag had no materials before, so the gain and the whole stack must be equal.
        EXPECT_EQ(gain->count, Bag().GetItemStackCount(gain->itemId)) << gain->itemId;
    }
    EXPECT_THAT(Listed(), ElementsAre(3)) << "the others are gone";
    EXPECT_EQ(Record().items.front().serial, 3);
    PushIn<UIPopupItemDisassemble>("btn_yes");

    Tick(0);
    Ask();
    Confirm();
    EXPECT_FALSE(Window().IsDecomposing()) << "nothing is left";
}

TEST_F(ResolveTest, ARefusalKeepsTheTicks) {
    Carry({{.itemId = Sword}, {.itemId = Sword}});
    OpenList();
    Tick(1);
    // The server stays silent, so the refusals played below are the only replies.
    Conditions().ignored = {ePacketId::CS_ResolveItem};
    for (auto [result, message] : {std::pair(Result::TakeFailByWeightOver, "SystemMessage_3101"),
                                   {Result::NotEnoughInventoryCapacity, "SystemMessage_310"},
                                   {Result::NoItemDisassembleData, "UIPK_NoItemDisassembleData"}}) {
        // Nothing is ticked anew in the later rounds; that there is a question at all shows that
        // the tick has outlived the refusal.
        Ask();
        Confirm();
        Tell(SC_ResolveItem{.result = result});
        AwaitText(message);
        EXPECT_EQ(Listed().size(), 2u);
        EXPECT_EQ(List().GetDataList()[1].Get<InstanceItem>()->checkTarget, true);
        Me().Wait(3);
    }
}

// The reply does not tell which request it answers.
TEST_F(ResolveTest, ASecondRequestWaitsForTheFirstReply) {
    Carry({{.itemId = Sword}, {.itemId = Sword}});
    OpenList();
    Tick(1);
    Conditions().ignored = {ePacketId::CS_ResolveItem};
    // Counts only the requests of this round, as TakeSent also empties the list.
    auto request = [this] {
        Ask();
        Confirm();
        return TakeSent<CS_ResolveItem>().size();
    };
    EXPECT_EQ(request(), 1u);
    // While the reply is out, neither the window nor the details of an item may start another
    // request.
    EXPECT_FALSE(Window().Element<Button>("btn_yes")->IsInteractable());
    GameInventory::Get().ShowItemDetail(Bag().GetItem(1), {});
    Me().Wait(0.2);
    Ref<UIPopupItemDetail> details = UIManager::Instance().GetActiveUI<UIPopupItemDetail>();
    EXPECT_FALSE(details->Element<Button>("btn_decomposition")->IsInteractable());
    // The waiting ends without any reply. The open details must offer their button again by
    // themselves, and the tick still serves for the second request.
    GiveUpReplies();
    EXPECT_TRUE(details->Element<Button>("btn_decomposition")->IsInteractable());
    details->Close();
    EXPECT_EQ(request(), 1u);
}

TEST_F(ResolveTest, EquipmentIsNotPutOnWhileItIsChosen) {
    Carry({{.itemId = Sword}, {.itemId = BrokenSword}, {.itemId = Potion}});
    OpenList();
    for (int64_t serial : {1, 2}) {
        Use(Bag().GetItem(serial));
        AwaitText("UI_Disassemble_QuickslotUse");
        // The message has to be gone before the next touch, or the wait for the second one would
        // be met by the first.
        Me().Wait(5);
    }
    EXPECT_FALSE(Bag().GetItem(1)->IsEquipedItem());
}

TEST_F(ResolveTest, WhatIsPutOnLateIsNotOffered) {
    Carry({{.itemId = Sword}, {.itemId = GreatSword}});
    // The list is opened before the reply about the sword arrives, so it still offers both. Once
    // the sword is worn, the open list must drop it without being opened again.
    servers->network.delay = 0.8;
    Use(Bag().GetItem(1));
    OpenList();
    EXPECT_THAT(Listed(), ElementsAre(1, 2));
    Me().Await("the sword in the hand", [] { return Bag().GetItem(1)->IsEquipedItem(); });
    EXPECT_THAT(Listed(), ElementsAre(2));
}

TEST_F(ResolveTest, OneIsTakenApartFromItsDetails) {
    Carry({{.itemId = Sword}, {.itemId = GreatSword}, {.itemId = Sword, .isLocked = true}});
    auto show = [this](int64_t serial) {
        GameInventory::Get().ShowItemDetail(Bag().GetItem(serial), {});
        Me().Wait(0.2);
        return UIManager::Instance().GetActiveUI<UIPopupItemDetail>()->Element<Button>("btn_decomposition");
    };
    EXPECT_FALSE(show(3)->IsInteractable());
    OpenList();
    // The great sword is ticked in the list while the plain sword is taken apart from its details.
    // The tick must neither send the great sword along nor get lost.
    Tick(1);
    Me().Tap(*show(1)->Object().Get<Rectangle>());
    Me().Wait(0.3);
    Confirm();
    Me().Await("txt_result");
    EXPECT_THAT(Listed(), ElementsAre(2));
    EXPECT_TRUE(Bag().GetItem(2)->checkTarget);
}

// The reply names one id twice.
TEST_F(ResolveTest, EqualMaterialsAreAddedUp) {
    // No request was sent before; the reply alone opens the results. Its two entries of 2 and 3
    // must become one with 5.
    Tell(SC_ResolveItem{.result = Result::Success,
                        .resultItemList = {{.itemId = Ore, .count = 2}, {.itemId = Ore, .count = 3}}});
    Me().Await("txt_result");
    Ref<UIPopupItemDisassemble> popup = UIManager::Instance().GetActiveUI<UIPopupItemDisassemble>();
    const auto& gains = popup->Element<ReusableScrollRect>("scroll_itemresults")->GetDataList();
    ASSERT_EQ(gains.size(), 1u);
    EXPECT_EQ(gains[0].Get<InstanceItem>()->count, 5);
}

}
}
