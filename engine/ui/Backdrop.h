#pragma once

#include "engine/base/Enum.h"
#include "engine/ui/Graphic.h"

namespace engine {

DECLARE_ENUM(HoleShape, int32_t, Rectangle, Ellipse);

// Covers its element with its colour, but for a hole with smooth edges, through which the player sees what lies behind.
// Touches do not pass through it.
class Backdrop : public Graphic {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        Graphic::Members(member);
        member("hole", &Backdrop::Hole, &Backdrop::SetHole);
        member("holeShape", &Backdrop::GetHoleShape, &Backdrop::SetHoleShape);
    }

    // Relative to the pivot, and part of it may lie outside. Without a size there is no hole.
    const Rect& Hole() const { return _hole; }
    void SetHole(const Rect& hole) { Set(_hole, hole); }
    HoleShape GetHoleShape() const { return _holeShape; }
    void SetHoleShape(HoleShape shape) { Set(_holeShape, shape); }

protected:
    void BuildShape(Shape& shape) override;

private:
    Rect _hole;
    HoleShape _holeShape = HoleShape::Rectangle;
};

}
