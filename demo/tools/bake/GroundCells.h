#pragma once

#include <cstdint>
#include <vector>

#include "client/navigation/NavMeshFile.h"
#include "demo/tools/bake/Relief.h"

namespace vanta {

struct ZoneLayout;

// The ground of a zone in small cells, each with what it is to one who walks there. Where a bridge crosses the stream
// the uppermost ground counts, as it does for the height of characters.
class GroundCells {
public:
    // What a hero climbs in one step, the room that he needs above it, and how steep he walks, in degrees.
    static constexpr float StepHeight = 0.5f;
    static constexpr float HeadRoom = 1.8f;
    static constexpr float SteepestSlope = 48;
    // A cell on which nobody can be.
    static constexpr uint8_t Closed = 0;
    // GroundMesh has six bits for a kind.
    static constexpr size_t MostKinds = 63;

    GroundCells(const SolidTriangles& solids, const ZoneLayout& layout);

    const CellSquare& Square() const { return _relief.Square(); }
    // Closed, or a number from 1 on that stands for its flags.
    uint8_t KindOf(size_t cell) const { return _kinds[cell]; }
    const NodeFlags& FlagsOf(uint8_t kind) const { return _flags[kind - 1]; }

private:
    void CloseWhatIsSteep();
    void CloseLedges();
    void CloseObstacles(const std::vector<Triangle>& obstacles);
    uint8_t KindWith(const NodeFlags& flags);

    Relief _relief;
    std::vector<uint8_t> _kinds;
    std::vector<NodeFlags> _flags;
};

}
