#pragma once

#include <optional>
#include <string>
#include <vector>

#include "client/Namespace.h"
#include "client/protocol/enums/Zone.h"
#include "engine/base/Maths.h"

namespace engine {
class ByteReader;
class ByteWriter;
}

namespace vanta {

// A flat shape on the ground, whose x and y are the world's x and z.
struct Figure {
    FigureType type = FigureType::None;
    Vector2 center;
    // Of a rectangle its sides, of a circle its width and height, whose mean is its diameter.
    Vector2 scale{1, 1};
    // In degrees, clockwise as seen from above. Only rectangles turn.
    float rotation = 0;
    // Of a polygon: its corners, from the centre.
    std::vector<Vector2> Pointers;

    // A circle's border is outside, a rectangle's inside.
    bool IsInFigure(Vector2 point) const;

    void LoadBinary(ByteReader& reader);
    void SaveBinary(ByteWriter& writer) const;
};

// A figure with its number, as mesh and area files list them.
struct FigureMetaData {
    int32_t priority = 0;
    int32_t index = 0;
    std::string name;
    int32_t groupInfo = 0;
    std::optional<Figure> figure;

    void LoadBinary(ByteReader& reader);
    void SaveBinary(ByteWriter& writer) const;
};

// The corners' indices, three for each triangle. What crosses itself gives fewer.
std::vector<int32_t> Triangulate(const std::vector<Vector2>& outline);

}
