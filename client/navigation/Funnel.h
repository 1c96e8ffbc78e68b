#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "client/navigation/NNInfo.h"

namespace vanta {

// Pulls a path straight like a string, within the borders that it crosses.
class Funnel {
public:
    void Clear() { _portals.clear(); }
    // The border's ends as seen by one who crosses it to enter the triangle.
    void AddBorder(Vector2 left, Vector2 right, int32_t node) { _portals.push_back({left, right, node}); }
    // Replaces the path by start, corners and end.
    void Pull(const NNInfo& start, const NNInfo& end, std::vector<NNInfo>& path);

private:
    struct Portal {
        Vector2 left;
        Vector2 right;
        int32_t node = NNInfo::NoNode;
    };

    std::optional<Vector2> FindTurn(Vector2 from, size_t& portal) const;
    void PassPortalsAt(Vector2 corner, size_t& portal) const;

    std::vector<Portal> _portals;
};

}
