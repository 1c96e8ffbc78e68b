#pragma once

#include "client/zone/ZCCRef.h"
#include "engine/base/Event.h"

namespace vanta {

class PlayerAutoPlay;

// What the player wants: whom the character is after, and whether it attacks that one, or talks to it or picks it up,
// by itself. Whoever gives a command says so here, and the latest one counts. It outlives a stun, a step aside or a
// blow that is broken off, and the character goes on with it once it is free. Without a target it does nothing by
// itself, unless a mode of automatic play is on, which finds the next one. A skill on an ally changes nothing.
class PlayerTarget {
public:
    // What goes on by itself after one touch.
    enum class eAutoState { None, Attack, Interaction };

    explicit PlayerTarget(const PlayerAutoPlay& autoPlay) : _autoPlay(autoPlay) {}

    // It is somebody else, or nobody any more.
    Event<> OnChanged;
    Event<eAutoState> OnAutoEvent;

    Ref<ZoneCharacter> Get() const { return _target.GetZC(); }
    Ref<ZoneBattleCharacter> GetFighter() const { return _target.GetBattleZC(); }
    // An attack goes on with that one, but nobody else is talked to or picked up in place of the last one. Null is
    // nobody.
    void Set(Ref<ZoneCharacter> target);
    void Want(Ref<ZoneCharacter> target, eAutoState state);
    // It is still to be talked to, or picked up.
    bool IsToInteractWith(const Ref<ZoneCharacter>& target) const;

    eAutoState AutoState() const { return _autoState; }
    void SetAutoState(eAutoState state);
    // The attack goes on by itself as soon as the character is free.
    void AttackOnceFree();
    // That is still to come: an impatient touch does not end it.
    bool IsAttackToCome() const { return _isAttackToCome; }
    void OnAttacked() { _isAttackToCome = false; }

private:
    const PlayerAutoPlay& _autoPlay;
    ZCCRef _target;
    eAutoState _autoState = eAutoState::None;
    bool _isAttackToCome = false;
};

}
