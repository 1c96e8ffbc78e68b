// The guilds' ranking in the guild's window.

#include <algorithm>
#include <string>
#include <vector>

#include <gmock/gmock.h>

#include "client/features/guild/UIGuildWindow.h"
#include "client/features/rankings/RankingPlace.h"
#include "client/features/rankings/UICardRankList.h"
#include "client/ui/UIManager.h"
#include "client/ui/lists/ReusableScrollRect.h"
#include "tests/client/TextIn.h"
#include "tests/client/features/guild/GuildWorld.h"

namespace vanta {
namespace {

using testing::ElementsAre;

// The tests play the server's part by telling boards through TellBoard and read the tab back as
// short texts. What the client asks for is counted apart from that, so a board can also be told
// without having been requested.
class GuildRankingTabTest : public GuildWorld {
protected:
    // The guild is told before the window opens, because the own card falls back on these values
    // when the guild has no place. The closing call to Requests throws away whatever was sent
    // while opening, so each test counts from zero.
    GuildRankingTabTest() {
        Conditions().ignored.insert(ePacketId::CS_RankingInfo);
        Tell(SC_GuildInfo{.guildInfo = {.id = OwnGuild,
                                        .name = "Evenfall",
                                        .level = 6,
                                        .masterName = "Ada",
                                        .masterCharTableId = 11,
                                        .memberCount = 12,
                                        .crestId = 3,
                                        .introduce = "We rest at dusk."}});
        UIManager::Instance().ShowUI<UIGuildWindow>();
        Me().Wait(0.5);
        Requests();
    }

    static UIGuildWindow& Window() { return *UIManager::Instance().GetActiveUI<UIGuildWindow>(); }
    // Of the board, since the last call.
    int Requests() {
        // Requests for other kinds of ranking are taken out along with these but not counted.
        auto requests = TakeSent<CS_RankingInfo>();
        return static_cast<int>(std::ranges::count(requests, eRankingType::Guild, &CS_RankingInfo::rankingType));
    }
    void Enter(UIGuildWindow::eGuildWindowMenu tab) {
        Window().ShowTab(tab);
        Me().Wait(0.1);
    }

    // A negative change is a rise. The former place is rank minus change, so rank 5 with -2 stood
    // at 7, and rank 6 with 1 stood at 5.
    static RankingPacket Entry(int64_t id, std::string_view name, int32_t rank, int32_t change) {
        return {.rankingType = static_cast<int32_t>(eRankingType::Guild),
                .characterClass = 11,
                .ownerId = id,
                .name = name,
                .message = "Hello.",
                .packingValues = "7,Ben,2,31,40,",
                .diffRank = change,
                .rankNo = rank};
    }
    // The player's own guild comes apart from the board, as it may have no place there. The
    // remaining time is in seconds and counts down to the next ranking.
    void TellBoard(std::vector<RankingPacket> board, const RankingPacket& mine, int32_t remaining) {
        Tell(SC_RankingInfo{.result = ePacketCommonResult::Success,
                            .rankingType = eRankingType::Guild,
                            .rankinInfoList = std::move(board),
                            .myRankinInfo = mine,
                            .remainRefreshTime = remaining});
    }

    // Place, change, place before, name, and whether it is marked as the player's own.
    static std::string Describe(UICardRankList& card) {
        RankingPlace& place = *card.Element<RankingPlace>("objGRank");
        return Format("{0}|{1}|{2}|{3}|{4}", TextIn(place, "txt_rank"), TextIn(place, "txt_rankchange"),
                      TextIn(card, "txtGFormerRank"), TextIn(card, "txtGGuildName"),
                      card.Element("objmyguild")->IsActive() ? "own" : "");
    }
    static std::vector<std::string> Rows() {
        std::vector<std::string> rows;
        auto list = Window().Element<ReusableScrollRect>("sr_ranking");
        for (const Ref<UICardRankList>& card : list->reusableContent().GetSlotObjectList<UICardRankList>()) {
            // The list reuses its slots, so those that are not active hold no row of the present
            // board.
            if (card->IsActive()) rows.push_back(Describe(*card));
        }
        return rows;
    }
};

TEST_F(GuildRankingTabTest, ARowTellsHowThePlaceHasChangedAndWhichGuildIsTheOwn) {
    Enter(UIGuildWindow::eGuildWindowMenu::Ranking);
    TellBoard(
        {Entry(1, "Ash", 3, -117), Entry(2, "Tide", 4, 0), Entry(OwnGuild, "Evenfall", 5, -2), Entry(3, "Pines", 6, 1)},
        Entry(OwnGuild, "Evenfall", 5, -2), 600);
    // Ash would have come from place 120 (3 + 117) and is shown as new, without a former place.
    // Its place has no text, while the fourth has its number. Tide has not moved, so it shows a
    // dash and no former place either.
    EXPECT_THAT(Rows(), ElementsAre("|신규||Ash|", "4|-||Tide|", "5|2|7위|Evenfall|own", "6|1|5위|Pines|"));
    EXPECT_EQ(Describe(*Window().Element<UICardRankList>("card_myguild")), "5|2|7위|Evenfall|own");
}

TEST_F(GuildRankingTabTest, AGuildWithoutAPlaceIsShownAsTheClientKnowsIt) {
    Enter(UIGuildWindow::eGuildWindowMenu::Ranking);
    // An empty entry of its own means that the guild is unranked. The card then takes name, master
    // and introduction from the guild info told in the constructor.
    TellBoard({}, {}, 600);
    UICardRankList& card = *Window().Element<UICardRankList>("card_myguild");
    EXPECT_EQ(Describe(card), "순위 없음|-||Evenfall|own");
    EXPECT_EQ(TextIn(card, "txtGGuildMasterName"), "Ada");
    EXPECT_EQ(TextIn(card, "txtGGuildIntro"), "We rest at dusk.");
    // Its master is not known yet.
    Tell(SC_GuildInfo{.guildInfo = {.id = OwnGuild, .name = "Evenfall", .level = 6}});
    // The board is told again so that the card is filled anew from a guild info with no master in
    // it. It must still get as far as the level.
    TellBoard({}, {}, 600);
    EXPECT_EQ(TextIn(card, "txtGLevel"), "6");
    // An empty board shows a text in place of rows.
    EXPECT_TRUE(Newcomer::Sees("txt_noranking"));
}

TEST_F(GuildRankingTabTest, TheBoardIsAskedForWhenTheServerHasRankedAnew) {
    GiveUpReplies();
    Enter(UIGuildWindow::eGuildWindowMenu::Ranking);
    EXPECT_EQ(Requests(), 1);
    TellBoard({Entry(1, "Ash", 1, 0)}, {}, 754);
    // 754 seconds are 12:34. The last digit is left out, as a moment may already have passed.
    EXPECT_THAT(TextOf("txt_ranking_refreshtime"), testing::HasSubstr("12:3"));
    Enter(UIGuildWindow::eGuildWindowMenu::Member);
    Enter(UIGuildWindow::eGuildWindowMenu::Ranking);
    Me().Wait(740);
    // Going to another tab and back does not ask again while the ranking still holds, and 740
    // seconds are short of the 754.
    EXPECT_EQ(Requests(), 0);
    Me().Wait(20);
    // By now 760 seconds have passed, so the ranking has run out and is asked for once, without
    // any touch.
    EXPECT_EQ(Requests(), 1);

    // A remaining time of 0 must not turn into a request in every frame. The clock stays at 00:00,
    // and the next request waits until the tab is entered again.
    TellBoard({Entry(1, "Ash", 1, 0)}, {}, 0);
    Me().Wait(5);
    EXPECT_THAT(TextOf("txt_ranking_refreshtime"), testing::HasSubstr("00:00"));
    EXPECT_EQ(Requests(), 0);
    Enter(UIGuildWindow::eGuildWindowMenu::Member);
    Enter(UIGuildWindow::eGuildWindowMenu::Ranking);
    EXPECT_EQ(Requests(), 1);
}

}
}
