/*
 * Draws the world in two phases of each frame. In the first, DrawFrame goes through the cameras,
 * and Draw has WorldPicture render each one's view, adds bloom and copies the picture to the
 * screen if it was drawn elsewhere. In the second, FinishFrame adds the effects of overlay cameras
 * to all that is on the screen. As a target, null stands for the screen throughout.
 */
#include "engine/world/WorldDrawing.h"

#include <algorithm>
#include <cmath>

#include "engine/device/Device.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/RenderTexture.h"
#include "engine/object/FrameLoop.h"
#include "engine/object/SceneObject.h"
#include "engine/world/Bloom.h"
#include "engine/world/Camera.h"
#include "engine/world/PostVolume.h"
#include "engine/world/Renderer.h"
#include "engine/world/Sun.h"
#include "engine/world/WorldPicture.h"

namespace engine {

WorldDrawing::WorldDrawing()
    : _drawing(FrameLoop::At(Phase::Drawing).Subscribe([this] { DrawFrame(); })),
      _finishing(FrameLoop::At(Phase::Finishing).Subscribe([this] { FinishFrame(); })) {}
WorldDrawing::~WorldDrawing() = default;

void WorldDrawing::DrawFrame() {
    GraphicsDevice* device = GraphicsDevice::Existing();
    if (!device) return;
    // Counted before the cameras draw, so that renderers marked as seen during this frame carry
    // its number. Without a device the count stands still, and what was seen last stays seen.
    ++_drawnFrames;
    std::vector<Ref<Camera>> cameras = Camera::All();
    // Stable, so the cameras keep their order within both groups.
    std::stable_partition(cameras.begin(), cameras.end(),
                          [](const Ref<Camera>& camera) { return camera->target != nullptr; });
    // Whoever draws next finds a clean screen, also when no camera draws there.
    Ref<Camera> main = Camera::Main();
    if (!main || main->target) device->Begin({.clearColor = Color{0, 0, 0}, .clearDepth = true});
    for (const Ref<Camera>& camera : cameras) Draw(*camera);
}

void WorldDrawing::Draw(const Camera& camera) {
    GraphicsDevice* device = GraphicsDevice::Existing();
    if (!device) return;
    // Resetting the flag lets a renderer list itself again when it is next enabled. Destroyed ones
    // are just dropped.
    std::erase_if(_renderers, [](const Ref<Renderer>& renderer) {
        if (!renderer) return true;
        if (renderer->IsActiveAndEnabled()) return false;
        renderer->_isListed = false;
        return true;
    });
    if (camera.layers.bits == 0) return DrawBackground(camera);
    if (!_picture) _picture = std::make_unique<WorldPicture>();
    bool isWorldOfScreen = !camera.target && !camera.overlay;
    // If an overlay camera has effects, FinishFrame adds them to the whole screen, so the world
    // gets none of its own here.
    const PostVolume* volume = isWorldOfScreen && !VolumeOfOverlays() ? VolumeFor(camera) : nullptr;
    // An overlay camera without a target gets null as well: it draws straight onto the screen,
    // whatever the render scale.
    RenderTexture* target = isWorldOfScreen ? ScaledScreen(volume) : camera.target.get();
    Sun* sun = camera.ownLight ? camera.ownLight.Get() : _suns.empty() ? nullptr : _suns.front();
    _picture->Draw(camera, target, sun, _renderers);
    // Comes before the copy, while the picture may still hold colours brighter than white.
    if (volume) AddEffects(*volume, target);
    if (isWorldOfScreen && target) device->Copy(target, nullptr);
}

void WorldDrawing::DrawBackground(const Camera& camera) {
    Pass pass{.target = camera.target.get(), .clearDepth = true};
    // An overlay keeps the colours that are already there and clears the depth alone.
    if (!camera.overlay) pass.clearColor = camera.background;
    GraphicsDevice::Instance().Begin(pass);
}

void WorldDrawing::FinishFrame() {
    if (!GraphicsDevice::Existing()) return;
    if (const PostVolume* volume = VolumeOfOverlays()) AddEffects(*volume, nullptr);
}

const PostVolume* WorldDrawing::VolumeOfOverlays() const {
    for (const Camera* camera : _cameras) {
        const PostVolume* volume = camera->overlay && !camera->target ? VolumeFor(*camera) : nullptr;
        if (volume) return volume;
    }
    return nullptr;
}

const PostVolume* WorldDrawing::VolumeFor(const Camera& camera) const {
    if (!camera.postEffects) return nullptr;
    auto isUsed = [&](const PostVolume* volume) { return camera.postLayers.Has(volume->Object().Layer()); };
    // The first volume on the camera's layers decides. If its bloom is off there is no effect,
    // even when a later one has it on.
    auto volume = std::find_if(_postVolumes.begin(), _postVolumes.end(), isUsed);
    return volume != _postVolumes.end() && (*volume)->bloom ? *volume : nullptr;
}

void WorldDrawing::AddEffects(const PostVolume& volume, RenderTexture* picture) {
    if (!_bloom) _bloom = std::make_unique<Bloom>();
    _bloom->AddTo(picture, volume.bloomThreshold, volume.bloomIntensity, EffectsFormat());
}

RenderTexture* WorldDrawing::ScaledScreen(bool hasEffects) {
    const Screen& screen = Device::Instance().screen;
    // At a scale of 0.5, a width of 1920 becomes 960. A tiny scale still leaves one pixel, as a
    // texture needs a size.
    int width = std::max(static_cast<int>(std::lround(screen.width * renderScale)), 1);
    int height = std::max(static_cast<int>(std::lround(screen.height * renderScale)), 1);
    TextureFormat format = hasEffects ? EffectsFormat() : TextureFormat::Rgba8;
    // At full size and in the plain format the detour is not needed: the old picture is freed and
    // the world goes directly to the screen.
    if (width == screen.width && height == screen.height && format == TextureFormat::Rgba8) {
        _scaledScreen = nullptr;
    } else if (!_scaledScreen || _scaledScreen->Width() != width || _scaledScreen->Height() != height ||
               _scaledScreen->Format() != format) {
        _scaledScreen = std::make_unique<RenderTexture>(width, height, 24, format);
    }
    return _scaledScreen.get();
}

TextureFormat WorldDrawing::EffectsFormat() const {
    return highDynamicRange && Device::Instance().drawsHalfFloats ? TextureFormat::RgbaHalf : TextureFormat::Rgba8;
}

}
