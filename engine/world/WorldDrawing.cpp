#include "engine/world/WorldDrawing.h"

#include <algorithm>

#include "engine/graphics/GraphicsDevice.h"
#include "engine/object/FrameLoop.h"
#include "engine/object/SceneObject.h"
#include "engine/world/Camera.h"
#include "engine/world/Renderer.h"
#include "engine/world/WorldPicture.h"

namespace engine {

WorldDrawing::WorldDrawing() : _drawing(FrameLoop::At(Phase::Drawing).Subscribe([this] { DrawFrame(); })) {}
WorldDrawing::~WorldDrawing() = default;

void WorldDrawing::DrawFrame() {
    GraphicsDevice* device = GraphicsDevice::Existing();
    if (!device) return;
    ++_drawnFrames;
    std::vector<Ref<Camera>> cameras = Camera::All();
    std::stable_partition(cameras.begin(), cameras.end(),
                          [](const Ref<Camera>& camera) { return camera->target != nullptr; });
    // Whoever draws next finds a clean screen, also when no camera draws there.
    Ref<Camera> main = Camera::Main();
    if (!main || main->target) device->Begin({.clearColor = Color{0, 0, 0}, .clearDepth = true});
    for (const Ref<Camera>& camera : cameras) Draw(*camera);
}

void WorldDrawing::Draw(const Camera& camera) {
    if (!GraphicsDevice::Existing()) return;
    std::erase_if(_renderers, [](const Ref<Renderer>& renderer) {
        if (!renderer) return true;
        if (renderer->IsActiveAndEnabled()) return false;
        renderer->_isListed = false;
        return true;
    });
    if (!_picture) _picture = std::make_unique<WorldPicture>();
    _picture->Draw(camera, _suns.empty() ? nullptr : _suns.front(), _renderers);
}

}
