/*
 * Defines the messages by which the client reads, restores and extends the lists of what a death
 * has cost. Each request has a reply that opens with a result. The structs hold data only: Info
 * gives the id and direction for the frame, and Members hands each field to a visitor as a number,
 * a name and a pointer to member. A restore names its loss by recoverItemSerial, an extension
 * names its list by lossListItemType, and the replies repeat these values.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/protocol/Item.h"
#include "client/protocol/Packet.h"
#include "client/protocol/enums/Inventory.h"
#include "client/protocol/enums/PacketResult.h"

namespace vanta {

// Asks for the current losses. The packet id alone is the request, so the visitor is never called.
struct CS_PkDropItemInfo {
    static constexpr PacketInfo Info{ePacketId::CS_PkDropItemInfo, eThrowPacketType::GatewayToGame};

    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

// What the player has lost by dying. Lost experience is an item of type Exp, and its count the amount.
struct SC_PkDropItemInfo {
    static constexpr PacketInfo Info{ePacketId::SC_PkDropItemInfo, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // Experience and items share this one list, so a reader has to split it by item type. The
    // counters below are already kept apart for the two.
    std::vector<ItemPacket> itemList;
    // How many free restorations have been used.
    int32_t curExpLossFreeRestoreCount = 0;
    int32_t curItemLossFreeRestoreCount = 0;
    // How often each list has been extended.
    int32_t expLossListExtendCount = 0;
    int32_t itemLossListExtendCount = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        // The visitor gets pointers to members, not values, so the same list serves for reading an
        // object and for filling one.
        member(1, "result", &SC_PkDropItemInfo::result);
        member(2, "itemList", &SC_PkDropItemInfo::itemList);
        member(3, "curExpLossFreeRestoreCount", &SC_PkDropItemInfo::curExpLossFreeRestoreCount);
        member(4, "curItemLossFreeRestoreCount", &SC_PkDropItemInfo::curItemLossFreeRestoreCount);
        member(5, "expLossListExtendCount", &SC_PkDropItemInfo::expLossListExtendCount);
        member(6, "itemLossListExtendCount", &SC_PkDropItemInfo::itemLossListExtendCount);
    }
};

// Restores a loss.
struct CS_PkDropItemAction {
    static constexpr PacketInfo Info{ePacketId::CS_PkDropItemAction, eThrowPacketType::GatewayToGame};

    // Picks the one loss to restore. The reply has the same field, which lets the client find the
    // entry that the result is about.
    int64_t recoverItemSerial = 0;
    ePkDropCurrencyType currencyType{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "recoverItemSerial", &CS_PkDropItemAction::recoverItemSerial);
        member(2, "currencyType", &CS_PkDropItemAction::currencyType);
    }
};

struct SC_PkDropItemAction {
    static constexpr PacketInfo Info{ePacketId::SC_PkDropItemAction, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    int64_t recoverItemSerial = 0;
    // The request names only a currency, so it is here that the client learns whether the restore
    // was free.
    bool isFreeRestore = false;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_PkDropItemAction::result);
        member(2, "recoverItemSerial", &SC_PkDropItemAction::recoverItemSerial);
        member(3, "isFreeRestore", &SC_PkDropItemAction::isFreeRestore);
    }
};

// Buys room for one more loss.
struct CS_LossListExpand {
    static constexpr PacketInfo Info{ePacketId::CS_LossListExpand, eThrowPacketType::GatewayToGame};

    eLossListExpandCurrencyType expandCurrencyType{};
    eLossListItemType lossListItemType{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "expandCurrencyType", &CS_LossListExpand::expandCurrencyType);
        member(2, "lossListItemType", &CS_LossListExpand::lossListItemType);
    }
};

struct SC_LossListExpand {
    static constexpr PacketInfo Info{ePacketId::SC_LossListExpand, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // How often this list has been extended.
    int32_t currentLossListCount = 0;
    // Says which list currentLossListCount belongs to: SC_PkDropItemInfo has a separate counter
    // for each, expLossListExtendCount and itemLossListExtendCount.
    eLossListItemType lossListItemType{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_LossListExpand::result);
        member(2, "currentLossListCount", &SC_LossListExpand::currentLossListCount);
        member(3, "lossListItemType", &SC_LossListExpand::lossListItemType);
    }
};

}
