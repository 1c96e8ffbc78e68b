#pragma once

#include <cstdint>
#include <vector>

#include "client/Namespace.h"
#include "client/protocol/enums/Spawn.h"
#include "client/protocol/enums/Teleport.h"
#include "engine/base/Maths.h"
#include "engine/base/Text.h"

// Lines of the files that each zone has for itself. Positions are in world units.
namespace vanta {

// A point of arrival.
struct TeleportData {
    Text name;
    Vector3 center;
    float radius = 0;
    // The CharacterBase ids of the monsters around it.
    std::vector<int32_t> monsterIds;
    int32_t area = 0;
    // In degrees.
    int32_t angle = 0;
    // Bits of eTeleportAreaType.
    int32_t teleportTypeFlag = 0;
    eSpawnPositionType posType{};
    std::vector<int32_t> areaIds;
    // The key by which links refer to it.
    int32_t teleportKey = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(0, "name", &TeleportData::name);
        member(0, "center", &TeleportData::center);
        member(0, "radius", &TeleportData::radius);
        member(0, "monsterIds", &TeleportData::monsterIds);
        member(0, "area", &TeleportData::area);
        member(0, "angle", &TeleportData::angle);
        member(0, "teleportTypeFlag", &TeleportData::teleportTypeFlag);
        member(0, "posType", &TeleportData::posType);
        member(0, "areaIds", &TeleportData::areaIds);
        member(0, "teleportKey", &TeleportData::teleportKey);
    }
};

struct SpawnNPCData {
    int32_t area = 0;
    int32_t npcId = 0;
    Vector3 center;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(0, "area", &SpawnNPCData::area);
        member(0, "npcId", &SpawnNPCData::npcId);
        member(0, "center", &SpawnNPCData::center);
    }
};

}
