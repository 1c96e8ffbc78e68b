#pragma once

#include "client/Namespace.h"
#include "engine/ui/GridLayout.h"
#include "engine/ui/Label.h"
#include "engine/ui/LineLayout.h"
#include "engine/ui/ScrollView.h"

namespace vanta {

// Scrolls and sizes elements. To one that is none nothing is done, and the answer is false.
struct UIExtension {
    // It stops there.
    static void MoveToTop(Ref<ScrollView> view) { MoveTo(view, Axis::Vertical, 1); }
    static void MoveToBottom(Ref<ScrollView> view) { MoveTo(view, Axis::Vertical, 0); }
    static void MoveToLeft(Ref<ScrollView> view) { MoveTo(view, Axis::Horizontal, 0); }
    static void MoveToRight(Ref<ScrollView> view) { MoveTo(view, Axis::Horizontal, 1); }
    // The player can scroll only if the content does not fit.
    static void UpdateEnableVertical(Ref<ScrollView> view);
    static void UpdateEnableHorizontal(Ref<ScrollView> view);

    // As large as its text.
    static void Resize(Ref<Label> text);
    // As long as its active children, without its padding. Without any it stays as it is.
    static bool ResizeDynamic(Ref<LineLayout> group);
    // As long as so many like its first child, with its padding. Below 0 counts the children.
    static bool Resize(Ref<LineLayout> group, int itemCount);
    // The same without the padding. False if neither its columns nor its rows are set.
    static bool Resize(Ref<GridLayout> grid, int itemCount);
    // Anchors, pivot and size; it stands at its anchors then.
    static void PasteRectTransformValue(Ref<Rectangle> lhs, Ref<Rectangle> rhs);

private:
    static void MoveTo(Ref<ScrollView> view, Axis axis, float position);
};

}
