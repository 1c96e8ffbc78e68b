#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

#include "engine/base/Maths.h"

namespace engine {

// Triangles with a bounding volume hierarchy over them. Built once and shared by all colliders that use this mesh.
class CollisionMesh {
public:
    using Triangle = std::array<Vector3, 3>;

    // `corners` are indices into `vertices`, three for each triangle. Degenerate triangles, and those with an index out
    // of range, are skipped.
    CollisionMesh(const std::vector<Vector3>& vertices, const std::vector<int32_t>& corners);
    ~CollisionMesh();

    // Nullopt when there are no triangles.
    const std::optional<Box>& Bounds() const { return _bounds; }
    std::vector<Triangle> Within(const Box& box) const;

    struct Hit {
        // The hit's fraction along `way`.
        float share;
        Vector3 point;
        Triangle triangle;
    };
    // The first triangle that the ray hits, front or back.
    std::optional<Hit> FirstHit(Vector3 start, Vector3 way) const;

private:
    struct Tree;

    // Each holds its own vertices, not indices, so that it takes one memory access.
    std::vector<Triangle> _triangles;
    std::optional<Box> _bounds;
    std::unique_ptr<Tree> _tree;
};

}
