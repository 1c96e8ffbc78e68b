#pragma once

#include <memory>

#include "client/zone/objects/BaseCharacterControl.h"
#include "client/zone/objects/ZoneCharacter.h"

namespace vanta {

// The control of characters without a script. Its actions are the values of eAnimatorTrigger.
class NonBattleCharacter : public BaseCharacterControl {
public:
    void Initialize(OnInitialized onSuccess, bool /*baseWeapon*/) override { onSuccess(true); }
    void ResetAnimator(Ref<Animator> animator) override { _animator = animator; }
    int32_t SetActiveActionChart(int32_t eTrigger, bool force) override;

private:
    Ref<Animator> _animator;
};

// A character in a zone that does not fight.
class ZoneNonBattleCharacter : public ZoneCharacter {
public:
    using ZoneCharacter::Spawn;

    BaseCharacterControl* CharacterControl() const override { return _control.get(); }
    void Spawn(int32_t dataKey) override;

protected:
    void RemoveCharacter() override {
        _control.reset();
        ZoneCharacter::RemoveCharacter();
    }

private:
    std::unique_ptr<NonBattleCharacter> _control;
};

}
