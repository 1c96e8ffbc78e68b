/*
 * Runs the interface camera and the picture of the world behind the interface, and keeps the
 * numbers that relate the two. The world comes either from a camera that the interface camera is
 * laid over, set in SetCameraRender, or as a texture on `_gameScreen`, set in SetRenderTexture.
 * Both note the camera in `_worldCam` for GetWorldToScreenPoint and refresh the rate between the
 * picture and the interface root. A separate routine watches for turns to landscape.
 */
#include "client/core/Waiters.h"
#include "client/ui/UIManager.h"
#include "client/ui/widgets/UICameraResize.h"
#include "engine/base/DataError.h"
#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/content/Template.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/RenderTexture.h"
#include "engine/graphics/Shader.h"
#include "engine/ui/InterfaceShader.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/ScreenCanvas.h"
#include "engine/world/Camera.h"

namespace vanta {
namespace {

// The picture of the world, and a second one that is shifted by a share of the screen, as clear as `_alpha`.
const Shader gameScreen("Interface/GameScreen", InterfaceShader::VertexSource, R"(
uniform sampler2D _MainTex;
uniform vec2 _offset;
uniform float _alpha;
in vec2 pixelUv;
in vec4 pixelColor;
out vec4 color;

void main() {
    vec3 world = mix(texture(_MainTex, pixelUv).rgb, texture(_MainTex, pixelUv - _offset).rgb, _alpha);
    color = vec4(world, 1.0) * pixelColor;
}
)");

}

// Makes the camera at first use and again if it has gone, so ask here instead of reading
// `_uiCamera`.
Camera& UIManager::uiCamera() {
    if (_uiCamera) return *_uiCamera;
    Asset<Template> source = LoadShipped("System/UICamera");
    _uiCamera = SceneObject::Copy(source->Root(), &Object())->Get<Camera>();
    _uiCamera->Object().SetFirst();
    return *_uiCamera;
}

void UIManager::SetScreenSpaceCamera(bool useCamera) {
    UIManager& manager = Instance();
    Camera& camera = manager.uiCamera();
    if (manager._uiRoot) manager._uiRoot->Get<ScreenCanvas>()->camera = useCamera ? &camera : nullptr;
    camera.target = nullptr;
    camera.Object().SetActive(true);
}

void UIManager::UIEffectCameraEnable(bool enable) {
    if (enable) UICameraResize::FitToScreen(uiCamera());
    uiCamera().Object().SetActive(enable);
}

void UIManager::SetCameraRender(Ref<Camera> baseCamera) {
    _worldCam = baseCamera;
    uiCamera().overlay = static_cast<bool>(baseCamera);
    if (!baseCamera) return;
    // The root must stand before the screen size is set below, as the rate is worked out from the
    // root's size.
    CreateRoot();
    // Keeps the interface above the world: a base order of 5 gives at least 6, and a higher order
    // stays as it is.
    uiCamera().order = std::max(uiCamera().order, baseCamera->order + 1);
    if (_gameScreen) _gameScreen->Object().SetActive(false);
    SetMainCameraScreenSize(Device::Instance().screen.Size());
}

// Returns false when there is no `_gameScreen` to draw on. A null texture hides that screen, keeps
// the camera and the rate as they were, and returns true.
bool UIManager::SetRenderTexture(std::shared_ptr<RenderTexture> rt, Ref<Camera> cam, bool isRaycastTarget) {
    UIManager& manager = Instance();
    if (!manager._initialized) manager.Init();
    Ref<RawImage> screen = manager._gameScreen;
    if (!screen) {
        manager.SetMainCameraScreenSize(Device::Instance().screen.Size());
        return false;
    }
    screen->Object().SetActive(rt != nullptr);
    if (!rt) return true;
    manager._worldCam = cam;
    manager.SetMainCameraScreenSize({static_cast<float>(rt->Width()), static_cast<float>(rt->Height())});
    // Clears the shifted second picture, which would otherwise lie over the new texture too.
    screen->GetMaterial()->SetFloat("_alpha", 0);
    screen->SetTexture(std::move(rt));
    screen->touchable = isRaycastTarget;
    return true;
}

// With an alpha of 0.25 a pixel is three quarters the plain picture and one quarter the shifted
// one; 1 shows the shifted one alone.
void UIManager::SetRenderTextureAlpha(Vector2 screenOffset, float alpha) {
    Ref<RawImage> screen = Instance()._gameScreen;
    if (!screen) return;
    screen->GetMaterial()->SetVector("_offset", {screenOffset.x, screenOffset.y, 0, 0});
    screen->GetMaterial()->SetFloat("_alpha", alpha);
}

void UIManager::ActiveTouchScreen(bool isActive) {
    if (UIManager* manager = Existing()) UIBaseFunction::SetActive(manager->_touchScreen, isActive);
}

Vector2 UIManager::UIRootSize() const {
    return _uiRoot ? _uiRoot->Get<Rectangle>()->Size() : Vector2();
}

Vector2 UIManager::UIScreenSize() const {
    Vector2 size = UIRootSize();
    // Both axes grow by the ratio of the widths: a root of 1280x720 on a screen 2560 wide gives
    // 2560x1440. A root without width is returned as it is, which avoids dividing by zero.
    return size.x > 0 ? size * (Device::Instance().screen.Size().x / size.x) : size;
}

void UIManager::SetMainCameraScreenSize(Vector2 screenSize) {
    _mainCameraScreenSize = screenSize;
    Vector2 size = UIRootSize();
    // A root of 1280x720 and a picture of 2560x1440 give a rate of 0.5 on both axes. A size of
    // zero keeps the former rate.
    if (screenSize.x > 0 && screenSize.y > 0) _mainToUIrate = {size.x / screenSize.x, size.y / screenSize.y};
}

Vector3 UIManager::GetWorldToScreenPoint(Vector3 worldPos) const {
    return _worldCam ? _worldCam->WorldToScreen(worldPos) : Vector3();
}

Routine UIManager::DetectDeviceOrientation() {
    std::optional<ScreenOrientation> seen;
    while (true) {
        ScreenOrientation now = Device::Instance().screen.orientation;
        bool isLandscape = now == ScreenOrientation::LandscapeLeft || now == ScreenOrientation::LandscapeRight;
        // The exchange stands first so that portrait is remembered too. The first look counts as a
        // turn, so a start in landscape fires the event.
        if (std::exchange(seen, now) != now && isLandscape) {
            _landscapeEvent.CallEach([] { Log::CurrentException("a listener to the device's turns"); });
        }
        co_await Waiters::Seconds(1);
    }
}

}
