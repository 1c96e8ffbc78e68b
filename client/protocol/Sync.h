#pragma once

#include <cstdint>
#include <vector>

#include "client/protocol/Actor.h"
#include "client/protocol/Movement.h"
#include "client/protocol/Packet.h"
#include "client/protocol/enums/Movement.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

struct FieldObjectPacket {
    int32_t zId = 0;
    eFieldObjectState objectState{};
    int32_t itemId = 0;
    float posX = 0;
    float posZ = 0;
    int64_t priorityCharId = 0;
    bool isPartyPriority = false;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "zId", &FieldObjectPacket::zId);
        member(2, "objectState", &FieldObjectPacket::objectState);
        member(3, "itemId", &FieldObjectPacket::itemId);
        member(4, "posX", &FieldObjectPacket::posX);
        member(5, "posZ", &FieldObjectPacket::posZ);
        member(6, "priorityCharId", &FieldObjectPacket::priorityCharId);
        member(7, "isPartyPriority", &FieldObjectPacket::isPartyPriority);
    }
};

struct SC_SyncEvent {
    static constexpr PacketInfo Info{ePacketId::SC_SyncEvent, eThrowPacketType::GameToGateway};

    std::vector<ActorSyncPacket> actorSyncList;
    std::vector<MoveSyncPacket> moveCharList;
    OrderedMap<int32_t, UserActorPacket> actorChangedInfoDic;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "actorSyncList", &SC_SyncEvent::actorSyncList);
        member(5, "moveCharList", &SC_SyncEvent::moveCharList);
        member(6, "actorChangedInfoDic", &SC_SyncEvent::actorChangedInfoDic);
    }
};

struct SC_SyncFieldObject {
    static constexpr PacketInfo Info{ePacketId::SC_SyncFieldObject, eThrowPacketType::GameToGateway};

    std::vector<FieldObjectPacket> fieldObjectList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "fieldObjectList", &SC_SyncFieldObject::fieldObjectList);
    }
};

}
