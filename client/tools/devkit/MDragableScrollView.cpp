/*
 * Draws a list by placing only the rows in view, each at its index times itemHeight. Draw opens
 * the scroll area and settles a pending jump to the end; DrawScrollViewInside then works out the
 * range of rows and calls DrawItem for each. itemHeight must be above zero, since the range is
 * found by dividing by it.
 */
#include "client/tools/devkit/MDragableScrollView.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"

namespace vanta {

void MDragableScrollView::Draw(Vector2 size) {
    Gui::Id id(this);
    float wholeHeight = itemHeight * static_cast<float>(ItemCount());
    if (_goesToEnd) scrollPosition.y = wholeHeight;
    Gui::Scroll scroll("rows", size, scrollPosition, _color);
    // The view only knows of the rows that it had in the last frame.
    if (scrollPosition.y + scroll.Size().y >= wholeHeight - 1) _goesToEnd = false;
    _isDrag = scroll.IsDragged();
    DrawScrollViewInside(scroll.Size().y);
}

void MDragableScrollView::DrawScrollViewInside(float height) {
    float width = Gui::SpaceLeft().x;
    int count = ItemCount();
    int first = std::clamp(static_cast<int>(std::floor(scrollPosition.y / itemHeight)), 0, count);
    // With rows of 20, a position of 50 and a height of 100, first is 2 and end is 2 + 5 + 1 = 8.
    // The extra row is needed as row 2 is partly scrolled out, and row 7 partly in view.
    int end = std::min(first + static_cast<int>(std::ceil(height / itemHeight)) + 1, count);
    for (int i = first; i < end; ++i) {
        Gui::Id id(i);
        Rect area{0, static_cast<float>(i) * itemHeight, width, itemHeight};
        Gui::MoveTo({area.x, area.y});
        try {
            DrawItem(i, area);
        } catch (...) {
            Log::CurrentException("a row of the developer assistant");
            break;
        }
    }
    // Reaches down to the full height, whichever rows were drawn, so that the scroll area covers
    // the whole list.
    Gui::MoveTo({0, static_cast<float>(count) * itemHeight});
    Gui::Space({1, 0});
}

}
