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

Zone& Zones::At(int32_t zoneId) {
    auto found = _all.find(zoneId);
    if (found != _all.end()) return found->second;
    return _all.try_emplace(zoneId, _world, *Tables::Get<LoaderZoneSettingData>().GetZoneData(zoneId)).first->second;
}

void Zones::Step() {
    for (auto& [id, zone] : _all) zone.StepFights();
    double passed = (_world.now - _lastStep).TotalSeconds();
    if (passed >= 0 && passed < VantaConst::ChannelUpdateSec) return;
    _lastStep = _world.now;
    for (auto& [id, zone] : _all) zone.Step(static_cast<float>(std::clamp(passed, 0.0, LongestStep)));
}

}
