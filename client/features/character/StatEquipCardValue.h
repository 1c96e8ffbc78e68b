#pragma once

#include <cstdint>
#include <vector>

#include "client/Namespace.h"
#include "client/protocol/enums/Stat.h"

namespace vanta {

class CharacterStat;

// A line on the character sheet: several stats as one, a single stat, or a kind of elixirs.
struct StatEquipCardValue {
    // One of these is set.
    int32_t mergeId = 0;
    eStatType stat{};
    eUiElixirCategory elixir{};
    // As it would be with the points that are not applied yet, and as it is now; of elixirs, how many have been drunk,
    // and how many can be.
    float value = 0;
    float max = 0;
    // Whether the line means something to the class of the player's character.
    bool validClassStat = true;

    StatEquipCardValue(int32_t mergeId, float value, float max);
    StatEquipCardValue(eStatType stat, float value, float max);
    StatEquipCardValue(eUiElixirCategory elixir, float value, float max);

    bool IsSameLine(const StatEquipCardValue& other) const {
        return mergeId == other.mergeId && stat == other.stat && elixir == other.elixir &&
               validClassStat == other.validClassStat;
    }
    // False if nothing has changed.
    bool Set(float newValue, float newMax);
};

// Whether `lhs` stands above `rhs`: what means nothing to the class comes last, and elixirs follow stats.
bool CompareClassStatValue(const StatEquipCardValue& lhs, const StatEquipCardValue& rhs);

// The lines of one list, in their order. `simulated` are the stats with the points that are not applied yet. Without
// `useMergeInfo` the lists of the five kinds have a line for each single stat.
std::vector<StatEquipCardValue> GetStatOptionList(StatScrollType type, const CharacterStat& simulated,
                                                  bool useMergeInfo = true);

}
