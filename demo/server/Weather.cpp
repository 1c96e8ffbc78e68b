/*
 * Switches rain and sand on and off by timers and works out what each player feels. Through the
 * Tick below, Step first turns the phases that are over, then asks At for each player and sends
 * only what differs from the last notice. The phases are shared by all zones; the area under the
 * character decides whether one is felt.
 */
#include "demo/server/Weather.h"

#include <utility>

#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/data/loaders/zone/LoaderAreaLatticeData.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"
#include "client/navigation/GroundPlane.h"
#include "client/protocol/ZoneNotice.h"
#include "demo/server/Tables.h"
#include "demo/server/World.h"
#include "engine/base/Format.h"

namespace vanta::demo {
namespace {

const Tick changeWeather([](World& world) { world.weather.Step(world); });

}

eWeatherType Weather::At(const Player& player) const {
    int32_t zoneId = player.place.zoneId;
    int areaId = Tables::Get<LoaderAreaLatticeData>().GetAreaId(zoneId, ToVector3(player.Body().position));
    Row<AreaSettingData> area = Tables::Get<LoaderZoneSettingData>().GetAreaSettingData(zoneId, areaId);
    // The area comes first, so weather set in the conditions changes nothing where the table lists
    // none.
    if (!area || area->WeatherType == eWeatherType::None) return eWeatherType::None;
    if (player.world.conditions.weather) return *player.world.conditions.weather;
    if (area->WeatherConfig == eWeatherConfig::Always) return area->WeatherType;
    auto phase = _phases.find(area->WeatherType);
    return phase != _phases.end() && phase->second.isOn ? area->WeatherType : eWeatherType::None;
}

void Weather::Step(World& world) {
    for (eWeatherType type : {eWeatherType::Rain, eWeatherType::Sand}) {
        // A new entry counts as on, so its first Turn switches it off: the weather begins with a
        // gap.
        Phase& phase = _phases.try_emplace(type, Phase{true}).first->second;
        if (world.now >= phase.end) Turn(type, phase, world.now);
    }
    for (auto& [uId, player] : world.players) {
        if (!player.IsAt(Stage::Zone) || !player.IsConnected() || player.Body().isHidden) continue;
        eWeatherType weather = At(player);
        if (std::exchange(player.toldWeather, weather) != weather) player.Send(SC_AreaWeatherNotify{weather});
    }
}

// The constants are seconds, and by how many they vary.
void Weather::Turn(eWeatherType type, Phase& phase, DateTime now) {
    phase.isOn = !phase.isOn;
    // Rain that starts reads RainMaintainTime, rain that ends RainRandomGap. With the values 300
    // and 60, the phase lasts 240 to 360 seconds.
    std::string name = Format("{0}{1}", type, phase.isOn ? "MaintainTime" : "RandomGap");
    Row<ConstantConfig> seconds = Tables::Get<LoaderConstantConfig>().GetConstantCofigData(name);
    auto mean = static_cast<float>(seconds->Value1);
    auto variation = static_cast<float>(seconds->Value2);
    phase.end = now + TimeSpan::FromSeconds(_random.Between(mean - variation, mean + variation));
}

}
