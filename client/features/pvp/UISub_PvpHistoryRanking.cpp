/*
 * Fills the scrolling list with the whole board, and a separate card with the player's own
 * summary, which is shown whether or not the player is on the board.
 */
#include "client/features/pvp/UISub_PvpHistoryRanking.h"

#include "client/features/pvp/PvpHistoryContents.h"
#include "client/features/pvp/UICardPVPRankingList.h"
#include "client/ui/lists/ReusableScrollRect.h"

namespace vanta {

REGISTER_KIND(UISub_PvpHistoryRanking);

void UISub_PvpHistoryRanking::UpdateUI() {
    const PvpHistoryContents& history = PvpHistoryContents::Instance();
    InstancePvpHistoryRanking own = history.MySummary();
    // The pointer leads to a local variable and is valid only until UpdateUI returns.
    Element<UICardPVPRankingList>("obj_ranksc")->SetData(&own);
    Element<ReusableScrollRect>("scroll_rank")->SetData(history.GetRankingInfos());
}

}
