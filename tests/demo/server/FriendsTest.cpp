// Friends, requests for friendship and watch lists: what becomes of them, and who is told.

#include <set>
#include <string>
#include <vector>

#include <gmock/gmock.h>

#include "client/protocol/Account.h"
#include "client/protocol/Contents.h"
#include "client/protocol/Friend.h"
#include "client/protocol/Observation.h"
#include "client/protocol/Ranking.h"
#include "demo/server/Characters.h"
#include "demo/server/Friends.h"
#include "engine/base/Format.h"
#include "tests/demo/server/ServerWorld.h"
#include "tests/demo/server/Traveller.h"

using namespace vanta;
using Result = ePacketCommonResult;
using testing::ElementsAre;
using testing::IsEmpty;
using enum eFriendActionType;

namespace {

// Simulated clients act on a running demo server, and the tests compare what each side is told
// with what the server keeps. A request waits for its own answer, while notices to either player
// pile up until News, List or Take collects them, so whatever one step leaves behind turns up in
// the next expectation. The fixture brings in ann as player 7 and bob as player 8, known to the
// server as Veteran1 and Veteran2. Some tests write straight into the server's records, to reach a
// limit or a state without going through requests.
struct Friendly : Traveller {
    Friendly(SteppedRun& run, demo::DemoServer& server, int64_t playerId) : Traveller(run, server.Port()) {
        Enter(playerId);
    }

    // Returns only the answer. The notices that the action causes, to this player as well, wait
    // for News.
    Result Do(eFriendActionType action, std::string_view name = {}, std::string_view memo = {}) {
        return Ask<SC_FriendAction>(CS_FriendAction{action, name, memo}).result;
    }
    Result Watch(eObservationActionType action, std::string_view name) {
        return Ask<SC_ObservationAction>(CS_ObservationAction{action, name}).result;
    }
    // What it has been told of friends since it was last asked: what has changed, whose relation, what that is now, and
    // whether the player did it.
    std::vector<std::string> News() {
        std::vector<std::string> news;
        // Empties the queue. One notice may carry several friends, and each becomes a line of its
        // own, such as "Insert Veteran2 Invite (own)". Invite is the relation as the one who asked
        // sees it, Accept as the one who was asked does.
        while (auto notice = Take<SC_FriendInfoNotify>()) {
            for (const FriendInfoPacket& who : notice->friendInfoList) {
                // The notice names the target of the action. When ann invites Veteran2, her notice
                // lists Veteran2 as the friend and as the target, hence "(own)"; bob's lists
                // Veteran1, who is not the target.
                news.push_back(Format("{0} {1} {2}{3}", who.dirtyFlag, who.charName,
                                      eFriendReserveType(who.reserveType),
                                      notice->targetCharName == who.charName ? " (own)" : ""));
            }
        }
        return news;
    }
    std::vector<std::string> List(eFriendActionType which) {
        // The list comes as the same kind of message as the news, so older notices must go first,
        // or the next Take would return one of them.
        News();
        Send(CS_FriendAction{which});
        // Without an answer value() throws, so a missing list cannot pass for an empty one.
        SC_FriendInfoNotify notice = Take<SC_FriendInfoNotify>().value();
        std::vector<std::string> list;
        for (const FriendInfoPacket& who : notice.friendInfoList) {
            list.push_back(Format("{0} {1}{2}", eFriendReserveType(who.reserveType), who.charName,
                                  who.isConnected ? "" : " (away)"));
        }
        return list;
    }
};

// Takes all waiting reminders but keeps only the type of the first entry in each. Calling it and
// ignoring the result clears the queue.
std::vector<eContentNotifyType> RemindersOf(Visitor& visitor) {
    std::vector<eContentNotifyType> reminders;
    while (auto reminder = visitor.Take<SC_ContentNotify>()) reminders.push_back(reminder->notifyInfoList.at(0).type);
    return reminders;
}

class FriendsTest : public ServerWorld {
protected:
    Friendly Enter(int64_t playerId) {
        Friendly visitor(run, *server, playerId);
        // Without those that the veteran has already.
        demo::ForgetCharacter(server->world, PlayerOf(playerId).Hero());
        PlayerOf(playerId).Hero().watched.Clear();
        // Gives the notices of the arrival time to come in, so that the two lines below can throw
        // them away before the test begins.
        run.Run(0.1);
        visitor.News();
        visitor.Take<SC_ObservationConnectNotify>();
        return visitor;
    }

    // With friends of whom nothing but the number counts, in place of all others.
    void Fill(int64_t playerId, int count, eFriendReserveType relation) {
        auto& friends = PlayerOf(playerId).Hero().friends;
        friends.Clear();
        // The ids run 0, -1, -2 and so on, so each entry has a key of its own and the count is
        // exact. Only this player's side is written. A count of 0 just empties the list.
        for (int i = 0; i < count; ++i) friends.Add(-i, {relation});
    }

    // Members are made after the ServerWorld base, whose run and server Enter already uses.
    Friendly ann = Enter(7);
    Friendly bob = Enter(8);
};

}

// Each case starts with ann's request and has to end without any relation, because the next one
// makes the same request again.
TEST_F(FriendsTest, BothSidesAreToldWhatBecomesOfARequest) {
    struct {
        eFriendActionType answer;
        bool isByBob;
        std::string toAnn;
        std::string toBob;
    } cases[] = {
        {Reject, true, "Delete Veteran2 Invite", "Delete Veteran1 Accept (own)"},
        {Reject, false, "Delete Veteran2 Invite (own)", "Delete Veteran1 Accept"},
        {RejectAll, true, "Delete Veteran2 Invite", "Delete Veteran1 Accept (own)"},
        {InviteCancelAll, false, "Delete Veteran2 Invite (own)", "Delete Veteran1 Accept"},
        {Accept, true, "ChangeReserveType Veteran2 Completed", "ChangeReserveType Veteran1 Completed (own)"},
        {AcceptAll, true, "ChangeReserveType Veteran2 Completed", "ChangeReserveType Veteran1 Completed (own)"},
        // Whoever asks the one who has asked already accepts.
        {Invite, true, "ChangeReserveType Veteran2 Completed", "ChangeReserveType Veteran1 Completed (own)"},
    };
    for (const auto& [answer, isByBob, toAnn, toBob] : cases) {
        // The name is written in lower case on purpose: it is found all the same, and the notices
        // carry its proper spelling.
        EXPECT_EQ(ann.Do(Invite, "veteran2"), Result::Success);
        EXPECT_THAT(ann.News(), ElementsAre("Insert Veteran2 Invite (own)"));
        EXPECT_THAT(bob.News(), ElementsAre("Insert Veteran1 Accept"));
        EXPECT_EQ((isByBob ? bob : ann).Do(answer, isByBob ? "Veteran1" : "Veteran2"), Result::Success);
        // A deleted relation is reported with the state it had last, so ann reads "Delete Veteran2
        // Invite" after a rejection.
        EXPECT_THAT(ann.News(), ElementsAre(toAnn)) << EnumName(answer);
        EXPECT_THAT(bob.News(), ElementsAre(toBob)) << EnumName(answer);
        // After a rejection or a cancelled request nothing is left to dissolve. After an
        // acceptance the friendship must be dissolved, or the next request would be refused.
        if (bob.List(InfoAll).empty()) continue;
        EXPECT_EQ(bob.Do(Dissolve, "Veteran1"), Result::Success);
        EXPECT_THAT(ann.News(), ElementsAre("Delete Veteran2 Completed"));
        EXPECT_THAT(bob.News(), ElementsAre("Delete Veteran1 Completed (own)"));
    }
    EXPECT_THAT(ann.List(InfoAll), IsEmpty());
}

TEST_F(FriendsTest, ListsLastAndNameThoseWhoAreAway) {
    Friendly cid = Enter(9);
    ann.Do(Invite, "Veteran2");
    bob.Do(Accept, "Veteran1");
    ann.Do(Invite, "Veteran3");
    EXPECT_EQ(ann.Do(Memo, "Veteran2", "Bob"), Result::Success);
    cid.Leave(eZoneChangeType::GotoLobby);
    // Ann's news has not been read since the test began, so the earlier changes are in it too;
    // hence Contains and not ElementsAre.
    EXPECT_THAT(ann.News(), testing::Contains("ConnectionState Veteran3 Invite"));
    EXPECT_THAT(ann.List(InfoAll), ElementsAre("Completed Veteran2", "Invite Veteran3 (away)"));
    EXPECT_THAT(ann.List(InfoFriend), ElementsAre("Completed Veteran2"));
    EXPECT_THAT(ann.List(InfoReserve), ElementsAre("Invite Veteran3 (away)"));

    // Whoever was away learns of the request on arrival.
    RemindersOf(cid);
    cid.Arrive();
    EXPECT_THAT(RemindersOf(cid), testing::Contains(eContentNotifyType::FriendRequest));
    EXPECT_THAT(ann.News(), ElementsAre("ConnectionState Veteran3 Invite"));
    // Between two zones it is still there.
    PlayerOf(9).place.isLeaving = true;
    cid.Leave(eZoneChangeType::ZoneMove);
    EXPECT_THAT(ann.News(), IsEmpty());

    // After the restart only player 7 comes back, so both others are shown as away. The visitor is
    // made directly and not by Enter, which would wipe the very relations and the memo that have
    // to survive.
    StartServer();
    Friendly again(run, *server, 7);
    EXPECT_THAT(again.List(InfoAll), ElementsAre("Completed Veteran2 (away)", "Invite Veteran3 (away)"));
    EXPECT_EQ(PlayerOf(7).Hero().friends.begin()->second.memo, "Bob");
}

TEST_F(FriendsTest, WhatIsNotPossibleIsRefused) {
    EXPECT_EQ(ann.Do(Invite, "Nobody"), Result::NotFoundFriendMember);
    EXPECT_EQ(ann.Do(Invite, "Veteran1"), Result::CannotMakeFriendSelf);
    // Veteran2 exists, but there is no relation yet that could be answered, dissolved or given a
    // memo.
    for (eFriendActionType action : {Accept, Reject, Dissolve, Memo}) {
        EXPECT_EQ(ann.Do(action, "Veteran2"), Result::NotFoundFriendModel) << EnumName(action);
    }
    EXPECT_EQ(ann.Do(CharacterClassChange, "Veteran2"), Result::InvalidFriendActionType);
    // The limits differ by relation: 20 requests sent, 50 friends, and further down 20 requests
    // received.
    Fill(7, 20, eFriendReserveType::Invite);
    EXPECT_EQ(ann.Do(Invite, "Veteran2"), Result::FullInviteFriendCount);
    Fill(7, 50, eFriendReserveType::Completed);
    EXPECT_EQ(ann.Do(Invite, "Veteran2"), Result::FullFriendCount);
    // A waiting request from Veteran2 is put on top of the 50 friends. Inviting someone who has
    // already asked amounts to accepting, so all three ways meet the same limit.
    PlayerOf(7).Hero().friends.Add(PlayerOf(8).place.charId, {eFriendReserveType::Accept});
    for (eFriendActionType action : {Accept, AcceptAll, Invite}) {
        EXPECT_EQ(ann.Do(action, "Veteran2"), Result::FullFriendCount) << EnumName(action);
    }
    Fill(7, 0, {});
    // Here it is the other side that is full, and the one who asks is told so.
    Fill(8, 20, eFriendReserveType::Accept);
    EXPECT_EQ(ann.Do(Invite, "Veteran2"), Result::FullAcceptFriendCount);
    Fill(8, 0, {});
    PlayerOf(8).Hero().chatBlocks.push_back({PlayerOf(7).place.charId});
    EXPECT_EQ(ann.Do(Invite, "Veteran2"), Result::BlockedChatUser);
    PlayerOf(8).Hero().chatBlocks.clear();
    // None of the refused requests may have reached bob.
    EXPECT_THAT(bob.News(), IsEmpty());

    EXPECT_EQ(ann.Do(Invite, "Veteran2"), Result::Success);
    EXPECT_EQ(ann.Do(Invite, "Veteran2"), Result::AlreadyMakeFriend);
    // The one who asked cannot accept its own request, and only a completed friendship can be
    // dissolved.
    EXPECT_EQ(ann.Do(Accept, "Veteran2"), Result::NotFoundFriendModel);
    EXPECT_EQ(ann.Do(Dissolve, "Veteran2"), Result::NotFoundFriendModel);
    // The limit is no plain count of characters: the 10 of the first memo pass and the 13 of the
    // second do not, yet 14 Latin ones pass again. Hangul weighs more.
    for (auto [memo, result] : {std::pair("열 글자까지 적는다", Result::Success),
                                {"아주 아주 아주 긴 메모", Result::ExceedingFriendMemoMaxLength},
                                {"fourteen chars", Result::Success}}) {
        EXPECT_EQ(ann.Do(Memo, "Veteran2", memo), result) << memo;
    }
}

TEST_F(FriendsTest, ARequestIsAcceptedIfBothHaveRoom) {
    using enum eFriendReserveType;
    Friendly cid = Enter(9);
    // Relates the players directly, because a request by way of the server would be refused once
    // bob has his 50 friends.
    auto ask = [&] {
        for (int64_t other : {8, 9}) {
            demo::Relate(server->world, PlayerOf(other).Hero(), PlayerOf(7).Hero(), eFriendReserveType::Invite);
        }
    };
    auto count = [&] { return demo::Friends(PlayerOf(7)).Count(Completed); };
    Fill(7, 0, {});
    Fill(8, 50, Completed);
    ask();
    // Ann has room, but bob has none, and a request accepted by name needs both.
    EXPECT_EQ(ann.Do(eFriendActionType::Accept, "Veteran2"), Result::FullFriendCount);
    // AcceptAll passes over bob, who is full, and still succeeds with Veteran3, so the count is 1.
    EXPECT_EQ(ann.Do(AcceptAll), Result::Success);
    EXPECT_EQ(count(), 1);

    // One place is left for two requests. The first acceptance brings 49 to 50 and the other
    // request stays, so asking again finds no room.
    Fill(7, 49, Completed);
    Fill(8, 0, {});
    ask();
    EXPECT_EQ(ann.Do(AcceptAll), Result::Success);
    EXPECT_EQ(count(), 50);
    EXPECT_EQ(ann.Do(AcceptAll), Result::FullFriendCount);

    Fill(7, 0, {});
    ask();
    // With both askers on the watch list not one request can be accepted, and AcceptAll then gives
    // the reason instead of Success.
    for (int64_t other : {8, 9}) PlayerOf(7).Hero().watched.Add(PlayerOf(other).place.charId, {});
    EXPECT_EQ(ann.Do(AcceptAll), Result::CannotFriendObservationUser);
}

TEST_F(FriendsTest, WhoeverResumesLearnsWhatHasHappened) {
    Friendly cid = Enter(9);
    ann.Do(Invite, "Veteran2");
    ann.Disconnect();
    bob.Do(Accept, "Veteran1");
    cid.Do(Invite, "Veteran1");
    // A plain Traveller, since the constructor of Friendly would enter the game afresh instead of
    // resuming ann's session.
    Traveller back(run, server->Port());
    ASSERT_EQ(back.Resume(ann), Result::Success);
    // The whole list arrives unasked, of type All, in place of the single changes that were
    // missed. It holds bob, now a friend, and the request of Veteran3.
    auto friends = back.Take<SC_FriendInfoNotify>().value();
    EXPECT_EQ(friends.friendInfoType, eFriendInfoType::All);
    ASSERT_EQ(friends.friendInfoList.size(), 2u);
    EXPECT_EQ(eFriendReserveType(friends.friendInfoList[0].reserveType), eFriendReserveType::Completed);
    EXPECT_TRUE(back.Take<SC_ObservationInfoNotify>());
    EXPECT_THAT(RemindersOf(back), testing::Contains(eContentNotifyType::FriendRequest));
}

// Collects the names that guilds, rankings and past battles show to a player. Each has to belong
// to a character that can be found by name, or the requests below would be answered with "not
// found".
TEST_F(FriendsTest, WhoeverIsOnAListCanBeWatchedAndAskedForFriendship) {
    constexpr int64_t AshenOath = 1, Evenfall = 5;
    std::set<std::string> names;
    for (int64_t guild : {AshenOath, Evenfall}) {
        for (const auto& member : server->world.guilds.MembersOf(server->world.realm.guilds.At(guild))) {
            names.insert(member.charName);
            bool isThere = demo::FindPlayerOf(server->world, member.charId) != nullptr;
            EXPECT_EQ(member.isLogin, isThere) << member.charName.Value();
        }
    }
    auto namesOn = [&](eRankingType type) {
        std::vector<std::string> board;
        for (const RankingPacket& place : ann.Ask<SC_RankingInfo>(CS_RankingInfo{type}).rankinInfoList) {
            board.push_back(place.name);
        }
        return board;
    };
    std::vector<std::string> best = namesOn(eRankingType::Character);
    // The first 20 places of each board, so a board must have at least that many.
    for (const auto& board : {best, namesOn(eRankingType::Pvp)}) names.insert(board.begin(), board.begin() + 20);
    demo::CharacterRecord& hero = PlayerOf(7).Hero();
    for (const demo::BattleRecord& battle : hero.pvp.battles) {
        for (const PvpHistoryPacket& fighter : battle.fighters) names.insert(fighter.name);
    }
    // Watching or befriending oneself is refused.
    names.erase("Veteran1");
    for (const std::string& name : names) {
        EXPECT_EQ(ann.Watch(eObservationActionType::Picking, name), Result::Success) << name;
        // A character that is watched cannot be asked for friendship, so the watch ends before the
        // request. The request is then cancelled, as no more than 20 may be open.
        hero.watched.Clear();
        EXPECT_EQ(ann.Do(Invite, name), Result::Success) << name;
        ann.Do(InviteCancelAll);
    }
    // Nobody is on a board twice by it.
    run.Run(700);
    EXPECT_EQ(namesOn(eRankingType::Character), best);
}

TEST_F(FriendsTest, WatchedCharactersAreAnnouncedAndDoNotKnow) {
    using enum eObservationActionType;
    EXPECT_EQ(ann.Watch(Picking, "Veteran2"), Result::Success);
    auto notice = ann.Take<SC_ObservationInfoNotify>().value();
    EXPECT_EQ(notice.actionType, Picking);
    EXPECT_EQ(ann.Ask<SC_ObservationMemo>(CS_ObservationMemo{"Veteran2", "Thief"}).observationInfo.memo, "Thief");
    // The memo is refused as too long, and the earlier one stays, as the list further down shows.
    auto refusal = ann.Ask<SC_ObservationMemo>(CS_ObservationMemo{"Veteran2", "Steals whatever it sees"});
    EXPECT_EQ(refusal.result, Result::ExceedObservationMemoLength);

    bob.Leave(eZoneChangeType::GotoLobby);
    auto list = ann.Ask<SC_ObservationInfoNotify>(CS_ObservationAction{InfoAll}).observationInfoList;
    ASSERT_EQ(list.size(), 1u);
    EXPECT_EQ(list[0].memo, "Thief");
    EXPECT_FALSE(list[0].isConnected);
    // Only an arrival is announced. That somebody has left shows in the list alone.
    EXPECT_FALSE(ann.Take<SC_ObservationConnectNotify>());
    bob.Arrive();
    EXPECT_EQ(ann.Take<SC_ObservationConnectNotify>().value().connectCharId, list[0].charId);

    Friendly cid = Enter(9);
    struct {
        eObservationActionType action;
        std::string name;
        Result result;
    } refusals[] = {{Picking, "Nobody", Result::NotFoundObservationMember},
                    {Picking, "Veteran1", Result::CannotPickingObservationSelf},
                    {Picking, "Veteran2", Result::AlreadyPickingObservation},
                    {Picking, "Veteran3", Result::CannotPickingObservationReqFriend},
                    {Remove, "Veteran3", Result::NotFoundObservationMember},
                    {None, "Veteran2", Result::InvalidObservationActionType}};
    // Ann's open request to Veteran3 is what makes the fourth case fail, so it must come before
    // the loop. Once cid has accepted, the same attempt is refused for another reason.
    ann.Do(Invite, "Veteran3");
    for (const auto& [action, name, result] : refusals) EXPECT_EQ(ann.Watch(action, name), result) << name;
    cid.Do(Accept, "Veteran1");
    EXPECT_EQ(ann.Watch(Picking, "Veteran3"), Result::CannotPickingObservationByFriend);
    // Watching and friendship exclude each other in both directions. As soon as the watch ends,
    // the request goes through.
    EXPECT_EQ(ann.Do(Invite, "Veteran2"), Result::CannotFriendObservationUser);
    EXPECT_EQ(ann.Watch(Remove, "Veteran2"), Result::Success);
    EXPECT_EQ(ann.Do(Invite, "Veteran2"), Result::Success);
    // Ids 0 to -19 fill bob's list to its limit of 20.
    for (int i = 0; i < 20; ++i) PlayerOf(8).Hero().watched.Add(-i, {});
    EXPECT_EQ(bob.Watch(Picking, "Veteran3"), Result::FullObservationCount);
}

TEST_F(FriendsTest, WhoeverIsDeletedIsForgotten) {
    Friendly cid = Enter(9);
    Friendly dan = Enter(10);
    for (std::string_view name : {"Veteran2", "Veteran3"}) {
        ann.Do(Invite, name);
        dan.Watch(eObservationActionType::Picking, name);
    }
    bob.Leave(eZoneChangeType::GotoLobby);
    // Sets the end of the waiting time to now, so that the deletion can be confirmed at once.
    lobbyCharacterInfo& info = PlayerOf(8).Household().characters.at(0).info;
    info.charState = eCharacterState::ReserveDelete;
    info.reservedDeleteTime = server->world.now;
    // Copied beforehand, because info refers into the record that the deletion is about to remove.
    int64_t bobsId = info.charProfile.charId;
    // A character waiting for its deletion can no longer be found by name, even before it is gone.
    EXPECT_EQ(dan.Do(Invite, "Veteran2"), Result::NotFoundFriendMember);
    ann.News();
    bob.Ask<SC_Delete_Character>(CS_Delete_Character{.charId = bobsId});
    EXPECT_THAT(ann.News(), ElementsAre("Delete Veteran2 Invite"));

    // With the whole account.
    cid.Ask<SC_ReserveLeaveAccount>(CS_ReserveLeaveAccount());
    // Time has to pass between the announcement and its confirmation, for which cid signs in
    // again.
    run.Run(61);
    cid.SignIn(9);
    EXPECT_EQ(cid.Ask<SC_ConfirmLeaveAccount>(CS_ConfirmLeaveAccount()).result, Result::Success);
    // Bob's and cid's characters are both gone by now, from ann's friends as well as from the list
    // that dan watches.
    EXPECT_THAT(ann.List(InfoAll), IsEmpty());
    EXPECT_TRUE(PlayerOf(10).Hero().watched.Empty());
}
