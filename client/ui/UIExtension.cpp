/*
 * Fits UI elements to their contents and positions scroll views. The layout helpers measure
 * children along the layout's own axis and write one length to the element, leaving the other axis
 * alone. They keep no state and run only on demand, so call them again when the contents change.
 */
#include "client/ui/UIExtension.h"

#include <algorithm>

#include "engine/object/SceneObject.h"

namespace vanta {

namespace {

float LengthOf(const Ref<SceneObject>& child, Axis axis) {
    Ref<Rectangle> rectangle = child->Get<Rectangle>();
    return rectangle ? Along(rectangle->Size(), axis) : 0;
}

int CountOr(int itemCount, const Component& group) {
    return itemCount < 0 ? static_cast<int>(group.Object().ChildCount()) : itemCount;
}

}

void UIExtension::UpdateEnableVertical(Ref<ScrollView> view) {
    if (view && view->Content()) view->vertical = view->Content()->Height() > view->Element().Height();
}

void UIExtension::UpdateEnableHorizontal(Ref<ScrollView> view) {
    if (view && view->Content()) view->horizontal = view->Content()->Width() > view->Element().Width();
}

void UIExtension::Resize(Ref<Label> text) {
    if (!text) return;
    // The width goes first, so that the height is asked of a label that already has its final
    // width.
    text->Element().SetSize(Axis::Horizontal, text->PreferredWidth());
    text->Element().SetSize(Axis::Vertical, text->PreferredHeight());
}

bool UIExtension::ResizeDynamic(Ref<LineLayout> group) {
    if (!group) return false;
    float sum = 0;
    for (const Ref<SceneObject>& child : group->Object().Children()) {
        // Each active child adds its length and one spacing, so one spacing too many is taken off
        // below: lengths 30 and 50 with spacing 10 give 40 + 60 - 10 = 90.
        if (child->IsActiveSelf()) sum += LengthOf(child, group->Direction()) + group->Spacing();
    }
    if (sum > 0) group->Element().SetSize(group->Direction(), sum - group->Spacing());
    return true;
}

bool UIExtension::Resize(Ref<LineLayout> group, int itemCount) {
    if (!group) return false;
    Axis axis = group->Direction();
    // The first child is measured even if it is inactive; without children the length is 0.
    float length = group->Object().ChildCount() > 0 ? LengthOf(group->Object().Child(size_t{0}), axis) : 0;
    group->Element().SetSize(
        axis, RowLength(CountOr(itemCount, *group), length, group->Spacing()) + BothSides(group->Padding(), axis));
    return true;
}

bool UIExtension::Resize(Ref<GridLayout> grid, int itemCount) {
    if (!grid || grid->FixedLineLength() == 0) return false;
    // The grid grows across its lines, so only that axis is resized.
    Axis axis = Across(grid->LineAxis());
    int lines = LinesFor(CountOr(itemCount, *grid), grid->FixedLineLength());
    grid->Element().SetSize(axis, RowLength(lines, Along(grid->CellSize(), axis), Along(grid->Spacing(), axis)));
    return true;
}

void UIExtension::PasteRectTransformValue(Ref<Rectangle> lhs, Ref<Rectangle> rhs) {
    if (!lhs || !rhs) return;
    lhs->CopyFrom(*rhs);
    lhs->SetAnchoredPosition({});
}

void UIExtension::MoveTo(Ref<ScrollView> view, Axis axis, float position) {
    if (!view) return;
    view->SetPosition(axis, position);
    view->Stop();
}

}
