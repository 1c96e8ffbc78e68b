#pragma once

#include <cstdint>

#include "client/data/Row.h"
#include "client/protocol/enums/QuickSlot.h"

namespace vanta {

struct ItemData;
struct SkillBaseData;

// What a quick slot holds, or is to hold. With `None` it is nothing.
struct QuickInfos {
    eQuickSlotEntityType entityType{};
    // A skill or an item.
    int32_t entityId = 0;
    // Only of an `Item`, which is one of the bag; a `ConsumeItem` stands for all stacks.
    int64_t itemSerial = 0;

    bool IsEmpty() const { return entityType == eQuickSlotEntityType::None; }
    bool operator==(const QuickInfos&) const = default;

    // Null if it is none, or the tables lack it.
    Row<SkillBaseData> SkillRow() const;
    Row<ItemData> ItemRow() const;
};

}
