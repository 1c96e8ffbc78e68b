#pragma once

#include <functional>
#include <vector>

#include "engine/base/Maths.h"

namespace engine::art {

// A flat shape, told by how far each point is from its edge; negative inside. x runs right, y up. Angles are in degrees
// and turn counter-clockwise.
class Shape {
public:
    Shape(std::function<float(Vector2)> distance) : _distance(std::move(distance)) {}

    float operator()(Vector2 point) const { return _distance(point); }

    Shape operator|(const Shape& other) const;
    Shape operator&(const Shape& other) const;
    Shape operator-(const Shape& other) const;

    Shape Moved(float x, float y) const;
    Shape Turned(float angle) const;
    Shape Scaled(float factor) const;
    // Wider on all sides, with rounder corners.
    Shape Grown(float width) const;
    // A line along the edge.
    Shape Line(float width) const;
    // With its mirror image to the left.
    Shape Twice() const;
    // Copies around the middle.
    Shape Around(int count) const;

private:
    std::function<float(Vector2)> _distance;
};

Shape Disc(float x, float y, float radius);
Shape Oval(float x, float y, float width, float height);
Shape Rectangle(float x, float y, float halfWidth, float halfHeight, float round = 0);
Shape Bar(Vector2 from, Vector2 to, float width);
// A bar that changes its width.
Shape Wedge(Vector2 from, float fromWidth, Vector2 to, float toWidth);
Shape Polygon(std::vector<Vector2> corners, float round = 0);
// A smooth line through points.
Shape Stroke(const std::vector<Vector2>& points, float width);
// Its course, in short straight pieces.
std::vector<Vector2> SmoothLine(const std::vector<Vector2>& points);
Shape Arc(float x, float y, float radius, float from, float to, float width);
Shape Star(int points, float outer, float inner, float round = 0);

}
