// Who gets into a party and out of it, and what the others learn of that.

#include <algorithm>
#include <deque>
#include <functional>
#include <string>
#include <vector>

#include <gmock/gmock.h>

#include "client/protocol/FieldObject.h"
#include "client/protocol/Party.h"
#include "client/protocol/WorldMap.h"
#include "demo/server/Drops.h"
#include "demo/server/Goods.h"
#include "demo/server/Travel.h"
#include "tests/demo/server/ServerWorld.h"
#include "tests/demo/server/Traveller.h"

using namespace vanta;
using Result = ePacketCommonResult;
using testing::ElementsAre;
using testing::IsEmpty;
using enum ePartyActionType;
using enum ePartyResponseType;

namespace {

// Plays several clients against one server and checks what each of them is told when parties form,
// change, share their gains and end. A Friend sends requests over its own connection and also
// gives direct access to its player on the server, so a test can kill, move or enrich that player
// without a request. Packets wait at a client until they are taken, so the tests throw away old
// ones before they look for the effect of a step. Time passes on the server through run.Run, in
// seconds. The loot tests build on the same fixture with a party of three already formed.
constexpr int32_t Slime = 1001;
constexpr int32_t Cave = 3;
constexpr int32_t Trial = 5;

// A client and the player it has signed in as. The Traveller base is constructed first, which lets
// Begin enter the game through it while the fields are still being initialized.
struct Friend : Traveller {
    Friend(SteppedRun& run, demo::DemoServer& server, int64_t playerId)
        : Traveller(run, server.Port()), player(Begin(server, playerId)), id(player.place.charId) {}
    // Enters before the lookup, since the test reads the player's record only once the client is
    // in the game.
    demo::Player& Begin(demo::DemoServer& server, int64_t playerId) {
        Enter(playerId);
        return server.world.players.at(playerId);
    }

    // The target is the one invited for Create, Invite and Cancel, but the player itself for
    // Leave. The rules sent along, Free and Normal, are those a new party starts with.
    void Act(ePartyActionType action, int64_t charId) {
        Send(CS_PartyAction{.actionType = action,
                            .targetCharId = charId,
                            .distributionType = ePartyDistributionType::Free,
                            .lootItemRank = eItemRank::Normal});
    }
    // The inviter's id tells which invitation is meant. The action type stays Create even when the
    // answer is to an Invite.
    void Answer(const Friend& inviter, ePartyResponseType response = Accept) {
        Send(CS_PartyResponse{.actionType = Create, .responseType = response, .requesterCharId = inviter.id});
    }
    // Works for a new party and for one that exists: the inviter sends Create in both cases. The
    // inviter's replies are thrown away so that the next one taken belongs to the step under test;
    // party notifications stay in the queue.
    void Join(Friend& inviter) {
        inviter.Act(Create, id);
        Answer(inviter);
        while (inviter.Take<SC_PartyAction>()) {
        }
    }
    // The item rank is fixed at Normal, so a test that changes the rank has to send its own
    // packet.
    void Command(ePartyLeaderCommand command, int64_t charId,
                 ePartyDistributionType distribution = ePartyDistributionType::Free) {
        Send(CS_PartyCommand{command, distribution, charId, eItemRank::Normal});
    }
    // The last thing that it was told of the party.
    SC_PartyNotify News() {
        // Takes all waiting notifications and keeps the newest. If none has come, the result is a
        // default packet with an empty name and no members, not a failure, and the loot tests rely
        // on that.
        SC_PartyNotify last;
        while (auto news = Take<SC_PartyNotify>()) last = *news;
        return last;
    }

    // Has to be declared before id, which is read from it: fields are initialized in the order of
    // their declaration.
    demo::Player& player;
    int64_t id;
};

// Keeps the order of the list, because the tests compare it in order, with earlier members first.
std::vector<int64_t> IdsOf(const SC_PartyNotify& news) {
    std::vector<int64_t> ids;
    for (const PartyMemberPacket& member : news.memberList) ids.push_back(member.charId);
    return ids;
}

class PartyTest : public ServerWorld {
protected:
    // The braces build the Friend directly in the variable or array element that receives it, so
    // its connection is not copied or moved.
    Friend Enter(int64_t playerId) { return {run, *server, playerId}; }
    // Looked up anew at each call and null while Ann has no party, so a test must not use it for a
    // party that Ann has left.
    demo::Party* Party() { return server->world.parties.Of(ann.player); }

    Friend ann = Enter(7);
    Friend bob = Enter(8);
    Friend cid = Enter(9);
};

}

TEST_F(PartyTest, BeginsWithAnAcceptedInvitationAndEndsWithTheLastButOne) {
    // InTurn and Rare differ from what Act sends, so the checks below show that the rules of the
    // invitation reach both members.
    ann.Send(CS_PartyAction{Create, bob.id, ePartyDistributionType::InTurn, eItemRank::Rare});
    // The inviter gets no reply until the other has answered.
    EXPECT_FALSE(ann.Take<SC_PartyAction>());
    EXPECT_EQ(bob.Take<SC_PartyRequest>().value().requesterCharId, ann.id);
    bob.Answer(ann);
    SC_PartyAction reply = ann.Take<SC_PartyAction>().value();
    EXPECT_EQ(reply.result, Result::Success);
    EXPECT_EQ(reply.responseType, Accept);
    EXPECT_EQ(reply.targetCharId, bob.id);
    for (Friend* member : {&ann, &bob}) {
        SC_PartyNotify news = member->News();
        EXPECT_THAT(IdsOf(news), ElementsAre(ann.id, bob.id));
        EXPECT_EQ(news.leaderCharId, ann.id);
        EXPECT_EQ(news.distributionType, ePartyDistributionType::InTurn);
        EXPECT_EQ(news.lootItemRank, eItemRank::Rare);
        // Health is told in percent, so an unhurt member has 100.
        EXPECT_EQ(news.memberList.at(1).hpRatio, 100);
    }
    // Cid's invitation is still open when Bob leaves. Ann alone is no party, so the party ends and
    // the invitation has to be withdrawn with it.
    ann.Act(Invite, cid.id);
    bob.Act(Leave, bob.id);
    EXPECT_EQ(bob.Take<SC_PartyAction>().value().actionType, Leave);
    // An empty member list is how a client learns that it has no party any more.
    EXPECT_THAT(ann.Take<SC_PartyNotify>().value().memberList, IsEmpty());
    EXPECT_EQ(Party(), nullptr);
    EXPECT_EQ(cid.Take<SC_PartyRequest>().value().actionType, Invite);
    EXPECT_EQ(cid.Take<SC_PartyRequest>().value().actionType, Cancel);
}

TEST_F(PartyTest, TheReplySaysWhatIsWrong) {
    Friend dan = Enter(10);
    Friend eve = Enter(11);
    // Together with Ann and Bob these make five, which fills the party; Eve would be the sixth.
    Friend others[] = {Enter(12), Enter(13), Enter(14)};
    bob.Join(ann);
    dan.Join(cid);
    // Checks the echoed target too, since a client can have several requests under way.
    auto expectRefusal = [](Friend& player, ePartyActionType action, int64_t charId, Result result) {
        player.Act(action, charId);
        SC_PartyAction reply = player.Take<SC_PartyAction>().value();
        EXPECT_EQ(reply.result, result);
        EXPECT_EQ(reply.targetCharId, charId);
    };
    expectRefusal(ann, Invite, 12345, Result::NotFoundUserForParty);
    expectRefusal(ann, Invite, ann.id, Result::InvaildTargetActorForParty);
    expectRefusal(ann, Invite, bob.id, Result::AlreadyPartyMember);
    expectRefusal(ann, Invite, dan.id, Result::TragetAlreadyPartyMember);
    expectRefusal(bob, Invite, eve.id, Result::NotPartyLeader);
    expectRefusal(ann, Leave, bob.id, Result::NotYourselfLeaveMember);
    expectRefusal(eve, Leave, eve.id, Result::NotParty);
    for (Friend& other : others) other.Join(ann);
    expectRefusal(ann, Invite, eve.id, Result::FullParty);
    // Cid leads a party of two, so neither his rank nor a lack of room could refuse him; only his
    // death can.
    demo::Die(cid.player.CurrentZone(), cid.player.Body(), 0);
    expectRefusal(cid, Invite, eve.id, Result::CannotPartyActionByDead);
    // She was the target of three refused invitations, and none of them may reach her.
    EXPECT_FALSE(eve.Take<SC_PartyRequest>());
}

TEST_F(PartyTest, InvitationsMayCross) {
    ann.Act(Create, bob.id);
    bob.Act(Create, ann.id);
    cid.Act(Create, bob.id);
    // Bob now has two invitations open and one of his own to Ann. By accepting Ann's he settles
    // all three.
    bob.Answer(ann);
    // It joined another party in the meantime.
    EXPECT_EQ(cid.Take<SC_PartyAction>().value().result, Result::TragetAlreadyPartyMember);
    // Ann's answer comes too late to matter, and must neither split the party nor list a member
    // twice.
    ann.Answer(bob);
    EXPECT_THAT(IdsOf(ann.News()), ElementsAre(ann.id, bob.id));
    EXPECT_EQ(server->world.parties.Invitations().size(), 0);
}

TEST_F(PartyTest, AnInvitationIsDeclinedWithdrawnOrExpires) {
    ann.Act(Create, bob.id);
    bob.Answer(ann, Reject);
    EXPECT_EQ(ann.Take<SC_PartyAction>().value().responseType, Reject);

    ann.Act(Create, cid.id);
    // A withdrawal is told to both sides as a request of type Cancel that names Ann as the
    // requester.
    ann.Act(Cancel, cid.id);
    // Drops the invitation itself, so that the loop finds the Cancel next for Cid as it does for
    // Ann.
    cid.Take<SC_PartyRequest>();
    for (Friend* player : {&ann, &cid}) {
        SC_PartyRequest cancel = player->Take<SC_PartyRequest>().value();
        EXPECT_EQ(cancel.actionType, Cancel);
        EXPECT_EQ(cancel.requesterCharId, ann.id);
    }
    cid.Answer(ann);
    EXPECT_EQ(cid.Take<SC_PartyAction>().value().result, Result::FailedJoinParty);

    ann.Act(Create, bob.id);
    // Longer than an invitation lasts, so Bob's acceptance no longer makes a party.
    run.Run(36);
    bob.Answer(ann);
    EXPECT_EQ(Party(), nullptr);

    // Clears what Ann was told so far, so that the reply below can only concern the last
    // invitation.
    while (ann.Take<SC_PartyAction>()) {
    }
    ann.Act(Create, bob.id);
    // A second client signs in as Bob while his invitation is open. Ann must get a reply for it
    // rather than wait for an answer.
    Visitor(run, server->Port()).SignIn(bob.player.uId);
    EXPECT_EQ(ann.Take<SC_PartyAction>().value().targetCharId, bob.id);
}

TEST_F(PartyTest, TheLeaderDecides) {
    using enum ePartyLeaderCommand;
    bob.Join(ann);
    cid.Join(ann);
    bob.Command(Kick, cid.id);
    EXPECT_EQ(bob.Take<SC_PartyAction>().value().result, Result::NotPartyLeader);
    ann.Command(Distribution, ann.id, ePartyDistributionType::Random);
    // Sent with Free, yet the distribution stays Random below: the command type decides which
    // field of the packet counts.
    ann.Send(CS_PartyCommand{LootOption, ePartyDistributionType::Free, ann.id, eItemRank::Epic});
    SC_PartyNotify rules = cid.News();
    EXPECT_EQ(rules.distributionType, ePartyDistributionType::Random);
    EXPECT_EQ(rules.lootItemRank, eItemRank::Epic);
    Friend dan = Enter(10);
    ann.Act(Invite, dan.id);
    // Dan's invitation came from Ann as leader. Once Bob leads it is void, and Dan's answer fails.
    ann.Command(LeaderChange, bob.id);
    EXPECT_EQ(cid.News().leaderCharId, bob.id);
    dan.Answer(ann);
    EXPECT_EQ(dan.Take<SC_PartyAction>().value().result, Result::FailedJoinParty);
    bob.Command(Kick, ann.id);
    // The one who is kicked gets a packet of its own, while those who stay learn it from the
    // kickedCharId in their notification.
    EXPECT_TRUE(ann.Take<SC_PartyKick>());
    SC_PartyNotify news = cid.News();
    EXPECT_EQ(news.kickedCharId, ann.id);
    EXPECT_THAT(IdsOf(news), ElementsAre(bob.id, cid.id));
    bob.Act(Invite, ann.id);
    // Ann is only invited at this point, not a member, so here Kick withdraws the invitation.
    bob.Command(Kick, ann.id);
    EXPECT_EQ(ann.Take<SC_PartyRequest>().value().actionType, Invite);
    EXPECT_EQ(ann.Take<SC_PartyRequest>().value().actionType, Cancel);
}

TEST_F(PartyTest, WhoeverLosesTheConnectionStaysAndWhoeverLeavesTheGameDoesNot) {
    bob.Join(ann);
    cid.Join(ann);
    ann.Disconnect();
    run.Run(0.5);
    // Ann keeps her place at the head of the list and is only marked as away.
    EXPECT_TRUE(bob.News().memberList.at(0).isLogout);
    Traveller again(run, server->Port());
    ASSERT_EQ(again.Resume(ann), Result::Success);
    // Whoever resumes gets the whole party at once, without waiting for a change in it.
    EXPECT_EQ(again.Take<SC_PartyNotify>().value().memberList.size(), 3);
    run.Run(0.5);
    EXPECT_FALSE(bob.News().memberList.at(0).isLogout);

    bob.Disconnect();
    run.Run(0.5);
    // Bob is a member but not connected, so he cannot be made leader.
    again.Send(CS_PartyCommand{.commandType = ePartyLeaderCommand::LeaderChange, .targetCharId = bob.id});
    EXPECT_EQ(again.Take<SC_PartyAction>().value().result, Result::NotFoundUser);
    // Empties Cid's queue, so that the news read after Ann's departure is about that.
    cid.News();
    // Going back to the lobby ends the membership, unlike a lost connection.
    again.Leave(eZoneChangeType::GotoLobby);
    SC_PartyNotify news = cid.News();
    EXPECT_EQ(news.reason, ePartyCommandReason::MemberLogout);
    // Rather than one who is away.
    EXPECT_EQ(news.leaderCharId, cid.id);
    EXPECT_THAT(IdsOf(news), ElementsAre(bob.id, cid.id));

    // The party ends while one of them cannot be told.
    cid.Act(Leave, cid.id);
    Traveller back(run, server->Port());
    ASSERT_EQ(back.Resume(bob), Result::Success);
    // Bob was the last one left, so the party ended; he hears of it when he returns.
    EXPECT_THAT(back.Take<SC_PartyNotify>().value().memberList, IsEmpty());
}

TEST_F(PartyTest, WhoseJourneyEndsInTheLobbyHearsNoMoreOfTheParty) {
    bob.Join(ann);
    // Set by hand so that the connection breaks in the middle of a journey; the login that follows
    // goes to the lobby instead of a zone.
    ann.player.place.isLeaving = true;
    ann.Disconnect();
    run.Run(0.5);
    Traveller again(run, server->Port());
    ASSERT_EQ(again.Resume(ann, eLoginType::FastLobbyLogin), Result::Success);
    run.Run(0.5);
    EXPECT_FALSE(again.Take<SC_PartyNotify>());
}

TEST_F(PartyTest, MembersSeeHowTheOthersAre) {
    bob.Join(ann);
    // Lets the first health reports after joining arrive and drops them, so that the next one
    // shows the blow.
    run.Run(1);
    while (ann.Take<SC_PartyStatSync>()) {
    }
    demo::Actor& body = bob.player.Body();
    demo::ChangeHealth(bob.player.CurrentZone(), body, -body.maxHP / 2, 0, body.zId);
    run.Run(0.5);
    SC_PartyStatSync stats = ann.Take<SC_PartyStatSync>().value();
    EXPECT_EQ(stats.partyMemberCharId, bob.id);
    // The margin covers a maximum that does not halve evenly: 50 lost of 101 leaves about 50.5
    // percent.
    EXPECT_NEAR(stats.hpRatio, 50, 1);

    ann.News();
    demo::EnterZone(bob.player, {Cave, {}});
    run.Run(0.5);
    EXPECT_EQ(ann.News().memberList.at(1).zoneId, Cave);
    // The map, too, has to show a member who is in another zone than the one asking.
    auto places = ann.Ask<SC_WorldMapSync>(CS_WorldMapSync()).actorList;
    EXPECT_EQ(places.at(1).zoneId, Cave);
}

TEST_F(PartyTest, TheLeadersTargetIsSharedForAMinuteOrUntilItDies) {
    using enum ePartyTargetReason;
    bob.Join(ann);
    demo::Zone& zone = ann.player.CurrentZone();
    Vector2 place = ann.player.Body().position + Vector2{0, 2};
    demo::Actor& slime = zone.Add(demo::Actor({._tableId = Slime, .name = "Foe", .level = 1}), place, 0);
    // Sets the target as Ann and returns what Bob hears. It takes one packet per call, so nothing
    // old may be waiting when it is used.
    auto share = [&](int64_t zId) {
        ann.Command(ePartyLeaderCommand::SetTarget, zId);
        return bob.Take<SC_PartyLeaderTarget>().value();
    };
    EXPECT_EQ(share(slime.zId).leaderTargetZid, slime.zId);
    // Cid joins after the target was set and still has to learn of it.
    cid.Join(ann);
    EXPECT_EQ(cid.Take<SC_PartyLeaderTarget>().value().leaderTargetZid, slime.zId);
    // One second more than the minute a target lasts.
    run.Run(61);
    EXPECT_EQ(bob.Take<SC_PartyLeaderTarget>().value().reason, TimeOut);

    // A friend, and a number that is none of an actor.
    for (int64_t zId : {int64_t{bob.player.place.zId}, slime.zId + (int64_t{1} << 32)}) {
        // The second number has the same low 32 bits as the slime's, so it would pass for the
        // slime if the id were ever cut to 32 bits. Both numbers leave the party without a target.
        EXPECT_FALSE(share(zId).isSet) << zId;
    }
    EXPECT_TRUE(share(slime.zId).isSet);
    demo::Die(zone, slime, ann.player.Body().zId);
    run.Run(0.1);
    SC_PartyLeaderTarget end = bob.Take<SC_PartyLeaderTarget>().value();
    EXPECT_FALSE(end.isSet);
    EXPECT_EQ(end.reason, TargetDead);
}

TEST_F(PartyTest, ATargetIsGoneWithItsDungeon) {
    bob.Join(ann);
    // Ties the zone that Ann enters to a visit of its own, which is over when she goes on to Cave.
    int64_t visit = server->world.zones.NewVisit();
    demo::EnterZone(ann.player, {Trial, {}, visit});
    demo::Actor& slime =
        ann.player.CurrentZone().Add(demo::Actor({._tableId = Slime, .name = "Foe", .level = 1}), {}, 0);
    ann.Command(ePartyLeaderCommand::SetTarget, slime.zId);
    EXPECT_TRUE(bob.Take<SC_PartyLeaderTarget>().value().isSet);
    demo::EnterZone(ann.player, {Cave, {}});
    run.Run(0.5);
    // The slime was not killed, but once its zone is left the members are told the same as if it
    // had died.
    EXPECT_EQ(bob.Take<SC_PartyLeaderTarget>().value().reason, ePartyTargetReason::TargetDead);
}

TEST_F(PartyTest, NearbyMembersShareExperience) {
    auto exp = [](const Friend& player) { return demo::Goods(player.player).Amount(eItemType::Exp); };
    int64_t before = exp(ann);
    Kill(ann.player, Slime);
    // The measure for all that follows: what one slime is worth without a party.
    int64_t alone = exp(ann) - before;
    bob.Join(ann);
    cid.Join(ann);
    // Cid is far away, then dead, then in another zone.
    std::function<void()> ways[] = {
        [&] { cid.player.Body().JumpTo(ann.player.Body().position + Vector2{50, 0}, 0); },
        [&] {
            // Brings him back beside Ann first, so that only his death can keep him from a share.
            cid.player.Body().JumpTo(ann.player.Body().position, 0);
            demo::Die(cid.player.CurrentZone(), cid.player.Body(), 0);
        },
        [&] { demo::EnterZone(cid.player, {Cave, ann.player.Body().position}).isHidden = false; },
    };
    // The order counts, as each way starts from where the one before has left Cid.
    for (const auto& leave : ways) {
        leave();
        int64_t start[] = {exp(ann), exp(bob), exp(cid)};
        Kill(ann.player, Slime);
        // Each of the two nearby members gets 0.6 of what Ann gets alone: where she would get 100,
        // both get 60. The margin of 1 allows for rounding.
        EXPECT_NEAR(static_cast<double>(exp(ann) - start[0]), static_cast<double>(alone) * 0.6, 1);
        EXPECT_EQ(exp(bob) - start[1], exp(ann) - start[0]);
        EXPECT_EQ(exp(cid), start[2]);
    }
}

TEST_F(PartyTest, WhatAMonsterLeavesIsThePartysUntilThatIsOver) {
    auto pickUp = [](Friend& player, int32_t dropId) {
        return player.Ask<SC_PickupItem>(CS_PickupItem{dropId}).result;
    };
    bob.Join(ann);
    cid.Join(ann);
    Friend eve = Enter(11);
    // Fixes the chances for the kill, whose drop is read below without asking whether there is
    // one.
    server->world.random.Preset(std::deque<double>(400, 0.1));
    Kill(ann.player, Slime);
    run.Run(0.2);
    FieldObjectPacket drop = eve.Take<SC_SyncFieldObject>().value().fieldObjectList.at(0);
    EXPECT_TRUE(drop.isPartyPriority);
    // For a drop that belongs to a party this field holds the party's id instead of a character's;
    // isPartyPriority tells which it is.
    EXPECT_EQ(drop.priorityCharId, Party()->id);
    EXPECT_EQ(pickUp(eve, drop.zId), Result::NotPriorityCharacter);
    ann.Act(Leave, ann.id);
    // Ann killed the slime, but having left the party she has no claim as long as it exists.
    EXPECT_EQ(pickUp(ann, drop.zId), Result::NotPriorityCharacter);
    // Cid alone is no party. With its end the claim passes back to Ann, who made the kill, and not
    // to the last member.
    bob.Act(Leave, bob.id);
    run.Run(0.2);
    EXPECT_EQ(pickUp(cid, drop.zId), Result::NotPriorityCharacter);
    EXPECT_EQ(pickUp(ann, drop.zId), Result::Success);
}

namespace {

// Ann, who leads, Bob and Cid, who finds what there is.
class LootTest : public PartyTest {
protected:
    // The order of joining is also the order in which turns go round: Ann, Bob, Cid.
    LootTest() {
        bob.Join(ann);
        cid.Join(ann);
    }

    // Lays a drop of Ann's party at the finder's feet, so that no kill or distance plays a part,
    // and asks to pick it up. It is the party's for another minute. The fixed number 77 means that
    // a drop left over from a refused attempt is replaced by the next.
    Result PickUp(Friend& finder, int32_t itemId) {
        DateTime later = server->world.now + TimeSpan::FromMinutes(1);
        finder.player.CurrentZone().drops[77] = {.itemId = itemId,
                                                 .count = 1,
                                                 .position = finder.player.Body().position,
                                                 .freedom = later,
                                                 .end = later,
                                                 .ownerPartyId = Party()->id};
        return finder.Ask<SC_PickupItem>(CS_PickupItem{77}).result;
    }
    // Who gets it, as the two others are told, or "".
    std::string Find(int32_t itemId = Armor) {
        // Clears old notifications, so that an empty name afterwards means that this find was not
        // announced to that member.
        for (Friend* member : {&ann, &bob, &cid}) member->News();
        EXPECT_EQ(PickUp(cid, itemId), Result::Success);
        std::string told[] = {ann.News().characterName, bob.News().characterName, cid.News().characterName};
        // The receiver is not told, so at least one of Ann and Bob hears the name. As "" sorts
        // before any name, the larger string is the one that was told: "" and "Veteran1" give
        // "Veteran1".
        std::string receiver = std::max(told[0], told[1]);
        for (int i = 0; i < 3; ++i) EXPECT_EQ(told[i], receiver == Format("Veteran{0}", i + 1) ? "" : receiver);
        return receiver;
    }
    // Changes the party's rules on the server directly, without a command or a notification.
    demo::LootRules& Rules() { return Party()->rules; }
    static void FillBag(const Friend& player) {
        // Ends at the first armor that is refused, which leaves the bag without room for another.
        while (demo::Goods(player.player).GiveAll({{.itemId = Armor, .count = 1}}) == Result::Success) {
        }
    }
    static void Walk(const Friend& player, float distance) {
        demo::Actor& body = player.player.Body();
        body.JumpTo(body.position + Vector2{distance, 0}, 0);
    }

    // Find may use this as a default argument although it stands further up, since default
    // arguments are resolved when the class is complete.
    static constexpr int32_t Armor = 201;
};

}

TEST_F(LootTest, TheRulesDecideWhoGetsWhatIsFound) {
    using enum ePartyDistributionType;
    EXPECT_EQ(Find(), "Veteran3");
    Rules().distribution = InTurn;
    EXPECT_EQ(Find(), "Veteran1");
    EXPECT_EQ(Find(), "Veteran2");
    // Whose turn does not come again while he is away.
    Walk(bob, 50);
    EXPECT_EQ(Find(), "Veteran3");
    EXPECT_EQ(Find(), "Veteran1");
    // Bob would be next after Ann, but he is 50 away, so the turn goes on to Cid.
    EXPECT_EQ(Find(), "Veteran3");
    Walk(bob, -50);

    // Money and whatever has a lower rank are the finder's, and no one is told.
    constexpr int32_t Gold = 1;
    constexpr int32_t Ring = 301;
    EXPECT_EQ(Find(Gold), "");
    Rules().itemRank = eItemRank::Quality;
    EXPECT_EQ(Find(), "");
    // Ann follows Cid, who had the last turn; the gold and the armor in between did not use one
    // up.
    EXPECT_EQ(Find(Ring), "Veteran1");

    Rules() = {Leader, eItemRank::Normal};
    EXPECT_EQ(Find(), "Veteran1");
    Walk(ann, 50);
    EXPECT_EQ(Find(), "Veteran3");
    // Distance only passes the leader over for this find; the rule itself stays.
    EXPECT_EQ(Rules().distribution, Leader);

    Rules().distribution = Random;
    // One roll each for Bob and Cid, as Ann is still away. Bob's 0.9 beats Cid's 0.2.
    server->world.dice.Preset({0.9, 0.2});
    EXPECT_EQ(Find(), "Veteran2");
    // Ann took no part in the roll and is shown its result all the same.
    EXPECT_EQ(ann.Take<SC_PartyRandomRollResult>().value().rollResultList.size(), 2);
}

TEST_F(LootTest, WhoeverHasNoRoomIsPassedOver) {
    using enum ePartyDistributionType;
    FillBag(ann);
    Rules().distribution = Leader;
    // Ann is finder and leader at once, so there is no one else to pass the armor to, and the rule
    // stays.
    EXPECT_EQ(PickUp(ann, Armor), Result::InventoryFull);
    EXPECT_EQ(Rules().distribution, Leader);
    EXPECT_EQ(Find(), "Veteran3");
    // A leader with a full bag, unlike one who is far away, turns the party's rule to Free when
    // another finds something.
    EXPECT_EQ(Rules().distribution, Free);

    Rules().distribution = Random;
    // Two rolls again, this time because Ann's bag is full.
    server->world.dice.Preset({0.9, 0.2});
    EXPECT_EQ(Find(), "Veteran2");
    FillBag(bob);
    FillBag(cid);
    // Drops the result of the roll before, so that the last check concerns only the find that no
    // one has room for.
    while (bob.Take<SC_PartyRandomRollResult>()) {
    }
    EXPECT_EQ(PickUp(cid, Armor), Result::InventoryFull);
    EXPECT_FALSE(bob.Take<SC_PartyRandomRollResult>());
}
