#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "client/Namespace.h"
#include "client/data/Row.h"
#include "client/protocol/enums/Action.h"
#include "client/protocol/enums/CashStore.h"
#include "client/protocol/enums/Goods.h"
#include "client/protocol/enums/Item.h"
#include "client/protocol/enums/Stat.h"
#include "engine/base/Color.h"
#include "engine/base/DateTime.h"

namespace vanta {

struct CharacterBase;
struct ItemData;
struct SkillBaseData;
struct SkillBuff;
struct StatData;

}

// Rules that the client shares with the servers.
namespace vanta::VantaCommon {

DECLARE_ENUM(eScrollEnchantType, int32_t, None = 0, DoomedEnchant = 1, NormalEnchant = 2, BlessEnchant = 3,
             ArtisanEnchant = 4);

bool IsTwoHandWeapon(eItemType type);
bool IsShield(eItemType type);
bool IsGuarder(eItemType type);
eScrollEnchantType GetScrollEnchantType(eItemType scrollItemType);
// Every kind of equipment has scrolls of its own.
bool IsSuitableEnchantScroll(const ItemData& equipment, eItemType scrollItemType);
// Whether the slot holds a left and a right item.
bool IsEquipItemLR(eEquipSlotType equipSlot);
// A weapon, armour or accessory.
bool IsEquipment(eItemCategory category);

bool IsCurrencyType(eItemType type);
bool IsUseableCurrencyType(eItemType type);
eCurrencyBelongType GetCurrencyBelongType(eItemType type);
bool IsDailyResetCurrencyType(eItemType type);

// The six main stats.
bool IsPcStatBalance(eStatType moduleType);
// Those that change HP or MP at once.
bool IsStatInstanceHpMp(eStatType moduleType);
// False without a row.
bool IsCalculationAs_Per(Row<StatData> statData);
bool IsCalculationAs_Sum(Row<StatData> statData);
bool IsCalculationAs_Per(eStatType statType);
bool IsCalculationAs_Sum(eStatType statType);
eStatType ToStatType(ActionAddSpeedRateType type);
bool IsAttackSpeedType(ActionAddSpeedRateType type);

// One can be both buff and debuff.
bool IsBuff(const SkillBuff& skillBuff);
bool IsDeBuff(const SkillBuff& skillBuff);
bool IsNotSaveBuff(const SkillBuff& skillBuff);
bool IsPassiveSkillBuff(const SkillBuff& skillBuff);
bool IsPassive(const SkillBuff& skillBuff);
// In seconds. For a buff that runs out while its carrier is away, `remainApplyTime` is its end, from ORIGIN_TIME on.
float GetRemainApplyTime(const SkillBuff& data, float remainApplyTime);

bool IsNeedItemSkillState(const SkillBaseData& skillData);
bool IsNormalAttack(const SkillBaseData& skillData);

// Class 1 has bit 0.
int64_t GetClassTypeBitFlag(int classType);
const std::string& GetActionScriptName(const CharacterBase& charBase, eItemType equipedMainWeaponItemType);

// The times of an action's chart, in seconds.
struct ActionTimes {
    float actionTime = 0;
    float affectSectionTime = 0;
    float fixedSectionTime = 0;
    ActionAddSpeedRateType AddSpeedRateType{};
};
// How much faster the affected section plays, so that the whole action takes 1 + increaseSpeed times less.
float GetActionRate(const ActionTimes& chart, float increaseSpeed);

// For dates of tables and servers, which write "for ever" as the last date or as a huge number of days: the sum is
// never beyond the last date, and a date that was never set stays so unless that is reached.
DateTime AddTime(DateTime date, TimeSpan span);
DateTime AddDays(DateTime date, int64_t days);

// By the clock that `now` was read from. A negative hour is 0, one above 23 throws. Sunday is 0.
DateTime GetLastDailyResetTime(DateTime now, int hour);
DateTime GetNextDailyResetTime(DateTime now, int hour);
DateTime GetLastWeeklyResetTime(DateTime now, int dayOfWeek, int hour);
DateTime GetNextWeeklyResetTime(DateTime now, int dayOfWeek, int hour);
DateTime GetLastMonthlyResetTime(DateTime now, int hour);
DateTime GetNextMonthlyResetTime(DateTime now, int hour);

// The midnight at which purchases that were counted from `begun` on count no more: after that day, or after the same
// day of the next week or month. Without a cycle, the largest date.
DateTime GetPurchaseResetTime(DateTime begun, eUpdateCycle cycle);

// What is left of a price at the exchange for the seller. The rate is in percent. It is computed in single precision.
int32_t GetTradeProceeds(int32_t price, float rate);

// The device's date, shifted by cheats; and the shift.
DateTime GetDateTime();
TimeSpan GetTimeSpan();

// The length limits, in characters, are for a string of only ASCII letters and digits and for one without any; a mixed
// string is weighted in proportion.
bool IsStringLengthValid(std::string_view text, int maxAscii, int maxOther, int minAscii, int minOther);

// "RRGGBB" or "RRGGBBAA", also prefixed with "#" or "0x". Throws DataError.
Color hexToColor(std::string_view hex);

// Tables leave an address or a key out by an empty text, or by "null".
constexpr bool IsValidDataAssetString(std::string_view assetName) {
    return !assetName.empty() && assetName != "null";
}

}
