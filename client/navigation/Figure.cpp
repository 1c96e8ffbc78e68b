/*
 * Tests whether points lie in figures, stores figures and cuts polygons into triangles. IsInFigure
 * takes the point relative to the centre and passes it to the test for the figure's shape. Loading
 * and saving have to go through the fields in the same order. Only a polygon has corners and
 * triangles behind them; saving computes the triangles from the corners, and loading drops them.
 */
#include "client/navigation/Figure.h"

#include <cmath>
#include <numeric>

#include "client/navigation/GroundPlane.h"
#include "engine/base/BinaryForm.h"

namespace vanta {
namespace {

bool IsInRectangle(const Figure& figure, Vector2 offset) {
    double angle = static_cast<double>(figure.rotation) / 180 * 3.14159265358979323846;
    double cosine = std::cos(angle), sine = std::sin(angle);
    // Turns the point back instead of turning the rectangle, so that plain comparisons with half
    // the sides suffice. With sides 4 and 2 and a rotation of 90, the offset (0, 1.5) becomes
    // (-1.5, 0) and is inside.
    double x = cosine * offset.x - sine * offset.y, y = sine * offset.x + cosine * offset.y;
    return std::abs(x) <= figure.scale.x / 2 && std::abs(y) <= figure.scale.y / 2;
}

bool IsInCircle(const Figure& figure, Vector2 offset) {
    // Half the mean of width and height: 4 and 6 give a radius of 2.5.
    float radius = (figure.scale.x + figure.scale.y) / 4;
    return Dot(offset, offset) < radius * radius;
}

// A line from the point to the right crosses the outline an odd number of times.
bool IsInPolygon(const std::vector<Vector2>& outline, Vector2 point) {
    bool isInside = false;
    for (size_t i = 0, before = outline.size() - 1; i < outline.size(); before = i++) {
        Vector2 a = outline[before], b = outline[i];
        // Skips edges that lie wholly on one side of the point's height, level ones included, so
        // the division below is never by zero. A corner at exactly that height counts as below, so
        // that a line through it is not counted wrongly.
        if ((a.y > point.y) == (b.y > point.y)) continue;
        if (point.x < (a.x - b.x) * (point.y - b.y) / (a.y - b.y) + b.x) isInside = !isInside;
    }
    return isInside;
}

}

bool Figure::IsInFigure(Vector2 point) const {
    Vector2 offset = point - center;
    switch (type) {
        case FigureType::Rectangle:
            return IsInRectangle(*this, offset);
        case FigureType::Circle:
            return IsInCircle(*this, offset);
        case FigureType::Polymesh:
            return IsInPolygon(Pointers, offset);
        default:
            return false;
    }
}

void Figure::LoadBinary(ByteReader& reader) {
    ReadBinary(reader, type);
    ReadBinary(reader, center);
    ReadBinary(reader, scale);
    ReadBinary(reader, rotation);
    // A figure that is loaded again must not keep its former corners.
    Pointers.clear();
    if (type != FigureType::Polymesh) return;
    ReadBinary(reader, Pointers);
    // Only its outline counts.
    std::vector<int32_t> triangles;
    // They still have to be read, as what follows the figure starts behind them.
    ReadBinary(reader, triangles);
}

void Figure::SaveBinary(ByteWriter& writer) const {
    WriteBinary(writer, type);
    WriteBinary(writer, center);
    WriteBinary(writer, scale);
    WriteBinary(writer, rotation);
    if (type != FigureType::Polymesh) return;
    WriteBinary(writer, Pointers);
    WriteBinary(writer, Triangulate(Pointers));
}

void FigureMetaData::LoadBinary(ByteReader& reader) {
    ReadBinary(reader, priority);
    ReadBinary(reader, index);
    ReadBinary(reader, name);
    ReadBinary(reader, groupInfo);
    figure.reset();
    if (reader.Read<bool>()) ReadBinary(reader, figure.emplace());
}

void FigureMetaData::SaveBinary(ByteWriter& writer) const {
    WriteBinary(writer, priority);
    WriteBinary(writer, index);
    WriteBinary(writer, name);
    WriteBinary(writer, groupInfo);
    WriteBinary(writer, figure.has_value());
    if (figure) WriteBinary(writer, *figure);
}

// Cuts off one corner after another until two are left. For a square with corners 0 to 3 this
// gives 3, 0, 1 and then 1, 2, 3.
std::vector<int32_t> Triangulate(const std::vector<Vector2>& outline) {
    std::vector<int32_t> left(outline.size());
    std::iota(left.begin(), left.end(), 0);
    double area = 0;
    // The sum is twice the signed area, and its sign tells which way round the outline runs.
    // Multiplying by side lets the tests in isEar work for both directions.
    for (size_t i = 0; i < outline.size(); ++i) area += TurnOf({}, outline[i], outline[(i + 1) % outline.size()]);
    double side = area < 0 ? -1 : 1;

    // A corner can be cut off if no other one lies in its triangle.
    auto isEar = [&](size_t i) {
        size_t count = left.size();
        Vector2 a = outline[left[(i + count - 1) % count]], b = outline[left[i]], c = outline[left[(i + 1) % count]];
        if (TurnOf(a, b, c) * side <= 0) return false;
        for (int32_t other : left) {
            Vector2 point = outline[other];
            // Compares positions rather than indices, so that another corner at the same place
            // does not block the cut.
            if (point == a || point == b || point == c) continue;
            if (TurnOf(a, b, point) * side >= 0 && TurnOf(b, c, point) * side >= 0 && TurnOf(c, a, point) * side >= 0)
                return false;
        }
        return true;
    };
    std::vector<int32_t> triangles;
    // A full round without a cut ends the loop, which would otherwise never stop for an outline
    // that crosses itself.
    for (size_t i = 0, misses = 0; left.size() > 2 && misses < left.size(); i = (i + 1) % left.size()) {
        if (!isEar(i)) {
            ++misses;
            continue;
        }
        size_t count = left.size();
        triangles.insert(triangles.end(), {left[(i + count - 1) % count], left[i], left[(i + 1) % count]});
        left.erase(left.begin() + static_cast<ptrdiff_t>(i));
        // A cut changes the neighbouring corners, so ones that were refused before may now pass.
        misses = 0;
        if (i == left.size()) i = 0;
    }
    return triangles;
}

}
