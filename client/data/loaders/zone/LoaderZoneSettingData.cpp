/*
 * Reads the zones, their areas and the area events, and puts the areas into the zones they belong
 * to. Check then tests each zone's server type and its teleport link, for which it needs
 * LoaderTeleportLinkData.
 */
#include "client/data/loaders/zone/LoaderZoneSettingData.h"

#include "client/data/loaders/zone/LoaderTeleportLinkData.h"

namespace vanta {

std::set<int> LoaderZoneSettingData::GetInterNode() const {
    std::set<int> ids;
    for (const ZoneSettingData& zone : _rows) {
        if (zone.ServerType == eServerType::Inter) ids.insert(zone.Id);
    }
    return ids;
}

void LoaderZoneSettingData::ReadStream() {
    // A span that can be written to, as the areas are added to the zones below. _rows and the maps
    // see the same rows.
    std::span<ZoneSettingData> zones = GetDataObjects<ZoneSettingData>();
    _rows = zones;
    _byId = KeyRows(_rows, &ZoneSettingData::Id);
    // This key lists the zones of all groups, so no zone may have it as its own ServerGroup, or it
    // would be listed twice.
    _byServerGroup.Add(AllServerGroups, _byId.Values());
    RowGroups<int, AreaSettingData> areas = GroupRows(GetDataObjects<AreaSettingData>(), &AreaSettingData::ZoneId);
    for (ZoneSettingData& zone : zones) {
        _byServerGroup.GetOrAdd(zone.ServerGroup).push_back(&zone);
        for (Row<AreaSettingData> area : areas[zone.Id]) AddUnique(zone.AreaSettings, area->AreaId, *area);
    }
    _events = KeyRows(GetDataObjects<AreaEvent>(), &AreaEvent::ID);
}

void LoaderZoneSettingData::Check() const {
    for (const ZoneSettingData& zone : _rows) CheckZone(zone);
}

void LoaderZoneSettingData::CheckZone(const ZoneSettingData& zone) const {
    if (zone.ServerType != eServerType::Game && zone.ServerType != eServerType::Inter) {
        // Ends the check of this zone, so its link is not looked at.
        return Report(zone, "LoaderZoneSettingData() Wrong ServerType - ZoneId({0}), ServerType({1})", zone.Id,
                      zone.ServerType);
    }
    Row<TeleportLinkData> link = Get<LoaderTeleportLinkData>().GetTeleportLinkData(zone.TeleportLinkId);
    if (!link) {
        Report(zone, "LoaderZoneSettingData() Wrong TeleportLinkId - ZoneId({0}), TeleportLinkId({1})", zone.Id,
               zone.TeleportLinkId);
    } else if (link->ZoneId != zone.Id) {
        Report(
            zone,
            "LoaderZoneSettingData() Different ZoneId - ZoneId({0}), TeleportLinkId({1}), ZondIdByTeleportLinkId({2})",
            zone.Id, link->Id, link->ZoneId);
    }
}

}
