/*
 * Keeps the table of guild donations and finds one by its id, by its type or in the whole list.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Guild.h"

namespace vanta {

// What members can donate.
class LoaderGuildGive : public BaseLoader {
public:
    Row<GuildGive> GetGuildGiveData(int giveId) const { return _byId[giveId]; }
    // Returns the first row of the type; others of that type are reached by id or through the
    // list.
    Row<GuildGive> GetGuildGiveData(eGiveType type) const { return _rows.First(&GuildGive::GiveType, type); }
    Sheet<GuildGive> GetDataList() const { return _rows; }

private:
    void ReadStream() override {
        _rows = GetDataObjects<GuildGive>();
        _byId = KeyRows(_rows, &GuildGive::Id);
    }

    Sheet<GuildGive> _rows;
    RowMap<int, GuildGive> _byId;
};

}
