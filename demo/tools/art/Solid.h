#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "engine/base/Color.h"
#include "engine/base/Maths.h"

namespace engine::art {

struct Vertex {
    Vector3 position;
    Vector3 normal;
    Color color;
    std::array<uint8_t, 4> bones{};
    std::array<float, 4> weights{1, 0, 0, 0};
    // Of a window or a lantern, which has light in it at night.
    bool isPane = false;
    // In the part of a light map that its model gets, from 0 to 1.
    Vector2 lightPoint;
};

// Triangles with colours in place of textures. Seen from outside, Cross(b - a, c - a) of a triangle points outwards.
class Solid {
public:
    std::vector<Vertex> vertices;
    std::vector<uint32_t> indices;

    // An edged polygon, given as seen from outside, clockwise.
    Solid& Face(const std::vector<Vector3>& corners, Color color);
    // Joins its vertices to a surface that is seen from above. They stand in rows from south to north, each from west
    // to east.
    Solid& AddGrid(uint32_t rows, uint32_t columns);

    Solid& Add(const Solid& other);
    Solid& Place(Vector3 position, Vector3 angles = {}, Vector3 scale = {1, 1, 1});
    // All of it is a window or a lantern, which has light in it at night.
    Solid& Pane();
    Solid TakePanes();
    // All of it follows one bone.
    Solid& Bind(int bone);
    // Multiplies the colours by one that changes evenly between two heights.
    Solid& Gradient(float low, Color atLow, float high, Color atHigh);
    // Gives each face its own normal, as cut stone and folded leaves have.
    Solid& Facet();

    Box Bounds() const;
};

// A box with its lower centre at the origin and edges cut off.
Solid Block(Vector3 size, Color color, float bevel = 0);

// An oval that a tube passes through.
struct Hoop {
    Vector3 center;
    // To the side, and to the front or back.
    Vector2 radii;
    // Of the piece of tube that begins here.
    Color color;
};
// Smooth where it bends gently, with an edge where it bends sharply. `front` tells which way the hoops face.
Solid Tube(const std::vector<Hoop>& hoops, int sides, Vector3 front = {0, 0, 1});
// A tube about the y axis through circles given as (radius, height).
Solid Turned(const std::vector<Vector2>& outline, int sides, Color color);
// A flat polygon in x and y, given counter-clockwise, made `depth` thick around z = 0.
Solid Slice(const std::vector<Vector2>& outline, float depth, Color color);
// Cloth that is seen from both sides. Its rows run downwards, each from left to right as seen from outside. The first
// colour is that of what lies between the first two rows.
Solid Drape(const std::vector<std::vector<Vector3>>& rows, const std::vector<Color>& colors, Color lining,
            float thickness = 0.007f);

// What lies beyond a plane, on the side to which its normal points.
Solid Beyond(const Solid& solid, Vector3 point, Vector3 normal);

Color Times(Color a, Color b);

}
