/*
 * Turns the open cells of a zone into a mesh of triangles, with Recast doing the geometry. The
 * cells are laid out flat, narrowed by the radius and marked with their kind and square; regions,
 * contours and triangles then follow, each made from the step before. The kind travels through
 * Recast in the area byte and is read back from each triangle. At last the mesh is cut down to its
 * largest walkable part and what borders on it. Points are counted in cells, and a Recast step
 * that fails throws.
 */
#include "demo/tools/bake/GroundMesh.h"

#include <algorithm>
#include <memory>
#include <stdexcept>

#include <recastnavigation/Recast.h>

#include "demo/tools/bake/GroundCells.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"

namespace vanta {
namespace {

// How far, in cells, the border of the mesh may leave that of the open ground.
constexpr float BorderError = 1.3f;
// Open ground is cut into squares of so many cells, whose corners keep its triangles from becoming slivers.
constexpr int SquareSide = 16 * CellSquare::PerUnit;
// Regions are merged up to this many cells.
constexpr int LargestMerged = 60 * 60;

// Recast's objects have free functions of their own, which this calls even when Check throws
// halfway.
template <class T>
using Freed = std::unique_ptr<T, void (*)(T*)>;

class RecastLog : public rcContext {
public:
    RecastLog() : rcContext(true) { enableTimer(false); }

protected:
    void doLog(rcLogCategory category, const char* text, int length) override {
        if (category != RC_LOG_PROGRESS) Log::Warning(std::string_view(text, length));
    }
};

void Check(bool isDone, const char* step) {
    if (!isDone) throw std::runtime_error(std::string("there is too much ground for one mesh: ") + step);
}

// The open cells, all at one height: steps and slopes have been dealt with.
Freed<rcCompactHeightfield> Flatten(RecastLog& log, const GroundCells& cells) {
    int count = cells.Square().CountAlong();
    Freed<rcHeightfield> field(rcAllocHeightfield(), rcFreeHeightField);
    // One unit is one cell here, and every span reaches from 0 to 1, so no difference in height
    // parts neighbouring cells.
    const float low[3] = {}, high[3] = {static_cast<float>(count), 1, static_cast<float>(count)};
    Check(rcCreateHeightfield(&log, *field, count, count, low, high, 1, 1), "cells");
    for (int row = 0; row < count; ++row) {
        for (int column = 0; column < count; ++column) {
            if (cells.KindOf(static_cast<size_t>(row) * count + column) == GroundCells::Closed) continue;
            Check(rcAddSpan(&log, *field, column, row, 0, 1, RC_WALKABLE_AREA, 0), "spans");
        }
    }
    Freed<rcCompactHeightfield> flat(rcAllocCompactHeightfield(), rcFreeCompactHeightfield);
    Check(rcBuildCompactHeightfield(&log, 1, 1, *field, *flat), "heightfield");
    return flat;
}

// The mark of a cell is a byte, and no polygon holds cells with different ones: six bits for the kind of ground, and
// two that tell its square from those beside it.
uint8_t MarkOf(uint8_t kind, int squareColumn, int squareRow) {
    // Kind 5 in square column 3 and row 2 gives 20 + 2 + 0 = 22, and 22 >> 2 is 5 again. Kinds
    // start at 1, so no mark equals RC_NULL_AREA, and 63 is the highest that fits.
    return static_cast<uint8_t>(kind << 2 | squareColumn % 2 << 1 | squareRow % 2);
}
uint8_t KindOfMark(uint8_t mark) {
    return mark >> 2;
}

void MarkCells(rcCompactHeightfield& flat, const GroundCells& cells) {
    for (int cell = 0; cell < flat.width * flat.height; ++cell) {
        const rcCompactCell& span = flat.cells[cell];
        // Closed cells have no span, and the erosion has set others to RC_NULL_AREA; a mark would
        // open those again.
        if (span.count == 0 || flat.areas[span.index] == RC_NULL_AREA) continue;
        int column = cell % flat.width, row = cell / flat.width;
        flat.areas[span.index] = MarkOf(cells.KindOf(cell), column / SquareSide, row / SquareSide);
    }
}

GroundMesh FromPolygons(const rcPolyMesh& polygons) {
    GroundMesh mesh;
    for (int i = 0; i < polygons.nverts; ++i) {
        mesh.points.push_back({polygons.verts[i * 3], polygons.verts[i * 3 + 2]});
    }
    for (int i = 0; i < polygons.npolys; ++i) {
        // Each polygon takes twice nvp numbers: its corners, then its neighbours, which are not
        // needed here.
        const uint16_t* corners = polygons.polys + static_cast<ptrdiff_t>(i) * 2 * polygons.nvp;
        GroundMesh::Triangle triangle{{corners[0], corners[1], corners[2]}, KindOfMark(polygons.areas[i])};
        // Gives all triangles the same sense, with Turn not above 0. KeepLargestPart relies on it
        // when it adds up negated turns as areas.
        if (mesh.Turn(corners[0], corners[1], corners[2]) > 0) std::swap(triangle.corners[1], triangle.corners[2]);
        mesh.triangles.push_back(triangle);
    }
    return mesh;
}

using Neighbours = std::vector<std::vector<int32_t>>;

Neighbours NeighboursIn(const GroundMesh& mesh) {
    Neighbours neighbours(mesh.triangles.size());
    std::vector<TriangleSide> sides = SidesOf(mesh);
    // Compares each side with just the one before it, so SidesOf must put shared sides next to
    // each other.
    for (size_t i = 1; i < sides.size(); ++i) {
        if (!sides[i].IsSharedWith(sides[i - 1])) continue;
        neighbours[sides[i].triangle].push_back(sides[i - 1].triangle);
        neighbours[sides[i - 1].triangle].push_back(sides[i].triangle);
    }
    return neighbours;
}

// All triangles that are reached by such steps from the first, and not yet marked. It marks them.
template <class CanStep>
std::vector<int32_t> Reach(int32_t first, const Neighbours& neighbours, std::vector<bool>& marks, CanStep canStep) {
    std::vector<int32_t> reached{first};
    marks[first] = true;
    // The list is also the queue: it grows while it is walked, hence the index instead of
    // iterators.
    for (size_t i = 0; i < reached.size(); ++i) {
        int32_t from = reached[i];
        for (int32_t to : neighbours[from]) {
            if (marks[to] || !canStep(from, to)) continue;
            marks[to] = true;
            reached.push_back(to);
        }
    }
    return reached;
}

// The largest part that one can walk through, levels and gates aside, and the water and canyons beside it.
void KeepLargestPart(GroundMesh& mesh, const GroundCells& cells) {
    const Neighbours neighbours = NeighboursIn(mesh);
    auto isLand = [&](int32_t triangle) { return !cells.FlagsOf(mesh.triangles[triangle].kind).IsOnlyFlownOver(); };
    // This is twice the area, which does for comparing parts.
    auto area = [&](const std::vector<int32_t>& part) {
        return Sum(part, [&](int32_t triangle) {
            const auto& [a, b, c] = mesh.triangles[triangle].corners;
            return -mesh.Turn(a, b, c);
        });
    };
    std::vector<bool> marks(mesh.triangles.size());
    int32_t inLargest = 0;
    int64_t largestArea = 0;
    for (int32_t first = 0; first < std::ssize(mesh.triangles); ++first) {
        // The marks last from one search to the next, so each part is measured once. Of equal
        // parts the first wins.
        if (marks[first] || !isLand(first)) continue;
        int64_t found = area(Reach(first, neighbours, marks, [&](int32_t, int32_t to) { return isLand(to); }));
        if (found <= largestArea) continue;
        largestArea = found;
        inLargest = first;
    }
    if (largestArea == 0) throw std::runtime_error("nobody can walk on the ground");

    // The second search starts afresh and may go from land to water and on over water, but not
    // from water to land. Land on a far shore is thus left out unless it is reached by land.
    marks.assign(marks.size(), false);
    std::vector<int32_t> kept =
        Reach(inLargest, neighbours, marks, [&](int32_t from, int32_t to) { return isLand(from) || !isLand(to); });
    // Brings the triangles back into the order that they had in the mesh.
    std::sort(kept.begin(), kept.end());
    std::vector<GroundMesh::Triangle> triangles;
    for (int32_t triangle : kept) triangles.push_back(mesh.triangles[triangle]);
    mesh.triangles = std::move(triangles);
}

// Numbers points anew by first use: corners 7, 2, 9 of the first triangle become 0, 1, 2.
void DropUnusedPoints(GroundMesh& mesh) {
    std::vector<int32_t> places(mesh.points.size(), -1);
    std::vector<GroundMesh::Point> used;
    for (GroundMesh::Triangle& triangle : mesh.triangles) {
        for (int32_t& corner : triangle.corners) {
            if (places[corner] < 0) {
                places[corner] = static_cast<int32_t>(used.size());
                used.push_back(mesh.points[corner]);
            }
            corner = places[corner];
        }
    }
    mesh.points = std::move(used);
}

}

GroundMesh GroundMesh::Of(const GroundCells& cells) {
    RecastLog log;
    Freed<rcCompactHeightfield> flat = Flatten(log, cells);
    // The radius is cut down to whole cells.
    Check(rcErodeWalkableArea(&log, static_cast<int>(Radius * CellSquare::PerUnit), *flat), "radius");
    MarkCells(*flat, cells);
    Check(rcBuildDistanceField(&log, *flat), "distances");
    // With a least size of 0, no region is dropped for being small; KeepLargestPart chooses later.
    Check(rcBuildRegions(&log, *flat, 0, 0, LargestMerged), "regions");
    Freed<rcContourSet> contours(rcAllocContourSet(), rcFreeContourSet);
    Check(rcBuildContours(&log, *flat, BorderError, 0, *contours), "contours");
    Freed<rcPolyMesh> polygons(rcAllocPolyMesh(), rcFreePolyMesh);
    Check(rcBuildPolyMesh(&log, *contours, 3, *polygons), "polygons");
    GroundMesh mesh = FromPolygons(*polygons);
    KeepLargestPart(mesh, cells);
    AvoidSlivers(mesh);
    // Comes after KeepLargestPart, which leaves the points of dropped triangles behind.
    DropUnusedPoints(mesh);
    return mesh;
}

int64_t GroundMesh::Turn(int32_t a, int32_t b, int32_t c) const {
    Point from = points[a], to = points[b], then = points[c];
    // Widened before multiplying, so that the products cannot overflow 32 bits. The result is
    // twice the signed area.
    return int64_t{to.column - from.column} * (then.row - from.row) -
           int64_t{to.row - from.row} * (then.column - from.column);
}

}
