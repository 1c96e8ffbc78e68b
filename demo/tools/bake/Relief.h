#pragma once

#include <vector>

#include "demo/tools/bake/SolidTriangles.h"

namespace vanta {

// A square of cells on the ground. It begins at whole units, and cells lie row by row in the direction of z.
struct CellSquare {
    static constexpr int PerUnit = 4;

    int left = 0;
    int bottom = 0;
    // In units.
    int side = 0;

    int CountAlong() const { return side * PerUnit; }
    size_t Count() const { return static_cast<size_t>(CountAlong()) * CountAlong(); }
    // It may be outside.
    int Column(float x) const;
    int Row(float z) const;
    Vector2 MiddleOf(int column, int row) const;
};

// The uppermost surface in the middle of each cell.
class Relief {
public:
    // Throws std::runtime_error if there is no ground.
    explicit Relief(const std::vector<Triangle>& ground);

    const CellSquare& Square() const { return _square; }
    // -INFINITY where there is none.
    float Height(size_t cell) const { return _heights[cell]; }
    // The upward part of its normal.
    float Flatness(size_t cell) const { return _flatness[cell]; }
    float Lowest() const { return _lowest; }
    float Highest() const { return _highest; }

private:
    void Add(const Triangle& triangle);

    CellSquare _square;
    std::vector<float> _heights;
    std::vector<float> _flatness;
    float _lowest = 0;
    float _highest = 0;
};

}
