#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

#include "engine/base/Maths.h"

namespace engine {

// Triangles with a search tree over them. Built once and shared by all colliders that have this form.
class CollisionMesh {
public:
    using Triangle = std::array<Vector3, 3>;

    // `corners` are places in `vertices`, three for each triangle. What spans no area, or has no such vertex, is left
    // out.
    CollisionMesh(const std::vector<Vector3>& vertices, const std::vector<int32_t>& corners);
    ~CollisionMesh();

    // None when there are no triangles.
    const std::optional<Box>& Bounds() const { return _bounds; }
    std::vector<Triangle> Within(const Box& box) const;

    struct Hit {
        // How much of the way lies before it.
        float share;
        Vector3 point;
        Triangle triangle;
    };
    // The first triangle on the way, seen from either side.
    std::optional<Hit> FirstHit(Vector3 start, Vector3 way) const;

private:
    struct Tree;

    // Each with its own corners: found with one look into memory.
    std::vector<Triangle> _triangles;
    std::optional<Box> _bounds;
    std::unique_ptr<Tree> _tree;
};

}
