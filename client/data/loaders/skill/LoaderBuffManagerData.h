/*
 * Reads the buff manager rows into a map keyed by their id and hands out single rows from it.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Buff.h"

namespace vanta {

class LoaderBuffManagerData : public BaseLoader {
public:
    Row<BuffManagerData> GetBuffManagerData(int id) const { return _entries[id]; }

private:
    void ReadStream() override { _entries = KeyRows(GetDataObjects<BuffManagerData>(), &BuffManagerData::id); }

    RowMap<int, BuffManagerData> _entries;
};

}
