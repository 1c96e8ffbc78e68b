#pragma once

#include <array>
#include <cstdint>
#include <vector>

namespace vanta {

class GroundCells;

// The walkable ground as triangles between corners of its cells. Neighbours share whole edges.
struct GroundMesh {
    struct Point {
        int column = 0;
        int row = 0;

        bool operator==(const Point&) const = default;
    };
    struct Triangle {
        // Clockwise as seen from above.
        std::array<int32_t, 3> corners;
        uint8_t kind = 0;
    };

    std::vector<Point> points;
    std::vector<Triangle> triangles;

    // A hero's middle keeps so far away from walls.
    static constexpr float Radius = 0.5f;
    // Of several parts that nobody can walk between only the largest is kept, with the water beside it. Throws
    // std::runtime_error if there is none, or too much for one mesh.
    static GroundMesh Of(const GroundCells& cells);

    // Positive if the points turn to the left.
    int64_t Turn(int32_t a, int32_t b, int32_t c) const;
};

// The sides of all triangles, those between the same two points one after the other.
struct TriangleSide {
    int32_t low = 0;
    int32_t high = 0;
    int32_t triangle = 0;
    // Opposite to it.
    int32_t corner = 0;

    bool IsSharedWith(const TriangleSide& other) const { return low == other.low && high == other.high; }
};
std::vector<TriangleSide> SidesOf(const GroundMesh& mesh);

// Turns shared sides until the triangles are as far from slivers as their points allow.
void AvoidSlivers(GroundMesh& mesh);

}
