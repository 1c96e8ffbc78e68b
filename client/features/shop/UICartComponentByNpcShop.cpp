/*
 * Decides how much may enter the cart of a shop and takes out what may no longer stay. Purchases
 * are counted in bundles by the callers but stored in units, while sales are in units throughout.
 * Additions pass through CanAddCart, are cut to what is left, and are then reported to the window,
 * which updates its marks. FollowBag and FollowLimit do the reverse after the bag or the bought
 * counts have changed.
 */
#include "client/features/shop/UICartComponentByNpcShop.h"

#include <algorithm>

#include "client/core/text/Localization.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/shop/ShopWeight.h"
#include "client/features/shop/UIWindowShop.h"
#include "client/platform/options/VantaOptions.h"

namespace vanta {

int UICartComponentByNpcShop::BundlesLeft(const InstanceShopItem& product) const {
    // The cart holds units, so they are divided back into bundles: 30 units in the cart at a
    // bundle size of 10 make 3 bundles that count against the limit.
    return product.CanBuyCount(GetTotalCartCount(product.itemId) / product.BundleSize());
}

bool UICartComponentByNpcShop::CanAddCart(int itemId, int64_t serial) const {
    // A purchase is judged by the item id alone, a sale by the serial alone; the other argument is
    // not looked at.
    if (Parents()->CartType() == eCartType::NpcShopBuy) {
        std::shared_ptr<InstanceShopItem> product = Parents()->GetSourceItem(itemId);
        return product && BundlesLeft(*product) > 0;
    }
    InventoryManager::ItemPtr item = InventoryManager::Instance().GetItem(serial);
    return item && !item->IsEquipedSetItem() && CountLeft(*item) > 0;
}

void UICartComponentByNpcShop::AddItemToCart(const InstanceItem& item, int count) {
    int itemId = item.itemId;
    int64_t serial = item.serial;
    if (itemId == 0 || !CanAddCart(itemId, serial)) return;
    // Both lookups are dereferenced unchecked because CanAddCart has just found the product or the
    // item. Keep that test in front.
    Parents()->CartType() == eCartType::NpcShopBuy ? BuyBundles(*Parents()->GetSourceItem(itemId), count)
                                                   : SellUnits(*InventoryManager::Instance().GetItem(serial), count);
    Parents()->UpdateAddCartItem(itemId, serial);
}

void UICartComponentByNpcShop::BuyBundles(const InstanceShopItem& product, int count) {
    int size = product.BundleSize();
    // A request above the limit is cut, not refused: 5 bundles wanted with 3 left and a bundle
    // size of 10 put 30 units into the cart.
    int64_t bundles = std::min(count, BundlesLeft(product));
    AddStacks(BriefItem(product.shopData->Id, product.itemId, 0, product.shopData->CurrencyCount, size),
              bundles * size);
}

void UICartComponentByNpcShop::SellUnits(const InstanceItem& item, int count) {
    AddStacks(BriefItem(item, 0, CellOf(item.itemData(), &ItemData::ItemSell)),
              std::min<int64_t>(count, CountLeft(item)));
}

void UICartComponentByNpcShop::FollowBag() {
    // Walks over a copy, since RemoveItemToCart changes the list of entries during the loop.
    for (const BriefItem& entry : std::vector(LstCartItems())) {
        InventoryManager::ItemPtr item = InventoryManager::Instance().GetItem(entry.serial);
        InstanceShopItem source(entry);
        // An item that is gone or may not be sold any more counts as 0, so its whole entry becomes
        // excess.
        source.count = item && UIWindowShop::IsSellable(*item) ? item->count : 0;
        // A negative result is the excess, bounded by the entry's own count: if CountLeft gives -6
        // for an entry of 4, only -4 is passed on. CountLeft is asked again for each entry, so
        // further entries of the same serial give up the rest.
        int64_t left = std::max<int64_t>(CountLeft(source), -entry.count);
        if (left < 0) RemoveItemToCart(source, static_cast<int>(left));
    }
}

void UICartComponentByNpcShop::FollowLimit(const InstanceShopItem& product) {
    int64_t inCart = GetTotalCartCount(product.itemId) / product.BundleSize();
    // CanBuyCount(0) is the limit as if the cart were empty. With 5 bundles in the cart and 3
    // still allowed, the excess is 2 and -2 is passed on; the removal is in bundles here, as in
    // the window's count buttons.
    int64_t excess = inCart - product.CanBuyCount(0);
    if (excess > 0) RemoveItemToCart(product, static_cast<int>(-excess));
}

void UICartComponentByNpcShop::SubInit() {
    BindCountButtons(eUISoundType::closeBtnClick);
    for (int step : {0, 1}) {
        std::string percent = Format("{0}%", ShopWeight::Step(step));
        UIBaseFunction::SetText(GetUIEventObjectRef<Label>(Format("lbl_btnWeight{0}", step + 1)), percent);
        UIBaseFunction::SetText(GetUIEventObjectRef<Label>(Format("lbl_tglWeight{0}", step + 1)), percent);
        BindFunc(Format("btn_Func{0}", step + 1), step);
        std::string toggleKey = Format("tgl_Func{0}", step + 1);
        Ref<Toggle> toggle = GetUIEventObjectRef<Toggle>(toggleKey);
        // A saved index above 1 falls back to the last step. The toggle is set silently and before
        // its handler is attached, so restoring the choice does not save it again.
        if (toggle && step == std::min(VantaOptions::npcShop.LimitWeightIndex, 1)) toggle->SetOnSilently(true);
        SetToggleEventHandlerRef(toggleKey, [this, step](bool isOn) {
            if (toggleEventCallback) toggleEventCallback(isOn, step);
        });
    }
    eCartType type = Parents()->CartType();
    bool isSale = type == eCartType::NpcShopSell;
    UIBaseFunction::SetText(GetUIEventObjectRef<Label>("lbl_carttitle"), Localization::Get(GetTitleName(type)));
    UIBaseFunction::SetActive(GetUIEventObjectRef("btn_most"), isSale);
    UIBaseFunction::SetActive(GetUIEventObjectRef("obj_left"), !isSale);
    // Nothing is picked yet; for purchases OnSelectCard of the window switches the group on.
    SetShopButtonGroup(false);
}

void UICartComponentByNpcShop::UpdateCartTypeObject(eCartType type) {
    UIBaseFunction::SetActive(GetUIEventObjectRef("obj_tax"), type == eCartType::NpcShopBuy && UseTax());
    // The P0 format multiplies by 100 itself, so the percentage is divided first.
    UIBaseFunction::SetText(GetUIEventObjectRef<Label>("lbl_tax"), Format("{0:P0}", GetTax() / 100));
}

std::string UICartComponentByNpcShop::GetTitleName(eCartType type) {
    return type == eCartType::NpcShopBuy ? "UI_Featured_Shop_BuyList" : "UI_Featured_Shop_SellList";
}

std::string UICartComponentByNpcShop::GetCostTitleName(eCartType type) const {
    return type == eCartType::NpcShopBuy ? "UI_Trade_Capital_PurchaseAmount" : "UI_Featured_Shop_SellAmount";
}

std::string UICartComponentByNpcShop::GetWeightText(float rate) const {
    // Above 1 the figure stays at 100% with a plus sign, so 1.3 and 2.5 read the same; exactly 1
    // still takes the base text.
    return rate > 1 ? Format("{0:P0}+", 1) : UICartComponent::GetWeightText(rate);
}

}
