#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "client/features/cart/BriefItem.h"
#include "client/features/cart/ICartUI.h"
#include "client/features/inventory/InventoryScrollView.h"
#include "client/ui/UIBaseFunction.h"
#include "client/ui/cards/UICardItemSlot.h"
#include "engine/base/Event.h"
#include "engine/content/Elements.h"
#include "engine/object/Ref.h"
#include "engine/ui/PageSnap.h"

namespace vanta {

// The cart of a window that moves several items at once: a member of the window, which implements ICartUI. It loads its
// layout into an element of the window and shows its entries there, five to a page. What may enter, and at which price,
// is up to the classes derived from it.
//
//     _cart.Init(*this, Element("obj_cart"), GoldItemId);
//     _cart.InitInventory(_bag);
//
// The window calls Release and ClearPool when it is hidden.
class UICartComponent : public Tracked {
public:
    static constexpr int MAX_CART_SLOT = 20;
    static constexpr int SLOTS_PER_PAGE = 5;
    static constexpr int32_t CART_ITEM_SLOT_ATTR = UICardItemSlot::StackText | UICardItemSlot::GradeBackground |
                                                   UICardItemSlot::Locked | UICardItemSlot::EnchantLevel |
                                                   UICardItemSlot::AttachedOption | UICardItemSlot::Broken |
                                                   UICardItemSlot::ApprisalIcon;
    // The button that empties the cart, for ICartUI::OnCallback_ClickFunc.
    static constexpr int FuncReset = 2;

    // One of the layout's toggles has changed.
    std::function<void(bool, int)> toggleEventCallback;

    // Set-up. The price is shown with the icon of `currencyItemId`. Only the first call has an effect.
    void Init(ICartUI& host, Ref<SceneObject> anchor, int currencyItemId);
    // The count buttons follow the selection in this grid, until Release.
    void InitInventory(Ref<InventoryScrollView> inventory);
    void Release();
    // Empties it, and gives its cards back.
    void ClearPool();

    // The entries, in the order of their slots.

    const std::vector<BriefItem>& LstCartItems() const { return _lstCartItems; }
    bool InCart(int64_t serial) const;
    int GetTotalCartCount(int itemId) const;
    int GetSumStackCountBySelectedItem() const;
    virtual bool CanAddCart(int /*itemId*/, int64_t /*serial*/) const { return false; }
    // So many more of an item that the player has or is offered. What may not enter is ignored.
    virtual void AddItemToCart(const InstanceItem& /*item*/, int /*count*/) {}
    // Fewer, by a change below 0: of that item, or else of the last one of its kind. Below 0 nothing changes.
    virtual void RemoveItemToCart(const InstanceItem& item, int change);
    void RemoveAllToCart();

    // What it costs and weighs.

    int64_t GetTotalCartCost() const;
    virtual bool IsEnoughCurrency(eCartType type) const;
    bool UseTax() const { return _parents && _parents->IsUseTax(); }
    // In percent.
    float GetTax() const;
    float GetTotalWeight() const;
    // The bag would be, with what is bought or without what is sold.
    bool IsOverWeight() const;

    // The layout. These do nothing until it has loaded.

    virtual void UpdateCartUI();
    // The count buttons, by the selected item.
    virtual void UpdateCalcInfoDesc();
    void SetCurrencyType(int itemId);
    // The buttons or the toggles, where something is bought.
    void SetShopButtonGroup(bool showButtons);

protected:
    // Empty: there is no such cart.
    virtual std::string GetCardResourcePath(eCartType /*type*/) const { return {}; }
    // The layout has loaded.
    virtual void SubInit() {}
    virtual void UpdateCartTypeObject(eCartType /*type*/) {}
    virtual std::string GetTitleName(eCartType /*type*/) const { return {}; }
    virtual std::string GetCostTitleName(eCartType /*type*/) const { return {}; }
    // A touch takes the entry out of the cart.
    virtual void OnClickCartSlot(int index);

    ICartUI* Parents() const { return _parents; }

    // An element of the layout, or null.
    Ref<SceneObject> GetUIEventObjectRef(std::string_view key) const { return _dicEventObjects.Find(key); }
    template <class T>
    Ref<T> GetUIEventObjectRef(std::string_view key) const {
        Ref<SceneObject> element = GetUIEventObjectRef(key);
        return element ? element->Get<T>() : nullptr;
    }
    void SetButtonClickHandlerRef(std::string_view key, std::function<void()> onClick,
                                  eUISoundType clickSound = eUISoundType::buttonClick, int customSoundId = 0);
    void SetToggleEventHandlerRef(std::string_view key, std::function<void(bool)> onValueChange);

    // These forward to the window.
    void OnClickIncCount(int count) { _parents->OnCallback_ClickIncCount(count); }
    void OnClickShowPad() { _parents->OnCallback_ClickShowPad(); }
    void OnClickFunc(int index) { _parents->OnCallback_ClickFunc(index); }
    void OnChangedToggleFunc(bool isOn, int index);

    // So many more of it: its entries are filled up, and further ones follow. None is larger than a stack, or breaks a
    // packet.
    void AddStacks(BriefItem like, int count);
    // Beyond the last slot an entry is dropped.
    void AddItem(BriefItem entry);
    // In place of the one at that index.
    void SetItem(BriefItem entry, int index);
    void RemoveItem(int index);
    // To the page of this slot.
    void MoveScroll(int index);

private:
    void OnLayoutLoaded(SceneObject& layout, int currencyItemId);
    void OnInventorySelectChanged();
    int64_t CostOf(const BriefItem& entry) const;
    void ShowSlots(int first = 0, int count = MAX_CART_SLOT);
    // A card is made when its slot is needed first.
    Ref<UICardItemSlot> CardOf(int index);

    ICartUI* _parents = nullptr;
    std::vector<BriefItem> _lstCartItems;
    Elements _dicEventObjects;
    std::array<Ref<UICardItemSlot>, MAX_CART_SLOT> _slots;
    Subscription _selection;
};

}
