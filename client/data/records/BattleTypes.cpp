/*
 * Gathers the record types for monsters, buffs, characters, classes, skills and stats into one
 * list that binds each type to a number.
 */
#include "client/data/TableRecord.h"
#include "client/data/records/Ai.h"
#include "client/data/records/Buff.h"
#include "client/data/records/Character.h"
#include "client/data/records/Class.h"
#include "client/data/records/Skill.h"
#include "client/data/records/Stat.h"

namespace vanta {

// Being static at namespace scope, the list is private to this source file. The numbers are
// distinct and rise down the list; SkillBuff comes last with 673, apart from the other buff
// records. A struct of these headers without an entry, such as ModelData, gets no number here.
static const RecordTypes BattleRecords = {
    TableRecord<ActionDamageRate>(502),
    TableRecord<AggroConfig>(503),
    TableRecord<AiActionData>(504),
    TableRecord<AiPatternData>(505),
    TableRecord<BuffManagerData>(517),
    TableRecord<CharacterBase>(521),
    TableRecord<CharacterExp>(522),
    TableRecord<CharacterLevelStat>(525),
    TableRecord<CharacterModel>(526),
    TableRecord<CharacterNpcStat>(527),
    TableRecord<CharacterProvide>(528),
    TableRecord<ClassData>(532),
    TableRecord<ClassPvpBalanceConfig>(533),
    TableRecord<FormulaData>(556),
    TableRecord<IffData>(569),
    TableRecord<ItemUseClassData>(594),
    TableRecord<LobbyClassData>(595),
    TableRecord<PcStatBalanceConfig>(606),
    TableRecord<SkillBaseData>(638),
    TableRecord<SkillBuffTypeConfig>(639),
    TableRecord<SkillConditionList>(640),
    TableRecord<SkillEnchantRate>(641),
    TableRecord<Skillbuffset>(642),
    TableRecord<StatData>(647),
    TableRecord<StatGroupData>(648),
    TableRecord<StatParameterData>(649),
    TableRecord<UseClassData>(666),
    TableRecord<UseSkillitem>(667),
    TableRecord<SkillBuff>(673),
};

}
