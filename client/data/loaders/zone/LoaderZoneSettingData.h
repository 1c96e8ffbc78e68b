/*
 * Finds zones by id, type or server group, and the areas within them. Areas are not kept in a map
 * of their own here: each zone's row carries its areas, and the lookups go through the zone.
 */
#pragma once

#include <set>
#include <vector>

#include "client/data/BaseLoader.h"
#include "client/data/records/Zone.h"

namespace vanta {

class LoaderZoneSettingData : public BaseLoader {
public:
    // Pass it to GetZoneSettingDataDicByGroup as the server group to get the zones of all groups.
    static constexpr int AllServerGroups = -1;

    Row<ZoneSettingData> GetZoneData(int id) const { return _byId[id]; }
    std::vector<int> GetZoneList() const { return _byId.Keys(); }
    Sheet<ZoneSettingData> GetZoneSettingDataList() const { return _rows; }
    RowList<ZoneSettingData> GetZoneSettingDataList(eZoneType zoneType) const {
        return _rows.Where(&ZoneSettingData::ZoneType, zoneType);
    }
    const RowList<ZoneSettingData>& GetZoneSettingDataDicByGroup(int serverGroup) const {
        return _byServerGroup[serverGroup];
    }
    // The ids of the zones that the servers have in common.
    std::set<int> GetInterNode() const;

    Row<AreaSettingData> GetAreaSettingData(int zoneId, int areaId) const { return AreasOf(zoneId)[areaId]; }
    RowList<AreaSettingData> GetAreaSettingDataList(int zoneId) const { return AreasOf(zoneId).Values(); }
    Row<AreaEvent> GetAreaEvent(int id) const { return _events[id]; }

private:
    // Area ids count within their zone only, so the zone is looked up first and the area in its
    // map.
    const RowMap<int, AreaSettingData>& AreasOf(int zoneId) const {
        return CellOf(_byId[zoneId], &ZoneSettingData::AreaSettings);
    }

    void ReadStream() override;
    void Check() const override;
    void CheckZone(const ZoneSettingData& zone) const;

    // The other loaders of zone files go through these rows to know which files to read.
    Sheet<ZoneSettingData> _rows;
    RowMap<int, ZoneSettingData> _byId;
    RowGroups<int, ZoneSettingData> _byServerGroup;
    RowMap<int, AreaEvent> _events;
};

}
