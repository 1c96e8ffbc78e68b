// The boards of characters: which are asked for and when, and what the ranking window makes of them.

#include <string>
#include <vector>

#include <gmock/gmock.h>

#include "client/core/text/PlainText.h"
#include "client/features/chat/ChatManager.h"
#include "client/features/hud/menu/HUDMenu.h"
#include "client/features/rankings/RankingContents.h"
#include "client/features/rankings/UICardRankList.h"
#include "client/features/rankings/UIRankingWindow.h"
#include "client/net/NetworkManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Boards are known by numbers of classes: the Knight group asks for 11 and the Warrior group for
// 21. Board 0 is the one read under the class None.
constexpr int32_t TempleKnight = 11;
constexpr int32_t DarkSlayer = 21;
// Stands in diffRank for an entry that has no former place; a row then shows 신규 ("new") instead of
// a number.
constexpr int32_t NewOnBoard = -9999;

class RankingsTest : public PlayWorld {
protected:
    static RankingContents& Rankings() { return RankingContents::Instance(); }
    static Ref<UIRankingWindow> Window() { return UIManager::Instance().GetActiveUI<UIRankingWindow>(); }

    // The change is the new place minus the former one, so a climb is negative: from 6 to 1 gives
    // -5. Rows show its size without the sign, and nothing for 0. The first part of packingValues
    // is the guild's name.
    static RankingPacket Entry(std::string_view name, int32_t rank, int32_t before = 0) {
        return {.rankingType = static_cast<int32_t>(eRankingType::Character),
                .characterClass = DarkSlayer,
                .ownerId = rank + 90000,
                .name = name,
                .packingValues = "Night Watch,2,",
                .diffRank = before == 0 ? NewOnBoard : rank - before,
                .rankNo = rank,
                .prevRankNo = before};
    }
    // The id is what differs from a stranger's entry, which gets 90000 plus its place.
    RankingPacket Mine(int32_t rank, int32_t before = 0) {
        RankingPacket entry = Entry(MyName(), rank, before);
        entry.ownerId = MyId();
        return entry;
    }
    // The board is taken by value because its entries are stamped with the sub type here. An empty
    // "mine" stands for a player without a place. The default of 600 seconds outlasts the waits of
    // the tests that leave it out, so their boards are not dropped midway.
    void TellBoard(int32_t subType, std::vector<RankingPacket> board, const RankingPacket& mine = {},
                   int32_t remaining = 600) {
        for (RankingPacket& entry : board) entry.subType = subType;
        Tell(SC_RankingInfo{.result = ePacketCommonResult::Success,
                            .rankingType = eRankingType::Character,
                            .subType = subType,
                            .rankinInfoList = std::move(board),
                            .myRankinInfo = mine,
                            .remainRefreshTime = remaining});
    }
    // The boards that have been asked for since the last call.
    std::vector<int32_t> Requested() {
        std::vector<int32_t> boards;
        // Taking the requests also empties the record, so a call whose result is ignored serves to
        // forget what came before.
        for (const CS_RankingInfo& request : TakeSent<CS_RankingInfo>()) {
            EXPECT_EQ(request.rankingType, eRankingType::Character);
            boards.push_back(request.subType);
        }
        return boards;
    }

    void OpenWindow() {
        HUDMenu::OnBtnCallback(eMenuType::Rank);
        Me().Await("the ranking window", [] { return static_cast<bool>(Window()); }, 5);
        Me().Wait(0.5);
    }
    // The first label of that name counts. One that is not found reads as empty, which leaves
    // nothing between two bars in a described row.
    static std::string Text(SceneObject& part, std::string_view key) {
        for (const Ref<Label>& label : part.FindAll<Label>()) {
            if (label->Object().Name() == key) return label->Text();
        }
        return "";
    }
    // What a row of a character shows: place, change, name, guild. A medal is an empty place.
    static std::string Describe(SceneObject& card) {
        return Format("{0}|{1}|{2}|{3}", Text(card, "txt_rank"), Text(card, "txt_rankchange"), Text(card, "lbl_name"),
                      Text(card, "lbl_guild"));
    }
    static std::vector<std::string> Rows() {
        std::vector<std::string> rows;
        auto list = Window()->Element<ReusableScrollRect>("rankScroll");
        for (const Ref<UICardRankList>& card : list->reusableContent().GetSlotObjectList<UICardRankList>()) {
            // The list reuses its cards, and those without an entry are inactive; they would add
            // stale rows.
            if (card->IsActive()) rows.push_back(Describe(card->Object()));
        }
        return rows;
    }
    static std::string MyLine() {
        Ref<SceneObject> line = Window()->Element("cardMyRank");
        return line->IsActive() ? Describe(*line) : "";
    }
    // Needs the open window. A group without a card taps nothing and does not fail by itself.
    void Choose(eClassGroup group) {
        for (const Ref<UICardRankMenu>& card : Window()->Object().FindAll<UICardRankMenu>()) {
            if (card->Group() == group) Me().Tap(card->RectTransform());
        }
        Me().Wait(0.3);
    }
};

TEST_F(RankingsTest, EachBoardIsAskedForOnceUntilTheServerComputesThemAnew) {
    // Board 0 is asked for on its own, before a window is opened or a group requested.
    EXPECT_THAT(Requested(), ElementsAre(0));
    TellBoard(0, {Entry("Ada", 1)}, {}, 90);
    Rankings().ReqClassGroupRanking(eClassGroup::Knight);
    Me().Wait(0.2);
    TellBoard(TempleKnight, {Entry("Ben", 1)}, {}, 90);
    // The Knight board has come by now, so this second request finds it held and sends nothing.
    // That is why its number turns up once below.
    Rankings().ReqClassGroupRanking(eClassGroup::Knight);
    // After 0.2 + 85 seconds the 90 are not over and both boards are still held.
    Me().Wait(85);
    EXPECT_THAT(Requested(), ElementsAre(TempleKnight));
    // At about 95 seconds both are out of date. Board 0 is fetched again by itself, while the
    // Knight board is dropped and waits until somebody wants it.
    Me().Wait(10);
    EXPECT_THAT(Requested(), ElementsAre(0));
    EXPECT_FALSE(Rankings().IsHeld(eClassGroup::Knight));
}

TEST_F(RankingsTest, APlaceIsThatOfTheClassAndTheGradeThatOfTheFormerPlace) {
    // The board's list is empty, so the place 7 can come from the player's own entry alone.
    TellBoard(1, {}, Mine(7, 40));
    EXPECT_EQ(Rankings().GetMyRanking(eCharacterClass::Knight)->rankNo, 7);
    EXPECT_EQ(Rankings().GetMyRanking(eCharacterClass::TempleKnight)->rankNo, 7);
    EXPECT_EQ(Rankings().GetMyRanking(eCharacterClass::Archer), nullptr);
    // The board's own entry is the better one.
    TellBoard(0, {Entry("Ada", 1), Mine(2, 25)}, Mine(3, 1));
    EXPECT_EQ(Rankings().GetMyRanking(eCharacterClass::None)->rankNo, 2);
    // The player now stands at 2, but the former place 25 decides the grade.
    EXPECT_EQ(Rankings().GetMyRankingGrade(eCharacterClass::Knight), eRankingGradeType::ThirdGrade);
    TellBoard(0, {Entry("Ada", 1)});
    EXPECT_EQ(Rankings().GetMyRanking(eCharacterClass::None), nullptr);
    // The grade goes with the player's entry on board 0, though nothing has replaced board 1 with
    // its former place 40.
    EXPECT_EQ(Rankings().GetMyRankingGrade(eCharacterClass::Knight), eRankingGradeType::None);
}

TEST_F(RankingsTest, TheWindowShowsARangeOfPlacesBelowThePlayersOwn) {
    RankingPacket guildless = Entry("<b>Dan", 20, 20);
    // Values without the usual commas give no guild, and the row shows a dash. The name carries
    // markup that has to appear as plain text.
    guildless.packingValues = "odd";
    OpenWindow();
    // Places 1, 11, 19, 20 and 21 lie on both sides of the limits of a range: the first range
    // takes Ada alone, the second begins with 11 and still has 20, but not 21.
    TellBoard(0, {Entry("Ada", 1, 6), Entry("Ben", 11), Entry("Cleo", 19, 14), guildless, Mine(21, 22)});
    EXPECT_THAT(Rows(), ElementsAre("|5|Ada|Night Watch"));
    EXPECT_EQ(MyLine(), Format("21|1|{0}|Night Watch", MyName()));

    // The opened list is an object of its own, named in lower case. It offers six ranges with an
    // icon each, and Escape closes it before a value is set directly.
    Me().Push("Dropdown");
    Me().Wait(0.3);
    EXPECT_EQ(SceneObject::FindActive("dropdown")->FindAll<Toggle>().size(), 6);
    EXPECT_EQ(SceneObject::FindActive("dropdown")->FindAll<DynamicIcon>().size(), 6);
    Me().Hit(Key::Escape);
    Window()->Element<Dropdown>("Dropdown")->SetValue(1);
    Me().Wait(0.3);
    EXPECT_THAT(Rows(),
                ElementsAre("11|신규|Ben|Night Watch", "19|5|Cleo|Night Watch", "20||" + PlainText("<b>Dan") + "|-"));
    // The last of the six ranges has no entries here. The player's line goes with the rows,
    // although the place 21 is still known.
    Window()->Element<Dropdown>("Dropdown")->SetValue(5);
    Me().Wait(0.3);
    EXPECT_THAT(Rows(), IsEmpty());
    EXPECT_TRUE(Newcomer::Sees("objEmptyRankList"));
    EXPECT_EQ(MyLine(), "");
}

TEST_F(RankingsTest, ABoardIsNotCalledEmptyBeforeItHasCome) {
    OpenWindow();
    // From here on the server does not answer requests for boards, so the moment between a request
    // and its reply lasts until the test sends one.
    Conditions().ignored = {ePacketId::CS_RankingInfo};
    Choose(eClassGroup::Warrior);
    EXPECT_FALSE(Newcomer::Sees("objEmptyRankList"));
    TellBoard(DarkSlayer, {});
    EXPECT_TRUE(Newcomer::Sees("objEmptyRankList"));
    Choose(eClassGroup::Knight);
    EXPECT_FALSE(Newcomer::Sees("objEmptyRankList"));
    // A refusal without a list counts as an answer too: the board is then known to be empty.
    Tell(SC_RankingInfo{.result = ePacketCommonResult::NotFoundRankingInfo,
                        .rankingType = eRankingType::Character,
                        .subType = TempleKnight,
                        .remainRefreshTime = 600});
    EXPECT_TRUE(Newcomer::Sees("objEmptyRankList"));
}

TEST_F(RankingsTest, ABoardThatIsDroppedWhileItIsShownIsAskedForAgain) {
    OpenWindow();
    Choose(eClassGroup::Warrior);
    TellBoard(DarkSlayer, {Entry("Ada", 1)}, {}, 5);
    EXPECT_THAT(Rows(), ElementsAre("|신규|Ada|Night Watch"));
    // Of another class.
    EXPECT_EQ(MyLine(), "");
    // Forgets the requests made by opening the window and choosing the group.
    Requested();
    // The board was good for 5 seconds, so it is dropped while the window shows it. Unlike the
    // Knight board of the first test, which no window showed, it is fetched again, after board 0.
    Me().Wait(9);
    TellBoard(0, {Entry("Ben", 1)});
    EXPECT_THAT(Requested(), ElementsAre(0, DarkSlayer));
}

TEST_F(RankingsTest, WhatTheRankedSayBearsTheMarkOfTheirGrade) {
    Me().Await("the chat server", [] { return NetworkManager::Instance().IsChatConnected(); });
    ChatManager::Instance().SendChat(eChattingType::Near, "Hello!");
    ChatManager::Instance().SendChat(eChattingType::Whisper, "Hello!", "Garrick");
    Me().Wait(5);
    std::vector<std::string> speakers;
    for (const ChatMessage& line : ChatManager::Instance().GetChats()) {
        // The guild's notice has no speaker.
        if (line.senderName.empty()) continue;
        speakers.push_back(Format("{0}: {1}", line.senderName, EnumName(line.rankingGradeType)));
    }
    EXPECT_EQ(Rankings().GetMyRankingGrade(eCharacterClass::Knight), eRankingGradeType::FourthGrade);
    // Both lines sent above bear the player's own grade, and Garrick's bears his, so the mark
    // belongs to the speaker and not to the reader.
    EXPECT_THAT(speakers, ElementsAre("Veteran1: FourthGrade", "Veteran1: FourthGrade", "Garrick: FirstGrade"));
}

TEST_F(RankingsTest, ARowShowsAGuildOrWhatARangeBrings) {
    OpenWindow();
    Ref<UICardRankList> card = Window()->Element<UICardRankList>("cardMyRank");
    // Joins the texts in the order of the keys with a bar after each, so an empty label shows up
    // as two bars in a row.
    auto texts = [&](std::vector<std::string_view> keys) {
        std::string all;
        for (std::string_view key : keys) all += Text(card->Object(), key) + "|";
        return all;
    };
    const std::vector<std::string_view> guildTexts = {
        "txt_rank", "txtGGuildName", "txtGGuildIntro", "txtGGuildMasterName", "txtGLevel", "txtGGuildMemberCount"};
    Window()->SetActive("objMyRanking", true);
    // The card picks its layout by the ranking type. Of the packed values, 7 is shown as the
    // level, Ada as the master, and 31 and 40 as members and their limit; the 2 appears in none of
    // these texts.
    RankingPacket guild{.rankingType = static_cast<int32_t>(eRankingType::Guild),
                        .ownerId = 5,
                        .name = "Night Watch",
                        .message = "We never sleep.",
                        .packingValues = "7,Ada,2,31,40,",
                        .rankNo = 4};
    card->UpdateItemData(ListData(guild));
    EXPECT_EQ(texts(guildTexts), "4|Night Watch|We never sleep.|Ada|7|31/40|");
    // An entry without name, message or values keeps its place and shows dashes for the rest.
    card->UpdateItemData(ListData(RankingPacket{.rankingType = guild.rankingType, .rankNo = 5}));
    EXPECT_EQ(texts(guildTexts), "5|-|-|-|-|-|");
    // A card can also stand for a place alone; the text then names what place 12 brings.
    card->SetEmptyBuff(12);
    EXPECT_EQ(texts({"txtBRank", "txtBBuffDesc"}), "12|12위 혜택|");
}

}
}
