/*
 * Tests what the item and reward loaders make of their tables and what they log about rows that do
 * not fit together. A test puts the tables it leans on in place with Set and hands the last one to
 * Load, after which the loaders are asked through Get and the log is read through Lines, so Set
 * has to come before Load. The log is often compared as a whole ordered list, so a new, reworded
 * or moved message in a loader breaks a test here. Many rows are written by position, which ties
 * them to the field order of the record types.
 */
#include "client/data/loaders/character/LoaderUseClassData.h"
#include "client/data/loaders/item/LoaderItemAttachOption.h"
#include "client/data/loaders/item/LoaderItemAttachOptionGroup.h"
#include "client/data/loaders/item/LoaderItemAttachOptionStat.h"
#include "client/data/loaders/item/LoaderItemBoxClassHub.h"
#include "client/data/loaders/item/LoaderItemConfigData.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/item/LoaderItemDisassembleData.h"
#include "client/data/loaders/item/LoaderItemDropModel.h"
#include "client/data/loaders/item/LoaderItemEnchantData.h"
#include "client/data/loaders/item/LoaderItemEquipModelData.h"
#include "client/data/loaders/item/LoaderItemNotLossData.h"
#include "client/data/loaders/item/LoaderItemRenewedData.h"
#include "client/data/loaders/item/LoaderItemSetData.h"
#include "client/data/loaders/item/LoaderRuneEnchantData.h"
#include "client/data/loaders/reward/LoaderContributionData.h"
#include "client/data/loaders/reward/LoaderRewardConfirm.h"
#include "client/data/loaders/reward/LoaderRewardGroup.h"
#include "client/data/loaders/reward/LoaderRewardList.h"
#include "client/data/loaders/reward/LoaderRewardMixBase.h"
#include "client/data/records/Constant.h"
#include "client/data/records/Stat.h"
#include "tests/client/data/TableTest.h"

namespace vanta {
namespace {

using enum eCharacterClass;

class ItemTablesTest : public TableTest {
protected:
    ItemTablesTest() {
        // Items that leave ItemViewType out have 0 there, and a view type without a row is logged,
        // as the 8 in TheSmallTablesAroundAnItem shows. This row keeps that line out of the exact
        // log comparisons of the other tests.
        tables.Set<ItemViewType>({{0}});
        tables.Include("ItemBoxClassHubData.json");
    }

    // Item 1 is a box that gives knights the confirm 7, whose groups are these.
    void LoadBox(eItemType type, const std::vector<RewardGroup>& groups, const std::vector<RewardList>& lists) {
        RewardConfirm confirm{7};
        // Slots count from 01 with two digits: the first group goes to RewardGroupId01, the
        // eleventh, which copies(11) needs, to RewardGroupId11. The confirm holds just the ids, so
        // the groups must also be set as a table of their own.
        for (size_t i = 0; i < groups.size(); ++i) {
            SetMember(confirm, Format("RewardGroupId{0:D2}", i + 1), groups[i].RewardGroupId);
        }
        tables.Set<RewardConfirm>({confirm});
        tables.Set(groups);
        tables.Set(lists);
        // The chain to follow is item 1, its ItemFunction 5, this hub row, confirm 7, then groups
        // and lists. The expected messages repeat these numbers, so changing one here means
        // changing the texts in EachKindOfBoxHasItsRules.
        tables.Set<ItemBoxClassHub>({{.Id = 5, .KnightRewardConfirmId = 7}});
        // Item 2 has no type and no link, so it serves as a plain reward for the lists to point
        // at. Item 9 must stay absent, since a case below expects it not to be found.
        tables.Load<ItemData>(
            {{.ItemId = 1, .ItemType = type, .LinkDataTable = eLinkDataTable::ItemBoxClassHubData, .ItemFunction = 5},
             {2}});
    }

    // Groups 1 to 3: one main stat, one other stat, four stats.
    void SetStatGroups() {
        // Row 0 is the name that fills the unused stat slots below. STR is accepted for a
        // FixStatElixir and MaxHP is refused, which is why both kinds are needed.
        tables.Set<StatData>({{.StatDataId = 0, .StatDataCodeName = "None"},
                              {.StatDataId = 1, .StatDataCodeName = "STR", .StatType = eStatType::STR},
                              {.StatDataId = 2, .StatDataCodeName = "MaxHP", .StatType = eStatType::MaxHP}});
        std::vector<StatGroupData> groups;
        for (auto [name, count] : {std::pair{"STR", 1}, {"MaxHP", 1}, {"STR", 4}}) {
            // The argument is built before the row is appended, so the size is still that of the
            // earlier rows and the ids come out as 1, 2 and 3. The reference holds until the next
            // emplace_back, and no round uses it longer than that.
            StatGroupData& group = groups.emplace_back(StatGroupData{static_cast<int>(groups.size()) + 1});
            // All ten slots get a name. For group 3, with count 4, slots 01 to 04 become STR and
            // 05 to 10 None, which a loader must not count as stats: the set test expects a size
            // of exactly 4.
            for (int i = 1; i <= 10; ++i) {
                SetMember(group, Format("StatData{0:D2}", i), Text(i <= count ? name : "None"));
            }
        }
        tables.Set(groups);
    }
};

}

TEST_F(ItemTablesTest, ItemsAreFoundByCurrencyClassAndModel) {
    using enum eEquipSlotType;
    // Class type 2 is left out on purpose. Items 2 and 8 use it, which brings the line about
    // Warrior below, once for both items.
    tables.Set<UseClassData>({{.UseClassId = 1, .Knight = true}, {.UseClassId = 5, .Cleric = true}});
    tables.Load<ItemData>({
        {.ItemId = 1, .ItemCategory = eItemCategory::Currency, .ItemType = eItemType::Gold, .ClassType = 1},
        {.ItemId = 2, .ItemCategory = eItemCategory::Currency, .ItemType = eItemType::Gold, .ClassType = 2},
        {.ItemId = 3, .EquipSlotType = Armor, .ClassType = 1, .ItemRank = eItemRank::Rare, .EquipModelId = 8},
        {.ItemId = 4, .EquipSlotType = Boots, .ClassType = 1, .EquipModelId = 9},
        {.ItemId = 5, .EquipSlotType = Armor, .ClassType = 1, .EquipModelId = 8},
        {.ItemId = 6, .EquipSlotType = Armor, .ClassType = 5, .ItemRank = eItemRank::Rare, .EquipModelId = 8},
        {.ItemId = 7, .ItemType = eItemType::SkillBook, .ClassType = 5},
        {.ItemId = 8, .ItemType = eItemType::SkillBook, .ClassType = 2},
    });
    EXPECT_THAT(tables.Lines(),
                ElementsAre("Duplicated currency item => itemId(2) itemType(Gold)",
                            "ItemData의 characterClass(Warrior) 데이터가 UseClassData 테이블에 존재하지 않음."));
    const auto& items = Get<LoaderItemData>();
    // Two items are gold. The first keeps the place in both directions: gold leads to item 1, and
    // item 2 is logged as a duplicate and answers None when asked for its currency.
    EXPECT_EQ(items.GetCurrencyItemId(eItemType::Gold), 1);
    EXPECT_EQ(items.GetCurrencyTypeById(1), eItemType::Gold);
    EXPECT_EQ(items.GetCurrencyTypeById(2), eItemType::None);
    EXPECT_TRUE(items.IsEnableUse(3, Knight));
    // An item that does not exist counts as not usable instead of failing. Joining both with ||
    // means that either one being true fails the test.
    EXPECT_FALSE(items.IsEnableUse(3, Cleric) || items.IsEnableUse(99, Knight));
    // Warrior is in the list although no UseClassData row admits it, so the list follows the items
    // and not the use classes.
    EXPECT_THAT(items.GetCharacterClassList(), ElementsAre(Knight, Warrior, Cleric));
    // Items 3 and 5 share model 8, and 5 alone stands for it; item 4 brings model 9. Item 6 has
    // model 8 too but belongs to the cleric, and item 1 is a knight's without a model.
    EXPECT_THAT(Each(items.GetDiffModelItems(Knight), &ItemData::ItemId), ElementsAre(5, 4));
    // Item 5 fits the class but not the rank, item 6 the rank but not the class, so both
    // conditions have to hold.
    EXPECT_THAT(Each(items.GetCheatEquips(Knight, eItemRank::Rare), &ItemData::ItemId), ElementsAre(3));
    EXPECT_THAT(Each(items.GetCheatSkillbook(Cleric), &ItemData::ItemId), ElementsAre(7));
}

TEST_F(ItemTablesTest, AClassBelongsToTheFirstUseClassThatAdmitsIt) {
    tables.Set<ItemEquipModelData>({{.EquipModelId = 3, .KnightModelId = 30, .WizardModelId = 36}});
    tables.Set<ItemBoxClassHub>({{.Id = 4, .NoneInvenBox = true, .ClericRewardConfirmId = 7}});
    // Id 5 comes twice on purpose: rows with the same id add up instead of replacing each other or
    // failing the load.
    tables.Load<UseClassData>({{.UseClassId = 1, .Knight = true, .TempleKnight = true},
                               {.UseClassId = 5, .Knight = true},
                               {.UseClassId = 9},
                               {.UseClassId = 5, .Knight = true, .Cleric = true}});
    const auto& classes = Get<LoaderUseClassData>();
    // Knight stands twice because both rows with id 5 admit it; the classes are appended as they
    // come. The reverse list on the next line names id 5 once all the same.
    EXPECT_THAT(*classes.GetUseClassData(5), ElementsAre(Knight, Knight, Cleric));
    EXPECT_THAT(classes.GetUseClassIdList(Knight), ElementsAre(1, 5));
    EXPECT_EQ(classes.GetClassGroup(TempleKnight), eClassGroup::Knight);
    // Use class 5 admits knights and clerics, and the base is the group of the first class in its
    // list. Id 9 has a row that admits nobody and id 77 has no row; both give None.
    EXPECT_EQ(classes.GetClassBase(5), eClassGroup::Knight);
    for (int id : {9, 77}) EXPECT_EQ(classes.GetClassBase(id), eClassGroup::None);

    const auto& models = Get<LoaderItemEquipModelData>();
    // The table has no value set for a TempleKnight as such. The class is first turned into its
    // group, Knight, by way of use class 1, and so finds model 30. The next line asks by group
    // directly.
    EXPECT_EQ(models.GetItemEquipModelID(3, TempleKnight), 30);
    EXPECT_EQ(models.GetItemEquipModelID(3, eClassGroup::Wizard), 36);
    // Two misses in one sum: row 3 leaves the cleric's model at 0, and there is no row 4. Both
    // have to answer 0, not fail.
    EXPECT_EQ(models.GetItemEquipModelID(3, Cleric) + models.GetItemEquipModelID(4, Knight), 0);
    Row<ItemBoxClassHubData> hub = Get<LoaderItemBoxClassHub>().GetItemBoxClassHubData(4);
    // A class group whose confirm id is left at 0 gets no key, so the keys tell which classes the
    // box serves.
    EXPECT_THAT(hub->rewardConfirmIdByClassGroup.Keys(), ElementsAre(eClassGroup::Cleric));
    EXPECT_EQ(hub->GetRewardConfirmIdByClassGroup(eClassGroup::Cleric), 7);
    EXPECT_TRUE(hub->noneInvenBox);
}

TEST_F(ItemTablesTest, TheSmallTablesAroundAnItem) {
    tables.Include("ItemConfigData.json");
    // The two numbers in the middle are a range with both ends included: asking for 9, the end of
    // the second row, still gives Cave. Two rows are named Field so that the test can see the name
    // given once.
    tables.Set<ItemGainRoute>({{1, 1, 5, "Field"}, {2, 4, 9, "Cave"}, {3, 3, 3, "Field"}, {4, 0, 0, "Start"}});
    tables.Set<RewardList>({{.RewardListId = 30001, .ItemId01 = 1}, {.RewardListId = -1, .ItemId01 = 1}});
    // The second number is the item. Rows 1 and 2 both name item 1, and row 3 names an item that
    // does not exist and is logged.
    tables.Set<ItemNotLossData>({{1, 1}, {2, 1}, {3, 44}});
    tables.Set<ItemDropModel>({{3, eItemRank::Normal, eItemType::Potion}, {5, eItemRank::Normal, eItemType::Potion}});
    tables.Set<ItemDropLimit>({{6, 45}});
    tables.Load<ItemData>({{.ItemId = 1, .ItemViewType = 8}, {.ItemId = 2, .ItemViewType = 8}});
    // The tables break more than these three rules, for instance with two items of the unknown
    // view type, so other lines may stand in the log too. Only the presence of these counts, not
    // their order.
    EXPECT_THAT(tables.Lines(),
                testing::IsSupersetOf({"ItemData(8) 가 ItemViewType에 존재하지 않음.",
                                       "LoaderItemNotLossData. 없는 itemId 입니다. id:3, itemId:44",
                                       "ItemDropLimit 잘못된 item Id 값 입니다. ItemDropLimit Id:6, limitItemId:45"}));
    const auto& config = Get<LoaderItemConfigData>();
    EXPECT_THAT(config.GetItemGainRoute(1), ElementsAre("Field", "Start"));
    // Item 2 is in no reward list, so it has no route, and that is no error.
    EXPECT_THAT(config.GetItemGainRoute(2), IsEmpty());
    EXPECT_EQ(config.GetItemGainRouteString(9), "Cave");
    // Items are grouped by their view type even when that type has no row. Its text is then empty,
    // as the next line expects.
    EXPECT_THAT(config.GetItemListByItemViewType(8), ElementsAre(1, 2));
    EXPECT_EQ(config.GetItemViewTypeString(8), "");
    EXPECT_TRUE(Get<LoaderItemNotLossData>().IsItemNotLossData(1));
    // Asked by item id, not by row id: a row 2 exists, but it is about item 1.
    EXPECT_FALSE(Get<LoaderItemNotLossData>().IsItemNotLossData(2));
    // Rows 3 and 5 share type and rank, and the earlier row is kept.
    EXPECT_EQ(Get<LoaderItemDropModel>().GetItemDropModelData(eItemType::Potion, eItemRank::Normal)->Index, 3);
}

TEST_F(ItemTablesTest, ARewardEndsAtItsFirstEmptySlot) {
    // Above what 32 bits hold, so the test fails if a list id is cut anywhere between the row, the
    // log texts, the group's slots and the lookups.
    constexpr int64_t Wide = 5'000'000'000;
    tables.Set<ItemData>({{1}});
    // Slots 01 to 03 are filled, 04 is empty and 05 is filled again. Reading ends at 04, so item
    // 2, which does not exist, brings no line. Slot 03 has an unknown item, no rate and no count,
    // and is logged once for each of the three.
    tables.Set<RewardList>({{.RewardListId = Wide,
                             .ItemId01 = 1,
                             .ItemId02 = 1,
                             .ItemId03 = 9,
                             .ItemId05 = 2,
                             .ItemId01Rate = 3,
                             .ItemId02Rate = 4,
                             .ItemId01Count = 5,
                             .ItemId02Count = 6,
                             .ItemId02Enchant = 7},
                            {.RewardListId = 2}});
    // Group 2 has its first slot empty, so it ends before it starts and gets no list information,
    // although slot 02 names a list that exists.
    tables.Set<RewardGroup>({{.RewardGroupId = 1,
                              .MaxCount = 2,
                              .RewardListId01 = Wide,
                              .RewardListId02 = 2,
                              .RewardListId03 = 8,
                              .RewardListId01Rate = 10,
                              .RewardListId02Rate = 20},
                             {.RewardGroupId = 2, .RewardListId02 = 2}});
    // Confirm 1 names the groups 1 and 2, then a gap, then 3. Group 3 does not exist, but nothing
    // is logged about it because it lies behind the gap. Group 2 is reported as missing although
    // it has a row, since it came out without lists.
    tables.Load<RewardConfirm>({{1, 1, 2, 0, 3}, {2}});
    EXPECT_THAT(tables.Lines(), ElementsAre("RewardList(5000000000) - ItemId(9)의 데이터가 존재하지 않음.",
                                            "RewardList(5000000000) - ItemId(9)의 Rate가 0 입니다.",
                                            "RewardList(5000000000) - ItemId(9)의 count가 0 입니다.",
                                            "RewardGroup(1) - RewardListId(8)의 데이터가 존재하지 않음.",
                                            "RewardGroup(1) - RewardListId:8의 rate가 0 입니다. ",
                                            "RewardConfirmId(1) - RewardGroupId(2)의 데이터가 존재하지 않음."));
    const auto& lists = Get<LoaderRewardList>();
    const std::vector<RewardItemInfo>& items = *lists.GetRewardItemData(Wide);
    // Has to stop the test when it fails, since items[1] would be out of range in a shorter list.
    // The size of 3 also shows that the bad item 9 is logged but kept.
    ASSERT_EQ(items.size(), 3);
    EXPECT_EQ(std::tuple(items[1].itemId, items[1].itemRate, items[1].count, items[1].itemEnchant),
              std::tuple(1, 4, 6, 7));
    // A list without items is found and empty, unlike an id without a row; code that follows a
    // list id has to tell the two apart.
    EXPECT_THAT(*lists.GetRewardItemData(2), IsEmpty());
    // Item 1 fills two slots of the same list, and the list is named once. Item 2 stands behind
    // the gap, so no list gives it.
    EXPECT_THAT(lists.GetRewardItemDataList(1), ElementsAre(Wide));
    EXPECT_THAT(lists.GetRewardItemDataList(2), IsEmpty());
    const auto& groups = Get<LoaderRewardGroup>();
    EXPECT_THAT(Each(groups.GetRewardGroupInfoData(1)->rewardList, &RewardListInfo::listRate), ElementsAre(10, 20, 0));
    // The row and the information built from it are separate lookups: the row of group 2 is there,
    // what was built from it is not.
    EXPECT_TRUE(groups.GetRewardGroupData(2) && !groups.GetRewardGroupInfoData(2));
    const auto& confirms = Get<LoaderRewardConfirm>();
    EXPECT_THAT(confirms.GetRewardGroupData(1), ElementsAre(1, 2));
    EXPECT_TRUE(confirms.GetRewardConfirmData(2) && confirms.GetRewardGroupData(2).empty());
}

TEST_F(ItemTablesTest, EachKindOfBoxHasItsRules) {
    using enum eItemType;
    const RewardGroup sound{
        .RewardGroupId = 3, .MinCount = 1, .MaxCount = 1, .RewardListId01 = 4, .RewardListId01Rate = 10'000'000};
    // Off in several ways at once: the smallest count is 0 where sound has 1, the largest is 2,
    // two slots name the same list, and the rates give 9'999'998 + 1 = 9'999'999, one short of the
    // 10'000'000 of sound. How many of these are reported depends on the type of box.
    const RewardGroup odd{.RewardGroupId = 3,
                          .MaxCount = 2,
                          .RewardListId01 = 4,
                          .RewardListId02 = 4,
                          .RewardListId01Rate = 9'999'998,
                          .RewardListId02Rate = 1};
    auto copies = [&](int count) {
        // The vector gets its size before count is counted down. copies(2) gives the ids 2 and 1,
        // so each group stays a row of its own that the confirm can name.
        std::vector<RewardGroup> groups(count, sound);
        for (RewardGroup& group : groups) group.RewardGroupId = count--;
        return groups;
    };
    const struct {
        eItemType type;
        std::vector<RewardGroup> groups;
        std::vector<RewardList> lists;
        std::vector<std::string> said;
    } cases[] = {
        {RandomBox, {sound}, {}, {}},
        {RandomBox, {}, {}, {"RandomBox. Not found RewardConfirm. ItemId:1, ItemFunction:5, RewardConfirmId:7"}},
        {RandomBox,
         {{3}},
         {},
         {"RandomBox. Not found RewardGroup. ItemId:1, ItemFunction:5, RewardConfirmId:7, GroupId:3"}},
        {RandomBox,
         {odd},
         {{4, 2, 2}},
         {"RandomBox rewardgroup Min/Max Count error. RewardConfirmId: 7, MinCount: 0, MaxCount: 2",
          "RandomBox rewardgroup RewardListRate Sum error. RewardConfirmId: 7, totalRewardListRate: 9999999"}},
        {PackageBox,
         {odd},
         {{4, 2, 2}},
         {"PackageBox rewardgroup Min/Max Count error. RewardConfirmId: 7, MinCount: 0, MaxCount: 2",
          "PackageBox rewardgroup RewardListRate Sum error. RewardConfirmId: 7, totalRewardListRate: 9999999",
          "PackageBox rewardgroup RewardList Count error. RewardConfirmId: 7, RewardList Count: 2",
          "PackageBox Item count error. RewardListId: 4, count is more than 2"}},
        {SelectBox, copies(10), {{4, 2}}, {}},
        {SelectBox, copies(11), {{4, 2}}, {"SelectBox rewardgroup count error. RewardConfirmId: 7, count: 11"}},
        {SelectBox,
         {odd},
         {},
         {"SelectBox rewardList count error. RewardGroupId: 3, count: 2",
          "SelectBox. Not found RewardList. ItemId:1, ItemFunction:5, RewardConfirmId:7, GroupId:3, ListId:4"}},
        {AutoOpenBox, copies(2), {{4, 2}}, {"AutoOpenBox rewardgroup count error. RewardConfirmId: 7, count: 2"}},
        {AutoOpenBox, {sound}, {{4, 1}}, {"AutoOpenBox Item error. RewardListId: 4, itemId :1"}},
        {AutoOpenBox,
         {sound},
         {{4, 9}},
         {"AutoOpenBox. Not found RewardItemData. ItemId:1, ItemFunction:5, RewardConfirmId:7, GroupId:3, ListId:4, "
          "RewardItemId:9"}},
    };
    for (const auto& [type, groups, lists, said] : cases) {
        LoadBox(type, groups, lists);
        // The log is asked for by the name of the box type. Other loaders speak up about the same
        // tables, such as RewardGroup about the missing list 4 in the first case, and that must
        // not count here.
        EXPECT_EQ(tables.Lines(EnumName(type)), said);
    }
}

TEST_F(ItemTablesTest, OfSomeKindsOnlyTheFirstBadItemIsReported) {
    using enum eItemType;
    using Link = eLinkDataTable;
    SetStatGroups();
    tables.Set<ConstantConfig>({{.Parameter = "BrokenItemViewType", .Value1 = 99}});
    // Each confirm breaks the chain one link later. Confirm 9 does not exist, 3 leads to a group
    // that does not exist, 2 to a missing list, and 1 gets as far as list 1, whose item 2 is not
    // in the item table.
    tables.Set<RewardConfirm>({{1, 1}, {2, 2}, {3, 3}});
    tables.Set<RewardGroup>({{1, 1, 1, 1}, {2, 1, 1, 2}});
    tables.Set<RewardList>({{1, 2}});
    // The first two cases carry the same unknown stat group as the third, but as boxes they are
    // not reported for it; the second is reported for its missing hub row alone. A broken item of
    // 1 points at the item itself, whose view type 0 is not the 99 set above.
    const std::pair<ItemData, std::string> cases[] = {
        {{.ItemType = RandomBox, .StatGroupId = 9}, ""},
        {{.ItemType = SelectBox, .StatGroupId = 9, .LinkDataTable = Link::ItemBoxClassHubData, .ItemFunction = 3},
         "SelectBox. Not found ItemBoxClassHubData. ItemId:1, ItemFunction:3"},
        {{.StatGroupId = 9}, "Invalid StatGroupId. ItemId:1, StatGroupId:9"},
        {{.BrokenItem = 9}, "Broken item missing error. ItemId:1, BrokenItemId:9"},
        {{.BrokenItem = 1}, "Broken item view type error. BrokenItemId:1, BrokenItemViewType:0"},
        {{.ItemType = StatPointElixir}, "Invalid LinkDataTable. item(id: 1, LinkDataTable: None"},
        {{.ItemType = StatPointElixir, .LinkDataTable = Link::RewardConfirm, .ItemFunction = 9},
         "StatPointElixir rewardgroup count error. RewardConfirmId: 9, count: 0"},
        {{.ItemType = StatPointElixir, .LinkDataTable = Link::RewardConfirm, .ItemFunction = 3},
         "StatPointElixir rewardList count error. RewardGroupId: 3, count: 0"},
        {{.ItemType = StatPointElixir, .LinkDataTable = Link::RewardConfirm, .ItemFunction = 2},
         "StatPointElixir rewardItem count error. RewardListId: 2, count: 0"},
        {{.ItemType = StatPointElixir, .LinkDataTable = Link::RewardConfirm, .ItemFunction = 1},
         "StatPointElixir rewardItemId is invalid. RewarditemId(2"},
        {{.ItemType = FixStatElixir, .LinkDataTable = Link::StatGroupData, .ItemFunction = 1}, ""},
        {{.ItemType = FixStatElixir, .LinkDataTable = Link::StatGroupData, .ItemFunction = 2},
         "FixElixir invalid statType.. StatGroupId: 2, statType: MaxHP"},
        {{.ItemType = FixStatElixir, .LinkDataTable = Link::StatGroupData, .ItemFunction = 9},
         "FixElixir statList count error. StatGroupId: 9, count: 0"},
        {{.Lock = true, .ItemSell = 4, .TimePeriodType = eTimePeriodType::EndTime},
         "Invalid Lock for TimePeriodItem. item(id: 1, Lock: True"},
        {{.ItemSet = 4}, "Invalid ItemSetId. ItemId : 1, ItemSet : 4"},
    };
    auto saidOfItems = [&] {
        std::vector<std::string> lines = tables.Lines();
        // The reward tables above are broken on purpose, and their own loaders log that. Those
        // lines start with a capital Reward, so the elixir texts, which have a lower-case reward
        // further on, stay in.
        std::erase_if(lines, [](const std::string& line) {
            return line.starts_with("Reward") || line.starts_with("ConstantConfig") || line.ends_with("not exist");
        });
        return lines;
    };
    // Takes each pair by copy because the id is filled in here and the cases are const.
    for (auto [item, said] : cases) {
        item.ItemId = 1;
        tables.Load<ItemData>({item});
        // Joined to one text, so an empty expectation means no line at all and a second line fails
        // the case.
        EXPECT_EQ(Join(saidOfItems(), "\n"), said);
    }
    // Items 1 and 3 have the same fault, and the log names item 1 alone. The elixir, item 2, is
    // reported before it, so the set ids are checked after the elixirs and not item by item.
    tables.Load<ItemData>(
        {{.ItemId = 1, .ItemSet = 4}, {.ItemId = 2, .ItemType = FixStatElixir}, {.ItemId = 3, .ItemSet = 4}});
    EXPECT_THAT(saidOfItems(), ElementsAre("FixElixir LinkDataTable. item(id: 2, LinkDataTable: None",
                                           "Invalid ItemSetId. ItemId : 1, ItemSet : 4"));
}

TEST_F(ItemTablesTest, ASetGivesItsEffectAtExactlyTheCount) {
    using enum eEquipSlotType;
    constexpr auto Defense = eItemCategory::Defense;
    SetStatGroups();
    // Slot 02 is left empty between two filled ones, and the set still has two parts: unlike the
    // slots of a reward, a gap does not end the parts. An effect for 4 parts can therefore not be
    // reached and is logged.
    ItemSetData set{.ItemSetId = 1,
                    .ItemSetEquipGroupSlotType01 = Armor,
                    .ItemSetEquipGroupSlotType03 = Boots,
                    .ItemSetEquipGroupId01 = 10,
                    .ItemSetEquipGroupId03 = 11,
                    .EquipGroupCount01 = 2,
                    .EquipGroupCount02 = 4,
                    .EquipGroupCount03 = 1,
                    .ItemSetOptionStat01 = 3,
                    .ItemSetOptionStat02 = 9,
                    .ItemSetOptionStat03 = 1};
    // In these groups a gap does end the list: item 8 in slot 04 does not exist, yet no line
    // mentions it. Item 1 is in both groups, which is the duplicate in the last line.
    tables.Set<ItemSetEquipGroup>({{.ItemSetEquipGroupId = 10,
                                    .RequierEquipItemId01 = 1,
                                    .RequierEquipItemId02 = 2,
                                    .RequierEquipItemId04 = 8,
                                    .BrokenEquipItemId01 = 3},
                                   {.ItemSetEquipGroupId = 11, .RequierEquipItemId01 = 77, .RequierEquipItemId02 = 1}});
    // Item 2 is worn as Boots, so it is looked for in group 11, the group of that slot. It is
    // listed in group 10 instead, which gives the first line.
    tables.Set<ItemData>({{.ItemId = 1, .ItemCategory = Defense, .EquipSlotType = Armor, .ItemSet = 1},
                          {.ItemId = 2, .ItemCategory = Defense, .EquipSlotType = Boots, .ItemSet = 1},
                          {.ItemId = 3, .ItemType = eItemType::ETC, .ItemRank = eItemRank::Rare}});
    tables.Load<ItemSetData>({set});
    EXPECT_THAT(tables.Lines(),
                ElementsAre("아이템 세트 그룹 구성에 존재하지 않는 아이템 : 2, ItemSetEquipGroupId : 11",
                            "세트아이템 스탯은 4개 이상이 될 수 없음!! : ItemSetId(1), StatGroupId(3)",
                            "Invalid StatGroupId : ItemSetId(1), StatGroupId(9)",
                            "데이터 오류!!파츠 요구 수가 세트 부위 수보다 클 수 없음! : ItemSetId(1))",
                            "Different ItemGroupRank : ItemSetGroupId(10), ItemId(3)",
                            "Different ItemType : ItemSetGroupId(10), ItemId(3)",
                            "Invalid ItemCategory : ItemSetGroupId(10), ItemId(3)",
                            "Invalid ItemId : ItemSetGroupId(11), ItemId(77)",
                            "Duplicated Require SetEquipItem Id : ItemSetGroupId(11), ItemId(1)"));
    const auto& sets = Get<LoaderItemSetData>();
    // The broken form of a part follows the part of the same slot: 1, its broken item 3, then 2.
    EXPECT_THAT(sets.GetEquipItemIdList(10), ElementsAre(1, 3, 2));
    EXPECT_EQ(sets.GetItemSetTotalCount(1), 2);
    // Stat group 3 has four stats, which the log objects to, but the effect is kept with all four.
    EXPECT_EQ(sets.GetSetItemStatOption(1, 2)->size(), 4);
    // No effect is set for 3 parts, and the one for 2 does not carry over. The one for 4 names
    // stat group 9, which does not exist, so it is missing too.
    EXPECT_FALSE(sets.GetSetItemStatOption(1, 3) || sets.GetSetItemStatOption(1, 4));

    // Two effects for the same count would leave it open which one applies, so this ends the load
    // with a failure instead of a line in the log.
    set.EquipGroupCount03 = 2;
    EXPECT_THAT(FailureWith<ItemSetData>({set}), HasSubstr("row 1: two effects are for 2 parts"));
    // The doubled count is still in the set, so the failure about the slot shows that slots are
    // looked at before counts.
    set.ItemSetEquipGroupSlotType06 = Boots;
    EXPECT_THAT(FailureWith<ItemSetData>({set}), HasSubstr("row 1: two parts have the slot Boots"));
}

TEST_F(ItemTablesTest, EnchantLevelsCostGoldAndMayBeSafe) {
    SetStatGroups();
    tables.Set<ItemData>({{1}});
    // After the id come pairs of item and count. The pair with item 0 is passed over without
    // ending the list, and the pair with the unknown item 9 is logged but kept, so the counts 10
    // and 30 remain. The second row 4 is logged as a duplicate and does not empty the first.
    tables.Set<FailItemGroup>({{4, 1, 10, 0, 20, 9, 30}, {4}});
    // The levels stand out of order and with gaps, so the highest level and the sums cannot lean
    // on the position of a row.
    tables.Load<ItemEnchantData>({
        {.Id = 1,
         .EnchantGroupId = 7,
         .Level = 1,
         .EnchantNeedGold = 1,
         .StatGroupId = 1,
         .SafetyEnchant = true,
         .BlessKeepRate = 9,
         .BlessEnchant = 2,
         .BlessEnchant1Rate = 60,
         .BlessEnchant2Rate = 40,
         .FailedItemGroupId = 4},
        {.Id = 2,
         .EnchantGroupId = 7,
         .Level = 5,
         .EnchantNeedGold = 2'000'000'000,
         .StatGroupId = 9,
         .BlessEnchant = 5,
         .FailedItemGroupId = 5},
        {.Id = 1,
         .EnchantGroupId = 7,
         .Level = 3,
         .EnchantNeedGold = 2'000'000'000,
         .StatGroupId = 3,
         .SafetyEnchant = true,
         .BlessEnchant = 1},
    });
    EXPECT_THAT(
        tables.Lines(),
        ElementsAre(
            "FailItemGroup 테이블에 중복 Id가 있습니다. Id:4",
            "LoaderItemEnchantData : 존재하지 않는 모듈타입 id:2, statGroupId:9",
            "LoaderItemEnchantData : FailItemGroup sheet에 없는 FailedItemGroupId 입니다. id:2, FailedItemGroupId:5",
            "LoaderItemEnchantData : 아이템 강화 실패 보상 아이템 정보가 없습니다. id:4, itemId:9",
            "FailItemGroup 테이블에 없는 FailedItemGroupId가 있습니다. id:5"));
    const auto& enchants = Get<LoaderItemEnchantData>();
    EXPECT_EQ(enchants.GetItemEnchantMaxLevel(7), 5);
    EXPECT_EQ(enchants.GetMaxSafetyEnchantLevel(7), 3);
    // The lower level is left out and the higher one included, whichever is given first. From 1 to
    // 5 that is levels 3 and 5, 2'000'000'000 each, a sum too large for 32 bits. From 0 to 2 it is
    // level 1 alone, and between equal levels nothing.
    EXPECT_EQ(enchants.GetTotalEnchantNeedGold(7, 5, 1), 4'000'000'000);
    EXPECT_EQ(enchants.GetTotalEnchantNeedGold(7, 0, 2), 1);
    EXPECT_EQ(enchants.GetTotalEnchantNeedGold(7, 3, 3), 0);
    EXPECT_THAT(enchants.GetBlessEnchantRateList(7, 1), ElementsAre(60, 40));
    // The row asks for 5 bless steps, but there are no more than three rates to give.
    EXPECT_EQ(enchants.GetBlessEnchantRateList(7, 5).size(), 3);
    EXPECT_EQ(enchants.GetBlessKeepRate(7, 1), 9);
    EXPECT_THAT(Each(*enchants.GetFailItemList(4), &ItemIdCount::count), ElementsAre(10, 30));
    // Level 3 has the id of level 1.
    EXPECT_EQ(enchants.GetItemEnchantStatList(7, 3)->size(), 1);
    EXPECT_THAT(enchants.GetBlessEnchantRateList(7, 3), IsEmpty());
}

TEST_F(ItemTablesTest, OptionsAreDrawnByTheirWeights) {
    using enum eItemType;
    SetStatGroups();
    // The third and fourth numbers are the weights for AttachOption01 and AttachOption02. Group 20
    // adds up to 4000 + 6000 = 10000 for the first. Group 21 reaches 9999 for the second and is
    // logged. A sum of 0, as group 20 has for the second, is not logged here, though it is for the
    // slot steps of the groups.
    tables.Set<ItemAttachOptionStat>(
        {{1, 20, 4000, 0, 1, eStatColorType::StatColor02}, {2, 20, 6000, 0, 2}, {3, 21, 0, 9999, 1}, {4, 21, 0, 0, 9}});
    tables.Set<ItemAttachOptionGroup>(
        {{1, 5, 1, 2500, 20}, {2, 5, 1, 2500, 21}, {3, 5, 1, 5000, 20}, {4, 5, 2, 0, 22}});
    // Row 3 repeats the item type and material of row 2, so it is logged and left out of the list
    // for Bow.
    tables.Load<ItemAttachOption>({{1, Bow, AttachOption02, 1, 0, 0, 5},
                                   {2, Bow, AttachOption01, 1, 0, 0, 5},
                                   {3, Bow, AttachOption01, 1, 0, 0, 5},
                                   {4, eItemType{3}, AttachOption01, 1, 0, 0, 6}});
    EXPECT_THAT(
        tables.Lines(),
        ElementsAre(
            "ItemAttachOption 동일한 AttachOptionMaterialType 입니다. ItemAttachOption Id:3, "
            "AttachOptionMaterialType:AttachOption01",
            "ItemAttachOptionStat 중복된 StatGroupDataId입니다. StatGroupDataId:1",
            "ItemAttachOption 잘못된 AttachOptionItemType 값 입니다. ItemAttachOption Id:4, AttachOptionItemType:3",
            "ItemAttachOptionGroup 테이블에 해당 groupId값이 없습니다. ItemAttachOption Id:4, AttachOptionGroupId:6",
            "ItemAttachOptionGroup 확률 총 합이 10000이 아닙니다. AttachOptionGroupId:5, AttachOptionSlotStep:2, total "
            "rate:0",
            "ItemAttachOptionGroup. 잘못된 AttachOptionStatGroupId 입니다. id:4, attachOptionStatGroupId:22",
            "ItemAttachOptionStat Option02의 확률 총 합이 10000이 아닙니다. AttachOptionStatGroupId:21, total "
            "rate:9999",
            "ItemAttachOptionStat 잘못된 StatGroupId 입니다. AttachOptionId:4, StatGroupDataId:9"));
    EXPECT_THAT(Each(Get<LoaderItemAttachOption>().GetItemAttachOptionDataList(Bow), &ItemAttachOption::Id),
                ElementsAre(1, 2));
    const auto& groups = Get<LoaderItemAttachOptionGroup>();
    // The weights 2500, 2500 and 5000 are added up to the bounds 2500, 5000 and 10000, and a draw
    // belongs to the first bound it does not exceed. So 2500 is still in the first row and 2501 in
    // the second; 10001 is past the last bound and gives 0.
    for (auto [drawn, expected] : {std::pair{0, 20}, {2500, 20}, {2501, 21}, {10000, 20}, {10001, 0}}) {
        EXPECT_EQ(groups.GetOptionStatGroupId(5, 1, drawn), expected) << drawn;
    }
    const auto& stats = Get<LoaderItemAttachOptionStat>();
    // One past the first weight of 4000, so the second row answers with its stat group 2.
    EXPECT_EQ(stats.GetStatGroupId(20, AttachOption01, 4001), 2);
    // AttachOption02 has no weight in group 20, so a draw of 1 lies past the end. Bow is no attach
    // material and finds nothing even with a draw of 0.
    EXPECT_EQ(stats.GetStatGroupId(20, AttachOption02, 1) + stats.GetStatGroupId(20, Bow, 0), 0);
    EXPECT_EQ(stats.GetStatColorType(1), eStatColorType::StatColor02);
}

TEST_F(ItemTablesTest, ABrokenItemIsRestoredWithMaterialsOfItsRank) {
    tables.Set<ItemData>({{1}, {2}, {.ItemId = 3, .ItemRank = eItemRank::Rare}});
    tables.Set<IdentifyMaterialGroupData>({{1, "Letter", 50, 7, 0, 8}, {2, "Seal", 60, 9, 7}});
    // After id and group come pairs of item and count. Row 1 has an empty second pair and names
    // item 2 twice, which lets the lookups below show how they treat gaps and repeats.
    tables.Set<RenewedMaterialGroupData>({{1, 5, 2, 20, 0, 0, 6, 60, 2, 5}, {2, 5, 3, 1, 2, 1, 44, 1}});
    tables.Set<RenewedRateData>({{1, 4, 0, 100}, {2, 4, 7, 700}});
    tables.Load<ItemRenewedData>({{1, 1, 1, 5, 4, 2}, {2, 55, 1, 5, 3, 56}});
    EXPECT_THAT(tables.Lines(),
                ElementsAre("LoaderItemRenewedData!! ItemRank가 동일하지 않음!! BronkenItemId(1), MaterialItemID(3)",
                            "LoaderItemRenewedData!! ItemData에 존재하지 않는 MaterialItemID(44)",
                            "LoaderItemRenewedData!! ItemData에 존재하지 않는 RenewedItemId(56)",
                            "LoaderItemRenewedData!! ItemData에 존재하지 않는 BrokenItemId(55)",
                            "LoaderItemRenewedData!! 존재하지 않는 RenewedRateGroupId(3)"));
    const auto& restores = Get<LoaderItemRenewedData>();
    // The slots are 7, 0 and 8, and the list ends at the 0.
    EXPECT_THAT(restores.GetIdentifyMaterialList(1), ElementsAre(7));
    EXPECT_THAT(restores.GetAppraisalLetterItemId(), ElementsAre(7, 9));
    EXPECT_EQ(restores.GetIdentifyName(2) + restores.GetIdentifyName(3), "Seal");
    EXPECT_THAT(Each(*restores.GetMaterialList(1), &MaterialItemInfo::itemCount), ElementsAre(20, 60, 5));
    // Item 2 is needed as 20 and again as 5, which is summed to 25 here, while GetMaterialList
    // keeps the two entries apart.
    EXPECT_THAT(Each(restores.GetNeedsMaterialData(1), &MaterialItemInfo::itemCount), ElementsAre(25, 60));
    EXPECT_THAT(restores.GetNeedsMaterialData(3), IsEmpty());
    // This lookup ends a row at its first empty slot, so item 6 is missing, while
    // MaterialItemIdAllList passes over the gap and has it. An item that occurs in both rows is
    // listed once.
    EXPECT_THAT(restores.GetMaterialDataByGroupId(5), ElementsAre(2, 3, 44));
    EXPECT_THAT(restores.MaterialItemIdAllList(), ElementsAre(2, 6, 3, 44));
    EXPECT_EQ(restores.GetRenewedRateData(4, 7)->RenewedNeedGold, 700);
    // Group 4 has rows for 0 and 7 only. A value in between does not fall back to the row below
    // it.
    EXPECT_FALSE(restores.GetRenewedRateData(4, 1));
}

TEST_F(ItemTablesTest, OnlyServersReadDisassemblyRunesAndMixes) {
    tables.Include("ItemDisassembleData.json");
    tables.Include("ContributionGroup.json");
    // Both rows name an unknown item, so two lines are expected. Ids 9 and 3 come back in the
    // order of the table, not sorted.
    tables.Set<DisassembleMaterialGroupData>({{9, 1, 44}, {3, 1, 44}});
    // The highest level of an id wins, wherever its row stands. A level below 0 does not count, so
    // id 2 ends at 0.
    tables.Set<RuneEnchantData>({{1, 5}, {1, 2}, {2, -1}});
    // The custom groups come in threes, and an id of -1 ends them, so the 12 behind it is not
    // read. Row 2 has none and still has to give a list, an empty one.
    tables.Set<RewardMixBase>({{1, 7, 10, 1, 0.5f, 11, 2, 0.25f, -1, 0, 0, 12}, {2, 7}});
    // Group 1 runs 0.3, 0.3, 0.25 over rows 1, 2 and 4 and is logged once; its rows are kept
    // nevertheless. The two zeros of group 3 bring no line.
    tables.Load<RewardContribution>({{1, 1, 0.3f}, {2, 1, 0.3f}, {3, 2, 0.2f}, {4, 1, 0.25f}, {5, 3, 0}, {6, 3, 0}});
    EXPECT_THAT(tables.Lines(), ElementsAre("[1]그룹의 공헌도 비율값이 순차적으로 기록 되어 있지 않음!!",
                                            HasSubstr("MaterialItemId(44)"), HasSubstr("MaterialItemId(44)")));
    EXPECT_THAT(Each(Get<LoaderItemDisassembleData>().GetDisassembleMateraiData(1), &DisassembleMaterialGroupData::Id),
                ElementsAre(9, 3));
    EXPECT_EQ(Get<LoaderRuneEnchantData>().GetRuneEnchantMaxLevel(1), 5);
    EXPECT_EQ(Get<LoaderRuneEnchantData>().GetRuneEnchantMaxLevel(2), 0);
    const auto& mixes = Get<LoaderRewardMixBase>();
    EXPECT_THAT(Each(*mixes.GetRewardBaseCustomDropGroupList(1), &CustomDropGroup::DropSubGroupRate),
                ElementsAre(0.5f, 0.25f));
    EXPECT_TRUE(mixes.IsEnableReward(2) && mixes.GetRewardBaseCustomDropGroupList(2)->empty());
    EXPECT_EQ(Get<LoaderContributionData>().GetContributionData(1).size(), 3);
}

}
