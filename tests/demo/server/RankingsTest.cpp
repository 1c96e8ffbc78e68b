// The boards, as a player is shown them.

#include <algorithm>
#include <set>
#include <string>

#include <gmock/gmock.h>

#include "client/protocol/Ranking.h"
#include "tests/demo/server/HeroWorld.h"

using namespace vanta;
using Result = ePacketCommonResult;

namespace {

// Asks for the boards of fighters, characters and guilds as a client does, and compares them with
// the hero's state on the server. A reply holds the ranked list and, apart from it, the player's
// own entry, which is there even without a rank. Boards are rebuilt only at intervals, so a
// changed score shows after the time that the reply itself names.
class RankingsTest : public HeroWorld {
protected:
    SC_RankingInfo Ask(eRankingType type, int32_t subType = 0) {
        return ann.Ask<SC_RankingInfo>(CS_RankingInfo{type, subType});
    }
};

}

TEST_F(RankingsTest, FightersAreListedByTheirScore) {
    SC_RankingInfo board = Ask(eRankingType::Pvp);
    EXPECT_EQ(board.result, Result::Success);
    EXPECT_GE(board.rankinInfoList.size(), 60u);
    EXPECT_LE(board.rankinInfoList.size(), 100u);
    EXPECT_TRUE(std::ranges::is_sorted(board.rankinInfoList, std::greater(), &RankingPacket::score));
    const RankingPacket& own = board.myRankinInfo;
    EXPECT_EQ(own.ownerId, Ann().place.charId);
    // Ranks begin at 1 and the list at 0, hence the subtraction.
    EXPECT_EQ(board.rankinInfoList.at(own.rankNo - 1).ownerId, own.ownerId);
    EXPECT_EQ(own.UnPackingPvpRanking().winCount, Hero().pvp.counts.kills);
    EXPECT_GT(own.prevRankNo, 0);

    // Whatever happens shows after some minutes.
    Hero().pvp.counts.kills += 1000;
    // The old rank still holds until the next refresh, however large the lead.
    EXPECT_EQ(Ask(eRankingType::Pvp).myRankinInfo.rankNo, own.rankNo);
    run.Run(board.remainRefreshTime);
    RankingPacket risen = Ask(eRankingType::Pvp).myRankinInfo;
    EXPECT_EQ(risen.rankNo, 1);
    EXPECT_EQ(risen.prevRankNo, own.rankNo);
    // The difference is the new rank less the former one, so a rise is negative: from 5 to 1 it
    // would be -4.
    EXPECT_EQ(risen.diffRank, 1 - own.rankNo);

    EXPECT_EQ(Ask(eRankingType::Pvp, 99).result, Result::NotFoundRankingInfo);
}

TEST_F(RankingsTest, CharactersAreListedByTheirExperienceAndGuildsByTheirs) {
    SC_RankingInfo all = Ask(eRankingType::Character);
    EXPECT_EQ(all.rankinInfoList.size(), 100u);
    EXPECT_GT(std::ranges::count(all.rankinInfoList, -9999, &RankingPacket::diffRank), 1);
    EXPECT_EQ(all.myRankinInfo.ownerId, Ann().place.charId);
    EXPECT_EQ(all.rankinInfoList.at(all.myRankinInfo.rankNo - 1).name, all.myRankinInfo.name);
    EXPECT_GT(std::ranges::count(all.rankinInfoList, "Corvin", &RankingPacket::name), 0);
    EXPECT_EQ(all.rankinInfoList[0].UnPackingCharacterRanking().crestId, 1);

    // Those who are not ranked are told so.
    for (int32_t type : {11, 21, 31, 41, 51, 61}) {
        SC_RankingInfo board = Ask(eRankingType::Character, type);
        EXPECT_EQ(board.subType, type);
        EXPECT_EQ(board.rankinInfoList.size(), 100u);
        EXPECT_TRUE(std::ranges::all_of(board.rankinInfoList,
                                        [type](const RankingPacket& one) { return one.characterClass == type; }));
        EXPECT_EQ(board.myRankinInfo.ownerId, Ann().place.charId);
        EXPECT_EQ(board.myRankinInfo.rankNo, 0);
    }

    SC_RankingInfo guilds = Ask(eRankingType::Guild);
    EXPECT_EQ(guilds.rankinInfoList.size(), 100u);
    std::set<std::string> masters;
    for (const RankingPacket& guild : guilds.rankinInfoList) masters.insert(guild.UnPackingGuildRanking().guildMaster);
    // The set drops duplicates, so 100 names for 100 guilds mean that nobody leads two of them.
    EXPECT_EQ(masters.size(), 100u);
}
