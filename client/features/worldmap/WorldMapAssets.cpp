/*
 * Holds the loads of zone maps, of the world model and of one minimap, and hands them out while
 * they may still be running. Each goes through Request, which starts a load just where one is
 * needed, so callers may ask as often as they like. Entering a zone drops the maps of other
 * addresses.
 */
#include "client/features/worldmap/WorldMapAssets.h"

#include <utility>

#include "client/data/DataManager.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"
#include "client/features/tutorial/TutorialContents.h"
#include "engine/base/Format.h"
#include "engine/content/Content.h"
#include "engine/graphics/GraphicsDevice.h"

namespace vanta {
namespace {

constexpr std::string_view WorldModelAddress = "Art/Icon_RuntimeLoad/MapImage/Worldmap/WorldMap.prefab";

std::string ZoneMapAddress(const ZoneSettingData& zone) {
    return Format("Art/Icon_RuntimeLoad/MapImage/Zonemap/{0}.prefab", zone.NavMeshName);
}

}

void WorldMapAssets::PreLoadZoneData(int32_t zoneId) {
    Row<ZoneSettingData> zone = DataManager::Get<LoaderZoneSettingData>().GetZoneData(zoneId);
    if (!zone || !zone->ZoneUIMapViewType || zone->ZoneUIMapType == eZoneUIMapType::TestMap) return;
    if (TutorialContents::IsTutorialZone()) return;
    // Before the request, and by address, so that a map already loaded for this zone stays and is
    // not loaded again.
    std::erase_if(_zoneMaps, [address = ZoneMapAddress(*zone)](const auto& map) { return map.first != address; });
    ZoneMap(zoneId);
}

WorldMapAssets::Load WorldMapAssets::ZoneMap(int32_t zoneId) {
    Row<ZoneSettingData> zone = DataManager::Get<LoaderZoneSettingData>().GetZoneData(zoneId);
    if (!zone) return {};
    std::string address = ZoneMapAddress(*zone);
    Load& map = _zoneMaps[address];
    Request(map, address);
    return map;
}

WorldMapAssets::Load WorldMapAssets::WorldModel() {
    Request(_worldModel, WorldModelAddress);
    return _worldModel;
}

WorldMapAssets::Picture WorldMapAssets::Minimap(std::string_view navmeshName) {
    std::string address = Format("Art/Icon_RuntimeLoad/MapImage/Minimap/{0}.png", navmeshName);
    if (std::exchange(_minimapAddress, address) != address) _minimap = {};
    // Leaves before Then, so that a load gets its handler once and not with every call.
    if (!Request(_minimap, address)) return _minimap;
    _minimap.Then([](const Asset<Texture>& picture) {
        if (!picture) return;
        // It is drawn much smaller than it is.
        picture->filter = TextureFilter::Mipmaps;
        if (GraphicsDevice* device = GraphicsDevice::Existing()) device->Prepare(*picture);
    });
    return _minimap;
}

template <class T>
bool WorldMapAssets::Request(Loading<Asset<T>>& load, std::string_view address) {
    // A load that is running or has succeeded is kept. A new or failed one is replaced, provided
    // that the content has the address.
    if (!load.Done() || load.Succeeded() || !Content::Instance().Has(address)) return false;
    load = Content::Instance().Load<T>(address);
    return true;
}

}
