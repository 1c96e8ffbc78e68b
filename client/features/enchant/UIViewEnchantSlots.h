#pragma once

#include <memory>

#include "client/features/inventory/InventoryManager.h"
#include "client/ui/UIView.h"
#include "client/ui/cards/UICardItemSlot.h"

namespace vanta {

class UIWindowEnchant;

// The two slots of the enchant window, with what is said of their items: the cost, a hint or a warning, and whether a
// scroll is to be used up to the level that is still safe.
class UIViewEnchantSlots : public UIView {
public:
    using ItemPtr = InventoryManager::ItemPtr;
    using Items = InventoryManager::Items;

    // The bag's own record. Null while the slot is empty.
    const ItemPtr& EquipmentItem() const { return _equipmentSlot->Item(); }
    const ItemPtr& MaterialItem() const { return _materialSlot->Item(); }
    // What would come of it, or has come of it; null if nothing can be done.
    const ItemPtr& ResultItem() const { return _resultItem; }
    void SetResultItem(ItemPtr item) { _resultItem = std::move(item); }

    // What either slot takes.
    static bool IsTarget(const InstanceItem& item) { return item.IsEquipment() && !item.IsBrokenItem(); }
    static bool IsMaterial(const InstanceItem& item) {
        return (item.IsEnchantScroll() || item.IsAttachOptionMaterial()) && !item.IsBrokenItem();
    }
    // The item takes this scroll or material.
    static bool GoTogether(const InstanceItem& equipment, const InstanceItem& material);

    // Into the slot that it belongs to, which also selects the mode. What lies in the other one leaves if the two do
    // not go together. With `invenTabChange` the list turns to what goes there.
    void SetItem(const ItemPtr& item, bool invenTabChange);
    // What lies here follows the bag, where these have changed.
    void UpdateItems(const Items& items);
    // Null empties the slot.
    void SetEquipmentSlot(const ItemPtr& item);
    void SetMaterialSlot(const ItemPtr& item);
    // Of either item, or of the mode.
    void ShowChange();

    void UiRefresh_AutoSafetyEnchantToggles();
    void UiLock_AutoSafetyEnchantToggles();
    bool IsOnSafeMaxMinusOne() const { return _safeMaxMinusOne->IsOn(); }
    bool IsOnSafeMax() const { return _safeMax->IsOn(); }

    // The light around the slots while an attempt runs.
    void ShowTryEffect(bool shown);
    // It is at its end.
    bool IsTryEffectOver() const;

protected:
    void OnInitalize() override;
    void OnRefresh(bool refreshBody) override;
    void OnDispose() override;

private:
    UIWindowEnchant& Window() const;
    bool DoSlotsMatch() const;
    void CalculateResultItem();
    void UiRefresh_WarningDescription();
    void OnClickSlot(bool isEquipment);
    void PlaySlotSounds(const ItemPtr& prev, const ItemPtr& next, const ItemPtr& other, int sound);
    // The level that an attempt with this scroll would lead to.
    int GetResultLevel(const InstanceItem& equipment, const InstanceItem& scroll) const;
    void ShowToggle(const Ref<Toggle>& toggle, std::string_view label, int level, bool usable);
    void ShowCost();
    void ShowMaterial();
    void ShowTitle();
    void ShowHint();
    void ShowEffects();

    Ref<UICardItemSlot> _equipmentSlot;
    Ref<UICardItemSlot> _materialSlot;
    Ref<Toggle> _safeMaxMinusOne;
    Ref<Toggle> _safeMax;
    ItemPtr _resultItem;
};

}
