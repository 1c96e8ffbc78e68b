// What the events of a chart do, each at its frame.

#include <algorithm>

#include "client/combat/BattleCharacterControl.h"
#include "client/combat/ProjectileManager.h"
#include "client/combat/action/AttackEvents.h"
#include "client/combat/action/ShowEvents.h"
#include "client/core/sound/SoundManager.h"
#include "client/core/util/Vectors.h"
#include "client/platform/options/VantaOptions.h"
#include "client/player/camera/CameraManager.h"
#include "client/zone/ZoneManager.h"
#include "client/zone/objects/ZoneBattleCharacter.h"
#include "client/zone/visual/BattleCharacterModel.h"
#include "client/zone/visual/ChainEffectObject.h"
#include "client/zone/visual/EffectManager.h"
#include "engine/base/Lists.h"
#include "engine/base/Random.h"

namespace vanta {
namespace {

// The bone may be null.
void SetUpEffect(EffectComponent& effect, ZoneBattleCharacter& owner, Ref<SceneObject> bone,
                 const FrameEventEffect& event, float size) {
    // Called from the load callback below, with bone looked up at that moment. A null bone means
    // the effect is attached to the character's own object instead.
    SceneObject& body = owner.Object();
    // size is 1 unless the event tracks the scale, so position offset and scale grow together: an
    // offset of 2 on a model of scale 1.5 becomes 3.
    Vector3 offset = event._vecLocalPos * size;
    effect.Object().SetLocalScale(event._vecScale * size);
    if (event._bCharAniSpeed) effect.EffPlayAni(owner.BattleControl()->ActiveChart().DefaultActionSpeed);
    EffectManager::EffAttach(
        effect, bone ? *bone : body,
        {event._bTrackingPosition, event._bTrackingRotation, offset, Quaternion::Euler(event._vecRotation)});
    effect.RegistOwner(&owner);
    // An effect that tracks position or rotation keeps what the attachment gave it. One that
    // tracks neither is turned once here, either to the ground under it along the body's forward
    // or by the event's angles added to the body's: 90 on a body that faces 30 gives 120.
    if (event._bTrackingPosition || event._bTrackingRotation) return;
    effect.Object().SetRotation(
        event._bNormal ? EffectManager::EffAttachGround(effect.Object().Position(), body.Forward()).rotation
                       : Quaternion::Euler(event._vecRotation + body.Rotation().EulerAngles()));
}

}

// The result ends up in the event's _executed mark, see UpdateActionChart. True means done for
// this play, even if nothing was shown; false leaves the event open, so that it is tried again in
// a later step if its frame test still passes. A type without a case is therefore never marked as
// done.
bool BattleCharacterControl::ExecuteFrameEvent(const FrameEvent& event) {
    switch (event._type) {
        case FrameEventType::CFE_AttackNormal:
            return FEExecute(*event.As<FrameEventAttackNormal>());
        // The servers say where it leads.
        case FrameEventType::CFE_AttackMove:
        // Nothing is done for these two types, but they must return true, or they would stay open.
        case FrameEventType::CFE_EffectRemove:
            return true;
        case FrameEventType::CFE_AttackRange:
            return FEExecute(*event.As<FrameEventAttackRange>());
        case FrameEventType::CFE_ChainEffect:
            return FEExecute(*event.As<FrameEventChainEffect>());
        case FrameEventType::CFE_Effect:
            return FEExecute(*event.As<FrameEventEffect>());
        case FrameEventType::CFE_CameraShake:
            return FEExecute(*event.As<FrameEventCameraShake>());
        case FrameEventType::CFE_MaterialFX:
            return FEExecute(*event.As<FrameEventMaterialFX>());
        case FrameEventType::CFE_Sound:
            return FEExecute(*event.As<FrameEventSound>());
        default:
            return false;
    }
}

// The option only hides the effects of other players' characters. One's own character and those
// that are no PC pass whatever it says, and without an owner nothing is shown.
bool BattleCharacterControl::ShowsEffects() const {
    Ref<ZoneCharacter> owner = CharacterRef.GetZC();
    bool isOther = owner && owner->IsPC() && !owner->IsMyPC;
    return owner && (!isOther || BitFlag::Is(VantaOptions::showing.ShowingFlag, eShowingFlag::Showing_OtherEffect));
}

// Null for an empty name, a character that has left or one without a model, so each caller needs a
// place to fall back on.
Ref<SceneObject> BattleCharacterControl::FindBone(std::string_view name) const {
    Ref<ZoneCharacter> owner = CharacterRef.GetZC();
    return owner && owner->Model() && !name.empty() ? owner->Model()->FindBone(name) : nullptr;
}

// The offset lies in the space of the bone, or of Trans if there is none, so it turns with it and
// grows with the model. With no rotation and a model scale of 1.5, an offset of (0, 0, 2) starts
// the shot 3 units along z.
Vector3 BattleCharacterControl::LaunchPoint(std::string_view fireBone, Vector3 offset) const {
    Ref<SceneObject> bone = FindBone(fireBone);
    return (bone ? bone->Position() : Center()) + (bone ? bone : Trans)->Rotation() * (offset * GetModelScale());
}

// Only an empty name stands for "Bip001". A name that the model does not have leads straight to
// Position(), not to that bone.
Vector3 BattleCharacterControl::ArrivalPoint(std::string_view endBone) const {
    Ref<SceneObject> bone = FindBone(endBone.empty() ? "Bip001" : endBone);
    return bone ? bone->Position() : Position();
}

// Only the radius from the action data is multiplied by the model scale; Radius is taken as it is.
float BattleCharacterControl::EffectRadius() const {
    return _actionData ? _actionData->GetActionDataInfo()._fEffectRadius * GetModelScale() : Radius;
}

// The element must have its rangeEvent. If the owner has left, the effect is still played, with
// grade 0. BowEffect receives the ticket and stays untouched if the event names no file.
void BattleCharacterControl::Act_MissileEffect(Vector3 start, ShootElement& element) const {
    const FrameEventAttackRange& event = *element.rangeEvent;
    EffectManager& effects = EffectManager::Instance();
    Ref<ZoneCharacter> owner = CharacterRef.GetZC();
    const std::string& file = event.GetEffectName(owner ? effects.ActionEffectGrade(*owner) : 0);
    if (file.empty()) return;
    element.BowEffect = effects.PlayEffect(file, start, event.bEffectLoop, event.fDuration,
                                           EffectManager::Shaped(Trans->Rotation(), event.vecBowEffectScale));
}

// The element must have its chainEvent. Head and chain are two effects with a ticket each, and a
// missing file gives 0 for that one without stopping the other.
void BattleCharacterControl::Act_ChainEffect(Vector3 start, ShootElement& element) const {
    const FrameEventChainEffect& event = *element.chainEvent;
    auto play = [&](const std::string& file, EffectManager::OnLoaded onLoaded) -> int64_t {
        if (file.empty()) return 0;
        return EffectManager::Instance().PlayEffect(file, start, false, event._duration, std::move(onLoaded));
    };
    element.BowEffect = play(event._strHeadEffectFile, EffectManager::Shaped(Trans->Rotation(), {1, 1, 1}));
    // Until the flight leads its ends.
    element.ChainEffect = play(event._strChainEffectFile, [start](const Ref<EffectComponent>& effect) {
        // The start is captured by value because this runs once the effect has loaded, when the
        // arguments of the method may be gone. Both ends begin at the same point.
        Ref<ChainEffectObject> chain = effect ? effect->Object().Get<ChainEffectObject>() : nullptr;
        if (chain && chain->StartChain) chain->StartChain->SetPosition(start);
        if (chain && chain->EndChain) chain->EndChain->SetPosition(start);
    });
}

// The rangeEvent decides which kind of shot it was. Without one the chainEvent is used unchecked,
// so an element needs one of the two.
void BattleCharacterControl::Act_MissileEndEffect(Vector3 position, const ShootElement& element) const {
    element.rangeEvent ? EndRange(position, element) : EndChain(position, element);
}

// Shows the end effect and then pushes the target. The option that hides effects stops only the
// first part, so the push does not depend on what the player has chosen to see.
void BattleCharacterControl::EndRange(Vector3 position, const ShootElement& element) const {
    const FrameEventAttackRange& event = *element.rangeEvent;
    EffectManager& effects = EffectManager::Instance();
    Ref<ZoneCharacter> owner = CharacterRef.GetZC();
    if (!owner) return;
    const std::string& file = event.GetEndEffectName(effects.ActionEffectGrade(*owner));
    if (!file.empty() && ShowsEffects()) {
        effects.PlayEffect(file, position, false, event.fEndEffectduration,
                           EffectManager::Shaped(Trans->Rotation(), ToVector3(event.fEndEffectScale)));
    }
    // A server has moved the target itself.
    Ref<ZoneBattleCharacter> target = element._targetRef.GetBattleZC();
    if (!owner->HasLoadLevel(eLoadLevelFlag::Offline) || !target || !target->BattleControl()) return;
    // The direction runs from the attacker to the target. If the event asks for no push,
    // GetReactTargetPosition gives the zero vector, and MoveReactDirection then does nothing.
    Vector3 direction = (target->Position() - owner->Position()).Normalized();
    target->BattleControl()->MoveReactDirection(event, GetReactTargetPosition(event, *target, direction));
}

void BattleCharacterControl::EndChain(Vector3 position, const ShootElement& element) const {
    constexpr float Seconds = 1;
    const FrameEventChainEffect& event = *element.chainEvent;
    if (event._strEndEffectFile.empty() || !ShowsEffects()) return;
    Ref<ZoneBattleCharacter> target = element._targetRef.GetBattleZC();
    Ref<SceneObject> bone =
        target && target->BattleControl() ? target->BattleControl()->FindBone(event._strEndBoneName) : nullptr;
    // A target without the named bone gets the effect at its spine. Without any bone the effect
    // stays at the position where the shot ended.
    if (!bone && target && target->Model()) bone = target->Model()->FindBone(eCacheBoneType::Spine);
    auto attach = [bone, facing = Trans->Rotation()](const Ref<EffectComponent>& effect) {
        if (!effect) return;
        // Only the position follows the bone. The facing is set afterwards from the rotation that
        // the shooter had at the end of the flight, so the effect does not turn with the target's
        // animation.
        if (bone) EffectManager::EffAttach(*effect, *bone, {.position = true});
        EffectManager::Shaped(facing, {1, 1, 1})(effect);
    };
    EffectManager::Instance().PlayEffect(event._strEndEffectFile, position, false, Seconds, attach);
}

// The servers say whom it hits.
bool BattleCharacterControl::FEExecute(const FrameEventAttackNormal& event) {
    Ref<ZoneBattleCharacter> owner = CharacterRef.GetBattleZC();
    // The event counts as done even when new_hit_sync is off and no queued hit is played.
    if (owner && ZoneManager::new_hit_sync) owner->PlayQueuedHits(event);
    return true;
}

bool BattleCharacterControl::FEExecute(const FrameEventAttackRange& event) {
    // The cast picks the overload for the base type, so that a ranged attack also plays its queued
    // hits. Without it the method would call itself without end.
    FEExecute(static_cast<const FrameEventAttackNormal&>(event));
    Ref<ZoneBattleCharacter> owner = CharacterRef.GetBattleZC();
    Ref<ZoneBattleCharacter> target = owner ? owner->TargetRef.GetBattleZC() : nullptr;
    // A shot without a target is dropped but counts as done, so it is not fired late at a target
    // chosen afterwards.
    if (!target || !target->BattleControl()) return true;
    const BattleCharacterControl& aim = *target->BattleControl();
    Vector3 start = LaunchPoint(event.strBowFireBoneName, event.vecBowFireOffset);
    Vector3 way = aim.ArrivalPoint(event.strBowEndBoneName) - start;
    // The flight ends at the edge of the target, not at its bone: 10 units away with a radius of
    // 1.5, it covers 8.5. The lower bound of 0 keeps a shot from within the radius at its start
    // instead of sending it backwards.
    Vector3 end = start + way.Normalized() * std::max(way.Length() - aim.EffectRadius(), 0.0f);
    ProjectileManager::Instance().CreateProjectile(*owner, event, start, end, target);
    return true;
}

bool BattleCharacterControl::FEExecute(const FrameEventChainEffect& event) {
    Ref<ZoneBattleCharacter> owner = CharacterRef.GetBattleZC();
    Ref<ZoneBattleCharacter> target = owner ? owner->TargetRef.GetBattleZC() : nullptr;
    if (!target || !target->BattleControl()) return true;
    // Unlike a projectile, a chain goes all the way to the arrival point, without the target's
    // radius taken off.
    ProjectileManager::Instance().CreateChain(*owner, event, LaunchPoint(event._strFireBoneName, event._localOffset),
                                              target->BattleControl()->ArrivalPoint(event._strEndBoneName), target);
    return true;
}

bool BattleCharacterControl::FEExecute(const FrameEventEffect& event) {
    Ref<ZoneBattleCharacter> owner = CharacterRef.GetBattleZC();
    // A hidden effect counts as done, so switching the option on in the middle of a chart does not
    // bring it up late.
    if (!owner || !ShowsEffects()) return true;
    EffectManager& effects = EffectManager::Instance();
    const std::string& file = event.GetEffectName(effects.ActionEffectGrade(*owner));
    if (file.empty()) return true;

    float size = event._bTrackingScale ? GetModelScale() : 1;
    Vector3 position = Position() + Trans->Rotation() * (event._vecLocalPos * size);
    // By then the character may have left, and its script be gone.
    auto setUp = [chart = ActiveChart().Chart(), &event, size, who = CharacterRef](Ref<EffectComponent> effect) {
        // The callback never reads the captured chart. It holds it so that event, which is
        // captured by reference, lives until the effect has loaded.
        if (!effect) return;
        Ref<ZoneBattleCharacter> owner = who.GetBattleZC();
        // An effect whose character has gone is released at once, since nothing is left to attach
        // it to or to own it.
        if (!owner || !owner->BattleControl())
            return EffectManager::Instance().ReleaseEffectImmediately(effect->Ticket);
        SetUpEffect(*effect, *owner, owner->BattleControl()->FindBone(event._strBone), event, size);
    };
    int64_t ticket = effects.PlayEffect(file, position, false, event._duration, setUp);
    // The ticket is noted with the owner, and AddOnce keeps it from standing in the list twice.
    if (event.DeadEffect) AddOnce(owner->DeadEffectList, ticket);
    return true;
}

bool BattleCharacterControl::FEExecute(const FrameEventCameraShake& event) {
    if (!BitFlag::Is(VantaOptions::showing.ShowingFlag, eShowingFlag::Showing_CameraShake)) return true;
    // A shake without time, strength or count is refused, while one that the option hides counts
    // as done.
    if (event._fTime <= 0 || event._fScale <= 0 || event._fCount <= 0) return false;
    Ref<ZoneCharacter> owner = CharacterRef.GetZC();
    // Others' shakes are left out unless the event is meant for all; an offline character counts
    // like one's own.
    bool isSeen = event._bShowAll || (owner && (owner->IsMyPC || owner->HasLoadLevel(eLoadLevelFlag::Offline)));
    CameraManager* camera = CameraManager::Existing();
    if (isSeen && camera) camera->ShakeCamera(event._Type, event._fTime, event._fScale, event._fCount);
    return true;
}

bool BattleCharacterControl::FEExecute(const FrameEventMaterialFX& event) {
    Ref<ZoneBattleCharacter> owner = CharacterRef.GetBattleZC();
    // Without a model the event stays open instead of being lost at once.
    if (!owner || !owner->BattleModel()) return false;
    owner->BattleModel()->SetFX(event);
    return true;
}

bool BattleCharacterControl::FEExecute(const FrameEventSound& event) {
    if (event._soundDataId < 1) return false;
    Ref<ZoneCharacter> owner = CharacterRef.GetZC();
    if (!owner || (event._playerOnly && !owner->IsMyPC)) return true;
    // A lost roll also returns true. Otherwise the sound would be rolled for again in later steps
    // and come more often than its rate says. Rates of 100 and above skip the roll.
    if (event._playRate < 100 && event._playRate < Random::Shared().Below(100)) return true;
    SoundManager::PlaySound(event._soundDataId, &owner->Object());
    return true;
}

}
