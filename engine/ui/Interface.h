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

// The UI as a whole. The input, device and content modules must be constructed first, and so must those that draw the
// world, since the UI is drawn over it.
class Interface : public Module<Interface> {
public:
    // In UI units; every screen is at least this large.
    static constexpr Vector2 ReferenceSize{1920, 1080};

    Interface();

    // The topmost graphic at a point of the screen that receives touches; null where the world shows through.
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
