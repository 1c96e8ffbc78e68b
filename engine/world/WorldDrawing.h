#pragma once

#include <memory>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Module.h"
#include "engine/object/Ref.h"

namespace engine {

class Camera;
class CameraView;
class Renderer;
class Sun;
class WorldPicture;

// Draws the world each frame, as its cameras see it: those with a target texture first, then those of the screen. The
// UI is drawn on top, so this is constructed before the module that draws the UI.
class WorldDrawing : public Module<WorldDrawing> {
public:
    WorldDrawing();
    ~WorldDrawing();

private:
    // They register and unregister themselves, and are kept in order of registration.
    friend class Camera;
    friend class CameraView;
    friend class Renderer;
    friend class Sun;

    void DrawFrame();
    void Draw(const Camera& camera);

    std::vector<Camera*> _cameras;
    std::vector<CameraView*> _views;
    std::vector<Sun*> _suns;
    // Disabled and destroyed ones are removed at the next drawing.
    std::vector<Ref<Renderer>> _renderers;
    std::unique_ptr<WorldPicture> _picture;
    int64_t _drawnFrames = 0;
    Subscription _drawing;
};

}
