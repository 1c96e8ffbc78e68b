/*
 * Draws a place as a medal or a number, and beside it the change since the last ranking. SetData
 * first writes the number through ShowText, which clears the medal, and then hides the number
 * again if the place has a medal.
 */
#include "client/features/rankings/RankingPlace.h"

#include <cstdlib>

#include "client/core/text/Localization.h"
#include "client/data/VantaConst.h"
#include "client/ui/UIUtil.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(RankingPlace);

void RankingPlace::SetData(int32_t rankNo, int32_t diffRank, std::string_view unchanged) {
    ShowText(rankNo > 0 ? Format("{0}", rankNo) : Localization::Get("UI_GuildRank_RankOutside"));
    int medal = UIUtil::GetPvpHistoryRankingIconId(rankNo);
    Element<DynamicIcon>("img_medal")->ShowIcon(medal);
    SetActive("txt_rank", medal == 0);

    bool isNew = diffRank == VantaConst::DEFAULT_RANKING_ENTRY_DIFF;
    // A smaller number is a better place: from 5 to 3 is -2, shown as a rise of "2".
    SetActive("obj_rankup", diffRank < 0 && !isNew);
    SetActive("obj_rankdown", diffRank > 0);
    // Widened first, because the lowest 32-bit value has no positive counterpart.
    std::string change = isNew ? Localization::Get("UI_Rank_List_New") : Format("{0}", std::abs(int64_t{diffRank}));
    SetActive("txt_rankchange", diffRank != 0 || !unchanged.empty());
    SetText("txt_rankchange", diffRank == 0 ? unchanged : change);
}

void RankingPlace::ShowText(std::string_view text) {
    Element<DynamicIcon>("img_medal")->ShowIcon(0);
    SetActive("txt_rank", true);
    SetText("txt_rank", text);
}

}
