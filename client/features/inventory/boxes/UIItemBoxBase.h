#pragma once

#include <cstdint>
#include <string_view>

#include "client/features/inventory/InventoryManager.h"
#include "client/ui/UIBase.h"

namespace vanta {

class ReusableScrollRect;
class UICardItemSlot;

// What the popups about boxes share: a button that goes on, one that closes, and a grid of items from which the player
// picks one.
class UIItemBoxBase : public UIBase {
public:
    using ItemPtr = InventoryManager::ItemPtr;
    using Items = InventoryManager::Items;

    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

protected:
    void Init() override;
    // By the main button.
    virtual void OnItemSelectConfirmed() = 0;
    // An item of the grid has been touched.
    virtual void OnClickSlot(const ItemPtr& item) { Pick(item); }

    // The icon gets these functions of UICardItemSlot, and its details stand at the right side.
    static void SetUpSlot(UICardItemSlot& slot, int32_t functions, bool hasDetailButtons);
    // For Init: the grid's list, and what its icons do.
    void SetUpItems(std::string_view listKey, int32_t functions, bool hasDetailButtons);
    // The grid is as large as its items need, up to two lines; more of them scroll. None is picked.
    void ShowItems(const Items& items);
    // Marks it in place of the one before. False if that changes nothing.
    bool Pick(const ItemPtr& item);
    const ItemPtr& Picked() const { return _picked; }

private:
    Ref<ReusableScrollRect> _list;
    ItemPtr _picked;
};

}
