/*
 * Checks which scrolls and option materials fit an item, what a material can give, and how two
 * sets of stats differ. The item tests fill small tables first, because an InstanceItem names its
 * row by id and the answers hang on the type and category found there. The options also follow a
 * chain of rows, from the material through a group and its rates to the values of a stat. The
 * comparison of stats needs no tables.
 */
#include "client/core/item/EnchantUtil.h"
#include "client/core/item/InstanceItem.h"
#include "client/data/records/ItemGrowth.h"
#include "client/data/records/Stat.h"
#include "tests/client/GameWorld.h"

namespace vanta {
namespace {

using enum eItemType;

class EnchantUtilTest : public GameWorld<> {};

TEST_F(EnchantUtilTest, EveryKindOfEquipmentHasItsOwnScrolls) {
    // Item 4 is an accessory by category but a CrossLink by type, and the type must win: it takes
    // scroll 14 and not 13. The four scrolls also differ in grade, which must not matter for the
    // match. Items 5 and 15 are there to match nothing.
    tables.Load<ItemData>(
        {{.ItemId = 1, .ItemCategory = eItemCategory::Weapon, .ItemType = Bow},
         {.ItemId = 2, .ItemCategory = eItemCategory::Defense, .ItemType = Cape},
         {.ItemId = 3, .ItemCategory = eItemCategory::Accessory, .ItemType = Belt},
         {.ItemId = 4, .ItemCategory = eItemCategory::Accessory, .ItemType = CrossLink},
         {.ItemId = 5, .ItemCategory = eItemCategory::ETC, .ItemType = ETC},
         {.ItemId = 11, .ItemCategory = eItemCategory::Consume, .ItemType = WeaponBlessEnchantScroll},
         {.ItemId = 12, .ItemCategory = eItemCategory::Consume, .ItemType = ArmorDoomedEnchantScroll},
         {.ItemId = 13, .ItemCategory = eItemCategory::Consume, .ItemType = AccessoryNormalEnchantScroll},
         {.ItemId = 14, .ItemCategory = eItemCategory::Consume, .ItemType = CrossLinkArtisanEnchantScroll},
         {.ItemId = 15, .ItemCategory = eItemCategory::Consume, .ItemType = AttachOption01}});
    std::string matches;
    for (int equipment = 1; equipment <= 5; ++equipment) {
        for (int scroll = 11; scroll <= 15; ++scroll) {
            InstanceItem item(equipment, 1, 1);
            if (EnchantUtil::IsMatchingEnchantItem(item, InstanceItem(scroll, 1), true)) {
                matches += Format("{0}:{1} ", equipment, scroll);
            }
        }
    }
    EXPECT_EQ(matches, "1:11 2:12 3:13 4:14 ");
    InstanceItem plain(2, 1);
    InstanceItem doomed(12, 1);
    // CompareToEnchant takes the scroll first. This cape is built without the third argument used
    // in the loop, and the last flag alone turns the answer for it.
    EXPECT_TRUE(EnchantUtil::CompareToEnchant(doomed, plain, false));
    EXPECT_FALSE(EnchantUtil::CompareToEnchant(doomed, plain, true));
}

TEST_F(EnchantUtilTest, AMaterialGivesOnlyTheOptionsThatItHasARateFor) {
    tables.Set<ItemData>({{.ItemId = 1, .ItemCategory = eItemCategory::Weapon, .ItemType = Bow, .AttachOptionSlot = 2},
                          {.ItemId = 2, .ItemCategory = eItemCategory::Consume, .ItemType = AttachOption01},
                          {.ItemId = 3, .ItemCategory = eItemCategory::Consume, .ItemType = AttachOption02}});
    tables.Set<ItemAttachOption>({{.Id = 1,
                                   .AttachOptionItemType = Bow,
                                   .AttachOptionMaterialType = AttachOption01,
                                   .AttachOptionMaterialCount = 1,
                                   .AttachOptionGroupID = 7}});
    // After the row's own id come group, step, rate and option. Step 1 can give option 70 or 71,
    // step 2 only 70.
    tables.Set<ItemAttachOptionGroup>({{1, 7, 1, 9000, 70}, {2, 7, 1, 1000, 71}, {3, 7, 2, 10000, 70}});
    // AttachOption01 goes by the first of the two rates. It reaches 601 and 602, worth 5 and -2,
    // but not 603, whose 99 would otherwise be the maximum. Option 71 has a first rate of 0 and is
    // left out, so one option remains.
    tables.Set<ItemAttachOptionStat>(
        {{1, 70, 6000, 0, 601}, {2, 70, 4000, 0, 602}, {3, 70, 0, 10000, 603}, {4, 71, 0, 10000, 603}});
    tables.Set<StatData>({{1, "STR", eStatType::STR}});
    tables.Set<StatGroupData>({{.StatGroupId = 601, .StatData01 = "STR", .StatValue01 = 5},
                               {.StatGroupId = 602, .StatData01 = "STR", .StatValue01 = -2},
                               {.StatGroupId = 603, .StatData01 = "STR", .StatValue01 = 99}});
    tables.Load();

    InstanceItem bow(1, 1);
    EXPECT_TRUE(EnchantUtil::CanAttachableOption(bow, InstanceItem(2, 1)));
    // No ItemAttachOption row pairs Bow with AttachOption02.
    EXPECT_FALSE(EnchantUtil::CanAttachableOption(bow, InstanceItem(3, 1)));
    auto steps = EnchantUtil::GetItemAllAttachableOptions(bow, AttachOption01);
    ASSERT_EQ(steps.size(), 2u);
    ASSERT_EQ(steps[0].size(), 1u);
    EXPECT_EQ(Format("{0} {1}", steps[0][0].minimum, steps[0][0].maximum), "-2 5");
    EXPECT_EQ(EnchantUtil::GetItemAllAttachableOptionsByStep(Bow, AttachOption01, 1).size(), 2u);
}

TEST_F(EnchantUtilTest, StatsThatAreGoneComeLast) {
    using Stats = OrderedMap<eStatType, float>;
    Stats before;
    before.Set(eStatType::STR, 1);
    before.Set(eStatType::DEX, 2);
    Stats after;
    after.Set(eStatType::DEX, 3);
    after.Set(eStatType::CON, 4);
    std::string changes;
    // Stats of the new set come first, with 1 for the changed DEX and 2 for the added CON. STR is
    // only in the old set and follows with 3, though it was set first. The side that lacks a stat
    // reads 0.
    for (const EnchantUtil::StatChange& change : EnchantUtil::GetDiffAllStatConditions(before, after)) {
        changes += Format("{0}:{1}-{2} ", static_cast<int>(change.condition), change.before, change.after);
    }
    EXPECT_EQ(changes, "1:2-3 2:0-4 3:1-0 ");
}

}
}
