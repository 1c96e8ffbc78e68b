#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Npc.h"

namespace vanta {

// What touching an object of a zone does.
class LoaderPicking : public BaseLoader {
public:
    Row<Picking> GetPickingData(int id) const { return _byId[id]; }

private:
    void ReadStream() override { _byId = KeyRows(GetDataObjects<Picking>(), &Picking::Id); }

    RowMap<int, Picking> _byId;
};

}
