#pragma once

#include "engine/base/Color.h"
#include "engine/ui/CanvasPart.h"

namespace engine {

// Draws an edge around whatever graphic stands on its element.
class Outline : public CanvasPart {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        member("outline", &Outline::GetColor, &Outline::SetColor);
        member("distance", &Outline::Distance, &Outline::SetDistance);
    }

    const Color& GetColor() const { return _color; }
    void SetColor(const Color& color);
    Vector2 Distance() const { return _distance; }
    void SetDistance(Vector2 distance);

private:
    Color _color{0, 0, 0, 1};
    Vector2 _distance{1, 1};
};

}
