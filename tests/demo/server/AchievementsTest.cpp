// Achievements: what counts for them, what follows, and what is paid.

#include <gmock/gmock.h>

#include "demo/server/Achievements.h"
#include "demo/server/Characters.h"
#include "demo/server/Drops.h"
#include "demo/server/Goods.h"
#include "demo/server/Health.h"
#include "demo/server/Travel.h"
#include "tests/demo/server/HeroWorld.h"

using namespace vanta;
using testing::ElementsAre;
using Result = ePacketCommonResult;
using State = eAchievementState;

namespace {

constexpr int32_t Level6 = 100003;
constexpr int32_t Level8 = 100004;
constexpr int32_t HundredKills = 200002;
constexpr int32_t ThousandKills = 200003;
constexpr int32_t WolfBane = 200011;
constexpr int32_t Kingslayer = 200013;
constexpr int32_t HoursInTheCave = 200031;
constexpr int32_t Materials = 400002;
constexpr int32_t Equipment = 400003;
constexpr int32_t GoldHoard = 400005;
constexpr int32_t GoldSpent = 400006;
constexpr int32_t Cave = 3;
constexpr int32_t Slime = 1001;
constexpr int32_t Overlord = 1101;

class AchievementsTest : public HeroWorld {
protected:
    AchievementPacket Achievement(int32_t id) {
        for (const AchievementPacket& each : demo::Achievements(Ann()).List()) {
            if (each.achievementId == id) return each;
        }
        // An id that List leaves out yields a default packet, which a caller cannot tell from a
        // listed one with default values.
        return {};
    }
    int32_t CountFor(int32_t id) { return Achievement(id).proceedingCount; }
    void PickUp(int32_t itemId, int64_t count) {
        // Assigning through operator[] replaces whatever an earlier call left under 7001, so one
        // fixed id does for several pickups. The drop lies where Ann stands, so that distance is
        // no reason to refuse it.
        Ann().CurrentZone().drops[7001] = {.itemId = itemId,
                                           .count = count,
                                           .position = Ann().Body().position,
                                           .end = server->world.now + TimeSpan(1e9)};
        EXPECT_EQ(ann.Ask<SC_PickupItem>(CS_PickupItem{7001}).result, Result::Success);
    }
    int64_t Dia() { return Ann().Household().purse.At(eItemType::Dia); }
};

}

TEST_F(AchievementsTest, WhatThePlayerDoesCountsAndLeadsOn) {
    EXPECT_EQ(Achievement(ThousandKills).state, State::None);
    // Takes a notice that may already wait, so that the one read after the kills is about them.
    ann.Take<SC_AchievementNotify>();
    // The hero may begin with kills already counted. With 37 of them this makes 63 more, and the
    // count ends at exactly 100.
    Kill(Ann(), Slime, 100 - CountFor(HundredKills));
    EXPECT_EQ(Achievement(HundredKills).state, State::Completed);
    auto begun = ann.Take<SC_AchievementNotify>();
    ASSERT_TRUE(begun);
    // Completing one achievement begins the next of its line: ThousandKills had state None before,
    // and is now the first in the notice.
    EXPECT_EQ(begun->achievementPacketList.at(0).achievementId, ThousandKills);

    // Read beforehand because these counts need not begin at zero. Equipment is compared with a
    // plain 1 below, so that one must.
    int32_t gold = CountFor(GoldHoard), materials = CountFor(Materials), spent = CountFor(GoldSpent);
    PickUp(1, 30);
    PickUp(501, 4);
    PickUp(201, 1);
    demo::Goods(Ann()).Charge(eItemType::Gold, 100);
    // The purse gained 30 and lost 100, yet the count is 30 higher: spending does not lower what
    // was hoarded, it counts for GoldSpent instead.
    EXPECT_EQ(CountFor(GoldHoard), gold + 30);
    EXPECT_EQ(CountFor(Materials), materials + 4);
    EXPECT_EQ(CountFor(Equipment), 1);
    EXPECT_EQ(CountFor(GoldSpent), spent + 100);

    demo::Goods(Ann()).Give(demo::ExperienceItem, 40'000);
    // The levels are read after the world has run on for a moment, not straight after the gift.
    run.Run(0.2);
    EXPECT_EQ(Achievement(Level6).state, State::Completed);
    EXPECT_EQ(Achievement(Level8).state, State::Completed);
    int32_t hours = CountFor(HoursInTheCave);
    // Longer than a minute, so a minute counted in the wrong zone would show.
    run.Run(61);
    EXPECT_EQ(CountFor(HoursInTheCave), hours) << "it is in the village";
}

TEST_F(AchievementsTest, TimeCountsWhereItIsSpent) {
    run.Run(50);
    // The kept place must be written before the hero leaves, since the next entry reads it to
    // choose the zone.
    demo::KeepPlace(Hero(), demo::FollowLink(server->world, server->world.zones.At(Cave).data.TeleportLinkId));
    ann.Leave(eZoneChangeType::GotoLobby);
    ann.Enter(7);
    ASSERT_EQ(ann.zone.zoneId, Cave);
    int32_t seconds = CountFor(HoursInTheCave);
    // The 50 seconds in the village and these 55 make 105. If the village's share were carried
    // over, a minute would have been counted by now.
    run.Run(55);
    EXPECT_EQ(CountFor(HoursInTheCave), seconds);
    run.Run(10);
    // After 65 seconds in the cave the count rises by 60: time is added by the whole minute, not
    // as it passes.
    EXPECT_EQ(CountFor(HoursInTheCave), seconds + 60);
}

TEST_F(AchievementsTest, AllHearOfAGreatOne) {
    Traveller bob(run, server->Port());
    bob.Enter(8);
    // A common kill first, to show that the notice comes from the Overlord's death and not from
    // kills in general.
    Kill(Ann(), Slime);
    EXPECT_FALSE(bob.Take<SC_AchievementCompleteNotify>());
    Kill(Ann(), Overlord);
    auto news = bob.Take<SC_AchievementCompleteNotify>();
    ASSERT_TRUE(news);
    EXPECT_EQ(news->achievementId, Kingslayer);
    EXPECT_EQ(news->name.Value(), Hero().info.charProfile.name.Value());
}

TEST_F(AchievementsTest, EachRewardIsPaidOnceAndInItsOrder) {
    auto claim = [this](int32_t id) { return ann.Ask<SC_AchievementReward>(CS_AchievementReward{id}); };
    auto claimCount = [this](int32_t id) { return ann.Ask<SC_AchievementCountReward>(CS_AchievementCountReward{id}); };
    // An achievement that has begun but is not completed gets CannotRewardAchievement. One that
    // has not begun is answered like an id that does not exist.
    ExpectRefusal<SC_AchievementReward>(Result::CannotRewardAchievement, CS_AchievementReward{HundredKills});
    ExpectRefusal<SC_AchievementReward>(Result::NotFoundAchievementData, CS_AchievementReward{ThousandKills});
    ExpectRefusal<SC_AchievementReward>(Result::NotFoundAchievementData, CS_AchievementReward{-1});
    // The second count reward cannot be had before the first, which is paid further down once
    // WolfBane has brought a point.
    ExpectRefusal<SC_AchievementCountReward>(Result::CannotRewardAchievement, CS_AchievementCountReward{2});

    int64_t points = ann.info.achievementPoint;
    EXPECT_EQ(ann.info.achievementStepPoint, 0);
    SC_AchievementReward reply = claim(WolfBane);
    EXPECT_EQ(reply.result, Result::Success);
    EXPECT_EQ(reply.achievementPacketData.state, State::RewardAndComplete);
    EXPECT_EQ(reply.achievementPoint, points + 1);
    EXPECT_TRUE(ann.Take<SC_NotifyGoods>());
    ExpectRefusal<SC_AchievementReward>(Result::AlreadyRewardAchievment, CS_AchievementReward{WolfBane});

    // Read after WolfBane's reward, so the growth checked below comes from the count reward alone.
    int64_t dia = Dia();
    EXPECT_EQ(claimCount(1).achievementStepPoint, 1);
    EXPECT_GT(Dia(), dia);
    // The same request that has just succeeded is refused now, so the step cannot be paid twice.
    ExpectRefusal<SC_AchievementCountReward>(Result::CannotRewardAchievement, CS_AchievementCountReward{1});
}

TEST_F(AchievementsTest, SomeBelongToAllCharactersOfTheAccount) {
    demo::CharacterRecord& other = demo::AddCharacter(Ann(), "Sister", eCharacterClass::Wizard);
    demo::Achievements(Ann()).Count({{eSubType::UseCurrencyItem, static_cast<int32_t>(eItemType::Gold)}}, 1'000'000);
    // The sister is not in the world, so her achievements are built from her record and the
    // household she shares with Ann.
    demo::Achievements sisters(Ann().world, Ann().Household(), other);
    // Ann's spending reaches the sister's list through this call.
    sisters.Update();
    std::vector<int32_t> done;
    for (const AchievementPacket& each : sisters.List()) {
        if (each.state == State::Completed) done.push_back(each.achievementId);
    }
    // ElementsAre allows nothing besides GoldSpent: what Ann completed as a character of her own
    // must not show as completed here.
    EXPECT_THAT(done, ElementsAre(GoldSpent));

    int64_t points = demo::Achievements(Ann()).Points();
    EXPECT_EQ(ann.Ask<SC_AchievementReward>(CS_AchievementReward{GoldSpent}).result, Result::Success);
    EXPECT_EQ(demo::Achievements(Ann()).Points(), points) << "each new character would be paid for it again";
}
