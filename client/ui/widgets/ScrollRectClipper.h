#pragma once

#include "client/Namespace.h"
#include "engine/ui/Image.h"

namespace vanta {

// Passes the enclosing mask's clip rectangle to the material of the image on the same object, for shaders that do their
// own clipping.
class ScrollRectClipper : public ElementPart {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        member("updateScrollValue", &ScrollRectClipper::updateScrollValue);
    }

    // Updates whenever the enclosing scroll view moves.
    bool updateScrollValue = false;

    void setClip();

protected:
    void OnStarted() override;

private:
    Ref<Rectangle> _mask;
    // Its own copy.
    Asset<Material> _material;
    Subscription _scrolled;
};

}
