/*
 * Carries a purchase in the cash store from the order to the bag. CS_BM_Buy orders a product and
 * is answered by SC_BM_Buy, or by SC_BMNeedBilling when payment has to come first; products that
 * wait are listed by SC_CashItemStorageList and taken out by their idx with
 * CS_PopFromCashItemStorage. Two more requests ask how often products have been bought, and their
 * replies share BMPacket with the purchase. Every request here is marked Lock and every packet
 * from the server Unlock, so a new request and its replies need the same pairing.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/protocol/Packet.h"
#include "client/protocol/enums/PacketResult.h"
#include "engine/base/DateTime.h"

namespace vanta {

// How often the player has bought a product of the cash store.
struct BMPacket {
    int32_t bmStoreId = 0;
    // A total kept per product, unlike the count in CS_BM_Buy, which belongs to a single order.
    int32_t buyCount = 0;
    // The client asks again once the product's day, week or month from then on is over.
    DateTime lastRefreshDate;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "bmStoreId", &BMPacket::bmStoreId);
        member(2, "buyCount", &BMPacket::buyCount);
        member(3, "lastRefreshDate", &BMPacket::lastRefreshDate);
    }
};

// A bought product that waits to be taken into the bag.
struct CashItemStoragePacket {
    // Names this one entry, which bmStoreId cannot do: two purchases of product 7 would both have
    // bmStoreId 7. It is 64 bits wide, as are the lists that quote it in CS_PopFromCashItemStorage
    // and its reply.
    int64_t idx = 0;
    int32_t bmStoreId = 0;
    DateTime buyTime;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "idx", &CashItemStoragePacket::idx);
        member(2, "bmStoreId", &CashItemStoragePacket::bmStoreId);
        member(3, "buyTime", &CashItemStoragePacket::buyTime);
    }
};

struct CS_BM_Buy {
    static constexpr PacketInfo Info{ePacketId::CS_BM_Buy, eThrowPacketType::GatewayToGame, ePacketMark::Lock};

    int32_t BMId = 0;
    int32_t count = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "BMId", &CS_BM_Buy::BMId);
        member(2, "count", &CS_BM_Buy::count);
    }
};

struct SC_BM_Buy {
    static constexpr PacketInfo Info{ePacketId::SC_BM_Buy, eThrowPacketType::GameToGateway, ePacketMark::Unlock};

    ePacketCommonResult result{};
    // The state of the product after the order, in the same form as an entry of SC_BM_BuyList, so
    // both can update the same record of the client.
    BMPacket bmInfo;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_BM_Buy::result);
        member(2, "bmInfo", &SC_BM_Buy::bmInfo);
    }
};

// Asks how often these products have been bought.
struct CS_BM_BuyList {
    static constexpr PacketInfo Info{ePacketId::CS_BM_BuyList, eThrowPacketType::GatewayToGame, ePacketMark::Lock};

    std::vector<int32_t> idList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "idList", &CS_BM_BuyList::idList);
    }
};

struct SC_BM_BuyList {
    static constexpr PacketInfo Info{ePacketId::SC_BM_BuyList, eThrowPacketType::GameToGateway, ePacketMark::Unlock};

    ePacketCommonResult result{};
    // Entries bring their own bmStoreId. Match them by it and not by their place in idList, as
    // nothing in the packet ties the order or length of the two lists together.
    std::vector<BMPacket> buyList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_BM_BuyList::result);
        member(2, "buyList", &SC_BM_BuyList::buyList);
    }
};

// The product has to be paid for first.
struct SC_BMNeedBilling {
    // Marked Unlock like SC_BM_Buy, since it too can end the wait that a CS_BM_Buy began. Without
    // the mark, that order would have no Unlock to go with its Lock.
    static constexpr PacketInfo Info{ePacketId::SC_BMNeedBilling, eThrowPacketType::GameToGateway, ePacketMark::Unlock};

    int32_t bmStoreId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "bmStoreId", &SC_BMNeedBilling::bmStoreId);
    }
};

struct CS_CashItemStorageList {
    static constexpr PacketInfo Info{ePacketId::CS_CashItemStorageList, eThrowPacketType::GatewayToGame,
                                     ePacketMark::Lock};

    // There are no fields to visit, but the function has to exist so that code which calls Members
    // on any packet type also compiles for this one.
    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

struct SC_CashItemStorageList {
    static constexpr PacketInfo Info{ePacketId::SC_CashItemStorageList, eThrowPacketType::GameToGateway,
                                     ePacketMark::Unlock};

    // The packet has no result, so an empty list is all that it can say when nothing is waiting.
    std::vector<CashItemStoragePacket> cashItemStorageList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "cashItemStorageList", &SC_CashItemStorageList::cashItemStorageList);
    }
};

// Takes products into the bag.
struct CS_PopFromCashItemStorage {
    static constexpr PacketInfo Info{ePacketId::CS_PopFromCashItemStorage, eThrowPacketType::GatewayToGame,
                                     ePacketMark::Lock};

    std::vector<int64_t> idxList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "idxList", &CS_PopFromCashItemStorage::idxList);
    }
};

struct SC_PopFromCashItemStorage {
    static constexpr PacketInfo Info{ePacketId::SC_PopFromCashItemStorage, eThrowPacketType::GameToGateway,
                                     ePacketMark::Unlock};

    ePacketCommonResult result{};
    // The idx values that were taken out. Being a list of its own beside result, it can name fewer
    // than were asked for: with 11, 12 and 13 in idxList and 11 and 13 here, 12 is still waiting.
    std::vector<int64_t> completeList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_PopFromCashItemStorage::result);
        member(2, "completeList", &SC_PopFromCashItemStorage::completeList);
    }
};

// Asks for the products of events, such as the ticket of a battle pass, that have been bought.
struct CS_EventBMList {
    static constexpr PacketInfo Info{ePacketId::CS_EventBMList, eThrowPacketType::GatewayToGame, ePacketMark::Lock};

    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

struct SC_EventBMList {
    static constexpr PacketInfo Info{ePacketId::SC_EventBMList, eThrowPacketType::GameToGateway, ePacketMark::Unlock};

    ePacketCommonResult result{};
    // The request names no ids, so the server decides which products appear, and bmStoreId is what
    // tells them apart.
    std::vector<BMPacket> eventBMList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_EventBMList::result);
        member(2, "eventBMList", &SC_EventBMList::eventBMList);
    }
};

}
