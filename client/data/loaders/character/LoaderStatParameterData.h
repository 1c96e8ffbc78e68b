/*
 * Answers how a stat is calculated for a given kind of skill, target and step of the hit, from a
 * map keyed by the first four of these values together.
 */
#pragma once

#include <map>
#include <tuple>

#include "client/data/BaseLoader.h"
#include "client/data/records/Stat.h"
#include "client/protocol/enums/Battle.h"

namespace vanta {

class LoaderStatParameterData : public BaseLoader {
public:
    // Gives None if no row has that key or the step has no column.
    eStatCalculateType GetStatCalculateType(eSkillType skillType, eSkillAttackType attackType,
                                            eSkillDamageType damageType, eParameterTargetType targetType,
                                            eDecisionType decisionType) const;
    // For the damage of such a hit.
    eStatCalculateType GetStatCalculateType(eSkillType skillType, eSkillAttackType attackType,
                                            eSkillDamageType damageType, eParameterTargetType targetType,
                                            eHitType hitType) const;

private:
    using Key = std::tuple<eSkillType, eSkillAttackType, eSkillDamageType, eParameterTargetType>;

    void ReadStream() override;

    // A tuple compares member by member, which is all that std::map needs, so the key has no hash.
    std::map<Key, Row<StatParameterData>> _rows;
};

}
