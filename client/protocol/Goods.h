/*
 * Describes the packets that tell the client about items, currencies and experience. Each struct
 * is plain data with a static Members, which hands a visitor the number, the name and the member
 * pointer of its fields, so one listing serves whatever code walks them. Those that are messages
 * of their own also have Info, with the packet id and the direction. SC_NotifyGoods bundles the
 * changes of items and currencies in its two lists, while CS_CurrencyInfo asks for the currencies
 * and SC_CurrencyInfo answers with the same CurrencyPacket.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/protocol/Item.h"
#include "client/protocol/Packet.h"
#include "client/protocol/enums/Goods.h"
#include "client/protocol/enums/PacketResult.h"
#include "engine/base/DateTime.h"

namespace vanta {

// Because the amount is a total, a receiver overwrites what it has and does not add: a player with
// 500 who gains 20 is sent 520. Applying the same packet twice leaves the same amount.
struct CurrencyPacket {
    // An eItemType.
    int32_t currencyType = 0;
    // All that the player has, not the difference.
    int64_t amount = 0;
    DateTime lastRefreshDate;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "currencyType", &CurrencyPacket::currencyType);
        member(2, "amount", &CurrencyPacket::amount);
        member(3, "lastRefreshDate", &CurrencyPacket::lastRefreshDate);
    }
};

struct NotifyItemPacket {
    // As it is after the change.
    ItemPacket notifyItem;
    eNotifyItemStatus status{};
    // Where the item is stored.
    eItemState notifyTarget{};
    eItemFromType itemFromType{};
    // For an item out of a box, the box's item id.
    int32_t itemFromId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "notifyItem", &NotifyItemPacket::notifyItem);
        member(2, "status", &NotifyItemPacket::status);
        member(3, "notifyTarget", &NotifyItemPacket::notifyTarget);
        member(4, "itemFromType", &NotifyItemPacket::itemFromType);
        member(5, "itemFromId", &NotifyItemPacket::itemFromId);
    }
};

struct NotifyCurrencyPacket {
    CurrencyPacket notifyCurrency;
    eNotifyCurrencyStatus status{};
    eItemFromType currencyFromType{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "notifyCurrency", &NotifyCurrencyPacket::notifyCurrency);
        member(2, "status", &NotifyCurrencyPacket::status);
        member(3, "currencyFromType", &NotifyCurrencyPacket::currencyFromType);
    }
};

// What the player has gained, lost or spent. Replies to requests leave it to this notice.
struct SC_NotifyGoods {
    static constexpr PacketInfo Info{ePacketId::SC_NotifyGoods, eThrowPacketType::GameToGateway};

    std::vector<NotifyItemPacket> notifyItemPacketList;
    std::vector<NotifyCurrencyPacket> notifyCurrencyPacketList;
    // A difference, unlike the currency amounts above, so it counts once for each notice.
    int64_t addExp = 0;
    // Dia.
    int64_t addCash = 0;
    // Then addExp is only shown: the new total comes with SC_BattleEvent.
    bool isLevelUp = false;
    // Not serialised.
    bool isChanged = false;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "notifyItemPacketList", &SC_NotifyGoods::notifyItemPacketList);
        member(2, "notifyCurrencyPacketList", &SC_NotifyGoods::notifyCurrencyPacketList);
        member(3, "addExp", &SC_NotifyGoods::addExp);
        member(4, "addCash", &SC_NotifyGoods::addCash);
        member(5, "isLevelUp", &SC_NotifyGoods::isLevelUp);
        // The number 0, which no other member here has, marks the flag as local. It is still
        // handed to the visitor, so one that writes the packet has to pass over it.
        member(0, "isChanged", &SC_NotifyGoods::isChanged);
    }
};

// With nothing to list, the visitor is never called.
struct CS_CurrencyInfo {
    static constexpr PacketInfo Info{ePacketId::CS_CurrencyInfo, eThrowPacketType::GatewayToGame};

    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

struct SC_CurrencyInfo {
    static constexpr PacketInfo Info{ePacketId::SC_CurrencyInfo, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    std::vector<CurrencyPacket> currencyList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_CurrencyInfo::result);
        member(2, "currencyList", &SC_CurrencyInfo::currencyList);
    }
};

}
