/*
 * Indexes dungeons by id, group and zone, and the stay time charges and daily dungeons that go
 * with them. List queries filter the whole sheet instead. Check uses the finished maps to confirm
 * that a dungeon's zone exists and that a charge's group has a dungeon.
 */
#include "client/data/loaders/dungeon/LoaderDungeonData.h"

#include "client/data/loaders/zone/LoaderZoneSettingData.h"

namespace vanta {

RowList<DungeonData> LoaderDungeonData::GetDungeonDataList(eDungeonType dungeonType, int group) const {
    return _rows.Where(
        [&](const DungeonData& row) { return row.DungeonType == dungeonType && row.DungeonGroup == group; });
}

RowMap<int, DungeonData> LoaderDungeonData::ToDungeonDataListByGroupFirst(eDungeonType dungeonType) const {
    RowMap<int, DungeonData> groups;
    for (Row<DungeonData> row : ToDungeonDataList(dungeonType)) {
        Row<DungeonData>& lowest = groups.GetOrAdd(row->DungeonGroup);
        // A group seen for the first time has an empty row, which any dungeon replaces. After that
        // only a strictly lower grade does: grades 3, 1, 2 leave 1, and a tie keeps the earlier
        // row.
        if (!lowest || row->DungeonKind < lowest->DungeonKind) lowest = row;
    }
    return groups;
}

void LoaderDungeonData::ReadStream() {
    _rows = GetDataObjects<DungeonData>();
    _byId = KeyRows(_rows, &DungeonData::Id);
    // Grades share their group, so this key repeats and one row has to stand for it.
    _byGroup = FirstRows(_rows, &DungeonData::DungeonGroup);
    _byZone = KeyRows(_rows, &DungeonData::ZoneSettingDataId);

    Sheet<DungeonStayTimeCharging> charges = GetDataObjects<DungeonStayTimeCharging>();
    _chargesById = KeyRows(charges, &DungeonStayTimeCharging::Id);
    _chargesByGroup = KeyRows(charges, &DungeonStayTimeCharging::DungeonGroup);

    Sheet<DailyDungeon> daily = GetDataObjects<DailyDungeon>();
    _dailyById = KeyRows(daily, &DailyDungeon::Id);
    _dailyByZone = KeyRows(daily, &DailyDungeon::ZoneSettingDataID);
}

void LoaderDungeonData::Check() const {
    for (const auto& [zoneId, row] : _byZone) {
        if (Get<LoaderZoneSettingData>().GetZoneData(zoneId)) continue;
        Report(*row, "dungeonData.zoneSettingData 가 존재하지 않음 dungeonDataId:{0}, zoneId:{1}", row->Id, zoneId);
    }
    for (const auto& [group, row] : _chargesByGroup) {
        // The map ignores the type, so a dungeon of whatever type is enough.
        if (_byGroup.Has(group)) continue;
        Report(*row, "stayTimeChargingData.DungeonGroup이 존재하지 않음 Id:{0}, dungeonGroup:{1}", row->Id, group);
    }
}

}
