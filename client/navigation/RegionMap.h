#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <vector>

#include "client/navigation/NavMeshFile.h"

namespace vanta {

// The numbered regions of a mesh, and the gates between them.
class RegionMap {
public:
    // An empty one: everything is blocked.
    RegionMap() = default;
    explicit RegionMap(const NavMeshFile& file);

    // Whether region B cannot be reached from region A. What the file does not list cannot.
    bool IsBlocked(uint32_t a, uint32_t b, uint64_t permissions) const;

private:
    struct Gate {
        uint32_t trigger = 0;
        std::vector<uint32_t> regions;
    };
    struct Region {
        std::optional<uint32_t> trigger;
        std::optional<std::vector<Gate>> gates;
    };

    bool MayEnter(uint32_t region, uint64_t permissions) const;
    bool IsConnected(uint32_t a, uint32_t b, uint64_t permissions) const;

    std::array<Region, NodeFlags::MaxArea + 1> _regions;
};

}
