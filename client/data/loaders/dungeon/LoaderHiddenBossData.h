#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Dungeon.h"

namespace vanta {

// Where a hidden boss appears, and who it is.
struct HiddenBossConnectData {
    int32_t zoneId = 0;
    int32_t characterBaseId = 0;
};

// A hidden boss appears in a zone of its own when enough monsters have been killed in its target zone.
class LoaderHiddenBossData : public BaseLoader {
public:
    Row<HiddenBossData> GetHiddenBossData(int hiddenBossId) const { return _byId[hiddenBossId]; }
    RowList<HiddenBossData> GetHiddenBossDataList() const { return _byId.Values(); }
    // The first that has this target zone.
    Row<HiddenBossData> GetHiddenBossDataByZoneId(int zoneId) const { return _byTargetZone[zoneId]; }
    Row<HiddenBossConnectData> GetHiddenBossConnectData(int hiddenBossId) const { return _spawns.Find(hiddenBossId); }

private:
    void ReadStream() override { _byId = KeyRows(GetDataObjects<HiddenBossData>(), &HiddenBossData::Id); }
    void Connect() override;
    void Check() const override;
    void CheckSpawn(const HiddenBossData& boss) const;

    RowMap<int, HiddenBossData> _byId;
    RowMap<int, HiddenBossData> _byTargetZone;
    OrderedMap<int, HiddenBossConnectData> _spawns;
};

}
