// The items that the player has gained, in the two strips of the HUD.

#include "client/features/hud/notices/UIHUDNewEquipItemNotice.h"
#include "client/ui/UIManager.h"
#include "client/ui/cards/UICardItemSlot.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

class NoticesTest : public PlayWorld {
protected:
    using Slots = std::vector<int>;

    // Each item is announced as a gain of its own, with a count of 1. The strip is not chosen
    // here: the call itself sorts rare from ordinary items.
    static void Gain(std::initializer_list<int> items) {
        for (int item : items) UIHUDNewEquipItemNotice::ShowNewItemObtain(InstanceItem(item, 1), 1);
    }
    // The items in the slots 0, 1 and 2.
    template <class Strip>
    static Slots Shown() {
        // A 0 stands for an empty slot. Icons that are not active can remain under a slot and are
        // skipped.
        Slots items;
        for (const char* key : {"obj_slot0", "obj_slot1", "obj_slot2"}) {
            items.push_back(0);
            for (const Ref<SceneObject>& icon : UIManager::Instance().GetUI<Strip>()->Element(key)->Children()) {
                if (!icon->IsActive()) continue;
                // A second active icon in the same slot would overwrite the first in the result,
                // so it is reported here.
                EXPECT_EQ(items.back(), 0);
                items.back() = icon->Get<UIHUDNewItemIcon>()->template Element<UICardItemSlot>("card")->Item()->itemId;
            }
        }
        return items;
    }
    static Slots Rare() { return Shown<UIHUDNewEquipItemNotice>(); }
    static Slots Ordinary() { return Shown<UIHUDNewItemNotice>(); }
};

TEST_F(NoticesTest, RareItemsFillTheSlotsAndSlideOn) {
    // The first item appears at once and the others follow 0.7 seconds apart, which is why nothing
    // has changed after 0.6. The slots fill from 2 down to 0. Once they are full, a new item
    // enters at 0 and pushes the oldest out at 2.
    Gain({121, 141, 142, 143});
    EXPECT_EQ(Rare(), (Slots{0, 0, 121}));
    Me().Wait(0.6);
    EXPECT_EQ(Rare(), (Slots{0, 0, 121}));
    Me().Wait(0.1);
    EXPECT_EQ(Rare(), (Slots{0, 141, 121}));
    Me().Wait(0.7);
    EXPECT_EQ(Rare(), (Slots{142, 141, 121}));
    Me().Wait(0.7);
    EXPECT_EQ(Rare(), (Slots{143, 142, 141}));

    // Only the last one is still there.
    Me().Wait(2.4);
    // An item stays for about 3 seconds. 143 came 2.4 seconds ago and is still there, while 142
    // came 3.1 seconds ago and has left.
    EXPECT_EQ(Rare(), (Slots{143, 0, 0}));
    Gain({121});
    // The nearly empty strip fills from the right again: 143 moves to slot 1 and the new item
    // takes slot 2.
    EXPECT_EQ(Rare(), (Slots{0, 143, 121}));
    Me().Wait(3.1);
    EXPECT_EQ(Rare(), (Slots{0, 0, 0}));
    EXPECT_EQ(Ordinary(), (Slots{0, 0, 0}));
}

TEST_F(NoticesTest, EachGainOfTheSameRareItemIsShown) {
    Gain({121, 121, 121});
    // Two steps of 0.7 seconds make 1.4, so all three have had their turn.
    Me().Wait(1.5);
    EXPECT_EQ(Rare(), (Slots{121, 121, 121}));
}

TEST_F(NoticesTest, ABurstOfOrdinaryItemsIsShownOneByOne) {
    // There are 300 gains but only three different items, and each is shown once. Were the repeats
    // queued as well, the strip would be busy for more than a minute instead of being empty after
    // two seconds. Unlike the rare items, these enter at slot 0 from the start.
    for (int i = 0; i < 100; ++i) Gain({401, 402, 404});
    EXPECT_EQ(Ordinary(), (Slots{401, 0, 0}));
    Me().Wait(0.3);
    EXPECT_EQ(Ordinary(), (Slots{402, 401, 0}));
    Me().Wait(0.25);
    EXPECT_EQ(Ordinary(), (Slots{404, 402, 401}));
    Me().Wait(1.5);
    EXPECT_EQ(Ordinary(), (Slots{0, 0, 0}));
}

TEST_F(NoticesTest, AHiddenStripForgetsWhatWaited) {
    SceneObject& strip = UIManager::Instance().GetUI<UIHUDNewItemNotice>()->Object();
    Gain({401, 402, 404});
    // 401 is shown at this moment, and 402 and 404 are waiting. Hiding the strip drops all three,
    // whereas 405, gained while it is hidden, is shown when it returns.
    strip.SetActive(false);
    Me().Wait(1);
    Gain({405});
    strip.SetActive(true);
    EXPECT_EQ(Ordinary(), (Slots{405, 0, 0}));
    // This is longer than the step between two ordinary items, so one that still waited would have
    // appeared.
    Me().Wait(0.5);
    EXPECT_EQ(Ordinary(), (Slots{405, 0, 0}));
}

}
}
