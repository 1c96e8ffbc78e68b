#pragma once

#include "client/zone/visual/ModelBase.h"
#include "engine/motion/Animator.h"

namespace vanta {

// The model of a pet. Its template has the Animator.
class PetModel : public ModelBase {
public:
    // Without an animator these do nothing.
    void PlayAnimation(eAnimatorTrigger ani) {
        if (Ref<Animator> animator = GetAnimator()) animator->SetTrigger(AnimatorKey(ani));
    }
    // At once, without a transition.
    void Play(eAnimatorTrigger ani) {
        if (Ref<Animator> animator = GetAnimator()) animator->Play(AnimatorKey(ani));
    }
    // Above 0 it walks.
    void PlayAniSetMoveSpeed(float speed) { SetFloat(eAnimatorTrigger::SpeedNormal, speed); }
    // 1 is the pace of its clip.
    void PlayAniMultiMoveSpeed(float multi) { SetFloat(eAnimatorTrigger::MoveAniSpeed, multi); }

private:
    Ref<Animator> GetAnimator() const { return Object().Get<Animator>(); }
    void SetFloat(eAnimatorTrigger name, float value) {
        if (Ref<Animator> animator = GetAnimator()) animator->SetFloat(AnimatorKey(name), value);
    }
};

}
