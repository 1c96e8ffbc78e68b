/*
 * Renders models into a texture that the RawImage shows. Each preview builds a room of its own on
 * first use, with the stage, a lamp and a camera, and switches it on and off together with itself.
 * FitPicture runs on enabling and in every late frame, and matches the texture and the camera's
 * view to the size of the element in pixels.
 */
#include "client/ui/widgets/ModelPreview.h"

#include <algorithm>
#include <cmath>

#include "engine/graphics/RenderTexture.h"
#include "engine/world/Camera.h"
#include "engine/world/Sun.h"

namespace vanta {

REGISTER_KIND(ModelPreview);

namespace {

// Far below all zones, and apart from one another.
constexpr float Depth = -3000;
constexpr float Distance = 100;
int rooms = 0;

constexpr float DegreesPerPixel = -0.25f;

// Of the height. A narrower picture shows more room above the models, and does not cut off their weapons.
constexpr float LeastWidth = 0.66f;

}

SceneObject& ModelPreview::Stage() {
    if (!_room) Build();
    return *_stage;
}

void ModelPreview::Build() {
    _room = SceneObject::Create("ModelPreview");
    _room->Survive();
    // The places go from x 0 to 9900 and come round again after a hundred rooms.
    _room->SetPosition({static_cast<float>(++rooms % 100) * Distance, Depth, 0});
    _stage = SceneObject::Create("Stage", _room);

    Ref<SceneObject> lamp = SceneObject::Create("Lamp", _room);
    lamp->SetLocalRotation(Quaternion::Euler({35, 150, 0}));
    Ref<Sun> light = lamp->Add<Sun>();
    light->SetEnabled(false);
    light->castsShadows = false;
    light->bounce = 0.7f;

    // The front of a model is where its z points.
    Ref<SceneObject> stand = SceneObject::Create("Eye", _room);
    stand->SetLocalRotation(Quaternion::Euler({0, 180, 0}));
    _eye = stand->Add<Camera>();
    _eye->ownLight = light;
    _eye->orthographic = true;
    // The eye stands 25 in front of the stage, so it sees as far as 25 behind it.
    _eye->farPlane = Distance / 2;
    _eye->background = {0, 0, 0, 0};
    _room->SetActive(IsActiveAndEnabled());
}

void ModelPreview::OnDrag(PointerEvent& event) {
    SceneObject& stage = Stage();
    // The new turn is multiplied from the left, so it is about the room's vertical axis, however
    // the stage is turned already.
    stage.SetLocalRotation(Quaternion::Euler({0, event.delta.x * DegreesPerPixel, 0}) * stage.LocalRotation());
}

void ModelPreview::OnEnabled() {
    RawImage::OnEnabled();
    // Must come before FitPicture, which uses _eye without a check.
    Stage();
    _room->SetActive(true);
    FitPicture();
}

void ModelPreview::OnDisabled() {
    RawImage::OnDisabled();
    if (_room) _room->SetActive(false);
}

void ModelPreview::OnDestroyed() {
    // The room is not a child of this object and survives, so nothing else here would remove it.
    if (_room) _room->Destroy();
}

void ModelPreview::OnLateFrame() {
    FitPicture();
}

void ModelPreview::FitPicture() {
    std::array<Vector3, 4> corners = Element().Corners();
    auto width = std::max(static_cast<int>(std::lround(corners[2].x - corners[0].x)), 1);
    auto pixels = std::max(static_cast<int>(std::lround(corners[2].y - corners[0].y)), 1);
    if (_eye->target && _eye->target->Width() == width && _eye->target->Height() == pixels) return;
    // A picture 100 wide and 200 high gives 0.66 * 200 / 100 = 1.32, so 2.4 units become 3.17 in
    // height and 1.58 in width.
    float shown = height * std::max(1.0f, LeastWidth * static_cast<float>(pixels) / static_cast<float>(width));
    _eye->orthographicSize = shown / 2;
    // Raised by half of what is shown, the view has its lower edge on the ground of the stage.
    _eye->Object().SetLocalPosition({0, shown / 2, Distance / 4});
    _eye->target = std::make_shared<RenderTexture>(width, pixels);
    SetTexture(_eye->target);
}

}
