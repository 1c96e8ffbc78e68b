/*
 * Fills a scrolling grid with the bag's items of one kind, in the order of their slots, and uses,
 * swaps or deletes them for the player. SetShowType stores what to show and calls SetItems, which
 * filters the items, turns them into entries and replaces the grid's data; UpdateItemList passes
 * on just the items that changed. Both do nothing while the view is hidden or _customUpdate is
 * set, so OnEnabled builds the list anew. An entry can be an item, an empty slot or a placeholder
 * that stands for an overflowing or locked slot.
 */
#include "client/features/inventory/InventoryScrollView.h"

#include <algorithm>
#include <limits>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/features/tutorial/TutorialContents.h"
#include "client/ui/UIExtension.h"
#include "client/ui/UIManager.h"
#include "client/ui/popups/UIKeyPadPopup.h"

namespace vanta {

REGISTER_KIND(InventoryScrollView);

namespace {

// The slot indices of entries that stand for slots.
constexpr int OVERSLOT_START_INDEX = 200;
// The indices are also the keys of _placeholders, so the two ranges must not meet. Over slots
// begin at 201 and reach 203 at most, well below this.
constexpr int LOCKSLOT_START_INDEX = 300;
// So many slots at most show that the bag overflows.
constexpr int OverSlots = 4;

void ConfirmDelete(const InventoryManager::ItemPtr& item, int count) {
    UIManager::Instance().ShowPopup(PopupYesNoParam{
        .title = "OBRANTIX_IVENTORY_BAG_WARNING",
        .body = Localization::Format("OBRANTIX_IVENTORY_BAG_DECOMPOSITION_WARNING_01", count),
        .yes = "OBRANTIX_IVENTORY_BAG_DELETE",
        .no = "UI_Btn_Cancel",
        // Meanwhile some of them may have gone.
        .onYes =
            [item, count] {
                // The count is taken anew when yes is pressed: if 10 were to go and 4 are left, 4
                // are deleted, and with none left nothing is sent.
                if (item->count > 0) InventoryManager::ItemDelete(item, std::min<int64_t>(item->count, count));
            },
    });
}

}

InventoryScrollView::eShowType InventoryScrollView::GetInventoryType(eItemCategory category) {
    switch (category) {
        using enum eItemCategory;
        case Weapon:
        case Defense:
        case Accessory:
            return eShowType::Equip;
        case Consume:
        case Call:
            return eShowType::Use;
        case Rune:
        case ETC:
            return eShowType::Etc;
        default:
            // A category not listed above belongs to no narrower type, so its items appear when
            // the view shows all.
            return eShowType::All;
    }
}

// With force the list is built again even if nothing differs, as OnEnabled needs. The view goes to
// the top just on a real change, so a forced rebuild does not ask for that.
void InventoryScrollView::SetShowType(eShowType type, bool force, bool showAllSlot, bool isExpandSlot) {
    bool isSame = type == _showType && showAllSlot == _isShowAllSlot && isExpandSlot == _isShowExpandSlot;
    if (isSame && !force) return;
    _showType = type;
    _isShowAllSlot = showAllSlot;
    _isShowExpandSlot = isExpandSlot;
    reusableContent().showAllSlot = type == eShowType::All && showAllSlot;
    SetItems();
    if (!isSame) UIExtension::MoveToTop(this);
}

void InventoryScrollView::SetItems() {
    if (_customUpdate || !_isVisible) return;
    Items items = GetCurrentCategoryItems();
    InventoryManager* bag = InventoryManager::Existing();
    if (bag && _isShowExpandSlot && !ShowsAll()) {
        // In a narrower type, items beyond the bag's slots are left out when expansion slots are
        // shown; the view of all items keeps them.
        std::erase_if(items, [bag](const ItemPtr& item) { return bag->IsInOverBackpack(*item); });
    }
    DeselectAll();
    SetData(GetEntries(items));
}

void InventoryScrollView::UpdateItemList(const Items& items) {
    if (_customUpdate || !_isVisible) return;
    UpdateEntries(GetEntries(GetCurrentCategoryItems()), items);
}

void InventoryScrollView::SortInventory() {
    InventoryManager::Instance().Sort();
    SetItems();
}

void InventoryScrollView::SwapItem(const ItemPtr& a, const ItemPtr& b) {
    // The bag has to accept the swap first. Then the two entries change places in the grid without
    // a rebuild, so the selection is not cleared here.
    if (!a || !b || !InventoryManager::Instance().SwapPosition(a->serial, b->serial)) return;
    reusableContent().SwapObject(reusableContent().IndexOf(a), reusableContent().IndexOf(b));
}

void InventoryScrollView::SetGridPositionForTutorial(const std::function<bool(const InstanceItem&)>& checker) {
    const std::vector<ListData>& entries = GetDataList();
    // Entries of empty slots hold no item and must be skipped before the checker reads one.
    auto fits = [&](const ListData& entry) { return entry && checker(*entry.Get<InstanceItem>()); };
    auto found = std::ranges::find_if(entries, fits);
    if (found == entries.end()) return;
    // Turns the entry's index into its row: index 13 with 5 in a row gives row 2, counted from 0.
    // The lower bound of 1 prevents a division by zero.
    MoveToScroll(static_cast<int>(found - entries.begin()) / std::max(1, reusableContent().constraintCount));
}

void InventoryScrollView::UseSelectedItem() {
    if (ItemPtr item = GetLastSelected()) InventoryManager::Instance().UseItem(item, false);
}

void InventoryScrollView::SelectItemDelete() {
    ItemPtr item = GetLastSelected();
    if (!item || !TutorialContents::CheckCompleted()) return;
    if (item->isLocked) return UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_Lock_ItemDelete");
    // A single item needs no keypad. For more, the number is asked first and confirmed afterwards.
    if (item->count == 1) return ConfirmDelete(item, 1);
    UIKeyPadPopup::ShowPad({
        .maxNumber = static_cast<int>(std::min<int64_t>(item->count, std::numeric_limits<int>::max())),
        .fn = [item](int count) { ConfirmDelete(item, count); },
        .allowZero = false,
        // Or the player could select another item meanwhile, and discard this one.
        .isBackBlock = true,
    });
}

void InventoryScrollView::OnEnabled() {
    ItemScrollView::OnEnabled();
    // Has to be set before SetShowType, as SetItems returns at once while the view is not visible.
    _isVisible = true;
    SetShowType(_showType, true, _isShowAllSlot, _isShowExpandSlot);
}

void InventoryScrollView::OnDisabled() {
    _isVisible = false;
    ItemScrollView::OnDisabled();
}

// The custom filter comes first and holds in the view of all items too.
bool InventoryScrollView::Belongs(const InstanceItem& item) const {
    if (customItemFilter && !customItemFilter(item)) return false;
    return ShowsAll() || GetInventoryType(item) == _showType;
}

InventoryScrollView::Items InventoryScrollView::GetCurrentCategoryItems() const {
    InventoryManager* bag = InventoryManager::Existing();
    if (!bag) return {};
    Items items = bag->GetItems([this](const InstanceItem& item) { return Belongs(item); });
    // Items with the same slotIndex keep the order in which the bag gave them.
    std::ranges::stable_sort(items, {}, [](const ItemPtr& item) { return item->slotIndex; });
    return items;
}

std::vector<ListData> InventoryScrollView::GetEntries(const Items& items) {
    std::vector<ListData> entries(items.begin(), items.end());
    InventoryManager* bag = InventoryManager::Existing();
    if (bag && _isShowExpandSlot) AddSlotsWithoutItems(*bag, entries);
    // Else the view would be filled up with slots that the bag does not have.
    reusableContent().itemCountMax = static_cast<int>(entries.size());
    return entries;
}

// Runs after the items are in place. With 50 slots and 30 items, 20 empty entries follow.
void InventoryScrollView::AddSlotsWithoutItems(const InventoryManager& bag, std::vector<ListData>& entries) {
    size_t slots = std::max(0, bag.SlotMax());
    if (entries.size() < slots) entries.resize(slots);
    if (entries.size() > slots && !bag.OverBackpack().empty()) {
        // Fills the overflow up to OverSlots: with 50 slots and 52 entries, two placeholders are
        // added to make 54. With 54 or more, none are.
        for (int n = 1; entries.size() < slots + OverSlots; ++n) {
            entries.emplace_back(GetPlaceholder("OverSlotClearItemId", OVERSLOT_START_INDEX + n));
        }
    }
    // While the bag can still grow to the configured limit, one locked slot stands at the very
    // end, behind any over slots.
    if (bag.SlotMax() < DataManager::Get<LoaderConstantConfig>().Expect("InventorySlotCount").Value2) {
        entries.emplace_back(GetPlaceholder("LockSlotClearItemId", LOCKSLOT_START_INDEX));
    }
}

// Made once for each slot index and then reused, so a rebuilt list shows the same object again.
InventoryScrollView::ItemPtr InventoryScrollView::GetPlaceholder(std::string_view itemConstant, int slotIndex) {
    if (ItemPtr* known = _placeholders.Find(slotIndex)) return *known;
    int itemId = DataManager::Get<LoaderConstantConfig>().Expect(itemConstant).Value1;
    auto placeholder = std::make_shared<InstanceItem>(itemId, 1);
    // The lock keeps a touch from doing anything with it: UseItem and SelectItemDelete both turn
    // locked items away.
    placeholder->isLocked = true;
    placeholder->slotIndex = slotIndex;
    return _placeholders.Add(slotIndex, placeholder);
}

}
