#pragma once

#include <cstdint>

#include "client/data/Row.h"
#include "client/data/StatOption.h"
#include "client/data/records/Item.h"
#include "client/protocol/Item.h"
#include "client/protocol/enums/Character.h"

namespace vanta {

// An item as lists and cards know it: the server's record, its row in the table, its cooldown, and the marks that
// windows put on it. Functions that read the row throw if it is missing.
class InstanceItem : public ItemPacket {
public:
    using ListedAs = InstanceItem;

    bool newItem = false;
    bool checkTarget = false;
    bool disableTarget = false;
    bool swapTarget = false;
    bool greyEmptyTarget = false;
    bool collectionComplete = false;

    explicit InstanceItem(const ItemPacket& pk);
    // One that is only shown, and has no serial.
    InstanceItem(int itemId, int64_t count, int enchantLevel = 0, int renewedId = 0);

    // Null if the table lacks the id.
    Row<ItemData> itemData() const { return _itemData; }

    bool CanUseItem(eCharacterClass classType) const;
    bool IsEquipTypeItem() const { return _itemData->EquipSlotType != eEquipSlotType::None; }
    // In the set that is worn now.
    bool IsEquipedItem() const;
    bool IsBrokenItem() const;
    // Its own stats, followed by those of its enchant level. The same stat may be there twice.
    StatOptions GetModuleList() const;
    // One of its option slots is free.
    bool IsEmptyOptionStatList() const;

    // By the server's clock. A cooldown is never shortened.
    void SetLimitCooltime(DateTime time, int seconds);
    bool IsCooldownRunning() const;
    int GetLeftCooldownMs() const;
    // The remaining fraction; 1 without a cooldown.
    float GetLeftCooldownPer() const;

private:
    Row<ItemData> _itemData;
    DateTime _endCooldown;
    int _totalCooldown = 0;
};

}
