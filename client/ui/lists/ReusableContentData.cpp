/*
 * Keeps the entries and the selection of a virtualised list, and rebinds or moves its few slots
 * when either changes. Selected entries are stored as indices into _itemData, so insertions and
 * removals shift them, and ReplaceData finds them again by value. A touch on a toggle enters
 * through OnToggleChange, which edits _selected before TellSelected brings the toggles in line and
 * calls OnSelectChanged, so the owner sees the new selection.
 */
#include <algorithm>

#include "client/core/Filling.h"
#include "client/ui/UIBaseFunction.h"
#include "client/ui/UITooltip.h"
#include "client/ui/lists/ReusableContent.h"
#include "engine/base/Lists.h"
#include "engine/input/PointerEvents.h"
#include "engine/object/SceneObject.h"

namespace vanta {

void ReusableContent::SetData(std::vector<ListData> data) {
    _itemData = std::move(data);
    _selected.clear();
    _hasData = true;
    CountSlotsOfLine();
    // Slots of one size follow the view by themselves, and meanwhile keep the entries that a finger may be on.
    int lastLine = std::max(0, EntryCount() - SlotCount());
    if (constraint == Constraint::Stretchable && _currentLine > lastLine) {
        // With 8 entries in 3 slots lastLine is 5, so a _currentLine of 20 becomes 5 and _passed
        // shrinks to a quarter.
        _passed *= static_cast<float>(lastLine) / _currentLine;
        _currentLine = lastLine;
    }
    UpdateAllItems();
    Arrange();
}

void ReusableContent::ReplaceData(std::vector<ListData> data) {
    std::vector<ListData> selects = GetSelects();
    std::vector<ListData> former = std::exchange(_itemData, std::move(data));
    _selected.clear();
    for (const ListData& select : selects) {
        if (int index = IndexOf(select); index >= 0) _selected.push_back(index);
    }
    auto isSame = [&](int index) {
        return HasEntry(index) && index < std::ssize(former) && former[index] == _itemData[index];
    };
    // The comparison takes the entry of a slot to be FirstIndex() plus its position, so it is not
    // used for an infinite loop, nor for the first data.
    bool bindsAll = !std::exchange(_hasData, true) || infiniteLoop;
    for (int position = 0; position < SlotCount(); ++position) {
        if (bindsAll || !isSame(FirstIndex() + position)) UpdateItem(position);
    }
    Arrange();
    for (const ListData& select : selects) {
        if (OnSelectChanged && IndexOf(select) < 0) OnSelectChanged(select, false);
    }
}

// Of the slots that follow only one is bound anew: the others move on with their entries.
void ReusableContent::AddData(int slotIndex, ListData data) {
    if (slotIndex < 0 || slotIndex > EntryCount()) return;
    for (int& index : _selected) index += index >= slotIndex;
    _itemData.insert(_itemData.begin() + slotIndex, std::move(data));
    // An insertion above the view still pushes its entries down by one, hence position 0. With 10
    // entries now, FirstIndex() 4 and 5 slots, inserting at 6 gives position 2 and last 4, while
    // inserting at 9 gives position 5 and moves no slot.
    int position = std::max(0, slotIndex - FirstIndex());
    int last = std::min(SlotCount(), EntryCount() - FirstIndex()) - 1;
    if (!std::exchange(_hasData, true) || infiniteLoop) {
        UpdateAllItems();
    } else if (position <= last) {
        MoveSlot(last, position);
    }
    Arrange();
}

void ReusableContent::RemoveData(int slotIndex) {
    if (!HasEntry(slotIndex)) return;
    ListData removed = _itemData[slotIndex];
    std::erase(_selected, slotIndex);
    // Done before the entry is erased, while this position still belongs to it.
    SetToggle(slotIndex - FirstIndex(), false);
    for (int& index : _selected) index -= index > slotIndex;
    _itemData.erase(_itemData.begin() + slotIndex);
    int position = std::max(0, slotIndex - FirstIndex());
    // The entry is already gone, so the difference is the position that was filled last: 6 entries
    // seen from index 2 are now 5, which gives 3, where entry 5 was.
    int last = std::min(SlotCount() - 1, EntryCount() - FirstIndex());
    if (infiniteLoop) {
        UpdateAllItems();
    } else if (position <= last) {
        MoveSlot(position, last);
    }
    Arrange();
    // Last, so that the owner finds the list in order.
    if (OnSelectChanged) OnSelectChanged(removed, false);
}

void ReusableContent::UpdateData(int slotIndex) {
    if (Contains(_selected, slotIndex)) TellSelected(slotIndex, true);
    UpdateItem(slotIndex - FirstIndex());
    if (constraint == Constraint::Stretchable) Arrange();
}

void ReusableContent::SwapObject(int a, int b) {
    if (!HasEntry(a) || !HasEntry(b)) return;
    std::swap(_itemData[a], _itemData[b]);
    UpdateData(a);
    UpdateData(b);
}

int ReusableContent::IndexOf(const ListData& data) const {
    // The last of several equal entries is found. A match at 4 has its base() at 5, which gives 4;
    // without a match base() is the beginning, which gives -1.
    return static_cast<int>(std::find(_itemData.rbegin(), _itemData.rend(), data).base() - _itemData.begin()) - 1;
}

std::vector<ListData> ReusableContent::GetSelects() const {
    std::vector<ListData> selects;
    for (int index : _selected) selects.push_back(_itemData[index]);
    return selects;
}

void ReusableContent::DeselectAll() {
    // The selection is emptied first, so a callback that changes it cannot disturb this loop.
    for (int index : std::exchange(_selected, {})) TellSelected(index, false);
}

void ReusableContent::OnToggleChange(Ref<Rectangle> slot, bool on) {
    if (_isSettingToggle) return;
    PointerEvents::Instance().CancelClicks(slot->Object());
    int position = static_cast<int>(std::ranges::find(_slots, slot, &Slot::place) - _slots.begin());
    std::optional<int> entry = EntryAt(position);
    if (!entry) return SetToggle(position, false);
    if (Contains(_selected, *entry) == on) return;

    if (!on) {
        std::erase(_selected, *entry);
        return TellSelected(*entry, false);
    }
    // The oldest choice gives way: with selectCount 2 and {3, 5} selected, choosing 7 drops 3 and
    // leaves {5, 7}. A selectCount below 1 counts as 1.
    while (GetSelectCount() >= std::max(1, selectCount)) {
        int oldest = _selected.front();
        _selected.erase(_selected.begin());
        TellSelected(oldest, false);
    }
    // The owner may have changed the list meanwhile.
    if (HasEntry(*entry) && AddOnce(_selected, *entry)) TellSelected(*entry, true);
}

void ReusableContent::SetToggle(int position, bool on) {
    Ref<Toggle> toggle = position >= 0 && position < SlotCount() ? _slots[position].item->selectToggle() : nullptr;
    if (!toggle || toggle->IsOn() == on) return;
    Filling<bool> setting(_isSettingToggle, true);
    // Only the player's own touch is heard, and answered.
    UIBaseFunction::SilentToggles silent;
    Filling<bool> noTooltip(UITooltip::IsActiveShowAndHide, false);
    toggle->SetOn(on);
}

void ReusableContent::TellSelected(int index, bool selected) {
    for (int position = 0; position < SlotCount(); ++position) {
        if (EntryAt(position) == index) SetToggle(position, selected);
    }
    // Passes a copy, since the callback may change the list and with it the entry.
    if (OnSelectChanged && HasEntry(index)) OnSelectChanged(ListData(_itemData[index]), selected);
}

}
