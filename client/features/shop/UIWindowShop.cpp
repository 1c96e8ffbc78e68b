/*
 * Runs the window of an NPC's shop: it builds the product list from the shop's rows, binds the
 * buttons, and keeps the cards, the cart and the money display in step with trades and bag
 * changes. Init binds what holds for any shop, OnShow subscribes to the events, and SetData then
 * chooses the shop. The shop's row decides through IsSale whether the player buys or sells, and
 * nearly every method branches on that. Products are shared objects: the cards show the same
 * instances that `_shopItems` holds, so a changed field needs a refresh of its card. The saved
 * auto list is merged into the products each time they are built.
 */
#include "client/features/shop/UIWindowShop.h"

#include <algorithm>
#include <array>
#include <functional>
#include <iterator>

#include "client/core/Client.h"
#include "client/core/CurrencyHelper.h"
#include "client/core/Neighbours.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderUseClassData.h"
#include "client/data/loaders/item/LoaderItemData.h"
#include "client/data/loaders/shop/LoaderShopData.h"
#include "client/data/loaders/shop/LoaderShopItemData.h"
#include "client/features/inventory/BagTabs.h"
#include "client/features/shop/NpcShopContents.h"
#include "client/features/shop/UICardNpcShop.h"
#include "client/net/NetworkManager.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/ClientConst.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "client/zone/objects/ZoneCharacterNPC.h"
#include "client/zone/objects/ZoneObjectManager.h"

namespace vanta {

REGISTER_KIND(UIWindowShop, "UI/Shop/UIWindowShop.prefab");

namespace {

// Pairs each toggle with its category. Init binds the toggles from this table and ShowProducts
// hides those without products, so a new tab needs an entry here.
constexpr std::pair<const char*, eShopMenuType> ProductTabs[] = {
    {"toggle_tab_all", eShopMenuType::All},
    {"toggle_tab_equip", eShopMenuType::Equip},
    {"toggle_tab_use", eShopMenuType::Use},
    {"toggle_tab_etc", eShopMenuType::Etc},
};

// Only the shops with this group have an auto-buy list.
constexpr int AutoBuyGroup = 1;

constexpr int32_t SHOP_IVEN_BUY_SLOT_ATTR =
    UICardItemSlot::Selectable | UICardItemSlot::LongPressDetailInfo | UICardItemSlot::SimpleTooltip |
    UICardItemSlot::StackText | UICardItemSlot::EquippedIcon | UICardItemSlot::GradeBackground |
    UICardItemSlot::Locked | UICardItemSlot::EnchantLevel | UICardItemSlot::IconRaycast |
    UICardItemSlot::AttachedOption | UICardItemSlot::Broken | UICardItemSlot::ApprisalIcon;
// The bag can be used as a source only when the player sells, so the flags about use and the cart
// mark are added just for that case.
constexpr int32_t SHOP_IVEN_SELL_SLOT_ATTR = SHOP_IVEN_BUY_SLOT_ATTR | UICardItemSlot::Usable |
                                             UICardItemSlot::UseableText | UICardItemSlot::CanNotUseImage |
                                             UICardItemSlot::CheckTarget;

bool IsAutomatic(const UIWindowShop::ProductPtr& item) {
    return item->IsRegistAuto();
}

// Empty for a shop without one.
std::string GetPortraitImageByShopID(int shopId) {
    // The shop id is the index, and entry 0 is a filler because ids start at 1. Shop 3 gives
    // skillbook and so n_merchant_skillbook_A.png; ids from 12 on have no entry and return an
    // empty address.
    constexpr std::array<std::string_view, 12> Kinds = {"",        "stuff",    "equipment", "skillbook",
                                                        "special", "purchase", "event",     "special",
                                                        "stuff",   "special",  "special",   "special"};
    if (shopId < 1 || shopId >= std::ssize(Kinds)) return {};
    return Format("Art/Portrait_RuntimeLoad/Quest/n_merchant_{0}_A.png", Kinds.at(shopId));
}

eShopMenuType GetShopTabType(const InstanceItem& item) {
    switch (InventoryScrollView::GetInventoryType(item)) {
        case InventoryScrollView::eShowType::Equip:
            return eShopMenuType::Equip;
        case InventoryScrollView::eShowType::Use:
            return eShopMenuType::Use;
        case InventoryScrollView::eShowType::Etc:
            return eShopMenuType::Etc;
        default:
            // Such an item has no tab of its own and appears only under the tab for all.
            return eShopMenuType::All;
    }
}

}

bool UIWindowShop::IsSellable(const InstanceItem& item) {
    // The bag's filter, the cart's FollowBag and the auto-sell list share this rule. A stricter
    // test here also removes entries that are already in the cart.
    return !item.isLocked && !item.IsEquipedSetItem() && CellOf(item.itemData(), &ItemData::ItemSell) >= 1;
}

void UIWindowShop::SetTopBar() {
    // Handed to SetMenu as a callback instead of being run here, so the NPC and the bar are looked
    // up when it runs. If either is missing the title is left alone.
    auto showName = Guarded([] {
        Ref<ZoneBattleCharacter> npc =
            ZoneObjectManager::Instance().FindBattleCharacterByZid(NpcShopContents::Instance().NpcZid());
        Ref<UITopStateBar> bar = UIManager::Find<UITopStateBar>();
        if (npc && bar) bar->SetCustomTitle(Localization::Get(npc->CharacterData->ActorTitle));
    });
    UITopStateBar::SetMenu(ScreenContentsType::NpcShop, {}, this, nullptr, showName);
}

void UIWindowShop::Init() {
    IsUseBackButton = true;
    _inven = Element<InventoryScrollView>("ivenscroll");
    _inven->SetShowType(InventoryScrollView::eShowType::All, false, false, false);
    BindBagTabs(*this, _inven);
    for (auto [key, tab] : ProductTabs) {
        SetToggleChangeHandler(key, [this, tab](bool isOn) {
            // Only the toggle that goes on matters; the one that goes off would otherwise switch
            // the category too.
            if (isOn) ToggleCategory(tab);
        });
    }
    _list = Element<ReusableScrollRect>("obj_listcontainer");
    _list->LoadBaseItem<UICardNpcShop>([this](UICardNpcShop& card) {
        card.isSale = IsSale();
        card.onSelect = [this](int itemId) { OnSelectCard(itemId); };
    });
    // No card type is loaded for this list yet, since it depends on the shop; SetAutoData does
    // that.
    _autoList = Element<ReusableScrollRect>("obj_autolist");
    // The same button opens and closes the list, so a double tap would close it again at once.
    SetButtonClickHandler("btn_auto", UIBaseFunction::OncePerDoubleTap([this] { OnOpenAutoPopup(); }));
    SetButtonClickHandler("btn_addauto", [this] { OnClickAddAuto(); });
    SetButtonClickHandler("btn_execute", [this] { OnExecute(); });
    _cart.toggleEventCallback = [this](bool isOn, int step) { OnChangedCartToggle(isOn, step); };
}

void UIWindowShop::OnShow() {
    SetTopBar();
    _cart.InitInventory(_inven);
    NpcShopContents& shop = NpcShopContents::Instance();
    ListenWhileShown(shop.OnShopInfo, [this] { UpdateShopItemList(); });
    ListenWhileShown(shop.OnTraded, [this](bool isDone) {
        // The entries that were sent leave only when the trade is done; after a failure they stay
        // for another try. FollowBag comes afterwards, because it must not count sent goods as
        // missing.
        if (isDone) _cart.RemoveSent();
        FollowBag();
        UpdateUI();
    });
    // Without a reply the outcome is unknown, so nothing sent is taken out as done; the cart is
    // only compared with the bag and the buttons are set again.
    ListenWhileShown(NetworkManager::Instance().OnReplyLost, [this] {
        FollowBag();
        UpdateInfoState();
    });
    ListenWhileShown(InventoryManager::Instance().OnItemsChanged,
                     [this](const InventoryManager::Items& items) { UpdateItemList(items); });
    ListenWhileShown(Client::Account().onCashChangeDel, [this] {
        ShowMoney();
        _cart.UpdateCartUI();
    });
}

void UIWindowShop::OnHide() {
    _cart.ClearPool();
    _cart.Release();
    // Both are fetched through Existing and tested, so hiding the window does not depend on them
    // still being there.
    if (NpcShopContents* shop = NpcShopContents::Existing()) shop->Clear();
    if (InventoryManager* bag = InventoryManager::Existing()) bag->ClearInstanceTarget();
}

void UIWindowShop::SetData(int shopId, eShopMenuType tab) {
    Row<ShopData> shop = DataManager::Get<LoaderShopData>().GetShopData(shopId);
    // Returns before any field is changed, so a failed call leaves the former shop in place.
    if (!shop || !ZonePlayer::FindPC()) return;
    // Must come before everything below, because IsSale, ShopId and the cart's type are read from
    // this row.
    _shop = shop;
    const RowList<ShopItemData>& products =
        DataManager::Get<LoaderShopItemData>().GetShopItemDatas(shop->ShopItemGroupId);
    // The first product's currency stands for the whole shop: balance, icon and the message about
    // missing money all use it. A shop without products falls back to gold.
    _shopCurrencyItemId = products.empty() ? ClientConst::GOLD_ITEMID : products.front()->CurrencyType;
    Row<ItemData> currency = DataManager::Get<LoaderItemData>().GetItemData(_shopCurrencyItemId);
    Element<DynamicIcon>("img_mygold")->ShowIcon(CellOf(currency, &ItemData::IconId));
    // A shop that buys from the player has the auto buttons whatever its group is; one that sells
    // to the player needs the group above.
    bool hasAutoButtons = IsSale() || shop->ShopItemGroupId == AutoBuyGroup;
    SetActive("btn_auto", hasAutoButtons);
    SetActive("btn_addauto", hasAutoButtons);
    SetText("lbl_titlename", Localization::Get(IsSale() ? "매입 아이템" : "판매 아이템"));
    ShowPortrait();
    SetUpBag();
    // The cart asks this window for its type while it is set up, and ShowProducts asks the cart
    // for its counts, so the cart stands between the two.
    _cart.Init(*this, Element("obj_cart"), _shopCurrencyItemId);
    _currentTab = tab;
    ShowProducts();
    UpdateUI();
}

void UIWindowShop::ShowPortrait() {
    std::string address = GetPortraitImageByShopID(ShopId());
    SetActive("img_npc", !address.empty());
    if (!address.empty()) UIManager::Instance().LoadSpriteAsync(address, Element<Image>("img_npc"));
}

void UIWindowShop::SetUpBag() {
    // When the player buys, the bag is only for viewing: the filter lets each item pass, and
    // OnUseBagItem ignores the touch.
    _inven->SetCustomUseFunction([this](const ItemPtr& item) { OnUseBagItem(item); },
                                 [this](const InstanceItem& item) { return !IsSale() || IsSellable(item); },
                                 IsSale() ? Localization::Get("등록") : std::string());
    // Clears the flags of the shop shown before, which may have been of the other type, since the
    // next call for the flags only switches some on.
    _inven->ItemFunctions(UICardItemSlot::All, false);
    _inven->SetItemTooltipPosType(ItemDetailRequest::PosType::Center);
    // The first slots are filled already.
    _inven->ItemFunctions(IsSale() ? SHOP_IVEN_SELL_SLOT_ATTR : SHOP_IVEN_BUY_SLOT_ATTR, true, true);
    InventoryManager::Instance().DisableCheckItemAll();
    ShowBagCounts(*this);
}

void UIWindowShop::ToggleCategory(eShopMenuType tab) {
    // The second test ignores toggles that report before SetData has chosen a shop.
    if (tab == _currentTab || !_shop) return;
    _currentTab = tab;
    // Drops the pick while the old products are still in `_shopItems`; ShowProducts replaces them.
    OnSelectCard(0);
    ShowProducts();
}

UIWindowShop::Products UIWindowShop::GetProducts() const {
    eCharacterClass own = GamePlayer::Get().CharacterClass();
    NpcShopSaveOptions::Counts automatic = GetSavedAutoItems();
    Products products;
    for (Row<ShopItemData> row :
         DataManager::Get<LoaderShopItemData>().GetShopItemDatas(CellOf(_shop, &ShopData::ShopItemGroupId))) {
        // New objects on each call, so marks and cart counts set on earlier ones are lost and the
        // caller has to restore what it needs.
        auto product = std::make_shared<InstanceShopItem>(row);
        Row<ItemData> item = product->itemData();
        // In a shop that buys, a row without an item stands for a group of items. It has no item
        // data to test and is kept for all classes.
        bool isGroup = IsSale() && row->ItemId == 0;
        if (!isGroup && (!item || !DataManager::Get<LoaderUseClassData>().IsEnableUse(item->ClassType, own))) continue;
        product->productUseCount = NpcShopContents::Instance().BuyCount(row->Id);
        // Null when the product is not on the saved list, which is shown as a count of 0.
        const int32_t* count = automatic.Find(row->Id);
        product->autoCount = count ? *count : 0;
        products.push_back(std::move(product));
    }
    return products;
}

void UIWindowShop::ShowProducts() {
    _shopItems = GetProducts();
    // The cart outlives the product objects, so the new ones get their cart counts from it.
    for (const ProductPtr& item : _shopItems) item->inCart = IsSale() ? 0 : _cart.GetTotalCartCount(item->itemId);
    auto isOf = [](eShopMenuType tab) {
        return [tab](const ProductPtr& item) { return tab == eShopMenuType::All || GetShopTabType(*item) == tab; };
    };
    // A tab is offered only if at least one product falls under it; a shop that buys shows none.
    for (auto [key, tab] : ProductTabs) SetActive(key, !IsSale() && std::ranges::any_of(_shopItems, isOf(tab)));
    Products listed;
    // A shop that buys lists just what is registered for automatic sale. The wrapping in
    // std::function gives both branches a common type, to which the lambda can convert.
    std::ranges::copy_if(_shopItems, std::back_inserter(listed),
                         IsSale() ? std::function(IsAutomatic) : isOf(_currentTab));
    SetActive("obj_sellempty", IsSale() && listed.empty());
    // GetAutoItems filters by `_shopItems`, so this has to follow their rebuilding.
    SetText("lbl_autocount", std::to_string(GetAutoItems().Size()));
    _list->SetData(listed);
    _list->MoveToScroll(0);
}

void UIWindowShop::RefreshCard(const ProductPtr& item) {
    _list->UpdateData(_list->reusableContent().IndexOf(item));
}

void UIWindowShop::RefreshCards() {
    // Updates the cards in place, without SetData and the jump to the top that ShowProducts makes.
    for (int i = 0; i < std::ssize(_list->GetDataList()); ++i) _list->UpdateData(i);
}

void UIWindowShop::UpdateShopItemList() {
    for (const ProductPtr& item : _shopItems) {
        // The bought count has to be new before FollowLimit, which asks the product how many
        // bundles are still allowed.
        item->productUseCount = NpcShopContents::Instance().BuyCount(item->shopData->Id);
        if (!IsSale()) _cart.FollowLimit(*item);
    }
    RefreshCards();
    UpdateUI();
}

void UIWindowShop::FollowBag() {
    // During a trade the bag may change before the reply comes. Cutting the entries then would
    // interfere with RemoveSent, which takes out what was sent.
    if (IsSale() && !NpcShopContents::Instance().IsTrading()) _cart.FollowBag();
}

void UIWindowShop::ResetUI() {
    _cart.RemoveAllToCart();
    UpdateUI();
}

void UIWindowShop::UpdateUI() {
    _cart.UpdateCartUI();
    const char* setting = IsSale() ? "UI_Shop_AutoSell_Setting_Button" : "UI_Shop_AutoBuy_Setting_Button";
    SetText("lbl_autobutton", Localization::Get(IsSale() ? "UI_Featured_Shop_AutoSell" : "UI_Featured_Shop_AutoBuy"));
    SetText("lbl_autodesc", Localization::Get(IsSale() ? "UI_Shop_Auto_Sell_Desc" : "UI_Shop_Auto_Buy_Desc"));
    SetText("lbl_excute", Localization::Get(IsSale() ? "UI_Shop_ItemSell_Button" : "UI_Shop_ItemBuy_Button"));
    // While the list is being edited the button finishes the editing, so its text differs from the
    // one that opens the list.
    SetText("txt_sale", Localization::Get(IsEditing() ? "UI_Featured_Shop_SettingComplete" : setting));
    UpdateInfoState();
}

void UIWindowShop::UpdateInfoState() {
    // Disabled during a trade, so that the same cart cannot be sent twice.
    UIUtil::Interactable(Element<Button>("btn_execute"),
                         !NpcShopContents::Instance().IsTrading() && !_cart.LstCartItems().empty());
    UIUtil::Interactable(Element<Button>("btn_addauto"), !IsEditing() && !GetAutoItems().Empty());
    ShowMoney();
}

void UIWindowShop::ShowMoney() {
    if (!_shop) return;
    int64_t cost = _cart.GetTotalCartCost();
    // Shows the balance as it would be after the trade: with 1000 gold and a cart worth 300, a
    // sale shows 1300 and a purchase 700.
    SetText("lbl_mygold", UIUtil::GetDisplayCurrencyText(IsSale() ? CurrencyHelper::Currency().Gold + cost
                                                                  : GetHasCurrency() - cost));
}

void UIWindowShop::UpdateItemList(const InventoryManager::Items& items) {
    _inven->UpdateItemList(items);
    // The cart is cut first, so that the cart display, the bag counts and the buttons below show
    // the corrected entries.
    FollowBag();
    // The player may know a skill book now.
    RefreshCards();
    _cart.UpdateCartUI();
    ShowBagCounts(*this);
    UpdateInfoState();
}

}
