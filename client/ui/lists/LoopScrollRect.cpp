/*
 * Shows a long or endless row with just enough cells to cover the opening. Whether ScrollView,
 * SetDistance or the Travel routine has moved the content, Fill works out the first index in sight
 * from its position and rebinds the cells whose index has changed. Cells are made on demand and
 * remember their last index, which Resize clears so that they are all told again.
 */
#include "client/ui/lists/LoopScrollRect.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/object/SceneObject.h"

namespace vanta {

REGISTER_KIND(LoopVerticalScrollRect);
REGISTER_KIND(LoopHorizontalScrollRect);

LoopScrollRect::LoopScrollRect(Axis axis) : _axis(axis) {
    vertical = axis == Axis::Vertical;
    horizontal = !vertical;
}

void LoopScrollRect::SetBaseItem(Ref<SceneObject> baseItem) {
    _baseItem = baseItem;
    for (const Cell& cell : std::exchange(_cells, {})) cell.place->Object().Destroy();
}

void LoopScrollRect::Resize(int count, bool endless) {
    _itemCount = count;
    movement = endless ? ScrollMovement::Endless : ScrollMovement::Elastic;
    Content()->SetAnchor(_axis == Axis::Vertical ? Anchor::FillTop : Anchor::FillLeft);
    Content()->SetSize(_axis, Pitch() * count);
    for (Cell& cell : _cells) cell.index.reset();
    _travelling.Stop();
    SetDistance(0);
}

void LoopScrollRect::ScrollTo(int index, float time) {
    float to = Pitch() * index;
    if (movement != ScrollMovement::Endless) {
        if (index < 0 || index >= _itemCount) return Log::Error(Format("{0} has no item {1}", Object().Name(), index));
        // The last item stops at the end of the opening: with ten items of 100 and an opening of
        // 350, index 9 goes to 650, not 900. A row shorter than the opening stays at 0.
        to = std::max(0.0f, std::min(to, Along(Content()->Size() - Opening()->Size(), _axis)));
    }
    StartRoutine(_travelling, Travel(to, time));
}

void LoopScrollRect::OnLateFrame() {
    ScrollView::OnLateFrame();
    Fill();
}

// At least 1, so that it can be a divisor even without a template.
float LoopScrollRect::Pitch() const {
    return std::max(1.0f, _baseItem ? Along(_baseItem->Get<Rectangle>()->SizeDelta(), _axis) : 0);
}

float LoopScrollRect::Distance() const {
    return ScrolledDistance(Content()->AnchoredPosition(), _axis);
}

void LoopScrollRect::SetDistance(float distance) {
    Stop();
    Content()->SetAnchoredPosition(ScrolledPosition(distance, _axis));
    Fill();
}

Routine LoopScrollRect::Travel(float to, float time) {
    float from = Distance();
    // A time of 0 skips the loop, so it is never divided by. A drag ends the routine without the
    // jump to the target.
    for (float passed = 0; passed < time; passed += Clock::FrameTime()) {
        SetDistance(Lerp(from, to, passed / time));
        co_await NextFrame();
        if (IsDragged()) co_return;
    }
    SetDistance(to);
}

// An index always falls to the same cell, so only those that come into sight are told.
void LoopScrollRect::Fill() {
    if (!_baseItem || !Opening()) return;
    // One more than fits, as items may be cut at both ends: an opening of 350 and a pitch of 100
    // take five cells.
    while (std::ssize(_cells) < std::ceil(Along(Opening()->Size(), _axis) / Pitch()) + 1) {
        _cells.push_back({SceneObject::Copy(_baseItem, &Content()->Object())->Get<Rectangle>()});
        _cells.back().place->SetAnchor(Anchor::TopLeft);
    }
    int cells = static_cast<int>(_cells.size());
    int first = static_cast<int>(std::floor(Distance() / Pitch()));
    for (int index = first; index < first + cells; ++index) {
        // With five cells, indices 3 to 7 use cells 3, 4, 0, 1 and 2. One item further, index 8
        // takes cell 3 over from index 3, and the others are skipped.
        Cell& cell = _cells[WrapIndex(index, cells)];
        if (std::exchange(cell.index, index) == index) continue;
        bool isItem = _itemCount > 0 && (movement == ScrollMovement::Endless || (index >= 0 && index < _itemCount));
        cell.place->Object().SetActive(isItem);
        cell.place->SetAnchoredPosition(ScrolledPosition(-Pitch() * index, _axis));
        if (isItem && OnItemUpdateEvent) OnItemUpdateEvent(index, WrapIndex(index, _itemCount), cell.place->Object());
    }
}

}
