/*
 * Decides which skills a body has at a given level and adds those learned later. A monster's come
 * from its action script, all others' from the attacks of their class and the skill table.
 * LearnSkill checks a request, records the skill with the hero, tells the client, and leaves it to
 * AddSkill to put it on the body along with the buffs of a passive skill.
 */
#include "demo/server/Skills.h"

#include <algorithm>

#include "client/data/loaders/character/LoaderClassData.h"
#include "client/data/loaders/skill/LoaderSkillBaseData.h"
#include "client/data/loaders/skill/LoaderSkillbuffset.h"
#include "client/protocol/Battle.h"
#include "demo/server/Actor.h"
#include "demo/server/Deeds.h"
#include "demo/server/Requests.h"
#include "demo/server/Scripts.h"
#include "demo/server/Tables.h"

namespace vanta::demo {
namespace {

// Of a character, until its skills get better.
constexpr int32_t LevelsBetween = 5;

// A changed class goes on learning what its former ones do.
bool CanLearn(const CharacterBase& body, const SkillBaseData& skill) {
    return Tables::Get<LoaderSkillBaseData>().IsEnableLearningSkill(static_cast<int>(skill.BaseClassType),
                                                                    static_cast<int>(body.CharacterClass));
}

// All others come from books and items.
bool ComesWithLevel(const CharacterBase& body, const SkillBaseData& skill) {
    return skill.SkillCharacterType == eSkillCharacterType::PC && skill.BaseClassType != eCharacterClass::None &&
           CanLearn(body, skill) && skill.SetTableQuickSlot && skill.SkillRank == eItemRank::Normal;
}

}

std::vector<SkillPacket> SkillsOf(const CharacterBase& body, int32_t level) {
    const auto& table = Tables::Get<LoaderSkillBaseData>();
    std::vector<SkillPacket> skills;
    if (body.CharacterBaseType == eCharacterBaseType::Monster) {
        const ActionData* script = ScriptOf(body);
        if (!script) return skills;
        for (int32_t id : script->GetSkillSequenceKeys()) skills.push_back({id, 1});
        // Sorted by id, so the order does not depend on how the script stores its sequences.
        std::ranges::sort(skills, {}, &SkillPacket::skillId);
        return skills;
    }
    Row<ClassData> row = Tables::Get<LoaderClassData>().GetClassData(body.Id);
    // Without class data the body has no skills at all, not even those that come with its level.
    if (!row) return skills;
    for (int32_t id : {row->BaseBAREHANDATTACK1ID, row->BaseBAREHANDATTACK2ID, row->BaseATTACK1ID, row->BaseATTACK2ID,
                       row->CriticalATTACK3ID, row->CriticalATTACK4ID, row->CriticalATTACK5ID}) {
        skills.push_back({id, 1});
    }
    for (SkillPacket& attack : skills) attack.level = SkillLevelAt(level);
    // One further skill for each character level, in the order of the table: at level 12 the seven
    // attacks and up to twelve more.
    size_t known = skills.size() + static_cast<size_t>(level);
    for (Row<SkillBaseData> skill :
         table.GetSkillBaseDataList([&](const SkillBaseData& other) { return ComesWithLevel(body, other); })) {
        if (skills.size() < known) skills.push_back({skill->SkillId, SkillLevelAt(level)});
    }
    return skills;
}

int32_t SkillLevelAt(int32_t characterLevel) {
    // The division drops the remainder: levels 1 to 4 give 1, levels 5 to 9 give 2, and level 12
    // gives 3.
    return 1 + characterLevel / LevelsBetween;
}

void AddSkill(Zone& zone, Actor& actor, int32_t skillId) {
    Row<SkillBaseData> skill = Tables::Get<LoaderSkillBaseData>().GetSkillBaseData(skillId);
    // An unknown skill is ignored without an error. One that the body has already is left alone,
    // or its buffs would be given twice.
    if (!skill || actor.HasSkill(skillId)) return;
    actor.skills.push_back({skillId, SkillLevelAt(actor.profile.level)});
    auto buffs = Tables::Get<LoaderSkillbuffset>().GetBuffSetList(skill->skillBuffSetID);
    if (skill->SkillType != eSkillType::PassiveSkill || !buffs) return;
    for (const BuffSet& buff : *buffs) GiveBuff(zone, actor, *buff.data);
}

// All refusals come before the first change, so a refused player keeps the skills and record that
// he had.
void LearnSkill(Player& player, int32_t skillId) {
    Actor& body = player.Body();
    Row<SkillBaseData> skill = Tables::Get<LoaderSkillBaseData>().GetSkillBaseData(skillId);
    if (!skill) throw Refusal(Result::NotFoundSkillBaseData);
    // A skill of a foreign class and one already learned get the same answer.
    if (!CanLearn(*body.body, *skill) || body.HasSkill(skillId)) throw Refusal(Result::CannotSkillLearn);
    // An id of 0 means that no other skill is required.
    if (skill->LearningRequireSkillId != 0 && !body.HasSkill(skill->LearningRequireSkillId)) {
        throw Refusal(Result::CannotLevelupByRequireSkill);
    }
    // Only the id is recorded; AddSkill derives the level from that of the character.
    player.Hero().skills.push_back(skillId);
    SC_BattleEvent lesson{.result = Result::Success};
    lesson.skillLearnedInfoDic.Set(body.zId, skillId);
    player.Send(lesson);
    // The lesson has been sent by now, so the client hears of the skill before the buffs that it
    // may bring.
    AddSkill(player.CurrentZone(), body, skillId);
    Deeds(player).Learn(skillId);
}

}
