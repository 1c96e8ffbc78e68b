#pragma once

#include "engine/base/Color.h"
#include "engine/ui/Rectangle.h"

namespace engine {

// What can be seen of an element. Derived classes build a shape in the element's rectangle; it is drawn in its place
// among all others, in the order of the tree, until something about it changes.
class Graphic : public Component {
public:
    using Needs = Rectangle;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("color", &Graphic::GetColor, &Graphic::SetColor);
        member("touchable", &Graphic::touchable);
    }

    const Color& GetColor() const { return _color; }
    void SetColor(const Color& color);

    // A factor on the colour, of which GetColor knows nothing: controls show their state by it. It takes so many
    // seconds of real time to get there; a running fade is replaced. 0 = at once.
    void FadeTo(const Color& factor, float seconds);
    const Color& Factor() const { return _factor; }

    // Whether fingers stop here instead of reaching what lies behind. Also true of one that shows nothing.
    bool touchable = true;

protected:
    // The next drawing builds the shape anew.
    void MarkShapeStale();

    void OnEnabled() override;
    void OnDisabled() override;
    void OnMoved() override;

private:
    Color _color;
    Color _factor;
};

}
