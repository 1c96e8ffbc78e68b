#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "client/navigation/MarloNavMesh.h"

namespace vanta {

// Goes straight over a mesh, from triangle to triangle.
class StraightWalk {
public:
    struct Result {
        // The end, or a point just before the border at which the ground ends.
        NNInfo reached;
        bool isStopped = false;
        // The direction of that border, of length 1.
        Vector2 border;
    };

    explicit StraightWalk(const MarloNavMesh& mesh) : _navmesh(mesh) {}

    Result Go(const NNInfo& start, Vector2 end, uint64_t permissions, PathMove move);

private:
    using Border = MarloNavMesh::Border;
    // The borders by which the line may leave a triangle. Null if there are fewer.
    struct Exits {
        const Border* next = nullptr;
        const Border* other = nullptr;
    };
    // A corner on the line, past which the walk may also get on the other side. It is kept while the line touches it.
    struct Fork {
        size_t walked = 0;
        const Border* otherSide = nullptr;
        Vector2 corner;
    };

    const Border* NextBorder(uint64_t permissions, PathMove move);
    Exits FindExits(uint64_t permissions, PathMove move) const;
    const Border* BackToFork();
    Result StopAtBorder(const NNInfo& start) const;
    NNInfo Locate(Vector2 point) const;

    // How far to the left of the line a point lies.
    double SideOf(Vector2 point) const;
    bool IsOnLine(Vector2 point) const;
    bool IsCrossed(Vector2 left, Vector2 right) const;

    const MarloNavMesh& _navmesh;
    Vector2 _start;
    Vector2 _end;
    double _length = 0;
    std::vector<int32_t> _walked;
    std::optional<Fork> _fork;
};

}
