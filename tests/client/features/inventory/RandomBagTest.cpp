// Whatever the player does, and wherever the connection is lost: the bag on the screen is the server's.

#include "client/core/item/ItemUtil.h"
#include "client/net/NetworkManager.h"
#include "client/protocol/Inventory.h"
#include "engine/base/Random.h"
#include "tests/client/features/inventory/BagWorld.h"

namespace vanta {
namespace {

// Does random things with random items of the bag and checks that client and server still agree.
// Act draws an item and one of 14 actions; the test plays 60 of them, often without waiting for
// the replies, and compares the bags after every 20 and once more after a lost connection. The
// draws come from a generator seeded with the test parameter, so adding or moving a draw changes
// all that follow it.
class RandomBagTest : public BagWorld, public testing::WithParamInterface<int> {
protected:
    // The bag must hold something: with no items there is no valid index to draw.
    ItemPtr Any() {
        std::vector<ItemPtr> items = Bag().GetItems([](const InstanceItem&) { return true; });
        return items.at(Below(items.size()));
    }
    size_t Below(size_t limit) { return static_cast<size_t>(random.Below(static_cast<int>(limit))); }

    void Act() {
        ItemPtr item = Any();
        // The draws 0 to 8 have a case each; 9 to 13 fall to the default, so equipment and effects
        // get 5 of 14.
        switch (Below(14)) {
            case 0:
                return Bag().Sort();
            case 1:
                // The second draw can hit the same item, so a swap with itself is tried, too.
                Bag().SwapPosition(item->serial, Any()->serial);
                return;
            case 2:
                return InventoryManager::ItemLock(item, !item->isLocked);
            case 3:
                // One to five are deleted, which can be more than there are.
                return InventoryManager::ItemDelete(item, 1 + static_cast<int64_t>(Below(5)));
            case 4:
                NetworkManager::Instance().Send(
                    CS_EquipSwitching{Below(2) == 0 ? eEquipSetType::Set_1 : eEquipSetType::Set_2});
                return;
            case 5:
                return Give(item->itemId, 1 + static_cast<int64_t>(Below(item->IsStackItem() ? 1500 : 4)));
            case 6:
                if (item->IsMultipleNonSelectBox()) Bag().UseMultipleNonSelectBox(item, 1 + static_cast<int>(Below(3)));
                if (item->IsSelectBox()) {
                    std::vector<int> groups = ItemUtil::GetBoxRewardGroups(*item->itemData());
                    Bag().ItemSelectedFromBox(groups.at(Below(groups.size())), item, 1);
                }
                return;
            case 7:
                NetworkManager::Instance().Send(CS_InventorExpand{eInventoryExpandCurrencyType::Dia});
                return;
            case 8:
                // Draws one of the ids 409 to 412; the bag may have none of it.
                return Drink(Bag().GetItemsByItemID(409 + static_cast<int>(Below(4))));
            default:
                if (item->IsEquipment() || item->itemData()->LinkDataTable == eLinkDataTable::StatusEffect) {
                    Bag().UseItem(item, false);
                }
        }
    }

    // An elixir asks first.
    void Drink(const std::vector<ItemPtr>& elixirs) {
        if (elixirs.empty()) return;
        Use(elixirs.front());
        Me().Wait(0.3);
        if (Me().Sees("btn_yes")) Me().Tap("btn_yes");
    }

    Random random{static_cast<uint64_t>(GetParam())};
};

TEST_P(RandomBagTest, TheBagOnTheScreenIsTheServers) {
    for (int i = 0; i < 60; ++i) {
        Act();
        // Not every reply is waited for.
        if (Below(3) != 0) Me().Wait(0.1);
        // True for i = 19, 39 and 59. The wait lets late replies come in before the bags are
        // compared.
        if (i % 20 == 19) {
            Me().Wait(0.3);
            ExpectTheServersBag();
        }
    }
    // No wait follows, so the connection can be lost while this action is unanswered.
    Act();
    Reconnect();
    ExpectTheServersBag();
}

// The end of the range is not included: the seeds are 1, 2 and 3.
INSTANTIATE_TEST_SUITE_P(Seeds, RandomBagTest, testing::Range(1, 4));

}
}
