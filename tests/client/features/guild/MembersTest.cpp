// The tabs with the members of the player's guild and with those who want to join it.

#include <string>
#include <string_view>
#include <vector>

#include <gmock/gmock.h>

#include "client/core/util/ServerTime.h"
#include "client/features/guild/popups/UIGuildPositionChangePopup.h"
#include "client/features/guild/tabs/GuildMemberTab.h"
#include "client/features/guild/tabs/GuildRequestTab.h"
#include "client/features/guild/tabs/UICardGuildJoinRequest.h"
#include "client/features/guild/tabs/UICardGuildMemberList.h"
#include "client/protocol/Friend.h"
#include "client/ui/lists/ReusableScrollRect.h"
#include "engine/ui/Button.h"
#include "tests/client/TextIn.h"
#include "tests/client/features/guild/GuildWindowWorld.h"

namespace vanta {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

// Checks how the guild window lists members and applicants, and what a touch on their cards sends.
// A test sets the player's own grade with TellGuild and hands over the people with TellMembers, or
// does both through Open. It then reads the cards as they appear on screen and compares the
// requests in Actions. People have names of one letter, so a whole order can be compared as a
// short string such as "dbaec". The name "me" stands for the player, who has a separate card and
// is not part of the list.
class MembersTest : public GuildWindowWorld {
protected:
    using enum eGuildMemberGrade;

    // The last logout is always 90 minutes back, which gives the card a fixed text to show. It is
    // set even for those who are logged in.
    static GuildMemberPacket Person(std::string_view name, eGuildMemberGrade grade, int64_t contribution,
                                    bool isLogin = true) {
        GuildMemberPacket person = GuildWorld::Member(name, grade);
        person.totalContribution = contribution;
        person.lastLogoutTime = TroskUtil::ServerTime() - TimeSpan::FromMinutes(90);
        person.isLogin = isLogin;
        return person;
    }
    void TellMembers(std::vector<GuildMemberPacket> members) {
        Tell(SC_GuildMemberInfo{.result = Result::Success, .guildMemberList = std::move(members)});
        Me().Wait(0.1);
    }
    // The grade and the list are told before the tab opens, so the first view is already complete.
    // The test about a list that is still to come does these steps itself.
    void Open(eGuildMemberGrade grade, std::vector<GuildMemberPacket> members) {
        TellGuild(grade);
        TellMembers(std::move(members));
        OpenTab("tgl_topbar_member");
    }

    static GuildMemberTab& Tab() { return *Window()->Element<GuildMemberTab>("Member"); }
    // The list reuses its card objects and may hold some that show nobody at the moment. These are
    // inactive and must be dropped, or old names would be read. Long lists yield just the cards
    // near the visible part.
    template <class Card>
    static std::vector<Ref<Card>> Cards(UIBase& tab, std::string_view list) {
        auto cards = tab.Element<ReusableScrollRect>(list)->reusableContent().GetSlotObjectList<Card>();
        std::erase_if(cards, [](const Ref<Card>& card) { return !card->IsActive(); });
        return cards;
    }
    // Finds a card by the name it displays, not by the one in the packet, so a name with tags in
    // it cannot be looked up here. A missing card throws with its name, which tells more than a
    // failure on an empty reference.
    static UICardGuildMemberList& CardOf(std::string_view name) {
        if (name == "me") return *Tab().Element<UICardGuildMemberList>("card_me");
        for (const auto& card : Cards<UICardGuildMemberList>(Tab(), "MemberScroll")) {
            if (TextIn(*card, "UserName") == name) return *card;
        }
        throw std::runtime_error("no card of " + std::string(name));
    }
    static std::string Listed() {
        std::string names;
        for (const auto& card : Cards<UICardGuildMemberList>(Tab(), "MemberScroll")) names += TextIn(*card, "UserName");
        return names;
    }
    static bool CanPush(UIBase& card, std::string_view key) { return card.Element<Button>(key)->IsInteractable(); }
    // A card counts as selected when its row of actions is open. Returning all such names also
    // shows when two are open at once.
    static std::string Selected() {
        std::string names;
        for (const auto& card : Cards<UICardGuildMemberList>(Tab(), "MemberScroll")) {
            if (card->Element("obj_actions")->IsActive()) names += TextIn(*card, "UserName");
        }
        return names;
    }
};

TEST_F(MembersTest, TheyAreSortedByContributionOrGrade) {
    Open(Member, {Person("me", Member, 1), Person("a", Member, 20), Person("b", ViceMaster, 20), Person("c", Master, 5),
                  Person("d", Member, 30), Person("e", Member, 20)});
    // Highest contribution first: d has 30, then b, a and e share 20, and c has 5. Among equals
    // the higher grade leads, so b, a ViceMaster, stands before a and e.
    EXPECT_EQ(Listed(), "dbaec");
    Touch(Tab(), "PositionBut");
    // By grade from the lowest up, with the members among themselves still by falling
    // contribution: d, a, e. The next touch reverses the grades but leaves that inner order alone.
    EXPECT_EQ(Listed(), "daebc");
    Touch(Tab(), "PositionBut");
    EXPECT_EQ(Listed(), "cbdae");
    Touch(Tab(), "ContributeBut");
    // Back to contribution, now rising from c to d. The three with 20 keep the order b, a, e,
    // since only the main criterion is turned round.
    EXPECT_EQ(Listed(), "cbaed");
    // Each visit turns the order round.
    OpenTab("tgl_topbar_info");
    OpenTab("tgl_topbar_member");
    EXPECT_EQ(Listed(), "dbaec");
    OpenTab("tgl_topbar_info");
    OpenTab("tgl_topbar_member");
    EXPECT_EQ(Listed(), "cbaed");
}

TEST_F(MembersTest, ANewOrderIsShownFromItsBeginning) {
    std::vector<GuildMemberPacket> people;
    // The letter's code serves as the contribution, from 97 for a to 122 for z, so the list opens
    // with z. The touch below reverses it while it is scrolled down, and a must then be in view.
    for (char name = 'a'; name <= 'z'; ++name) people.push_back(Person(std::string(1, name), Member, name));
    Open(Member, people);
    Tab().Element<ReusableScrollRect>("MemberScroll")->MoveToScroll(15);
    Touch(Tab(), "ContributeBut");
    EXPECT_THAT(Listed(), testing::StartsWith("abc"));
}

TEST_F(MembersTest, NobodyIsMissedBeforeTheListHasCome) {
    TellGuild(Member);
    OpenTab("tgl_topbar_member");
    EXPECT_FALSE(Me().Sees("txt_nomembers"));
    // A list with nobody but the player counts as empty, since the player is not shown in it.
    TellMembers({Person("me", Member, 1)});
    EXPECT_TRUE(Me().Sees("txt_nomembers"));
}

TEST_F(MembersTest, ADoubleTapCountsAsOne) {
    Open(Member, {Person("me", Member, 1), Person("a", Member, 20), Person("b", Master, 30)});
    // The second touch follows before the first has been given any time. Counted separately, the
    // two would cancel each other: the order would be "ba" again and the card closed.
    auto tapTwice = [this](UIBase& window, std::string_view element) {
        Me().Tap(*window.Element<Rectangle>(element));
        Touch(window, element);
    };
    tapTwice(Tab(), "ContributeBut");
    EXPECT_EQ(Listed(), "ab");
    tapTwice(Tab(), "PositionBut");
    EXPECT_EQ(Listed(), "ab");
    tapTwice(CardOf("a"), "UserName");
    EXPECT_EQ(Selected(), "a");
}

TEST_F(MembersTest, ACardTellsAboutAMember) {
    GuildMemberPacket person = Person("<b>Ann", ViceMaster, 1'234'567, false);
    person.totalGive = 1'234'567;
    person.introduce = "<i>hi";
    Open(Member, {Person("me", Member, 0), person});
    // Taken by position, because the displayed name differs from "<b>Ann" and CardOf would not
    // find it.
    UICardGuildMemberList& card = *Cards<UICardGuildMemberList>(Tab(), "MemberScroll").at(0);
    // The contribution is shown in thousands, so 1,234,567 becomes 1,234, while the gifts next to
    // it are shown in full. The 90 minutes since the logout are rounded down to one hour.
    EXPECT_EQ(TextIn(card, "contotal"), "1,234");
    EXPECT_EQ(TextIn(card, "givetotal"), "1,234,567");
    EXPECT_EQ(TextIn(card, "GuildGrade"), "부길드장");
    EXPECT_EQ(TextIn(card, "LastConnect"), "1시간 전");
    EXPECT_NE(TextIn(card, "UserName"), "<b>Ann") << "it would be bold";
    EXPECT_NE(TextIn(card, "Introduce"), "<i>hi");
    // This mark is on for a member who is away and goes off when the notice says that the member
    // has connected, the reverse of what its name suggests.
    EXPECT_TRUE(card.Element("OnlineCheck")->IsActive());

    Tell(SC_GuildNotify{.type = eGuildNotifyType::MemberConnect, .targetCharId = person.charId});
    EXPECT_FALSE(card.Element("OnlineCheck")->IsActive());
}

TEST_F(MembersTest, ThoseWhoAreAwayCanBeHidden) {
    Open(Member, {Person("me", Member, 1), Person("a", Member, 3), Person("b", Member, 2, false)});
    Touch(Tab(), "ConnectOnlyToggle");
    EXPECT_EQ(Listed(), "a");
    // Now nobody is online, the player included according to this packet. The list is empty, the
    // text speaks of members who are online, and the player's own card is hidden as well.
    TellMembers({Person("me", Member, 1, false), Person("b", Member, 2, false)});
    EXPECT_EQ(Listed(), "");
    EXPECT_EQ(TextIn(Tab(), "txt_nomembers"), "접속 중인 다른 길드원이 없습니다.");
    EXPECT_FALSE(Tab().Element("obj_member_myinfo_root")->IsActive());
    // Leaving the tab drops the filter: b is still away but is listed again.
    OpenTab("tgl_topbar_info");
    OpenTab("tgl_topbar_member");
    EXPECT_EQ(Listed(), "b");
}

TEST_F(MembersTest, TheGradeDecidesWhatOneCanDo) {
    // Only the master changes grades. A ViceMaster can banish plain members but neither the master
    // nor an equal. The grade comes from TellGuild while the tab is open, so the buttons have to
    // follow a change without a new visit.
    struct {
        eGuildMemberGrade mine;
        eGuildMemberGrade theirs;
        bool changesGrade;
        bool banishes;
    } cases[] = {{Master, ViceMaster, true, true},   {Master, Member, true, true},
                 {ViceMaster, Master, false, false}, {ViceMaster, ViceMaster, false, false},
                 {ViceMaster, Member, false, true},  {Member, Member, false, false}};
    Open(Member, {});
    for (const auto& [mine, theirs, changesGrade, banishes] : cases) {
        TellGuild(mine);
        TellMembers({Person("a", theirs, 1)});
        EXPECT_EQ(CanPush(CardOf("a"), "btn_changegrade"), changesGrade) << Format("{0} {1}", mine, theirs);
        EXPECT_EQ(CanPush(CardOf("a"), "btn_banish"), banishes) << Format("{0} {1}", mine, theirs);
    }
}

TEST_F(MembersTest, AMemberIsSelectedBefriendedAndBanished) {
    Open(Master, {Person("me", Master, 1), Person("a", Member, 3), Person("b", Member, 2)});
    Touch(CardOf("a"), "UserName");
    EXPECT_EQ(Selected(), "a");
    Touch(CardOf("a"), "UserName");
    EXPECT_EQ(Selected(), "");
    Touch(CardOf("a"), "UserName");
    Touch(CardOf("b"), "UserName");
    EXPECT_EQ(Selected(), "b");

    TakeSent<CS_FriendAction>();
    // A second request to the same person is not sent. Asking also leaves the card open, unlike a
    // touch on the card itself.
    Touch(CardOf("b"), "btn_requestfriend");
    Touch(CardOf("b"), "btn_requestfriend");
    EXPECT_THAT(TakeSent<CS_FriendAction>(), SizeIs(1));
    EXPECT_EQ(Selected(), "b");

    Touch(CardOf("b"), "btn_banish");
    EXPECT_THAT(Actions(), IsEmpty());
    Me().Push("btn_yes");
    EXPECT_THAT(Actions(), ElementsAre(Format("Banish TargetCharId={0}", IdOf("b"))));
    // The reply names the banished member, and the card goes at once without a new list.
    Tell(eGuildActionType::Banish, {{.type = eGuildParamType::TargetCharId, .value = IdOf("b")}});
    EXPECT_EQ(Listed(), "a");

    GiveUpReplies();
    // Another officer was faster.
    TakeSent<CS_GuildMemberInfo>();
    // The refusal means that the member has already gone, so the list shown is out of date and the
    // client asks for a new one.
    Tell(eGuildActionType::Banish, {}, Result::NotGuildJoined);
    EXPECT_THAT(TakeSent<CS_GuildMemberInfo>(), SizeIs(1));
}

TEST_F(MembersTest, ThePlayersOwnCardChangesTheIntroduction) {
    Open(Member, {Person("me", Member, 1), Person("a", Member, 3)});
    Touch(CardOf("a"), "UserName");
    // Touching the player's own card closes the other one's actions and asks for a new
    // introduction. An improper text such as "admin" is not sent, and the card has to be touched
    // again for another try.
    Touch(CardOf("me"), "UserName");
    EXPECT_EQ(Selected(), "");
    Answer("admin");
    EXPECT_THAT(Actions(), IsEmpty());
    Touch(CardOf("me"), "UserName");
    Answer("안녕!");
    EXPECT_THAT(Actions(), ElementsAre("MemberIntroduceChange Introduce=안녕!"));
    Tell(eGuildActionType::MemberIntroduceChange, {{.type = eGuildParamType::Introduce, .strValue = "안녕!"}});
    // A reply without parameters brings no text with it. It must leave the introduction as it is
    // and not empty it.
    Tell(eGuildActionType::MemberIntroduceChange, {});
    EXPECT_EQ(TextIn(CardOf("me"), "Introduce"), "안녕!");
}

TEST_F(MembersTest, TheMasterGivesGrades) {
    auto popup = [] { return UIManager::Instance().GetActiveUI<UIGuildPositionChangePopup>(); };
    auto open = [&](std::vector<GuildMemberPacket> members) {
        TellMembers(std::move(members));
        // The selection outlasts a new list of members. A second touch would close the card and
        // take its button away, so it is touched only when nothing is selected.
        if (Selected().empty()) Touch(CardOf("a"), "UserName");
        Touch(CardOf("a"), "btn_changegrade");
    };
    auto canChoose = [&] {
        std::string choice;
        for (const char* toggle : {"ToMaster", "ToVice", "ToMember"}) {
            if (popup()->Element<Toggle>(toggle)->IsInteractable()) choice += Format("{0} ", toggle);
        }
        return choice;
    };
    Open(Master, {});
    open({Person("a", ViceMaster, 9)});
    // The present grade is not on offer: a ViceMaster can become master or member.
    EXPECT_EQ(canChoose(), "ToMaster ToMember ");
    // Without a choice.
    Me().Push("btn_yes");
    EXPECT_THAT(Actions(), IsEmpty());

    open({Person("a", ViceMaster, 9)});
    // Choosing the same grade twice must not take the choice back. The request still goes out
    // once, with 5 as the number for Member.
    Touch(*popup(), "ToMember");
    Touch(*popup(), "ToMember");
    Me().Push("btn_yes");
    EXPECT_THAT(Actions(), ElementsAre(Format("MemberGradeChange TargetCharId={0} MemberGrade=5", IdOf("a"))));

    std::vector<GuildMemberPacket> members = {Person("a", Member, 9)};
    // Five people are ViceMasters here, and there is room for one more. With g as the sixth the
    // places are taken, and only handing over the mastership remains.
    for (const char* name : {"b", "c", "d", "e", "f"}) members.push_back(Person(name, ViceMaster, 1));
    open(members);
    EXPECT_EQ(canChoose(), "ToMaster ToVice ");
    Me().Push("btn_no");
    members.push_back(Person("g", ViceMaster, 1));
    open(members);
    EXPECT_EQ(canChoose(), "ToMaster ");
    // The guild is gone.
    Tell(SC_GuildInfo{});
    EXPECT_FALSE(popup());
    EXPECT_FALSE(Window());
}

TEST_F(MembersTest, OfficersAnswerRequestsToJoin) {
    TellGuild(ViceMaster);
    OpenTab("tgl_topbar_request");
    auto tab = [] { return Window()->Element<GuildRequestTab>("Apply"); };
    auto tell = [&](std::vector<GuildRecruitPacket> recruits) {
        Tell(SC_GuildRecruitInfo{.result = Result::Success, .guildRecruitList = std::move(recruits)});
        Me().Wait(0.1);
    };
    auto recruit = [](std::string_view name, int day) {
        return GuildRecruitPacket{
            .charId = IdOf(name), .charName = name, .charTableId = 1, .regDate = DateTime(2026, 5, day)};
    };
    tell({recruit("a", 1), recruit("b", 2)});
    auto cards = Cards<UICardGuildApplyList>(*tab(), "RequesterScroll");
    ASSERT_THAT(cards, SizeIs(2));
    EXPECT_EQ(TextIn(*cards[0], "txt_name"), "b") << "the newest is the first";
    EXPECT_EQ(TextIn(*tab(), "JoinRequestCount"), Format("가입 신청 2/{0}", GuildManager::MaxJoinRequestCount()));
    Touch(*cards[0], "btn_accept");
    // The first answer to an applicant counts. The rejection right after the acceptance is not
    // sent.
    Touch(*cards[0], "btn_reject");
    // The list comes anew while the finger is down.
    Me().Press(*cards[1]->Element<Rectangle>("btn_reject"));
    tell({recruit("a", 1), recruit("b", 2)});
    Me().Release();
    Me().Wait(0.1);
    EXPECT_THAT(Actions(), ElementsAre(Format("JoinAccept TargetCharId={0}", IdOf("b")),
                                       Format("JoinReject TargetCharId={0}", IdOf("a"))));

    Tell(eGuildActionType::JoinAccept, {{.type = eGuildParamType::TargetCharId, .value = IdOf("b")}});
    cards = Cards<UICardGuildApplyList>(*tab(), "RequesterScroll");
    ASSERT_THAT(cards, SizeIs(1)) << "who is accepted cannot be answered again";
    EXPECT_EQ(TextIn(*cards[0], "txt_name"), "a");
    // The newcomer c is the latest and takes the first row, where a was. A touch this soon after
    // the change is ignored, since it may have been meant for a.
    tell({recruit("a", 1), recruit("c", 3)});
    Touch(*Cards<UICardGuildApplyList>(*tab(), "RequesterScroll")[0], "btn_reject");
    EXPECT_THAT(Actions(), IsEmpty()) << "nobody has read who is there now";

    GiveUpReplies();
    TakeSent<CS_GuildRecruitInfo>();
    Tell(SC_GuildNotify{eGuildNotifyType::MemberJoin, IdOf("a"), "a"});
    EXPECT_THAT(TakeSent<CS_GuildRecruitInfo>(), SizeIs(1)) << "another officer has accepted that one";

    OpenTab("tgl_topbar_info");
    GiveUpReplies();
    TakeSent<CS_GuildRecruitInfo>();
    // The tab is closed, yet the client asks for the applicants again, because the mark on the tab
    // depends on how many are left.
    Tell(eGuildActionType::JoinAccept, {});
    EXPECT_THAT(TakeSent<CS_GuildRecruitInfo>(), SizeIs(1)) << "for the red dot";
    // This empty list arrives before the tab is opened. On opening, the tab waits for a fresh
    // answer and says that there are no requests only after the second one.
    tell({});
    OpenTab("tgl_topbar_request");
    EXPECT_FALSE(tab()->Element("obj_request_norequest")->IsActive()) << "nobody knows yet";
    tell({});
    EXPECT_TRUE(tab()->Element("obj_request_norequest")->IsActive());
}

TEST_F(MembersTest, ARequestToJoinHasTwoCards) {
    Ref<SceneObject> place = UIManager::Instance().GetCanvas(eUIDrawType::Popup);
    Loading<Asset<Template>> source = UIManager::LoadUI<UICardGuildJoinRequest>();
    Me().Wait(0.5);
    // This card is not taken from the tab, so the test loads its template and places it on the
    // popup canvas itself. The wait above must come first, because the template is used as soon as
    // it is asked for.
    Ref<UICardGuildJoinRequest> card = UIManager::Instantiate<UICardGuildJoinRequest>(*source.Result(), place);
    card->SetData({.charId = 12, .charName = "Ann"});
    EXPECT_EQ(TextIn(*card, "Name"), "Ann");
    // No date was given for this applicant, and the card shows a dash in its place.
    EXPECT_EQ(TextIn(*card, "RegDate"), "-");
    // Calls the button's handler directly, without a touch on the screen. CancelBut turns the
    // applicant down, with the id from SetData.
    card->Element<Button>("CancelBut")->Clicked();
    Me().Wait(0.1);
    EXPECT_THAT(Actions(), ElementsAre("JoinReject TargetCharId=12"));
}

}
}
