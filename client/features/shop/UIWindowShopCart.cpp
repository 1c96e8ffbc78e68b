// What the player is about to buy or to sell.

#include <algorithm>
#include <utility>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/features/shop/NpcShopContents.h"
#include "client/features/shop/ShopWeight.h"
#include "client/features/shop/UIWindowShop.h"
#include "client/platform/options/VantaOptions.h"
#include "client/ui/UIManager.h"
#include "client/ui/popups/UIKeyPadPopup.h"
#include "engine/base/Lists.h"

namespace vanta {
namespace {

// As many bundles as the player may ask for at once.
int MostBundles(const UICartComponentByNpcShop& cart, const InstanceShopItem& product) {
    int freeSlots = UICartComponent::MAX_CART_SLOT - static_cast<int>(cart.LstCartItems().size());
    if (freeSlots == 0) return 0;
    // A product with small stacks may fill the free slots, one with a large stack may go beyond
    // their number. With 20 free slots and 50 bundles left, a stack of 1 allows 20; a stack of 100
    // allows all 50.
    return std::min(std::max(freeSlots, CellOf(product.itemData(), &ItemData::Stack)), cart.BundlesLeft(product));
}

}

bool UIWindowShop::IsUseTax() const {
    return CellOf(_shop, &ShopData::Tax);
}

UIWindowShop::ProductPtr UIWindowShop::GetSourceItem(int itemId) const {
    // The first product with this item id is taken. Null also means that the shop has it but the
    // player's class cannot use it, as GetProducts leaves such products out.
    auto* found = FindBy(_shopItems, itemId, &InstanceShopItem::itemId);
    return found ? *found : nullptr;
}

std::shared_ptr<InstanceItem> UIWindowShop::GetPicked() const {
    // For a sale the pick lives in the bag's view; `_pickedItemId` is used only for purchases.
    if (IsSale()) return _inven->GetLastSelected();
    return _pickedItemId == 0 ? nullptr : GetSourceItem(_pickedItemId);
}

int UIWindowShop::GetSelectedItemId() {
    std::shared_ptr<InstanceItem> picked = GetPicked();
    return picked ? picked->itemId : 0;
}

void UIWindowShop::OnSelectCard(int itemId) {
    if (IsSale()) return;
    // Compared before the pick is replaced below, since this is how a second touch is told from a
    // first one.
    if (itemId > 0 && itemId == _pickedItemId) _cart.AddItemToCart(*GetSourceItem(itemId), 1);
    _pickedItemId = itemId;
    for (const ProductPtr& item : _shopItems) {
        bool isPicked = itemId > 0 && item->itemId == itemId;
        // Only the cards whose mark really changes are refreshed, at most the old pick and the new
        // one if item ids are unique.
        if (std::exchange(item->checkTarget, isPicked) != isPicked) RefreshCard(item);
    }
    _cart.SetShopButtonGroup(itemId > 0);
    _cart.UpdateCalcInfoDesc();
}

void UIWindowShop::OnUseBagItem(const ItemPtr& item) {
    if (item && IsSale() && CanSell(*item)) _cart.AddItemToCart(*item, 1);
}

bool UIWindowShop::CanSell(const InstanceItem& item) const {
    // The selection may outlast the item, so one that has left the bag is refused without a
    // message.
    if (!InventoryManager::Instance().GetItem(item.serial)) return false;
    if (IsSellable(item) && !IsEditing()) return true;
    // An item that could be sold but for the open auto list gets a message of its own; for the
    // others the reason is the item itself.
    UIManager::Instance().ShowSystemMessageLocalized(IsEditing() && IsSellable(item)
                                                         ? "SystemMessage_AutoSellSettingNoSell"
                                                         : "SystemMessage_Featured_Shop_NoSellItem");
    return false;
}

int UIWindowShop::MostOf(const InstanceItem& item) const {
    if (IsSale()) return static_cast<int>(std::min<int64_t>(item.count, AsManyAsPossible));
    const ShopItemData& product = *GetSourceItem(item.itemId)->shopData;
    // Counts what the cart already costs: a balance of 1000, 400 in the cart and a price of 250
    // leave 600, enough for 2. A price of 0 is taken aside to avoid a division by zero.
    int64_t affordable =
        product.CurrencyCount == 0
            ? 0
            : (InventoryManager::Instance().GetBalance(product.CurrencyType) - _cart.GetTotalCartCost()) /
                  product.CurrencyCount;
    // If the cart already costs more than the balance the quotient can be negative, so the lower
    // bound of 0 is needed.
    return static_cast<int>(std::clamp<int64_t>(affordable, 0, CellOf(item.itemData(), &ItemData::Stack)));
}

void UIWindowShop::OnCallback_ClickIncCount(int count) {
    std::shared_ptr<InstanceItem> picked = GetPicked();
    if (!picked || (IsSale() && !CanSell(*picked))) return;
    // A purchase is held to the money only when the most is asked for; plain steps may exceed it,
    // and Buy checks the total. A sale is always cut to the stack.
    if (IsSale() || count == AsManyAsPossible) count = std::min(count, MostOf(*picked));
    // Counts below 1 go to the removal, which takes them as negative numbers.
    count >= 1 ? _cart.AddItemToCart(*picked, count) : _cart.RemoveItemToCart(*picked, count);
}

void UIWindowShop::OnCallback_ClickShowPad() {
    std::shared_ptr<InstanceItem> picked = GetPicked();
    if (!picked || (IsSale() && !CanSell(*picked))) return;
    // The number on the pad means units for a sale and bundles for a purchase, as AddItemToCart
    // expects.
    int most = IsSale() ? MostOf(*picked) : MostBundles(_cart, *GetSourceItem(picked->itemId));
    // The pick may change while the pad is open, so the number is used only if the same object is
    // still picked.
    UIKeyPadPopup::ShowPad({.maxNumber = most,
                            .fn = Guarded([this, picked](int count) {
                                if (count >= 1 && GetPicked() == picked) _cart.AddItemToCart(*picked, count);
                            }),
                            .isBackBlock = true});
}

void UIWindowShop::OnCallback_ClickFunc(int index) {
    // The cart is emptied first, so FillUpTo can work from the weight of the bag alone.
    ResetUI();
    if (index != UICartComponent::FuncReset) FillUpTo(index);
}

void UIWindowShop::FillUpTo(int step) {
    ProductPtr product = IsSale() ? nullptr : GetSourceItem(_pickedItemId);
    // Filling by weight exists only for purchases and needs a picked product.
    if (!product) return;
    // The result is in bundles, because the weight of a whole bundle is given. Limit(step) is how
    // heavy the bag may get at the chosen step.
    int count = ShopWeight::GetCanBuyCountForWeight(
        product->BundleWeight(), InventoryManager::Instance().InventoryItemTotalWeight(), ShopWeight::Limit(step));
    if (count < 1) return ShowWeightMessage();
    OnCallback_ClickIncCount(count);
}

void UIWindowShop::ShowWeightMessage() const {
    // The cart's weight is included, so the message names the rate that the bag would reach with
    // the purchase.
    float rate = InventoryManager::Instance().InventoryFillRate(_cart.GetTotalWeight());
    UIManager::Instance().ShowSystemMessage(
        Localization::Format("무게가 {0:P0}에 도달 하여 더 이상 아이템을 추가 할 수 없습니다.", rate));
}

void UIWindowShop::OnChangedCartToggle(bool isOn, int step) {
    // The toggle that goes off reports as well, and its step must not overwrite the new choice.
    if (!isOn) return;
    VantaOptions::npcShop.LimitWeightIndex = step;
    VantaOptions::npcShop.Apply();
}

void UIWindowShop::UpdateAddCartItem(int itemId, int64_t serial) {
    ProductPtr product = IsSale() ? nullptr : GetSourceItem(itemId);
    if (product) {
        // Taken from the cart's total and not added up, so this also holds after a removal.
        product->inCart = _cart.GetTotalCartCount(itemId);
        RefreshCard(product);
    }
    if (ItemPtr item = InventoryManager::Instance().GetItem(serial)) {
        // The mark is kept on the item itself; the slot is redrawn only if the bag's view has one
        // for it.
        item->checkTarget = _cart.InCart(serial);
        if (Ref<UICardItemSlot> slot = _inven->GetItemSlot(item)) slot->UpdateData();
    }
    UpdateInfoState();
}

void UIWindowShop::OnExecute() {
    const char* title = IsSale() ? "UI_Shop_ItemSell_Button" : "UI_Shop_ItemBuy_Button";
    const char* body =
        IsSale() ? "SystemMessage_Featured_Shop_SellListConfirm" : "SystemMessage_Featured_Shop_BuyListConfirm";
    PopupYesNoParam question{.title = title, .body = body, .yes = "UI_Btn_Confirm", .no = "UI_Btn_Cancel"};
    // Sell and Buy test the cart again, as it may have changed while the question was open.
    question.onYes = Guarded([this] { IsSale() ? Sell() : Buy(); });
    UIManager::Instance().ShowPopup(std::move(question));
}

void UIWindowShop::Buy() {
    UIManager& windows = UIManager::Instance();
    const std::vector<BriefItem>& entries = _cart.LstCartItems();
    // The first failing test decides the message: empty cart, money, weight, then slots.
    if (entries.empty()) return windows.ShowSystemMessageLocalized("SystemMessage_Featured_Shop_NoItem");
    if (!_cart.IsEnoughCurrency(CartType())) return AskForCurrency();
    if (_cart.IsOverWeight()) return windows.ShowSystemMessageLocalized("SystemMessage_3101");
    // Counts one empty slot for each entry, without regard to stacks in the bag that could take
    // more.
    if (InventoryManager::Instance().GetEmptySlotCount() < std::ssize(entries)) {
        return windows.ShowSystemMessageLocalized("SystemMessage_310");
    }
    OrderedMap<int32_t, int32_t> bundles;
    // A product can fill several entries, so their bundles are added up under its id: entries of 2
    // and 3 bundles are sent as 5.
    for (size_t i = 0; i < entries.size(); ++i) bundles.GetOrAdd(entries[i].uid) += _cart.BundlesOf(i);
    NpcShopContents::Instance().ReqBuy(bundles);
    // Marks the entries as sent; OnTraded removes them through RemoveSent once the trade is done.
    _cart.KeepSent();
    UpdateInfoState();
}

void UIWindowShop::AskForCurrency() const {
    UIManager& windows = UIManager::Instance();
    // Other popups are closed first, so that they do not remain together with the one opened
    // below.
    windows.ClosePopupUI();
    Row<ItemData> currency = DataManager::Get<LoaderItemData>().GetItemData(_shopCurrencyItemId);
    switch (CellOf(currency, &ItemData::ItemType)) {
        case eItemType::Dia:
            return windows.ShowCashReqPopup(_cart.GetTotalCartCost());
        case eItemType::Gold:
            return windows.ShowGoldReqPopup();
        default:
            return windows.ShowSystemMessageLocalized("UIPK_NotEnoughCurrencyAmount");
    }
}

void UIWindowShop::Sell() {
    OrderedMap<int64_t, int64_t> counts;
    // Entries of the same serial are added up, so each stack of the bag is sent once with its
    // total.
    for (const BriefItem& entry : _cart.LstCartItems()) counts.GetOrAdd(entry.serial) += entry.count;
    if (counts.Empty()) {
        return UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_Featured_Shop_NoItem");
    }
    NpcShopContents::Instance().ReqSell(counts);
    // The sold items stay in the cart until the reply, and the window's FollowBag leaves them
    // alone while the trade runs.
    _cart.KeepSent();
    UpdateInfoState();
}

}
