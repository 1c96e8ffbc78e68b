#pragma once

#include <cstdint>

#include "client/data/Row.h"
#include "client/data/records/Shop.h"
#include "client/protocol/enums/Inventory.h"

namespace vanta {

// A window with a cart. It holds what the player chooses from, and decides what the cart's buttons do.
class ICartUI {
public:
    virtual bool IsUseTax() const { return false; }
    virtual eCartType CartType() const = 0;
    // Of the item that the player has selected, or 0.
    virtual int GetSelectedItemId() = 0;
    // The shop's offer of an item; null where nothing is bought.
    virtual Row<ShopItemData> GetSourceItem(int /*itemId*/) { return {}; }

    // So many more of the selected item, or fewer below 0. INT32_MAX is all of them.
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
