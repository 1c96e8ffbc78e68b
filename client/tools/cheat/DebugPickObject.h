#pragma once

#include <vector>

#include "client/core/Singleton.h"

namespace vanta {

// Shows the rectangles within which characters can be touched (PickObject.h), with their sizes in pixels.
class DebugPickObject : public SceneSingleton<DebugPickObject> {
public:
    void SetDebugMode(bool isDebugMode);
    // A pick test tells which ones it has tried, in pixels from the bottom left. While they are not shown, none is
    // kept.
    void AddRectList(Rect rect);
    void ClearRectList() { _rectList.clear(); }
    const std::vector<Rect>& RectList() const { return _rectList; }

private:
    void Draw();

    std::vector<Rect> _rectList;
    bool _isDebugMode = false;
    Subscription _drawing;
};

}
