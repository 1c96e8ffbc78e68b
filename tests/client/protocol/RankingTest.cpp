/*
 * Unpacks the comma-separated values of ranking entries, once for each kind of ranking. The same
 * text field has another layout in each, so the caller must pick the matching method. The tests
 * are mostly about gaps: which values survive when one is missing.
 */
#include <gtest/gtest.h>

#include "client/protocol/Ranking.h"

namespace vanta {
namespace {

TEST(Ranking, AnEntryOfACharacterNamesItsGuild) {
    auto values = RankingPacket{.packingValues = "Blue,7,"}.UnPackingCharacterRanking();
    EXPECT_EQ(values.guildName, "Blue");
    EXPECT_EQ(values.crestId, 7);

    // A crest without a guild name is dropped.
    EXPECT_EQ(RankingPacket{.packingValues = ",7,"}.UnPackingCharacterRanking().crestId, 0);
    EXPECT_EQ(RankingPacket().UnPackingCharacterRanking().guildName, "");
}

TEST(Ranking, TheCountsOfAFighterDoNotNeedAGuild) {
    // A count that is no number reads as 0 and spoils nothing else. With fewer than three counts
    // the whole entry is given up, so "3,1," does not even keep its 3 wins.
    struct {
        const char* packed;
        int wins, losses, assists;
        const char* guild;
        int crest;
    } cases[] = {
        {"3,1,2,Blue,7,", 3, 1, 2, "Blue", 7},
        {"3,1,2,,7,", 3, 1, 2, "", 0},
        {"3,x,2,", 3, 0, 2, "", 0},
        {"3,1,", 0, 0, 0, "", 0},
    };
    for (const auto& expected : cases) {
        SCOPED_TRACE(expected.packed);
        auto values = RankingPacket{.packingValues = expected.packed}.UnPackingPvpRanking();
        EXPECT_EQ(values.winCount, expected.wins);
        EXPECT_EQ(values.loseCount, expected.losses);
        EXPECT_EQ(values.assistCount, expected.assists);
        EXPECT_EQ(values.guildName, expected.guild);
        EXPECT_EQ(values.crestId, expected.crest);
    }
}

TEST(Ranking, AnEntryOfAGuildHasAllValuesOrNone) {
    auto values = RankingPacket{.packingValues = "4,Ann,7,20,50,"}.UnPackingGuildRanking();
    EXPECT_EQ(values.guildLevel, 4);
    EXPECT_EQ(values.guildMaster, "Ann");
    EXPECT_EQ(values.crestId, 7);
    EXPECT_EQ(values.currentCount, 20);
    EXPECT_EQ(values.maxCount, 50);

    // Only the master is missing, yet the level 4 is gone too.
    EXPECT_EQ(RankingPacket{.packingValues = "4,,7,20,50,"}.UnPackingGuildRanking().guildLevel, 0);
}

}
}
