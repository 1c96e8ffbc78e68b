/*
 * Describes the messages for looking at a shop, buying from it and selling to it. All three
 * requests name the shop by npcZId and shopId. SC_ShopInfo alone brings purchase counts, while the
 * answers to buying and selling consist of a result and nothing else.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/protocol/Packet.h"
#include "client/protocol/enums/PacketResult.h"
#include "engine/base/DateTime.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

// How often the player has bought a shop item in its present day, week or month. A bundle counts as one.
struct ShopPacket {
    int32_t shopItemDataId = 0;
    // Buying two bundles of ten raises this by 2, not by 20.
    int32_t buyCount = 0;
    DateTime lastRefreshDate;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "shopItemDataId", &ShopPacket::shopItemDataId);
        member(2, "buyCount", &ShopPacket::buyCount);
        member(3, "lastRefreshDate", &ShopPacket::lastRefreshDate);
    }
};

struct CS_ShopInfo {
    static constexpr PacketInfo Info{ePacketId::CS_ShopInfo, eThrowPacketType::GatewayToGame};

    int32_t npcZId = 0;
    int32_t shopId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "npcZId", &CS_ShopInfo::npcZId);
        member(2, "shopId", &CS_ShopInfo::shopId);
    }
};

struct SC_ShopInfo {
    static constexpr PacketInfo Info{ePacketId::SC_ShopInfo, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // Items that are missing here have not been bought.
    std::vector<ShopPacket> shopList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_ShopInfo::result);
        member(2, "shopList", &SC_ShopInfo::shopList);
    }
};

// One request can buy several different items. As the map has one entry per key, an item stands in
// it once with its whole amount.
struct CS_ShopBuy {
    static constexpr PacketInfo Info{ePacketId::CS_ShopBuy, eThrowPacketType::GatewayToGame};

    int32_t npcZId = 0;
    int32_t shopId = 0;
    // By shop item: how many, or how many bundles where it is sold in such.
    OrderedMap<int32_t, int32_t> buyItemDic;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "npcZId", &CS_ShopBuy::npcZId);
        member(2, "shopId", &CS_ShopBuy::shopId);
        member(3, "buyItemDic", &CS_ShopBuy::buyItemDic);
    }
};

struct SC_ShopBuy {
    static constexpr PacketInfo Info{ePacketId::SC_ShopBuy, eThrowPacketType::GameToGateway};

    // One result for the whole request. It does not say which entry of buyItemDic it is about, nor
    // what the new counts are.
    ePacketCommonResult result{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_ShopBuy::result);
    }
};

// The keys are the 64-bit serials of the player's own items, not the 32-bit shop item ids that
// CS_ShopBuy uses. The amounts are 64-bit here as well.
struct CS_ShopSell {
    static constexpr PacketInfo Info{ePacketId::CS_ShopSell, eThrowPacketType::GatewayToGame};

    int32_t npcZId = 0;
    int32_t shopId = 0;
    // By serial: how many.
    OrderedMap<int64_t, int64_t> sellItemDic;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "npcZId", &CS_ShopSell::npcZId);
        member(2, "shopId", &CS_ShopSell::shopId);
        member(3, "sellItemDic", &CS_ShopSell::sellItemDic);
    }
};

struct SC_ShopSell {
    static constexpr PacketInfo Info{ePacketId::SC_ShopSell, eThrowPacketType::GameToGateway};

    // Covers all entries of sellItemDic together.
    ePacketCommonResult result{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_ShopSell::result);
    }
};

}
