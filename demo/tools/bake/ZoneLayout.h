#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "client/navigation/Figure.h"
#include "client/navigation/NavMeshFile.h"

namespace vanta {

// What stands where in a zone, and what its ground is: a hand-written file, which docs/world.md describes.
struct ZoneLayout {
    // All of them know their line in the file, to complain about it.
    struct Entry {
        std::string name;
        int line = 0;
    };
    struct Prop : Entry {
        // The height is that above the ground.
        Vector3 position;
        Quaternion rotation;
        Vector3 scale{1, 1, 1};
    };
    struct Wood : Entry {
        Figure figure;
        std::vector<std::string> props;
        // Between two of its props.
        float spacing = 5;
    };
    struct Area : Entry {
        Figure figure;
        uint16_t number = 0;
    };
    struct Region : Entry {
        Figure figure;
        uint32_t number = 0;
        uint32_t gate = 0;
    };
    struct Level : Entry {
        // Everywhere, if it has none.
        std::optional<Figure> figure;
        uint32_t topography = 0;
        // Only ground that is lower.
        std::optional<float> below;
    };
    struct Rail : Entry {
        std::vector<Vector2> points;
    };

    std::string file;
    std::string scene;
    std::vector<Prop> objects;
    std::vector<Wood> woods;
    std::vector<Area> areas;
    std::vector<Region> regions;
    std::vector<Level> levels;
    std::vector<Rail> rails;

    // What is wrong is logged with its line, and left out.
    static ZoneLayout Read(std::string_view text, const std::string& file);

    // Of the template of a prop.
    static std::string AddressOf(std::string_view prop);

    // What its regions and levels make of the ground there.
    NodeFlags GroundAt(Vector2 point, float height) const;

    void Complain(const Entry& entry, std::string_view problem) const;
};

}
