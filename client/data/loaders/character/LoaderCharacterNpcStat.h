#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/StatOption.h"
#include "client/data/records/Character.h"

namespace vanta {

class LoaderCharacterNpcStat : public BaseLoader {
public:
    Row<CharacterNpcStat> GetCharacterNpcStatData(int id) const { return _byId[id]; }
    // One option for each column that is named like a stat, also where it is 0. Null for a player character.
    Row<StatOptions> GetCharacterNpcStatList(int characterBaseId) const { return _optionsByBody[characterBaseId]; }

private:
    void ReadStream() override;
    void Connect() override;

    RowMap<int, CharacterNpcStat> _byId;
    OrderedMap<int, StatOptions> _options;
    RowMap<int, StatOptions> _optionsByBody;
};

}
