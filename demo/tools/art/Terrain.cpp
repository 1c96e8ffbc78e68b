/*
 * Turns a description of the ground into meshes, split into square pieces for one or more models.
 * SpreadVertices chooses points that keep apart, MeshOf lifts them to their height and joins them
 * into triangles, and AddTo sorts those by model and place. Normals are finished on the whole mesh
 * before it is split, so the shading runs on across the borders of pieces. AddContour finds points
 * along the line where a function changes its sign, using the same spacing as the vertices.
 */
#include "demo/tools/art/Terrain.h"

#include <algorithm>
#include <array>
#include <map>
#include <tuple>

#include "demo/tools/art/Noise.h"
#include "demo/tools/art/Triangulation.h"
#include "engine/base/Format.h"

namespace engine::art {
namespace {

// Points that keep their distance from one another.
class Spread {
public:
    // The extra cell takes points right on the far border. With half 10 there are 6 cells a side,
    // and a point at 10 falls into number 5.
    explicit Spread(float half) : _half(half), _side(static_cast<int>(half * 2 / Cell) + 1), _cells(_side * _side) {}

    // Whether there was room for it.
    bool Add(Vector2 point, float room) {
        // Only cells that the square of `room` around the point touches can hold a neighbour that
        // is too close. Just the new point's room counts, and a distance of exactly `room` is
        // still accepted.
        auto [low, high] = CellsAround(point, room);
        for (int y = low.y; y <= high.y; y++) {
            for (int x = low.x; x <= high.x; x++) {
                for (Vector2 other : _cells[y * _side + x]) {
                    Vector2 way = other - point;
                    if (Dot(way, way) < room * room) return false;
                }
            }
        }
        CellRange own = CellsAround(point, 0);
        _cells[own.low.y * _side + own.low.x].push_back(point);
        points.push_back(point);
        return true;
    }

    std::vector<Vector2> points;

private:
    static constexpr float Cell = 4;
    struct CellNumber {
        int x;
        int y;
    };
    struct CellRange {
        CellNumber low;
        CellNumber high;
    };

    CellRange CellsAround(Vector2 point, float room) const {
        // Places outside the square go to the border cells. Storing and searching both clamp this
        // way, so such points still find each other.
        auto number = [&](float at) { return std::clamp(static_cast<int>((at + _half) / Cell), 0, _side - 1); };
        return {{number(point.x - room), number(point.y - room)}, {number(point.x + room), number(point.y + room)}};
    }

    // `_side` is computed before `_cells` because members are set up in the order of their
    // declaration. Keep these three in this order.
    float _half;
    int _side;
    std::vector<std::vector<Vector2>> _cells;
};

std::vector<Vector2> SpreadVertices(const Terrain& terrain) {
    const float half = terrain.half;
    Spread spread(half);
    // Whoever comes first keeps the place. Outlines are added before the border and the lattice,
    // so the even points give way to them.
    for (Vector2 point : terrain.outlines) {
        if (std::max(std::abs(point.x), std::abs(point.y)) < half) spread.Add(point, 0.4f);
    }
    constexpr float BorderStep = 5;
    for (float at = -half; at < half; at += BorderStep) {
        // Each side begins at one corner and stops short of the next, so the four together go once
        // around the square and have every corner.
        for (Vector2 point : {Vector2{at, -half}, {half, at}, {-at, half}, {-half, -at}}) spread.Add(point, 0.5f);
    }
    // Candidates come in an even lattice, a little out of line.
    constexpr float Step = 0.9f;
    for (float z = -half + 1; z < half - 1; z += Step) {
        for (float x = -half + 1; x < half - 1; x += Step) {
            Vector2 point =
                Vector2{x, z} + Vector2{Noise({x * 7, 1, z * 7}), Noise({x * 7, 2, z * 7})} * (Step * 0.45f);
            if (!terrain.covers || terrain.covers(point)) spread.Add(point, terrain.spacing(point));
        }
    }
    // A member of a local object is not moved by a plain return, so this avoids a copy.
    return std::move(spread.points);
}

struct TerrainMesh {
    struct Face {
        std::array<uint32_t, 3> corners;
        Vector3 center;
        // Of a flat one.
        std::optional<Color> color;
    };
    std::vector<Vector3> positions;
    // Where smooth faces meet.
    std::vector<Vector3> normals;
    std::vector<Face> faces;
};

TerrainMesh MeshOf(const Terrain& terrain) {
    std::vector<Vector2> points = SpreadVertices(terrain);
    TerrainMesh mesh;
    for (Vector2 point : points) mesh.positions.push_back({point.x, terrain.height(point), point.y});
    // Points, positions and normals share one numbering, which the corners of the triangles refer
    // to. Corners of dropped faces therefore stay in the lists.
    mesh.normals.resize(points.size());
    for (const auto& corners : Triangulate(points)) {
        Vector3 a = mesh.positions[corners[0]], b = mesh.positions[corners[1]], c = mesh.positions[corners[2]];
        Vector3 center = (a + b + c) / 3, cross = Cross(b - a, c - a);
        // The triangles also fill holes and bays between the points, so each is tested again by
        // its middle.
        if (terrain.covers && !terrain.covers({center.x, center.z})) continue;
        std::optional<Color> own = terrain.faceColor ? terrain.faceColor(center, cross.Normalized()) : std::nullopt;
        for (uint32_t corner : corners) {
            // The cross product is added at full length, so larger triangles count for more. Flat
            // faces stay out, and a normal that only they touch is not read later.
            if (!own) mesh.normals[corner] += cross;
        }
        mesh.faces.push_back({corners, center, own});
    }
    for (Vector3& normal : mesh.normals) normal = normal.Normalized();
    return mesh;
}

// Smooth faces share their vertices.
struct TerrainPiece {
    Solid solid;
    // From a vertex number in the whole mesh to the one in this piece.
    std::map<uint32_t, uint32_t> numbers;

    void Add(const TerrainMesh& mesh, const TerrainMesh::Face& face,
             const std::function<Color(Vector3 point, Vector3 normal)>& colorOf) {
        const std::vector<Vector3>& positions = mesh.positions;
        if (face.color) {
            auto [a, b, c] = face.corners;
            solid.Face({positions[a], positions[b], positions[c]}, *face.color);
            return;
        }
        for (uint32_t corner : face.corners) {
            // The next number comes from the solid and not from the map, since flat faces add
            // vertices of their own in between. Two smooth triangles with a common edge end up
            // with 4 vertices and 6 indices.
            auto [number, isNew] = numbers.try_emplace(corner, static_cast<uint32_t>(solid.vertices.size()));
            solid.indices.push_back(number->second);
            if (!isNew) continue;
            Vector3 normal = mesh.normals[corner];
            solid.vertices.push_back({positions[corner], normal, colorOf(positions[corner], normal)});
        }
    }
};

}

// Goes from 0 at `from` to 1 at `to` and stays level outside. With `from` above `to` it falls
// instead: at 3, from 6 to 2, the share before smoothing is 0.75. The two must differ.
float Rise(float at, float from, float to) {
    return SmoothStep(std::clamp((at - from) / (to - from), 0.0f, 1.0f));
}

// A larger `size` stretches the bumps. Different layers cut the noise at different heights, which
// gives other bumps at the same place.
float Bumps(Vector2 place, float size, float layer) {
    return Noise({place.x / size, layer, place.y / size});
}

void AddContour(std::vector<Vector2>& points, float half, float step,
                const std::function<float(Vector2 place)>& function) {
    auto count = static_cast<int>(2 * half / step);
    auto at = [&](int column, int row) {
        return Vector2{static_cast<float>(column) * step - half, static_cast<float>(row) * step - half};
    };
    std::vector<float> values;
    for (int i = 0; i < (count + 1) * (count + 1); i++)
        values.push_back(function(at(i % (count + 1), i / (count + 1))));
    Spread spread(half);
    auto cross = [&](int column, int row, int nextColumn, int nextRow) {
        float from = values[row * (count + 1) + column], to = values[nextRow * (count + 1) + nextColumn];
        // Zero counts as positive. Past this line the signs differ, so the division below cannot
        // be by zero.
        if ((from < 0) == (to < 0)) return;
        Vector2 start = at(column, row);
        // Assumes a straight course between both ends. Values of -1 and 3 put the crossing at 0.25
        // of the way. Crossings closer than 0.7 steps to an earlier one are left out.
        spread.Add(start + (at(nextColumn, nextRow) - start) * (from / (from - to)), step * 0.7f);
    };
    for (int row = 0; row < count; row++) {
        for (int column = 0; column < count; column++) {
            cross(column, row, column + 1, row);
            cross(column, row, column, row + 1);
        }
    }
    points.insert(points.end(), spread.points.begin(), spread.points.end());
}

void Terrain::AddTo(Model& model, const std::string& name, const Material& material) const {
    AddTo([&](Vector2) -> Model& { return model; }, name, material);
}

void Terrain::AddTo(const std::function<Model&(Vector2 place)>& modelAt, const std::string& name,
                    const Material& material) const {
    constexpr float PieceSize = 50;
    TerrainMesh mesh = MeshOf(*this);
    // The model is part of the key, so a square on the border of two models gives a piece to each.
    // Their addresses are kept until the last loop, so `modelAt` must return models that stay in
    // place.
    std::map<std::tuple<Model*, int, int>, TerrainPiece> pieces;
    for (const TerrainMesh::Face& face : mesh.faces) {
        // Rounding down keeps the squares even across zero: a middle at -10 falls into -1 and one
        // at 10 into 0. A plain cast would put both into 0.
        auto column = static_cast<int>(std::floor(face.center.x / PieceSize));
        auto row = static_cast<int>(std::floor(face.center.z / PieceSize));
        pieces[{&modelAt({face.center.x, face.center.z}), column, row}].Add(mesh, face, color);
    }
    for (auto& [key, piece] : pieces) {
        auto [model, column, row] = key;
        model->Add(Format("{0}_{1}_{2}", name, column, row), material, std::move(piece.solid));
    }
}

}
