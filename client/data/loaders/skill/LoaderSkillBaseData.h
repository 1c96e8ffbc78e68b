#pragma once

#include <functional>
#include <optional>

#include "client/data/BaseLoader.h"
#include "client/data/records/Skill.h"

namespace vanta {

class LoaderSkillBaseData : public BaseLoader {
public:
    Row<SkillBaseData> GetSkillBaseData(int id) const { return _byId[id]; }
    RowList<SkillBaseData> GetSkillBaseDataList(eCharacterClass type, eSkillCharacterType cType) const;
    RowList<SkillBaseData> GetSkillBaseDataList(const std::function<bool(const SkillBaseData&)>& predicate) const {
        return _rows.Where(predicate);
    }
    // The skills that cool down together.
    const std::vector<int>& GetReuseGroupSkillIdList(int reuseGroupId) const { return _reuseGroups[reuseGroupId]; }

    // A class learns its own skills, those of the classes that it came from, and those of class 0.
    bool IsEnableLearningSkill(int learningRequireClassId, int myClassId) const;
    // The whole chance of a skill that an item fires on a hit or on damage; nullopt for any other.
    std::optional<int> GetSkillEnchantRate(int skillId, int level) const;

private:
    void ReadStream() override;
    void Connect() override;
    void Check() const override;
    void CheckPassive(const SkillBaseData& skill) const;

    Sheet<SkillBaseData> _rows;
    RowMap<int, SkillBaseData> _byId;
    Lookup<int, std::vector<int>> _reuseGroups;
    Lookup<int, std::vector<int>> _formerClasses;
};

}
