#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "client/data/records/Spawn.h"
#include "engine/base/Maths.h"
#include "engine/base/Text.h"

namespace vanta {

// One of the characters that a spawner spawns.
struct SpawnTarget {
    int32_t targetId = 0;
    // Among those of its time of the day.
    int32_t dayNightIndex = 0;
    eDayNightType dayNightType{};
};

// A line of a zone's spawn file: a shape in which characters appear, some at any time, some by day and some by night.
struct SpawnData {
    Text name;
    int32_t spawnerColor = 0;
    Vector3 center;
    eSpawnerShapes shape{};
    float width = 0;
    float height = 0;
    int32_t angle = 0;
    eSpawnerType spawnerType{};
    int32_t spawnerKey = 0;
    // CharacterBase ids, and how many of each.
    std::vector<int32_t> targetId;
    std::vector<int32_t> targetCount;
    std::vector<int32_t> dayTargetId;
    std::vector<int32_t> dayTargetCount;
    std::vector<int32_t> nightTargetId;
    std::vector<int32_t> nightTargetCount;
    eSpawnDataOpType spawnDataOpType{};
    eSpawnPositionType posType{};
    int32_t spawnProbability = 0;
    int32_t despawnTime = 0;
    int32_t spawnTime = 0;
    int32_t respawnTime = 0;
    int32_t respawnTimeGap = 0;
    ePatrolType patrolType{};
    eConditionType conditionType{};
    int32_t spawnGruopId = 0;

    float radius() const { return width * 0.5f; }
    bool IsSpawnerData_ByTable() const { return spawnDataOpType == eSpawnDataOpType::TableOption; }
    bool IsExistDaySpawnTarget() const { return !dayTargetId.empty() && dayTargetId.front() > 0; }
    bool IsExistNightSpawnTarget() const { return !nightTargetId.empty() && nightTargetId.front() > 0; }

    int64_t GetTargetCount(eDayNightType type) const;
    int64_t GetTotalTargetCount() const;
    // The index counts them all: those of any time, then those of the day, then those of the night.
    std::optional<SpawnTarget> GetTargetInfo(int index) const;
    eDayNightType GetSpawnTargetDayNightType(int index) const;

    // Replaces all its targets with the row's monster.
    void SetTableOption(const MonsterSpawnData& row);

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(0, "name", &SpawnData::name);
        member(0, "spawnerColor", &SpawnData::spawnerColor);
        member(0, "center", &SpawnData::center);
        member(0, "shape", &SpawnData::shape);
        member(0, "width", &SpawnData::width);
        member(0, "height", &SpawnData::height);
        member(0, "angle", &SpawnData::angle);
        member(0, "spawnerType", &SpawnData::spawnerType);
        member(0, "spawnerKey", &SpawnData::spawnerKey);
        member(0, "targetId", &SpawnData::targetId);
        member(0, "targetCount", &SpawnData::targetCount);
        member(0, "dayTargetId", &SpawnData::dayTargetId);
        member(0, "dayTargetCount", &SpawnData::dayTargetCount);
        member(0, "nightTargetId", &SpawnData::nightTargetId);
        member(0, "nightTargetCount", &SpawnData::nightTargetCount);
        member(0, "spawnDataOpType", &SpawnData::spawnDataOpType);
        member(0, "posType", &SpawnData::posType);
        member(0, "spawnProbability", &SpawnData::spawnProbability);
        member(0, "despawnTime", &SpawnData::despawnTime);
        member(0, "spawnTime", &SpawnData::spawnTime);
        member(0, "respawnTime", &SpawnData::respawnTime);
        member(0, "respawnTimeGap", &SpawnData::respawnTimeGap);
        member(0, "patrolType", &SpawnData::patrolType);
        member(0, "conditionType", &SpawnData::conditionType);
        member(0, "spawnGruopId", &SpawnData::spawnGruopId);
    }
};

}
