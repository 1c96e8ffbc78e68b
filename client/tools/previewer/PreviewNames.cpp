/*
 * Turns the ids in an editor's copies into readable text by looking them up in the loaded tables.
 * Each call reads the tables again and keeps nothing, so the tables have to be loaded before.
 */
#include "client/tools/previewer/PreviewNames.h"

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/presentation/LoaderSoundData.h"
#include "client/data/loaders/skill/LoaderSkillBaseData.h"
#include "client/data/loaders/skill/LoaderSkillbuffset.h"

namespace vanta::PreviewNames {

std::string OfSkill(int32_t skillId) {
    Row<SkillBaseData> skill = DataManager::Get<LoaderSkillBaseData>().GetSkillBaseData(skillId);
    return skill ? Localization::Get(skill->SkillName) : std::string();
}

std::string OfBuffs(int32_t skillId) {
    Row<SkillBaseData> skill = DataManager::Get<LoaderSkillBaseData>().GetSkillBaseData(skillId);
    // The skill is not tested first: CellOf takes the missing row too, and the test of the list
    // below ends the call.
    auto buffs = DataManager::Get<LoaderSkillbuffset>().GetBuffSetList(CellOf(skill, &SkillBaseData::skillBuffSetID));
    if (!buffs) return {};
    std::string names;
    for (const BuffSet& buff : *buffs) {
        // A buff without data is left out. Each entry ends with a comma and a space, the last one
        // as well.
        if (buff.data) names += Format("{0} : {1}, ", buff.buffId, Localization::Get(buff.data->skillBuffName));
    }
    return names;
}

std::string OfSound(int32_t soundId) {
    return CellOf(DataManager::Get<LoaderSoundData>().GetSoundData(soundId), &SoundData::SoundPath).Value();
}

}
