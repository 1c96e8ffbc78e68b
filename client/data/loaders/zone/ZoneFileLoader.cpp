/*
 * Goes over the zone table twice: first to load each zone's file, then to hand its bytes to
 * ReadZone. LoaderZoneSettingData must have its rows before either pass.
 */
#include "client/data/loaders/zone/ZoneFileLoader.h"

#include "client/data/loaders/zone/LoaderZoneSettingData.h"
#include "engine/base/DataError.h"

namespace vanta {

void ZoneFileLoader::ReadStreamBefore() {
    for (const ZoneSettingData& zone : Get<LoaderZoneSettingData>().GetZoneSettingDataList()) {
        LoadMemoryStreamFromFilePath(PathOf(zone));
    }
}

void ZoneFileLoader::ReadStream() {
    for (const ZoneSettingData& zone : Get<LoaderZoneSettingData>().GetZoneSettingDataList()) {
        std::string path = PathOf(zone);
        const std::string* bytes = GetBytesFromFile(path);
        if (!bytes) Fail(zone, "{0} is missing", path);
        try {
            ReadZone(zone.Id, *bytes);
        } catch (const DataError& error) {
            throw DataError(Format("{0}: {1}", path, error.what()));
        }
    }
}

// Both passes must form the same path, or the second would not find the file.
std::string ZoneFileLoader::PathOf(const ZoneSettingData& zone) const {
    return Format(_pathPattern, zone.SpawnerName);
}

}
