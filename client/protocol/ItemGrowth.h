/*
 * Describes the messages that change an item itself: enchanting it, attaching an option, and
 * appraising and restoring a broken one. The item to change is named by serial, and a material by
 * itemId, since any of its kind will do. Enchanting and attaching use Lock on the request and
 * Unlock on the reply; appraising and restoring use no marks. A broken item is appraised first,
 * which gives it the renewedId that says what restoring takes.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/protocol/Item.h"
#include "client/protocol/Packet.h"
#include "client/protocol/enums/PacketResult.h"

namespace vanta {

struct CS_EnchantItem {
    static constexpr PacketInfo Info{ePacketId::CS_EnchantItem, eThrowPacketType::GatewayToGame, ePacketMark::Lock};

    int64_t sourceItemSerial = 0;
    int32_t materialItemId = 0;
    // Whether to go on at once up to directEnchantLevel, as far as that is safe.
    bool isDirectEnchant = false;
    // A level to reach and not a number of steps: an item at 3 with the value 6 goes up to 6 at
    // most, not to 9. It matters only with isDirectEnchant.
    int32_t directEnchantLevel = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "sourceItemSerial", &CS_EnchantItem::sourceItemSerial);
        member(2, "materialItemId", &CS_EnchantItem::materialItemId);
        member(3, "isDirectEnchant", &CS_EnchantItem::isDirectEnchant);
        member(4, "directEnchantLevel", &CS_EnchantItem::directEnchantLevel);
    }
};

// Reports the outcome by several fields. An enchantLevel above the former one is a success, while
// a brokenItemId other than 0 tells that the item was destroyed and what it has become.
struct SC_EnchantItem {
    static constexpr PacketInfo Info{ePacketId::SC_EnchantItem, eThrowPacketType::GameToGateway, ePacketMark::Unlock};

    ePacketCommonResult result{};
    int64_t sourceItemSerial = 0;
    // The level that the item has now.
    int32_t enchantLevel = 0;
    // Has 64 bits here but 32 in CS_EnchantItem and in ItemPacket::itemId, so handing it on as an
    // item id takes a conversion.
    int64_t materialItemId = 0;
    // What the player gets for a destroyed item.
    std::vector<ItemIdCount> failedItemList;
    // What a destroyed item has become, or 0.
    int32_t brokenItemId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_EnchantItem::result);
        member(2, "sourceItemSerial", &SC_EnchantItem::sourceItemSerial);
        member(3, "enchantLevel", &SC_EnchantItem::enchantLevel);
        member(4, "materialItemId", &SC_EnchantItem::materialItemId);
        member(5, "failedItemList", &SC_EnchantItem::failedItemList);
        member(6, "brokenItemId", &SC_EnchantItem::brokenItemId);
    }
};

// The player has seen the success of an enchant that ItemEnchantData marks with SystemMessage. There is no reply.
struct CS_ConfirmEnchantItem {
    // Has no Lock, as there is no reply that could bring the Unlock.
    static constexpr PacketInfo Info{ePacketId::CS_ConfirmEnchantItem, eThrowPacketType::GatewayToGame};

    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

// The request names the item and the material but no option slot, so the sender can't choose the
// slot here.
struct CS_ItemOptionAttach {
    static constexpr PacketInfo Info{ePacketId::CS_ItemOptionAttach, eThrowPacketType::GatewayToGame,
                                     ePacketMark::Lock};

    int64_t itemSerial = 0;
    int32_t materialItemId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "itemSerial", &CS_ItemOptionAttach::itemSerial);
        member(2, "materialItemId", &CS_ItemOptionAttach::materialItemId);
    }
};

struct SC_ItemOptionAttach {
    static constexpr PacketInfo Info{ePacketId::SC_ItemOptionAttach, eThrowPacketType::GameToGateway,
                                     ePacketMark::Unlock};

    ePacketCommonResult result{};
    // Only tells which item was changed. The option itself is not in the reply and has to be read
    // from the optionStatList of a newer ItemPacket.
    int64_t itemSerial = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_ItemOptionAttach::result);
        member(2, "itemSerial", &SC_ItemOptionAttach::itemSerial);
    }
};

// Restores a broken item.
struct CS_ItemRenewed {
    static constexpr PacketInfo Info{ePacketId::CS_ItemRenewed, eThrowPacketType::GatewayToGame};

    // The serial of the broken item. Its renewedId names the row of materials and is not sent, so
    // the receiver must know it from the item.
    int64_t itemSerial = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "itemSerial", &CS_ItemRenewed::itemSerial);
    }
};

// Doesn't repeat the serial, so the sender must remember which item it asked for until this
// arrives.
struct SC_ItemRenewed {
    static constexpr PacketInfo Info{ePacketId::SC_ItemRenewed, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // An attempt can fail although the request succeeds.
    bool isRenewed = false;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        // Both fields are needed: result tells whether the request was accepted, isRenewed whether
        // the item was restored. A success in result with false in isRenewed is a failed attempt
        // and not an error.
        member(1, "result", &SC_ItemRenewed::result);
        member(2, "isRenewed", &SC_ItemRenewed::isRenewed);
    }
};

// Comes before CS_ItemRenewed for a broken item whose renewedId is still 0, since that is the row
// of materials that restoring needs.
struct CS_ItemAppraisal {
    static constexpr PacketInfo Info{ePacketId::CS_ItemAppraisal, eThrowPacketType::GatewayToGame};

    int64_t itemSerial = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "itemSerial", &CS_ItemAppraisal::itemSerial);
    }
};

// Gives both the serial and the new value, so the receiver can find the item and set its renewedId
// from this message alone.
struct SC_ItemAppraisal {
    static constexpr PacketInfo Info{ePacketId::SC_ItemAppraisal, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    int64_t itemSerial = 0;
    // The item's new renewedId.
    int32_t materialGroupId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_ItemAppraisal::result);
        member(2, "itemSerial", &SC_ItemAppraisal::itemSerial);
        member(3, "materialGroupId", &SC_ItemAppraisal::materialGroupId);
    }
};

}
