#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "client/features/cart/ICartUI.h"
#include "client/features/inventory/InventoryScrollView.h"
#include "client/features/storage/StorageScrollView.h"
#include "client/features/storage/UICardStorageAuto.h"
#include "client/features/storage/UICartComponentByStorage.h"
#include "client/ui/UIBase.h"
#include "client/ui/UITopStateBar.h"
#include "client/ui/lists/CachedCards.h"

namespace vanta {

struct SC_WarehouseAction;

// The bag and the warehouse side by side, and between them a cart with what shall be moved from one to the other. It
// goes one way at a time: with an item of the other side it begins anew.
class UIWindowStorage : public UIBase, public ITopBar, public ICartUI {
public:
    using ItemPtr = InventoryManager::ItemPtr;
    using Items = InventoryManager::Items;
    using eShowType = InventoryScrollView::eShowType;
    enum class eStorageType { Put, Get };

    // Whether the cart's entries fit into so many slots, together with what is there. Stacks are filled up first.
    static bool RemainStorageSpace(const std::vector<BriefItem>& cart, const OrderedMap<int64_t, ItemPtr>& destination,
                                   int slotMax);
    static bool IsStoragePutItem(const InstanceItem& item);

    eUIDrawType GetDrawType() const override { return eUIDrawType::Screen; }
    void SetTopBar() override;
    void OnClose() override { Close(); }

    // The cart (UIWindowStorageCart.cpp).

    void OnPutItem(const ItemPtr& item, int count);
    void OnGetItem(const ItemPtr& item, int count);
    std::vector<BriefItem> GetCartItems() const { return _cart.LstCartItems(); }
    // Empties the cart.
    void ResetUI();

    eCartType CartType() const override;
    int GetSelectedItemId() override;
    int64_t GetSelectedItemSerial();
    void OnCallback_ClickIncCount(int count) override;
    void OnCallback_ClickShowPad() override;
    void OnCallback_ClickFunc(int index) override;
    void OnClickCartSlot(int /*slot*/) override { UpdateInfoState(); }
    void UpdateAddCartItem(int itemId, int64_t serial) override;

    // What the server has changed.

    // Also when a request is under way.
    void UpdateInfoState();
    void UpdateSlotCount();
    void UpdateStorageItemList(const Items& items);
    void UpdateInventoryItemList(const Items& items);

    // While it is on, the next two items of the warehouse that the player touches change places.
    void ActiveSwap(bool active);

    // Storing by itself (UIWindowStorageAuto.cpp). Its buttons are hidden.

    // Lists what can be stored by itself, in place of the warehouse.
    void ShowAutoSetting(bool show);
    // Puts all items into the cart that the player has ticked there.
    void OnAutoPut();

protected:
    void Init() override;
    void OnShow() override;
    void OnHide() override;

private:
    void InitInventory();
    void InitStorage();
    void ShowAllTabs();
    // The player has picked another tab or item since the last request was sent, or swaps items.
    bool HasGoneOn();
    ItemPtr GetSelected();
    void ToggleCategory(eShowType tab);
    void UpdateStorage();
    void OnActionReply(const SC_WarehouseAction& reply);
    void OnSort();
    void ApplySwapFunction();
    void ExpandSlot();

    ItemScrollView& SourceGrid();
    // Of both grids, without the empty ones.
    std::vector<Ref<UICardItemSlot>> ShownCards();
    void SetStorageType(eStorageType type);
    void ShowDirection();
    void ShowGold();
    void UpdateDimmedItems();
    void OnBtnStoringOrFind();

    void InitAuto();

    Ref<InventoryScrollView> _inven;
    Ref<StorageScrollView> _storageScroll;
    eShowType _currentStorageTab = eShowType::All;
    // As the grid has been put in order.
    size_t _itemsInBag = 0;

    UICartComponentByStorage _cart;
    eStorageType _storageType = eStorageType::Put;
    // What was picked when the last request was sent.
    struct {
        eShowType bagTab = eShowType::All;
        eShowType storageTab = eShowType::All;
        ItemPtr selected;
    } _sentFrom;

    std::optional<CachedCards<UICardStorageAuto>> _autoCards;
};

}
