/*
 * Turns the rows of the wave table into waves with a list of monsters, and collects the wave ids
 * of each group. Check then looks for waves with a time they have no use for, and for groups that
 * do not have exactly one start.
 */
#include "client/data/loaders/zone/LoaderWaveMonster.h"

#include "client/data/Columns.h"

namespace vanta {

void LoaderWaveMonster::ReadStream() {
    _byId = KeyRows(GetDataObjects<WaveMonster>(), &WaveMonster::Id);
    for (const auto& [id, row] : _byId) {
        _groups.GetOrAdd(row->GroupId).push_back(id);
        _waves.Add(id, {id, row->GroupId, row->Start, row->NextWaveType, row->NextWaveTime, row->NextWaveId,
                        MonstersOf(*row)});
    }
}

std::vector<WaveMonsterData> LoaderWaveMonster::MonstersOf(const WaveMonster& row) const {
    // Looked up once for all rows. The id in column i goes with the count in column i, so there
    // must be as many counts as ids.
    static const auto ids = NumberedColumns<int32_t, WaveMonster>("Monster{0:D2}");
    static const auto counts = NumberedColumns<int32_t, WaveMonster>("Monster{0:D2}Count");
    Lookup<int, WaveMonsterData> monsters;
    for (size_t i = 0; i < ids.size(); ++i) {
        int id = ids[i](row), count = counts[i](row);
        if (id == 0) continue;
        if (count > 0) {
            // A monster named in several columns is added up: 3 and then 2 make one entry of 5. A
            // new id starts from the default count of 0.
            monsters.Set(id, {id, monsters[id].monsterCount + count});
        } else {
            Report(row, "WaveMonster 몬스터의 count가 잘못 되었습니다. WaveId:{0}, monsterId:{1}, monsterCount:{2}",
                   row.Id, id, count);
        }
    }
    return monsters.Values();
}

void LoaderWaveMonster::Check() const {
    for (const auto& [id, row] : _byId) {
        if (row->NextWaveType == eNextWaveType::Time || row->NextWaveTime == 0) continue;
        Report(*row,
               "WaveMonster. NextWaveType이 Time이 아닌데 NextWaveTime에 값이 있습니다. WaveId:{0}, NextWaveType:{1}, "
               "NextWaveTime:{2}",
               id, row->NextWaveType, row->NextWaveTime);
    }
    for (const auto& [groupId, waveIds] : _groups) CheckStart(groupId);
}

void LoaderWaveMonster::CheckStart(int groupId) const {
    int starts = 0;
    for (int id : _groups[groupId]) {
        // Only start waves raise the counter, so the first passes and each further one is
        // reported.
        if (_byId[id]->Start && ++starts > 1) {
            Report(*_byId[id], "WaveMonster. 해당 Wave group에 중복된 wave start가 있습니다. WaveGroupId:{0}", groupId);
        }
    }
    if (starts == 0) {
        // A group comes into being with its first wave id, so front() exists.
        Report(*_byId[_groups[groupId].front()],
               "WaveMonster. 해당 Wave group에 start wave가 없습니다. WaveGroupId:{0}", groupId);
    }
}

}
