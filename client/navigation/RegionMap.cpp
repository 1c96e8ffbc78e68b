/*
 * Answers whether closed gates part two regions. The constructor turns the file's lists into a
 * table by region number, and IsBlocked first checks both regions' own triggers, then searches
 * from gate to gate. Gates lead from the region that lists them, so the answer may differ in the
 * other direction.
 */
#include "client/navigation/RegionMap.h"

#include <bitset>

#include "client/navigation/Permissions.h"
#include "engine/base/Lists.h"

namespace vanta {

RegionMap::RegionMap(const NavMeshFile& file) {
    for (const auto& [index, trigger] : file.regionTriggerId) {
        if (index < _regions.size()) _regions[index].trigger = trigger;
    }
    for (const NavMeshFile::RegionConnection& connection : file.regionConnections) {
        if (connection.region >= _regions.size()) continue;
        auto& gates = _regions[connection.region].gates;
        if (!gates) gates.emplace();
        for (const NavMeshFile::Gate& gate : connection.gates) {
            // All triggers with the same bit are one.
            uint32_t trigger = gate.trigger == 0 ? 0 : PermissionBits + gate.trigger % PermissionBits;
            // Triggers 5 and 69 both become 69 and share an entry. 64 becomes 64 and not 0, which
            // would mean no gate.
            auto* known = FindBy(*gates, trigger, &Gate::trigger);
            Gate& own = known ? *known : gates->emplace_back(trigger);
            for (uint32_t region : gate.regions) {
                if (region < _regions.size()) own.regions.push_back(region);
            }
        }
    }
}

bool RegionMap::IsBlocked(uint32_t a, uint32_t b, uint64_t permissions) const {
    // This also keeps both numbers within the table, which IsConnected reads unchecked.
    if (!MayEnter(a, permissions) || !MayEnter(b, permissions)) return true;
    return a != b && !IsConnected(a, b, permissions);
}

bool RegionMap::MayEnter(uint32_t region, uint64_t permissions) const {
    // A region without a trigger is closed, while one with trigger 0 is open to all.
    return region < _regions.size() && _regions[region].trigger && CheckAuth(permissions, *_regions[region].trigger);
}

bool RegionMap::IsConnected(uint32_t a, uint32_t b, uint64_t permissions) const {
    std::bitset<std::tuple_size_v<decltype(_regions)>> visited;
    std::array<uint32_t, std::tuple_size_v<decltype(_regions)>> open;
    size_t count = 0;
    auto visit = [&](uint32_t region) {
        if (visited[region]) return;
        visited[region] = true;
        // A region is put here once at most, so the array can't overflow.
        open[count++] = region;
    };
    visit(a);
    while (count > 0) {
        const Region& region = _regions[open[--count]];
        // It is not known what lies behind it.
        if (!region.gates) return false;
        for (const Gate& gate : *region.gates) {
            if (!CheckAuth(permissions, gate.trigger)) continue;
            // Looked for before going on, so the gates of B itself don't matter.
            if (Contains(gate.regions, b)) return true;
            for (uint32_t next : gate.regions) visit(next);
        }
    }
    return false;
}

}
