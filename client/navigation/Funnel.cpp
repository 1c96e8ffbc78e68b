#include "client/navigation/Funnel.h"

#include "client/navigation/GroundPlane.h"

namespace vanta {

void Funnel::Pull(const NNInfo& start, const NNInfo& end, std::vector<NNInfo>& path) {
    // The end is a portal without width.
    AddBorder(ToVector2(end.clampedPosition), ToVector2(end.clampedPosition), end.node);
    path.assign(1, start);
    Vector2 from = ToVector2(start.clampedPosition);
    size_t portal = 0;
    PassPortalsAt(from, portal);
    while (auto corner = FindTurn(from, portal)) {
        from = *corner;
        PassPortalsAt(from, portal);
        if (portal == _portals.size()) break;
        path.push_back({_portals[portal - 1].node, ToVector3(from)});
    }
    path.push_back(end);
}

// The next corner on the way from a point through the portals from `portal` on, which becomes the one with that corner.
std::optional<Vector2> Funnel::FindTurn(Vector2 from, size_t& portal) const {
    size_t left = portal, right = portal;
    for (size_t i = portal + 1; i < _portals.size(); ++i) {
        // All that can be seen through the portals so far lies between these two.
        Vector2 leftEnd = _portals[left].left, rightEnd = _portals[right].right;
        const Portal& next = _portals[i];
        if (TurnOf(from, leftEnd, next.right) > 0) {
            portal = left;
            return leftEnd;
        }
        if (TurnOf(from, rightEnd, next.left) < 0) {
            portal = right;
            return rightEnd;
        }
        if (TurnOf(from, leftEnd, next.left) <= 0) left = i;
        if (TurnOf(from, rightEnd, next.right) >= 0) right = i;
    }
    return std::nullopt;
}

// A path that turns at a corner is past all the portals that end there.
void Funnel::PassPortalsAt(Vector2 corner, size_t& portal) const {
    while (portal < _portals.size() && (_portals[portal].left == corner || _portals[portal].right == corner)) ++portal;
}

}
