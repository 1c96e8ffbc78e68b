#pragma once

#include "client/Namespace.h"
#include "engine/ui/Image.h"

namespace vanta {

// Tells the material of the image beside it where the mask around it is, for shaders that clip by themselves.
class ScrollRectClipper : public ElementPart {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        member("updateScrollValue", &ScrollRectClipper::updateScrollValue);
    }

    // Again whenever the scroll view around it moves.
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
