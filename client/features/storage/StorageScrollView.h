#pragma once

#include "client/features/inventory/ItemScrollView.h"

namespace vanta {

// The grid of what is in the warehouse, in the order of its slots. Its owner calls UpdateItemList when that changes.
class StorageScrollView : public ItemScrollView {
public:
    static constexpr int32_t STORAGE_ITEM_SLOT_ATTR =
        UICardItemSlot::Usable | UICardItemSlot::Selectable | UICardItemSlot::LongPressDetailInfo |
        UICardItemSlot::SimpleTooltip | UICardItemSlot::StackText | UICardItemSlot::UseableText |
        UICardItemSlot::EquippedIcon | UICardItemSlot::CanNotUseImage | UICardItemSlot::GradeBackground |
        UICardItemSlot::Locked | UICardItemSlot::EnchantLevel | UICardItemSlot::CheckTarget |
        UICardItemSlot::AttachedOption | UICardItemSlot::Broken | UICardItemSlot::GreyEmptyIcon |
        UICardItemSlot::ApprisalIcon;

    StorageScrollView();

    // Those that the filter lets pass.
    Items GetCurrentCategoryItems() const;
    // Shows what is there now, and refreshes those that have changed. The selection stays.
    void UpdateItemList(const Items& items);
};

}
