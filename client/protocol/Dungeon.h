/*
 * Covers two kinds of limited dungeon: those that draw on a budget of seconds shared by a group,
 * and daily ones with a number of entries. For the first, the list gives the budgets, an enter
 * request follows, and SC_DungeonTimeLimitNotify updates one budget at a time. For the second,
 * there are also messages for the state of the mission, for the outcome of a run and for buying
 * entries. The two kinds don't share ids: dungeonId is a row of a different table in each.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/protocol/Item.h"
#include "client/protocol/Packet.h"
#include "client/protocol/enums/PacketResult.h"
#include "engine/base/DateTime.h"

namespace vanta {

// The time that the player may spend in a group of dungeons, in seconds.
struct DungeonTimeLimitPacket {
    // The key of a budget. Several dungeons can use up the same one, and the enter request takes a
    // dungeonId, so the receiver has to find the group of a dungeon elsewhere.
    int32_t dungeonGroup = 0;
    // Spent so far.
    int32_t processTime = 0;
    // The time left is not sent. It has to be worked out from the separate parts, so a change of
    // one part means working it out again.
    int32_t limitTime = 0;
    // What items have added to the limit.
    int32_t chargeTime = 0;
    DateTime lastRefreshDate;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "dungeonGroup", &DungeonTimeLimitPacket::dungeonGroup);
        member(2, "processTime", &DungeonTimeLimitPacket::processTime);
        member(3, "limitTime", &DungeonTimeLimitPacket::limitTime);
        member(4, "chargeTime", &DungeonTimeLimitPacket::chargeTime);
        member(5, "lastRefreshDate", &DungeonTimeLimitPacket::lastRefreshDate);
    }
};

struct DailyDungeonPacket {
    int32_t id = 0;
    // Compare lastUpdateTime with the current dungeon day before using this, and not with the
    // calendar date. A record from 04:30 on the 2nd belongs to the day that began at 05:00 on the
    // 1st. At 05:00 on the 2nd it is out of date, though the date is still the same.
    int32_t enterableCount = 0;
    // An entry is not used up: the player may go in again without paying.
    bool isExistProceed = false;
    // Entries bought today.
    int32_t buyCount = 0;
    // The members above hold for this day alone. Days begin at 5 in the morning.
    DateTime lastUpdateTime;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "id", &DailyDungeonPacket::id);
        member(2, "enterableCount", &DailyDungeonPacket::enterableCount);
        member(3, "isExistProceed", &DailyDungeonPacket::isExistProceed);
        member(4, "buyCount", &DailyDungeonPacket::buyCount);
        member(5, "lastUpdateTime", &DailyDungeonPacket::lastUpdateTime);
    }
};

// Takes no fields: the reply covers the groups together and not one that was asked for.
struct CS_DungeonTimeLimitList {
    static constexpr PacketInfo Info{ePacketId::CS_DungeonTimeLimitList, eThrowPacketType::GatewayToGame};

    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

struct SC_DungeonTimeLimitList {
    static constexpr PacketInfo Info{ePacketId::SC_DungeonTimeLimitList, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    std::vector<DungeonTimeLimitPacket> infoList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_DungeonTimeLimitList::result);
        member(2, "infoList", &SC_DungeonTimeLimitList::infoList);
    }
};

struct CS_DungeonTimeLimitEnter {
    static constexpr PacketInfo Info{ePacketId::CS_DungeonTimeLimitEnter, eThrowPacketType::GatewayToGame};

    // A row of DungeonData.
    int32_t dungeonId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "dungeonId", &CS_DungeonTimeLimitEnter::dungeonId);
    }
};

struct SC_DungeonTimeLimitEnter {
    static constexpr PacketInfo Info{ePacketId::SC_DungeonTimeLimitEnter, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // Repeated from the request, so the reply says by itself which dungeon it is about.
    int32_t dungeonId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_DungeonTimeLimitEnter::result);
        member(2, "dungeonId", &SC_DungeonTimeLimitEnter::dungeonId);
    }
};

struct SC_DungeonTimeLimitNotify {
    static constexpr PacketInfo Info{ePacketId::SC_DungeonTimeLimitNotify, eThrowPacketType::GameToGateway};

    // A single budget, without a result. The receiver finds its copy by dungeonGroup and replaces
    // the whole entry.
    DungeonTimeLimitPacket info;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "info", &SC_DungeonTimeLimitNotify::info);
    }
};

struct CS_DailyDungeonList {
    static constexpr PacketInfo Info{ePacketId::CS_DailyDungeonList, eThrowPacketType::GatewayToGame};

    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

struct SC_DailyDungeonList {
    static constexpr PacketInfo Info{ePacketId::SC_DailyDungeonList, eThrowPacketType::GameToGateway};

    // There is no result beside it, unlike in SC_DungeonTimeLimitList. An empty list is therefore
    // no sign of an error by itself.
    std::vector<DailyDungeonPacket> dungeonList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "dungeonList", &SC_DailyDungeonList::dungeonList);
    }
};

struct CS_EnterDailyDungeon {
    static constexpr PacketInfo Info{ePacketId::CS_EnterDailyDungeon, eThrowPacketType::GatewayToGame};

    // A row of DailyDungeon.
    int32_t dungeonId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "dungeonId", &CS_EnterDailyDungeon::dungeonId);
    }
};

struct SC_EnterDailyDungeon {
    static constexpr PacketInfo Info{ePacketId::SC_EnterDailyDungeon, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // The same number may also exist in DungeonData, so keep it apart from the dungeonId of
    // SC_DungeonTimeLimitEnter.
    int32_t dungeonId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_EnterDailyDungeon::result);
        member(2, "dungeonId", &SC_EnterDailyDungeon::dungeonId);
    }
};

struct SC_DailyDungeonMissionState {
    static constexpr PacketInfo Info{ePacketId::SC_DailyDungeonMissionState, eThrowPacketType::GameToGateway};

    int32_t dungeonId = 0;
    // How many are needed is not in the message. The goal has to be looked up by dungeonId.
    int32_t missionCurrentCount = 0;
    // A point in time and not the seconds gone by. To show a running time, subtract it from a
    // clock that agrees with the servers', or the display will be off by the difference.
    DateTime missionStartTime;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "dungeonId", &SC_DailyDungeonMissionState::dungeonId);
        member(2, "missionCurrentCount", &SC_DailyDungeonMissionState::missionCurrentCount);
        member(3, "missionStartTime", &SC_DailyDungeonMissionState::missionStartTime);
    }
};

struct SC_DailyDungeonResult {
    static constexpr PacketInfo Info{ePacketId::SC_DailyDungeonResult, eThrowPacketType::GameToGateway};

    // Tells how the run ended, not whether a request was accepted, which is why it is a bool and
    // not an ePacketCommonResult. It starts as false, so a success has to be set.
    bool isSuccess = false;
    int32_t dungeonId = 0;
    // When the player is sent back.
    DateTime returnTime;
    // May be empty, so don't take a reward for granted when showing the outcome.
    std::vector<ItemIdCountPacket> rewardList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "isSuccess", &SC_DailyDungeonResult::isSuccess);
        member(2, "dungeonId", &SC_DailyDungeonResult::dungeonId);
        member(3, "returnTime", &SC_DailyDungeonResult::returnTime);
        member(4, "rewardList", &SC_DailyDungeonResult::rewardList);
    }
};

struct CS_DailyDungeonBuyTicket {
    static constexpr PacketInfo Info{ePacketId::CS_DailyDungeonBuyTicket, eThrowPacketType::GatewayToGame};

    // There is no field for a number of tickets. Buying more than once takes further requests.
    int32_t dungeonId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "dungeonId", &CS_DailyDungeonBuyTicket::dungeonId);
    }
};

struct SC_DailyDungeBuyTicket {
    // The id has the full word Dungeon, while the struct is spelled SC_DailyDungeBuyTicket. A
    // search for one spelling misses the other.
    static constexpr PacketInfo Info{ePacketId::SC_DailyDungeonBuyTicket, eThrowPacketType::GameToGateway};

    // All that the reply says. It names no dungeon and brings no new enterableCount or buyCount,
    // so the requester has to remember what it asked for and get the new numbers from a
    // DailyDungeonPacket.
    ePacketCommonResult result{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_DailyDungeBuyTicket::result);
    }
};

}
