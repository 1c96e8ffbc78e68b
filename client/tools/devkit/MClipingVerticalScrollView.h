#pragma once

#include <functional>
#include <vector>

#include "client/tools/devkit/MDragableScrollView.h"

namespace vanta {

// A list whose rows draw themselves, each within the given area.
class MClipingVerticalScrollView : public MDragableScrollView {
public:
    using MDragableScrollView::MDragableScrollView;

    std::vector<std::function<void(Rect area)>> itemList;

protected:
    int ItemCount() const override { return static_cast<int>(itemList.size()); }
    void DrawItem(int index, Rect area) override { itemList[index](area); }
};

}
