// The player's own stats, and the buffs that change them.

#include "client/core/item/InstanceItem.h"
#include "client/data/records/Buff.h"
#include "client/data/records/Stat.h"
#include "client/player/ZonePlayer.h"
#include "client/protocol/MyActor.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Random.h"
#include "tests/client/GameWorld.h"
#include "tests/client/data/ClassRow.h"

namespace vanta {
namespace {

using enum eStatType;
using enum eEquipActionType;

constexpr eCalculationType Percent = eCalculationType::Percent;

// One knight on level 1, with tables so small that each expected number can be worked out by hand.
class StatsTest : public GameWorld<> {
protected:
    StatsTest() {
        tables.Set<StatData>({{1, "STR", STR},
                              {2, "MaxHP", MaxHP},
                              {3, "Melee", MeleeDamage},
                              {4, "Speed", IncreaseMoveSpeedPer, {}, {}, Percent},
                              {5, "Potion", PotionRecoveryHP}});
        tables.Set<ClassData>({ClassRow(1, 11, 0)});
        // Each point of STR above 10 gives 0.5 Melee. Each point of STR, from the first one on,
        // gives 0.3 Speed, counted in ten-thousandths because Speed is a percentage.
        tables.Set<PcStatBalanceConfig>({{1, 1, "STR", "Melee", 0.5f, 10, "Speed", 0.3f}});
        // Both rows belong to the knight's stat group 3. Level 3 is left without a row, which a
        // test relies on.
        tables.Set<CharacterLevelStat>({{.Id = 1, .Level = 1, .CharacterStatGroupId = 3, .STR = 25, .MaxHP = 100},
                                        {.Id = 2, .Level = 2, .CharacterStatGroupId = 3, .STR = 27, .MaxHP = 120}});
        // The Speed values are ten-thousandths: 333 adds 0.0333 and -1001 takes off 0.1001.
        tables.Set<StatGroupData>({{1, "STR", 3, "Speed", 333}, {2, "MaxHP", 50, "Potion", 9}, {3, "Speed", -1001}});
        // Of set 1 two pieces count, of set 2 already one.
        tables.Set<ItemSetData>({{.ItemSetId = 1, .EquipGroupCount01 = 2, .ItemSetOptionStat01 = 1},
                                 {.ItemSetId = 2, .EquipGroupCount01 = 1, .ItemSetOptionStat01 = 2}});
        tables.Set<ItemData>({{.ItemId = 1, .StatGroupId = 1, .ItemSet = 1},
                              {.ItemId = 2, .StatGroupId = 3, .ItemSet = 1},
                              {.ItemId = 3, .ItemSet = 2},
                              {.ItemId = 4, .StatGroupId = 2}});
        tables.Set<SkillBuffTypeConfig>({{1, eSkillBuffType::StunDeBuff}});
        // Buffs 11 to 13 share group 7, where 12 has a higher level than 11 and 13 does not
        // overlap with the others. Buff 14 has no group and stacks.
        tables.Load<SkillBuff>({
            Buff(11, 7, 2, 1, eOverlappedType::OverlappedTrue),
            Buff(12, 7, 3, 2, eOverlappedType::OverlappedTrue),
            Buff(13, 7, 3, 3, eOverlappedType::OverlappedFalse),
            Buff(14, 0, 1, 2, eOverlappedType::OverlappedStackTrue),
            {.Id = 15, .StatGroupId = 1, .SkillBuffType = eSkillBuffType::PassiveSkill},
            {.Id = 16, .StatGroupId = 1, .SkillBuffType = eSkillBuffType::HealBuff, .RepeatCycleTime = 1},
            {.Id = 17, .SkillBuffType = eSkillBuffType::StunDeBuff, .UseApplyTimeMin = 30, .RemoveOnDeadType = true},
            {.Id = 18, .SkillBuffType = eSkillBuffType::StunDeBuff},
        });
        pc->IsMyPC = true;
        pc->CharacterData = &knight;
        status.Reset(&knight);
        status.InitializeDefault(1);
        Listen();
    }

    static SkillBuff Buff(int32_t id, int32_t group, int32_t level, int32_t stats, eOverlappedType overlapped) {
        return {.Id = id,
                .skillBuffLevel = level,
                .skillBuffGroupID = group,
                .StatGroupId = stats,
                .SkillBuffType = eSkillBuffType::Buff,
                .OverlappedType = overlapped};
    }
    // 0 takes off what is there.
    void Wear(int slot, int32_t itemId) {
        // Reads what ZonePlayer wears, so a test has to call SetPC before it uses this.
        std::shared_ptr<InstanceItem> worn = ZonePlayer::Instance().Equipment().At(slot);
        // To take something off, the worn piece is passed as the item too. An empty slot gives
        // null, and then nothing happens.
        std::shared_ptr<InstanceItem> item = itemId != 0 ? std::make_shared<InstanceItem>(itemId, 1) : worn;
        if (item) pc->EquipItem(slot, item, worn, itemId != 0 ? Equip : Unequip, false);
    }
    // Writes each event as its kind, the buff's id and its stack, as in addNew:11*2.
    void Listen() {
        buffs.OnSkillBuff.Add([](const SkillBuffInstance& buff, eOnSkillBuffType what) {
            Note(Format("{0}:{1}*{2}", what, buff.id, buff.stack));
        });
    }
    // Takes every stat in the order of the enum, so two results can be compared as a whole.
    std::vector<float> Totals() const {
        std::vector<float> totals;
        for (eStatType stat : EnumValues<eStatType>()) totals.push_back(status.GetStatValue(stat));
        return totals;
    }

    const CharacterBase knight{
        .Id = 1, .CharacterBaseType = eCharacterBaseType::PC, .Speed = 5, .CharacterStatGroupId = 3};
    // Has to be declared before status and buffs, which refer to its parts, because members are
    // built in the order of their declaration.
    Ref<ZoneCharacterPC> pc = SceneObject::Create("PC")->Add<ZoneCharacterPC>();
    CharacterStatus& status = pc->CharacterStatus;
    SkillBuffControl& buffs = pc->seControl;
};

TEST_F(StatsTest, MainStatsRaiseOthersAboveAThreshold) {
    // (25 - 10) * 0.5 = 7.5.
    EXPECT_EQ(status.GetStatValue(MeleeDamage), 7.5f);
    // Speed has no threshold: 25 * 0.3 = 7.5 ten-thousandths on top of the base speed of 5.
    EXPECT_FLOAT_EQ(status.GetMoveSpeed(), 5 * 1.00075f);
    status.InitializeDefault(2);
    EXPECT_EQ(status.GetStatValue(MeleeDamage), 8.5f);
    EXPECT_EQ(status.MaxHP(), 120);
    status.InitializeDefault(3);
    EXPECT_EQ(status.MaxHP(), 120) << "a level without a row";
    // 27 - 17 leaves exactly the threshold of 10, which gives nothing yet.
    status.StatTotal.AddStatValueTmp(STR, -17);
    EXPECT_EQ(status.GetStatValue(MeleeDamage), 0);
    // STR is 0 now, 10 below the threshold, and the bonus stays at 0 instead of becoming -5.
    status.StatTotal.AddStatValueTmp(STR, -10);
    EXPECT_EQ(status.GetStatValue(MeleeDamage), 0);
    // However large the sum, GetStat reads it as 1.
    status.StatTotal.AddStatValueTmp(IncreaseMoveSpeedPer, 2000);
    EXPECT_FLOAT_EQ(status.GetStat(IncreaseMoveSpeedPer), 1);
}

TEST_F(StatsTest, AfterAnySeriesOfBuffsTheStatsAreWhatTheyWere) {
    const std::vector<float> before = Totals();
    // The fixed seed lets a failing round be repeated.
    Random random(26);
    for (int round = 0; round < 50; ++round) {
        for (int i = 0; i < 60; ++i) {
            // Between leaves out its upper bound, so the ids are 10 to 17. Buff 10 has no row, and
            // a stack may be 0; neither may leave a trace.
            BuffPacket buff{.buffId = random.Between(10, 18), .stack = random.Below(4)};
            switch (random.Below(8)) {
                case 0:
                    // The same buff comes twice in one list, with a stacked one in between.
                    buffs.SetList({buff, {.buffId = 14, .stack = 2}, buff});
                    break;
                case 1:
                    // Changes the level's own stats while buffs are on, which must neither lose
                    // nor double what the buffs add.
                    status.InitializeDefault(random.Between(1, 3));
                    break;
                case 2:
                case 3:
                    buffs.RemoveSkillBuff(buff);
                    break;
                default:
                    buffs.AddSkillBuff(buff);
            }
        }
        // The stats before were those of level 1, so the level has to be back before they are
        // compared.
        status.InitializeDefault(1);
        if (round % 2 == 0) {
            buffs.Clear();
        } else {
            // Buffs that are not there are removed as well, which must change nothing. One call
            // has to end a buff whatever its stack.
            for (int32_t id = 11; id <= 17; ++id) buffs.RemoveSkillBuff({.buffId = id, .stack = 1});
        }
        ASSERT_TRUE(buffs.BuffList().empty());
        // Compared exactly, so not even a rounding error may be left after adding and taking away.
        ASSERT_EQ(Totals(), before) << round;
    }
}

TEST_F(StatsTest, ItemsAndTheirSetsAddToTheStatsWhileTheyAreWorn) {
    ZonePlayer::Instance().SetPC(pc, true);
    const std::vector<float> before = Totals();
    Wear(1, 1);
    EXPECT_EQ(status.GetStatValue(STR), 28);
    Wear(2, 2);
    // Item 2 has no STR of its own: 25 + 3 from item 1 + 3 from two pieces of set 1.
    EXPECT_EQ(status.GetStatValue(STR), 31) << "the second piece of its set";
    Wear(2, 2);
    EXPECT_EQ(status.GetStatValue(STR), 31) << "another one like it";
    Wear(2, 0);
    // Item 3 takes the slot of item 1. Set 2 needs a single piece and adds 50 to the 100 of the
    // level.
    Wear(1, 3);
    EXPECT_EQ(status.MaxHP(), 150) << "in place of the last piece of another set";

    Random random(26);
    // Draws slots 1 to 4 and items 0 to 4, so pieces are put on, swapped, repeated and taken off
    // in any order.
    for (int i = 0; i < 500; ++i) Wear(random.Between(1, 5), random.Below(5));
    for (int slot = 1; slot < 5; ++slot) Wear(slot, 0);
    EXPECT_EQ(Totals(), before);

    auto item = std::make_shared<InstanceItem>(4, 1);
    // Stat group 1 counts twice and 0 is skipped: 25 + 2 * 3 = 31 STR, while the item's own group
    // 2 gives the 50 MaxHP.
    item->optionStatList = {1, 0, 1};
    pc->UpdateEquipItem(nullptr, item);
    EXPECT_EQ(status.GetStatValue(STR), 31);
    EXPECT_EQ(status.MaxHP(), 150);
}

TEST_F(StatsTest, PointsGivenToAStatCountOnce) {
    ZonePlayer::Instance().SetPC(pc, true);
    PlayerInfo& info = PlayerInfo::Instance();
    // The second, equal info replaces the first: 25 + 4, not 25 + 8.
    for (int i = 0; i < 2; ++i) info.SetInfo({.bonusStr = 4});
    EXPECT_EQ(status.GetStatValue(STR), 29);
    // These 2 points come on top of the 4 from the info.
    info.SetBonusStat(STR, 2);
    EXPECT_EQ(status.GetStatValue(STR), 31);
    info.ResetBonusStat();
    EXPECT_EQ(status.GetStatValue(STR), 25);
}

TEST_F(StatsTest, ABuffIsRefreshedRefusedOrReplacesAnother) {
    struct Case {
        std::vector<int32_t> added;
        const char* told;
        float speed;
    };
    // Two stacks of 333 make 0.0666. Buff 11 is refused after 12 but gives way to it, while 13
    // stays beside 12 with 2 * -1001. The passive 15 changes stats without an event and counts
    // once, though added twice. Buff 16 is told but gives none of its stats, and 99 has no row.
    const Case cases[] = {
        {{11, 11}, "addNew:11*2 refresh:11*2", 0.0666f},
        {{12, 11}, "addNew:12*2", 0},
        {{11, 12}, "addNew:11*2 remove:11*2 addNew:12*2", 0},
        {{13, 12}, "addNew:13*2 addNew:12*2", -0.2002f},
        {{15, 15}, "", 0.0666f},
        {{16, 99}, "addNew:16*2", 0},
    };
    for (const Case& each : cases) {
        buffs.Clear();
        // Clear drops the listeners too, so they are added anew for each case.
        Listen();
        // Reading empties the notes, so the case starts with none.
        Happened();
        float before = status.GetStatValue(IncreaseMoveSpeedPer);
        for (int32_t id : each.added) buffs.AddSkillBuff({.buffId = id, .stack = 2});
        EXPECT_EQ(Happened(), each.told);
        // The STR of a buff raises Speed as well, by 0.3 ten-thousandths a point. Taking that off
        // leaves what the buff itself gives.
        float strength = (status.GetStatValue(STR) - 25) * 0.00003f;
        EXPECT_NEAR(status.GetStatValue(IncreaseMoveSpeedPer) - before - strength, each.speed, 1e-6f) << each.told;
    }
}

TEST_F(StatsTest, HealthFollowsAMaximumThatHasFallenForGood) {
    buffs.AddSkillBuff({.buffId = 14});
    status.SetHP(150);
    buffs.AddSkillBuff({.buffId = 14, .stack = 2});
    EXPECT_EQ(status.HP(), 150);
    buffs.SetList({{.buffId = 12}});
    EXPECT_EQ(status.HP(), 150) << "the same maximum from another buff";
    // The maximum rises to 120 + 50 = 170, and health does not rise with it.
    status.InitializeDefault(2);
    EXPECT_EQ(status.HP(), 150);
    // Now the maximum falls from 170 to 120, below the health of 150, which is cut to fit.
    buffs.RemoveSkillBuff({.buffId = 12});
    EXPECT_EQ(status.HP(), 120);
    status.SetHP(130);
    // Buff 11 does not touch the maximum, so health above it is left alone; only a falling maximum
    // cuts it.
    buffs.AddSkillBuff({.buffId = 11});
    EXPECT_EQ(status.HP(), 130) << "the server knows better";
}

TEST_F(StatsTest, AnyMaximumThatTheServerSendsCounts) {
    CharacterStatus wolf;
    // INT32_MAX has no exact float, and the step up from INT32_MIN is wider than an int32_t, yet
    // each value must come back unchanged.
    for (int32_t maximum : {INT32_MIN, INT32_MAX, 100}) {
        wolf.SetMaxHP(maximum);
        EXPECT_EQ(wolf.MaxHP(), maximum);
    }
}

TEST_F(StatsTest, BuffsForbidAndLastByTheRealClock) {
    buffs.AddSkillBuff({.buffId = 17, .casterZid = 5});
    buffs.AddSkillBuff({.buffId = 11, .remainApplyTime = 2});
    EXPECT_TRUE(buffs.IsRestriction(eBuffConfig::Move));
    EXPECT_FALSE(buffs.IsRestriction(eBuffConfig::CameraOff));
    EXPECT_EQ(buffs.GetSkillBuffByGroupId(7)->id, 11);
    // Group 0 means no group, so it finds nothing.
    EXPECT_FALSE(buffs.GetSkillBuffByGroupId(0));
    // This total is in the table's ten-thousandths, not the fraction that GetStatValue gives.
    EXPECT_EQ(buffs.GetTotalBuffStat(IncreaseMoveSpeedPer), 333);
    run.Run(3);
    EXPECT_NEAR(buffs.GetSkillBuff(17)->RemainTime(), 27, 0.1);
    // 2 - 3 seconds would be -1, but the time left stops at 0 and the buff is still listed.
    EXPECT_EQ(buffs.GetSkillBuff(11)->RemainTime(), 0) << "but the server has not ended it";
    // Once this has been called, the loop takes off the buff whose time is over.
    buffs.UpdateRoutine();
    run.Run(0.3);
    EXPECT_FALSE(buffs.GetSkillBuff(11));
    // Buff 17 is marked RemoveOnDeadType, and the ban on moving ends with it.
    buffs.RemoveDeadStateType();
    EXPECT_FALSE(buffs.IsRestriction(eBuffConfig::Move));
}

TEST_F(StatsTest, AStunLastsAsLongAsOneOfItsBuffs) {
    buffs.AddSkillBuff({.buffId = 17});
    EXPECT_NEAR(status.GetTime(UpdatableAbnType::Stun), 30, 0.1) << "as long as the table says";
    buffs.AddSkillBuff({.buffId = 18, .remainApplyTime = 10});
    buffs.RemoveSkillBuff({.buffId = 17});
    // Buff 18 still holds the stun when 17 goes; only the last one to leave ends it.
    EXPECT_GE(status.GetTime(UpdatableAbnType::Stun), 10) << "until the servers end the other one, too";
    buffs.RemoveSkillBuff({.buffId = 18});
    EXPECT_EQ(status.GetTime(UpdatableAbnType::Stun), 0);
}

TEST_F(StatsTest, AShorterAbnormalStateDoesNotCutALongerOne) {
    using enum UpdatableAbnType;
    status.SetUpdatableAbnTime(Stun, 5);
    status.SetUpdatableAbnTime(Stun, 2);
    EXPECT_NEAR(status.GetTime(Stun), 5, 1e-3);
    EXPECT_EQ(status.GetTime(Sleep), 0);
    // A negative time ends the state at once, where a shorter one is ignored.
    status.SetUpdatableAbnTime(Stun, -1);
    EXPECT_EQ(status.GetTime(Stun), 0);
}

}
}
