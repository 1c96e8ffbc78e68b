/*
 * Indexes the teleport links by id and by zone, and works out what a journey costs.
 */
#include "client/data/loaders/zone/LoaderTeleportLinkData.h"

namespace vanta {

LoaderTeleportLinkData::Price LoaderTeleportLinkData::PriceOf(const TeleportLinkData& link) {
    // With a CostValue of 50, Cash costs 50 Dia and Free costs 0 Gold.
    return {link.MoveCostType == eMoveCostType::Cash ? eItemType::Dia : eItemType::Gold,
            link.MoveCostType == eMoveCostType::Free ? 0 : link.CostValue};
}

RowList<TeleportLinkData> LoaderTeleportLinkData::GetTeleportLinkDataByUI(int zoneId) const {
    // A copy, so that erasing from it leaves the zone's own list whole.
    RowList<TeleportLinkData> links = _byZone[zoneId];
    std::erase_if(links, [](Row<TeleportLinkData> link) { return link->MovePointUiType == eMovePointUiType::None; });
    return links;
}

void LoaderTeleportLinkData::ReadStream() {
    Sheet<TeleportLinkData> links = GetDataObjects<TeleportLinkData>();
    _byId = KeyRows(links, &TeleportLinkData::Id);
    _byZone = GroupRows(links, &TeleportLinkData::ZoneId);
}

}
