#pragma once

#include <array>
#include <cstddef>
#include <cstdint>

#include "client/data/StatOption.h"
#include "client/protocol/enums/Stat.h"

namespace vanta {

// The totals of a character's stats. Those of the player's own character are complete: whatever adds to a stat takes
// the same back later, and the total is exactly what it was. Of others only the percentages are known that the servers
// send.
class CharacterStat {
public:
    // All are 0. What the main stats add to others depends on the character's row.
    void Reset(int32_t characterId);
    // The character has another row, and keeps its stats.
    void ChangeCharacter(int32_t characterId);

    // A percentage is a fraction: 0.2 is 20%.
    float GetStatValue(eStatType stat) const;
    // In the unit of the tables, where a percentage is in ten-thousandths. What changes HP or MP at once has no total.
    void AddStatValueTmp(eStatType stat, int64_t value);
    // All of a group, so many times; below 0 they are taken back. The group may be null.
    void AddStats(Row<StatOptions> options, int64_t times);
    // Replaces a percentage by this fraction. Nothing happens to other stats.
    void SetForceValue(eStatType stat, float value);

private:
    static constexpr size_t Count = static_cast<size_t>(eStatType::FixMpRegen) + 1;

    void UpdateTotal(eStatType stat);

    int32_t _characterId = 0;
    // Without what the main stats add, in the unit of the tables.
    std::array<double, Count> _added{};
    std::array<float, Count> _totals{};
};

}
