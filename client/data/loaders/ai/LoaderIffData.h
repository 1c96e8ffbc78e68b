/*
 * Keys the IFF rules by Id when the table is read, and finds them by it.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Ai.h"

namespace vanta {

class LoaderIffData : public BaseLoader {
public:
    Row<IffData> GetIffData(int id) const { return _rules[id]; }

private:
    void ReadStream() override { _rules = KeyRows(GetDataObjects<IffData>(), &IffData::Id); }

    RowMap<int, IffData> _rules;
};

}
