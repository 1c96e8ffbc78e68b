// The window of those who fight players: its board, how it stays up to date, and what players say after a fight.

#include <string>
#include <vector>

#include <gmock/gmock.h>

#include "client/data/records/Character.h"
#include "client/features/pvp/PvpHistoryContents.h"
#include "client/features/pvp/UICardPVPRankingList.h"
#include "client/features/pvp/UIPvpHistoryWindow.h"
#include "client/platform/options/VantaOptions.h"
#include "client/protocol/Chat.h"
#include "client/protocol/Guild.h"
#include "client/ui/UIManager.h"
#include "client/ui/lists/ReusableScrollRect.h"
#include "engine/ui/Toggle.h"
#include "tests/client/TextIn.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;

// The server ignores requests for the board, but they still count as sent. So TellBoard alone
// decides what the client knows and when, and TakeSent reveals when the client has asked.
class BoardTest : public PlayWorld {
protected:
    // Only the tests themselves tell of the board.
    BoardTest() { Conditions().ignored = {ePacketId::CS_RankingInfo}; }

    static PvpHistoryContents& History() { return PvpHistoryContents::Instance(); }
    static Ref<UIPvpHistoryWindow> Window() { return UIManager::Instance().GetActiveUI<UIPvpHistoryWindow>(); }
    void Open() {
        PvpHistoryContents::OpenPvpHistoryWindow();
        Me().Await("the window", [] { return static_cast<bool>(Window()); }, 5);
        Me().Wait(0.2);
    }
    void OpenTab(ePvpHistoryMenu tab) {
        // The name of the enum value completes the key, as in toggle_menu_Ranking.
        Me().Tap(*Window()->Element<Rectangle>(Format("toggle_menu_{0}", tab)));
        Me().Wait(0.3);
    }
    static std::string ShownTab() {
        // Joins the names of all pages that are active, so two at once would give a text such as
        // "MainRules", which no test expects.
        std::string shown;
        for (std::string_view tab : {"Main", "MyHistory", "Ranking", "Message", "Rules"}) {
            if (Window()->Element(Format("obj_{0}", tab))->IsActive()) shown += tab;
        }
        return shown;
    }

    // The owner's id is the negative rank, so an entry is the player's only if a test sets MyId.
    // Of the packed values the first is the kills and the fourth the guild: "1,2,3,Ashen Oath,1,"
    // shows 1 and Ashen Oath.
    static RankingPacket Fighter(int32_t rank, std::string name, std::string values = "30,20,10,") {
        return {.characterClass = 11,
                .ownerId = -rank,
                .name = name,
                .score = 12345,
                .packingValues = values,
                .rankNo = rank};
    }
    // Unless told otherwise the next board is ten minutes away, so that no refresh comes in
    // between.
    void TellBoard(std::vector<RankingPacket> board, int32_t seconds = 600,
                   ePacketCommonResult result = ePacketCommonResult::Success) {
        Tell(SC_RankingInfo{.result = result,
                            .rankingType = eRankingType::Pvp,
                            .rankinInfoList = std::move(board),
                            .remainRefreshTime = seconds});
    }

    // The names on the first page, with a dash for an empty place.
    static std::string TopTen() {
        std::string names;
        // Three cards for the highest ranks, then seven rows for ranks 4 to 10.
        for (std::string_view key : {"obj_highrank1", "obj_highrank2", "obj_highrank3", "obj_list0", "obj_list1",
                                     "obj_list2", "obj_list3", "obj_list4", "obj_list5", "obj_list6"}) {
            Ref<UICardPVPRankingList> card = Window()->Element<UICardPVPRankingList>(key);
            names += card->IsActive() ? TextIn(*card, "lbl_name") : "-";
        }
        return names;
    }
    static std::string TimeLeft() { return TextIn(*Window(), "lbl_RankingRefreshCausion"); }
    // Takes the lines out, so the next call returns only what has been said since.
    std::vector<std::string> Said() {
        std::vector<std::string> lines;
        for (const CS_ChattingNear& chat : TakeSent<CS_ChattingNear>()) lines.push_back(chat.chatInfo.context.Value());
        return lines;
    }
};

TEST_F(BoardTest, TheFirstPageHasTheFirstTen) {
    Open();
    // The rank decides on the place, not the order of arrival: F comes before E here but stands
    // behind it. Rank 3 is missing and leaves a dash, and rank 11 is past the page.
    TellBoard({Fighter(1, "A"), Fighter(2, "B"), Fighter(4, "D"), Fighter(6, "F"), Fighter(5, "E"), Fighter(11, "X")});
    EXPECT_EQ(TopTen(), "AB-DEF----");
    // Nobody is left from the board before.
    TellBoard({Fighter(3, "C"), Fighter(10, "J")});
    EXPECT_EQ(TopTen(), "--CJ------");
}

TEST_F(BoardTest, EntriesMayBeOdd) {
    Open();
    TellBoard(
        {Fighter(1, "First", "7,8"), Fighter(1, "Second", "1,2,3,Ashen Oath,1,"), Fighter(2, "<b>Third", "x,,,,")});
    // Two claim the first rank. The place goes to the one that came first, while the list below
    // shows both.
    EXPECT_EQ(TopTen().substr(0, 5), "First");
    OpenTab(ePvpHistoryMenu::Ranking);
    std::vector<std::string> rows;
    Ref<ReusableScrollRect> list = Window()->Element<ReusableScrollRect>("scroll_rank");
    for (const Ref<UICardPVPRankingList>& card : list->reusableContent().GetSlotObjectList<UICardPVPRankingList>()) {
        // The list reuses its slots; those without a row are inactive and would add stale lines.
        if (!card->IsActive()) continue;
        rows.push_back(Format("{0} {1} {2}", card->Element<Label>("lbl_name")->Text(), TextIn(*card, "lbl_kill"),
                              TextIn(*card, "lbl_guild")));
    }
    // "7,8" has too few values, so even the 7 is not used and there is no guild. In "x,,,," the x
    // is no number and the guild is empty, which looks the same. What becomes of the tag in the
    // third name is left open.
    EXPECT_THAT(rows, ElementsAre("First 0 길드 없음", "Second 1 Ashen Oath", HasSubstr("Third 0 길드 없음")));
}

TEST_F(BoardTest, ThePlayersOwnPlaceIsBelowTheList) {
    Open();
    TellBoard({Fighter(1, "First")});
    OpenTab(ePvpHistoryMenu::Ranking);
    UICardPVPRankingList& own = *Window()->Element<UICardPVPRankingList>("obj_ranksc");
    // Players who are not on the board still see their own name, with a dash for the rank.
    EXPECT_EQ(TextIn(own, "lbl_rank"), "-");
    EXPECT_EQ(TextIn(own, "lbl_name"), MyName());
    RankingPacket mine = Fighter(12, "Old name");
    // The id makes it the player's entry, although it carries another name.
    mine.ownerId = MyId();
    TellBoard({Fighter(1, "First"), mine});
    EXPECT_EQ(TextIn(own, "lbl_rank"), "12위");
    EXPECT_EQ(TextIn(own, "lbl_point"), "12,345");
    EXPECT_TRUE(own.Element("obj_userbg")->IsActive());

    mine.packingValues = "30,20,10,Old guild,1,";
    EXPECT_NE(TextIn(own, "lbl_guild"), "길드 없음");
    // The board still says "Old guild", but the player's own row goes by what the client knows of
    // its guild, and after this reply there is none.
    Tell(SC_GuildInfo{.result = ePacketCommonResult::NotGuildJoined});
    TellBoard({mine});
    EXPECT_EQ(TextIn(own, "lbl_guild"), "길드 없음");
}

TEST_F(BoardTest, WithoutABoardThereAreTheRecords) {
    Open();
    EXPECT_EQ(ShownTab(), "Main");
    TellBoard({}, 5, ePacketCommonResult::NotFoundRankingInfo);
    EXPECT_EQ(ShownTab(), "MyHistory");
    // Five seconds were told, yet after three the clock still shows fifty-odd: when there is no
    // board, the client waits for a minute at the least.
    Me().Wait(3);
    EXPECT_THAT(TimeLeft(), HasSubstr("0분 5")) << "it is not asked for so soon";
    OpenTab(ePvpHistoryMenu::Main);
    EXPECT_EQ(ShownTab(), "MyHistory") << "there is nothing to see";

    OpenTab(ePvpHistoryMenu::Message);
    // An empty board closes the main page, but it does not take the player away from this one.
    TellBoard({});
    EXPECT_EQ(ShownTab(), "Message") << "the player may be writing";
    TellBoard({Fighter(1, "First")});
    OpenTab(ePvpHistoryMenu::Main);
    EXPECT_EQ(ShownTab(), "Main");
}

TEST_F(BoardTest, ItIsAskedForWhenItIsDue) {
    TellBoard({Fighter(1, "First")}, 75);
    // Drops earlier requests, so that the one counted below is that of opening the window, which
    // asks although the board is not due yet.
    TakeSent<CS_RankingInfo>();
    Open();
    EXPECT_THAT(TakeSent<CS_RankingInfo>(), SizeIs(1));
    EXPECT_THAT(TimeLeft(), HasSubstr("1분 1"));
    OpenTab(ePvpHistoryMenu::MyHistory);
    // 70 of the 75 seconds pass without another request.
    Me().Wait(70);
    TakeSent<CS_PvpHistoryList>();
    EXPECT_THAT(TakeSent<CS_RankingInfo>(), IsEmpty());
    Me().Wait(10);
    EXPECT_EQ(TimeLeft(), "갱신 중...");
    // The request is out and gets no reply, as the server ignores it. Even a whole minute must not
    // bring a second one.
    Me().Wait(60);
    EXPECT_THAT(TakeSent<CS_RankingInfo>(), SizeIs(1)) << "a reply may take its time";
    EXPECT_THAT(TakeSent<CS_PvpHistoryList>(), SizeIs(1));
    // Three seconds are told, but after 1.5 the clock shows eight and a bit: a board is kept for
    // ten at the least.
    TellBoard({Fighter(1, "First")}, 3);
    Me().Wait(1.5);
    EXPECT_THAT(TimeLeft(), HasSubstr("0분 8")) << "that is the least";
}

TEST_F(BoardTest, ThePlayerSaysALineAfterAFight) {
    PvpHistoryContents::OnKill();
    EXPECT_THAT(Said(), IsEmpty()) << "it is switched off";
    // Both are emptied, so that the lines said below can come only from the two fields.
    VantaOptions::pvpHistory.Victory = "";
    VantaOptions::pvpHistory.Defeat = "";
    Open();
    OpenTab(ePvpHistoryMenu::Message);
    // The switch is stored as soon as it is touched. Cancel goes back to the stored options, and
    // the lines at the end are said all the same.
    Me().Tap("toggle_check");
    // The system may end the game before the window closes.
    VantaOptions::pvpHistory.Cancel();
    Me().Write("input_victory", "Ha\u00e9!");
    Me().Write("input_defeat", "Ouch");
    // While the field still has the focus.
    Window()->Close();
    Me().Wait(0.5);
    PvpHistoryContents::OnKill();
    PvpHistoryContents::OnDead();
    Me().Wait(0.2);
    EXPECT_THAT(Said(), ElementsAre("Ha!", "Ouch"));
    VantaOptions::pvpHistory.Cancel();
    EXPECT_EQ(VantaOptions::pvpHistory.Defeat, "Ouch") << "it is stored";
    // An empty line is not sent at all, even with the switch on.
    VantaOptions::pvpHistory.Defeat = "";
    PvpHistoryContents::OnDead();
    Me().Wait(0.2);
    EXPECT_THAT(Said(), IsEmpty());
}

TEST_F(BoardTest, RecordsAreHeldForSomeSecondsAndForOneCharacter) {
    Tell(SC_PvpHistoryList{{{.historySerial = 1, .name = "Rival"}}});
    // With false the client is content with records that have just come; with true it asks in any
    // case.
    History().ReqPvpHistoryList(false);
    Me().Wait(0.1);
    EXPECT_THAT(TakeSent<CS_PvpHistoryList>(), IsEmpty());
    History().ReqPvpHistoryList(true);
    Me().Wait(0.1);
    EXPECT_THAT(TakeSent<CS_PvpHistoryList>(), SizeIs(1));

    // Told once more so that the records are fresh. When they are asked for below, it is because
    // of the lobby and not of their age.
    Tell(SC_PvpHistoryList{{{.historySerial = 1, .name = "Rival"}}});
    Me().ReturnToLobby();
    EXPECT_THAT(History().GetHistoryList(), IsEmpty());
    TakeSent<CS_PvpHistoryList>();
    History().ReqPvpHistoryList(false);
    Me().Wait(0.1);
    EXPECT_THAT(TakeSent<CS_PvpHistoryList>(), SizeIs(1));
}

}
}
