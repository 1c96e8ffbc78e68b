/*
 * Loads small tables of mails, guilds, rankings and propensity and checks what their loaders
 * answer and what they log about bad rows. Set lays rows aside for a table, and Load adds its own
 * rows and builds all loaders again, so tables that refer to each other are set first. Many rows
 * are wrong on purpose, and a reported row often still takes part in the answers. Said and Lines
 * empty the log, so the order in which the tests call them decides what a later check sees.
 */
#include "client/data/loaders/guild/LoaderGuildBenefit.h"
#include "client/data/loaders/guild/LoaderGuildCrest.h"
#include "client/data/loaders/guild/LoaderGuildLevel.h"
#include "client/data/loaders/guild/LoaderGuildPlace.h"
#include "client/data/loaders/guild/LoaderGuildSkill.h"
#include "client/data/loaders/social/LoaderMailData.h"
#include "client/data/loaders/social/LoaderPropensityGrade.h"
#include "client/data/loaders/social/LoaderRankingData.h"
#include "client/data/records/Buff.h"
#include "client/data/records/Constant.h"
#include "client/data/records/Zone.h"
#include "tests/client/data/TableTest.h"

namespace vanta {
namespace {

using SocialTablesTest = TableTest;

}

TEST_F(SocialTablesTest, TheFeeOfAMailDoublesUntilItsLimit) {
    // Counts how often the fee fits when it doubles each time: 100, 200, 400 and 800 fit into
    // 1000, 1600 does not, hence 4. A fee of 0 would fit forever and counts as 0, as do negative
    // ones. Starting from 1, the powers up to 2 to the 30th fit into INT32_MAX, which makes 31.
    const int cases[][3] = {{100, 1000, 4}, {100, 100, 1}, {100, 99, 0},      {0, 100, 0},
                            {-1, 100, 0},   {1, -1, 0},    {1, INT32_MAX, 31}};
    for (auto [fee, highest, count] : cases) {
        tables.Load<MailData>({{.MainType = eMailType::User, .SendCurrencyValue = fee, .SendCurrencyMax = highest}});
        EXPECT_EQ(Get<LoaderMailData>().GetDailyMaxMailCount(eMailType::User), count) << fee;
    }
}

TEST_F(SocialTablesTest, GuildExperienceAddsUpToTheFirstLastLevel) {
    // The third row, marked false, ends the sum: levels 1 and 2 make 300, and level 4 has no sum
    // although its own 400 can be asked for. The highest level is 4, so the 9 of that row does not
    // count.
    tables.Load<GuildLevel>({{1, 1, true, 100}, {2, 2, true, 200}, {3, 9, false, 5}, {4, 4, true, 400}});
    const auto& levels = Get<LoaderGuildLevel>();
    EXPECT_EQ(levels.GetGuildAccumExp(2), 300);
    EXPECT_EQ(levels.GetGuildAccumExp(9) + levels.GetGuildAccumExp(4), 0);
    EXPECT_EQ(levels.GetGuildExp(4), 400);
    EXPECT_EQ(levels.GetGuildMaxExp(), 300);
    EXPECT_EQ(levels.GetGuildMaxLevel(), 4);
    tables.Load<GuildLevel>({});
    // An empty table has no highest level; asking for it throws instead of answering 0.
    EXPECT_THROW(Get<LoaderGuildLevel>().GetGuildMaxLevel(), std::logic_error);
    EXPECT_THROW(Get<LoaderGuildLevel>().GetGuildMaxExp(), std::logic_error);
}

TEST_F(SocialTablesTest, GuildSkillsAndBenefitsGiveBuffs) {
    using enum eBenefitTpye;
    tables.Set<SkillBuff>({{5}});
    // Row 2 repeats the level of row 1 and names buff 6, which SkillBuff lacks. It earns a line
    // for each, and row 1 remains the one found for level 2.
    tables.Set<GuildBenefit>({{1, Level, 2, 0, 5}, {2, Level, 2, 0, 6}, {3, CrestGroup, 0, 2, 5}});
    tables.Set<GuildSkillEnchant>(
        {{1, 7, 3}, {.id = 2, .GuildSkillEnchantGroupId = 7, .EnchantLevel = 1, .SkillBuff = 5}});
    // Skill 2 is reported for its condition count of 0, skill 3 because no enchant belongs to
    // group 8.
    tables.Load<GuildSkill>({{1, 1, 10, 1, 7}, {2, 1, 10, 0, 7}, {3, 1, 10, 0, 8, 900}, {4, 1, 0, 0, 0, 901}});
    EXPECT_THAT(tables.Lines(),
                testing::IsSupersetOf(
                    {" 중복된 LevelValue값이 존재 guildBenefit id:2, LevelValue:2",
                     "길드버프 데이터 오류!!! SkillBuff 데이터가 유효하지 않음 guildBenefit id:2, buffId:6"}));
    // Lines has emptied the log, so the same tables are loaded again to look at the lines about
    // skills.
    tables.Load();
    EXPECT_THAT(tables.Lines("InvalidGuild"),
                ElementsAre("InvalidGuildSkill(PassiveSkill). GuildSkillId:2, GetConditionCount:0",
                            "InvalidGuildSkill(ActiveSkill). GuildSkillId:3, GuildSkillEnchantGroupId:8"));
    // The number asked for is compared with the column that fits the type: here the level, in the
    // next line the crest group.
    EXPECT_EQ(Get<LoaderGuildBenefit>().GetGuildBenfitData(Level, 2)->id, 1);
    EXPECT_EQ(Get<LoaderGuildBenefit>().GetGuildBenfitData(CrestGroup, 2)->id, 3);
    const auto& skills = Get<LoaderGuildSkill>();
    // Sorted by level and not by row: enchant 2 has level 1, enchant 1 has level 3.
    EXPECT_THAT(Each(skills.GetGuildSkillEnchantListByGroupId(7), &GuildSkillEnchant::id), ElementsAre(2, 1));
    EXPECT_EQ(skills.GetGuildSkillEnchant(1, 3)->id, 1);
    // Neither a level that the group lacks nor an unknown skill is an error; both give null.
    EXPECT_FALSE(skills.GetGuildSkillEnchant(1, 2) || skills.GetGuildSkillEnchant(9, 1));
    EXPECT_EQ(skills.GetGuildSkillByActiveSkill(901), 4);
    // Buff 5 comes from an enchant of group 7. Buff 6 stands in a benefit alone, which does not
    // make it a buff of a skill.
    EXPECT_TRUE(skills.IsGuildSkillBuff(5) && !skills.IsGuildSkillBuff(6));
    // Two skills must not share an active skill; the second row makes the whole load fail.
    EXPECT_THAT(FailureWith<GuildSkill>({{.id = 1, .ActiveSkill = 9}, {.id = 2, .ActiveSkill = 9}}),
                HasSubstr("row 2"));
}

TEST_F(SocialTablesTest, CrestsAndPlacesOpenByLevelOrRank) {
    tables.Set<ZoneSettingData>(
        {{.Id = 1, .ZoneDisposeType = eZoneDisposeType::UserCount}, {.Id = 2, .ExitType = true}});
    // Places 2 and 3 open at the same level, and both have zones that are reported: zone 2 is no
    // instance and has ExitType, zone 3 does not exist.
    tables.Set<GuildPlace>({{.Id = 1, .GuildLevel = 20, .ZoneSettingDataId = 1},
                            {.Id = 2, .GuildLevel = 10, .ZoneSettingDataId = 2},
                            {.Id = 3, .GuildLevel = 10, .ZoneSettingDataId = 3}});
    tables.Load<GuildCrest>(
        {{1, eGetType::GuildLevel, 1}, {2, eGetType::GuildLevel, 5}, {3, eGetType::Rank, 10}, {4, eGetType::Item}});
    EXPECT_THAT(tables.Said(), testing::EndsWith(" 아이템 획득 방식에서 crestGroup가 0이 존재 guildCrest id:4\n"
                                                 "LoaderGuildPlace() not instance zone - PlaceId(2), ZoneId(2)\n"
                                                 "LoaderGuildPlace() ExitType is TRUE - PlaceId(2), ZoneId(2)\n"
                                                 "LoaderGuildPlace() zone is null - PlaceId(3), ZoneId(3)"));
    const auto& crests = Get<LoaderGuildCrest>();
    // Crest, level, ranking.
    const int cases[][4] = {{2, 4, 1, false}, {2, 5, 0, true},   {3, 99, 0, false},
                            {3, 1, 10, true}, {3, 1, 11, false}, {4, 99, 1, false}};
    // A crest by rank ignores the level and needs a ranking from 1 to 10; 0 means unranked and not
    // best. The crest by item opens through neither.
    for (auto [id, level, ranking, may] : cases) EXPECT_EQ(crests.IsUseableCrest(id, level, ranking), may) << id;
    EXPECT_THAT(Each(crests.GetGuildCreateDefaultCrestList(), &GuildCrest::Id), ElementsAre(1));
    // Asks for a crest that opens at exactly this level. The 10 in the table belongs to a rank and
    // does not count.
    EXPECT_TRUE(crests.HasOpenCrestByLevel(5) && !crests.HasOpenCrestByLevel(10));
    const auto& places = Get<LoaderGuildPlace>();
    // The highest place within reach is taken: level 15 gets the one for 10, level 20 the one for
    // 20, and level 9 gets 0 for none.
    for (auto [level, id] : {std::pair{9, 0}, {15, 2}, {20, 1}}) EXPECT_EQ(places.GetGuildPlaceId(level), id);
    EXPECT_EQ(places.GetFirstGuildPlace()->Id, 2);
}

TEST_F(SocialTablesTest, ARankHasTheGradeOfTheFirstRangeThatHoldsIt) {
    // Id, lowest rank, highest rank, icon and buffset. The ranges 2 to 10 and 5 to 100 overlap,
    // and the Ids are out of order, so that row order and Id lead to different answers.
    std::vector<RankingData> rows = {{1, 1, 1, 11}, {5, 2, 10, 12, 8}, {3, 5, 100, 13}, {4, 0, 0, 14, 9}};
    tables.Load(rows);
    EXPECT_THAT(tables.Lines(), ElementsAre("RankingStatusEffectData buffset is invalid. Id[5], buffsetId[8]",
                                            "RankingStatusEffectData rankRange min is invalid. Id[4]"));
    const auto& grades = Get<LoaderRankingData>();
    // Rank 10 lies in two ranges. The earlier row wins, and its Id 5 gives the grade.
    EXPECT_EQ(grades.GetRankingGrade(10), eRankingGradeType::FifthGrade);
    EXPECT_EQ(grades.GetRankingGrade(101), eRankingGradeType::None);
    EXPECT_EQ(grades.GetRankingGradeIconId(11), 13);
    EXPECT_TRUE(grades.GetRankingData(eRankingType::Character, 0, 1));
    EXPECT_FALSE(grades.GetRankingData(eRankingType::Pvp, 0, 1) ||
                 grades.GetRankingData(eRankingType::Character, 1, 1));
    // Asked by grade, the icon comes from the position of the row and not from its Id: grade 2 is
    // the second row with icon 12, and there is no fifth row.
    for (auto [grade, icon] : {std::pair{0, 0}, {2, 12}, {4, 14}, {5, 0}}) {
        EXPECT_EQ(grades.GetRankingGradeIconId(eRankingGradeType{grade}), icon);
    }
    rows.pop_back();
    tables.Load(rows);
    // With three rows left, even the first grade has no icon.
    EXPECT_EQ(Get<LoaderRankingData>().GetRankingGradeIconId(eRankingGradeType::FirstGrade), 0);
}

TEST_F(SocialTablesTest, PointsOfPropensityFallIntoGrades) {
    using enum ePropensityType;
    tables.Set<ConstantConfig>({{.Parameter = "PropensityPointRange", .Value1 = -1000, .Value2 = 1000}});
    // Row 5 is reported because its range has no width, whereas the neutral row may begin and end
    // at 0.
    tables.Load<PropensityGradeData>({{1, 0, "", Chaotic, -1000, -1, "#FF0000"},
                                      {2, 0, "", Neutral, 0, 0},
                                      {4, 0, "", Lawful, 0, 1000},
                                      {5, 0, "", Lawful, 5.5f, 5.5f}});
    EXPECT_THAT(tables.Lines("Propensity"), ElementsAre(HasSubstr("보다 큽니다!! Id : 5, Min : 5.5, Max : 5.5")));
    const auto& grades = Get<LoaderPropensityGrade>();
    // Points are first brought into the range of -1000 to 1000, so -5000 counts as -1000. 0 lies
    // in rows 2 and 4, and the first of them is taken.
    for (auto [points, id] : {std::pair{-5000, 1}, {0, 2}, {1, 4}, {5000, 4}}) {
        EXPECT_EQ(grades.GetPropensityGradeIdByValue(points), id);
    }
    // 3 is a gap between the Ids and finds nothing. 0 and 6 lie outside them and fall back to row
    // 2.
    for (auto [asked, id] : {std::pair{0, 2}, {1, 1}, {3, 0}, {6, 2}}) {
        EXPECT_EQ(CellOf(grades.GetPropensityGradeData(asked), &PropensityGradeData::Id), id);
    }
    EXPECT_EQ(grades.GetDisplayColor("#FF0000"), (Color{1, 0, 0, 1}));
    // A colour that no row uses gives white and a line in the log, even if it is well formed.
    EXPECT_EQ(grades.GetDisplayColor("#00FF00"), (Color{1, 1, 1, 1}));
    // Unlike the question for the Id, this one does not limit the points: -5000 finds no row and
    // is logged.
    EXPECT_FALSE(grades.GetPropensityGradeDataByValue(-5000));
    EXPECT_THAT(tables.Lines(), ElementsAre("LoaderPropensityGrade :: 없는컬러 요청 - #00FF00",
                                            HasSubstr("invalid value!!!  propensityValue - -5000")));
}

}
