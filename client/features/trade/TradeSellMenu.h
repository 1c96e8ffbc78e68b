#pragma once

#include <cstdint>
#include <set>

#include "client/features/inventory/InventoryScrollView.h"
#include "client/features/trade/TradeContents.h"
#include "client/ui/UIBase.h"

namespace vanta {

// What the player offers, beside what of the bag can be offered.
class TradeSellMenu : public UICard {
public:
    void Open();
    // The player's offers.
    void SetSellList();
    // The player has seen the new items that were listed here.
    void ForgetNewItems();

protected:
    void Init() override;
    void OnShow() override;

private:
    enum class eMenuTab { All, Equip, Consume, Etc };

    void SetUpBag();
    static bool IsOf(eMenuTab tab, const InstanceItem& item);
    void OnChangedSellMenu(eMenuTab tab);
    void RefreshInventoryItemDatas();
    // The bag has changed in these.
    void UpdateInventory(const InventoryManager::Items& items);
    // All that can be offered, by tabs.
    void RefreshInventoryCount(const InventoryManager::Items& items);
    void OnClickSlot(const InventoryManager::ItemPtr& item);
    void OnReRegistration(const TradeItemPtr& offer);
    void OnCheckPriceItem(const TradeItemPtr& offer);
    // Opens a popup with them, if the player is still here then, and has not been asked something else meanwhile.
    void CheckPrices(int itemId, int enchantLevel, TradeContents::OnPrices open);
    // Then their proceeds can be collected. It need not wait for the list.
    void ShowWhetherAnyIsSold();
    // Of all sales whose proceeds have not been collected.
    int64_t GetTotalSellingPriceWithTax() const;

    eMenuTab _tab = eMenuTab::All;
    Ref<ReusableScrollRect> _offers;
    Ref<InventoryScrollView> _bag;
    std::set<int64_t> _newItems;
    // In percent.
    float _tax = 0;
};

}
