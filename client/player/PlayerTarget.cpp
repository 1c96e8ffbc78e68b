/*
 * Keeps the target and what goes on by itself in step: each change of mode runs through
 * SetAutoState, which allows none without a target or automatic play, and tells of real changes
 * only.
 */
#include "client/player/PlayerTarget.h"

#include <utility>

#include "client/player/PlayerAutoPlay.h"
#include "client/zone/objects/ZoneBattleCharacter.h"

namespace vanta {

void PlayerTarget::Set(Ref<ZoneCharacter> target) {
    bool isNew = Get() != target;
    _target.Set(target);
    // Passed on even when unchanged, since losing the target may end it.
    SetAutoState(isNew && _autoState == eAutoState::Interaction ? eAutoState::None : _autoState);
    if (isNew) OnChanged();
}

void PlayerTarget::Want(Ref<ZoneCharacter> target, eAutoState state) {
    // Compared before Set, which changes both.
    bool isNew = state != _autoState || target != Get();
    Set(target);
    SetAutoState(state);
    if (isNew && state == eAutoState::Attack) _isAttackToCome = true;
}

bool PlayerTarget::IsToInteractWith(const Ref<ZoneCharacter>& target) const {
    return _autoState == eAutoState::Interaction && Get() == target;
}

void PlayerTarget::SetAutoState(eAutoState state) {
    if (!Get() && !_autoPlay.HasAutoPlay()) state = eAutoState::None;
    if (state != eAutoState::Attack) _isAttackToCome = false;
    if (std::exchange(_autoState, state) != state) OnAutoEvent(state);
}

void PlayerTarget::AttackOnceFree() {
    _isAttackToCome = true;
    SetAutoState(eAutoState::Attack);
}

}
