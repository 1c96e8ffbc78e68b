// What becomes of the hits and dashes that the servers report.

#include <algorithm>
#include <vector>

#include "client/combat/BattleCharacterControl.h"
#include "client/combat/ProjectileManager.h"
#include "client/combat/action/AttackEvents.h"
#include "client/core/sound/SoundManager.h"
#include "client/core/util/Vectors.h"
#include "client/data/VantaCommon.h"
#include "client/player/ZonePlayer.h"
#include "client/player/camera/CameraManager.h"
#include "client/zone/objects/ZoneBattleCharacter.h"
#include "client/zone/visual/EffectManager.h"
#include "engine/base/Lists.h"

namespace vanta {

// Runs on the attacker's control. The victim gets the push, the effect and the sound, while the
// delay at the end goes to the attacker's own chart. A zero targetPosition means that the victim
// is not pushed. False comes back, with nothing done, if the attack is null or either character
// has left.
bool BattleCharacterControl::Act_AttackEffect(BattleCharacterControl& target, const FrameEventAttackNormal* attack,
                                              int32_t damageFlag, Vector3 targetPosition) {
    Ref<ZoneBattleCharacter> attacker = CharacterRef.GetBattleZC();
    Ref<ZoneBattleCharacter> victim = target.CharacterRef.GetBattleZC();
    if (!attack || !attacker || !victim) return false;
    const FrameEventAttackEffect& effect = attack->AttackEffect;
    target.MoveReactDirection(*attack, targetPosition);
    PlayHitEffect(target, effect);

    bool isCritical = BitFlag::Is(damageFlag, eBattleDamageActionFlag::Critical) ||
                      BitFlag::Is(damageFlag, eBattleDamageActionFlag::Maximum);
    // A critical or maximum blow without a sound of its own falls back on the usual one: with
    // _AttackSoundCri 0 and _AttackSound 12, 12 is played.
    int32_t sound = isCritical && effect._AttackSoundCri > 0 ? effect._AttackSoundCri : effect._AttackSound;
    if (sound > 0) SoundManager::PlaySound(sound, &victim->Object());

    CameraManager* camera = CameraManager::Existing();
    // The camera moves only for the blows of one's own character or of one loaded with
    // ShowAllEffect. A critical blow without a critical shake still gets the ordinary one.
    if (camera && (attacker->IsMyPC || attacker->HasLoadLevel(eLoadLevelFlag::ShowAllEffect))) {
        if (isCritical && effect.IsShakeCri()) {
            camera->RunPresetShake(effect.noiseCType, effect.shakeCType);
        } else if (effect.IsShake()) {
            camera->RunPresetShake(effect.noiseType, effect.shakeType);
        }
    }
    // Once for all whom the blow strikes, as the servers count it.
    if (AniInfo().CurrentSpeed() > 0) ActiveChart().TotalDelayedTime += attack->AttackValue.delayTimeSec;
    // This must come after the check of the current speed above: set first, the delay could
    // already count in that check and keep the time from being added.
    _actionContext.AnimationInfo.SetDelayTime(attack->AttackValue.delayFrame);
    return true;
}

// Runs on the control of the one who is pushed, although the attack belongs to the other side.
void BattleCharacterControl::MoveReactDirection(const FrameEventAttackNormal& attack, Vector3 position) {
    const FrameEventAttackValue& value = attack.AttackValue;
    Ref<ZoneBattleCharacter> owner = CharacterRef.GetBattleZC();
    if (!owner || value.reactDirectionType == ReactDirectionType::None || position == Vector3()) return;
    // Only the flying time is reckoned from the shortened distance; the glide itself goes to the
    // full position.
    float distance = DistanceXZ(position, owner->Position()) - Radius;
    Glide(position, value.attackDamageVelocity, UpdatableAbnType::Rigid, value.GetFlyingTimeSec(distance));
}

// Runs on the attacker's control, with a direction that points from the attacker to the target.
// HitDirFront thus pushes the target away and HitDirBack pulls it closer. The zero vector stands
// for no movement.
Vector3 BattleCharacterControl::GetReactTargetPosition(const FrameEventAttackNormal& attack,
                                                       const ZoneCharacter& target, Vector3 direction) const {
    Ref<ZoneCharacter> owner = CharacterRef.GetZC();
    float distance = attack.AttackValue.attackReactDistance;
    switch (attack.AttackValue.reactDirectionType) {
        case ReactDirectionType::HitDirFront:
            return target.Position() + direction * distance;
        case ReactDirectionType::HitDirBack:
            // Not through the attacker.
            if (owner)
                distance = std::min(distance, DistanceXZ(owner->Position(), target.Position()) - target.Radius());
            // With the two 3 units apart, a target radius of 0.5 and a react distance of 5, the
            // pull is cut to 2.5. At 0.4 apart the rest is -0.1, so there is no pull at all.
            return distance > 0 ? target.Position() - direction * distance : Vector3();
        default:
            return {};
    }
}

bool BattleCharacterControl::Act_AttackMove(Ref<ZoneBattleCharacter> target, const FrameEventAttackMove& move,
                                            Vector3 destination) {
    Ref<ZoneBattleCharacter> owner = CharacterRef.GetBattleZC();
    if (!owner || destination == Vector3()) return false;
    float seconds = move.GetMovingTimeSec(DistanceXZ(destination, owner->Position()));
    Glide(destination, move._moveVelocity, UpdatableAbnType::Confuse, seconds);
    // The direction is taken from the destination, where the owner will stand, not from where it
    // is now. After a dash past the target the other choice would turn its back to it.
    if (move._lookAtTarget && target) owner->SetRotation(target->Position() - destination, false);
    return true;
}

// Gives the seconds until the event is due. It follows NextChart from the playing chart to the one
// whose hash is the event's action code and adds up what is left of the first, the whole of those
// between and the event's time within the last.
float BattleCharacterControl::GetCalcDamageWaitTime(const FrameEvent& event, int minimumFrame) const {
    Ref<ZoneCharacter> owner = CharacterRef.GetZC();
    // A shot has left its attacker, whatever that does meanwhile.
    if (owner && ProjectileManager::Instance().IsFlying(owner->zId, event)) return 0;
    const ActionChart* playing = GetCurrentChart();
    float seconds = 0;
    std::vector<const ActionChart*> visited;
    // AddOnce fails on a chart that was already visited, which ends the walk when charts lead back
    // to each other.
    for (const ActionChart* chart = playing; owner && chart && AddOnce(visited, chart); chart = chart->NextChart) {
        bool isLast = event._actionCode == chart->dwHashcode;
        float step = isLast ? event.TimeSec : chart->actionEndTime;
        if (chart == playing) {
            // Only the playing chart counts from its current frame, and only there does
            // minimumFrame matter. For an event at frame 20 with a minimum of 4 and the chart at
            // frame 9, 15 frames remain, or 0.5 seconds at 30 frames a second.
            float end = isLast ? event._frame + static_cast<float>(minimumFrame) : chart->EndFrame;
            step = (end - static_cast<float>(AniInfo().CurrentFrame())) / ActionConst::FPS30;
        }
        float increase = owner->CharacterStatus.GetStatValue(VantaCommon::ToStatType(chart->AddSpeedRateType));
        float rate = chart->GetActionRate(increase) * chart->AnimationSpeed;
        // A faster chart shortens its share: 0.5 seconds at a rate of 1.25 become 0.4. A frame
        // already passed adds nothing, and a rate of 0 or less is taken as 1 to avoid dividing by
        // it.
        seconds += std::max(step, 0.0f) / (rate > 0 ? rate : 1);
        if (isLast) return seconds;
    }
    // The event's chart was not reached, so the sum collected on the way means nothing and is
    // dropped.
    return 0;
}

void BattleCharacterControl::PlayHitEffect(const BattleCharacterControl& target,
                                           const FrameEventAttackEffect& effect) const {
    EffectManager& effects = EffectManager::Instance();
    Ref<ZoneCharacter> attacker = CharacterRef.GetZC();
    // The attacker is used unchecked here; Act_AttackEffect has made sure of it before the call.
    const std::string& file = effect.GetEffectName(effects.ActionEffectGrade(*attacker));
    if (file.empty() || !ShowsEffects()) return;

    Vector3 direction = (target.Center() - Center()).Normalized();
    Ref<SceneObject> bone = target.FindBone(effect._strDamageEffectAttachBone);
    if (!bone) bone = target.FindBone("Bip001");
    // The effect is drawn back from the bone towards the attacker, to the side that was struck.
    // With the attacker at z 0, the bone at z 10 and a radius of 0.5 it appears at z 9.5, before
    // the event's own offset, which turns with the target.
    Vector3 position = (bone ? bone->Position() : target.Center()) - direction * target.EffectRadius() +
                       target.Trans->Rotation() * effect._vecEffectPosition;
    // It faces the attacker.
    Vector3 rotation = effect._vecEffectRotation + Vector3{0, GetAngle(direction) + 180, 0};
    effects.PlayEffect(file, position, false, effect._fAttackEffectDuration,
                       EffectManager::Shaped(Quaternion::Euler(rotation), effect._vecEffectScale));
}

void BattleCharacterControl::Glide(Vector3 destination, float velocity, UpdatableAbnType state, float seconds) {
    Ref<ZoneBattleCharacter> owner = CharacterRef.GetBattleZC();
    // The end of the state also gives it back its usual pace.
    if (seconds > 0) {
        // Pace and state go together and are set before the new position. With no time to spend
        // both are left alone and only the position is given. The owner is not checked here, so
        // callers must have done that.
        owner->SetLerp(velocity);
        owner->SetUpdatableAbnTime(state, seconds);
    }
    owner->SetPosition(destination);
    // The server may have got steps since that were taken before its word of the push had arrived.
    ZonePlayer* player = owner->IsMyPC ? ZonePlayer::Existing() : nullptr;
    if (player) player->ReportPlace();
}

}
