#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "client/Namespace.h"
#include "engine/ui/ScrollView.h"

namespace vanta {

// A row of instances of one template that can loop endlessly. It knows only the item count.
class LoopScrollRect : public ScrollView {
public:
    // An item has moved to `index`, which is unbounded in an endless list; `realIndex` is within the count.
    std::function<void(int index, int realIndex, SceneObject& item)> OnItemUpdateEvent;

    void SetBaseItem(Ref<SceneObject> baseItem);
    // Restarts at the first item.
    void Resize(int count, bool endless);
    // Over `time` seconds, or immediately.
    void ScrollTo(int index, float time);

protected:
    explicit LoopScrollRect(Axis axis);
    void OnLateFrame() override;

private:
    struct Cell {
        Ref<Rectangle> place;
        std::optional<int> index;
    };

    float Pitch() const;
    float Distance() const;
    void SetDistance(float distance);
    Routine Travel(float to, float time);
    void Fill();

    Axis _axis;
    Ref<SceneObject> _baseItem;
    std::vector<Cell> _cells;
    int _itemCount = 0;
    RoutineHandle _travelling;
};

class LoopVerticalScrollRect : public LoopScrollRect {
public:
    LoopVerticalScrollRect() : LoopScrollRect(Axis::Vertical) {}
};

class LoopHorizontalScrollRect : public LoopScrollRect {
public:
    LoopHorizontalScrollRect() : LoopScrollRect(Axis::Horizontal) {}
};

}
