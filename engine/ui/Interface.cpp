#include "engine/ui/Interface.h"

#include "engine/content/KeyPrefixes.h"
#include "engine/input/PointerEvents.h"
#include "engine/object/FrameLoop.h"
#include "engine/ui/Canvas.h"

namespace engine {

Interface::Interface() {
    // Before anyone reads a size in this frame.
    _input = FrameLoop::At(Phase::Input).Subscribe([this] {
        for (const Ref<Canvas>& canvas : _canvases) canvas->FitToScreen();
    });
}

}
