/*
 * Loads guild skills and their enchant levels, and ties them together by the enchant group id that
 * a skill carries. ReadStream builds the indexes and orders each group by level. Check then holds
 * every skill to the column rules of its kind.
 */
#include "client/data/loaders/guild/LoaderGuildSkill.h"

#include <algorithm>

namespace vanta {

Row<GuildSkillEnchant> LoaderGuildSkill::GetGuildSkillEnchant(Row<GuildSkill> guildSkill, int enchantLevel) const {
    // Lets the overload by skill id pass on a failed lookup untested.
    if (!guildSkill) return {};
    return FindRow(_levels[guildSkill->GuildSkillEnchantGroupId], &GuildSkillEnchant::EnchantLevel, enchantLevel);
}

void LoaderGuildSkill::ReadStream() {
    for (const GuildSkill& skill : GetDataObjects<GuildSkill>()) {
        AddUnique(_skills, skill.id, skill);
        // Passive skills all have 0 in ActiveSkill and would collide under that key.
        if (!isPassiveSkill(skill)) AddUnique(_byActiveSkill, skill.ActiveSkill, skill);
    }
    Sheet<GuildSkillEnchant> levels = GetDataObjects<GuildSkillEnchant>();
    _levelsById = KeyRows(levels, &GuildSkillEnchant::id);
    // Levels may share a buff, so the first one with it is enough.
    _levelsByBuff = FirstRows(levels, &GuildSkillEnchant::SkillBuff);
    _levels = GroupRows(levels, &GuildSkillEnchant::GuildSkillEnchantGroupId);
    // Table order need not follow the levels. Rows of equal level keep theirs.
    for (auto& [groupId, group] : _levels) std::ranges::stable_sort(group, {}, &GuildSkillEnchant::EnchantLevel);
}

// A passive skill has levels and a price; an active one has neither.
void LoaderGuildSkill::Check() const {
    for (const auto& [id, skill] : _skills) {
        bool isPassive = isPassiveSkill(*skill);
        for (auto [column, value] : {std::pair{"GuildSkillEnchantGroupId", skill->GuildSkillEnchantGroupId},
                                     {"GetConditionId", skill->GetConditionId},
                                     {"GetConditionCount", skill->GetConditionCount}}) {
            // A passive skill needs a value other than 0 in each column, an active one needs 0. An
            // active skill with GetConditionCount 3 gives true == false and is reported.
            if ((value != 0) == isPassive) continue;
            Report(*skill, "InvalidGuildSkill({0}Skill). GuildSkillId:{1}, {2}:{3}", isPassive ? "Passive" : "Active",
                   id, column, value);
            // One report for a skill is enough; its further columns are not tested.
            break;
        }
    }
}

}
