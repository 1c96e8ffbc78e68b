/*
 * Runs one effect from its start to its end. SetData begins a play and clears the callback, owner
 * and tracking of the last one, so these have to be set after it. OnLateFrame then checks that the
 * owner is still there, follows the target and counts the life down. When that runs out, it calls
 * the callback and, unless the effect loops, gives it back to EffectManager by its ticket.
 */
#include "client/zone/visual/EffectComponent.h"

#include <utility>

#include "client/zone/objects/ZoneCharacter.h"
#include "client/zone/visual/EffectManager.h"
#include "engine/base/Clock.h"
#include "engine/particles/ParticleSystem.h"

namespace vanta {

void EffectComponent::SetData(int64_t ticket, bool isLoop, float duration) {
    Ticket = ticket;
    DefaultDuration = duration;
    // SetDuration ignores 0 or less, so the usual life is set first: a duration of 0 leaves 1
    // second, and one of 2.5 gives 2.5.
    _life = UsualLife;
    SetDuration(isLoop, duration);
    SetEffectEvent(nullptr);
    RegistOwner(nullptr);
    _target = nullptr;
    _tracking = {};
    // EffPlayAni may have changed the speeds in the last play; OnCreated noted the original ones.
    for (const Emitter& emitter : _emitters) {
        if (emitter.particles) emitter.particles->speed = emitter.speed;
    }
}

void EffectComponent::SetDuration(bool isLoop, float duration) {
    _isLoop = isLoop;
    if (duration > 0) _life = duration;
}

void EffectComponent::PlayEffect() {
    for (const Emitter& emitter : _emitters) {
        if (emitter.particles) emitter.particles->Play();
    }
}

void EffectComponent::EffPlayAni(float speed) {
    for (const Emitter& emitter : _emitters) {
        if (emitter.particles) emitter.particles->speed = speed;
    }
}

void EffectComponent::StopLoopingEffect(float duration) {
    for (const Emitter& emitter : _emitters) {
        if (emitter.particles) emitter.particles->Stop();
    }
    _isLoop = false;
    // Set directly, since SetDuration would ignore 0. With 0 the effect ends at the next
    // countdown.
    _life = duration;
}

void EffectComponent::SetEffectEvent(OnPlayedOnce onPlayedOnce, int32_t paramInt) {
    _onPlayedOnce = std::move(onPlayedOnce);
    _paramInt = paramInt;
}

void EffectComponent::RegistOwner(Ref<ZoneCharacter> owner) {
    _owner.Set(owner);
    // The id is kept beside the reference so that OnLateFrame can tell an owner who has left from
    // no owner.
    _ownerZid = owner ? owner->zId : 0;
}

void EffectComponent::OnChangeZid(int32_t before, int32_t after) {
    _owner.onChangeZID(before, after);
    if (_ownerZid == before) _ownerZid = after;
}

void EffectComponent::SetTrackingPositionRotation(const SceneObject& target, const EffectTracking& tracking) {
    _target = &target;
    _tracking = tracking;
    // It is placed once in both ways, even if the tracking then follows in neither.
    Follow(true, true);
}

void EffectComponent::OnCreated() {
    for (const Ref<ParticleSystem>& particles : Object().FindAll<ParticleSystem>(Search::WithInactive)) {
        _emitters.push_back({particles, particles->speed});
    }
}

void EffectComponent::OnLateFrame() {
    if (_ownerZid != 0 && !_owner.GetZC()) {
        // Its object may soon be someone else.
        _target = nullptr;
        _tracking = {};
        _ownerZid = 0;
        if (_isLoop) StopLoopingEffect(0);
    }
    bool isFollowing = _tracking.position || _tracking.rotation;
    if (_target)
        Follow(_tracking.position, _tracking.rotation);
    else if (isFollowing && _isLoop)
        StopLoopingEffect(0);

    _life -= Clock::SmoothedFrameTime();
    if (_life > 0) return;
    // The callback may stop this effect, and have its object played anew under another ticket.
    int64_t ticket = Ticket;
    // Read before the callback, which may start a new play and so change `_isLoop`.
    bool isOver = !_isLoop;
    if (OnPlayedOnce onPlayedOnce = std::exchange(_onPlayedOnce, nullptr)) onPlayedOnce(ticket, _paramInt);
    // If the callback has already released this play, its ticket is no longer known and nothing
    // happens; a new play has another ticket and goes on.
    if (isOver) EffectManager::Instance().ReleaseEffectImmediately(ticket);
}

void EffectComponent::OnDestroyed() {
    if (EffectManager* manager = EffectManager::Existing()) manager->OnDestroyedEffect(*this);
}

void EffectComponent::Follow(bool position, bool rotation) {
    Quaternion facing = _target->Rotation();
    // The offset turns with the target: with (0, 0, 1) and a target turned half around the
    // vertical axis, the effect is 1 behind on z.
    if (position) Object().SetPosition(_target->Position() + facing * _tracking.localPosition);
    if (rotation) Object().SetRotation(facing * _tracking.localRotation);
}

}
