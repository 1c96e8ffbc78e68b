#pragma once

#include <string>
#include <string_view>

#include "client/data/BaseLoader.h"

namespace vanta {

struct ZoneSettingData;

// Reads a file for each zone of the zone table. Every zone must have one, if only an empty one.
class ZoneFileLoader : public BaseLoader {
protected:
    // The pattern formats the path from a zone's SpawnerName.
    explicit ZoneFileLoader(std::string_view pathPattern) : _pathPattern(pathPattern) {}

    // A DataError from it aborts the load, and is reported with the file's name.
    virtual void ReadZone(int zoneId, std::string_view bytes) = 0;

private:
    void ReadStreamBefore() final;
    void ReadStream() final;
    std::string PathOf(const ZoneSettingData& zone) const;

    std::string_view _pathPattern;
};

}
