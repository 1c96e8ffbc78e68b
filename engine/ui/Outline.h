/*
 * Declares a component that holds the colour and offset of an outline and adds it to a shape
 * passed to AddTo. Its setters are out of line because a change must also reach the graphic, whose
 * shape contains the outline.
 */
#pragma once

#include "engine/base/Color.h"
#include "engine/base/Maths.h"
#include "engine/object/ComponentKind.h"

namespace engine {

class Shape;

// Draws an outline around the graphic on its element.
class Outline : public Component {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        // The colour goes by the name "outline" here, not "color".
        member("outline", &Outline::GetColor, &Outline::SetColor);
        member("distance", &Outline::Distance, &Outline::SetDistance);
    }

    const Color& GetColor() const { return _color; }
    void SetColor(const Color& color);
    // Its horizontal and vertical offset.
    Vector2 Distance() const { return _distance; }
    void SetDistance(Vector2 distance);

    void AddTo(Shape& shape) const;

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void MarkShapeStale();

    Color _color{0, 0, 0, 1};
    Vector2 _distance{1, 1};
};

}
