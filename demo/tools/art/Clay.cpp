/*
 * Models soft bodies as signed distances and turns them into meshes. Ball, Limb and the other
 * makers return functions that are negative inside, and On sets the bone and colour that Add and
 * Cut store with each piece. Distance folds the pieces together in the order they came. Normal and
 * Onto follow that distance to the surface, and At finishes a vertex with the colours and bones of
 * the pieces near it. Mesh samples the distance on a Lattice and joins the crossed cells with
 * squares, while Patch lays a small fan on the same surface.
 */
#include "demo/tools/art/Clay.h"

#include <algorithm>
#include <map>
#include <utility>

namespace engine::art {

Form Ball(Vector3 center, Vector3 radii) {
    return [=](Vector3 p) {
        Vector3 q = p - center;
        Vector3 unit{q.x / radii.x, q.y / radii.y, q.z / radii.z};
        float length = unit.Length();
        // In the very middle the slope is 0 and the division below would fail, so the answer is
        // the distance to the nearest side.
        if (length < 1e-4f) return -std::min({radii.x, radii.y, radii.z});
        float slope = Vector3{unit.x / radii.x, unit.y / radii.y, unit.z / radii.z}.Length();
        // An estimate, exact along the axes: with radii (2, 1, 1) and a point 4 along x, the
        // length is 2 and the slope 1, which gives 2. Elsewhere it can be somewhat off, which is
        // why those who walk by it take several steps.
        return length * (length - 1) / slope;
    };
}

Form Limb(Vector3 from, float fromRadius, Vector3 to, float toRadius) {
    return [=](Vector3 p) {
        Vector3 way = to - from;
        // The nearest place on the middle line, held between its ends. These must differ, or this
        // divides by zero. Halfway between radii of 2.2 and 1.9 the limb is 2.05 thick.
        float share = std::clamp(Dot(p - from, way) / Dot(way, way), 0.0f, 1.0f);
        return Distance(p, from + way * share) - Lerp(fromRadius, toRadius, share);
    };
}

Form Slab(Vector3 center, Vector3 half, float round, Vector3 angles) {
    Quaternion back = Quaternion::Euler(angles).Inverse();
    return [=](Vector3 p) {
        Vector3 q = back * (p - center);
        // The box is shrunk by `round` here and swollen by it again in the result, so rounding
        // leaves the outer size at `half`. That holds as long as `round` is no more than the
        // smallest half.
        Vector3 d = Vector3{std::abs(q.x), std::abs(q.y), std::abs(q.z)} - half + Vector3{round, round, round};
        Vector3 outside{std::max(d.x, 0.0f), std::max(d.y, 0.0f), std::max(d.z, 0.0f)};
        return outside.Length() + std::min(std::max({d.x, d.y, d.z}), 0.0f) - round;
    };
}

Form Ring(Vector3 center, float radius, float thickness, Vector3 angles) {
    Quaternion back = Quaternion::Euler(angles).Inverse();
    return [=](Vector3 p) {
        Vector3 q = back * (p - center);
        // The ring lies flat around y before it is turned. `thickness` is the radius of its tube.
        return Vector2{Vector2{q.x, q.z}.Length() - radius, q.y}.Length() - thickness;
    };
}

Form Behind(Vector3 point, Vector3 normal) {
    return [=, unit = normal.Normalized()](Vector3 p) { return Dot(p - point, unit); };
}

Clay& Clay::On(int bone, Color color) {
    _bone = bone;
    _color = color;
    return *this;
}

Clay& Clay::Add(Form form, float melt) {
    _pieces.push_back({std::move(form), melt, false, _bone, _color});
    return *this;
}

Clay& Clay::Cut(Form form, float melt) {
    _pieces.push_back({std::move(form), melt, true, _bone, _color});
    return *this;
}

static float Melted(float a, float b, float melt) {
    if (melt <= 0) return std::min(a, b);
    // Nothing melts where the two distances differ by `melt` or more. Where they are equal the
    // surface swells by a quarter of it: 0 and 0 with a melt of 0.2 give -0.05.
    float share = std::max(melt - std::abs(a - b), 0.0f) / melt;
    return std::min(a, b) - share * share * melt / 4;
}

float Clay::Distance(Vector3 point) const {
    float distance = 1e3f;
    for (const Piece& piece : _pieces) {
        float own = piece.form(point);
        // A cut is the same melting with the signs turned: without melt it is the greater of
        // `distance` and `-own`. It takes only from the pieces before it, so the order of the
        // calls matters.
        distance = piece.cut ? -Melted(-distance, own, piece.melt) : Melted(distance, own, piece.melt);
    }
    return distance;
}

Vector3 Clay::Normal(Vector3 point) const {
    constexpr float Step = 0.002f;
    auto slope = [&](Vector3 way) { return Distance(point + way) - Distance(point - way); };
    return Vector3{slope({Step, 0, 0}), slope({0, Step, 0}), slope({0, 0, Step})}.Normalized();
}

Vector3 Clay::Onto(Vector3 point) const {
    // Melting and balls make the distance inexact, so one step would not land on the surface; each
    // round corrects what the last one left.
    for (int i = 0; i < 4; i++) point -= Normal(point) * Distance(point);
    return point;
}

// Its colour and bones are those of the pieces that are near.
Vertex Clay::At(Vector3 position) const {
    Vertex vertex{position, Normal(position), {0, 0, 0, 1}};
    std::map<int, float> shares;
    float all = 0, opacity = 0;
    for (const Piece& piece : _pieces) {
        // A cut has no colour or bone of its own to give: its walls show the pieces it went
        // through.
        if (piece.cut) continue;
        // The share is 1 on a piece's surface, about 0.14 at `_blend` outside it and at most e
        // squared, about 7.4, from `_blend` inside it. That bound keeps a thick piece from
        // drowning out the others. `_blend` must not be 0.
        float share = std::exp(-std::max(piece.form(position), -_blend) / _blend * 2);
        if (share < 1e-3f) continue;
        shares[piece.bone] += share;
        all += share;
        vertex.color.r += piece.color.r * share;
        vertex.color.g += piece.color.g * share;
        vertex.color.b += piece.color.b * share;
        opacity += piece.color.a * share;
    }
    if (all <= 0) return vertex;
    vertex.color = {vertex.color.r / all, vertex.color.g / all, vertex.color.b / all, opacity / all};

    std::vector<std::pair<float, int>> strongest;
    for (auto [bone, share] : shares) strongest.emplace_back(share, bone);
    std::ranges::sort(strongest, std::greater{});
    // A vertex has room for four bones. The strongest stay, and dividing by `kept` makes their
    // weights add up to 1 again. Bone numbers have to fit into eight bits.
    strongest.resize(std::min<size_t>(strongest.size(), 4));
    float kept = 0;
    for (auto [share, bone] : strongest) kept += share;
    vertex.weights = {};
    for (size_t i = 0; i < strongest.size(); i++) {
        vertex.bones[i] = static_cast<uint8_t>(strongest[i].second);
        vertex.weights[i] = strongest[i].first / kept;
    }
    return vertex;
}

namespace {

// The distances at the corners of a lattice around the surface.
class Lattice {
public:
    Lattice(const Clay& clay, float cell) : _cell(cell) {
        // A coarse walk over a generous room finds where the clay is.
        constexpr float Room = 8, Coarse = 0.25f;
        Vector3 low{Room, Room, Room}, high = -low;
        for (float x = -Room; x <= Room; x += Coarse) {
            for (float y = -Room; y <= Room; y += Coarse) {
                for (float z = -Room; z <= Room; z += Coarse) {
                    // No point is farther than about 0.22 from a corner of this walk, so a limit
                    // of 0.25 finds thin pieces between corners too. Clay beyond 8 from the origin
                    // on any axis is not looked for.
                    if (clay.Distance({x, y, z}) > Coarse) continue;
                    low = Min(low, {x, y, z});
                    high = Max(high, {x, y, z});
                }
            }
        }
        // All around there is a cell that the surface does not reach.
        const float room = 1.5f * std::max(Coarse, cell);
        _low = low - Vector3{room, room, room};
        // Half a cell off the middle, so that both halves of a body are alike.
        _low.x = -(std::ceil(-_low.x / cell) + 0.5f) * cell;
        // With a cell of 0.3 and a low x of -1, the first corner is at -1.35, and later ones fall
        // on -0.15 and 0.15, alike on both sides of 0.
        Vector3 size = (high + Vector3{room, room, room} - _low) / cell;
        _count = {static_cast<int>(size.x) + 2, static_cast<int>(size.y) + 2, static_cast<int>(size.z) + 2};
        _distances.resize(static_cast<size_t>(_count[0]) * _count[1] * _count[2]);
        for (int z = 0; z < _count[2]; z++) {
            for (int y = 0; y < _count[1]; y++) {
                for (int x = 0; x < _count[0];) {
                    float distance = clay.Distance(Point(x, y, z));
                    // The distance tells how many corners are surely on the same side.
                    int alike = std::max(1, static_cast<int>(std::abs(distance) * 0.5f / cell));
                    // At a distance of 2 with cells of 0.1, ten corners get the same value. Only
                    // their sign is right, which is enough that far from the surface. Half the
                    // distance is used because the forms are not exact, and at least one corner is
                    // filled so that the loop moves on.
                    for (int end = std::min(x + alike, _count[0]); x < end; x++) _distances[Index(x, y, z)] = distance;
                }
            }
        }
    }

    std::array<int, 3> Count() const { return _count; }
    size_t Index(int x, int y, int z) const { return (static_cast<size_t>(z) * _count[1] + y) * _count[0] + x; }
    Vector3 Point(int x, int y, int z) const {
        return _low + Vector3{static_cast<float>(x), static_cast<float>(y), static_cast<float>(z)} * _cell;
    }
    float operator()(int x, int y, int z) const { return _distances[Index(x, y, z)]; }

private:
    float _cell;
    Vector3 _low;
    std::array<int, 3> _count{};
    std::vector<float> _distances;
};

}

// One vertex in each cell that the surface crosses, one square around each edge that it crosses.
Solid Clay::Mesh(float cell, const std::vector<const Clay*>& covers, float depth) const {
    Lattice lattice(*this, cell);
    auto [width, height, length] = lattice.Count();
    Solid solid;
    std::map<size_t, uint32_t> vertexOf;
    std::vector<bool> covered;

    auto vertexAt = [&](int x, int y, int z) {
        // The number is given out before the vertex exists, so exactly one vertex must be pushed
        // below for each new entry. `covered` grows along with it and has the same indices.
        auto [found, isNew] = vertexOf.try_emplace(lattice.Index(x, y, z), solid.vertices.size());
        if (!isNew) return found->second;
        Vector3 sum;
        float crossings = 0;
        for (int edge = 0; edge < 12; edge++) {
            // Four edges for each axis. Edge 6 has axis 1, u = 0 and v = 1: it runs along y at z =
            // 0 and x = 1 of the cell.
            int axis = edge / 4, u = edge & 1, v = edge >> 1 & 1;
            std::array<int, 3> a{}, b{};
            a[(axis + 1) % 3] = b[(axis + 1) % 3] = u;
            a[(axis + 2) % 3] = b[(axis + 2) % 3] = v;
            b[axis] = 1;
            float from = lattice(x + a[0], y + a[1], z + a[2]), to = lattice(x + b[0], y + b[1], z + b[2]);
            if ((from < 0) == (to < 0)) continue;
            // The crossing lies where the distance would be 0 between both ends: -0.1 and 0.3 give
            // a share of 0.25. The signs differ, so the divisor is not 0.
            sum += Lerp(lattice.Point(x + a[0], y + a[1], z + a[2]), lattice.Point(x + b[0], y + b[1], z + b[2]),
                        from / (from - to));
            crossings++;
        }
        Vector3 position = sum / std::max(crossings, 1.0f);
        Vector3 shift = Onto(position) - position;
        // The mean of the crossings is drawn onto the true surface, but by no more than 0.6 of a
        // cell, so that it stays near its cell and the squares do not fold over.
        position += shift * std::min(1.0f, cell * 0.6f / std::max(shift.Length(), 1e-6f));
        solid.vertices.push_back(At(position));
        covered.push_back(std::ranges::any_of(covers, [&](const Clay* o) { return o->Distance(position) < -depth; }));
        return found->second;
    };
    auto square = [&](std::array<uint32_t, 4> c) {
        // A square goes only if all its corners are covered; the rim stays and reaches a little
        // under the cover.
        if (covered[c[0]] && covered[c[1]] && covered[c[2]] && covered[c[3]]) return;
        auto way = [&](int i, int k) { return solid.vertices[c[k]].position - solid.vertices[c[i]].position; };
        Vector3 normal;
        for (uint32_t corner : c) normal += solid.vertices[corner].normal;
        // The cross product of the diagonals has to agree with the normals. If not, swapping two
        // opposite corners turns the square around.
        if (Dot(Cross(way(0, 2), way(1, 3)), normal) < 0) std::swap(c[1], c[3]);
        // Splitting along the shorter diagonal avoids long, thin triangles.
        if (way(0, 2).Length() <= way(1, 3).Length()) {
            solid.indices.insert(solid.indices.end(), {c[0], c[1], c[2], c[0], c[2], c[3]});
        } else {
            solid.indices.insert(solid.indices.end(), {c[0], c[1], c[3], c[1], c[2], c[3]});
        }
    };
    // The outermost corners are skipped because each edge needs the cells on both sides of it. The
    // empty margin of the Lattice means that no surface is lost there.
    for (int z = 1; z + 1 < length; z++) {
        for (int y = 1; y + 1 < height; y++) {
            for (int x = 1; x + 1 < width; x++) {
                bool inside = lattice(x, y, z) < 0;
                if (inside != lattice(x + 1, y, z) < 0) {
                    square(
                        {vertexAt(x, y - 1, z - 1), vertexAt(x, y, z - 1), vertexAt(x, y, z), vertexAt(x, y - 1, z)});
                }
                if (inside != lattice(x, y + 1, z) < 0) {
                    square(
                        {vertexAt(x - 1, y, z - 1), vertexAt(x - 1, y, z), vertexAt(x, y, z), vertexAt(x, y, z - 1)});
                }
                if (inside != lattice(x, y, z + 1) < 0) {
                    square(
                        {vertexAt(x - 1, y - 1, z), vertexAt(x, y - 1, z), vertexAt(x, y, z), vertexAt(x - 1, y, z)});
                }
            }
        }
    }
    return solid;
}

Solid Clay::Patch(Vector3 center, Vector3 out, Vector2 radii, Color color, float lift, float roll, float bend) const {
    constexpr int Sides = 12;
    Quaternion turn = Quaternion::Look(out) * Quaternion::About({0, 0, 1}, roll);
    Solid patch;
    auto add = [&](Vector2 at) {
        // Nothing in the middle and all of `bend` at both ends, where x is plus or minus
        // `radii.x`.
        at.y += bend * (at.x * at.x) / (radii.x * radii.x);
        Vector3 position = center + turn * Vector3{at.x, at.y, 0};
        // Down to the surface along the line of sight.
        for (int i = 0; i < 20; i++) position -= out * Distance(position);
        // The vertex keeps the bones and weights of the clay below, so the patch moves with it.
        // Only the colour is replaced, and `lift` raises it clear of the surface.
        Vertex vertex = At(position);
        vertex.position += vertex.normal * lift;
        vertex.color = color;
        patch.vertices.push_back(vertex);
    };
    add({});
    for (uint32_t i = 0; i < Sides; i++) {
        float angle = 2 * Pi * static_cast<float>(i) / Sides;
        add({std::cos(angle) * radii.x, std::sin(angle) * radii.y});
        // A fan around vertex 0. The remainder closes it: the last triangle joins vertex 12 to
        // vertex 1.
        patch.indices.insert(patch.indices.end(), {0, 1 + i, 1 + (i + 1) % Sides});
    }
    return patch;
}

}
