/*
 * Keys the aggro settings by their Id when the table is read, and finds them by it.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Ai.h"

namespace vanta {

class LoaderAggro : public BaseLoader {
public:
    Row<AggroConfig> GetAggroData(int id) const { return _configs[id]; }

private:
    void ReadStream() override { _configs = KeyRows(GetDataObjects<AggroConfig>(), &AggroConfig::Id); }

    RowMap<int, AggroConfig> _configs;
};

}
