// The stats of the player's own character, from zone to zone.

#include "client/combat/SkillInfoManager.h"
#include "client/combat/StatUtil.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderCharacterStat.h"
#include "client/data/loaders/skill/LoaderSkillBuff.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/platform/options/VantaOptions.h"
#include "client/startup/scenes/LoadingManager.h"
#include "demo/server/Buffs.h"
#include "demo/server/Tables.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {
namespace {

using enum eStatType;

// A row of the skill buffs. While it is on, IncreaseMoveSpeedPer reads -0.3, so a speed of 10
// becomes 7.
constexpr int32_t Burdened = 2;

class OwnStatsTest : public PlayWorld {
protected:
    OwnStatsTest() : PlayWorld("guildless") {}

    static CharacterStatus& Status() { return Hero().CharacterStatus; }
    // One value for each stat in the order of the enum, so two snapshots can be compared with ==.
    // The comparison is exact: a buff that is added and taken off must leave no rounding behind.
    static std::vector<float> Totals() {
        std::vector<float> totals;
        for (eStatType stat : EnumValues<eStatType>()) totals.push_back(Status().GetStatValue(stat));
        return totals;
    }
    // What the table gives for the character's group and level alone. The result of GetStatDic is
    // used unchecked, so the level must have a row.
    static int32_t MaxHPOfLevel() {
        int32_t group = Hero().CharacterData->CharacterStatGroupId;
        return (*DataManager::Get<LoaderCharacterStat>().GetStatDic(group, Hero().Level()))[MaxHP];
    }
};

TEST_F(OwnStatsTest, TheyAreTheSameAfterAJourneyAndALostConnection) {
    EXPECT_GE(Status().MaxHP(), MaxHPOfLevel());
    EXPECT_GT(Status().HP(), 0);
    const std::vector<float> before = Totals();

    GoToTheCave();
    EXPECT_EQ(Totals(), before);

    // The reply brings the whole state anew: health, mana, bag and buffs. The bag is copied from
    // what the client holds, so the buff is the only thing in it meant to change the totals.
    SC_ZonePlayReadyForFastLogin reply{.result = ePacketCommonResult::Success, .curHp = 7, .curMp = 8};
    reply.myInfo.myActorZid = Hero().zId;
    for (const auto& [serial, item] : InventoryManager::Instance().Backpack()) {
        reply.myInfo.inventoryList.push_back(*item);
    }
    reply.buffList = {{.buffId = Burdened}};
    // The second reply meets a buff that is already on. If the two added up, the speed would read
    // -0.6 instead of -0.3.
    for (int i = 0; i < 2; ++i) {
        servers->game.Notify(reply);
        Me().Wait(0.2);
        EXPECT_FLOAT_EQ(Status().GetStatValue(IncreaseMoveSpeedPer), -0.3f);
        EXPECT_EQ(Status().HP(), 7);
    }
    // The snapshot was taken without the buff, so it has to go before the comparison.
    Hero().seControl.Clear();
    EXPECT_EQ(Totals(), before);
}

TEST_F(OwnStatsTest, ANewClassHasItsOwnAtOnce) {
    constexpr int32_t Wizard = 6;
    const demo::Actor& body = ServerPlayer().Body();
    int32_t former = Status().MaxHP();
    ASSERT_EQ(former, body.maxHP);
    // Only the server's record is changed, and the client has to learn of it. body is a reference
    // and shows the new maximum afterwards, while former is a copy of the old one.
    ServerPlayer().Hero().info.charProfile._tableId = Wizard;
    Me().Await("the new class", [] { return Hero().CompareTableId(Wizard); }, 3);
    EXPECT_NE(body.maxHP, former);
    EXPECT_EQ(Status().MaxHP(), body.maxHP);
    EXPECT_EQ(Status().MaxMP(), body.maxMP);
}

TEST_F(OwnStatsTest, ASkillThatStrengthensLeavesNoRest) {
    constexpr int32_t Guard = 1014;
    constexpr int32_t Guarded = 12;
    auto guarded = [] { return Hero().seControl.GetSkillBuff(Guarded); };
    // Taken before the skill is learned, so the last comparison also shows that neither learning
    // nor using it leaves anything in the stats.
    const std::vector<float> before = Totals();
    SkillInfoManager::Instance().AddSkill(Guard, 1);
    Controller().UseActiveSkill(Guard);
    Me().Await("the buff", [&] { return guarded() != nullptr; }, 10);
    EXPECT_NE(Totals(), before);
    Me().Await("its end", [&] { return guarded() == nullptr; }, 20);
    EXPECT_EQ(Totals(), before);
}

TEST_F(OwnStatsTest, FullHealthStaysFullWhenOneBuffReplacesAnother) {
    constexpr int32_t StoneGuardian = 902;
    constexpr int32_t SunHerald = 904;
    demo::Zone& zone = ServerPlayer().CurrentZone();
    demo::Actor& body = ServerPlayer().Body();
    // The buff is given on the server. The client hears of it during the wait.
    auto give = [&](int32_t buffId) {
        demo::GiveBuff(zone, body, *demo::Tables::Get<LoaderSkillBuff>().GetSkillBuff(buffId));
        Me().Wait(0.2);
    };
    int32_t former = body.maxHP;
    give(StoneGuardian);
    // Heals by a whole maximum, so health is full under the first buff before the second replaces
    // it.
    demo::ChangeHealth(zone, body, body.maxHP, 0, body.zId);
    Me().Wait(0.2);
    give(SunHerald);
    // These two hold for the server alone. Only if its health is full at a raised maximum does the
    // client's value below prove anything.
    ASSERT_GT(body.maxHP, former);
    ASSERT_EQ(body.HP, body.maxHP);
    EXPECT_EQ(Status().HP(), body.HP);
}

TEST_F(OwnStatsTest, BuffsSlowDownAndKeepFromWalking) {
    float speed = Hero().Loco.Speed;
    Hero().seControl.AddSkillBuff({.buffId = Burdened});
    EXPECT_FLOAT_EQ(Hero().Loco.Speed, 0.7f * speed);
    Hero().seControl.RemoveSkillBuff({.buffId = Burdened});
    EXPECT_FLOAT_EQ(Hero().Loco.Speed, speed);

    constexpr int32_t Stiffened = 1;
    EXPECT_TRUE(Controller().CanMove());
    Hero().seControl.AddSkillBuff({.buffId = Stiffened});
    EXPECT_FALSE(Controller().CanMove());
    Hero().seControl.RemoveSkillBuff({.buffId = Stiffened});
    Me().Wait(0.1);
    EXPECT_TRUE(Controller().CanMove());
}

TEST_F(OwnStatsTest, TheInterfaceShowsThemInTheirUnits) {
    // Starts from the class's own data, so that the amounts added below are what the texts show.
    Status().Reset(Hero().CharacterData);
    for (auto [stat, value] : {std::pair(AllDamage, 1010), {MeleeDamage, 20}, {WeaponDamage, 15}, {AddDamage, 3}}) {
        Status().StatTotal.AddStatValueTmp(stat, value);
    }
    Status().StatTotal.AddStatValueTmp(IncreaseCastSpeedPer, 1500);
    ASSERT_EQ(Hero().CharacterData->CharacterClass, eCharacterClass::Knight);
    // Weapon damage counts half, rounded down: 15 gives 7, and the sum is 1040.
    EXPECT_EQ(StatUtil::GetAttackDamage(), 1010 + 20 + 7 + 3);
    GamePlayer& player = GamePlayer::Get();
    EXPECT_EQ(player.StatText(AllDamage), "1,010");
    // The raw value is in hundredths of a percent: 1500 is 15 %. Cast speed is shown on top of a
    // full 100 %, the cooldown below without it.
    EXPECT_EQ(player.StatText(IncreaseCastSpeedPer), "115.0%");
    EXPECT_EQ(player.StatText(DecreaseCooltimePer), "0%");

    Status().StatTotal.AddStatValueTmp(MaxHP, 255);
    VantaOptions::control.SetDefault();
    // 204 is 80 % of the 255 added above. The options are static, so their defaults are set first.
    EXPECT_EQ(Controller().GetAutoUseMaxHP(), 204);
}

}
}
