// How a character takes a hit.

#include <utility>

#include "client/combat/action/AttackEvents.h"
#include "client/core/util/BitFlag.h"
#include "client/zone/objects/ZoneBattleCharacter.h"
#include "client/zone/objects/ZoneObjectManager.h"

namespace vanta {

using namespace ActionConstants;
using Flag = eBattleDamageActionFlag;

// The hit is built by the attacker before any wait, so the flags and target position of this call
// still apply when it lands later. A wait of 0 or less applies it within the call.
void ZoneBattleCharacter::ProcessDamageAction(int32_t attackerZid, float rigidTime,
                                              const FrameEventAttackNormal* frameEvent, int32_t damageFlag,
                                              Vector3 targetPosition) {
    Ref<ZoneBattleCharacter> attacker = AttackerOf(attackerZid, frameEvent, damageFlag);
    if (!attacker) return;
    HitInfo hit = attacker->MakeHit(*this, rigidTime, *frameEvent, damageFlag, targetPosition);
    float delay = attacker->BattleControl()->GetCalcDamageWaitTime(*frameEvent, 0);
    if (delay <= 0) return ProcessDamageActionImm(hit);
    CallLater(Hits, delay, [this, hit] { ProcessDamageActionImm(hit); });
}

// The hit is queued on the attacker, not on this target, and waits until the attacker plays the
// same frame event.
void ZoneBattleCharacter::RegisterDamageAction(int32_t attackerZid, float rigidTime,
                                               const FrameEventAttackNormal* frameEvent, int32_t damageFlag,
                                               Vector3 targetPosition) {
    Ref<ZoneBattleCharacter> attacker = AttackerOf(attackerZid, frameEvent, damageFlag);
    if (!attacker) return;
    attacker->_hitEventList.push_back(attacker->MakeHit(*this, rigidTime, *frameEvent, damageFlag, targetPosition));
    // If the attacker is already at this event, its queue has been played for it, so the new hit
    // would be left waiting without this second pass.
    if (attacker->_execFrameEvent == frameEvent) attacker->PlayQueuedHits(*frameEvent);
}

void ZoneBattleCharacter::PlayQueuedHits(const FrameEventAttackNormal& frameEvent) {
    _execFrameEvent = &frameEvent;
    // Taking the list first leaves an empty one, so hits for other events can be put back during
    // the loop, in their old order. With events A, B, A queued, playing A applies two hits and
    // keeps B. A hit whose target no longer resolves is dropped.
    for (const HitInfo& hit : std::exchange(_hitEventList, {})) {
        Ref<ZoneBattleCharacter> target = hit.target.GetBattleZC();
        if (hit.frameEvent.get() != &frameEvent) {
            _hitEventList.push_back(hit);
        } else if (target) {
            target->ProcessDamageActionImm(hit);
        }
    }
}

void ZoneBattleCharacter::Die() {
    // A repeated call neither raises the death event again nor restarts the death chart.
    if (Dead()) return;
    SetDead(true);
    if (_battleControl) _battleControl->SetActiveActionChart(CRC_CODE_ACTION_DEAD, true);
}

void ZoneBattleCharacter::Halt() {
    // Another's character that still walks here after the server reported a stop is put straight
    // at its destination, as stopping it on the way would leave it short.
    bool isLate = !IsMyPC && Loco.IsMoving() && animationMoveState == eMoveType::Stop;
    isLate ? SetPosition(Loco.Destination()) : Loco.Stop(true);
}

Ref<ZoneBattleCharacter> ZoneBattleCharacter::AttackerOf(int32_t attackerZid, const FrameEventAttackNormal* frameEvent,
                                                         int32_t damageFlag) {
    Ref<ZoneBattleCharacter> attacker = ZoneObjectManager::Instance().FindBattleCharacterByZid(attackerZid);
    bool isSeen = frameEvent && attacker && attacker.Get() != this && attacker->BattleControl() && _battleControl &&
                  _battleControl->GetActionData();
    if (isSeen) return attacker;
    // A hit that cannot be played must still kill, so a lethal flag takes effect here before null
    // is returned.
    if (BitFlag::Is(damageFlag, Flag::Dead)) Die();
    return {};
}

ZoneBattleCharacter::HitInfo ZoneBattleCharacter::MakeHit(ZoneBattleCharacter& target, float rigidTime,
                                                          const FrameEventAttackNormal& frameEvent, int32_t damageFlag,
                                                          Vector3 targetPosition) {
    // This runs on the attacker, so the action data is the attacker's. AttackerOf has already
    // checked that its battle control exists.
    HitInfo hit{.frameEvent = {_battleControl->GetActionData(), &frameEvent},
                .targetPos = targetPosition,
                .damageFlag = damageFlag,
                .rigidTime = rigidTime};
    hit.attacker.Set(this);
    hit.target.Set(&target);
    return hit;
}

void ZoneBattleCharacter::ProcessDamageActionImm(const HitInfo& hit) {
    // The chart is read once, before the effects and callbacks, and the decisions below use it.
    // Without one there is nothing to animate, so only death is applied.
    SharedChart current = _battleControl ? _battleControl->ActiveChart().Chart() : nullptr;
    if (!current) {
        if (BitFlag::Is(hit.damageFlag, Flag::Dead)) Die();
        return;
    }
    Ref<ZoneBattleCharacter> attacker = hit.attacker.GetBattleZC();
    if (attacker && attacker->BattleControl()) {
        attacker->BattleControl()->Act_AttackEffect(*_battleControl, hit.frameEvent.get(), hit.damageFlag,
                                                    hit.targetPos);
    }
    // Death is settled before OnDamaged and OnAttack, because both read Dead() to record a PvP
    // kill. A character that is already dead is not revived by a later hit without the flag.
    if (!Dead()) SetDead(BitFlag::Is(hit.damageFlag, Flag::Dead));
    if (hit.rigidTime > 0 && attacker) {
        OnDamaged(*attacker);
        attacker->OnAttack(*this);
    }
    if (Dead()) {
        bool lies = current->dwHashcode == CRC_CODE_ACTION_DEAD;
        if (!IsMyPC && !lies) _battleControl->SetActiveActionChart(CRC_CODE_ACTION_DEAD, true);
        return;
    }

    bool isHard = BitFlag::Is(hit.damageFlag, BitFlag::Of(Flag::Critical, Flag::Maximum));
    int32_t flinch = GetDamageActionCode(isHard ? eDamageType::Critical : eDamageType::Front);
    // What follows a skill, such as standing idle, is marked as a part of it.
    bool isInSkill = current->IsSkillAction && !current->IsBreakableAction;
    // Outside a skill, a rigid time of 0.5 stiffens the character for that time and replaces its
    // chart with the flinch. During a skill, or with a rigid time of 0, the flinch is only blended
    // over a moving action, and otherwise nothing is played.
    if (!isInSkill && hit.rigidTime > 0) {
        SetSpecialAbnormal(eSkillBuffType::StiffenDeBuff, true, hit.rigidTime);
        _battleControl->SetActiveActionChart(flinch, true);
    } else if (IsMovingAction(current->dwHashcode)) {
        _battleControl->SetBlendAnimation(flinch, false, 1);
    }
}

}
