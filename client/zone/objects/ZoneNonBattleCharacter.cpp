/*
 * Gives a character that does not fight a control without a script, whose actions go to the
 * animator as triggers.
 */
#include "client/zone/objects/ZoneNonBattleCharacter.h"

#include "client/data/records/Character.h"
#include "client/zone/visual/ModelBase.h"
#include "engine/motion/Animator.h"

namespace vanta {

int32_t NonBattleCharacter::SetActiveActionChart(int32_t eTrigger, bool) {
    if (_animator) _animator->SetTrigger(ModelBase::AnimatorKey(static_cast<eAnimatorTrigger>(eTrigger)));
    return eTrigger;
}

void ZoneNonBattleCharacter::Spawn(int32_t dataKey) {
    ZoneCharacter::Spawn(dataKey);
    _control = std::make_unique<NonBattleCharacter>();
    _control->SetDataId(dataKey, 0);
    _control->ResetCharacter(*this);
    // This control calls back at once, so SetModel has run when Spawn returns.
    _control->Initialize([this](bool) { SetModel(CharacterData->ModelId); }, true);
}

}
