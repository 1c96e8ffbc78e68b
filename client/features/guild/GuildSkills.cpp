/*
 * Works out levels, stats and prices of guild skills by joining the static tables with _learned,
 * the only state here. A skill and a level lead to a level row, that row to a buff, and the buff
 * to a stat group whose values are summed. A missing row gives 0 or nothing along this way instead
 * of an error, so callers need not check whether a level exists. Changes of level go through
 * SetLevel, which keeps the level and its buff in step.
 */
#include "client/features/guild/GuildSkills.h"

#include <algorithm>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/GuildParams.h"
#include "client/data/loaders/character/LoaderStatGroupData.h"
#include "client/data/loaders/guild/LoaderGuildSkill.h"
#include "client/data/loaders/skill/LoaderSkillBuff.h"
#include "engine/base/Lists.h"
#include "engine/base/Parse.h"

namespace vanta {
namespace {

Row<GuildSkillEnchant> LevelRowOf(const GuildSkill& skill, int level) {
    return DataManager::Get<LoaderGuildSkill>().GetGuildSkillEnchant(&skill, level);
}

// 0 without such a level.
int StatGroupOf(const GuildSkill& skill, int level) {
    // If the level has no row, CellOf yields 0 at each stage, and the result is group 0.
    return CellOf(GuildSkills::BuffOf(LevelRowOf(skill, level)), &SkillBuff::StatGroupId);
}

int StatPointsOf(const GuildSkill& skill, int level) {
    // Only the group of this one level is read; those of lower levels are not added to it.
    return DataManager::Get<LoaderStatGroupData>().GetTotalStatValue(StatGroupOf(skill, level));
}

template <class Value>
int SumOver(const GuildSkills::Rows& skills, Value value) {
    int sum = 0;
    // Each row is dereferenced unchecked, so the list must not hold null rows.
    for (Row<GuildSkill> skill : skills) sum += value(*skill);
    return sum;
}

}

GuildSkills::Rows GuildSkills::OfKind(eSkillTabType kind) {
    Rows found;
    for (const auto& [id, skill] : DataManager::Get<LoaderGuildSkill>().GuildSkillDic()) {
        if (skill->UICategoryMenuConfigId == static_cast<int>(kind)) found.push_back(skill);
    }
    return found;
}

int GuildSkills::MaxLevelOf(const GuildSkill& skill) {
    const RowList<GuildSkillEnchant>& levels =
        DataManager::Get<LoaderGuildSkill>().GetGuildSkillEnchantListByGroupId(skill.GuildSkillEnchantGroupId);
    // The last row counts as the highest, so the group's rows have to be in ascending order of
    // level: 1, 2, 3 gives 3.
    return levels.empty() ? 0 : levels.back()->EnchantLevel;
}

Row<SkillBuff> GuildSkills::BuffOf(Row<GuildSkillEnchant> level) {
    return DataManager::Get<LoaderSkillBuff>().GetSkillBuff(CellOf(level, &GuildSkillEnchant::SkillBuff));
}

std::string GuildSkills::NameOf(Row<GuildSkillEnchant> level) {
    Row<SkillBuff> buff = BuffOf(level);
    return buff ? Localization::Get(buff->skillBuffName.Value()) : std::string();
}

bool GuildSkills::HasRaised(const SC_GuildAction& action) {
    if (action.type == eGuildActionType::AddGuildSkill) return true;
    // An enchant action can be carried out and still fail, so its success parameter decides. If
    // that is missing or unreadable, it counts as a failure.
    return action.type == eGuildActionType::EnchantGuildSkill &&
           Parse<bool>(GuildParams::TextOf(action.paramList, eGuildParamType::GuildSkillSuccess)).value_or(false);
}

int GuildSkills::LevelOf(int guildSkillId) const {
    auto* found = FindBy(_learned, guildSkillId, &GuildSkillPacket::guildSkillId);
    return found ? found->enchantLevel : 0;
}

std::optional<GuildSkills::Step> GuildSkills::NextStep(const GuildSkill& skill) const {
    int level = LevelOf(skill.id);
    Row<GuildSkillEnchant> next = LevelRowOf(skill, level + 1);
    if (!next) return std::nullopt;
    // Learning is priced in the skill's own row, raising in the row of the level to be reached.
    // From level 3 the item comes from the row of level 4; if 4 is the highest, there is no row 5
    // and the result is empty.
    if (level == 0) return Step{next, skill.GetConditionId, skill.GetConditionCount};
    return Step{next, next->EnchantItemId, next->EnchantItemCount};
}

void GuildSkills::Learn(int guildSkillId) {
    if (LevelOf(guildSkillId) > 0) return;
    GuildSkillPacket learned{.guildSkillId = guildSkillId};
    SetLevel(learned, 1);
    // The new record starts at level 0, and SetLevel leaves it there if the table has no first
    // level. Such a skill is not added, so _learned gets no entry without a level from here.
    if (learned.enchantLevel > 0) _learned.push_back(learned);
}

void GuildSkills::Raise(int guildSkillId, int level) {
    // The level is the new one, not a number of steps to add.
    if (auto* found = FindBy(_learned, guildSkillId, &GuildSkillPacket::guildSkillId)) SetLevel(*found, level);
}

void GuildSkills::SetLevel(GuildSkillPacket& skill, int level) {
    Row<GuildSkillEnchant> row = DataManager::Get<LoaderGuildSkill>().GetGuildSkillEnchant(skill.guildSkillId, level);
    if (!row) return;
    skill.enchantLevel = level;
    // Each level has its own buff, so skillId must change together with the level.
    skill.skillId = row->SkillBuff;
}

int GuildSkills::GetPassiveSkillCurrentLevel(const Rows& skills) const {
    // A level that the tables lack counts for nothing.
    return SumOver(skills, [this](const GuildSkill& skill) {
        return CellOf(LevelRowOf(skill, LevelOf(skill.id)), &GuildSkillEnchant::EnchantLevel);
    });
}

int GuildSkills::GetPassiveSkillTotalLevel(const Rows& skills) {
    return SumOver(skills, MaxLevelOf);
}

int GuildSkills::GetPassiveSkillCurrentStatPoint(const Rows& skills) const {
    return SumOver(skills, [this](const GuildSkill& skill) { return StatPointsOf(skill, LevelOf(skill.id)); });
}

int GuildSkills::GetPassiveSkillTotalStatPoint(const Rows& skills) {
    return SumOver(skills, [](const GuildSkill& skill) { return StatPointsOf(skill, MaxLevelOf(skill)); });
}

float GuildSkills::GetProgress(const Rows& skills) const {
    int total = GetPassiveSkillTotalLevel(skills);
    // Levels 3 and 1 out of 5 and 5 give 4 / 10 = 0.4. An empty list has a total of 0 and must not
    // reach the division.
    return total == 0 ? 0 : std::min(1.0f, static_cast<float>(GetPassiveSkillCurrentLevel(skills)) / total);
}

StatOptions GuildSkills::GetPassiveStats(const Rows& skills) const {
    const auto& groups = DataManager::Get<LoaderStatGroupData>();
    StatOptions stats;
    StatOptions current;
    for (Row<GuildSkill> skill : skills) {
        // The highest levels decide which stats are listed, the present levels only what they are
        // worth.
        groups.AddStats(stats, StatGroupOf(*skill, MaxLevelOf(*skill)));
        groups.AddStats(current, StatGroupOf(*skill, LevelOf(skill->id)));
    }
    for (StatOption& stat : stats) {
        auto* given = FindBy(current, stat.Data, &StatOption::Data);
        // The value at the highest level is overwritten. A stat worth 100 there and 30 now shows
        // 30; one that nothing gives yet shows 0 but stays in the list.
        stat.Value = given ? given->Value : 0;
    }
    return stats;
}

}
