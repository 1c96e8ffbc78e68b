/*
 * Describes one message that bundles changes to several characters, with separate collections for
 * their state, their movement and their changed details.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/protocol/Actor.h"
#include "client/protocol/Movement.h"
#include "client/protocol/Packet.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

// What has changed among the characters in sight.
struct SC_SyncEvent {
    static constexpr PacketInfo Info{ePacketId::SC_SyncEvent, eThrowPacketType::GameToGateway};

    std::vector<ActorSyncPacket> actorSyncList;
    std::vector<MoveSyncPacket> moveCharList;
    // By zId.
    OrderedMap<int32_t, UserActorPacket> actorChangedInfoDic;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "actorSyncList", &SC_SyncEvent::actorSyncList);
        // The number goes from 1 to 5, so it cannot be worked out from the position in the struct.
        member(5, "moveCharList", &SC_SyncEvent::moveCharList);
        member(6, "actorChangedInfoDic", &SC_SyncEvent::actorChangedInfoDic);
    }
};

}
