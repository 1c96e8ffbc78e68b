/*
 * Carries the player's progress in collections. CS_CollectionInfo asks for it, and
 * SC_CollectionInfo answers with the collections, the ids of the completed ones and a count for
 * each type. Changes come in smaller pieces: registering an item is a request whose reply covers
 * one collection, while a new pet is announced by a notice that can cover several.
 * CollectionPacket is the unit in all three server messages, so a change to its fields alters each
 * of them.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/protocol/Packet.h"
#include "client/protocol/enums/Collection.h"
#include "client/protocol/enums/PacketResult.h"

namespace vanta {

struct CollectionPacket {
    int32_t collectionId = 0;
    // The ids of the items or pets that have been registered.
    std::vector<int32_t> collectionList;
    // Sent as a value of its own and not worked out from the length of collectionList, so a
    // receiver that edits the list has to take care of the state too.
    eCollectionState state{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "collectionId", &CollectionPacket::collectionId);
        member(2, "collectionList", &CollectionPacket::collectionList);
        member(3, "state", &CollectionPacket::state);
    }
};

struct CollectionMaterialCountPacket {
    eCollectionType collectionType{};
    // Registered in all collections of the type but those that are open for a time only.
    int32_t materialCount = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "collectionType", &CollectionMaterialCountPacket::collectionType);
        member(2, "materialCount", &CollectionMaterialCountPacket::materialCount);
    }
};

// The request has no fields, as its id says everything. The empty Members still lets it pass
// through the same visitors as the other messages.
struct CS_CollectionInfo {
    static constexpr PacketInfo Info{ePacketId::CS_CollectionInfo, eThrowPacketType::GatewayToGame};

    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

struct SC_CollectionInfo {
    static constexpr PacketInfo Info{ePacketId::SC_CollectionInfo, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // A plain vector: finding a collection by id takes a scan or an index built by the receiver.
    std::vector<CollectionPacket> collectionList;
    // Only these give their bonuses, whatever the states above say.
    std::vector<int32_t> completedCollectionIdList;
    // Don't replace this by a sum over the lists above, as the counts leave out collections that
    // are open for a time only. With 5 entries registered in lasting collections of a type and 2
    // in a timed one, the count is 5 and the sum is 7.
    std::vector<CollectionMaterialCountPacket> materialCountList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_CollectionInfo::result);
        member(2, "collectionList", &SC_CollectionInfo::collectionList);
        member(3, "completedCollectionIdList", &SC_CollectionInfo::completedCollectionIdList);
        member(4, "materialCountList", &SC_CollectionInfo::materialCountList);
    }
};

struct CS_RegisterItemCollection {
    static constexpr PacketInfo Info{ePacketId::CS_RegisterItemCollection, eThrowPacketType::GatewayToGame};

    int32_t collectionId = 0;
    // The 64-bit serial of one particular item, unlike the 32-bit ids that
    // CollectionPacket::collectionList holds. The two can't be compared.
    int64_t itemSerialId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "collectionId", &CS_RegisterItemCollection::collectionId);
        member(2, "itemSerialId", &CS_RegisterItemCollection::itemSerialId);
    }
};

// Repeats both numbers of the request, so the reply can be matched to it without remembering what
// was asked.
struct SC_RegisterItemCollection {
    static constexpr PacketInfo Info{ePacketId::SC_RegisterItemCollection, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    int32_t collectionId = 0;
    int64_t itemSerialId = 0;
    eCollectionType collectionType{};
    // The whole collection and not just the new entry, so it can take the place of the copy held
    // under the same id. Completed ids and counts do not come along, as they do for a pet.
    CollectionPacket collectionPacket;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_RegisterItemCollection::result);
        member(2, "collectionId", &SC_RegisterItemCollection::collectionId);
        member(3, "itemSerialId", &SC_RegisterItemCollection::itemSerialId);
        member(4, "collectionType", &SC_RegisterItemCollection::collectionType);
        member(5, "collectionPacket", &SC_RegisterItemCollection::collectionPacket);
    }
};

// A new pet has entered the collections that want it.
struct SC_RegisterPetCollectionNotify {
    static constexpr PacketInfo Info{ePacketId::SC_RegisterPetCollectionNotify, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    eCollectionType collectionType{};
    // The pet.
    int32_t materialId = 0;
    // A list, because several collections may want the same pet. SC_RegisterItemCollection needs
    // just one entry, since its request names the collection.
    std::vector<CollectionPacket> collectionList;
    std::vector<int32_t> completedCollectionIdList;
    std::vector<CollectionMaterialCountPacket> materialCountList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_RegisterPetCollectionNotify::result);
        member(2, "collectionType", &SC_RegisterPetCollectionNotify::collectionType);
        member(3, "materialId", &SC_RegisterPetCollectionNotify::materialId);
        member(4, "collectionList", &SC_RegisterPetCollectionNotify::collectionList);
        member(5, "completedCollectionIdList", &SC_RegisterPetCollectionNotify::completedCollectionIdList);
        member(6, "materialCountList", &SC_RegisterPetCollectionNotify::materialCountList);
    }
};

}
