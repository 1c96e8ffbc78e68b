// What the guild has learned, by tables of the test.

#include <string>

#include <gmock/gmock.h>

#include "client/features/guild/GuildSkills.h"
#include "client/ui/UIUtil.h"
#include "tests/client/data/TestTables.h"

namespace vanta {
namespace {

// Checks how learned guild skills are counted, summed up and raised, against small tables that the
// fixture builds itself. The constructor fills the rows through Add, hands them to the test tables
// and loads them; only then can GuildSkills find skills by kind. Levels, Totals and NextStep turn
// its answers into short texts, so that an expectation reads as a line of what the player would
// see.
constexpr int Blades = 11;
constexpr int Shields = 12;
constexpr int Hearts = 21;
constexpr int Seal = 525;

class GuildSkillsTest : public testing::Test {
protected:
    using enum eSkillTabType;

    GuildSkillsTest() {
        using Stat = eStatType;
        using Kind = eCalculationType;
        std::vector<StatData> stats;
        // The row None is needed as well, because the unused places of a stat group refer to it by
        // name. The kind of calculation decides how a bonus is written: a sum as "+30", a
        // percentage as "+3%".
        for (auto [type, kind] :
             {std::pair(Stat::None, Kind::None), std::pair(Stat::STR, Kind::Sum),
              std::pair(Stat::PhysicalDefensePer, Kind::Percent), std::pair(Stat::CON, Kind::Sum)}) {
            stats.push_back({.StatDataCodeName = EnumName(type), .StatType = type, .CalculationType = kind});
        }
        _tables.Set(stats);
        Add(Blades, Attack, 5, "STR", 10);
        Add(Shields, Attack, 2, "PhysicalDefensePer", 150);
        Add(Hearts, Defence, 3, "CON", 1);
        _tables.Set(_skills);
        _tables.Set(_levels);
        _tables.Set(_buffs);
        _tables.Set(_groups);
        // Loading comes last, when the rows that refer to each other are all in place.
        _tables.Load();
    }

    // Each level adds as much as the first one.
    void Add(int id, eSkillTabType kind, int maxLevel, const char* stat, int value) {
        // The kind is stored as the menu category, by which OfKind finds the skill. Learning costs
        // 5 seals, a price separate from those of the levels.
        _skills.push_back({.id = id,
                           .UICategoryMenuConfigId = static_cast<int>(kind),
                           .GetConditionId = Seal,
                           .GetConditionCount = 5,
                           .GuildSkillEnchantGroupId = id});
        for (int level = 1; level <= maxLevel; ++level) {
            // The buff's number holds both skill and level, so level 3 of Blades is 1103. The
            // tests use these numbers directly.
            int buff = id * 100 + level;
            _levels.push_back({.id = buff,
                               .GuildSkillEnchantGroupId = id,
                               .EnchantLevel = level,
                               .EnchantItemId = Seal,
                               .EnchantItemCount = 10 * level,
                               .SkillBuff = buff});
            _buffs.push_back({.Id = buff, .StatGroupId = buff});
            // The value is the whole gain at that level, not what it adds to the one below: Blades
            // at level 3 gives 30, not 10 + 20 + 30.
            StatGroupData group{.StatGroupId = buff, .StatData01 = stat, .StatValue01 = value * level};
            // The other nine places have to name the stat None; only the first one carries a
            // value.
            for (Text StatGroupData::* unused :
                 {&StatGroupData::StatData02, &StatGroupData::StatData03, &StatGroupData::StatData04,
                  &StatGroupData::StatData05, &StatGroupData::StatData06, &StatGroupData::StatData07,
                  &StatGroupData::StatData08, &StatGroupData::StatData09, &StatGroupData::StatData10})
                group.*unused = "None";
            _groups.push_back(group);
        }
    }
    std::string Totals(eSkillTabType kind) const {
        std::string text;
        for (const StatOption& stat : skills.GetPassiveStats(GuildSkills::OfKind(kind))) {
            text += stat.Data->StatDataCodeName.Value() + UIUtil::ToBonusString(stat) + " ";
        }
        return text;
    }
    std::string Levels(eSkillTabType kind) const {
        GuildSkills::Rows rows = GuildSkills::OfKind(kind);
        return Format("{0}/{1} {2:P0}", skills.GetPassiveSkillCurrentLevel(rows),
                      GuildSkills::GetPassiveSkillTotalLevel(rows), skills.GetProgress(rows));
    }
    std::string NextStep(int id) const {
        // Works only while OfKind gives the rows in the order they were added and the last digits
        // count from 1 within a kind: Shields, 12, is row 1 of Attack.
        Row<GuildSkill> row = GuildSkills::OfKind(id < Hearts ? Attack : Defence)[id % 10 - 1];
        std::optional<GuildSkills::Step> step = skills.NextStep(*row);
        return step ? Format("{0} for {1}", step->level->EnchantLevel, step->itemCount) : "none";
    }

    GuildSkills skills;

private:
    TestTables _tables;
    std::vector<GuildSkill> _skills;
    std::vector<GuildSkillEnchant> _levels;
    std::vector<SkillBuff> _buffs;
    std::vector<StatGroupData> _groups;
};

TEST_F(GuildSkillsTest, WhatIsLearnedOfAKindIsCountedTogether) {
    EXPECT_EQ(Levels(Attack), "0/7 0%");
    EXPECT_EQ(Totals(Attack), "STR+0 PhysicalDefensePer+0% ") << "all that there is to gain is named";
    // Hearts is of another kind and must not count here: 3 of the 5 + 2 levels are learned, which
    // is 43 percent.
    skills.SetLearned({{Blades, 1103, 3}, {Hearts, 2101, 1}});
    EXPECT_EQ(Levels(Attack), "3/7 43%");
    EXPECT_EQ(Totals(Attack), "STR+30 PhysicalDefensePer+0% ");
    skills.SetLearned({{Blades, 1105, 5}, {Shields, 1202, 2}});
    EXPECT_EQ(Levels(Attack), "7/7 100%");
    // Percentages are kept in hundredths: 150 at level 2 makes 300, shown as 3 percent.
    EXPECT_EQ(Totals(Attack), "STR+50 PhysicalDefensePer+3% ");
    EXPECT_EQ(Levels(Growth), "0/0 0%") << "nothing is of this kind";
    // Blades ends at level 5, so level 9 has no row and counts for nothing, leaving the one level
    // of Shields out of 7.
    skills.SetLearned({{Blades, 1109, 9}, {Shields, 1201, 1}});
    EXPECT_EQ(Levels(Attack), "1/7 14%") << "a level that the tables lack";
}

TEST_F(GuildSkillsTest, StepsFollowEachOther) {
    EXPECT_EQ(NextStep(Shields), "1 for 5");
    skills.Raise(Shields, 2);
    EXPECT_EQ(skills.LevelOf(Shields), 0) << "it has to be learned first";
    skills.Learn(Shields);
    // The price is that of the level to come: 10 times 2. The first step cost 5, the price of
    // learning.
    EXPECT_EQ(NextStep(Shields), "2 for 20");
    skills.Raise(Shields, 2);
    EXPECT_EQ(NextStep(Shields), "none");
    // Learning again must not set the skill back to level 1, and a level 3 that has no row must
    // not be taken on. An unknown skill, 99, leaves no entry either.
    skills.Learn(Shields);
    skills.Raise(Shields, 3);
    EXPECT_EQ(skills.LevelOf(Shields), 2);
    skills.Learn(99);
    EXPECT_THAT(skills.Learned(), testing::SizeIs(1));
    EXPECT_EQ(skills.Learned()[0].skillId, 1202) << "the buff is that of the level";
}

}
}
