/*
 * Compares the heights of content and opening in every late frame, and lets the view scroll only
 * while the content is higher.
 */
#include "client/ui/widgets/ScrollWhenNeeded.h"

#include "engine/object/SceneObject.h"
#include "engine/ui/ScrollView.h"

namespace vanta {

REGISTER_KIND(ScrollWhenNeeded);

void ScrollWhenNeeded::OnLateFrame() {
    Ref<ScrollView> view = Object().Get<ScrollView>();
    if (!view || !view->Content()) return;
    // Less than a unit is rounding.
    bool isNeeded = view->Content()->Height() > view->Opening()->Height() + 1;
    // Only in the frame that turns the view off.
    if (!isNeeded && view->IsEnabled()) view->SetPosition(Axis::Vertical, 1);
    view->SetEnabled(isNeeded);
}

}
