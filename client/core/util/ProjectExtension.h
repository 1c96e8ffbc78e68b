#pragma once

#include "client/Namespace.h"
#include "client/protocol/enums/Action.h"
#include "client/protocol/enums/Ai.h"
#include "client/protocol/enums/Buff.h"
#include "client/protocol/enums/Character.h"
#include "client/protocol/enums/Movement.h"
#include "client/protocol/enums/Option.h"
#include "engine/base/Maths.h"

// Small rules of the game that several features share.
namespace vanta {

struct CharacterModel;

constexpr bool IsOK(ePathfindResult result) {
    return result == ePathfindResult::Modify || result == ePathfindResult::Success;
}

constexpr bool IsPetStatusEffect(eSkillBuffType type) {
    return type == eSkillBuffType::PetBuff;
}

eZoneCharacterType ToZoneCharacterType(eCharacterBaseType type);
bool IsBattleCharacter(eCharacterBaseType type);
Vector3 GetModelScale(const CharacterModel& modelData);

// What a target gains in priority by one of the player's options.
int TargetAggroPoint(TargetFlag flag);

// The option's bit in a mask of them.
constexpr int ManualFlag(eManualAttackOption option) {
    return 1 << ((static_cast<int>(option) + 1) & 31);
}

// A character, as the player's options for the attack button see it.
class ManualAttackTarget {
public:
    virtual bool IsPC() const = 0;
    virtual bool IsMonster() const = 0;
    // It has recently hit the player or been hit, and may be attacked now.
    virtual bool IsInBattleWithPlayer() const = 0;
    // It is on the player's watch list.
    virtual bool IsObserved() const = 0;
    // The player's guild has named it an enemy, or its guild hostile.
    virtual bool IsEnemyOfGuild() const = 0;
    virtual bool IsQuestTargetMonster() const = 0;
    virtual eAggressiveType AggressiveType() const = 0;
    virtual eGrade Grade() const = 0;

protected:
    ~ManualAttackTarget() = default;
};

bool IsTargetManualAttackOption(eManualAttackOption option, const ManualAttackTarget& target);

// The area that an attack strikes.
struct SkillScope {
    ActionConstants::eSkillScopeType scopeType{};
    // A rectangle's length, else the radius.
    float attackRange = 0;
    // A fan's whole angle in degrees, or a rectangle's whole width.
    float scopeRange = 0;
    // Of half of that angle.
    float calcScopeAngleHalfCos = 0;
    float calcScopeAngleHalfSin = 0;
};

// Whether a target with a radius overlaps the area. The direction must be normalised; heights count.
bool CheckSkillScope(const SkillScope& scope, Vector3 targetPos, float targetRadius, Vector3 skillPos,
                     Vector3 skillDirection, float attackerRadius);

}
