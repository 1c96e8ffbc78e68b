#pragma once

#include <cstdint>

#include "client/features/inventory/ItemScrollView.h"

namespace vanta {

// The grid of the bag's items in the enchant window, which fills it.
class EnchantScrollView : public ItemScrollView {
public:
    static constexpr int32_t ENCHANT_ITEMSLOT_FUNCTION =
        UICardItemSlot::Usable | UICardItemSlot::Selectable | UICardItemSlot::LongPressDetailInfo |
        UICardItemSlot::SimpleTooltip | UICardItemSlot::StackText | UICardItemSlot::UseableText |
        UICardItemSlot::EquippedIcon | UICardItemSlot::GradeBackground | UICardItemSlot::EnchantLevel |
        UICardItemSlot::IconRaycast | UICardItemSlot::CheckTarget | UICardItemSlot::AttachedOption |
        UICardItemSlot::Broken;
    // Of an item that cannot be enchanted any further.
    static constexpr int32_t ENCHANT_DISABLE_ITEMSLOT_FUNCTION =
        (ENCHANT_ITEMSLOT_FUNCTION | UICardItemSlot::CanNotUseImage) &
        ~(UICardItemSlot::Usable | UICardItemSlot::UseableText);

    EnchantScrollView();
};

}
