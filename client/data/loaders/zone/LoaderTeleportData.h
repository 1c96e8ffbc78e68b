#pragma once

#include <vector>

#include "client/data/loaders/zone/ZoneFileLoader.h"
#include "client/data/records/Placement.h"

namespace vanta {

// The points of arrival. A zone whose file is empty has no lists.
class LoaderTeleportData : public ZoneFileLoader {
public:
    LoaderTeleportData() : ZoneFileLoader("/TeleportData/{0}_teleport.csv") {}

    Row<std::vector<TeleportData>> GetTeleportDataList(int zoneId) const { return _points.Find(zoneId); }
    // There is a list for Village, for Revival and for Map.
    Row<RowList<TeleportData>> GetTeleportDataList(int zoneId, eTeleportAreaType type) const {
        return _byType[zoneId].Find(type);
    }
    // The first that has the key.
    Row<TeleportData> GetTeleportData(int zoneId, int teleportKey) const;

private:
    void ReadZone(int zoneId, std::string_view bytes) override;

    Lookup<int, std::vector<TeleportData>> _points;
    Lookup<int, RowGroups<eTeleportAreaType, TeleportData>> _byType;
};

}
