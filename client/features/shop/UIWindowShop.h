#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "client/features/inventory/InventoryScrollView.h"
#include "client/features/shop/UICartComponentByNpcShop.h"
#include "client/platform/options/FeatureOptions.h"
#include "client/ui/UIBase.h"
#include "client/ui/UITopStateBar.h"
#include "client/ui/lists/ReusableScrollRect.h"

namespace vanta {

// The shop of an NPC. In one that sells, the player picks products and buys bundles of them; in one that buys, the
// player sells items of the bag. Its auto-buy list or auto-sell list fills the cart with one touch.
class UIWindowShop : public UIBase, public ITopBar, public ICartUI {
public:
    using ItemPtr = InventoryManager::ItemPtr;
    using ProductPtr = std::shared_ptr<InstanceShopItem>;

    // Of the bag: it has a price, and neither the player nor an equipment set keeps it.
    static bool IsSellable(const InstanceItem& item);

    eUIDrawType GetDrawType() const override { return eUIDrawType::Screen; }
    void SetTopBar() override;
    void OnClose() override { Close(); }

    // Shows a shop. Nothing happens for one without a row.
    void SetData(int shopId, eShopMenuType tab);
    // Empties the cart.
    void ResetUI();
    // The bag has changed in these.
    void UpdateItemList(const InventoryManager::Items& items);

    // The cart (UIWindowShopCart.cpp).

    // A second touch on a product that is picked adds a bundle of it. 0 picks none.
    void OnSelectCard(int itemId);

    bool IsUseTax() const override;
    // Of the shop's currency.
    int64_t GetHasCurrency() const override { return InventoryManager::Instance().GetBalance(_shopCurrencyItemId); }
    eCartType CartType() const override { return IsSale() ? eCartType::NpcShopSell : eCartType::NpcShopBuy; }
    int GetSelectedItemId() override;
    ProductPtr GetSourceItem(int itemId) const override;
    void OnCallback_ClickIncCount(int count) override;
    void OnCallback_ClickShowPad() override;
    void OnCallback_ClickFunc(int index) override;
    void OnClickCartSlot(int /*slot*/) override {}
    void UpdateAddCartItem(int itemId, int64_t serial) override;

protected:
    void Init() override;
    void OnShow() override;
    void OnHide() override;

private:
    using Products = std::vector<ProductPtr>;

    int ShopId() const { return CellOf(_shop, &ShopData::Id); }
    bool IsSale() const { return CellOf(_shop, &ShopData::ShopType) == eShopType::Sell; }
    // The automatic list is shown, in place of the shop.
    bool IsEditing() const { return GetSceneObject("obj_auto")->IsActiveSelf(); }

    void ShowPortrait();
    void SetUpBag();
    void ToggleCategory(eShopMenuType tab);
    // Those that the player's class can use, with how many have been bought, and how many the automatic list has.
    Products GetProducts() const;
    void ShowProducts();
    void RefreshCard(const ProductPtr& item);
    void RefreshCards();
    void UpdateShopItemList();
    // What the bag has no more leaves the cart. What is being sold does so with the reply.
    void FollowBag();
    void UpdateUI();
    void UpdateInfoState();
    void ShowMoney();

    // The cart (UIWindowShopCart.cpp).

    void OnChangedCartToggle(bool isOn, int step);
    // What the player has picked, or null.
    std::shared_ptr<InstanceItem> GetPicked() const;
    void OnUseBagItem(const ItemPtr& item);
    // A message says why not.
    bool CanSell(const InstanceItem& item) const;
    int MostOf(const InstanceItem& item) const;
    void FillUpTo(int step);
    void ShowWeightMessage() const;
    void OnExecute();
    void Buy();
    void AskForCurrency() const;
    void Sell();

    // The auto-buy list, or the auto-sell list (UIWindowShopAuto.cpp).

    // So many of each product, for all characters that play on this device.
    NpcShopSaveOptions::Counts GetSavedAutoItems() const;
    // Those that the player's class can use.
    NpcShopSaveOptions::Counts GetAutoItems() const;
    void OnOpenAutoPopup();
    void SetAutoData();
    void SaveAutoCards();
    void OnClickAddAuto();
    void AddAutoBuys();
    void AddAutoSales();

    // Null until SetData.
    Row<ShopData> _shop;
    int _shopCurrencyItemId = 0;
    eShopMenuType _currentTab = eShopMenuType::All;
    Products _shopItems;
    Ref<ReusableScrollRect> _list;
    int _pickedItemId = 0;

    UICartComponentByNpcShop _cart;
    Ref<InventoryScrollView> _inven;

    Products _autoItems;
    Ref<ReusableScrollRect> _autoList;
};

}
