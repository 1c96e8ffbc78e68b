#include "client/features/worldmap/WorldMapAssets.h"

#include "client/data/DataManager.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"
#include "client/features/tutorial/TutorialContents.h"
#include "engine/base/Format.h"
#include "engine/content/Content.h"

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

void WorldMapAssets::Request(Load& load, std::string_view address) {
    bool isWanted = load.Done() && !load.Succeeded();
    if (isWanted && Content::Instance().Has(address)) load = Content::Instance().Load<Template>(address);
}

}
