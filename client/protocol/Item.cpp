/*
 * Works out where an item is worn in an equipment set and merges newer records of it.
 */
#include "client/protocol/Item.h"

namespace vanta {

eEquipSlotType ItemPacket::EquipSlotType(eEquipSetType set) const {
    if (equipSlot.empty()) return eEquipSlotType::None;
    auto index = static_cast<size_t>(set);
    // An entry of 11 with side 1 gives the type 10.
    int32_t side = equipSlotLR.size() == 2 ? equipSlotLR.at(index) : 0;
    return static_cast<eEquipSlotType>(equipSlot.at(index) - side);
}

eEquipSlotLR ItemPacket::EquipSlotLR(eEquipSetType set) const {
    // Throws std::out_of_range if the list has no entry for the set.
    return static_cast<eEquipSlotLR>(equipSlotLR.at(static_cast<size_t>(set)));
}

void ItemPacket::Copy(const ItemPacket& item) {
    if (item.count > 0) {
        *this = item;
        return;
    }
    serial = item.serial;
    itemId = item.itemId;
    charLevel = item.charLevel;
    count = item.count;
}

}
