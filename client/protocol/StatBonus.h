/*
 * Describes how a player spends stat points. The request can raise several stats at once, and the
 * answer brings the resulting counts for all of them, along with those from elixirs.
 */
#pragma once

#include <cstdint>

#include "client/protocol/Packet.h"
#include "client/protocol/enums/PacketResult.h"
#include "client/protocol/enums/Stat.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

// Holds increments, while the answer holds totals: 3 points added to a count of 10 come back as
// 13. The answer's values therefore replace the old ones and must not be added to them.
struct CS_StatBonus {
    static constexpr PacketInfo Info{ePacketId::CS_StatBonus, eThrowPacketType::GatewayToGame};

    // Points to add. Empty, it only asks for the counts, as after an elixir.
    OrderedMap<eStatType, int32_t> bonusStatDic;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "bonusStatDic", &CS_StatBonus::bonusStatDic);
    }
};

// The new counts, as in MyActorDetailInfoPacket, where remainStatPoint is bonusStatPoint and curStr is bonusStr.
struct SC_StatBonus {
    static constexpr PacketInfo Info{ePacketId::SC_StatBonus, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // The points that can still be given out, after those of the request are taken off.
    int32_t remainStatPoint = 0;
    int32_t curStr = 0;
    int32_t curDex = 0;
    int32_t curInt = 0;
    int32_t curCon = 0;
    int32_t curWis = 0;
    int32_t curFoc = 0;
    // From here on the elixir values repeat the layout above, with points first and then the same
    // six stats. They are kept apart from the cur ones, so neither group includes the other.
    int32_t elixirStatPoint = 0;
    int32_t elixirStr = 0;
    int32_t elixirDex = 0;
    int32_t elixirInt = 0;
    int32_t elixirCon = 0;
    int32_t elixirWis = 0;
    int32_t elixirFoc = 0;
    int32_t elixirStatLimit = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_StatBonus::result);
        member(2, "remainStatPoint", &SC_StatBonus::remainStatPoint);
        member(3, "curStr", &SC_StatBonus::curStr);
        member(4, "curDex", &SC_StatBonus::curDex);
        member(5, "curInt", &SC_StatBonus::curInt);
        member(6, "curCon", &SC_StatBonus::curCon);
        member(7, "curWis", &SC_StatBonus::curWis);
        member(8, "curFoc", &SC_StatBonus::curFoc);
        member(9, "elixirStatPoint", &SC_StatBonus::elixirStatPoint);
        member(10, "elixirStr", &SC_StatBonus::elixirStr);
        member(11, "elixirDex", &SC_StatBonus::elixirDex);
        member(12, "elixirInt", &SC_StatBonus::elixirInt);
        member(13, "elixirCon", &SC_StatBonus::elixirCon);
        member(14, "elixirWis", &SC_StatBonus::elixirWis);
        member(15, "elixirFoc", &SC_StatBonus::elixirFoc);
        member(16, "elixirStatLimit", &SC_StatBonus::elixirStatLimit);
    }
};

}
