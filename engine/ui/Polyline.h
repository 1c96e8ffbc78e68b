#pragma once

#include <vector>

#include "engine/ui/Graphic.h"

namespace engine {

// A line through points, with smooth edges: a graph.
class Polyline : public Graphic {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        Graphic::Members(member);
        member("thickness", &Polyline::Thickness, &Polyline::SetThickness);
    }

    // Relative to the pivot. They may lie outside of the element.
    const std::vector<Vector2>& Points() const { return _points; }
    void SetPoints(std::vector<Vector2> points) { Set(_points, std::move(points)); }
    float Thickness() const { return _thickness; }
    void SetThickness(float thickness) { Set(_thickness, thickness); }

protected:
    void BuildShape(Shape& shape) override;

private:
    std::vector<Vector2> _points;
    float _thickness = 4;
};

}
