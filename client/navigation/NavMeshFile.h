#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "client/navigation/Figure.h"
#include "client/navigation/Int3.h"

namespace vanta {

// What the file of a zone's navigation mesh holds: NAME.bytes. A MarloNavMesh is made from it.
struct NavMeshFile {
    static constexpr std::string_view Header = "NavmeshPathfinder NavMesh with Trigger.";
    // From version 1 on it holds the tree.
    static constexpr int32_t Version = 1;
    // The least number of heights.
    static constexpr size_t nTopographyLevelHeight = 10;

    // A triangle.
    struct Node {
        int32_t nodeIndex = 0;
        // See NodeFlags.
        uint32_t flags = 0;
        Int3 position;
        // Those that a walker may enter come first. The next two lists are in the same order.
        std::vector<int32_t> connections;
        // In thousandths of a unit.
        std::vector<uint32_t> connectedNodesCost;
        // See EdgePair.
        std::vector<uint8_t> connectedEdgePair;
        int32_t nConnectionWalker = 0;
        int32_t reserved = 0;
        // Clockwise as seen from above.
        int32_t v0 = 0;
        int32_t v1 = 0;
        int32_t v2 = 0;
        int64_t gridIdx = 0;

        template <class Visitor>
        static void Members(Visitor&& member) {
            member("nodeIndex", &Node::nodeIndex);
            member("flags", &Node::flags);
            member("position", &Node::position);
            member("connections", &Node::connections);
            member("connectedNodesCost", &Node::connectedNodesCost);
            member("connectedEdgePair", &Node::connectedEdgePair);
            member("nConnectionWalker", &Node::nConnectionWalker);
            member("reserved", &Node::reserved);
            member("v0", &Node::v0);
            member("v1", &Node::v1);
            member("v2", &Node::v2);
            member("gridIdx", &Node::gridIdx);
        }
    };
    // The trigger that guards a region; 0 for none.
    struct Region {
        uint32_t index = 0;
        uint32_t trigger = 0;

        template <class Visitor>
        static void Members(Visitor&& member) {
            member("index", &Region::index);
            member("trigger", &Region::trigger);
        }
    };
    // The regions behind one trigger.
    struct Gate {
        uint32_t trigger = 0;
        std::vector<uint32_t> regions;

        template <class Visitor>
        static void Members(Visitor&& member) {
            member("trigger", &Gate::trigger);
            member("regions", &Gate::regions);
        }
    };
    struct RegionConnection {
        uint32_t region = 0;
        std::vector<Gate> gates;

        template <class Visitor>
        static void Members(Visitor&& member) {
            member("region", &RegionConnection::region);
            member("gates", &RegionConnection::gates);
        }
    };
    // Of the tree that finds triangles by their place.
    struct Box {
        // On the ground: the least x and z, and the size along them.
        float x = 0;
        float z = 0;
        float width = 0;
        float height = 0;
        // The triangle of a leaf, else -1.
        int32_t node = -1;
        int32_t left = -1;
        int32_t right = -1;

        template <class Visitor>
        static void Members(Visitor&& member) {
            member("x", &Box::x);
            member("z", &Box::z);
            member("width", &Box::width);
            member("height", &Box::height);
            member("node", &Box::node);
            member("left", &Box::left);
            member("right", &Box::right);
        }
    };

    int32_t fileVersion = Version;
    // In ticks of 100 ns since year 1.
    int64_t createdTime = 0;
    std::string creator;
    // In units: the square that the map's picture shows.
    int32_t mapSizeX = 0;
    int32_t mapSizeY = 0;
    int32_t mapOffsetX = 0;
    int32_t mapOffsetY = 0;
    std::vector<Int3> intVertices;
    std::vector<int32_t> triangles;
    std::vector<Node> nodes;
    std::vector<FigureMetaData> triggerMetaData;
    std::vector<FigureMetaData> topographyMetaData;
    std::vector<float> topographyHeights;
    std::vector<Region> regionTriggerId;
    std::vector<RegionConnection> regionConnections;
    std::vector<Box> tree;

    // Throws DataError for what is cut off, has another header, or holds an index that leads nowhere.
    void LoadBinary(ByteReader& reader);
    void SaveBinary(ByteWriter& writer) const;

    // On the ground, in units.
    std::array<Vector2, 3> CornersOf(int32_t node) const;

    // All but the header and the tree.
    template <class Visitor>
    static void Members(Visitor&& member) {
        member("mapSizeX", &NavMeshFile::mapSizeX);
        member("mapSizeY", &NavMeshFile::mapSizeY);
        member("mapOffsetX", &NavMeshFile::mapOffsetX);
        member("mapOffsetY", &NavMeshFile::mapOffsetY);
        member("intVertices", &NavMeshFile::intVertices);
        member("triangles", &NavMeshFile::triangles);
        member("nodes", &NavMeshFile::nodes);
        member("triggerMetaData", &NavMeshFile::triggerMetaData);
        member("topographyMetaData", &NavMeshFile::topographyMetaData);
        member("topographyHeights", &NavMeshFile::topographyHeights);
        member("regionTriggerId", &NavMeshFile::regionTriggerId);
        member("regionConnections", &NavMeshFile::regionConnections);
    }
};

// The edge that two neighbours share, by its number in each of them: 1 is v0-v1, 2 is v0-v2 and 3 is v1-v2.
struct EdgePair {
    int own = 0;
    int other = 0;

    static constexpr EdgePair From(uint8_t bits) { return {bits / 4, bits % 4}; }
    constexpr uint8_t ToBits() const { return static_cast<uint8_t>(own * 4 + other); }
};

// The parts of a node's flags.
struct NodeFlags {
    bool isWalkable = true;
    // 0 to 511.
    uint32_t area = 1;
    // 0 to 127; 0 is always open.
    uint32_t gateTrigger = 0;
    // 0 to 31: a level of the ground, or one of the special ones.
    uint32_t topography = 0;

    static constexpr uint32_t MaxArea = 0x1FF;
    static constexpr uint32_t topographyWater = 29;
    static constexpr uint32_t topographyCanyon = 30;
    static constexpr uint32_t topographySlope = 31;

    static constexpr NodeFlags From(uint32_t bits) {
        return {(bits & 1) != 0, bits >> 1 & MaxArea, bits >> 10 & 0x7F, bits >> 23 & 0x1F};
    }
    constexpr uint32_t ToBits() const {
        return (isWalkable ? 1 : 0) | (area & MaxArea) << 1 | (gateTrigger & 0x7F) << 10 | (topography & 0x1F) << 23;
    }

    // Nobody walks on water or into a canyon, but much flies over them.
    constexpr bool IsOnlyFlownOver() const { return topography == topographyWater || topography == topographyCanyon; }
    // Whether one may walk from here to a neighbour, if its gate is open: from level to level over slopes only.
    constexpr bool CanWalkTo(const NodeFlags& to) const {
        if (to.IsOnlyFlownOver()) return false;
        return topography == to.topography || topography == topographySlope || to.topography == topographySlope;
    }
};

}
