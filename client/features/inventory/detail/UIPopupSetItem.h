#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "client/features/inventory/InventoryManager.h"
#include "client/features/inventory/detail/UICardSetItemStat.h"
#include "client/ui/UIBase.h"

namespace vanta {

// The set that an item belongs to: its parts, which of them the character wears, and what the set adds for how many. It
// follows what the character puts on and takes off.
class UIPopupSetItem : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

    // An item without a set closes it.
    void SetData(const InventoryManager::ItemPtr& item);

    static InventoryManager::Items WornOfSet(int setId);
    // Of how many.
    static std::string WornCountText(int setId);

protected:
    void Init() override;
    void OnShow() override;

private:
    using Items = InventoryManager::Items;

    void OnEquipUpdate() { SetData(_curItem); }
    void SetPartItem(size_t idx, std::string_view nameKey, int groupId, const Items& worn);
    // What counts as this part; those that are worn in their colour.
    void ShowToolTip(Ref<Rectangle> button, int groupId) const;

    void ShowSetStats(int setId, int wornCount);
    void CreateSetStats(const Template& source, int setId, int wornCount);
    void StatUpdate(int wornCount);
    void ClearSetStatList();

    InventoryManager::ItemPtr _curItem;
    // In the order of the set's steps.
    std::vector<Ref<UICardSetItemStat>> _setStatList;
    // Counts the loads of the cards' template: an older one is ignored.
    int _statLoad = 0;
};

}
