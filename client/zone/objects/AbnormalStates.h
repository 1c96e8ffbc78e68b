#pragma once

#include <array>
#include <cstdint>

#include "client/Namespace.h"
#include "client/protocol/enums/Battle.h"
#include "client/protocol/enums/Buff.h"
#include "client/protocol/enums/Model.h"
#include "engine/base/Routine.h"

namespace vanta {

class ZoneBattleCharacter;

// What keeps one character from acting, hides it or leads it for a time. Each state is held anew in every frame, also
// on a new body, and is undone in the end. The dead have none.
class AbnormalStates {
public:
    explicit AbnormalStates(ZoneBattleCharacter& owner) : _owner(owner) {}

    void SetSpecialAbnormal(eSkillBuffType buffType, bool enable, float remainTime);
    void SetUpdatableAbnTime(UpdatableAbnType type, float remainTime);
    // After a return to life: those that have outlasted the death.
    void Resume();
    // All end at once.
    void Clear();

private:
    Routine GetAbnUpdateFunc(UpdatableAbnType type);
    Routine UpdateGroggyTime(UpdatableAbnType type, eRestrictionFlag flag);
    Routine UpdateRigidTime();
    Routine UpdateHidingTime();
    Routine UpdateConfuseTime();
    Routine UpdateStatueTime(UpdatableAbnType type, eRestrictionFlag flag, MaterialFXType look);
    Routine UpdateBlindTime();
    Routine UpdateProvokeTime();

    bool Lasts(UpdatableAbnType type) const;
    // Of any state: what it has done to the character is taken back.
    void Undo(UpdatableAbnType type);
    void Release(eRestrictionFlag flag);
    // The player's own character attacks whoever has provoked it.
    void AttackProvoker() const;
    void EndProvocation();

    ZoneBattleCharacter& _owner;
    std::array<RoutineHandle, static_cast<size_t>(UpdatableAbnType::Max)> _coUpdatableAbn;
};

}
