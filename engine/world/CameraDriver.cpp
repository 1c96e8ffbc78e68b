#include "engine/world/CameraDriver.h"

#include "engine/object/FrameLoop.h"
#include "engine/object/SceneObject.h"
#include "engine/world/Camera.h"

namespace engine {
namespace {

const RegisteredKind<CameraDriver> registered;

}

void CameraDriver::OnEnabled() {
    _frame = FrameLoop::At(Phase::Animation).Subscribe([this] { Follow(); });
}

void CameraDriver::Follow() {
    Ref<CameraView> view = solo ? solo : CameraView::Leading();
    Ref<Camera> camera = Object().Get<Camera>();
    if (!view || !camera) return;
    CameraView::Pose pose = view->Now();
    Object().SetPosition(pose.position);
    Object().SetRotation(pose.rotation);
    camera->fieldOfView = pose.fieldOfView;
}

}
