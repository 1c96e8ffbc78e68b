#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <vector>

#include "client/ui/lists/IReusableItem.h"
#include "client/ui/widgets/LongPress.h"
#include "engine/base/Enum.h"
#include "engine/ui/Axis.h"

namespace vanta {

class UICardItemSlot;

DECLARE_ENUM(ScrollDirection, int32_t, Vertical, Horizontal);
// How many slots a line has: as many as fit, a fixed count, or one that is as long as its entry needs.
DECLARE_ENUM(Constraint, int32_t, Flexible, FixedCount, Stretchable);

// The content of a ReusableScrollRect. It has only the slots that fill the viewport, plus one line; those that scroll
// out at one end are recycled at the other, so the cost per frame is independent of the list's length.
class ReusableContent : public ElementPart {
public:
    using SlotSetup = std::function<void(IReusableItem&)>;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("scrollDirection", &ReusableContent::scrollDirection);
        member("constraint", &ReusableContent::constraint);
        member("constraintCount", &ReusableContent::constraintCount);
        member("itemCountMax", &ReusableContent::itemCountMax);
        member("showAllSlot", &ReusableContent::showAllSlot);
        member("infiniteLoop", &ReusableContent::infiniteLoop);
        member("selectCount", &ReusableContent::selectCount);
        member("padding", &ReusableContent::padding);
        member("cellSize", &ReusableContent::cellSize);
        member("spacing", &ReusableContent::spacing);
        member("useBaseItemCellSize", &ReusableContent::useBaseItemCellSize);
        member("useVerticalReSize", &ReusableContent::useVerticalReSize);
        member("slotsPerFrame", &ReusableContent::slotsPerFrame);
    }

    // Changes to these take effect at the next Refit or SetData.
    ScrollDirection scrollDirection = ScrollDirection::Vertical;
    Constraint constraint = Constraint::Flexible;
    // Slots per line.
    int constraintCount = 1;
    // The maximum number of slots; 0 is no limit. Up to it, slots beyond the entries are shown empty.
    int itemCountMax = 0;
    // Shows that many slots even with fewer entries.
    bool showAllSlot = false;
    bool infiniteLoop = false;
    // The selection limit: selecting one more deselects the oldest.
    int selectCount = 1;
    Edges padding;
    Vector2 cellSize{100, 100};
    Vector2 spacing{5, 5};
    // The cell is as large as the template,
    bool useBaseItemCellSize = false;
    // and in a vertical list it follows the width of the viewport.
    bool useVerticalReSize = false;
    // A list of many costly slots makes no more than so many in a frame, so that its window opens without a jerk. 0 is
    // no limit.
    int slotsPerFrame = 0;

    std::function<void(const ListData&, bool selected)> OnSelectChanged;

    // Slots (ReusableContent.cpp).

    // The slots are clones of this object; its first IReusableItem is used.
    void SetBaseItem(Ref<SceneObject> baseItem, bool force = false);
    // Destroys the slots. The entries and the selection stay.
    void ClearBaseItem();
    bool IsLoadedObject() const { return static_cast<bool>(_baseItem); }
    // See ReusableScrollRect.
    void SetSlotSetup(SlotSetup setup);
    void SetItemMax(int max);
    // Call after the viewport or the settings have changed.
    void Refit();
    // Recycles the slots to match the scroll position.
    void FollowView();

    Axis ScrollAxis() const { return scrollDirection == ScrollDirection::Vertical ? Axis::Vertical : Axis::Horizontal; }
    // The distance from one line to the next.
    float Pitch() const { return Along(cellSize + spacing, ScrollAxis()); }
    // Null unless a slot is currently at that index.
    Ref<Rectangle> GetSlot(int slotIndex) const;
    // The current slots, in display order. To configure them, use SetSlotSetup.
    template <class T = IReusableItem>
    std::vector<Ref<T>> GetSlotObjectList() const {
        std::vector<Ref<T>> items;
        for (const Slot& slot : _slots) {
            if (auto* item = dynamic_cast<T*>(slot.item.Get())) items.emplace_back(item, slot.item.GetLife());
        }
        return items;
    }

    // Entries (ReusableContentData.cpp). An index out of range is ignored.

    const std::vector<ListData>& ItemData() const { return _itemData; }
    // Clears the selection without notifying. The scroll position is kept.
    void SetData(std::vector<ListData> data);
    // The same, but for slots whose entry is the same as before, and selected entries that are still there: they are
    // left as they are. The owner is notified of those that are not.
    void ReplaceData(std::vector<ListData> data);
    void AddData(int slotIndex, ListData data);
    // The owner is notified that it is deselected, even if it was not selected.
    void RemoveData(int slotIndex);
    // Refreshes the entry's slot. If it is selected, the owner is notified again.
    void UpdateData(int slotIndex);
    // The selection stays with the indices.
    void SwapObject(int a, int b);
    // The last index of this same object, or -1.
    int IndexOf(const ListData& data) const;

    // The oldest first.
    std::vector<ListData> GetSelects() const;
    ListData GetLastSelect() const { return _selected.empty() ? ListData() : _itemData[_selected.back()]; }
    int GetSelectCount() const { return static_cast<int>(_selected.size()); }
    void DeselectAll();

    // For lists of InstanceItems that are refilled, by their serials (ReusableContentItems.cpp).

    // They are shown as deselected, and the owner is notified of that.
    std::vector<int64_t> BackupLastSelectedItems();
    void RestoreLastSelectedItems(const std::vector<int64_t>& serials);
    // Null if there is no finger on a card.
    ListData GetPressedItem() const;
    // Takes a long press off the held card, and hands it to the card that shows that item afterwards. -1 means no
    // press.
    int64_t BackupLongPressTarget();
    void RestoreLongPressTarget(int64_t serial);

private:
    struct Slot {
        Ref<Rectangle> place;
        Ref<IReusableItem> item;
        // What it has last been bound to.
        ListData entry;
    };

    int EntryCount() const { return static_cast<int>(_itemData.size()); }
    int SlotCount() const { return static_cast<int>(_slots.size()); }
    bool HasEntry(int index) const { return index >= 0 && index < EntryCount(); }
    int FirstIndex() const { return _currentLine * constraintCount; }
    // Which entry the slot at a position shows, if any.
    std::optional<int> EntryAt(int position) const;
    Vector2 ViewSize() const;
    float ViewSpace(Axis axis) const { return Along(ViewSize(), axis) - BothSides(padding, axis); }
    float LengthOf(const Slot& slot) const;
    Ref<UICardItemSlot> GetPressedCard() const;

    void TakeCellSize();
    void CountSlotsOfLine();
    bool NeedsSlot() const;
    bool MayAddSlot();
    void AddSlot();
    void FollowStretchable(float distance);
    void Recycle(int slots);
    void MoveSlot(int from, int to);
    void UpdateItem(int position);
    void UpdateAllItems();
    // Adds the slots that are missing, places all, and sizes the content.
    void Arrange();
    void PlaceSlots();
    float ContentLength() const;

    void OnToggleChange(Ref<Rectangle> slot, bool on);
    void SetToggle(int position, bool on);
    void TellSelected(int index, bool selected);

    Ref<SceneObject> _baseItem;
    SlotSetup _slotSetup;
    // In display order, starting with the first slot of `_currentLine`.
    std::vector<Slot> _slots;
    int _currentLine = 0;
    // With Stretchable: the total length of the lines before `_currentLine`.
    float _passed = 0;
    // Slots are bound from the first SetData on.
    bool _hasData = false;
    std::vector<ListData> _itemData;
    // The oldest first.
    std::vector<int> _selected;
    // The frame that has last made slots, and how many.
    int64_t _slotFrame = 0;
    int _slotsMade = 0;
    // While set, the slots' toggle events are ignored.
    bool _isSettingToggle = false;

    LongPress::Held _heldPress;
    bool _isButtonHeld = false;
};

}
