/*
 * Chooses the view that leads and works out its pose. Enabled views list themselves in
 * WorldDrawing, and leave when disabled.
 */
#include "engine/world/CameraView.h"

#include "engine/object/SceneObject.h"
#include "engine/world/WorldDrawing.h"

namespace engine {

REGISTER_KIND(CameraView);

Ref<CameraView> CameraView::Leading() {
    CameraView* leading = nullptr;
    if (WorldDrawing* drawing = WorldDrawing::Existing()) {
        for (CameraView* view : drawing->_views) {
            // Of equal priorities the view enabled last leads.
            if (!leading || view->priority >= leading->priority) leading = view;
        }
    }
    return leading;
}

CameraView::Pose CameraView::Now() const {
    Pose pose{Object().Position(), Object().Rotation(), fieldOfView};
    if (follow) pose.position = follow->Position() + pose.rotation * followOffset;
    // Comes after the follow step, since the direction depends on the final position. The follow
    // offset turns with the object's own rotation, not with this one.
    if (lookAt) pose.rotation = Quaternion::Look(lookAt->Position() + lookAtOffset - pose.position);
    return pose;
}

void CameraView::OnEnabled() {
    if (WorldDrawing* drawing = WorldDrawing::Existing()) drawing->_views.push_back(this);
}

void CameraView::OnDisabled() {
    if (WorldDrawing* drawing = WorldDrawing::Existing()) std::erase(drawing->_views, this);
}

}
