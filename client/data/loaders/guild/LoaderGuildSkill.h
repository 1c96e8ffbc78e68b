/*
 * Finds guild skills and their enchant levels. A skill is reached by its own id or by the active
 * skill it gives; a level by its row id, by skill and level number, or as part of its group.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Guild.h"

namespace vanta {

class LoaderGuildSkill : public BaseLoader {
public:
    // The one test that tells passive from active, for loading and checking alike.
    static bool isPassiveSkill(const GuildSkill& skill) { return skill.ActiveSkill == 0; }

    Row<GuildSkill> GetGuildSkill(int id) const { return _skills[id]; }
    const RowMap<int, GuildSkill>& GuildSkillDic() const { return _skills; }
    // The id of the guild skill that gives this skill.
    int GetGuildSkillByActiveSkill(int activeSkillId) const {
        // 0 if no guild skill gives it.
        return CellOf(_byActiveSkill[activeSkillId], &GuildSkill::id);
    }

    // Takes the id of the level row, not of the skill as the overload below does.
    Row<GuildSkillEnchant> GetGuildSkillEnchant(int id) const { return _levelsById[id]; }
    Row<GuildSkillEnchant> GetGuildSkillEnchant(int guildSkillId, int enchantLevel) const {
        return GetGuildSkillEnchant(_skills[guildSkillId], enchantLevel);
    }
    Row<GuildSkillEnchant> GetGuildSkillEnchant(Row<GuildSkill> guildSkill, int enchantLevel) const;
    // By level.
    const RowList<GuildSkillEnchant>& GetGuildSkillEnchantListByGroupId(int groupId) const { return _levels[groupId]; }
    bool IsGuildSkillBuff(int skillBuffId) const { return _levelsByBuff.Has(skillBuffId); }

private:
    void ReadStream() override;
    void Check() const override;

    RowMap<int, GuildSkill> _skills;
    // Without the passive skills.
    RowMap<int, GuildSkill> _byActiveSkill;
    RowMap<int, GuildSkillEnchant> _levelsById;
    // Holds one level for each buff, so it can tell that a buff is used but not by which levels.
    RowMap<int, GuildSkillEnchant> _levelsByBuff;
    RowGroups<int, GuildSkillEnchant> _levels;
};

}
