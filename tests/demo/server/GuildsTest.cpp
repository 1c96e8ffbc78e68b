// Guilds: how players get into one and out again, what each member may do, and who learns of it.

#include <string>
#include <utility>
#include <vector>

#include <gmock/gmock.h>

#include "client/protocol/Guild.h"
#include "client/protocol/GuildRelation.h"
#include "client/protocol/Party.h"
#include "demo/server/Achievements.h"
#include "demo/server/Champions.h"
#include "demo/server/Characters.h"
#include "demo/server/Goods.h"
#include "demo/server/ScriptedPlayers.h"
#include "tests/demo/server/ServerWorld.h"
#include "tests/demo/server/Traveller.h"

using namespace vanta;
using Result = ePacketCommonResult;
using Grade = eGuildMemberGrade;
using enum eGuildActionType;
using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::Field;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

// The id of the guild that the "veteran" start state belongs to. The tests reach its record by
// this id, while packets that ask by name use "Evenfall".
constexpr int64_t Evenfall = 5;

GuildParam Number(eGuildParamType type, int64_t value) {
    return {.type = type, .value = value};
}
GuildParam Words(eGuildParamType type, std::string_view text) {
    return {.type = type, .strValue = text};
}

class GuildsTest : public ServerWorld {
protected:
    // A connected player with shortcuts for guild requests. Several can be there at once, each
    // with a start state of its own, because the state is set on the shared world just before that
    // player enters.
    struct Member : Traveller {
        Member(GuildsTest& test, int64_t playerId, const std::string& state)
            : Traveller(test.run, test.server->Port()), uId(playerId), _test(test) {
            // Has to precede Enter, which brings the player into the world. Set later, it would
            // not shape this player but the next one.
            test.server->world.conditions.startState = state;
            Enter(playerId);
            // Gives the server and the client some time to exchange what follows an entry before
            // the test asks for anything.
            _test.run.Run(0.3);
        }

        // Looked up by id on each call, so a Member holds no reference into the server's records
        // between two steps of a test.
        demo::Player& Player() { return _test.PlayerOf(uId); }
        demo::CharacterRecord& Hero() { return Player().Hero(); }
        int64_t CharId() { return Player().place.charId; }
        std::string Name() { return Hero().info.charProfile.name; }
        Result Do(eGuildActionType action, std::vector<GuildParam> params = {}) {
            // SC_GuildAction also arrives unasked, for example when the master changes this
            // member's grade. Older ones are dropped, so that they do not stand in the way of the
            // reply. A test that wants such a message has to take it before it calls Do.
            while (Take<SC_GuildAction>()) {
            }
            return Ask<SC_GuildAction>(CS_GuildAction{action, std::move(params)}).result;
        }
        SC_GuildInfo Info() {
            // Drops what came earlier, so that the test sees the guild as it is now and not as it
            // was before the last step.
            while (Take<SC_GuildInfo>()) {
            }
            return Ask<SC_GuildInfo>(CS_GuildInfo());
        }
        // Unlike Do and Info it drops nothing first. The type has to suit the guild: a password
        // goes with Password, a text with NeedAccept, and Cancel withdraws a request.
        SC_GuildJoin Join(int64_t guildId, eGuildJoinType type, int32_t password = 0, std::string_view text = {}) {
            return Ask<SC_GuildJoin>(CS_GuildJoin{type, guildId, password, text});
        }
        // Empties the queue of notices and returns them in order, so a second call tells just what
        // has come since. Tests call it without using the result to start from nothing.
        std::vector<std::string> News() {
            std::vector<std::string> news;
            while (auto notice = Take<SC_GuildNotify>()) {
                // No space stands between the name and the message. A notice "Tonight" by Ann
                // would read "GuildNoticeChange AnnTonight", and a notice with neither ends in a
                // space, as "OpenCrestByLevel " does.
                news.push_back(Format("{0} {1}{2}", notice->type, notice->targetName, notice->msg));
            }
            return news;
        }
        // What the changes of its own character have said of its guild since it was last asked.
        std::vector<int64_t> Summaries() {
            std::vector<int64_t> ids;
            while (auto news = Take<SC_SyncEvent>()) {
                // An event may hold changes of several actors, by their ids in the zone. Those
                // without an entry for this player are passed over.
                const UserActorPacket* own = news->actorChangedInfoDic.Find(Player().place.zId);
                bool isOfGuild =
                    own && (static_cast<int>(own->flag) & static_cast<int>(eUserActorDirtyFlag::Guild)) != 0;
                // The flag is a set of bits, and guildInfo counts just where the Guild bit is set.
                // An id of 0 means that the character has left its guild.
                if (isOfGuild) ids.push_back(own->guildInfo.id);
            }
            return ids;
        }

        const int64_t uId;

    private:
        GuildsTest& _test;
    };

    // The server's own record and not a copy, so tests can move its dates back as well as read it.
    // It is looked up in the current server, which matters after StartServer.
    demo::GuildRecord& GuildAt(int64_t id) { return server->world.realm.guilds.At(id); }
    int64_t CharIdOf(std::string_view name) {
        // The name has to belong to an existing character, since the result is used without a
        // check.
        return demo::FindCharacter(server->world, name)->info.charProfile.charId;
    }
};

}

TEST_F(GuildsTest, WhoeverHasTheLevelAndTheGoldFoundsOne) {
    Member ann(*this, 7, "guildless");
    // Each wish breaks one rule, except that "Seventeen Letters" has 17 characters and a space as
    // well. The length is expected as its fault, so it is checked before the characters. "Two
    // words" has a fitting length and fails by its space alone.
    struct {
        CS_GuildCreate wish;
        Result result;
    } refusals[] = {
        {{"Abc", 1, eGuildJoinType::AutoJoin}, Result::InvalidGuildNameLength},
        {{"Seventeen Letters", 1, eGuildJoinType::AutoJoin}, Result::InvalidGuildNameLength},
        {{"Two words", 1, eGuildJoinType::AutoJoin}, Result::InvalidGuildName},
        {{"Dawnriders", 9, eGuildJoinType::AutoJoin}, Result::InvalidGuildCrestId},
        {{"Dawnriders", 1, eGuildJoinType::Cancel}, Result::InvalidGuildParam},
        {{"Dawnriders", 1, eGuildJoinType::Password, 10'000}, Result::InvalidGuildParam},
    };
    for (const auto& [wish, result] : refusals)
        EXPECT_EQ(ann.Ask<SC_GuildCreate>(wish).result, result) << EnumName(result);

    // Read after the refusals, so the difference of 500 below is the price of the one founding
    // that succeeds.
    int64_t gold = ann.Player().Household().purse.At(eItemType::Gold);
    // Forgets what entering has caused, so that the founding alone shows up in the next call.
    ann.Summaries();
    CS_GuildCreate wish{"Dawnriders", 3, eGuildJoinType::Password, 4321};
    SC_GuildCreate founded = ann.Ask<SC_GuildCreate>(wish);
    ASSERT_EQ(founded.result, Result::Success);
    EXPECT_EQ(founded.guildInfo.id, 1001);
    EXPECT_EQ(founded.guildInfo.masterCharId, ann.CharId());
    EXPECT_EQ(founded.guildInfo.masterName, ann.Name());
    EXPECT_EQ(founded.guildInfo.memberCount, 1);
    // The password 4321 has been set, as Bob's attempts below show, but no reply reveals it, not
    // even to the founder.
    EXPECT_EQ(founded.guildInfo.password, 0);
    EXPECT_EQ(ann.Player().Household().purse.At(eItemType::Gold), gold - 500);
    run.Run(0.3);
    EXPECT_THAT(ann.Summaries(), ElementsAre(1001));
    // The name is taken by now too, yet the answer speaks of her membership: that is checked
    // before the name.
    EXPECT_EQ(ann.Ask<SC_GuildCreate>(wish).result, Result::AlreadyGuildJoined);

    Member bob(*this, 8, "guildless");
    EXPECT_EQ(bob.Ask<SC_GuildCreate>(wish).result, Result::ExistSameGuildName);
    Member cat(*this, 9, "guildless");
    // Names are compared with regard to case, so this one is free although it differs in a single
    // letter.
    wish.guildName = "dawnriders";
    EXPECT_EQ(cat.Ask<SC_GuildCreate>(wish).result, Result::Success) << "clients take it for another name";
    // Being refused leaves Bob free to try again at once. His founding above failed too, so he is
    // still without a guild.
    EXPECT_EQ(bob.Join(1001, eGuildJoinType::Password, 1).result, Result::WrongGuildJoinPassword);
    SC_GuildJoin joined = bob.Join(1001, eGuildJoinType::Password, 4321);
    EXPECT_EQ(joined.result, Result::Success);
    EXPECT_EQ(joined.guildInfo.memberCount, 2);
    EXPECT_EQ(joined.guildInfo.password, 0);

    // It lasts.
    StartServer();
    // GuildAt now reads from the server that has just started, so the two members, Ann and Bob,
    // must have come from what was stored. Cat has a guild of her own.
    EXPECT_EQ(GuildAt(1001).members.Size(), 2u);
}

TEST_F(GuildsTest, EachGuildTakesMembersInItsWay) {
    Member ann(*this, 7, "guildless");
    auto list = ann.Ask<SC_GuildSearch>(CS_GuildSearch{eGuildSearchType::Ranking}).searchGuildList;
    ASSERT_THAT(list, SizeIs(4));
    // The type in the request has to be the one the guild has chosen. Guild 4 takes nobody, and
    // guild 3 refuses AutoJoin because it lets people in another way.
    EXPECT_EQ(ann.Join(4, eGuildJoinType::Disable).result, Result::DisableGuildJoin);
    EXPECT_EQ(ann.Join(3, eGuildJoinType::AutoJoin).result, Result::InvalidGuildJoinRequest);
    EXPECT_EQ(ann.Join(99, eGuildJoinType::AutoJoin).result, Result::NotFoundGuild);

    // A request can be withdrawn. Without that the scripted players accept it.
    auto requests = [&] {
        // Counts Ann's own open requests by asking the server, so it shows what her client would
        // list.
        return ann.Ask<SC_GuildSearch>(CS_GuildSearch{eGuildSearchType::JoinRequest}).searchGuildList.size();
    };
    // The line break in the text becomes a space in the stored request, which keeps the
    // introduction on one line.
    SC_GuildJoin asked = ann.Join(2, eGuildJoinType::NeedAccept, 0, "Hello\nthere");
    EXPECT_EQ(asked.result, Result::Success);
    // A request that waits for an answer succeeds without making her a member, so the reply holds
    // no guild.
    EXPECT_EQ(asked.guildInfo.id, 0);
    EXPECT_EQ(GuildAt(2).requests.at(0).introduce, "Hello there");
    EXPECT_EQ(ann.Join(2, eGuildJoinType::NeedAccept).result, Result::AlreadyGuildJoinRequest);
    EXPECT_EQ(requests(), 1u);
    EXPECT_EQ(ann.Join(2, eGuildJoinType::Cancel).result, Result::Success);
    EXPECT_EQ(requests(), 0u);
    SC_GuildJoin gone = ann.Join(2, eGuildJoinType::Cancel);
    EXPECT_EQ(gone.result, Result::NotFoundGuildJoinRequest);
    // The reply repeats the type even when it fails, so the client can tell which of its requests
    // was refused.
    EXPECT_EQ(gone.joinType, eGuildJoinType::Cancel);
    // The request made after the withdrawal is left open, and six seconds are enough for the
    // scripted players of guild 2 to accept it.
    ann.Join(2, eGuildJoinType::NeedAccept);
    run.Run(6);
    EXPECT_THAT(ann.News(), Contains("MemberJoin " + ann.Name()));
    EXPECT_EQ(ann.Info().guildInfo.name, "Silver Tide");
    // The same search was answered while she had no guild. As a member she is refused.
    EXPECT_EQ(ann.Ask<SC_GuildSearch>(CS_GuildSearch{eGuildSearchType::Ranking}).result, Result::AlreadyGuildJoined);
}

TEST_F(GuildsTest, WhoeverLeavesHasToWait) {
    Member ann(*this, 7, "guild member");
    using enum eGuildRejoinCoolTimeActionType;
    auto act = [&](auto type) {
        return ann.Ask<SC_GuildRejoinCoolTimeAction>(CS_GuildRejoinCoolTimeAction{type}).result;
    };
    // There is nothing to remove before she has left a guild.
    EXPECT_EQ(act(Remove), Result::NoExistGuildRejoinCoolTime);
    EXPECT_EQ(ann.Do(Leave), Result::Success);
    EXPECT_EQ(ann.Info().guildInfo.id, 0);
    EXPECT_EQ(ann.Do(Leave), Result::NotGuildJoined);
    // Check and Join give the same answer while the wait lasts, so the client can ask before it
    // tries to join.
    EXPECT_EQ(act(Check), Result::CannotGuildRejoinCoolTime);
    EXPECT_EQ(ann.Join(1, eGuildJoinType::AutoJoin).result, Result::CannotGuildRejoinCoolTime);
    // The number of removals still open to her is sent as a currency. It is 1 here, and the
    // removal below uses it up.
    EXPECT_THAT(ann.Ask<SC_CurrencyInfo>(CS_CurrencyInfo()).currencyList,
                Contains(AllOf(
                    Field(&CurrencyPacket::currencyType, static_cast<int32_t>(eItemType::GuildLeavePenaltyRemoveCount)),
                    Field(&CurrencyPacket::amount, 1))));
    int64_t dia = ann.Player().Household().purse.At(eItemType::Dia);
    EXPECT_EQ(act(Remove), Result::Success);
    EXPECT_EQ(ann.Player().Household().purse.At(eItemType::Dia), dia - 10);
    EXPECT_EQ(ann.Join(1, eGuildJoinType::AutoJoin).result, Result::Success);
    // Leaving a second time starts the wait again, but the single removal is spent, so the next
    // one is refused.
    ann.Do(Leave);
    EXPECT_EQ(act(Remove), Result::OverCountGuildRejoinCoolTimeRemove);
}

TEST_F(GuildsTest, PlainMembersDecideNothing) {
    Member ann(*this, 7, "guild member");
    using enum eGuildParamType;
    // The target is the guild's master, somebody who surely exists, so a refusal cannot come from
    // a missing character.
    int64_t other = GuildAt(1).info.masterCharId;
    // The parameters are filled in as an officer would send them. The same answer to each shows
    // that the member's grade decides before the details do.
    const std::pair<eGuildActionType, std::vector<GuildParam>> deeds[] = {
        {JoinAccept, {Number(TargetCharId, other)}},
        {JoinReject, {Number(TargetCharId, other)}},
        {Banish, {Number(TargetCharId, other)}},
        {Dissolve, {}},
        {CrestChange, {Number(CrestId, 2)}},
        {NoticeChange, {Words(Notice, "Mine")}},
        {MemberGradeChange, {Number(TargetCharId, ann.CharId()), Number(MemberGrade, 1)}},
        {SettingChange, {Number(JoinType, 4)}},
        {ReqAlliance, {Words(GuildName, "Silver Tide")}},
        {AddHostile, {Words(GuildName, "Silver Tide")}},
        {AddEnermy, {Words(TargetCharName, "Garrick")}},
    };
    // A copy taken before the attempts. Comparing the whole record afterwards also finds a change
    // that was made before the refusal was given.
    demo::GuildRecord before = GuildAt(1);
    for (const auto& [deed, params] : deeds) {
        EXPECT_EQ(ann.Do(deed, params), Result::NoPermissionGuildAction) << EnumName(deed);
    }
    EXPECT_TRUE(IsSame(GuildAt(1), before));
    EXPECT_THAT(ann.Ask<SC_GuildRecruitInfo>(CS_GuildRecruitInfo()).guildRecruitList, IsEmpty());
    // Her own introduction is the exception. It comes after the comparison because it does change
    // the record.
    EXPECT_EQ(ann.Do(MemberIntroduceChange, {Words(Introduce, "Here I am")}), Result::Success);
    EXPECT_EQ(ann.Info().myMemberInfo.introduce, "Here I am");
}

TEST_F(GuildsTest, OfficersDecideWhoBelongsToIt) {
    Member ann(*this, 7, "veteran");
    Member bob(*this, 8, "veteran");
    using enum eGuildParamType;
    // Both begin as veterans and land in the same guild, but Ann is its master and Bob a plain
    // member. The steps below rely on that.
    EXPECT_EQ(ann.Info().myMemberInfo.grade, static_cast<int>(Grade::Master));
    EXPECT_EQ(bob.Info().myMemberInfo.grade, static_cast<int>(Grade::Member));
    auto requests = ann.Ask<SC_GuildRecruitInfo>(CS_GuildRecruitInfo()).guildRecruitList;
    ASSERT_THAT(requests, SizeIs(2));
    // Both queues are emptied, so that Bob's next news can be compared as a whole: he hears of
    // Isolde's joining and nothing of the rejected request.
    ann.News();
    bob.News();
    EXPECT_EQ(ann.Do(JoinAccept, {Number(TargetCharId, requests[0].charId)}), Result::Success);
    EXPECT_EQ(ann.Do(JoinReject, {Number(TargetCharId, requests[1].charId)}), Result::Success);
    // The first answer has removed the request, so repeating it finds none.
    EXPECT_EQ(ann.Do(JoinReject, {Number(TargetCharId, requests[1].charId)}), Result::NotFoundGuildJoinRequest);
    EXPECT_THAT(bob.News(), ElementsAre("MemberJoin Isolde"));

    // A vice master banishes only plain members.
    auto promote = [&](int64_t charId, Grade grade) {
        return ann.Do(MemberGradeChange, {Number(TargetCharId, charId), Number(MemberGrade, static_cast<int>(grade))});
    };
    // Its low 32 bits are exactly ViceMaster, since 4294967296 adds nothing to them. A server that
    // narrowed the value before checking it would promote Bob, so the range has to be checked on
    // all 64 bits.
    constexpr int64_t TooLarge = (int64_t{1} << 32) + static_cast<int>(Grade::ViceMaster);
    EXPECT_EQ(ann.Do(MemberGradeChange, {Number(TargetCharId, bob.CharId()), Number(MemberGrade, TooLarge)}),
              Result::InvalidGuildParam);
    EXPECT_EQ(promote(bob.CharId(), Grade::ViceMaster), Result::Success);
    // The promoted member is told by an SC_GuildAction he did not ask for. One parameter carries
    // both facts: the character's id as its number and the new grade as its text. It is read here
    // because Bob's next Do would drop it.
    GuildParam told = bob.Take<SC_GuildAction>().value().paramList.at(0);
    EXPECT_EQ(told.value, bob.CharId());
    EXPECT_EQ(told.strValue, "2");
    EXPECT_EQ(bob.Do(Banish, {Number(TargetCharId, CharIdOf("Maren"))}), Result::NoPermissionGuildAction);
    EXPECT_EQ(bob.Do(Banish, {Number(TargetCharId, CharIdOf("Isolde"))}), Result::Success);
    EXPECT_THAT(ann.News(), Contains("MemberBanish Isolde"));
    // The banished character's own record has to lose the guild too, not just the guild its
    // member.
    EXPECT_EQ(demo::FindCharacter(server->world, "Isolde")->guild.id, 0);

    // Only one who is there can become the master.
    EXPECT_EQ(ann.Do(Leave), Result::CannotLeaveGuildMaster);
    EXPECT_EQ(promote(CharIdOf("Maren"), Grade::Master), Result::CannotGuildGradeChangeLogoffUser);
    // There is one master at a time: handing over the grade also takes it from Ann. That is why
    // Bob can banish her afterwards, while she could not have left before.
    EXPECT_EQ(promote(bob.CharId(), Grade::Master), Result::Success);
    EXPECT_EQ(ann.Info().guildInfo.masterName, bob.Name());
    bob.Summaries();
    EXPECT_EQ(bob.Do(Banish, {Number(TargetCharId, ann.CharId())}), Result::Success);
    run.Run(0.3);
    EXPECT_THAT(ann.News(), Contains("MemberBanish " + ann.Name()));
    // Ann has not asked for these before, so the list covers her whole stay. Handing over the
    // grade added none, and the single 0 is her banishment.
    EXPECT_THAT(ann.Summaries(), ElementsAre(0));
}

TEST_F(GuildsTest, DonationsRaiseIt) {
    Member ann(*this, 7, "guildless");
    ann.Ask<SC_GuildCreate>(CS_GuildCreate{"Dawnriders", 3, eGuildJoinType::AutoJoin});
    // Gives what the donation with this id asks for. The test names an id, never an amount.
    auto give = [&](int32_t id) { return ann.Do(Give, {Number(eGuildParamType::GiveId, id)}); };
    EXPECT_EQ(give(99), Result::InvalidGuildParam);
    int64_t gold = ann.Player().Household().purse.At(eItemType::Gold);
    // Three gifts of 100 gold make the 300 checked below, and each adds 10'000 to the guild's
    // experience and to her contribution. The fourth of the day is refused and costs nothing.
    for (int i = 0; i < 3; ++i) EXPECT_EQ(give(1), Result::Success);
    EXPECT_EQ(give(1), Result::OverCountGuildGive);
    EXPECT_EQ(ann.Player().Household().purse.At(eItemType::Gold), gold - 300);
    SC_GuildInfo info = ann.Info();
    EXPECT_EQ(info.guildInfo.exp, 30'000);
    EXPECT_EQ(info.myMemberInfo.totalContribution, 30'000);
    // The gifts of a day are counted by their id, here three of id 1.
    EXPECT_EQ(info.myMemberInfo.dailyGiveCountDic.At(1), 3);
    // Joining a guild leads on to it.
    constexpr int32_t GuildDonations = 300002;
    EXPECT_THAT(demo::Achievements(ann.Player()).List(),
                Contains(AllOf(Field(&AchievementPacket::achievementId, GuildDonations),
                               Field(&AchievementPacket::proceedingCount, 3))));

    // Its next level may open a crest.
    EXPECT_EQ(ann.Do(CrestChange, {Number(eGuildParamType::CrestId, 9)}), Result::NotMatchedCrestGetType);
    ann.News();
    // Called on the server directly, since donations of 10'000 would take far too long to reach
    // the level that opens crest 9.
    server->world.guilds.AddExperience(GuildAt(1001), 100'000'000'000);
    run.Run(0.1);
    EXPECT_THAT(ann.News(), Contains("OpenCrestByLevel "));
    EXPECT_EQ(ann.Do(CrestChange, {Number(eGuildParamType::CrestId, 9)}), Result::Success);
    // The character keeps the crest in its own record, which has to follow the guild's.
    EXPECT_EQ(ann.Hero().guild.crestId, 9);

    // Makes the guild's current day look like yesterday, so the next update takes it for a new day
    // and resets the daily counts.
    GuildAt(1001).day = server->world.now - TimeSpan::FromDays(1);
    run.Run(0.1);
    // The reset is sent to members without a request, and the count of three gifts is gone.
    EXPECT_TRUE(ann.Take<SC_GuildMemberInfo>().value().guildMemberList.at(0).dailyGiveCountDic.Empty());
    EXPECT_EQ(give(1), Result::Success);
    // The new day clears the counts but not the sum: 30'000 from before and 10'000 from this gift.
    EXPECT_EQ(ann.Info().myMemberInfo.totalContribution, 40'000);
}

TEST_F(GuildsTest, ItsMasterSettlesHowItLooks) {
    Member ann(*this, 7, "veteran");
    using enum eGuildParamType;
    // Join type 3 is the one with a password. The other two change the guild's texts in the same
    // request.
    std::vector<GuildParam> settings{Number(JoinType, 3), Number(Password, 2468), Words(Introduce, "Come in"),
                                     Words(MasterTitle, "A-1")};
    ann.Do(SettingChange);
    // Asked directly because Do returns the result alone, and the parameters of the reply matter
    // here.
    SC_GuildAction reply = ann.Ask<SC_GuildAction>(CS_GuildAction{SettingChange, settings});
    EXPECT_EQ(reply.result, Result::Success);
    // Four settings went in and three come back, so the client must not expect its own list in
    // return.
    EXPECT_THAT(reply.paramList, SizeIs(3));
    // The record holds the password, while the guild shown to its master has 0 in its place.
    EXPECT_EQ(GuildAt(Evenfall).password, 2468);
    GuildPacket shown = ann.Info().guildInfo;
    EXPECT_EQ(shown.password, 0);
    EXPECT_EQ(shown.introduce, "Come in");
    EXPECT_EQ(shown.masterTitle, "A-1");

    // It keeps its password until it gets another one, and nothing of a refused change.
    EXPECT_EQ(ann.Do(SettingChange, {Number(JoinType, 3)}), Result::Success);
    EXPECT_EQ(GuildAt(Evenfall).password, 2468);
    // A password alone is enough here because the guild already has the join type that goes with
    // it.
    EXPECT_EQ(ann.Do(SettingChange, {Number(Password, 1357)}), Result::Success);
    EXPECT_EQ(GuildAt(Evenfall).password, 1357);
    // The first of these pairs a valid introduction with a title that is refused. Since "Come in"
    // is still there afterwards, a request is checked as a whole before a part of it is applied.
    // The others have a text of 34 characters, an unknown join type and a password of five digits.
    const std::vector<GuildParam> faults[] = {{Words(Introduce, "Changed"), Words(MemberTitle, "abc")},
                                              {Words(Introduce, std::string(34, 'x'))},
                                              {Number(JoinType, 5)},
                                              {Number(JoinType, 3), Number(Password, 10'000)}};
    for (const auto& fault : faults) EXPECT_EQ(ann.Do(SettingChange, fault), Result::InvalidGuildParam);
    EXPECT_EQ(ann.Info().guildInfo.introduce, "Come in");

    ann.News();
    EXPECT_EQ(ann.Do(NoticeChange, {Words(Notice, "Tonight")}), Result::Success);
    // Exactly one notice, and the one who changed it gets it too. The name and the text stand
    // together because News puts no space between them.
    EXPECT_THAT(ann.News(), ElementsAre(Format("GuildNoticeChange {0}Tonight", ann.Name())));
    EXPECT_EQ(ann.Do(NoticeChange, {Words(Notice, std::string(137, 'x'))}), Result::InvalidGuildParam);
}

TEST_F(GuildsTest, GuildsHaveFriendsAndFoes) {
    Member ann(*this, 7, "veteran");
    using enum eGuildParamType;
    // Asks anew on each call, and turns the stored number into its enum so that a failure prints
    // names.
    auto relations = [&] {
        std::vector<std::string> all;
        for (const auto& one : ann.Ask<SC_GuildRelationInfo>(CS_GuildRelationInfo()).guildRelationList) {
            all.push_back(Format("{0} {1}", eGuildRelationType(one.relationType), one.targetName));
        }
        return all;
    };
    // The start state brings one relation of each kind: an ally, a guild waiting for an answer, a
    // foe, and a single character. The steps below build on these four.
    EXPECT_THAT(relations(), ElementsAre("Alliance Silver Tide", "AllianceAccept Ashen Oath", "Hostile Black Pines",
                                         "Enermy Garrick"));
    auto enemies = ann.Ask<SC_GuildRelationInfo>(CS_GuildRelationInfo()).onlineEnermyList;
    ASSERT_THAT(enemies, SizeIs(1));
    EXPECT_EQ(enemies[0].name, "Garrick");

    // Each deed fails by a rule of its own. Evenfall is the guild itself, Silver Tide (id 2) is an
    // ally and so no foe, Maren is a member, and Closed Gate (id 4) has asked for nothing.
    struct {
        eGuildActionType deed;
        GuildParam param;
        Result result;
    } refusals[] = {
        {ReqAlliance, Words(GuildName, "Nobody"), Result::NotFoundGuild},
        {ReqAlliance, Words(GuildName, "Evenfall"), Result::InvalidGuildParam},
        {ReqAlliance, Words(GuildName, "Silver Tide"), Result::AlreadyGuildAlliance},
        {ReqAlliance, Words(GuildName, "Black Pines"), Result::CannotGuildAlianceHostile},
        {AddHostile, Words(GuildName, "Silver Tide"), Result::CannotGuildHostileByAlliance},
        {AddHostile, Words(GuildName, "Black Pines"), Result::AlreadyGuildHostile},
        {AddEnermy, Words(TargetCharName, "Maren"), Result::CannotGuildMemberToEnermy},
        {AddEnermy, Words(TargetCharName, "Nobody"), Result::NotFoundCharacter},
        {RemoveHostile, Number(GuildId, 2), Result::NotHostileGuild},
        {AcceptAlliance, Number(GuildId, 4), Result::NotRequestGuildAlliance},
    };
    for (const auto& [deed, param, result] : refusals) {
        SC_GuildAction reply = ann.Ask<SC_GuildAction>(CS_GuildAction{deed, {param}});
        EXPECT_EQ(reply.result, result) << EnumName(deed) << " " << param.strValue.Value();
        // The client names it in its message.
        EXPECT_EQ(reply.paramList.at(0).strValue.Value(), param.strValue.Value());
    }

    // Whoever is asked hears of the same, and scripted players agree.
    EXPECT_EQ(ann.Do(AcceptAlliance, {Words(GuildName, "Ashen Oath"), Number(GuildId, 1)}), Result::Success);
    EXPECT_EQ(ann.Do(ReqAlliance, {Words(GuildName, "Closed Gate")}), Result::Success);
    // An alliance that Ann asks for needs an answer from the other guild, and its scripted players
    // take a few seconds.
    run.Run(6);
    SC_GuildAction answer = ann.Take<SC_GuildAction>().value();
    EXPECT_EQ(answer.type, AcceptAlliance);
    // The guild that answers comes first, the one that had asked second.
    EXPECT_EQ(answer.paramList.at(0).strValue, "Closed Gate");
    EXPECT_EQ(answer.paramList.at(1).strValue, "Evenfall");
    EXPECT_EQ(ann.Do(RemoveHostile, {Number(GuildId, 3)}), Result::Success);
    // The id of a character travels as GuildId here, because an enemy is a relation whose target
    // is a person.
    EXPECT_EQ(ann.Do(RemoveEnermy, {Number(GuildId, CharIdOf("Garrick"))}), Result::Success);
    EXPECT_EQ(ann.Do(RemoveAlliance, {Number(GuildId, 2)}), Result::Success);
    EXPECT_THAT(relations(), ElementsAre("Alliance Ashen Oath", "Alliance Closed Gate"));
    // An alliance is kept by both guilds, so ending it must also clear the other's list.
    EXPECT_THAT(GuildAt(2).relations, IsEmpty());

    // No enemy can be let in.
    EXPECT_EQ(ann.Do(AddEnermy, {Words(TargetCharName, "Isolde")}), Result::Success);
    EXPECT_EQ(ann.Do(JoinAccept, {Number(TargetCharId, CharIdOf("Isolde"))}), Result::NotFoundGuildJoinRequest);
}

TEST_F(GuildsTest, RequestsExpire) {
    Member ann(*this, 7, "veteran");
    // The dates of each guild go back, not just Evenfall's, because a relation under negotiation
    // is kept on both sides with a date on each.
    for (auto& [id, guild] : server->world.realm.guilds) {
        for (GuildRecruitPacket& request : guild.requests) request.regDate = request.regDate - TimeSpan::FromDays(30);
        for (GuildRelationPacket& relation : guild.relations)
            relation.regDate = relation.regDate - TimeSpan::FromDays(30);
    }
    // Drops earlier changes of relations, so that the one taken below is about what has expired.
    while (ann.Take<SC_GuildRelationSyncNotify>()) {
    }
    run.Run(0.1);
    EXPECT_THAT(GuildAt(Evenfall).requests, IsEmpty());
    auto gone = ann.Take<SC_GuildRelationSyncNotify>().value().deleteRelationList;
    ASSERT_THAT(gone, SizeIs(1));
    EXPECT_EQ(gone[0].targetName, "Ashen Oath");
    // The guild that had asked loses its side of the request as well.
    EXPECT_THAT(GuildAt(1).relations, IsEmpty());
    // What has been settled stays.
    EXPECT_THAT(GuildAt(Evenfall).relations, SizeIs(3));
}

TEST_F(GuildsTest, ADeletedMasterHasAnHeir) {
    Member ann(*this, 7, "veteran");
    Member bob(*this, 8, "guildless");
    bob.Ask<SC_GuildCreate>(CS_GuildCreate{"Dawnriders", 3, eGuildJoinType::AutoJoin});
    EXPECT_EQ(ann.Do(Dissolve), Result::CannotDissolveExistMember);
    // Gives Evenfall a relation to Bob's guild, so that the end of that guild has something to
    // clear away.
    ann.Do(AddHostile, {Words(eGuildParamType::GuildName, "Dawnriders")});
    // Deletes the character while its player is still connected. The checks after it go by the
    // guild's record and by Ann's packets, not by her character.
    demo::ForgetCharacter(server->world, ann.Hero());
    // Maren inherits without being logged in, although a master could not hand her the grade that
    // way.
    EXPECT_EQ(GuildAt(Evenfall).info.masterCharId, CharIdOf("Maren"));
    EXPECT_EQ(GuildAt(Evenfall).members.At(CharIdOf("Maren")).grade, static_cast<int>(Grade::Master));
    EXPECT_EQ(ann.Info().guildInfo.id, 0);

    // Without anybody it is over, for others too.
    EXPECT_EQ(bob.Do(Dissolve), Result::Success);
    EXPECT_FALSE(server->world.realm.guilds.Has(1001));
    for (const GuildRelationPacket& relation : GuildAt(Evenfall).relations) EXPECT_NE(relation.targetId, 1001);
    // Dissolving a guild starts no wait. After leaving one, the same request would be refused.
    EXPECT_EQ(bob.Join(1, eGuildJoinType::AutoJoin).result, Result::Success);
}

TEST_F(GuildsTest, MembersKnowWhoIsThere) {
    Member ann(*this, 7, "veteran");
    // Who has just entered reads the notice.
    EXPECT_THAT(ann.News(), Contains("GuildNoticeInfo We meet at the lake tonight."));
    Member bob(*this, 8, "veteran");
    EXPECT_THAT(ann.News(), Contains("MemberConnect " + bob.Name()));
    // A list taken once. The checks below describe this moment and do not ask again.
    auto members = ann.Ask<SC_GuildMemberInfo>(CS_GuildMemberInfo()).guildMemberList;
    auto isOnline = [&](int64_t charId) {
        // The character has to be in the list, since the result of the search is used without a
        // check.
        return std::ranges::find(members, charId, &GuildMemberPacket::charId)->isLogin;
    };
    EXPECT_TRUE(isOnline(bob.CharId()));
    EXPECT_TRUE(isOnline(CharIdOf("Alaric")));
    EXPECT_FALSE(isOnline(CharIdOf("Maren")));
    auto suggested = [&] { return ann.Ask<SC_GetPartyGuildInviteList>(CS_GetPartyGuildInviteList()).inviteMemberList; };
    EXPECT_THAT(suggested(), Contains(bob.CharId()));
    // Uses the server's parties directly, as the way to an invitation is not what this test is
    // about.
    server->world.parties.Invite(ann.Player(), bob.CharId());
    server->world.parties.Answer(bob.Player(), ann.CharId(), ePartyResponseType::Accept);
    // Bob drops out once he shares her party. Maren is a member too but not logged in, so Alaric
    // is the one left.
    EXPECT_THAT(suggested(), ElementsAre(CharIdOf("Alaric")));
}
