#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "client/core/ContentsBase.h"
#include "client/data/Lookup.h"
#include "client/net/AwaitedReply.h"
#include "client/net/PacketHandlers.h"
#include "client/protocol/Ranking.h"
#include "client/protocol/enums/Character.h"
#include "engine/base/DateTime.h"
#include "engine/base/Event.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

// The boards of characters, of all classes and of each, with the player's own places there. The server computes them
// anew now and then; they are asked for again by then. It also sends all other boards on to those who show them.
class RankingContents : public ContentsBase<RankingContents> {
public:
    static constexpr ContentsType Type = ContentsType::Ranking;
    static const PacketHandlers<RankingContents> Handlers;

    // The server has sent the board of that group, or has none. That of all classes comes alone after each computation:
    // the others have been dropped by then.
    Event<eClassGroup> OnChanged;

    // The board of guilds, which is not kept.
    Event<const SC_RankingInfo&> OnGuildBoard;

    static AwaitedReply ReqRankingInfo(eRankingType type, int32_t subType);
    // None stands for all classes. Nothing is sent for a board that is held already.
    void ReqClassGroupRanking(eClassGroup group);
    // All anew: that of all classes at once, the others when they are asked for.
    void ReqMyCalssRankingInfo();

    bool IsHeld(eClassGroup group) const { return _boards.Has(group); }
    // For the group that was asked for last: its board has not come yet.
    bool IsAwaited(eClassGroup group) const { return !IsHeld(group) && _reply.IsAwaited(); }
    // Empty if it is not held.
    const std::vector<RankingPacket>& GetBoard(eClassGroup group) const { return _boards[group]; }
    // None stands for the board of all classes. Null if the player has no place there.
    const RankingPacket* GetMyRanking(eCharacterClass classType) const;
    // By the places that were held before those of now.
    eRankingGradeType GetMyRankingGrade(eCharacterClass classType) const;
    // By the server's clock.
    DateTime NextRankingUpdateTime() const { return _nextUpdate; }
    // "New ranking in 09:59", for a ranking that comes by then.
    static std::string TimeLeftText(DateTime nextRanking);

protected:
    void OnCreate() override;
    // Each character has its own.
    void OnReset() override { _myGrades.Clear(); }

private:
    void Process_SC_RankingInfo(const SC_RankingInfo& packet);

    void SetRankingInfo(const SC_RankingInfo& packet);
    void SetMyRanking(eCharacterClass classType, const RankingPacket& entry);
    void SetRefreshTime(int32_t seconds);
    Routine RefreshInTime();

    Lookup<eClassGroup, std::vector<RankingPacket>> _boards;
    // By the class that the board is for.
    OrderedMap<eCharacterClass, RankingPacket> _myPlaces;
    Lookup<eCharacterClass, eRankingGradeType> _myGrades;
    AwaitedReply _reply;
    DateTime _nextUpdate;
    Executor _refresh;
};

}
