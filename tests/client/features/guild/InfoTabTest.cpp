// The guild's window and its first tab, against a server that says what the tests have it say.

#include <gmock/gmock.h>

#include "client/core/text/PlainText.h"
#include "client/data/DataManager.h"
#include "client/data/GuildParams.h"
#include "client/data/loaders/guild/LoaderGuildLevel.h"
#include "client/data/loaders/guild/LoaderGuildOption.h"
#include "client/features/guild/UIGuildWindow.h"
#include "client/features/guild/tabs/GuildInfoTab.h"
#include "client/features/guild/tabs/UICardGuildEnemy.h"
#include "client/features/worldmap/UIWorldMapWindow.h"
#include "client/protocol/CharacterSearch.h"
#include "client/protocol/Ranking.h"
#include "client/ui/UIManager.h"
#include "client/ui/lists/ReusableScrollRect.h"
#include "tests/client/TableChanges.h"
#include "tests/client/TextIn.h"
#include "tests/client/features/guild/GuildWindowWorld.h"

namespace vanta {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;
using enum eGuildRelationType;

// Works the guild window's information tab by taps and server packets, and checks what it lists,
// which buttons it offers and which actions it sends. The constructor makes the player master of a
// guild without relations and opens the tab; a test then tells it relations, touches cards and
// reads the result through Listed and Actions. Since the server answers nothing by itself, the
// state between a request and its reply can be looked at as long as a test likes.
class InfoTabTest : public GuildWindowWorld {
protected:
    using Menu = UIGuildWindow::eGuildWindowMenu;

    InfoTabTest() {
        // The search for an enemy is left unanswered too, so that a test can give the reply when
        // it wants.
        Conditions().ignored.insert(ePacketId::CS_SearchCharacterName);
        TellGuild(Grade::Master);
        TellRelations({});
        OpenTab("tgl_topbar_info");
    }

    static UIBase& Tab() { return *Window()->Element<GuildInfoTab>("GuildInfo"); }
    static std::string Shown(std::string_view label) { return TextIn(Tab(), label); }

    void TellRelations(std::vector<GuildRelationPacket> relations) {
        // Replaces the relations known so far, so an empty list ends them all. The pause gives the
        // cards time to be laid out.
        Tell(SC_GuildRelationInfo{.guildRelationList = std::move(relations)});
        Me().Wait(0.2);
    }
    // They were registered one day after the other.
    static GuildRelationPacket Relation(eGuildRelationType type, std::string_view name, int day = 1) {
        // Id and date both follow the day: day 2 gives 102, the GuildId later seen in the actions.
        // Relations that keep the default day share the id 101 and can be told apart only by name.
        return {.relationType = static_cast<int32_t>(type),
                .targetId = 100 + day,
                .targetName = name,
                .targetCrestClassId = 2,
                .regDate = DateTime(2026, 5, day)};
    }
    static std::vector<Ref<UICardGuildEnemy>> CardsOf(std::string_view list) {
        return Window()->Element<ReusableScrollRect>(list)->reusableContent().GetSlotObjectList<UICardGuildEnemy>();
    }
    static std::vector<std::string> Listed(std::string_view list) {
        std::vector<std::string> names;
        for (const Ref<UICardGuildEnemy>& card : CardsOf(list)) {
            // The scroll list reuses its cards, and one without a row stays among them inactive,
            // possibly with an old name. Only active ones count as listed.
            if (card->IsActive()) names.push_back(TextIn(*card, "txt_name"));
        }
        return names;
    }
    // Throws if the list has no card at all, which ends the test instead of touching nothing.
    static UICardGuildEnemy& FirstOf(std::string_view list) { return *CardsOf(list).at(0); }
};

TEST_F(InfoTabTest, ExperienceCountsFromTheStartOfTheLevel) {
    const auto& levels = DataManager::Get<LoaderGuildLevel>();
    TableChanges tables;
    // A fixed size for level 2, so that the percentages below do not depend on the real tables.
    tables.Set(levels.GetGuildLevelData(2)->Exp, 500'000);
    int64_t start = levels.GetGuildAccumExp(1);
    int highest = levels.GetGuildMaxLevel();
    struct {
        int32_t level;
        int64_t exp;
        std::string shown;
    } cases[] = {
        {2, start, "0 (0%)"},
        {2, start + 123'456, "123 (24%)"},
        {highest, 1, Localization::Get("UI_GuildInfo_LevelMax")},
        // Without a row.
        {highest + 5, 5000, "5 (0%)"},
    };
    for (const auto& [level, exp, shown] : cases) {
        TellGuild(Grade::Member, {.id = OwnGuild, .name = "Evenfall", .level = level, .exp = exp});
        EXPECT_EQ(Shown("ExpText"), shown) << level << " " << exp;
    }
}

TEST_F(InfoTabTest, EachRankHasItsButtons) {
    struct {
        eGuildMemberGrade grade;
        std::string buttons;
    } cases[] = {
        {Grade::Master, "CrestOptionsBut setting NoticeModiBut btn_info_guildlist_request tgl_topbar_request"},
        {Grade::ViceMaster, "btn_leave NoticeModiBut btn_info_guildlist_request tgl_topbar_request"},
        {Grade::Member, "btn_leave"},
    };
    for (const auto& [grade, expected] : cases) {
        // The window stays open throughout, so the buttons have to follow a change of grade
        // without being opened anew. A master has no button to leave.
        TellGuild(grade);
        std::vector<std::string> shown;
        for (std::string button : {"CrestOptionsBut", "setting", "btn_leave", "NoticeModiBut",
                                   "btn_info_guildlist_request", "tgl_topbar_request"}) {
            if (Window()->Element(button)->IsActive()) shown.push_back(button);
        }
        EXPECT_EQ(engine::Join(shown, " "), expected);
    }
}

TEST_F(InfoTabTest, WhoeverIsDemotedNoLongerSeesTheRequests) {
    TellRelations({Relation(AllianceAccept, "Elms"), Relation(Hostile, "Thorns")});
    Touch(Tab(), "btn_info_guildlist_request");
    // AllianceAccept is a request that waits for this guild's answer, and only officers may see
    // it. After the demotion the list falls back to the hostile guilds.
    EXPECT_THAT(Listed("sr_info_guildlist"), ElementsAre("Elms"));
    TellGuild(Grade::Member);
    EXPECT_THAT(Listed("sr_info_guildlist"), ElementsAre("Thorns"));

    TellGuild(Grade::Master);
    // The same for a whole tab: whoever may no longer answer those who want to join is taken back
    // to the first one.
    Window()->ShowTab(Menu::JoinRequest);
    TellGuild(Grade::Member);
    EXPECT_TRUE(Tab().IsActive());
}

TEST_F(InfoTabTest, TheWindowClosesWithTheEndOfTheMembership) {
    // Opens the popup for the notice on top of the window, as both have to go when the player is
    // banished.
    Touch(Tab(), "NoticeModiBut");
    Tell(SC_GuildNotify{eGuildNotifyType::MemberBanish, MyId(), MyName()});
    Me().Wait(0.3);
    EXPECT_FALSE(Window());
    EXPECT_FALSE(Me().Sees("InputField")) << "there is no notice to write any more";
}

TEST_F(InfoTabTest, RelationsAreListedByKindAndDate) {
    // Told out of order, with the later date first: Vex of day 5 before Crow of day 2, and Thorns
    // of day 9 before Briars of day 3. The lists have to turn both pairs round.
    TellRelations({Relation(Enermy, "<b>Vex</b>", 5), Relation(Alliance, "Elms"), Relation(Hostile, "Thorns", 9),
                   Relation(Hostile, "Briars", 3), Relation(Enermy, "Crow", 2), Relation(AllianceInvite, "Pines")});
    EXPECT_THAT(Listed("sr_info_enemylist"), ElementsAre("Crow", PlainText("<b>Vex</b>")));
    EXPECT_THAT(Listed("sr_info_guildlist"), ElementsAre("Briars", "Thorns"));
    EXPECT_EQ(Shown("txt_info_enemy_count"), "2/3");
    // An invitation sent by this guild, here to Pines, waits for the others. Nothing is left for
    // the player to answer, so there is no red dot.
    EXPECT_FALSE(Window()->Element("obj_info_request_reddot")->IsActive());
    Touch(Tab(), "btn_info_guildlist_alliance");
    EXPECT_THAT(Listed("sr_info_guildlist"), ElementsAre("Elms"));
    TellRelations({});
    // The tab for allies is still the open one, so its list empties before the player's eyes and
    // the text for an empty list appears.
    EXPECT_THAT(Listed("sr_info_guildlist"), IsEmpty());
    EXPECT_EQ(Shown("GuildEmptyText"), Localization::Get("UI_GuildEnemy_TargetEmpty"));
}

TEST_F(InfoTabTest, NewRelationsAreCheckedBeforeTheyAreAskedFor) {
    TellRelations({Relation(Hostile, "Thorns"), Relation(Alliance, "Elms"), Relation(AllianceInvite, "Pines"),
                   Relation(AllianceAccept, "Firs")});
    struct {
        std::string_view tab;
        std::string name;
        std::string sent;
        std::string_view told;
    } cases[] = {
        {"btn_info_guildlist_hostile", " ", "", "UI_GuildEnemy_Notice_PopUp_Desc_2"},
        {"btn_info_guildlist_hostile", "Evenfall", "", "UI_GuildAlly_Message_SelfAllyEnermy"},
        {"btn_info_guildlist_hostile", "evenfall", "AddHostile GuildName=evenfall", ""},
        {"btn_info_guildlist_alliance", "Thorns", "", "SystemMessage_GuildAlly_TargetEnemy"},
        {"btn_info_guildlist_alliance", "Elms", "", "UI_GuildAlly_Message_Ally"},
        {"btn_info_guildlist_alliance", "Pines", "", "UIPK_AlreadyGuildAlliance"},
        {"btn_info_guildlist_alliance", "Firs", "", "UIPK_AlreadyGuildAlliance"},
        {"btn_info_guildlist_alliance", "Willows", "ReqAlliance GuildName=Willows", ""},
    };
    for (const auto& [tab, name, sent, told] : cases) {
        // The same button asks for an enemy or for an ally, depending on the list that is open, so
        // the list has to be chosen first.
        Touch(Tab(), tab);
        Touch(Tab(), "btn_HostileOrAlliance");
        Answer(name);
        if (!told.empty()) AwaitText(std::string(told));
        EXPECT_EQ(engine::Join(Actions(), ","), sent) << name;
    }
    Touch(Tab(), "btn_AddEnemy");
    Answer("Crow");
    // Personal enemies are characters, hence the name of a character in place of a guild's.
    EXPECT_THAT(Actions(), ElementsAre("AddEnermy TargetCharName=Crow"));

    TableChanges tables;
    // With room for no enemy at all, the refusal has to come before the popup, so that nobody
    // writes a name in vain.
    tables.Set(DataManager::Get<LoaderGuildOption>().GetGuildOptionData(eOptionType::MaxEnemy)->OptionValue, 0);
    Touch(Tab(), "btn_AddEnemy");
    EXPECT_FALSE(Me().Sees("InputField"));
    AwaitText("SystemMessage_AddNot");
}

TEST_F(InfoTabTest, RelationsAreAnsweredAndEnded) {
    std::vector relations = {Relation(Enermy, "Crow", 1), Relation(Hostile, "Thorns", 2),
                             Relation(AllianceAccept, "Firs", 3)};
    TellRelations(relations);
    // Only pressed, not released: the list is filled again in between, and the touch still has to
    // reach the same card when the finger is lifted.
    Me().Press(*FirstOf("sr_info_enemylist").Element<Rectangle>("btn_remove"));
    // They come anew while the finger is down.
    TellRelations(relations);
    Me().Release();
    Touch(FirstOf("sr_info_guildlist"), "btn_remove");
    EXPECT_THAT(Actions(), ElementsAre("RemoveEnermy TargetCharName=Crow GuildId=101",
                                       "RemoveHostile GuildName=Thorns GuildId=102"));
    Touch(Tab(), "btn_info_guildlist_request");
    // The request from Firs stays in the list after the first answer, because the server has not
    // replied. The same card can therefore be answered with yes and then with no.
    for (std::string answer : {"btn_yes", "btn_no"}) {
        Touch(FirstOf("sr_info_guildlist"), "btn_more");
        Me().Push(answer);
    }
    EXPECT_THAT(Actions(),
                ElementsAre("AcceptAlliance GuildName=Firs GuildId=103", "RejectAlliance GuildName=Firs GuildId=103"));
    // A vice master sees the enemies but may not remove them.
    TellGuild(Grade::ViceMaster);
    EXPECT_FALSE(FirstOf("sr_info_enemylist").Element("btn_remove")->IsActive());
}

TEST_F(InfoTabTest, WhatHasEndedIsGoneBeforeTheNewRelations) {
    using enum eGuildParamType;
    // Crow is here both an enemy character and a hostile guild. Ending the one must leave the
    // other alone, so the kind has to match as well as the name.
    TellRelations({Relation(Enermy, "Crow", 1), Relation(Hostile, "Crow", 2), Relation(AllianceAccept, "Firs", 3),
                   Relation(Alliance, "Elms", 4)});
    Tell(eGuildActionType::RemoveEnermy, {{.type = TargetCharName, .strValue = "Crow"}});
    EXPECT_THAT(Listed("sr_info_enemylist"), IsEmpty());
    EXPECT_THAT(Listed("sr_info_guildlist"), ElementsAre("Crow"));
    Tell(eGuildActionType::RemoveHostile, {{.type = GuildName, .strValue = "Crow"}});
    EXPECT_THAT(Listed("sr_info_guildlist"), IsEmpty());
    Touch(Tab(), "btn_info_guildlist_request");
    // Firs had asked, so it stands in RequestInfo while GuildName holds the player's own guild.
    // The request has to be found by the name that is not the player's.
    Tell(eGuildActionType::AcceptAlliance,
         {{.type = GuildName, .strValue = "Evenfall"}, {.type = RequestInfo, .strValue = "Firs"}});
    EXPECT_THAT(Listed("sr_info_guildlist"), IsEmpty());
    Touch(Tab(), "btn_info_guildlist_alliance");
    // Now the player's guild is the one that asks, and Elms stands in GuildName. Firs, accepted
    // just before, is not listed as an ally either until the server tells the relations anew.
    Tell(eGuildActionType::RemoveAlliance,
         {{.type = GuildName, .strValue = "Elms"}, {.type = RequestInfo, .strValue = "Evenfall"}});
    EXPECT_THAT(Listed("sr_info_guildlist"), IsEmpty());
}

TEST_F(InfoTabTest, WhoeverTouchesTwiceHasNotMeantTheRowThatMovesUp) {
    auto end = [this](std::string_view name) {
        Tell(eGuildActionType::RemoveHostile, {{.type = eGuildParamType::GuildName, .strValue = name}});
    };
    auto touch = [this](int row) {
        // The row is looked up again for each touch, since the cards behind the numbers change as
        // relations end.
        Me().Tap(*CardsOf("sr_info_guildlist").at(row)->Element<Rectangle>("btn_remove"));
        Me().Wait(0.3);
        return engine::Join(Actions(), ",");
    };
    TellRelations({Relation(Hostile, "Ash", 1), Relation(Hostile, "Birch", 2), Relation(Hostile, "Cedar", 3),
                   Relation(Alliance, "Elms", 4)});
    touch(1);
    // Birch goes and Cedar moves up into row 1, just where the finger was. A second tap there must
    // not end the relation with Cedar.
    end("Birch");
    EXPECT_EQ(touch(1), "");
    EXPECT_EQ(touch(0), "RemoveHostile GuildName=Ash GuildId=101") << "it has not moved";
    EXPECT_EQ(touch(1), "") << "it is still new there";
    // The touches above have waited 0.6 seconds in all since Cedar moved, and it was still held
    // back. With this pause the row has stood long enough to be meant.
    Me().Wait(0.5);
    EXPECT_EQ(touch(1), "RemoveHostile GuildName=Cedar GuildId=103");
    // Cedar moves up into row 0, but the player then turns to another list. Its rows were chosen
    // on purpose and can be touched at once.
    end("Ash");
    Touch(Tab(), "btn_info_guildlist_alliance");
    EXPECT_EQ(touch(0), "RemoveAlliance GuildName=Elms GuildId=104") << "the player has turned to another list";
}

TEST_F(InfoTabTest, AtTheEndOfAListTheRowThatMovesDownHasNotBeenMeantEither) {
    std::vector<GuildRelationPacket> many;
    // Enough rows for the list to be scrolled, so that it can stand at its end.
    for (int day = 1; day <= 9; ++day) many.push_back(Relation(Hostile, Format("Guild {0}", day), day));
    TellRelations(many);
    Window()->Element<ReusableScrollRect>("sr_info_guildlist")->SetPosition(Axis::Vertical, 0);
    Me().Wait(0.1);
    // The first card there is, whichever guild it shows, since that depends on how many fit.
    std::string first = Listed("sr_info_guildlist")[0];
    Touch(FirstOf("sr_info_guildlist"), "btn_remove");
    EXPECT_THAT(Actions(), SizeIs(1));
    Tell(eGuildActionType::RemoveHostile, {{.type = eGuildParamType::GuildName, .strValue = first}});
    Me().Wait(0.3);
    // With the list at its end, a row that goes lets those above slide down, so another guild now
    // lies under the finger. That touch must send nothing.
    EXPECT_NE(Listed("sr_info_guildlist")[0], first);
    Touch(FirstOf("sr_info_guildlist"), "btn_remove");
    EXPECT_THAT(Actions(), IsEmpty());
}

TEST_F(InfoTabTest, RelationsComeAnewIfTheOneToEndIsGoneAlready) {
    GiveUpReplies();
    TakeSent<CS_GuildRelationInfo>();
    // The refusal means that the client's list is out of date, so it is asked for once more, even
    // though the reply names no guild.
    Tell(eGuildActionType::RemoveHostile, {}, Result::NotHostileGuild);
    EXPECT_EQ(TakeSoon<CS_GuildRelationInfo>().size(), 1u);
}

TEST_F(InfoTabTest, AnEnemyIsLocatedAndNotInvited) {
    TellRelations({Relation(Enermy, "Crow")});
    Touch(FirstOf("sr_info_enemylist"), "btn_move");
    // The touch only sends the search; whether the enemy can be found is known with the reply, and
    // each outcome has its own text.
    EXPECT_EQ(TakeSent<CS_SearchCharacterName>().at(0).findCharName, "Crow");
    Tell(SC_SearchCharacterName{Result::NotFoundCharacter});
    AwaitText("UI_GuildEnemy_Message_TargetOff");
    // The map takes the place of this window.
    Touch(FirstOf("sr_info_enemylist"), "btn_move");
    Tell(SC_SearchCharacterName{Result::Success, {.charId = 5, .name = "Crow", .zoneId = 1}});
    AwaitText("UI_GuildEnemy_Message_TargetOn");
    // The zone is kept in the manager, which outlasts the window that the map replaces.
    EXPECT_EQ(GuildManager::Instance().EnemyTargetZoneId, 1);
}

TEST_F(InfoTabTest, WhoeverWritesOrHasLeftTheWindowIsNotTakenToTheMap) {
    auto find = [this] {
        Tell(SC_SearchCharacterName{Result::Success, {.charId = 5, .name = "Crow", .zoneId = 1}});
        // Long enough for the map to open if it were going to; without the pause its absence would
        // prove nothing.
        Me().Wait(0.5);
        return UIManager::Instance().GetActiveUI<UIWorldMapWindow>();
    };
    TellRelations({Relation(Enermy, "Crow")});
    Touch(FirstOf("sr_info_enemylist"), "btn_move");
    Touch(Tab(), "NoticeModiBut");
    EXPECT_FALSE(find());
    // The popup has to go before the next search, or it alone would keep the map away and the
    // closed window would not be tested.
    Me().Push("btn_no");
    Touch(FirstOf("sr_info_enemylist"), "btn_move");
    Window()->Close();
    EXPECT_FALSE(find());
}

TEST_F(InfoTabTest, TheMapShowsTheEnemyWhoWasTouchedLast) {
    TellRelations({Relation(Enermy, "Crow"), Relation(Enermy, "Rook")});
    // Two searches are under way before the first reply comes. Only the one touched last may still
    // open the map.
    for (size_t i : {0, 1}) Touch(*CardsOf("sr_info_enemylist").at(i), "btn_move");
    for (auto [name, zone] : {std::pair("Crow", 1), {"Rook", 2}}) {
        // Both replies carry the same charId, so it is the name that tells whether a reply belongs
        // to the last search.
        Tell(SC_SearchCharacterName{Result::Success, {.charId = 5, .name = name, .zoneId = zone}});
        Me().Wait(0.5);
        EXPECT_EQ(UIManager::Instance().IsActiveUI<UIWorldMapWindow>(), name == std::string_view("Rook"));
    }
}

TEST_F(InfoTabTest, ARefusedNoticeDoesNotStay) {
    TellGuild(Grade::Master, {.id = OwnGuild, .name = "Evenfall", .level = 1, .notice = "<color=red>Old"});
    EXPECT_EQ(Shown("txt_notice"), PlainText("<color=red>Old"));
    Touch(Tab(), "NoticeModiBut");
    Answer("New");
    EXPECT_THAT(Actions(), ElementsAre("NoticeChange Notice=New"));
    // The new notice is shown before the server has agreed to it, so the old one has to be kept
    // until the reply comes.
    EXPECT_EQ(Shown("txt_notice"), "New");
    // A refusal brings the old notice back, with its markup still shown as plain text.
    Tell(SC_GuildAction{.result = Result::InvalidGuildName, .type = eGuildActionType::NoticeChange});
    EXPECT_EQ(Shown("txt_notice"), PlainText("<color=red>Old"));
}

TEST_F(InfoTabTest, ANoticeOfAnotherIsAskedFor) {
    // The request must not depend on the first tab being open, so it is tried from the members'
    // tab too.
    for (const char* tab : {"tgl_topbar_info", "tgl_topbar_member"}) {
        OpenTab(tab);
        GiveUpReplies();
        TakeSent<CS_GuildInfo>();
        Tell(SC_GuildNotify{eGuildNotifyType::GuildNoticeChange, IdOf("Ben"), "Ben", "We meet at noon."});
        EXPECT_EQ(TakeSoon<CS_GuildInfo>().size(), 1u) << tab;
    }
}

TEST_F(InfoTabTest, ThePlaceOfTheGuildIsShown) {
    // Rank 0 means that the guild has no place: the text says so and the picture stays hidden.
    // Rank 2 shows both.
    for (auto [rank, text] : {std::pair(0, "UI_GuildRank_RankOutside"), {2, "UI_GuildRank_RankInside"}}) {
        Tell(SC_RankingInfo{
            .result = Result::Success, .rankingType = eRankingType::Guild, .myRankinInfo = {.rankNo = rank}});
        EXPECT_EQ(Shown("txt_ranking"), Localization::Format(text, rank));
        EXPECT_EQ(Tab().Element("img_ranking")->IsActive(), rank == 2);
    }
}

}
}
