/*
 * Describes how monsters enter the world: single spawns, weighted groups of spawns, waves that
 * follow one another, and summons made by skills. The parts are joined by integer ids, such as the
 * SpawnGroupId that both MonsterSpawnData and SpawnerGroupData carry. Waves chain through
 * NextWaveId, and summons keep their actors and amounts in lists. Members opens every record to a
 * visitor field by field.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/Namespace.h"
#include "client/protocol/enums/Spawn.h"

namespace vanta {

// When and where a monster appears.
struct MonsterSpawnData {
    int32_t Id = 0;
    int32_t CharacterBaseId = 0;
    eConditionType ConditionType{};
    int32_t RespawnProbability = 0;
    int32_t ZoneId = 0;
    int32_t SpawnGroupId = 0;
    // The three times are plain integers with no unit in their type; a change to one should keep
    // to the unit that the existing data uses.
    int32_t HoldingTime = 0;
    int32_t RespawnTime = 0;
    int32_t FirstspawnTime = 0;

    // The function is constexpr, but as a template it also accepts a visitor that can only run at
    // run time; such a visitor merely rules out its use in constant expressions.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &MonsterSpawnData::Id);
        member(2, "CharacterBaseId", &MonsterSpawnData::CharacterBaseId);
        member(3, "ConditionType", &MonsterSpawnData::ConditionType);
        member(4, "RespawnProbability", &MonsterSpawnData::RespawnProbability);
        member(5, "ZoneId", &MonsterSpawnData::ZoneId);
        member(6, "SpawnGroupId", &MonsterSpawnData::SpawnGroupId);
        member(7, "HoldingTime", &MonsterSpawnData::HoldingTime);
        member(8, "RespawnTime", &MonsterSpawnData::RespawnTime);
        member(9, "FirstspawnTime", &MonsterSpawnData::FirstspawnTime);
    }
};

// A weighted spawn of a group.
struct SpawnerGroupData {
    int32_t Id = 0;
    // Rows with the same value form one group, so looking up a group yields a set of rows, while
    // Id points to a single one.
    int32_t SpawnGroupId = 0;
    int32_t SpawnId = 0;
    // Belongs to this row alone; nothing here makes the values of a group add up to a fixed total,
    // so code that draws from a group should not assume one unless the data guarantees it.
    int32_t SpawnProbability = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &SpawnerGroupData::Id);
        member(2, "SpawnGroupId", &SpawnerGroupData::SpawnGroupId);
        member(3, "SpawnId", &SpawnerGroupData::SpawnId);
        member(4, "SpawnProbability", &SpawnerGroupData::SpawnProbability);
    }
};

// A wave of monsters.
struct WaveMonster {
    int32_t Id = 0;
    int32_t GroupId = 0;
    // Marks a wave that begins a sequence, so the opening wave need not be the one with the lowest
    // Id.
    bool Start = false;
    eNextWaveType NextWaveType{};
    int32_t NextWaveTime = 0;
    // Links to another wave by id, which makes a group a chain. Nothing in the record rules out a
    // wave that leads back to an earlier one, so code that follows the chain to its end needs a
    // stopping condition.
    int32_t NextWaveId = 0;
    // Ten slots, each a monster and its count, spelled out as separate fields. A fresh record has
    // zero in both halves of every slot.
    int32_t Monster01 = 0;
    int32_t Monster01Count = 0;
    int32_t Monster02 = 0;
    int32_t Monster02Count = 0;
    int32_t Monster03 = 0;
    int32_t Monster03Count = 0;
    int32_t Monster04 = 0;
    int32_t Monster04Count = 0;
    int32_t Monster05 = 0;
    int32_t Monster05Count = 0;
    int32_t Monster06 = 0;
    int32_t Monster06Count = 0;
    int32_t Monster07 = 0;
    int32_t Monster07Count = 0;
    int32_t Monster08 = 0;
    int32_t Monster08Count = 0;
    int32_t Monster09 = 0;
    int32_t Monster09Count = 0;
    int32_t Monster10 = 0;
    int32_t Monster10Count = 0;

    // Monster and count alternate after the six leading fields, so slot n has numbers 5 + 2n and 6
    // + 2n: slot 1 has 7 and 8, slot 4 has 13 and 14, and slot 10 has 25 and 26. A new slot must
    // go in as a pair to keep this rule.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &WaveMonster::Id);
        member(2, "GroupId", &WaveMonster::GroupId);
        member(3, "Start", &WaveMonster::Start);
        member(4, "NextWaveType", &WaveMonster::NextWaveType);
        member(5, "NextWaveTime", &WaveMonster::NextWaveTime);
        member(6, "NextWaveId", &WaveMonster::NextWaveId);
        member(7, "Monster01", &WaveMonster::Monster01);
        member(8, "Monster01Count", &WaveMonster::Monster01Count);
        member(9, "Monster02", &WaveMonster::Monster02);
        member(10, "Monster02Count", &WaveMonster::Monster02Count);
        member(11, "Monster03", &WaveMonster::Monster03);
        member(12, "Monster03Count", &WaveMonster::Monster03Count);
        member(13, "Monster04", &WaveMonster::Monster04);
        member(14, "Monster04Count", &WaveMonster::Monster04Count);
        member(15, "Monster05", &WaveMonster::Monster05);
        member(16, "Monster05Count", &WaveMonster::Monster05Count);
        member(17, "Monster06", &WaveMonster::Monster06);
        member(18, "Monster06Count", &WaveMonster::Monster06Count);
        member(19, "Monster07", &WaveMonster::Monster07);
        member(20, "Monster07Count", &WaveMonster::Monster07Count);
        member(21, "Monster08", &WaveMonster::Monster08);
        member(22, "Monster08Count", &WaveMonster::Monster08Count);
        member(23, "Monster09", &WaveMonster::Monster09);
        member(24, "Monster09Count", &WaveMonster::Monster09Count);
        member(25, "Monster10", &WaveMonster::Monster10);
        member(26, "Monster10Count", &WaveMonster::Monster10Count);
    }
};

// Whom a skill summons.
struct SummonData {
    int32_t Id = 0;
    // Actors and amounts are two separate vectors, and nothing here keeps them equally long. Code
    // that walks both by one index must check the index against each size.
    std::vector<int32_t> SummonActorId;
    std::vector<int32_t> SummonCount;
    eSummonType SummonType{};
    float SummonRadius = 0;

    // Two of the pointers lead to vectors of integers, so a visitor needs a case for lists as well
    // as for single values.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &SummonData::Id);
        member(2, "SummonActorId", &SummonData::SummonActorId);
        member(3, "SummonCount", &SummonData::SummonCount);
        member(4, "SummonType", &SummonData::SummonType);
        member(5, "SummonRadius", &SummonData::SummonRadius);
    }
};

}
