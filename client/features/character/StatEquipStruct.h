#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "client/Namespace.h"
#include "client/protocol/enums/Stat.h"

// How the lists of the character sheet, the stats and the elixirs belong together, and how the sheet shows a value.
namespace vanta::StatEquipStruct {

// The list tells what one main stat changes.
bool IsBaseStat(StatScrollType type);
// The main stat of such a list, or None.
eStatType ConvertStat(StatScrollType type);
// The list of a main stat.
StatScrollType ConvertStatType(eStatType mainStat);
// One of the five kinds of stats, or none.
eUiStatCategory ConvertStatCategory(StatScrollType type);
// What is not a single bit stands for all lists,
StatScrollType ConvertStatType(StatSubScrollType type);
// and for the first one.
int ConvertStatTypeIndex(StatSubScrollType type);
// Localised. Only the five kinds of stats have one.
std::string ToName(StatScrollType type);

// None of one stands for none of the other.
eUiElixirCategory GetStatElixirType(eStatType mainStat);
eStatType GetStatTypeByElixirType(eUiElixirCategory category);
// What the player has given to the stat, without its elixirs.
int32_t GetMyPureStatPoint(eStatType mainStat);

// A total as it is shown. What is added to a speed reads as the whole of it: 0.15 is "115.0%".
std::string AppendValue(eStatType stat, float totalStat);
// The patterns for that, also for a total of 0.
std::string_view ValueStringFormat(eStatType stat);
std::string_view ValueStringZeroFormat(eStatType stat);

}
