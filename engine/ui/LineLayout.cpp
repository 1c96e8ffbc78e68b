/*
 * Places children one after another along _direction, and each on its own across it. PreferredSize
 * reports what the children would like to have, while Arrange distributes the space there is, with
 * Sizes settling how those that stretch share it. Both start from WantedSize, so that the two
 * agree on what a child asks for.
 */
#include "engine/ui/LineLayout.h"

#include <algorithm>

#include "engine/object/SceneObject.h"

namespace engine {

REGISTER_KIND(RowLayout);
REGISTER_KIND(ColumnLayout);

namespace {

// One that stretches has no size of its own.
float WantedSize(const Rectangle& child, Axis axis) {
    if (!child.Stretches(axis)) return Along(child.CurrentSize(), axis);
    return Sized::PreferredSize(child.Object(), axis).value_or(0);
}

}

float LineLayout::PreferredSize(Axis axis) const {
    std::vector<Rectangle*> children = Arranged();
    float wanted = 0;
    for (const Rectangle* child : children) {
        float size = WantedSize(*child, axis);
        wanted = axis == _direction ? wanted + size : std::max(wanted, size);
    }
    // The count is unsigned, so without the check for an empty list, 0 - 1 would wrap around to a
    // huge number.
    if (axis == _direction && !children.empty()) wanted += _spacing * (children.size() - 1);
    return wanted + BothSides(Padding(), axis);
}

void LineLayout::Arrange(Axis axis) {
    std::vector<Rectangle*> children = Arranged();
    if (children.empty()) return;
    // Across the line the children don't affect each other: each fills the space if it stretches,
    // or else keeps its size and is aligned by itself.
    if (axis != _direction) {
        for (Rectangle* child : children) {
            float size = child->Stretches(axis) ? Space(axis) : WantedSize(*child, axis);
            Put(*child, axis, Start(axis, size), size);
        }
        return;
    }
    std::vector<float> sizes = Sizes(children);
    float needed = _spacing * (children.size() - 1);
    for (float size : sizes) needed += size;
    float start = Start(axis, needed);
    for (size_t i = 0; i < children.size(); ++i) {
        Put(*children[i], axis, start, sizes[i]);
        start += sizes[i] + _spacing;
    }
}

// With a space of 200, a spacing of 10, a fixed child of 50 and two stretching ones that want 60
// and 40, 30 is left, so the sizes are 50, 75 and 55. With a space of 120, 50 is lacking out of
// the wanted 100, so kept is 0.5 and the sizes are 50, 30 and 20. Fixed children never shrink; if
// they alone are too long, the line overflows.
std::vector<float> LineLayout::Sizes(const std::vector<Rectangle*>& children) const {
    std::vector<float> sizes;
    sizes.reserve(children.size());
    float left = Space(_direction) - _spacing * (children.size() - 1);
    float wanted = 0;
    size_t stretching = 0;
    for (const Rectangle* child : children) {
        float size = sizes.emplace_back(WantedSize(*child, _direction));
        left -= size;
        if (!child->Stretches(_direction)) continue;
        wanted += size;
        ++stretching;
    }
    // Where there is too little, all that stretch give up the same share of their size.
    float kept = left < 0 && wanted > 0 ? std::max(0.0f, 1 + left / wanted) : 1;
    for (size_t i = 0; i < children.size(); ++i) {
        if (children[i]->Stretches(_direction)) sizes[i] = sizes[i] * kept + std::max(0.0f, left) / stretching;
    }
    return sizes;
}

}
