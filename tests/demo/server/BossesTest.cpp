// Hidden bosses and subjugations: when they come, the ways there, the fights and the way back.

#include <gmock/gmock.h>

#include "client/protocol/HiddenBoss.h"
#include "client/protocol/Punitive.h"
#include "client/protocol/Tutorial.h"
#include "demo/server/Achievements.h"
#include "tests/demo/server/HeroWorld.h"

using namespace vanta;
using Result = ePacketCommonResult;
using Status = eHiddenBossStatusType;

namespace {

constexpr int32_t Village = 1;
constexpr int32_t PaleThrone = 51;
constexpr int32_t EmberSiege = 52;
constexpr int32_t Warden = 1102;
constexpr int32_t King = 1103;
constexpr int32_t Slime = 1001;
constexpr int32_t Overlord = 1101;
constexpr int32_t Rune = 421;
// Of the tutorial, in the village.
constexpr int32_t LastStep = 10330;
constexpr CS_HiddenBossZoneEnter ToThrone;
constexpr CS_PunitiveZoneEnter ToSiege{1};

// Bob's level is too low for such fights.
class BossesTest : public HeroWorld {
protected:
    BossesTest() {
        bob.Enter(8);
        ProfilePacket& profile = PlayerOf(8).Hero().info.charProfile;
        profile.level = profile.maxLevel = 2;
        // Gives the server a moment to run with the lowered level before a test begins.
        run.Run(0.1);
    }

    demo::World& World() { return server->world; }
    // In the zone that Ann is in.
    demo::Actor& Boss(int32_t bodyId) {
        auto& actors = Ann().CurrentZone().actors;
        // The result is used without a check, so the body must be in Ann's zone when this is
        // called.
        return std::ranges::find(actors, bodyId, [](auto& entry) { return entry.second.body->Id; })->second;
    }
    void KillBoss(int32_t bodyId) {
        // Ends the fight at once, with Ann named as the one who did it.
        demo::Die(Ann().CurrentZone(), Boss(bodyId), Ann().place.zId);
        run.Run(0.1);
    }
    // As an achievement counts materials.
    int32_t CountedFinds() {
        constexpr int32_t FiftyMaterials = 400002;
        std::vector<AchievementPacket> achievements = demo::Achievements(Ann()).List();
        return std::ranges::find(achievements, FiftyMaterials, &AchievementPacket::achievementId)->proceedingCount;
    }
    void ExpectTold(Traveller& traveller, Status status, bool isEnterable) {
        // Takes one notice for each call, so a test can follow several of them in order and then
        // ask whether another is left.
        std::optional<SC_HiddenBossInfo> info = traveller.Take<SC_HiddenBossInfo>();
        ASSERT_TRUE(info);
        EXPECT_EQ(info->type, status);
        EXPECT_EQ(info->enterable, isEnterable);
    }

    Traveller bob{run, server->Port()};
};

TEST_F(BossesTest, AHiddenBossIsFoughtInAZoneOfItsOwn) {
    EXPECT_EQ(ann.Ask<SC_HiddenBossInfo>(CS_HiddenBossInfo()).type, Status::None);
    ExpectRefusal<SC_HiddenBossZoneEnter>(Result::HiddenBoss_NotSpawned, ToThrone);
    World().hiddenBoss.Summon();
    run.Run(0.1);
    ExpectTold(ann, Status::Spawned, true);
    // The notice is made for each player: Bob hears of the same boss, but as one he cannot go to,
    // and his request is refused for the same reason.
    ExpectTold(bob, Status::Spawned, false);
    EXPECT_EQ(bob.Ask<SC_HiddenBossZoneEnter>(ToThrone).result, Result::NotEnoughZoneEnterLevel);

    EXPECT_EQ(ann.Ask<SC_HiddenBossZoneEnter>(ToThrone).result, Result::Success);
    // The reply alone moves nobody. The client has to follow the order to change zones before it
    // is there.
    EXPECT_EQ(ann.FollowOrder().zoneId, PaleThrone);
    EXPECT_NEAR(ann.Ask<SC_HiddenBossInfo>(CS_HiddenBossInfo()).remainExpireTime, 600, 5);
    // Both are read before the kill, since neither has to begin at zero.
    int64_t runes = CountOf(Rune);
    int32_t finds = CountedFinds();
    KillBoss(Warden);
    ExpectTold(ann, Status::Dead, false);
    ExpectTold(bob, Status::Dead, false);
    EXPECT_GT(CountOf(Rune), runes);
    EXPECT_GT(CountedFinds(), finds) << "its client counts them by itself";
    // Its client shows the victory, and then a minute until the return.
    run.Run(65);
    // After 65 seconds nothing has happened, and after 71 the order has come, so the return lies
    // in between. Earlier, it would cut off the minute that the client is still showing.
    EXPECT_FALSE(ann.Take<SC_ZoneForceChange>());
    run.Run(6);
    EXPECT_EQ(ann.FollowOrder().zoneId, Village);
    EXPECT_EQ(ann.Ask<SC_HiddenBossInfo>(CS_HiddenBossInfo()).type, Status::None);
}

TEST_F(BossesTest, NobodyIsCalledAwayFromTheTutorial) {
    // Puts Ann into the tutorial at its last step, so that one request is enough to end it later.
    Ann().Hero().tutorial.emplace().tutorialId = LastStep;
    World().hiddenBoss.Summon();
    World().subjugation.Announce(20);
    run.Run(0.1);
    // She does hear of the hidden boss, as one she cannot go to, while the subjugation is not
    // announced to her at all.
    ExpectTold(ann, Status::Spawned, false);
    EXPECT_FALSE(ann.Take<SC_PunitiveNotify>());

    // Sets the step as done, so that the request below can finish the tutorial; the notice held
    // back until then must follow.
    Ann().Hero().tutorial->state = eTutorialState::RewardAndComplete;
    ann.Ask<SC_TutorialAction>(CS_TutorialAction{eTutorialActionType::ReqRewardAndComplete, LastStep});
    EXPECT_TRUE(ann.Take<SC_PunitiveNotify>()) << "once it is over";
}

TEST_F(BossesTest, WhoeverBecomesAbleToGoToAHiddenBossIsTold) {
    Ann().Hero().tutorial.emplace().tutorialId = LastStep;
    World().hiddenBoss.Summon();
    run.Run(0.1);
    ExpectTold(ann, Status::Spawned, false);
    ExpectTold(bob, Status::Spawned, false);
    run.Run(1);
    // Nothing has changed for her, so there must be no second notice.
    EXPECT_FALSE(ann.Take<SC_HiddenBossInfo>());
    // What stood in the way is taken from each of them: the tutorial from Ann, the low level from
    // Bob.
    Ann().Hero().tutorial.reset();
    PlayerOf(8).Hero().info.charProfile.level = 50;
    run.Run(1);
    for (Traveller* traveller : {&ann, &bob}) {
        ExpectTold(*traveller, Status::Spawned, true);
        EXPECT_FALSE(traveller->Take<SC_HiddenBossInfo>()) << "twice";
    }
}

TEST_F(BossesTest, AHiddenBossThatNobodyKillsLeaves) {
    World().hiddenBoss.Summon(30);
    ann.Ask<SC_HiddenBossZoneEnter>(ToThrone);
    EXPECT_EQ(ann.FollowOrder().zoneId, PaleThrone);
    ExpectTold(ann, Status::Spawned, true);
    run.Run(30);
    // Summoned for 30 seconds. When they are over the boss counts as Expired and not as Dead, and
    // nobody can enter any more.
    ExpectTold(ann, Status::Expired, false);
    // It has won, and strikes nobody any more.
    Ann().Body().JumpTo(Boss(Warden).position, 0);
    Ann().Body().HP = Ann().Body().maxHP;
    run.Run(10);
    EXPECT_EQ(Ann().Body().HP, Ann().Body().maxHP);
    run.Step(60);
    run.Run(0.1);
    EXPECT_EQ(ann.FollowOrder().zoneId, Village);
}

TEST_F(BossesTest, EnoughKillsBringAHiddenBoss) {
    // As many kills as it takes later on, but without holdsEvents they bring nothing.
    Kill(Ann(), Slime, 20);
    EXPECT_FALSE(ann.Take<SC_HiddenBossInfo>()) << "though nothing is to come by itself";
    World().conditions.holdsEvents = true;
    Kill(Ann(), Slime, 19);
    // The twentieth kill since events were allowed, yet no boss comes: the Overlord does not count
    // here, and the next slime does. The 20 slimes from before were not kept either, or one of the
    // 19 would have been enough.
    Kill(Ann(), Overlord);
    EXPECT_FALSE(ann.Take<SC_HiddenBossInfo>());
    Kill(Ann(), Slime);
    ExpectTold(ann, Status::Spawned, true);
}

TEST_F(BossesTest, EventsComeAgainAndAgain) {
    // A whole hour without events, to show that they do not come by themselves unless holdsEvents
    // is set.
    run.Step(3600);
    run.Step();
    EXPECT_FALSE(ann.Take<SC_HiddenBossInfo>());
    World().conditions.holdsEvents = true;
    int bosses = 0;
    int subjugations = 0;
    for (int minute = 0; minute < 30; ++minute) {
        run.Step(60);
        run.Step();
        while (auto info = ann.Take<SC_HiddenBossInfo>()) bosses += info->type == Status::Spawned;
        // A loop, since more than one notice may have come within a round.
        while (auto notice = ann.Take<SC_PunitiveNotify>()) {
            ++subjugations;
            // Players are told more than three minutes ahead, which leaves them time to get there.
            EXPECT_GT((notice->startTime - World().now).TotalMinutes(), 3);
        }
    }
    EXPECT_EQ(bosses, 2);
    EXPECT_EQ(subjugations, 2);
}

TEST_F(BossesTest, VolunteersWaitForTheFightAndAreSentBackTogether) {
    EXPECT_EQ(ann.Ask<SC_PunitiveZoneEnter>(ToSiege).result, Result::CanNotPlayPunitiveTime);
    World().subjugation.Announce(20);
    run.Run(0.1);
    EXPECT_EQ(ann.Take<SC_PunitiveNotify>()->startTime, bob.Take<SC_PunitiveNotify>()->startTime);
    // 1 is the fight that was announced; any other number is answered as if there were none.
    EXPECT_EQ(ann.Ask<SC_PunitiveZoneEnter>(CS_PunitiveZoneEnter{2}).result, Result::CanNotPlayPunitiveTime);
    EXPECT_EQ(bob.Ask<SC_PunitiveZoneEnter>(ToSiege).result, Result::NotEnoughZoneEnterLevel);
    EXPECT_EQ(ann.Ask<SC_PunitiveZoneEnter>(ToSiege).triggerId, 1);
    EXPECT_EQ(ann.FollowOrder().zoneId, EmberSiege);

    // Not even beside them do the enemies strike.
    Ann().Body().JumpTo({122, 132}, 0);
    // The fight begins 20 seconds after it was announced. Halfway there the enemies must still
    // stand idle, though Ann is beside them.
    run.Run(10);
    EXPECT_EQ(Ann().Body().HP, Ann().Body().maxHP);
    EXPECT_FALSE(ann.Take<SC_PunitiveStartNotify>());
    run.Run(10);
    // Measured in minutes: the fight lasts five, give or take twelve seconds.
    EXPECT_NEAR((ann.Take<SC_PunitiveStartNotify>()->endTime - World().now).TotalMinutes(), 5, 0.2);
    run.Run(5);
    EXPECT_LT(Ann().Body().HP, Ann().Body().maxHP);
    KillBoss(King);
    EXPECT_TRUE(ann.Take<SC_PunitiveResultNotify>()->isSuccess);
    run.Run(14);
    // The end comes about 15 seconds after the victory: not after 14, but after 16.
    EXPECT_FALSE(ann.Take<SC_PunitiveEndNotify>());
    run.Run(2);
    EXPECT_TRUE(ann.Take<SC_PunitiveEndNotify>());
    EXPECT_EQ(ann.FollowOrder().zoneId, Village);
    // Bob was told of the subjugation but never entered its zone, so its start is not news for
    // him.
    EXPECT_THAT(bob.Waiting(), testing::Not(testing::Contains(ePacketId::SC_PunitiveStartNotify)));
}

TEST_F(BossesTest, WhoeverLosesItsConnectionIsToldAnew) {
    // A minute until the start and then ten seconds of fight, so that each resume below falls into
    // another phase.
    World().subjugation.Announce(60, 10);
    ann.Ask<SC_PunitiveZoneEnter>(ToSiege);
    EXPECT_EQ(ann.FollowOrder().zoneId, EmberSiege);
    auto resume = [&] {
        Traveller again(run, server->Port());
        EXPECT_EQ(again.Resume(ann), Result::Success);
        EXPECT_FALSE(again.Take<SC_HiddenBossInfo>()) << "it asks";
        // The request comes before the look at what is waiting, as a client would send it on its
        // return.
        again.Ask<SC_HiddenBossInfo>(CS_HiddenBossInfo());
        return again.Waiting();
    };
    // Before the start, the client gets the announcement again and the answer to its entry, as it
    // has lost both.
    EXPECT_THAT(resume(), testing::IsSupersetOf({ePacketId::SC_PunitiveNotify, ePacketId::SC_PunitiveZoneEnter}));
    run.Run(60);
    EXPECT_THAT(resume(), testing::Contains(ePacketId::SC_PunitiveStartNotify));
    run.Run(10);
    Traveller last(run, server->Port());
    last.Resume(ann);
    last.Ask<SC_HiddenBossInfo>(CS_HiddenBossInfo());
    // Nobody has killed the King within the ten seconds, so the fight is lost.
    EXPECT_FALSE(last.Take<SC_PunitiveResultNotify>()->isSuccess);
    // Whoever signs in anew has left the fight.
    Traveller anew(run, server->Port());
    // Resume keeps the place in the fight, while a new entry does not: the hero is back in the
    // village.
    anew.Enter(7);
    EXPECT_EQ(anew.zone.zoneId, Village);
}

}
