#pragma once

#include <cstdint>
#include <deque>
#include <optional>
#include <vector>

#include "client/core/ContentsBase.h"
#include "client/net/AwaitedReply.h"
#include "client/net/PacketHandlers.h"
#include "client/protocol/Pvp.h"
#include "client/protocol/Ranking.h"
#include "client/ui/LateWindow.h"
#include "engine/base/DateTime.h"
#include "engine/base/Event.h"

namespace vanta {

// A place on the board of those who fight players.
struct InstancePvpHistoryRanking : RankingPacket {
    // What it has packed.
    PvpRankingValues values;

    InstancePvpHistoryRanking() = default;
    explicit InstancePvpHistoryRanking(const RankingPacket& packet)
        : RankingPacket(packet), values(packet.UnPackingPvpRanking()) {}

    bool IsMyPC() const;
};

// The player's fights with other players, as the server has recorded them, and the board of all who fight. A won fight
// can be taunted with for some time, a lost one revenged. After a fight the player's character says a line of its
// player's, if those are switched on.
class PvpHistoryContents : public ContentsBase<PvpHistoryContents> {
public:
    static constexpr ContentsType Type = ContentsType::PvpHistory;
    static const PacketHandlers<PvpHistoryContents> Handlers;

    // Of the records or the board.
    Event<> OnChanged;
    // The server has not computed the board yet.
    Event<> OnBoardMissing;

    static void OpenPvpHistoryWindow();

    static AwaitedReply ReqRanking();
    // Unless `force` is given, nothing is sent for some seconds after a reply.
    AwaitedReply ReqPvpHistoryList(bool force);
    // The reply opens the details,
    void ReqPvpDetailInfo(const PvpHistoryListPacket& record);
    // unless the player has gone on to something else.
    void ForgetDetail() { _detailed.reset(); }
    static void ReqPvpTaunt(const PvpHistoryListPacket& record);
    static void ReqPvpRevenge(const PvpHistoryListPacket& record);

    // By their places.
    const std::vector<InstancePvpHistoryRanking>& GetRankingInfos() const { return _board; }
    // Null if nobody has that place.
    const InstancePvpHistoryRanking* GetRankingInfo(int32_t rank) const;
    // By the server's clock.
    DateTime NextRankingUpdateTime() const { return _nextUpdate; }
    // The player's own entry; without a place it has its name, class and guild alone.
    InstancePvpHistoryRanking MySummary() const;
    // The latest first.
    const std::vector<PvpHistoryListPacket>& GetHistoryList() const { return _records; }
    // The server has told whether there are any.
    bool IsHistoryKnown() const { return _isHistoryKnown; }

    // Those that have not been shown yet.
    std::deque<SC_PvpHistoryTaunt> TauntMessageQueue;
    // Shows those that came while the player was not in a zone.
    void ShowDelayTauntUI();

    void SetRankingInfo(const SC_RankingInfo& packet);
    // Another player has killed the player's character, or the reverse.
    static void OnDead();
    static void OnKill();

protected:
    void OnReset() override;

private:
    void Process_SC_PvpHistoryList(const SC_PvpHistoryList& packet);
    void Process_SC_PvpHistoryDetail(const SC_PvpHistoryDetail& packet);
    void Process_SC_PvpHistoryTaunt(const SC_PvpHistoryTaunt& packet);
    void Process_SC_PvpHistoryRevenge(const SC_PvpHistoryRevenge& packet);

    std::vector<InstancePvpHistoryRanking> _board;
    DateTime _nextUpdate;
    std::vector<PvpHistoryListPacket> _records;
    bool _isHistoryKnown = false;
    // By real time.
    double _heldUntil = 0;
    // Whose details have been asked for.
    std::optional<PvpHistoryListPacket> _detailed;
    LateWindow _detailPopup;
};

}
