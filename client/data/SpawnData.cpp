/*
 * Answers questions about a spawner's targets, which lie in three pairs of parallel lists: for any
 * time, for the day and for the night. Times names the pairs in the order in which a target index
 * counts through them, so reordering it would change what GetTargetInfo returns.
 */
#include "client/data/SpawnData.h"

#include <algorithm>

#include "engine/base/Lists.h"

namespace vanta {
namespace {

struct TimeOfDay {
    eDayNightType type;
    std::vector<int32_t> SpawnData::* ids;
    std::vector<int32_t> SpawnData::* counts;
};

constexpr TimeOfDay Times[] = {
    {eDayNightType::None, &SpawnData::targetId, &SpawnData::targetCount},
    {eDayNightType::Day, &SpawnData::dayTargetId, &SpawnData::dayTargetCount},
    {eDayNightType::Night, &SpawnData::nightTargetId, &SpawnData::nightTargetCount},
};

}

int64_t SpawnData::GetTargetCount(eDayNightType type) const {
    for (const TimeOfDay& time : Times) {
        if (time.type == type) return Sum(this->*time.counts);
    }
    return 0;
}

int64_t SpawnData::GetTotalTargetCount() const {
    return Sum(targetCount) + Sum(dayTargetCount) + Sum(nightTargetCount);
}

std::optional<SpawnTarget> SpawnData::GetTargetInfo(int index) const {
    int64_t passed = 0;
    for (const TimeOfDay& time : Times) {
        const std::vector<int32_t>& ids = this->*time.ids;
        const std::vector<int32_t>& counts = this->*time.counts;
        // The index within this time of day. With counts {2, 1} for any time and {3} by day, index
        // 4 is past the first 3, so it becomes 1 and falls to the first day id.
        auto dayNightIndex = static_cast<int32_t>(index - passed);
        for (size_t i = 0; i < counts.size(); ++i) {
            passed += counts[i];
            // A count without an id gives id 0.
            if (index < passed) return SpawnTarget{i < ids.size() ? ids[i] : 0, dayNightIndex, time.type};
        }
    }
    return std::nullopt;
}

eDayNightType SpawnData::GetSpawnTargetDayNightType(int index) const {
    // An index past the last target gives the zero value.
    return GetTargetInfo(index).value_or(SpawnTarget()).dayNightType;
}

void SpawnData::SetTableOption(const MonsterSpawnData& row) {
    // Only the ids change: the lists keep their lengths and counts, and empty ones stay empty.
    for (const TimeOfDay& time : Times) std::ranges::fill(this->*time.ids, row.CharacterBaseId);
    conditionType = row.ConditionType;
    spawnGruopId = row.SpawnGroupId;
    spawnTime = row.FirstspawnTime;
    respawnTime = row.RespawnTime;
    spawnProbability = row.RespawnProbability;
    despawnTime = row.HoldingTime;
}

}
