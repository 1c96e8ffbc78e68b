// The auto-buy lists and auto-sell lists. The device keeps one for each shop.

#include <algorithm>

#include "client/data/DataManager.h"
#include "client/data/loaders/shop/LoaderShopItemAutoSellGroup.h"
#include "client/data/loaders/shop/LoaderShopItemData.h"
#include "client/features/shop/ShopWeight.h"
#include "client/features/shop/UICardNpcShopAuto.h"
#include "client/features/shop/UICardNpcShopSaleAuto.h"
#include "client/features/shop/UIWindowShop.h"
#include "client/platform/options/VantaOptions.h"
#include "client/ui/UIManager.h"

namespace vanta {
namespace {

// By serial: all of the bag that a product of a shop that buys stands for.
OrderedMap<int64_t, int64_t> GetSellableItemList(int productId) {
    InventoryManager& bag = InventoryManager::Instance();
    Row<ShopItemData> product = DataManager::Get<LoaderShopItemData>().GetShopItemData(productId);
    int itemId = CellOf(product, &ShopItemData::ItemId);
    // No item id means a product for a group: its row names the group, and the bag picks the items
    // by category and rank.
    if (itemId < 1) {
        return bag.GetSellItemByCategoryAndRank(
            DataManager::Get<LoaderShopItemAutoSellGroup>().GetShopItemAutoSellGroupData(
                CellOf(product, &ShopItemData::AutoSellGroupId)));
    }
    OrderedMap<int64_t, int64_t> counts;
    for (const InventoryManager::ItemPtr& item : bag.GetItemsByItemID(itemId)) {
        // Stacks of the same item may differ in lock or equipment set, so each is tested by itself
        // and only the sellable ones are counted.
        if (UIWindowShop::IsSellable(*item)) counts.Set(item->serial, item->count);
    }
    return counts;
}

}

NpcShopSaveOptions::Counts UIWindowShop::GetSavedAutoItems() const {
    if (!IsSale()) return VantaOptions::npcShop.GetBuyList(ShopId());
    NpcShopSaveOptions::Counts sold;
    // The sell list saves only which products are meant. Giving each a count of 1 puts both kinds
    // of list into one shape, so the callers need not tell them apart.
    for (int32_t productId : VantaOptions::npcShop.GetSellList(ShopId())) sold.Set(productId, 1);
    return sold;
}

NpcShopSaveOptions::Counts UIWindowShop::GetAutoItems() const {
    NpcShopSaveOptions::Counts items;
    for (const auto& [productId, count] : GetSavedAutoItems()) {
        auto isMeant = [id = productId](const ProductPtr& item) { return item->shopData->Id == id; };
        // `_shopItems` holds the products of all tabs, so the open tab has no influence. Before
        // ShowProducts has filled it the result is empty.
        if (std::ranges::any_of(_shopItems, isMeant)) items.Set(productId, count);
    }
    return items;
}

void UIWindowShop::OnOpenAutoPopup() {
    // Read once before the objects are switched, because IsEditing looks at whether `obj_auto` is
    // active and would turn around midway.
    bool isOpening = !IsEditing();
    if (isOpening) {
        OnSelectCard(0);
        // Editing starts with an empty cart, and CanSell refuses further items of the bag until it
        // ends.
        ResetUI();
        SetAutoData();
    } else {
        // Saving comes before ShowProducts below, which reads the saved list to build the
        // products.
        SaveAutoCards();
    }
    SetActive("obj_auto", isOpening);
    SetActive("obj_shop", !isOpening);
    if (!isOpening) ShowProducts();
    UpdateUI();
}

void UIWindowShop::SetAutoData() {
    // A set of its own, apart from `_shopItems`: the cards change `autoCount` only here, and the
    // shop sees it after it was saved and the products were rebuilt.
    _autoItems = GetProducts();
    IsSale() ? _autoList->LoadBaseItem<UICardNpcShopSaleAuto>() : _autoList->LoadBaseItem<UICardNpcShopAuto>();
    _autoList->SetData(_autoItems);
    _autoList->MoveToScroll(0);
}

void UIWindowShop::SaveAutoCards() {
    // What has no card here stays: it is for the other classes.
    NpcShopSaveOptions::Counts saved = GetSavedAutoItems();
    for (const ProductPtr& item : _autoItems) {
        // Removed first and set again only if still registered, so a product whose card was
        // cleared disappears. With 11, 12 and 99 saved, and cards for 11 (now 8) and 12 (now
        // cleared), the result holds 11 with 8 and 99 unchanged.
        saved.Remove(item->shopData->Id);
        if (item->IsRegistAuto()) saved.Set(item->shopData->Id, item->autoCount);
    }
    std::vector<int32_t> products;
    for (const auto& [productId, count] : saved) products.push_back(productId);
    IsSale() ? VantaOptions::npcShop.SetAutoSellList(ShopId(), products)
             : VantaOptions::npcShop.SetAutoBuyList(ShopId(), saved);
    VantaOptions::npcShop.Apply();
}

void UIWindowShop::OnClickAddAuto() {
    OnSelectCard(0);
    // The list replaces the cart's content, so pressing the button twice does not double the
    // amounts.
    ResetUI();
    IsSale() ? AddAutoSales() : AddAutoBuys();
}

void UIWindowShop::AddAutoBuys() {
    NpcShopSaveOptions::Counts wanted = GetAutoItems();
    // The wanted numbers are what the bag shall have, while the result is what to buy now. It may
    // be empty although the list is not.
    NpcShopSaveOptions::Counts bundles = ShopWeight::GetAutoListByWeight(wanted);
    for (const auto& [productId, count] : bundles) {
        _cart.AddItemToCart(InstanceShopItem(DataManager::Get<LoaderShopItemData>().GetShopItemData(productId)), count);
    }
    // The messages below are for the case that nothing is to be bought, from the plainest reason
    // to the last: no list, then too much weight, and otherwise the count.
    if (!bundles.Empty()) return;
    UIManager& windows = UIManager::Instance();
    if (wanted.Empty()) return windows.ShowSystemMessageLocalized("SystemMessage_Featured_Shop_NoBuyItem");
    if (ShopWeight::IsFullFor(wanted)) return ShowWeightMessage();
    windows.ShowSystemMessageLocalized("SystemMessage_ShopBuyOverCount");
}

void UIWindowShop::AddAutoSales() {
    InventoryManager& bag = InventoryManager::Instance();
    for (const auto& [productId, isSold] : GetAutoItems()) {
        for (const auto& [serial, count] : GetSellableItemList(productId)) {
            // Limited while still in 64 bits, since the cart takes an int. A stack meant by two
            // products, such as a group and a single item, enters once: CanAddCart refuses it when
            // no units are left.
            _cart.AddItemToCart(*bag.GetItem(serial), static_cast<int>(std::min<int64_t>(count, AsManyAsPossible)));
        }
    }
    // The cart is tested and not the list, so the message also comes when the list has products
    // but the bag has nothing for them.
    if (!_cart.LstCartItems().empty()) return;
    UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_AutoSellSettingItemNone");
}

}
