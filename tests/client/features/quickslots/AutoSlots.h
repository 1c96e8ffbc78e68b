#pragma once

#include <vector>

#include "client/features/quickslots/QuickslotContents.h"

namespace vanta {

// The quick slots hold these and nothing else, in this order, and all are automatic. The server knows nothing of it.
inline void FillAutoSlots(eQuickSlotEntityType type, const std::vector<int32_t>& ids) {
    std::vector<QuickSlotPacket> slots;
    for (int32_t id : ids) slots.push_back({static_cast<int>(slots.size()), type, 0, id, true});
    QuickslotContents::Instance().SetQuickslot(slots);
}

}
