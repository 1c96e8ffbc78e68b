/*
 * Covers making items and taking them apart, as three pairs of request and reply. CS_ItemCraft
 * makes items by a recipe, and its reply sums up the outcomes and what is left. CS_CraftingLimit
 * asks about the remaining uses of a recipe without crafting, and CS_ResolveItem dismantles items
 * that are named by their serials. Of the three, crafting alone carries the Lock and Unlock marks.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/protocol/Item.h"
#include "client/protocol/Packet.h"
#include "client/protocol/enums/PacketResult.h"

namespace vanta {

struct CS_ItemCraft {
    // This Lock has its counterpart in the Unlock of SC_ItemCraft. Change the marks as a pair, or
    // one would stand without the other.
    static constexpr PacketInfo Info{ePacketId::CS_ItemCraft, eThrowPacketType::GatewayToGame, ePacketMark::Lock};

    int32_t craftingId = 0;
    // One request can ask for several crafts. It starts at 0, so the sender has to set it.
    int32_t count = 0;
    // The item chosen for each material of the recipe.
    std::vector<int32_t> materialList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "craftingId", &CS_ItemCraft::craftingId);
        member(2, "count", &CS_ItemCraft::count);
        member(3, "materialList", &CS_ItemCraft::materialList);
    }
};

struct SC_ItemCraft {
    static constexpr PacketInfo Info{ePacketId::SC_ItemCraft, eThrowPacketType::GameToGateway, ePacketMark::Unlock};

    ePacketCommonResult result{};
    int32_t craftingId = 0;
    // The three counts sum up the whole request. Which of the crafts failed can't be told from the
    // reply, and the items made are not listed in it.
    int32_t greatSuccessCount = 0;
    int32_t successCount = 0;
    int32_t failCount = 0;
    // What the warehouse still has of the materials.
    std::vector<WarehouseItemPacket> remainMaterialList;
    // How often the recipe can still be used, if it is limited.
    int32_t remainCraftingCount = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_ItemCraft::result);
        member(2, "craftingId", &SC_ItemCraft::craftingId);
        member(3, "greatSuccessCount", &SC_ItemCraft::greatSuccessCount);
        member(4, "successCount", &SC_ItemCraft::successCount);
        member(5, "failCount", &SC_ItemCraft::failCount);
        member(6, "remainMaterialList", &SC_ItemCraft::remainMaterialList);
        member(7, "remainCraftingCount", &SC_ItemCraft::remainCraftingCount);
    }
};

struct CS_CraftingLimit {
    static constexpr PacketInfo Info{ePacketId::CS_CraftingLimit, eThrowPacketType::GatewayToGame};

    // One recipe for each request, so a view of several recipes has to ask several times. The
    // reply repeats the id, which tells the answers apart.
    int32_t craftingId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "craftingId", &CS_CraftingLimit::craftingId);
    }
};

struct SC_CraftingLimit {
    static constexpr PacketInfo Info{ePacketId::SC_CraftingLimit, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    int32_t craftingId = 0;
    // The message has no field that says whether the recipe is limited at all. That has to be
    // known before the number is used.
    int32_t remainCraftingCount = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_CraftingLimit::result);
        member(2, "craftingId", &SC_CraftingLimit::craftingId);
        member(3, "remainCraftingCount", &SC_CraftingLimit::remainCraftingCount);
    }
};

// Dismantles items.
struct CS_ResolveItem {
    static constexpr PacketInfo Info{ePacketId::CS_ResolveItem, eThrowPacketType::GatewayToGame};

    // Serials and not item ids, because particular items are destroyed. The list goes out as one
    // request with a single result for all of it, so there is no outcome per item.
    std::vector<int64_t> itemSerialList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "itemSerialList", &CS_ResolveItem::itemSerialList);
    }
};

struct SC_ResolveItem {
    static constexpr PacketInfo Info{ePacketId::SC_ResolveItem, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // The items gained. Nothing links an entry to the dismantled item that it came from.
    std::vector<ItemPacket> resultItemList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_ResolveItem::result);
        member(2, "resultItemList", &SC_ResolveItem::resultItemList);
    }
};

}
