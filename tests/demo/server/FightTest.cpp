// Fights between players and monsters, as the clients are told of them.

#include <algorithm>
#include <deque>
#include <optional>
#include <vector>

#include <gmock/gmock.h>

#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/protocol/FieldObject.h"
#include "client/protocol/Teleport.h"
#include "demo/server/Goods.h"
#include "demo/server/Health.h"
#include "demo/server/Skills.h"
#include "demo/server/Stats.h"
#include "demo/server/Tables.h"
#include "tests/demo/server/ServerWorld.h"
#include "tests/demo/server/Traveller.h"

using namespace vanta;
using Result = ePacketCommonResult;
using enum eBattleActionType;

namespace {

constexpr int32_t Village = 1;
constexpr int32_t Slime = 1001;
constexpr int32_t Wolf = 1002;
constexpr int32_t Overlord = 1101;
// Skills of a knight.
constexpr int32_t Slash = 1003;
constexpr int32_t ShieldBash = 1011;
constexpr int32_t Charge = 1013;
constexpr int32_t Guard = 1014;
constexpr int32_t Scatter = 4012;
constexpr int32_t Lullaby = 5014;

constexpr int32_t GuardBuff = 12;
constexpr int32_t Potion = 401;

// Where nobody else is.
constexpr Vector2 Arena{-52, -42};

// Tests act in two ways: through ann, whose requests the server may refuse, or directly on the
// actors and the zone, which no rule hinders. Either way nothing happens until run lets time pass;
// after that the outcome is read from the actors or from the packets that ann has received.
class FightTest : public ServerWorld {
protected:
    FightTest() {
        ann.Enter(7);
        // Its guild would make it stronger.
        server->world.guilds.Of(Ann().Hero())->skills.clear();
        Hero().JumpTo(Arena, 0);
        run.Run(0.3);
        // Reads away the blows told so far, so that the first Blows() of a test holds only what
        // the test itself caused.
        ann.Blows();
    }

    // Looked up anew at each call, as are the hero and the zone, so that these still fit after the
    // server has been replaced or ann has left and come back.
    demo::Player& Ann() { return PlayerOf(7); }
    demo::Actor& Hero() { return Ann().Body(); }
    demo::Zone& Place() { return server->world.zones.At(Village); }
    // Gives nullptr once the monster has been removed. A dead one can still be found for a moment,
    // so tests keep the zId and ask again instead of holding on to a pointer.
    demo::Actor* Find(int32_t zId) {
        auto found = Place().actors.find(zId);
        return found == Place().actors.end() ? nullptr : &found->second;
    }
    // The hero has all skills of this class, and every hit strikes and brings its debuff.
    void Become(int32_t classId) {
        // The order matters: the skills are taken from the new body, and MP is filled only after
        // UpdateStats, so that it matches the maxMP of the new class.
        Hero().body = demo::Tables::Get<LoaderCharacterBase>().GetCharacterBaseData(classId);
        Hero().skills = demo::SkillsOf(*Hero().body, 5);
        Hero().UpdateStats();
        Hero().MP = Hero().maxMP;
        server->world.random.Preset(std::deque<double>(400, 0.3));
    }
    // A monster in front of the hero.
    int32_t Meet(int32_t bodyId, Vector2 offset = {0, 1.5f}) {
        demo::Actor monster({._tableId = bodyId, .name = "Foe", .level = 1});
        // The monster is turned by 180 and by default stands 1.5 above the hero on the y axis. It
        // is moved into the zone, so its id has to come from what Add returns.
        int32_t zId = Place().Add(std::move(monster), Hero().position + offset, 180).zId;
        // This time counts: a monster may already have begun to move when its id is returned.
        run.Run(0.2);
        return zId;
    }

    // The next one of this type, unless the time is up first.
    std::optional<BattleActionResultPacket> Await(eBattleActionType type, double seconds = 10) {
        // Blows of other types that come before the wanted one are dropped for good, while those
        // behind it stay in _told for the next call. So a test must await things in the order in
        // which they happen: after Await(Damage), the Attack that led to it is gone.
        for (double passed = 0; passed < seconds; passed += 0.1) {
            std::ranges::move(ann.Blows(), std::back_inserter(_told));
            while (!_told.empty()) {
                BattleActionResultPacket blow = std::move(_told.front());
                _told.pop_front();
                if (blow.actionType == type) return blow;
            }
            run.Run(0.1);
        }
        return std::nullopt;
    }
    // Strikes until the foe is dead, and returns how many blows that took.
    int Fight(int32_t zId) {
        int blows = 0;
        // The foe is looked up at each check because it disappears some time after its death. The
        // limit of 1000 blows ends a fight that neither side can win, and a hero who is dead from
        // the start gives 0.
        while (Find(zId) && !Find(zId)->IsDead() && !Hero().IsDead() && blows < 1000) {
            // A blow is sent only when no skill is running, since the server would refuse it
            // otherwise. In the other rounds just 0.05 seconds pass.
            if (!Hero().skill) {
                // Moves the hero to the foe before each blow, so that range never decides. The
                // position is read again afterwards, so the packet names the place where the
                // server has the hero, too.
                Hero().Shift(Find(zId)->position + Vector2{0, -1.5f});
                Vector2 place = Hero().position;
                ann.Send(CS_BattleEvent{Slash, {ToVector3(place), 0}, zId});
                ++blows;
            }
            run.Run(0.05);
        }
        return blows;
    }

    Traveller ann{run, server->Port()};

private:
    // Blows already fetched from ann but not yet looked at by Await. A direct call of ann.Blows()
    // does not see them.
    std::deque<BattleActionResultPacket> _told;
};

}

TEST_F(FightTest, ABlowFallsAtItsFrameAndAMonsterDies) {
    int32_t slime = Meet(Slime);
    ann.Use(Slash, slime);
    auto start = ann.Blows();
    ASSERT_EQ(start.size(), 1u);
    EXPECT_EQ(start[0].actionType, Attack);
    EXPECT_EQ(start[0].skillGroupId, Slash);
    EXPECT_EQ(start[0].senderZid, Hero().zId);
    EXPECT_EQ(start[0].receiverZid, slime);

    int blows = 0;
    for (bool isDead = false; !isDead; ++blows) {
        // Allows eight blows at most, so a slime that never dies fails the test instead of keeping
        // it in the loop.
        ASSERT_LT(blows, 8);
        // Each round takes 1.1 seconds: the blow has fallen after the first 0.5, and after another
        // 0.6 the skill is over and the next one can be used.
        run.Run(0.5);
        auto hits = ann.Blows();
        ASSERT_FALSE(hits.empty());
        EXPECT_EQ(hits[0].actionType, Damage);
        EXPECT_EQ(hits[0].fEventIndex, 0);
        isDead = hits[0].IsFlag(eBattleDamageActionFlag::Dead);
        EXPECT_EQ(isDead, Find(slime)->IsDead());
        run.Run(0.6);
        if (!isDead) ann.Use(Slash, slime);
        // Takes away the Attack that announces the next blow. Otherwise it would be hits[0] in the
        // next round, where Damage is expected.
        ann.Blows();
    }
    // The dead slime had to be there still for the check of IsDead in the loop. Only now must it
    // be gone.
    run.Run(1);
    EXPECT_EQ(Find(slime), nullptr);
}

TEST_F(FightTest, ASkillIsRefusedWhileOneRunsOrCoolsDown) {
    int32_t overlord = Meet(Overlord);
    // A refusal reaches ann as an exception from Blows, with the name of the result as its text.
    // FindEnum turns that name back into the value, so refusals and successes can be compared
    // alike.
    auto refusal = [&](int32_t skillId, int32_t targetZid) {
        ann.Use(skillId, targetZid);
        try {
            ann.Blows();
            return Result::Success;
        } catch (const std::runtime_error& failure) {
            return *FindEnum<Result>(failure.what());
        }
    };
    EXPECT_EQ(refusal(2011, overlord), Result::FailedSkillUseByUnknownSkillId);
    EXPECT_EQ(refusal(Slash, 12345), Result::InVaildTarget);
    EXPECT_EQ(refusal(Slash, Hero().zId), Result::InVaildTarget);
    // This one has to succeed, because the next cases build on it: Slash is refused while Guard
    // runs, and two seconds later Guard has ended but is still cooling down.
    EXPECT_EQ(refusal(Guard, Hero().zId), Result::Success);
    EXPECT_EQ(refusal(Slash, overlord), Result::FailedSkillUseByBehaviorState);
    run.Run(2);
    ann.Blows();
    EXPECT_EQ(refusal(Guard, Hero().zId), Result::FailedSkillUseByCooltime);
    Hero().MP = 0;
    EXPECT_EQ(refusal(ShieldBash, overlord), Result::FailedSkillUseByMp);
    // Twenty away is too far for Slash. This comes last, as the cases before need the overlord
    // within reach.
    Find(overlord)->Shift(Hero().position + Vector2{0, 20});
    EXPECT_EQ(refusal(Slash, overlord), Result::FailedSkillUseBySkillRange);
}

TEST_F(FightTest, ABuffChangesStatsUntilItsRemovalIsTold) {
    int32_t before = demo::Stats(Hero())[eStatType::PhysicalDefense];
    ann.Use(Guard, Hero().zId);
    auto start = Await(Attack);
    ASSERT_TRUE(start);
    const BuffPacket& added = start->buffDic.At(Hero().zId).at(0);
    EXPECT_EQ(added.state, eSEPackageState::Add);
    EXPECT_EQ(added.buffId, GuardBuff);
    EXPECT_GT(demo::Stats(Hero())[eStatType::PhysicalDefense], before);

    // The end of a buff is told in a packet of type BuffOnly, without any blow. The buff may
    // outlast the usual ten seconds of Await, hence the longer limit.
    auto end = Await(BuffOnly, 15);
    ASSERT_TRUE(end);
    EXPECT_EQ(end->buffDic.At(Hero().zId).at(0).state, eSEPackageState::Remove);
    EXPECT_EQ(demo::Stats(Hero())[eStatType::PhysicalDefense], before);
}

TEST_F(FightTest, PoisonHurtsAgainAndAgainAndMayKill) {
    constexpr int32_t PoisonSet = 7;
    int32_t slime = Meet(Slime);
    // The slime is the one who poisons and the hero the one who suffers. ApplyBuffs is called
    // directly, so no skill has to hit first.
    auto poison = [&] {
        BattleActionResultPacket result;
        demo::ApplyBuffs(Place(), PoisonSet, *Find(slime), &Hero(), result);
    };
    int32_t before = Hero().HP;
    poison();
    auto pain = Await(DotDamage);
    ASSERT_TRUE(pain);
    EXPECT_EQ(pain->hpValue, before - 6);
    // The client takes its own health from this one.
    auto health = Await(Heal, 1);
    EXPECT_EQ(health ? health->hpValue : 0, before - 6);

    // One tick takes 6, as seen above, so 3 are not enough for the next one. The deadly tick is
    // awaited as Damage with the flag Dead, not as DotDamage.
    Hero().HP = 3;
    auto death = Await(Damage);
    ASSERT_TRUE(death);
    EXPECT_TRUE(death->IsFlag(eBattleDamageActionFlag::Dead));
    EXPECT_TRUE(Hero().buffs.empty());
}

TEST_F(FightTest, AChargeCarriesTheHeroToItsTarget) {
    int32_t slime = Meet(Slime, {0, 7});
    ann.Use(Charge, slime);
    auto dash = Await(Move);
    ASSERT_TRUE(dash);
    // The hero starts 7 away and must end within 1.5 of the slime, by the position that the client
    // is told.
    EXPECT_LT((dash->curPos.GetPosition2D() - Find(slime)->position).Length(), 1.5f);
    EXPECT_TRUE(Await(Damage));
}

TEST_F(FightTest, AnArcherWhoLeapsBackStillHits) {
    int32_t slime = Meet(Slime, {0, 4.5f});
    Become(4);
    ann.Use(Scatter, slime);
    auto hit = Await(Damage);
    ASSERT_TRUE(hit);
    // A miss is told as Damage as well, only with this flag, so the arrival of the packet alone
    // proves nothing.
    EXPECT_FALSE(hit->IsFlag(eBattleDamageActionFlag::Miss));
    EXPECT_LT(Find(slime)->HP, Find(slime)->maxHP);
}

TEST_F(FightTest, ALullabyHurtsNobody) {
    int32_t slime = Meet(Slime, {0, 4});
    Become(5);
    ann.Use(Lullaby, slime);
    // The packet of type Damage comes even though the skill takes no health. The slime must still
    // be at full health and asleep afterwards.
    ASSERT_TRUE(Await(Damage));
    EXPECT_EQ(Find(slime)->HP, Find(slime)->maxHP);
    EXPECT_TRUE(demo::HasBuff(*Find(slime), eSkillBuffType::SleepDeBuff));
}

TEST_F(FightTest, WhoeverIsChallengedComesNear) {
    constexpr int32_t ChallengeSet = 3;
    int32_t slime = Meet(Slime, {0, 5});
    // A single draw of 0.3, with which the debuff takes hold.
    server->world.random.Preset({0.3});
    BattleActionResultPacket result;
    demo::ApplyBuffs(Place(), ChallengeSet, Hero(), Find(slime), result);
    ASSERT_TRUE(demo::HasBuff(*Find(slime), eSkillBuffType::ProvokeDeBuff));
    // The hero does not strike in this test, so the Attack has to be the slime's. It starts 5 away
    // and has three seconds to come near and strike.
    auto blow = Await(Attack, 3);
    ASSERT_TRUE(blow);
    EXPECT_EQ(blow->senderZid, slime);
}

TEST_F(FightTest, AWolfHuntsAndGivesUp) {
    int32_t wolf = Meet(Wolf, {0, 7});
    Vector2 home = Find(wolf)->position;
    auto bite = Await(Damage);
    ASSERT_TRUE(bite);
    EXPECT_EQ(bite->senderZid, wolf);
    EXPECT_EQ(bite->receiverZid, Hero().zId);
    // hpValue is the health that is left after the hit, not the amount taken.
    EXPECT_EQ(bite->hpValue, Hero().HP);

    Find(wolf)->HP = 5;
    // Giving up has two stages. First the wolf has no prey any more but still has its hunt, and
    // its health stays low; later the hunt itself is gone, and the wolf stands near its old place
    // with full health.
    Hero().JumpTo(Arena + Vector2{0, -60}, 0);
    ASSERT_TRUE(run.RunUntil([&] { return Find(wolf)->hunt->preyZid == 0; }));
    EXPECT_LT(Find(wolf)->HP, Find(wolf)->maxHP) << "whoever drives it away goes on with the same fight";
    ASSERT_TRUE(run.RunUntil([&] { return !Find(wolf)->hunt; }));
    run.Run(0.2);
    EXPECT_FALSE(Find(wolf)->isWalking);
    EXPECT_EQ(Find(wolf)->HP, Find(wolf)->maxHP);
    EXPECT_LT((Find(wolf)->position - home).Length(), 1);
}

TEST_F(FightTest, EveryMonsterCanStrike) {
    for (const CharacterBase& body : demo::Tables::Get<LoaderCharacterBase>().GetCharacterBaseDataList()) {
        if (body.CharacterBaseType != eCharacterBaseType::Monster) continue;
        EXPECT_FALSE(demo::SkillsOf(body, 1).empty()) << body.Id;
    }
}

TEST_F(FightTest, OnlyAHeavyHitStiffensAPlayer) {
    server->world.random.Preset(std::deque<double>(400, 0.3));
    Meet(Wolf);
    // The same bite is measured against two amounts of health. It is a small part of 10,000 but a
    // large one of 20, and only the second may stiffen the hero.
    for (int32_t health : {10'000, 20}) {
        Hero().HP = Hero().maxHP = health;
        auto bite = Await(Damage);
        ASSERT_TRUE(bite);
        ASSERT_LT(bite->hpValue, health);
        EXPECT_EQ(bite->stiffenTime > 0, health == 20);
    }
}

// It would be seen to stop.
TEST_F(FightTest, AHitDoesNotStiffenAMonsterThatWalks) {
    constexpr int32_t Archer = 4;
    constexpr int32_t Shot = 4003;
    Become(Archer);
    int32_t slime = Meet(Slime, {0, 9});
    // Enough health to survive both shots, since a dead slime could not be met walking.
    Find(slime)->HP = Find(slime)->maxHP = 1000;
    for (bool walks : {false, true}) {
        // The second shot has to wait for two things at once: the first skill must be over, and
        // the slime must be walking.
        ASSERT_TRUE(run.RunUntil([&] { return !Hero().skill && Find(slime)->isWalking == walks; }));
        ann.Use(Shot, slime);
        auto hit = Await(Damage);
        ASSERT_TRUE(hit);
        EXPECT_EQ(hit->stiffenTime > 0, !walks);
    }
}

TEST_F(FightTest, StepsFromBeforeAPushDoNotCount) {
    Vector2 before = Hero().position;
    Meet(Overlord, {0, 3});
    // The condition also heals the hero at every check, so that the overlord's hits cannot kill
    // before one of them pushes.
    ASSERT_TRUE(run.RunUntil([&] {
        Hero().HP = Hero().maxHP;
        return Hero().position != before;
    }));
    Vector2 pushed = Hero().position;
    // Claims to stand at the given place and to walk 1 to the right. The server must ignore this
    // when the place is the one from before the push, and accept it a little later from where the
    // hero really is.
    auto step = [&](Vector2 from) {
        ann.Send(CS_UserMove{{{.destPos = {ToVector3(from + Vector2{1, 0}), 0},
                               .curPos = {ToVector3(from), 0},
                               .state = eMoveType::Move}}});
        run.Run(0.1);
    };
    step(before);
    EXPECT_EQ(Hero().position, pushed);
    run.Run(0.4);
    step(pushed);
    EXPECT_GT(Hero().position.x, pushed.x);
}

TEST_F(FightTest, APackSurroundsItsPrey) {
    std::vector<int32_t> pack;
    // All five are put on the same spot, so they have to spread out by themselves. Each Meet takes
    // 0.2 seconds, which gives the first wolf a lead of 0.8 over the last.
    for (int i = 0; i < 5; ++i) pack.push_back(Meet(Wolf, {0, 6}));
    // Six seconds in steps of 0.1, with the hero healed at each step, as the pack would lose its
    // prey otherwise.
    for (int i = 0; i < 60; ++i) {
        Hero().HP = Hero().maxHP;
        run.Run(0.1);
    }
    for (int32_t one : pack) {
        for (int32_t other : pack) {
            if (one != other) EXPECT_GT((Find(one)->position - Find(other)->position).Length(), 0.7f);
        }
    }
}

TEST_F(FightTest, TheDeadReturnToLifeWhereTravellersArrive) {
    int32_t wolf = Meet(Wolf);
    Hero().HP = 1;
    std::optional<SC_DeadInfo> news;
    // The packet is kept in news by the condition itself, because Take removes it from what ann
    // has waiting.
    EXPECT_TRUE(run.RunUntil([&] { return (news = ann.Take<SC_DeadInfo>()).has_value(); }));
    EXPECT_EQ(news->attackerName, "Foe");
    EXPECT_LE(news->dropExp, 0);
    EXPECT_TRUE(Hero().IsDead());
    // The wolf does not turn away in the middle of its bite.
    ASSERT_TRUE(run.RunUntil([&] { return Find(wolf)->isWalking; }));
    EXPECT_FALSE(Find(wolf)->skill);

    Vector2 place = Hero().position;
    // A blow normally carries the position of whoever strikes. From the dead it must not be taken
    // over, so the hero stays in place although the packet says 2 to the right.
    ann.Send(CS_BattleEvent{Slash, {ToVector3(place + Vector2{2, 0}), 0}, wolf});
    run.Run(0.1);
    EXPECT_EQ(Hero().position, place);

    SC_Resurrection back = ann.Ask<SC_Resurrection>(CS_Resurrection());
    EXPECT_EQ(back.result, Result::Success);
    EXPECT_EQ(back.character.HP, Hero().maxHP);
    EXPECT_EQ(back.character.battleState, eBattleState::Normal);
    EXPECT_LT((back.character.position.GetPosition2D() - Vector2{-1, -8}).Length(), 2.1f);
    // The first request has already brought the hero back, so a second one is refused.
    EXPECT_EQ(ann.Ask<SC_Resurrection>(CS_Resurrection()).result, Result::NotDeadState);
}

TEST_F(FightTest, WhoeverDiesOnTheWayToAnotherZoneArrivesThere) {
    constexpr int32_t Cave = 3;
    constexpr int64_t ToTheCave = 4;
    ann.Ask<SC_TeleportFollow>(CS_Teleport{.type = eTeleportType::Fixed, .targetValue = ToTheCave});
    // Kills the hero after the teleport has been granted but before ann has arrived. No attacker
    // is named.
    demo::ChangeHealth(Place(), Hero(), -1000, 0, 0);
    ASSERT_TRUE(Hero().IsDead());
    EXPECT_EQ(Ann().Hero().info.lastZoneId, Cave);
}

TEST_F(FightTest, KillsGiveExperienceAndLeaveItems) {
    // These draws decide the drops as well as the blows, so the slime is sure to leave the potion
    // that is picked up below.
    server->world.random.Preset(std::deque<double>(400, 0.1));
    int32_t slime = Meet(Slime);
    Fight(slime);
    std::optional<SC_NotifyGoods> gain = ann.Take<SC_NotifyGoods>();
    ASSERT_TRUE(gain);
    EXPECT_EQ(gain->addExp, 10);
    EXPECT_FALSE(gain->isLevelUp);

    run.Run(0.2);
    std::optional<SC_SyncFieldObject> drops = ann.Take<SC_SyncFieldObject>();
    ASSERT_TRUE(drops);
    FieldObjectPacket drop = drops->fieldObjectList.at(0);
    EXPECT_EQ(drop.itemId, Potion);
    EXPECT_EQ(drop.objectState, eFieldObjectState::Appear);
    // Searches the bag at each call, so it gives the count of the moment. The hero must own
    // potions from the start, because the result of the search is used unchecked.
    auto potions = [&] { return std::ranges::find(Ann().Hero().items, Potion, &ItemPacket::itemId)->count; };
    int64_t before = potions();
    EXPECT_EQ(ann.Ask<SC_PickupItem>(CS_PickupItem{drop.zId}).result, Result::Success);
    EXPECT_EQ(potions(), before + 1);
    // The drop went with the first pickup, so the same zId is unknown now.
    EXPECT_EQ(ann.Ask<SC_PickupItem>(CS_PickupItem{drop.zId}).result, Result::UnknownFieldObject);
    run.Run(0.2);
    drops = ann.Take<SC_SyncFieldObject>();
    ASSERT_TRUE(drops);
    EXPECT_EQ(drops->fieldObjectList.at(0).objectState, eFieldObjectState::Disappear);
}

TEST_F(FightTest, TheOverlordLeavesMore) {
    int32_t overlord = Meet(Overlord);
    // Names the hero as the one who kills, which is what earns the experience. 500 raised by 2.5 %
    // are 512.5, so the total of 2513 fits 2000 held before and a gain rounded up to 513.
    demo::ChangeHealth(Place(), *Find(overlord), -5000, 0, Hero().zId);
    EXPECT_GE(Place().drops.size(), 4u);
    // One of its collections adds 2.5 % to the 500.
    EXPECT_EQ(demo::Goods(Ann()).Amount(eItemType::Exp), 2513);
}

TEST_F(FightTest, WhatAMonsterLeavesBesideAStreamCanBeReached) {
    Hero().JumpTo({-18, 97}, 0);
    Kill(Ann(), Overlord, 5);
    EXPECT_GT(Place().drops.size(), 10u);
    // Each drop must be reachable on foot from where the hero stands; lying close by is not
    // enough.
    for (const auto& [id, drop] : Place().drops) EXPECT_TRUE(Place().HasWay(Hero().position, drop.position)) << id;
}

TEST_F(FightTest, ALevelBringsFullHealthAndIsTold) {
    Hero().HP = 10;
    demo::Goods(Ann()).Give(demo::ExperienceItem, 8000);
    auto growth = Await(LevelUp, 1);
    ASSERT_TRUE(growth);
    EXPECT_EQ(growth->level, 6);
    EXPECT_EQ(growth->hpValue, Hero().maxHP);
}

TEST_F(FightTest, EverySkillOfSeveralLevelsIsTold) {
    Hero().profile.level = 1;
    // Level and skills are both set back, so that the hero has to learn everything above level 1
    // again in one go.
    Hero().skills = demo::SkillsOf(*Hero().body, 1);
    run.Run(0.3);
    std::vector<int32_t> learned;
    // Reads until nothing is left, so it does not matter over how many packets the skills are
    // spread.
    while (auto event = ann.Take<SC_BattleEvent>()) {
        for (const auto& [zId, skillId] : event->skillLearnedInfoDic) learned.push_back(skillId);
    }
    EXPECT_THAT(learned, testing::ElementsAre(1012, Charge, Guard));
}

TEST_F(FightTest, WhoeverLeavesInAFightLeavesNothingBehind) {
    int32_t wolf = Meet(Wolf);
    ann.Use(ShieldBash, wolf);
    // Short enough that the bash is still under way when ann leaves.
    run.Run(0.1);
    ann.Leave(eZoneChangeType::GotoLobby);
    Traveller bob(run, server->Port());
    bob.Enter(8);
    run.Run(5);
    ASSERT_TRUE(Find(wolf));
    EXPECT_FALSE(Find(wolf)->hunt);
    ann.Arrive();
    EXPECT_EQ(Hero().HP, Hero().maxHP);
    EXPECT_FALSE(Hero().skill);
}

TEST_F(FightTest, WhoeverWalksAwayFromTheOverlordsSlamIsNotHit) {
    int32_t overlord = Meet(Overlord, {0, 3});
    constexpr int32_t Slam = 110102;
    // Waits until the overlord is in the middle of this very skill, and heals the hero meanwhile
    // so that its other blows do not kill.
    auto awaitSlam = [&] {
        return run.RunUntil([&] {
            Hero().HP = Hero().maxHP;
            return Find(overlord)->skill && Find(overlord)->skill->skill->SkillId == Slam;
        });
    };
    // Waits until all events of the running skill have happened, or the skill is gone, and then
    // compares the health with that at the call.
    auto isHit = [&] {
        int32_t before = Hero().HP;
        run.RunUntil([&] { return !Find(overlord)->skill || Find(overlord)->skill->events.empty(); });
        return Hero().HP < before;
    };
    ASSERT_TRUE(awaitSlam());
    EXPECT_TRUE(isHit());
    ASSERT_TRUE(awaitSlam());
    // The step away comes after the slam has begun, so what counts is where the hero stands when
    // it falls.
    Hero().Shift(Find(overlord)->position + Vector2{0, -8});
    EXPECT_FALSE(isHit());
}

TEST_F(FightTest, AStunnedFoeDoesNothing) {
    int32_t wolf = Meet(Wolf);
    server->world.random.Preset(std::deque<double>(30, 0.3));
    ann.Use(ShieldBash, wolf);
    auto bash = Await(Damage);
    ASSERT_TRUE(bash);
    // It is thrown back, too.
    EXPECT_GT((bash->targetPos.GetPosition2D() - Hero().position).Length(), 3);
    EXPECT_TRUE(demo::HasBuff(*Find(wolf), eSkillBuffType::StunDeBuff));
    Vector2 place = Find(wolf)->position;
    run.Run(0.8);
    // Nor does it go home yet.
    demo::ChangeHealth(Place(), Hero(), -1000, 0, wolf);
    // Together with the 0.8 above, 1.5 seconds have passed in which the wolf must not move,
    // although its prey has died meanwhile. Two seconds later the stun is over and it walks again.
    run.Run(0.7);
    EXPECT_EQ(Find(wolf)->position, place);
    run.Run(2);
    EXPECT_FALSE(demo::HasBuff(*Find(wolf), eSkillBuffType::StunDeBuff));
    EXPECT_NE(Find(wolf)->position, place);
}

TEST_F(FightTest, ASteppedFightRepeatsExactly) {
    auto course = [&] {
        // A new server for each course, so both start from the same state. ann was connected to
        // the old one, so a new visitor enters as the same player, and Hero() finds this one.
        server.emplace();
        Traveller visitor(run, server->Port());
        visitor.Enter(7);
        Hero().JumpTo(Arena, 0);
        for (int i = 0; i < 3; ++i) Meet(Wolf, {static_cast<float>(i), 4});
        run.Run(10);
        std::vector<std::pair<int32_t, int32_t>> blows;
        for (const BattleActionResultPacket& blow : visitor.Blows()) blows.emplace_back(blow.flag, blow.hpValue);
        return blows;
    };
    auto first = course();
    // Without this, two empty lists would count as a repetition.
    EXPECT_GT(first.size(), 10u);
    EXPECT_EQ(course(), first);
}

TEST_F(FightTest, OthersSeeAFight) {
    Traveller bob(run, server->Port());
    bob.Enter(8);
    PlayerOf(8).Body().JumpTo(Arena + Vector2{5, 0}, 0);
    run.Run(0.3);
    bob.NewsOf("");
    // A kill would be told in the same news.
    ann.Use(Slash, Meet(Overlord));
    run.Run(1);
    EXPECT_THAT(bob.NewsOf("Vet"), testing::Contains("BattleState Veteran1"));
    std::vector<eBattleActionType> seen;
    for (const BattleActionResultPacket& blow : bob.Blows()) seen.push_back(blow.actionType);
    // Other types may be among them, since the overlord can strike back.
    EXPECT_THAT(seen, testing::IsSupersetOf({Attack, Damage}));
}

TEST_F(FightTest, ACancelledBlowDoesNotFall) {
    int32_t slime = Meet(Slime);
    ann.Use(Slash, slime);
    SC_BattleCancel cancelled =
        ann.Ask<SC_BattleCancel>(CS_BattleCancel{.skillId = Slash, .cancelType = eBattleCancelType::AndMove});
    EXPECT_EQ(cancelled.result, Result::Success);
    EXPECT_EQ(cancelled.zId, Hero().zId);
    // A Slash falls within half a second, so after two seconds a blow that was still to come would
    // have shown.
    run.Run(2);
    EXPECT_EQ(Find(slime)->HP, Find(slime)->maxHP);
}

TEST_F(FightTest, WhoeverDiedWhileTheConnectionWasLostIsToldSo) {
    // Losing the connection does not take the hero out of the zone, so the wolf can still bite.
    ann.Disconnect();
    Traveller watcher(run, server->Port());
    watcher.Enter(8);
    Meet(Wolf);
    Hero().HP = 1;
    ASSERT_TRUE(run.RunUntil([&] { return Hero().IsDead(); }));
    Traveller again(run, server->Port());
    // A new connection takes over ann's session. It has to be told of a health of 0 and of the
    // death, as ann could not hear of either.
    EXPECT_EQ(again.Resume(ann), Result::Success);
    EXPECT_EQ(again.Take<SC_ZonePlayReadyForFastLogin>()->curHp, 0);
    EXPECT_TRUE(again.Take<SC_DeadInfo>());
    EXPECT_EQ(again.Ask<SC_Resurrection>(CS_Resurrection()).result, Result::Success);
}

// What a player of the sample can take on.
TEST_F(FightTest, TheVeteranBeatsThreeWolvesButNotEight) {
    double slimes = 0;
    double wolves = 0;
    constexpr int Rounds = 20;
    // The dice are not preset here, so single fights differ and only averages are checked. For 20
    // slimes, 2 to 3 blows each mean 40 to 60 in all.
    for (int i = 0; i < Rounds; ++i) {
        slimes += Fight(Meet(Slime));
        wolves += Fight(Meet(Wolf));
        Hero().HP = Hero().maxHP;
    }
    EXPECT_THAT(slimes / Rounds, testing::AllOf(testing::Ge(2), testing::Le(3)));
    EXPECT_THAT(wolves / Rounds, testing::AllOf(testing::Ge(4), testing::Le(5)));

    auto survives = [&](int count) {
        Hero().HP = Hero().maxHP;
        std::vector<int32_t> pack;
        // The wolves stand side by side from x = -2 on: three reach to 0, eight to 5. All of them
        // are there before the first is fought.
        for (int i = 0; i < count; ++i) pack.push_back(Meet(Wolf, {static_cast<float>(i) - 2, 2}));
        for (int32_t wolf : pack) Fight(wolf);
        return !Hero().IsDead();
    };
    // The smaller pack comes first, because the larger one leaves the hero dead and nothing here
    // brings the hero back to life.
    EXPECT_TRUE(survives(3));
    EXPECT_FALSE(survives(8));
}
