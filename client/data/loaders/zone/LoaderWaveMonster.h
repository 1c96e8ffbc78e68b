/*
 * Offers each wave in two forms, as its table row and as a WaveData with its monsters gathered in
 * a list, and the wave ids of a group.
 */
#pragma once

#include <vector>

#include "client/data/BaseLoader.h"
#include "client/data/records/Spawn.h"

namespace vanta {

// The count is wider than the column it comes from, as it may be the sum of several.
struct WaveMonsterData {
    int32_t monsterId = 0;
    int64_t monsterCount = 0;
};

struct WaveData {
    int32_t id = 0;
    int32_t groupId = 0;
    bool start = false;
    eNextWaveType nextWaveType{};
    int32_t nextWaveTime = 0;
    int32_t nextWaveId = 0;
    // Each monster once.
    std::vector<WaveMonsterData> monsterList;
};

class LoaderWaveMonster : public BaseLoader {
public:
    Row<WaveData> GetWaveData(int waveId) const { return _waves.Find(waveId); }
    Row<WaveMonster> GetWaveMonsterData(int waveId) const { return _byId[waveId]; }
    const std::vector<int>& GetWaveIdListByGroupId(int groupId) const { return _groups[groupId]; }

private:
    void ReadStream() override;
    std::vector<WaveMonsterData> MonstersOf(const WaveMonster& row) const;
    void Check() const override;
    void CheckStart(int groupId) const;

    RowMap<int, WaveMonster> _byId;
    OrderedMap<int, WaveData> _waves;
    // Wave ids by GroupId, each to be looked up in _byId or _waves.
    Lookup<int, std::vector<int>> _groups;
};

}
