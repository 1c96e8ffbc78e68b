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
    int64_t GetTotalCartCount(int itemId) const;
    int64_t GetSumStackCountBySelectedItem() const;
    virtual bool CanAddCart(int /*itemId*/, int64_t /*serial*/) const { return false; }
    // So many more of an item that the player has, or so many bundles of a product. What may not enter is ignored.
    virtual void AddItemToCart(const InstanceItem& /*item*/, int /*count*/) {}
    // Fewer, by a change below 0: of that item, or else of the last ones of its kind. If there are not so many, nothing
    // changes.
    void RemoveItemToCart(const InstanceItem& item, int change);
    void RemoveAllToCart();
    // A request has been sent for all that is in it. Once that has been carried out, what was added since stays.
    void KeepSent() { _sent = _lstCartItems; }
    void RemoveSent();
    // How many bundles the entry adds to those of its product before it. A bundle may go on in the next entry.
    int BundlesOf(size_t index) const;

    // What it costs and weighs.

    int64_t GetTotalCartCost() const;
    bool IsEnoughCurrency(eCartType type) const;
    bool UseTax() const { return _parents && _parents->IsUseTax(); }
    // In percent.
    float GetTax() const;
    float GetTotalWeight() const;
    // The bag would be, with what is bought or without what is sold.
    bool IsOverWeight() const;

    // The layout. These do nothing until it has loaded.

    void UpdateCartUI();
    // The count buttons, by the selected item, and how many of it are in the cart.
    void UpdateCalcInfoDesc();
    // How heavy the bag will be.
    void RefreshShopSliderValue();
    void SetCurrencyType(int itemId);
    // The buttons or the toggles, where something is bought.
    void SetShopButtonGroup(bool showButtons);

protected:
    // Empty: there is no such cart.
    virtual std::string GetCardResourcePath(eCartType /*type*/) const { return {}; }
    // The layout has loaded.
    virtual void SubInit() {}
    virtual void UpdateCartTypeObject(eCartType /*type*/) {}
    virtual std::string GetCostTitleName(eCartType /*type*/) const { return {}; }
    // How heavy the bag will be, of what the character can carry.
    virtual std::string GetWeightText(float rate) const;

    ICartUI* Parents() const { return _parents; }
    // How many of an item that the player has are not in the cart yet.
    int64_t CountLeft(const InstanceItem& item) const;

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

    // The buttons for more, fewer and none, which forward to the window.
    void BindCountButtons(eUISoundType resetSound);
    void BindFunc(std::string_view key, int index, eUISoundType clickSound = eUISoundType::buttonClick);

    // So many more of it: its entries are filled up, and further ones follow. None is larger than a stack, and what
    // finds no slot is dropped.
    void AddStacks(BriefItem like, int64_t count);

private:
    void OnLayoutLoaded(SceneObject& layout, int currencyItemId);
    void OnInventorySelectChanged();
    int64_t CostOf(size_t index) const;
    // What the bag gains with all that is in the cart.
    float WeightChange() const;

    void OnClickCartSlot(int index);
    // In place of the one at that index.
    void SetItem(BriefItem entry, int index);
    void RemoveItem(int index);
    // So many of the item that the test describes, from its last entry on.
    template <class Test>
    void TakeOut(Test isMeant, int64_t count);
    // Units that are no bundle any more leave the cart.
    void KeepWholeBundles(const BriefItem& like);
    // To the page of this slot.
    void MoveScroll(int index);
    void ShowSlots(int first = 0, int count = MAX_CART_SLOT);
    // A card is made when its slot is needed first.
    Ref<UICardItemSlot> CardOf(int index);

    ICartUI* _parents = nullptr;
    std::vector<BriefItem> _lstCartItems;
    std::vector<BriefItem> _sent;
    Elements _dicEventObjects;
    std::array<Ref<UICardItemSlot>, MAX_CART_SLOT> _slots;
    Subscription _selection;
};

}
