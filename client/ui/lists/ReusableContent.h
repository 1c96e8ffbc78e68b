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

DECLARE_ENUM(ScrollDirection, int32_t, Vertical, Horizontal);
// How many slots a line has: as many as fit, as many as are set, or one that is as long as its entry needs.
DECLARE_ENUM(Constraint, int32_t, Flexible, FixedCount, Stretchable);

// The content of a ReusableScrollRect. It has only the slots that fill the view, and a line more; those that leave at
// one end come back at the other with other entries, so a frame costs the same for any length of the list.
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
    }

    // Changes of these count from the next Refit or SetData on.
    ScrollDirection scrollDirection = ScrollDirection::Vertical;
    Constraint constraint = Constraint::Flexible;
    // Slots in a line.
    int constraintCount = 1;
    // The list is no longer than so many slots; 0 is no limit. Up to there, slots beyond the entries are shown empty.
    int itemCountMax = 0;
    // It is that long even with fewer entries.
    bool showAllSlot = false;
    bool infiniteLoop = false;
    // One more pushes the oldest out of the selection.
    int selectCount = 1;
    Edges padding;
    Vector2 cellSize{100, 100};
    Vector2 spacing{5, 5};
    // The cell is as large as the template,
    bool useBaseItemCellSize = false;
    // and in a vertical list it follows the width of the view.
    bool useVerticalReSize = false;

    std::function<void(const ListData&, bool selected)> OnSelectChanged;

    // Slots (ReusableContent.cpp).

    // The slots are copies of this object, whose first IReusableItem counts.
    void SetBaseItem(Ref<SceneObject> baseItem, bool force = false);
    // Destroys the slots. The entries and the selection stay.
    void ClearBaseItem();
    bool IsLoadedObject() const { return static_cast<bool>(_baseItem); }
    // See ReusableScrollRect.
    void SetSlotSetup(SlotSetup setup);
    void SetItemMax(int max);
    // After the view or the settings have changed.
    void Refit();
    // Brings the slots to where the view is.
    void FollowView();

    Axis ScrollAxis() const { return scrollDirection == ScrollDirection::Vertical ? Axis::Vertical : Axis::Horizontal; }
    // From one line to the next.
    float Pitch() const { return Along(cellSize + spacing, ScrollAxis()); }
    // None unless a slot stands at that index now.
    Ref<Rectangle> GetSlot(int slotIndex) const;
    // Those that there are now, in the order in which they stand. To configure them, use SetSlotSetup.
    template <class T = IReusableItem>
    std::vector<Ref<T>> GetSlotObjectList() const {
        std::vector<Ref<T>> items;
        for (const Slot& slot : _slots) {
            if (auto* item = dynamic_cast<T*>(slot.item.Get())) items.emplace_back(item, slot.item.GetLife());
        }
        return items;
    }

    // Entries (ReusableContentData.cpp). An index outside of the list does nothing.

    const std::vector<ListData>& ItemData() const { return _itemData; }
    // Nothing is selected afterwards, and nobody hears of that. The view stays where it is.
    void SetData(std::vector<ListData> data);
    void AddData(int slotIndex, ListData data);
    // The owner hears that it is not selected, whether it was or not.
    void RemoveData(int slotIndex);
    // Shows the entry anew. Of one that is selected the owner hears again.
    void UpdateData(int slotIndex);
    // The selection stays with the indices.
    void SwapObject(int a, int b);
    // The last one that is this very object, or -1.
    int IndexOf(const ListData& data) const;

    // The oldest first.
    std::vector<ListData> GetSelects() const;
    ListData GetLastSelect() const { return _selected.empty() ? ListData() : _itemData[_selected.back()]; }
    int GetSelectCount() const { return static_cast<int>(_selected.size()); }
    void DeselectAll();

    // For lists of InstanceItems that are filled anew, by their serials (ReusableContentItems.cpp).

    // They are shown and told as not selected.
    std::vector<int64_t> BackupLastSelectedItems();
    void RestoreLastSelectedItems(const std::vector<int64_t>& serials);
    // Takes a finger off the card that it holds, and gives it to the card that shows that item afterwards. -1 is none.
    int64_t BackupLongPressTarget();
    void RestoreLongPressTarget(int64_t serial);

private:
    struct Slot {
        Ref<Rectangle> place;
        Ref<IReusableItem> item;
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

    void TakeCellSize();
    void CountSlotsOfLine();
    bool NeedsSlot() const;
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
    // In the order in which they stand, from the first of `_currentLine` on.
    std::vector<Slot> _slots;
    int _currentLine = 0;
    // With Stretchable: how long the lines before that one are.
    float _passed = 0;
    // Slots are bound from the first SetData on.
    bool _hasData = false;
    std::vector<ListData> _itemData;
    // The oldest first.
    std::vector<int> _selected;
    // What a slot raises meanwhile is no news.
    bool _isSettingToggle = false;

    LongPress::Held _heldPress;
    bool _isButtonHeld = false;
};

}
