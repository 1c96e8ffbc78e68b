/*
 * Samples the ground triangles into a square grid that holds a height and a flatness for each
 * cell. The constructor measures the ground, fits a square of whole units around it and then lets
 * Add enter one triangle after another. Add visits only the cells within the triangle's bounds and
 * keeps the higher surface where several overlap.
 */
#include "demo/tools/bake/Relief.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace vanta {
namespace {

int CellAt(float distance) {
    // A plain cast would round towards zero: -0.1 units is -0.4 cells, which floor puts into cell
    // -1 and a cast into cell 0.
    return static_cast<int>(std::floor(distance * CellSquare::PerUnit));
}

// Seen from above. Its border counts.
bool IsUnder(const Triangle& triangle, Vector2 point) {
    bool anyLeft = false, anyRight = false;
    for (int i = 0; i < 3; ++i) {
        Vector3 from = triangle[i], to = triangle[(i + 1) % 3];
        float turn = (to.x - from.x) * (point.y - from.z) - (to.z - from.z) * (point.x - from.x);
        anyLeft |= turn > 0;
        anyRight |= turn < 0;
    }
    // A point on an edge has a turn of 0 and sets neither flag, so it counts as under. Either
    // winding of the corners works.
    return !anyLeft || !anyRight;
}

}

int CellSquare::Column(float x) const {
    return CellAt(x - static_cast<float>(left));
}

int CellSquare::Row(float z) const {
    return CellAt(z - static_cast<float>(bottom));
}

Vector2 CellSquare::MiddleOf(int column, int row) const {
    auto middle = [](int from, int cell) {
        return static_cast<float>(from) + (static_cast<float>(cell) + 0.5f) / PerUnit;
    };
    return {middle(left, column), middle(bottom, row)};
}

Relief::Relief(const std::vector<Triangle>& ground) {
    if (ground.empty()) throw std::runtime_error("the scene has no ground to walk on");
    Vector3 low{INFINITY, INFINITY, INFINITY}, high = -low;
    for (const Triangle& triangle : ground) {
        for (Vector3 corner : triangle) {
            low = Min(low, corner);
            high = Max(high, corner);
        }
    }
    _lowest = low.y;
    _highest = high.y;
    _square.left = static_cast<int>(std::floor(low.x));
    _square.bottom = static_cast<int>(std::floor(low.z));
    int width = static_cast<int>(std::ceil(high.x)) - _square.left;
    int depth = static_cast<int>(std::ceil(high.z)) - _square.bottom;
    _square.side = std::max(width, depth);
    _square.left -= (_square.side - width) / 2;
    // Centres the shorter way. With a width of 10 and a depth of 3 from bottom 2, the square
    // begins at 2 - 7 / 2 = -1 and reaches 9.
    _square.bottom -= (_square.side - depth) / 2;
    _heights.assign(_square.Count(), -INFINITY);
    _flatness.resize(_square.Count());
    for (const Triangle& triangle : ground) Add(triangle);
}

void Relief::Add(const Triangle& triangle) {
    Vector3 across = Cross(triangle[1] - triangle[0], triangle[2] - triangle[0]);
    // A vertical triangle covers no area from above, and the height below is divided by this
    // value.
    if (across.y == 0) return;
    Vector3 low = Min(Min(triangle[0], triangle[1]), triangle[2]);
    Vector3 high = Max(Max(triangle[0], triangle[1]), triangle[2]);
    // A corner on the far border falls one cell outside: with a side of 10, Column gives 40 there,
    // but the last is 39.
    int last = _square.CountAlong() - 1;
    for (int row = _square.Row(low.z); row <= std::min(_square.Row(high.z), last); ++row) {
        for (int column = _square.Column(low.x); column <= std::min(_square.Column(high.x), last); ++column) {
            Vector2 middle = _square.MiddleOf(column, row);
            if (!IsUnder(triangle, middle)) continue;
            Vector3 corner = triangle[0];
            float rise = across.x * (middle.x - corner.x) + across.z * (middle.y - corner.z);
            // Solves the plane through the corners for the height at the middle of the cell.
            float height = corner.y - rise / across.y;
            size_t cell = static_cast<size_t>(row) * _square.CountAlong() + column;
            if (height <= _heights[cell]) continue;
            _heights[cell] = height;
            _flatness[cell] = std::abs(across.y) / across.Length();
        }
    }
}

}
