#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Zone.h"
#include "client/protocol/enums/Item.h"

namespace vanta {

// A link names a teleport point of a zone as a place to go to.
class LoaderTeleportLinkData : public BaseLoader {
public:
    struct Price {
        // Gold or diamonds.
        eItemType currency{};
        int32_t amount = 0;
    };
    // Of the journey there.
    static Price PriceOf(const TeleportLinkData& link);

    Row<TeleportLinkData> GetTeleportLinkData(int id) const { return _byId[id]; }
    // Those that lead into the zone, and those of them that the world map shows.
    const RowList<TeleportLinkData>& GetTeleportLinkDataByZoneId(int zoneId) const { return _byZone[zoneId]; }
    RowList<TeleportLinkData> GetTeleportLinkDataByUI(int zoneId) const;

private:
    void ReadStream() override;

    RowMap<int, TeleportLinkData> _byId;
    RowGroups<int, TeleportLinkData> _byZone;
};

}
