#pragma once

#include <functional>

#include "client/features/cart/UICartComponent.h"

namespace vanta {

// The cart of a shop's window: bundles of products, with the shop's tax, or items of the bag for sale.
class UICartComponentByNpcShop : public UICartComponent {
public:
    // The player has chosen how heavy the bag may get.
    std::function<void(bool isOn, int step)> toggleEventCallback;

    // So many more bundles of the product may enter.
    int BundlesLeft(const InstanceShopItem& product) const;
    bool CanAddCart(int itemId, int64_t serial) const override;
    // Bundles of a product, as many as its limit allows; or units of an item, as many as there are.
    void AddItemToCart(const InstanceItem& item, int count) override;
    // Takes out what is for sale but has been used up, locked or put on since.
    void FollowBag();
    // Takes out the bundles of the product that exceed its limit since more of it has been bought.
    void FollowLimit(const InstanceShopItem& product);

protected:
    std::string GetCardResourcePath(eCartType /*type*/) const override { return "UI/Shop/Cart.prefab"; }
    void SubInit() override;
    void UpdateCartTypeObject(eCartType type) override;
    std::string GetCostTitleName(eCartType type) const override;
    std::string GetWeightText(float rate) const override;

private:
    static std::string GetTitleName(eCartType type);
    void BuyBundles(const InstanceShopItem& product, int count);
    void SellUnits(const InstanceItem& item, int count);
};

}
