/*
 * Indexes the skills by id and by reuse group, and answers which skills belong to a class, which
 * it may learn and how often an item skill activates. ReadStream needs only the skill sheet, while
 * Connect takes from the class loader the classes that come before each class. Until Connect has
 * run, IsEnableLearningSkill accepts only 0 or the class itself. Check looks for faults in the
 * finished rows.
 */
#include "client/data/loaders/skill/LoaderSkillBaseData.h"

#include "client/data/VantaCommon.h"
#include "client/data/loaders/character/LoaderClassData.h"
#include "client/data/loaders/skill/LoaderSkillEnchantRate.h"
#include "client/data/loaders/skill/LoaderSkillbuffset.h"
#include "engine/base/Lists.h"

namespace vanta {

RowList<SkillBaseData> LoaderSkillBaseData::GetSkillBaseDataList(eCharacterClass type,
                                                                 eSkillCharacterType cType) const {
    // No index by class is kept, so each call filters the whole sheet.
    return _rows.Where(
        [&](const SkillBaseData& row) { return row.BaseClassType == type && row.SkillCharacterType == cType; });
}

bool LoaderSkillBaseData::IsEnableLearningSkill(int learningRequireClassId, int myClassId) const {
    // A required class of 0 is open to everyone. A class may also learn what its former classes
    // could, but not the skills of a class still ahead of it.
    return learningRequireClassId == 0 || learningRequireClassId == myClassId ||
           Contains(_formerClasses[myClassId], learningRequireClassId);
}

std::optional<int> LoaderSkillBaseData::GetSkillEnchantRate(int skillId, int level) const {
    Row<SkillBaseData> skill = _byId[skillId];
    if (!skill) return std::nullopt;
    // Only these two item skill types have a rate to give. The others return nullopt, so that a
    // rate of 0 stays a real answer.
    if (skill->SkillType != eSkillType::ItemSkillOnHit && skill->SkillType != eSkillType::ItemSkillOnDamage) {
        return std::nullopt;
    }
    // The level's rate is added to the base, not multiplied: 100 and 25 give 125.
    return skill->SkillActivationRate +
           Get<LoaderSkillEnchantRate>().GetSkillEnchantRate(skill->SkillEnchantRateID, level);
}

void LoaderSkillBaseData::ReadStream() {
    _rows = GetDataObjects<SkillBaseData>();
    _byId = KeyRows(_rows, &SkillBaseData::SkillId);
    for (const SkillBaseData& skill : _rows) {
        // An id of 0 or less means that the skill shares no reuse group.
        if (skill.ReuseGroupId > 0) _reuseGroups.GetOrAdd(skill.ReuseGroupId).push_back(skill.SkillId);
    }
}

void LoaderSkillBaseData::Connect() {
    for (const ClassData& row : Get<LoaderClassData>().GetClassData()) {
        // A row with base 1, first 11 and second 111 gives 11 the former class 1, and 111 the
        // former classes 1 and 11. Rows that share classes may add the same id twice, which does
        // not matter to a membership test.
        _formerClasses.GetOrAdd(row.FirstClassId).push_back(row.BaseClassId);
        _formerClasses.GetOrAdd(row.SecondClassId).push_back(row.BaseClassId);
        _formerClasses.GetOrAdd(row.SecondClassId).push_back(row.FirstClassId);
    }
}

void LoaderSkillBaseData::Check() const {
    for (const SkillBaseData& skill : _rows) {
        // A skill that requires itself could not be learned first.
        if (skill.LearningRequireSkillId == skill.SkillId) {
            Report(skill, "SkillBaseData LearningRequireSkillId는 자기 자신을 가리킬 수 없습니다.. SkillId:{0}",
                   skill.SkillId);
        }
        if (skill.SkillType == eSkillType::PassiveSkill) CheckPassive(skill);
    }
}

void LoaderSkillBaseData::CheckPassive(const SkillBaseData& skill) const {
    auto buffs = Get<LoaderSkillbuffset>().GetBuffSetList(skill.skillBuffSetID);
    if (!buffs) {
        Report(skill,
               "SkillBaseData 패시브 스킬의 skillBuffSetID가 유효하지 않습니다. .. SkillId:{0}, skillBuffSetID:{1}",
               skill.SkillId, skill.skillBuffSetID);
        // Without a buff set there is nothing to go through below.
        return;
    }
    for (const BuffSet& buff : *buffs) {
        // Each buff that is not passive gets its own report, so one skill may give several.
        if (VantaCommon::IsPassive(*buff.data)) continue;
        Report(skill,
               "SkillBaseData 패시브 스킬의 버프가 패시브하지 않습니다. .. SkillId:{0}, skillBuffSetID:{1}, buffId:{2}",
               skill.SkillId, skill.skillBuffSetID, buff.buffId);
    }
}

}
