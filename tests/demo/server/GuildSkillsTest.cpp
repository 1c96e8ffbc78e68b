// The skills that a guild learns.

#include <gmock/gmock.h>

#include "client/data/GuildParams.h"
#include "client/protocol/Guild.h"
#include "client/protocol/GuildSkill.h"
#include "demo/server/GuildSkills.h"
#include "tests/demo/server/GuildWorld.h"

using namespace vanta;
using Result = ePacketCommonResult;
using testing::ElementsAre;

namespace {

// The tests let members learn and raise skills for their guild and check who is told, who pays and
// what it does to the members' health. Requests are lists of typed parameters, built by Learn and
// Enchant, and Levels reads the result as the client sees it. Effects on a character show only
// after the server has run on for a moment.
constexpr int32_t Seal = 525;
constexpr int32_t Hearts = 8;
constexpr int32_t HealthPerLevel = 20;

class GuildSkillsTest : public GuildWorld {
protected:
    static CS_GuildAction Learn(int32_t skillId) {
        return {eGuildActionType::AddGuildSkill,
                {{eGuildParamType::RequestInfo, 1}, {eGuildParamType::GuildSkillId, skillId}}};
    }
    // The level is the one wanted, not the one held: going from 2 to 3 asks for 3.
    static CS_GuildAction Enchant(int32_t skillId, int32_t level) {
        return {eGuildActionType::EnchantGuildSkill,
                {{eGuildParamType::RequestInfo, 1},
                 {eGuildParamType::GuildSkillId, skillId},
                 {eGuildParamType::GuildSkillEnchantLevel, level}}};
    }
    std::vector<int32_t> Levels(Traveller& traveller) {
        std::vector<int32_t> levels;
        for (const GuildSkillPacket& skill : traveller.Ask<SC_GuildSkillInfo>(CS_GuildSkillInfo()).guildSkillList) {
            levels.push_back(skill.enchantLevel);
        }
        return levels;
    }
};

TEST_F(GuildSkillsTest, AMemberLearnsASkillForAll) {
    int64_t seals = CountOf(Seal);
    int32_t health = Ann().Body().maxHP;
    auto reply = bob.Ask<SC_GuildAction>(Learn(Hearts));
    EXPECT_EQ(reply.result, Result::Success);
    EXPECT_EQ(reply.paramList.at(0).value, Bob().place.charId);
    // The other member receives the answer to bob's request as well, besides the notice of the new
    // skill.
    EXPECT_EQ(ann.Take<SC_GuildAction>().value().type, eGuildActionType::AddGuildSkill);
    EXPECT_EQ(ann.Take<SC_AddGuildSkill>().value().requestCharId, Bob().place.charId);
    EXPECT_TRUE(bob.Take<SC_AddGuildSkill>());
    EXPECT_THAT(Levels(ann), ElementsAre(1));
    // The 5 seals are taken from bob, who asked, though the skill serves the whole guild.
    EXPECT_EQ(CountOf(Bob().Hero().items, Seal), seals - 5);
    run.Run(0.2);
    EXPECT_EQ(Ann().Body().maxHP, health + HealthPerLevel);

    // The bonus hangs on membership: without the guild, the 20 points of health and the list of
    // skills are gone.
    Hero().guild = {};
    run.Run(0.2);
    EXPECT_EQ(Ann().Body().maxHP, health);
    EXPECT_THAT(Levels(ann), ElementsAre());
}

TEST_F(GuildSkillsTest, WhoeverIsLoadingItsZoneLearnsOfItsNewBuff) {
    // Bob has been let into the zone but has not yet reported that he is ready, and the skill is
    // learned in just that gap.
    Bob().place.isLeaving = true;
    bob.Leave(eZoneChangeType::ZoneMove);
    EXPECT_EQ(bob.Ask<SC_ZoneEnter>(CS_ZoneEnter{.charName = Bob().Hero().info.charProfile.name}).result,
              Result::Success);
    // From now on it is told only what changes. Ann's presence keeps the zone going.
    bob.Spawn();
    ann.Ask<SC_GuildAction>(Learn(Hearts));
    run.Run(0.2);
    // Throws away what came before he was ready, so that only later news is counted.
    bob.Blows();
    bob.Ask<SC_ZonePlayReady>(CS_ZonePlayReady());
    run.Run(0.2);
    int32_t buffId = Guild().skills.at(0).skillId;
    int count = 0;
    for (const BattleActionResultPacket& news : bob.Blows()) {
        const std::vector<BuffPacket>* buffs = news.buffDic.Find(Bob().place.zId);
        // Not all news concerns bob, so the lookup may find nothing. A count of 0 would mean that
        // he never learned of the buff, and 2 that he was told twice.
        if (buffs) count += static_cast<int>(std::ranges::count(*buffs, buffId, &BuffPacket::buffId));
    }
    EXPECT_EQ(count, 1);
}

TEST_F(GuildSkillsTest, ASkillMayFailToRise) {
    Guild().skills = {demo::GuildSkillAt(Hearts, 2)};
    int64_t seals = CountOf(Seal);
    // Fixes the next two rolls. The high one makes the first attempt fail, and 0 lets the second
    // succeed.
    server->world.dice.Preset({0.9999, 0});
    auto reply = ann.Ask<SC_GuildAction>(Enchant(Hearts, 3));
    // The request itself succeeds even if the skill does not rise; the outcome is in a parameter.
    // Other members hear nothing of a failure.
    EXPECT_EQ(reply.result, Result::Success);
    EXPECT_EQ(GuildParams::TextOf(reply.paramList, eGuildParamType::GuildSkillSuccess), "False");
    EXPECT_FALSE(bob.Take<SC_GuildAction>());
    EXPECT_THAT(Levels(ann), ElementsAre(2));

    reply = ann.Ask<SC_GuildAction>(Enchant(Hearts, 3));
    EXPECT_EQ(GuildParams::TextOf(reply.paramList, eGuildParamType::GuildSkillSuccess), "True");
    EXPECT_EQ(bob.Take<SC_EnchantGuildSkill>().value().enchantLevel, 3);
    EXPECT_THAT(Levels(bob), ElementsAre(3));
    // An attempt costs 9 seals whether it succeeds or not, so the two cost 18.
    EXPECT_EQ(CountOf(Seal), seals - 2 * 9);
}

TEST_F(GuildSkillsTest, RefusalsCostNothing) {
    auto refuse = [&](Result result, const CS_GuildAction& request) { ExpectRefusal<SC_GuildAction>(result, request); };
    refuse(Result::NoGuildSkillData, Learn(99));
    refuse(Result::NoGuildSkillData, {eGuildActionType::AddGuildSkill});
    refuse(Result::NoGuildSkillEntity, Enchant(Hearts, 2));
    Guild().skills = {demo::GuildSkillAt(Hearts, 9)};
    refuse(Result::AlreadyLearnGuildSkill, Learn(Hearts));
    // Another member has raised it meanwhile.
    refuse(Result::NoGuildSkillEnchantData, Enchant(Hearts, 9));
    // Level 10 is the highest.
    Guild().skills = {demo::GuildSkillAt(Hearts, 10)};
    refuse(Result::NoMoreEnchantGuildSKill, Enchant(Hearts, 11));
    std::erase_if(Items(), [](const ItemPacket& item) { return item.itemId == Seal; });
    // Another skill than Hearts, which is known already and would be refused for that reason.
    refuse(Result::NotEnoughItemCount, Learn(1));
    // The seals are still missing, but having no guild is the reason given first.
    Hero().guild = {};
    refuse(Result::NotGuildJoined, Learn(1));
}

}
