/*
 * Decides questions about items, stats, buffs, reset dates, prices and text from the values passed
 * in, from stat rows and from the clock. Many checks compare enum values as numbers, so they
 * depend on the order of the enumerators. Weekly reset times build on the daily ones, and each
 * next reset on the last one. Nothing is stored between calls.
 */
#include "client/data/VantaCommon.h"

#include <algorithm>
#include <cmath>

#include "client/data/DataManager.h"
#include "client/data/VantaConst.h"
#include "client/data/VantaReadOnly.h"
#include "client/data/loaders/character/LoaderStatData.h"
#include "client/data/records/Buff.h"
#include "client/data/records/Character.h"
#include "client/data/records/Item.h"
#include "client/data/records/Skill.h"
#include "engine/base/DataError.h"
#include "engine/base/Lists.h"
#include "engine/base/Unicode.h"

namespace vanta::VantaCommon {
namespace {

template <class T>
bool IsAnyOf(T value, std::initializer_list<T> values) {
    return Contains(values, value);
}

// Both ends are included. For an enum this takes in whatever is numbered between them, so a new
// enumerator placed there changes the answer of the callers.
template <class T>
bool IsBetween(T value, T first, T last) {
    return value >= first && value <= last;
}

bool IsAsciiLetterOrDigit(char16_t unit) {
    return IsBetween<char16_t>(unit, '0', '9') || IsBetween<char16_t>(unit, 'a', 'z') ||
           IsBetween<char16_t>(unit, 'A', 'Z');
}

// Both classes of a pair share a weapon. None means that the class has no weapon of its own, which
// GetActionScriptName treats as a case apart.
eItemType OwnWeaponOf(eCharacterClass characterClass) {
    using enum eCharacterClass;
    if (IsAnyOf(characterClass, {Knight, TempleKnight})) return eItemType::OneHandSword;
    if (IsAnyOf(characterClass, {Warrior, DarkSlayer})) return eItemType::TwoHandSword;
    if (IsAnyOf(characterClass, {Assassin, ShadowWalker})) return eItemType::Dagger;
    if (IsAnyOf(characterClass, {Archer, NightHunter})) return eItemType::Bow;
    if (IsAnyOf(characterClass, {Cleric, HighPriest})) return eItemType::Wand;
    if (IsAnyOf(characterClass, {Wizard, ElementalMaster})) return eItemType::Staff;
    return eItemType::None;
}

}

bool IsTwoHandWeapon(eItemType type) {
    return IsBetween(type, eItemType::TwoHandWeaponMin, eItemType::TwoHandWeaponMax);
}

bool IsShield(eItemType type) {
    return type == eItemType::Shield;
}

bool IsGuarder(eItemType type) {
    return type == eItemType::Guarder;
}

eScrollEnchantType GetScrollEnchantType(eItemType scrollItemType) {
    using enum eScrollEnchantType;
    // The last digit means something only within this range; other item types have one too and
    // must be turned away first.
    if (!IsBetween(scrollItemType, eItemType::WeaponNormalEnchantScroll, eItemType::CrossLinkArtisanEnchantScroll)) {
        return None;
    }
    // Digit 1 is the normal scroll and 2 the doomed one, while the enum numbers them the other way
    // round, so the digit cannot simply be cast. Digits 0 and 5 to 9 give None.
    constexpr eScrollEnchantType ByLastDigit[10] = {None, NormalEnchant, DoomedEnchant, BlessEnchant, ArtisanEnchant};
    return ByLastDigit[static_cast<int>(scrollItemType) % 10];
}

bool IsSuitableEnchantScroll(const ItemData& equipment, eItemType scrollItemType) {
    if (GetScrollEnchantType(scrollItemType) == eScrollEnchantType::None) return false;
    // Those of one kind share all digits but the last.
    int kind = static_cast<int>(scrollItemType) / 10;
    // The normal scroll serves as a sample of its kind: dividing by 10 drops the last digit, so
    // blessed and artisan scrolls of that kind pass as well.
    auto isFor = [kind](eItemType normalScroll) { return kind == static_cast<int>(normalScroll) / 10; };
    using enum eItemType;
    switch (equipment.ItemCategory) {
        case eItemCategory::Weapon:
            return isFor(WeaponNormalEnchantScroll);
        case eItemCategory::Defense:
            return isFor(ArmorNormalEnchantScroll);
        case eItemCategory::Accessory:
            // Accessories do not share one kind of scroll, so the item type decides below.
            break;
        default:
            return false;
    }
    switch (equipment.ItemType) {
        case Earring:
        case Ring:
        case Necklace:
        case Belt:
            return isFor(AccessoryNormalEnchantScroll);
        case Bracelet:
            return isFor(BraceletNormalEnchantScroll);
        case SpiralCore:
            return isFor(SpiralCoreNormalEnchantScroll);
        case CrossLink:
            return isFor(CrossLinkNormalEnchantScroll);
        default:
            return false;
    }
}

bool IsEquipItemLR(eEquipSlotType equipSlot) {
    return IsAnyOf(equipSlot, {eEquipSlotType::Earring, eEquipSlotType::Ring, eEquipSlotType::Bracelet});
}

bool IsEquipment(eItemCategory category) {
    using enum eItemCategory;
    return category == Weapon || category == Defense || category == Accessory;
}

bool IsCurrencyType(eItemType type) {
    return IsBetween(type, eItemType::CurrencyMin, eItemType::CurrencyMax);
}

bool IsUseableCurrencyType(eItemType type) {
    // Experience has an owner but cannot be spent. A type without an owner fails even if
    // IsCurrencyType accepts it.
    return GetCurrencyBelongType(type) != eCurrencyBelongType::None &&
           !IsAnyOf(type, {eItemType::Exp, eItemType::GuildExp});
}

// Owners are listed one by one, so a currency that is missing here belongs to None and is not
// useable either.
eCurrencyBelongType GetCurrencyBelongType(eItemType type) {
    using enum eItemType;
    if (IsAnyOf(type, {Gold, Dia, Mileage, DailyMailCount, DailyFriendSummonCount, DailyGuildMailCount})) {
        return eCurrencyBelongType::User;
    }
    if (IsAnyOf(type,
                {NurturePoint, Exp, RestoreExpPoint, GuildLeavePenaltyRemoveCount, RarePetMixPoint, EpicPetMixPoint})) {
        return eCurrencyBelongType::Character;
    }
    return type == GuildExp ? eCurrencyBelongType::Guild : eCurrencyBelongType::None;
}

bool IsDailyResetCurrencyType(eItemType type) {
    return IsBetween(type, eItemType::DailyMailCount, eItemType::DailyGuildMailCount);
}

bool IsPcStatBalance(eStatType moduleType) {
    return IsBetween(moduleType, eStatType::STR, eStatType::FOC);
}

bool IsStatInstanceHpMp(eStatType moduleType) {
    return IsBetween(moduleType, eStatType::PotionRecoveryHP, eStatType::IncreaseHPPer);
}

// Without a row both this and IsCalculationAs_Sum are false, so neither may be used as the
// opposite of the other.
bool IsCalculationAs_Per(Row<StatData> statData) {
    return statData && statData->CalculationType == eCalculationType::Percent;
}

bool IsCalculationAs_Sum(Row<StatData> statData) {
    return statData && statData->CalculationType == eCalculationType::Sum;
}

bool IsCalculationAs_Per(eStatType statType) {
    return IsCalculationAs_Per(DataManager::Get<LoaderStatData>().GetStatDataByType(statType));
}

bool IsCalculationAs_Sum(eStatType statType) {
    return IsCalculationAs_Sum(DataManager::Get<LoaderStatData>().GetStatDataByType(statType));
}

eStatType ToStatType(ActionAddSpeedRateType type) {
    switch (type) {
        case ActionAddSpeedRateType::AASR_MOVES:
            return eStatType::IncreaseMoveSpeedPer;
        case ActionAddSpeedRateType::AASR_ATTACK:
            return eStatType::IncreaseAttackSpeedPer;
        case ActionAddSpeedRateType::AASR_CASTING:
            return eStatType::IncreaseCastSpeedPer;
        default:
            return eStatType::None;
    }
}

// Movement is left out, so GetActionRate leaves the rate of such actions at 1.
bool IsAttackSpeedType(ActionAddSpeedRateType type) {
    return IsAnyOf(type, {ActionAddSpeedRateType::AASR_ATTACK, ActionAddSpeedRateType::AASR_CASTING});
}

bool IsBuff(const SkillBuff& skillBuff) {
    using enum eSkillBuffType;
    return IsAnyOf(skillBuff.SkillBuffType, {Buff, PetBuff, PetSummon}) ||
           IsBetween(skillBuff.SkillBuffType, AntiStiffenBuff, HideNoticeBuff);
}

// The last two types listed also count as passive in IsPassiveSkillBuff, and so IsNotSaveBuff
// holds for them.
bool IsDeBuff(const SkillBuff& skillBuff) {
    using enum eSkillBuffType;
    return IsBetween(skillBuff.SkillBuffType, StiffenDeBuff, SleepDeBuff) ||
           IsAnyOf(skillBuff.SkillBuffType,
                   {Debuff, AntiHideBuff, SilenceDebuff, BlindDeBuff, Itemlootimpossible, Attackimpossible});
}

bool IsNotSaveBuff(const SkillBuff& skillBuff) {
    // For a plain debuff the apply time alone decides; the checks below are not reached.
    if (skillBuff.SkillBuffType == eSkillBuffType::Debuff) return skillBuff.UseApplyTimeMin == 0;
    return skillBuff.SkillBuffType == eSkillBuffType::PetBuff || IsPassiveSkillBuff(skillBuff);
}

bool IsPassiveSkillBuff(const SkillBuff& skillBuff) {
    using enum eSkillBuffType;
    return IsAnyOf(skillBuff.SkillBuffType, {PassiveSkill, PetPassive, Itemlootimpossible, Attackimpossible});
}

// Goes by the head type, whereas IsPassiveSkillBuff goes by the buff type; the two can differ for
// the same buff.
bool IsPassive(const SkillBuff& skillBuff) {
    return skillBuff.BuffHeadType == eBuffHeadType::BuffHeadType_Passive;
}

float GetRemainApplyTime(const SkillBuff& data, float remainApplyTime) {
    if (data.RemoveOnLogoutType != eRemoveOnLogoutType::RemoveTimeOut) return remainApplyTime;
    // Whole seconds since ORIGIN_TIME. An end of 1000 read at second 400 leaves 600; an end of 300
    // gives -100, so callers must expect negative results.
    int64_t seconds = (DateTime::Now() - VantaConst::ORIGIN_TIME).Ticks() / TimeSpan::TicksPerSecond;
    return remainApplyTime - static_cast<float>(static_cast<uint32_t>(seconds));
}

bool IsNeedItemSkillState(const SkillBaseData& skillData) {
    return IsBetween(skillData.SkillType, eSkillType::ItemSkillOnHit, eSkillType::ItemSkillActive);
}

bool IsNormalAttack(const SkillBaseData& skillData) {
    return IsAnyOf(skillData.SkillAttackType, {eSkillAttackType::NormalAttack, eSkillAttackType::NormalweaponAttack});
}

int64_t GetClassTypeBitFlag(int classType) {
    // The mask keeps the shift between 0 and 63, as a larger or negative one would be undefined.
    // Class 3 gives 4; class 65 shares bit 0 with class 1.
    return int64_t{1} << ((classType - 1) & 63);
}

const std::string& GetActionScriptName(const CharacterBase& charBase, eItemType equipedMainWeaponItemType) {
    // A Knight with a one-handed sword or bare hands gets ActionScript, and with a bow
    // ActionScriptEx. A bare-handed Wizard gets ActionScriptEx. A class without a weapon of its
    // own always gets ActionScript.
    eItemType own = OwnWeaponOf(charBase.CharacterClass);
    // With bare hands only those who fight with a staff take the other script.
    bool isOther = equipedMainWeaponItemType == eItemType::None
                       ? own == eItemType::Staff
                       : own != eItemType::None && own != equipedMainWeaponItemType;
    return (isOther ? charBase.ActionScriptEx : charBase.ActionScript).Value();
}

float GetActionRate(const ActionTimes& chart, float increaseSpeed) {
    // Written as a negation so that NaN is caught along with zero and negative times.
    if (!(chart.actionTime > 0) || !IsAttackSpeedType(chart.AddSpeedRateType)) return 1;
    // Only the affected section can shrink, so it must make up for the fixed one. With times 2,
    // 1.5 and 0.5 and a speed increase of 1, the action should take 1 second; 0.5 is fixed, so 1.5
    // must fit into 0.5 and the rate is 3. The floor of 0.01 keeps the divisor positive when the
    // fixed section alone fills the shortened action.
    return chart.affectSectionTime / std::max(chart.actionTime / (increaseSpeed + 1) - chart.fixedSectionTime, 0.01f);
}

DateTime AddTime(DateTime date, TimeSpan span) {
    int64_t ticks = 0;
    // A date's ticks are not negative, so the sum can only overflow upwards, and the last date is
    // the right limit.
    if (__builtin_add_overflow(date.Ticks(), span.Ticks(), &ticks)) ticks = DateTime::MaxTicks;
    // Must come after the sum, since an unset date still becomes the last date when the span
    // reaches that far.
    if (date == DateTime() && ticks < DateTime::MaxTicks) return date;
    return DateTime(std::clamp<int64_t>(ticks, 0, DateTime::MaxTicks), date.Kind());
}

DateTime AddDays(DateTime date, int64_t days) {
    // One day more than the calendar holds: enough to reach either end from any date, yet small
    // enough to convert to ticks without overflow.
    constexpr int64_t AllDays = DateTime::MaxTicks / TimeSpan::TicksPerDay + 1;
    return AddTime(date, TimeSpan::FromDays(std::clamp(days, -AllDays, AllDays)));
}

DateTime GetLastDailyResetTime(DateTime now, int hour) {
    DateTime today(now.Year(), now.Month(), now.Day(), std::max(hour, 0));
    // With hour 5, 04:00 on the 10th gives 05:00 on the 9th, while 05:00 sharp already gives the
    // 10th.
    return now < today ? today - TimeSpan::FromDays(1) : today;
}

// The last reset is at or before `now` and less than a day old, so the result lies after `now`.
DateTime GetNextDailyResetTime(DateTime now, int hour) {
    return GetLastDailyResetTime(now, hour) + TimeSpan::FromDays(1);
}

DateTime GetLastWeeklyResetTime(DateTime now, int dayOfWeek, int hour) {
    // Starting from the daily reset settles the hour: on the reset day itself, before the hour,
    // this is still the day before.
    DateTime daily = GetLastDailyResetTime(now, hour);
    int days = dayOfWeek - daily.Weekday();
    // A weekday later than the current one belongs to the week before. From a Wednesday (3),
    // Monday (1) is 2 days back, and Friday (5) is 2 - 7, so 5 days back.
    return daily + TimeSpan::FromDays(days > 0 ? days - 7 : days);
}

DateTime GetNextWeeklyResetTime(DateTime now, int dayOfWeek, int hour) {
    return GetLastWeeklyResetTime(now, dayOfWeek, hour) + TimeSpan::FromDays(7);
}

DateTime GetLastMonthlyResetTime(DateTime now, int hour) {
    DateTime first(now.Year(), now.Month(), 1, std::max(hour, 0));
    return now < first ? first.AddMonths(-1) : first;
}

// Counting from the first of a month avoids days that the next month lacks.
DateTime GetNextMonthlyResetTime(DateTime now, int hour) {
    return GetLastMonthlyResetTime(now, hour).AddMonths(1);
}

DateTime GetPurchaseResetTime(DateTime begun, eUpdateCycle cycle) {
    // Nothing comes after the last year.
    if (begun.Year() == DateTime::Max().Year()) return DateTime::Max();
    // The time of day is dropped, and the extra day below lets the last day count in full. Begun
    // on 10 March at 15:00, a daily cycle ends at midnight on 11 March, a weekly one on 18 March
    // and a monthly one on 11 April.
    DateTime day = begun.Date();
    switch (cycle) {
        case eUpdateCycle::Daily:
            return day + TimeSpan::FromDays(1);
        case eUpdateCycle::Weekly:
            return day + TimeSpan::FromDays(8);
        case eUpdateCycle::Monthly:
            return day.AddMonths(1) + TimeSpan::FromDays(1);
        default:
            return DateTime::Max();
    }
}

int32_t GetTradeProceeds(int32_t price, float rate) {
    float share = rate / 100;
    // The fee is rounded up, at the seller's cost: 5 percent of 1010 is 50.5, so 51 is taken and
    // 959 remains. A NaN fee fails both comparisons below and gives 0, as does a price of 0 or
    // less.
    float fee = std::ceil(share * static_cast<float>(price));
    // A senseless rate from the server leaves nothing.
    return fee >= 0 && fee < static_cast<float>(price) ? price - static_cast<int32_t>(fee) : 0;
}

// GetRemainApplyTime reads the unshifted clock instead, so the shift does not touch buffs.
DateTime GetDateTime() {
    return DateTime::Now() + GetTimeSpan();
}

TimeSpan GetTimeSpan() {
    const VantaReadOnly& limits = VantaReadOnly::Instance();
    return TimeSpan::FromDays(limits.CHEAT_DATE_ADD_DAY) + TimeSpan::FromHours(limits.CHEAT_DATE_ADD_HOUR) +
           TimeSpan::FromMinutes(limits.CHEAT_DATE_ADD_MINUTE);
}

bool IsStringLengthValid(std::string_view text, int maxAscii, int maxOther, int minAscii, int minOther) {
    // Each character takes a share of 100, rounded down. Limits of 12 and 6 give shares of 8 and
    // 16, so 6 letters and 3 others make 96 and fit, while 13 letters make 104 and do not. Both
    // maxima are divisors and must not be 0.
    int ascii = 100 / maxAscii;
    int other = 100 / maxOther;
    int64_t total = 0;
    // Spaces and punctuation weigh as much as any other non-alphanumeric unit, and a character
    // that needs two UTF-16 units counts twice.
    for (char16_t unit : Utf16View(text)) total += IsAsciiLetterOrDigit(unit) ? ascii : other;
    // Reaching the smaller of the two weighted minimums is enough.
    return total <= 100 && (total >= other * minOther || total >= ascii * minAscii);
}

Color hexToColor(std::string_view hex) {
    // Behind the sign no name of a colour is taken.
    std::optional<Color> color = Color::Parse(Format("#{0}", hex));
    // Text that does not parse is an error in the data, not a reason for a default colour.
    if (!color) throw DataError(Format("{0} is no colour", hex));
    return *color;
}

}
