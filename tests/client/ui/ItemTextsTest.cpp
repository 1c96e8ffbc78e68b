/*
 * Checks the texts that UIUtil and EnchantUtil build from item stats: comparisons, plain lists,
 * trade lines, differences and attached options. The fixture fills and loads a small set of data
 * tables first, and the ids in the cases refer to its rows. Data runs from an item through its
 * stat group, plus the group of its enchant level, to names and values, which are compared with
 * finished strings, markup included.
 */
#include <optional>

#include "client/core/item/EnchantUtil.h"
#include "client/core/item/InstanceItem.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/records/Constant.h"
#include "client/data/records/ItemGrowth.h"
#include "client/ui/UIUtil.h"
#include "tests/client/data/TestTables.h"
#include "tests/client/ui/UIWorld.h"

namespace vanta {
namespace {

constexpr int Plain = 1;
constexpr int Fierce = 2;
constexpr int Cursed = 3;
constexpr int Bare = 4;
constexpr int Broken = 5;
constexpr int Wreck = 99;

// Groups refer to a stat by its code name. The calculation type decides the format: 120 as Sum
// reads 120, while 300 as Percent reads 3%.
StatData Stat(eStatType type, eCalculationType calculation) {
    return {
        .StatDataCodeName = EnumName(type), .StatType = type, .Name = EnumName(type), .CalculationType = calculation};
}

// Fills the ten stat places of a group. Those not given are named None, like the first stat in the
// fixture's table, so none is left with an empty name.
StatGroupData Group(int id, const char* first, int firstValue, const char* second = "None", int secondValue = 0,
                    const char* third = "None", int thirdValue = 0) {
    StatGroupData group{.StatGroupId = id, .StatData01 = first, .StatValue01 = firstValue};
    group.StatData02 = second;
    group.StatValue02 = secondValue;
    group.StatData03 = third;
    group.StatValue03 = thirdValue;
    for (Text StatGroupData::* unused :
         {&StatGroupData::StatData04, &StatGroupData::StatData05, &StatGroupData::StatData06,
          &StatGroupData::StatData07, &StatGroupData::StatData08, &StatGroupData::StatData09,
          &StatGroupData::StatData10})
        group.*unused = "None";
    return group;
}

// Stats are called by their types.
class ItemTextsTest : public testing::Test {
protected:
    ItemTextsTest() {
        using enum eStatType;
        _tables.Set<StatData>({Stat(None, eCalculationType::None), Stat(STR, eCalculationType::Sum),
                               Stat(DEX, eCalculationType::Sum), Stat(CON, eCalculationType::Sum),
                               Stat(PhysicalDefensePer, eCalculationType::Percent),
                               Stat(MagicalDefensePer, eCalculationType::Percent)});
        // Percent values are in hundredths, so -250 reads -2.5%. Group 11 belongs to no item; the
        // enchant row below brings it in at level 1, which makes 120 + 12 = 132 for Plain.
        _tables.Set<StatGroupData>({Group(1, "STR", 120, "PhysicalDefensePer", 300),
                                    Group(2, "STR", 150, "DEX", 7, "PhysicalDefensePer", 500),
                                    Group(3, "CON", -5, "MagicalDefensePer", -250), Group(11, "STR", 12)});
        _tables.Set<ItemEnchantData>({{.Id = 1, .EnchantGroupId = 1, .Level = 1, .StatGroupId = 11}});
        std::vector<ItemData> items;
        for (int id : {Plain, Fierce, Cursed, Bare, Broken}) {
            items.push_back({.ItemId = id, .ItemCategory = eItemCategory::Weapon});
            // Plain, Fierce and Cursed use groups 1 to 3, equal to their ids. Bare and Broken get
            // 0, which has no row, so they have no stats.
            items.back().StatGroupId = id < Bare ? id : 0;
            // Has to equal the BrokenItemViewType constant set below; that match gives Broken its
            // failure line.
            if (id == Broken) items.back().ItemViewType = Wreck;
            items.back().EnchantGroup = 1;
        }
        _tables.Set(items);
        _tables.Set<ItemAttachOptionStat>(
            {{.Id = 1, .StatGroupDataId = 1, .StatColorType = eStatColorType::StatColor03}});
        _tables.Set<ConstantConfig>({{.Parameter = "BrokenItemViewType", .Value1 = Wreck}});
        _tables.Load();
    }

private:
    TestTables _tables;
};

TEST_F(ItemTextsTest, AnItemIsComparedWithTheOneThatItReplaces) {
    struct Case {
        InstanceItem item;
        std::optional<InstanceItem> compared;
        std::string_view stats;
        std::string_view labels;
    };
    // Differences are the item minus the compared one: 120 - 150 gives ▼30, and 3% - 5% gives ▼2.
    // A stat found just on the compared item, such as DEX of Fierce, comes last in grey.
    const Case cases[] = {
        {{Bare, 1}, {}, "", ""},
        {{Broken, 1}, {}, "\n<color=#cc4024>UI_Item_BrokenI_Equipment_Fail</color>", ""},
        {{Plain, 1}, {}, "STR + 120\n<color=#e7bb23>PhysicalDefensePer +3%</color>", ""},
        {{Plain, 1, 1}, {}, "STR + 132<color=#FFB82F>(+12)</color>\n<color=#e7bb23>PhysicalDefensePer +3%</color>", ""},
        {{Plain, 1}, InstanceItem(Plain, 1), "STR +120\n<color=#e7bb23>PhysicalDefensePer +3%</color>", ""},
        {{Plain, 1},
         InstanceItem(Fierce, 1),
         "STR +120<color=#e53636>  ▼30</color>\n"
         "<color=#e7bb23>PhysicalDefensePer +3%</color><color=#e53636>  ▼2</color>\n"
         "<color=grey>DEX +7</color>",
         "UI_Featured_ItemOption_Delete"},
        {{Fierce, 1},
         InstanceItem(Plain, 1),
         "STR +150<color=#34e652>  ▲30</color>\n<color=#e7bb23>DEX +7</color>\n"
         "<color=#e7bb23>PhysicalDefensePer +5%</color><color=#34e652>  ▲2</color>",
         "UI_Featured_ItemOption_New\n"},
        {{Cursed, 1}, {}, "CON -5\n<color=#e7bb23>MagicalDefensePer -2.5%</color>", ""},
    };
    for (const Case& each : cases) {
        ItemStatTexts texts = UIUtil::GetCompareItemStat(each.item, each.compared ? &*each.compared : nullptr);
        EXPECT_EQ(texts.strStat, each.stats);
        EXPECT_EQ(texts.strCompared, each.labels);
    }

    // The index depends on the order above: cases[2] holds Plain without enchant. Bare has no
    // stats, so the lines come from the lost ones, with 0 after and 120 before.
    ItemStatTexts texts = UIUtil::GetCompareItemStat(InstanceItem(Bare, 1), &cases[2].item);
    EXPECT_EQ(texts.statNames, "<color=grey>STR</color>\n<color=grey>PhysicalDefensePer</color>");
    EXPECT_EQ(texts.statValueAfter, "<color=grey>0</color>\n<color=grey>0%</color>");
    EXPECT_EQ(texts.statValueBefore, "<color=grey>120</color>\n<color=grey>3%</color>");
}

TEST_F(ItemTextsTest, StatsInLists) {
    using U = UIUtil;
    const auto item = [](int id) -> const ItemData& { return *DataManager::Get<LoaderItemData>().GetItemData(id); };
    // Plain lists add the enchant bonus silently, while the trade line also marks it. In {1, 99,
    // 3} the id 99 has no group and leaves no gap. DiffValues turns the sign into arrow and
    // colour, so -12 reads ▼12.
    const std::pair<std::string, const char*> cases[] = {
        {U::GetItemStatTexts({Plain, 1, 1}).strStat, "STR +132\nPhysicalDefensePer +3%"},
        {U::GetItemStatTexts({Plain, 1, 1}).statValueAfter, "132\n3%"},
        {U::GetTradeItemOptionText(item(Plain), 0), "STR+120 / PhysicalDefensePer+3%"},
        {U::GetTradeItemOptionText(item(Plain), 1), "STR+132<color=#FFB82F>(+12)</color> / PhysicalDefensePer+3%"},
        {U::GetTradeItemOptionText(item(Fierce)), "STR+150 / DEX+7 / PhysicalDefensePer+5%"},
        {U::GetTradeItemOptionText(item(Bare)), ""},
        {U::GetModuleToStrings({1, 99, 3}).names, "STR\nPhysicalDefensePer\nCON\nMagicalDefensePer"},
        {U::GetModuleToStrings({1, 99, 3}).values, "+120\n+3%\n-5\n-2.5%"},
        {U::GetModuleToStrings({}).names, ""},
        {U::DiffValues(0.07f), "<color=#0100ffff>▲0.07</color>"},
        {U::DiffValues(-12), "<color=#ff0000ff>▼12</color>"},
    };
    for (const auto& [text, expected] : cases) EXPECT_EQ(text, expected);
}

TEST_F(ItemTextsTest, AttachedOptionsHaveTheColourOfTheirQuality) {
    // Four ids give three lines because 99 has no group. An option shows one stat, the first of
    // its group, and lines follow the order of the ids. Group 3 has no colour row, yet still gets
    // a colour.
    auto lines = EnchantUtil::GetItemAllAttachOptionsProperty({1, 3, 99, 2});
    ASSERT_EQ(lines.size(), 3u);
    EXPECT_EQ(lines[0].text, "STR +120");
    EXPECT_EQ(lines[0].color, Color::FromRgba(0x3E78C7FF));
    EXPECT_EQ(lines[1].text, "CON -5");
    EXPECT_EQ(lines[1].color, Color::FromRgba(0xABABABFF));
}

}
}
