/*
 * Joins the bag's grid and the warehouse's grid with the cart between them, and keeps tabs, counts
 * and buttons in step with both. Init binds the widgets once; OnShow subscribes to the storage,
 * the bag, the account and the network for as long as the window is shown, then draws the whole
 * state once. Requests go out through StorageContents, and their results come back through these
 * events, not as return values. `_sentFrom` remembers what was picked at the last move, so that a
 * late change does not pull the player away from what he does now.
 */
#include "client/features/storage/UIWindowStorage.h"

#include <utility>

#include "client/core/Client.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/features/inventory/BagTabs.h"
#include "client/features/storage/StorageContents.h"
#include "client/net/NetworkManager.h"
#include "client/ui/ClientConst.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"

namespace vanta {

REGISTER_KIND(UIWindowStorage, "UI/Storage/UIWindowStorage.prefab");

namespace {

using PosType = ItemDetailRequest::PosType;

// In seconds.
constexpr int sortingTime = 2;

// InitStorage binds one toggle for each row. ShowAllTabs names the first key again by hand, so the
// two have to change together.
constexpr std::pair<const char*, UIWindowStorage::eShowType> StorageTabs[] = {
    {"toggle_tab_all", UIWindowStorage::eShowType::All},
    {"toggle_tab_equip", UIWindowStorage::eShowType::Equip},
    {"toggle_tab_use", UIWindowStorage::eShowType::Use},
    {"toggle_tab_etc", UIWindowStorage::eShowType::Etc},
};

}

void UIWindowStorage::SetTopBar() {
    UITopStateBar::SetMenu(ScreenContentsType::Storage, this);
}

// ShowDirection has to be called here, because SetStorageType returns early when the direction
// stays the same: without it the first Put would leave the labels unset.
void UIWindowStorage::Init() {
    IsUseBackButton = true;
    InitInventory();
    InitStorage();
    InitAuto();
    SetButtonClickHandler("btn_storing_or_find", [this] { OnBtnStoringOrFind(); });
    _cart.Init(*this, Element("obj_cart"), ClientConst::GOLD_ITEMID);
    ShowDirection();
}

void UIWindowStorage::InitInventory() {
    _inven = Element<InventoryScrollView>("ivenscroll");
    _inven->SetShowType(eShowType::All, false, false, false);
    // Using an item in the grid puts a single piece into the cart. Larger counts come from the
    // cart's own buttons and the key pad.
    _inven->SetCustomUseFunction(
        [this](const ItemPtr& item) {
            if (item) OnPutItem(item, 1);
        },
        IsStoragePutItem, Localization::Get("등록"));
    _inven->ItemFunctions(UICardItemSlot::All, false);
    _inven->ItemFunctions(StorageScrollView::STORAGE_ITEM_SLOT_ATTR, true);
    _inven->SetItemTooltipPosType(PosType::Center);
    _inven->SetDetailPopupDisabledButton(true);
    // Each grid clears the other's selection, so that GetSelected finds what was touched last.
    // Only `selected == true` is acted on, so the deselection caused over there does not come back
    // here.
    _inven->OnSelectItem.Add([this](const ItemPtr&, bool selected) {
        if (selected) _storageScroll->DeselectAll();
    });
    BindBagTabs(*this, _inven);
}

void UIWindowStorage::InitStorage() {
    _storageScroll = Element<StorageScrollView>("storageScroll");
    // Reads the current tab at each call, so a change of tab needs only a new value and a refresh
    // of the grid.
    _storageScroll->customItemFilter = [this](const InstanceItem& item) {
        return _currentStorageTab == eShowType::All ||
               InventoryScrollView::GetInventoryType(item) == _currentStorageTab;
    };
    _storageScroll->SetCustomUseFunction(
        [this](const ItemPtr& item) {
            if (item) OnGetItem(item, 1);
        },
        [](const InstanceItem&) { return true; }, Localization::Get("등록"));
    _storageScroll->SetDetailPopupDisabledButton(true);
    _storageScroll->OnSelectItem.Add([this](const ItemPtr&, bool selected) {
        if (selected) _inven->DeselectAll();
        _cart.UpdateCalcInfoDesc();
        // Runs after the cart's text is updated, since a completed swap deselects everything
        // again.
        if (selected) ApplySwapFunction();
    });
    for (auto [key, type] : StorageTabs) {
        SetToggleChangeHandler(key, [this, type](bool on) {
            // The toggle that is switched off reports too; only the one switched on names the new
            // tab.
            if (on) ToggleCategory(type);
        });
    }
    SetButtonClickHandler("btnSort", [this] { OnSort(); });
    SetButtonClickHandler("btnSwap", [this] { ActiveSwap(true); });
    SetButtonClickHandler("btnSwapCancel", [this] { ActiveSwap(false); });
    SetButtonClickHandler("btn_expand", [this] { ExpandSlot(); });
}

void UIWindowStorage::OnShow() {
    SetTopBar();
    ShowAllTabs();
    InventoryManager::Instance().ClearInstanceTarget();
    _cart.InitInventory(_inven);
    StorageContents& storage = StorageContents::Instance();
    ListenWhileShown(storage.OnResultInfo, [this] { UpdateStorage(); });
    ListenWhileShown(storage.OnItemsChanged, [this](const Items& items) { UpdateStorageItemList(items); });
    ListenWhileShown(storage.OnActionReply, [this](const SC_WarehouseAction& reply) { OnActionReply(reply); });
    ListenWhileShown(Client::Account().onCashChangeDel, [this] {
        ShowGold();
        _cart.UpdateCartUI();
    });
    // When a reply is lost, OnActionReply does not run for it, so the buttons that were locked for
    // the request are worked out anew here.
    ListenWhileShown(NetworkManager::Instance().OnReplyLost, [this] { UpdateInfoState(); });
    ListenWhileShown(InventoryManager::Instance().OnItemsChanged,
                     [this](const Items& items) { UpdateInventoryItemList(items); });
    // Taken before any change arrives, so that the first one is compared with the bag as it is now
    // and does not cause a needless sort.
    _itemsInBag = InventoryManager::Instance().Backpack().Size();
    UpdateStorage();
    ShowBagCounts(*this);
    UpdateInfoState();
}

void UIWindowStorage::OnHide() {
    // Existing may give null, unlike Instance as it is used elsewhere, so hiding the window also
    // works without these objects.
    if (InventoryManager* bag = InventoryManager::Existing()) bag->ClearInstanceTarget();
    if (StorageContents* storage = StorageContents::Existing()) storage->ClearInstanceData();
    _cart.ClearPool();
    _cart.Release();
}

void UIWindowStorage::ToggleCategory(eShowType tab) {
    // A swap does not outlive the tab in which it was begun.
    ActiveSwap(false);
    _currentStorageTab = tab;
    _storageScroll->UpdateItemList({});
}

void UIWindowStorage::UpdateStorage() {
    _storageScroll->UpdateItemList({});
    UpdateSlotCount();
    _cart.UpdateCartUI();
}

void UIWindowStorage::UpdateSlotCount() {
    const StorageContents& storage = StorageContents::Instance();
    SetText("txtStorageSlot", Format("{0}/{1}", storage.StorageItems().Size(), storage.SlotMax()));
    // Counts the whole warehouse, whatever tab is open. The text for an empty warehouse follows
    // the same rule: a tab without items shows an empty grid, not the text.
    TabCounts counts(storage.StorageItems());
    SetText("lblEquipSlotCount", counts[eShowType::Equip]);
    SetText("lblUseSlotCount", counts[eShowType::Use]);
    SetText("lblEtcSlotCount", counts[eShowType::Etc]);
    SetActive("storageScroll", !storage.StorageItems().Empty());
    SetActive("txt_storage_empty", storage.StorageItems().Empty());
}

void UIWindowStorage::UpdateStorageItemList(const Items& items) {
    _storageScroll->UpdateItemList(items);
    UpdateSlotCount();
    ShowBagCounts(*this);
    // What has been moved is to be seen.
    if (!HasGoneOn()) ShowAllTabs();
}

// No selection does not count as having gone on, as a moved item may have lost it. Sent from the
// Equip tab with item A picked: still Equip and nothing picked gives false, and the tabs go back
// to all; item B picked gives true, and they stay.
bool UIWindowStorage::HasGoneOn() {
    ItemPtr selected = GetSelected();
    return _storageScroll->IsSwapping() || _inven->GetCurrentShowType() != _sentFrom.bagTab ||
           _currentStorageTab != _sentFrom.storageTab || (selected && selected != _sentFrom.selected);
}

UIWindowStorage::ItemPtr UIWindowStorage::GetSelected() {
    ItemPtr selected = _inven->GetLastSelected();
    return selected ? selected : _storageScroll->GetLastSelected();
}

void UIWindowStorage::ShowAllTabs() {
    UIBaseFunction::SilentToggles silent;
    Element<Toggle>("toggle_tab_all")->SetOn(true);
    Element<Toggle>("tapshowall")->SetOn(true);
}

void UIWindowStorage::UpdateInventoryItemList(const Items& items) {
    size_t count = InventoryManager::Instance().Backpack().Size();
    // Sorts only when the number of entries changes: from 30 to 31 it does, but not when a stack
    // shrinks from 5 to 4. The exchange stores the new number before Sort runs, and Sort comes
    // before the grid's update so that the grid shows the new order.
    if (std::exchange(_itemsInBag, count) != count) InventoryManager::Instance().Sort();
    _inven->UpdateItemList(items);
    ShowBagCounts(*this);
    UpdateInfoState();
    _cart.RefreshShopSliderValue();
}

void UIWindowStorage::OnSort() {
    // Swap mode and selection go first, since both refer to places that sorting changes.
    ActiveSwap(false);
    _storageScroll->DeselectAll();
    SetButtonBlock("btnSort", sortingTime);
    StorageContents::Instance().Sort();
}

void UIWindowStorage::ActiveSwap(bool active) {
    SetActive("btnSwap", !active);
    SetActive("btnSwapCancel", active);
    _storageScroll->SetSwapping(active);
}

// Called at each selection in the warehouse. The first pick returns here, the second completes the
// pair.
void UIWindowStorage::ApplySwapFunction() {
    if (_storageScroll->GetSelectCount() < 2) return;
    // The list is fetched before DeselectAll, as the serials of both items are still needed after
    // it.
    Items selected = _storageScroll->GetSelectedItems();
    _storageScroll->DeselectAll();
    StorageContents::Instance().SwapPosition(selected[0]->serial, selected[1]->serial);
    _storageScroll->UpdateItemList({});
    // One swap ends the mode; for the next pair the player has to press btnSwap again.
    ActiveSwap(false);
}

void UIWindowStorage::ExpandSlot() {
    const auto& constants = DataManager::Get<LoaderConstantConfig>();
    PopupCurrencyParam popup;
    popup.title = "창고 슬롯 확장";
    popup.body = "창고 슬롯을 확장 하시겠습니까?";
    popup.yes = "확장";
    popup.no = "취소";
    popup.onYes = Guarded([this] {
        StorageContents::Instance().ReqActionStorage(eWareHouseActionType::Expand);
        // Locks the buttons while the request is under way. OnActionReply calls it again to
        // release them.
        UpdateInfoState();
    });
    popup.currencyItemId = constants.Expect("StorageSlotExpandItem").Value1;
    popup.currencyInfo = "확장 비용";
    popup.amount = constants.Expect("StorageSlotExpandPrice").Value1;
    UIManager::Instance().ShowPopup(std::move(popup));
}

}
