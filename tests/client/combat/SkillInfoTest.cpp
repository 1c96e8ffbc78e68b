/*
 * Tests which skills count as learned, cooling down, affordable, slotted or reserved. The tests
 * hand the one SkillInfoManager a list of skills as the server would, then read the SkillInfo
 * objects it keeps or the events it raises. Changed table rows are followed by a new SetSkillInfo,
 * and time moves only when a test steps it.
 */
#include <utility>

#include "client/combat/SkillInfoManager.h"
#include "client/platform/options/VantaOptions.h"
#include "client/ui/UINeighbours.h"
#include "demo/tools/QuietNeighbours.h"
#include "tests/client/CharacterWorld.h"
#include "tests/client/features/quickslots/AutoSlots.h"

namespace vanta {
namespace {

constexpr int32_t BareHand = 1001;
constexpr int32_t Blow = 1003;
constexpr int32_t ShieldBash = 1011;
constexpr int32_t Whirl = 1012;
constexpr int32_t Charge = 1013;
constexpr int32_t Guard = 1014;

constexpr int32_t Potion = 201;

// Two potions and nothing else: a price of two can be paid, a price of three cannot.
struct FewPotions : QuietInventory {
    int64_t GetItemStackCount(int itemId) override { return itemId == Potion ? 2 : 0; }
};

class SkillInfoTest : public CharacterWorld {
protected:
    // Charge is left out, as one test needs a skill that has not been learned.
    SkillInfoTest() { skills.SetSkillInfo({{BareHand, 1}, {Blow, 1}, {ShieldBash, 1}, {Whirl, 1}, {Guard, 1}}); }

    // Dereferences whatever the manager finds, so ask only for skills in the latest list.
    SkillInfo& Of(int32_t skillId) { return *skills.GetPlayerSkill(skillId); }
    // Adds columns to a skill's row, or changes them.
    void Change(int32_t skillId, std::string_view columns) {
        std::string id = Format("\"SkillId\": {0},", skillId);
        // The new columns go right behind the id: "SkillId": 1012, becomes "SkillId": 1012,
        // "ReuseGroupId": 7, and the rest of the row follows.
        ChangeTable("SkillBaseData", id, Format("{0} {1},", id, columns));
        // Replaces the whole list of learned skills. When Whirl itself is changed it stands here
        // twice, which counts once.
        skills.SetSkillInfo({{skillId, 1}, {Whirl, 1}, {Charge, 1}});
    }
    static std::vector<int32_t> Ids(const std::vector<SkillInfo*>& list) {
        std::vector<int32_t> ids;
        for (const SkillInfo* skill : list) ids.push_back(skill->SkillBaseId());
        return ids;
    }

    SkillInfoManager& skills = SkillInfoManager::Instance();
};

TEST_F(SkillInfoTest, TheServerTellsWhichCoolDownAndForHowLong) {
    // The second Whirl and the unknown 999 are left out of the list. The repeat does not wipe the
    // 3.5 seconds either: Whirl still cools at 3.4 and is ready at 3.6.
    skills.SetSkillInfo({SkillPacket::MakeSkillData(Whirl, 1, 3.5), {Guard, 1}, {Whirl, 1}, {999, 1}});
    EXPECT_THAT(Ids(skills.GetLearnedSkill()), testing::ElementsAre(Whirl, Guard));
    EXPECT_EQ(Of(Whirl).CoolTime(), 10);
    run.Step(3.4);
    EXPECT_TRUE(Of(Whirl).IsCoolTime());
    run.Step(0.2);
    EXPECT_FALSE(Of(Whirl).IsCoolTime() || Of(Guard).IsCoolTime());

    skills.UseSkill(Whirl);
    // The new rate counts from the next use on, when 10 seconds become 5.
    skills.RefreshCoolTime(0.5f);
    EXPECT_NEAR(Of(Whirl).RemainCoolTime(), 10, 0.01) << "what runs keeps its end";
    skills.UseSkill(Whirl);
    EXPECT_NEAR(Of(Whirl).RemainCoolTime(), 5, 0.01);
}

TEST_F(SkillInfoTest, AGroupCoolsDownWithTheSkillThatWasUsed) {
    Change(Whirl, "\"ReuseGroupId\": 7");
    Change(ShieldBash, "\"ReuseGroupId\": 7");
    skills.EventOnSkillUse.Add([](int32_t skillId) { Note(Format("{0}", skillId)); });
    skills.UseSkill(ShieldBash);
    EXPECT_EQ(Happened(), "1011 1012");
    // Whirl waits 8 seconds although its own time is 10, because the group takes over the time of
    // the skill that was used. Charge is learned too, but has no part in group 7.
    EXPECT_NEAR(Of(Whirl).RemainCoolTime(), 8, 0.01);
    EXPECT_EQ(Of(Charge).RemainCoolTime(), 0);
}

TEST_F(SkillInfoTest, ManaAndItemsHaveToSuffice) {
    GameInventory::Replaced<FewPotions> bag;
    CharacterStatus status;
    auto isAffordable = [&](int32_t mp) {
        status.SetMP(mp);
        return Of(ShieldBash).CheckSkillAvailable(status, false, false);
    };
    Change(ShieldBash, "\"UseSkillitemID\": 7");
    run.Step(0.1);
    EXPECT_TRUE(isAffordable(6));
    EXPECT_FALSE(isAffordable(5));
    // Fractions of what is saved do not count: 15% of 6 are none.
    status.SetForceValue(eStatType::DecreaseSpendMPPer, 0.15f);
    EXPECT_FALSE(isAffordable(5));
    // 40% of 6 are 2.4, of which 2 count, so the price falls to 4.
    status.SetForceValue(eStatType::DecreaseSpendMPPer, 0.4f);
    EXPECT_TRUE(isAffordable(4));

    // With 100 mana the items alone decide.
    for (auto [count, suffices] : {std::pair(2, true), std::pair(3, false)}) {
        Write("Assets/ResourceBundles/Data/GameData/UseSkillitem.json",
              Format("{{\"UseSkillitem\": [{{\"UseSkillitemID\": 7, \"UseSkillitemID_01\": {0}, "
                     "\"UseSkillitemID_01_01_value\": {1}}}]}}",
                     Potion, count));
        // Swaps the name for itself, so the table keeps the text written above.
        ChangeTable("UseSkillitem", "UseSkillitem", "UseSkillitem");
        skills.SetSkillInfo({{ShieldBash, 1}});
        run.Step(0.1);
        EXPECT_EQ(isAffordable(100), suffices) << count;
    }
}

TEST_F(SkillInfoTest, WhatIsUsedByItselfLeavesThePlayerSomeMana) {
    Setting_ControlOptions& options = VantaOptions::control;
    // The options are shared by the whole program, so the old rate is kept and put back at the
    // end. A failed EXPECT does not leave the test, so that line is still reached.
    int32_t usualRate = std::exchange(options.AutoMPCheckRate, 30);
    CharacterStatus status;
    status.StatTotal.AddStatValueTmp(eStatType::MaxMP, 1000);
    run.Step(0.1);
    auto isUsed = [&](int32_t skillId, int32_t mp, bool isAuto) {
        status.SetMP(mp);
        return Of(skillId).CheckSkillAvailable(status, isAuto, false);
    };
    // 30% of 1000 are 300 that have to stay, and Whirl takes 8, which makes 308 the least that
    // will do.
    EXPECT_TRUE(isUsed(Whirl, 308, true));
    EXPECT_FALSE(isUsed(Whirl, 307, true));
    // A skill used by hand may go below the reserve, and so may a buff like Guard as long as
    // UseAutoMPCheckBuff is on.
    EXPECT_TRUE(isUsed(Whirl, 307, false) && isUsed(Guard, 307, true));
    options.UseAutoMPCheckBuff = false;
    EXPECT_FALSE(isUsed(Guard, 307, true));
    options.UseAutoMPCheckBuff = true;
    options.AutoMPCheckRate = usualRate;
}

TEST_F(SkillInfoTest, WhatIsUsedByItselfHasAnOrderAndEndsWithTheNormalAttack) {
    skills.SetNormalAttackSkill(false);
    EXPECT_THAT(Ids(skills.GetSlottedSkill()), testing::ElementsAre(Blow));
    FillAutoSlots(eQuickSlotEntityType::Skill, {Guard, ShieldBash});
    // The skills keep the order of their slots, and the normal attack comes last without having a
    // slot.
    EXPECT_THAT(Ids(skills.GetSlottedSkill()), testing::ElementsAre(Guard, ShieldBash, Blow));
    EXPECT_THAT(Ids(skills.GetBuffSlottedSkill()), testing::ElementsAre(Guard));

    skills.SetNormalAttackSkill(true);
    // Forgetting a skill is enough to take it out of both lists; the test does not touch its slot.
    EXPECT_TRUE(skills.DeleteSkill(Guard, false));
    EXPECT_THAT(Ids(skills.GetSlottedSkill()), testing::ElementsAre(ShieldBash, BareHand));
    EXPECT_TRUE(skills.GetBuffSlottedSkill().empty());
}

TEST_F(SkillInfoTest, ASkillIsReservedReadyAndStartedInTurn) {
    auto note = [](std::string what) { return [what](int32_t skillId) { Note(Format("{0}{1}", what, skillId)); }; };
    skills.EventOnSkillReserve.Add(note("reserve"));
    skills.EventOnSkillReserveClear.Add(note("drop"));
    skills.EventOnSkillReady.Add(note("ready"));
    skills.EventOnSkillReadyClear.Add(note("unready"));
    skills.EventOnSkillStart.Add(note("start"));

    EXPECT_FALSE(skills.SetReserveSkill(Charge)) << "it has not been learned";
    EXPECT_TRUE(skills.SetReserveSkill(Whirl));
    // Only the reserved skill can become ready, and only a ready one can start, so all three are
    // refused.
    EXPECT_FALSE(skills.SetSkillReady(Guard) || skills.SetSkillReady(Blow) || skills.SetSkillStart(Whirl));
    // There is room for one reservation: taking Guard first drops Whirl.
    EXPECT_TRUE(skills.SetReserveSkill(Guard) && skills.SetSkillReady(Guard));
    EXPECT_FALSE(skills.SetSkillStart(Whirl));
    EXPECT_TRUE(skills.SetSkillStart(Guard));
    // A start clears the reservation and the ready state before it is told, so a listener to the
    // start finds neither.
    EXPECT_EQ(Happened(), "reserve1012 drop1012 reserve1014 ready1014 drop1014 unready1014 start1014");
    EXPECT_EQ(skills.reservedSkillID + skills.readySkillID, 0);
}

}
}
