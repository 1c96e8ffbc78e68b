#pragma once

#include <functional>
#include <string>

#include "client/features/inventory/InventoryManager.h"
#include "client/features/inventory/InventoryScrollView.h"
#include "client/ui/UIBase.h"

namespace vanta {

// The bag. Windows that open it beside them adjust its grid, and reset that in `onDisableCallback`.
class UIWidgetInventory : public UIBase {
public:
    using ItemPtr = InventoryManager::ItemPtr;
    using eShowType = InventoryScrollView::eShowType;

    // Runs when it is hidden.
    std::function<void()> onDisableCallback;

    eUIDrawType GetDrawType() const override { return eUIDrawType::Widget; }
    eUIPositionType GetPositionType() const override { return eUIPositionType::Right; }
    bool HideWhenClose() const override { return true; }

    void Close() override;

    // The grid.

    void SetTapOn(eShowType tab);
    void UpdateItemList(const InventoryManager::Items& items);

    // An item has been selected or deselected.
    Event<const ItemPtr&, bool>& OnChangeSelectItem() { return _grid->OnSelectItem; }
    ItemPtr GetLastSelectedItem() { return _grid->GetLastSelected(); }
    void DeselectAll() { _grid->DeselectAll(); }
    // Null if the slot is not in sight.
    Ref<UICardItemSlot> GetItemSlot(int64_t serial);
    Ref<UICardItemSlot> GetItemSlotByItemType(eItemType type);
    void SetTutorialEquipItem(int itemId);

    // See InventoryScrollView.
    void SetCustomUseFunction(std::function<void(const ItemPtr&)> useFunc,
                              std::function<bool(const InstanceItem&)> checkFunc, std::string useText) {
        _grid->SetCustomUseFunction(std::move(useFunc), std::move(checkFunc), std::move(useText));
    }
    void ReleaseCustomUseFunction() { _grid->ReleaseUseFunction(); }
    void ItemFunctions(int32_t options, bool enable, bool updateImmediately) {
        _grid->ItemFunctions(options, enable, updateImmediately);
    }
    // Shows only what can be enchanted, and the scrolls for it.
    void SetEnchant();
    void ReleaseEnchant();

    // Disassembly (UIWidgetInventoryDecomposition.cpp).

    // Lists these in place of the grid, for the player to tick.
    void ItemDecomposition(const InventoryManager::Items& items);
    // True if it was open.
    bool CloseDecomposition();
    bool IsDecomposing() { return Element("decomposition")->IsActiveSelf(); }
    // On the tabs.
    void ShowCategoryRedDot();

protected:
    void Init() override;
    void OnShow() override;
    void OnHide() override;
    void OnFrame() override;

private:
    void CloseInternal();
    void ShowTab(eShowType tab);
    void UpdateSlotCount();
    void OnSelectChanged(const ItemPtr& target, bool selected);
    // While it is on, the next two items that the player touches change places.
    void ActiveSwap(bool active);
    void ApplySwapFunction();
    void BtnSwap() { ActiveSwap(true); }
    void BtnSwapCancel() { ActiveSwap(false); }
    void BtnSort();
    void UpdateSortDelayText();
    Routine CoroutineSortDelay();

    void InitDecomposition();
    void SetDecompositionMode(bool on);
    void OnClickDisassembleSlotByInventory(const ItemPtr& item, UICardItemSlot& card);
    void UpdateDecompositionModeItemList();
    void SetDisassembleBtnTxt();

    Ref<InventoryScrollView> _grid;
    RoutineHandle _coSortDelay;

    Ref<ReusableScrollRect> _decompositionList;
    int _resolveItemCount = 0;
};

}
