/*
 * Builds a Delaunay triangulation by inserting points one by one into a huge starting triangle.
 * For each point, Find walks to the triangle that holds it, Insert spreads from there over
 * neighbours whose circles contain it, and Fill closes the hole with new triangles around the
 * point. Removed triangles stay in the list, because neighbours are stored as positions in it, and
 * are left out at the end.
 */
#include "demo/tools/art/Triangulation.h"

#include <algorithm>
#include <map>

namespace engine::art {
namespace {

constexpr int Outside = -1;

// Edge i runs from corner i to corner (i + 1) % 3, and neighbours[i] lies across it or is Outside.
// Corners stay clockwise, on which Turn and IsInCircle rely.
struct Triangle {
    std::array<uint32_t, 3> corners;
    // Those beyond the edges that begin at the corners.
    std::array<int, 3> neighbours;
    bool isRemoved = false;
};

// Twice the area, positive if they run clockwise.
double Turn(Vector2 a, Vector2 b, Vector2 c) {
    return (static_cast<double>(c.x) - a.x) * (static_cast<double>(b.y) - a.y) -
           (static_cast<double>(b.x) - a.x) * (static_cast<double>(c.y) - a.y);
}

// Points are inserted one by one: the triangles whose circles hold the new one make room for others that meet in it.
class Insertion {
public:
    explicit Insertion(const std::vector<Vector2>& points) : _points(points) {}

    void Begin(uint32_t a, uint32_t b, uint32_t c) { _triangles.push_back({{a, b, c}, {Outside, Outside, Outside}}); }

    void Insert(uint32_t point) {
        std::vector<int> open{Find(_points[point])};
        _triangles[open[0]].isRemoved = true;
        std::vector<Edge> rim;
        while (!open.empty()) {
            Triangle triangle = _triangles[open.back()];
            open.pop_back();
            for (int i = 0; i < 3; i++) {
                int next = triangle.neighbours[i];
                if (next != Outside && _triangles[next].isRemoved) continue;
                if (next != Outside && IsInCircle(_triangles[next], _points[point])) {
                    _triangles[next].isRemoved = true;
                    open.push_back(next);
                } else {
                    // The edge keeps its clockwise direction, so with the new point as third
                    // corner the new triangle is clockwise too.
                    rim.push_back({triangle.corners[i], triangle.corners[(i + 1) % 3], next});
                }
            }
        }
        Fill(rim, point);
    }

    const std::vector<Triangle>& Triangles() const { return _triangles; }

private:
    struct Edge {
        uint32_t from;
        uint32_t to;
        int beyond;
    };

    // The rim is a closed loop in which each corner begins one edge, so beginsAt finds the
    // triangle that follows. Linking takes a second pass, since that triangle may not exist during
    // the first.
    void Fill(const std::vector<Edge>& rim, uint32_t point) {
        std::map<uint32_t, int> beginsAt;
        for (const Edge& edge : rim) {
            auto number = static_cast<int>(_triangles.size());
            beginsAt[edge.from] = number;
            _triangles.push_back({{edge.from, edge.to, point}, {edge.beyond, Outside, Outside}});
            if (edge.beyond == Outside) continue;
            // Taken after push_back, which may move the triangles. The neighbour runs the shared
            // edge the other way, so there it begins at edge.to.
            Triangle& neighbour = _triangles[edge.beyond];
            for (int i = 0; i < 3; i++) {
                if (neighbour.corners[i] == edge.to) neighbour.neighbours[i] = number;
            }
        }
        for (const Edge& edge : rim) {
            int number = beginsAt[edge.from], next = beginsAt[edge.to];
            _triangles[number].neighbours[1] = next;
            _triangles[next].neighbours[2] = number;
        }
        _last = static_cast<int>(_triangles.size()) - 1;
    }

    // Walks towards the point from where the last one was.
    int Find(Vector2 point) const {
        int at = _last;
        // The count of steps bounds the walk even if rounding would keep it going.
        for (size_t steps = 0; steps < _triangles.size(); steps++) {
            const Triangle& triangle = _triangles[at];
            int next = Outside;
            // Not always by the same edge first, or it might go in circles.
            for (size_t k = steps; k < steps + 3 && next == Outside; k++) {
                size_t i = k % 3;
                if (Turn(_points[triangle.corners[i]], _points[triangle.corners[(i + 1) % 3]], point) < 0) {
                    next = triangle.neighbours[i];
                }
            }
            if (next == Outside) break;
            at = next;
        }
        return at;
    }

    bool IsInCircle(const Triangle& triangle, Vector2 point) const {
        double x[3], y[3], square[3];
        for (int i = 0; i < 3; i++) {
            x[i] = static_cast<double>(_points[triangle.corners[i]].x) - point.x;
            y[i] = static_cast<double>(_points[triangle.corners[i]].y) - point.y;
            square[i] = x[i] * x[i] + y[i] * y[i];
        }
        // Coordinates are relative to the point, and for clockwise corners a negative determinant
        // means inside. With (-1, 0), (0, 1), (1, 0) and the point at the origin it is -2. A point
        // exactly on the circle counts as outside.
        return square[0] * (x[1] * y[2] - x[2] * y[1]) + square[1] * (x[2] * y[0] - x[0] * y[2]) +
                   square[2] * (x[0] * y[1] - x[1] * y[0]) <
               0;
    }

    const std::vector<Vector2>& _points;
    std::vector<Triangle> _triangles;
    int _last = 0;
};

}

std::vector<std::array<uint32_t, 3>> Triangulate(std::vector<Vector2> points) {
    auto count = static_cast<uint32_t>(points.size());
    float reach = 1;
    for (Vector2 point : points) reach = std::max({reach, std::abs(point.x), std::abs(point.y)});
    // All of it lies within a triangle that is taken away again.
    reach *= 50;
    // For points within 100 of the origin the outer corners lie 5000 out. They take the numbers
    // from count on, by which their triangles are recognised and dropped below.
    points.insert(points.end(), {{-reach, -reach}, {0, reach}, {reach, -reach}});
    Insertion insertion(points);
    insertion.Begin(count, count + 1, count + 2);
    for (uint32_t i = 0; i < count; i++) insertion.Insert(i);

    std::vector<std::array<uint32_t, 3>> triangles;
    for (const Triangle& triangle : insertion.Triangles()) {
        if (!triangle.isRemoved && std::ranges::max(triangle.corners) < count) triangles.push_back(triangle.corners);
    }
    return triangles;
}

}
