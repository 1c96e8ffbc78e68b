#pragma once

#include <cstdint>

#include "client/features/enchant/EnchantScrollView.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/ui/UIView.h"

namespace vanta {

class UIWindowEnchant;

// The bag's items that can be enchanted or get options, and what that takes. Those that go with the items in the slots
// come first, and the others are dimmed.
class UIViewEnchantInventory : public UIView {
public:
    using ItemPtr = InventoryManager::ItemPtr;
    using Items = InventoryManager::Items;
    enum class eMenuTab { All, Equip, Material };

    void SetMenuTab(eMenuTab tab);
    // These have changed in the bag. The selection stays.
    void UpdateItemList(const Items& items);
    // The first card in sight of an item of the same kind, or null.
    Ref<UICardItemSlot> GetItemSlot(const InstanceItem& target);

protected:
    void OnInitalize() override;
    void OnRefresh(bool refreshBody) override;

private:
    UIWindowEnchant& Window() const;
    bool Belongs(const InstanceItem& item) const;
    // Those of the tab, the most fitting first.
    Items GetInventory() const;
    void RefreshInventory(const Items& changed);
    void UpdateInventoryCount();

    void UpdateDimedItem(UICardItemSlot& card) const;
    bool CheckCanUseItem(const InstanceItem& item) const;
    // It goes with what lies in the slots.
    bool IsFitting(const InstanceItem& item) const;
    void OnClickSlot(const ItemPtr& item);

    eMenuTab _tab = eMenuTab::All;
    Ref<EnchantScrollView> _list;
};

}
