#pragma once

#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Maths.h"
#include "engine/base/Module.h"
#include "engine/object/SceneObject.h"
#include "engine/text/GlyphAtlas.h"
#include "engine/ui/Layout.h"

namespace engine {

class ScreenCanvas;

// The interface as a whole. The modules of input, device and content must be there before, and those that draw the
// world, since it is drawn over them.
class Interface : public Module<Interface> {
public:
    // In interface units; every screen has room for so many.
    static constexpr Vector2 ReferenceSize{1920, 1080};

    Interface();

    // The topmost graphic at a point of the screen that takes touches; none where the world shows through.
    Ref<SceneObject> HitTest(Vector2 screenPoint) const;

private:
    friend class ScreenCanvas;

    void Draw();

    Layout _layout;
    GlyphAtlas _glyphs;
    // The last one is in front.
    std::vector<Ref<ScreenCanvas>> _canvases;
    Subscription _input;
    Subscription _drawing;
};

}
