/*
 * Reads the invasion event table and keeps its rows keyed by Id, the one way to look them up.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Zone.h"

namespace vanta {

class LoaderInvastionEventData : public BaseLoader {
public:
    Row<InvasionEventData> GetInvasionEventData(int id) const { return _byId[id]; }

private:
    void ReadStream() override { _byId = KeyRows(GetDataObjects<InvasionEventData>(), &InvasionEventData::Id); }

    RowMap<int, InvasionEventData> _byId;
};

}
