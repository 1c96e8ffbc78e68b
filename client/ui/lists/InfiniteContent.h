#pragma once

#include <deque>

#include "client/ui/lists/ReusableContent.h"

namespace vanta {

// A component on an InfiniteContent's object that fills its items.
class IInfiniteContentHandler {
public:
    virtual void OnSetHandler() {}
    virtual void OnUpdateItem(int itemNo, SceneObject& item) = 0;

protected:
    ~IInfiniteContentHandler() = default;
};

// The content of an endless scroll view: a fixed number of clones of one prototype, recycled line by line from one end
// to the other. It holds no data. Item numbers are unbounded and may be negative.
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
    // Spacing between the cells.
    Vector2 padding;
    int instantateItemCount = 10;
    int constraintCount = 1;

    // Raised when an item has been positioned, with its new number.
    Event<int, SceneObject&> OnUpdateItem;

    // Recreates the items from another prototype.
    void SetInstance(Ref<SceneObject> prototype);
    // Sizes the content for `count` items.
    void SetContetnSize(int count);
    // Repositions all items and raises OnUpdateItem for each.
    void UpdateItems();
    // Scrolls forward from the start position by a fraction of its length.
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
