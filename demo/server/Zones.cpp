#include "demo/server/Zones.h"

#include <algorithm>

#include "client/data/VantaConst.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"
#include "demo/server/Tables.h"
#include "demo/server/World.h"

namespace vanta::demo {
namespace {

// After a longer pause of the server nobody jumps.
constexpr double LongestStep = 1;

const Tick stepZones([](World& world) { world.zones.Step(); });

}

Zone& Zones::At(int32_t zoneId, int64_t instance) {
    std::pair key(zoneId, instance);
    auto found = _all.find(key);
    if (found != _all.end()) return found->second;
    return _all.try_emplace(key, _world, *Tables::Get<LoaderZoneSettingData>().GetZoneData(zoneId)).first->second;
}

void Zones::Step() {
    for (auto& [key, zone] : _all) zone.StepFights();
    double passed = (_world.now - _lastStep).TotalSeconds();
    if (passed >= 0 && passed < VantaConst::ChannelUpdateSec) return;
    _lastStep = _world.now;
    for (auto& [key, zone] : _all) zone.Step(static_cast<float>(std::clamp(passed, 0.0, LongestStep)));
}

}
