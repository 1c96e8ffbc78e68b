/*
 * Keeps the punitive events by id, to be fetched singly or as a list. The zone and character that
 * they refer to are left to Check, as they belong to other loaders.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Dungeon.h"

namespace vanta {

// Events in which everybody gathers to kill a boss.
class LoaderPunitiveData : public BaseLoader {
public:
    Row<PunitiveData> GetPunitiveData(int punitiveID) const { return _byId[punitiveID]; }
    RowList<PunitiveData> GetPunitiveDataList() const { return _byId.Values(); }

private:
    void ReadStream() override { _byId = KeyRows(GetDataObjects<PunitiveData>(), &PunitiveData::Id); }
    void Check() const override;

    RowMap<int, PunitiveData> _byId;
};

}
