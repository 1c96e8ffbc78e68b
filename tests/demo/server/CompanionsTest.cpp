// What scripted players do with a player: they go along, fight, come back to life, and go home again.

#include <utility>

#include <gmock/gmock.h>

#include "client/protocol/Party.h"
#include "demo/server/Characters.h"
#include "demo/server/Friends.h"
#include "demo/server/Health.h"
#include "demo/server/ScriptedPlayers.h"
#include "demo/server/Travel.h"
#include "tests/demo/server/HeroWorld.h"

using namespace vanta;

namespace {

// Ann acts through her client, while Brannon, Odile and Alaric live on the server alone. The tests
// change server state by hand, let game time run in seconds, and then look at what the scripted
// players made of it.
class CompanionsTest : public HeroWorld {
protected:
    static constexpr int32_t Village = 1;
    static constexpr int32_t Cave = 3;
    static constexpr int32_t Wolf = 1002;
    static constexpr int32_t Potion = 401;
    // Where nobody else is.
    static constexpr Vector2 Arena{-52, -42};

    // Runs after HeroWorld has set up the hero. The friend counts below are exact, so they hold
    // only while no friend or request is left over from before.
    CompanionsTest() { demo::ForgetCharacter(server->world, Hero()); }

    void Invite(const demo::Player& other) {
        ann.Send(CS_PartyAction{ePartyActionType::Create, other.place.charId, ePartyDistributionType::Free,
                                eItemRank::Normal});
    }
    // Sending the invitation does not make a party yet: Brannon answers after a moment, so three
    // seconds pass before the check. A failed ASSERT in here ends this helper but not the test
    // that called it.
    void BeginParty() {
        Invite(brannon);
        run.Run(3);
        ASSERT_TRUE(server->world.parties.Of(brannon));
    }
    void LeaveParty() {
        ann.Send(CS_PartyAction{.actionType = ePartyActionType::Leave, .targetCharId = Ann().place.charId});
    }
    // The zones are compared first, because a distance means nothing between two different zones.
    bool IsBesideAnn() {
        return brannon.place.zoneId == Ann().place.zoneId &&
               (brannon.Body().position - Ann().Body().position).Length() < 6;
    }
    // The wolf stands four units from Ann. The reference points into the zone's own actors, so it
    // must not be used once the wolf is dead and removed; the caller keeps the id instead.
    demo::Actor& MeetWolf() {
        demo::Actor wolf({._tableId = Wolf, .name = "Foe", .level = 1});
        return Ann().CurrentZone().Add(std::move(wolf), Ann().Body().position + Vector2{0, 4}, 180);
    }

    demo::Player& brannon = PlayerOf(demo::Brannon);
    demo::Player& odile = PlayerOf(demo::Odile);
    demo::Player& alaric = PlayerOf(demo::Alaric);
};

}

TEST_F(CompanionsTest, TheyAnswerAfterAMoment) {
    // Odile accepts and Alaric declines. Of two requests one is completed, and none stays open,
    // because a refusal also takes its request off the list.
    for (demo::Player* other : {&odile, &alaric}) demo::Friends(Ann()).Ask(other->Hero().info.charProfile.name);
    Invite(alaric);
    // No time has run since the invitation, so there can be no answer yet.
    EXPECT_FALSE(ann.Take<SC_PartyAction>());
    run.Run(3);
    EXPECT_EQ(ann.Take<SC_PartyAction>().value().responseType, ePartyResponseType::Reject);
    EXPECT_EQ(demo::Friends(Ann()).Count(eFriendReserveType::Completed), 1);
    EXPECT_EQ(demo::Friends(odile).Count(eFriendReserveType::Completed), 1);
    EXPECT_EQ(demo::Friends(Ann()).List(demo::Friends::Requests).size(), 0u);
}

TEST_F(CompanionsTest, TheyFollowAndFightUntilThePartyIsOver) {
    BeginParty();
    // Ann is moved alone, so the wait that follows shows Brannon catching up by himself.
    Ann().Body().JumpTo(Arena, 0);
    EXPECT_TRUE(run.RunUntil([&] { return IsBesideAnn(); }));
    // Ann only looks on.
    int32_t wolf = MeetWolf().zId;
    // Ann gives no order to attack, so if the wolf is gone within a minute, Brannon has killed it.
    EXPECT_TRUE(run.RunUntil([&] { return !Ann().CurrentZone().actors.contains(wolf); }, 60));

    demo::Die(Ann().CurrentZone(), brannon.Body(), 0);
    // In a party he stays dead for longer than three seconds before he returns to Ann. Without
    // one, a single second is enough, as the next test shows.
    run.Run(3);
    EXPECT_TRUE(brannon.Body().IsDead());
    EXPECT_TRUE(run.RunUntil([&] { return !brannon.Body().IsDead() && IsBesideAnn(); }));

    // The server moves Ann directly and no client reports an arrival, so the flag that marks her
    // as still on the way is cleared by hand.
    demo::EnterZone(Ann(), {Cave, {}}).isHidden = false;
    run.Run(1);
    EXPECT_TRUE(IsBesideAnn());
    LeaveParty();
    run.Run(1);
    EXPECT_EQ(brannon.place.zoneId, Village);
    EXPECT_TRUE(brannon.Body().stroll);
}

TEST_F(CompanionsTest, WhoeverDiesWithoutAPartyWalksAboutAgain) {
    BeginParty();
    // The party ends while he lies dead, so what would have brought him back to Ann no longer
    // applies, and he has to get up without it.
    demo::Die(Ann().CurrentZone(), brannon.Body(), 0);
    LeaveParty();
    run.Run(1);
    EXPECT_FALSE(brannon.Body().IsDead());
    EXPECT_TRUE(brannon.Body().stroll);
    // This second death happens with no party at all, which is a different start from the first
    // one.
    demo::Die(Ann().CurrentZone(), brannon.Body(), 0);
    run.Run(1);
    EXPECT_FALSE(brannon.Body().IsDead());
}

TEST_F(CompanionsTest, TheyDrinkPotionsAndHaveAlwaysSome) {
    BeginParty();
    std::erase_if(brannon.Hero().items, [](const ItemPacket& item) { return item.itemId == Potion; });
    brannon.Body().HP = brannon.Body().maxHP / 3;
    run.Run(1);
    // The bag held none, so nine can only come from a stock that is filled up again.
    EXPECT_EQ(CountOf(brannon.Hero().items, Potion), 9);
}

TEST_F(CompanionsTest, WhoeverInvitesAPlayerHandsOverTheLead) {
    // Brannon is the one who invites, so he leads the party at first. The lead passes to Ann only
    // after she can be seen again, not at the moment she accepts.
    server->world.parties.Invite(brannon, Ann().place.charId);
    // She is on the way to another zone.
    Ann().Body().isHidden = true;
    ann.Send(CS_PartyResponse{.actionType = ePartyActionType::Create,
                              .responseType = ePartyResponseType::Accept,
                              .requesterCharId = brannon.place.charId});
    run.Run(1);
    EXPECT_EQ(server->world.parties.Of(brannon)->leader, &brannon);
    Ann().Body().isHidden = false;
    run.Run(1);
    EXPECT_EQ(server->world.parties.Of(brannon)->leader, &Ann());
}

TEST_F(CompanionsTest, NowAndThenTheyMakeAnOfferIfTheyMay) {
    // Invitations to a party, and requests for friendship.
    auto countOffers = [this](int minutes) {
        std::pair<int, int> count;
        for (int minute = 0; minute < minutes; ++minute) {
            // Every minute starts from the same place, wherever the last one left Ann.
            Ann().Body().JumpTo({}, 0);
            run.Run(60);
            while (auto request = ann.Take<SC_PartyRequest>()) {
                // A withdrawn invitation comes as the same packet, so without this test one offer
                // could count twice.
                if (request->actionType != ePartyActionType::Cancel) ++count.first;
            }
            for (const FriendInfoPacket& request : demo::Friends(Ann()).List({eFriendReserveType::Accept})) {
                // The request is turned down at once, or it would still be listed and counted
                // again a minute later.
                demo::Friends(Ann()).Reject(request.charName);
                ++count.second;
            }
        }
        return count;
    };
    EXPECT_EQ(countOffers(120), std::pair(0, 0));
    server->world.conditions.makesOffers = true;
    // Offers come at random, so the test accepts a range: from 2 to 19 of each kind in two hours.
    auto areSome = testing::AllOf(testing::Gt(1), testing::Lt(20));
    EXPECT_THAT(countOffers(120), testing::Pair(areSome, areSome));

    // Not as soon as a party is over.
    for (auto& [uId, player] : server->world.players) {
        // Everybody is put off for an hour, so that Brannon alone could make an offer in the
        // minute that is counted.
        player.nextOffer = server->world.now + TimeSpan::FromHours(1);
    }
    BeginParty();
    // His offer falls due while he is in the party. As none follows when the party is over, the
    // time in the party must have put it off.
    brannon.nextOffer = server->world.now;
    run.Run(1);
    LeaveParty();
    EXPECT_EQ(countOffers(1), std::pair(0, 0));
}
