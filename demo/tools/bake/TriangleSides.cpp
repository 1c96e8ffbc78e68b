/*
 * Lists the sides of a mesh's triangles, and uses that list to swap the diagonals of neighbouring
 * triangles that are needlessly thin. SidesOf sorts the sides so that the two triangles of a
 * shared side come one after the other. AvoidSlivers walks these pairs, and begins again with a
 * fresh list until a round changes nothing.
 */
#include <algorithm>
#include <tuple>

#include "demo/tools/bake/GroundMesh.h"

namespace vanta {
namespace {

// Whether the circle through the triangle's corners has the point inside. The corners are clockwise.
bool IsInCircle(const GroundMesh& mesh, const GroundMesh::Triangle& triangle, int32_t point) {
    // Products of four differences add up here: with differences of 1000 they reach 10^12, too
    // much for 32 bits.
    int64_t sum = 0;
    GroundMesh::Point middle = mesh.points[point];
    int64_t x[3], y[3];
    for (int i = 0; i < 3; ++i) {
        x[i] = mesh.points[triangle.corners[i]].column - middle.column;
        y[i] = mesh.points[triangle.corners[i]].row - middle.row;
    }
    for (int i = 0; i < 3; ++i) {
        int next = (i + 1) % 3, last = (i + 2) % 3;
        sum += (x[i] * x[i] + y[i] * y[i]) * (x[next] * y[last] - x[last] * y[next]);
    }
    // For the corners (0,0), (0,2), (2,0) the point (1,1) gives -8 and is inside, while (2,2) lies
    // on the circle and gives 0. Not counting 0 keeps the diagonal of a square from being swapped
    // back and forth for ever.
    return sum < 0;
}

}

std::vector<TriangleSide> SidesOf(const GroundMesh& mesh) {
    std::vector<TriangleSide> sides;
    for (int32_t i = 0; i < std::ssize(mesh.triangles); ++i) {
        for (int32_t corner = 0; corner < 3; ++corner) {
            const auto& corners = mesh.triangles[i].corners;
            // Neighbours may name the side in opposite directions; ordering its ends makes both
            // entries agree. The stored corner is the one opposite the side.
            auto [low, high] = std::minmax(corners[(corner + 1) % 3], corners[(corner + 2) % 3]);
            sides.push_back({low, high, i, corner});
        }
    }
    std::sort(sides.begin(), sides.end(), [](const TriangleSide& a, const TriangleSide& b) {
        return std::tie(a.low, a.high, a.triangle) < std::tie(b.low, b.high, b.triangle);
    });
    return sides;
}

void AvoidSlivers(GroundMesh& mesh) {
    for (bool anyTurned = true; anyTurned;) {
        anyTurned = false;
        std::vector<TriangleSide> sides = SidesOf(mesh);
        // Sides of a triangle that has changed are out of date until the next round.
        std::vector<bool> changed(mesh.triangles.size());
        for (size_t i = 1; i < sides.size(); ++i) {
            const TriangleSide &one = sides[i - 1], &other = sides[i];
            if (!one.IsSharedWith(other) || changed[one.triangle] || changed[other.triangle]) continue;
            GroundMesh::Triangle &first = mesh.triangles[one.triangle], &second = mesh.triangles[other.triangle];
            // The side is the border between two kinds of ground, and a swap would move it.
            if (first.kind != second.kind) continue;
            int32_t tip = first.corners[one.corner], from = first.corners[(one.corner + 1) % 3],
                    to = first.corners[(one.corner + 2) % 3], far = second.corners[other.corner];
            if (!IsInCircle(mesh, first, far)) continue;
            // Both new triangles must keep the winding that IsInCircle relies on. Where the four
            // corners form a dent, one of them would not.
            if (mesh.Turn(tip, from, far) >= 0 || mesh.Turn(tip, far, to) >= 0) continue;
            first.corners = {tip, from, far};
            second.corners = {tip, far, to};
            changed[one.triangle] = changed[other.triangle] = anyTurned = true;
        }
    }
}

}
