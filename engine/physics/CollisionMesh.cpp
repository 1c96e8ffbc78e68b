/*
 * Stores a mesh's usable triangles and finds those near a box or the first one a ray hits. The
 * constructor filters the triangles and builds a Bullet tree over them, whose triangle numbers
 * index _triangles. Queries let the tree pick candidates by their boxes, and for rays
 * WayThroughTriangles makes the exact test. With no triangle left, tree and bounds stay unset and
 * queries come back empty.
 */
#include "engine/physics/CollisionMesh.h"

#include <algorithm>
#include <numeric>

#include <BulletCollision/CollisionShapes/btOptimizedBvh.h>
#include <BulletCollision/CollisionShapes/btTriangleIndexVertexArray.h>

#include "engine/physics/LibraryVector.h"

namespace engine {
namespace {

// The compressed tree has 21 bits for the number of a triangle.
constexpr size_t MostCompressed = 1 << 21;

float Along(int axis, Vector3 v) {
    return axis == 0 ? v.x : axis == 1 ? v.y : v.z;
}

// Also turns away corners that are NaN, infinite or so far apart that the product overflows, since
// one of them would spoil the bounds of the whole mesh.
bool SpansArea(const CollisionMesh::Triangle& triangle) {
    float area = Cross(triangle[1] - triangle[0], triangle[2] - triangle[0]).Length();
    return area > 0 && std::isfinite(area);
}

// Finds where a way first meets a triangle. Neighbours compute the side on which it passes their common edge from the
// same numbers, so that it never slips through between them.
class WayThroughTriangles {
public:
    // Takes the axis along which the way is longest as depth, so the slopes stay between -1 and 1.
    // The way must not be zero. For (1, -4, 2) depth is y, _length is -4, _slopeRight is 2 / -4 =
    // -0.5 and _slopeUp is 1 / -4 = -0.25.
    WayThroughTriangles(Vector3 start, Vector3 way) : _start(start) {
        float x = std::abs(way.x), y = std::abs(way.y), z = std::abs(way.z);
        _ahead = x > y ? (x > z ? 0 : 2) : (y > z ? 1 : 2);
        _right = (_ahead + 1) % 3;
        _up = (_ahead + 2) % 3;
        _length = Along(_ahead, way);
        _slopeRight = Along(_right, way) / _length;
        _slopeUp = Along(_up, way) / _length;
    }

    void Meet(const CollisionMesh::Triangle& triangle) {
        Seen a = See(triangle[0]), b = See(triangle[1]), c = See(triangle[2]);
        float ofA = c.right * b.up - c.up * b.right;
        float ofB = a.right * c.up - a.up * c.right;
        float ofC = b.right * a.up - b.up * a.right;
        // Mixed signs mean that the way passes outside. Either sign alone is a hit, so front and
        // back both count, and a zero lies on an edge.
        if ((ofA < 0 || ofB < 0 || ofC < 0) && (ofA > 0 || ofB > 0 || ofC > 0)) return;
        float all = ofA + ofB + ofC;
        if (all == 0) return;
        float share = (ofA * a.ahead + ofB * b.ahead + ofC * c.ahead) / all / _length;
        // Written so that NaN fails too. The limit shrinks with each hit, which keeps the nearest
        // one whatever order the triangles come in.
        if (!(share >= 0 && share <= (first ? first->share : 1))) return;
        Vector3 point = (triangle[0] * ofA + triangle[1] * ofB + triangle[2] * ofC) / all;
        first = {share, point, triangle};
    }

    std::optional<CollisionMesh::Hit> first;

private:
    // A corner as it is seen along the way.
    struct Seen {
        float right;
        float up;
        float ahead;
    };
    // Shears the corner so that the way runs straight along the depth axis through (0, 0).
    Seen See(Vector3 corner) const {
        Vector3 v = corner - _start;
        float ahead = Along(_ahead, v);
        return {Along(_right, v) - _slopeRight * ahead, Along(_up, v) - _slopeUp * ahead, ahead};
    }

    Vector3 _start;
    int _right, _up, _ahead;
    float _slopeRight, _slopeUp, _length;
};

template <class Visit>
class TreeVisitor : public btNodeOverlapCallback {
public:
    explicit TreeVisitor(Visit visit) : _visit(visit) {}
    void processNode(int /*part*/, int triangle) override { _visit(triangle); }

private:
    Visit _visit;
};

}

struct CollisionMesh::Tree {
    btOptimizedBvh triangles;
};

CollisionMesh::CollisionMesh(const std::vector<Vector3>& vertices, const std::vector<int32_t>& corners) {
    auto isVertex = [&](int32_t corner) { return corner >= 0 && static_cast<size_t>(corner) < vertices.size(); };
    Vector3 low{INFINITY, INFINITY, INFINITY}, high = -low;
    _triangles.reserve(corners.size() / 3);
    // Leftover indices at the end are ignored: of 7, two triangles are read.
    for (size_t i = 0; i + 2 < corners.size(); i += 3) {
        if (!std::all_of(&corners[i], &corners[i] + 3, isVertex)) continue;
        Triangle triangle{vertices[corners[i]], vertices[corners[i + 1]], vertices[corners[i + 2]]};
        if (!SpansArea(triangle)) continue;
        _triangles.push_back(triangle);
        for (Vector3 v : triangle) {
            low = Min(low, v);
            high = Max(high, v);
        }
    }
    if (_triangles.empty()) return;
    _bounds = Box::Between(low, high);
    // Each triangle has its own three corners in a row, so the index list simply counts 0, 1, 2
    // and on.
    std::vector<int> order(_triangles.size() * 3);
    std::iota(order.begin(), order.end(), 0);
    btTriangleIndexVertexArray triangles(static_cast<int>(_triangles.size()), order.data(), 3 * sizeof(int),
                                         static_cast<int>(order.size()), &_triangles[0][0].x, sizeof(Vector3));
    _tree = std::make_unique<Tree>();
    _tree->triangles.build(&triangles, _triangles.size() < MostCompressed, To<btVector3>(low), To<btVector3>(high));
}

CollisionMesh::~CollisionMesh() = default;

// The tree chooses by the triangles' boxes, so some results may miss the given box, and the caller
// has to test them exactly.
std::vector<CollisionMesh::Triangle> CollisionMesh::Within(const Box& box) const {
    std::vector<Triangle> within;
    if (!_tree) return within;
    TreeVisitor visitor([&](int triangle) { within.push_back(_triangles[triangle]); });
    _tree->triangles.reportAabbOverlappingNodex(&visitor, To<btVector3>(box.center - box.size / 2),
                                                To<btVector3>(box.center + box.size / 2));
    return within;
}

std::optional<CollisionMesh::Hit> CollisionMesh::FirstHit(Vector3 start, Vector3 way) const {
    if (!_tree || way == Vector3{}) return {};
    WayThroughTriangles triangles(start, way);
    TreeVisitor visitor([&](int triangle) { triangles.Meet(_triangles[triangle]); });
    btVector3 from = To<btVector3>(start), to = To<btVector3>(start + way);
    btVector3 extent = (to - from).absolute();
    // A way of (0, -10, 0.005) takes the box query below: its other extents sum to 0.005, less
    // than 10 / 1000.
    float longest = extent[extent.maxAxis()];
    // Along an axis, as straight down, the way is hardly thinner than the box around it, and a box is found faster.
    if (extent.x() + extent.y() + extent.z() - longest < longest / 1000) {
        btVector3 low = from, high = from;
        low.setMin(to);
        high.setMax(to);
        _tree->triangles.reportAabbOverlappingNodex(&visitor, low, high);
    } else {
        _tree->triangles.reportRayOverlappingNodex(&visitor, from, to);
    }
    return triangles.first;
}

}
