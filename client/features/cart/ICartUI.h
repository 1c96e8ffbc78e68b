#pragma once

#include <cstdint>
#include <memory>

#include "client/core/CurrencyHelper.h"
#include "client/features/cart/BriefItem.h"
#include "client/protocol/enums/Inventory.h"
#include "client/ui/widgets/AmountPicker.h"

namespace vanta {

// A window with a cart. It holds what the player chooses from, and decides what the cart's buttons do.
class ICartUI {
public:
    // A count that stands for all there are, or for no limit.
    static constexpr int AsManyAsPossible = AmountPicker::AsManyAsPossible;

    virtual bool IsUseTax() const { return false; }
    virtual eCartType CartType() const = 0;
    // What the player can pay with.
    virtual int64_t GetHasCurrency() const { return CurrencyHelper::Currency().Gold; }
    // Of the item that the player has selected, or 0.
    virtual int GetSelectedItemId() = 0;
    // The shop's product of that item; null where nothing is bought.
    virtual std::shared_ptr<InstanceShopItem> GetSourceItem(int /*itemId*/) const { return {}; }

    // So many more of the selected item, or fewer below 0, or AsManyAsPossible.
    virtual void OnCallback_ClickIncCount(int count) = 0;
    virtual void OnCallback_ClickShowPad() = 0;
    // Another button of the cart: see UICartComponent::FuncReset.
    virtual void OnCallback_ClickFunc(int index) = 0;
    // The entry in that slot has been taken out of the cart.
    virtual void OnClickCartSlot(int slot) = 0;
    // An entry of that item has been added, changed or removed.
    virtual void UpdateAddCartItem(int itemId, int64_t serial) = 0;

protected:
    ~ICartUI() = default;
};

}
