#pragma once

#include "client/zone/ZCCRef.h"
#include "engine/base/Event.h"

namespace vanta {

class PlayerAutoPlay;

// Whom the player's character is after, to attack or to talk to, and whether it goes on with that by itself. Without a
// target it never does, unless a mode of automatic play is on, which finds the next one. A skill on an ally changes
// neither.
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
    // What goes on by itself goes on with that one. Null is nobody.
    void Set(Ref<ZoneCharacter> target);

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
