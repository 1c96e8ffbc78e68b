#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "client/features/inventory/InventoryManager.h"
#include "client/ui/UIBase.h"
#include "client/ui/cards/UICardItemSlot.h"

namespace vanta {

// What the item detail popup and its comparisons have in common: a column that tells all about one item, with a header
// and a block for each thing to tell.
class UIItemDetailColumn : public UIBase {
public:
    using ItemPtr = InventoryManager::ItemPtr;

    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }
    // Whether options can be attached from here.
    virtual bool EquipGem() const = 0;

    // Null before the first one.
    const ItemPtr& Item() const { return _item; }
    // In the set that is worn now.
    bool IsEquiped() const { return _item && _item->IsEquipedItem(); }

    // What its enchant level adds: a line for each stat.
    static std::string EnchantInfo(const InstanceItem& item);

protected:
    void Init() override;
    // The icon can do only these.
    void SetIconFunctions(int32_t functions);
    UICardItemSlot& Icon() { return *Element<UICardItemSlot>("card_item"); }

    // The item has a row. Its stats are told as differences to `compared`, which may be null.
    void Fill(const ItemPtr& item, const InstanceItem* compared, bool isLockable);
    // Stands where the marker does.
    static void PlaceAt(Rectangle& column, const Rectangle& marker);

private:
    void SetTitleData(const ItemData& row);
    void SetItemTitleData(const ItemData& row, bool isLockable);
    void ShowRank(eItemRank rank);
    void SetItemDetailTimePeriod(const ItemData& row);
    void SetBottomData(const ItemData& row);
    void OnClickLock();

    ItemPtr _item;
    std::optional<eItemRank> _shownRank;
};

}
