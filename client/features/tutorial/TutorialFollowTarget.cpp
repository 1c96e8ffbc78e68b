/*
 * In each late frame it asks the finder for a control, centres the highlight on it and cuts the
 * hole into the SceneSequenceUI above. The first success after SetTarget also readies the guides
 * among the children. A frame without a usable control changes nothing.
 */
#include "client/features/tutorial/TutorialFollowTarget.h"

#include <utility>

#include "client/features/tutorial/DragTutorialComponent.h"
#include "client/features/tutorial/PadTutorialComponent.h"
#include "client/features/tutorial/SceneSequenceUI.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Rectangle.h"

namespace vanta {

REGISTER_KIND(TutorialFollowTarget);

void TutorialFollowTarget::SetTarget(Finder find) {
    _find = std::move(find);
    // The next control found readies the children again. Alpha is not touched, so a highlight that
    // is already visible waits at its old place.
    _isReady = false;
}

Ref<SceneObject> TutorialFollowTarget::Target() const {
    Ref<SceneObject> target = _find ? _find() : nullptr;
    return target && target->IsActive() ? target : nullptr;
}

void TutorialFollowTarget::OnCreated() {
    _group = Object().GetOrAdd<FadeGroup>();
    _group->SetAlpha(0);
}

void TutorialFollowTarget::OnLateFrame() {
    Ref<SceneObject> target = Target();
    Ref<Rectangle> place = target ? target->Get<Rectangle>() : nullptr;
    if (!place) return;
    Follow(*place);
    _group->SetAlpha(1);
    if (!std::exchange(_isReady, true)) ReadyGuides();
}

void TutorialFollowTarget::Follow(const Rectangle& target) {
    auto [bottomLeft, topLeft, topRight, bottomRight] = target.Corners();
    Rectangle& own = Element();
    // With the pivot in the middle, the position set next is the centre: corners at x 100 and 300
    // give 200.
    own.SetPivot({0.5f, 0.5f});
    Object().SetPosition({(bottomLeft.x + topRight.x) / 2, (bottomLeft.y + topRight.y) / 2, Object().Position().z});
    Rect area = own.AreaOf(target);
    // A target without an area, say 0 wide, leaves the size as it was.
    if (AdjustImageSize && area.width > 0 && area.height > 0) {
        own.SetSize(Axis::Horizontal, area.width);
        own.SetSize(Axis::Vertical, area.height);
    }
    if (!IsTransBG) return;
    if (Ref<SceneSequenceUI> view = Object().FindAbove<SceneSequenceUI>()) {
        // Cut from the highlight and not from the target, so the hole keeps the highlight's own
        // size when AdjustImageSize is off.
        view->CutHole(own, UseRectangleImage ? HoleShape::Rectangle : HoleShape::Ellipse);
    }
}

void TutorialFollowTarget::ReadyGuides() {
    for (const Ref<SceneObject>& child : Object().Children()) {
        if (Ref<DragTutorialComponent> drag = child->Get<DragTutorialComponent>()) drag->Ready();
        if (Ref<PadTutorialComponent> pad = child->Get<PadTutorialComponent>()) pad->Ready();
    }
}

}
