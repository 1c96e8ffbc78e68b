/*
 * Two records for the arena: the rule of a round and the room where players wait. Both are passive
 * data whose Members lists the fields to a visitor as number, name and pointer to member, in the
 * order they are declared. A rule mixes enums that choose a way of playing with the numbers and
 * lists that go with such a choice, so its fields are best read together.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/Namespace.h"
#include "client/protocol/enums/Arena.h"
#include "engine/base/Text.h"

namespace vanta {

// How a round of the arena is played and won.
struct ArenaRoundRule {
    int32_t Id = 0;
    int32_t Round = 0;
    int32_t RoundZone = 0;
    int32_t PlayTime = 0;
    Text RoundStartMassage;
    eArenaWinType WinType{};
    int32_t WinTypeValue = 0;
    eArenaGetPointType GetPointType{};
    // The two teams have lists of their own, and these may differ in length or be empty.
    std::vector<int32_t> ATeamTargetID;
    std::vector<int32_t> BTeamTargetID;
    std::vector<int32_t> GetPointTypeValue;
    int32_t DotStayTime = 0;
    int32_t StatusEffectId = 0;
    int32_t KillGetStayTime = 0;
    int32_t KillStatGroupId = 0;
    eArenaUserSpawnType ArenaUserSpawnType{};
    std::vector<int32_t> SpawnTeleportLinkId;
    eArenaReviveType ReviveType{};
    int32_t ReviveCoolTime = 0;

    // The four lists share the type std::vector<int32_t>, so a visitor that handles one handles
    // all. The enums are four different types and need a generic call.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &ArenaRoundRule::Id);
        member(2, "Round", &ArenaRoundRule::Round);
        member(3, "RoundZone", &ArenaRoundRule::RoundZone);
        member(4, "PlayTime", &ArenaRoundRule::PlayTime);
        member(5, "RoundStartMassage", &ArenaRoundRule::RoundStartMassage);
        member(6, "WinType", &ArenaRoundRule::WinType);
        member(7, "WinTypeValue", &ArenaRoundRule::WinTypeValue);
        member(8, "GetPointType", &ArenaRoundRule::GetPointType);
        member(9, "ATeamTargetID", &ArenaRoundRule::ATeamTargetID);
        member(10, "BTeamTargetID", &ArenaRoundRule::BTeamTargetID);
        member(11, "GetPointTypeValue", &ArenaRoundRule::GetPointTypeValue);
        member(12, "DotStayTime", &ArenaRoundRule::DotStayTime);
        member(13, "StatusEffectId", &ArenaRoundRule::StatusEffectId);
        member(14, "KillGetStayTime", &ArenaRoundRule::KillGetStayTime);
        member(15, "KillStatGroupId", &ArenaRoundRule::KillStatGroupId);
        member(16, "ArenaUserSpawnType", &ArenaRoundRule::ArenaUserSpawnType);
        member(17, "SpawnTeleportLinkId", &ArenaRoundRule::SpawnTeleportLinkId);
        member(18, "ReviveType", &ArenaRoundRule::ReviveType);
        member(19, "ReviveCoolTime", &ArenaRoundRule::ReviveCoolTime);
    }
};

// Where players wait for the arena.
struct ArenaWaitRoom {
    int32_t Id = 0;
    int32_t InCharacterLevel = 0;
    int32_t InGold = 0;
    int32_t ZoneSettingDataId = 0;
    int32_t RoundWaitTime = 0;

    // Only int32_t fields occur, so the number or the name, not the type, tells them apart.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &ArenaWaitRoom::Id);
        member(2, "InCharacterLevel", &ArenaWaitRoom::InCharacterLevel);
        member(3, "InGold", &ArenaWaitRoom::InGold);
        member(4, "ZoneSettingDataId", &ArenaWaitRoom::ZoneSettingDataId);
        member(5, "RoundWaitTime", &ArenaWaitRoom::RoundWaitTime);
    }
};

}
