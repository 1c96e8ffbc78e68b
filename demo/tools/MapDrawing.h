/*
 * Maps places in the world to points of a picture and colours the points along lines between them.
 * The offset and the scale are taken from the mesh once, at construction, and DrawMesh draws its
 * triangles through the same DrawLine as single lines. The picture is changed in place and must
 * outlive the drawing.
 */
#pragma once

#include <algorithm>
#include <cmath>
#include <utility>

#include "client/navigation/GroundPlane.h"
#include "client/navigation/NavMeshFile.h"
#include "engine/graphics/Picture.h"

namespace vanta {

// Draws lines over a zone's picture from above, given by their places in the world.
class MapDrawing {
public:
    // One scale, from the widths, serves both axes. A picture 1024 wide for a map of 512 gives 2:
    // with an offset of 10, x = 110 lands on point 200.
    MapDrawing(Picture& picture, const NavMeshFile& mesh)
        : _picture(picture),
          _offset{static_cast<float>(mesh.mapOffsetX), static_cast<float>(mesh.mapOffsetY)},
          _scale(static_cast<float>(picture.Width()) / static_cast<float>(mesh.mapSizeX)) {}

    // `width` is in points of the picture.
    void DrawLine(Vector2 from, Vector2 to, ColorBytes color, int width = 1) {
        from = (from - _offset) * _scale;
        to = (to - _offset) * _scale;
        Vector2 way = to - from;
        // Enough steps that neighbours are less than a point apart on either axis. The added one
        // keeps the division sound for a line of no length. From (0, 0) to (3, 1) there are 4
        // steps and 5 dots.
        int steps = static_cast<int>(std::max(std::abs(way.x), std::abs(way.y))) + 1;
        for (int i = 0; i <= steps; ++i) {
            Vector2 at = from + way * (static_cast<float>(i) / static_cast<float>(steps));
            // A square of dots around the place: a width of 3 covers -1 to 1, a width of 2 covers
            // -1 to 0.
            for (int dot = 0; dot < width * width; ++dot)
                Draw(at, dot % width - width / 2, dot / width - width / 2, color);
        }
    }

    // The sides of the triangles, coloured by what the ground is.
    void DrawMesh(const NavMeshFile& mesh) {
        for (const NavMeshFile::Node& node : mesh.nodes) {
            ColorBytes color = ColorOf(NodeFlags::From(node.flags));
            // A side shared by two triangles is drawn twice, and the later node's colour stays.
            for (auto [a, b] : {std::pair(node.v0, node.v1), {node.v1, node.v2}, {node.v2, node.v0}}) {
                DrawLine(ToVector2(mesh.intVertices[a].ToVector3()), ToVector2(mesh.intVertices[b].ToVector3()), color);
            }
        }
    }

private:
    // The first match wins, so a gate in water or a canyon shows the colour of the ground.
    static ColorBytes ColorOf(const NodeFlags& flags) {
        if (flags.topography == NodeFlags::topographyWater) return {60, 120, 255, 255};
        if (flags.topography == NodeFlags::topographyCanyon) return {160, 60, 200, 255};
        if (flags.gateTrigger != 0) return {255, 60, 40, 255};
        return flags.topography == 0 ? ColorBytes{255, 255, 255, 255} : ColorBytes{255, 220, 60, 255};
    }

    void Draw(Vector2 at, int right, int up, ColorBytes color) {
        // Dots beyond the picture are moved to its nearest edge, which keeps At within bounds.
        int x = std::clamp(static_cast<int>(at.x) + right, 0, _picture.Width() - 1);
        int y = std::clamp(static_cast<int>(at.y) + up, 0, _picture.Height() - 1);
        _picture.At(x, y) = color;
    }

    Picture& _picture;
    Vector2 _offset;
    float _scale;
};

}
