#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "client/Namespace.h"
#include "engine/ui/ScrollView.h"

namespace vanta {

// A row of copies of one template that may go round and round. It knows only how many items there are.
class LoopScrollRect : public ScrollView {
public:
    // A copy stands at an index now, which in an endless list runs on; the real one lies within the count.
    std::function<void(int index, int realIndex, SceneObject& item)> OnItemUpdateEvent;

    void SetBaseItem(Ref<SceneObject> baseItem);
    // From the first item on.
    void Resize(int count, bool endless);
    // In so many seconds, or at once.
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
