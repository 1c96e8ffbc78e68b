// Hits and dashes of characters that no server knows. They have no effect on those that it does.

#include "client/combat/BattleCharacterControl.h"
#include "client/combat/SkillScopeDraw.h"
#include "client/combat/action/AttackEvents.h"
#include "client/core/util/ProjectExtension.h"
#include "client/core/util/Vectors.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/skill/LoaderSkillBaseData.h"
#include "client/data/loaders/skill/LoaderSkillbuffset.h"
#include "client/zone/objects/ZoneBattleCharacter.h"

namespace vanta {

using namespace ActionConstants;

// Decides here whether the blow lands, which for other characters the servers do. Only the current
// target is tested, not everyone within the scope. A hit then takes the same way through
// Act_AttackEffect as a reported one.
void BattleCharacterControl::FEExecute_Tool(const FrameEventAttackNormal& attack) {
    Ref<ZoneBattleCharacter> owner = CharacterRef.GetBattleZC();
    Ref<ZoneBattleCharacter> target = owner ? owner->TargetRef.GetBattleZC() : nullptr;
    if (!target || !target->BattleControl() || !owner->HasLoadLevel(eLoadLevelFlag::Offline)) return;
    const FrameEventAttackValue& value = attack.AttackValue;
    SkillScopeDraw::Show(attack, owner->Object().Position(), target->Object().Position(), owner->Rotation());

    // The scope starts at the target or at the owner, but its offset is turned from the owner's
    // facing in both cases. With an angle of 0 and a distance of 2, the centre lies 2 units
    // further along the way the owner looks.
    Vector3 center = value.scopePos == eSkillStartPos::Target ? target->Position() : owner->Position();
    center += RotateY(owner->Rotation(), value.calcScopeOffsetAngle) * value.calcScopeOffsetDistance;
    SkillScope scope{value.scopeType, value.attackRange, value.scopeRange, value.calcScopeAngleHalfCos,
                     value.calcScopeAngleHalfSin};
    if (!CheckSkillScope(scope, target->Position(), target->Radius(), center, owner->Rotation(), Radius)) return;
    target->BattleControl()->Flinch(attack.AttackEffect._damageType);
    Vector3 direction = (target->Position() - owner->Position()).Normalized();
    // The damage flag is 0, so an offline blow never uses the critical sound or shake.
    Act_AttackEffect(*target->BattleControl(), &attack, 0, GetReactTargetPosition(attack, *target, direction));
}

// Works out the destination from where the two stand now and leaves the rest to Act_AttackMove.
// Without a target there is no dash, not even MoveBack, which does not need one for its
// destination.
void BattleCharacterControl::FEExecute_Tool(const FrameEventAttackMove& move) {
    Ref<ZoneBattleCharacter> owner = CharacterRef.GetBattleZC();
    Ref<ZoneBattleCharacter> target = owner ? owner->TargetRef.GetBattleZC() : nullptr;
    if (!target || !owner->HasLoadLevel(eLoadLevelFlag::Offline)) return;
    // Bodies should touch but not overlap: radii of 0.5 and 0.7 keep the two centres 1.2 apart.
    float apart = owner->Radius() + target->Radius();
    switch (move._actDestType) {
        // Ends on the near side of the target, on the line between the two.
        case ActDestType::MoveStraight: {
            Vector3 direction = (target->Position() - owner->Position()).Normalized();
            Act_AttackMove(target, move, target->Position() - direction * apart);
            break;
        }
        // Rotation() serves as a direction here, so this goes backwards from the owner's own
        // facing.
        case ActDestType::MoveBack:
            Act_AttackMove(target, move, owner->Position() - owner->Rotation() * move._moveDistance);
            break;
        // This case and the next go by the target's facing, so the owner may end up on the far
        // side of it.
        case ActDestType::MoveTargetFront:
            Act_AttackMove(target, move, target->Position() + target->Rotation() * apart);
            break;
        case ActDestType::MoveTargetBack:
            Act_AttackMove(target, move, target->Position() - target->Rotation() * apart);
            break;
    }
}

// The skill's buff set is shared out: buffs go to the attacker and debuffs to the target. Nothing
// happens if the attacker is not offline or no set is found for the skill.
void BattleCharacterControl::ApplyBuff_Tool(const FrameEventAttackNormal& attack, ZoneBattleCharacter& attacker,
                                            ZoneBattleCharacter& target) {
    if (!attacker.HasLoadLevel(eLoadLevelFlag::Offline)) return;
    Row<SkillBaseData> skill = DataManager::Get<LoaderSkillBaseData>().GetSkillBaseData(attack.skillBaseId);
    Row<LoaderSkillbuffset::Buffs> buffs =
        DataManager::Get<LoaderSkillbuffset>().GetBuffSetList(CellOf(skill, &SkillBaseData::skillBuffSetID));
    if (!buffs) return;
    for (const BuffSet& buff : *buffs) {
        bool isBuff = buff.data && VantaCommon::IsBuff(*buff.data);
        // Entries without data or of neither kind are skipped here, which is why the data can be
        // used unchecked below.
        if (!isBuff && !(buff.data && VantaCommon::IsDeBuff(*buff.data))) continue;
        SkillBuffControl& control = isBuff ? attacker.seControl : target.seControl;
        control.UpdateRoutine();
        // The time that remains is the row's UseApplyTimeMin as it stands; nothing is rolled.
        control.AddSkillBuff({.state = eSEPackageState::Add,
                              .buffId = buff.buffId,
                              .casterZid = attacker.zId,
                              .remainApplyTime = static_cast<float>(buff.data->UseApplyTimeMin)});
    }
}

// Code 0 means that this type of damage has no reaction, and the playing chart goes on
// undisturbed.
void BattleCharacterControl::Flinch(eDamageType type) {
    int32_t flinch = GetDamageActionCode(type);
    if (flinch == 0) return;
    // The same one again would not be seen.
    if (flinch == ActionCode()) flinch = GetNextDamageActionCode(flinch);
    SetBlendAnimation(flinch, !IsBaseAction(ActionCode()), 1);
}

}
