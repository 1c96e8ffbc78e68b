#pragma once

#include <cstdint>

#include "client/protocol/enums/Stat.h"

namespace vanta {

// What a stat of the player's character consists of.
struct StatHistory {
    int32_t total = 0;
    // Of the class at its first level; only main stats have it.
    int32_t base = 0;
    // What the player has given to it.
    int32_t points = 0;
    // Also by sets of them.
    int32_t items = 0;
    int32_t collections = 0;
    int32_t elixirs = 0;
    // Levels, buffs and all else.
    int32_t rest = 0;

    // All are 0 without a character, and for None.
    static StatHistory Of(eStatType stat);
};

}
