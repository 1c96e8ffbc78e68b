#include "demo/server/Skills.h"

#include "client/data/loaders/character/LoaderClassData.h"
#include "client/data/loaders/skill/LoaderSkillBaseData.h"
#include "demo/server/Tables.h"

namespace vanta::demo {
namespace {

// A monster's skills are numbered by its own id.
constexpr int32_t SkillsOfMonster = 100;

bool IsLearned(const SkillBaseData& skill, eCharacterClass type) {
    return skill.SkillCharacterType == eSkillCharacterType::PC && skill.BaseClassType == type &&
           skill.SetTableQuickSlot;
}

}

std::vector<SkillPacket> SkillsOf(const CharacterBase& body, int32_t level) {
    const auto& table = Tables::Get<LoaderSkillBaseData>();
    std::vector<SkillPacket> skills;
    if (body.CharacterBaseType == eCharacterBaseType::Monster) {
        for (int32_t id = body.Id * SkillsOfMonster + 1; table.GetSkillBaseData(id); ++id) skills.push_back({id, 1});
        return skills;
    }
    Row<ClassData> row = Tables::Get<LoaderClassData>().GetClassData(body.Id);
    if (!row) return skills;
    for (int32_t id : {row->BaseBAREHANDATTACK1ID, row->BaseBAREHANDATTACK2ID, row->BaseATTACK1ID, row->BaseATTACK2ID,
                       row->CriticalATTACK3ID, row->CriticalATTACK4ID, row->CriticalATTACK5ID}) {
        skills.push_back({id, 1});
    }
    size_t known = skills.size() + static_cast<size_t>(level);
    for (Row<SkillBaseData> skill : table.GetSkillBaseDataList(
             [&](const SkillBaseData& other) { return IsLearned(other, body.CharacterClass); })) {
        if (skills.size() < known) skills.push_back({skill->SkillId, 1});
    }
    return skills;
}

}
