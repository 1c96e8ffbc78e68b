/*
 * Loads small tables of bodies, levels, classes, stats, NPCs and looks, and checks the lookups
 * that the loaders build from them. Sheets that are only referred to are set first, the sheet
 * under test is loaded last, and the answers are read from the loaders afterwards. Two kinds of
 * bad data are kept apart: some rows only leave a message and the load goes on, while others, such
 * as repeated keys, end the load with the number of the row.
 */
#include "client/data/ClassModelID.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/data/loaders/character/LoaderCharacterExp.h"
#include "client/data/loaders/character/LoaderCharacterFace.h"
#include "client/data/loaders/character/LoaderCharacterNpcStat.h"
#include "client/data/loaders/character/LoaderCharacterStat.h"
#include "client/data/loaders/character/LoaderClassData.h"
#include "client/data/loaders/character/LoaderClassPvpBalanceConfig.h"
#include "client/data/loaders/character/LoaderHairFaceColorData.h"
#include "client/data/loaders/character/LoaderPcStatBalanceConfig.h"
#include "client/data/loaders/skill/LoaderSkillBaseData.h"
#include "client/data/loaders/zone/LoaderNpcData.h"
#include "client/data/records/Reward.h"
#include "client/data/records/Zone.h"
#include "tests/client/data/ClassRow.h"
#include "tests/client/data/TableTest.h"

namespace vanta {
namespace {

using CharacterTablesTest = TableTest;
using Body = eCharacterBaseType;
using Class = eCharacterClass;

}

TEST_F(CharacterTablesTest, BodiesAreFoundByIdAndClassAndMovingOnesAreChecked) {
    tables.Set<RewardConfirm>({{7}});
    tables.Load<CharacterBase>({
        {.Id = 1,
         .CharacterBaseType = Body::PC,
         .CharacterClass = Class::Knight,
         .Speed = 1,
         .DropRewardConfirmId = 9,
         .ActionScript = "a",
         .ActionScriptEx = "b"},
        {.Id = 2, .CharacterBaseType = Body::PC, .ActionScriptEx = "null"},
        {.Id = 3, .CharacterClass = Class::Knight, .SightRange = 30, .ActionScript = "c"},
        {.Id = 4,
         .SightRange = 20,
         .AwayRange = 20,
         .Speed = 1.5f,
         .DropRewardConfirmId = 7,
         .EveryoneRewardConfirmId = 8},
    });
    // Only body 4 is reported. A sight range equal to the away range is already too large, and
    // reward 8 is unknown while 7 is known. Body 1 has the unknown reward 9 and body 3 sees
    // farther than its away range of 0, but neither draws a message.
    EXPECT_EQ(tables.Said(),
              "CharacterBase - Id:(4), SightRange(20) >= AwayRange(20) 인 값이 존재합니다.\n"
              "CharacterBase - EveryoneRewardConfirmId(8)이 RewardConfirm에 없습니다.");
    const auto& bodies = Get<LoaderCharacterBase>();
    EXPECT_EQ(bodies.GetCharacterBaseForClassPC(Class::Knight), bodies.GetCharacterBaseData(1));
    // Body 2 is a PC without a class and body 3 has a class but is no PC, so both are left out.
    EXPECT_THAT(Each(bodies.GetCharacterBaseForClassList(), &CharacterBase::Id), ElementsAre(1));
    // The first script of each body is listed even when it is empty, the second only when it is
    // neither empty nor the text null. Bodies 2 and 4 therefore give one empty entry each.
    EXPECT_THAT(bodies.GetActionScriptPathList(), ElementsAre("a", "b", "", "c", ""));
    EXPECT_THAT(FailureWith<CharacterBase>({{1, Body::PC, "", Class::Archer}, {2, Body::PC, "", Class::Archer}}),
                HasSubstr("row 2: an earlier row has the key Archer"));
}

TEST_F(CharacterTablesTest, LevelsHaveTheirStatsAndTheirExperience) {
    tables.Set<CharacterExp>({{1, 1, 1, 100}, {2, 1, 2, 250}, {3, 1, 4, 900}});
    tables.Load<CharacterLevelStat>({{1, 1, 0},
                                     {.Level = 1, .CharacterStatGroupId = 3, .STR = 7, .TakeSkillRecoveryHPApply = 8},
                                     {3, 2, 3},
                                     {4, 1, 5}});
    const auto& stats = Get<LoaderCharacterStat>();
    const auto first = *stats.GetStatDic(3, 1);
    EXPECT_EQ(first.Size(), 33);
    EXPECT_EQ(first[eStatType::STR] * 10 + first[eStatType::TakeSkillRecoveryHPApply], 78);
    // Each group gets a level 0 whose stats are zero, without a row for it. That is why a row that
    // itself has level 0 ends the load further down.
    EXPECT_EQ(stats.GetStatDic(3, 0)->At(eStatType::STR), 0);
    EXPECT_TRUE(stats.GetStatDic(5, 0));
    // Rows of group 0 are not kept, so even the level 0 of that group is absent.
    EXPECT_FALSE(stats.GetStatDic(0, 0) || stats.GetStatDic(3, 3) || stats.GetStatDic(4, 1));
    // The table holds running totals, and the answer is the step from the level before: level 2
    // needs 250 - 100. Level 3 has no row and level 4 has no predecessor, so both give 0.
    for (auto [level, exp] : {std::pair{1, 100}, {2, 150}, {3, 0}, {4, 0}}) {
        EXPECT_EQ(Get<LoaderCharacterExp>().GetLevelExp(1, level), exp);
    }

    // The rows of a group have to stand together; here a row of group 5 splits group 3.
    EXPECT_THAT(FailureWith<CharacterLevelStat>({{1, 1, 3}, {2, 1, 5}, {3, 2, 3}}),
                HasSubstr("row 3: the rows of group 3 do not"));
    EXPECT_THAT(FailureWith<CharacterLevelStat>({{1, 0, 3}}), HasSubstr("row 1: group 3 has a level 0 already"));
}

TEST_F(CharacterTablesTest, ClassesKnowTheirLine) {
    tables.Set<SkillBaseData>({{11}, {12}, {13}, {14}, {15}, {16}});
    // The third row starts again from class 100. Its classes know their next class, grade and
    // base, but they have the root 0 and are missing from the list of ids, and the class after 100
    // remains 101.
    tables.Load<ClassData>({ClassRow(100, 101, 102), ClassRow(200, 201, 0), ClassRow(100, 103, 104)});
    EXPECT_EQ(tables.Said(), "");
    const auto& classes = Get<LoaderClassData>();
    // The class, the next one, its grade, base, root and symbol.
    const int cases[][6] = {{100, 101, 0, 100, 100, -100},
                            {101, 102, 1, 100, 100, -101},
                            {102, 103, 2, 100, 100, -102},
                            {103, 104, 1, 100, 0, -103},
                            {104, 0, 2, 100, 0, -104},
                            {201, 0, 1, 200, 200, -201},
                            {7, 0, 0, 0, 0, 0}};
    for (const auto& expected : cases) {
        int id = expected[0];
        EXPECT_THAT(expected,
                    ElementsAre(id, classes.GetNextClassId(id), classes.GetCharacterGrade(id),
                                classes.GetBaseClassId(id), classes.GetRootClass(id), classes.GetClassSymbolId(id)));
    }
    EXPECT_THAT(classes.GetClassIdList(), ElementsAre(100, 101, 102, 200, 201));
    EXPECT_THAT(classes.GetClassChangeIds(200), ElementsAre(201, 0));

    // A class may learn the skills of its own line up to itself, so 102 may learn from 100 but 100
    // not from 101. Skills of class 0 are open to others, and equal ids pass even if the class is
    // unknown.
    for (auto [of, by, may] : {std::tuple{100, 102, true},
                               {101, 102, true},
                               {100, 101, true},
                               {0, 100, true},
                               {7, 7, true},
                               {101, 100, false},
                               {102, 101, false},
                               {103, 102, false}}) {
        EXPECT_EQ(Get<LoaderSkillBaseData>().IsEnableLearningSkill(of, by), may) << of << " " << by;
    }
    EXPECT_THAT(FailureWith<ClassData>({ClassRow(1, 2, 0), ClassRow(2, 3, 0)}),
                HasSubstr("row 2: an earlier row has the key 2"));
}

TEST_F(CharacterTablesTest, NormalAttacksFollowTheirChain) {
    ClassData row = ClassRow(1, 2, 0);
    // With the second bare-hand attack gone the rates no longer add up, and its id 0 is invalid.
    // Both are only reported, unlike a missing second normal attack, which ends the load at the
    // end of this test.
    row.BaseBAREHANDATTACK2ID = row.BaseBAREHANDATTACK2Rate = 0;
    tables.Set<SkillBaseData>({{11}, {12}, {13}, {14}, {16}});
    tables.Load<ClassData>({row});
    EXPECT_EQ(tables.Said(),
              "ClassData - Id:(2), 기본 맨주먹 공격의 총 확률이 잘못되었음.\n"
              "ClassData - Id:(2), BaseBAREHANDATTACK2ID:(0) 값이 유효하지 않음.\n"
              "ClassData - Id:(2), CriticalATTACK5ID:(15) 값이 유효하지 않음.");
    // A last skill outside the chain, such as 99, starts it at 11 just as 0 does. The normal
    // attack after 11 is 12, and after 12 it is 11 again.
    for (auto [last, normal, critical] :
         {std::tuple{0, 11, 15}, {99, 11, 15}, {11, 12, 14}, {12, 11, 13}, {13, 11, 11}, {15, 11, 11}}) {
        Row<NormalAttackNode> step = Get<LoaderClassData>().GetNextAttackSkillNode(2, last);
        EXPECT_EQ(std::pair(step->Normal->SkillId, step->Critical->SkillId), std::pair(normal, critical));
    }
    EXPECT_FALSE(Get<LoaderClassData>().GetNextAttackSkillNode(3, 0));
    row.BaseATTACK2ID = 0;
    EXPECT_THAT(FailureWith<ClassData>({row}), HasSubstr("row 1: the five attack skills"));
}

TEST_F(CharacterTablesTest, MainStatsFeedOthersAndDuelsHaveTheirBand) {
    tables.Set<SkillBaseData>({{11}, {12}, {13}, {14}, {15}, {16}});
    tables.Set<ClassData>({ClassRow(1, 2, 0)});
    tables.Set<StatData>({{1, "STR", eStatType::STR}, {2, "MaxHP", eStatType::MaxHP}});
    tables.Set<ClassPvpBalanceConfig>({{1, {}, {}, 1, {1, 2, 3}, 2, {1, 99}},
                                       {2, {}, {}, 1, {10, 20}, 2, {1, 99}},
                                       {3, {}, {}, 1, {21, 30}, 2, {1, 99}}});
    tables.Load<PcStatBalanceConfig>(
        {{1, 2, "STR", "MaxHP", 0.5f, 10}, {2, 2, "STR", "", 0, 0, "MaxHP", 2}, {3, 9, "STR"}, {4, 1, "Luck"}});
    EXPECT_EQ(tables.Said(),
              "PcStatBalanceConfig 유효하지 않은 클래스 존재 id:3, ApplyClassId:9\n"
              "PcStatBalanceConfig id:4: there is no stat \"Luck\"");
    const auto& balance = Get<LoaderPcStatBalanceConfig>();
    const auto& gains = balance.GetStatBalanceConfigData(2, eStatType::STR);
    // The two rows for class 2 and STR are joined, five slots each, and empty slots keep their
    // places. The 2 in the second slot of the second row is therefore at index 5 + 1.
    EXPECT_THAT(Each(gains, &PcStatOption::Value), ElementsAre(0.5f, 0, 0, 0, 0, 0, 2, 0, 0, 0));
    EXPECT_EQ(gains.at(0).Data->StatType, eStatType::MaxHP);
    EXPECT_EQ(gains.at(0).StartValue, 10);
    EXPECT_FALSE(gains.at(5).Data || balance.GetStatBalanceConfigData(8));
    // Class 9 is reported as unknown but still has an entry without stats, whereas class 8, which
    // no row names, has none.
    EXPECT_TRUE(balance.GetStatBalanceConfigData(9)->Empty());

    // Both ends of the band from 10 to 20 belong to it. Level 1 finds nothing in the first row,
    // whose band has three numbers, and level 21 finds nothing although a later row starts there.
    for (auto [level, id] : {std::pair{1, 0}, {9, 0}, {10, 2}, {20, 2}, {21, 0}}) {
        auto row = Get<LoaderClassPvpBalanceConfig>().GetPvpBalanceData(Class::Knight, level, Class::Warrior, 99);
        EXPECT_EQ(row ? row->Id : 0, id);
    }
}

TEST_F(CharacterTablesTest, NpcsHaveTheirStatsAndTheirDestinations) {
    tables.Set<StatData>({{1, "MaxHP", eStatType::MaxHP}, {2, "AllHitRate", eStatType::AllHitRate}});
    tables.Set<CharacterBase>({{.Id = 1, .CharacterBaseType = Body::PC, .CharacterStatGroupId = 4},
                               {.Id = 2, .CharacterStatGroupId = 4},
                               {.Id = 3}});
    tables.Set<CharacterNpcStat>({{.Id = 4, .AllHitRate = 6, .AddDamage = 9}});
    tables.Set<TeleportLinkData>({{900}});
    tables.Set<TeleportLinkGroupData>({{1, 9, 1, {}, 901}, {2, 9, 2, {}, 900}, {3, 4, 1, {}, 900}, {4, 4, 2, {}, 900}});
    tables.Load<NpcData>({{.Id = 10, .ActorId = 2, .TeleportLinkGroupID = 9}, {.Id = 11, .ActorId = 2}, {.Id = 12}});
    EXPECT_THAT(tables.Said(), testing::EndsWith("유효하지 않습니다. CharacterBase.Id:3, CharacterNpcStat:0"));
    const auto& stats = Get<LoaderCharacterNpcStat>();
    // Only stats that have a StatData row are listed, so AddDamage is dropped and MaxHP appears
    // with 0. Body 1 shares the stat group but is a PC and gets no list.
    EXPECT_THAT(Each(*stats.GetCharacterNpcStatList(2), &StatOption::Value), ElementsAre(6, 0));
    EXPECT_FALSE(stats.GetCharacterNpcStatList(1) || stats.GetCharacterNpcStatList(3));

    const auto& npcs = Get<LoaderNpcData>();
    // NPCs 10 and 11 use the same actor, and the first of them is found. Actor 0 finds nothing,
    // although NPC 12 has it.
    EXPECT_EQ(npcs.GetCharacterInteractionNpcData(2)->Id, 10);
    EXPECT_FALSE(npcs.GetCharacterInteractionNpcData(0));
    EXPECT_EQ(npcs.GetTeleportLinkGroupData(900)->Id, 3);
    EXPECT_EQ(npcs.GetNPCTeleportLinkData(10, 2)->Id, 900);
    // In turn: the link 901 does not exist, the group has no third place, NPC 11 has no link
    // group, and there is no NPC 99.
    for (auto [npc, order] : {std::pair{10, 1}, {10, 3}, {11, 1}, {99, 1}}) {
        EXPECT_FALSE(npcs.GetNPCTeleportLinkData(npc, order));
    }
}

TEST_F(CharacterTablesTest, LooksAreChosenByBodyAndModelsByClass) {
    tables.Include("HairFaceColorTable.json");
    tables.Set<HairColorData>({{1, 10, {"#000000"}}});
    tables.Set<UseClassData>(
        {{.UseClassId = 1, .Knight = true, .TempleKnight = true}, {.UseClassId = 6, .Knight = true, .Wizard = true}});
    tables.Load<CharacterFace>({{1, 10, 2}, {2, 10, 1}, {3, 11, 1}, {4, 10, 1}});
    const auto& faces = Get<LoaderCharacterFace>();
    // Rows 2 and 4 have the same body and number; the first is found, yet the count of 3 includes
    // both.
    EXPECT_EQ(faces.GetCharacterFaceData(10, 1)->Id, 2);
    EXPECT_FALSE(faces.GetCharacterFaceData(10, 3));
    EXPECT_EQ(faces.GetCharacterFaceMaxCount(10), 3);
    EXPECT_EQ(faces.GetCharacterFaceMaxCount(12), 0);
    EXPECT_TRUE(Get<LoaderHairFaceColorData>().GetHairColorData(10) &&
                !Get<LoaderHairFaceColorData>().GetFaceColorData(10));

    const ItemEquipModelData row{.EquipModelId = 5, .KnightModelId = 7, .ArcherModelId = 8, .WizardModelId = -1};
    // TempleKnight has no model in the row but shares a UseClassData row with Knight and so gets
    // 7. Archer is in none of those rows and gets 0 in spite of its model 8.
    for (auto [wearer, id] :
         {std::pair{Class::Knight, 7}, {Class::TempleKnight, 7}, {Class::Wizard, -1}, {Class::Archer, 0}})
        EXPECT_EQ(ClassModelID(row).GetModelID(wearer), id);
    EXPECT_THAT(FailureWith<FaceColorData>({{1, 10}, {2, 10}}),
                HasSubstr("HairFaceColorTable.json, sheet FaceColorData, row 2"));
}

}
