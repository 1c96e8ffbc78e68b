/*
 * Lists the navigation rows of a zone, or of one area in it, by searching the whole table at each
 * call.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Npc.h"

namespace vanta {

// The NPCs that the maps offer to walk to.
class LoaderNpcNaviData : public BaseLoader {
public:
    RowList<NpcNaviData> GetNpcDataListByZone(int zoneId) const { return _rows.Where(&NpcNaviData::ZoneId, zoneId); }
    RowList<NpcNaviData> GetNpcDataList(int zoneId, int areaId) const {
        return _rows.Where([&](const NpcNaviData& row) { return row.ZoneId == zoneId && row.AreaId == areaId; });
    }

private:
    void ReadStream() override {
        _rows = GetDataObjects<NpcNaviData>();
        // No lookup here goes by Id, so there is no map of the rows that would show a duplicate.
        RequireUnique(_rows, &NpcNaviData::Id);
    }

    Sheet<NpcNaviData> _rows;
};

}
