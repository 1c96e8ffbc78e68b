#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "client/features/inventory/InventoryManager.h"
#include "client/ui/cards/ItemDetailRequest.h"
#include "client/ui/cards/UICardItemSlotReusable.h"
#include "client/ui/lists/ReusableScrollRect.h"
#include "engine/base/Event.h"

namespace vanta {

// A grid of the player's items, wherever they are kept. The classes derived from it know which.
class ItemScrollView : public ReusableScrollRect {
public:
    using ItemPtr = InventoryManager::ItemPtr;
    using Items = InventoryManager::Items;

    // An item has been selected or deselected.
    Event<const ItemPtr&, bool> OnSelectItem;
    // A slot shows an item now, or that has changed.
    std::function<void(UICardItemSlot&)> onSlotUpdated;
    // Further restricts what is shown, from the next update on.
    std::function<bool(const InstanceItem&)> customItemFilter;

    // Shows these from now on, and refreshes those that have changed. The selection stays, and so does a finger's long
    // press.
    void UpdateEntries(std::vector<ListData> entries, const Items& changed);
    // Null if that item is not in sight.
    Ref<UICardItemSlot> GetItemSlot(const ItemPtr& item);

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

    // While it is on, two items can be selected, to change places, and a touch uses none.
    void SetSwapping(bool swapping);
    bool IsSwapping() const { return _isSwapping; }

    // The selection. An entry that is no item counts as null.

    ItemPtr GetLastSelected();
    Items GetSelectedItems();
    int GetSelectCount() { return reusableContent().GetSelectCount(); }
    void DeselectAll() { reusableContent().DeselectAll(); }
    void ShowDetailLastSelected();

protected:
    ItemScrollView(int32_t functions, ItemDetailRequest detail) : _functions(functions), _detail(detail) {}

    void OnCreated() override;

private:
    void SetUpSlots();
    // Its card says so.
    void MarkForSwap(const ItemPtr& item, bool marked);

    int32_t _functions;
    std::function<void(const ItemPtr&)> _useFunc;
    std::function<bool(const InstanceItem&)> _checkFunc;
    std::string _useText;
    ItemDetailRequest _detail;
    bool _isSwapping = false;
};

}
