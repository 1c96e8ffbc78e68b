/*
 * Teaches guilds their skills and raises them, at the cost of the acting member's own items. Both
 * operations run in the same order: find the member's guild, check its list and the tables, take
 * the payment, change the record, and tell the members who are online. A refusal is thrown and
 * ends the request, so one that comes from these checks or from the payment leaves the guild's
 * skills as they were.
 */
#include "demo/server/GuildSkills.h"

#include "client/data/VantaConst.h"
#include "client/data/loaders/guild/LoaderGuildSkill.h"
#include "client/protocol/Guild.h"
#include "demo/server/Goods.h"
#include "demo/server/Guilds.h"
#include "demo/server/Requests.h"
#include "demo/server/Tables.h"
#include "engine/base/Lists.h"

namespace vanta::demo {
namespace {

void PayWith(Player& player, int32_t itemId, int32_t count) {
    if (!Goods(player).TakeAny(itemId, count)) throw Refusal(Result::NotEnoughItemCount);
}

}

// Learning and raising both build the entry here, so the buff that a guild holds comes from the
// table row of its very level.
GuildSkillPacket GuildSkillAt(int32_t guildSkillId, int32_t level) {
    Row<GuildSkillEnchant> row = Tables::Get<LoaderGuildSkill>().GetGuildSkillEnchant(guildSkillId, level);
    if (!row) throw Refusal(Result::NoGuildSkillEnchantData);
    return {guildSkillId, row->SkillBuff, level};
}

void LearnGuildSkill(Player& player, int32_t guildSkillId) {
    const Guilds& guilds = player.world.guilds;
    GuildRecord& guild = guilds.Expect(player);
    Row<GuildSkill> row = Tables::Get<LoaderGuildSkill>().GetGuildSkill(guildSkillId);
    // A skill that is not passive gets the same refusal as an unknown id.
    if (!row || !LoaderGuildSkill::isPassiveSkill(*row)) throw Refusal(Result::NoGuildSkillData);
    bool isKnown = FindBy(guild.skills, guildSkillId, &GuildSkillPacket::guildSkillId) != nullptr;
    if (isKnown) throw Refusal(Result::AlreadyLearnGuildSkill);
    // Built before the payment, because it throws if the tables lack level 1. Otherwise the member
    // would pay for a skill that cannot be added.
    GuildSkillPacket skill = GuildSkillAt(guildSkillId, 1);
    PayWith(player, row->GetConditionId, row->GetConditionCount);
    guild.skills.push_back(skill);

    int64_t charId = player.place.charId;
    guilds.Send(
        guild, SC_GuildAction{Result::Success,
                              eGuildActionType::AddGuildSkill,
                              {{eGuildParamType::RequestInfo, charId}, {eGuildParamType::GuildSkillId, guildSkillId}}});
    guilds.Send(guild, SC_AddGuildSkill{guildSkillId, charId});
}

// With `world.dice.Preset({0})` it succeeds, and with {0.9999} it fails unless it is certain.
void RaiseGuildSkill(Player& player, int32_t guildSkillId, int32_t level) {
    const Guilds& guilds = player.world.guilds;
    GuildRecord& guild = guilds.Expect(player);
    auto* skill = FindBy(guild.skills, guildSkillId, &GuildSkillPacket::guildSkillId);
    if (!skill) throw Refusal(Result::NoGuildSkillEntity);
    // The stored level decides, not the wish: a skill at level 3 is looked up at 4, and a missing
    // row for 4 means that it is at its top.
    int32_t next = skill->enchantLevel + 1;
    Row<GuildSkillEnchant> row = Tables::Get<LoaderGuildSkill>().GetGuildSkillEnchant(guildSkillId, next);
    if (!row) throw Refusal(Result::NoMoreEnchantGuildSKill);
    // Another member was faster, and this one has agreed to another price.
    if (level != next) throw Refusal(Result::NoGuildSkillEnchantData);
    PayWith(player, row->EnchantItemId, row->EnchantItemCount);

    // The items are gone by now, whichever way the roll goes. The comparison is strict, so with an
    // EnchantProp of 0 even a roll of 0 fails.
    bool isSuccess = player.world.dice.Below(VantaConst::MAX_RANDOM_BASE_RATE) < row->EnchantProp;
    int64_t charId = player.place.charId;
    SC_GuildAction outcome{Result::Success,
                           eGuildActionType::EnchantGuildSkill,
                           {{eGuildParamType::RequestInfo, charId},
                            {eGuildParamType::GuildSkillId, guildSkillId},
                            {eGuildParamType::GuildSkillEnchantLevel, next},
                            {eGuildParamType::GuildSkillSuccess, 0, isSuccess ? "True" : "False"}}};
    // A failure concerns only the member who has paid, so the others are not told. Its result is
    // still Success, and the last parameter carries the outcome.
    if (!isSuccess) return player.Send(outcome);
    *skill = GuildSkillAt(guildSkillId, next);
    guilds.Send(guild, outcome);
    guilds.Send(guild, SC_EnchantGuildSkill{guildSkillId, next, charId});
}

}
