#pragma once

#include <cstdint>
#include <vector>

#include "client/protocol/Actor.h"
#include "client/protocol/Buff.h"
#include "client/protocol/MyActor.h"
#include "client/protocol/Packet.h"
#include "client/protocol/Skill.h"
#include "client/protocol/enums/PacketResult.h"
#include "client/protocol/enums/Sync.h"
#include "client/protocol/enums/Zone.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Text.h"

// A player enters a zone in three steps: CS_ZoneEnter asks for the zone, CS_ZoneMySpawn for the player's character
// once the zone is loaded, and CS_ZonePlayReady for all that the player has once the character stands there. The way to
// another zone is CS_ZoneLeave, then the same steps again.
namespace vanta {

struct CS_ZoneEnter {
    static constexpr PacketInfo Info{ePacketId::CS_ZoneEnter, eThrowPacketType::GatewayToGame, ePacketMark::Lock};

    // Left at 0: the server knows which.
    int32_t zoneId = 0;
    // LastPosition from the lobby, ZoneMove from another zone.
    eZoneChangeType zoneChangeType{};
    Text charName;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "zoneId", &CS_ZoneEnter::zoneId);
        member(2, "zoneChangeType", &CS_ZoneEnter::zoneChangeType);
        member(3, "charName", &CS_ZoneEnter::charName);
    }
};

struct SC_ZoneEnter {
    static constexpr PacketInfo Info{ePacketId::SC_ZoneEnter, eThrowPacketType::GameToGateway, ePacketMark::Unlock};

    ePacketCommonResult result{};
    int32_t zoneId = 0;
    // In units. The surroundings of this point are loaded first.
    int32_t lastPosX = 0;
    int32_t lastPosZ = 0;
    std::vector<int64_t> channelZoneKeyList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_ZoneEnter::result);
        member(2, "zoneId", &SC_ZoneEnter::zoneId);
        member(3, "lastPosX", &SC_ZoneEnter::lastPosX);
        member(4, "lastPosZ", &SC_ZoneEnter::lastPosZ);
        member(5, "channelZoneKeyList", &SC_ZoneEnter::channelZoneKeyList);
    }
};

// Shows its result if that is a failure.
struct SC_ZoneEnterSub {
    static constexpr PacketInfo Info{ePacketId::SC_ZoneEnterSub, eThrowPacketType::GameToGateway, ePacketMark::Unlock};

    ePacketCommonResult result{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_ZoneEnterSub::result);
    }
};

struct CS_ZoneMySpawn {
    static constexpr PacketInfo Info{ePacketId::CS_ZoneMySpawn, eThrowPacketType::GatewayToGame};

    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

struct SC_ZoneMySpawn {
    static constexpr PacketInfo Info{ePacketId::SC_ZoneMySpawn, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    ActorSyncPacket actorSyncPacket{.actionSyncType = eActionSyncType::Spawn};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_ZoneMySpawn::result);
        member(2, "actorSyncPacket", &SC_ZoneMySpawn::actorSyncPacket);
    }
};

struct CS_ZonePlayReady {
    static constexpr PacketInfo Info{ePacketId::CS_ZonePlayReady, eThrowPacketType::GatewayToGame};

    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

struct SC_ZonePlayReady {
    static constexpr PacketInfo Info{ePacketId::SC_ZonePlayReady, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    MyActorDetailInfoPacket myInfo;
    eWeatherType weatherType{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_ZonePlayReady::result);
        member(2, "myInfo", &SC_ZonePlayReady::myInfo);
        member(3, "weatherType", &SC_ZonePlayReady::weatherType);
    }
};

// Sent instead of SC_ZonePlayReady for a player who comes back after a lost connection.
struct SC_ZonePlayReadyForFastLogin {
    static constexpr PacketInfo Info{ePacketId::SC_ZonePlayReadyForFastLogin, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    MyActorDetailInfoPacket myInfo;
    std::vector<ActorSyncPacket> actorSyncList;
    // What follows is the player's own.
    std::vector<BuffPacket> buffList;
    std::vector<SkillPacket> skillSlotPacket;
    int32_t curHp = 0;
    int32_t curMp = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_ZonePlayReadyForFastLogin::result);
        member(2, "myInfo", &SC_ZonePlayReadyForFastLogin::myInfo);
        member(3, "actorSyncList", &SC_ZonePlayReadyForFastLogin::actorSyncList);
        member(4, "buffList", &SC_ZonePlayReadyForFastLogin::buffList);
        member(5, "skillSlotPacket", &SC_ZonePlayReadyForFastLogin::skillSlotPacket);
        member(6, "curHp", &SC_ZonePlayReadyForFastLogin::curHp);
        member(7, "curMp", &SC_ZonePlayReadyForFastLogin::curMp);
    }
};

struct CS_ZoneLeave {
    static constexpr PacketInfo Info{ePacketId::CS_ZoneLeave, eThrowPacketType::GatewayToGame};

    eZoneChangeType zoneChangeType{};
    // The slot of each item in the bag, by the item's serial.
    OrderedMap<int64_t, int32_t> inventorySlotIndexDic;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "zoneChangeType", &CS_ZoneLeave::zoneChangeType);
        member(2, "inventorySlotIndexDic", &CS_ZoneLeave::inventorySlotIndexDic);
    }
};

struct SC_ZoneLeave {
    static constexpr PacketInfo Info{ePacketId::SC_ZoneLeave, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    eZoneChangeType zoneChangeType{};
    int32_t zoneId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_ZoneLeave::result);
        member(2, "zoneChangeType", &SC_ZoneLeave::zoneChangeType);
        member(3, "zoneId", &SC_ZoneLeave::zoneId);
    }
};

// With Success the client sends a CS_ZoneLeave of this zoneChangeType.
struct SC_ZoneForceChange {
    static constexpr PacketInfo Info{ePacketId::SC_ZoneForceChange, eThrowPacketType::GameToGateway};

    eZoneChangeType zoneChangeType{};
    int32_t zoneId = 0;
    eZoneForceChangeType zoneForceChangeType{};
    ePacketCommonResult result{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "zoneChangeType", &SC_ZoneForceChange::zoneChangeType);
        member(2, "zoneId", &SC_ZoneForceChange::zoneId);
        member(3, "zoneForceChangeType", &SC_ZoneForceChange::zoneForceChangeType);
        member(4, "result", &SC_ZoneForceChange::result);
    }
};

}
