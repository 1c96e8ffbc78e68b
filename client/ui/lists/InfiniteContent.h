#pragma once

#include <deque>

#include "client/ui/lists/ReusableContent.h"

namespace vanta {

// A component beside an InfiniteContent that fills its items.
class IInfiniteContentHandler {
public:
    virtual void OnSetHandler() {}
    virtual void OnUpdateItem(int itemNo, SceneObject& item) = 0;

protected:
    ~IInfiniteContentHandler() = default;
};

// The content of a scroll view that never ends: a fixed number of copies of one prototype, of which whole lines go from
// one end to the other. It knows no data. The numbers of its items run on as far as the view does, also below 0.
class InfiniteContent : public ElementPart {
public:
    template <class Visitor>
    static void Members(Visitor&& member) {
        member("itemPrototype", &InfiniteContent::_itemPrototype);
        member("direction", &InfiniteContent::direction);
        member("cellSize", &InfiniteContent::cellSize);
        member("padding", &InfiniteContent::padding);
        member("instantateItemCount", &InfiniteContent::instantateItemCount);
        member("constraintCount", &InfiniteContent::constraintCount);
    }

    ScrollDirection direction = ScrollDirection::Vertical;
    Vector2 cellSize;
    // Between the cells.
    Vector2 padding;
    int instantateItemCount = 10;
    int constraintCount = 1;

    // An item has been placed, and has this number now.
    Event<int, SceneObject&> OnUpdateItem;

    // Makes the copies anew, of another prototype.
    void SetInstance(Ref<SceneObject> prototype);
    // As long as so many items are.
    void SetContetnSize(int count);
    // Places and announces all items again.
    void UpdateItems();
    // Forward from where it started, by a share of its length.
    void SetNormalPosition(float t);

protected:
    void OnStarted() override;
    void OnFrame() override;

private:
    Axis ScrollAxis() const { return direction == ScrollDirection::Vertical ? Axis::Vertical : Axis::Horizontal; }
    float ItemScale() const { return Along(cellSize + padding, ScrollAxis()); }
    int ItemsOfLine() const { return std::max(1, constraintCount); }
    // How far it has been scrolled forward.
    float Distance() const;
    void SetItem(int itemNo, Rectangle& item);

    Ref<Rectangle> _itemPrototype;
    std::deque<Ref<Rectangle>> _itemList;
    // Of the first item.
    int _currentItemLine = 0;
    Vector2 _startPostion;
};

}
