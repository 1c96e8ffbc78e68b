/*
 * Describes the messages for listing, sorting, wearing, using, locking and deleting the items of a
 * bag, and for enlarging it. They come in pairs: a request from gateway to game and a reply that
 * starts with a result. A single item is named by its serial, since an itemId can be shared by
 * several items. Members passes a key, a name and a member pointer for each field to a visitor,
 * and a field without a line there is not visited. None of these messages carries a Lock or Unlock
 * mark.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/protocol/Item.h"
#include "client/protocol/Packet.h"
#include "client/protocol/enums/Inventory.h"
#include "client/protocol/enums/PacketResult.h"
#include "engine/base/DateTime.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

struct CS_InventoryItem {
    static constexpr PacketInfo Info{ePacketId::CS_InventoryItem, eThrowPacketType::GatewayToGame};

    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

// The bag is split over two lists, and both have to be read to get all of it.
struct SC_InventoryItem {
    static constexpr PacketInfo Info{ePacketId::SC_InventoryItem, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // Leaves out the items of overSlotItemList, so a lookup by serial that searches here alone can
    // miss an item the player has.
    std::vector<ItemPacket> itemList;
    // Items for which the bag has no slots any more. They are in it all the same.
    std::vector<ItemPacket> overSlotItemList;
    // One value for the whole message, apart from the equipSetType that each ItemPacket has of its
    // own.
    eEquipSetType equipSetType{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_InventoryItem::result);
        member(2, "itemList", &SC_InventoryItem::itemList);
        member(3, "overSlotItemList", &SC_InventoryItem::overSlotItemList);
        member(4, "equipSetType", &SC_InventoryItem::equipSetType);
    }
};

// Moves several items in one request. The reply has only a result, so the sender must keep these
// changes itself if it wants to apply them on success or take them back on failure.
struct CS_InventorySlotIndex {
    static constexpr PacketInfo Info{ePacketId::CS_InventorySlotIndex, eThrowPacketType::GatewayToGame};

    // The new slot indices by serial.
    OrderedMap<int64_t, int32_t> changedSlotIndexDic;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        // The map goes to the visitor as a single field, so the visitor must be able to handle a
        // map of serials to indices.
        member(1, "changedSlotIndexDic", &CS_InventorySlotIndex::changedSlotIndexDic);
    }
};

struct SC_InventorySlotIndex {
    static constexpr PacketInfo Info{ePacketId::SC_InventorySlotIndex, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_InventorySlotIndex::result);
    }
};

// Names the item, the side, the action and the set. The slot type is not sent, so it has to follow
// from the item itself.
struct CS_EquipItem {
    static constexpr PacketInfo Info{ePacketId::CS_EquipItem, eThrowPacketType::GatewayToGame};

    int64_t serial = 0;
    eEquipSlotLR slotLR{};
    eEquipActionType equipAction{};
    eEquipSetType setType{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "serial", &CS_EquipItem::serial);
        member(2, "slotLR", &CS_EquipItem::slotLR);
        member(3, "equipAction", &CS_EquipItem::equipAction);
        member(4, "setType", &CS_EquipItem::setType);
    }
};

// Repeats the four fields of the request, so the change can be applied from the reply alone, and
// adds what had to make room.
struct SC_EquipItem {
    static constexpr PacketInfo Info{ePacketId::SC_EquipItem, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    int64_t serial = 0;
    eEquipSlotLR slotLR{};
    eEquipActionType equipAction{};
    eEquipSetType setType{};
    // Items that this took off, or 0.
    int64_t removedMainSerial = 0;
    // A second field beside removedMainSerial, since one change can take off two items. Check both
    // for 0 separately.
    int64_t removedSubSerial = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        // The result takes key 1, so the repeated fields move up by one: serial has key 1 in
        // CS_EquipItem and key 2 here. The keys of the two messages can't be shared.
        member(1, "result", &SC_EquipItem::result);
        member(2, "serial", &SC_EquipItem::serial);
        member(3, "slotLR", &SC_EquipItem::slotLR);
        member(4, "equipAction", &SC_EquipItem::equipAction);
        member(5, "setType", &SC_EquipItem::setType);
        member(6, "removedMainSerial", &SC_EquipItem::removedMainSerial);
        member(7, "removedSubSerial", &SC_EquipItem::removedSubSerial);
    }
};

// Changes the whole set at once, without naming any item. What is worn in the set is found in the
// equipSlot lists of the items, which are indexed by set.
struct CS_EquipSwitching {
    static constexpr PacketInfo Info{ePacketId::CS_EquipSwitching, eThrowPacketType::GatewayToGame};

    eEquipSetType setType{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "setType", &CS_EquipSwitching::setType);
    }
};

struct SC_EquipSwitching {
    static constexpr PacketInfo Info{ePacketId::SC_EquipSwitching, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // Repeats the set, so the receiver need not remember which one it asked for.
    eEquipSetType setType{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_EquipSwitching::result);
        member(2, "setType", &SC_EquipSwitching::setType);
    }
};

struct CS_UseItem {
    static constexpr PacketInfo Info{ePacketId::CS_UseItem, eThrowPacketType::GatewayToGame};

    int64_t serial = 0;
    // Has 32 bits, while ItemPacket::count has 64. A number taken from a large stack must be
    // limited to the range of int32_t before it is put here.
    int32_t count = 0;
    // The reward chosen from a box, by its group, or the pet or morph group to call; else 0.
    int32_t parameter = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "serial", &CS_UseItem::serial);
        member(2, "count", &CS_UseItem::count);
        member(3, "parameter", &CS_UseItem::parameter);
    }
};

struct SC_UseItem {
    static constexpr PacketInfo Info{ePacketId::SC_UseItem, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    int64_t serial = 0;
    // Has 64 bits like ItemPacket::count, so it can be stored there without loss.
    int64_t remainCount = 0;
    // When the item can be used again. Not set if it can be at once.
    DateTime limitCooltime;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_UseItem::result);
        member(2, "serial", &SC_UseItem::serial);
        member(3, "remainCount", &SC_UseItem::remainCount);
        member(4, "limitCooltime", &SC_UseItem::limitCooltime);
    }
};

// Says only how to pay. The request has no number of slots, so the new size is known only from the
// reply.
struct CS_InventorExpand {
    static constexpr PacketInfo Info{ePacketId::CS_InventorExpand, eThrowPacketType::GatewayToGame};

    eInventoryExpandCurrencyType expandCurrencyType{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "expandCurrencyType", &CS_InventorExpand::expandCurrencyType);
    }
};

struct SC_InventorExpand {
    static constexpr PacketInfo Info{ePacketId::SC_InventorExpand, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // The number of slots.
    int32_t currentInventoryCount = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        // Read the result first: currentInventoryCount starts as 0, and a message without a new
        // size would otherwise look like a bag with no slots.
        member(1, "result", &SC_InventorExpand::result);
        member(2, "currentInventoryCount", &SC_InventorExpand::currentInventoryCount);
    }
};

// Asks for a change of the lock on one item, given by serial, with the kind of change in type.
struct CS_ItemLock {
    static constexpr PacketInfo Info{ePacketId::CS_ItemLock, eThrowPacketType::GatewayToGame};

    int64_t serial = 0;
    eItemLockType type{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "serial", &CS_ItemLock::serial);
        member(2, "type", &CS_ItemLock::type);
    }
};

struct SC_ItemLock {
    static constexpr PacketInfo Info{ePacketId::SC_ItemLock, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    int64_t serial = 0;
    // The state as a bool, where the request has an eItemLockType. Take the new state from here
    // and don't compare the two fields, which have different types.
    bool isLocked = false;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_ItemLock::result);
        member(2, "serial", &SC_ItemLock::serial);
        member(3, "isLocked", &SC_ItemLock::isLocked);
    }
};

struct CS_ItemDelete {
    static constexpr PacketInfo Info{ePacketId::CS_ItemDelete, eThrowPacketType::GatewayToGame};

    int64_t serial = 0;
    // Has 64 bits, unlike the count of CS_UseItem, so it can hold any count that an ItemPacket
    // can.
    int64_t count = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "serial", &CS_ItemDelete::serial);
        member(2, "count", &CS_ItemDelete::count);
    }
};

// Repeats serial and count, so the receiver can find the item and needs no record of its request.
struct SC_ItemDelete {
    static constexpr PacketInfo Info{ePacketId::SC_ItemDelete, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    int64_t serial = 0;
    int64_t count = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        // As in the other replies here, result has key 1 and the fields of the request follow:
        // count has key 2 in CS_ItemDelete and key 3 here.
        member(1, "result", &SC_ItemDelete::result);
        member(2, "serial", &SC_ItemDelete::serial);
        member(3, "count", &SC_ItemDelete::count);
    }
};

}
