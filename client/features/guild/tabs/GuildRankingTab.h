#pragma once

#include "client/protocol/Ranking.h"
#include "client/ui/UIBase.h"
#include "engine/base/DateTime.h"

namespace vanta {

// The best guilds, below the player's own. They stay until the server ranks them anew, and are asked for again by then.
class GuildRankingTab : public UICard {
protected:
    void OnShow() override;

private:
    void ShowBoard(const SC_RankingInfo& board);
    Routine FollowTime();

    // By the server's clock.
    DateTime _nextRanking;
    RoutineHandle _followingTime;
};

}
