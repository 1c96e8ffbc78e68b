/*
 * Builds flat shapes as distance functions nested inside one another. The free functions make the
 * basic forms, and the operators and methods wrap them in further functions. Distances are worked
 * out only when a point is asked for: the question runs from the outermost wrapper inward, each
 * one altering the point on the way in or the distance on the way out. Wrappers hold copies of
 * their operands, so a shape may outlive those it was made from.
 */
#include "demo/tools/art/Shape.h"

#include <algorithm>

namespace engine::art {

static Vector2 Rotated(Vector2 p, float degrees) {
    float c = std::cos(degrees * DegreesToRadians), s = std::sin(degrees * DegreesToRadians);
    return {p.x * c - p.y * s, p.x * s + p.y * c};
}

Shape Shape::operator|(const Shape& other) const {
    return Shape([a = *this, b = other](Vector2 p) { return std::min(a(p), b(p)); });
}

Shape Shape::operator&(const Shape& other) const {
    return Shape([a = *this, b = other](Vector2 p) { return std::max(a(p), b(p)); });
}

Shape Shape::operator-(const Shape& other) const {
    // Inside b the negated distance is positive, so the larger value puts those points outside.
    return Shape([a = *this, b = other](Vector2 p) { return std::max(a(p), -b(p)); });
}

Shape Shape::Moved(float x, float y) const {
    return Shape([a = *this, x, y](Vector2 p) { return a(p - Vector2{x, y}); });
}

Shape Shape::Turned(float angle) const {
    // The point is turned back instead of the shape forward, hence the minus sign.
    return Shape([a = *this, angle](Vector2 p) { return a(Rotated(p, -angle)); });
}

Shape Shape::Scaled(float factor) const {
    // Multiplying back keeps distances in the caller's units: a disc of radius 10 scaled by 2
    // gives (15 - 10) * 2 = 10 at x = 30, as a disc of radius 20 would. The factor must not be
    // zero.
    return Shape([a = *this, factor](Vector2 p) { return a(p / factor) * factor; });
}

Shape Shape::Grown(float width) const {
    return Shape([a = *this, width](Vector2 p) { return a(p) - width; });
}

Shape Shape::Line(float width) const {
    // Half the width lies on each side of the edge, so a disc of radius 24 with width 5 becomes a
    // ring from 21.5 to 26.5.
    return Shape([a = *this, width](Vector2 p) { return std::abs(a(p)) - width / 2; });
}

Shape Shape::Twice() const {
    return Shape([a = *this](Vector2 p) { return std::min(a(p), a({-p.x, p.y})); });
}

Shape Shape::Around(int count) const {
    return Shape([a = *this, count](Vector2 p) {
        float nearest = a(p);
        for (int i = 1; i < count; i++)
            nearest = std::min(nearest, a(Rotated(p, 360.0f * static_cast<float>(i) / static_cast<float>(count))));
        return nearest;
    });
}

Shape Disc(float x, float y, float radius) {
    return Shape([=](Vector2 p) { return (p - Vector2{x, y}).Length() - radius; });
}

Shape Oval(float x, float y, float width, float height) {
    return Shape([=](Vector2 p) {
        Vector2 unit{(p.x - x) / width, (p.y - y) / height};
        float slope = Vector2{unit.x / width, unit.y / height}.Length();
        // An estimate that is exact on the axes: with half axes 20 and 10, x = 30 gives 1.5 * 0.5
        // / 0.075 = 10. At the centre the slope is zero and cannot divide, so the shorter half
        // axis stands in.
        return slope < 1e-5f ? -std::min(width, height) : unit.Length() * (unit.Length() - 1) / slope;
    });
}

Shape Rectangle(float x, float y, float halfWidth, float halfHeight, float round) {
    return Shape([=](Vector2 p) {
        // The box shrinks by the rounding here and gets it back at the end, so the outer size
        // stays. With halfWidth 10 and round 3, x = 12 at mid-height gives 5 - 3 = 2.
        Vector2 d{std::abs(p.x - x) - halfWidth + round, std::abs(p.y - y) - halfHeight + round};
        return Vector2{std::max(d.x, 0.0f), std::max(d.y, 0.0f)}.Length() + std::min(std::max(d.x, d.y), 0.0f) - round;
    });
}

Shape Bar(Vector2 from, Vector2 to, float width) {
    return Wedge(from, width, to, width);
}

Shape Wedge(Vector2 from, float fromWidth, Vector2 to, float toWidth) {
    return Shape([=](Vector2 p) {
        Vector2 way = to - from;
        // The nearest spot on the middle line, held between the ends, which makes them round. The
        // ends must differ, because their squared distance is the divisor.
        float share = std::clamp(Dot(p - from, way) / Dot(way, way), 0.0f, 1.0f);
        return (p - from - way * share).Length() - Lerp(fromWidth, toWidth, share) / 2;
    });
}

Shape Polygon(std::vector<Vector2> corners, float round) {
    return Shape([corners = std::move(corners), round](Vector2 p) {
        float nearest = 1e9f;
        bool inside = false;
        for (size_t i = 0, k = corners.size() - 1; i < corners.size(); k = i++) {
            Vector2 a = corners[i], way = corners[k] - a;
            float share = std::clamp(Dot(p - a, way) / Dot(way, way), 0.0f, 1.0f);
            nearest = std::min(nearest, (p - a - way * share).Length());
            // Counts edges to the right of the point; an odd number means inside. The first test
            // passes only if the edge crosses the point's height, so way.y is not zero in the
            // division.
            if ((a.y > p.y) != (corners[k].y > p.y) && p.x < a.x + way.x * (p.y - a.y) / way.y) inside = !inside;
        }
        // Rounding pushes the outline outward, so the polygon grows by that much.
        return (inside ? -nearest : nearest) - round;
    });
}

// A Catmull-Rom curve through the given points, with eight pieces between neighbours: three points
// give 2 * 8 + 1 = 17. At least one point is needed, since the last is read at the end.
std::vector<Vector2> SmoothLine(const std::vector<Vector2>& points) {
    constexpr int Steps = 8;
    std::vector<Vector2> line;
    auto at = [&](size_t i) { return points[std::min(i, points.size() - 1)]; };
    for (size_t i = 0; i + 1 < points.size(); i++) {
        // The ends stand in for their missing neighbours. Without the test for 0, i - 1 would wrap
        // round and at would clamp it to the last point.
        Vector2 a = at(i == 0 ? 0 : i - 1), b = at(i), c = at(i + 1), d = at(i + 2);
        for (int step = 0; step < Steps; step++) {
            float t = static_cast<float>(step) / Steps;
            line.push_back(
                (b * 2 + (c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t) + (b * 3 - a - c * 3 + d) * (t * t * t)) /
                2);
        }
    }
    line.push_back(points.back());
    return line;
}

Shape Stroke(const std::vector<Vector2>& points, float width) {
    return Shape([line = SmoothLine(points), width](Vector2 p) {
        float nearest = 1e9f;
        for (size_t i = 0; i + 1 < line.size(); i++) {
            Vector2 way = line[i + 1] - line[i];
            // Repeated points make pieces of no length; the lower bound keeps the division from
            // being 0 / 0.
            float share = std::clamp(Dot(p - line[i], way) / std::max(Dot(way, way), 1e-9f), 0.0f, 1.0f);
            nearest = std::min(nearest, (p - line[i] - way * share).Length());
        }
        return nearest - width / 2;
    });
}

Shape Arc(float x, float y, float radius, float from, float to, float width) {
    // The middle stays in degrees for Rotated, while half is in radians for atan2, cos and sin.
    float middle = (from + to) / 2, half = (to - from) / 2 * DegreesToRadians;
    return Shape([=](Vector2 p) {
        // Turned so that the arc's middle lies on the x axis.
        Vector2 q = Rotated(p - Vector2{x, y}, -middle);
        q.y = std::abs(q.y);
        if (std::abs(std::atan2(q.y, q.x)) <= half) return std::abs(q.Length() - radius) - width / 2;
        // Beyond the ends the nearest spot is an end point. The mirrored y leaves just one end to
        // measure.
        return (q - Vector2{std::cos(half), std::sin(half)} * radius).Length() - width / 2;
    });
}

Shape Star(int points, float outer, float inner, float round) {
    std::vector<Vector2> corners;
    for (int i = 0; i < points * 2; i++) {
        // Corners alternate between outer and inner from the top. The rounding is taken off first
        // because Polygon adds it again, so the tips end at outer.
        corners.push_back(
            Rotated({0, (i % 2 ? inner : outer) - round}, 180.0f * static_cast<float>(i) / static_cast<float>(points)));
    }
    return Polygon(std::move(corners), round);
}

}
