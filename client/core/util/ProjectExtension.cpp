/*
 * Holds rules of the game about characters and skills: how types are translated, how a target is
 * ranked or matched to an attack option, and whether a skill reaches it. The results depend on the
 * arguments alone. CheckSkillScope chooses the test by the scope's shape and leaves rectangles and
 * fans to helpers.
 */
#include "client/core/util/ProjectExtension.h"

#include "client/data/records/Character.h"

namespace vanta {
namespace {

bool IsInRectangle(const SkillScope& scope, Vector3 toTarget, float radius, Vector3 direction) {
    // How far the target lies along the direction, which must have the length 1.
    float ahead = Dot(direction, toTarget);
    float halfWidth = radius + scope.scopeRange * 0.5f;
    // The squared distance minus the squared part ahead is the squared distance to the side, so no
    // root is needed. With attackRange 5, scopeRange 2 and radius 1, a target 4 ahead and 1.5
    // aside is hit: 4 < 6 and 2.25 < 4.
    return ahead > 0 && ahead < radius + scope.attackRange &&
           Dot(toTarget, toTarget) - ahead * ahead < halfWidth * halfWidth;
}

bool IsInFan(const SkillScope& scope, Vector3 target, float radius, Vector3 apex, Vector3 direction) {
    if (!(Distance(target, apex) - radius < scope.attackRange)) return false;
    // Rejects a target whose centre lies more than its radius behind the apex.
    if (Dot(direction, target - (apex - direction * radius)) < 0) return false;
    // Seen from so far behind the apex, both edges lie further out by just the target's radius.
    Vector3 behind = apex - direction * (radius / scope.calcScopeAngleHalfSin);
    // A vector of length 0 has no direction, so a fixed one takes its place.
    Vector3 toTarget = target == behind ? Vector3{1, 0, 0} : (target - behind).Normalized();
    // A larger cosine means a smaller angle, so this is true inside the edges.
    return Dot(direction, toTarget) > scope.calcScopeAngleHalfCos;
}

}

eZoneCharacterType ToZoneCharacterType(eCharacterBaseType type) {
    // None counts as a player here; types that are neither this, PC nor FieldObject, monsters
    // included, become NPC.
    if (type == eCharacterBaseType::None || type == eCharacterBaseType::PC) return eZoneCharacterType::PC;
    return type == eCharacterBaseType::FieldObject ? eZoneCharacterType::DROPOBJECT : eZoneCharacterType::NPC;
}

bool IsBattleCharacter(eCharacterBaseType type) {
    using enum eCharacterBaseType;
    return type == PC || type == Monster || type == NPC || type == Enviornment;
}

Vector3 GetModelScale(const CharacterModel& modelData) {
    float scale = modelData.ModelScale;
    // An X scale of 0 means that there is none of its own. With ModelScale 2 and an X scale of 1.5
    // the result is (3, 2, 2).
    return {modelData.ModelPositionXScale == 0 ? scale : scale * modelData.ModelPositionXScale, scale, scale};
}

int TargetAggroPoint(TargetFlag flag) {
    switch (flag) {
        case TargetFlag::Attacker:
            return 15;
        case TargetFlag::QuestTarget:
            return 10;
        case TargetFlag::AggressiveCharacter:
            return 5;
        default:
            return 0;
    }
}

bool IsTargetManualAttackOption(eManualAttackOption option, const ManualAttackTarget& target) {
    switch (option) {
        case eManualAttackOption::AttackerPlayer:
            return target.IsPC() && target.IsInBattleWithPlayer();
        case eManualAttackOption::WarnningPlayer:
            return target.IsPC() && target.IsObserved();
        case eManualAttackOption::EnemyPlayer:
            return target.IsPC() && target.IsEnemyOfGuild();
        case eManualAttackOption::AttackMonster:
            return target.IsMonster() && target.IsInBattleWithPlayer();
        case eManualAttackOption::QuestMonster:
            return target.IsMonster() && target.IsQuestTargetMonster();
        case eManualAttackOption::AggressiveMonster:
            return target.AggressiveType() == eAggressiveType::FirstAttack;
        case eManualAttackOption::NormalMonster:
            return target.Grade() == eGrade::Normal;
        case eManualAttackOption::BossMonster:
            return target.Grade() == eGrade::Boss_normal;
        default:
            return false;
    }
}

bool CheckSkillScope(const SkillScope& scope, Vector3 targetPos, float targetRadius, Vector3 skillPos,
                     Vector3 skillDirection, float attackerRadius) {
    // Only Single takes the attacker's radius into account: at distance 6, with radii 1 and 0.5, a
    // range of 4.5 is just enough. Types without a case of their own reach equally far in all
    // directions.
    switch (scope.scopeType) {
        case ActionConstants::eSkillScopeType::Single:
            return Distance(targetPos, skillPos) - targetRadius - attackerRadius <= scope.attackRange;
        case ActionConstants::eSkillScopeType::Rectangle:
            return IsInRectangle(scope, targetPos - skillPos, targetRadius, skillDirection);
        case ActionConstants::eSkillScopeType::Fan:
            return IsInFan(scope, targetPos, targetRadius, skillPos, skillDirection);
        default:
            return Distance(targetPos, skillPos) - targetRadius <= scope.attackRange;
    }
}

}
