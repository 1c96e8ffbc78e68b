/*
 * Loads small hand-written tables for skills, buffs, stats, monster patterns and schedules, and
 * checks both what the loaders answer and what they complain about. A test sets the sheets that
 * others refer to, loads the sheet under test last, and then compares the collected messages and
 * the lookups. The messages are mostly compared as a whole, so an extra complaint, a missing one
 * or a changed order fails the test. Rows are filled by position, so moving a field of a record
 * changes what they mean.
 */
#include "client/data/loaders/ai/LoaderActionDamageRate.h"
#include "client/data/loaders/ai/LoaderAiPatternData.h"
#include "client/data/loaders/character/LoaderStatGroupData.h"
#include "client/data/loaders/character/LoaderStatParameterData.h"
#include "client/data/loaders/skill/LoaderSkillBaseData.h"
#include "client/data/loaders/skill/LoaderSkillBuff.h"
#include "client/data/loaders/skill/LoaderSkillBuffTypeConfig.h"
#include "client/data/loaders/skill/LoaderSkillConditionList.h"
#include "client/data/loaders/skill/LoaderSkillbuffset.h"
#include "client/data/loaders/skill/LoaderUseSkillItem.h"
#include "client/data/records/Constant.h"
#include "client/data/records/Item.h"
#include "client/data/records/Schedule.h"
#include "tests/client/data/TableTest.h"

namespace vanta {

using BattleTablesTest = TableTest;

TEST_F(BattleTablesTest, SkillsShareCoolDownsAndItemsRaiseTheirChance) {
    tables.Set<SkillEnchantRate>({{.Id = 4, .ItemEnchant01 = 10, .ItemEnchant02 = 20, .ItemEnchant20 = 200}});
    tables.Load<SkillBaseData>({{.SkillId = 10,
                                 .SkillType = eSkillType::ItemSkillOnHit,
                                 .ReuseGroupId = 5,
                                 .SkillActivationRate = 300,
                                 .SkillEnchantRateID = 4},
                                {.SkillId = 20, .SkillType = eSkillType::ActiveSkill, .ReuseGroupId = 5},
                                {.SkillId = 30}});
    const auto& skills = Get<LoaderSkillBaseData>();
    EXPECT_THAT(skills.GetReuseGroupSkillIdList(5), ElementsAre(10, 20));
    // Skill 30 has no reuse group, and such skills must not end up sharing a cool-down as group 0.
    EXPECT_THAT(skills.GetReuseGroupSkillIdList(0), IsEmpty());
    // The level picks the enchant column whose value is added to the skill's own rate: level 2
    // gives 300 + 20 and level 20 gives 300 + 200. Levels outside 1 to 20 leave the 300 as it is.
    for (auto [level, rate] : {std::pair{-1, 300}, {0, 300}, {2, 320}, {20, 500}, {21, 300}}) {
        EXPECT_EQ(skills.GetSkillEnchantRate(10, level), rate);
    }
    EXPECT_FALSE(skills.GetSkillEnchantRate(20, 1) || skills.GetSkillEnchantRate(40, 1));
}

TEST_F(BattleTablesTest, ASkillConsumesTheItemsOfItsFilledSlots) {
    tables.Set<ItemData>({{51}, {52}});
    // A row holds three items and then their three counts. In the first row the count 9 belongs to
    // item 0, an empty slot, and is ignored without a message. In the third row item 52 has the
    // count 0 and item 53 does not exist, so both are reported.
    tables.Load<UseSkillitem>({{1, 51, 52, 0, 3, 5, 9}, {2}, {3, 0, 52, 53, 9, 0, 1}});
    const auto& costs = Get<LoaderUseSkillItem>();
    EXPECT_THAT(Each(*costs.GetSkillItemUseList(1), &ItemUseCount::itemCount), ElementsAre(3, 5));
    // A row with no filled slot gives an empty list, while a skill without a row gives no list at
    // all, so callers have to tell the two apart.
    EXPECT_THAT(*costs.GetSkillItemUseList(2), IsEmpty());
    EXPECT_FALSE(costs.GetSkillItemUseList(4));
    EXPECT_EQ(tables.Said(),
              "UseSkillItem 아이템 개수가 유효하지 않습니다. id:3, itemId:52, itemCount:0\n"
              "UseSkillItem 해당 아이템이 존재하지 않습니다. id:3, itemId:53");
}

TEST_F(BattleTablesTest, ASetEndsAtItsFirstSlotWithoutABuffAndPassiveSkillsAreChecked) {
    constexpr auto Passive = eSkillType::PassiveSkill;
    tables.Set<SkillBuff>({{.Id = 7, .BuffHeadType = eBuffHeadType::BuffHeadType_Passive}, {.Id = 8}});
    // Skill 1 reaches buff 8, which is not passive, through set 1. Skill 2 names a set that does
    // not exist, and skill 3 requires itself. Set 3 of that last skill is empty but present, so
    // the set itself draws no complaint.
    tables.Set<SkillBaseData>({{.SkillId = 1, .SkillType = Passive, .skillBuffSetID = 1},
                               {.SkillId = 2, .SkillType = Passive, .skillBuffSetID = 9},
                               {.SkillId = 3, .SkillType = Passive, .LearningRequireSkillId = 3, .skillBuffSetID = 3}});
    // Buffs and values alternate. Set 1 stops at its third slot, where the buff is 0, so the 7 in
    // the fourth is never read. Set 2 stops at the unknown buff 99, which also drops the valid 8
    // after it.
    tables.Load<Skillbuffset>(
        {{1, eSkillBuffapplyType::CombineRate, 7, 5000, 8, 0, 0, 0, 7}, {2, {}, 7, 0, 99, 0, 8}, {3}});
    EXPECT_EQ(
        tables.Said(),
        "SkillBuff - BaseHitStiffen 가 존재하지 않음.\n"
        "Skillbuffset 테이블의 컬럼이 존재하지 않습니다. skillBuffsetId:2, buffId:99, ColumnName:SkillBuff_ID_02\n"
        "SkillBaseData 패시브 스킬의 버프가 패시브하지 않습니다. .. SkillId:1, skillBuffSetID:1, buffId:8\n"
        "SkillBaseData 패시브 스킬의 skillBuffSetID가 유효하지 않습니다. .. SkillId:2, skillBuffSetID:9\n"
        "SkillBaseData LearningRequireSkillId는 자기 자신을 가리킬 수 없습니다.. SkillId:3");
    auto [applyType, buffs] = Get<LoaderSkillbuffset>().GetBuffSetPair(1);
    EXPECT_EQ(applyType, eSkillBuffapplyType::CombineRate);
    EXPECT_THAT(Each(*buffs, &BuffSet::buffValue), ElementsAre(5000, 0));
    EXPECT_THAT(Each(*Get<LoaderSkillbuffset>().GetBuffSetList(2), &BuffSet::buffId), ElementsAre(7));
}

TEST_F(BattleTablesTest, BuffsAreGroupedByTypeAndLevelAndChecked) {
    using enum eSkillBuffType;
    tables.Set<SkillBuff>(
        {{.Id = 7,
          .skillBuffLevel = 1,
          .SkillConditionID = 4,
          .SkillBuffType = Buff,
          .OverlappedType = eOverlappedType::OverlappedStackTrue},
         {.Id = 8, .BuffMainType = eBuffMainType::eBuffMainType_premium, .skillBuffLevel = 1, .SkillBuffType = Buff},
         {.Id = 20, .skillBuffLevel = 2, .SkillBuffType = Debuff}});
    // Each condition row of group 5 takes in the buffs that have its type and level. Debuff at
    // level 2 finds 20, Buff at level 3 finds none and is reported, and Buff at level 1 finds 7
    // and 8.
    tables.Load<SkillConditionList>({{1, 5, Debuff, 2}, {2, 5, Buff, 3}, {3, 5, Buff, 1}});
    EXPECT_EQ(tables.Said(),
              "SkillBuff - BaseHitStiffen 가 존재하지 않음.\n"
              "SkillConditionList conditionId:1에서 skillbuffType:BuffskillBuffLevel:3 에 대한 버프 리스트가 존재하지 "
              "않습니다\n"
              "SkillConditionList() not found skill - skillbuffType(Buff), skillBuffLevel(3)\n"
              "SkillBuff id:7 - stack이 가능한 타입이 저장 될 수 없음.\n"
              "SkillBuff id:8 - 프리미엄 버프의 로그아웃 타입이 잘못되었음.");
    // The list keeps the order of the condition rows, while the set of ids is in ascending order.
    EXPECT_THAT(Each(Get<LoaderSkillConditionList>().GetSkillBuffList(5), &SkillBuff::Id), ElementsAre(20, 7, 8));
    EXPECT_THAT(Get<LoaderSkillConditionList>().GetBuffIdSet(5), ElementsAre(7, 8, 20));
    EXPECT_TRUE(Get<LoaderSkillBuff>().GetActiveSkillConditionBuff(7) &&
                !Get<LoaderSkillBuff>().GetActiveSkillConditionBuff(8));

    // The second load still has the buffs set above. With the constant present, its value 20 is
    // the id of the stiffness buff; without it the load reported BaseHitStiffen as missing.
    tables.Load<ConstantConfig>({{1, "BaseHitStiffen", 20}});
    EXPECT_EQ(Get<LoaderSkillBuff>().StiffnessDebuf()->Id, 20);
}

TEST_F(BattleTablesTest, EachRestrictionAndEffectOfABuffTypeHasItsBit) {
    const SkillBuffTypeConfig harmless{0, {}, true, true, true, true, true, true, true, true, true};
    const std::pair<const char*, int> cases[] = {{"Move", 1},
                                                 {"NormalAttack", 0x100002},
                                                 {"NormalweaponAttack", 0x100004},
                                                 {"SkillAttack", 0x200008},
                                                 {"SkillBuff", 0x200010},
                                                 {"Itemloot", 32},
                                                 {"ItemUse", 64},
                                                 {"EquipItemChange", 128},
                                                 {"HitDamege", 256},
                                                 {"HpUIOff", 512},
                                                 {"CameraOff", 1024},
                                                 {"TeleportFail", 2048},
                                                 {"TargetCancel", 4096}};
    for (auto [column, bits] : cases) {
        SkillBuffTypeConfig row = harmless;
        // Turning over one column at a time, whichever way it stood, shows which bits it alone
        // accounts for. The two normal attack columns share 0x100000, and the two skill columns
        // share 0x200000.
        SetMember(row, column, !GetMember<bool>(row, column).value());
        // The harmless second row has the same buff type, and it must not clear the bits that the
        // first one gave.
        tables.Load<SkillBuffTypeConfig>({row, harmless});
        EXPECT_EQ(static_cast<int>(Get<LoaderSkillBuffTypeConfig>().GetSkillBuffTypeConfigFlag({})), bits) << column;
    }
    EXPECT_EQ(Get<LoaderSkillBuffTypeConfig>().GetSkillBuffTypeConfigFlag(eSkillBuffType::Buff), eBuffConfig());
}

TEST_F(BattleTablesTest, InstantSumsGoBeforeTheLastPercentage) {
    using enum eCalculationType;
    tables.Set<StatData>({{0, "-"},
                          {1, "A", eStatType::STR, "", "", Sum},
                          {2, "B", eStatType::DEX, "", "", Percent},
                          {3, "HP", eStatType::IncreaseHP, "", "", Sum},
                          {4, "HP%", eStatType::IncreaseHPPer, "", "", Percent}});
    tables.Load<StatGroupData>(
        {{1, "HP", 1, "A", 2, "B", 3, "HP", 4, "-", 5, "HP%", 6, "A", 7, "HP", 8, "Luck", 9, nullptr, 10}});
    // An instant HP sum goes in front of the last percentage so far, and the rest is appended.
    // After 1, 2, 3 the HP of 4 goes before the 3; after 6 and 7 the HP of 8 goes before the 6.
    // The dash and the two unknown stats are left out.
    EXPECT_THAT(Each(*Get<LoaderStatGroupData>().GetStatListByGroupId(1), &StatOption::Value),
                ElementsAre(1, 2, 4, 3, 8, 6, 7));
    // The total is the sum of 1 to 10, so it also counts the values 5, 9 and 10 of the slots that
    // the list leaves out.
    EXPECT_EQ(Get<LoaderStatGroupData>().GetTotalStatValue(1), 55);
    EXPECT_EQ(tables.Said(),
              "StatGroupData StatGroupId:1, StatData09의 Luck 타입이 존재하지 않습니다.\n"
              "StatGroupData StatGroupId:1, StatData10의  타입이 존재하지 않습니다.");
    EXPECT_THAT(FailureWith<StatData>({{1}}), HasSubstr("row 1: the row has no key"));
}

TEST_F(BattleTablesTest, TheLastRowOfAKindOfHitChoosesItsCalculations) {
    using Choice = eStatCalculateType;
    StatParameterData row{1, eSkillType::ActiveSkill, {}, {}, eParameterTargetType::PC}, empty = row;
    row.ParameterCriDoubleResult = Choice{1};
    StatParameterData last = row;
    last.ParameterResult = Choice{2};
    // All three rows have the same key, yet one message is expected: the first chooses nothing,
    // while the other two both choose for a double critical. A normal hit gets its 2 from the last
    // row, and hits that no row chooses for get 0.
    tables.Load<StatParameterData>({empty, row, last});
    EXPECT_THAT(Split(tables.Said(), "\n"),
                ElementsAre(HasSubstr("Key is duplicate - ParameterSkillType(ActiveSkill), ")));
    for (auto [hit, choice] : {std::pair{eHitType::Normal, 2},
                               {eHitType::DoubleCritical, 1},
                               {eHitType::Critical, 0},
                               {eHitType::Miss, 0}}) {
        EXPECT_EQ(Get<LoaderStatParameterData>().GetStatCalculateType(eSkillType::ActiveSkill, {}, {},
                                                                      eParameterTargetType::PC, hit),
                  Choice{choice});
    }
    EXPECT_THAT(FailureWith<StatParameterData>({{1, eSkillType{77}}}), HasSubstr("row 1: the key holds"));
}

TEST_F(BattleTablesTest, AMonsterActsByItsHealth) {
    tables.Set<ActionDamageRate>({{0, 3}, {1, 0.5f}});
    tables.Set<AiActionData>({{5}, {7}});
    tables.Load<AiPatternData>({{1, 9, 100, 0, 5, 0, 7, 8}, {2, 9, 50}, {3, 9, 30}, {4, 9, 50}});
    EXPECT_EQ(tables.Said(),
              "LoaderAiPatternData() AiActionData in AiPatternData is null - Id(1), Group(9), ActionId(8)");
    const auto& patterns = Get<LoaderAiPatternData>();
    // The pattern with the lowest limit that is not below the health is taken, so 40 and 50 use
    // the limit 50 and 51 goes up to 100. Of the two rows with the limit 50 the later one, 4,
    // wins. Above the highest limit there is no pattern.
    for (auto [health, id] : {std::pair{0, 3}, {30, 3}, {40, 4}, {50, 4}, {51, 1}}) {
        EXPECT_EQ(patterns.GetAiPatternGroup(9, health)->AiPatternData->Id, id);
    }
    EXPECT_FALSE(patterns.GetAiPatternGroup(9, 101) || patterns.GetAiPatternGroup(8, 0));
    EXPECT_THAT(Each(patterns.GetAiPatternGroup(9, 100)->ActionDataList, &AiActionData::Id), ElementsAre(5, 7));
    // Id 0 stands for no rate and gives 1 even though a row 0 with the rate 3 exists; an id
    // without a row gives 1 as well.
    for (auto [id, rate] : {std::pair{0, 1.f}, {1, 0.5f}, {2, 1.f}}) {
        EXPECT_EQ(Get<LoaderActionDamageRate>().GetDamageRateData(id), rate);
    }
}

TEST_F(BattleTablesTest, AScheduleNeedsItsServerAndItsTask) {
    tables.Set<ServerEventTask>({{1}});
    // The first row has both a wrong server type and an unknown task, but only the type is
    // reported. Task 0 means that there is none and is accepted.
    tables.Load<ServerScheduleData>({{1, eServerType::Gateway, 9},
                                     {2, eServerType::Game, 0},
                                     {3, eServerType::Game, 1},
                                     {4, eServerType::Inter, 9}});
    EXPECT_EQ(tables.Said(),
              "LoaderServerScheduleData() Wrong ServerType - ScheduleId(1), ServerType(Gateway)\n"
              "LoaderServerScheduleData() ServerEventTaskId is not exists - ScheduleId(4), ServerEventTaskId(9)");
}

}
