#pragma once

#include <optional>

#include "engine/base/Color.h"
#include "engine/graphics/Material.h"
#include "engine/ui/CanvasPart.h"
#include "engine/ui/ScreenPlace.h"
#include "engine/ui/Shape.h"

namespace engine {

// What can be seen of an element. Derived classes build a shape in the element's rectangle; it is drawn in its place
// among all others, in the order of the tree, until something about it changes. One that builds nothing shows nothing
// and still takes touches.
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

    // A factor on the colour, of which GetColor knows nothing: controls show their state by it. It takes so many
    // seconds of real time to get there; a running fade is replaced. 0 = at once.
    void FadeTo(const Color& factor, float seconds);
    // As it is at this moment.
    Color Factor() const;

    // What it is drawn with in place of the interface's own shader; none for that one. A copy of a material is private
    // to whoever made it, and its values may change at any time.
    const Asset<Material>& GetMaterial() const { return _material; }
    void SetMaterial(Asset<Material> material);

    // Whether fingers stop here instead of reaching what lies behind. Also true of one that shows nothing.
    bool touchable = true;

    // The next drawing builds the shape anew.
    void MarkShapeStale();

protected:
    // For setters of what the shape depends on.
    template <class T>
    void Set(T& value, std::type_identity_t<T> to) {
        if (value == to) return;
        value = std::move(to);
        MarkShapeStale();
    }
    // Called before a drawing when the shape is stale. Positions are those of the rectangle's Area().
    virtual void BuildShape(Shape& /*shape*/) {}
    // The same, and it may want another size than before.
    void MarkContentStale();
    void OnEnabled() override;
    void OnDisabled() override;
    void OnMoved() override;

private:
    friend class CanvasPicture;

    void Join(CanvasPicture& picture) override;
    bool IsTouchedAt(Vector2 screenPoint);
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

    // What lies around it on the screen.
    Rect _touchArea;
    bool _hasMoved = true;
};

}
