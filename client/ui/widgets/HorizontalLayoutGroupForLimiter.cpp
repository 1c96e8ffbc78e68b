/*
 * Places children from left to right and wraps when the next one would pass the limit. The width
 * pass records in _beginsLine which children open a line, and the height pass stacks the lines
 * from that, so widths must be arranged first.
 */
#include "client/ui/widgets/HorizontalLayoutGroupForLimiter.h"

#include <algorithm>

#include "client/ui/widgets/RectSizeLimiter.h"
#include "engine/object/SceneObject.h"

namespace vanta {

REGISTER_KIND(HorizontalLayoutGroupForLimiter);

namespace {

bool IsLimited(const Rectangle* child) {
    return static_cast<bool>(child->Object().Get<RectSizeLimiter>());
}

}

void HorizontalLayoutGroupForLimiter::ArrangeWidths() {
    std::vector<Rectangle*> children = Arranged();
    float free = LineLimit();
    for (const Rectangle* child : children) free -= IsLimited(child) ? child->CurrentSize().x : 0;
    // Zero if each child is limited, but then none of them reaches the division below.
    auto sharing = std::ssize(children) - std::ranges::count_if(children, IsLimited);

    _beginsLine.clear();
    float x = Padding().left;
    for (Rectangle* child : children) {
        // With a limit of 300 and one limited child of 100, two others get 100 each. Once the
        // limited ones use up the limit, the others keep their current width.
        float width = IsLimited(child) || free <= 0 ? child->CurrentSize().x : free / sharing;
        // The first child never opens a line, however wide it is, or the height pass would leave a
        // spacing above it.
        _beginsLine.push_back(child != children.front() && x + width > LineLimit());
        if (_beginsLine.back()) x = Padding().left;
        Put(*child, Axis::Horizontal, x, width);
        x += width + Spacing();
    }
}

void HorizontalLayoutGroupForLimiter::ArrangeHeights() {
    std::vector<Rectangle*> children = Arranged();
    float top = Padding().top;
    float lineHeight = 0;
    // The children may have changed since the width pass, so the smaller count keeps both indexes
    // in range.
    for (size_t i = 0; i < std::min(children.size(), _beginsLine.size()); ++i) {
        if (_beginsLine[i]) top += std::exchange(lineHeight, 0) + Spacing();
        float height = children[i]->CurrentSize().y;
        Put(*children[i], Axis::Vertical, top, height);
        lineHeight = std::max(lineHeight, height);
    }
}

}
