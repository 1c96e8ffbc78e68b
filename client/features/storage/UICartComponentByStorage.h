#pragma once

#include "client/features/cart/UICartComponent.h"

namespace vanta {

// The cart of the warehouse's window: what the player stores, or takes out for a fee on each entry.
class UICartComponentByStorage : public UICartComponent {
public:
    bool CanAddCart(int itemId, int64_t serial) const override;
    // A count above a stack becomes several entries.
    void AddItemToCart(const InstanceItem& item, int count) override;

protected:
    std::string GetCardResourcePath(eCartType /*type*/) const override { return "UI/Storage/UICart.prefab"; }
    void SubInit() override { BindCountButtons(eUISoundType::buttonClick); }
    std::string GetCostTitleName(eCartType type) const override;

private:
    bool IsTakingOut() const { return Parents()->CartType() == eCartType::StorageGet; }
    // Where the cart is filled from; null if it has gone from there.
    InventoryManager::ItemPtr GetSource(int64_t serial) const;
};

}
