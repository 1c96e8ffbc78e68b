#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Guild.h"

namespace vanta {

class LoaderGuildPlace : public BaseLoader {
public:
    Row<GuildPlace> GetGuildPlace(int id) const { return _byId[id]; }
    // Of the best place that a guild of this level may rent.
    int GetGuildPlaceId(int level) const;
    // That of the lowest level.
    Row<GuildPlace> GetFirstGuildPlace() const { return _first; }
    Row<GuildPlace> GetGuildPlaceByGrade(eGuildPlaceGrade grade) const {
        return _rows.First(&GuildPlace::GuildPlaceGrade, grade);
    }
    bool IsGuildPlaceZoneId(int zoneId) const {
        return static_cast<bool>(_rows.First(&GuildPlace::ZoneSettingDataId, zoneId));
    }

private:
    void ReadStream() override;
    void Check() const override;

    Sheet<GuildPlace> _rows;
    RowMap<int, GuildPlace> _byId;
    Row<GuildPlace> _first;
};

}
