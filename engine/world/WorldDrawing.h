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
// interface comes on top of it, so this is constructed before whoever draws that.
class WorldDrawing : public Module<WorldDrawing> {
public:
    WorldDrawing();
    ~WorldDrawing();

private:
    // They join and leave by themselves, and are kept in the order in which they came.
    friend class Camera;
    friend class CameraView;
    friend class Renderer;
    friend class Sun;

    void DrawFrame();
    void Draw(const Camera& camera);

    std::vector<Camera*> _cameras;
    std::vector<CameraView*> _views;
    std::vector<Sun*> _suns;
    // Those that have left go when the next picture is drawn.
    std::vector<Ref<Renderer>> _renderers;
    std::unique_ptr<WorldPicture> _picture;
    int64_t _drawnFrames = 0;
    Subscription _drawing;
};

}
