#pragma once

#include <cstdint>
#include <vector>

#include "client/Namespace.h"
#include "client/protocol/Buff.h"
#include "client/protocol/Character.h"
#include "client/protocol/GuildSummary.h"
#include "client/protocol/Item.h"
#include "client/protocol/Skill.h"
#include "client/protocol/enums/Battle.h"
#include "client/protocol/enums/Stat.h"
#include "client/protocol/enums/Sync.h"
#include "engine/base/DateTime.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

// A character that comes into view or leaves it.
struct ActorSyncPacket {
    eActionSyncType actionSyncType{};
    ProfilePacket profilePacket;
    CharacterPacket characterPacket;
    std::vector<SkillPacket> skillSlotPacket;
    std::vector<OtherItemPacket> otherEquipItemPacket;
    OrderedMap<eStatType, float> otherAdditionalStatValueDic;
    // As fractions: 0.2 is 20%.
    OrderedMap<eStatType, float> otherAdditionalStatPerDic;
    std::vector<BuffPacket> buffList;
    GuildSummaryInfoPacket guildInfo;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "actionSyncType", &ActorSyncPacket::actionSyncType);
        member(2, "profilePacket", &ActorSyncPacket::profilePacket);
        member(3, "characterPacket", &ActorSyncPacket::characterPacket);
        member(4, "skillSlotPacket", &ActorSyncPacket::skillSlotPacket);
        member(5, "otherEquipItemPacket", &ActorSyncPacket::otherEquipItemPacket);
        member(6, "otherAdditionalStatValueDic", &ActorSyncPacket::otherAdditionalStatValueDic);
        member(7, "otherAdditionalStatPerDic", &ActorSyncPacket::otherAdditionalStatPerDic);
        member(8, "buffList", &ActorSyncPacket::buffList);
        member(10, "guildInfo", &ActorSyncPacket::guildInfo);
    }
};

// What has changed about a character in view.
struct UserActorPacket {
    // Bits that say which of the members are valid.
    eUserActorDirtyFlag flag{};
    eBattleState battleState{};
    // All that others see on it now. What is missing here has been taken off.
    std::vector<OtherItemPacket> changedEquipItemPacket;
    int32_t curMorphId = 0;
    int32_t level = 0;
    // New totals. Percentages come as fractions: 0.2 is 20%.
    OrderedMap<eStatType, float> changedStatDic;
    // Until when it is marked for an attack on another player.
    DateTime duelstateTime;
    int32_t propensityGradeId = 0;
    int32_t changedCharTableId = 0;
    GuildSummaryInfoPacket guildInfo;
    int32_t propensityValue = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "flag", &UserActorPacket::flag);
        member(2, "battleState", &UserActorPacket::battleState);
        member(3, "changedEquipItemPacket", &UserActorPacket::changedEquipItemPacket);
        member(4, "curMorphId", &UserActorPacket::curMorphId);
        member(5, "level", &UserActorPacket::level);
        member(6, "changedStatDic", &UserActorPacket::changedStatDic);
        member(7, "duelstateTime", &UserActorPacket::duelstateTime);
        member(8, "propensityGradeId", &UserActorPacket::propensityGradeId);
        member(9, "changedCharTableId", &UserActorPacket::changedCharTableId);
        member(10, "guildInfo", &UserActorPacket::guildInfo);
        member(11, "propensityValue", &UserActorPacket::propensityValue);
    }
};

// Part of no packet.
struct OtherCharacterPacket {
    OrderedMap<eStatType, int64_t> moduleValueDic;
    OrderedMap<eStatType, int64_t> modulePerDic;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "moduleValueDic", &OtherCharacterPacket::moduleValueDic);
        member(2, "modulePerDic", &OtherCharacterPacket::modulePerDic);
    }
};

}
