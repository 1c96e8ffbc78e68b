/*
 * Decides for each drag whether this view or an outer handler scrolls. OnDragBegin chooses by
 * direction and keeps the choice in `_routeToParent`, OnDrag follows it, and OnDragEnd clears it.
 * Apart from this, PrepareContentsSpaceSize works out the content's length from its layout.
 */
#include "client/ui/lists/NestedScrollRect.h"

#include <cmath>

#include "engine/object/Handlers.h"
#include "engine/ui/GridLayout.h"
#include "engine/ui/LineLayout.h"

namespace vanta {

REGISTER_KIND(NestedScrollRect);

void NestedScrollRect::PrepareContentsSpaceSize(int count) {
    if (!Content()) return;
    SceneObject& content = Content()->Object();
    Axis axis = horizontal ? Axis::Horizontal : Axis::Vertical;
    // It stays 0 without a layout, or if a row or column runs along the other axis.
    float size = 0;
    if (Ref<GridLayout> grid = content.Get<GridLayout>()) {
        int ofLine = std::max(1, grid->FixedLineLength());
        size = RowLength(LinesFor(count, ofLine), Along(grid->CellSize(), axis), Along(grid->Spacing(), axis));
    } else if (Ref<LineLayout> line = content.Get<LineLayout>(); line && line->Direction() == axis) {
        // All children are taken to be as long as the first.
        Ref<Rectangle> first = content.ChildCount() > 0 ? content.Child(size_t{0})->Get<Rectangle>() : nullptr;
        size = RowLength(count, first ? std::trunc(Along(first->SizeDelta(), axis)) : 0, line->Spacing());
    }
    Content()->SetSize(axis, size);
}

void NestedScrollRect::OnBeforeDrag(PointerEvent& event) {
    // Both get this call, since the direction is settled only when the drag begins.
    if (IsNestedScroll) TellParent(&DragHandler::OnBeforeDrag, event);
    ScrollView::OnBeforeDrag(event);
}

void NestedScrollRect::OnDragBegin(PointerEvent& event) {
    // The whole way so far: a slow finger's last step may be a single pixel to either side.
    Vector2 way = event.position - event.pressPosition;
    // A way of (30, -10) gives 20, so a view that does not scroll horizontally passes the drag on.
    // At 0, an exact diagonal, this view keeps it.
    float sideways = std::abs(way.x) - std::abs(way.y);
    _routeToParent = IsNestedScroll && ((!horizontal && sideways > 0) || (!vertical && sideways < 0));
    _routeToParent ? TellParent(&DragHandler::OnDragBegin, event) : ScrollView::OnDragBegin(event);
}

void NestedScrollRect::OnDrag(PointerEvent& event) {
    _routeToParent ? TellParent(&DragHandler::OnDrag, event) : ScrollView::OnDrag(event);
}

void NestedScrollRect::OnDragEnd(PointerEvent& event) {
    std::exchange(_routeToParent, false) ? TellParent(&DragHandler::OnDragEnd, event) : ScrollView::OnDragEnd(event);
}

void NestedScrollRect::TellParent(void (DragHandler::*call)(PointerEvent&), PointerEvent& event) const {
    // The search starts at the parent, since from this object it would find this view again.
    TellHandlers(FindHandling<DragHandler>(Object().Parent()), call, event);
}

}
