#pragma once

#include <cstdint>
#include <vector>

#include "client/Namespace.h"
#include "engine/base/Maths.h"

namespace engine {
class ByteReader;
class ByteWriter;
}

namespace vanta {

// The rails of a zone, along which long ways lead: the file NAME_linePath.bytes.
struct LinePath {
    struct Point {
        int32_t id = 0;
        // The height is not used.
        Vector3 position;

        template <class Visitor>
        static void Members(Visitor&& member) {
            member("id", &Point::id);
            member("position", &Point::position);
        }
    };
    // Between two points, given by their ids.
    struct Segment {
        int32_t first = 0;
        int32_t second = 0;

        bool operator==(const Segment&) const = default;

        template <class Visitor>
        static void Members(Visitor&& member) {
            member("first", &Segment::first);
            member("second", &Segment::second);
        }
    };
    // Which point serves a triangle of the mesh.
    struct Service {
        int32_t triangle = 0;
        int32_t point = 0;

        template <class Visitor>
        static void Members(Visitor&& member) {
            member("triangle", &Service::triangle);
            member("point", &Service::point);
        }
    };

    std::vector<Point> pathLinePoints;
    std::vector<Segment> pathLines;
    std::vector<Service> trianglePathPoint;

    // Throws DataError, also for a point or triangle that comes twice and for a segment without its points. Sections
    // may be missing at the end.
    void LoadBinary(ByteReader& reader);
    void SaveBinary(ByteWriter& writer) const;
};

}
