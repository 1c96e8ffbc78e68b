#pragma once

#include "engine/base/Maths.h"

namespace engine {

enum class Axis { Horizontal, Vertical };

constexpr float Along(const Vector2& v, Axis axis) {
    return axis == Axis::Horizontal ? v.x : v.y;
}
constexpr float& Along(Vector2& v, Axis axis) {
    return axis == Axis::Horizontal ? v.x : v.y;
}

constexpr float BothSides(const Edges& edges, Axis axis) {
    return axis == Axis::Horizontal ? edges.left + edges.right : edges.bottom + edges.top;
}

constexpr Axis Across(Axis axis) {
    return axis == Axis::Horizontal ? Axis::Vertical : Axis::Horizontal;
}

// Convert between the position of a list's content and the distance that it has been scrolled forward.
constexpr float ScrolledDistance(Vector2 position, Axis axis) {
    return axis == Axis::Horizontal ? -position.x : position.y;
}
constexpr Vector2 ScrolledPosition(float distance, Axis axis) {
    return axis == Axis::Horizontal ? Vector2{-distance, 0} : Vector2{0, distance};
}

// The length of `cells` cells with gaps between them.
constexpr float RowLength(int cells, float cell, float gap) {
    return cells <= 0 ? 0 : cells * (cell + gap) - gap;
}

// The last one may be short.
constexpr int LinesFor(int cells, int cellsOfLine) {
    return (cells + cellsOfLine - 1) / cellsOfLine;
}

}
