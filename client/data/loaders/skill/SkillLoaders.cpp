/*
 * Names the loaders of the skill tables, and ties each to its data file and to the side that reads
 * it. The loaders find one another by type through Get, so the list itself holds no links between
 * them.
 */
#include "client/data/loaders/AllLoaders.h"
#include "client/data/loaders/skill/LoaderBuffManagerData.h"
#include "client/data/loaders/skill/LoaderSkillBaseData.h"
#include "client/data/loaders/skill/LoaderSkillBuff.h"
#include "client/data/loaders/skill/LoaderSkillBuffTypeConfig.h"
#include "client/data/loaders/skill/LoaderSkillConditionList.h"
#include "client/data/loaders/skill/LoaderSkillEnchantRate.h"
#include "client/data/loaders/skill/LoaderSkillbuffset.h"
#include "client/data/loaders/skill/LoaderUseSkillItem.h"

namespace vanta {

std::vector<LoaderKind> SkillLoaders() {
    using enum eReadType;
    // LoaderSkillConditionList and LoaderSkillbuffset take buffs from LoaderSkillBuff in Connect,
    // so its table has to be read wherever theirs are. That holds here, as it is common.
    return {
        DataLoader<LoaderBuffManagerData>("BuffManagerData.json", clientOnly),
        DataLoader<LoaderSkillBaseData>("SkillBaseData.json", common),
        DataLoader<LoaderSkillBuff>("SkillBuff.json", common),
        DataLoader<LoaderSkillbuffset>("Skillbuffset.json", common),
        DataLoader<LoaderSkillBuffTypeConfig>("SkillBuffTypeConfig.json", common),
        DataLoader<LoaderSkillConditionList>("SkillConditionList.json", serverOnly),
        DataLoader<LoaderSkillEnchantRate>("SkillEnchantRate.json", common),
        DataLoader<LoaderUseSkillItem>("UseSkillitem.json", common),
    };
}

}
