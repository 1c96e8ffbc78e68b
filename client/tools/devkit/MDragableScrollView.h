#pragma once

#include "client/tools/devkit/VArevorSkinManager.h"

namespace vanta {

// A list of rows of one height, which the finger scrolls. Only those in view are drawn, so that its length costs
// nothing. When one of them throws, that is logged, and those below it are not drawn.
class MDragableScrollView {
public:
    explicit MDragableScrollView(float itemHeight, Color color = VArevorSkinManager::grayColor)
        : itemHeight(itemHeight), _color(color) {}
    virtual ~MDragableScrollView() = default;

    // In all that is left of the window, or in this size.
    void Draw(Vector2 size = {});
    // Also past what is added in this frame.
    void GotoEndOfScroll() { _goesToEnd = true; }

    Vector2 scrollPosition;
    const float itemHeight;

protected:
    virtual int ItemCount() const = 0;
    // Widgets begin at the row's top left; the area is for Gui::Fill and Gui::MoveTo.
    virtual void DrawItem(int index, Rect area) = 0;
    // While the finger moves the list, it presses nothing in it.
    bool isDrag() const { return _isDrag; }

private:
    void DrawScrollViewInside(float height);

    const Color _color;
    bool _isDrag = false;
    bool _goesToEnd = false;
};

}
