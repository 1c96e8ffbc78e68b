#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <unordered_map>

#include "client/core/Singleton.h"
#include "engine/content/Template.h"

namespace vanta {

// What the world map shows, loaded ahead of it so that it opens without a delay. A load that has failed is repeated by
// the next request.
class WorldMapAssets : public PersistentSingleton<WorldMapAssets> {
public:
    using Load = Loading<Asset<Template>>;

    // For a zone that the player enters; the maps of all others are dropped. Does nothing for one without a map.
    void PreLoadZoneData(int32_t zoneId);
    void PreLoadWorldMapResource() { WorldModel(); }

    // The root has a ZoneMapPositionValue. Empty for a zone that has no map.
    Load ZoneMap(int32_t zoneId);
    // The root has a WorldMapPositionValue.
    Load WorldModel();

private:
    static void Request(Load& load, std::string_view address);

    // By address, which zones may share.
    std::unordered_map<std::string, Load> _zoneMaps;
    Load _worldModel;
};

}
