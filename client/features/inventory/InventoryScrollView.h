#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "client/features/inventory/InventoryManager.h"
#include "client/ui/cards/UICardItemSlotReusable.h"
#include "client/ui/lists/ReusableScrollRect.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

// The grid of the bag's items, in the order of their slots, for the bag and every window that lets the player choose
// from it. Empty slots follow, and then those that overflow and the one that can be bought.
//
//     scroll_bag InventoryScrollView use=UI/List.frame baseItem=card
//       card use=UI/Inventory/UICardItemSlotShop.prefab active=false
//
// Its owner calls UpdateItemList when the bag changes.
class InventoryScrollView : public ReusableScrollRect {
public:
    using ItemPtr = InventoryManager::ItemPtr;
    using Items = InventoryManager::Items;
    enum class eShowType { None, All, Equip, Use, Etc };

    // An item has been selected or deselected.
    Event<const ItemPtr&, bool> OnSelectItem;
    // Further restricts what is shown, from the next SetItems on.
    std::function<bool(const InstanceItem&)> customItemFilter;

    // The tab that an item belongs to; `All` if to none of them.
    static eShowType GetInventoryType(eItemCategory category);
    static eShowType GetInventoryType(const InstanceItem& item) {
        return GetInventoryType(CellOf(item.itemData(), &ItemData::ItemCategory));
    }

    // Entries.

    // With `showAllSlot` the tab `All` is as long as its item limit. `isExpandSlot` adds the slots without items.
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

    // Null if that item is not in sight.
    Ref<UICardItemSlot> GetItemSlot(const ItemPtr& item);
    // Scrolls to the first item that fits.
    void SetGridPositionForTutorial(const std::function<bool(const InstanceItem&)>& checker);

    // How all slots look and react.

    // In place of the bag's use action, the class and level check, and the text on the selected slot.
    void SetCustomUseFunction(std::function<void(const ItemPtr&)> useFunc,
                              std::function<bool(const InstanceItem&)> checkFunc, std::string overrideName);
    void ReleaseUseFunction() { SetCustomUseFunction(nullptr, nullptr, {}); }
    // By the flags of UICardItemSlot.
    void ItemFunctions(int32_t options, bool enable, bool updateImmediately = false);
    // Of the detail popup that a long press opens.
    void SetItemTooltipPosType(ItemDetailRequest::PosType type);
    void SetDetailPopupDisabledButton(bool disabled);

    // The selection. An entry that is no item counts as null.

    ItemPtr GetLastSelected();
    Items GetSelectedItems();
    int GetSelectCount() { return reusableContent().GetSelectCount(); }
    void DeselectAll() { reusableContent().DeselectAll(); }
    void ShowDetailLastSelected();
    void UseSelectedItem();
    // Asks the player how many, and whether it is meant.
    void SelectItemDelete();

protected:
    void OnCreated() override;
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
    void SetUpSlots();

    eShowType _showType = eShowType::All;
    bool _isShowAllSlot = true;
    bool _isShowExpandSlot = true;
    bool _customUpdate = false;
    bool _isVisible = false;
    // By their slot indices.
    OrderedMap<int, ItemPtr> _placeholders;

    int32_t _functions = UICardItemSlot::INVEN_SLOT_ITEM;
    std::function<void(const ItemPtr&)> _useFunc;
    std::function<bool(const InstanceItem&)> _checkFunc;
    std::string _useText;
    ItemDetailRequest _detail{.posType = ItemDetailRequest::PosType::RightNext};
};

}
