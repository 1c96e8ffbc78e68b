/*
 * Keys the teleport links by their Id when the table is read, and hands out the row of a given
 * link.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Zone.h"

namespace vanta {

class LoaderTeleportLinkData : public BaseLoader {
public:
    Row<TeleportLinkData> GetTeleportLinkData(int id) const { return _links[id]; }

private:
    void ReadStream() override { _links = KeyRows(GetDataObjects<TeleportLinkData>(), &TeleportLinkData::Id); }

    RowMap<int, TeleportLinkData> _links;
};

}
