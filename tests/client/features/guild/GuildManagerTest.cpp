// The player's guild as the server tells it, and what the player learns of it.

#include "client/core/text/PlainText.h"
#include "client/features/chat/ChatManager.h"
#include "client/features/hud/nameplates/UINameplateBase.h"
#include "client/features/hud/search/SearchPriority.h"
#include "client/platform/options/VantaOptions.h"
#include "client/ui/RedDotManager.h"
#include "tests/client/features/guild/GuildWorld.h"

namespace vanta {
namespace {

// Checks how the client's guild state follows what the server says, and what the player then
// reads, wears and sends. A test puts the player into a guild through Join or a packet, feeds it
// further packets through Tell, and compares the members, the texts and the requests that went
// out. Requests are taken away as they are read, so a test empties them before the step whose
// requests it counts. Members and WearsCrest boil the state down to something short enough to
// compare.
class GuildManagerTest : public GuildWorld {
protected:
    using enum eGuildActionType;
    using Param = eGuildParamType;

    // Who belongs to the guild, with the numbers of their grades.
    static std::string Members() {
        std::vector<std::string> members;
        for (const auto& [charId, member] : Guild().GetMyMembers()) {
            // The player goes by "me" because the account's own name is not fixed here. A vice
            // master beside the master Ada and the member Ben reads "me2 Ada1 Ben5".
            members.push_back(
                Format("{0}{1}", GuildManager::IsMe(charId) ? "me" : member.charName.Value(), member.grade));
        }
        return engine::Join(members, " ");
    }
    // Above its name, and on the boards.
    static bool WearsCrest() {
        // The emblem on the nameplate and the guild id kept with the character have to agree, so
        // both are looked at here and a difference fails whichever test is asking.
        bool isShown = Hero().Nameplate->Element("img_guild_emblem_bg")->IsActiveSelf();
        EXPECT_EQ(Hero().CharacterInfo.GetGuildInfo().id != 0, isShown);
        return isShown;
    }
};

TEST_F(GuildManagerTest, AnswersWhoBelongsToTheGuildAndWhatThePlayerMayDo) {
    EXPECT_FALSE(Guild().HaveGuild());
    Join(Grade::ViceMaster);
    EXPECT_EQ(Members(), "me2 Ada1 Ben5");
    EXPECT_TRUE(Guild().AmI_Officer() && !Guild().AmI_Master());
    // Those that the guild has not named.
    EXPECT_EQ(Guild().GradeToTitle(Grade::Master), Localization::Get("UI_GuildList_MasterName"));
    // A vice master may turn out a plain member, but neither the master, nor himself, nor somebody
    // who is not in the guild.
    EXPECT_TRUE(Guild().CanBanish(IdOf("Ben")));
    EXPECT_FALSE(Guild().CanBanish(IdOf("Ada")) || Guild().CanBanish(MyId()) || Guild().CanBanish(IdOf("Zoe")));
}

TEST_F(GuildManagerTest, GradesChangeForAllAndAreToldToThoseConcerned) {
    struct {
        Grade own;
        std::string_view who;
        std::string_view grade;
        std::string_view members;
        std::string_view message;
        std::string_view title;
    } cases[] = {
        {Grade::Master, "Ada", "2", "me1 Ada2 Ben2", "UI_GuildAppoint_Message_SubMaster", "UI_GuildCare_SubMasterName"},
        {Grade::Master, "Ada", "1", "me1 Ada1 Ben2", "UI_GuildAppoint_Message_Master", "UI_GuildList_MasterName"},
        {Grade::ViceMaster, "me", "1", "me1 Ada1 Ben5", "UI_GuildAppoint_Message_GetMaster", "UI_GuildList_MasterName"},
        {Grade::ViceMaster, "Ben", "?", "me2 Ada1 Ben5", {}, {}},
    };
    for (const auto& [own, who, grade, members, message, title] : cases) {
        Join(own);
        // Emptied so that the single request expected at the end of the round can only come from
        // the change of grade.
        TakeSent<CS_GuildMemberInfo>();
        Tell(MemberGradeChange, {{Param::TargetCharId, IdOf(who), grade}});
        EXPECT_EQ(Members(), members);
        if (!message.empty()) AwaitTold(message, Localization::Get(title));
        // The old master's new grade comes with them.
        EXPECT_EQ(TakeSent<CS_GuildMemberInfo>().size(), 1u);
    }
}

TEST_F(GuildManagerTest, WhoeverLosesTheGuildHasNothingLeftOfIt) {
    // The ways to lose a guild: the reply to leaving, the reply to dissolving, the notice of the
    // player's own banishment, guild information without a guild, and an empty guild given
    // directly to the manager. Each has to clear the same things.
    std::function<void()> ways[] = {
        [this] { Tell(Leave, {}); },
        [this] { Tell(Dissolve, {}); },
        [this] { Tell(SC_GuildNotify{eGuildNotifyType::MemberBanish, MyId(), MyName()}); },
        [this] { Tell(SC_GuildInfo{Result::Success}); },
        [] { Guild().UpdateMyGuild({}); },
    };
    Subscription closes = Guild().CloseHandler.Subscribe(Noting("close"));
    for (const auto& lose : ways) {
        Join(Grade::Master);
        // From here to the crest notice the guild is filled with a hostile relation, a skill, a
        // rented place and something new to look at, so that the checks after the loss have
        // something that could have been left over.
        Tell(SC_GuildRelationInfo{
            Result::Success, {{.relationType = static_cast<int32_t>(eGuildRelationType::Hostile), .targetId = 9}}});
        EXPECT_TRUE(Guild().GetMyGuild().IsHostile(9));
        Tell(SC_GuildSkillInfo{Result::Success, {{.guildSkillId = 1, .enchantLevel = 3}}});
        Tell(SC_GuildPlaceRent{Result::Success, eGuildPlaceActionType::Rent, 3600});
        Tell(SC_GuildNotify{.type = eGuildNotifyType::OpenCrestByLevel});
        EXPECT_TRUE(WearsCrest());
        lose();
        // Windows are told to close once, not once for each thing that is cleared.
        EXPECT_EQ(Happened(), "close");
        EXPECT_FALSE(WearsCrest());
        EXPECT_TRUE(!Guild().HaveGuild() && !Guild().AmI_Master() && !Guild().GetMyGuild().IsHostile(9));
        EXPECT_EQ(Members(), "");
        // The time left is measured against zero with "at most", since a rent that has run out may
        // also give a negative span.
        EXPECT_TRUE(Guild().Skills().Learned().empty() && Guild().PlaceRentLeft() <= TimeSpan());
        EXPECT_FALSE(RedDotManager::Instance().IsDirty(eRedDotFlag::Guild));
    }
}

TEST_F(GuildManagerTest, WhoeverFoundsOrJoinsAGuildWearsItsCrestAtOnce) {
    Tell(SC_GuildCreate{.result = Result::Success, .guildInfo = GuildOf(OwnGuild, "Evenfall")});
    EXPECT_TRUE(WearsCrest());
    // Without leaving the first guild, the crest seen after joining could still be the one from
    // founding.
    Tell(Dissolve, {});
    Tell(SC_GuildJoin{
        .result = Result::Success, .joinType = eGuildJoinType::AutoJoin, .guildInfo = GuildOf(OwnGuild, "Evenfall")});
    EXPECT_TRUE(WearsCrest());
}

TEST_F(GuildManagerTest, WhoeverJoinsWithoutItsWindowKnowsTheMembers) {
    // Here the server itself has to answer, so nothing may be ignored any more, and this has to
    // happen before the request to join is sent.
    Conditions().ignored.clear();
    for (const auto& [id, guild] : ServerPlayer().world.realm.guilds) {
        // Only a guild that takes people in without asking makes the player a member at once. The
        // first one found is enough; a second request would blur what is tested.
        if (guild.info.joinType != static_cast<uint8_t>(eGuildJoinType::AutoJoin)) continue;
        GuildManager::SendGuildJoin({.id = id, .joinType = guild.info.joinType}, {}, 0);
        break;
    }
    Me().Wait(1);
    EXPECT_TRUE(Guild().HaveGuild());
    // The player has to be found among the members, not only to have a guild: no window was opened
    // that could have asked for them.
    EXPECT_TRUE(Guild().IsMyGuildMember(MyId()));
}

TEST_F(GuildManagerTest, MembersComeAndGo) {
    using enum eGuildNotifyType;
    Join(Grade::Member);
    // The count comes with the guild's packet and is kept apart from the list of members, which is
    // why both are checked below.
    int count = Guild().GetMyGuild().memberCount;
    Tell(SC_GuildNotify{MemberDisconnect, IdOf("Ada"), "Ada"});
    EXPECT_FALSE(Guild().FindMember(IdOf("Ada"))->isLogin);
    // Someone who has left only just now is shown as gone for one minute, not for zero.
    EXPECT_EQ(GuildManager::LeftTime(Guild().FindMember(IdOf("Ada"))->lastLogoutTime),
              Localization::Format("UI_GuildMember_OffMinute", 1));
    Tell(SC_GuildNotify{MemberJoin, IdOf("Zoe"), "<b>Zoe"});
    // Markup in a name is no markup.
    AwaitTold("UI_GuildList_Message_JoinSuccess", PlainText("<b>Zoe"));
    // Zoe is counted at once, but she enters the list only when the members that are now asked for
    // arrive. They never do in this test, so Members does not name her further down.
    EXPECT_EQ(Guild().GetMyGuild().memberCount, count + 1);
    EXPECT_EQ(TakeSent<CS_GuildMemberInfo>().size(), 1u);
    Tell(SC_GuildNotify{MemberBanish, IdOf("Ben"), "Ben"});
    AwaitTold("UI_GuildExile_Message_Other", "Ben");
    EXPECT_EQ(Members(), "me5 Ada1");
    EXPECT_EQ(Guild().GetMyGuild().memberCount, count);
    // The reply and the notice come in any order.
    Tell(Banish, {{Param::TargetCharId, IdOf("Ada")}});
    // Ada is reported gone twice, by the reply and by the notice, but may be taken off only once:
    // the count goes from 3 to 2, for the player and Zoe.
    Tell(SC_GuildNotify{MemberBanish, IdOf("Ada"), "Ada"});
    EXPECT_EQ(Members(), "me5");
    EXPECT_EQ(Guild().GetMyGuild().memberCount, count - 1);
    Tell(SC_GuildNotify{GuildNoticeChange, 0, {}, "Tonight at nine"});
    EXPECT_EQ(ChatManager::Instance().GetChats().back().message, "Tonight at nine");
    Tell(SC_GuildNotify{MemberBanish, MyId(), MyName()});
    EXPECT_EQ(ChatManager::Instance().GetChats().back().message, Localization::Get("UI_GuildExile_Message_Party"));
}

TEST_F(GuildManagerTest, WhoeverHasLeftBeforeTheMembersComeIsNotCounted) {
    Join(Grade::Master);
    Tell(SC_GuildNotify{eGuildNotifyType::MemberJoin, IdOf("Zoe"), "Zoe"});
    Tell(SC_GuildNotify{eGuildNotifyType::MemberLeave, IdOf("Zoe"), "Zoe"});
    // The list that arrives last names the player alone, and the count has to follow it: 1,
    // whatever was added and taken off for Zoe before.
    Tell(SC_GuildMemberInfo{Result::Success, {Member("me", Grade::Master)}});
    EXPECT_EQ(Guild().GetMyGuild().memberCount, 1) << "the guild could not be dissolved";
}

TEST_F(GuildManagerTest, AGuildThatHasTakenThePlayerInIsAskedForTheRest) {
    // Waits a moment and drops what the start of the game may have asked for, so that the next
    // count begins at nothing.
    TakeSoon<CS_GuildInfo>();
    Guild().UpdateMyGuild({OwnGuild, "Evenfall", 3});
    EXPECT_EQ(TakeSoon<CS_GuildInfo>().size(), 1u);
    EXPECT_EQ(Guild().GetMyGuild().name, "Evenfall");
    // The same guild with another crest is only brought up to date. Asking again is kept for a
    // guild whose id is new to the player.
    Guild().UpdateMyGuild({OwnGuild, "Evenfall", 4});
    EXPECT_EQ(Guild().GetMyGuild().crestId, 4);
    EXPECT_TRUE(TakeSoon<CS_GuildInfo>().empty());
    GiveUpReplies();
    // The guild may have been told first, without its relations and skills.
    TakeSent<CS_GuildRelationInfo>();
    TakeSent<CS_GuildSkillInfo>();
    Tell(SC_GuildNotify{eGuildNotifyType::MemberJoin, MyId(), MyName()});
    EXPECT_EQ(TakeSoon<CS_GuildRelationInfo>().size(), 1u);
    // TakeSent is enough here, since the TakeSoon above has already waited for both requests to go
    // out.
    EXPECT_EQ(TakeSent<CS_GuildSkillInfo>().size(), 1u);
}

TEST_F(GuildManagerTest, TheRankingIsKeptInOrderUntilItNoLongerHolds) {
    Subscription lists = Guild().OnReceiveGuildSearchList.Subscribe(
        [](eGuildSearchType, const GuildManager::Guilds& guilds, const std::string&) {
            for (const GuildSearchInfoPacket& guild : guilds) Note(guild.name);
        });
    DateTime old = DateTime::FromUnixSeconds(1);
    // The rows arrive in the wrong order on purpose. The higher level comes first, then the
    // greater experience, then the earlier registration: "high" has level 3, "rich" has 9
    // experience against 5, and "early" was registered at second 1, "late" at second 9.
    Tell(SC_GuildSearch{Result::Success,
                        eGuildSearchType::Ranking,
                        {},
                        {{.id = 1, .name = "late", .level = 2, .exp = 5, .regDate = DateTime::FromUnixSeconds(9)},
                         {.id = 2, .name = "early", .level = 2, .exp = 5, .regDate = old},
                         {.id = 3, .name = "rich", .level = 2, .exp = 9},
                         {.id = 4, .name = "high", .level = 3}}});
    EXPECT_EQ(Happened(), "high rich early late");
    // The player has now applied to guild 2, "early", which therefore drops out of the ranking
    // that is kept.
    Tell(SC_GuildJoin{Result::Success, eGuildJoinType::NeedAccept, 2});
    TakeSent<CS_GuildSearch>();
    // Answered from the kept ranking: the listeners get the rows again, and no request leaves the
    // client.
    Guild().SendGuildListPacket(eGuildSearchType::Ranking, {}, true);
    EXPECT_EQ(Happened(), "high rich late");
    EXPECT_TRUE(TakeSoon<CS_GuildSearch>().empty());
    // Asking for another kind of list ends the use of the kept ranking. The ranking asked for next
    // goes to the server too, which makes two requests.
    Guild().SendGuildListPacket(eGuildSearchType::JoinRequest);
    Guild().SendGuildListPacket(eGuildSearchType::Ranking, {}, true);
    EXPECT_EQ(TakeSoon<CS_GuildSearch>().size(), 2u);
}

TEST_F(GuildManagerTest, ThePlayerIsToldWhatIsWrongWithANewGuild) {
    struct {
        std::string_view name;
        std::string_view message;
    } refused[] = {{"   ", "UI_GuildFound_naming_Error_1"}, {"aaab", "UIPK_InvalidGuildName"}};
    for (const auto& [name, message] : refused) {
        // A blank name and one that the rules for names refuse are both stopped in the client,
        // each with its own text, so no request may go out.
        GuildManager::SendGuildCreate(name, eGuildJoinType::AutoJoin, 1, 0);
        AwaitText(std::string(message));
        EXPECT_TRUE(TakeSoon<CS_GuildCreate>().empty()) << message;
    }
    // The password has four digits at most: 10000 is refused on the spot, while 9999, the highest
    // that passes, reaches the server unchanged.
    GuildManager::SendGuildJoin({.id = 5, .joinType = 3}, {}, 10000);
    AwaitText("UI_GuildFound_password_WrongWord");
    EXPECT_TRUE(TakeSoon<CS_GuildJoin>().empty());
    GuildManager::SendGuildJoin({.id = 5, .joinType = 3}, {}, 9999);
    EXPECT_EQ(TakeSoon<CS_GuildJoin>().at(0).password, 9999);
}

TEST_F(GuildManagerTest, AlliancesAreToldToBothSides) {
    Join(Grade::Master);
    struct {
        eGuildActionType action;
        std::string_view requester;
        std::string_view other;
        std::string_view message;
        std::string_view name;
    } cases[] = {
        {ReqAlliance, "Evenfall", "Tide", "UI_GuildAlly_Message_Apply", "Tide"},
        {ReqAlliance, "Tide", "Evenfall", "UI_GuildAlly_Message_ApplyIn", "Tide"},
        {AcceptAlliance, "Evenfall", "Tide", "UI_GuildAlly_Message_ApplyOk", "Tide"},
        {RejectAlliance, "Tide", "Evenfall", "UI_GuildAlly_Message_ApplyNoIn", "Tide"},
        {RemoveAlliance, "Tide", "Evenfall", "UI_GuildAlly_Message_ApplyRelease", "Tide"},
    };
    GiveUpReplies();
    for (const auto& [action, requester, other, message, name] : cases) {
        TakeSent<CS_GuildRelationInfo>();
        Tell(action, {{Param::GuildName, 0, other}, {Param::RequestInfo, 0, requester}});
        AwaitTold(message, name);
        EXPECT_EQ(TakeSent<CS_GuildRelationInfo>().size(), 1u);
        // Answers the request that was just counted, before the next round brings about another.
        Tell(SC_GuildRelationInfo());
    }
    Tell(AddHostile, {{Param::GuildName, 0, "Nobody"}}, Result::NotFoundGuild);
    AwaitTold("UI_GuildWar_Message_TargetFail", "Nobody");
}

TEST_F(GuildManagerTest, RelationsDecideWhoIsSearchedForAndInWhichOrder) {
    Join(Grade::Master);
    Ref<ZoneBattleCharacter> other = Summon(1, Hero().Position() + Vector3(3, 0, 0));
    // Stops the test here, since the character is dereferenced from the next line on.
    ASSERT_TRUE(other);
    other->CharacterInfo.SetGuildInfo({55, "Tide", 2});
    VantaOptions::exploration.playerAllianceGuild = true;
    VantaOptions::exploration.player = true;
    struct {
        eGuildRelationType relation;
        SearchPriority priority;
    } cases[] = {{eGuildRelationType::Hostile, SearchPriority::EnermyGuild},
                 {eGuildRelationType::Alliance, SearchPriority::AllianceGuild},
                 {eGuildRelationType::AllianceInvite, SearchPriority::Normal}};
    for (const auto& [relation, priority] : cases) {
        // Each packet replaces the relations of the round before, matched by the id 55 given to
        // the other character's guild. An invitation that has not been accepted counts for nothing
        // yet and leaves the priority normal.
        Tell(SC_GuildRelationInfo{Result::Success, {{.relationType = static_cast<int32_t>(relation), .targetId = 55}}});
        EXPECT_EQ(GetSearchPriority(*other), priority) << EnumName(relation);
    }
}

}
}
