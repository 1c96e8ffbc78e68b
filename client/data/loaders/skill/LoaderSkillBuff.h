/*
 * Keeps the buffs under two keys, with one buff set apart for hits; the lookups read what
 * ReadStream and Connect have stored.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Buff.h"

namespace vanta {

class LoaderSkillBuff : public BaseLoader {
public:
    Row<SkillBuff> GetSkillBuff(int id) const { return _byId[id]; }
    // Only one that has a skill condition.
    Row<SkillBuff> GetActiveSkillConditionBuff(int id) const;
    const RowList<SkillBuff>& GetSkillBuffList(eSkillBuffType buffType, int buffLevel) const {
        return _byType[buffType][buffLevel];
    }
    // What any hit does to its target.
    Row<SkillBuff> StiffnessDebuf() const { return _stiffness; }

private:
    void ReadStream() override;
    void Connect() override;
    void Check() const override;

    RowMap<int, SkillBuff> _byId;
    // Type first, then level; one such pair can have several buffs.
    Lookup<eSkillBuffType, RowGroups<int, SkillBuff>> _byType;
    Row<SkillBuff> _stiffness;
};

}
