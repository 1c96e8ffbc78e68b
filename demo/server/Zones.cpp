/*
 * Owns the zones, creates them on demand and drives them from one Tick. Fights are stepped every
 * time, the rest only once ChannelUpdateSec has passed. Zones live in map nodes, so references to
 * them hold until DropDeserted erases them.
 */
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
    // Built in place, because a Zone cannot be copied.
    return _all.try_emplace(key, _world, *Tables::Get<LoaderZoneSettingData>().GetZoneData(zoneId), instance)
        .first->second;
}

const Actor* Zones::FindActor(int32_t zId) const {
    for (const auto& [key, zone] : _all) {
        if (auto found = zone.actors.find(zId); found != zone.actors.end()) return &found->second;
    }
    return nullptr;
}

void Zones::Step() {
    for (auto& [key, zone] : _all) zone.StepFights();
    double passed = (_world.now - _lastStep).TotalSeconds();
    // A negative value means that the clock was set back. Stepping at once resets _lastStep, where
    // waiting would freeze the zones until the clock caught up.
    if (passed >= 0 && passed < VantaConst::ChannelUpdateSec) return;
    _lastStep = _world.now;
    DropDeserted();
    // A pause of 5 seconds counts as 1, and a clock set back as 0.
    for (auto& [key, zone] : _all) zone.Step(static_cast<float>(std::clamp(passed, 0.0, LongestStep)));
}

void Zones::DropDeserted() {
    std::erase_if(_all, [this](const auto& entry) {
        auto [zoneId, instance] = entry.first;
        // Only the visits numbered by NewVisit are below 0, so other zones stay once created.
        if (instance >= 0) return false;
        return std::ranges::none_of(_world.players,
                                    [&](const auto& other) { return other.second.Visits(zoneId, instance); });
    });
}

}
