// How players without a guild find, join and found one, and how a master changes its crest. What the server says is
// mostly up to the tests.

#include <functional>
#include <string>
#include <vector>

#include <gmock/gmock.h>

#include "client/core/text/PlainText.h"
#include "client/core/util/ServerTime.h"
#include "client/features/guild/UIGuildWindow.h"
#include "client/features/guild/joining/UICardGuildCrest.h"
#include "client/features/guild/joining/UICardGuildList.h"
#include "client/features/guild/joining/UIGuildCreateWindow.h"
#include "client/features/guild/joining/UIGuildCrestOptionWindow.h"
#include "client/features/guild/joining/UIGuildListWindow.h"
#include "client/ui/UIManager.h"
#include "demo/server/Guilds.h"
#include "engine/ui/InputField.h"
#include "tests/client/features/guild/GuildWorld.h"

namespace vanta {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using enum eGuildJoinType;
using eGuildSearchType::JoinRequest;
using eGuildSearchType::Name;
using eGuildSearchType::Ranking;

// Takes a player from having no guild to being in one, with most of the server's answers written
// by the test. A test opens a window with Open, feeds it packets through Answer or Tell, and
// touches it as the player would. It then checks two sides: what the window shows, read by Names,
// Row and EmptyText, and what the client has sent, read by Searches and Joinings. Those last two
// take the requests out of the record as they read them, so an expectation covers what was sent
// since the one before, and moving a check changes its meaning.
class GuildJoiningTest : public GuildWorld {
protected:
    // A successful answer that holds neither member nor guild means that the player has none, so
    // the tests start out guildless. Tests that need a guild tell a fuller SC_GuildInfo later.
    GuildJoiningTest() { PlayWorld::Tell(SC_GuildInfo{Result::Success}); }

    // The window need not be there when ShowUI returns, so this waits until it is shown, and a
    // little longer, before it hands it out. A window that never comes fails here under the words
    // "a window" and not later at some missing element.
    template <class T>
    T& Open() {
        UIManager::Instance().ShowUI<T>(nullptr);
        Me().Await("a window", [] { return static_cast<bool>(Shown<T>()); }, 5);
        Me().Wait(0.5);
        return *Shown<T>();
    }

    // The id follows from the first letter: "Oath" gets 90000 + 79 = 90079 and "Tide" 90084,
    // whatever the way of joining. A test can therefore name a guild's id again with Guild("Tide",
    // None).id. Names with the same first letter share an id, and the name must not be empty. The
    // tag in the introduction is there for the test that expects plain text.
    static GuildSearchInfoPacket Guild(std::string_view name, eGuildJoinType joinType) {
        return {.id = 90000 + name.front(),
                .name = name,
                .level = 1,
                .masterCharId = 7,
                .masterName = "Ada",
                .masterCharTableId = 1,
                .memberCount = 3,
                .joinType = static_cast<uint8_t>(joinType),
                .crestId = 1,
                .introduce = "<b>Hello"};
    }
    // The type and the name must repeat what the client asked for. Windows set aside an answer
    // that does not fit their present question, and some tests send a wrong one on purpose.
    void Answer(eGuildSearchType type, std::vector<GuildSearchInfoPacket> guilds, std::string_view name = {}) {
        Tell(SC_GuildSearch{Result::Success, type, name, std::move(guilds)});
    }
    // Since the last call.
    std::vector<std::string> Searches() {
        std::vector<std::string> searches;
        for (const CS_GuildSearch& request : TakeSent<CS_GuildSearch>()) {
            // A search without a name keeps the space between the two parts, so the ranking reads
            // "Ranking " and not "Ranking".
            searches.push_back(Format("{0} {1}", request.type, request.name));
        }
        return searches;
    }

    // Looks the card up afresh at each call, by its place in the list as it is now. The row must
    // have a slot at that moment, which a row that is scrolled far away may lack.
    static UICardGuildList& Row(int index) {
        return *Shown<UIGuildListWindow>()
                    ->Element<ReusableScrollRect>("ScrollList")
                    ->GetSlot(index)
                    ->Object()
                    .Get<UICardGuildList>();
    }
    // Reads the data behind the list and not the cards, so guilds outside the visible part are
    // counted too.
    static std::vector<std::string> Names() {
        std::vector<std::string> names;
        auto list = Shown<UIGuildListWindow>()->Element<ReusableScrollRect>("ScrollList");
        for (const ListData& guild : list->GetDataList()) names.push_back(guild.Get<GuildSearchInfoPacket>()->name);
        return names;
    }
    static std::string EmptyText() { return TextOf("txt_guildempty"); }
    // Goes by the row's own button, since a JoinButton exists in each row and its name alone would
    // not tell which is meant. The wait gives a pad or dialog time to come up before the test
    // types into it.
    void PushJoin(int row) {
        Me().Tap(*Row(row).Element<Rectangle>("JoinButton"));
        Me().Wait(0.5);
    }
    // What the player has asked for: the way of joining, password and message.
    std::vector<std::string> Joinings() {
        std::vector<std::string> joinings;
        for (const CS_GuildJoin& request : TakeSent<CS_GuildJoin>()) {
            // The message is led by a space even when it is empty. Joining at once thus reads
            // "AutoJoin 0 ", and a guild with a password "Password 12 ".
            joinings.push_back(
                Format("{0} {1:0}{2}", request.joinType, request.password, " " + std::string(request.introduce)));
        }
        return joinings;
    }
    // Pushes one key of the pad per character and then confirms: "12" becomes btn_num1, btn_num2,
    // btn_ok. Anything but the digits 0 to 9 would name a key that the pad is not expected to
    // have.
    void TypeNumber(std::string_view digits) {
        for (char digit : digits) Me().Push(Format("btn_num{0}", std::string(1, digit)));
        Me().Push("btn_ok");
    }
};

TEST_F(GuildJoiningTest, TheListShowsWhatWasAskedForLast) {
    UIGuildListWindow& window = Open<UIGuildListWindow>();
    EXPECT_THAT(Searches(), ElementsAre("Ranking "));
    // Without a master, Moor is held back from the full list. The toggle narrows the list to
    // guilds that can be joined at once, which drops Tide, and there Moor does appear.
    GuildSearchInfoPacket masterless = Guild("Moor", AutoJoin);
    masterless.masterCharId = 0;
    Answer(Ranking, {Guild("Oath", AutoJoin), Guild("Tide", NeedAccept), masterless});
    EXPECT_THAT(Names(), ElementsAre("Oath", "Tide"));
    Me().Push("ShowImmediateToggle");
    EXPECT_THAT(Names(), ElementsAre("Oath", "Moor"));
    Me().Push("ShowImmediateToggle");
    EXPECT_THAT(Searches(), IsEmpty()) << "the list is at hand";

    // The space at the end is not part of the search: the request below carries "Ti".
    Me().Write("SearchInput", "Ti ");
    Me().Hit(Key::Return);
    Me().Wait(0.2);
    EXPECT_THAT(Searches(), ElementsAre("Name Ti"));
    Answer(Ranking, {Guild("Oath", AutoJoin)});
    EXPECT_EQ(Names().size(), 2) << "the ranking comes too late";
    Answer(Name, {}, "Ti");
    EXPECT_THAT(Names(), IsEmpty());
    EXPECT_EQ(EmptyText(), Localization::Get("UI_GuildList_SearchFail"));
    // The late ranking was not shown, but it was kept: the reset brings up its single guild and
    // not the earlier two. It does so without asking the server, or the next check of Searches
    // would find a second entry.
    Me().Push("SearchResetBut");
    EXPECT_THAT(Names(), ElementsAre("Oath"));
    EXPECT_EQ(window.Element<InputField>("SearchInput")->Text(), "");

    Me().Push("tgl_topbar_request");
    EXPECT_THAT(Searches(), ElementsAre("JoinRequest "));
    EXPECT_THAT(Names(), IsEmpty()) << "the ranking is no list of requests";
    // An empty list says that there is nothing only once the answer has come. Until then it stays
    // blank, so that nobody takes waiting for a result.
    EXPECT_FALSE(Me().Sees("txt_guildempty"));
    Answer(JoinRequest, {});
    EXPECT_EQ(EmptyText(), Localization::Get("UI_GUILD_APPLICATION_NO_LIST"));
    EXPECT_EQ(TextOf("RequestCount"), "0/5");
    // The player's requests have changed what the ranking shows.
    Me().Push("tgl_topbar_info");
    EXPECT_THAT(Searches(), ElementsAre("Ranking "));
}

// One guild for each way of joining, and two with a request of the player's own. AutoJoin is sent
// at once, NeedAccept asks for a message first, Password opens the number pad and Disable sends
// nothing. A request that was already made goes before all of this and turns the button into a
// withdrawal, even where the guild is set to Disable.
TEST_F(GuildJoiningTest, EachGuildIsJoinedInItsOwnWay) {
    Open<UIGuildListWindow>();
    GuildSearchInfoPacket asked = Guild("Asked", Disable);
    asked.joinRequestTime = TroskUtil::ServerTime() - TimeSpan::FromDays(1);
    GuildSearchInfoPacket lapsed = Guild("Lapsed", NeedAccept);
    lapsed.joinRequestTime = TroskUtil::ServerTime() - TimeSpan::FromDays(31);
    // They are sorted by age.
    Answer(Ranking, {Guild("<i>Oath", AutoJoin), Guild("Tide", NeedAccept), Guild("Pines", Password),
                     Guild("Gate", Disable), asked, lapsed});
    // Names and introductions are written by players. The labels must hold what PlainText makes of
    // them, or a tag such as <i> would change how the row looks.
    EXPECT_EQ(Row(0).Element<Label>("NameText")->Text(), PlainText("<i>Oath"));
    EXPECT_EQ(Row(0).Element<Label>("IntroduceText")->Text(), PlainText("<b>Hello"));

    PushJoin(0);
    EXPECT_THAT(Joinings(), ElementsAre("AutoJoin 0 "));
    PushJoin(1);
    // A message with an improper word is stopped in the client: the notice appears and nothing is
    // sent. The dialog has to be opened again for the next try.
    Me().Type("바보");
    Me().Push("btn_yes");
    AwaitText("UIPK_InappropriateWordsNotUsed");
    EXPECT_THAT(Joinings(), IsEmpty());
    PushJoin(1);
    Me().Type("I bring cake");
    Me().Push("btn_yes");
    EXPECT_THAT(Joinings(), ElementsAre("NeedAccept 0 I bring cake"));
    PushJoin(2);
    // While the number pad is up, a touch on another tab must not get through to it. All six
    // guilds of the ranking are still listed, and Escape then leaves the pad without a request.
    Me().Push("tgl_topbar_request");
    EXPECT_EQ(Names().size(), 6) << "the pad would outlast the list";
    Me().Hit(Key::Escape);
    EXPECT_THAT(Joinings(), IsEmpty());
    PushJoin(2);
    TypeNumber("12");
    EXPECT_THAT(Joinings(), ElementsAre("Password 12 "));
    PushJoin(3);
    EXPECT_THAT(Joinings(), IsEmpty());
    // A request that is one day old shows a date and one that is 31 days old shows none. Both can
    // still be withdrawn, as the two cancellations below prove.
    EXPECT_NE(Row(4).Element<Label>("txt_date")->Text(), "");
    EXPECT_EQ(Row(5).Element<Label>("txt_date")->Text(), "");
    PushJoin(4);
    PushJoin(5);
    EXPECT_THAT(Joinings(), ElementsAre("Cancel 0 ", "Cancel 0 "));
}

TEST_F(GuildJoiningTest, ATouchOutlastsANewListUnlessItsButtonHasChanged) {
    Open<UIGuildListWindow>();
    GuildSearchInfoPacket guild = Guild("Oath", AutoJoin);
    Answer(Ranking, {guild});
    // The finger goes down on one list and comes up on the next. In the first round the guild is
    // unchanged, so the touch counts and one request goes out. In the second the new list says
    // that the player has already asked, so the same button would now withdraw, and the touch is
    // dropped.
    for (bool isAsked : {false, true}) {
        Me().Press(*Row(0).Element<Rectangle>("JoinButton"));
        guild.joinRequest = isAsked;
        Answer(Ranking, {guild});
        Me().Release();
        Me().Wait(0.5);
        EXPECT_EQ(Joinings().size(), isAsked ? 0u : 1u);
    }
}

TEST_F(GuildJoiningTest, ATouchAsTheListMovesJoinsNobody) {
    Open<UIGuildListWindow>();
    Answer(Ranking, {Guild("Oath", AutoJoin), Guild("Tide", AutoJoin)});
    PushJoin(0);
    EXPECT_EQ(Joinings().size(), 1) << "the first list can be touched at once";
    // Tide moves up to the row where Oath has just been. The first touch after that is probably
    // still meant for Oath and is ignored. By the second, the wait in PushJoin has passed and the
    // touch counts.
    Answer(Ranking, {Guild("Tide", AutoJoin)});
    PushJoin(0);
    EXPECT_THAT(Joinings(), IsEmpty());
    PushJoin(0);
    EXPECT_EQ(Joinings().size(), 1);
}

TEST_F(GuildJoiningTest, TheListFollowsWhatBecomesOfThePlayersRequests) {
    Open<UIGuildListWindow>();
    auto list = [this] { Answer(Ranking, {Guild("Oath", AutoJoin), Guild("Tide", NeedAccept)}); };
    list();
    // Drops the search that opening the window sent, so that the checks below see only what the
    // news causes.
    TakeSent<CS_GuildSearch>();
    auto reject = [this](int64_t applicant) {
        Tell(SC_GuildAction{Result::Success,
                            eGuildActionType::JoinReject,
                            {{.type = eGuildParamType::TargetCharId, .value = applicant}}});
    };
    // A rejection concerns the list only if it names this player. The next id belongs to somebody
    // else and must not lead to a new search.
    reject(MyId() + 1);
    EXPECT_THAT(Searches(), IsEmpty());
    reject(MyId());
    EXPECT_THAT(Searches(), ElementsAre("Ranking "));
    list();
    // A withdrawal from a guild that no longer exists shows that the list is out of date, so it is
    // asked for again.
    Tell(SC_GuildJoin{.result = Result::NotFoundGuild, .joinType = Cancel});
    EXPECT_THAT(Searches(), ElementsAre("Ranking "));
    list();
    // A successful application needs no new list. The guild is found by its id and taken out of
    // the ranking on the spot.
    Tell(SC_GuildJoin{.result = Result::Success, .joinType = NeedAccept, .guildId = Guild("Tide", None).id});
    EXPECT_THAT(Searches(), IsEmpty());
    EXPECT_THAT(Names(), ElementsAre("Oath"));
    // The guild has taken the player in.
    Tell(SC_GuildSearch{.result = Result::AlreadyGuildJoined, .type = Ranking});
    Me().Wait(0.5);
    EXPECT_TRUE(Shown<UIGuildWindow>());
    EXPECT_FALSE(Shown<UIGuildListWindow>());
}

TEST_F(GuildJoiningTest, ARefusalThatTheListDidNotForeseeBringsANewOne) {
    Open<UIGuildListWindow>();
    Answer(Ranking, {Guild("Oath", AutoJoin)});
    TakeSent<CS_GuildSearch>();
    auto refuse = [this](Result result) { Tell(SC_GuildJoin{.result = result, .joinType = AutoJoin}); };
    // A wrong password is the player's mistake and says nothing about the list. The refusals
    // further down contradict what the list offered, so they call for a new one.
    refuse(Result::WrongGuildJoinPassword);
    EXPECT_THAT(Searches(), IsEmpty());
    refuse(Result::InvalidGuildJoinRequest);
    EXPECT_THAT(Searches(), ElementsAre("Ranking "));
    Answer(Ranking, {Guild("Oath", AutoJoin)});

    Me().Write("SearchInput", "Oath");
    Me().Hit(Key::Return);
    Answer(Name, {Guild("Oath", AutoJoin)}, "Oath");
    refuse(Result::DisableGuildJoin);
    Me().Push("SearchResetBut");
    // The first entry is the player's search and the second its repetition after the refusal. The
    // third shows that the refusal has also made the stored ranking useless: the reset has to ask
    // for it, where it would otherwise take the one at hand.
    EXPECT_THAT(Searches(), ElementsAre("Name Oath", "Name Oath", "Ranking "));
}

TEST_F(GuildJoiningTest, WhoeverTouchesTwiceJoinsOnce) {
    // No answer is written by the test here. The joining has to reach the world's server, whose
    // reply is awaited below.
    Conditions().ignored.clear();
    Open<UIGuildListWindow>();
    Me().Push("ShowImmediateToggle");
    // The place is taken once, before the first touch, so that the second goes to the same spot
    // even if the list changes in between.
    Newcomer::Place button(*Row(0).Element<Rectangle>("JoinButton"));
    Me().Tap(button);
    // This finger is down when the reply arrives and comes up when the player already has a guild.
    // Letting go must not send a second request.
    Me().Press(button);
    // The guild's window has yet to load.
    Me().Await("the reply", [] { return GuildManager::Instance().HaveGuild(); }, 1);
    Me().Release();
    Me().Wait(0.5);
    EXPECT_EQ(Joinings().size(), 1);
    EXPECT_TRUE(Shown<UIGuildWindow>());
}

TEST_F(GuildJoiningTest, WhoeverHasBeenTakenInIsToldNoRefusals) {
    Open<UIGuildListWindow>();
    Tell(SC_GuildJoin{.result = Result::Success, .joinType = AutoJoin, .guildInfo = GuildOf(OwnGuild, "Oath")});
    // Other requests may still be under way when one succeeds. Their refusals say only what the
    // player already knows, so no message may appear.
    Tell(SC_GuildJoin{.result = Result::AlreadyGuildJoined, .joinType = NeedAccept});
    Tell(SC_GuildCreate{.result = Result::AlreadyGuildJoined});
    EXPECT_FALSE(ShowsText("UIPK_AlreadyGuildJoined"));
}

TEST_F(GuildJoiningTest, AGuildThatWasLeftWhileItsWindowLoadedIsNotShown) {
    Open<UIGuildWindow>();
    Tell(SC_GuildInfo{Result::Success});
    EXPECT_FALSE(Shown<UIGuildWindow>());
}

TEST_F(GuildJoiningTest, TheEndOfTheWaitIsOfferedOnce) {
    // Two refusals for the same reason arrive in a row. A single "no" must clear the screen, which
    // it would not if a second dialog lay beneath the first.
    for (eGuildJoinType type : {AutoJoin, NeedAccept}) {
        Tell(SC_GuildJoin{.result = Result::CannotGuildRejoinCoolTime, .joinType = type});
    }
    Me().Push("btn_no");
    Me().Wait(0.5);
    EXPECT_FALSE(Me().Sees("btn_no"));
}

TEST_F(GuildJoiningTest, AWithdrawnRequestIsGoneBeforeTheNewList) {
    Open<UIGuildListWindow>();
    GuildSearchInfoPacket asked = Guild("Tide", NeedAccept);
    asked.joinRequestTime = TroskUtil::ServerTime();
    // Is told twice, and the tab decides what follows. In the ranking the guild stays and its
    // button offers to apply again. Among the requests the row disappears and the count falls from
    // 2 to 1.
    auto withdraw = [&] { Tell(SC_GuildJoin{.result = Result::Success, .joinType = Cancel, .guildId = asked.id}); };
    Answer(Ranking, {Guild("Oath", AutoJoin), asked});
    auto offer = [] { return Row(1).Element<Label>("JoinTypeText")->Text(); };
    EXPECT_EQ(offer(), Localization::Get("UI_GuildList_ApplyCancel"));
    withdraw();
    EXPECT_EQ(offer(), Localization::Get("UI_GuildList_ApplyRequest"));

    Me().Push("tgl_topbar_request");
    GuildSearchInfoPacket other = Guild("Wave", NeedAccept);
    other.joinRequest = true;
    Answer(JoinRequest, {asked, other});
    withdraw();
    EXPECT_THAT(Names(), ElementsAre("Wave"));
    EXPECT_EQ(TextOf("RequestCount"), "1/5");
    PushJoin(0);
    EXPECT_THAT(Joinings(), IsEmpty()) << "a second touch has not meant the one that moves up";
}

TEST_F(GuildJoiningTest, ASearchGoesOnWhenAReplyComesLate) {
    Ref<InputField> input = Open<UIGuildListWindow>().Element<InputField>("SearchInput");
    Answer(Ranking, {Guild("Oath", AutoJoin), Guild("Tide", NeedAccept)});
    Me().Write("SearchInput", "Oa");
    auto applied = [this] {
        Tell(SC_GuildJoin{.result = Result::Success, .joinType = NeedAccept, .guildId = Guild("Oath", None).id});
    };
    // This reply belongs to an earlier application and arrives while the player is typing. It may
    // change the list but not the text in the search field.
    applied();
    EXPECT_EQ(input->Text(), "Oa");
    Me().Hit(Key::Return);
    Me().Wait(0.2);
    // The guild is found without any sign of a request on it, so the label checked below can only
    // come from the reply that follows.
    Answer(Name, {Guild("Oath", NeedAccept)}, "Oa");
    applied();
    EXPECT_THAT(Names(), ElementsAre("Oath"));
    EXPECT_EQ(Row(0).Element<Label>("JoinTypeText")->Text(), Localization::Get("UI_GuildList_ApplyCancel"))
        << "who has applied is not asked to do so again";
}

TEST_F(GuildJoiningTest, WhatIsFoundBeginsAtItsTop) {
    Ref<ReusableScrollRect> list = Open<UIGuildListWindow>().Element<ReusableScrollRect>("ScrollList");
    std::vector<GuildSearchInfoPacket> guilds(40, Guild("Oath", AutoJoin));
    Answer(Ranking, guilds);
    // Row 30 of 40 is far from the start. If the found guilds kept this position, row 0 would have
    // no slot, which is what the last line looks for.
    list->MoveToScroll(30);
    Me().Write("SearchInput", "Oath");
    Me().Hit(Key::Return);
    Me().Wait(0.2);
    Answer(Name, guilds, "Oath");
    EXPECT_TRUE(list->GetSlot(0));
}

TEST_F(GuildJoiningTest, ANameThatIsWrittenAnewIsNotFreeBecauseTheLastOneWas) {
    Ref<InputField> input = Open<UIGuildCreateWindow>().Element<InputField>("InputField");
    input->SetText("Nightwatch");
    Me().Push("btn_checkname");
    input->SetText("Oath");
    // An empty result means that the name is free, but it speaks of "Nightwatch" while the field
    // already says "Oath". Showing the notice now would promise a name that nobody has checked.
    Answer(Name, {}, "Nightwatch");
    EXPECT_FALSE(Newcomer::Sees("txt_toast1"));
}

TEST_F(GuildJoiningTest, AGuildIsFoundedUnderANameThatNobodyHas) {
    Open<UIGuildListWindow>();
    Me().Push("CreateGuildBut");
    EXPECT_EQ(TakeSent<CS_GuildRejoinCoolTimeAction>().size(), 1);
    // The founding window waits for this answer: whoever has lately left a guild may have to wait.
    // NoExistGuildRejoinCoolTime means that nothing stands in the way.
    Tell(SC_GuildRejoinCoolTimeAction{Result::NoExistGuildRejoinCoolTime, eGuildRejoinCoolTimeActionType::Check});
    Me().Await("the founding", [] { return static_cast<bool>(Shown<UIGuildCreateWindow>()); }, 5);
    Me().Wait(0.5);
    Ref<InputField> input = Shown<UIGuildCreateWindow>()->Element<InputField>("InputField");
    TakeSent<CS_GuildSearch>();

    // Names that the client turns down without asking the server. "Ad Min" also contains a space,
    // yet it is reported as improper: that check reads across the space and comes before the one
    // for wrong characters. "Baaad" fails for three equal letters in a row.
    struct {
        std::string_view name;
        std::string_view message;
    } faults[] = {{"", "UI_GuildFound_NamingTipText"},
                  {"Ad Min", "UI_GuildFound_naming_Swearing"},
                  {"Baaad", "SystemMessage_SamelettersGuide"},
                  {"Two words", "UI_GuildFound_naming_WrongWord"}};
    for (const auto& [name, message] : faults) {
        input->SetText(name);
        Me().Push("btn_checkname");
        AwaitText(std::string(message));
    }
    EXPECT_THAT(Searches(), IsEmpty());

    input->SetText("");
    // Typing is limited to 16 characters, so the 19 of "NightWatchOfTheLake" lose the last three.
    Me().Write("InputField", "NightWatchOfTheLake");
    EXPECT_EQ(input->Text(), "NightWatchOfTheL");
    Me().Push("btn_checkname");
    EXPECT_THAT(Searches(), ElementsAre("Name NightWatchOfTheL"));
    // Upper and lower case count as different here. A guild that differs only in case leaves the
    // name free, while the exact name in the next answer is reported as taken.
    Answer(Name, {Guild("nightwatchofthel", AutoJoin)}, "NightWatchOfTheL");
    AwaitText("UI_GuildFound_naming_Permission");
    Answer(Name, {Guild("NightWatchOfTheL", AutoJoin)}, "NightWatchOfTheL");
    AwaitText("UIPK_ExistSameGuildName");

    Me().Push("Password");
    Me().Push("CreateBut");
    // The founder sets the guild's password on the same kind of pad. The request goes out only
    // after it is confirmed, and carries the 7 along with crest 1, which nobody had to choose.
    TypeNumber("7");
    std::vector<CS_GuildCreate> sent = TakeSent<CS_GuildCreate>();
    ASSERT_EQ(sent.size(), 1);
    EXPECT_EQ(Format("{0} {1} {2} {3}", sent[0].guildName, sent[0].crestId, sent[0].joinType, sent[0].password),
              "NightWatchOfTheL 1 Password 7");
    // After a refusal the player goes on where it was.
    Tell(SC_GuildCreate{.result = Result::ExistSameGuildName});
    EXPECT_EQ(input->Text(), "NightWatchOfTheL");
    Tell(SC_GuildCreate{.result = Result::Success, .guildInfo = {.id = 1001, .name = "NightWatchOfTheL"}});
    Me().Wait(0.5);
    EXPECT_TRUE(Shown<UIGuildWindow>());
}

TEST_F(GuildJoiningTest, WhoeverTurnsToAGuildBeforeTheFoundingGoesOnThere) {
    Open<UIGuildListWindow>();
    Answer(Ranking, {Guild("Tide", NeedAccept), Guild("Wolds", Password)});
    // The answer about the waiting time comes after the player has turned to a guild, once with
    // the dialog for a message open and once with the pad. It must not put the founding window in
    // front of either. Escape then clears the way for the next round.
    for (int row : {0, 1}) {
        Me().Push("CreateGuildBut");
        PushJoin(row);
        Tell(SC_GuildRejoinCoolTimeAction{Result::NoExistGuildRejoinCoolTime, eGuildRejoinCoolTimeActionType::Check});
        Me().Wait(0.5);
        EXPECT_TRUE(Shown<UIGuildListWindow>());
        Me().Hit(Key::Escape);
        Me().Wait(0.3);
    }
}

TEST_F(GuildJoiningTest, WhoeverIsTakenInWhileLookingForAGuildGetsToIt) {
    // The window type cannot be deduced from an argument, as there is none, so the calls below
    // have to name operator() and give the type there. The lambda first makes the player guildless
    // again, because the round before ended in a guild.
    auto isLeftForTheGuild = [this]<class Window> {
        PlayWorld::Tell(SC_GuildInfo{Result::Success});
        Open<Window>();
        Tell(SC_GuildInfo{Result::Success, Member("me"), GuildOf(OwnGuild, "Oath")});
        Me().Wait(0.5);
        return Shown<UIGuildWindow>() && !Shown<Window>();
    };
    EXPECT_TRUE(isLeftForTheGuild.operator()<UIGuildCreateWindow>());
    EXPECT_TRUE(isLeftForTheGuild.operator()<UIGuildListWindow>());
}

TEST_F(GuildJoiningTest, AGuildChoosesAmongTheCrestsThatItHasEarned) {
    GuildPacket guild = GuildOf(OwnGuild, "Oath");
    guild.level = 1;
    Tell(SC_GuildInfo{Result::Success, Member("me", Grade::Master), guild});
    UIGuildCrestOptionWindow& window = Open<UIGuildCrestOptionWindow>();
    auto mayConfirm = [&] { return window.Element<Button>("ConfirmBut")->IsInteractable(); };
    EXPECT_FALSE(mayConfirm());
    // The order of the cards follows the crests: cards[3] is sent as crest 4. Card 1 is switched
    // on because it shows the crest the guild has now, and card 8 asks for level 2, which a guild
    // of level 1 has not reached. Confirming takes a crest that is both earned and new.
    std::vector<Ref<UICardGuildCrest>> cards = window.Object().FindAll<UICardGuildCrest>();
    ASSERT_GE(cards.size(), 9);
    EXPECT_TRUE(cards[1]->Element<Toggle>("toggle")->IsOn());
    EXPECT_EQ(cards[8]->Element<Label>("ConditionText")->Text(), "Lv.2");
    Me().Tap(cards[8]->RectTransform());
    EXPECT_FALSE(mayConfirm());
    Me().Tap(cards[3]->RectTransform());
    EXPECT_TRUE(mayConfirm());
    Me().Push("ConfirmBut");
    std::vector<CS_GuildAction> sent = TakeSent<CS_GuildAction>();
    ASSERT_EQ(sent.size(), 1);
    EXPECT_EQ(sent[0].paramList.at(0).value, 4);
    Tell(SC_GuildAction{Result::Success, eGuildActionType::CrestChange, sent[0].paramList});
    Me().Wait(0.5);
    EXPECT_FALSE(Shown<UIGuildCrestOptionWindow>());
    EXPECT_TRUE(Shown<UIGuildWindow>());
}

TEST_F(PlayWorld, ACrestThatTheGuildHasJustEarnedCanBeChosen) {
    constexpr int Anchor = 10;
    GuildManager::OpenWindow();
    Me().Await("CrestOptionsBut");
    Me().Wait(0.5);
    // Slows the network down, so the window can open while the client still knows the old level.
    servers->network.delay = 0.4;
    // By what others donate.
    demo::GuildRecord& guild = *ServerPlayer().world.guilds.Of(ServerPlayer().Hero());
    while (guild.info.level < 8) ServerPlayer().world.guilds.AddExperience(guild, 100'000);
    Me().Push("CrestOptionsBut");
    Me().Wait(2);
    std::vector<Ref<UICardGuildCrest>> crests = Shown<UIGuildCrestOptionWindow>()->Object().FindAll<UICardGuildCrest>();
    EXPECT_TRUE(crests.at(Anchor)->Element<Toggle>("toggle")->IsInteractable());
}

TEST_F(GuildJoiningTest, ARequestThatNeverLapsesHidesNoGuild) {
    Open<UIGuildListWindow>();
    GuildSearchInfoPacket asked = Guild("Asked", NeedAccept);
    // No later date than this can be expressed, so any sum of the request's time and a term would
    // leave the range. The second row is checked too, because trouble with the first card could
    // keep the ones after it from being filled.
    asked.joinRequestTime = DateTime::Max();
    Answer(Ranking, {asked, Guild("Tide", AutoJoin)});
    EXPECT_NE(Row(0).Element<Label>("txt_date")->Text(), "");
    EXPECT_EQ(Row(1).Element<Label>("NameText")->Text(), "Tide");
}

}
}
