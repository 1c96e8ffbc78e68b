#pragma once

#include <set>

#include "client/data/BaseLoader.h"
#include "client/data/records/Buff.h"

namespace vanta {

class LoaderSkillConditionList : public BaseLoader {
public:
    const RowList<SkillConditionList>& GetSkillConditionList(int conditionGroupId) const {
        return _groups[conditionGroupId];
    }
    // Those that the conditions of the group name.
    const RowList<SkillBuff>& GetSkillBuffList(int conditionGroupId) const { return _buffs[conditionGroupId]; }
    const std::set<int>& GetBuffIdSet(int conditionGroupId) const { return _buffIds[conditionGroupId]; }

private:
    void ReadStream() override;
    void Connect() override;
    // `first` is the first condition of its group that names any buff.
    void AddBuffsOfGroup(const SkillConditionList& first);
    const RowList<SkillBuff>& BuffsOf(const SkillConditionList& condition) const;

    Sheet<SkillConditionList> _rows;
    RowGroups<int, SkillConditionList> _groups;
    RowGroups<int, SkillBuff> _buffs;
    Lookup<int, std::set<int>> _buffIds;
};

}
