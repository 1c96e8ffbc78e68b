/*
 * Stores the teleport points of each zone and sorts them into lists by what they serve as.
 */
#include "client/data/loaders/zone/LoaderTeleportData.h"

#include "client/data/ClassToCSV.h"

namespace vanta {

Row<TeleportData> LoaderTeleportData::GetTeleportData(int zoneId, int teleportKey) const {
    return Sheet<TeleportData>(_points[zoneId]).First(&TeleportData::teleportKey, teleportKey);
}

void LoaderTeleportData::ReadZone(int zoneId, std::string_view bytes) {
    if (bytes.empty()) return;
    Sheet<TeleportData> points(_points.Add(zoneId, ClassToCSV::ReadString<TeleportData>(bytes)));
    for (eTeleportAreaType type : {eTeleportAreaType::Village, eTeleportAreaType::Revival, eTeleportAreaType::Map}) {
        // Each type is a bit of the flag, so a point with the bits of Village and Map is in both
        // lists.
        auto serves = [&](const TeleportData& point) { return (point.teleportTypeFlag & static_cast<int>(type)) != 0; };
        _byType.GetOrAdd(zoneId).Add(type, points.Where(serves));
    }
}

}
