#pragma once

#include <cstdint>
#include <functional>
#include <string_view>
#include <vector>

#include "client/features/inventory/InventoryManager.h"
#include "client/features/inventory/ItemScrollView.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

// The grid of the bag's items, in the order of their slots, for the bag and every window that lets the player choose
// from it. Empty slots follow, and then those that overflow and the one that can be bought.
//
//     scroll_bag InventoryScrollView use=UI/List.frame baseItem=card
//       card use=UI/Inventory/UICardItemSlotShop.prefab active=false
//
// Its owner calls UpdateItemList when the bag changes.
class InventoryScrollView : public ItemScrollView {
public:
    enum class eShowType { None, All, Equip, Use, Etc };

    InventoryScrollView()
        : ItemScrollView(UICardItemSlot::INVEN_SLOT_ITEM, {.posType = ItemDetailRequest::PosType::RightNext}) {}

    // The tab that an item belongs to; `All` if to none of them.
    static eShowType GetInventoryType(eItemCategory category);
    static eShowType GetInventoryType(const InstanceItem& item) {
        return GetInventoryType(CellOf(item.itemData(), &ItemData::ItemCategory));
    }

    // Entries.

    // With `showAllSlot` the tab `All` is as long as its item limit. `isExpandSlot` adds the slots without items.
    // Another tab begins at its top.
    void SetShowType(eShowType type, bool force = false, bool showAllSlot = true, bool isExpandSlot = true);
    eShowType GetCurrentShowType() const { return _showType; }
    // Takes all from the bag anew, and clears the selection. While it is hidden this waits until it is shown.
    void SetItems();
    // The owner fills the list.
    void SetCustomItemUpdate(bool enable) { _customUpdate = enable; }
    // These have changed, or are gone with a count of 0. The selection stays, and so does a finger's long press.
    void UpdateItemList(const Items& items);
    void SortInventory();
    void SwapItem(const ItemPtr& a, const ItemPtr& b);

    // Scrolls to the first item that fits.
    void SetGridPositionForTutorial(const std::function<bool(const InstanceItem&)>& checker);

    void UseSelectedItem();
    // Asks the player how many, and whether it is meant.
    void SelectItemDelete();

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    bool ShowsAll() const { return _showType == eShowType::None || _showType == eShowType::All; }
    bool Belongs(const InstanceItem& item) const;
    // Those of the bag that belong here, by their slots.
    Items GetCurrentCategoryItems() const;
    // The items, and what follows them.
    std::vector<ListData> GetEntries(const Items& items);
    void AddSlotsWithoutItems(const InventoryManager& bag, std::vector<ListData>& entries);
    ItemPtr GetPlaceholder(std::string_view itemConstant, int slotIndex);

    eShowType _showType = eShowType::All;
    bool _isShowAllSlot = true;
    bool _isShowExpandSlot = true;
    bool _customUpdate = false;
    bool _isVisible = false;
    // By their slot indices.
    OrderedMap<int, ItemPtr> _placeholders;
};

}
