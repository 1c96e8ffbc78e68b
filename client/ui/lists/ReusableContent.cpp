/*
 * Lays out a long list on a few recycled slots. `_currentLine` and `constraintCount` give the
 * index of the first slot, from which EntryAt and UpdateItem derive what each slot shows.
 * FollowView turns the scroll position into a line and has Recycle rotate the slots and rebind
 * those that came round, while Arrange adds missing slots, places them and sizes the content.
 * Stretchable lists have no fixed pitch, so they measure their slots and keep the length already
 * scrolled past in `_passed`.
 */
#include "client/ui/lists/ReusableContent.h"

#include <algorithm>
#include <cmath>

#include "client/ui/UIBase.h"
#include "engine/base/Clock.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "engine/input/ChangedPlace.h"
#include "engine/input/PointerEvents.h"

namespace vanta {

REGISTER_KIND(ReusableContent);

namespace {

// Keeps a tiny pitch from asking for an endless number of slots.
constexpr int MostLines = 1000;
// For a slot that has no length of its own.
constexpr float StandInLength = 50;

}

// The same template with `force` keeps the slots and only measures and arranges anew. Another one
// destroys them, since they are clones of the former.
void ReusableContent::SetBaseItem(Ref<SceneObject> baseItem, bool force) {
    if (!baseItem || !baseItem->Get<IReusableItem>() || (baseItem == _baseItem && !force)) return;
    if (!baseItem->Get<Rectangle>()) return Log::Error("rectTr is null");
    if (baseItem != _baseItem) ClearBaseItem();
    _baseItem = baseItem;
    if (useBaseItemCellSize) TakeCellSize();
    CountSlotsOfLine();
    Arrange();
}

void ReusableContent::ClearBaseItem() {
    _baseItem = nullptr;
    for (const Slot& slot : std::exchange(_slots, {})) slot.place->Object().Destroy();
}

void ReusableContent::SetSlotSetup(SlotSetup setup) {
    _slotSetup = setup;
    if (!setup) return;
    for (const Ref<IReusableItem>& slot : GetSlotObjectList()) setup(*slot);
}

void ReusableContent::SetItemMax(int max) {
    itemCountMax = max;
    UpdateAllItems();
    Arrange();
}

void ReusableContent::Refit() {
    if (_baseItem && useVerticalReSize && ScrollAxis() == Axis::Vertical) {
        TakeCellSize();
        for (const Slot& slot : _slots) slot.place->SetSize(Axis::Horizontal, cellSize.x);
    }
    int before = constraintCount;
    CountSlotsOfLine();
    if (constraintCount != before) UpdateAllItems();
    Arrange();
}

void ReusableContent::FollowView() {
    // Makes the slots that the limit per frame has put off.
    if (slotsPerFrame > 0 && NeedsSlot()) Arrange();
    if (_slots.empty()) return;
    float distance = ScrolledDistance(Element().AnchoredPosition(), ScrollAxis());
    if (constraint == Constraint::Stretchable) return FollowStretchable(distance);
    if (!(Pitch() > 0)) return;

    // A unit early, so that a view which has stopped just short of a line counts as there.
    int line = static_cast<int>(std::floor((distance + 1) / Pitch()));
    if (!infiniteLoop) {
        line = std::clamp(line, 0, std::max(0, showAllSlot ? itemCountMax : EntryCount()) / constraintCount);
    }
    if (line == _currentLine) return;
    // `_currentLine` is changed before Recycle runs, since binding reads it.
    Recycle((line - std::exchange(_currentLine, line)) * constraintCount);
    PlaceSlots();
}

Ref<Rectangle> ReusableContent::GetSlot(int slotIndex) const {
    int position = slotIndex - FirstIndex();
    return position >= 0 && position < SlotCount() ? _slots[position].place : nullptr;
}

std::optional<int> ReusableContent::EntryAt(int position) const {
    int index = FirstIndex() + position;
    if (HasEntry(index)) return index;
    bool repeats = infiniteLoop && (index < 0 || index >= itemCountMax);
    // Up to `itemCountMax`, a looping list leaves slots without an entry empty; outside that range
    // it repeats, so with three entries index -1 shows entry 2.
    if (!repeats || _itemData.empty()) return std::nullopt;
    return WrapIndex(index, EntryCount());
}

Vector2 ReusableContent::ViewSize() const {
    Ref<SceneObject> view = Object().Parent();
    return view && view->Get<Rectangle>() ? view->Get<Rectangle>()->Size() : Vector2();
}

float ReusableContent::LengthOf(const Slot& slot) const {
    float length = Along(slot.place->Size(), ScrollAxis());
    return (length < 1 ? StandInLength : length) + Along(spacing, ScrollAxis());
}

void ReusableContent::TakeCellSize() {
    Ref<Rectangle> base = _baseItem->Get<Rectangle>();
    Axis across = Across(ScrollAxis());
    cellSize = base->SizeDelta();
    // The size delta of a stretched template is not its size, so this side comes from the anchors:
    // from 0 to 0.5 in a space of 600 gives 300.
    if (base->Stretches(across)) {
        Along(cellSize, across) = std::abs(Along(base->AnchorMax() - base->AnchorMin(), across)) * ViewSpace(across);
    }
}

void ReusableContent::CountSlotsOfLine() {
    Axis across = Across(ScrollAxis());
    float pitch = Along(cellSize + spacing, across);
    if (constraint == Constraint::Flexible && pitch > 0) {
        // A line has one gap fewer than cells, so a gap is added to the space: 310 units hold
        // three cells of 100 with gaps of 5, as 315 / 105 is 3.
        constraintCount = static_cast<int>((ViewSpace(across) + Along(spacing, across)) / pitch);
    }
    if (constraint == Constraint::Stretchable || constraintCount < 1) constraintCount = 1;
}

bool ReusableContent::NeedsSlot() const {
    if (!_baseItem) return false;
    Axis axis = ScrollAxis();
    if (constraint == Constraint::Stretchable) {
        // The first one may be all but out of sight.
        float covered = 0;
        for (int i = 1; i < SlotCount(); ++i) covered += LengthOf(_slots[i]);
        return _slots.empty() || (covered < Along(ViewSize(), axis) && SlotCount() < MostLines);
    }
    float lines = Pitch() > 0 ? std::ceil((ViewSpace(axis) + Along(spacing, axis)) / Pitch()) : 0;
    int wanted = (static_cast<int>(std::clamp<float>(lines, 0, MostLines)) + 1) * constraintCount;
    return SlotCount() <= (itemCountMax > 0 && !infiniteLoop ? std::min(wanted, itemCountMax) : wanted);
}

// With a limit, each call counts towards the frame, so ask only when a slot is really needed.
bool ReusableContent::MayAddSlot() {
    if (slotsPerFrame <= 0) return true;
    if (std::exchange(_slotFrame, Clock::Frame()) != Clock::Frame()) _slotsMade = 0;
    return _slotsMade++ < slotsPerFrame;
}

void ReusableContent::AddSlot() {
    Ref<SceneObject> copy = SceneObject::Copy(_baseItem, &Object());
    Slot slot{copy->Get<Rectangle>(), copy->Get<IReusableItem>(), ListData()};
    // It is inactive until it is bound, and the list may be hidden even then.
    UIBase::AwakeTree(*copy);
    // Read before the anchor changes, because the size of a stretched template depends on its
    // anchors.
    Vector2 size = useBaseItemCellSize ? cellSize : slot.place->Size();
    slot.place->SetAnchor(Anchor::TopLeft);
    slot.place->SetSizeDelta(size);
    // It holds the place and not an index, which changes as the slot is recycled.
    slot.item->ToggleChange.Add([this, place = slot.place](bool on) { OnToggleChange(place, on); });
    if (auto setup = _slotSetup) setup(*slot.item);
    _slots.push_back(slot);
    UpdateItem(SlotCount() - 1);
}

void ReusableContent::FollowStretchable(float distance) {
    int before = _currentLine;
    while (_currentLine > 0 && distance < _passed) {
        // Changed first, so that Recycle binds the entry before, whose length can then be taken
        // off.
        --_currentLine;
        Recycle(-1);
        _passed -= LengthOf(_slots.front());
    }
    // Entries before the view may have changed since they were measured.
    if (_currentLine == 0 && _passed != 0) {
        float error = std::exchange(_passed, 0);
        distance -= error;
        Element().SetAnchoredPosition(Element().AnchoredPosition() - ScrolledPosition(error, ScrollAxis()));
    }
    while (_currentLine + 1 < EntryCount() && distance > _passed + LengthOf(_slots.front())) {
        _passed += LengthOf(_slots.front());
        ++_currentLine;
        Recycle(1);
    }
    // Other lengths may call for more slots and change the content's length, so placing alone is
    // not enough.
    if (_currentLine != before) Arrange();
}

// Forward by so many slots.
void ReusableContent::Recycle(int slots) {
    if (std::abs(slots) >= SlotCount()) return UpdateAllItems();
    // With ten slots, 3 moves the first three to the end and rebinds positions 7 to 9; -3 brings
    // the last three to the front and rebinds 0 to 2.
    std::rotate(_slots.begin(), slots > 0 ? _slots.begin() + slots : _slots.end() + slots, _slots.end());
    int first = slots > 0 ? SlotCount() - slots : 0;
    for (int i = 0; i < std::abs(slots); ++i) UpdateItem(first + i);
}

void ReusableContent::MoveSlot(int from, int to) {
    Slot slot = _slots[from];
    _slots.erase(_slots.begin() + from);
    _slots.insert(_slots.begin() + to, slot);
    UpdateItem(to);
}

void ReusableContent::UpdateItem(int position) {
    if (!_hasData || position < 0 || position >= SlotCount()) return;
    std::optional<int> index = EntryAt(position);
    ListData entry = index ? _itemData[*index] : ListData();
    ListData former = std::exchange(_slots[position].entry, entry);
    // A copy, since the calls below run the item's own code, which may change `_slots`.
    Slot slot = _slots[position];
    // A finger on it has not meant the other entry.
    if (!entry.StandsForSame(former)) {
        PointerEvents::Instance().CancelClicks(slot.place->Object());
        ChangedPlace::End(slot.place->Object());
    }
    // With a limit of 5 and three entries, indices 3 and 4 show empty slots and index 5 is hidden.
    bool isShown = index || itemCountMax <= 0 || FirstIndex() + position < itemCountMax;
    slot.place->Object().SetActive(isShown);
    if (!isShown) return;
    slot.item->UpdateItemData(entry);
    // The toggle may still show the selection of the former entry.
    SetToggle(position, index && Contains(_selected, *index));
}

void ReusableContent::UpdateAllItems() {
    for (int i = 0; i < SlotCount(); ++i) UpdateItem(i);
}

void ReusableContent::Arrange() {
    Axis axis = ScrollAxis();
    Element().SetAnchor(axis == Axis::Vertical ? Anchor::FillTop : Anchor::FillLeft);
    Element().SetPivot({0, 1});
    while (NeedsSlot() && MayAddSlot()) AddSlot();
    PlaceSlots();
    // Comes last, since with Stretchable the length is worked out from the slots.
    Element().SetSize(axis, ContentLength());
}

void ReusableContent::PlaceSlots() {
    Axis axis = ScrollAxis();
    Axis across = Across(axis);
    float stretched = _passed;
    for (int i = 0; i < SlotCount(); ++i) {
        // From the top left, to the right and down.
        Vector2 at{padding.left, padding.top};
        if (constraint == Constraint::Stretchable) {
            Along(at, axis) += std::exchange(stretched, stretched + LengthOf(_slots[i]));
        } else {
            Along(at, axis) += Pitch() * (_currentLine + i / constraintCount);
            Along(at, across) += Along(cellSize + spacing, across) * (i % constraintCount);
        }
        _slots[i].place->SetAnchoredPosition({at.x, -at.y});
    }
}

float ReusableContent::ContentLength() const {
    Axis axis = ScrollAxis();
    float gap = Along(spacing, axis);
    if (constraint == Constraint::Stretchable) {
        int shown = std::clamp(EntryCount() - _currentLine, 0, SlotCount());
        float known = _passed;
        for (int i = 0; i < shown; ++i) known += LengthOf(_slots[i]);
        // Those that are still to come are taken to be like the others.
        return shown == 0 ? 0 : known / (_currentLine + shown) * EntryCount() - gap + BothSides(padding, axis);
    }
    int slots = showAllSlot ? itemCountMax : itemCountMax > 0 ? std::min(itemCountMax, EntryCount()) : EntryCount();
    // The limit can be set before there is a template, when the slots per line have not been
    // counted yet.
    return RowLength(LinesFor(slots, std::max(1, constraintCount)), Along(cellSize, axis), gap) +
           BothSides(padding, axis);
}

}
