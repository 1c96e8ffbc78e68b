/*
 * Reads and writes rail files: a marker of 16-bit units, a version and three lists of points,
 * segments and served triangles. Loading reads all the lists first and checks them afterwards, as
 * the segments refer to the points. Whoever builds a graph from the result can therefore look up a
 * segment's points without a check. A failed check throws when the lists have already been
 * replaced.
 */
#include "client/navigation/LinePath.h"

#include <string_view>
#include <unordered_map>
#include <unordered_set>

#include "client/navigation/GroundPlane.h"
#include "client/navigation/NodeGraph.h"
#include "engine/base/BinaryForm.h"
#include "engine/base/Format.h"

namespace vanta {
namespace {

constexpr std::u16string_view Magic = u"qzvPathLineData";
constexpr int32_t Version = 1;

// A file may end before any section.
template <class T>
void ReadSection(ByteReader& reader, std::vector<T>& section) {
    if (reader.Left() < sizeof(int32_t)) {
        // Emptied, so that loading into a used object leaves no old entries.
        section.clear();
    } else {
        ReadBinary(reader, section);
    }
}

template <class T>
void CheckUnique(const std::vector<T>& section, int32_t T::* key, const char* what) {
    std::unordered_set<int32_t> known;
    for (const T& entry : section) {
        if (!known.insert(entry.*key).second) throw DataError(Format("{0} {1} comes twice", what, entry.*key));
    }
}

void CheckSegments(const LinePath& rails) {
    std::unordered_map<int32_t, Vector3> positions;
    for (const auto& [id, position] : rails.pathLinePoints) positions[id] = position;
    double cost = 0;
    for (const auto& [first, second] : rails.pathLines) {
        auto from = positions.find(first), to = positions.find(second);
        if (from == positions.end() || to == positions.end())
            throw DataError(Format("there is no point {0} or no point {1}", first, second));
        // Measured on the ground and in thousandths, like the costs of the steps made from it:
        // points 3 units apart in x and 4 in z add 5000.
        cost += (ToVector2(from->second) - ToVector2(to->second)).Length() * Int3::Precision;
    }
    // Written as a negation, so that a sum that is not a number, from a broken position, is
    // refused too.
    if (!(cost <= NodeGraph::MaxCost)) throw DataError("its points are too far apart");
}

}

void LinePath::LoadBinary(ByteReader& reader) {
    // The units stand alone, without a length before them or a zero after them.
    for (char16_t unit : Magic) {
        if (reader.Read<uint16_t>() != unit) throw DataError("it does not begin as a rail file does");
    }
    // Any version will do.
    reader.Read<int32_t>();
    ReadSection(reader, pathLinePoints);
    ReadSection(reader, pathLines);
    ReadSection(reader, trianglePathPoint);
    // This comes before CheckSegments, whose map would silently keep the last of two points with
    // the same id.
    CheckUnique(pathLinePoints, &Point::id, "point");
    CheckUnique(trianglePathPoint, &Service::triangle, "triangle");
    CheckSegments(*this);
}

void LinePath::SaveBinary(ByteWriter& writer) const {
    for (char16_t unit : Magic) writer.Write<uint16_t>(unit);
    WriteBinary(writer, Version);
    WriteBinary(writer, pathLinePoints);
    WriteBinary(writer, pathLines);
    WriteBinary(writer, trianglePathPoint);
}

}
