/*
 * Picks the place that suits a guild's level, and checks that each place leads to a usable zone.
 * Choosing needs only this table; the zones are consulted in Check.
 */
#include "client/data/loaders/guild/LoaderGuildPlace.h"

#include <algorithm>

#include "client/data/loaders/zone/LoaderZoneSettingData.h"

namespace vanta {

int LoaderGuildPlace::GetGuildPlaceId(int level) const {
    Row<GuildPlace> best;
    for (const GuildPlace& place : _rows) {
        // With places at levels 1, 5 and 10, a guild of level 7 gets the one at 5. The strict
        // comparison keeps the earlier row on a tie. If none fits, the id is 0.
        if (place.GuildLevel <= level && (!best || place.GuildLevel > best->GuildLevel)) best = &place;
    }
    return CellOf(best, &GuildPlace::Id);
}

void LoaderGuildPlace::ReadStream() {
    _rows = GetRequiredDataObjects<GuildPlace>();
    _byId = KeyRows(_rows, &GuildPlace::Id);
    // Taking the row from min_element needs at least one, so the table is read as a required one.
    _first = &*std::ranges::min_element(_rows, {}, &GuildPlace::GuildLevel);
}

void LoaderGuildPlace::Check() const {
    for (const GuildPlace& place : _rows) {
        auto report = [&](std::string_view fault) {
            Report(place, "LoaderGuildPlace() {0} - PlaceId({1}), ZoneId({2})", fault, place.Id,
                   place.ZoneSettingDataId);
        };
        Row<ZoneSettingData> zone = Get<LoaderZoneSettingData>().GetZoneData(place.ZoneSettingDataId);
        if (!zone) {
            report("zone is null");
            // The tests below read the zone, so a missing one ends the checks of this place.
            continue;
        }
        if (zone->ZoneDisposeType != eZoneDisposeType::UserCount) report("not instance zone");
        if (zone->ExitType) report("ExitType is TRUE");
    }
}

}
