/*
 * Pins the rules that the game derives from its tables and from plain numbers: limits and
 * constants, reset times, sums of dates, kinds of buffs and items, action speed, flags and
 * colours. The first two tests load tables through the fixture, because the constants, the limits
 * and the clock are shared by the whole process; what one of them changes there lasts until it is
 * set back or loaded anew. The others call free functions with rows made on the spot and need no
 * tables.
 */
#include "client/data/VantaCommon.h"
#include "client/data/VantaConst.h"
#include "client/data/VantaReadOnly.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/records/Buff.h"
#include "client/data/records/Character.h"
#include "client/data/records/Social.h"
#include "engine/base/Clock.h"
#include "tests/client/data/TableTest.h"

namespace vanta {

using namespace VantaCommon;
using RulesTest = TableTest;

TEST_F(RulesTest, ConstantsAnswerByNameAndMakeTheWeightGrades) {
    // Of the three weight grades just the first comes about: the second has no Deburf row, and the
    // third has both rows but no values in them.
    tables.Load<ConstantConfig>({{1, "InventoryWeightPenalty1", 50, 79},
                                 {2, "InventoryWeightPenaltyDeburf1", 901},
                                 {3, "InventoryWeightPenalty2", 80, 99},
                                 {4, "InventoryWeightPenalty3"},
                                 {5, "InventoryWeightPenaltyDeburf3"},
                                 {6, "RainRandomGap", 10, 10},
                                 {7, "RainMaintainTime", 11, 10},
                                 {8, "SandRandomGap", 1},
                                 {9, "CharacterCashSlot", 6, 3}});
    // Equal values already break the rule, so 10 and 10 are reported while 11 and 10 pass.
    // SandRandomGap passes with 1 over the default 0, but its partner row is missing. Lines about
    // other constants may follow, hence StartsWith.
    EXPECT_THAT(tables.Said(),
                testing::StartsWith("RainRandomGap, it must be value1 > value2\nSandMaintainTime, not exist\n"));
    const auto& constants = Get<LoaderConstantConfig>();
    EXPECT_EQ(constants.GetMaxWeightLevel(), 1);
    EXPECT_EQ(constants.GetWeightData(1)->maxWeight, 79);
    EXPECT_EQ(constants.GetWeightData(1)->passiveSkillId, 901);
    EXPECT_FALSE(constants.GetWeightData(0) || constants.GetWeightData(2));
    EXPECT_EQ(constants.GetDefaultCharacterSlotCount(), 3);
    // Index 0 answers with Value1 and -1 with Value2. Names must match in case, and an unknown one
    // throws.
    EXPECT_EQ(VantaConst::GetConstaintConfig("CharacterCashSlot", 0), 6);
    EXPECT_EQ(VantaConst::GetConstaintConfig("CharacterCashSlot", -1), 3);
    EXPECT_THROW(VantaConst::GetConstaintConfig("charactercashslot", 0), DataError);

    // Asked for twice, the missing row answers 0 both times but is logged once. The log was
    // emptied by Said above, so this line must stand alone in it.
    EXPECT_EQ(constants.GetPunitiveAlertTimeMin(2) + constants.GetPunitiveAlertTimeMin(2), 0);
    EXPECT_EQ(tables.Said(), "ConstantConfig has no row PunitiveAlertTime2");
}

TEST_F(RulesTest, LimitsFollowEveryLoadAndCheatsMoveTheClock) {
    tables.Set<ConstantConfig>({{1, "MaxFriendRegist", 50}, {2, "MaxSendFriendRequest", 20}});
    // Fractions are cut toward zero, 2.9 to 2 and -2.9 to -2, and 1e30, which no int can hold,
    // becomes 0.
    tables.Set<ChatPolicyData>(
        {{1, "ChatBlockCondition", 2.9f, -2.9f}, {2, "MaxBlockUser", 1e30f}, {3, "ChatBlockTime", 60}});
    tables.Load<MailData>({{.MainType = eMailType::User, .HoldingTime = 7}});
    // A limit whose row is missing is reported and becomes 0, as the list below shows for
    // MAX_RECEIVE_FRIEND_COUNT and SYSTEM_MAIL_HOLDING_TIME.
    EXPECT_THAT(tables.Said(),
                testing::EndsWith("ConstantConfig has no row MaxReceiveFriendRequest\nMailData has no row System"));
    VantaReadOnly& limits = VantaReadOnly::Instance();
    EXPECT_EQ(Join(limits.ToStringList(), " "),
              "MAX_FRIEND_COUNT:50 MAX_RECEIVE_FRIEND_COUNT:0 MAX_SEND_FRIEND_COUNT:20 MAX_BLOCKED_CHAT_COUNT:0 "
              "MAX_REPEAT_CHAT_COUNT:2 MAX_REPEAT_CHAT_TIME:-2 USER_CHATBLOCK_TIME:60 USER_MAIL_HOLDING_TIME:7 "
              "SYSTEM_MAIL_HOLDING_TIME:0 CHEAT_DATE_ADD_DAY:0 CHEAT_DATE_ADD_HOUR:0 CHEAT_DATE_ADD_MINUTE:0 "
              "ZONE_ELAPSED_TIME_MS:0 STAT_REGEN_TIME:5");
    EXPECT_FALSE(limits.Set("MAX_ENEMY_COUNT", 1) || limits.Reset("MAX_ENEMY_COUNT"));
    EXPECT_TRUE(limits.Set("MAX_FRIEND_COUNT", 1) && limits.Set("CHEAT_DATE_ADD_DAY", 1) &&
                limits.Set("CHEAT_DATE_ADD_MINUTE", -1));
    // Reset goes back to the value from the table, 50, and not to zero.
    EXPECT_TRUE(limits.Reset("MAX_FRIEND_COUNT"));
    EXPECT_EQ(limits.MAX_FRIEND_COUNT, 50);

    // The clock stands 100 seconds after the start of 2000. The cheats add a day and take a
    // minute, which gives 00:00:40 on the next day.
    Clock::UseSteppedTime(DateTime(2000, 1, 1, 0, 1, 40).Ticks());
    EXPECT_EQ(GetDateTime(), DateTime(2000, 1, 2, 0, 0, 40));
    // With RemoveTimeOut the 130 is a moment: less the 100 seconds that have passed, 30 remain.
    // The cheated day does not enter here. Without that type the 130 comes back unchanged.
    EXPECT_EQ(GetRemainApplyTime({.RemoveOnLogoutType = eRemoveOnLogoutType::RemoveTimeOut}, 130), 30);
    EXPECT_EQ(GetRemainApplyTime({}, 130), 130);
    // The clock outlives this test, so it has to run again for those that follow.
    Clock::UseRunningTime();
    // Loading anew drops the cheats, and the offset is zero again.
    tables.Load();
    EXPECT_EQ(GetTimeSpan(), TimeSpan());
}

TEST(Rules, ResetsFallOnTheHourOfTheCaller) {
    // A Monday.
    const DateTime reset(2024, 1, 1, 5), before = reset - TimeSpan(1);
    // Weekdays count from Sunday as 0, so the reset after Monday the 1st falls on the 7th. An hour
    // below zero counts as midnight: -3 leads to the 2nd at 00:00.
    const std::pair<DateTime, DateTime> cases[] = {
        {GetLastDailyResetTime(reset, 5), reset},
        {GetLastDailyResetTime(before, 5), {2023, 12, 31, 5}},
        {GetNextDailyResetTime(before, -3), {2024, 1, 2}},
        {GetLastWeeklyResetTime(reset, 1, 5), reset},
        {GetLastWeeklyResetTime(before, 1, 5), {2023, 12, 25, 5}},
        {GetNextWeeklyResetTime(reset, 0, 5), {2024, 1, 7, 5}},
        {GetLastMonthlyResetTime(before, 5), {2023, 12, 1, 5}},
        {GetNextMonthlyResetTime(reset, 5), {2024, 2, 1, 5}},
    };
    for (auto [found, expected] : cases) EXPECT_EQ(Format("{0}", found), Format("{0}", expected));
    // Unlike a negative hour, one beyond 23 is refused.
    EXPECT_THROW(GetLastDailyResetTime(reset, 24), std::out_of_range);
}

TEST(Rules, NoDateOfATableIsBeyondTheCalendar) {
    const DateTime start(2024, 2, 28), last = DateTime::Max(), unset;
    struct Case {
        DateTime start;
        int64_t days;
        DateTime end;
    };
    // 2024 is a leap year, so two days after 28 February is 1 March. Results beyond either end
    // stop at that end. An unset date stays unset when 30 days are added, but 9,999,999 days lead
    // even from there to the last date.
    for (const Case& c : {Case{start, 2, {2024, 3, 1}}, Case{start, -28, {2024, 1, 31}}, Case{start, 9'999'999, last},
                          Case{start, INT32_MAX, last}, Case{last, 1, last}, Case{start, INT64_MIN, unset},
                          Case{unset, 30, unset}, Case{unset, 9'999'999, last}}) {
        EXPECT_EQ(AddDays(c.start, c.days), c.end) << Format("{0} and {1} days", c.start, c.days);
    }
    EXPECT_EQ(AddTime(last, TimeSpan(INT64_MAX)), last);
    for (eUpdateCycle cycle : {eUpdateCycle::Daily, eUpdateCycle::Weekly, eUpdateCycle::Monthly}) {
        // The next reset after the last date does not exist; the date stays put for all three
        // cycles.
        EXPECT_EQ(GetPurchaseResetTime(last, cycle), last) << EnumName(cycle);
    }
}

TEST(Rules, BuffTypesFallIntoTheirKinds) {
    // Tries the numbers 0 to 999 with rows that have nothing but their type. The lambda passed on
    // must be a plain function, as no state can travel with it.
    auto those = [](bool (*is)(const SkillBuff&)) {
        std::vector<int> types;
        for (int type = 0; type < 1000; ++type) {
            if (is({.SkillBuffType = eSkillBuffType{type}})) types.push_back(type);
        }
        return types;
    };
    EXPECT_THAT(those(IsBuff), ElementsAre(1, 4, 112, 113, 114, 115, 116, 117, 118, 119, 901));
    // The kinds overlap: 118 is a buff and a debuff at once, while 3 and 5 are neither and appear
    // among the passive ones below.
    EXPECT_THAT(those(IsDeBuff),
                ElementsAre(2, 100, 101, 102, 103, 104, 105, 106, 107, 108, 109, 110, 111, 118, 120, 121, 902, 903));
    EXPECT_THAT(those(IsNotSaveBuff), ElementsAre(2, 3, 4, 5, 902, 903));
    EXPECT_THAT(those(IsPassiveSkillBuff), ElementsAre(3, 5, 902, 903));
    // With UseApplyTimeMin set, a row of type Debuff is one to save.
    EXPECT_FALSE(IsNotSaveBuff({.SkillBuffType = eSkillBuffType::Debuff, .UseApplyTimeMin = 1}));
}

TEST(Rules, ItemTypesFallIntoTheirKinds) {
    std::string currencies, scrolls;
    for (int number = 10000; number < 10040; ++number) {
        eItemType type{number};
        // Types that belong to nobody and cannot be used are left out. Of the others, a minus
        // marks those that cannot be used and a star those that reset daily, so 10011 reads
        // 11Character-.
        if (GetCurrencyBelongType(type) == eCurrencyBelongType::None && !IsUseableCurrencyType(type)) continue;
        currencies += Format("{0}{1}{2}{3} ", number % 100, GetCurrencyBelongType(type),
                             IsUseableCurrencyType(type) ? "" : "-", IsDailyResetCurrencyType(type) ? "*" : "");
    }
    EXPECT_EQ(currencies,
              "1User 2User 7User 9Character 11Character- 12Guild- 14Character 23User* 24Character* 25User* 26User* "
              "31Character 32Character ");
    // The tens alone do not decide: 60081 is a NormalEnchant, 60085 is None.
    for (int number : {60071, 60081, 60092, 60103, 60085, 60134, 60141}) {
        scrolls += Format("{0} ", GetScrollEnchantType(eItemType{number}));
    }
    EXPECT_EQ(scrolls, "None NormalEnchant DoomedEnchant BlessEnchant None ArtisanEnchant None ");
    EXPECT_TRUE(IsTwoHandWeapon(eItemType{23000}) && !IsTwoHandWeapon(eItemType{23001}));
    EXPECT_TRUE(IsCurrencyType(eItemType{20000}) && !IsCurrencyType(eItemType{9999}));
}

TEST(Rules, AWeaponChoosesTheScriptAndSpeedShortensTheAction) {
    using Class = eCharacterClass;
    const std::tuple<Class, eItemType, const char*> cases[] = {
        {Class::Wizard, eItemType::None, "other"}, {Class::ElementalMaster, eItemType::Staff, "own"},
        {Class::Wizard, eItemType::Wand, "other"}, {Class::Knight, eItemType::None, "own"},
        {Class::Monster, eItemType::Bow, "own"},
    };
    // With these two scripts the wizard gets ActionScriptEx, with a wand as with no weapon; the
    // other classes keep ActionScript.
    for (auto [characterClass, weapon, script] : cases) {
        CharacterBase body{.CharacterClass = characterClass, .ActionScript = "own", .ActionScriptEx = "other"};
        EXPECT_EQ(GetActionScriptName(body, weapon), script);
    }

    using enum ActionAddSpeedRateType;
    EXPECT_EQ(GetActionRate({2, 1.5f, 0.5f, AASR_ATTACK}, 1), 3);
    // A divisor that would be zero or less is held at 0.01, so 0.5 becomes about 50 and not
    // infinity.
    EXPECT_EQ(GetActionRate({1, 0.5f, 1, AASR_CASTING}, 0), 0.5f / 0.01f);
    // The numbers that give 3 for an attack give 1 for AASR_MOVES, and so does a first value of 0
    // below.
    EXPECT_EQ(GetActionRate({2, 1.5f, 0.5f, AASR_MOVES}, 1), 1);
    EXPECT_EQ(GetActionRate({0, 1.5f, 0.5f, AASR_ATTACK}, 1), 1);
}

TEST(Rules, FlagsWrapAndColoursAreHexadecimal) {
    // The flag is 1 shifted by the class less one, modulo 64: 65 shifts by 64, which is 0, and
    // class 0 by -1, which is 63, the sign bit.
    EXPECT_EQ(GetClassTypeBitFlag(65), 1);
    EXPECT_EQ(GetClassTypeBitFlag(0), INT64_MIN);
    EXPECT_EQ(hexToColor("#FF000080").ToText(), "FF000080");
    // After 0x come seven digits: six make the colour, and the single seventh is no full alpha,
    // which therefore stays FF.
    EXPECT_EQ(hexToColor("0x00ff007").ToText(), "00FF00FF");
    // One text is too short; the other has six characters, but not all are hexadecimal digits.
    for (const char* text : {"12345", "orange"}) EXPECT_THROW(hexToColor(text), DataError);
}

}
