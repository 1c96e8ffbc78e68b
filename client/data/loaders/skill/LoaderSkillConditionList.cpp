/*
 * Resolves condition groups to the buffs that their rows name by type and level. ReadStream groups
 * the rows, and Connect then fills the buff lists and id sets of a group in one go, with the buffs
 * loader as its source.
 */
#include "client/data/loaders/skill/LoaderSkillConditionList.h"

#include "client/data/loaders/skill/LoaderSkillBuff.h"

namespace vanta {

void LoaderSkillConditionList::ReadStream() {
    _rows = GetDataObjects<SkillConditionList>();
    RequireUnique(_rows, &SkillConditionList::SkillConditionID);
    _groups = GroupRows(_rows, &SkillConditionList::SkillConditionGroupID);
}

void LoaderSkillConditionList::Connect() {
    for (const SkillConditionList& row : _rows) {
        if (BuffsOf(row).empty()) {
            Report(row, "SkillConditionList() not found skill - skillbuffType({0}), skillBuffLevel({1})",
                   row.skillbuffType, row.skillBuffLevel);
        } else if (!_buffs.Has(row.SkillConditionGroupID)) {
            // The first row with buffs fills its whole group, and the test above keeps later rows
            // from adding them again. In a group of A without buffs, then B and C, B adds the
            // buffs of B and C, and C is passed over.
            AddBuffsOfGroup(row);
        }
    }
}

void LoaderSkillConditionList::AddBuffsOfGroup(const SkillConditionList& first) {
    int groupId = first.SkillConditionGroupID;
    for (Row<SkillConditionList> row : _groups[groupId]) {
        if (BuffsOf(*row).empty()) {
            Report(*row,
                   "SkillConditionList conditionId:{0}에서 skillbuffType:{1}skillBuffLevel:{2} 에 대한 버프 리스트가 "
                   "존재하지 않습니다",
                   first.SkillConditionID, row->skillbuffType, row->skillBuffLevel);
        }
        for (Row<SkillBuff> buff : BuffsOf(*row)) {
            // Two conditions that name the same buff put it in the list twice, but in the id set
            // once.
            _buffs.GetOrAdd(groupId).push_back(buff);
            _buffIds.GetOrAdd(groupId).insert(buff->Id);
        }
    }
}

const RowList<SkillBuff>& LoaderSkillConditionList::BuffsOf(const SkillConditionList& condition) const {
    return Get<LoaderSkillBuff>().GetSkillBuffList(condition.skillbuffType, condition.skillBuffLevel);
}

}
