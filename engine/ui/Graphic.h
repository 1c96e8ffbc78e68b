#pragma once

#include <optional>

#include "engine/base/Color.h"
#include "engine/graphics/Material.h"
#include "engine/ui/CanvasPart.h"
#include "engine/ui/ScreenPlace.h"
#include "engine/ui/Shape.h"

namespace engine {

// The visible part of an element. Derived classes build a shape in the element's rectangle; it is drawn in hierarchy
// order, until something about it changes. One that builds nothing shows nothing and still receives touches.
class Graphic : public CanvasPart {
public:
    static constexpr bool MakesElement = true;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("color", &Graphic::GetColor, &Graphic::SetColor);
        member("touchable", &Graphic::touchable);
        member("material", &Graphic::GetMaterial, &Graphic::SetMaterial);
    }

    const Color& GetColor() const { return _color; }
    void SetColor(const Color& color) { Set(_color, color); }

    // Fades a tint that multiplies the colour and is not part of GetColor: controls show their state by it. It takes
    // `seconds` of real time; a running fade is replaced. 0 = at once.
    void FadeTo(const Color& factor, float seconds);
    // As it is at this moment.
    Color Factor() const;

    // A custom material; null for the default UI shader. A copy of a material is private to whoever made it, and its
    // values may change at any time.
    const Asset<Material>& GetMaterial() const { return _material; }
    void SetMaterial(Asset<Material> material);

    // Whether it is hit by touches, which then do not reach what lies behind. Also true of one that shows nothing.
    bool touchable = true;

    // Marks the shape for a rebuild before it is next drawn.
    void MarkShapeStale();

protected:
    // For setters of what the shape depends on.
    template <class T>
    void Set(T& value, std::type_identity_t<T> to) {
        if (value == to) return;
        value = std::move(to);
        MarkShapeStale();
    }
    // Called before drawing when the shape is stale. Positions are those of the rectangle's Area().
    virtual void BuildShape(Shape& /*shape*/) {}
    // The same, and its preferred size may have changed.
    void MarkContentStale();
    void OnEnabled() override;
    void OnDisabled() override;
    void OnMoved() override;

private:
    friend class CanvasPicture;

    void Join(CanvasPicture& picture) override;
    bool IsTouchedAt(Vector2 screenPoint);
    // It shows nothing, and its shape is up to date.
    bool IsBlank() const;
    // False while the element moves.
    bool UpdateShape(const ScreenPlace& place, float usualScale);
    bool IsFading() const;

    Color _color;
    Asset<Material> _material;

    Color _factor;
    Color _fadeStart;
    double _fadeBegan = 0;
    float _fadeSeconds = 0;

    Shape _shape;
    bool _isShapeStale = true;
    // What the shape was built for, and where it was last drawn.
    Rect _area;
    float _pixelsPerUnit = 0;
    std::optional<ScreenPlace> _place;

    // Its bounds on the screen.
    Rect _touchArea;
    bool _hasMoved = true;
};

}
