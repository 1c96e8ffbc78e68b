/*
 * Keeps a fixed ring of cloned items under a scroll position that may run on without end. OnFrame
 * compares the scrolled distance with `_currentItemLine` and moves whole lines from one end of
 * `_itemList` to the other; SetItem then places each moved item and reports its new number, first
 * to the event and then to the handlers. The list stays in number order, so the item at position i
 * has the number `_currentItemLine` * ItemsOfLine() + i.
 */
#include "client/ui/lists/InfiniteContent.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Lists.h"
#include "engine/object/Handlers.h"
#include "engine/ui/ScrollView.h"

namespace vanta {

REGISTER_KIND(InfiniteContent);

// The current line is kept, so the new items take the numbers now in use and do not start again
// from 0.
void InfiniteContent::SetInstance(Ref<SceneObject> prototype) {
    if (!prototype) return;
    _itemPrototype = prototype->Get<Rectangle>();
    prototype->SetActive(false);
    for (const Ref<Rectangle>& item : std::exchange(_itemList, {})) item->Object().Destroy();
    for (int i = 0; i < instantateItemCount; ++i) {
        _itemList.push_back(SceneObject::Copy(prototype, &Object())->Get<Rectangle>());
    }
    UpdateItems();
}

void InfiniteContent::SetContetnSize(int count) {
    Element().SetSize(ScrollAxis(), ItemScale() * LinesFor(count, ItemsOfLine()));
}

void InfiniteContent::UpdateItems() {
    for (int i = 0; i < std::ssize(_itemList); ++i) SetItem(_currentItemLine * ItemsOfLine() + i, *_itemList[i]);
}

// Moves only the content; the items follow in the next OnFrame.
void InfiniteContent::SetNormalPosition(float t) {
    Axis axis = ScrollAxis();
    float way = std::clamp(t, 0.0f, 1.0f) * Along(Element().Size(), axis);
    Vector2 at = Element().AnchoredPosition();
    Along(at, axis) = Along(_startPostion + ScrolledPosition(way, axis), axis);
    Element().SetAnchoredPosition(at);
}

void InfiniteContent::OnStarted() {
    _startPostion = Element().AnchoredPosition();
    if (Ref<ScrollView> view = Object().FindAbove<ScrollView>()) {
        view->vertical = ScrollAxis() == Axis::Vertical;
        view->horizontal = !view->vertical;
        view->SetContent(&Element());
    }
    // Handlers are told before the items are made, since SetInstance already calls their
    // OnUpdateItem.
    TellHandlers(&Object(), &IInfiniteContentHandler::OnSetHandler);
    if (_itemPrototype) SetInstance(&_itemPrototype->Object());
}

// The items trail the view by up to two lines.
void InfiniteContent::OnFrame() {
    if (_itemList.empty() || !(ItemScale() > 0)) return;
    float line = Distance() / ItemScale();
    int count = static_cast<int>(_itemList.size());
    for (; line > _currentItemLine + 2; ++_currentItemLine) {
        for (int i = 0; i < ItemsOfLine(); ++i) {
            _itemList.push_back(TakeFirst(_itemList));
            SetItem(_currentItemLine * ItemsOfLine() + count + i, *_itemList.back());
        }
    }
    for (; line < _currentItemLine; --_currentItemLine) {
        for (int i = 1; i <= ItemsOfLine(); ++i) {
            _itemList.push_front(_itemList.back());
            _itemList.pop_back();
            SetItem(_currentItemLine * ItemsOfLine() - i, *_itemList.front());
        }
    }
}

float InfiniteContent::Distance() const {
    return ScrolledDistance(Element().AnchoredPosition() - _startPostion, ScrollAxis());
}

void InfiniteContent::SetItem(int itemNo, Rectangle& item) {
    Axis across = Across(ScrollAxis());
    // The column is never negative, which makes the division below exact: with three per line,
    // item -1 is column 2 of line -1.
    int column = WrapIndex(itemNo, ItemsOfLine());
    Vector2 at;
    Along(at, ScrollAxis()) = ItemScale() * ((itemNo - column) / ItemsOfLine());
    Along(at, across) = Along(item.SizeDelta() + padding, across) * column;
    item.SetAnchoredPosition({at.x, -at.y});
    item.Object().SetActive(true);
    OnUpdateItem(itemNo, item.Object());
    TellHandlers(&Object(), &IInfiniteContentHandler::OnUpdateItem, itemNo, item.Object());
}

}
