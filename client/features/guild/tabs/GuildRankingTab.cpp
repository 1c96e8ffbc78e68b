/*
 * Shows the guild ranking and keeps it for as long as the server says that it holds. ShowBoard
 * draws an answer, works out _nextRanking from the seconds left in it and starts FollowTime, which
 * counts down and then asks for the next board. OnShow asks at once only if that time has passed.
 */
#include "client/features/guild/tabs/GuildRankingTab.h"

#include "client/core/util/ServerTime.h"
#include "client/features/guild/GuildManager.h"
#include "client/features/rankings/RankingContents.h"
#include "client/features/rankings/UICardRankList.h"
#include "client/ui/lists/ReusableScrollRect.h"

namespace vanta {

REGISTER_KIND(GuildRankingTab);

namespace {

void AskForGuildBoard() {
    RankingContents::ReqRankingInfo(eRankingType::Guild, 0);
}

// The player's guild, without a place.
void ShowMyUnrankedGuild(UICardRankList& card) {
    const GuildManager& manager = GuildManager::Instance();
    const InstanceMyGuildData& guild = manager.GetMyGuild();
    // Members that are not named here keep their default values.
    card.SetGuild({.characterClass = guild.masterCharTableId,
                   .ownerId = guild.id,
                   .name = guild.name,
                   .message = guild.introduce},
                  {.guildLevel = guild.level,
                   .guildMaster = guild.masterName,
                   .crestId = guild.crestId,
                   .currentCount = guild.memberCount,
                   .maxCount = manager.GetMaxGuildMemberCount()});
}

}

void GuildRankingTab::OnShow() {
    ListenWhileShown(RankingContents::Instance().OnGuildBoard,
                     [this](const SC_RankingInfo& board) { ShowBoard(board); });
    // The rows of the last board are left as they are; only the countdown starts again, and no
    // request is sent.
    if (TroskUtil::ServerTime() < _nextRanking) return StartRoutine(_followingTime, FollowTime());
    AskForGuildBoard();
}

void GuildRankingTab::ShowBoard(const SC_RankingInfo& board) {
    const RankingPacket& mine = board.myRankinInfo;
    SetActive("obj_ranking_myguild_info", true);
    UICardRankList& own = *Element<UICardRankList>("card_myguild");
    // A rankNo of 0 or less means no place, so the card is filled from the manager's data instead.
    mine.rankNo > 0 ? own.SetGuild(mine) : ShowMyUnrankedGuild(own);
    Element<ReusableScrollRect>("sr_ranking")->SetData(board.rankinInfoList);
    SetActive("txt_noranking", board.rankinInfoList.empty());

    // The seconds count from the arrival: 90 makes the next board due a minute and a half from
    // now. With 0 it is due at once, and FollowTime ends without asking.
    _nextRanking = TroskUtil::ServerTime() + TimeSpan::FromSeconds(board.remainRefreshTime);
    StartRoutine(_followingTime, FollowTime());
}

Routine GuildRankingTab::FollowTime() {
    auto isDue = [this] { return TroskUtil::ServerTime() >= _nextRanking; };
    auto showTimeLeft = [this] { SetText("txt_ranking_refreshtime", RankingContents::TimeLeftText(_nextRanking)); };
    showTimeLeft();
    // A server that names no time is not asked again and again.
    if (isDue()) co_return;
    // Compares with the clock in each round instead of counting rounds, so late wake-ups do not
    // add up.
    while (!isDue()) {
        co_await RealSeconds(1);
        showTimeLeft();
    }
    AskForGuildBoard();
}

}
