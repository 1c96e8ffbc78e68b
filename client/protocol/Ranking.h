#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "client/protocol/Packet.h"
#include "client/protocol/enums/PacketResult.h"
#include "client/protocol/enums/Ranking.h"
#include "engine/base/Text.h"

namespace vanta {

// What an entry says beside its own members, by the type of the ranking. What it lacks is 0 or empty.
struct CharacterRankingValues {
    std::string guildName;
    int32_t crestId = 0;
};

struct PvpRankingValues {
    int32_t winCount = 0;
    int32_t loseCount = 0;
    int32_t assistCount = 0;
    std::string guildName;
    int32_t crestId = 0;
};

struct GuildRankingValues {
    int32_t guildLevel = 0;
    std::string guildMaster;
    int32_t crestId = 0;
    int32_t currentCount = 0;
    int32_t maxCount = 0;
};

struct RankingPacket {
    // An eRankingType.
    int32_t rankingType = 0;
    // 0 for all classes, else an eCharacterClass.
    int32_t subType = 0;
    // Of a guild: its master's.
    int32_t characterClass = 0;
    // A character, or a guild. 0: not ranked.
    int64_t ownerId = 0;
    Text name;
    int64_t score = 0;
    // Of a guild: how it introduces itself.
    Text message;
    // The values that the operations below take out, each followed by a comma.
    Text packingValues;
    int32_t resetKey = 0;
    // Negative: moved up. -9999: new in the ranking.
    int32_t diffRank = 0;
    // 0: not ranked.
    int32_t rankNo = 0;
    // The eRankingGradeType follows from this one.
    int32_t prevRankNo = 0;

    CharacterRankingValues UnPackingCharacterRanking() const;
    PvpRankingValues UnPackingPvpRanking() const;
    GuildRankingValues UnPackingGuildRanking() const;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(2, "rankingType", &RankingPacket::rankingType);
        member(3, "subType", &RankingPacket::subType);
        member(4, "characterClass", &RankingPacket::characterClass);
        member(5, "ownerId", &RankingPacket::ownerId);
        member(6, "name", &RankingPacket::name);
        member(7, "score", &RankingPacket::score);
        member(8, "message", &RankingPacket::message);
        member(9, "packingValues", &RankingPacket::packingValues);
        member(10, "resetKey", &RankingPacket::resetKey);
        member(11, "diffRank", &RankingPacket::diffRank);
        member(12, "rankNo", &RankingPacket::rankNo);
        member(13, "prevRankNo", &RankingPacket::prevRankNo);
    }
};

struct CS_RankingInfo {
    static constexpr PacketInfo Info{ePacketId::CS_RankingInfo, eThrowPacketType::GatewayToGame};

    eRankingType rankingType{};
    // 0 for all classes, else an eCharacterClass.
    int32_t subType = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "rankingType", &CS_RankingInfo::rankingType);
        member(2, "subType", &CS_RankingInfo::subType);
    }
};

struct SC_RankingInfo {
    static constexpr PacketInfo Info{ePacketId::SC_RankingInfo, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    eRankingType rankingType{};
    int32_t subType = 0;
    std::vector<RankingPacket> rankinInfoList;
    // The player's, or that of the player's guild.
    RankingPacket myRankinInfo;
    // Seconds until the ranking is recomputed.
    int32_t remainRefreshTime = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_RankingInfo::result);
        member(2, "rankingType", &SC_RankingInfo::rankingType);
        member(3, "subType", &SC_RankingInfo::subType);
        member(4, "rankinInfoList", &SC_RankingInfo::rankinInfoList);
        member(5, "myRankinInfo", &SC_RankingInfo::myRankinInfo);
        member(6, "remainRefreshTime", &SC_RankingInfo::remainRefreshTime);
    }
};

}
