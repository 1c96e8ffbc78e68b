#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <unordered_map>

#include "client/core/Singleton.h"
#include "engine/content/Template.h"
#include "engine/graphics/Texture.h"

namespace vanta {

// What the maps show, loaded ahead of them so that they open without a delay. A load that has failed is repeated by
// the next request.
class WorldMapAssets : public PersistentSingleton<WorldMapAssets> {
public:
    using Load = Loading<Asset<Template>>;
    using Picture = Loading<Asset<Texture>>;

    // For a zone that the player enters; the maps of all others are dropped. Does nothing for one without a map.
    void PreLoadZoneData(int32_t zoneId);
    void PreLoadWorldMapResource() { WorldModel(); }

    // The root has a ZoneMapPositionValue. Empty for a zone that has no map.
    Load ZoneMap(int32_t zoneId);
    // The root has a WorldMapPositionValue.
    Load WorldModel();
    // Of the zone with this mesh, uploaded as soon as it is loaded. Empty for a zone that has none.
    Picture Minimap(std::string_view navmeshName);

private:
    // False if there is nothing to load, or nothing anew.
    template <class T>
    static bool Request(Loading<Asset<T>>& load, std::string_view address);

    // By address, which zones may share.
    std::unordered_map<std::string, Load> _zoneMaps;
    Load _worldModel;
    Picture _minimap;
    std::string _minimapAddress;
};

}
