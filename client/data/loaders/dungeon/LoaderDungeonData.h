#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Dungeon.h"

namespace vanta {

// A dungeon is one grade of a group, in a zone of its own. The grades of a group share their stay time.
class LoaderDungeonData : public BaseLoader {
public:
    Row<DungeonData> GetDungeonData(int id) const { return _byId[id]; }
    // The first, whatever its type and grade.
    Row<DungeonData> GetDungeonDataByGroupId(int groupId) const { return _byGroup[groupId]; }
    Row<DungeonData> GetDungeonDataByZoneId(int zoneId) const { return _byZone[zoneId]; }
    Sheet<DungeonData> GetDungeonDataList() const { return _rows; }
    RowList<DungeonData> GetDungeonDataList(eDungeonType dungeonType, int group) const;
    RowList<DungeonData> ToDungeonDataList(eDungeonType dungeonType) const {
        return _rows.Where(&DungeonData::DungeonType, dungeonType);
    }
    // Of each group its lowest grade.
    RowMap<int, DungeonData> ToDungeonDataListByGroupFirst(eDungeonType dungeonType) const;

    Row<DungeonStayTimeCharging> GetDungeonChargeData(int id) const { return _chargesById[id]; }
    Row<DungeonStayTimeCharging> GetDungeonChargeDataByGroupId(int groupId) const { return _chargesByGroup[groupId]; }
    RowList<DungeonStayTimeCharging> GetDungeonChargeDataList() const { return _chargesById.Values(); }

    Row<DailyDungeon> GetDailyDungeonData(int id) const { return _dailyById[id]; }
    Row<DailyDungeon> GetDailyDungeonByZoneId(int zoneId) const { return _dailyByZone[zoneId]; }
    RowList<DailyDungeon> ToDailyDungeonDataList() const { return _dailyById.Values(); }

private:
    void ReadStream() override;
    void Check() const override;

    Sheet<DungeonData> _rows;
    RowMap<int, DungeonData> _byId;
    RowMap<int, DungeonData> _byGroup;
    RowMap<int, DungeonData> _byZone;
    RowMap<int, DungeonStayTimeCharging> _chargesById;
    RowMap<int, DungeonStayTimeCharging> _chargesByGroup;
    RowMap<int, DailyDungeon> _dailyById;
    RowMap<int, DailyDungeon> _dailyByZone;
};

}
