/*
 * Keeps one row for each guild option type. The type is the only key, so no sheet is stored.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Guild.h"

namespace vanta {

class LoaderGuildOption : public BaseLoader {
public:
    Row<GuildOption> GetGuildOptionData(eOptionType type) const { return _byType[type]; }

private:
    void ReadStream() override { _byType = KeyRows(GetDataObjects<GuildOption>(), &GuildOption::OptionType); }

    RowMap<eOptionType, GuildOption> _byType;
};

}
