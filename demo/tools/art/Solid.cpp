/*
 * Builds and changes meshes made of vertices and triangles, three indices to each. The free
 * functions make blocks, tubes, turned shapes, slices and draped cloth, or cut a mesh at a plane;
 * the methods append to a solid, place, colour and bind it, and most return it so that calls can
 * be chained. Throughout, the winding of a triangle and the normals of its corners must point to
 * the same side, which is why code that mirrors or reverses one takes care of the other.
 */
#include "demo/tools/art/Solid.h"

#include <algorithm>

namespace engine::art {

// Works on alpha too; white leaves the other colour as it is.
Color Times(Color a, Color b) {
    return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a};
}

Solid& Solid::Face(const std::vector<Vector3>& corners, Color color) {
    auto first = static_cast<uint32_t>(vertices.size());
    Vector3 normal;
    // Each cross product is as long as twice its triangle's area, so large triangles count for
    // more and a slightly bent face still gets one sensible normal. The order of the corners
    // decides to which side it points.
    for (size_t i = 2; i < corners.size(); i++) normal += Cross(corners[i - 1] - corners[0], corners[i] - corners[0]);
    for (Vector3 corner : corners) vertices.push_back({corner, normal.Normalized(), color});
    // A fan from the first corner: four corners give 0, 1, 2 and 0, 2, 3. From that corner the
    // whole outline must be visible, as it is in a convex one.
    for (uint32_t i = 2; i < corners.size(); i++) indices.insert(indices.end(), {first, first + i - 1, first + i});
    return *this;
}

Solid& Solid::AddGrid(uint32_t rows, uint32_t columns) {
    for (uint32_t row = 0; row + 1 < rows; row++) {
        for (uint32_t column = 0; column + 1 < columns; column++) {
            // Counts from vertex 0, so the grid's points must be the first in the solid, row by
            // row. With three columns the first cell has a = 0, b = 1, c = 3 and d = 4.
            uint32_t a = row * columns + column, b = a + 1, c = a + columns, d = c + 1;
            indices.insert(indices.end(), {a, c, d, a, d, b});
        }
    }
    return *this;
}

Solid& Solid::Add(const Solid& other) {
    auto first = static_cast<uint32_t>(vertices.size());
    vertices.insert(vertices.end(), other.vertices.begin(), other.vertices.end());
    // The other solid counts from its own first vertex, so its indices move up by the number
    // already here.
    for (uint32_t index : other.indices) indices.push_back(first + index);
    return *this;
}

Solid& Solid::Place(Vector3 position, Vector3 angles, Vector3 scale) {
    Quaternion rotation = Quaternion::Euler(angles);
    for (Vertex& vertex : vertices) {
        vertex.position = position + rotation * Scale(vertex.position, scale);
        // Normals take the inverse scale to stay upright on a stretched surface: twice as wide, a
        // slope of 1, 1 becomes 0.5, 1. No part of the scale may therefore be zero.
        vertex.normal = (rotation * Scale(vertex.normal, {1 / scale.x, 1 / scale.y, 1 / scale.z})).Normalized();
    }
    // An odd number of negative scales mirrors the solid and turns its triangles inside out; two
    // of them amount to a rotation and need no swap.
    if (scale.x * scale.y * scale.z < 0) {
        for (size_t i = 0; i < indices.size(); i += 3) std::swap(indices[i], indices[i + 1]);
    }
    return *this;
}

Solid& Solid::Pane() {
    for (Vertex& vertex : vertices) vertex.isPane = true;
    return *this;
}

Solid Solid::TakePanes() {
    Solid panes, rest;
    // For each old vertex, its index within whichever of the two solids it goes to.
    std::vector<uint32_t> places(vertices.size());
    for (size_t i = 0; i < vertices.size(); i++) {
        std::vector<Vertex>& own = vertices[i].isPane ? panes.vertices : rest.vertices;
        places[i] = static_cast<uint32_t>(own.size());
        own.push_back(vertices[i]);
    }
    // Each index follows its own vertex, so the three corners of a triangle must agree on being a
    // pane. Pane marks whole solids, which keeps this true.
    for (uint32_t index : indices) (vertices[index].isPane ? panes : rest).indices.push_back(places[index]);
    *this = std::move(rest);
    return panes;
}

Solid& Solid::Bind(int bone) {
    for (Vertex& vertex : vertices) {
        // Replaces any earlier binding, with the full weight on one bone. Its number has to fit
        // into a byte.
        vertex.bones = {static_cast<uint8_t>(bone)};
        vertex.weights = {1, 0, 0, 0};
    }
    return *this;
}

Solid& Solid::Gradient(float low, Color atLow, float high, Color atHigh) {
    for (Vertex& vertex : vertices) {
        // Below `low` and above `high` the colour stays at that end. The two must differ. Heights
        // are those of the moment, so it matters whether Place has run before.
        float share = std::clamp((vertex.position.y - low) / (high - low), 0.0f, 1.0f);
        vertex.color = Times(vertex.color, Lerp(atLow, atHigh, share));
    }
    return *this;
}

Solid& Solid::Facet() {
    Solid faceted;
    for (size_t i = 0; i < indices.size(); i += 3) {
        // Copies, so that triangles no longer share vertices and each can have a flat normal;
        // bones, weights and the pane mark come along.
        std::array<Vertex, 3> corners{vertices[indices[i]], vertices[indices[i + 1]], vertices[indices[i + 2]]};
        Vector3 a = corners[0].position;
        Vector3 normal = Cross(corners[1].position - a, corners[2].position - a).Normalized();
        // The even mean of three: half and half of the first two, of which two thirds remain,
        // gives a third to each.
        Color color = Lerp(Lerp(corners[0].color, corners[1].color, 0.5f), corners[2].color, 1 / 3.0f);
        for (Vertex& corner : corners) {
            corner.normal = normal;
            corner.color = color;
            faceted.indices.push_back(static_cast<uint32_t>(faceted.vertices.size()));
            faceted.vertices.push_back(corner);
        }
    }
    return *this = std::move(faceted);
}

Box Solid::Bounds() const {
    // Starts from a real vertex, so the solid must not be empty.
    Vector3 low = vertices.front().position, high = low;
    for (const Vertex& vertex : vertices) {
        low = Min(low, vertex.position);
        high = Max(high, vertex.position);
    }
    return Box::Between(low, high);
}

Solid Block(Vector3 size, Color color, float bevel) {
    Solid block;
    Vector3 half = size / 2;
    Vector3 inner = half - Vector3{bevel, bevel, bevel};
    auto corner = [&](int x, int y, int z, int axis) {
        Vector3 sign{static_cast<float>(x), static_cast<float>(y), static_cast<float>(z)};
        // Each corner of the block becomes three points, one for each axis, which reaches fully
        // outwards along that axis and is drawn in by the bevel along the others. For a size of 2
        // and a bevel of 0.1, the upper one for x is at 1, 1.9, 0.9, as the block stands on the
        // ground.
        Vector3 reach{axis == 0 ? half.x : inner.x, axis == 1 ? half.y : inner.y, axis == 2 ? half.z : inner.z};
        return Scale(sign, reach) + Vector3{0, half.y, 0};
    };
    // Turned so that it points away from the middle of the block.
    auto face = [&](std::vector<Vector3> corners) {
        Vector3 normal = Cross(corners[1] - corners[0], corners[2] - corners[0]);
        // The two opposite corners add up to twice their middle, and twice the middle of the block
        // is 0, size.y, 0, so the sign tells whether the normal points inwards.
        if (Dot(normal, corners[0] + corners[2] - Vector3{0, size.y, 0}) < 0) {
            std::reverse(corners.begin(), corners.end());
        }
        block.Face(corners, color);
    };
    for (int s : {-1, 1}) {
        face({corner(s, -1, -1, 0), corner(s, 1, -1, 0), corner(s, 1, 1, 0), corner(s, -1, 1, 0)});
        face({corner(-1, s, -1, 1), corner(1, s, -1, 1), corner(1, s, 1, 1), corner(-1, s, 1, 1)});
        face({corner(-1, -1, s, 2), corner(1, -1, s, 2), corner(1, 1, s, 2), corner(-1, 1, s, 2)});
    }
    // Without a bevel the three points of a corner coincide, and the strips and corner pieces
    // below would have no area.
    if (bevel <= 0) return block;
    for (int s : {-1, 1}) {
        for (int t : {-1, 1}) {
            face({corner(s, t, -1, 0), corner(s, t, 1, 0), corner(s, t, 1, 1), corner(s, t, -1, 1)});
            face({corner(s, -1, t, 0), corner(s, 1, t, 0), corner(s, 1, t, 2), corner(s, -1, t, 2)});
            face({corner(-1, s, t, 1), corner(1, s, t, 1), corner(1, s, t, 2), corner(-1, s, t, 2)});
            for (int u : {-1, 1}) face({corner(s, t, u, 0), corner(s, t, u, 1), corner(s, t, u, 2)});
        }
    }
    return block;
}

// The way that a tube takes through each of its hoops. Where it folds back into itself, as a cuff does, the way still
// is that of the greater part.
static std::vector<Vector3> WaysThrough(const std::vector<Hoop>& hoops) {
    std::vector<Vector3> ways;
    // Length that runs along the chosen way, less that which runs against it. The first hoop
    // chooses; after 1 forwards and 3 back this is -2, and all ways are turned round.
    float kept = 0;
    for (size_t i = 0; i < hoops.size(); i++) {
        // Hoops within one another share the way of those before and after them.
        size_t from = i, to = i;
        Vector3 way;
        // Widens the span on both sides until its ends lie apart. If all hoops share one centre,
        // the way stays zero.
        while (way.Length() < 1e-5f && (from > 0 || to + 1 < hoops.size())) {
            if (from > 0) from--;
            if (to + 1 < hoops.size()) to++;
            way = hoops[to].center - hoops[from].center;
        }
        bool folded = !ways.empty() && Dot(way, ways.back()) < 0;
        ways.push_back(folded ? -way : way);
        kept += folded ? -way.Length() : way.Length();
    }
    if (kept < 0) {
        for (Vector3& way : ways) way = -way;
    }
    return ways;
}

// Joins each hoop to the next by a band of its own. Nothing closes the ends; that takes a hoop of
// radius zero. `front` must not be parallel to the way, or there is no direction to the right.
Solid Tube(const std::vector<Hoop>& hoops, int sides, Vector3 front) {
    size_t count = hoops.size();
    std::vector<std::vector<Vector3>> rows(count);
    std::vector<Vector3> ways = WaysThrough(hoops);
    for (size_t i = 0; i < count; i++) {
        Vector3 right = Cross(ways[i], front).Normalized(), ahead = Cross(right, ways[i]).Normalized();
        for (int k = 0; k <= sides; k++) {
            // The last point repeats the first with exactly the same angle, so the seam closes
            // without a gap.
            float angle = 2 * Pi * static_cast<float>(k % sides) / static_cast<float>(sides);
            rows[i].push_back(hoops[i].center + right * (std::cos(angle) * hoops[i].radii.x) +
                              ahead * (std::sin(angle) * hoops[i].radii.y));
        }
    }

    Solid tube;
    auto slope = [&](size_t i, size_t k) { return (rows[i + 1][k] - rows[i][k]).Normalized(); };
    // At the end `at` of the piece that begins at `piece`.
    auto add = [&](size_t piece, size_t at, size_t k) {
        Vector3 along = slope(piece, k);
        // For the first piece this wraps round to a huge number, which the test below rejects just
        // like a piece past the end.
        size_t neighbour = at == piece ? piece - 1 : piece + 1;
        // Pieces that meet at less than about 44 degrees are shaded as one smooth surface; sharper
        // bends keep a crease.
        if (neighbour < count - 1 && Dot(slope(neighbour, k), along) > 0.72f) along += slope(neighbour, k);
        // A point has no way around it, so it takes that of the other end.
        size_t row = hoops[at].radii.x > 1e-5f ? at : at == piece ? piece + 1 : piece;
        size_t last = rows[row].size() - 1;
        // First and last point are the same place, so the neighbours across the seam are 1 and
        // last - 1.
        Vector3 around = rows[row][k == last ? 1 : k + 1] - rows[row][k == 0 ? last - 1 : k - 1];
        // A piece has the colour of the hoop at which it begins. As bands share no vertices,
        // colours change sharply between them.
        tube.vertices.push_back({rows[at][k], Cross(along, around).Normalized(), hoops[piece].color});
    };
    for (size_t i = 0; i + 1 < count; i++) {
        // The same hoop twice has no slope and would give normals without a direction.
        if (hoops[i].center == hoops[i + 1].center && hoops[i].radii == hoops[i + 1].radii) continue;
        auto first = static_cast<uint32_t>(tube.vertices.size());
        auto row = static_cast<uint32_t>(sides + 1);
        for (size_t k = 0; k < row; k++) add(i, i, k);
        for (size_t k = 0; k < row; k++) add(i, i + 1, k);
        for (uint32_t k = first; k + 1 < first + row; k++) {
            // At a hoop of radius zero one of the two triangles shrinks to a line and is left out.
            if (hoops[i + 1].radii.x > 0) tube.indices.insert(tube.indices.end(), {k, k + row, k + row + 1});
            if (hoops[i].radii.x > 0) tube.indices.insert(tube.indices.end(), {k, k + row + 1, k + 1});
        }
    }
    return tube;
}

Solid Turned(const std::vector<Vector2>& outline, int sides, Color color) {
    std::vector<Hoop> hoops;
    // x is the radius and y the height. The outside faces outwards whether the outline runs up or
    // down, since Tube turns its frame with the way.
    for (Vector2 p : outline) hoops.push_back({{0, p.y, 0}, {p.x, p.x}, color});
    return Tube(hoops, sides);
}

Solid Slice(const std::vector<Vector2>& outline, float depth, Color color) {
    Solid slice;
    std::vector<Vector3> front, back;
    for (Vector2 p : outline) {
        front.push_back({p.x, p.y, depth / 2});
        // Inserted at the front to reverse the order, so that the back faces away from the front.
        // The outline has to run counterclockwise as seen from the front.
        back.insert(back.begin(), {p.x, p.y, -depth / 2});
    }
    slice.Face(front, color).Face(back, color);
    for (size_t i = 0; i < outline.size(); i++) {
        Vector3 a = front[i], b = front[(i + 1) % front.size()];
        slice.Face({a, {a.x, a.y, -a.z}, {b.x, b.y, -b.z}, b}, color);
    }
    return slice;
}

Solid Drape(const std::vector<std::vector<Vector3>>& rows, const std::vector<Color>& colors, Color lining,
            float thickness) {
    // All rows must have as many points as the first, and `colors` needs one entry for each strip
    // between two rows.
    size_t last = rows[0].size() - 1;
    auto normal = [&](size_t row, size_t column) {
        // Takes the neighbours on both sides, or at an edge the point itself in place of the
        // missing one. As strips do not enter into it, the shading runs smoothly across them.
        Vector3 across = rows[row][std::min(column + 1, last)] - rows[row][column == 0 ? 0 : column - 1];
        Vector3 down = rows[std::min(row + 1, rows.size() - 1)][column] - rows[row == 0 ? 0 : row - 1][column];
        return Cross(across, down).Normalized();
    };
    Solid drape;
    for (size_t row = 0; row + 1 < rows.size(); row++) {
        for (bool outer : {true, false}) {
            auto first = static_cast<uint32_t>(drape.vertices.size()), width = static_cast<uint32_t>(last);
            for (size_t at : {row, row + 1}) {
                for (size_t column = 0; column <= last; column++) {
                    // The lining is the same point moved inwards by the thickness, with its normal
                    // reversed. Its triangles below are wound the other way round to match; the
                    // rim between both layers stays open.
                    Vector3 out = normal(at, column);
                    if (outer)
                        drape.vertices.push_back({rows[at][column], out, colors[row]});
                    else
                        drape.vertices.push_back({rows[at][column] - out * thickness, -out, lining});
                }
            }
            for (uint32_t a = first; a < first + width; a++) {
                uint32_t b = a + 1, c = b + width, d = c + 1;
                if (outer)
                    drape.indices.insert(drape.indices.end(), {a, b, c, b, d, c});
                else
                    drape.indices.insert(drape.indices.end(), {a, c, b, b, c, d});
            }
        }
    }
    return drape;
}

static Vertex Mixed(const Vertex& a, const Vertex& b, float share) {
    // Colour, bones and weights are those of the first vertex; only position and normal are
    // blended.
    Vertex vertex = a;
    vertex.position = Lerp(a.position, b.position, share);
    vertex.normal = Lerp(a.normal, b.normal, share).Normalized();
    return vertex;
}

Solid Beyond(const Solid& solid, Vector3 point, Vector3 normal) {
    Solid beyond;
    // Its length cancels out in the share below, so the normal need not be of length one.
    auto height = [&](const Vertex& vertex) { return Dot(vertex.position - point, normal); };
    for (size_t i = 0; i < solid.indices.size(); i += 3) {
        std::vector<Vertex> kept;
        for (size_t k = 0; k < 3; k++) {
            const Vertex& from = solid.vertices[solid.indices[i + k]];
            const Vertex& to = solid.vertices[solid.indices[i + (k + 1) % 3]];
            float a = height(from), b = height(to);
            if (a >= 0) kept.push_back(from);
            // The edge crosses the plane, and heights of 3 and -1 put the cut at 3 / 4 of the way.
            // The signs differ, so the divisor is never zero.
            if ((a >= 0) != (b >= 0)) kept.push_back(Mixed(from, to, a / (a - b)));
        }
        // Cutting leaves no corners, three or four, still in their old order, so a fan keeps the
        // winding. The cut itself is not closed.
        auto first = static_cast<uint32_t>(beyond.vertices.size());
        for (uint32_t k = 2; k < kept.size(); k++) {
            beyond.indices.insert(beyond.indices.end(), {first, first + k - 1, first + k});
        }
        beyond.vertices.insert(beyond.vertices.end(), kept.begin(), kept.end());
    }
    return beyond;
}

}
