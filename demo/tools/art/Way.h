#pragma once

#include <vector>

#include "engine/base/Maths.h"

namespace engine::art {

// A smooth way over the ground: a road or a stream. Its x and y are the world's x and z.
class Way {
public:
    // How far it is to the side of a point, and how far along the way.
    struct Place {
        float distance;
        float along;
    };

    Way(const std::vector<Vector2>& through, float halfWidth);

    Place Nearest(Vector2 point) const;
    // Negative on the way.
    float EdgeDistance(Vector2 point) const;
    // From the nearest of these.
    static float EdgeDistance(const std::vector<Way>& ways, Vector2 point);
    Vector2 At(float along) const;
    // To its right, of length 1.
    Vector2 Aside(float along) const;
    float Length() const { return static_cast<float>(_points.size() - 1) * _step; }
    // A little uneven.
    float HalfWidth(float along) const;

    // Rows of points across the way, in its middle and so far beyond its edges, which lets a ground follow them.
    void AddRows(std::vector<Vector2>& points, float step, const std::vector<float>& beyond) const;

private:
    float _halfWidth;
    // At even distances.
    std::vector<Vector2> _points;
    float _step = 0;
};

}
