/*
 * Translates between the lists of the sheet, main stats, categories and elixirs, and turns a total
 * into text. The conversions go by equal enumerator names, by a fixed table, or by a distance of
 * one between two enumerations, and what has no partner falls back to ALL, None or none.
 * AppendValue first brings the number into the form that is shown and then picks one of the two
 * patterns. No state is kept here: points are read from PlayerInfo at each call.
 */
#include "client/features/character/StatEquipStruct.h"

#include <cmath>

#include "client/core/text/Localization.h"
#include "client/data/VantaCommon.h"
#include "client/player/PlayerInfo.h"
#include "engine/base/Format.h"

namespace vanta {

bool StatEquipStruct::IsBaseStat(StatScrollType type) {
    return type >= StatScrollType::STR && type <= StatScrollType::INT;
}

// The enumerations of lists and stats have the same names for what belongs together.
eStatType StatEquipStruct::ConvertStat(StatScrollType type) {
    // The range is tested before the name, so a list outside STR to INT gives None even if a stat
    // had the same name.
    return IsBaseStat(type) ? FindEnum<eStatType>(EnumName(type)).value_or(eStatType::None) : eStatType::None;
}

StatScrollType StatEquipStruct::ConvertStatType(eStatType mainStat) {
    return FindEnum<StatScrollType>(EnumName(mainStat)).value_or(StatScrollType::ALL);
}

eUiStatCategory StatEquipStruct::ConvertStatCategory(StatScrollType type) {
    switch (type) {
        case StatScrollType::BATTLE:
            return eUiStatCategory::UiAttackGroup;
        case StatScrollType::DEFENCE:
            return eUiStatCategory::UiDefenceGroup;
        case StatScrollType::UTIL:
            return eUiStatCategory::UiUtilGroup;
        case StatScrollType::PVP:
            return eUiStatCategory::UiPvpGroup;
        case StatScrollType::PVE:
            return eUiStatCategory::UiPveGroup;
        default:
            return eUiStatCategory::none;
    }
}

StatScrollType StatEquipStruct::ConvertStatType(StatSubScrollType type) {
    return FindEnum<StatScrollType>(EnumName(type)).value_or(StatScrollType::ALL);
}

int StatEquipStruct::ConvertStatTypeIndex(StatSubScrollType type) {
    StatScrollType list = ConvertStatType(type);
    // Counted from BATTLE, which is 0 itself, so the result does not tell BATTLE from ALL. The
    // list declared right after BATTLE gives 1.
    return list == StatScrollType::ALL ? 0 : static_cast<int>(list) - static_cast<int>(StatScrollType::BATTLE);
}

std::string StatEquipStruct::ToName(StatScrollType type) {
    switch (type) {
        case StatScrollType::BATTLE:
            return Localization::Get("전투");
        case StatScrollType::DEFENCE:
            return Localization::Get("방어");
        case StatScrollType::UTIL:
            return Localization::Get("유틸");
        case StatScrollType::PVP:
            return Localization::Get("PVP");
        case StatScrollType::PVE:
            return Localization::Get("PVE");
        default:
            return {};
    }
}

eUiElixirCategory StatEquipStruct::GetStatElixirType(eStatType mainStat) {
    if (!VantaCommon::IsPcStatBalance(mainStat)) return eUiElixirCategory::none;
    // A category is numbered one higher than its stat. GetStatTypeByElixirType takes the same one
    // off again, so both must change together.
    return static_cast<eUiElixirCategory>(static_cast<int>(mainStat) + 1);
}

eStatType StatEquipStruct::GetStatTypeByElixirType(eUiElixirCategory category) {
    auto stat = static_cast<eStatType>(static_cast<int>(category) - 1);
    // Tested after the subtraction, since the number may belong to no main stat at all.
    return VantaCommon::IsPcStatBalance(stat) ? stat : eStatType::None;
}

int32_t StatEquipStruct::GetMyPureStatPoint(eStatType mainStat) {
    const PlayerInfo& info = PlayerInfo::Instance();
    // The bonus includes the elixirs: 30 with 5 from elixirs leaves 25.
    return info.GetBonusStat(mainStat) - info.GetElixirStat(mainStat);
}

std::string StatEquipStruct::AppendValue(eStatType stat, float totalStat) {
    using enum eStatType;
    if (!VantaCommon::IsCalculationAs_Per(stat)) {
        // Cut towards zero before formatting, or N0 could round 12.9 up to 13. It also makes -0.5
        // count as 0 below.
        totalStat = std::trunc(totalStat);
    } else if (stat == IncreaseAttackSpeedPer || stat == IncreaseMoveSpeedPer || stat == IncreaseCastSpeedPer) {
        // Added before the test for 0, so a speed without any bonus becomes 1 and reads "100.0%".
        totalStat += 1;
    }
    std::string text;
    FormatValue(totalStat).AppendTo(text, totalStat == 0 ? ValueStringZeroFormat(stat) : ValueStringFormat(stat));
    return text;
}

std::string_view StatEquipStruct::ValueStringFormat(eStatType stat) {
    return VantaCommon::IsCalculationAs_Per(stat) ? "P1" : "N0";
}

std::string_view StatEquipStruct::ValueStringZeroFormat(eStatType stat) {
    return VantaCommon::IsCalculationAs_Per(stat) ? "P0" : "N0";
}

}
