#pragma once

#include <cstdint>

#include "client/core/item/InstanceItem.h"
#include "client/features/hud/notices/UIHUDNewItemNotice.h"

namespace vanta {

// Rare items that the player has gained. They stay longer, and fill the slots from the far end; when all are taken,
// they slide on.
class UIHUDNewEquipItemNotice : public UIHUDNewItemNotice {
public:
    // In this strip, in that of ordinary items, or in none, as the item's row has it.
    static void ShowNewItemObtain(const InstanceItem& item, int64_t addCount);

protected:
    float Beat() const override { return 0.667f; }
    float SlideTime() const override { return 0.5f; }
    int GetSlot() const override;
};

}
