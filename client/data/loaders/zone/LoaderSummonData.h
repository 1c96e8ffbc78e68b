/*
 * Reads the summon table and keeps its rows keyed by Id, for lookups by that id.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Spawn.h"

namespace vanta {

class LoaderSummonData : public BaseLoader {
public:
    Row<SummonData> GetSummonData(int id) const { return _byId[id]; }

private:
    void ReadStream() override { _byId = KeyRows(GetDataObjects<SummonData>(), &SummonData::Id); }

    RowMap<int, SummonData> _byId;
};

}
