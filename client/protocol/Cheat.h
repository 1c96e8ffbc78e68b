/*
 * Defines what travels between client and servers for developer commands: the command goes up as
 * one text, and the messages that come down carry its result, a dump of the characters around, or
 * one narrow reading such as a drop limit. Each message has a constant Info with its id and route,
 * and a Members function that shows its fields to a visitor. The structs without Info have no id
 * of their own and travel inside other messages. CheatPacketData is the largest of these: it
 * gathers several maps and lists and is sent within SC_Cheat_Data.
 */
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "client/protocol/Buff.h"
#include "client/protocol/Character.h"
#include "client/protocol/Packet.h"
#include "client/protocol/Position.h"
#include "client/protocol/enums/Battle.h"
#include "client/protocol/enums/PacketResult.h"
#include "client/protocol/enums/Stat.h"
#include "engine/base/DateTime.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Text.h"

namespace vanta {

// The battle side of one character. It is kept apart from CharacterPacket, so CheatPacketData
// needs a second map to hold it.
struct CheatBattleInfoPacketData {
    // This map and statValueDic are keyed by different enums. Equal numbers in the two do not mean
    // the same stat, so their entries can't be merged.
    OrderedMap<eBattleStatType, float> battleStatValueDic;
    std::vector<BuffPacket> buffList;
    OrderedMap<eStatType, float> statValueDic;

    // Hands the visitor a number, a name and a pointer to member for each field. No object is
    // involved, so the visitor has to apply the pointers to an instance itself, and it has to call
    // Members of nested types on its own. A field that is not listed here stays invisible to it.
    // Keep each number with its field and give a new field a number of its own.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "battleStatValueDic", &CheatBattleInfoPacketData::battleStatValueDic);
        member(2, "buffList", &CheatBattleInfoPacketData::buffList);
        member(3, "statValueDic", &CheatBattleInfoPacketData::statValueDic);
    }
};

struct aggroMeterInfo {
    // A row names one end of the relation. Whose meter it belongs to can't be read from the row.
    int32_t targetZid = 0;
    int32_t aggroWeight = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "targetZid", &aggroMeterInfo::targetZid);
        member(2, "aggroWeight", &aggroMeterInfo::aggroWeight);
    }
};

// What developers see of the characters around, by their ids in the zone.
struct CheatPacketData {
    // A map in spite of its name, from the id in the zone to the character.
    OrderedMap<int32_t, CharacterPacket> characterInfoList;
    // Nothing ties its keys to those of characterInfoList, so look an id up in each map and allow
    // for its absence.
    OrderedMap<int32_t, CheatBattleInfoPacketData> characterBattleInfoDic;
    // Has the same row type as targetAggroMeterList. The compiler would not notice if the two were
    // swapped; just the numbers 3 and 4 and the names keep them apart.
    std::vector<aggroMeterInfo> characterAggroMeterList;
    std::vector<aggroMeterInfo> targetAggroMeterList;
    // By target, then by attacker.
    OrderedMap<int32_t, OrderedMap<int32_t, int32_t>> targetContributionDic;
    // One value for the whole packet, like pvpPoint, and not one per character as in the maps
    // above.
    int32_t propensityValue = 0;
    int32_t pvpPoint = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "characterInfoList", &CheatPacketData::characterInfoList);
        member(2, "characterBattleInfoDic", &CheatPacketData::characterBattleInfoDic);
        member(3, "characterAggroMeterList", &CheatPacketData::characterAggroMeterList);
        member(4, "targetAggroMeterList", &CheatPacketData::targetAggroMeterList);
        member(5, "targetContributionDic", &CheatPacketData::targetContributionDic);
        member(6, "propensityValue", &CheatPacketData::propensityValue);
        member(7, "pvpPoint", &CheatPacketData::pvpPoint);
    }
};

// The command is not split into a name and arguments, so a new command needs no new field here.
struct CS_Cheat {
    static constexpr PacketInfo Info{ePacketId::CS_Cheat, eThrowPacketType::GatewayToGame};

    // One command that begins with a slash.
    Text cheatStr;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "cheatStr", &CS_Cheat::cheatStr);
    }
};

struct SC_Cheat {
    static constexpr PacketInfo Info{ePacketId::SC_Cheat, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    Text cheatStr;
    // The servers' clock, which a command may have set.
    DateTime currentTime;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_Cheat::result);
        member(2, "cheatStr", &SC_Cheat::cheatStr);
        member(3, "currentTime", &SC_Cheat::currentTime);
    }
};

struct SC_Cheat_Data {
    static constexpr PacketInfo Info{ePacketId::SC_Cheat_Data, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    CheatPacketData data;
    // Seconds.
    float averageUpdateTick = 0;
    // Lies outside CheatPacketData and holds positions alone, so a monster can appear here without
    // an entry in characterInfoList.
    OrderedMap<int32_t, ZelkPositionPacket> zoneMonsterPosData;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_Cheat_Data::result);
        member(2, "data", &SC_Cheat_Data::data);
        member(3, "averageUpdateTick", &SC_Cheat_Data::averageUpdateTick);
        member(4, "zoneMonsterPosData", &SC_Cheat_Data::zoneMonsterPosData);
    }
};

struct SC_Cheat_SyncTest {
    static constexpr PacketInfo Info{ePacketId::SC_Cheat_SyncTest, eThrowPacketType::GameToGateway};

    int32_t zid = 0;
    // Optional, so that a missing position differs from one at zero. Test it before use.
    std::optional<ZelkPositionPacket> pos;
    int32_t frameIndex = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "zid", &SC_Cheat_SyncTest::zid);
        member(2, "pos", &SC_Cheat_SyncTest::pos);
        member(3, "frameIndex", &SC_Cheat_SyncTest::frameIndex);
    }
};

// Sets percentages among the stats of the player's character, as fractions: 0.2 is 20%.
struct SC_Cheat_StatValuePer {
    // The id lacks the Per of the struct's name. Whoever looks for the handler of this message has
    // to search for SC_Cheat_StatValue.
    static constexpr PacketInfo Info{ePacketId::SC_Cheat_StatValue, eThrowPacketType::GameToGateway};

    // An entry of 0.05 stands for 5%. A stat without an entry is not the same as a stat set to 0.
    OrderedMap<eStatType, float> statValueDic;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "statValueDic", &SC_Cheat_StatValuePer::statValueDic);
    }
};

// Has no result field, and neither has SC_Cheat_CraftLimit: the numbers are all that a receiver
// gets.
struct SC_Cheat_DropLimit {
    static constexpr PacketInfo Info{ePacketId::SC_Cheat_DropLimit, eThrowPacketType::GameToGateway};

    int32_t itemId = 0;
    int32_t count = 0;
    DateTime date;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "itemId", &SC_Cheat_DropLimit::itemId);
        member(2, "count", &SC_Cheat_DropLimit::count);
        member(3, "date", &SC_Cheat_DropLimit::date);
    }
};

struct SC_Cheat_CraftLimit {
    static constexpr PacketInfo Info{ePacketId::SC_Cheat_CraftLimit, eThrowPacketType::GameToGateway};

    // The visitor is given the name craftId, whereas SC_CraftingLimit uses craftingId. Code that
    // goes by names has to treat them as two keys.
    int32_t craftId = 0;
    int32_t remainCount = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "craftId", &SC_Cheat_CraftLimit::craftId);
        member(2, "remainCount", &SC_Cheat_CraftLimit::remainCount);
    }
};

}
