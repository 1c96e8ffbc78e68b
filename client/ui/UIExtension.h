#pragma once

#include "client/Namespace.h"
#include "engine/ui/GridLayout.h"
#include "engine/ui/Label.h"
#include "engine/ui/LineLayout.h"
#include "engine/ui/ScrollView.h"

namespace vanta {

// Scrolls and resizes elements. For a null element these do nothing and return false.
struct UIExtension {
    // Also stops the scrolling.
    static void MoveToTop(Ref<ScrollView> view) { MoveTo(view, Axis::Vertical, 1); }
    static void MoveToBottom(Ref<ScrollView> view) { MoveTo(view, Axis::Vertical, 0); }
    static void MoveToLeft(Ref<ScrollView> view) { MoveTo(view, Axis::Horizontal, 0); }
    static void MoveToRight(Ref<ScrollView> view) { MoveTo(view, Axis::Horizontal, 1); }
    // Enables scrolling only if the content does not fit.
    static void UpdateEnableVertical(Ref<ScrollView> view);
    static void UpdateEnableHorizontal(Ref<ScrollView> view);

    // Fits the label to its text.
    static void Resize(Ref<Label> text);
    // Fits its length to its active children, without padding. With no such children it is unchanged.
    static bool ResizeDynamic(Ref<LineLayout> group);
    // Fits its length to `itemCount` items the size of its first child, with padding. Negative uses the child count.
    static bool Resize(Ref<LineLayout> group, int itemCount);
    // The same without the padding. False if neither its column count nor its row count is fixed.
    static bool Resize(Ref<GridLayout> grid, int itemCount);
    // Copies anchors, pivot and size, and zeroes the anchored position.
    static void PasteRectTransformValue(Ref<Rectangle> lhs, Ref<Rectangle> rhs);

private:
    static void MoveTo(Ref<ScrollView> view, Axis axis, float position);
};

}
