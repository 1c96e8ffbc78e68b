/*
 * Moves the camera once a frame to the pose of the solo or leading view. A change of view starts a
 * blend from where the camera stands, and noise is applied after the blend, so that a shake is not
 * smoothed away.
 */
#include "engine/world/CameraDriver.h"

#include "engine/base/Clock.h"
#include "engine/object/FrameLoop.h"
#include "engine/object/SceneObject.h"
#include "engine/world/Camera.h"
#include "engine/world/CameraNoise.h"

namespace engine {

REGISTER_KIND(CameraDriver);

void CameraDriver::OnEnabled() {
    _frame = FrameLoop::At(Phase::Animation).Subscribe([this] { Follow(); });
}

void CameraDriver::Follow() {
    Ref<CameraView> view = solo ? solo : CameraView::Leading();
    Ref<Camera> camera = Object().Get<Camera>();
    if (!view || !camera) return;
    CameraView::Pose pose = view->Now();
    if (_leader != view) {
        _from = {Object().Position() - pose.position, Object().Rotation(), camera->fieldOfView};
        // Without an earlier leader, as at the start or after Cut(), there is no blend.
        _blendLeft = _leader ? blendTime : 0;
        _leader = view;
    }
    pose = Blend(pose);
    if (Ref<CameraNoise> noise = view->Object().Get<CameraNoise>()) pose = noise->Applied(pose);
    Object().SetPosition(pose.position);
    Object().SetRotation(pose.rotation);
    camera->fieldOfView = pose.fieldOfView;
}

CameraView::Pose CameraDriver::Blend(const CameraView::Pose& to) {
    // The cap holds the share within 0 to 1 if blendTime is lowered midway. A blendTime of 0
    // returns below, before the division.
    _blendLeft = std::min(_blendLeft, blendTime) - Clock::FrameTime();
    if (_blendLeft <= 0) return to;
    float share = SmoothStep(1 - _blendLeft / blendTime);
    return {to.position + _from.position * (1 - share), Slerp(_from.rotation, to.rotation, share),
            Lerp(_from.fieldOfView, to.fieldOfView, share)};
}

}
