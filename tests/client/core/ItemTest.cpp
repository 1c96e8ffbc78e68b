/*
 * Checks what an item and its helpers work out from table rows: the contents of a reward, the kind
 * of a scroll, the cooldown and the option slots. The reward test is the largest, as it follows
 * ids through several tables and opens boxes on the way. Rows that are missing on purpose show
 * that unknown ids lead to empty answers and not to errors.
 */
#include <limits>

#include "client/core/item/InstanceItem.h"
#include "client/core/util/ServerTime.h"
#include "client/data/records/Class.h"
#include "client/data/records/Reward.h"
#include "demo/tools/QuietNeighbours.h"
#include "tests/client/GameWorld.h"

namespace vanta {
namespace {

class ItemTest : public GameWorld<> {};

// What a box gives depends on the class of the player, so the reward test needs a Knight in the
// zone.
struct KnightInZone : QuietPlayer {
    eCharacterClass CharacterClass() override { return eCharacterClass::Knight; }
};

TEST_F(ItemTest, ARewardListsEachItemOnceAndWhatABoxWouldGiveThisClass) {
    constexpr int Unknown = 9;
    constexpr int Box = 50;
    constexpr int BoxOfUnknown = 51;
    constexpr int32_t Most = std::numeric_limits<int32_t>::max();
    tables.Set<UseClassData>({{.UseClassId = 1, .Knight = true}});
    tables.Set<ItemData>({{.ItemId = 1},
                          {.ItemId = 2},
                          {.ItemId = 3},
                          {.ItemId = Box, .ItemType = eItemType::AutoOpenBox, .ItemFunction = 7},
                          {.ItemId = BoxOfUnknown, .ItemType = eItemType::AutoOpenBox, .ItemFunction = 8}});
    // A box leads by its ItemFunction to a hub row and from there by class to another
    // RewardConfirm. For a Knight, box 50 goes through 7, 20, 21 and 211 to item 3; the Warrior
    // column would lead back to 10.
    tables.Set<ItemBoxClassHub>(
        {{.Id = 7, .KnightRewardConfirmId = 20, .WarriorRewardConfirmId = 10}, {.Id = 8, .KnightRewardConfirmId = 40}});
    // Group 404 has no row and must be passed over.
    tables.Set<RewardConfirm>({{10, 11, 12, 404}, {20, 21}, {30}, {40, 41}});
    tables.Set<RewardGroup>({{.RewardGroupId = 11, .RewardListId01 = 111, .RewardListId02 = 112},
                             {.RewardGroupId = 12, .RewardListId01 = 111},
                             {.RewardGroupId = 21, .RewardListId01 = 211},
                             {.RewardGroupId = 41, .RewardListId01 = 411}});
    tables.Set<RewardList>({{.RewardListId = 111, .ItemId01 = 1, .ItemId02 = Unknown, .ItemId01Count = 2},
                            {.RewardListId = 112,
                             .ItemId01 = 2,
                             .ItemId02 = Box,
                             .ItemId03 = 2,
                             .ItemId04 = BoxOfUnknown,
                             .ItemId01Count = Most,
                             .ItemId03Count = Most},
                            {.RewardListId = 211, .ItemId01 = 3, .ItemId02 = 1, .ItemId01Count = 5},
                            {.RewardListId = 411, .ItemId01 = Unknown, .ItemId01Count = 1}});
    tables.Include("ItemBoxClassHubData.json");
    tables.Load();
    KnightInZone::Replaced<KnightInZone> knight;

    std::string rewards;
    for (const auto& item : ItemUtil::GetRewardItems(10)) rewards += Format("{0}x{1} ", item->itemId, item->count);
    // Item 1 comes from list 111 through both groups, 2 + 2 = 4. Item 2 stands twice with the
    // int32_t maximum, so the sum needs a wider count. The boxes and the unknown item do not
    // appear.
    EXPECT_EQ(rewards, "1x4 2x4294967294 3x5 ");
    // The first item keeps the count of its own entry, without the summing.
    EXPECT_EQ(ItemUtil::GetRewardFirstItem(10).count, 2);
    for (int without : {30, 404}) EXPECT_EQ(ItemUtil::GetRewardFirstItem(without).itemId, 0);
}

TEST_F(ItemTest, ScrollsAreKnownByTheNumbersOfTheirTypes) {
    std::string kinds;
    // A last digit of 1 to 4 gives the kind, but only within certain tens: 60134 gives 4, while
    // 60141 gives 0, as do the last digits 0 and 5.
    for (int type : {60080, 60081, 60084, 60085, 60100, 60112, 60123, 60131, 60134, 60141}) {
        kinds += Format("{0} ", static_cast<int>(ItemUtil::GetEnchantScroll(static_cast<eItemType>(type))));
    }
    EXPECT_EQ(kinds, "0 1 4 0 0 2 3 1 4 0 ");
}

TEST_F(ItemTest, ACooldownIsNeverShortened) {
    InstanceItem potion(1, 1);
    DateTime now = TroskUtil::ServerTime();
    EXPECT_EQ(potion.GetLeftCooldownPer(), 1);
    potion.SetLimitCooltime(now + TimeSpan::FromSeconds(10), 20);
    // This one ends earlier than the one running, so neither its end nor its length is taken: 10
    // of 20 seconds remain, which is 0.5.
    potion.SetLimitCooltime(now + TimeSpan::FromSeconds(5), 5);
    EXPECT_NEAR(potion.GetLeftCooldownPer(), 0.5, 0.01);
    EXPECT_NEAR(potion.GetLeftCooldownSec(), 10, 0.1);
}

TEST_F(ItemTest, FreeOptionSlotsComeAndGo) {
    tables.Load<ItemData>({{.ItemId = 1, .AttachOptionSlot = 3}});
    InstanceItem item({.itemId = 1, .count = 1, .optionStatList = {0, 5}});
    // A zero is a free slot. Filling pads the list to the 3 slots of the row, and clearing removes
    // zeros wherever they stand.
    item.FillEmptyOptionStatList();
    EXPECT_EQ(item.optionStatList, (std::vector<int32_t>{0, 5, 0}));
    item.ClearEmptyOptionStatList();
    EXPECT_EQ(item.optionStatList, std::vector<int32_t>{5});

    // There is no row for 77, so each question about the item must answer no. The negative count
    // becomes 0.
    item.Copy({.itemId = 77, .count = -3});
    item.FillEmptyOptionStatList();
    EXPECT_FALSE(item.IsEquipTypeItem() || item.IsBox() || item.IsEnchantable(false) || item.IsEquipedSetItem());
    EXPECT_EQ(item.count, 0);
}

}
}
