/*
 * Turns a few given points into a smooth line of evenly spaced ones, and answers where a place
 * lies beside it. The constructor sets _points and _step, on which the other methods rest: a
 * distance along the way divided by _step is an index into _points.
 */
#include "demo/tools/art/Way.h"

#include <algorithm>

#include "demo/tools/art/Noise.h"
#include "demo/tools/art/Shape.h"

namespace engine::art {

Way::Way(const std::vector<Vector2>& through, float halfWidth) : _halfWidth(halfWidth) {
    std::vector<Vector2> line = SmoothLine(through);
    float length = 0;
    for (size_t i = 1; i < line.size(); i++) length += (line[i] - line[i - 1]).Length();
    // The step is stretched so that whole steps fill the line: length 10 gives 6 steps of about
    // 1.67.
    auto count = std::max(static_cast<int>(length / 1.5f), 1);
    _step = length / static_cast<float>(count);
    float left = 0;
    for (size_t i = 1; i < line.size(); i++) {
        Vector2 way = line[i] - line[i - 1];
        float piece = way.Length();
        // What is left of a step carries over into the next piece, so corners do not upset the
        // spacing.
        for (; left <= piece; left += _step) _points.push_back(line[i - 1] + way * (left / piece));
        left -= piece;
    }
    // Rounding may have left it out.
    if (static_cast<int>(_points.size()) <= count) _points.push_back(line.back());
}

Way::Place Way::Nearest(Vector2 point) const {
    Place nearest{1e9f, 0};
    for (size_t i = 0; i + 1 < _points.size(); i++) {
        Vector2 way = _points[i + 1] - _points[i], from = point - _points[i];
        // Neighbors are taken to be _step apart, which saves measuring them.
        float share = std::clamp(Dot(from, way) / (_step * _step), 0.0f, 1.0f);
        Vector2 aside = from - way * share;
        float square = Dot(aside, aside);
        // Squares are compared here, and the root is taken once at the end.
        if (square < nearest.distance) nearest = {square, (static_cast<float>(i) + share) * _step};
    }
    return {std::sqrt(nearest.distance), nearest.along};
}

float Way::EdgeDistance(Vector2 point) const {
    Place nearest = Nearest(point);
    return nearest.distance - HalfWidth(nearest.along);
}

float Way::EdgeDistance(const std::vector<Way>& ways, Vector2 point) {
    float nearest = 1e9f;
    for (const Way& way : ways) nearest = std::min(nearest, way.EdgeDistance(point));
    return nearest;
}

Vector2 Way::At(float along) const {
    float at = std::clamp(along / _step, 0.0f, static_cast<float>(_points.size() - 1));
    // At the far end i stops one short and the share becomes 1, which gives the last point.
    size_t i = std::min(static_cast<size_t>(at), _points.size() - 2);
    return _points[i] + (_points[i + 1] - _points[i]) * (at - static_cast<float>(i));
}

Vector2 Way::Aside(float along) const {
    Vector2 ahead = At(along + _step) - At(along - _step);
    // Heading (0, 1) gives (1, 0). At clamps, so at either end the difference spans one step
    // instead of two.
    return Vector2{ahead.y, -ahead.x} / ahead.Length();
}

float Way::HalfWidth(float along) const {
    return _halfWidth * (1 + 0.16f * Noise({along / 6, _points[0].x, _points[0].y}));
}

void Way::AddRows(std::vector<Vector2>& points, float step, const std::vector<float>& beyond) const {
    auto rows = std::max(static_cast<int>(Length() / step), 1);
    for (int row = 0; row <= rows; row++) {
        float along = Length() * static_cast<float>(row) / static_cast<float>(rows);
        points.push_back(At(along));
        for (float far : beyond) {
            Vector2 aside = Aside(along) * (HalfWidth(along) + far);
            points.insert(points.end(), {At(along) - aside, At(along) + aside});
        }
    }
}

}
