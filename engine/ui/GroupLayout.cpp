/*
 * Arithmetic shared by layouts that place the children of an element as a group. The children that
 * take part are collected first, then the start of the group follows from the free space and the
 * alignment, and finally each child's size and place are written to its rectangle. Horizontal
 * distances count from the left and vertical ones from the top.
 */
#include "engine/ui/GroupLayout.h"

#include "engine/object/SceneObject.h"

namespace engine {

std::vector<Rectangle*> GroupLayout::Arranged() const {
    std::vector<Rectangle*> arranged;
    arranged.reserve(Object().ChildCount());
    for (const Ref<SceneObject>& child : Object().Children()) {
        Rectangle* rectangle = child->IsActiveSelf() ? child->Get<Rectangle>().Get() : nullptr;
        if (rectangle && rectangle->IsArranged()) arranged.push_back(rectangle);
    }
    return arranged;
}

float GroupLayout::Space(Axis axis) const {
    return Along(Element().CurrentSize(), axis) - BothSides(Padding(), axis);
}

float GroupLayout::Start(Axis axis, float needed) const {
    float padding = axis == Axis::Horizontal ? _padding.left : _padding.top;
    return padding + (Space(axis) - needed) * Along(ShareBefore(_alignment), axis);
}

void GroupLayout::Put(Rectangle& child, Axis axis, float start, float size) const {
    Vector2 low = child.AnchorMin();
    Vector2 high = child.AnchorMax();
    if (!child.Stretches(axis)) Along(low, axis) = Along(high, axis) = axis == Axis::Horizontal ? 0 : 1;
    child.SetAnchorMin(low);
    child.SetAnchorMax(high);

    float around = Along(Element().CurrentSize(), axis);
    float pivot = Along(child.Pivot(), axis);
    float anchor = Lerp(Along(low, axis), Along(high, axis), pivot);
    Vector2 delta = child.SizeDelta();
    Vector2 position = child.AnchoredPosition();
    // The size delta is what the child has beyond the stretch between its anchors. One that is
    // anchored across an element 200 wide and should be 150 wide gets -50.
    Along(delta, axis) = size - around * (Along(high, axis) - Along(low, axis));
    // Counted from the edge that the start is counted from, so that nothing is lost by rounding.
    Along(position, axis) = axis == Axis::Horizontal ? start + size * pivot - around * anchor
                                                     : around * (1 - anchor) - start - size * (1 - pivot);
    child.SetSizeDelta(delta);
    child.SetAnchoredPosition(position);
}

}
