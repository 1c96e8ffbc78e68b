/*
 * Shows the top ten of the board: ranks 1 to 3 in places of their own, the rest in seven rows.
 * Places that nobody holds get a null entry.
 */
#include "client/features/pvp/UISub_PvpHistoryMain.h"

#include <algorithm>

#include "client/features/pvp/PvpHistoryContents.h"
#include "client/features/pvp/UICardPVPRankingList.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UISub_PvpHistoryMain);

namespace {

constexpr int InPerson = 3;
constexpr int TopTen = 10;

}

void UISub_PvpHistoryMain::UpdateUI() {
    const PvpHistoryContents& history = PvpHistoryContents::Instance();
    for (int rank = 1; rank <= InPerson; ++rank) {
        Element<UICardPVPRankingList>(Format("obj_highrank{0}", rank))->SetData(history.GetRankingInfo(rank));
    }
    const auto& board = history.GetRankingInfos();
    // The binary search needs the board sorted by rank, lowest number first. With ranks 1, 2, 3,
    // 3, 5 it stops at 5, so a second holder of rank 3 gets no row.
    auto next = std::ranges::upper_bound(board, InPerson, {}, &RankingPacket::rankNo);
    for (int row = 0; row < TopTen - InPerson; ++row) {
        bool isTaken = next != board.end() && next->rankNo <= TopTen;
        // The iterator moves on only when an entry is used. Once it meets rank 11 or the end, the
        // remaining rows stay empty.
        Element<UICardPVPRankingList>(Format("obj_list{0}", row))->SetData(isTaken ? &*next++ : nullptr);
    }
}

}
